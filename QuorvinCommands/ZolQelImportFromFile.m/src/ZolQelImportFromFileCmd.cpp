/*
 * Lets the user pick the file to import in a chooser dialog, then hands over to the base class's
 * indication state. CreateFileSelectionStates builds the chooser first, because the dialog agent
 * and the transitions are wired to its OK and Cancel notifications. The same chooser later answers
 * GetSelectedFilePath, so it is hidden rather than destroyed when the selection ends.
 */
#include <memory>

#include "ZolApplicationFrame.h"
#include "ZolDrwPLMChooserDialog.h"
#include "ZolIDrawing.h"
#include "ZolIDrwImport2DCADFile.h"
#include "ZolMsgCatalog.h"
#include "ZolQelImportFromFileCmdAdapt.h"
#include "ZolQeuEditorToolbox.h"

namespace {

/** The user chooses the file. */
class ZolQelImportFromFileCmd : public ZolQelImportFromFileCmdAdapt {
  ZOL_CLASS(ZolQelImportFromFileCmd);

public:
  ZolQelImportFromFileCmd() : ZolQelImportFromFileCmdAdapt("ZolQelImportFromFileCmd", ZolExclusiveCommand) {}

protected:
  void CreateFileSelectionStates(ZolDialogState*& indication) override;
  ZolUnicodeString GetSelectedFilePath() override;
  ZolBaseUnknown_var GetImportTarget() override
  {
    return ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrwImport2DCADFile>(GetEditor());
  }

private:
  bool CreateChooser();
  unsigned char EnterAction_ShowChooser(void*);
  unsigned char Cond_HasFile(void*);
  unsigned char Action_CloseChooser(void*);

  std::unique_ptr<ZolDrwPLMChooserDialog> _chooser;
  ZolOwned<ZolDialogAgent> _chooserAgent;
};

ZOL_REGISTER(ZolQelImportFromFileCmd, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolQelImportFromFileCmd);

void ZolQelImportFromFileCmd::CreateFileSelectionStates(ZolDialogState*& indication)
{
  typedef ZolQelImportFromFileCmd Self;
  // Without a chooser the indication stays null, which BuildGraph of the base class checks right
  // after this call.
  if (!CreateChooser()) return;
  ZolNotification *ok = nullptr, *cancel = nullptr;
  ZolCommand* chooser = nullptr;
  _chooser->GetDiaOKNotification(ok, chooser);
  _chooser->GetDiaCANCELNotification(cancel, chooser);
  _chooserAgent = new ZolDialogAgent("DlgAgent", ZolDialogAgent::NoUndoStep);
  // One agent listens to both buttons, so the conditions below must compare its last notification
  // to tell OK from Cancel.
  _chooserAgent->AcceptOnNotify(chooser, cancel);
  _chooserAgent->AcceptOnNotify(chooser, ok);

  ZolDialogState* const selection = GetInitialState("FileSelection");
  selection->AddDialogAgent(_chooserAgent);
  selection->SetEnterAction(Action(&Self::EnterAction_ShowChooser));
  indication = AddDialogState("TableCSVIndic");
  const auto isChosen =
      AndCondition(IsLastModifiedAgentCondition(_chooserAgent, ok), Condition(&Self::Cond_HasFile));
  const auto isGivenUp = IsLastModifiedAgentCondition(_chooserAgent, cancel);
  // Both ways out close the chooser: OK with a path goes on to the indication state, Cancel to the
  // null state. OK without a path meets neither condition, so the selection state remains.
  AddTransition(selection, indication, isChosen,  Action(&Self::Action_CloseChooser));
  AddTransition(selection, nullptr,    isGivenUp, Action(&Self::Action_CloseChooser));
}

// Returns false only if there is no main window to parent the dialog. Labels and filters are
// parallel lists, so whatever is appended to one must be appended to the other in the same order.
bool ZolQelImportFromFileCmd::CreateChooser()
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZolDialog* const mainWindow = frame ? frame->GetMainWindow() : nullptr;
  ZOL_CHECK_PTR(mainWindow, return false);

  ZolListValZolUnicodeString labels, filters;
  const ZolBaseUnknown_var target = GetImportTarget();
  // The target's own formats come first in the lists, ahead of the fixed ones for a drawing.
  if (const ZolIDrwImport2DCADFile_var importer = target) {
    ZolListValZolString own;
    importer->GetFormats(labels, own);
    ZOL_CHECK_TRUE(labels.Size() == own.Size() && labels.Size() > 0);
    for (const ZolString& filter : own) filters.Append(filter);
  }
  // These extensions are the ones the base class handles itself: the first four as vector files,
  // csv as a table. A new entry here also needs a branch there, or it falls through to the
  // target's own importer.
  if (ZolIDrawing_var(target))
    for (const auto& [label, filter] : {std::pair("cgm (*.cgm)", "*.cgm"),
                                        {"ps (*.ps)", "*.ps"},
                                        {"hpgl2 (*.gl2)", "*.gl2"},
                                        {"svg (*.svg)", "*.svg"},
                                        {"csv (*.csv)", "*.csv"}}) {
      labels.Append(label);
      filters.Append(filter);
    }
  _chooser = std::make_unique<ZolDrwPLMChooserDialog>();
  _chooser->Initialize(mainWindow, this, "ZolDrwImportFileDlg",
                       ZolMsgCatalog::BuildMessage("ZolImportPanel", "WINDOW"), labels, filters, true, 0);
  return true;
}

unsigned char ZolQelImportFromFileCmd::EnterAction_ShowChooser(void*)
{
  return SUCCEEDED(_chooser->SetVisibility(ZolDlgShow));
}

/** Otherwise the chooser stays. */
unsigned char ZolQelImportFromFileCmd::Cond_HasFile(void*) { return !GetSelectedFilePath().IsEmpty(); }

// Runs on both transitions, so it looks at the last notification to see which button was used.
// Only Cancel switches the repeat mode off; after OK it stays as it was.
unsigned char ZolQelImportFromFileCmd::Action_CloseChooser(void*)
{
  ZOL_CHECK_PTR(_chooser, return false);
  ZolNotification* cancel = nullptr;
  ZolCommand* chooser = nullptr;
  _chooser->GetDiaCANCELNotification(cancel, chooser);
  const ZolNotification* const last = _chooserAgent->GetNotification();
  if (last && last->IsEqual(cancel)) SetRepeatMode(0);
  _chooser->SetVisibility(ZolDlgHide);
  return true;
}

// Asks the dialog afresh on each call, so the result follows the current selection. It is empty
// when there is no chooser or nothing is selected.
ZolUnicodeString ZolQelImportFromFileCmd::GetSelectedFilePath()
{
  ZolUnicodeString path;
  ZOL_CHECK_PTR(_chooser, return path);
  _chooser->GetPathFromSelection(path);
  return path;
}

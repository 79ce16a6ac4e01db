/*
 * Runs a cut or delete in two steps over two lists, and leaves the cutting itself to the derived
 * command. Activate copies the selected paths into _checkList; Action_CheckObject passes each of
 * them through CheckElement and then Virtual_CheckElement, and collects the accepted ones in
 * _processList; Action_Process adds that list to the editor's selection and calls Virtual_Process.
 * A refusal on the way empties _processList, so the second step finds nothing to do. The boxes for
 * the user are built once in the constructor and shown through GetUserEntry, which Ask, AskOnce
 * and Warn wrap.
 */
#include "ZolDrwCCPCmdAdapter.h"

#include "ZolApplicationFrame.h"
#include "ZolCCPTrace.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIAlias.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolDrwCCPCmdAdapter, Implementation, ZolStateCommand, "ZolNull");

ZolTraceChannel ZolCCPTrace("QEI_CCPCMD", "Traces for Cut/delete command in drafting");

void ZolDrwCCPCmdAdapter::ZolCheckFailed(const char* kind, const char* text, const char* file, int line)
{
  ::ZolCheckFailed(kind, text, file, line);
  if (ZolCCPTrace.IsOn())
    ZolCCPTrace.Print("%sCheck failed %s: %s [%s:%d]\n", ZolCCPTrace.GetIndentation(), kind, text, file,
                      line);
}

// ---- construction

ZolDrwCCPCmdAdapter::ZolDrwCCPCmdAdapter(const ZolString& name, ZolCCP_Actor::DeleteType type)
    : ZolStateCommand(name), _isSheetDeletionFinal(ZolGetEnv("ZolDftWindowDesactivate"))
{
  const ZolTraceInOut trace(ZolCCPTrace, "ZolDrwCCPCmdAdapter::ZolDrwCCPCmdAdapter");
  SetRepeatMode(0);
  // IsDelete in the checks reads this back to choose between the texts for cutting and for
  // deleting.
  ZolCCP_Actor::SetDeleteType(type);
  ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  // Without a frame the three panels stay null, and GetUserEntry then answers E_UNEXPECTED, which
  // Ask turns into a refusal.
  if (!frame) return;
  _warningPanel = new ZolDlgNotify(frame->GetMainWindow(), "WarningPanel", 0x10100000);
  _choicePanel = new ZolDlgNotify(frame->GetMainWindow(), "ChoicePanel", ZolDlgNotify::OKCancel);
  _yesNoPanel = new ZolDlgNotify(frame->GetMainWindow(), "YesNoPanel", ZolDlgNotify::YesNo);
}

void ZolDrwCCPCmdAdapter::BuildGraph()
{
  typedef ZolDrwCCPCmdAdapter Self;
  ZolDialogState* const check = GetInitialState("CCP_DELETE");
  ZolDialogState* const process = AddDialogState("ValidState");
  AddTransition(check, process, nullptr, Action(&Self::Action_CheckObject));
  AddTransition(process, nullptr, nullptr, Action(&Self::Action_Process));
}

// ---- life

ZolStatusChangeRC ZolDrwCCPCmdAdapter::Activate(ZolCommand* from, ZolNotification* notification)
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
  EmptyLists();
  // This has to come before the selection is read, because the delete command takes elements out
  // of the selection here. A failure is reported but does not stop the activation.
  if (FAILED(Virtual_Activate(from, notification))) ZolCheckFailed("", "Failure in Activation");

  // A list of its own, since the loop below removes elements from the selection while it runs.
  const std::vector<ZolVar<ZolPathElement>> paths = editor->GetCSO()->GetPaths();
  ZOL_CHECK_TRUE(static_cast<int>(paths.size()) == editor->GetCSO()->GetSize());
  for (const ZolVar<ZolPathElement>& path : paths) {
    const ZolIAnnPickableInSymbol_var inside = path->GetLeafElement();
    if (!inside || !path->FindElement(ZolIAnn2DSymbol::ClassId())) {
      _checkList.AddElement(path);
      continue;
    }
    // It belongs to its symbol.
    unsigned char isPickable = 0;
    if (inside->GetPickable(isPickable) == S_OK && !isPickable)
      ZolCheckFailed("", "How a non selectable element can be selected)?");
    editor->GetCSO()->RemoveElement(path);
  }
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolDrwCCPCmdAdapter::Desactivate(ZolCommand*, ZolNotification*)
{
  EmptyLists();
  return ZolStatusChangeDone;
}

void ZolDrwCCPCmdAdapter::EmptyLists()
{
  _checkList.Empty();
  _processList.Empty();
  // Forgetting the drawing makes CheckSheet work out _losesAllSheets anew for the next selection.
  _checkedDrawing = nullptr;
}

/** The names on the way from the drawing to the element. */
static std::string Describe(const ZolPathElement& path)
{
  std::string text;
  path.InitToTopElement();
  while (ZolBaseUnknown* const object = path.NextChildElement()) {
    // The class name stands in for an object that has no alias.
    ZolUnicodeString name = object->IsA();
    if (const ZolIAlias_var named = object) named->GetAlias(name);
    if (!text.empty()) text += '/';
    text += name.ToUtf8();
  }
  return text;
}

bool ZolDrwCCPCmdAdapter::Action_CheckObject(void*)
{
  const ZolTraceInOut trace(ZolCCPTrace, "ZolDrwCCPCmdAdapter::Action_CheckObject");
  for (const ZolVar<ZolPathElement>& path : _checkList.GetPaths()) {
    bool continues = CheckElement(*path), isAdded = true;
    // The derived command is asked only about elements that the common rules let pass, and a
    // failure of its check counts as a refusal.
    if (continues && FAILED(Virtual_CheckElement(path, _checkList, continues, isAdded))) continues = false;
    if (!continues) {
      // This also drops the elements accepted earlier and the geometry that AddSupport has put in.
      _processList.Empty();
      ExecuteUndoAtEnd();  // some elements have seen to their deletion already
      break;
    }
    // Leaves out this one element, while the command goes on with the others.
    if (!isAdded) continue;
    if (ZolCCPTrace.IsOn())
      ZolCCPTrace.Print("%sCheck OK : element added to process list : \n%s\n", ZolCCPTrace.GetIndentation(),
                        Describe(*path).c_str());
    _processList.AddElement(path);
  }
  _checkList.Empty();
  return true;
}

bool ZolDrwCCPCmdAdapter::Action_Process(void*)
{
  const ZolTraceInOut trace(ZolCCPTrace, "ZolDrwCCPCmdAdapter::Action_Process");
  bool isDone = false;
  if (_processList.GetSize()) {
    ZolFrmEditor* const editor = GetEditor();
    ZOL_CHECK_PTR(editor, return false);
    // Virtual_Process works on the editor's selection and not on _processList, so the accepted
    // elements have to be handed over first.
    editor->GetCSO()->AddSO(&_processList, 1);
    isDone = Virtual_Process();
  }
  _actor.UpgradeCSO();
  return isDone;
}

// ---- the user is asked

HRESULT ZolDrwCCPCmdAdapter::GetUserEntry(const ZolString& titleKey, const ZolString& messageKey, int kind,
                                          bool& answer)
{
  const ZolTraceInOut trace(ZolCCPTrace, "ZolDrwCCPCmdAdapter::GetUserEntry");
  if (ZolCCPTrace.IsOn()) ZolCCPTrace.Print("(%s, %s, %i, )\n", titleKey.Text(), messageKey.Text(), kind);
  // Set first, so that each early return below leaves a refusal behind.
  answer = false;
  ZOL_CHECK_TRUE(_warningPanel && _choicePanel && _yesNoPanel, return E_UNEXPECTED);
  const ZolString& catalog = Virtual_GetCatalogName();
  const ZolUnicodeString title = ZolMsgCatalog::BuildMessage(catalog, titleKey, nullptr, 0, "");
  const ZolUnicodeString message = ZolMsgCatalog::BuildMessage(catalog, messageKey, nullptr, 0, "");
  if (kind == Warning) {
    _warningPanel->DisplayBlocked(message, title);
  } else {
    const bool isChoice = kind == Choice;
    const int reply = (isChoice ? _choicePanel : _yesNoPanel)->DisplayBlocked(message, title);
    answer = reply == (isChoice ? ZolDlgNotify::AnswerOK : ZolDlgNotify::AnswerYes);
    // Cancel and No are proper answers and end in S_OK with a false answer; a reply that fits
    // neither button of its panel is a failure.
    if (!answer && reply != (isChoice ? ZolDlgNotify::AnswerCancel : ZolDlgNotify::AnswerNo)) {
      ZolCheckFailed("", "unknown user entry");
      return E_FAIL;
    }
  }
  if (ZolCCPTrace.IsOn())
    ZolCCPTrace.Print("%sUser Entry is : %s\n", ZolCCPTrace.GetIndentation(), answer ? "TRUE" : "FALSE");
  return S_OK;
}

bool ZolDrwCCPCmdAdapter::Ask(const ZolString& messageKey, EntryKind kind)
{
  bool answer = false;
  return SUCCEEDED(GetUserEntry("DefaultDeleteTitle", messageKey, kind, answer)) && answer;
}

void ZolDrwCCPCmdAdapter::Warn(const ZolString& titleKey, const ZolString& messageKey)
{
  bool answer = false;
  if (FAILED(GetUserEntry(titleKey, messageKey, Warning, answer)))
    ZolCheckFailed("", "Could not get user entry");
}

bool ZolDrwCCPCmdAdapter::AskOnce(Question question, const ZolString& messageKey)
{
  // The first call finds false, sets the flag and shows the box; later ones find true and pass
  // without a box. That is enough within one run, because a refusal ends the loop of
  // Action_CheckObject, so a later element of the kind is reached only after a yes.
  return std::exchange(_isAsked[question], true) || Ask(messageKey);
}

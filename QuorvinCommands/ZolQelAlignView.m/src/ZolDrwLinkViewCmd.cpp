/*
 * A one-shot command that links the selected view to its reference view, or unlinks it, according
 * to the action word it was created with. Activate runs Switch once and reports whether the view
 * was changed.
 */
#include "ZolCommand.h"
#include "ZolFrmEditor.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"

/** Has the selected view follow its reference view, or not: "Link" or "Unlink". */
class ZolDrwLinkViewCmd : public ZolCommand {
  ZOL_CLASS(ZolDrwLinkViewCmd);

public:
  explicit ZolDrwLinkViewCmd(const char* action) : ZolCommand(ClassName(), ZolSharedCommand), _action(action)
  {
    ZOL_CHECK_PTR(action, return );
    ZOL_CHECK_TRUE(_action == "Link" || _action == "Unlink");
  }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    // Requested first, so the command ends whether or not Switch succeeds.
    RequestDelayedDestruction();
    return Switch() ? ZolStatusChangeDone : ZolStatusChangeFailed;
  }

private:
  /** Whether the view was changed. */
  bool Switch();

  ZolString _action;
};
ZOL_REGISTER(ZolDrwLinkViewCmd, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolDrwLinkViewCmd, const char*);

bool ZolDrwLinkViewCmd::Switch()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return false);
  ZolCSO* const selected = editor->GetCSO();
  // The command acts on one view only; an empty or multiple selection is refused.
  if (selected->GetSize() != 1) return false;
  const auto* const path = dynamic_cast<const ZolPathElement*>((*selected)[0]);
  ZOL_CHECK_PTR(path, return false);
  const ZolIQeiViewPositioningLink_var view = path->FindElement(ZolIQeiViewPositioningLink::ClassId());
  ZOL_CHECK_HANDLER(view, return false);
  ZolIQeiViewPositioningLink_var reference;
  if (FAILED(view->GetReferenceView(reference)) || !reference) return false;

  const bool links = _action == "Link";
  // The action must change the state: "Link" is refused for a linked view and "Unlink" for one
  // that is not linked.
  ZOL_CHECK_TRUE(view->IsLinked() ? _action == "Unlink" : links, return false);
  if (FAILED(links ? view->Link(1) : view->Unlink())) return false;  // the view is locked
  const char* const title = links ? "Link.UndoTitle" : "Unlink.UndoTitle";
  // Created only after the change has succeeded, so a refused action leaves no undo step.
  new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage(ClassName(), title), 0);
  return true;
}

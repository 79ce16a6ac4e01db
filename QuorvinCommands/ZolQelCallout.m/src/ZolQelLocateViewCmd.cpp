/*
 * Finds the counterpart of a picked callout or view and brings it into the window. The mode given
 * to the constructor sets the direction, which decides what may be picked, what CollectObjects
 * looks for and what ProcessObjects shows. The picks are first turned into the objects found, and
 * these must come down to a single one. GoTo then changes the sheet, frames the view and selects
 * the located object, in that order.
 */
#include "Zol2DBoundingBox.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGiveUp.h"
#include "ZolIDftWinReframe.h"
#include "ZolIDrawing.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQelCalloutManipulatable.h"
#include "ZolIQelCalloutResultingView.h"
#include "ZolIQelCalloutSpec.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElementAgent.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQeuEditorToolbox.h"

/** Turns the window to the view that a callout produces ("Resulting"), or from such a view to its callout ("Reference"). */
class ZolQelLocateViewCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelLocateViewCmd);
  ZOL_CATALOG(ZolQelLocateViewCmd, ZolQelOneShotCmdAdapt);

public:
  explicit ZolQelLocateViewCmd(const ZolString* mode);

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;

private:
  HRESULT FindResultingView(ZolBaseUnknown* picked, ZolBaseUnknown_var& view) const;
  HRESULT FindCallout(ZolBaseUnknown* picked, ZolBaseUnknown_var& callout) const;
  HRESULT GoTo(const ZolBaseUnknown_var& view, ZolBaseUnknown* located) const;

  bool _toResulting = false;
};
ZOL_REGISTER(ZolQelLocateViewCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelLocateViewCmd, const ZolString*);

ZolQelLocateViewCmd::ZolQelLocateViewCmd(const ZolString* mode)
    : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand)
{
  ZOL_ENSURE_PTR(mode);
  // The mode is also the start of the message keys: "Resulting" gives ResultingUndoTitle and
  // ResultingInit. Words other than the two modes are refused.
  _toResulting = *mode == "Resulting";
  ZOL_ENSURE_TRUE(_toResulting || *mode == "Reference");
  _undoTitleKey = *mode + "UndoTitle";
  _promptKey = *mode + "Init";
  _takesLocked = true;  // they stay as they are
}

ZolPathElementAgent* ZolQelLocateViewCmd::CreateSelectionAgent()
{
  const char* const type =
      _toResulting ? ZolIQelCalloutManipulatable::ClassName() : ZolIQelCalloutResultingView::ClassName();
  return new ZolPathElementAgent("SelectAgent", type, PicksOne | TakesSeveral);
}

HRESULT ZolQelLocateViewCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZolBaseUnknown* const picked = path->GetLeafElement();
  ZolBaseUnknown_var found;
  const HRESULT result = _toResulting ? FindResultingView(picked, found) : FindCallout(picked, found);
  // S_FALSE passes this test, so a callout without a specification is caught by the null check
  // below and not treated as an error.
  if (FAILED(result)) return result;
  // What was to be found may have been deleted since.
  if (!found || found->IsNull()) return S_FALSE;
  list.Append(found);
  return S_OK;
}

HRESULT ZolQelLocateViewCmd::FindResultingView(ZolBaseUnknown* picked, ZolBaseUnknown_var& view) const
{
  const ZolIQelCalloutManipulatable_var callout = picked;
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  ZolIQelCalloutSpec_var specification;
  callout->GetCalloutSpec(specification);
  // A callout without a specification has no view to look for, and view is left as it came in.
  return specification ? callout->GetResultingView(view) : S_FALSE;
}

HRESULT ZolQelLocateViewCmd::FindCallout(ZolBaseUnknown* picked, ZolBaseUnknown_var& callout) const
{
  ZolIQelCalloutResultingView_var view = picked;
  // The pick may be the specification instead of the view. In that case the way leads over the
  // view that the specification produces.
  if (!view) {
    const ZolIQelCalloutSpec_var specification = picked;
    ZOL_CHECK_HANDLER(specification, return E_UNEXPECTED);
    specification->GetResultingView(view);
    ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  }
  view->GetCallout(callout);
  return S_OK;
}

HRESULT ZolQelLocateViewCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  // The window can turn to one place only, so an empty list ends here just as one with two entries
  // does.
  if (list.Size() != 1) return ZolGiveUp(this, "SeveralPlaces"), E_UNEXPECTED;
  // In this direction the object found is itself the view, so it is both framed and selected. For
  // a callout, the view that holds it is framed and the callout is selected.
  if (_toResulting) return GoTo(list[1], list[1]);
  const ZolIDrwEltInView_var callout = list[1];
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  ZolIView_var view;
  callout->GetView(view);
  return GoTo(view, callout);
}

HRESULT ZolQelLocateViewCmd::GoTo(const ZolBaseUnknown_var& view, ZolBaseUnknown* located) const
{
  constexpr int WholeView = 11;
  const ZolIQesContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  ZolISheet_var sheet;
  context->GetOwnerSheet(sheet);
  // Without a sheet or a drawing this ends with S_OK, and the window and the selection stay as
  // they were.
  ZOL_CHECK_HANDLER(sheet, return S_OK);
  ZolBaseUnknown_var root;
  context->GetRootObject(root);
  const ZolIDrawing_var drawing = root;
  ZOL_CHECK_HANDLER(drawing, return S_OK);
  // The view may lie on a different sheet from the one shown, so its sheet is made current before
  // the window is framed.
  drawing->SetCurrentSheet(sheet);

  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  // A copy of the active path, used both to measure the view and as the path under which the
  // located object is selected.
  ZolPathElement active = editor->GetUIActiveObject();
  Zol2DBoundingBox box;
  ZOL_CHECK_TRUE(SUCCEEDED(context->GetBoundingBox(WholeView, &active, box)), return E_UNEXPECTED);
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout && layout->GetCurrentWindow(), return E_UNEXPECTED);
  const ZolIDftWinReframe_var window = layout->GetCurrentWindow();
  ZOL_CHECK_HANDLER(window, return E_UNEXPECTED);
  window->Reframe(box.GetXMin(), box.GetXMax(), box.GetYMin(), box.GetYMax(), 1);
  editor->GetCSO()->Empty();  // from where the user came
  // The selection was emptied just before, so the located object ends up as its sole element.
  ZolQeuEditorToolbox::PutElemInEditorSO(editor, &active, located, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  return S_OK;
}

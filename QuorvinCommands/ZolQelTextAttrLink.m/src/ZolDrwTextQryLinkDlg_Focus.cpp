// What is highlighted, and where the viewer looks, while a link is selected.

#include "Zol3DReps.h"
#include "ZolCntrUtilities.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgMultiList.h"
#include "ZolDrwTextQryLinkDlg.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotation.h"
#include "ZolIBRepAccess.h"
#include "ZolIDftWelding.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwConnector.h"
#include "ZolIHlrView.h"
#include "ZolIMmiGeometryAccess.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolReframeOn.h"
#include "ZolUIActiveObject.h"
#include "ZolViewer.h"
#include "ZolVisManager.h"

// The selected line is used directly as an index into _records, so the list and the records must
// stay in the same order. With no line selected, or one past the records, the highlighting stays
// as it was.
void ZolDrwTextQryLinkDlg::SelectLink(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_list);
  const int line = _list->GetSelect();
  if (line < 0 || line >= static_cast<int>(_records.size())) return;
  const ZolQelQOLParm& record = *_records[line];
  const ZolIDftWelding_var welding = record.GetLink();
  // A weld is its own target, because GetReference only handles position, orientation and
  // parameter links.
  const ZolISpecObject_var target = welding ? ZolISpecObject_var(welding) : GetReference(record.GetLink());
  SetFocusOnObject(target, record.GetPath());
}

// Highlights both ends of a link and then, if the check button is on, reframes the viewer. The
// highlighted set and reframed are kept apart, so that an annotation on another sheet can be
// highlighted without being framed.
void ZolDrwTextQryLinkDlg::SetFocusOnObject(ZolISpecObject* target, ZolPathElement* annotation)
{
  if (!target || !annotation) return;
  ZolFrmEditor* const editor = GetEditor();
  ZOL_ENSURE_PTR(editor);
  // PutElemInEditorHSO only adds, so without this the elements of the previous link would stay
  // highlighted.
  editor->GetHSO()->Empty();
  ZolSO reframed;
  if (ZolIsInUIActiveObject(*annotation, editor)) Show(editor, annotation, reframed);
  ShowTarget(editor, target, *annotation, reframed);

  if (_reframeButton->GetState() != ZolDlgCheck) return;
  ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer(editor);
  ZOL_ENSURE_PTR(viewer);
  ReframeOnAnnotAndParmLink(viewer, &reframed);
}

void ZolDrwTextQryLinkDlg::Show(ZolFrmEditor* editor, ZolPathElement* path, ZolSO& reframed)
{
  PutElemInEditorHSO(editor, path);
  if (ZolQeuEditorToolbox::IsInCurrentSheet(editor, path) == S_OK) reframed.AddElement(path);
}

/** To a cell of a solid; null when it lies outside of what is edited. */
static ZolVar<ZolPathElement> GetPathOfCell(ZolFrmEditor* editor, const ZolBaseUnknown_var& geometry)
{
  ZolIBRepAccess_var cell = geometry;
  // Geometry that is itself a cell is used as it is; only otherwise is it asked for the cell that
  // it gives access to.
  if (const ZolIMmiGeometryAccess_var access = geometry; access && !cell) {
    ZolIBRepAccess* found = nullptr;
    const HRESULT hasCell = access->GetBRepAccess(found);
    cell = ZolTake(found);
    ZOL_CHECK_TRUE(SUCCEEDED(hasCell), return nullptr);
  }
  return cell ? ZolTake(ZolSktEditorToolbox::BuildPathInEditor(editor, cell)) : nullptr;
}

// Tries in turn the generated items of a connector, the cell of its geometry, the target's own
// path, and last what the annotation's view shows of the target. The first way that yields
// something ends the search, even if its elements are then filtered out.
void ZolDrwTextQryLinkDlg::ShowTarget(ZolFrmEditor* editor, ZolISpecObject* target,
                                      const ZolPathElement& annotation, ZolSO& reframed)
{
  const auto showItems = [&](const ZolListValZolBaseUnknown_var& items) {
    for (const ZolBaseUnknown_var& item : items) {
      ZOL_CHECK_HANDLER(ZolIDrawItem_var(item), continue);
      const auto path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(editor, item));
      ZOL_CHECK_HANDLER(path, continue);
      // Show alone would still highlight an item of another sheet; this test keeps such items out
      // of both sets.
      if (ZolQeuEditorToolbox::IsInCurrentSheet(editor, path) == S_OK) Show(editor, path, reframed);
    }
  };
  if (const ZolIDrwConnector_var connector = target) {
    const ZolListValZolBaseUnknown_var items = ZolCntrUtilities::GetGenItems(connector, 0, 241);
    if (items.Size()) return showItems(items);
    ZolBaseUnknown_var geometry;
    const HRESULT isThere = connector->GetGeometry(geometry);
    ZOL_ENSURE_TRUE(SUCCEEDED(isThere));
    if (const auto path = GetPathOfCell(editor, geometry)) {
      // Added without the sheet test that Show makes, so the cell is framed whatever sheet is
      // current.
      PutElemInEditorHSO(editor, path);
      reframed.AddElement(path);
      return;
    }
  }
  if (const ZolIAnnAnnotation_var annotated = target) {
    ZolIView_var view;
    ZOL_ENSURE_TRUE(SUCCEEDED(annotated->GetView(view)));
    ZOL_ENSURE_HANDLER(view);
  }
  if (const auto path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(editor, target))) {
    // A target whose path lies outside the UI-active object is not shown at all; the view is
    // searched only when no path could be built.
    if (ZolIsInUIActiveObject(*path, editor)) Show(editor, path, reframed);
  } else if (const ZolIHlrView_var view = annotation.FindElement(ZolIHlrView::ClassId())) {
    // An object of another document is seen by what the view shows of it.
    ZolListValZolBaseUnknown_var items;
    view->GetItemsOf(target, items);
    showItems(items);
  }
}

HRESULT ZolDrwTextQryLinkDlg::PutElemInEditorHSO(ZolFrmEditor* editor, ZolPathElement* path)
{
  return ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::HighlightedSet,
                                                ZolQeuEditorToolbox::Add);
}

// The 2D viewpoint is used if the viewer has one, the 3D viewpoint otherwise.
void ZolDrwTextQryLinkDlg::ReframeOnAnnotAndParmLink(ZolViewer* viewer, ZolSO* paths)
{
  ZOL_ENSURE_PTR(viewer && paths);
  constexpr int Duration = 800;
  const bool travels = ZolViewer::GetAnimationMode();
  if (Zol2DViewpoint* const flat = viewer->GetMain2DViewpoint()) {
    if (!travels) return ZolReframeOn(paths, viewer);
    float width = 0, height = 0;
    viewer->GetGraphicSize(width, height);
    // Reframing a copy leaves the current viewpoint untouched as the start of the animation; the
    // copy is where it ends.
    Zol2DViewpoint next = *flat;
    next.ReframeOn(Get2DBoundingBoxOn(paths, flat), width, height, viewer->GetMMInSupportUnit(),
                   viewer->GetSupport());
    viewer->AnimateViewpoint(next, Duration);
  } else if (Zol3DViewpoint* const space = viewer->GetMain3DViewpoint()) {
    const Zol3DBoundingSphere sphere = Get3DBoundingSphereOn(paths, space);
    // An empty sphere gives nothing to aim at, so the viewpoint stays where it is.
    if (sphere.IsEmpty()) return;
    if (!travels) return space->Reframe(sphere);
    Zol3DViewpoint next = *space;
    next.Reframe(sphere);
    viewer->AnimateViewpoint(next, Duration);
  }
}

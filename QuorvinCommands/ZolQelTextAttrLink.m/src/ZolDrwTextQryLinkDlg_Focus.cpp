// What is highlighted, and where the viewer looks, while a link is selected.

#include "Zol3DReps.h"
#include "ZolCntrUtilities.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgMultiList.h"
#include "ZolDrwTextQryLinkDlg.h"
#include "ZolFrmEditor.h"
#include "ZolIBRepAccess.h"
#include "ZolIDftWelding.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwConnector.h"
#include "ZolIHlrView.h"
#include "ZolIMmiGeometryAccess.h"
#include "ZolISpecObject.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolReframeOn.h"
#include "ZolUIActiveObject.h"
#include "ZolViewer.h"
#include "ZolVisManager.h"

void ZolDrwTextQryLinkDlg::SelectLink(ZolCommand*, ZolNotification*, void*)
{
  ZOL_CHECK_PTR(_list, return );
  const int line = _list->GetSelect();
  if (line < 0 || line >= static_cast<int>(_records.size())) return;
  const ZolQelQOLParm& record = *_records[line];
  const ZolIDftWelding_var welding = record.GetLink();
  const ZolISpecObject_var target = welding ? ZolISpecObject_var(welding) : GetReference(record.GetLink());
  SetFocusOnObject(target, record.GetPath());
}

/** To those on the current sheet. */
static std::vector<ZolVar<ZolPathElement>> GetPathsOfItems(ZolFrmEditor* editor,
                                                           const ZolListValZolBaseUnknown_var& items)
{
  std::vector<ZolVar<ZolPathElement>> paths;
  for (const ZolBaseUnknown_var& item : items) {
    ZOL_CHECK_HANDLER(ZolIDrawItem_var(item), continue);
    const auto path = ZolTake(ZolSktEditorToolbox::BuildPath(item));
    ZOL_CHECK_HANDLER(path, continue);
    if (ZolQeuEditorToolbox::IsInCurrentSheet(editor, path) == S_OK) paths.push_back(path);
  }
  return paths;
}

/** To the cell of a solid behind a connector; null when it lies outside of what is edited. */
static ZolVar<ZolPathElement> GetPathOfGeometry(const ZolIDrwConnector_var& connector)
{
  ZolBaseUnknown_var geometry;
  const HRESULT isThere = connector->GetGeometry(geometry);
  ZOL_CHECK_TRUE(SUCCEEDED(isThere), return nullptr);
  ZolIBRepAccess_var cell = geometry;
  if (const ZolIMmiGeometryAccess_var access = geometry; access && !cell) {
    ZolIBRepAccess* found = nullptr;
    const HRESULT hasCell = access->GetBRepAccess(found);
    cell = ZolTake(found);
    ZOL_CHECK_TRUE(SUCCEEDED(hasCell), return nullptr);
  }
  return cell ? ZolTake(ZolSktEditorToolbox::BuildPath(cell)) : nullptr;
}

void ZolDrwTextQryLinkDlg::SetFocusOnObject(ZolISpecObject* target, ZolPathElement* annotation)
{
  if (!target || !annotation) return;
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return );
  editor->GetHSO()->Empty();

  ZolSO reframed;
  const auto show = [&](ZolPathElement* path) {
    PutElemInEditorHSO(editor, path);
    if (ZolQeuEditorToolbox::IsInCurrentSheet(editor, path) == S_OK) reframed.AddElement(path);
  };
  if (ZolIsInUIActiveObject(*annotation)) show(annotation);

  if (const ZolIDrwConnector_var connector = target) {
    const auto items = GetPathsOfItems(editor, ZolCntrUtilities::GetGenItems(connector, 0, 241));
    for (const ZolVar<ZolPathElement>& item : items) show(item);
    if (const auto geometry = items.empty() ? GetPathOfGeometry(connector) : nullptr) {
      PutElemInEditorHSO(editor, geometry);
      reframed.AddElement(geometry);
    }
  } else if (const auto path = ZolTake(ZolSktEditorToolbox::BuildPath(target))) {
    if (ZolIsInUIActiveObject(*path)) show(path);
  } else if (const ZolIHlrView_var view = annotation->FindElement(ZolIHlrView::ClassId())) {
    // An object of another document is seen by what the view shows of it.
    ZolListValZolBaseUnknown_var items;
    view->GetItemsOf(target, items);
    for (const ZolVar<ZolPathElement>& item : GetPathsOfItems(editor, items)) show(item);
  }

  if (_reframeButton->GetState() != ZolDlgCheck) return;
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_CHECK_PTR(viewer, return );
  ReframeOnAnnotAndParmLink(viewer, &reframed);
}

HRESULT ZolDrwTextQryLinkDlg::PutElemInEditorHSO(ZolFrmEditor* editor, ZolPathElement* path)
{
  return ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::HighlightedSet,
                                                ZolQeuEditorToolbox::Add);
}

void ZolDrwTextQryLinkDlg::ReframeOnAnnotAndParmLink(ZolViewer* viewer, ZolSO* paths)
{
  ZOL_CHECK_PTR(viewer && paths, return );
  constexpr int Duration = 800;
  const bool travels = ZolViewer::GetAnimationMode();
  if (Zol2DViewpoint* const flat = viewer->GetMain2DViewpoint()) {
    if (!travels) return ZolReframeOn(paths, viewer);
    float width = 0, height = 0;
    viewer->GetGraphicSize(width, height);
    Zol2DViewpoint next = *flat;
    next.ReframeOn(Get2DBoundingBoxOn(paths, flat), width, height, viewer->GetMMInSupportUnit(),
                   viewer->GetSupport());
    viewer->AnimateViewpoint(next, Duration);
  } else if (Zol3DViewpoint* const space = viewer->GetMain3DViewpoint()) {
    const Zol3DBoundingSphere sphere = Get3DBoundingSphereOn(paths, space);
    if (sphere.IsEmpty()) return;
    if (!travels) return space->Reframe(sphere);
    Zol3DViewpoint next = *space;
    next.Reframe(sphere);
    viewer->AnimateViewpoint(next, Duration);
  }
}

/*
 * Shows a bar with buttons for the anchor points of an annotation and applies the one pressed. A
 * single shared manager holds the annotation and the bar: GetManager makes it, CreateBarView fills
 * it, Execute handles its buttons and DeleteManager takes it down. LeaveToHandles removes it once
 * its annotation is no longer selected and editable in the current window. Anchors are numbered by
 * their place in the table, counted from 1, which differs from the code that a text itself
 * returns.
 */
#include "ZolQelAnchorPointManager.h"

#include "ZolBarView.h"
#include "ZolDlcBarViewToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQelBarViewExecuteComponent.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQelAnchorPointManager, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelBarViewExecuteComponent, ZolQelAnchorPointManager);

/** Row by row; the codes of texts go column by column. */
static const struct Anchor {
  const char *name, *icon;
  int code;
} s_anchors[] = {
    {"TopLeft", "I_Xqb_TopLeftAnchor", 1},           {"TopCenter", "I_Xqb_TopCenterAnchor", 4},
    {"TopRight", "I_Xqb_TopRightAnchor", 7},         {"MiddleLeft", "I_Xqb_MiddleLeftAnchor", 2},
    {"MiddleCenter", "I_Xqb_MiddleCenterAnchor", 5}, {"MiddleRight", "I_Xqb_MiddleRightAnchor", 8},
    {"BottomLeft", "I_Xqb_BottomLeftAnchor", 3},     {"BottomCenter", "I_Xqb_BottomCenterAnchor", 6},
    {"BottomRight", "I_Xqb_BottomRightAnchor", 9},
};

ZolVar<ZolQelAnchorPointManager> ZolQelAnchorPointManager::s_manager;

ZolQelAnchorPointManager* ZolQelAnchorPointManager::GetManager(unsigned char create)
{
  // Without create this is a mere query, which returns null if there is no manager.
  if (create && !s_manager) s_manager = ZolTake(new ZolQelAnchorPointManager);
  return s_manager;
}

void ZolQelAnchorPointManager::DeleteManager()
{
  // The buttons hold the manager.
  if (const ZolVar<ZolQelAnchorPointManager> manager = std::exchange(s_manager, nullptr))
    manager->DestroyBarView();
}

bool ZolQelAnchorPointManager::GetsHandles(ZolFrmEditor* editor, const ZolBaseUnknown_var& annotation)
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  const ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  if (!window || window->GetEditor() != editor || window->IsDestructionRequested()) return false;
  const std::vector<ZolVar<ZolPathElement>> paths = editor->GetCSO()->GetPaths();
  return std::any_of(paths.begin(), paths.end(), [&](const auto& path) {
    // The annotation must be the leaf of a selected path. The sheet test has to succeed with S_OK,
    // whereas editability is denied only by S_FALSE.
    return annotation == path->GetLeafElement() &&
           ZolQeuEditorToolbox::IsInCurrentSheet(editor, path) == S_OK &&
           ZolQelViewEditability::IsEditable(path) != S_FALSE;
  });
}

void ZolQelAnchorPointManager::LeaveToHandles(ZolFrmEditor* editor)
{
  if (s_manager && !GetsHandles(editor, s_manager->_annotation)) DeleteManager();
}

HRESULT ZolQelAnchorPointManager::CreateBarView(const ZolMathPoint2D& point,
                                                const ZolBaseUnknown_var& annotation,
                                                const ZolRawCollint& allowedAnchors)
{
  // A bar still present must be destroyed before another is made.
  ZOL_CHECK_TRUE(!_bar, return E_UNEXPECTED);
  // Stored before the early return below, so LeaveToHandles and Execute know the annotation even
  // when no bar is shown.
  _annotation = annotation;
  // With fewer than two anchors there is nothing to choose, which counts as success.
  if (allowedAnchors.Size() < 2) return S_OK;
  const ZolIDrwTextProperties_var text = annotation;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  ZolDrwAnchorPoint code{1};
  text->GetAnchorPoint(code);

  ZolListValZolBaseUnknown_var items;
  int current = 0;
  for (const int allowed : allowedAnchors) {
    // Values outside the table are skipped, as they would index beyond its nine rows.
    if (allowed < 1 || allowed > 9) continue;
    const Anchor& anchor = s_anchors[allowed - 1];
    items.Append(ZolTake(
        new ZolQelBarViewItem(anchor.name, this, ClassName(), anchor.icon, anchor.icon, anchor.icon, 1)));
    // The last digit of the text's code is compared, so 17 matches the 7 of TopRight, which is
    // allowed number 3. The size after appending is the button's place counted from 1; 0 remains
    // if no button matches.
    if (anchor.code == code % 10) current = items.Size();
  }
  const auto group = ZolTake(new ZolQelBarViewGroup(items, current));
  _bar = ZolTake(ZolDlcBarViewToolbox::CreateBarView("BarView", {group}, static_cast<float>(point.GetX()),
                                                     static_cast<float>(point.GetY()), 0));
  ZOL_CHECK_PTR(_bar, return E_UNEXPECTED);
  _bar->SetVisibility(1);
  return S_OK;
}

HRESULT ZolQelAnchorPointManager::DestroyBarView()
{
  // The bar is hidden before its reference is dropped, so it leaves the screen even if something
  // else still holds it. Without a bar nothing happens.
  if (_bar) _bar->SetVisibility(0);
  _bar = nullptr;
  return S_OK;
}

void ZolQelAnchorPointManager::Execute(const ZolString& buttonName)
{
  const Anchor* const pressed = std::find_if(std::begin(s_anchors), std::end(s_anchors),
                                             [&](const Anchor& anchor) { return buttonName == anchor.name; });
  const bool isKnown = pressed != std::end(s_anchors);
  ZOL_CHECK_TRUE(isKnown);
  const ZolIDrwTextProperties_var text = _annotation;
  ZOL_ENSURE_HANDLER(text);
  // Passes the place in the table and not the code: MiddleLeft is 4 here although its code is 2.
  // An unknown name falls back to 1, the top left.
  ZolQelAnnotPositionMng::SetAnchorPoint(_annotation, isKnown ? int(pressed - s_anchors) + 1 : 1);
  text->Refresh(0);
  // Comes last, so the undo step is created after the new anchor has been set and the text
  // refreshed.
  ZolQelCreateLocalUndo::Create(ClassName(), "AnchorPoint.UndoTitle");
}

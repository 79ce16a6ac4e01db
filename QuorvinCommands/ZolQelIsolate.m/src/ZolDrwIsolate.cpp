/*
 * Isolates the selected views and other isolatable elements in a single pass. CreateSelectionAgent
 * limits what can be picked, CollectObjects turns each picked path into a list of elements that
 * may still be isolated, and ProcessObjects isolates that list and refreshes the display. The
 * checks for locked or already isolated views are made while collecting, so ProcessObjects relies
 * on a filtered list.
 */
#include "ZolApplicationFrame.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIBuildPath.h"
#include "ZolIDrawing.h"
#include "ZolIIsolate.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolQeiSpecsTreeToolbox.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"

namespace {

/** Cuts views, or other elements that follow something, from what they show. */
class ZolDrwIsolate : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolDrwIsolate);
  ZOL_CATALOG(ZolDrwIsolate, ZolQelOneShotCmdAdapt);

public:
  ZolDrwIsolate() : ZolQelOneShotCmdAdapt("ZolDrwIsolate", 0, ZolExclusiveCommand) {}
  int IsOtherResourceFile(int level) const override
  {
    // Shifts the base class by one level: level 0 answers 0 here, and level 1 asks the base class
    // for its level 0.
    return level > 0 ? ZolQelOneShotCmdAdapt::IsOtherResourceFile(level - 1) : 0;
  }

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;
};

ZOL_REGISTER(ZolDrwIsolate, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolDrwIsolate);

ZolPathElementAgent* ZolDrwIsolate::CreateSelectionAgent()
{
  auto* const agent = new ZolPathElementAgent("IsolateSelectionAgent", nullptr, PicksOne | TakesSeveral);
  for (const char* const type :
       {ZolIDrawing::ClassName(), ZolISheet::ClassName(), ZolIView::ClassName(), ZolIIsolate::ClassName()})
    agent->AddElementType(type);
  return agent;
}

/** Whether it can still be isolated. */
static bool IsFree(const ZolIView_var& view, ZolPathElement& activePath)
{
  const ZolIBuildPath_var builder = view;
  // A view whose path can't be determined counts as free, so it stays in the list.
  ZOL_CHECK_HANDLER(builder, return true);
  ZolPathElement* found = nullptr;
  // The path comes back as a raw pointer that the caller must release, hence ZolTake below.
  builder->ExtractPathElement(&activePath, &found);
  const auto path = ZolTake(found);
  ZOL_CHECK_PTR(path, return true);
  return ZolQelViewEditability::IsEditable(path) == S_OK && !view->IsIsolated();
}

// Returns S_OK with at least one element, S_FALSE if none is left, and the editability result
// itself if the picked path is not editable.
HRESULT ZolDrwIsolate::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const HRESULT editable = ZolQelViewEditability::IsEditable(path);
  ZOL_CHECK_TRUE(SUCCEEDED(editable), return E_UNEXPECTED);
  if (editable != S_OK) return editable;
  const ZolBaseUnknown_var leaf = path->GetLeafElement();
  ZOL_CHECK_HANDLER(leaf, return E_UNEXPECTED);
  // A component that can list its views is replaced by those views, so picking a sheet or drawing
  // can yield many. This test comes first; an element is appended as itself only if it lists no
  // views.
  if (const ZolIQesViewsOfComponent_var component = leaf) {
    const ZolQesViewsOfComponentFilter all{true};
    component->GetViews(list, &all);
  } else if (ZolIIsolate_var(leaf)) {
    list.Append(leaf);
  }
  ZolPathElement active;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetUIActivePath(GetEditor(), active)), return E_UNEXPECTED);
  // Goes from the end, because RemoveAt shifts the later elements down and a forward loop would
  // skip one. The list counts from 1. Elements that aren't views are kept without this check.
  for (int i = list.Size(); i > 0; --i)
    if (const ZolIView_var view = list[i]; view && !IsFree(view, active)) list.RemoveAt(i);
  return list.Size() > 0 ? S_OK : S_FALSE;
}

HRESULT ZolDrwIsolate::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  ZolApplicationFrame::SetBusyCursor();
  ZolIDrawing_var drawing;  // of the first view
  for (const ZolBaseUnknown_var& element : list) {
    const ZolIIsolate_var isolated = element;
    // An element without ZolIIsolate is passed over and the rest are still handled.
    ZOL_CHECK_HANDLER(isolated, continue);
    isolated->Isolate(0);
    const ZolIView_var view = element;
    if (!view) continue;
    // Announces the change per view, so that each one is redrawn after its link is cut.
    ZolDfsVisuEventsToolbox::DispatchModify(view);
    ZolBaseUnknown_var owner;
    // The owner is looked up only until a drawing is found; after that it stays null and the sheet
    // test fails. The tree is thus redrawn once, after the loop, instead of once per view.
    if (!drawing) view->GetOwner(owner);
    if (const ZolISheet_var sheet = owner) sheet->GetDrawing(drawing);
  }
  if (drawing) ZolDfuSpecsTreeToolbox::RedrawSpecsTreeFromObjectToLeaf(drawing);
  return S_OK;
}

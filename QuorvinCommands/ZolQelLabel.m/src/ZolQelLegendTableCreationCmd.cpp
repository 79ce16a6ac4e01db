/*
 * Supplies what the legend table command needs to know about drawings: the kind of a chosen
 * object, when two picks are the same, and which picks count.
 */
#include "ZolQelLegendTableCreationCmd.h"

#include "ZolIDrawing.h"
#include "ZolIQozView.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(ZolQelLegendTableCreationCmd, Implementation, ZolQelLegendTableCreationCmdAdapter, "ZolNull");
ZOL_FACTORY(ZolQelLegendTableCreationCmd);

ZolQelLegendTableCreationCmdAdapter::ObjectType ZolQelLegendTableCreationCmd::GetObjectType(
    ZolBaseUnknown_var& object)
{
  if (ZolIQozView_var(object)) return View;
  if (ZolISheet_var(object)) return Sheet;
  if (ZolIDrawing_var(object)) return Document;
  ZolCheckFailed("", "Invalid Object type");
  return NoContainer;
}

unsigned char ZolQelLegendTableCreationCmd::IsSameObject(ZolPathElement* a, ZolPathElement* b)
{
  ZOL_CHECK_PTR(a && b, return false);
  // Compares the paths themselves and not their addresses, so a second pick of the same object is
  // recognised.
  return *a == *b;
}

unsigned char ZolQelLegendTableCreationCmd::Filter_SelectedContainers(ZolDialogAgent* agent, void*)
{
  auto* const picking = dynamic_cast<ZolPathElementAgent*>(agent);
  ZOL_CHECK_TRUE(picking && picking->GetListOfValues(), return false);
  const auto kept = ZolTake(new ZolSO);
  for (const ZolVar<ZolPathElement>& path : picking->GetListOfValues()->GetPaths()) {
    constexpr int Background = 0, Main = 13;
    const ZolIView_var view = path->GetLeafElement();
    // Elements that are no view pass, and so do views of types other than these two. If three are
    // picked and one is of type 0, two are kept; if none is kept, the pick is refused.
    if (!view || (view->GetViewType() != Background && view->GetViewType() != Main)) kept->AddElement(path);
  }
  picking->SetListOfValues(kept);
  return kept->GetSize() > 0;
}

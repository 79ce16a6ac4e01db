#include "ZolDfsBoundsToolbox.h"

#include "ZolColorMap.h"
#include "ZolDrawList.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIView.h"
#include "ZolRender.h"
#include "ZolVisManager.h"

HRESULT ZolDfsBoundsToolbox::ComputeViewVisuBounds(const ZolIView_var& view, int& status, float& left,
                                                   float& right, float& bottom, float& top)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  const ZolIVisu_var visu = ZolVisManager::FindVisu(view, ZolI2DGeoVisu::ClassId());
  auto* const bag = visu ? dynamic_cast<Zol2DBagRep*>(visu->GiveRep()) : nullptr;
  if (!bag) return E_FAIL;
  const Zol2DBoundingBox box = GetContentBox(*bag);
  status = box.IsEmpty() ? Nothing : Shown;
  left = box.GetXMin(), right = box.GetXMax(), bottom = box.GetYMin(), top = box.GetYMax();
  return S_OK;
}

Zol2DBoundingBox ZolDfsBoundsToolbox::GetContentBox(Zol2DBagRep& bag)
{
  bag.ComputeBoundingElement(0);  // a ditto borrows its content only when somebody asks
  ZolDrawList drawn;
  const ZolColorMap colors;
  ZolRender(drawn, nullptr, nullptr, colors, 1, 1).DrawChildren(bag, 0);
  Zol2DBoundingBox box;
  for (const ZolDrawList::Record& record : drawn.records)
    if (record.kind == ZolRecordKind::Symbol)  // of constant size on the screen
      box.AddPoint(float(record.position.GetX()), float(record.position.GetY()));
    else
      box.Add(drawn.GetBox(record));
  return box;
}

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
  const ZolRep* const rep = visu ? visu->GiveRep() : nullptr;
  if (!rep) return E_FAIL;
  // Drawn without the place of the view, so in its coordinates.
  ZolDrawList drawn;
  const ZolColorMap colors;
  ZolRender(drawn, nullptr, nullptr, colors, 1, 1).DrawChildren(*rep, 0);
  Zol2DBoundingBox box;
  for (const ZolDrawList::Record& record : drawn.records) box.Add(drawn.GetBox(record));
  status = box.IsEmpty() ? Nothing : Shown;
  left = box.GetXMin(), right = box.GetXMax(), bottom = box.GetYMin(), top = box.GetYMax();
  return S_OK;
}

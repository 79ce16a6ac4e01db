/*
 * Draws the cell ranges held by a proxy as overlays on top of their table. The visualization
 * extension takes the table path and the cells from the proxy, asks the table edition service for
 * the corners of each range and collects the overlays in one bag. The model events extension adds
 * no behaviour of its own here.
 */
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolLinkOverlay.h"
#include "ZolQelInstantiationManipProxies.h"
#include "ZolQelLinkTemplateCellObject.h"
#include "ZolQelTableEditionService.h"
#include "ZolQozTolerances.h"

namespace {

class ZolEQelTableInstantiationManipProxy2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEQelTableInstantiationManipProxy2DGeoVisu);

public:
  ZolRep* BuildRep() override;
};

class ZolEQelTableInstantiationManipProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQelTableInstantiationManipProxyModelEvents);
};

ZOL_REGISTER(ZolEQelTableInstantiationManipProxy2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolQelTableInstantiationManipProxy");
ZOL_REGISTER(ZolEQelTableInstantiationManipProxyModelEvents, DataExtension, ZolIModelEvents,
             "ZolQelTableInstantiationManipProxy");

ZolRep* ZolEQelTableInstantiationManipProxy2DGeoVisu::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  const auto* const proxy = ZolSysDynamicCast<ZolQelTableInstantiationManipProxy>(GetImpl());
  ZolPathElement* const path = proxy ? proxy->GetTablePath() : nullptr;
  // Without a proxy or a table path the caller still gets a representation, an empty one.
  ZOL_CHECK_PTR(path, return bag);
  const double smallest = ZolQozTolerances(path->GetLeafElement()).GetTolerance(ZolQozTolerances::Length);
  ZolListValZolBaseUnknown_var cells;
  proxy->GetCellObjects(cells);
  for (const ZolBaseUnknown_var& each : cells) {
    const auto* const cell = ZolSysDynamicCast<ZolQelLinkTemplateCellObject>(each);
    ZolMathPoint2D a, b, o, c;
    const HRESULT isKnown = ZolQelTableEditionService::GetSelectionData(
        path, cell->firstRow, cell->firstColumn, cell->lastRow, cell->lastColumn, a, b, o, c);
    ZOL_CHECK_TRUE(SUCCEEDED(isKnown), continue);
    // Both sides that meet in a must be longer than the length tolerance of the table; a range
    // that is flat in either direction is left out.
    ZOL_CHECK_TRUE(a.DistanceTo(o) > smallest && a.DistanceTo(b) > smallest, continue);
    // The corners go round the outline here, so c comes before o, unlike in the call above.
    bag->AddChild(ZolMakeLinkOverlay({a, b, c, o}, cell->isSelected, cell->linkState));
  }
  return bag;
}

}  // namespace

ZOL_REGISTER(ZolQelTableInstantiationManipProxy, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolEQelTableInstantiationManipProxy2DGeoVisu);
ZOL_TIE(ZolIModelEvents, ZolEQelTableInstantiationManipProxyModelEvents);

HRESULT ZolQelTableInstantiationManipProxy::SetCellObjects(const ZolListValZolBaseUnknown_var& cells)
{
  // An empty list is refused and leaves the earlier cells in place.
  ZOL_CHECK_TRUE(cells.Size(), return E_UNEXPECTED);
  _cells = cells;
  return S_OK;
}

// How drawings, sheets and views show themselves: as bags of what lies in them.

#include "ZolDrawingObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolModelEvents.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"

namespace {

/** A drawing, sheet, callout or system of dimensions; of the sheets only the current one is seen. */
class ZolDrawingVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrawingVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    for (int i = 1; feature && i <= feature->GetChildCount(); ++i) {
      const ZolIVisu_var child = ZolVisManager::FindVisu(feature->GetChild(i), ZolI2DGeoVisu::ClassId());
      if (ZolRep* const rep = child ? child->GiveRep() : nullptr) bag->AddChild(rep);
    }
    Place(*bag);
    return bag;
  }

protected:
  virtual void Place(Zol2DBagRep& bag)
  {
    if (auto* const sheet = dynamic_cast<ZolSheetObject*>(GetImpl()))
      bag.SetShowMode(!sheet->IsActiveSheet());
  }
};

/** A view: its matrix places the content on the sheet. */
class ZolViewVisu : public ZolDrawingVisu {
  ZOL_CLASS(ZolViewVisu);

public:
  int ModifyRep(const ZolNotification& notification) override
  {
    if (!notification.IsAKindOf(ZolModifyPositionMatrix::ClassName())) return 0;
    if (auto* const bag = dynamic_cast<Zol2DBagRep*>(GiveRep())) Place(*bag);
    return 1;
  }

protected:
  void Place(Zol2DBagRep& bag) override
  {
    if (const auto* const view = dynamic_cast<ZolViewObject*>(GetImpl()))
      bag.SetMatrix(Zol3x3Matrix(view->GetPlacement().GetTransformation()));
  }
};

ZOL_REGISTER(ZolDrawingVisu, DataExtension, ZolI2DGeoVisu, "ZolDrawingObject", "ZolSheetObject",
             "ZolCalloutObject", "ZolCalloutProfile", "ZolDimensionSystemObject");
ZOL_REGISTER(ZolViewVisu, DataExtension, ZolI2DGeoVisu, "ZolViewObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrawingVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolViewVisu);

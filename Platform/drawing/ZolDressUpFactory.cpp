// Creates the dress-up of a view, and shows it.

#include "Zol2DReps.h"
#include "ZolAreaFillObject.h"
#include "ZolDressUpObject.h"
#include "ZolError.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwPattern.h"
#include "ZolIDrwThread.h"
#include "ZolISpecObject.h"
#include "ZolIVisProperties.h"
#include "ZolPatternObject.h"
#include "ZolViewObject.h"

namespace {

class ZolDressUpFactory : public ZolIDrwDressUpFactory {
  ZOL_CLASS(ZolDressUpFactory);

public:
  ZolIDrwAxisLine* CreateAxisLine(ZolBaseUnknown* first, ZolBaseUnknown* second) override
  {
    if (!CanUse(first) || (second && !CanUse(second))) return nullptr;
    return Add<ZolIDrwAxisLine>(new ZolAxisLineObject(Feature(first), Feature(second)));
  }

  ZolIDrwCenterLine* CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference) override
  {
    if (!CanUse(element) || (reference && !CanUse(reference))) return nullptr;
    return Add<ZolIDrwCenterLine>(new ZolCenterLineObject(Feature(element), Feature(reference)));
  }

  ZolIDrwThread* CreateThread(ZolBaseUnknown* circle, ZolBaseUnknown* reference, int, int kind) override
  {
    ZOL_CHECK_TRUE(kind == ZolCenterLineObject::Thread || kind == ZolCenterLineObject::Tap, return nullptr);
    if (!CanUse(circle) || (reference && !CanUse(reference))) return nullptr;
    return Add<ZolIDrwThread>(new ZolCenterLineObject(Feature(circle), Feature(reference),
                                                      static_cast<ZolCenterLineObject::ThreadKind>(kind)));
  }

  ZolIDrwAreaFill* CreateAreaFill(const ZolListValZolMathPoint2D& corners,
                                  const ZolISpecObject_var& support) override
  {
    const ZolAreaLoop loop = ZolMakeLoop({corners.begin(), corners.end()});
    if (loop.empty() || View()->IsLockedOnSheet() || (support && !CanUse(support))) return nullptr;
    auto* const fill = new ZolAreaFillObject({loop});
    if (support) fill->AddLinkTo(Feature(support));
    return Add<ZolIDrwAreaFill>(fill);
  }

  HRESULT CombineAreaFills(const ZolIDrwAreaFill_var& first, const ZolIDrwAreaFill_var& second,
                           const ZolBaseUnknown_var&, int type, ZolListValZolBaseUnknown_var& results,
                           ZolError*& error) override
  {
    error = nullptr;
    auto* const one = dynamic_cast<ZolAreaFillObject*>(Feature(first));
    auto* const other = dynamic_cast<ZolAreaFillObject*>(Feature(second));
    ZOL_CHECK_TRUE(type >= 1 && type <= 3 && one && other && one != other, return E_INVALIDARG);
    const auto fail = [&error](const char* key) {
      error = new ZolError(key, "ZolDrwAreaFillServices", 0);
      return E_FAIL;
    };
    if (!CanUse(first) || !CanUse(second)) return fail("ViewCannotBeChanged");
    const auto operation = static_cast<ZolAreaOperation>(type);
    if (operation != ZolAreaOperation::Add &&
        ZolCombineAreas(one->GetArea(), other->GetArea(), ZolAreaOperation::Intersect).empty())
      return fail("NothingInCommon");
    const ZolArea combined = ZolCombineAreas(one->GetArea(), other->GetArea(), operation);
    if (combined.empty()) return fail("NothingLeft");

    for (const ZolArea& part : ZolSeparateAreas(combined)) {
      const auto fill = ZolTake(new ZolAreaFillObject(part));
      View()->AddChild(fill);
      fill->SetPattern(ZolIDrwPattern_var(one->GetPattern()));
      ZolExtIVisProperties::Copy(*one, *fill);
      results.Append(fill);
    }
    one->Delete();
    other->Delete();
    return S_OK;
  }

private:
  ZolViewObject* View() const { return dynamic_cast<ZolViewObject*>(GetImpl()); }
  static ZolFeatureObject* Feature(const ZolBaseUnknown* object)
  {
    return dynamic_cast<ZolFeatureObject*>(object ? object->GetImpl() : nullptr);
  }
  bool CanUse(ZolBaseUnknown* element) const
  {
    return element && !View()->IsLockedOnSheet() && ZolViewObject::Find(element) == View();
  }

  /** Null, with nothing left in the view, for elements that do not fit. */
  template <class Interface, class Made>
  Interface* Add(Made* made) const
  {
    const ZolVar<Made> object = ZolTake(made);
    if (FAILED(object->Update())) return nullptr;
    View()->AddChild(object);
    return ZolVar<Interface>::__CastTo(object);
  }
};

class ZolDressUpVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDressUpVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    for (const auto& [from, to] : dynamic_cast<ZolDressUpObject*>(GetImpl())->GetSegments())
      bag->AddChild(new Zol2DLineRep(ZolMathPoint2Df(from), ZolMathPoint2Df(to)));
    return bag;
  }
};

ZOL_REGISTER(ZolDressUpFactory, CodeExtension, ZolIDrwDressUpFactory, "ZolViewObject");
ZOL_REGISTER(ZolDressUpVisu, DataExtension, ZolI2DGeoVisu, "ZolDressUpObject");

}  // namespace

ZOL_BOA(ZolIDrwDressUpFactory, ZolDressUpFactory);
ZOL_TIE(ZolI2DGeoVisu, ZolDressUpVisu);

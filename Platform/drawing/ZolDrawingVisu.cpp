// How drawings, sheets and views show themselves: as bags of what lies in them.

#include <algorithm>
#include <array>
#include <map>
#include <optional>

#include "Zol2DReps.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrawItem.h"
#include "ZolIRedrawEvent.h"
#include "ZolModelEvents.h"
#include "ZolPlmComponent.h"
#include "ZolSheetObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTextObject.h"
#include "ZolUntilChange.h"
#include "ZolViewFilter.h"
#include "ZolViewObject.h"
#include "ZolVisManager.h"
#include "ZolWrittenElements.h"

namespace {

/** A drawing, sheet or system of dimensions; of the sheets only the current one is seen. */
class ZolDrawingVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrawingVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = CreateBag();
    const auto* const feature = dynamic_cast<ZolFeatureObject*>(GetImpl());
    for (int i = 1; feature && i <= feature->GetChildCount(); ++i) {
      const ZolIVisu_var child = ZolVisManager::FindVisu(feature->GetChild(i), ZolI2DGeoVisu::ClassId());
      if (ZolRep* const rep = child ? child->GiveRep() : nullptr) bag->AddChild(rep);
    }
    Complete(*bag);
    return bag;
  }

protected:
  virtual Zol2DBagRep* CreateBag() const { return Zol2DBagRep::CreateRep(); }
  /** What the bag is besides its members. */
  virtual void Complete(Zol2DBagRep& bag)
  {
    if (auto* const sheet = dynamic_cast<ZolSheetObject*>(GetImpl()))
      bag.SetShowMode(!sheet->IsActiveSheet());
  }
};

/** How a view draws what shows the products that its filter lists. An edge that knows which occurrence it shows looks as the
 * nearest listed product around that does. Most edges only know their part: they look as all do that stand for it in the
 * assembly, and as without a filter when those differ. */
class ZolProductLooks {
public:
  ZolProductLooks() = default;
  explicit ZolProductLooks(const ZolViewFilter& filter)
  {
    for (const ZolViewFilter::Component& component : filter.components)
      if (const auto* const product = ZolSysDynamicCast<ZolPlmComponent>(component.element.Get());
          product && !component.isObjectFilter)
        _listed.emplace(product->GetPlace(), component.GetLook());
    const ZolPlmComponent* former = nullptr;
    for (const auto& [listed, look] : _listed)  // those of one root follow each other
      if (const ZolPlmComponent* const root = listed.front(); std::exchange(former, root) != root) {
        Place place{root};
        Spread(place, nullptr);
      }
  }

  /** Null when the filter says nothing of what an edge shows. */
  const ZolLook* Find(ZolBaseUnknown* shown) const
  {
    const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(shown);
    if (!feature || _listed.empty()) return nullptr;
    const auto* const component = dynamic_cast<const ZolPlmComponent*>(feature);
    if (component && (component->IsOccurrence() || component->IsRepOccurrence())) {
      for (Place place = component->GetPlace(); !place.empty(); place.pop_back())
        if (const auto listed = _listed.find(place); listed != _listed.end()) return &listed->second;
      return nullptr;
    }
    const auto known = _common.find(component ? component : feature->GetRoot());
    return known == _common.end() ? nullptr : known->second;
  }

private:
  using Place = std::vector<const ZolPlmComponent*>;

  /** Notes how all looks that stands at a place and below it; what is around that looks as given. */
  void Spread(Place& place, const ZolLook* look)
  {
    if (const auto listed = _listed.find(place); listed != _listed.end()) look = &listed->second;
    static const ZolLook AsEver;
    const auto note = [&](const ZolBaseUnknown* shown) {
      const ZolLook*& common = _common.try_emplace(shown, look).first->second;
      if (common != look && !(common && look && *common == *look)) common = &AsEver;
    };
    const ZolPlmComponent* const product = place.back()->GetReference();
    note(place.back());
    note(product);
    if (const ZolBaseUnknown_var part = product->GetData()) note(part->GetImpl());
    for (int i = 1; i <= product->GetChildCount(); ++i)
      if (const auto* const instance = dynamic_cast<const ZolPlmComponent*>(product->GetChild(i))) {
        place.push_back(instance);
        Spread(place, look);
        place.pop_back();
      }
  }

  std::map<Place, ZolLook> _listed;
  std::unordered_map<const ZolBaseUnknown*, const ZolLook*> _common;  // null when none is listed
};

/** The content of a view, of which only what lies inside the clipping and the display area is seen, and as its filter
 * says. The clipping cuts the part, not what is written about it, and nothing cuts the name of the view, which stands outside. */
class ZolClippedRep : public Zol2DBagRep {
public:
  /** An empty one hides nothing. */
  void SetOutlines(const std::vector<ZolMathPoint2D>& clipping, const std::vector<ZolMathPoint2D>& area)
  {
    const auto former = std::exchange(_outlines, {ZolToFloats(area), ZolToFloats(clipping)});
    if (_outlines != former) Changed();
  }
  void SetFilter(const ZolViewFilter& filter, bool showsUnlisted)
  {
    const bool hidesOthers = filter.isDisplaying && !showsUnlisted;
    if (_filter == filter && _others.isHidden == hidesOthers) return;
    _filter = filter;
    _others.isHidden = hidesOthers;
    _looks.clear();
    for (const ZolViewFilter::Component& component : _filter.components)
      if (const ZolBaseUnknown_var element = component.element.Get())
        _looks[element->GetImpl()] = {component.element, component.GetLook()};
    Changed();
  }
  void DrawShading(ZolRender& render, int level) override
  {
    render.Place(GetMatrix());
    for (const std::vector<float>& outline : _outlines)
      if (!outline.empty()) render.Clip(outline.data(), static_cast<int>(outline.size() / 2));
    std::function<const ZolLook*(const ZolRep&)> getLook;
    if (!_looks.empty() || _others.isHidden) getLook = [this](const ZolRep& rep) { return FindLook(rep); };
    const int areas = !_outlines.front().empty(), clippings = !_outlines.back().empty();
    std::function<int(const ZolRep&)> countLeftClips;
    if (areas || clippings)
      countLeftClips = [=](const ZolRep& rep) {
        const ZolBaseUnknown_var element = rep.GetIdentificator().GetObject();
        return IsName(element) ? areas + clippings : ZolIsWritten(element) ? clippings : 0;
      };
    render.DrawChildren(*this, level, getLook, countLeftClips);
  }

private:
  static bool IsName(const ZolBaseUnknown* element)
  {
    const auto* const text = dynamic_cast<const ZolTextObject*>(element ? element->GetImpl() : nullptr);
    return text && text->IsViewName();
  }

  const ZolLook* FindLook(const ZolRep& rep) const
  {
    const ZolBaseUnknown_var element = rep.GetIdentificator().GetObject();
    const auto found = _looks.find(element);
    // Another object may have come to lie where a listed one was.
    if (found != _looks.end() && found->second.element.Get() == element) return &found->second.look;
    const ZolIDrawItem_var item = element;
    if (ZolBaseUnknown_var shown; item && SUCCEEDED(item->GetLinkedObject(shown))) {
      const ZolProductLooks& products = _products.Get([this] { return ZolProductLooks(_filter); });
      if (const ZolLook* const look = products.Find(shown)) return look;
    }
    return _others.isHidden ? &_others : nullptr;
  }

  struct FilteredElement {
    ZolBaseUnknown_WR element;
    ZolLook look;
  };
  std::array<std::vector<float>, 2> _outlines;  // of the display area, then of the clipping
  ZolViewFilter _filter;
  std::unordered_map<const ZolBaseUnknown*, FilteredElement> _looks;
  mutable ZolUntilChange<ZolProductLooks> _products;
  ZolLook _others;  // that the filter does not list
};

/** A view: its matrix places the content on the sheet. */
class ZolViewVisu : public ZolDrawingVisu {
  ZOL_CLASS(ZolViewVisu);

public:
  int ModifyRep(const ZolNotification& notification) override
  {
    if (!notification.IsAKindOf(ZolModifyPositionMatrix::ClassName())) return 0;
    const auto* const view = dynamic_cast<ZolViewObject*>(GetImpl());
    auto* const bag = dynamic_cast<Zol2DBagRep*>(GiveRep());
    if (!view || !bag) return 1;
    Complete(*bag);
    const ZolViewPlacement now = view->GetPlacement(), former = std::exchange(_drawn, now).value_or(now);
    if (former.angle != now.angle || former.scale != now.scale) DrawSizesAgain(*view);
    return 1;
  }

protected:
  Zol2DBagRep* CreateBag() const override { return new ZolClippedRep; }
  void Complete(Zol2DBagRep& bag) override
  {
    const auto* const view = dynamic_cast<ZolViewObject*>(GetImpl());
    if (!view) return;
    if (!_drawn) _drawn = view->GetPlacement();
    bag.SetMatrix(Zol3x3Matrix(view->GetPlacement().GetTransformation()));
    const bool isClipped = view->ShowsBackground();
    static_cast<ZolClippedRep&>(bag).SetOutlines(
        isClipped ? view->GetClipping().GetOutline() : std::vector<ZolMathPoint2D>(), view->GetAreaOutline());
    static_cast<ZolClippedRep&>(bag).SetFilter(ZolViewFilter::Get(*view), ZolUnfilteredView::IsFor(*view));
  }

private:
  /** Arrow heads, texts and patterns, unlike geometry, are as large on the sheet as before. */
  static void DrawSizesAgain(const ZolFeatureObject& holder)
  {
    for (int i = 1; i <= holder.GetChildCount(); ++i) {
      ZolFeatureObject* const child = holder.GetChild(i);
      if (dynamic_cast<ZolCurveObject*>(child) || dynamic_cast<ZolPointObject*>(child)) continue;
      DrawSizesAgain(*child);
      if (const ZolIVisu_var visu = ZolVisManager::FindVisu(child, ZolI2DGeoVisu::ClassId()))
        ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(child));
    }
  }

  std::optional<ZolViewPlacement> _drawn;  // for which they were drawn
};

class ZolRedrawOfView : public ZolIRedrawEvent {
  ZOL_CLASS(ZolRedrawOfView);

public:
  HRESULT Redraw() override { return ZolDfsVisuEventsToolbox::DispatchModify(GetImpl()); }
};

/** The profile of a callout is its geometry for whoever asks, and is not seen itself. */
class ZolCalloutProfileVisu : public ZolDrawingVisu {
  ZOL_CLASS(ZolCalloutProfileVisu);

protected:
  void Complete(Zol2DBagRep& bag) override { bag.SetShowMode(1); }
};

ZOL_REGISTER(ZolDrawingVisu, DataExtension, ZolI2DGeoVisu, "ZolDrawingObject", "ZolSheetObject",
             "ZolDimensionSystemObject");
ZOL_REGISTER(ZolCalloutProfileVisu, DataExtension, ZolI2DGeoVisu, "ZolCalloutProfile");
ZOL_REGISTER(ZolViewVisu, DataExtension, ZolI2DGeoVisu, "ZolViewObject");
ZOL_REGISTER(ZolRedrawOfView, CodeExtension, ZolIRedrawEvent, "ZolViewObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrawingVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolCalloutProfileVisu);
ZOL_TIE(ZolI2DGeoVisu, ZolViewVisu);
ZOL_BOA(ZolIRedrawEvent, ZolRedrawOfView);

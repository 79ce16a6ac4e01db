// Creates the dress-up of a view, and shows what is more than a curve.

#include "Zol2DReps.h"
#include "ZolAreaFillObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDressUpObject.h"
#include "ZolError.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAnnotationFactory.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwThread.h"
#include "ZolISpecObject.h"
#include "ZolIVisProperties.h"
#include "ZolViewObject.h"

// Shared by all views and kept until it is set again. AddLine reads it for axis lines, center
// lines and threads; area fills take no notice of it.
static ZolDrawingDriver::DressUpResult s_result = ZolDrawingDriver::DressUpSucceeds;

void ZolDrawingDriver::SetDressUpResult(DressUpResult result) { s_result = result; }

namespace {

class ZolDressUpFactory : public ZolIDrwDressUpFactory {
  ZOL_CLASS(ZolDressUpFactory);

public:
  // The line goes into the view where its elements lie, which need not be the view that this
  // factory extends. The second element may be null, and then the first must have an axis of its
  // own or Update refuses it. The overrun is that of a curve even between points, as no element is
  // passed on.
  ZolIDrwAxisLine* CreateAxisLine(ZolBaseUnknown* first, ZolBaseUnknown* second) override
  {
    ZolViewObject* const view = FindView(first, second);
    if (!view || first == second) return nullptr;
    return AddLine<ZolIDrwAxisLine>(
        *view, new ZolAxisLineObject(Feature(first), Feature(second), GetOverrun(*view, nullptr)));
  }

  ZolIDrwCenterLine* CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference) override
  {
    ZolViewObject* const view = FindView(element, reference);
    if (!view) return nullptr;
    return AddLine<ZolIDrwCenterLine>(
        *view, new ZolCenterLineObject(Feature(element), Feature(reference), GetOverrun(*view, element)));
  }

  ZolIDrwThread* CreateThread(ZolBaseUnknown* circle, ZolBaseUnknown* reference, int, int kind) override
  {
    // Another kind, NoThread among them, would make a plain center line behind a thread interface,
    // so it is turned away before anything is made.
    ZOL_CHECK_TRUE(kind == ZolCenterLineObject::Thread || kind == ZolCenterLineObject::Tap, return nullptr);
    ZolViewObject* const view = FindView(circle, reference);
    if (!view) return nullptr;
    return AddLine<ZolIDrwThread>(
        *view, new ZolCenterLineObject(Feature(circle), Feature(reference), GetOverrun(*view, circle),
                                       static_cast<ZolCenterLineObject::ThreadKind>(kind)));
  }

  ZolIDrwAreaFill* CreateAreaFill(const ZolListValZolMathPoint2D& corners,
                                  const ZolISpecObject_var& support) override
  {
    // Corners that give no loop end here. Unlike the elements of a line, a support has to lie in
    // the view of this factory, because the fill is added to just that view.
    const ZolAreaLoop loop = ZolMakeLoop({corners.begin(), corners.end()});
    if (loop.empty() || (support && !CanUse(support))) return nullptr;
    const auto fill = ZolTake(new ZolAreaFillObject({loop}));
    if (support) fill->AddLinkTo(Feature(support));
    return Add<ZolIDrwAreaFill>(*View(), fill);
  }

  HRESULT CombineAreaFills(const ZolIDrwAreaFill_var& first, const ZolIDrwAreaFill_var& second,
                           const ZolBaseUnknown_var&, int type, ZolListValZolBaseUnknown_var& results,
                           ZolError*& error) override
  {
    // Cleared first, so that a caller finds an error object only together with E_FAIL; wrong
    // arguments give E_INVALIDARG and leave it null.
    error = nullptr;
    auto* const one = dynamic_cast<ZolAreaFillObject*>(Feature(first));
    auto* const other = dynamic_cast<ZolAreaFillObject*>(Feature(second));
    // The type is cast to ZolAreaOperation further down, hence the range. The fills must be two
    // different ones, since both are deleted at the end.
    ZOL_CHECK_TRUE(type >= 1 && type <= 3 && one && other && one != other, return E_INVALIDARG);
    ZOL_CHECK_TRUE(CanUse(first) && CanUse(second), return E_INVALIDARG);
    const auto fail = [&error](const char* key) {
      error = new ZolError(key, "ZolDrwAreaFillServices", 0);
      return E_FAIL;
    };
    const auto operation = static_cast<ZolAreaOperation>(type);
    // Areas that do not overlap have nothing to intersect or take away, so for these operations
    // that is reported by its own key. NothingLeft then remains for a result that is empty
    // although the areas do overlap.
    if (operation != ZolAreaOperation::Add &&
        ZolCombineAreas(one->GetArea(), other->GetArea(), ZolAreaOperation::Intersect).empty())
      return fail("NothingInCommon");
    const ZolArea combined = ZolCombineAreas(one->GetArea(), other->GetArea(), operation);
    if (combined.empty()) return fail("NothingLeft");

    // The result can fall apart: a bar cut through its middle gives two areas, and each becomes a
    // fill of its own with its own inner point.
    for (const ZolArea& part : ZolSeparateAreas(combined)) {
      const auto fill = ZolTake(static_cast<ZolAreaFillObject*>(one->Clone()));  // looks like the first one
      fill->SetArea(part, ZolFindInnerPoint(part), {});
      View()->AddChild(fill);
      results.Append(fill);
    }
    // Deleted last, because the new fills are cloned from the first one, and because each failure
    // above returns with both originals still in place.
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
  // False for null and for an element of another view.
  bool CanUse(ZolBaseUnknown* element) const { return element && ZolViewObject::Find(element) == View(); }

  /** Lines stand with their elements, in whatever view these lie. Null when that is not the same for both. */
  static ZolViewObject* FindView(ZolBaseUnknown* element, ZolBaseUnknown* other)
  {
    ZolViewObject* const view = element ? ZolViewObject::Find(element) : nullptr;
    const bool isShared = !other || ZolViewObject::Find(other) == view;
    return view && isShared ? view : nullptr;
  }

  /** How far the lines stand out of an element, in the view. */
  static double GetOverrun(const ZolViewObject& view, const ZolBaseUnknown* element)
  {
    // Divided by the scale of the view to stay the same on the sheet: at scale 0.5 a curve gets 2
    // / 0.5 = 4 in view units and a point 7 / 0.5 = 14. A null element counts as a curve.
    constexpr double OfCurve = 2, OfPoint = 7;  // on the sheet
    const bool isPoint = dynamic_cast<ZolPointObject*>(Feature(element));
    return (isPoint ? OfPoint : OfCurve) / view.GetPlacement().scale;
  }

  /** A thin chain line. */
  template <class Interface, class Made>
  static Interface* AddLine(ZolViewObject& view, Made* made)
  {
    constexpr unsigned Thin = 1, Chain = 4;
    // Held from the start, so that the returns below need no cleaning up of their own.
    const ZolVar<Made> line = ZolTake(made);
    if (s_result == ZolDrawingDriver::DressUpFails) return nullptr;
    Interface* const added = Add<Interface>(view, line);
    if (!added) return nullptr;
    // Comes after Add, so that a line that was refused leaves no links on its elements. The first
    // update does not need the links, as it measures the elements that the constructor noted.
    line->FollowElements();
    ZolVisPropertiesValues look;
    look.SetWidth(Thin);
    look.SetLineType(Chain);
    ZolIVisProperties_var(line)->SetPropertiesAtt(look, ZolVisAll, ZolVisLines);
    // Isolating has to wait until the line is measured and in the view: it then keeps that place
    // and look but loses its elements, and later updates leave it where it is.
    if (s_result == ZolDrawingDriver::DressUpIsLoose) line->Isolate();
    return added;
  }

  /** Null, with nothing left in the view, for elements that do not fit. */
  template <class Interface, class Made>
  static Interface* Add(ZolViewObject& view, const ZolVar<Made>& object)
  {
    // Updating comes before adding, as this is where the geometry is measured and unsuitable
    // elements are found out. In the other order a refused object would have to be taken out of
    // the view again.
    if (FAILED(object->Update())) return nullptr;
    view.AddChild(object);
    return ZolVar<Interface>::__CastTo(object);
  }
};

class ZolAnnotationFactory : public ZolIDrwAnnotationFactory {
  ZOL_CLASS(ZolAnnotationFactory);

public:
  HRESULT CreateCenterLine(ZolBaseUnknown* element, ZolBaseUnknown* reference,
                           ZolIDrwCenterLine_var& line) override
  {
    // Goes through the dress-up factory of the same view, so that both ways give the same line
    // with the same checks, and turns its null into E_FAIL.
    line = ZolTake(ZolIDrwDressUpFactory_var(GetImpl())->CreateCenterLine(element, reference));
    return line ? S_OK : E_FAIL;
  }
};

class ZolCenterLineVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolCenterLineVisu);

public:
  // Puts together what the object computes from its stored place: one or two straight lines, the
  // curved one when there is a reference point, and the thread circle. The bag takes the look of
  // the object, which AddLine made a chain line, so the thread circle is given its continuous type
  // on its own rep.
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto& object = *ZolSysDynamicCast<ZolCenterLineObject>(GetImpl());
    for (const auto& [from, to] : object.GetLines())
      bag->AddChild(new Zol2DLineRep(ZolMathPoint2Df(from), ZolMathPoint2Df(to)));
    AddArc(*bag, object.GetCurvedLine());
    if (ZolRep* const thread = AddArc(*bag, object.GetThreadCircle())) thread->SetLineType(Continuous);
    ZolExtIVisProperties::Apply(*bag, GetImpl());
    return bag;
  }

private:
  static constexpr int Continuous = 1;

  // Null without an arc, which lets the caller style the rep just when there is one.
  static ZolRep* AddArc(Zol2DBagRep& bag, const std::optional<ZolCenterLineObject::Arc>& arc)
  {
    if (!arc) return nullptr;
    auto* const rep = new Zol2DArcCircleRep(ZolMathPoint2Df(arc->center), float(arc->radius),
                                            float(arc->from), float(arc->to));
    bag.AddChild(rep);
    return rep;
  }
};

ZOL_REGISTER(ZolDressUpFactory, CodeExtension, ZolIDrwDressUpFactory, "ZolViewObject");
ZOL_REGISTER(ZolAnnotationFactory, CodeExtension, ZolIDrwAnnotationFactory, "ZolViewObject");
ZOL_REGISTER(ZolCenterLineVisu, DataExtension, ZolI2DGeoVisu, "ZolCenterLineObject");

}  // namespace

ZOL_BOA(ZolIDrwDressUpFactory, ZolDressUpFactory);
ZOL_BOA(ZolIDrwAnnotationFactory, ZolAnnotationFactory);
ZOL_TIE(ZolI2DGeoVisu, ZolCenterLineVisu);

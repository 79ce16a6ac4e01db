// How callouts are drawn: by the lines of technical drawings, with their letters.

#include "Zol2DReps.h"
#include "ZolAnnotationVisu.h"
#include "ZolCalloutObject.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolModelEvents.h"
#include "ZolQeuSymbol.h"
#include "ZolTextObject.h"
#include "ZolVisManager.h"

namespace {

// These numbers go unchanged to SetLineType of the line rep, so they have to stay values that the
// rep knows.
enum LineType : int { Continuous = 1, Chain = 4 };
constexpr int Thick = 3;  // pixels

/** A callout draws its line or circle itself, so that a pick ends at the callout. */
class ZolCalloutVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolCalloutVisu);

public:
  // Reps of the children go into the bag first, then the callout's own geometry, chosen by its
  // kind. A plain line or a break gets neither arrows nor thick parts.
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto& callout = *ZolSysDynamicCast<ZolCalloutObject>(GetImpl());
    for (int i = 1; i <= callout.GetChildCount(); ++i) AddChild(callout.GetChild(i), *bag);
    const ZolCalloutObject::Points& points = callout.GetPoints();
    switch (callout.GetKind()) {
      case ZolCalloutObject::Detail:
        // The first point is the centre and the distance to the last one is the radius: points (0,
        // 0) and (3, 4) give a circle of radius 5.
        bag->AddChild(new Zol2DArcCircleRep(ZolMathPoint2Df(points.front()),
                                            float(points.front().DistanceTo(points.back())), 0,
                                            float(2 * ZolPI)));
        break;
      case ZolCalloutObject::Section:
        AddLine(points, Chain, *bag);
        // The thick parts lie on top of the thin chain line, which stays visible between them.
        AddThickParts(callout, *bag);
        AddArrows(callout, *bag);
        break;
      case ZolCalloutObject::Projection:
        AddLine(points, Continuous, *bag);
        AddArrows(callout, *bag);
        break;
      case ZolCalloutObject::PlainLine:
      case ZolCalloutObject::Break: AddLine(points, Continuous, *bag);
    }
    return bag;
  }

  int ModifyRep(const ZolNotification&) override
  {
    ZolDrawFollowersAgain(*ZolSysDynamicCast<ZolCalloutObject>(GetImpl()));
    return 0;
  }

private:
  /** The letters may have moved with it. */
  static void AddChild(ZolFeatureObject* child, Zol2DBagRep& bag)
  {
    const ZolIVisu_var visu = ZolVisManager::FindVisu(child, ZolI2DGeoVisu::ClassId());
    if (!visu) return;
    // A text is refreshed before its rep is asked for; the other way round, the bag would receive
    // what the text showed before the callout moved.
    if (dynamic_cast<ZolTextObject*>(child)) ZolVisManager::GetVisManager()->Refresh(*visu, ZolModify(child));
    if (ZolRep* const rep = visu->GiveRep()) bag.AddChild(rep);
  }

  static ZolRep* AddLine(const ZolCalloutObject::Points& points, LineType type, Zol2DBagRep& bag)
  {
    // The array of floats is a temporary and lives only until the end of this statement.
    auto* const line = new Zol2DLineRep(ZolToFloats(points).data(), static_cast<int>(points.size()));
    line->SetLineType(type);
    bag.AddChild(line);
    return line;
  }

  /** The ends of the cut, and where it changes its direction. */
  static void AddThickParts(const ZolCalloutObject& callout, Zol2DBagRep& bag)
  {
    // Both lengths are millimetres on the sheet; GetMillimetre turns them into units of the view.
    constexpr double AtEnd = 6, AtCorner = 3;
    const ZolCalloutObject::Points& points = callout.GetPoints();
    const std::size_t last = points.size() - 1;
    const auto towards = [&](std::size_t from, std::size_t to) {
      const double longest = (from == 0 || from == last ? AtEnd : AtCorner) * callout.GetMillimetre();
      const ZolMathVector2D way = points[to] - points[from];
      // At most a third of the segment becomes thick from either side, so a thin third always
      // remains in the middle. With 6 mm wanted, a segment of 30 mm gets 6 mm, but one of 12 mm
      // gets only 4 mm. The division needs neighbouring points that differ, which SetPoints
      // demands.
      return points[from] + way * std::min(longest / way.Norm(), 1.0 / 3);
    };
    for (std::size_t i = 0; i <= last; ++i) {
      // An end yields two points and a corner three, so a corner is drawn as one bent line rather
      // than as two that meet.
      ZolCalloutObject::Points part;
      if (i > 0) part.push_back(towards(i, i - 1));
      part.push_back(points[i]);
      if (i < last) part.push_back(towards(i, i + 1));
      AddLine(part, Continuous, bag)->SetThickness(Thick);
    }
  }

  static void AddArrows(const ZolCalloutObject& callout, Zol2DBagRep& bag)
  {
    constexpr double HeadLength = 3.5;
    constexpr float HalfAngle = float(ZolPI / 12);
    // The symbol is looked up once, at the first callout with arrows, and kept for all later ones.
    static const int Filled = ZolQeuSymbol::GetDimSymbolFromName("FilledArrow");
    // The head grows with the millimetre of the sheet, unlike the thickness of lines, which is in
    // pixels. Its half angle of 15 degrees opens it by 30 degrees.
    const auto head = float(HeadLength * callout.GetMillimetre());
    for (const ZolCalloutObject::Arrow& arrow : callout.GetArrows()) {
      AddLine({arrow.tail, arrow.tip}, Continuous, bag);
      bag.AddChild(new Zol2DArrowSymbolRep(
          ZolMathPoint2Df(arrow.tip), ZolMathVector2Df(arrow.tip - arrow.tail), head, HalfAngle, Filled));
    }
  }
};

ZOL_REGISTER(ZolCalloutVisu, DataExtension, ZolI2DGeoVisu, "ZolCalloutObject");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolCalloutVisu);

// How the plane shapes of commands are drawn in space: an outline with a translucent face.

#include <cmath>

#include "Zol2DPrimitives.h"
#include "Zol3DPrimitives.h"
#include "ZolDisplayAccuracy.h"
#include "ZolExtIVisu.h"
#include "ZolI3DISOVisu.h"
#include "ZolWkvPlaneManipulationAgent.h"

namespace {

struct Look {
  ZolGraphicAttributeSet outline, fill;
};

// The color index fills the top byte of the outline's value: 246 is 0xF6 and gives 0xF6042490. An
// index above 255 doesn't fit in that byte and is replaced by 253. The fill is the same for every
// color.
Look GetLook(int color)
{
  constexpr unsigned int Translucent = 0x000000B3, Usual = 253;
  return {{(color > 255 ? Usual : color) << 24 | 0x042490, Translucent}, {0x030404A0, Translucent}};
}

/** The center, then once around the circle; the last point is the first one of the rim again. */
std::vector<ZolMathPoint> ComputeDiscFan(const ZolMathPoint& center, double radius,
                                         const ZolMathVector& first, const ZolMathVector& second)
{
  constexpr double FullTurn = 2 * ZolPI, LargestStep = 0.025132741;
  const double accuracy = ZolGet3DFixedAccuracy(), length = FullTurn * radius;
  // Used for a circle whose rim is no longer than the accuracy, a radius of zero included: the
  // center and six rim points. The test below also keeps the division and the argument of acos in
  // range.
  int count = 7;
  if (length > accuracy) {
    const double angle = 2 * std::acos(1 - accuracy / length);
    // Despite its name, LargestStep works as a lower bound: a finer angle is replaced by it, which
    // limits the number of points for large circles. The step is then 4 times 0.002 pi, and 500 /
    // 4.5 + 5 gives 116 points, the most there can be.
    const double step = LargestStep - angle > -0.001 ? LargestStep : angle;
    count = static_cast<int>(500 / (step / (0.002 * ZolPI) + 0.5) + 5);
  }
  std::vector<ZolMathPoint> fan{center};
  for (int i = 0; i < count - 1; ++i) {
    // There are count - 1 rim points but count - 2 steps between them, so the last angle is the
    // full turn and closes the fan. With count 7 the six points lie 72 degrees apart, from 0 to
    // 360.
    const double angle = i * FullTurn / (count - 2);
    fan.push_back(center + (first * std::cos(angle) + second * std::sin(angle)) * radius);
  }
  return fan;
}

void CreateCircleRep(const ZolMathPoint& center, double radius, const ZolMathVector& first,
                     const ZolMathVector& second, Zol3DBagRep& bag, const Look& look)
{
  // The cross product gives the side the face looks to, so swapping first and second would turn it
  // round. Going through a direction brings it to unit length.
  const ZolMathVectorf normal{ZolMathVector(ZolMathDirection(first ^ second))};
  Zol3DCustomRep* const rep = Zol3DCustomRep::CreateRep();
  bag.AddChild(rep);
  rep->AddGP(new Zol3DArcCircleGP(ZolMathPointf(center), normal, static_cast<float>(radius),
                                  ZolMathVectorf(first), 0, static_cast<float>(2 * ZolPI), 0),
             look.outline);

  std::vector<float> coordinates;
  std::vector<int> places;
  for (const ZolMathPoint& point : ComputeDiscFan(center, radius, first, second)) {
    // The place of a point is the index of its first float, so it must be taken before the
    // coordinates are appended. Seven points give the places 0, 3, 6 up to 18 and 21 floats.
    places.push_back(static_cast<int>(coordinates.size()));
    for (int i = 0; i < 3; ++i) coordinates.push_back(static_cast<float>(point.Data()[i]));
  }
  const float direction[] = {normal.GetX(), normal.GetY(), normal.GetZ()};
  const int count = static_cast<int>(places.size());
  rep->AddGP(new Zol3DPlanarFaceGP(coordinates.data(), 3 * count, direction, 0, nullptr, 0, nullptr, nullptr,
                                   1, &count, places.data(), nullptr, 3, 21),
             look.fill);
}

// The apexes are reduced to plane coordinates, drawn as a flat polygon, and set back into space
// with the origin and directions of the same plane. Any distance of an apex from the plane is lost
// in the projection.
void CreatePolygonRep(const ZolMathPlane& plane, const ZolListValZolMathPoint& apexes, Zol3DBagRep& bag,
                      const Look& look)
{
  ZolMathPoint origin;
  ZolMathVector first, second;
  plane.GetOrigin(origin);
  plane.GetDirections(first, second);
  std::vector<ZolMathPoint2D> points;
  for (const ZolMathPoint& apex : apexes) {
    double u = 0, v = 0;
    plane.Project(apex, u, v);
    points.emplace_back(u, v);
  }

  Zol2DBagRep* const flat = Zol2DBagRep::CreateRep();
  const std::vector<float> numbers = ZolToFloats(points);
  // Outline and face are two reps built from the same numbers, so their borders coincide.
  const auto add = [&](int fillMode, const ZolGraphicAttributeSet& attributes) {
    flat->AddChild(
        new Zol2DCustomRep(new Zol2DPolygonGP(numbers.data(), apexes.Size(), fillMode), attributes));
  };
  add(ZolFillOutline, look.outline);
  add(ZolFillOpaque, look.fill);
  bag.AddChild(
      Zol2DTo3DRep::CreateRep(flat, ZolMathPointf(origin), ZolMathVectorf(first), ZolMathVectorf(second), 0));
}

// Reads the shape, axes and color from the agent each time a rep is built. A change of the agent
// therefore shows once its rep is built anew.
class ZolEWkvPlaneManipulationAgent3DISOVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEWkvPlaneManipulationAgent3DISOVisu);

public:
  ZolEWkvPlaneManipulationAgent3DISOVisu() : ZolExtIVisu(ZolI3DISOVisu::ClassId()) {}

  /** An empty bag for an agent without a shape. */
  ZolRep* BuildRep() override
  {
    Zol3DBagRep* const bag = Zol3DBagRep::CreateRep();
    const auto* const agent = ZolSysDynamicCast<ZolWkvPlaneManipulationAgent>(GetImpl());
    ZOL_CHECK_PTR(agent, return bag);
    ZolMathPoint origin;
    ZolMathVector first, second;
    agent->GetAxes(origin, first, second);
    int color = 0;
    agent->GetColor(color);

    switch (agent->GetShape()) {
      case ZolWkvPlaneManipulationAgent::Circle: {
        ZolMathPoint center;
        double radius = 0;
        agent->GetCircle(center, radius);
        // A circle takes only the directions from the axes, since it has a center of its own; the
        // polygon below needs the origin as well.
        CreateCircleRep(center, radius, first, second, *bag, GetLook(color));
        break;
      }
      case ZolWkvPlaneManipulationAgent::Polygon: {
        ZolListValZolMathPoint apexes;
        agent->GetPolygon(apexes);
        // An agent may be given its shape before its apexes; it then gets the empty bag.
        ZOL_CHECK_TRUE(apexes.Size(), return bag);
        CreatePolygonRep({origin, first, second}, apexes, *bag, GetLook(color));
        break;
      }
      default: ZOL_CHECK_TRUE(false);
    }
    return bag;
  }
};

ZOL_REGISTER(ZolEWkvPlaneManipulationAgent3DISOVisu, DataExtension, ZolI3DISOVisu,
             "ZolWkvPlaneManipulationAgent");

}  // namespace

ZOL_TIE(ZolI3DISOVisu, ZolEWkvPlaneManipulationAgent3DISOVisu);

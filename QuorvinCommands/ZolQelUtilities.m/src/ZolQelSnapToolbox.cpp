#include "ZolQelSnapToolbox.h"

#include <array>
#include <limits>

#include "ZolDrwCoordConverter.h"
#include "ZolIDft3DViewContext.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolIQelSettingSnapContext.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolSnappedPoint.h"
#include "ZolViewer.h"

namespace {

typedef ZolQelSnapToolbox::SnapSetting SnapSetting;

double GetTolerance(int kind) { return ZolQozTolerances().GetTolerance(kind); }

bool SnapsAngles(SnapSetting setting)
{
  return setting > ZolQelSnapToolbox::SketcherGrid && setting <= ZolQelSnapToolbox::FourthContext;
}

/** Where the settings of angles and directions stand. */
ZolQelSettingsLocation GetAngleLocation(SnapSetting setting)
{
  return setting == ZolQelSnapToolbox::FourthContext ? ZolQelSettingsOther
                                                     : ZolQelSnapToolbox::GetGridLocation(setting);
}

int ReadInt(ZolQelSettingsLocation location, const char* key, int value)
{
  ZolQelSettingsToolbox::ReadIntSetting(location, key, value);
  return value;
}

// ---- angles

/** The steps on both sides of an angle. */
struct AngleSteps {
  double low, high;

  AngleSteps(double angle, double step)
  {
    const double steps = std::trunc(angle / step);
    low = steps * step;
    high = (angle < 0 ? steps - 1 : steps + 1) * step;
  }
};

bool MustSnapAngle(SnapSetting setting, int modifier)
{
  return !ReadInt(GetAngleLocation(setting), "RotSnapAuto", 0) == !!modifier;
}

double GetAngleStep(SnapSetting setting)
{
  double step = 0;
  ZolQelSettingsToolbox::ReadDoubleSetting(GetAngleLocation(setting), "RotSnapAngle", step);
  return std::abs(step);
}

ZolMathVector2D Turn(const ZolMathVector2D& vector, double degrees)
{
  return ZolMathTransformation2D(degrees * ZolDegreeToRadian, ZolMathPoint2D(),
                                 ZolMathTransformation2D::Rotation) *
         vector;
}

// ---- directions

/** Distances to the lines through a candidate: along and across its direction, along and across the extra one. */
typedef std::array<double, 4> Distances;
constexpr double TooFar = std::numeric_limits<double>::infinity();
constexpr int Along = 0, Across = 1, ExtraAlong = 2, ExtraAcross = 3;
constexpr int ModeOf[] = {2, 1, 3, 4};

/** The line that a point snaps on, or -1. The candidate's own direction goes before the extra one, except where that is
 * nearer. */
int ChooseLine(const Distances& distances, double threshold)
{
  const auto qualifies = [&](int line) { return distances[line] <= threshold; };
  const auto nearest = [&](std::initializer_list<int> lines) {
    return *std::min_element(lines.begin(), lines.end(),
                             [&](int a, int b) { return distances[a] < distances[b]; });
  };
  const bool along = qualifies(Along), across = qualifies(Across);
  const bool extraAlong = qualifies(ExtraAlong), extraAcross = qualifies(ExtraAcross);

  if (along && across && extraAlong && extraAcross) return nearest({Along, Across, ExtraAlong, ExtraAcross});
  if (along && across) return nearest({Along, Across});
  if (across && extraAlong && extraAcross) return nearest({Across, ExtraAlong, ExtraAcross});
  if (along || across) {
    const int own = along ? Along : Across;
    if (extraAlong) return nearest({own, ExtraAlong});
    return extraAcross ? nearest({own, ExtraAcross}) : own;
  }
  if (extraAlong && extraAcross) return nearest({ExtraAlong, ExtraAcross});
  return extraAlong ? ExtraAlong : extraAcross ? ExtraAcross : -1;
}

}  // namespace

HRESULT ZolQelSnapToolbox::GetAnnotSnapSettingContext(const ZolPathElement* path, SnapSetting& setting)
{
  setting = DraftingContext;
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIQelSettingSnapContext_var holder = path->FindElement(ZolIQelSettingSnapContext::ClassId());
  ZOL_CHECK_HANDLER(holder, return E_UNEXPECTED);
  int context = -1;
  holder->GetSnapSetting(context);
  ZOL_CHECK_TRUE(context >= 0 && context <= 3, return S_OK);
  setting = static_cast<SnapSetting>(context + 1);
  return S_OK;
}

// ---- pixels

float ZolQelSnapToolbox::GetSnapSize(ZolViewer* viewer)
{
  ZOL_CHECK_PTR(viewer, return 4);
  return 4.0f *
         (viewer->GetAccuratePickMode() ? viewer->GetAccuratePickWindowSize() : viewer->GetPickWindowSize());
}

float ZolQelSnapToolbox::GetPixelDistance(const ZolMathPoint2D& point, const ZolMathLine2D& line,
                                          ZolViewer* viewer, const ZolPathElement* path)
{
  constexpr float none = 10000;
  ZOL_CHECK_PTR(viewer, return none);
  const ZolQozCoordConverter converter(path);
  const bool isInSpace =
      path && path->FindElement(ZolIDft3DViewContext::ClassId()) && !ZolIQelHandleConvertTransfo_var(viewer);
  const ZolDrwCoordConverter inSpace(isInSpace ? ZolIView_var(path->FindElement(ZolIView::ClassId()))
                                               : ZolIView_var());
  const Zol2DViewpoint* const plane = viewer->GetMain2DViewpoint();
  const Zol3DViewpoint* const space = viewer->GetMain3DViewpoint();
  ZOL_CHECK_PTR(plane || space, return none);

  ZolGraphicWindow* const support = viewer->GetSupport();
  float width, height;
  viewer->GetGraphicSize(width, height);
  const auto getPixel = [&](const ZolMathPoint2D& leaf) {
    ZolMathPoint place;
    if (isInSpace) {
      inSpace.ViewToSpace(leaf, place);
    } else {
      ZolMathPoint2D top = leaf;
      converter.LeafToTop(top);
      place = ZolMathPoint(top.GetX(), top.GetY(), 0);
    }
    float x = 0, y = 0;
    if (plane)
      plane->ComputePixelFromModel(ZolMathPoint2Df(ZolMathPoint2D(place.GetX(), place.GetY())), x, y, width,
                                   height, viewer->GetMMInSupportUnit(), support);
    else
      space->ComputePixelFromModel(ZolMathPointf(place), x, y, width, height, viewer->GetMMInSupportUnit(),
                                   support);
    return ZolMathPoint2D(x, y);
  };
  ZolMathPoint2D foot;
  line.Project(point, foot);
  return static_cast<float>(getPixel(point).DistanceTo(getPixel(foot)));
}

// ---- angles

unsigned char ZolQelSnapToolbox::IsAngleSnapped(SnapSetting setting, int modifier, double angle)
{
  ZOL_CHECK_TRUE(SnapsAngles(setting), return false);
  if (!MustSnapAngle(setting, modifier)) return true;
  const double step = GetAngleStep(setting);
  ZOL_CHECK_TRUE(step > 0, return false);
  const AngleSteps steps(angle, step);
  const double tolerance = GetTolerance(ZolQozTolerances::Angle);
  return std::abs(angle - steps.low) < tolerance || std::abs(steps.high - angle) < tolerance;
}

HRESULT ZolQelSnapToolbox::SnapAngleIfNeeded(SnapSetting setting, ZolViewer* viewer,
                                             const ZolPathElement* path, const ZolMathPoint2D& point,
                                             const ZolMathPoint2D& centre, const ZolMathVector2D& reference,
                                             int modifier, double& angle)
{
  angle = reference.GetAngleTo(point - centre) * ZolRadianToDegree;
  ZOL_CHECK_TRUE(SnapsAngles(setting), return E_UNEXPECTED);
  if (!MustSnapAngle(setting, modifier)) return S_FALSE;
  const double step = GetAngleStep(setting);
  ZOL_CHECK_TRUE(step > 0, return S_FALSE);
  ZOL_CHECK_PTR(viewer, return E_UNEXPECTED);

  const AngleSteps steps(angle, step);
  const auto getDistance = [&](double degrees) {
    return GetPixelDistance(point, ZolMathLine2D(centre, Turn(reference, degrees)), viewer, path);
  };
  const float toLow = getDistance(steps.low), toHigh = getDistance(steps.high), reach = GetSnapSize(viewer);
  if (reach <= toLow && reach <= toHigh) return S_FALSE;
  angle = toHigh < reach && toHigh <= toLow ? steps.high : steps.low;
  return S_OK;
}

// ---- directions

/** Puts the point on the curve, or on the lines that hold it; S_FALSE beyond an end of the curve. */
static HRESULT Hold(ZolSnappedPoint& point, const ZolListPtrZolMathLine2D& lines, bool hasCurve)
{
  ZOL_CHECK_TRUE(lines.Size() <= (hasCurve ? 1 : 2), return E_UNEXPECTED);
  if (hasCurve && !lines.Size()) return point.PutOnCurve();
  for (const ZolMathLine2D* const line : lines) {
    ZOL_CHECK_PTR(line, continue);
    ZOL_CHECK_TRUE(line->GetScale() > 0, continue);
    if (const HRESULT result = point.PutOnLine(*line); FAILED(result)) return result;
  }
  return S_OK;
}

int ZolQelSnapToolbox::ChooseLineThrough(const ZolMathPoint2D& candidate,
                                         const ZolMathVector2D (&directions)[4], const ZolSnappedPoint& point,
                                         ZolViewer* viewer, const ZolPathElement* path)
{
  Distances distances;
  for (int i = Along; i <= ExtraAcross; ++i) {
    const ZolMathLine2D line(candidate, directions[i]);
    distances[i] = !directions[i].Norm() ? TooFar
                   : point.IsFixed()     ? Distance(point.Get(), line)
                                         : GetPixelDistance(point.Get(), line, viewer, path);
  }
  return ChooseLine(distances,
                    point.IsFixed() ? GetTolerance(ZolQozTolerances::Length) : GetSnapSize(viewer));
}

HRESULT ZolQelSnapToolbox::SnapOnOrientationIfNeeded(
    SnapSetting setting, ZolViewer* viewer, const ZolPathElement* path, ZolListValZolMathPoint2D points,
    ZolList<ZolMathVector2D*> directions, const ZolMathPoint2D& point, ZolListPtrZolMathLine2D lines,
    const ZolMathVector2D* extraDirection, const IDMCurve2D_var& curve,
    const ZolI2DGeometricOperators_var& operators, unsigned char fixed, SnapOnOrientationInfo& info)
{
  info.snappedPoint = point;
  ZOL_CHECK_TRUE(SnapsAngles(setting), return S_FALSE);
  const bool snaps = ReadInt(GetAngleLocation(setting), "SnapOnDirectionSetting", 0) != 0;
  if (!snaps && !lines.Size()) return S_FALSE;

  ZolSnappedPoint snapped(point, curve, operators, fixed != 0);
  if (!fixed)
    if (const HRESULT result = Hold(snapped, lines, !!curve); result != S_OK) return result;
  if (!snaps) {
    info.snappedPoint = snapped.Get();
    return S_FALSE;
  }

  ZOL_CHECK_TRUE(points.Size() == directions.Size(), return S_FALSE);
  const ZolMathVector2D none, extra = extraDirection ? *extraDirection : none;
  const bool isUsable = !extraDirection || extra.Norm();
  bool hasSnapped = false;
  for (int i = 1; i <= points.Size(); ++i) {
    const ZolMathVector2D own = directions[i] ? *directions[i] : none;
    const ZolMathVector2D through[] = {own, own.Turned90(), extra, extra.Turned90()};
    ZOL_CHECK_TRUE(isUsable);
    const int choice = isUsable ? ChooseLineThrough(points[i], through, snapped, viewer, path) : -1;
    ZolMathVector2D direction = choice < 0 ? none : through[choice];
    const bool hit = choice >= 0 && snapped.SnapOn(points[i], direction);
    hasSnapped |= hit;
    info.modes.Append(hit ? ModeOf[choice] : 0);
    info.points.Append(points[i]);
    info.directions.Append(direction);
    info.snappedPoint = snapped.Get();
  }
  return hasSnapped ? S_OK : S_FALSE;
}

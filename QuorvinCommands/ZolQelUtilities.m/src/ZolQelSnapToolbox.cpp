#include "ZolQelSnapToolbox.h"

#include <array>
#include <limits>
#include <optional>

#include "IDMCurve2D.h"
#include "ZolDrwCoordConverter.h"
#include "ZolGetEnv.h"
#include "ZolIDft3DViewContext.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolIQelSettingSnapContext.h"
#include "ZolIQozPosition2D.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"
#include "ZolSnappedPoint.h"
#include "ZolViewer.h"

namespace {

typedef ZolQelSnapToolbox::SnapSetting SnapSetting;

double GetTolerance(int kind) { return ZolQozTolerances().GetTolerance(kind); }

bool IsKnown(SnapSetting setting) { return setting >= 0 && setting <= ZolQelSnapToolbox::FourthContext; }

bool SnapsAngles(SnapSetting setting)
{
  return IsKnown(setting) && setting != ZolQelSnapToolbox::SketcherGrid;
}

ZolQelSettingsLocation GetGridLocation(SnapSetting setting)
{
  switch (setting) {
    case ZolQelSnapToolbox::LayoutContext: return ZolQelSettingsLayout;
    case ZolQelSnapToolbox::AnnotationEditorContext: return ZolQelSettings3DAnnotation;
    default: return ZolQelSettingsDrafting;
  }
}

/** Where the settings of angles and directions stand. */
ZolQelSettingsLocation GetAngleLocation(SnapSetting setting)
{
  return setting == ZolQelSnapToolbox::FourthContext ? ZolQelSettingsOther : GetGridLocation(setting);
}

int ReadInt(ZolQelSettingsLocation location, const char* key, int value)
{
  ZolQelSettingsToolbox::ReadIntSetting(location, key, value);
  return value;
}

// ---- grid

/** The number under which the sketcher keeps the grid for models of a size. */
int GetUnit(double modelScale)
{
  constexpr double Scales[] = {1, 100, 10000, 0.01, 0.0001};
  const auto* const known = std::find(std::begin(Scales), std::end(Scales), modelScale);
  return known == std::end(Scales) ? 1 : static_cast<int>(known - Scales) + 1;
}

/** The paper's grid keeps its spacing on the sheet, unless this switch is set. */
bool IsGridScaledWithView()
{
  static const bool scaled = !ZolGetEnv("Zol_SAPG_LA");
  return scaled;
}

struct GridSteps {
  double x, y;
};

bool GetGridSteps(SnapSetting setting, const ZolPathElement* path, GridSteps& steps)
{
  double hSpacing = 100, vSpacing = 100, tolerance = GetTolerance(ZolQozTolerances::Length);
  int hGraduations = 10, vGraduations = 10;
  const HRESULT result = ZolQelSnapToolbox::GetGridDefinition(setting, hSpacing, hGraduations, vSpacing,
                                                              vGraduations, path, tolerance);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return false);
  ZOL_CHECK_TRUE(hGraduations, return false);
  ZOL_CHECK_TRUE(vGraduations, return false);
  steps = {hSpacing / hGraduations, vSpacing / vGraduations};
  ZOL_CHECK_TRUE(steps.x > tolerance, return false);
  ZOL_CHECK_TRUE(steps.y > tolerance, return false);
  return true;
}

/** Halves go away from zero. */
double Round(double value, double step)
{
  const double steps = value / step;
  return std::trunc(steps < 0 ? steps - 0.5 : steps + 0.5) * step;
}

double GetCellStart(double value, double step)
{
  const double steps = value / step;
  return (std::trunc(steps) - (steps < 0 ? 1 : 0)) * step;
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

// ---- grid

HRESULT ZolQelSnapToolbox::GetGridDefinition(SnapSetting setting, double& hSpacing, int& hGraduations,
                                             double& vSpacing, int& vGraduations, const ZolPathElement* path,
                                             double& lengthTolerance)
{
  hSpacing = vSpacing = 100;
  hGraduations = vGraduations = 10;
  ZOL_CHECK_TRUE(IsKnown(setting), return E_UNEXPECTED);

  if (setting == SketcherGrid) {
    const ZolBaseUnknown_var leaf = path ? path->GetLeafElement() : nullptr;
    const ZolQozTolerances tolerances(leaf);
    lengthTolerance = tolerances.GetTolerance(ZolQozTolerances::Length);
    const ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(leaf);
    ZOL_CHECK_PTR(settings, return E_UNEXPECTED);
    const int unit = GetUnit(tolerances.GetScale());
    hSpacing = vSpacing = settings->GetPrimarySpacing(unit);
    hGraduations = vGraduations = settings->GetGraduations(unit);
    if (settings->GetDistortion(1)) {
      vSpacing = settings->GetVerticalSpacing(unit);
      vGraduations = settings->GetVerticalGraduations(unit);
    }
    return S_OK;
  }

  double scale = 1;
  if (IsGridScaledWithView() && path && !path->FindElement(ZolIDft3DViewContext::ClassId()))
    if (const ZolIQozPosition2D_var view = path->FindElement(ZolIQozPosition2D::ClassId()))
      view->GetScale(scale);
  ZOL_CHECK_TRUE(scale > 0, return E_UNEXPECTED);

  const ZolSysSettingRepository* const repository = ZolSysSettingRepository::GetRepository(
      ZolQelSettingsToolbox::GetRepositoryName(GetGridLocation(setting)));
  ZOL_CHECK_PTR(repository, return E_UNEXPECTED);
  double spacing = 1;
  ZOL_CHECK_TRUE(repository->ReadAttr("PaperGridSpacingSetting", &spacing) == 1, );
  hSpacing = vSpacing = spacing / scale;
  hGraduations = vGraduations = 1;
  return S_OK;
}

HRESULT ZolQelSnapToolbox::GetSnapOnGridActivation(SnapSetting setting, unsigned char& isOn)
{
  isOn = 0;
  ZOL_CHECK_TRUE(IsKnown(setting), return E_UNEXPECTED);
  if (setting == SketcherGrid) {
    const ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(nullptr);
    ZOL_CHECK_PTR(settings, return E_UNEXPECTED);
    isOn = settings->GetSnapOnGrid() != 0;
  } else {
    isOn = ReadInt(GetGridLocation(setting), "SnapToPaperGridSetting", 1) != 0;
  }
  return S_OK;
}

HRESULT ZolQelSnapToolbox::SnapOnGrid(SnapSetting setting, ZolMathPoint2D& point, const ZolPathElement* path)
{
  GridSteps steps;
  if (!GetGridSteps(setting, path, steps)) return E_UNEXPECTED;
  point.Set(Round(point.GetX(), steps.x), Round(point.GetY(), steps.y));
  return S_OK;
}

HRESULT ZolQelSnapToolbox::SnapOnGridIfNeeded(ZolMathPoint2D& point, SnapSetting setting,
                                              unsigned char invert, const ZolPathElement* path)
{
  unsigned char isOn;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSnapOnGridActivation(setting, isOn)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(invert <= 1, return E_UNEXPECTED);
  return isOn == invert ? S_OK : SnapOnGrid(setting, point, path);
}

HRESULT ZolQelSnapToolbox::SnapOnGridAlongLine(SnapSetting setting, ZolMathPoint2D& point,
                                               const ZolMathLine2D& line, const ZolPathElement* path)
{
  GridSteps steps;
  if (!GetGridSteps(setting, path, steps)) return E_UNEXPECTED;
  double start;
  line.Project(point, start, point);

  const ZolMathPoint2D low(GetCellStart(point.GetX(), steps.x), GetCellStart(point.GetY(), steps.y));
  const ZolMathPoint2D high(low.GetX() + steps.x, low.GetY() + steps.y);
  const ZolMathVector2D x(1, 0), y(0, 1);
  std::optional<double> best;
  for (const ZolMathLine2D& side :
       {ZolMathLine2D(low, x), ZolMathLine2D(high, y), ZolMathLine2D(high, x), ZolMathLine2D(low, y)}) {
    double t, u;
    if (Intersect(line, side, t, u) == 1 && (!best || std::abs(t - start) < std::abs(*best - start)))
      best = t;
  }
  if (best) point = line.PointAt(*best);
  return S_OK;
}

HRESULT ZolQelSnapToolbox::SnapOnGridAlongLineIfNeeded(ZolMathPoint2D& point, const ZolMathLine2D& line,
                                                       SnapSetting setting, unsigned char invert,
                                                       const ZolPathElement* path)
{
  unsigned char isOn;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSnapOnGridActivation(setting, isOn)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(invert <= 1, return E_UNEXPECTED);
  if (isOn != invert) return SnapOnGridAlongLine(setting, point, line, path);
  line.Project(point, point);
  return S_OK;
}

HRESULT ZolQelSnapToolbox::MustSnapOnGrid(ZolBaseUnknown* command, ZolBaseUnknown* notification)
{
  unsigned char isOn;
  if (FAILED(GetSnapOnGridActivation(SketcherGrid, isOn))) return E_UNEXPECTED;
  const bool inverts =
      command && notification && ZolQelModifierToolbox::ShiftPressed(command, notification) == S_OK;
  return isOn != inverts ? S_OK : S_FALSE;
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
  if (!fixed) {
    ZOL_CHECK_TRUE(lines.Size() <= (curve ? 1 : 2), return E_UNEXPECTED);
    if (curve && !lines.Size())
      if (const HRESULT result = snapped.PutOnCurve(); result != S_OK) return result;
    for (const ZolMathLine2D* line : lines) {
      ZOL_CHECK_PTR(line, continue);
      ZOL_CHECK_TRUE(line->GetScale() > 0, continue);
      if (const HRESULT result = snapped.PutOnLine(*line); FAILED(result)) return result;
    }
  }
  if (!snaps) {
    info.snappedPoint = snapped.Get();
    return S_FALSE;
  }

  ZOL_CHECK_TRUE(points.Size() == directions.Size(), return S_FALSE);

  // One of the lines through a candidate, or -1.
  const auto chooseLine = [&](const ZolMathPoint2D& candidate, const ZolMathVector2D(&through)[4]) {
    const bool isFixed = snapped.IsFixed();
    Distances distances;
    for (int i = Along; i <= ExtraAcross; ++i) {
      const ZolMathLine2D line(candidate, through[i]);
      distances[i] = !through[i].Norm() ? TooFar
                     : isFixed          ? Distance(snapped.Get(), line)
                                        : GetPixelDistance(snapped.Get(), line, viewer, path);
    }
    return ChooseLine(distances, isFixed ? GetTolerance(ZolQozTolerances::Length) : GetSnapSize(viewer));
  };
  const ZolMathVector2D none, extra = extraDirection ? *extraDirection : none;
  const bool isUsable = !extraDirection || extra.Norm();
  bool hasSnapped = false;
  for (int i = 1; i <= points.Size(); ++i) {
    const ZolMathVector2D own = directions[i] ? *directions[i] : none;
    const ZolMathVector2D through[] = {own, own.Turned90(), extra, extra.Turned90()};
    ZOL_CHECK_TRUE(isUsable);
    const int choice = isUsable ? chooseLine(points[i], through) : -1;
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

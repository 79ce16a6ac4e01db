// The grid of the paper, and that of the sketcher.

#include <optional>

#include "ZolGetEnv.h"
#include "ZolIDft3DViewContext.h"
#include "ZolIQozPosition2D.h"
#include "ZolPathElement.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQozTolerances.h"
#include "ZolSettingRepository.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"

namespace {

bool IsKnown(ZolQelSnapToolbox::SnapSetting setting)
{
  return setting >= 0 && setting <= ZolQelSnapToolbox::FourthContext;
}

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

bool GetGridSteps(ZolQelSnapToolbox::SnapSetting setting, const ZolPathElement* path, GridSteps& steps)
{
  double hSpacing = 100, vSpacing = 100,
         tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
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

}  // namespace

ZolQelSettingsLocation ZolQelSnapToolbox::GetGridLocation(SnapSetting setting)
{
  switch (setting) {
    case LayoutContext: return ZolQelSettingsLayout;
    case AnnotationEditorContext: return ZolQelSettings3DAnnotation;
    default: return ZolQelSettingsDrafting;
  }
}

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
  ZOL_CHECK_TRUE(repository->ReadAttr("PaperGridSpacingSetting", &spacing) == 1);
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
    int value = 1;
    ZolQelSettingsToolbox::ReadIntSetting(GetGridLocation(setting), "SnapToPaperGridSetting", value);
    isOn = value != 0;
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

// The short help over the dimension: what a handle is for, and the deviations behind a tolerance such as "H7".

#include "DimFace.h"
#include "Zol2DViewer.h"
#include "ZolAnnotationCorners.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDimHandleKind.h"
#include "ZolDrwPropertiesServices.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolMsgCatalog.h"
#include "ZolQozTolerances.h"

void ZolDimAgentExt::FollowMouse()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  auto* const viewer = window ? dynamic_cast<Zol2DViewer*>(window->GetViewer()) : nullptr;
  if (viewer && viewer->SetShortHelpState(2))
    AddCallback(viewer->GetShortHelp(), ZolRepShortHelp::SHORTHELP_PREACTIVATED,
                &ZolDimAgentExt::RepShortHelpCB, viewer);
}

void ZolDimAgentExt::ReadTolerance()
{
  _upperTolerance = _lowerTolerance = "";
  DimFormat_var tolerance, format;
  const DimFace_var face = GetDimensionFaceComponent();
  if (face) face->GetTolerance(tolerance);
  if (!tolerance) return;
  constexpr int AlphaNumeric = 2;
  ZolUnicodeString label;
  tolerance->GetLabel(label);
  const ZolIDrwDimToleranceAlphaNum_var designations = tolerance;
  if (designations && ZolDrwPropertiesServices::GetToleranceTypeFromLabel(label) == AlphaNumeric)
    designations->GetTexts(_upperTolerance, _lowerTolerance);
  face->GetFormat(1, format);
  double factor;
  if (!format) return;
  format->GetLabel(_formatLabel);
  format->GetNumbers(_valueFigure, factor);
}

void ZolDimAgentExt::RepShortHelpCB(const char*, void*, ZolNotification*, void* data, int)
{
  auto* const viewer = static_cast<Zol2DViewer*>(data);
  ZolUnicodeString help = GetHandleHelp();
  if (help.IsEmpty()) {
    int x = 0, y = 0;
    viewer->GetMousePosition(x, y);
    help = GetToleranceHelp(viewer->GetModelPoint(ZolMathPoint2Df(x, y), *viewer->GetMain2DViewpoint()));
  }
  if (!help.IsEmpty()) viewer->GetShortHelp()->ShowShortHelp(help);
}

ZolUnicodeString ZolDimAgentExt::GetHandleHelp() const
{
  const Handle* const entered = FindHandle(_entered);
  switch (entered ? entered->kind->id : WholeHandle) {
    case ValueHandle: return ZolMsgCatalog::BuildMessage("ZolDimAgent", "MoveValueHdl");
    case DimLineHandle: return ZolMsgCatalog::BuildMessage("ZolDimAgent", "MoveDimLineHdl");
    case Part2dHandle: return ZolMsgCatalog::BuildMessage("ZolDimAgent", "Move2dPartHdl");
    case LeaderHandle: return ZolMsgCatalog::BuildMessage("ZolDimAgent", "MoveDimLeaderHdl");
    default: return {};
  }
}

/** One deviation as the value of the dimension is written. */
static ZolUnicodeString WriteDeviation(double deviation, int unit, double figure)
{
  typedef ZolDfuFrameToolbox Units;
  const int kept = unit < Units::Degree ? Units::Millimetre : Units::Degree;
  double number = Units::ConvertMKSToUnit(unit, Units::ConvertUnitToMKS(kept, deviation));
  if (std::abs(number) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison)) number = 0;
  const int decimals = figure > 0 ? static_cast<int>(std::abs(std::floor(std::log10(figure) + 0.5))) : 0;
  static constexpr std::pair<int, const char*> Labels[] = {{Units::Millimetre, " mm"},
                                                           {Units::Inch, " inch"},
                                                           {Units::Degree, " deg"},
                                                           {Units::Radian, " rad"},
                                                           {Units::Grad, " grade"}};
  ZolUnicodeString text;
  text.BuildFromNum(number, ("%." + std::to_string(decimals) + "f").c_str());
  for (const auto& [one, label] : Labels)
    if (one == unit) text = text + label;
  return text;
}

ZolUnicodeString ZolDimAgentExt::GetToleranceHelp(const ZolMathPoint2D& mouse) const
{
  const ZolIDrwDimDimension_var dimension = GetElement();
  if (!dimension || dimension->IsNull()) return {};
  const ZolAnnotationCorners corners(dimension);
  Zol2DBoundingBox box;
  for (ZolMathPoint2D corner : {corners.bottomLeft, corners.bottomRight, corners.topLeft, corners.topRight}) {
    _converter.ViewToSheet(corner);
    box.AddPoint(static_cast<float>(corner.GetX()), static_cast<float>(corner.GetY()));
  }
  if (mouse.GetX() < box.GetXMin() || mouse.GetX() > box.GetXMax() || mouse.GetY() < box.GetYMin() ||
      mouse.GetY() > box.GetYMax())
    return {};

  double value = 0;
  dimension->GetMeasuredValue(value);
  const int unit = ZolDrwPropertiesServices::GetBaseUnitFromLabel(_formatLabel);
  ZolUnicodeString help;
  for (const ZolUnicodeString& designation : {_upperTolerance, _lowerTolerance}) {
    if (designation.IsEmpty()) continue;
    double first = 0, second = 0;
    const bool isKnown =
        SUCCEEDED(ZolDrwPropertiesServices::GetToleranceNumFromAlpha(value, designation, first, second));
    help = help + (help.IsEmpty() ? "" : "\n") + designation + " : " +
           (isKnown ? WriteDeviation(first, unit, _valueFigure) + " / " +
                          WriteDeviation(second, unit, _valueFigure)
                    : "n/a");
  }
  return help;
}

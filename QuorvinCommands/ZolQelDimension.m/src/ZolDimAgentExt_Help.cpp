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
#include "ZolVisuHandle.h"

// Shows a short text when the mouse rests on the dimension. FollowMouse asks the current 2D viewer
// to report this and hands the viewer over as callback data; without such a viewer nothing is
// connected. RepShortHelpCB then takes the help of a handle under the mouse or, failing that, the
// deviations of the tolerance. The latter come from texts and a format that ReadTolerance has
// stored, so it must run again when the tolerance changes.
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
  // Cleared first: whichever way the method is left early, no text of a former tolerance is shown.
  _upperTolerance = _lowerTolerance = "";
  DimFormat_var tolerance, format;
  const DimFace_var face = GetDimensionFaceComponent();
  if (face) face->GetTolerance(tolerance);
  if (!tolerance) return;
  constexpr int AlphaNumeric = 2;
  ZolUnicodeString label;
  tolerance->GetLabel(label);
  const ZolIDrwDimToleranceAlphaNum_var designations = tolerance;
  // Other kinds of tolerance leave both texts empty, which later means no tolerance help.
  if (designations && ZolDrwPropertiesServices::GetToleranceTypeFromLabel(label) == AlphaNumeric)
    designations->GetTexts(_upperTolerance, _lowerTolerance);
  // The face is not null here, because the tolerance can only have come from it.
  face->GetFormat(1, format);
  double factor;
  if (!format) return;
  format->GetLabel(_formatLabel);
  format->GetNumbers(_valueFigure, factor);
}

void ZolDimAgentExt::RepShortHelpCB(const char*, void*, ZolNotification*, void* data, int)
{
  // This is the viewer that FollowMouse passed, so the cast fits.
  auto* const viewer = static_cast<Zol2DViewer*>(data);
  int x = 0, y = 0;
  viewer->GetMousePosition(x, y);
  const ZolMathPoint2D mouse = viewer->GetModelPoint(ZolMathPoint2Df(x, y), *viewer->GetMain2DViewpoint());
  ZolUnicodeString help = GetHandleHelp(mouse);
  if (help.IsEmpty()) help = GetToleranceHelp(mouse);
  if (!help.IsEmpty()) viewer->GetShortHelp()->ShowShortHelp(help);
}

static bool Contains(const Zol2DBoundingBox& box, const ZolMathPoint2D& point)
{
  // Compared as float, the precision of the box, and a point on the edge counts as inside.
  const ZolMathPoint2Df at(point);
  return !box.IsEmpty() && !box.IsInfinite() && at.GetX() >= box.GetXMin() && at.GetX() <= box.GetXMax() &&
         at.GetY() >= box.GetYMin() && at.GetY() <= box.GetYMax();
}

ZolUnicodeString ZolDimAgentExt::GetHandleHelp(const ZolMathPoint2D& mouse) const
{
  // Where handles overlap the first one counts.
  static constexpr std::pair<HandleId, const char*> Helps[] = {{ValueHandle, "MoveValueHdl"},
                                                               {DimLineHandle, "MoveDimLineHdl"},
                                                               {Part2dHandle, "Move2dPartHdl"},
                                                               {LeaderHandle, "MoveDimLeaderHdl"}};
  for (const auto& [id, key] : Helps) {
    // Goes from the id to the command and back to the record, because the style of the kind is
    // needed too. A missing handle gives null in both steps.
    const Handle* const handle = FindHandle(GetHandle(id));
    if (!handle || !(_style & handle->kind->style)) continue;
    // One that keeps its size on the screen has no extent in the model.
    auto* const drawn = dynamic_cast<Zol2DRep*>(handle->command->GetRep()->GetChild(1));
    if (drawn) drawn->ComputeBoundingElement(1);
    if (handle->command == _entered || (drawn && Contains(drawn->GetBoundingElement(), mouse)))
      return ZolMsgCatalog::BuildMessage("ZolDimAgent", key);
  }
  return {};
}

/** One deviation as the value of the dimension is written. */
static ZolUnicodeString WriteDeviation(double deviation, int unit, double figure)
{
  typedef ZolDfuFrameToolbox Units;
  // Deviations come in millimetres for lengths and in degrees for angles. The test relies on the
  // length units having smaller codes than Degree.
  const int kept = unit < Units::Degree ? Units::Millimetre : Units::Degree;
  // Goes through metres or radians: 0.0254 mm is 0.0000254 m and becomes 0.001 inch.
  double number = Units::ConvertMKSToUnit(unit, Units::ConvertUnitToMKS(kept, deviation));
  // Keeps a tiny negative rest from being written as "-0.000".
  if (std::abs(number) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison)) number = 0;
  // The figure is the smallest step shown: 0.001 has the logarithm -3, plus 0.5 and rounded down
  // again -3, so three decimals. Zero or less has no logarithm and gives none.
  const int decimals = figure > 0 ? static_cast<int>(std::abs(std::floor(std::log10(figure) + 0.5))) : 0;
  static constexpr std::pair<int, const char*> Labels[] = {{Units::Millimetre, " mm"},
                                                           {Units::Inch, " inch"},
                                                           {Units::Degree, " deg"},
                                                           {Units::Radian, " rad"},
                                                           {Units::Grad, " grade"}};
  ZolUnicodeString text;
  text.BuildFromNum(number, ("%." + std::to_string(decimals) + "f").c_str());
  // A unit that is not in the table leaves the number without a label.
  for (const auto& [one, label] : Labels)
    if (one == unit) text = text + label;
  return text;
}

ZolUnicodeString ZolDimAgentExt::GetToleranceHelp(const ZolMathPoint2D& mouse) const
{
  if (_upperTolerance.IsEmpty() && _lowerTolerance.IsEmpty()) return {};
  const ZolIDrwDimDimension_var dimension = GetElement();
  if (!dimension || dimension->IsNull()) return {};
  const ZolAnnotationCorners corners(dimension);
  Zol2DBoundingBox box;
  // The corners are copies and are converted before they enter the box, since the mouse is
  // compared in sheet coordinates.
  for (ZolMathPoint2D corner : {corners.bottomLeft, corners.bottomRight, corners.topLeft, corners.topRight}) {
    _converter.ViewToSheet(corner);
    box.AddPoint(static_cast<float>(corner.GetX()), static_cast<float>(corner.GetY()));
  }
  if (!Contains(box, mouse)) return {};

  double value = 0;
  dimension->GetMeasuredValue(value);
  const int unit = ZolDrwPropertiesServices::GetBaseUnitFromLabel(_formatLabel);
  ZolUnicodeString help;
  // One line for each text that is not empty. If "H7" yields 0.021 and 0 with a figure of 0.001 in
  // millimetres, it reads "H7 : 0.021 mm / 0.000 mm"; if the service fails, "H7 : n/a".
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

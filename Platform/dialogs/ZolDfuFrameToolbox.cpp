/*
 * Converts between the metres and radians that spinners hold and the units that users see, and
 * keeps the user's two units in static variables until a reset. One factor for each unit serves
 * both directions: multiplied towards the unit, divided on the way back. Limits take a fixed unit,
 * whatever the user's unit is.
 */
#include "ZolDfuFrameToolbox.h"

#include <numbers>

#include "ZolDlgSpinner.h"
#include "ZolFoundation.h"

static int s_lengthUnit = ZolDfuFrameToolbox::Millimetre;
static int s_angleUnit = ZolDfuFrameToolbox::Degree;

static const int s_reset = ZolFoundation::AddReset(3, [] {
  s_lengthUnit = ZolDfuFrameToolbox::Millimetre;
  s_angleUnit = ZolDfuFrameToolbox::Degree;
});

/** How many of a unit make one metre or one radian. */
static double GetUnitsInMKS(int unit)
{
  switch (unit) {
    case ZolDfuFrameToolbox::Millimetre: return 1000.0;
    // An inch is 0.0254 m, so 2 inches divided by this factor give 0.0508 m.
    case ZolDfuFrameToolbox::Inch: return 1.0 / 0.0254;
    case ZolDfuFrameToolbox::Degree: return 180.0 / std::numbers::pi;
    case ZolDfuFrameToolbox::Grad: return 200.0 / std::numbers::pi;
    default: return 1.0;
  }
}

double ZolDfuFrameToolbox::ConvertMKSToUnit(int unit, double value) { return value * GetUnitsInMKS(unit); }

double ZolDfuFrameToolbox::ConvertUnitToMKS(int unit, double value) { return value / GetUnitsInMKS(unit); }

// One length unit holds for every scale; neither argument matters.
int ZolDfuFrameToolbox::GetLengthUnit(ZolVrnScale, int) { return s_lengthUnit; }

int ZolDfuFrameToolbox::GetAngleUnit() { return s_angleUnit; }

void ZolDfuFrameToolbox::SetLengthUnit(int unit) { s_lengthUnit = unit; }

void ZolDfuFrameToolbox::SetAngleUnit(int unit) { s_angleUnit = unit; }

void ZolDfuFrameToolbox::SetLengthUnitToDlgControl(ZolDlgSpinner* spinner, ZolVrnScale scale, int, int, int)
{
  ZOL_ENSURE_PTR(spinner);
  spinner->SetUnit(GetLengthUnit(scale, 0));
}

void ZolDfuFrameToolbox::SetAngleUnitToDlgControl(ZolDlgSpinner* spinner, int, int)
{
  ZOL_ENSURE_PTR(spinner);
  spinner->SetUnit(GetAngleUnit());
}

static HRESULT SetRange(ZolDlgSpinner* spinner, int unit, double min, double max, double step)
{
  ZOL_CHECK_PTR(spinner, return E_INVALIDARG);
  // Equal bounds pass. A NaN bound fails the comparison and leaves the spinner untouched.
  ZOL_CHECK_TRUE(min <= max, return E_INVALIDARG);
  const auto convert = [unit](double value) { return ZolDfuFrameToolbox::ConvertUnitToMKS(unit, value); };
  spinner->SetMinMaxStep(convert(min), convert(max), convert(step));
  return S_OK;
}

HRESULT ZolDfuFrameToolbox::SetLengthMinMaxStep(ZolDlgSpinner* spinner, ZolVrnScale, int, double min,
                                                double max, double step, int)
{
  // Limits of 0 and 500 become 0 and 0.5 m, even when the user's unit is the inch.
  return SetRange(spinner, Millimetre, min, max, step);
}

HRESULT ZolDfuFrameToolbox::SetAngleMinMaxStep(ZolDlgSpinner* spinner, double min, double max, double step)
{
  return SetRange(spinner, Degree, min, max, step);
}

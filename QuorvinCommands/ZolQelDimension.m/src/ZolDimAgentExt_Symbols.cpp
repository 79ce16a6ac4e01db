// What a mere press on the dimension changes: the symbols of its line, and the sector of an angle.

#include "ZolDimAgentNotifs.h"
#include "ZolDimHandleKind.h"
#include "ZolDimensionKinds.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQozTolerances.h"

// Carries out the changes that need no drag: inverting the symbols of the dimension line, or
// swapping an angle to its complementary sector with Ctrl. The result true tells
// Action_Manipulator_Activate that the press is used up, so that no move begins. Symbols are
// inverted by mapping the state of the line through a table; if the line reports 0, the state is
// first worked out from the pressed point.
bool ZolDimAgentExt::ChangeByPress(ZolCommand* handle, ZolNotification* event, int picked,
                                   const ZolMathPoint2D& at)
{
  const bool isSymbol =
      picked == BothSymbols || picked == ZolDimensionFirstSymbol || picked == ZolDimensionSecondSymbol;
  if (isSymbol && _style & InvertSymbols) {
    InvertDimensionLineSymbol(at, picked);
    return true;
  }
  if (_type != ZolDrwDimAngle || picked != ZolDimensionMainLine || !(_style & SwapSector) ||
      ZolQelModifierToolbox::ControlPressed(handle, event) != S_OK)
    return false;
  SwapAngularSector();
  return true;
}

// ---- symbols

int ZolDimAgentExt::FindSymbolState(const ZolMathPoint2D& pressed) const
{
  enum { Unknown = 0, Inwards = 1, Outwards = 2 };
  const ZolIDrwDimDimension_var dimension = GetBaseDimension();
  const auto [first, second, third] = GetDimLinePoints(dimension);
  if (ZolIsMeasuredAtCentre(_type)) {
    const ZolMathPoint2D centre = GetCentre();
    const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
    // Compares squared distances from the centre. With the second point at distance 10, a press at
    // 12 gives 144 - 100 = 44, outwards, and one at 8 gives -36, inwards.
    const double beyond = (pressed - centre).Norm2() - (second - centre).Norm2();
    return beyond >= tolerance * tolerance ? Outwards : Inwards;
  }
  const bool isAngle = _type == ZolDrwDimAngle || _type == ZolDrwDimAngle2;
  const bool isOnCurve = _type == ZolDrwDimLengthCurvilinear || _type == ZolDrwDimLengthCircular;
  if (isOnCurve || (!isAngle && ZolGetExtensionForm(_type) == ZolNoExtension)) return Unknown;
  double value = 0;
  dimension->GetMeasuredValue(value);
  // The product is negative when the point lies between the two ends. For ends at 0 and 10 on a
  // line, a press at 4 gives -4 * 6 = -24, and one at 13 gives -13 * -3 = 39.
  const bool isBetween = (first - pressed) * (second - pressed) < 0;
  const bool isBeyondHalfTurn = isAngle && value > ZolPI;
  // On an arc of more than half a turn, a point between the ends sees them under an acute angle,
  // so the test is reversed.
  return isBetween != isBeyondHalfTurn ? Inwards : Outwards;
}

void ZolDimAgentExt::InvertDimensionLineSymbol(const ZolMathPoint2D& pressed, int picked)
{
  if (!ZolIDrwDimDimension_var(GetElement())) return;
  const ZolIDrwDimDimensionLine_var line = GetDimensionLine();
  int state = 0;
  if (!line || FAILED(line->GetSymbolState(state))) return;
  if (!state) state = FindSymbolState(pressed);  // the model has turned them itself
  // The state is the index, so it must lie between 0 and 4. Pressing twice restores it, and
  // inverting the first and then the second equals inverting both: 1 becomes 4, then 2. An unknown
  // state stays 0.
  static constexpr int Both[] = {0, 2, 1, 4, 3}, First[] = {0, 4, 3, 2, 1}, Second[] = {0, 3, 4, 1, 2};
  line->SetSymbolState(picked == BothSymbols               ? Both[state]
                       : picked == ZolDimensionFirstSymbol ? First[state]
                                                           : Second[state]);
  // A failure is reported, but the new state stays and the refresh goes on.
  if (FAILED(ProcessDimensionAfterInvertDimensionLineSymbol()))
    ZolCheckFailed("", "Failed to process dimension after symbol inversion.");
  RefreshDimension();
  SendModify();
  RecordManipulation();
}

// ---- sectors

void ZolDimAgentExt::SwapAngularSector()
{
  const ZolIDrwDimDimension_var dimension = GetElement();
  if (!dimension) return;
  dimension->GetAngleSector(_angleSector);
  // The sector is read and replaced in the same member, which has to hold the new value before the
  // command is told.
  ZolDrwQDimMoveServices::GetComplementarySector(_angleSector, _angleSector);
  TellCommand(new ZolDimAgentAngleSectorNotif);  // which makes the dimension anew
}

/*
 * Keeps a light picture of a drawing dimension: its type, whether it is a half dimension, and up
 * to two extension line skeletons. The constructor builds the lines, while Update refreshes them,
 * or starts anew when the type or the half state has changed. Both then hand the funnel shape to
 * the lines that carry it.
 */
#include "ZolDimensionSkeleton.h"

#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"

static bool IsHalf(const ZolIDrwDimDimension_var& dimension)
{
  return dimension->GetHalfDimension() && CanBeHalfDim(dimension);
}

ZolDimensionSkeleton::ZolDimensionSkeleton(const ZolIDrwDimDimension_var& dimension,
                                           const ZolDrwCoordConverter* converter)
{
  if (!dimension) return;
  _type = dimension->GetDimType();
  _isHalf = IsHalf(dimension);
  if (_type == ZolDrwDimNoExtensionLine) return;
  // A dimension with one extension line fills slot 0 and leaves slot 1 null, so loops over _lines
  // must test the pointer.
  const int count = ZolHasOneExtensionLine(_type) ? 1 : 2;
  for (int line = 0; line < count; ++line)
    _lines[line] = std::make_unique<ZolExtensionLineSkeleton>(line, dimension, converter);
  SetFunnelData(dimension);
}

HRESULT ZolDimensionSkeleton::Update(const ZolIDrwDimDimension_var& dimension,
                                     const ZolDrwCoordConverter* converter)
{
  if (!dimension || !converter) return E_FAIL;
  // An undo makes a radius of a diameter, and a whole of a half.
  if (dimension->GetDimType() != _type || IsHalf(dimension) != _isHalf)
    *this = ZolDimensionSkeleton(dimension, converter);
  for (const auto& line : _lines)
    if (line && FAILED(line->Update(dimension, converter))) return E_FAIL;
  return SetFunnelData(dimension);
}

HRESULT ZolDimensionSkeleton::GetDimType(int& type) const
{
  // Types outside these ranges return E_FAIL and leave the argument as it was.
  const bool isKnown = (_type >= ZolDrwDimDistance && _type <= ZolDrwDimNoExtensionLine) ||
                       (_type >= ZolDrwDimAngle2 && _type <= ZolDrwDimFillet) ||
                       _type == ZolDrwDimMinimumDistance;
  if (isKnown) type = _type;
  return isKnown ? S_OK : E_FAIL;
}

bool ZolDimensionSkeleton::IsFunnelShapeAllowed() const
{
  const bool isAlongCurve = _type == ZolDrwDimLengthCurvilinear || _type == ZolDrwDimLengthCircular;
  return !isAlongCurve && _type != ZolDrwDimAngle && _lines[0] &&
         _lines[0]->GetFormType() == ZolExtensionLineSkeleton::Straight;
}

HRESULT ZolDimensionSkeleton::SetFunnelData(const ZolIDrwDimDimension_var& dimension)
{
  if (!dimension) return E_FAIL;
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  const ZolIDrwDimExtensionLineLinear_var straight = lines;
  FunnelData funnel{};
  const bool hasFunnel =
      straight && straight->HasFunnel() &&
      SUCCEEDED(straight->GetFunnel(funnel.mode, funnel.side, funnel.angle, funnel.height, funnel.width));
  const bool isCumulated = ZolIsCumulated(dimension);

  enum Side { First = 0, Second = 1, Both = 2 };
  // A cumulated dimension has its funnel on the second line whatever the side says; otherwise
  // First gives {true, false}, Second {false, true} and Both {true, true}.
  const bool isOnLine[] = {!isCumulated && funnel.side != Second, isCumulated || funnel.side != First};
  // A line without a funnel is told so with nullopt rather than skipped.
  for (int line = 0; line < 2; ++line)
    if (_lines[line])
      _lines[line]->SetFunnelShapeData(hasFunnel && isOnLine[line] ? std::optional(funnel) : std::nullopt);
  return S_OK;
}

/*
 * Answers where the parts of a dimension lie in its view. Every call first turns the handle into
 * the dimension object behind it, then copies points out of that object's figure, record or leader
 * start; the overruns and blankings go through the extension line interface instead. A handle that
 * yields no living dimension gives E_INVALIDARG, a line without the wanted part gives E_FAIL, and
 * in both cases the caller's output arguments keep their former values.
 */
#include "ZolDrwDimDimensionGraphicServices.h"

#include "ZolDimensionObject.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimExtensionLine.h"

typedef ZolDrwDimDimensionGraphicServices Services;

/** Null, after a failed check, for what is no dimension. */
static ZolDimensionObject* Find(const ZolIDrwDimDimension_var& dimension)
{
  ZOL_CHECK_HANDLER(dimension, return nullptr);
  ZolDimensionObject* const found = ZolDimensionObject::Find(dimension);
  // A deleted object may still be found through its handle; it is treated as no dimension, so
  // callers need just the one null test.
  ZOL_CHECK_TRUE(found && !found->IsDeleted(), return nullptr);
  return found;
}

HRESULT Services::GetTextBox(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& c1, ZolMathPoint2D& c2,
                             ZolMathPoint2D& c3, ZolMathPoint2D& c4)
{
  ZolDimensionObject* const found = Find(dimension);
  return found ? found->GetCorners(c1, c2, c3, c4) : E_INVALIDARG;
}

HRESULT Services::GetDimLineMiddlePoint(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& point,
                                        ZolMathVector2D& direction)
{
  const ZolDimensionObject* const found = Find(dimension);
  if (!found) return E_INVALIDARG;
  // The figure is taken once, so point and direction belong to the same state of the dimension.
  const ZolDimensionFigure figure = found->GetFigure();
  point = figure.middle;
  direction = figure.direction;
  return S_OK;
}

HRESULT Services::GetDimLinePoints(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& d1,
                                   ZolMathPoint2D& d2, ZolMathPoint2D& d3, int& shape)
{
  const ZolDimensionObject* const found = Find(dimension);
  if (!found) return E_INVALIDARG;
  const ZolDimensionFigure figure = found->GetFigure();
  d1 = figure.d1, d2 = figure.d2, d3 = figure.d3;
  shape = figure.shape;
  return S_OK;
}

HRESULT Services::GetMainLeaderPartExtremities(const ZolIDrwDimDimension_var& dimension,
                                               ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  const ZolDimensionObject* const found = Find(dimension);
  if (!found) return E_INVALIDARG;
  // PlainLine is the one representation refused here. The two methods below name the ones they
  // accept instead, so a further representation would pass here and fail there.
  if (found->GetRecord().lineRepresentation == ZolDimensionObject::PlainLine) return E_FAIL;
  first = found->GetLeaderStart();
  // The leader is kept as a vector from its start: a start at (10, 5) with a leader of (3, 4) ends
  // at (13, 9).
  second = first + found->GetRecord().leader;
  return S_OK;
}

HRESULT Services::GetStartPointOfSecondaryPart(const ZolIDrwDimDimension_var& dimension,
                                               ZolMathPoint2D& point)
{
  const ZolDimensionObject* const found = Find(dimension);
  if (!found) return E_INVALIDARG;
  const int representation = found->GetRecord().lineRepresentation;
  if (representation != ZolDimensionObject::SecondaryPart && representation != ZolDimensionObject::BentLine)
    return E_FAIL;
  // Both cases are read from the leader's start, the point that GetMainLeaderPartExtremities gives
  // as its first.
  point = found->GetLeaderStart();
  return S_OK;
}

HRESULT Services::GetValuePositionOnCarrierSubPart(const ZolIDrwDimDimension_var& dimension,
                                                   ZolMathPoint2D& point)
{
  const ZolDimensionObject* const found = Find(dimension);
  if (!found) return E_INVALIDARG;
  if (found->GetRecord().lineRepresentation != ZolDimensionObject::ValueOnLeader) return E_FAIL;
  // The far end of the leader, the same sum that GetMainLeaderPartExtremities gives as its second
  // point.
  point = found->GetLeaderStart() + found->GetRecord().leader;
  return S_OK;
}

/** The extension lines keep the values themselves. */
template <class... Arguments, class... Values>
static HRESULT Ask(const ZolIDrwDimDimension_var& dimension,
                   HRESULT (ZolIDrwDimExtensionLine::*operation)(Arguments...), Values&... values)
{
  // Find serves just as the gate; the call goes to the extension line interface queried from the
  // same handle, and its own result is passed on. The values go by reference, so that a getter
  // fills the caller's variables, while a setter reads the by-value parameters of its wrapper.
  return Find(dimension) ? (*ZolIDrwDimExtensionLine_var(dimension).*operation)(values...) : E_INVALIDARG;
}

HRESULT Services::GetExtLineVisualOverruns(const ZolIDrwDimDimension_var& dimension, double& first,
                                           double& second)
{
  return Ask(dimension, &ZolIDrwDimExtensionLine::GetOverruns, first, second);
}

HRESULT Services::SetExtLineVisualOverruns(const ZolIDrwDimDimension_var& dimension, double first,
                                           double second)
{
  return Ask(dimension, &ZolIDrwDimExtensionLine::SetOverruns, first, second);
}

HRESULT Services::GetExtLineVisualBlankings(const ZolIDrwDimDimension_var& dimension, double& first,
                                            double& second)
{
  return Ask(dimension, &ZolIDrwDimExtensionLine::GetBlankings, first, second);
}

HRESULT Services::SetExtLineVisualBlankings(const ZolIDrwDimDimension_var& dimension, double first,
                                            double second)
{
  return Ask(dimension, &ZolIDrwDimExtensionLine::SetBlankings, first, second);
}

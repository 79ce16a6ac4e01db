/*
 * Finds, adds and removes the leaders among the children of a feature, and lists where they may
 * start. Numbers are not stored but counted anew in each search, so they hold only until the
 * children change.
 */
#include "ZolLeaderCarrier.h"

#include <cmath>

#include "ZolIDrwLeader.h"
#include "ZolLeaderObject.h"

ZolLeaderObject* ZolLeaderCarrier::FindLeader(int i)
{
  const ZolFeatureObject& self = GetFeature();
  // Children that are not carried use up no number: with a carried leader, an arrow and another
  // carried leader, number 2 is the third child.
  for (int n = 1; auto* const leader = self.FindChild<ZolLeaderObject>(n); ++n)
    if (leader->IsCarried() && !--i) return leader;
  return nullptr;
}

int ZolLeaderCarrier::GetNumberOfLeaders()
{
  int count = 0;
  while (FindLeader(count + 1)) ++count;
  return count;
}

HRESULT ZolLeaderCarrier::GetLeader(ZolIDrwLeader_var& leader, int i)
{
  // A number without a leader gives an empty result, and still S_OK.
  leader = FindLeader(i);
  return S_OK;
}

HRESULT ZolLeaderCarrier::AddLeader(int index, const ZolMathPoint2D& anchor, ZolBaseUnknown_var& leader,
                                    int symbol)
{
  const bool isPlace = std::isfinite(anchor.GetX()) && std::isfinite(anchor.GetY());
  ZOL_CHECK_TRUE(index >= -1 && isPlace && !GetFeature().IsDeleted(), return E_INVALIDARG);
  // An index of -1 or 0 is stored as 0, which leaves the choice of location to the carrier. An
  // index above the location count is not refused; the leader then uses the nearest one.
  const auto made =
      ZolTake(new ZolLeaderObject(anchor, std::max(index, 0), symbol < 0 ? GetStyleSymbol() : symbol));
  GetFeature().AddChild(made);
  leader = made;
  return S_OK;
}

HRESULT ZolLeaderCarrier::RemoveLeader(int i)
{
  ZolLeaderObject* const leader = FindLeader(i);
  ZOL_CHECK_PTR(leader, return E_INVALIDARG);
  leader->Delete();
  return S_OK;
}

HRESULT ZolLeaderCarrier::GetAnchorLocations(ZolListPtrZolMathPoint2D& points, ZolRawCollint& allowed)
{
  // The two lists run in parallel: entry n of both belongs to one location.
  for (int location = 1; location <= GetLocationCount(); ++location) {
    points.Append(new ZolMathPoint2D(GetLocation(location)));
    allowed.Append(IsAllowed(location));
  }
  return S_OK;
}

HRESULT ZolLeaderCarrier::GetAnchorLocationPoint(ZolMathPoint2D& point, int location)
{
  point = GetLocation(location);
  return S_OK;
}

HRESULT ZolLeaderCarrier::GetAllowedSymbols(ZolIDrwLeader*, ZolRawCollint& codes)
{
  for (int code = 0; code <= 32; ++code) codes.Append(code);
  return S_OK;
}

HRESULT ZolLeaderCarrier::GetAllowedAnchorSymbols(ZolIDrwLeader*, ZolRawCollint& codes)
{
  for (int code = 0; code <= 8; ++code) codes.Append(code);
  return S_OK;
}

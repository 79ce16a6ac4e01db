/*
 * Keeps size ranges as one sorted list of bounds, low and high in turn, and tells whether a size
 * lies in one of them, ends included. With no range, or with the environment variable set at
 * program start, nothing is hidden.
 */
#include "ZolQelHdlVisibilityLimits.h"

#include <cmath>

#include "ZolGetEnv.h"

static const bool s_isOff = ZolGetEnv("Zol_HVSL_LA") != nullptr;

ZolQelHdlVisibilityLimits::ZolQelHdlVisibilityLimits(const double& size)
{
  AppendVisibilityLimits(0.0, std::fabs(size));
}

HRESULT ZolQelHdlVisibilityLimits::AppendVisibilityLimits(const double& low, const double& high)
{
  if (s_isOff || low == high || low < 0 || high < 0) return S_OK;
  ZOL_CHECK_TRUE(high > low, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_bounds.Size() % 2 == 0, return E_UNEXPECTED);
  for (int i = _bounds.Size(); i > 1; i -= 2) {
    ZOL_CHECK_TRUE(_bounds[i] > _bounds[i - 1], return E_UNEXPECTED);
    // Ranges may not overlap. A new one may start where an old one ends, but not end where one
    // starts: (5, 10) can be added after (0, 5), not before it.
    ZOL_CHECK_TRUE(high < _bounds[i - 1] || low >= _bounds[i], return E_UNEXPECTED);
  }
  _bounds.Append(low);
  _bounds.Append(high);
  std::sort(_bounds.begin(), _bounds.end());
  return S_OK;
}

unsigned char ZolQelHdlVisibilityLimits::IsInsideVisibilityLimits(const double& extent,
                                                                  unsigned char force) const
{
  if (s_isOff || force || !_bounds.Size()) return 1;
  ZOL_CHECK_TRUE(extent > 0, return 1);
  ZOL_CHECK_TRUE(_bounds.Size() % 2 == 0, return 1);
  for (int i = _bounds.Size(); i > 1; i -= 2) {
    ZOL_CHECK_TRUE(_bounds[i] > _bounds[i - 1], return 1);
    if (_bounds[i - 1] <= extent && extent <= _bounds[i]) return 1;
  }
  return 0;
}

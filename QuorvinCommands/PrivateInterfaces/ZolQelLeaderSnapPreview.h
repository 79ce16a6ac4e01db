#pragma once
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQozCoordConverter.h"

/** The directions to which a leader has snapped, shown above the drawing while the user positions it. */
class ZolQelLeaderSnapPreview : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelLeaderSnapPreview);

public:
  /** The path of the leader's view; null for the sheet. */
  explicit ZolQelLeaderSnapPreview(ZolPathElement* path);

  // Neither draws anything by itself: send a modify event afterwards.
  /** Whether the directions are shown. */
  void SetSnapFlag(unsigned char shown) { _isShown = shown != 0; }
  unsigned char GetSnapFlag() const { return _isShown; }
  void SetSnapInfos(const ZolOmxList<ZolQelAnnotPositionLeaderInfos>& snaps) { _snaps = snaps; }

  /** Appends mode, origin and vector of each snap; modes other than 1 to 4 become 0. */
  void GetSnapInfo(ZolRawCollint& modes, ZolListValZolMathPoint2D& points,
                   ZolList<ZolMathVector2D>& vectors) const;
  ZolQozCoordConverter GetCoordConverter() const { return _converter; }
  /** With a reference for the caller, or null. */
  HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path) const;

private:
  bool _isShown = false;
  ZolVar<ZolPathElement> _path;
  ZolQozCoordConverter _converter;
  ZolOmxList<ZolQelAnnotPositionLeaderInfos> _snaps;
};

/** That of annotations in drawings. */
class ZolDrwLeaderSnapPreview : public ZolQelLeaderSnapPreview {
  ZOL_CLASS(ZolDrwLeaderSnapPreview);

public:
  using ZolQelLeaderSnapPreview::ZolQelLeaderSnapPreview;
};

#pragma once
#include <optional>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class Zol2DBagRep;
class Zol2DRep;
class ZolDrwCoordConverter;
ZOL_FORWARD(ZolIDrwDimDimension);

/** One of the points at which an extension line could begin. */
struct AmbiguitySolving {
  ZolMathPoint2D anchor;            // in view coordinates
  ZolMathPoint2D repPosition = {};  // of its marker, on the sheet
  bool isAttached = false;          // the dimension begins there
  bool isChosen = false;            // the user wants it to
};

/** The shape of an extension line that steps aside before it meets the dimension line. */
struct FunnelData {
  int mode;  // 0 outwards, 1 inwards
  int side;  // 0 first line, 1 second, 2 both
  double angle, height, width;
};

/**
 * The light model of one extension line of a dimension: where its visible part begins and ends, and at which points it
 * could begin. It copies what it reads and keeps no reference to the dimension.
 */
class ZolExtensionLineSkeleton {
public:
  enum FormType : int { NoLine = 0, Straight = 1, Arc = 2 };

  /** Line 0 is the first or only one, 1 the second; others are an error. Points are in sheet coordinates, without a
   * converter in those of the view. */
  ZolExtensionLineSkeleton(int line, const ZolIDrwDimDimension_var& dimension,
                           const ZolDrwCoordConverter* converter);

  /** E_FAIL for a dimension without lines. One whose extension line has no length has the form NoLine. */
  HRESULT Update(const ZolIDrwDimDimension_var& dimension, const ZolDrwCoordConverter* converter);
  int GetFormType() const { return _formType; }
  int GetLdrNumber() const { return _line; }

  /** Next to the geometry. */
  const ZolMathPoint2D& GetBlankingPoint() const { return _blankingPoint; }
  /** Beyond the dimension line. */
  const ZolMathPoint2D& GetOverRunPoint() const { return _overrunPoint; }
  /** The same where a funnel has set it aside, for a dimension line of this direction. */
  ZolMathPoint2D ComputeOverRunRepPosition(const ZolMathVector2D& alongDimensionLine) const;
  /** From the geometry to the dimension line; straight lines have it. */
  const std::optional<ZolMathDirection2D>& GetLdrDirection() const { return _direction; }
  void SetFunnelShapeData(const std::optional<FunnelData>& funnel) { _funnel = funnel; }

  // ---- the points at which the line could begin: none when there is no choice

  std::vector<AmbiguitySolving>& GetAnchorPossibility() { return _anchors; }
  void SetAnchorPossibility(std::vector<AmbiguitySolving> anchors) { _anchors = std::move(anchors); }
  /** The one at which the line begins, and the one that the user wants; null without. */
  AmbiguitySolving* FindAttachedAnchor();
  AmbiguitySolving* FindChosenAnchor();
  /** Of the possibilities, this one and no other. */
  void ChooseAnchor(const AmbiguitySolving& chosen);

  /** The direction in which to look for them, in view coordinates. */
  const ZolMathVector2D& GetAmbiguityDirectionInView() const { return _ambiguityDirection; }
  /** Finds out where the line begins. E_FAIL without possibilities. */
  HRESULT DetermineCurrentlyAttached(double blanking, const ZolDrwCoordConverter* converter);
  /** Places the markers, drawn back from the points by an offset; 0 keeps the last one. E_FAIL without possibilities. */
  HRESULT ComputeAmbiguityRepPosition(const ZolDrwCoordConverter* converter, double offset);

  // ---- previews, of which the caller owns the reference; null when there is nothing to show

  /** The line, moved and dashed when there is an offset. */
  Zol2DRep* BuildRep(const ZolMathVector2Df* offset) const;
  /** The possible points with their numbers from 1. */
  Zol2DBagRep* BuildAnchorPointRep(const ZolDrwCoordConverter* converter) const;

private:
  /** The line runs from the anchor to the dimension line, round the centre if it is an arc. Answers its blanking. */
  double PlaceEnds(const ZolIDrwDimDimension_var& dimension, const ZolDrwCoordConverter* converter,
                   const ZolMathPoint2D& anchor, const ZolMathPoint2D& end, const ZolMathPoint2D& centre);

  int _formType = NoLine, _line;
  ZolMathPoint2D _blankingPoint, _overrunPoint;
  std::optional<ZolMathDirection2D> _direction;
  std::optional<FunnelData> _funnel;
  ZolMathVector2D _ambiguityDirection;
  double _markerOffset = 0;
  std::vector<AmbiguitySolving> _anchors;
};

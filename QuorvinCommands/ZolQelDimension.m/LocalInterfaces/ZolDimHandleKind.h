#pragma once
#include <array>
#include <optional>

#include "ZolDimAgentExt.h"
#include "ZolDrwHandleType.h"
#include "ZolManipulator.h"

/** Where the handles of a dimension belong now, on the sheet. What has no place is not shown. */
struct ZolDimAgentExt::Places {
  /** For each handle of a kind. */
  typedef std::array<std::optional<ZolMathPoint2D>, 2> Points;

  Points textBefore, textAfter, value, dimLine, leader, part2d, farEnd, anchor, overRun, blanking, symbol;
  ZolMathVector2D alongText, alongLine, acrossLine;
  ZolMathVector2D aside;  // from what is marked to a handle that would cover it
};

/** How the user moves a handle, and what the dimension does. */
struct ZolDimAgentExt::Answers {
  Zol2DManipulator::ManipulationStyle movement;
  bool drawsPreview = false;                   // which would cover the other handles
  ZolHandleAnswers<ZolDimAgentExt> reactions;  // enter and leave: those of every handle, unless named
};

/** One row of the table of handles. */
struct ZolDimAgentExt::HandleKind {
  HandleId id;
  std::uint64_t style;                        // made when the style has one of these
  bool (ZolDimAgentExt::*isOffered)() const;  // and when this holds; null: always
  const char* name;                           // numbered when it belongs to an extension line
  ZolDrwHandleType drawing;
  Places::Points Places::*at;
  ZolMathVector2D Places::*along;  // null: not turned, and right on its place
  const Answers& answers;

  /** One, or one for each extension line or end of the dimension line. */
  int GetCount() const { return id >= AnchorHandle ? 2 : 1; }
};

/** By a line that goes through the centre, and extension lines that are arcs about it. */
constexpr bool ZolIsMeasuredAtCentre(int dimensionType)
{
  return dimensionType == ZolDrwDimRadiusCenter || dimensionType == ZolDrwDimDiameterCenter ||
         dimensionType == ZolDrwDimFillet;
}

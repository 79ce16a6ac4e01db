#pragma once
// What a draw leaves behind: one record a drawing call, found again by place.

#include <deque>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "ZolBoxIndex.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolMath2D.h"

class ZolImage;
class ZolRep;

enum class ZolRecordKind : unsigned char { Line, Polygon, ColoredPolygon, Arc, Text, Symbol, Image, Pattern };

/** How a closed shape is filled. Numbers that callers pass. */
enum ZolFillMode {
  ZolFillOutline = 0,
  ZolFillOpaque = 1,
  ZolFillTranslucent = 2,
  ZolFillPickOnly = 3,  // invisible, but its inside can be picked
  ZolFillAlpha = 6
};

/** Of the characters of a text; they are equally wide in all. */
struct ZolTextStyle {
  bool isBold = false, isItalic = false;
  bool operator==(const ZolTextStyle&) const = default;
};

/** The records of one rep with all below it, in drawing order. Points are the viewpoint's model coordinates. */
class ZolDrawList {
public:
  /** A rep on its way down from the root; reps with several fathers are met several times. */
  struct Visit {
    ZolRep* rep;                                  // null when it is not drawn here any more
    int father;                                   // a visit, -1 at the root; it stands before its children
    int firstRecord, endRecord;                   // its own are among them
    int firstChild = -1, former = -1, next = -1;  // brothers, in no order
  };
  struct Record {
    ZolGraphicAttributeSet attributes;
    unsigned int rgba = 0;
    int visit = -1;                          // -1 when it is not drawn any more
    int firstPoint = 0, pointCount = 0;      // the outline
    int firstContour = 0, contourCount = 0;  // sizes of its contours when there are several
    int clip = -1;
    int text = -1, textLength = 0;
    ZolTextStyle textStyle;
    ZolMathPoint2D position;  // of a text, symbol, arc or image: where it stands
    float size = 0;           // height of a text, extent of a symbol, radius of an arc
    int symbol = 0;
    ZolImage* image = nullptr;
    ZolRecordKind kind = ZolRecordKind::Line;
    unsigned char fillMode = ZolFillOutline;
    bool closed = false, pickable = true, visible = true;

    bool IsDrawn() const { return visit >= 0; }
  };

  /** Only what lies inside is seen, and inside the outer one. */
  struct Clip {
    std::vector<ZolMathPoint2D> polygon;
    int outer;  // -1 without one
  };

  void Clear();
  /** Where the rep was drawn. */
  std::vector<int> FindVisits(const ZolRep* rep) const;
  /** The reps from the root down to a visit. */
  std::vector<ZolRep*> GetWay(int visit) const;
  int AddVisit(ZolRep* rep, int father);
  /** Takes out what a visit has left, with all below it. */
  void Remove(int visit);
  /** Adds what another list has drawn from `drawnVisit` on, below a visit. */
  void Add(const ZolDrawList& drawn, int drawnVisit, int father);
  /** Most of what it holds was removed. */
  bool IsWorn() const { return _removed > visits.size() / 2; }
  /** Answers the records that touch a window about the cursor, in no order. */
  std::vector<int> Pick(const ZolMathPoint2D& cursor, double halfWidth, double halfHeight) const;
  /** The place of a record nearest to the cursor. */
  ZolMathPoint2D GetNearestPoint(const Record& record, const ZolMathPoint2D& cursor) const;

  /** It has an inside that can be picked. */
  bool IsArea(const Record& record) const;
  ZolBox GetBox(const Record& record) const;
  /** The points of the record's outline, contour after contour. */
  std::vector<std::vector<ZolMathPoint2D>> GetContours(const Record& record) const;
  /** The reps from the root down to the record's own. */
  std::vector<ZolRep*> GetReps(const Record& record) const { return GetWay(record.visit); }
  /** What is drawn later has a greater rank, as vectors compare: the places of the reps among their brothers, from the root
   * down. */
  std::vector<int> GetRank(int record) const;
  /** The numbers of the records, in the order in which they are drawn. */
  std::vector<int> GetDrawingOrder() const;

  // Large ones grow all the time, and are not to be copied for that.
  std::deque<Visit> visits;
  std::deque<Record> records;
  std::deque<ZolMathPoint2D> points;
  std::vector<int> contours;
  std::vector<Clip> clips;
  std::u32string texts;

private:
  void MakeIndex() const;
  bool Touches(const Record& record, const ZolBox& window) const;
  template <class Use>
  void ForEachEdge(const Record& record, const Use& use) const;
  bool IsInside(const Record& record, const ZolMathPoint2D& point) const;
  /** Whether a clip and all those around it leave the point. */
  bool IsLeft(const ZolMathPoint2D& point, int clip) const;

  // Made when first asked for, then kept up to date.
  mutable ZolBoxIndex _index;
  mutable std::unordered_multimap<const ZolRep*, int> _visits;
  mutable bool _indexed = false;
  std::size_t _removed = 0;  // visits
};

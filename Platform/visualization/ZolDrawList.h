#pragma once
// What a draw leaves behind: one record a drawing call, found again by place.

#include <optional>
#include <string>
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

/** The records of one rep with all below it, in drawing order. Points are the viewpoint's model coordinates. */
class ZolDrawList {
public:
  /** A rep on its way down from the root; reps with several fathers are met several times. */
  struct Visit {
    ZolRep* rep;
    int father;                  // a visit, -1 at the root
    int firstRecord, endRecord;  // of the rep with all below it
  };
  struct Record {
    ZolGraphicAttributeSet attributes;
    unsigned int rgba = 0;
    int visit = -1;
    int firstPoint = 0, pointCount = 0;      // the outline
    int firstContour = 0, contourCount = 0;  // sizes of its contours when there are several
    int clip = -1;
    int text = -1, textLength = 0;
    ZolMathPoint2D position;  // of a text, symbol, arc or image: where it stands
    float size = 0;           // height of a text, extent of a symbol, radius of an arc
    int symbol = 0;
    ZolImage* image = nullptr;
    ZolRecordKind kind = ZolRecordKind::Line;
    unsigned char fillMode = ZolFillOutline;
    bool closed = false, pickable = true, visible = true;
  };

  void Clear();
  /** Where the rep was drawn. */
  std::vector<int> FindVisits(const ZolRep* rep) const;
  /** The reps from the root down to a visit. */
  std::vector<ZolRep*> GetWay(int visit) const;
  /** Puts what was drawn below `drawnVisit` in the place of what a visit has left. False, with nothing changed, when that was
   * not drawn, or too much was replaced already. */
  bool Replace(int visit, const ZolDrawList& drawn, int drawnVisit);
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

  std::vector<Visit> visits;
  std::vector<Record> records;
  std::vector<ZolMathPoint2D> points;
  std::vector<int> contours;
  std::vector<std::vector<ZolMathPoint2D>> clips;
  std::u32string texts;
  /** Something in it draws itself anew each time, without telling of its changes. */
  bool dynamic = false;

private:
  bool Touches(const Record& record, const ZolBox& window) const;
  template <class Use>
  void ForEachEdge(const Record& record, const Use& use) const;
  bool IsInside(const Record& record, const ZolMathPoint2D& point) const;

  /** Of records that were replaced one by one: the index does not know where they are now. */
  struct Range {
    int first, end;
    bool Has(int number) const { return number >= first && number < end; }
    bool operator==(const Range&) const = default;
  };
  void MakeRoom(int visit, int endVisit, int moreVisits, int moreRecords);
  void NoteMoved(const Range& range, bool countChanged);

  mutable ZolBoxIndex _index;
  mutable bool _indexed = false;
  mutable std::vector<Range> _moved;
  std::size_t _unused = 0;  // points of replaced records
};

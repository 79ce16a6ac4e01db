#pragma once
#include <optional>

#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolOmx.h"
#include "ZolQelSnapToolbox.h"

class ZolDuiAssocInfosHotPoint;
class ZolQelAnnotPositionLeaderInfos;
class ZolQelAnnotPositionResult;
class ZolQelAssocInfosAnnotWithLeaders;
class ZolQelAssocInfosDim;
class ZolQelAssocInfosLeader;
ZOL_FORWARD(ZolIDrwAssociativePosition, ZolIDrwLeader, ZolIDrwTextProperties);

/**
 * Places an annotation, or a point of a leader, on what the cursor has found, and writes the place into the model at
 * once. A command keeps one while it positions and gives it new association infos at each move.
 */
class ZolQelAnnotPositionMng {
public:
  ZolQelAnnotPositionMng();
  ZolQelAnnotPositionMng(const ZolQelAnnotPositionMng&) = delete;
  virtual ~ZolQelAnnotPositionMng();

  /** The path of what is placed; options stand beside its leaf. Given once. */
  HRESULT AddReferenceElement(ZolPathElement* path);
  HRESULT AddAssociativeInfos(ZolBaseUnknown* infos);
  /** E_NOTIMPL for infos of a kind that places nothing. */
  HRESULT Run();
  /** With one reference for the caller, or null. */
  ZolQelAnnotPositionResult* GetResult() const;
  /** Gives a text back the look that it had before it came to a hot point; S_FALSE when it never did. */
  HRESULT ResetToDefaultValue();
  /** Chooses the place of a text that lies on its position: row by row from 1, the top left one, as hot points say. */
  static HRESULT SetAnchorPoint(ZolBaseUnknown* element, int hotPointAnchor);

private:
  // ---- on hot points
  HRESULT PositionOnHotPoint(const ZolDuiAssocInfosHotPoint& infos);
  HRESULT PositionLeaderOnHotPoint(const ZolIDrwLeader_var& leader, const ZolDuiAssocInfosHotPoint& infos);

  // ---- on dimensions
  struct PlaceOnDimension;
  HRESULT PositionOnDimension(const ZolQelAssocInfosDim& infos);
  HRESULT PositionTextOnDimension(const ZolBaseUnknown_var& leaf, const ZolIDrwDimDimension_var& dimension,
                                  const ZolQelAssocInfosDim& infos);
  HRESULT FindPlaceOnValue(const ZolIDrwDimDimension_var& dimension, PlaceOnDimension& place) const;
  HRESULT FindPlaceOnDimensionLine(const ZolIDrwDimDimension_var& dimension,
                                   const ZolIDrwTextProperties_var& text, PlaceOnDimension& place) const;
  HRESULT FindPlaceOnExtensionLine(const ZolIDrwDimDimension_var& dimension, int number,
                                   PlaceOnDimension& place) const;

  // ---- points of leaders, and annotations by their leaders
  struct LeaderMove;
  struct AnnotationMove;

  /** The lines on which a point may snap, along and across a direction, and those on which it stays. */
  struct Candidates {
    struct Entry {
      ZolMathPoint2D base;
      std::optional<ZolMathVector2D> vector;
      int leader;  // 0: the one that is placed
      int point;
    };
    std::vector<Entry> entries;
    std::vector<ZolMathLine2D> heldLines;

    /** Deletes the line; null adds nothing. */
    void Hold(ZolMathLine2D* line)
    {
      if (const std::unique_ptr<ZolMathLine2D> owned{line}) heldLines.push_back(*owned);
    }
  };

  /** What the points of leaders have snapped on: one vector for each of the infos. */
  struct Snaps {
    ZolOmxList<ZolQelAnnotPositionLeaderInfos> infos;
    ZolList<ZolMathVector2D> vectors;
    bool isForced = false;

    void Add(const ZolBaseUnknown_var& element, int leader, int mode, int point,
             const ZolMathVector2D& vector);
  };

  HRESULT PositionLeader(const ZolQelAssocInfosLeader& infos);
  /** S_FALSE when the point must not move. */
  HRESULT SnapLeaderPoint(LeaderMove& move, const ZolQelAssocInfosLeader& infos, Snaps& snaps) const;
  /** The free end stays, and the start slides to where the leader stands across the element. Answers the line on which it
   * then lies, if there is one. */
  static std::optional<ZolMathLine2D> SlideStartAcross(LeaderMove& move);
  static HRESULT TurnAtRightAngle(LeaderMove& move, const Candidates& candidates,
                                  const ZolMathVector2D& horizontal);
  static void CollectCandidates(const LeaderMove& move, Candidates& candidates);
  static void AddSnaps(const LeaderMove& move, const Candidates& candidates,
                       const ZolQelSnapToolbox::SnapOnOrientationInfo& found, Snaps& snaps);
  void PutLeaderPointOnGrid(LeaderMove& move, const Snaps& snaps) const;
  static HRESULT WriteLeaderPoint(const LeaderMove& move);
  /** Moves a break to where the leader can turn at a right angle; S_FALSE when there is no such place. */
  static HRESULT ForceLeaderPointOnPrivilegedDirections(const ZolIDrwLeader_var& leader, int number,
                                                        const ZolMathLine2D* line,
                                                        const ZolMathVector2D& horizontal,
                                                        ZolMathPoint2D& point);

  HRESULT PositionAnnotWithLeaders(const ZolQelAssocInfosAnnotWithLeaders& infos);
  HRESULT ReadMove(const ZolQelAssocInfosAnnotWithLeaders& infos, AnnotationMove& move) const;
  HRESULT UpdateLeaderDefaults(const AnnotationMove& move);
  /** Where a leader comes to the annotation; none when it is not to snap. */
  static std::optional<Candidates::Entry> GetLastSegment(const AnnotationMove& move, int number);
  /** On which the leader of the first candidate has to stay. */
  static void HoldLines(AnnotationMove& move, const ZolQelAssocInfosAnnotWithLeaders& infos,
                        Candidates& candidates, Snaps& snaps);
  void SnapLeaders(AnnotationMove& move, const ZolQelAssocInfosAnnotWithLeaders& infos, Snaps& snaps) const;
  void PutAnnotationOnGrid(AnnotationMove& move, const Snaps& snaps) const;
  static void KeepLeaderDirections(const AnnotationMove& move);
  void SlideLeader(const AnnotationMove& move, const Snaps& snaps) const;

  /** S_OK when the point snapped; it then appends an entry for each candidate. */
  HRESULT SnapOnPrivilegedDirections(ZolQelSnapToolbox::SnapSetting setting, Candidates& candidates,
                                     const ZolMathVector2D* horizontal, const IDMCurve2D_var& curve,
                                     const ZolI2DGeometricOperators_var& operators, bool isFixed,
                                     ZolMathPoint2D& point,
                                     ZolQelSnapToolbox::SnapOnOrientationInfo& found) const;
  /** Whether all snapped directions agree, so that the point can still move along them. The index, from 1, is that of the
   * last snapped one, or -1. */
  static bool CanMove(const Snaps& snaps, int& index);
  /** The last snapped direction along which the point can still move, or null. */
  static const ZolMathVector2D* FindFreeDirection(const Snaps& snaps);
  /** The direction across an element. */
  static std::optional<ZolMathVector2D> GetPerpendicular(const ZolBaseUnknown_var& element,
                                                         ZolMathPoint2D point, ZolAssProjectingMode mode);
  /** The direction across what a link refers to. */
  static std::optional<ZolMathVector2D> GetRefVector(const ZolIDrwAssociativePosition_var& link,
                                                     ZolMathPoint2D point);
  /** The same for a leader, or while it has no link for the element under the cursor. */
  static std::optional<ZolMathVector2D> GetRefVector(const ZolIDrwLeader_var& leader,
                                                     const ZolBaseUnknown_var& object,
                                                     ZolAssProjectingMode mode, ZolMathPoint2D point);
  /** What is horizontal for an annotation, or for the one that carries the leader. */
  ZolMathVector2D RetrieveHDirection(const ZolBaseUnknown_var& element) const;
  ZolQelSnapToolbox::SnapSetting GetSnapSetting() const;
  /** A snap found when Shift was pressed or released holds until the next change. */
  void DecideForcedSnap(bool isShiftHeld, Snaps& snaps);

  ZolVar<ZolPathElement> _path;
  ZolBaseUnknown_var _infos;
  ZolVar<ZolQelAnnotPositionResult> _result;

  /** How the text was before its first hot point. */
  struct TextDefaults {
    int anchor = 1;
    int orientationReference = 0;
    double angle = 0;
  };
  std::unique_ptr<TextDefaults> _textDefaults;

  /** How the annotation and its first leader were at the first run. */
  struct LeaderDefaults {
    int usedLocation = 0, chosenLocation = 0;
    double value = 0;  // how far the leader had slid from that location
    double angle = 0;
  };
  std::optional<LeaderDefaults> _leaderDefaults;

  /** A modifier key between two runs. */
  struct Key {
    bool isHeld = false;
    bool isSettled = false;  // a run has answered to the last change

    void Update(bool held)
    {
      if (held != isHeld) isSettled = false;
      isHeld = held;
    }
  };
  Key _shift, _control;
};

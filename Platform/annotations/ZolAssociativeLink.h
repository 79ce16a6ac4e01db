#pragma once
#include <optional>

#include "ZolAssModes.h"
#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath2D.h"

/** What follows elements: an annotation with its position and angle, a leader with its free end, an arrow with both
 * ends. End 0 is the position or the first point, end 1 the last point of an arrow. */
class ZolFollower {
public:
  virtual ~ZolFollower() = default;
  virtual bool CanFollow(ZolBaseUnknown* element) { return true; }
  virtual ZolMathPoint2D GetFollowingPoint(int end) = 0;
  virtual void Follow(int end, const ZolMathPoint2D& point) = 0;
  /** Ends of leaders lie on the curves and points at which they point. */
  virtual bool LiesOnCurves() const = 0;
  /** The direction that an orientation keeps, in the view, in radians. */
  virtual double GetFollowingAngle() = 0;
  virtual bool HasDirection() { return true; }
  virtual void FollowAngle(double angle) = 0;
  /** In a ditto: it hangs on an element there, and no longer stands where it does in the detail. */
  virtual void KeepPlace() {}
  /** Away from the curve on which it stands; null for what may stand on either side. */
  virtual ZolMathVector2D GetWayOut() { return {}; }
  /** To the other side, without turning its texts. */
  virtual void TurnOver() {}
  /** From where that direction leads to the following point when it lies there. */
  virtual ZolMathPoint2D GetPivot(const ZolMathPoint2D& point) { return point; }
  /** Of what the pivot belongs to. */
  virtual ZolMathPoint2D GetMiddle() { return GetFollowingPoint(0); }
};

/** A place on one of the lines that an annotation consists of, as a dimension does. */
struct ZolPlaceOnLine {
  int line = 0;             // 0: none
  ZolNumber parameter = 0;  // from 0 at the start of the line to 1 at its end; it may lie beyond
  bool operator==(const ZolPlaceOnLine&) const = default;
};

/** A link by which its father, a follower, keeps to an element. It goes when the element is deleted. */
class ZolAssociativeLink : public ZolFeatureObject {
  ZOL_CLASS(ZolAssociativeLink);

public:
  HRESULT GetElement(ZolBaseUnknown_var& element) { return element = _element.Get(), S_OK; }
  ZolBaseUnknown_var GetElement() const { return _element.Get(); }
  ZolAssProjectingMode GetProjectingMode() const { return _mode; }
  HRESULT SetProjectingMode(ZolAssProjectingMode mode) { return Assign(_mode, mode), S_OK; }
  /** In a ditto what the link of the detail moves follows that one. */
  HRESULT DoUpdate() override { return GetOriginal() ? S_OK : Update(); }
  virtual HRESULT Update() = 0;
  /** Keeps how it now stands to the element from here on. */
  virtual void Record() = 0;

  void OnRestored() override;
  void OnTargetDeleted(ZolFeatureObject* target) override;
  void OnTargetUpdated() override;
  void LetGo(ZolFeatureObject* target) override { OnTargetDeleted(target); }

protected:
  ZolAssociativeLink(const ZolString& typeName, ZolBaseUnknown* element, ZolAssProjectingMode mode);
  ZolAssociativeLink(const ZolAssociativeLink&) = default;
  void OnPlaced() override;
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;
  ZolFollower* GetFollower() const;
  /** Writes one of the references, with the link between the features that belongs to it. */
  void Refer(ZolBaseUnknown_WR& reference, ZolBaseUnknown* element);

  ZolBaseUnknown_WR _element;

private:
  ZolAssProjectingMode _mode;
};

/** Ties a point to an element: to a place along a curve or a line of a dimension, else to the nearest hot point. */
class ZolAssociativePosition : public ZolAssociativeLink {
  ZOL_CLASS(ZolAssociativePosition);

public:
  ZolAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second, ZolAssProjectingMode mode,
                         int end = 0);

  HRESULT GetReferences(ZolBaseUnknown_var& first, ZolBaseUnknown_var& second);
  HRESULT SetSecondReference(ZolBaseUnknown* element);
  HRESULT SetElement(ZolBaseUnknown* element, const ZolMathPoint2D& point);
  HRESULT GetLinkMode(int& mode) { return mode = _linkMode, S_OK; }
  HRESULT SetLinkMode(int mode);
  HRESULT SetPositioningBehavior(ZolAssPositioningBehavior behavior)
  {
    return Assign(_behavior, behavior), S_OK;
  }
  ZolAssPositioningBehavior GetPositioningBehavior() const { return _behavior; }
  HRESULT SetPosition(const ZolMathPoint2D& point, int mode = 0);
  HRESULT Update() override;
  int GetEnd() const { return _end; }
  void Record() override;
  /** Where the point now stands to the element; false when the element gives no place. */
  bool Record(const ZolMathPoint2D& point);

  void OnTargetDeleted(ZolFeatureObject* target) override;

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolAssociativePosition(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  /** Where the point stands to the element. */
  struct Place {
    ZolPlaceOnLine onLine;
    int hotPoint = 0;         // from 1; 0: along a curve
    ZolNumber parameter = 0;  // from 0 at the start of the curve to 1 at its end
    ZolMathVector2D offset;
    bool operator==(const Place&) const = default;
  };
  // The place of a point, in this order; false when the element has nothing of the kind.
  bool FindOnLine(const ZolMathPoint2D& point, Place& place) const;
  bool FindOnCurve(const ZolMathPoint2D& point, Place& place) const;
  bool FindAtHotPoint(const ZolMathPoint2D& point, Place& place) const;
  /** Ends of leaders lie on the element itself. */
  bool LiesOnElement() const { return GetFollower() && GetFollower()->LiesOnCurves(); }
  /** Where the point belongs now; false when the element gives no place. */
  bool Locate(ZolMathPoint2D& place) const;
  /** From the coordinates of the follower to those in which its element lies. */
  ZolMathTransformation2D GetPlacementInView() const;

  ZolBaseUnknown_WR _second;
  Place _place;
  int _end;
  int _linkMode = 1;
  ZolAssPositioningBehavior _behavior = ZolAssStandard;
};

/** Ties a direction to that of an element. The end of a leader that lies on the element slides along it. */
class ZolAssociativeOrientation : public ZolAssociativeLink {
  ZOL_CLASS(ZolAssociativeOrientation);

public:
  ZolAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode);

  HRESULT Update() override;
  HRESULT GetDirections(ZolListPtrZolMathPoint2D& points, ZolListPtrZolMathDirection2D& directions);
  int GetState();
  void Record() override;

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolAssociativeOrientation(*this); }

private:
  bool GetElementAngle(double& angle) const;
  /** By how much the follower has to turn back; nothing when the element has no direction. */
  std::optional<double> GetDeviation() const;
  /** Of the curve on which it stands: 1 left, -1 right; 0 without a curve, or for what may stand on either side. */
  int FindSide() const;
  /** Where the element is nearest to a point; nothing when it consists of no lines. */
  std::optional<ZolMathLine2D> FindTangent(const ZolMathPoint2D& point) const;
  /** Where a segment from the pivot stands to the element as before. */
  std::optional<ZolMathPoint2D> FindMeeting(const ZolMathPoint2D& pivot) const;
  /** The place of the element, between its ends, that is nearest to a point. */
  ZolMathPoint2D KeepOnElement(const ZolMathPoint2D& point) const;
  /** Where the end of a leader slides to, so that it stands to the element as before: as far as the element goes. */
  std::optional<ZolMathPoint2D> FindEnd() const;

  ZolNumber _turn = 0;  // against the direction of the element
  int _line = 0;        // of a dimension
  bool _liesOnElement = false;
  int _side = 0;
};

/** The direction of an element at a point, in radians; false when it has none. */
bool ZolGetElementAngle(ZolBaseUnknown* element, const ZolMathPoint2D& at, ZolAssProjectingMode mode,
                        double& angle);

/** From the coordinates in which an element lies to those of its view: those of a detail for the texts of a ditto. */
ZolMathTransformation2D ZolGetPlacementInView(const ZolFeatureObject& element);

/** The element now lies elsewhere: whatever hangs on it follows. */
void ZolMoveFollowers(const ZolFeatureObject& element);

/** Each goes its own way alone, and hangs on the others in its new place as in the old one. */
void ZolTransformTogether(const std::vector<ZolFeatureObject*>& elements,
                          const ZolMathTransformation2D& similarity);

/** Whether the position of an annotation hangs on the reference, directly or over further annotations. */
int IsLinkedWithAssocElt(ZolBaseUnknown* reference, ZolBaseUnknown* annotation, int = 0);

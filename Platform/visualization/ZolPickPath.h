#pragma once
#include "ZolPathElement.h"
#include "ZolRep.h"
#include "ZolViewpoint.h"

ZOL_FORWARD(ZolIPickDetail);

/** Reps from a viewpoint down to a leaf; it keeps them alive. */
class ZolRepPath {
public:
  explicit ZolRepPath(ZolViewpoint* viewpoint = nullptr) : _viewpoint(viewpoint) {}
  ZolRepPath* Clone() const { return new ZolRepPath(*this); }

  ZolViewpoint* GetViewpoint() const { return _viewpoint; }
  void AddChildRep(ZolRep* rep) { _reps.push_back(rep); }
  void Empty() { _reps.clear(); }
  int Size() const { return static_cast<int>(_reps.size()); }

  /** Before the top, or behind the leaf. */
  void InitToTopRep() { _position = -1; }
  void InitToLeafRep() { _position = Size(); }
  /** Steps and answers the rep there; null at the end. */
  ZolRep* NextChildRep();
  ZolRep* NextFatherRep();

  const std::vector<ZolVar<ZolRep>>& GetReps() const { return _reps; }

private:
  ZolVar<ZolViewpoint> _viewpoint;
  std::vector<ZolVar<ZolRep>> _reps;
  int _position = -1;
};

/** What lies under the cursor: the reps down to the one that was hit, and where. */
class ZolPickPath {
public:
  explicit ZolPickPath(ZolViewpoint* viewpoint = nullptr) : _reps(viewpoint) {}

  ZolViewpoint* GetViewpoint() const { return _reps.GetViewpoint(); }
  ZolRepPath& GetRepPath() { return _reps; }
  const ZolRepPath& GetRepPath() const { return _reps; }
  /** The point of the hit rep nearest to the cursor; on the sheet in a 2D viewpoint. */
  ZolMathPoint GetIntersection() const { return _intersection; }
  void SetIntersection(const ZolMathPoint& point) { _intersection = point; }

  /** Number of the picked part of the object: that of the deepest rep which has one, else 0. */
  int GetSubElement() const;
  /** The manipulator that takes the events here: that of the deepest manipulated rep, else null. */
  ZolManipulator* GetManipulator() const;
  /** The model objects from the top down, each once. */
  std::vector<ZolBaseUnknown_var> GetObjects() const;

  /** A pick that was not made by place stands for this path. */
  void SetGivenPath(const ZolPathElement& path) { _given = ZolTake(path.Clone()); }
  const ZolPathElement* GetGivenPath() const { return _given; }

private:
  ZolRepPath _reps;
  ZolMathPoint _intersection;
  ZolVar<ZolPathElement> _given;
};

/** Stands beside the leaf of a picked path: where the pick hit the geometry, on the sheet in 2D. */
class ZolGraphicElementIntersection : public ZolBaseUnknown {
  ZOL_CLASS(ZolGraphicElementIntersection);

public:
  explicit ZolGraphicElementIntersection(const ZolMathPoint& point = {}) : _point(point) {}
  ZolMathPoint GetPoint() const { return _point; }

private:
  ZolMathPoint _point;
};

/** A picked object may tell which detail of it was picked, and where a pick through it ends. */
class ZolIPickDetail : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPickDetail);

public:
  /** A new object, which joins the path as a brother of this one, or null. */
  virtual ZolBaseUnknown* GetPickDetail(int subElement) { return nullptr; }
  /** Asked from the root down. Not null: the path ends at this object, with the answer, a new object, as its brother. */
  virtual ZolBaseUnknown* GetPickEnd(const ZolPathElement& path) { return nullptr; }
};

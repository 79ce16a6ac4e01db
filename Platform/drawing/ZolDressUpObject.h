#pragma once
#include <array>
#include <optional>

#include "ZolList.h"
#include "ZolMeasuredElement.h"
#include "ZolSketchGeometry.h"

/**
 * What center lines, threads and axis lines have in common: they stand on one or two elements of their view and follow
 * them. `Feature` is what they are besides.
 */
template <class Feature>
class ZolDressUp : public Feature {
public:
  HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements);
  HRESULT BuildPathFromView(ZolPathElement* path);
  /** Without its elements it keeps its place. */
  HRESULT DoUpdate() override;
  void OnTargetUpdated() override { this->UpdateState(); }
  /** Once it stands in its view. */
  void FollowElements();
  bool HasLostElements() const { return ZolAreAllLost(_elements); }
  /** It follows no element any more. */
  void Isolate();
  void LetGo(ZolFeatureObject* target) override;

protected:
  template <class... Arguments>
  ZolDressUp(ZolFeatureObject* first, ZolFeatureObject* second, Arguments&&... arguments);
  ZolDressUp(const ZolDressUp&) = default;
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

  bool HasTwoElements() const { return _elements.size() > 1; }
  /** The second is null when there is none, or none any more. False, with nothing changed, for elements on which it cannot
   * stand. */
  virtual bool Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second) = 0;

private:
  std::vector<ZolMeasuredElement> _elements;
};

/** Two crossing lines on a circle, ellipse or point; with a thread, "DrwThread", its circle too. */
class ZolCenterLineObject : public ZolDressUp<ZolFeatureObject> {
  ZOL_CLASS(ZolCenterLineObject);

public:
  enum ThreadKind : int { NoThread = -1, Thread = 0, Tap = 1 };
  ZolCenterLineObject(ZolFeatureObject* element, ZolFeatureObject* reference, double overrun,
                      ThreadKind thread = NoThread);
  bool IsThread() const { return _thread != NoThread; }
  ThreadKind GetThreadKind() const { return _thread; }
  const ZolMathPoint2D& GetCenter() const { return _place.center; }
  /** From where the centre is the origin and the first branch the x axis; a thread is as wide as the unit circle there. */
  ZolMathTransformation2D GetPlacement() const;
  void Transform(const ZolMathTransformation2D& similarity) override;

  HRESULT GetPoints(ZolMathPoint2D*& points, int& count);
  HRESULT GetExtensions(ZolListOfDouble& extensions);
  HRESULT SetExtensions(const ZolListOfDouble& extensions);
  HRESULT GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY, ZolListOfDouble& directionX,
                      ZolListOfDouble& directionY, ZolListOfDouble& starts, ZolListOfDouble& ends);
  HRESULT Get3DFeature(ZolISpecObject_var& feature);
  HRESULT SetOwner(const ZolString& tag) { return Assign(_owner, tag), S_OK; }
  const ZolString& GetOwnerTag() const { return _owner; }

  /** Angles from the x axis, counter-clockwise. */
  struct Arc {
    ZolMathPoint2D center;
    double radius, from, to;
  };
  std::vector<std::array<ZolMathPoint2D, 2>> GetLines() const;
  /** The line that runs around the reference point instead of straight on. */
  std::optional<Arc> GetCurvedLine() const;
  /** Three quarters of a circle: beside the element, at the depth of the thread. */
  std::optional<Arc> GetThreadCircle() const;
  /** The circle of the nominal diameter; null without a thread. */
  std::shared_ptr<const ZolPlaneCurve> GetThread() const;

protected:
  ZolCenterLineObject(const ZolCenterLineObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolCenterLineObject(*this); }
  bool Measure(const ZolMeasuredGeometry& element, const ZolMeasuredGeometry* reference) override;

private:
  struct Place {
    ZolMathPoint2D center;
    ZolMathDirection2D direction;     // of the first branch
    ZolNumber along = 0, across = 0;  // from the centre to where the overruns begin
    ZolNumber threadRadius = 0;
    ZolMathPoint2D reference;
    bool hasReference = false;
    bool operator==(const Place&) const = default;
  };
  /** From 0 to 3, counter-clockwise. */
  double GetLength(int branch) const;
  ZolMathVector2D GetDirection(int branch) const;
  ZolMathPoint2D GetEnd(int branch) const;

  Place _place;
  std::array<ZolNumber, 4> _extensions;
  ThreadKind _thread;
  ZolString _owner;
};

/** The axis between two elements of a view, or of the cylinder that one edge belongs to: a line as it is drawn. */
class ZolAxisLineObject : public ZolDressUp<ZolCurveObject> {
  ZOL_CLASS(ZolAxisLineObject);

public:
  ZolAxisLineObject(ZolFeatureObject* first, ZolFeatureObject* second, double overrun);
  void Transform(const ZolMathTransformation2D& similarity) override;

  HRESULT GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts, ZolListOfDouble& ends);
  HRESULT GetExtensions(ZolListOfDouble& start, ZolListOfDouble& far);
  HRESULT SetExtensions(const ZolListOfDouble& start, const ZolListOfDouble& far);

protected:
  ZolAxisLineObject(const ZolAxisLineObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolAxisLineObject(*this); }
  bool Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second) override;

private:
  typedef std::array<ZolMathPoint2D, 2> Ends;
  void Extend(const Ends& ends, const std::array<ZolNumber, 2>& extensions);

  Ends _ends;
  std::array<ZolNumber, 2> _extensions;
};

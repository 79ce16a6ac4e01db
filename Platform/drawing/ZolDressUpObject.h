#pragma once
#include <array>

#include "ZolList.h"
#include "ZolMeasuredElement.h"

/** Base of center lines and axis lines: features of a view that stand on one or two elements of it. */
class ZolDressUpObject : public ZolFeatureObject {
  ZOL_CLASS(ZolDressUpObject);

public:
  HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements);
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);
  /** Follows its elements. Without them, or when they do not fit any more, it keeps its place. */
  HRESULT DoUpdate() override;
  void Transform(const ZolMathTransformation2D& similarity) override;
  /** The lines as they are drawn: pairs of ends. */
  virtual std::vector<std::array<ZolMathPoint2D, 2>> GetSegments() const = 0;

protected:
  ZolDressUpObject(const ZolString& typeName, ZolFeatureObject* first, ZolFeatureObject* second);
  ZolDressUpObject(const ZolDressUpObject&) = default;
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

  /** False, with nothing changed, for elements on which it cannot stand. */
  virtual bool Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second) = 0;
  virtual void TransformLines(const ZolMathTransformation2D& similarity) = 0;

private:
  std::vector<ZolMeasuredElement> _elements;
};

/** Two crossing lines on a circle, ellipse or point; with a thread, "DrwThread", the base of its circle. */
class ZolCenterLineObject : public ZolDressUpObject {
  ZOL_CLASS(ZolCenterLineObject);

public:
  enum ThreadKind : int { NoThread = -1, Thread = 0, Tap = 1 };
  explicit ZolCenterLineObject(ZolFeatureObject* element, ZolFeatureObject* reference = nullptr,
                               ThreadKind thread = NoThread);
  bool IsThread() const { return _thread != NoThread; }
  ThreadKind GetThreadKind() const { return _thread; }

  HRESULT GetPoints(ZolMathPoint2D*& points, int& count);
  HRESULT GetExtensions(ZolListOfDouble& extensions);
  HRESULT SetExtensions(const ZolListOfDouble& extensions);
  HRESULT GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY, ZolListOfDouble& directionX,
                      ZolListOfDouble& directionY, ZolListOfDouble& starts, ZolListOfDouble& ends);
  HRESULT Get3DFeature(ZolISpecObject_var& feature);
  std::vector<std::array<ZolMathPoint2D, 2>> GetSegments() const override;

protected:
  ZolCenterLineObject(const ZolCenterLineObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolCenterLineObject(*this); }
  bool Measure(const ZolMeasuredGeometry& element, const ZolMeasuredGeometry* reference) override;
  void TransformLines(const ZolMathTransformation2D& similarity) override;

private:
  struct Place {
    ZolMathPoint2D center;
    ZolMathDirection2D direction;  // of the first branch
    double along = 0, across = 0;  // from the centre to the element
    ZolMathPoint2D reference;
    bool hasReference = false;
    bool operator==(const Place& other) const
    {
      return center == other.center && direction.GetX() == other.direction.GetX() &&
             direction.GetY() == other.direction.GetY() && along == other.along && across == other.across &&
             reference == other.reference && hasReference == other.hasReference;
    }
  };
  /** The branch from the centre to its end, 0 to 3 counterclockwise. */
  ZolMathVector2D GetBranch(int branch) const;

  Place _place;
  std::array<double, 4> _extensions{2, 2, 2, 2};
  ThreadKind _thread;
};

/** The axis between two elements of a view. */
class ZolAxisLineObject : public ZolDressUpObject {
  ZOL_CLASS(ZolAxisLineObject);

public:
  ZolAxisLineObject(ZolFeatureObject* first, ZolFeatureObject* second);

  HRESULT GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts, ZolListOfDouble& ends);
  HRESULT GetExtensions(ZolListOfDouble& start, ZolListOfDouble& far);
  HRESULT SetExtensions(const ZolListOfDouble& start, const ZolListOfDouble& far);
  std::vector<std::array<ZolMathPoint2D, 2>> GetSegments() const override;
  bool IsPossible() const { return !(_ends[0] == _ends[1]); }

protected:
  ZolAxisLineObject(const ZolAxisLineObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolAxisLineObject(*this); }
  bool Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second) override;
  void TransformLines(const ZolMathTransformation2D& similarity) override;

private:
  std::array<ZolMathPoint2D, 2> _ends;
  std::array<double, 2> _extensions{2, 2};
};

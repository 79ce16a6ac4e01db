#pragma once
// The history of a solid's faces. Each operation that has made or changed a face has left a node, its report; from node to
// first parent the way leads back to the first feature.

#include "ZolISpecObject.h"
#include "ZolList.h"
#include "ZolMath3D.h"

class ZolBody : public ZolBaseUnknown {
  ZOL_CLASS(ZolBody);

public:
  explicit ZolBody(int lowDimension = 2) : _lowDimension(lowDimension) {}
  /** A free point, or a straight wire between two. */
  explicit ZolBody(std::initializer_list<ZolMathPoint> points)
      : _lowDimension(static_cast<int>(points.size()) - 1), _points(points)
  {}
  /** Of its cells: 0 with free points, 1 with wires, 2 without either. */
  int GetLowDimension() const { return _lowDimension; }
  /** None for a body of another shape. */
  const std::vector<ZolMathPoint>& GetPoints() const { return _points; }

private:
  int _lowDimension;
  std::vector<ZolMathPoint> _points;
};

/** What a feature has made. */
class ZolBrpScope {
public:
  ZolBrpScope(const ZolISpecObject_var& feature, int lowDimension = 2)
      : _feature(feature), _body(ZolTake(new ZolBody(lowDimension)))
  {}
  /** 1: the body. Not referenced. */
  ZolBaseUnknown* GetAssociatedObject(int) const { return _body; }
  const ZolISpecObject_var& GetFeature() const { return _feature; }

private:
  ZolISpecObject_var _feature;
  ZolVar<ZolBody> _body;
};

class ZolBrpObject {
public:
  /** A report; without scope the node only leads on. */
  explicit ZolBrpObject(ZolBrpScope* scope, ZolBrpObject* parent = nullptr) : _scope(scope)
  {
    if (parent) _parents.Append(parent);
  }
  ZolBrpScope* GetScope() const { return _scope; }
  const ZolListPtrZolBrpObject* GetParents() const { return &_parents; }

private:
  ZolBrpScope* _scope;
  ZolListPtrZolBrpObject _parents;
};

class ZolMfGNServices {
public:
  /** 0: no operation has left this node. */
  static int GetReportType(const ZolBrpObject* node) { return node && node->GetScope(); }
};

class ZolMfTopoServices {
public:
  static int GetLowDimension(const ZolBody& body) { return body.GetLowDimension(); }
  /** Both answer 1 when the body has that shape. */
  static int GetMathPoint(const ZolBody* body, ZolMathPoint& point);
  static int GetMathLine(const ZolBody* body, ZolMathPoint& origin, ZolMathVector& direction,
                         ZolMathPoint& start, ZolMathPoint& end);
};

class ZolMfBRepServices {
public:
  static ZolISpecObject_var FindFeature(const ZolBrpScope& scope, int) { return scope.GetFeature(); }
};

class ZolMfProceduralServices {
public:
  /** The feature that the user knows. */
  static ZolISpecObject_var GetMasterFeature(const ZolISpecObject_var& feature, int) { return feature; }
};

#pragma once
// Polygons of the plane, and sections of solids.

#include <memory>
#include <vector>

#include "ZolList.h"
#include "ZolMath3D.h"

/** Faces and open wires over one table of vertices, which are numbered from 0. */
class ZolPolyPolygon2D {
public:
  enum Type { Unset = 0, Region = 2 };
  typedef std::vector<int> Loop;   // vertex numbers, the first one not repeated
  typedef std::vector<Loop> Face;  // the outer boundary, then the holes

  int GetType() const { return _type; }
  void SetType(int type) { _type = type; }

  int AddVertex(const ZolMathPoint2D& point);
  void AddFace(const Face& face) { _faces.push_back(face); }
  void AddWire(const Loop& wire) { _wires.push_back(wire); }

  int GetVertexCount() const { return static_cast<int>(_vertices.size()); }
  const ZolMathPoint2D& GetVertex(int number) const { return _vertices.at(number); }
  const std::vector<Face>& GetFaces() const { return _faces; }
  const std::vector<Loop>& GetWires() const { return _wires; }

private:
  int _type = Unset;
  std::vector<ZolMathPoint2D> _vertices;
  std::vector<Face> _faces;
  std::vector<Loop> _wires;
};

/** Walks through the parts of a polygon: `for (ZolPolyFaceIter2D face(polygon); !face.IsDone(); face.Next())`. */
template <class Item>
class ZolPolyIter2D {
public:
  explicit ZolPolyIter2D(const std::vector<Item>& items) : _items(&items) {}
  void Reset() { _index = 0; }
  bool IsDone() const { return _index >= _items->size(); }
  void Next() { ++_index; }
  const Item& Current() const { return _items->at(_index); }

private:
  const std::vector<Item>* _items;
  std::size_t _index = 0;
};
class ZolPolyFaceIter2D : public ZolPolyIter2D<ZolPolyPolygon2D::Face> {
public:
  explicit ZolPolyFaceIter2D(const ZolPolyPolygon2D& polygon, int = 1) : ZolPolyIter2D(polygon.GetFaces()) {}
};
class ZolPolyWireIter2D : public ZolPolyIter2D<ZolPolyPolygon2D::Loop> {
public:
  explicit ZolPolyWireIter2D(const ZolPolyPolygon2D& polygon) : ZolPolyIter2D(polygon.GetWires()) {}
};
typedef ZolPolyIter2D<ZolPolyPolygon2D::Loop> ZolPolyLoopIter2D;  // on a face
typedef ZolPolyIter2D<int> ZolPolyVertexIter2D;                   // on a loop
typedef ZolPolyIter2D<int> ZolPolyWireVertexIter2D;               // on a wire

/** One loop; null for fewer than 3 points and for points without area. */
std::unique_ptr<ZolPolyPolygon2D> ZolPolyBuildSimplePolygonOper2D(const ZolMathPoint2D* points, int count);

/** The union keeps the loops of both, overlaps included. Null for any other operation. */
std::unique_ptr<ZolPolyPolygon2D> ZolPolyPolygonBooleanOper2D(const ZolPolyPolygon2D& a,
                                                              const ZolPolyPolygon2D& b, int operation = 3,
                                                              int precision = 2);

/** The hull grown outwards by the distance, with corners rounded within the tolerance. */
std::unique_ptr<ZolPolyPolygon2D> ZolPolyOffsetOper2D(const ZolPolyPolygon2D& polygon, double distance,
                                                      double tolerance);

/** Counter-clockwise; no three vertices on one line, the first one not repeated. */
ZolListValZolMathPoint2D ZolPolyConvexHullOper2D(const ZolPolyPolygon2D& polygon);

// ---- sections

class ZolRepPath;

/** What a plane cuts out of one solid. */
struct ZolPolyVisuSectionItem {
  enum Kind { Wires = 2, Faces = 3 };

  std::shared_ptr<ZolRepPath> path;
  ZolPolyPolygon2D polygon;
  std::vector<ZolMathPoint> positions;  // of the polygon's vertices, by number
  int kind = Faces;
};
typedef std::vector<ZolPolyVisuSectionItem> ZolPolyVisuSectionResult;

/** Solids that can be cut. */
class ZolPolyBVHTree {
public:
  virtual ~ZolPolyBVHTree() = default;
  /** Appends an item for each solid that the plane cuts. */
  virtual void Cut(const ZolMathPlane& plane, double tolerance, ZolPolyVisuSectionResult& result) const = 0;
};

/** Cuts the solids of a tree with planes. */
class ZolPolyVisuPlanarSectionOper {
public:
  /** Bounds a section. The points are the corners of a convex polygon in the cutting plane. */
  class ClippingPolygon {
  public:
    class Iterator {
    public:
      virtual ~Iterator() = default;
      virtual void Reset() = 0;
      virtual bool IsDone() const = 0;
      virtual void Next() = 0;
      /** Null behind the last corner. */
      virtual const ZolMathPoint* Current() const = 0;
    };
    virtual ~ClippingPolygon() = default;
    virtual std::unique_ptr<Iterator> CreateIterator() const = 0;
  };

  explicit ZolPolyVisuPlanarSectionOper(const ZolPolyBVHTree& tree) : _tree(tree) {}
  /** Everything runs on the caller's thread. */
  void SetNbThreads(int) {}
  std::unique_ptr<ZolPolyVisuSectionResult> Run(const ZolMathPlane& plane, double tolerance,
                                                const ClippingPolygon* clipping = nullptr) const;

private:
  const ZolPolyBVHTree& _tree;
};

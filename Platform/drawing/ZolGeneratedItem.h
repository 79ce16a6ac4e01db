#pragma once
#include <array>
#include <optional>

#include "ZolSketchGeometry.h"

ZOL_FORWARD(ZolI2DPoint, ZolIDftLinkableObject);

/** What a generated item knows of the 3D object that it shows. */
class ZolGeneratedItem {
public:
  virtual ~ZolGeneratedItem() = default;

  /** The 3D object, and the cell of it that is seen here; both are held weakly. */
  void SetSource(const ZolBaseUnknown_var& linked, const ZolBaseUnknown_var& geometry);
  void SetItemType(char type) { _type = type; }
  /** A face of the part that ends in this edge; the codes are those of ZolDftBRepToolBox. */
  void AddFace(int viewing, int surface, const ZolBaseUnknown_var& face)
  {
    _faces.push_back({viewing, surface, ZolBaseUnknown_WR(face)});
  }
  void FindFaces(int viewing, int surface, ZolListValZolBaseUnknown_var& faces) const;

  HRESULT GetLinkedObject(ZolBaseUnknown_var& object);
  HRESULT GetGeneratingElement(ZolIDftLinkableObject_var& element, int);
  HRESULT GetProduct(ZolIDftLinkableObject_var& product);
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry, int, int, int);
  char GetItemType() { return _type; }

private:
  struct Face {
    int viewing, surface;
    ZolBaseUnknown_WR face;
  };
  ZolBaseUnknown_WR _linked, _geometry;
  ZolBaseUnknown_var _root;  // of a linked product, which stays linked when nobody else has it open
  std::vector<Face> _faces;
  char _type = 'c';
};

/** A projected edge. */
class ZolGeneratedCurve : public ZolCurveObject, public ZolGeneratedItem {
  ZOL_CLASS(ZolGeneratedCurve);

public:
  explicit ZolGeneratedCurve(std::unique_ptr<ZolPlaneCurve> curve)
      : ZolCurveObject(std::move(curve), "ZolDrwItemCurve")
  {}
  /** Of the cylinder or slot that the edge belongs to. */
  const std::optional<std::array<ZolMathPoint2D, 2>>& GetAxis() const { return _axis; }
  void SetAxis(const ZolMathPoint2D& from, const ZolMathPoint2D& to) { _axis = {from, to}; }
  void Transform(const ZolMathTransformation2D& similarity) override;

  // Unlike drawn curves it has no points of its own.
  ZolBaseUnknown* GetStartPoint() { return nullptr; }
  ZolBaseUnknown* GetEndPoint() { return nullptr; }
  HRESULT SetStartPoint(ZolI2DPoint*) { return E_FAIL; }
  HRESULT SetEndPoint(ZolI2DPoint*) { return E_FAIL; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolGeneratedCurve(*this); }

private:
  std::optional<std::array<ZolMathPoint2D, 2>> _axis;
};

/** A projected vertex. */
class ZolGeneratedPoint : public ZolPointObject, public ZolGeneratedItem {
  ZOL_CLASS(ZolGeneratedPoint);

public:
  explicit ZolGeneratedPoint(const ZolMathPoint2D& place) : ZolPointObject(place, "ZolEarlyGenPoint") {}

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolGeneratedPoint(*this); }
};

/** Ties annotations to a 3D object through the items that show it. The items are linked. */
class ZolConnectorObject : public ZolFeatureObject {
  ZOL_CLASS(ZolConnectorObject);

public:
  explicit ZolConnectorObject(const ZolBaseUnknown_var& geometry)
      : ZolFeatureObject("DrwConnector"), _geometry(geometry)
  {}
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry);

protected:
  ZolConnectorObject(const ZolConnectorObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolConnectorObject(*this); }

private:
  ZolBaseUnknown_WR _geometry;
};

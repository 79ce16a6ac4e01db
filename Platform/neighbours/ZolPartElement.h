#pragma once
#include <initializer_list>
#include <string>

#include "ZolFeatureObject.h"
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolPolyhedron.h"

class ZolBody;
class ZolSurface;
ZOL_FORWARD(ZolIRSur);

/**
 * A 3D part or something in it: a set, a body, a point, a curve, a surface, a cell of a solid. What it is to a command
 * follows from the interfaces that it is made with; the commands test them in fixed orders of preference.
 */
class ZolPartElement : public ZolFeatureObject {
  ZOL_CLASS(ZolPartElement);

public:
  /** The interfaces by name. The type name is the kind that a surface answers to, such as "ZolFilletSurface". */
  ZolPartElement(const ZolString& typeName, std::initializer_list<const char*> interfaces,
                 const ZolMathPoint& place = ZolMathPoint());

  template <class Interface>
  bool Offers() const
  {
    return OffersByName(Interface::ClassName());
  }
  void SetSimplerSurface(ZolPartElement* surface);
  /** Of a face. */
  void SetSurface(ZolPartElement* surface);
  void SetPlace(const ZolMathPoint& place) { Assign(_place, place); }
  /** Of a plane, which passes through its place. */
  void SetNormal(const ZolMathVector& normal) { Assign(_normal, normal); }
  /** Of a line, which begins at its place. */
  void SetDirection(const ZolMathVector& direction) { Assign(_direction, direction); }
  /** Of a line that is measured: 10 for a straight one. */
  void SetMeasuredKind(int kind) { Assign(_measuredKind, kind); }
  /** Of a capture its reference, of a section its plane. */
  void SetStandsFor(ZolPartElement* element);
  /** What is seen of it in space. */
  void SetBody(const ZolPolyhedron& body) { Assign(_body, std::make_shared<const ZolPolyhedron>(body)); }
  /** Null for what only groups others. */
  const ZolPolyhedron* GetBody() const { return _body.get(); }
  /** Of itself and of all in it that has none. */
  void SetMaterial(const ZolBaseUnknown_var& material) { Assign(_material, material); }
  const ZolBaseUnknown_var& GetMaterial() const { return _material; }
  /** Of a face: where its history begins. The node must live as long as the face is asked. */
  void SetHistory(ZolBrpObject* node) { _history = node; }
  /** Of an edge the two faces beside it, of a vertex those around it. They are not kept alive. */
  void SetFaces(const ZolListValZolBaseUnknown_WR& faces) { _faces = faces; }
  /** 1 when only the picture of the part is loaded, 2 and 3 for more. */
  HRESULT GetLoadMode(int& mode);
  HRESULT ChangeLoadMode(int mode);

  HRESULT GetCoordinates(ZolMathPoint& point);
  HRESULT GetPosition(ZolMathPoint& point) { return GetCoordinates(point); }
  HRESULT GetPointAndNormal(ZolMathPoint& point, ZolMathVector& normal);
  HRESULT GetDirection(ZolMathVector& direction);
  HRESULT GetMeasuredKind(int& kind);
  /** The point or line itself; null for other features, which are never computed. */
  ZolBody* GetResult();
  HRESULT GetReference(ZolBaseUnknown_var& reference);
  HRESULT GetPlaneElement(ZolBaseUnknown_var& plane) { return GetReference(plane); }
  ZolBaseUnknown* GetGeometry();
  ZolSurface* GetEquivalentSurface();
  /** Its father. */
  ZolISpecObject* GetFeature();
  /** Itself, or the first cell below it. */
  HRESULT GetBRepAccess(ZolIBRepAccess*& cell);
  HRESULT GetNodes(ZolListPtrZolBrpObject& nodes);
  ZolIRSur_var GetAdjacentFace(int side);
  HRESULT GetFaces(ZolListPtrZolIBRepAccess& faces);

  // ---- as a part
  ZolBaseUnknown* GetRootContainer(const ZolString& type);
  HRESULT ListAxisSystems(ZolListValZolIMf3DAxisSystem_var& axisSystems);

  void OnTargetDeleted(ZolFeatureObject* target) override;

protected:
  ZolPartElement(const ZolPartElement&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolPartElement(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  bool OffersByName(const char* interface) const;

  std::vector<std::string> _interfaces;
  ZolMathPoint _place;
  int _loadMode = 3;
  ZolMathVector _normal{0, 0, 1}, _direction{1, 0, 0};
  int _measuredKind = 10;
  std::shared_ptr<const ZolPolyhedron> _body;
  ZolBaseUnknown_var _material;
  ZolFeatureObject* _simplerSurface = nullptr;
  ZolFeatureObject* _surface = nullptr;
  ZolFeatureObject* _standsFor = nullptr;
  ZolBrpObject* _history = nullptr;
  ZolListValZolBaseUnknown_WR _faces;
};

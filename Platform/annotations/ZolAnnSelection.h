#pragma once
#include <optional>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolIDrawItem.h"
#include "ZolMath2D.h"

/** How an element was picked: code 2 in a drawing. */
class ZolAnnInfo {
public:
  explicit ZolAnnInfo(int code = 0, int detail = 0) : _code(code), _detail(detail) {}
  int GetCode() const { return _code; }
  int GetDetail() const { return _detail; }

private:
  int _code, _detail;
};

class ZolAnnConfiguration {
public:
  enum Configuration : int { AnnBSFConfig = 0 };
};

/** The shape of an element in the plane of its view. */
class ZolAnn2DGeometry {
public:
  enum Type : int { None = 0, Point = 1, Line = 2, Circle = 3, OtherCurve = 4 };

  explicit ZolAnn2DGeometry(const ZolBaseUnknown_var& element) : _element(element) {}
  int GetGeometryType() const;
  // E_FAIL for a shape of another type.
  HRESULT GetPoint(ZolMathPoint2D& point) const;
  HRESULT GetLine(ZolMathPoint2D& start, ZolMathPoint2D& end) const;
  HRESULT GetCircle(ZolMathPoint2D& center, double& radius) const;

private:
  ZolBaseUnknown_var _element;
};

/** Something that can be annotated or measured. */
class ZolAnnAnnotable {
public:
  virtual ~ZolAnnAnnotable() = default;
  /** Not to be deleted. */
  virtual ZolAnn2DGeometry* Get2DGeometry() = 0;
  int Get2DType() { return Get2DGeometry()->GetGeometryType(); }
  virtual HRESULT GetGeometry(ZolBaseUnknown_var& geometry) const = 0;
  /** Where its geometry comes from. */
  enum Origin : int { Drawn = 0, OfPart = 1, Unknown = 3 };
  virtual Origin GetType() = 0;
};

/** An element picked in a view, as the annotation modeler takes it. Whoever receives one deletes it. */
class ZolAnnSelection : public ZolAnnAnnotable {
public:
  /** The point, in view coordinates, may be missing. */
  ZolAnnSelection(const ZolBaseUnknown_var& view, const ZolBaseUnknown_var& element,
                  const ZolMathPoint2D* point, ZolAnnInfo info, ZolAnnConfiguration::Configuration)
      : _view(view),
        _element(element),
        _geometry(element),
        _point(point ? *point : ZolMathPoint2D()),
        _info(info)
  {}
  /** Of the same class. */
  virtual ZolAnnSelection* Duplicate() const { return new ZolAnnSelection(*this); }

  const ZolBaseUnknown_var& GetView() const { return _view; }
  const ZolBaseUnknown_var& GetElement() const { return _element; }
  /** The element when it is a generated one, else null; not referenced. */
  ZolBaseUnknown* GetDrawItem() const { return ZolIDrawItem_var(_element) ? _element.GetObject() : nullptr; }
  const ZolMathPoint2D& GetSelectionPoint() const { return _point; }
  /** Fails for an element without a shape in the plane. */
  HRESULT FormatData() { return Get2DType() == ZolAnn2DGeometry::None ? E_FAIL : S_OK; }
  ZolAnn2DGeometry* Get2DGeometry() override { return &_geometry; }
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry) const override
  {
    geometry = _element;
    return _element ? S_OK : E_FAIL;
  }
  Origin GetType() override { return GetDrawItem() ? OfPart : Get2DType() ? Drawn : Unknown; }

  /**
   * The points of the element at which the extension line of a dimension on this and so many selections could begin; none
   * when there is no choice. With a direction of that line also those at which it touches the element.
   */
  std::vector<ZolMathPoint2D> GetListOfAnchorPoint(int dimensionType, int selections,
                                                   const ZolMathVector2D* direction) const;
  /** Which of several possible places on the element is meant. */
  void SetAmbiguityPoint(const ZolMathPoint2D& point) { _ambiguityPoint = point; }
  const std::optional<ZolMathPoint2D>& GetAmbiguityPoint() const { return _ambiguityPoint; }
  void SetInfo(int code, int detail = 0) { _info = ZolAnnInfo(code, detail); }
  const ZolAnnInfo& GetInfo() const { return _info; }

private:
  ZolBaseUnknown_var _view, _element;
  ZolAnn2DGeometry _geometry;
  ZolMathPoint2D _point;
  std::optional<ZolMathPoint2D> _ambiguityPoint;
  ZolAnnInfo _info;
};

/** The same for an element that may lie in space. */
class ZolAnn3D2DSelection : public ZolAnnSelection {
public:
  using ZolAnnSelection::ZolAnnSelection;
  ZolAnn3D2DSelection* Duplicate() const override { return new ZolAnn3D2DSelection(*this); }
  /** The same for a measuring mode: what lies in space is seen as the view shows it. */
  HRESULT FormatReliantData(int) { return FormatData(); }
};

/** A direction that the user has chosen: an angle in degrees, against the selected element when there is one. */
class ZolAnnDirection {
public:
  ZolAnnDirection(const ZolAnnSelection* reference, double angle, int associative)
      : _reference(reference ? reference->GetElement() : nullptr), _angle(angle), _isAssociative(associative)
  {}
  const ZolBaseUnknown_var& GetReference() const { return _reference; }
  double GetAngle() const { return _angle; }
  void SetAngle(double angle) { _angle = angle; }
  /** Whether it follows the element. */
  bool IsAssociative() const { return _isAssociative; }

private:
  ZolBaseUnknown_var _reference;
  double _angle;
  bool _isAssociative;
};

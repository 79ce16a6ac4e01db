#pragma once
#include <optional>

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

/** Something that can be annotated or measured. */
class ZolAnnAnnotable {
public:
  virtual ~ZolAnnAnnotable() = default;
};

/** An element picked in a view, as the annotation modeler takes it. Whoever receives one deletes it. */
class ZolAnnSelection : public ZolAnnAnnotable {
public:
  /** The point, in view coordinates, may be missing. */
  ZolAnnSelection(const ZolBaseUnknown_var& view, const ZolBaseUnknown_var& element,
                  const ZolMathPoint2D* point, ZolAnnInfo info, ZolAnnConfiguration::Configuration)
      : _view(view), _element(element), _point(point ? *point : ZolMathPoint2D()), _info(info)
  {}
  /** Of the same class. */
  virtual ZolAnnSelection* Duplicate() const { return new ZolAnnSelection(*this); }

  const ZolBaseUnknown_var& GetView() const { return _view; }
  const ZolBaseUnknown_var& GetElement() const { return _element; }
  /** The element when it is a generated one, else null; not referenced. */
  ZolBaseUnknown* GetDrawItem() const { return ZolIDrawItem_var(_element) ? _element.GetObject() : nullptr; }
  const ZolMathPoint2D& GetSelectionPoint() const { return _point; }

  /** Which of several possible places on the element is meant. */
  void SetAmbiguityPoint(const ZolMathPoint2D& point) { _ambiguityPoint = point; }
  const std::optional<ZolMathPoint2D>& GetAmbiguityPoint() const { return _ambiguityPoint; }
  void SetInfo(int code, int detail = 0) { _info = ZolAnnInfo(code, detail); }
  const ZolAnnInfo& GetInfo() const { return _info; }

private:
  ZolBaseUnknown_var _view, _element;
  ZolMathPoint2D _point;
  std::optional<ZolMathPoint2D> _ambiguityPoint;
  ZolAnnInfo _info;
};

/** The same for an element that may lie in space. */
class ZolAnn3D2DSelection : public ZolAnnSelection {
public:
  using ZolAnnSelection::ZolAnnSelection;
  ZolAnn3D2DSelection* Duplicate() const override { return new ZolAnn3D2DSelection(*this); }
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

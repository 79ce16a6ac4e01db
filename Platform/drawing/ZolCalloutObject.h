#pragma once
#include <array>

#include "ZolSketchObject.h"

class ZolSketchCurve;
class ZolTextObject;

/** The geometry of a callout: a line, or the circle around a detail. */
class ZolCalloutProfile : public ZolSketchObject {
  ZOL_CLASS(ZolCalloutProfile);

public:
  ZolCalloutProfile() : ZolSketchObject("DrwCalloutProfile") {}
  bool IsSection() const;
  bool IsProjection() const;
  bool IsDetail() const;

  HRESULT GetPoints(int& count, ZolMathPoint*& points, int& mode, ZolMathVector& direction, bool flag);
  HRESULT GetEndPoints(ZolMathPoint points[2], ZolMathVector& direction);
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry);

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolCalloutProfile(*this); }
};

/**
 * A callout: a line or circle in one view that shows what another view shows. One looks across the line, to the left of the
 * way from its first end to the last. Its texts are children, which stand at its ends unless the user has placed them.
 */
class ZolCalloutObject : public ZolFeatureObject {
  ZOL_CLASS(ZolCalloutObject);

public:
  enum Kind : int { Section = 0, Projection = 1, Detail = 2, PlainLine = 3, Break = 4 };
  typedef std::vector<ZolMathPoint2D> Points;

  /** The specification is the view that it produces, or any object that offers what the library asks of one. */
  ZolCalloutObject(Kind kind, const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                   const ZolBaseUnknown_var& specification);
  /** The callout that produces a view; null without one. */
  static ZolCalloutObject* FindProducer(const ZolFeatureObject& view);

  Kind GetKind() const { return _kind; }
  bool IsDetail() const { return _kind == Detail; }
  bool IsBreak() const { return _kind == Break; }
  /** Only generated views have such callouts. */
  bool IsInGeneratedView() const;
  const ZolMathPoint2D& GetEndPoint(int rank) const { return rank ? _points.back() : _points.front(); }
  /** The ends, and between them the corners of a section in steps; of a circle its centre and a point on it. */
  const Points& GetPoints() const { return _points; }
  /** Refused when neighbours would coincide. */
  HRESULT SetPoints(const Points& points);
  /** Its line or circle; null when that was deleted. */
  ZolSketchCurve* GetCurve() const;

  /** Points at an end of the line, as one looks at the view. */
  struct Arrow {
    ZolMathPoint2D tail, tip;
  };
  /** At both ends of a section or projection. */
  std::array<Arrow, 2> GetArrows() const;
  /** Where the letters belong: beside the ends. */
  std::array<ZolMathPoint2D, 2> GetTextPlaces() const;
  /** What measures a millimetre on the sheet. */
  double GetMillimetre() const;

  HRESULT GetSpecification(ZolBaseUnknown_var& specification);
  HRESULT GetEndPoint(int rank, ZolMathPoint2D& point);
  HRESULT SetEndPoint(int rank, const ZolMathPoint2D& point);
  /** Of its arrows. */
  HRESULT GetLength(double& length);
  HRESULT SetLength(double length);
  HRESULT GetKind(int& kind);
  HRESULT GetTextFree(unsigned char& free);
  HRESULT SetTextFree(unsigned char free);
  HRESULT GetProfile(ZolBaseUnknown_var& profile);
  HRESULT GetDetail(ZolBaseUnknown_var& detail) { return GetProfile(detail); }
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);
  void Transform(const ZolMathTransformation2D& similarity) override;
  void AdaptToSheet(double ratio, double turn) override;
  void ScaleSizes(double ratio) override { Assign(_size, _size * ratio); }

protected:
  ZolCalloutObject(const ZolCalloutObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolCalloutObject(*this); }
  void OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target) override;

private:
  std::unique_ptr<ZolPlaneCurve> MakeCurve() const;
  /** Free ones, and those of generated views, which are ordinary texts, go as far as their places have gone. */
  void MoveTexts(const std::array<ZolMathPoint2D, 2>& formerPlaces);

  const Kind _kind;
  Points _points;
  ZolNumber _length = 10;
  ZolNumber _size = 1;  // of what it measures in millimetres
  ZolBaseUnknown_WR _specification;
  bool _isTextFree = false;
};

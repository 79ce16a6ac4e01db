#pragma once
#include "ZolSketchObject.h"

class ZolSketchCurve;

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

/** A callout: a line or circle in one view that shows what another view shows. Its texts are children. */
class ZolCalloutObject : public ZolFeatureObject {
  ZOL_CLASS(ZolCalloutObject);

public:
  enum Kind : int { Section = 0, Projection = 1, Detail = 2, PlainLine = 3, Break = 4 };

  ZolCalloutObject(Kind kind, const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                   const ZolBaseUnknown_var& specification);
  Kind GetKind() const { return _kind; }
  bool IsDetail() const { return _kind == Detail; }
  bool IsBreak() const { return _kind == Break; }
  /** Only generated views have such callouts. */
  bool IsInGeneratedView() const;
  const ZolMathPoint2D& GetEndPoint(int rank) const { return _ends[rank]; }
  /** Its line or circle; null when that was deleted. */
  ZolSketchCurve* GetCurve() const;

  HRESULT GetSpecification(ZolBaseUnknown_var& specification);
  HRESULT GetEndPoint(int rank, ZolMathPoint2D& point);
  HRESULT SetEndPoint(int rank, const ZolMathPoint2D& point);
  HRESULT GetLength(double& length);
  /** The first end stays. */
  HRESULT SetLength(double length);
  HRESULT GetKind(int& kind);
  HRESULT GetTextFree(unsigned char& free);
  HRESULT SetTextFree(unsigned char free);
  HRESULT GetProfile(ZolBaseUnknown_var& profile);
  HRESULT GetDetail(ZolBaseUnknown_var& detail) { return GetProfile(detail); }
  HRESULT GetView(ZolIView_var& view);
  HRESULT BuildPathFromView(ZolPathElement* path);
  void Transform(const ZolMathTransformation2D& similarity) override;

protected:
  ZolCalloutObject(const ZolCalloutObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolCalloutObject(*this); }

private:
  std::unique_ptr<ZolPlaneCurve> MakeCurve() const;

  const Kind _kind;
  ZolMathPoint2D _ends[2];
  ZolBaseUnknown_WR _specification;
  bool _isTextFree = false;
};

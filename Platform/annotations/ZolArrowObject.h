#pragma once
#include "ZolLeaderObject.h"

/** A free arrow: a leader that nothing carries. It keeps all its points, from end 1 to end 2, and both ends may follow
 * elements. */
class ZolArrowObject : public ZolLeaderObject {
  ZOL_CLASS(ZolArrowObject);

public:
  ZolArrowObject(const ZolMathPoint2D& first, const ZolMathPoint2D& last, int symbol1, int symbol2);

  bool IsCarried() const override { return false; }
  HRESULT SetPoint(int i, double x, double y) override;
  /** Both ends stay. */
  HRESULT RemovePoint(int i) override;
  HRESULT GetEndPoint(int end, ZolMathPoint2D& point);
  HRESULT SetEndPoint(int end, const ZolMathPoint2D& point);
  HRESULT GetEnds(double& x1, double& y1, double& x2, double& y2);
  HRESULT SetEnd1(double x, double y, int) { return SetEndPoint(1, {x, y}); }
  HRESULT SetEnd2(double x, double y, int) { return SetEndPoint(2, {x, y}); }

  HRESULT AttachEnd(ZolBaseUnknown* element, const ZolMathPoint2D& point, int atStart);
  HRESULT GetEndElement(int atStart, ZolBaseUnknown_var& element);
  HRESULT GetExtremity(int atStart, ZolBaseUnknown_var& extremity);
  using ZolLeaderObject::SetSymbol;
  HRESULT SetSymbol(int code, int atStart);
  int GetEndSymbol() const { return _endSymbol; }

  // ---- ZolIDrwAnnotationEditor: it has symbols, and no leaders
  unsigned char IsAddLeaderAllowed(ZolBaseUnknown*, int) override { return 0; }
  unsigned char IsRemoveLeaderAllowed(ZolIDrwLeader*) override { return 0; }
  HRESULT GetAllowedAnchorSymbols(ZolIDrwLeader*, ZolRawCollint&) override { return S_OK; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolArrowObject(*this); }

private:
  int _endSymbol;
};

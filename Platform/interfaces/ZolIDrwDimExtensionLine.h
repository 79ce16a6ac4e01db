#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwDimExtensionLine);

/** Both extension lines of a dimension. */
class ZolIDrwDimExtensionLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimExtensionLine);

public:
  /** Both anchors on the geometry, then the centre. */
  virtual HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& center) = 0;
  virtual HRESULT GetOverruns(double& first, double& second) = 0;
  /** Not below 0. */
  virtual HRESULT SetOverruns(double first, double second) = 0;
  virtual HRESULT GetBlankings(double& first, double& second) = 0;
  virtual HRESULT SetBlankings(double first, double second) = 0;
  /** A gap between the feet of two points. Side 1 or 2: that line; 3: the nearer line; 0: both. */
  virtual HRESULT AddInterruption(const ZolMathPoint2D& from, const ZolMathPoint2D& to, int side) = 0;
  /** Code 4: the gap at the point; 3: those of the line nearer to it; 0: all. */
  virtual HRESULT RemoveInterruption(int code, const ZolMathPoint2D* at) = 0;
  /** The gaps of line 1 or 2, two points each. */
  virtual HRESULT GetInterruptions(int line, ZolListValZolMathPoint2D& ends) = 0;
};

template <class T>
struct TieZolIDrwDimExtensionLine : ZolTie<ZolIDrwDimExtensionLine, T> {
  using ZolTie<ZolIDrwDimExtensionLine, T>::ZolTie;
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& center) override
  {
    return this->Target()->GetPoints(first, second, center);
  }
  HRESULT GetOverruns(double& first, double& second) override
  {
    return this->Target()->GetOverruns(first, second);
  }
  HRESULT SetOverruns(double first, double second) override
  {
    return this->Target()->SetOverruns(first, second);
  }
  HRESULT GetBlankings(double& first, double& second) override
  {
    return this->Target()->GetBlankings(first, second);
  }
  HRESULT SetBlankings(double first, double second) override
  {
    return this->Target()->SetBlankings(first, second);
  }
  HRESULT AddInterruption(const ZolMathPoint2D& from, const ZolMathPoint2D& to, int side) override
  {
    return this->Target()->AddInterruption(from, to, side);
  }
  HRESULT RemoveInterruption(int code, const ZolMathPoint2D* at) override
  {
    return this->Target()->RemoveInterruption(code, at);
  }
  HRESULT GetInterruptions(int line, ZolListValZolMathPoint2D& ends) override
  {
    return this->Target()->GetInterruptions(line, ends);
  }
};

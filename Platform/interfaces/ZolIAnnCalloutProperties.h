#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIAnnCalloutProperties);

/** Place and look of a callout, in view coordinates. */
class ZolIAnnCalloutProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnCalloutProperties);

public:
  /** Rank 0 or 1. */
  virtual HRESULT GetEndPoint(int rank, ZolMathPoint2D& point) = 0;
  virtual HRESULT SetEndPoint(int rank, const ZolMathPoint2D& point) = 0;
  virtual HRESULT GetLength(double& length) = 0;
  virtual HRESULT SetLength(double length) = 0;
  /** 0 section, 1 projection, 2 detail, 3 plain line. */
  virtual HRESULT GetKind(int& kind) = 0;
  virtual HRESULT GetTextFree(unsigned char& free) = 0;
  virtual HRESULT SetTextFree(unsigned char free) = 0;
};

template <class T>
struct TieZolIAnnCalloutProperties : ZolTie<ZolIAnnCalloutProperties, T> {
  using ZolTie<ZolIAnnCalloutProperties, T>::ZolTie;
  HRESULT GetEndPoint(int rank, ZolMathPoint2D& point) override
  {
    return this->Target()->GetEndPoint(rank, point);
  }
  HRESULT SetEndPoint(int rank, const ZolMathPoint2D& point) override
  {
    return this->Target()->SetEndPoint(rank, point);
  }
  HRESULT GetLength(double& length) override { return this->Target()->GetLength(length); }
  HRESULT SetLength(double length) override { return this->Target()->SetLength(length); }
  HRESULT GetKind(int& kind) override { return this->Target()->GetKind(kind); }
  HRESULT GetTextFree(unsigned char& free) override { return this->Target()->GetTextFree(free); }
  HRESULT SetTextFree(unsigned char free) override { return this->Target()->SetTextFree(free); }
};

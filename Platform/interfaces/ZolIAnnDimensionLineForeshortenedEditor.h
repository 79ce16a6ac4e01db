#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIAnnDimensionLineForeshortenedEditor);

/** The far end of a foreshortened dimension line, which may lie on a reference element. */
class ZolIAnnDimensionLineForeshortenedEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnDimensionLineForeshortenedEditor);

public:
  virtual HRESULT GetBeginPoint(ZolMathPoint2D& point) = 0;
  virtual HRESULT SetBeginPoint(const ZolMathPoint2D& point) = 0;
  virtual HRESULT SetBeginPointReference(ZolBaseUnknown* element) = 0;
  virtual HRESULT IsLinked(unsigned char& linked) = 0;
  /** Forgets the reference; the point stays. */
  virtual HRESULT Isolate() = 0;
};

template <class T>
struct TieZolIAnnDimensionLineForeshortenedEditor : ZolTie<ZolIAnnDimensionLineForeshortenedEditor, T> {
  using ZolTie<ZolIAnnDimensionLineForeshortenedEditor, T>::ZolTie;
  HRESULT GetBeginPoint(ZolMathPoint2D& point) override { return this->Target()->GetBeginPoint(point); }
  HRESULT SetBeginPoint(const ZolMathPoint2D& point) override { return this->Target()->SetBeginPoint(point); }
  HRESULT SetBeginPointReference(ZolBaseUnknown* element) override
  {
    return this->Target()->SetBeginPointReference(element);
  }
  HRESULT IsLinked(unsigned char& linked) override { return this->Target()->IsLinked(linked); }
  HRESULT Isolate() override { return this->Target()->Isolate(); }
};

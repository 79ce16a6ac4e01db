#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
ZOL_FORWARD(ZolIWorkingContext);

/** Answered by drawings, sheets and views: the one source of everything "active" below the models. */
class ZolIWorkingContext : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWorkingContext);

public:
  /** The current sheet of a drawing, the current view of a sheet, null for a view; not referenced. */
  virtual ZolBaseUnknown* GetActiveChild() = 0;
  /** By the view's placement; identity for drawings and sheets. */
  virtual void SheetToLocal(ZolMathPoint2D& point) = 0;
  virtual void LocalToSheet(ZolMathPoint2D& point) = 0;
};

template <class T>
struct TieZolIWorkingContext : ZolTie<ZolIWorkingContext, T> {
  using ZolTie<ZolIWorkingContext, T>::ZolTie;
  ZolBaseUnknown* GetActiveChild() override { return this->Target()->GetActiveChild(); }
  void SheetToLocal(ZolMathPoint2D& point) override { this->Target()->SheetToLocal(point); }
  void LocalToSheet(ZolMathPoint2D& point) override { this->Target()->LocalToSheet(point); }
};

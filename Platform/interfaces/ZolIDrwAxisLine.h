/*
 * Lets callers read an axis line's geometry, extensions and linked elements through an abstract
 * interface, and change the extensions. The tie template below implements that interface by
 * handing each call to its target, with arguments and HRESULT passed through unchanged, so it adds
 * no checks or state to these calls.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwAxisLine);

/** Axis lines, in view coordinates. */
class ZolIDrwAxisLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwAxisLine);

public:
  /** New lines, which the caller frees, and their ends as fractions of the length. */
  virtual HRESULT GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts,
                              ZolListOfDouble& ends) = 0;
  virtual HRESULT GetExtensions(ZolListOfDouble& start, ZolListOfDouble& far) = 0;
  /* Same order of lists as in GetExtensions; both have one type, so swapped arguments compile
     unnoticed. */
  virtual HRESULT SetExtensions(const ZolListOfDouble& start, const ZolListOfDouble& far) = 0;
  /** Empty when it is not associative. */
  virtual HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) = 0;
};

/* T is matched by method name at compile time. */
template <class T>
struct TieZolIDrwAxisLine : ZolTie<ZolIDrwAxisLine, T> {
  using ZolTie<ZolIDrwAxisLine, T>::ZolTie;
  HRESULT GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts, ZolListOfDouble& ends) override
  {
    return this->Target()->GetGeometry(lines, starts, ends);
  }
  HRESULT GetExtensions(ZolListOfDouble& start, ZolListOfDouble& far) override
  {
    return this->Target()->GetExtensions(start, far);
  }
  HRESULT SetExtensions(const ZolListOfDouble& start, const ZolListOfDouble& far) override
  {
    return this->Target()->SetExtensions(start, far);
  }
  HRESULT GetLinkedElements(ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->GetLinkedElements(elements);
  }
};

/*
 * Gives access to a free arrow through three interfaces: one for its points, the elements at its
 * ends and its symbols, one for the bare coordinates of both ends, and one for what ties an end to
 * an element. Their default methods report E_NOTIMPL, apart from the count of points, which is 0.
 * Each interface has its own tie, which passes the arguments unchanged to the implementing class
 * and hands back its result.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDftArrow, ZolIDftArrowModel, ZolIDrwArrow);

/** A free arrow. Its points run from end 1 to end 2. */
class ZolIDftArrow : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftArrow);

public:
  /* The default cannot report a failure: an arrow without its own count looks like one with no
     points, while GetPoints answers E_NOTIMPL. */
  virtual int GetNumberOfPoints() { return 0; }
  /** The caller deletes the points. */
  virtual HRESULT GetPoints(ZolListPtrZolMathPoint2D& points) { return E_NOTIMPL; }
  /* `end` is a different parameter from the `atStart` flag of AttachEnd, GetEndElement and
     SetSymbol, so do not hand one on as the other without converting it. */
  virtual HRESULT GetEndPoint(int end, ZolMathPoint2D& point) { return E_NOTIMPL; }
  virtual HRESULT SetEndPoint(int end, const ZolMathPoint2D& point) { return E_NOTIMPL; }
  virtual HRESULT SetPoint(int i, double x, double y) { return E_NOTIMPL; }
  /** `atStart` 1 means end 1. */
  virtual HRESULT AttachEnd(ZolBaseUnknown* element, const ZolMathPoint2D& point, int atStart)
  {
    return E_NOTIMPL;
  }
  /* The default leaves `element` as the caller passed it, so test the result before reading it. */
  virtual HRESULT GetEndElement(int atStart, ZolBaseUnknown_var& element) { return E_NOTIMPL; }
  virtual HRESULT SetSymbol(int code, int atStart) { return E_NOTIMPL; }
};

class ZolIDrwArrow : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwArrow);

public:
  virtual HRESULT GetEnds(double& x1, double& y1, double& x2, double& y2) { return E_NOTIMPL; }
  /* Each end has a setter of its own here, where ZolIDftArrow selects the end by a parameter. */
  virtual HRESULT SetEnd1(double x, double y, int mode) { return E_NOTIMPL; }
  virtual HRESULT SetEnd2(double x, double y, int mode) { return E_NOTIMPL; }
};

class ZolIDftArrowModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftArrowModel);

public:
  /** What ties this end to an element, or empty. */
  virtual HRESULT GetExtremity(int atStart, ZolBaseUnknown_var& extremity) { return E_NOTIMPL; }
};

/* Every method of the interface is overridden, so the E_NOTIMPL defaults are not reached through
   this tie: T has to declare or inherit all eight, even those that it only refuses. */
template <class T>
struct TieZolIDftArrow : ZolTie<ZolIDftArrow, T> {
  using ZolTie<ZolIDftArrow, T>::ZolTie;
  int GetNumberOfPoints() override { return this->Target()->GetNumberOfPoints(); }
  HRESULT GetPoints(ZolListPtrZolMathPoint2D& points) override { return this->Target()->GetPoints(points); }
  HRESULT GetEndPoint(int end, ZolMathPoint2D& point) override
  {
    return this->Target()->GetEndPoint(end, point);
  }
  HRESULT SetEndPoint(int end, const ZolMathPoint2D& point) override
  {
    return this->Target()->SetEndPoint(end, point);
  }
  HRESULT SetPoint(int i, double x, double y) override { return this->Target()->SetPoint(i, x, y); }
  HRESULT AttachEnd(ZolBaseUnknown* element, const ZolMathPoint2D& point, int atStart) override
  {
    return this->Target()->AttachEnd(element, point, atStart);
  }
  HRESULT GetEndElement(int atStart, ZolBaseUnknown_var& element) override
  {
    return this->Target()->GetEndElement(atStart, element);
  }
  HRESULT SetSymbol(int code, int atStart) override { return this->Target()->SetSymbol(code, atStart); }
};

template <class T>
struct TieZolIDrwArrow : ZolTie<ZolIDrwArrow, T> {
  using ZolTie<ZolIDrwArrow, T>::ZolTie;
  HRESULT GetEnds(double& x1, double& y1, double& x2, double& y2) override
  {
    return this->Target()->GetEnds(x1, y1, x2, y2);
  }
  HRESULT SetEnd1(double x, double y, int mode) override { return this->Target()->SetEnd1(x, y, mode); }
  HRESULT SetEnd2(double x, double y, int mode) override { return this->Target()->SetEnd2(x, y, mode); }
};

template <class T>
struct TieZolIDftArrowModel : ZolTie<ZolIDftArrowModel, T> {
  using ZolTie<ZolIDftArrowModel, T>::ZolTie;
  HRESULT GetExtremity(int atStart, ZolBaseUnknown_var& extremity) override
  {
    return this->Target()->GetExtremity(atStart, extremity);
  }
};

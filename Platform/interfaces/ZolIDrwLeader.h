#pragma once
#include "ZolAssModes.h"
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwAssociativeOrientation, ZolIDrwAssociativePosition, ZolIDrwLeader);

/**
 * A leader. Point 1 is its free end at the pointed element, 2 to n are breaks, 0 is its start on what carries it: the
 * line runs 1, 2, …, n, 0.
 */
class ZolIDrwLeader : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwLeader);

public:
  /** n: point 0 does not count. */
  virtual int GetNumberOfPoints() { return 0; }
  virtual HRESULT GetPoint(int i, ZolMathPoint2D& point) { return E_NOTIMPL; }
  ZolMathPoint2D GetPoint(int i)
  {
    ZolMathPoint2D point;
    GetPoint(i, point);
    return point;
  }
  /** Point 0 slides along the frame. */
  virtual HRESULT SetPoint(int i, double x, double y) { return E_NOTIMPL; }
  /** Points 1 to n, which the caller deletes. */
  virtual HRESULT GetPoints(ZolListPtrZolMathPoint2D& points) { return E_NOTIMPL; }
  /** A break behind point i. */
  virtual HRESULT AddPoint(const int& i, const double& x, const double& y) { return E_NOTIMPL; }
  /** The last point stays. */
  virtual HRESULT RemovePoint(int i) { return E_NOTIMPL; }

  /** The annotation or leader that carries it, and its number there. */
  virtual ZolBaseUnknown_var GetParent() { return nullptr; }
  virtual int GetNumber() { return 0; }
  /** The location in use and the one chosen; 0: automatic, the nearest to the next point. */
  virtual HRESULT GetAnchorLocation(int& used, int& chosen) { return E_NOTIMPL; }
  int GetUsedAnchorLocation()
  {
    int used = 0, chosen = 0;
    GetAnchorLocation(used, chosen);
    return used;
  }
  virtual HRESULT SetAnchorLocation(const int& location) { return E_NOTIMPL; }

  /** Symbol at the free end; 20: attached to a datum target. */
  virtual HRESULT GetSymbol(int& code) { return E_NOTIMPL; }
  virtual HRESULT SetSymbol(const int& code) { return E_NOTIMPL; }
  virtual HRESULT GetAnchorSymbol(int& code) { return E_NOTIMPL; }
  virtual HRESULT SetAnchorSymbol(const int& code) { return E_NOTIMPL; }
  /** 1: the whole leader moves with its annotation. */
  virtual HRESULT GetMoveType(unsigned char& type) { return E_NOTIMPL; }
  virtual HRESULT SetMoveType(unsigned char type) { return E_NOTIMPL; }

  virtual int GetNumberOfInterruptions() { return 0; }
  virtual HRESULT AddInterruption(const ZolMathPoint2D& a, const ZolMathPoint2D& b) { return E_NOTIMPL; }
  virtual HRESULT GetInterruption(int i, ZolMathPoint2D& a, ZolMathPoint2D& b) { return E_NOTIMPL; }
  /** 0: all. */
  virtual HRESULT RemoveInterruptions(int i = 0) { return E_NOTIMPL; }

  /** A leader has one of the two links at most. Setting an empty handle removes the link. */
  virtual HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link) { return E_NOTIMPL; }
  virtual HRESULT SetAssociativePosition(const ZolIDrwAssociativePosition_var& link) { return E_NOTIMPL; }
  virtual HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link) { return E_NOTIMPL; }
  virtual HRESULT SetAssociativeOrientation(const ZolIDrwAssociativeOrientation_var& link)
  {
    return E_NOTIMPL;
  }
  /** Point 1 follows the element. */
  virtual HRESULT CreateAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second,
                                            ZolAssProjectingMode mode)
  {
    return E_NOTIMPL;
  }
  /** The last segment keeps its direction to the element. */
  virtual HRESULT CreateAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode)
  {
    return E_NOTIMPL;
  }
  /** The element of either link. */
  virtual HRESULT GetPointedElement(ZolBaseUnknown_var& element) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwLeader : ZolTie<ZolIDrwLeader, T> {
  using ZolTie<ZolIDrwLeader, T>::ZolTie;
  int GetNumberOfPoints() override { return this->Target()->GetNumberOfPoints(); }
  HRESULT GetPoint(int i, ZolMathPoint2D& point) override { return this->Target()->GetPoint(i, point); }
  HRESULT SetPoint(int i, double x, double y) override { return this->Target()->SetPoint(i, x, y); }
  HRESULT GetPoints(ZolListPtrZolMathPoint2D& points) override { return this->Target()->GetPoints(points); }
  HRESULT AddPoint(const int& i, const double& x, const double& y) override
  {
    return this->Target()->AddPoint(i, x, y);
  }
  HRESULT RemovePoint(int i) override { return this->Target()->RemovePoint(i); }
  ZolBaseUnknown_var GetParent() override { return this->Target()->GetParent(); }
  int GetNumber() override { return this->Target()->GetNumber(); }
  HRESULT GetAnchorLocation(int& used, int& chosen) override
  {
    return this->Target()->GetAnchorLocation(used, chosen);
  }
  HRESULT SetAnchorLocation(const int& location) override
  {
    return this->Target()->SetAnchorLocation(location);
  }
  HRESULT GetSymbol(int& code) override { return this->Target()->GetSymbol(code); }
  HRESULT SetSymbol(const int& code) override { return this->Target()->SetSymbol(code); }
  HRESULT GetAnchorSymbol(int& code) override { return this->Target()->GetAnchorSymbol(code); }
  HRESULT SetAnchorSymbol(const int& code) override { return this->Target()->SetAnchorSymbol(code); }
  HRESULT GetMoveType(unsigned char& type) override { return this->Target()->GetMoveType(type); }
  HRESULT SetMoveType(unsigned char type) override { return this->Target()->SetMoveType(type); }
  int GetNumberOfInterruptions() override { return this->Target()->GetNumberOfInterruptions(); }
  HRESULT AddInterruption(const ZolMathPoint2D& a, const ZolMathPoint2D& b) override
  {
    return this->Target()->AddInterruption(a, b);
  }
  HRESULT GetInterruption(int i, ZolMathPoint2D& a, ZolMathPoint2D& b) override
  {
    return this->Target()->GetInterruption(i, a, b);
  }
  HRESULT RemoveInterruptions(int i) override { return this->Target()->RemoveInterruptions(i); }
  HRESULT GetAssociativePosition(ZolIDrwAssociativePosition_var& link) override
  {
    return this->Target()->GetAssociativePosition(link);
  }
  HRESULT SetAssociativePosition(const ZolIDrwAssociativePosition_var& link) override
  {
    return this->Target()->SetAssociativePosition(link);
  }
  HRESULT GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link) override
  {
    return this->Target()->GetAssociativeOrientation(link);
  }
  HRESULT SetAssociativeOrientation(const ZolIDrwAssociativeOrientation_var& link) override
  {
    return this->Target()->SetAssociativeOrientation(link);
  }
  HRESULT CreateAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second,
                                    ZolAssProjectingMode mode) override
  {
    return this->Target()->CreateAssociativePosition(element, second, mode);
  }
  HRESULT CreateAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode) override
  {
    return this->Target()->CreateAssociativeOrientation(element, mode);
  }
  HRESULT GetPointedElement(ZolBaseUnknown_var& element) override
  {
    return this->Target()->GetPointedElement(element);
  }
};

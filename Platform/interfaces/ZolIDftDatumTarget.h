/*
 * Reads and writes the two texts of a datum target, the shape of its area and whether its leader's
 * end can move. Values come back through reference parameters, which leaves the return value free
 * for the result code. The defaults answer E_NOTIMPL and leave those parameters untouched, while
 * the tie forwards each call to the implementing class.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDftDatumTarget);

/** A datum target: a frame with the size of the area above and the datum below. */
class ZolIDftDatumTarget : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftDatumTarget);

public:
  virtual HRESULT GetUpperText(ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT SetUpperText(const ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT GetLowerText(ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT SetLowerText(const ZolUnicodeString& text) { return E_NOTIMPL; }
  /** 0 none, 1 circular, 2 square. */
  virtual HRESULT GetAreaShape(int& shape) { return E_NOTIMPL; }
  /* Takes the same codes as GetAreaShape gives, for example 2 for a square; as a plain int, the
     parameter does not keep other numbers out. */
  virtual HRESULT SetAreaShape(int shape) { return E_NOTIMPL; }
  /** Whether the leader's end moves along the frame. */
  virtual HRESULT IsMovable(unsigned char& movable) { return E_NOTIMPL; }
  virtual HRESULT SetMovable(unsigned char movable) { return E_NOTIMPL; }
};

/* T needs both the getter and the setter of each property, since the tie names all eight methods
   and does not fall back on the defaults. */
template <class T>
struct TieZolIDftDatumTarget : ZolTie<ZolIDftDatumTarget, T> {
  using ZolTie<ZolIDftDatumTarget, T>::ZolTie;
  HRESULT GetUpperText(ZolUnicodeString& text) override { return this->Target()->GetUpperText(text); }
  HRESULT SetUpperText(const ZolUnicodeString& text) override { return this->Target()->SetUpperText(text); }
  HRESULT GetLowerText(ZolUnicodeString& text) override { return this->Target()->GetLowerText(text); }
  HRESULT SetLowerText(const ZolUnicodeString& text) override { return this->Target()->SetLowerText(text); }
  HRESULT GetAreaShape(int& shape) override { return this->Target()->GetAreaShape(shape); }
  HRESULT SetAreaShape(int shape) override { return this->Target()->SetAreaShape(shape); }
  HRESULT IsMovable(unsigned char& movable) override { return this->Target()->IsMovable(movable); }
  HRESULT SetMovable(unsigned char movable) override { return this->Target()->SetMovable(movable); }
};

/*
 * Declares both sides of change notification for pictures: a listener with a single callback, and
 * an observable that takes listeners in and lets them go. Each side has a tie that forwards its
 * calls to the class that implements it.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDduPictureModelListener, ZolIDduPictureModelObservable);

/** Hears of every change of a picture, undo and redo included. */
class ZolIDduPictureModelListener : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDduPictureModelListener);

public:
  /* Passes no details of the change, so a listener that needs them has to ask the picture itself. */
  virtual HRESULT OnPictureChange() { return E_NOTIMPL; }
};

class ZolIDduPictureModelObservable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDduPictureModelObservable);

public:
  /* The parameter is a plain ZolBaseUnknown, so the compiler does not check that it is a
     ZolIDduPictureModelListener. */
  virtual HRESULT AddListener(ZolBaseUnknown* listener) { return E_NOTIMPL; }
  virtual HRESULT RemoveListener(ZolBaseUnknown* listener) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDduPictureModelListener : ZolTie<ZolIDduPictureModelListener, T> {
  using ZolTie<ZolIDduPictureModelListener, T>::ZolTie;
  HRESULT OnPictureChange() override { return this->Target()->OnPictureChange(); }
};

template <class T>
struct TieZolIDduPictureModelObservable : ZolTie<ZolIDduPictureModelObservable, T> {
  using ZolTie<ZolIDduPictureModelObservable, T>::ZolTie;
  HRESULT AddListener(ZolBaseUnknown* listener) override { return this->Target()->AddListener(listener); }
  HRESULT RemoveListener(ZolBaseUnknown* listener) override
  {
    return this->Target()->RemoveListener(listener);
  }
};

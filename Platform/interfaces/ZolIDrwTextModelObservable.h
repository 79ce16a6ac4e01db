/*
 * Connects a text with those who must follow its changes, such as an editor that shows it. A
 * listener is registered with AddListener, is then told through the OnAfter methods what kind of
 * change has taken place, and is taken off with RemoveListener. The notifications carry no
 * arguments, so a listener has to ask the text itself for its new state.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwTextModelListener, ZolIDrwTextModelObservable);

/** Hears of every change of a text that its editor did not make itself. */
class ZolIDrwTextModelListener : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwTextModelListener);

public:
  /* The defaults let a listener override just the events it needs; E_NOTIMPL then means that the
     event is not handled. */
  virtual HRESULT OnAfterRefresh() { return E_NOTIMPL; }
  virtual HRESULT OnAfterUndoRedo() { return E_NOTIMPL; }
  virtual HRESULT OnAfterSymbolInsertion() { return E_NOTIMPL; }
  virtual HRESULT OnAfterFrameModification() { return E_NOTIMPL; }
  virtual HRESULT OnAfterSelectionChange() { return E_NOTIMPL; }
  virtual HRESULT OnAfterParmLinkInsertion() { return E_NOTIMPL; }
  virtual HRESULT OnAfterParmLinkSelection() { return E_NOTIMPL; }
  virtual HRESULT OnAfterPointedParmDeleted() { return E_NOTIMPL; }
  virtual HRESULT OnAfterParmIntLinkModified() { return E_NOTIMPL; }
  virtual HRESULT OnAfterParmExtLinkModified() { return E_NOTIMPL; }
};

/** A text that tells listeners of its changes; it holds no reference on them. */
class ZolIDrwTextModelObservable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwTextModelObservable);

public:
  /* The parameter is a plain ZolBaseUnknown, so the compiler does not check that the object really
     is a ZolIDrwTextModelListener. */
  virtual HRESULT AddListener(ZolBaseUnknown* listener) { return E_NOTIMPL; }
  /* Must be called before the listener is destroyed: as the text holds no reference, it would
     otherwise keep a dangling pointer. */
  virtual HRESULT RemoveListener(ZolBaseUnknown* listener) { return E_NOTIMPL; }
};

/* Through the tie the defaults are not reached, so T needs all ten handlers, its own or inherited. */
template <class T>
struct TieZolIDrwTextModelListener : ZolTie<ZolIDrwTextModelListener, T> {
  using ZolTie<ZolIDrwTextModelListener, T>::ZolTie;
  HRESULT OnAfterRefresh() override { return this->Target()->OnAfterRefresh(); }
  HRESULT OnAfterUndoRedo() override { return this->Target()->OnAfterUndoRedo(); }
  HRESULT OnAfterSymbolInsertion() override { return this->Target()->OnAfterSymbolInsertion(); }
  HRESULT OnAfterFrameModification() override { return this->Target()->OnAfterFrameModification(); }
  HRESULT OnAfterSelectionChange() override { return this->Target()->OnAfterSelectionChange(); }
  HRESULT OnAfterParmLinkInsertion() override { return this->Target()->OnAfterParmLinkInsertion(); }
  HRESULT OnAfterParmLinkSelection() override { return this->Target()->OnAfterParmLinkSelection(); }
  HRESULT OnAfterPointedParmDeleted() override { return this->Target()->OnAfterPointedParmDeleted(); }
  HRESULT OnAfterParmIntLinkModified() override { return this->Target()->OnAfterParmIntLinkModified(); }
  HRESULT OnAfterParmExtLinkModified() override { return this->Target()->OnAfterParmExtLinkModified(); }
};

template <class T>
struct TieZolIDrwTextModelObservable : ZolTie<ZolIDrwTextModelObservable, T> {
  using ZolTie<ZolIDrwTextModelObservable, T>::ZolTie;
  HRESULT AddListener(ZolBaseUnknown* listener) override { return this->Target()->AddListener(listener); }
  HRESULT RemoveListener(ZolBaseUnknown* listener) override
  {
    return this->Target()->RemoveListener(listener);
  }
};

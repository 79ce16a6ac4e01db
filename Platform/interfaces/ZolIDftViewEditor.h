#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftViewEditor);

/** Tells under which identifier a view offers its editor, ZolIDftViewCommands. */
class ZolIDftViewEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftViewEditor);

public:
  virtual HRESULT GetEditorInterface(IID& iid) = 0;
};

template <class T>
struct TieZolIDftViewEditor : ZolTie<ZolIDftViewEditor, T> {
  using ZolTie<ZolIDftViewEditor, T>::ZolTie;
  HRESULT GetEditorInterface(IID& iid) override { return this->Target()->GetEditorInterface(iid); }
};

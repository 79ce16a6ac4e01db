#pragma once
#include "ZolBaseUnknown.h"

class ZolFrmEditor;
ZOL_FORWARD(ZolIInSelect);

/** What an element does while it alone is selected and no command runs. Without an editor, the current one is meant. */
class ZolIInSelect : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIInSelect);

public:
  virtual void Begin(ZolFrmEditor* editor) = 0;
  virtual void Begin() = 0;
  virtual void End(ZolFrmEditor* editor) = 0;
  virtual void End() = 0;
};

template <class T>
struct TieZolIInSelect : ZolTie<ZolIInSelect, T> {
  using ZolTie<ZolIInSelect, T>::ZolTie;
  void Begin(ZolFrmEditor* editor) override { this->Target()->Begin(editor); }
  void Begin() override { this->Target()->Begin(); }
  void End(ZolFrmEditor* editor) override { this->Target()->End(editor); }
  void End() override { this->Target()->End(); }
};

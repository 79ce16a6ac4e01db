#pragma once
#include "ZolSwitchBar.h"

class ZolFrmEditor;

/** The choice between taps and threads in the tool palette; its values are those that threads are created with. */
class ZolThreadKindBar : public ZolSwitchBar {
public:
  /** At first taps. */
  static constexpr int Default = 1;
  /** False when there is none. */
  bool Show(ZolFrmEditor* editor, int kind);
  /** The choice, unless there is none. */
  void ReadThreadType(int& kind) const { kind = GetValue().value_or(kind); }
};

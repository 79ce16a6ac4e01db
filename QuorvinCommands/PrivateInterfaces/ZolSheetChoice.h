#pragma once
#include "ZolIDftMultiSheetMode.h"

class ZolFrmEditor;
class ZolPathElementAgent;
ZOL_FORWARD(ZolISheet);

/** Lets the user look at other sheets while a command runs, from Begin to End or to its own end. */
class ZolSheetChoice {
public:
  ~ZolSheetChoice() { End(); }
  /** In the drawing of the editor. Nothing changes when it has begun. */
  void Begin(ZolFrmEditor* editor);
  void End();

  /** The drawing shows the sheet. */
  static HRESULT MakeCurrent(const ZolISheet_var& sheet);
  /** The same for the one that the agent has picked, which then waits again. */
  static unsigned char MakePickedCurrent(ZolPathElementAgent* agent);

private:
  ZolIDftMultiSheetMode_var _mode;  // null before and after
  bool _former = false;
};

#pragma once
#include "ZolModelEvents.h"

/** Names of events that texts send through their callback managers. */
class ZolDrwTextNotifications {
public:
  static const char* OnAfterSymbolInsertion() { return "ZolDrwTextAfterSymbolInsertion"; }
};

/** The text is shown as being edited until it is reset; the colours are packed words of its ground and its frame. */
class ZolDrwTextSwitchToEditMode : public ZolModify {
  ZOL_CLASS(ZolDrwTextSwitchToEditMode);

public:
  ZolDrwTextSwitchToEditMode(ZolBaseUnknown* text, unsigned int ground, unsigned int frame)
      : ZolModify(text), _ground(ground), _frame(frame)
  {}
  unsigned int GetGroundColor() const { return _ground; }
  unsigned int GetFrameColor() const { return _frame; }

private:
  unsigned int _ground, _frame;
};

class ZolDrwTextResetEditMode : public ZolModify {
  ZOL_CLASS(ZolDrwTextResetEditMode);

public:
  explicit ZolDrwTextResetEditMode(ZolBaseUnknown* text) : ZolModify(text) {}
};

/** While typing, in place of an update of the feature. */
class ZolDrwTextStringModified : public ZolModify {
  ZOL_CLASS(ZolDrwTextStringModified);

public:
  explicit ZolDrwTextStringModified(ZolBaseUnknown* text) : ZolModify(text) {}
};

class ZolDrwSubStringSelectionChange : public ZolModify {
  ZOL_CLASS(ZolDrwSubStringSelectionChange);

public:
  explicit ZolDrwSubStringSelectionChange(ZolBaseUnknown* text) : ZolModify(text) {}
};

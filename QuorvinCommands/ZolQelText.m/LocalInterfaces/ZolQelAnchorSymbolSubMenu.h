#pragma once
#include "ZolDlgSubMenu.h"
#include "ZolIDrwLeader.h"

/** Chooses what a leader says about the zone in which its annotation holds: around, over, or about a line. */
class ZolQelAnchorSymbolSubMenu : public ZolDlgSubMenu {
  ZOL_CLASS(ZolQelAnchorSymbolSubMenu);

public:
  ZolQelAnchorSymbolSubMenu(ZolDialog* menu, const ZolIDrwLeader_var& leader,
                            const ZolBaseUnknown_var& annotation, unsigned char isLocalUndo);

private:
  virtual void Action_ChangeAnchorSymbol(ZolCommand*, ZolNotification*, void* symbol);

  const ZolIDrwLeader_var _leader;
  const ZolBaseUnknown_var _annotation;
  const unsigned char _isLocalUndo;
};

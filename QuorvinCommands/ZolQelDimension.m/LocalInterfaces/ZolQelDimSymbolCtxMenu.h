#pragma once
#include "ZolDlgSubMenu.h"
#include "ZolIAnnMarkers.h"

ZOL_FORWARD(ZolIQelMoveLeaderExtremity);

/** The symbol at the first end of a dimension line, and that at the second if there are two. */
std::vector<ZolIAnnMarker_var> ZolGetDimensionSymbols(const ZolBaseUnknown_var& dimension);

/** One of these symbols, as the menus change it. */
struct ZolDimensionSymbol {
  ZolBaseUnknown_var dimension;
  int index;       // from 0
  bool makesUndo;  // each change is an undo step, unless a command makes those

  ZolIAnnMarker_var Find() const;
  template <class Change>
  void Modify(Change change) const;
};

/** The shapes that a symbol can have. */
class ZolQelDimSymbolSubMenu : public ZolDlgSubMenu {
  ZOL_CLASS(ZolQelDimSymbolSubMenu);

public:
  ZolQelDimSymbolSubMenu(ZolDialog* menu, const ZolDimensionSymbol& symbol);

private:
  void SetSymbolShape(ZolCommand*, ZolNotification*, void* code);

  const ZolDimensionSymbol _symbol;
};

/** The menu of a symbol: its shape and direction. It lives as long as the menu. */
class ZolQelDimSymbolCtxMenu : public ZolCommand {
  ZOL_CLASS(ZolQelDimSymbolCtxMenu);

public:
  ZolQelDimSymbolCtxMenu(ZolCommand* father, ZolDialog* menu, const ZolDimensionSymbol& symbol);

private:
  void InvertSymbol(ZolCommand*, ZolNotification*, void*);

  const ZolDimensionSymbol _symbol;
};

/** The menu of the free end of a foreshortened line: that of the other symbol, for it shows none, and a way off the element on
 * which it lies. */
class ZolQelDimForeshortenedCtxMenu : public ZolQelDimSymbolCtxMenu {
  ZOL_CLASS(ZolQelDimForeshortenedCtxMenu);

public:
  ZolQelDimForeshortenedCtxMenu(ZolCommand* father, ZolDialog* menu, const ZolBaseUnknown_var& dimension,
                                bool makesUndo, const ZolIQelMoveLeaderExtremity_var& end);

private:
  void IsolateForeshortened(ZolCommand*, ZolNotification*, void*);

  const ZolIQelMoveLeaderExtremity_var _end;
};

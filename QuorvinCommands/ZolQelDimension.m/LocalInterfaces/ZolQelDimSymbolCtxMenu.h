#pragma once
#include "ZolCommand.h"
#include "ZolIAnnMarkers.h"

class ZolDialog;
ZOL_FORWARD(ZolIQelMoveLeaderExtremity);

/** The symbol at the first end of a dimension line, and that at the second if there are two. */
std::vector<ZolIAnnMarker_var> ZolGetDimensionSymbols(const ZolBaseUnknown_var& dimension);

/** The menu of one of these symbols: its shape and direction. It lives as long as the menu. */
class ZolQelDimSymbolCtxMenu : public ZolCommand {
  ZOL_CLASS(ZolQelDimSymbolCtxMenu);

public:
  static constexpr int OfForeshortened = 1;  // its far end shows none
  /** Symbols count from 0. Each choice is an undo step, unless a command makes those. */
  ZolQelDimSymbolCtxMenu(ZolCommand* father, ZolDialog* menu, const ZolBaseUnknown_var& dimension, int symbol,
                         bool makesUndo);
  /** For the free end of a foreshortened line, which can lie on an element. */
  void AddIsolation(ZolDialog* menu, const ZolIQelMoveLeaderExtremity_var& end);

private:
  ZolIAnnMarker_var FindSymbol() const;
  void SetSymbolShape(ZolCommand*, ZolNotification*, void* code);
  void InvertSymbol(ZolCommand*, ZolNotification*, void*);
  void IsolateForeshortened(ZolCommand*, ZolNotification*, void*);
  void EndChange();

  const ZolBaseUnknown_var _dimension;
  const int _symbol;
  const bool _makesUndo;
  ZolIQelMoveLeaderExtremity_var _end;
};

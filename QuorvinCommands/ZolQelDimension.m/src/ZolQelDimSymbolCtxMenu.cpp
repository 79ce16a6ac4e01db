/*
 * Builds the contextual menus for the symbols of a dimension and applies what the user chooses. A
 * symbol is held as its dimension and an index, and Find looks up the marker anew each time, so a
 * menu keeps no marker that could go stale. The menu items lead to Modify, which finds the marker,
 * changes it and then makes the undo step if one is wanted. The menu for foreshortened dimensions
 * adds an item that isolates the free end.
 */
#include "ZolQelDimSymbolCtxMenu.h"

#include <iterator>

#include "ZolDlgContextualMenu.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQesToolbox.h"
#include "ZolQeuSymbol.h"
#include "ZolUndoRequest.h"

ZOL_REGISTER(ZolQelDimSymbolSubMenu, Implementation, ZolDlgSubMenu, "ZolNull");
ZOL_REGISTER(ZolQelDimSymbolCtxMenu, Implementation, ZolCommand, "ZolNull");
ZOL_REGISTER(ZolQelDimForeshortenedCtxMenu, Implementation, ZolQelDimSymbolCtxMenu, "ZolNull");

static constexpr char Catalog[] = "ZolQeuSymbol";

// Each entry serves as the key for the symbol code and, with a prefix, as item name, catalog key
// and icon name. "Slash" gives the item "Symbol_Slash" and the icon "I_QeuSymbol_Slash", so
// renaming an entry means renaming the resources too.
static constexpr const char* Shapes[] = {"NoSymbol",
                                         "OpenArrow",
                                         "TransparentArrow",
                                         "OutlinedArrow",
                                         "FilledArrow",
                                         "DoubleFilledArrow",
                                         "TransparentCircle",
                                         "OutlinedCircle",
                                         "FilledCircle",
                                         "CrossedCircle",
                                         "OutlinedTriangle",
                                         "FilledTriangle",
                                         "Slash",
                                         "Cross",
                                         "Plus"};

std::vector<ZolIAnnMarker_var> ZolGetDimensionSymbols(const ZolBaseUnknown_var& dimension)
{
  const ZolIAnnMarkers_var all = dimension;
  ZolListPtrZolIAnnMarker markers;
  ZOL_CHECK_HANDLER(all, return {});
  ZOL_CHECK_TRUE(SUCCEEDED(all->GetMarkers(markers)), return {});
  std::vector<ZolIAnnMarker_var> symbols;
  // The list holds raw pointers, so each marker is taken over here and released with its handler.
  for (ZolIAnnMarker* const marker : markers) symbols.push_back(ZolTake(marker));
  return symbols;
}

// ---- a symbol

ZolIAnnMarker_var ZolDimensionSymbol::Find() const
{
  const std::vector<ZolIAnnMarker_var> symbols = ZolGetDimensionSymbols(dimension);
  // A dimension may have fewer symbols than the index expects: with one symbol, index 1 gives a
  // null handler.
  ZOL_CHECK_TRUE(index < std::ssize(symbols), return {});
  return symbols[index];
}

// Does nothing when the symbol can't be found. The change is given as a callable that returns an
// HRESULT, so shape and inversion share the same lookup and undo handling.
template <class Change>
void ZolDimensionSymbol::Modify(Change change) const
{
  const ZolIAnnMarker_var marker = Find();
  if (!marker) return;
  ZOL_ENSURE_TRUE(SUCCEEDED(change(marker)));
  if (makesUndo) ZolUndoRequest::Create(ZolMsgCatalog::BuildMessage("ZolDimAgent", "DimManip.Undo"));
}

// ---- its shape

ZolQelDimSymbolSubMenu::ZolQelDimSymbolSubMenu(ZolDialog* menu, const ZolDimensionSymbol& symbol)
    : ZolDlgSubMenu(menu, Catalog), _symbol(symbol)
{
  SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "SymbolShape"));
  for (const char* const shape : Shapes) {
    const ZolString name = ZolString("Symbol_") + shape;
    // The code travels as the item's data inside the pointer itself, so nothing is allocated for
    // it; SetSymbolShape casts it back the same way and must never dereference it.
    const std::intptr_t code = ZolQeuSymbol::GetDimSymbolFromName(shape);
    ZolAddPushItem(this, name, ZolMsgCatalog::BuildMessage(Catalog, name), ZolString("I_Qeu") + name, this,
                   &ZolQelDimSymbolSubMenu::SetSymbolShape, reinterpret_cast<void*>(code));
  }
}

void ZolQelDimSymbolSubMenu::SetSymbolShape(ZolCommand*, ZolNotification*, void* code)
{
  _symbol.Modify([code](const ZolIAnnMarker_var& marker) {
    return marker->SetSymbol(static_cast<int>(reinterpret_cast<std::intptr_t>(code)));
  });
}

// ---- its menu

ZolQelDimSymbolCtxMenu::ZolQelDimSymbolCtxMenu(ZolCommand* father, ZolDialog* menu,
                                               const ZolDimensionSymbol& symbol)
    : ZolCommand(father, ClassName()), _symbol(symbol)
{
  // The menu is emptied first, so that only the items added below appear in it.
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQesToolbox::EmptyContextualMenu(dynamic_cast<ZolDlgContextualMenu*>(menu))));
  new ZolQelDimSymbolSubMenu(menu, symbol);
  // Stays 0 when the symbol isn't found, and then no item for inverting is added.
  unsigned char canInvert = 0;
  if (const ZolIAnnMarker_var marker = symbol.Find()) marker->CanInvert(canInvert);
  if (canInvert)
    ZolAddPushItem(menu, "InvertSymbol", ZolMsgCatalog::BuildMessage(Catalog, "InvertSymbol"), "", this,
                   &ZolQelDimSymbolCtxMenu::InvertSymbol);
}

void ZolQelDimSymbolCtxMenu::InvertSymbol(ZolCommand*, ZolNotification*, void*)
{
  _symbol.Modify([](const ZolIAnnMarker_var& marker) { return marker->Invert(); });
}

// ---- the free end

ZolQelDimForeshortenedCtxMenu::ZolQelDimForeshortenedCtxMenu(ZolCommand* father, ZolDialog* menu,
                                                             const ZolBaseUnknown_var& dimension,
                                                             bool makesUndo,
                                                             const ZolIQelMoveLeaderExtremity_var& end)
    : ZolQelDimSymbolCtxMenu(father, menu, {dimension, 1, makesUndo}), _end(end)
{
  // The base constructor has already named the command after its own class, so the name is set
  // again here. It was also given index 1, so the items act on the second symbol.
  SetName(ClassName());
  // Compared with S_OK because S_FALSE would also pass a SUCCEEDED test.
  if (_end && _end->IsExtremityLinked() == S_OK)
    ZolAddPushItem(menu, "Isolate", ZolMsgCatalog::BuildMessage(Catalog, "IsolateForshortened"), "", this,
                   &ZolQelDimForeshortenedCtxMenu::IsolateForeshortened);
}

void ZolQelDimForeshortenedCtxMenu::IsolateForeshortened(ZolCommand*, ZolNotification*, void*)
{
  // _end needs no test here, because the item that leads here exists only when _end is set.
  ZOL_CHECK_TRUE(SUCCEEDED(_end->IsolateExtremity(1)));
}

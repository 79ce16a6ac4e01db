#include "ZolQelDimSymbolCtxMenu.h"

#include "ZolDlgContextualMenu.h"
#include "ZolDlgSubMenu.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQesToolbox.h"
#include "ZolQeuSymbol.h"
#include "ZolUndoRequest.h"

ZOL_REGISTER(ZolQelDimSymbolCtxMenu, Implementation, ZolCommand, "ZolNull");

static constexpr char Catalog[] = "ZolQeuSymbol";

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
  for (ZolIAnnMarker* const marker : markers) symbols.push_back(ZolTake(marker));
  return symbols;
}

ZolQelDimSymbolCtxMenu::ZolQelDimSymbolCtxMenu(ZolCommand* father, ZolDialog* menu,
                                               const ZolBaseUnknown_var& dimension, int symbol,
                                               bool makesUndo)
    : ZolCommand(father, ClassName()), _dimension(dimension), _symbol(symbol), _makesUndo(makesUndo)
{
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQesToolbox::EmptyContextualMenu(dynamic_cast<ZolDlgContextualMenu*>(menu))));
  auto* const shapes = new ZolDlgSubMenu(menu, Catalog);
  shapes->SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "SymbolShape"));
  for (const char* const shape : Shapes) {
    const ZolString name = ZolString("Symbol_") + shape;
    const std::intptr_t code = ZolQeuSymbol::GetDimSymbolFromName(shape);
    ZolAddPushItem(shapes, name, ZolMsgCatalog::BuildMessage(Catalog, name), ZolString("I_Qeu") + name, this,
                   &ZolQelDimSymbolCtxMenu::SetSymbolShape, reinterpret_cast<void*>(code));
  }
  unsigned char canInvert = 0;
  if (const ZolIAnnMarker_var marker = FindSymbol()) marker->CanInvert(canInvert);
  if (canInvert)
    ZolAddPushItem(menu, "InvertSymbol", ZolMsgCatalog::BuildMessage(Catalog, "InvertSymbol"), "", this,
                   &ZolQelDimSymbolCtxMenu::InvertSymbol);
}

void ZolQelDimSymbolCtxMenu::AddIsolation(ZolDialog* menu, const ZolIQelMoveLeaderExtremity_var& end)
{
  _end = end;
  if (_end->IsExtremityLinked() == S_OK)
    ZolAddPushItem(menu, "Isolate", ZolMsgCatalog::BuildMessage(Catalog, "IsolateForshortened"), "", this,
                   &ZolQelDimSymbolCtxMenu::IsolateForeshortened);
}

// ---- choices

ZolIAnnMarker_var ZolQelDimSymbolCtxMenu::FindSymbol() const
{
  const std::vector<ZolIAnnMarker_var> symbols = ZolGetDimensionSymbols(_dimension);
  ZOL_CHECK_TRUE(_symbol < std::ssize(symbols), return {});
  return symbols[_symbol];
}

void ZolQelDimSymbolCtxMenu::SetSymbolShape(ZolCommand*, ZolNotification*, void* code)
{
  const ZolIAnnMarker_var marker = FindSymbol();
  if (!marker) return;
  ZOL_ENSURE_TRUE(SUCCEEDED(marker->SetSymbol(static_cast<int>(reinterpret_cast<std::intptr_t>(code)))));
  EndChange();
}

void ZolQelDimSymbolCtxMenu::InvertSymbol(ZolCommand*, ZolNotification*, void*)
{
  const ZolIAnnMarker_var marker = FindSymbol();
  if (!marker) return;
  ZOL_ENSURE_TRUE(SUCCEEDED(marker->Invert()));
  EndChange();
}

void ZolQelDimSymbolCtxMenu::IsolateForeshortened(ZolCommand*, ZolNotification*, void*)
{
  _end->IsolateExtremity(1);
}

void ZolQelDimSymbolCtxMenu::EndChange()
{
  if (_makesUndo) ZolUndoRequest::Create(ZolMsgCatalog::BuildMessage("ZolDimAgent", "DimManip.Undo"));
}

/*
 * Fills a submenu with one push item for each anchor symbol that the annotation's editor allows
 * for a leader, and applies the symbol the user picks. The constructor asks the editor for the
 * allowed codes and gives each item its code as callback data; the callback turns that data back
 * into a code, sets it on the leader and refreshes the annotation before it creates the undo step.
 * A code is also the index into the name table, so the order of the table ties together item
 * names, message keys, icons and the value that is set.
 */
#include "ZolQelAnchorSymbolSubMenu.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwAnnotationEditor.h"
#include "ZolIDrwProperties.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateLocalUndo.h"

ZOL_REGISTER(ZolQelAnchorSymbolSubMenu, Implementation, ZolDlgSubMenu, "ZolNull");

static constexpr char Catalog[] = "ZolQelAnchorSymbol";

/** By code. */
static constexpr const char* SymbolNames[] = {"NoSymbol",
                                              "AllAroundGlobal",
                                              "AllOverGlobal",
                                              "AllAboutGlobalHorizontalLine",
                                              "AllAboutGlobalVerticalLine",
                                              "AllAroundPartial",
                                              "AllOverPartial",
                                              "AllAboutPartialHorizontalLine",
                                              "AllAboutPartialVerticalLine"};

ZolQelAnchorSymbolSubMenu::ZolQelAnchorSymbolSubMenu(ZolDialog* menu, const ZolIDrwLeader_var& leader,
                                                     const ZolBaseUnknown_var& annotation,
                                                     unsigned char isLocalUndo)
    : ZolDlgSubMenu(menu, ClassName()), _leader(leader), _annotation(annotation), _isLocalUndo(isLocalUndo)
{
  SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "AnchorSymbol"));
  const ZolIDrwAnnotationEditor_var editor = annotation;
  ZOL_ENSURE_HANDLER(editor);
  ZolRawCollint codes;
  editor->GetAllowedAnchorSymbols(leader, codes);
  for (const int code : codes) {
    // A code outside the table becomes 0: with nine names, 9 or -1 gives the "NoSymbol" item, and
    // picking that item sets 0 and not the code the editor reported.
    const std::intptr_t known = code >= 0 && code < static_cast<int>(std::size(SymbolNames)) ? code : 0;
    const ZolString name = ZolString("AnchorSymbol_") + SymbolNames[known];
    // The code itself travels in the pointer argument, so there is no data object to allocate or
    // free. The callback has to undo the same casts.
    ZolAddPushItem(this, name, ZolMsgCatalog::BuildMessage(Catalog, name), ZolString("I_Qel") + name, this,
                   &ZolQelAnchorSymbolSubMenu::Action_ChangeAnchorSymbol, reinterpret_cast<void*>(known));
  }
}

void ZolQelAnchorSymbolSubMenu::Action_ChangeAnchorSymbol(ZolCommand*, ZolNotification*, void* symbol)
{
  ZOL_ENSURE_HANDLER(_leader);
  const int code = static_cast<int>(reinterpret_cast<std::intptr_t>(symbol));
  ZOL_ENSURE_TRUE(SUCCEEDED(_leader->SetAnchorSymbol(code)));
  // Null when the annotation has no ZolIDrwProperties; a modify event then takes the place of the
  // refresh.
  const ZolIDrwProperties_var properties = _annotation;
  ZOL_ENSURE_TRUE(
      SUCCEEDED(properties ? properties->Refresh() : ZolDfsVisuEventsToolbox::DispatchModify(_annotation)));
  ZolCreateUndo(_isLocalUndo, Catalog, "AnchorSymbol.UndoTitle");
}

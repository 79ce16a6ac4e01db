/*
 * Drives the panel that names a text template, or a table and its cell, and inserts a link
 * template into it. The bindings registered in the builder connect the panel's style to the
 * getters, setters and handlers. A chosen attribute, the current type and the display mode come
 * together in InsertLinkTemplate, which the insert button and the type sections both use. A
 * listener on the text keeps the insert flag current, so it has to be renewed whenever the panel
 * moves to another text.
 */
#include "ZolQelAnnLinkTemplate.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwTextModelListener.h"
#include "ZolIAlias.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolINUVCollection.h"
#include "ZolISpecObject.h"
#include "ZolLinkTemplateMemory.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVMembers.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelObjSelForPackageCmd.h"
#include "ZolQeuVIDFavoriteCombo.h"
#include "ZolVidCtlLineEditor.h"

ZOL_REGISTER(ZolQelAnnLinkTemplate, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelAnnLinkTemplate, "ZolVidCtl")
{
  typedef ZolQelAnnLinkTemplate Panel;
  ZOL_NUV_PROPERTY(Panel, TemplateName, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Panel, CellName, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Panel, CellVisibility, "int");
  ZOL_NUV_PROPERTY(Panel, PackageSelectedName, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(Panel, PackagePreferenceFile, "ZolString");
  ZOL_NUV_READ_ONLY(Panel, PackagePreferenceKey, "ZolString");
  ZOL_NUV_READ_ONLY(Panel, DefaultPackageFavorites, "ZolQeuVIDFavoriteComboDefaultList");
  ZOL_NUV_PROPERTY(Panel, Packages, "ZolINUVCollection");
  ZOL_NUV_PROPERTY(Panel, PackageFilterMode, "int");
  ZOL_NUV_PROPERTY(Panel, PackagePickerState, "int");
  ZOL_NUV_PROPERTY(Panel, TypeSelectedIndex, "int");
  ZOL_NUV_PROPERTY(Panel, FilterWithUserView, "int");
  ZOL_NUV_READ_ONLY(Panel, FilterUserViewVisibility, "int");
  ZOL_NUV_READ_ONLY(Panel, TypeFatherModel, "ZolVidCtl");
  ZOL_NUV_READ_ONLY(Panel, DisplaySelectedIndex, "int");
  ZOL_NUV_PROPERTY(Panel, InsertBtnEnableFlag, "int");

  // Saves repeating the event argument type for the handlers below.
  const auto handle = [&](const ZolString& name, auto handler) {
    builder->AddEventHandler(name, "ZolNUVEventArgs", handler);
  };
  handle("PackageComboSelect", ZolNUVHandler<&Panel::PackageComboSelect>);
  handle("TypeComboSelect", ZolNUVHandler<&Panel::TypeComboSelect>);
  handle("DisplayComboSelect", ZolNUVHandler<&Panel::DisplayComboSelect>);
  handle("InsertButtonPress", ZolNUVHandler<&Panel::InsertButtonPress>);
  handle("TableNameEdition", ZolNUVHandler<&Panel::TableNameEdition>);
  handle("CellNameEdition", ZolNUVHandler<&Panel::CellNameEdition>);
  handle("AddFilterHandler", ZolNUVHandler<&Panel::AddFilterHandler>);
  handle("RemoveFilterHandler", ZolNUVHandler<&Panel::RemoveFilterHandler>);
  handle("FilterUserView", ZolNUVHandler<&Panel::FilterUserView>);

  // The number travels as a type so that it can serve as a template argument. With 2 it registers
  // ModelType2, Type2Visibility, Type2SelectionState and Section2Expanded. The first three must
  // match the strings announced by UpdateTypeSections and SetSelectedSectionType.
  const auto addSection = [&]<int number>(std::integral_constant<int, number>) {
    const ZolString n = std::to_string(number).c_str();
    builder->AddProperty("ModelType" + n, "ZolIType", ZolNUVGet<&Panel::GetModelType<number>>);
    builder->AddProperty("Type" + n + "Visibility", "int", ZolNUVGet<&Panel::GetTypeVisibility<number>>);
    builder->AddProperty("Type" + n + "SelectionState", "int",
                         ZolNUVGet<&Panel::GetTypeSelectionState<number>>);
    handle("Section" + n + "Expanded", ZolNUVHandler<&Panel::SectionExpanded<number>>);
  };
  addSection(std::integral_constant<int, 1>());
  addSection(std::integral_constant<int, 2>());
  addSection(std::integral_constant<int, 3>());
  addSection(std::integral_constant<int, 4>());
}

// ---- life

ZolQelAnnLinkTemplate::ZolQelAnnLinkTemplate() = default;
ZolQelAnnLinkTemplate::~ZolQelAnnLinkTemplate() = default;

// Both fields are set before the names are read, because GetNamedObject and GetCellVisibility
// depend on them.
void ZolQelAnnLinkTemplate::InitTemplate(const ZolIDrwTextTemplate_var& text, unsigned char isOnCell)
{
  _text = text;
  _isOnCell = isOnCell;
  if (const ZolIAlias_var named = GetNamedObject()) named->GetAlias(_templateName);
  const ZolIAlias_var cell = text;
  if (GetCellVisibility() && cell) cell->GetAlias(_cellName);
}

// The package name and default favorites are prepared first, so that they are ready when the style
// with its bindings is applied.
void ZolQelAnnLinkTemplate::Build()
{
  InitPackages();
  SetCustomStyle("ZolQelAnnLinkTemplate.ZolNUVStyle", "Default", "");
  ConnectTextModelListener();
}

// The named controls are looked up once the main grid is there. The package combo stored here is
// needed later by LoadAllPackages.
void ZolQelAnnLinkTemplate::TemplateDataUpdated()
{
  ZOL_ENSURE_PTR(RetrieveNuvNamedObject("grdMainPanel"));
  InitPackageCombo();
  InitDisplayCombo();
}

// Moves the panel to another text of the same kind: the cell flag is kept. The names are read
// before they are announced, and the insert flag is computed again because the new text may
// already hold links.
HRESULT ZolQelAnnLinkTemplate::SetTextTemplate(const ZolIDrwTextTemplate_var& text)
{
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  if (text->IsNull()) return S_FALSE;  // deleted: its edition is about to end
  InitTemplate(text, _isOnCell);
  AnnounceChange("TemplateName");
  AnnounceChange("CellName");
  ConnectTextModelListener();
  RefreshInsertFlag(nullptr, nullptr, nullptr);
  return S_OK;
}

void ZolQelAnnLinkTemplate::ConnectTextModelListener()
{
  ZOL_ENSURE_HANDLER(_text);
  typedef ZolQelAnnLinkTemplate Self;
  // A listener is tied to one text, so a new one replaces the former instead of being pointed
  // elsewhere.
  _listener = new ZolDrwTextModelListener(this, "LinkModelListener");
  _listener->AssociateTo(_text);
  AddAnalyseNotificationCB(_listener, _listener->GetAfterParmLinkInsertionNotification(),
                           &Self::RefreshInsertFlag);
  AddAnalyseNotificationCB(_listener, _listener->GetAfterPointedParmDeletedNotification(),
                           &Self::RefreshInsertFlag);
  AddAnalyseNotificationCB(_listener, _listener->GetAfterSelectionChangeNotification(),
                           &Self::OnTextSelectionChanged);
}

// Selecting in the text cancels a running pick of an object for the package filter.
void ZolQelAnnLinkTemplate::OnTextSelectionChanged(ZolCommand*, ZolNotification*, void*)
{
  EndObjectSelection();
  SetPackagePickerState(0);
}

// The picking command has this panel as its father, so it is let go before the panel is.
void ZolQelAnnLinkTemplate::RequestDelayedDestruction()
{
  EndObjectSelection();
  ZolVidCtl::RequestDelayedDestruction();
}

// ---- names

ZolBaseUnknown_var ZolQelAnnLinkTemplate::GetNamedObject() const
{
  // For a cell, the name belongs to the table around it. A cell text whose father is not a table
  // falls back to the text itself, and GetCellVisibility then returns 0.
  const ZolISpecObject_var text = _text;
  if (!_isOnCell || !text) return _text;
  const ZolIDrwTable_var table = ZolTake(text->GetFather());
  return table ? ZolBaseUnknown_var(table) : ZolBaseUnknown_var(_text);
}

int ZolQelAnnLinkTemplate::GetCellVisibility() const { return !!ZolIDrwTable_var(GetNamedObject()); }

// An empty or unchanged name gives S_FALSE and leaves both the alias and the undo steps alone.
HRESULT ZolQelAnnLinkTemplate::Rename(const ZolBaseUnknown_var& object, const ZolUnicodeString& name)
{
  const ZolIAlias_var named = object;
  ZOL_CHECK_HANDLER(named, return E_UNEXPECTED);
  ZolUnicodeString former;
  named->GetAlias(former);
  if (name.IsEmpty() || name == former) return S_FALSE;
  const HRESULT result = named->SetAlias(name);
  EndChange();
  return result;
}

void ZolQelAnnLinkTemplate::SetTemplateName(const ZolUnicodeString& name)
{
  _templateName = name;
  Rename(GetNamedObject(), name);
  AnnounceChange("TemplateName");
}

// The cell's own name is the alias of the text, while SetTemplateName renames the table. Outside a
// table this does nothing.
void ZolQelAnnLinkTemplate::SetCellName(const ZolUnicodeString& name)
{
  ZOL_ENSURE_TRUE(GetCellVisibility());
  _cellName = name;
  Rename(_text, name);
  AnnounceChange("CellName");
}

// Without an editor behind the event the name comes back empty, which Rename turns down.
static ZolUnicodeString GetTypedName(const ZolNUVEventArgs* args)
{
  const auto* const editor = args ? ZolSysDynamicCast<ZolVidCtlLineEditor>(args->GetOrigin()) : nullptr;
  ZOL_CHECK_PTR(editor, return {});
  return editor->GetText();
}

void ZolQelAnnLinkTemplate::TableNameEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  SetTemplateName(GetTypedName(args));
}

void ZolQelAnnLinkTemplate::CellNameEdition(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  SetCellName(GetTypedName(args));
}

// Edits on a cell get a local undo step from here; for a plain text none is created.
void ZolQelAnnLinkTemplate::EndChange() const
{
  if (_isOnCell) ZolQelCreateLocalUndo::Create("ZolQelAnnLinkTemplate", "Title");
}

// ---- display mode

void ZolQelAnnLinkTemplate::InitDisplayCombo()
{
  auto* const combo = ZolSysDynamicCast<ZolVidCtlSimpleCombo>(RetrieveNuvNamedObject("DisplayCombo"));
  ZOL_ENSURE_HANDLER(combo && _text);
  combo->Clear();
  // The order of these lines defines the modes: line index 0 is mode 1, and index 2 is mode 3.
  for (const char* key : {"Display.Complete", "Display.Partial", "Display.Substitution"})
    combo->AddLine(ZolMsgCatalog::BuildMessage("ZolQelAnnLinkTemplate", key));
  // Substitution, mode 3, applies until another mode has been remembered.
  const int mode = ZolRecall(ZolSessionChoices, "LinkTemplate.DisplayMode", 3);
  // A remembered value outside 1 to 3 leaves the present mode in place.
  ZOL_ENSURE_TRUE(mode >= 1 && mode <= 3);
  _displayMode = mode;
}

int ZolQelAnnLinkTemplate::GetDisplaySelectedIndex() const { return _displayMode - 1; }

void ZolQelAnnLinkTemplate::DisplayComboSelect(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const combo = args ? ZolSysDynamicCast<ZolVidCtlSimpleCombo>(args->GetOrigin()) : nullptr;
  ZOL_ENSURE_PTR(combo);
  // A negative index means no line is selected, so the mode is kept.
  if (combo->GetSelectedIndex() >= 0) _displayMode = combo->GetSelectedIndex() + 1;
}

// ---- insertion

void ZolQelAnnLinkTemplate::SetInsertBtnEnableFlag(int flag)
{
  _canInsert = flag;
  AnnounceChange("InsertBtnEnableFlag");
}

// A text with parameter links blocks insertion. Without links the flag goes up once an attribute
// is chosen; with no attribute it stays as it is, since UpdateTypeSections has already lowered it
// when clearing the attribute.
void ZolQelAnnLinkTemplate::RefreshInsertFlag(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDrwParmLinks_var links = _text;
  ZOL_ENSURE_HANDLER(links);
  if (links->HasParmLinks())
    SetInsertBtnEnableFlag(0);
  else if (!_selectedAttribute.IsEmpty())
    SetInsertBtnEnableFlag(1);
}

// The name is stored before the refresh, because RefreshInsertFlag tests it.
void ZolQelAnnLinkTemplate::SetSelectedAttribute(const ZolUnicodeString& name)
{
  ZOL_ENSURE_TRUE(!name.IsEmpty());
  _selectedAttribute = name;
  RefreshInsertFlag(nullptr, nullptr, nullptr);
}

void ZolQelAnnLinkTemplate::InsertButtonPress(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_CHECK_TRUE(SUCCEEDED(InsertLinkTemplate()));
}

// S_FALSE means nothing was inserted: the flag is down or the text has been deleted.
HRESULT ZolQelAnnLinkTemplate::InsertLinkTemplate()
{
  if (!_canInsert || _text->IsNull()) return S_FALSE;
  const ZolIDrwSubString_var subString = _text;
  ZOL_CHECK_HANDLER(subString, return E_UNEXPECTED);
  // In a cell the whole content is made the current substring first. For the content "Size" the
  // range is 0 with length 4. In a plain text the insertion works with whatever substring is
  // current.
  if (_isOnCell) {
    ZolUnicodeString content;
    subString->GetString(content);
    const HRESULT isSet = subString->SetCurrentSubstring(0, content.GetLengthInChar(), 1);
    ZOL_CHECK_TRUE(SUCCEEDED(isSet), return E_UNEXPECTED);
  }
  const HRESULT isInserted = subString->InsertLinkTemplate(_currentType, _selectedAttribute, _displayMode);
  ZOL_CHECK_TRUE(SUCCEEDED(isInserted), return E_UNEXPECTED);
  // The range set above for a cell is dropped again after the insertion.
  if (_isOnCell) ZOL_CHECK_TRUE(SUCCEEDED(subString->Reset()), return E_UNEXPECTED);
  // For a cell it is the table that has to be redrawn, hence the named object and not the text.
  const HRESULT isDrawn = ZolDfsVisuEventsToolbox::DispatchModify(GetNamedObject());
  ZOL_CHECK_TRUE(SUCCEEDED(isDrawn), return E_UNEXPECTED);
  EndChange();
  // Reached after a successful insertion, so a choice that was merely tried out is not remembered.
  SaveInsertionPreferences();
  return S_OK;
}

// These are the values InitPackages, FillTypeCombo and InitDisplayCombo start from next time.
void ZolQelAnnLinkTemplate::SaveInsertionPreferences() const
{
  ZolRememberChoice(ZolWorkbenchChoices, ZolGetWorkbenchKey("DicoName"), _packageName);
  ZolRememberChoice(ZolWorkbenchChoices, ZolGetWorkbenchKey("TypeName"), _currentType->Name());
  ZolRememberChoice(ZolSessionChoices, "LinkTemplate.DisplayMode", _displayMode);
  ZolSaveChoices(ZolSessionChoices);
}

/*
 * Backs a text field with a flyout of symbols that can be inserted at the cursor. Typing and
 * inserting both end in _text and raise TextChangedEvent, while _place keeps track of where the
 * next symbol goes. The class also serves as a collection: its entries are the lines of the
 * flyout, so filling the collection fills the flyout. That works only after TemplateDataUpdated
 * has found the flyout. Text and last symbol are kept in the preferences under two separate keys.
 */
#include "ZolQelTextIndicatorItem.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQeuVIDFlyout.h"
#include "ZolUnsupportedUse.h"
#include "ZolVidCtlTextEditor.h"

ZOL_REGISTER(ZolQelTextIndicatorItem, Implementation, ZolVidCtl, "ZolNull");
ZOL_TIE(ZolINUVCollection, ZolQelTextIndicatorItem);

ZOL_NUV_EVENT(ZolQelTextIndicatorItem, TextChangedEvent, "TextChangedEvent", FromPanel, ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelTextIndicatorItem, "ZolVidCtl")
{
  typedef ZolQelTextIndicatorItem Item;
  builder->AddProperty("RepositoryName", "ZolString", ZolNUVWriteOnly<&Item::GetRepositoryName>,
                       ZolNUVSet<&Item::SetRepositoryName>);
  builder->AddProperty("PreferenceName", "ZolString", ZolNUVWriteOnly<&Item::GetPreferenceName>,
                       ZolNUVSet<&Item::SetPreferenceName>);
  ZOL_NUV_PROPERTY(Item, Selection, "ZolVidTextSelection");
  builder->AddProperty("EngSymbols", "ZolINUVCollection", ZolNUVGet<&Item::GetSymbols>);
  builder->AddProperty("RestoreValues", "bool", ZolNUVWriteOnly<>, ZolNUVSet<&Item::RestoreValues>);
  builder->AddProperty("StoreValues", "bool", ZolNUVWriteOnly<>, ZolNUVSet<&Item::StoreValues>);
  ZOL_NUV_PROPERTY(Item, CursorPosition, "int");
  ZOL_NUV_PROPERTY(Item, Text, "ZolUnicodeString");
  builder->AddEvent("TextChangedEvent", &Item::TextChangedEvent);
  ZOL_NUV_HANDLER(Item, CursorPositionChanged);
  ZOL_NUV_HANDLER(Item, TextChanged);
  ZOL_NUV_HANDLER(Item, SymbolInserted);
}

void ZolQelTextIndicatorItem::TemplateDataUpdated()
{
  _flyout = ZolSysDynamicCast<ZolQeuVIDFlyout>(RetrieveNuvNamedObject("SymbolFlyout"));
}

// ---- the text

void ZolQelTextIndicatorItem::SetText(const ZolUnicodeString& text)
{
  _text = text;
  ZolNUVAnnounce(this, "Text");
}

void ZolQelTextIndicatorItem::SetCursorPosition(int position)
{
  // An unchanged position is not announced, which keeps widget and property from updating each
  // other in turn.
  if (position == _place.cursor) return;
  _place.cursor = position;
  ZolNUVAnnounce(this, "CursorPosition");
}

void ZolQelTextIndicatorItem::TextChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const editor = dynamic_cast<ZolVidCtlTextInput*>(args->GetOrigin());
  ZOL_ENSURE_PTR(editor);
  // The text comes from the widget itself, so it is not announced back; only the listeners are
  // told.
  _text = editor->GetText();
  Raise(TextChangedEvent());
}

void ZolQelTextIndicatorItem::CursorPositionChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  auto* const editor = ZolSysDynamicCast<ZolVidCtlTextEditor>(args->GetOrigin());
  ZOL_ENSURE_PTR(editor);
  // The cursor is taken over only while nothing is selected, that is, while the selection equals a
  // default one. During a selection the last plain cursor position stays.
  if (editor->GetSelection() == ZolVidTextSelection()) _place.cursor = editor->GetTextCursor()->GetPosition();
}

void ZolQelTextIndicatorItem::SymbolInserted(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const flyout = ZolSysDynamicCast<ZolQeuVIDFlyout>(args->GetOrigin());
  ZOL_ENSURE_PTR(flyout);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(flyout->GetSelectedItem());
  ZOL_ENSURE_PTR(symbol);
  // The insertion changes _text and the stored place directly, past the setters, so the three
  // properties have to be announced here. The event comes last, when listeners can already read
  // the new text.
  _place.Insert(_text, symbol->GetSymbolUnicodeChar());
  for (const char* const shown : {"Text", "Selection", "CursorPosition"}) ZolNUVAnnounce(this, shown);
  Raise(TextChangedEvent());
}

// ---- what is remembered

ZolMemEntry ZolQelTextIndicatorItem::GetMemory(const char* suffix) const
{
  // Preference name "Tol" gives the keys "Tol_Value" and "Tol_Symbol". Without a preference name
  // the entry has no key, and StoreValues and RestoreValues test for that with IsNamed.
  return {_preferenceName.IsEmpty() ? "" : _preferenceName + suffix, _repositoryName};
}

void ZolQelTextIndicatorItem::StoreValues(bool store)
{
  const ZolMemEntry value = GetMemory("_Value");
  if (!store || !value.IsNamed()) return;
  ZolSysPreferenceRepository* const preferences = value.Open();
  ZOL_ENSURE_PTR(preferences);
  // The text is written even when no symbol is selected or the flyout is missing; only the symbol
  // entry depends on those.
  preferences->WritePreference(value.key, &_text);
  const auto* const symbol =
      _flyout ? ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(_flyout->GetSelectedItem()) : nullptr;
  if (symbol) GetMemory("_Symbol").CheckedStore(symbol->GetLabel());
}

void ZolQelTextIndicatorItem::RestoreValues(bool restore)
{
  const ZolMemEntry value = GetMemory("_Value");
  if (!restore || !value.IsNamed()) return;
  const ZolUnicodeString text = value.CheckedRestore<ZolUnicodeString>().value_or("");
  // Restoring the text already shown does nothing, so listeners don't rewrite the annotation for
  // no change.
  if (text == _text) return;
  SetText(text);
  Raise(TextChangedEvent());
}

// ---- the symbols

int ZolQelTextIndicatorItem::GetCount()
{
  // Before the template is ready the collection counts as empty.
  ZOL_CHECK_PTR(_flyout, return 0);
  return _flyout->GetLineCount();
}

ZolBaseUnknown_var ZolQelTextIndicatorItem::GetItem(int index)
{
  ZOL_CHECK_PTR(_flyout, return nullptr);
  return _flyout->GetLineData(index);
}

HRESULT ZolQelTextIndicatorItem::Append(const ZolBaseUnknown_var& entry)
{
  ZOL_CHECK_PTR(_flyout, return E_FAIL);
  _flyout->AppendLine(entry);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(entry);
  // Lines arrive one at a time, so the remembered symbol can be selected only at the moment its
  // own line is added. That line is the last one: with four lines its index is 3.
  if (symbol && symbol->GetLabel() == GetMemory("_Symbol").CheckedRestore<ZolUnicodeString>())
    _flyout->SetSelectedIndex(GetCount() - 1);
  return S_OK;
}

HRESULT ZolQelTextIndicatorItem::Remove(const ZolBaseUnknown_var& entry)
{
  ZOL_CHECK_PTR(_flyout, return E_FAIL);
  return _flyout->GetItems()->Remove(entry);
}

HRESULT ZolQelTextIndicatorItem::RemoveAll()
{
  ZOL_CHECK_PTR(_flyout, return E_FAIL);
  return _flyout->GetItems()->RemoveAll();
}

// Entries can be appended, removed by value or cleared, but not placed or moved by position; those
// calls report E_NOTIMPL.
HRESULT ZolQelTextIndicatorItem::InsertAt(int, const ZolBaseUnknown_var&)
{
  ZOL_UNSUPPORTED(return E_NOTIMPL);
}

HRESULT ZolQelTextIndicatorItem::RemoveAt(int) { ZOL_UNSUPPORTED(return E_NOTIMPL); }

HRESULT ZolQelTextIndicatorItem::Move(int, int) { ZOL_UNSUPPORTED(return E_NOTIMPL); }

// Returns -1 for entries that are in the flyout too, so the result can't be used to test for
// presence.
int ZolQelTextIndicatorItem::IndexOf(const ZolBaseUnknown_var&) { ZOL_UNSUPPORTED(return -1); }

#pragma once
#include "ZolEditorPlace.h"
#include "ZolINUVCollection.h"
#include "ZolMemEntry.h"
#include "ZolVidCtl.h"

class ZolQeuFlyoutDataItemEngSymb;
class ZolQeuVIDFlyout;

/** A text with a flyout of engineering symbols, which go into the text where its user is. As a collection it is the entries of
 * the flyout. It remembers its text and the last symbol. */
class ZolQelTextIndicatorItem : public ZolVidCtl {
  ZOL_CLASS(ZolQelTextIndicatorItem);

public:
  using ZolVidCtl::ZolVidCtl;

  // What is not named remembers nothing.
  void SetRepositoryName(const ZolString& name) { _repositoryName = name; }
  const ZolString& GetRepositoryName() const { return _repositoryName; }
  void SetPreferenceName(const ZolString& name) { _preferenceName = name; }
  const ZolString& GetPreferenceName() const { return _preferenceName; }

  void SetText(const ZolUnicodeString& text);
  const ZolUnicodeString& GetText() const { return _text; }
  void SetSelection(const ZolVidTextSelection& selection) { _place.selection = selection; }
  const ZolVidTextSelection& GetSelection() const { return _place.selection; }
  void SetCursorPosition(int position);
  int GetCursorPosition() const { return _place.cursor; }
  /** When it is true. */
  void StoreValues(bool store);
  void RestoreValues(bool restore);

  /** The text was changed here, not by its owner. */
  static ZolNUVEvent* TextChangedEvent();

  // Run by the widgets of the style.
  void TextChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void CursorPositionChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void SymbolInserted(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

  // The entries of the flyout. They are only appended and removed.
  using ZolVidCtl::GetItem;
  ZolINUVCollection_var GetSymbols() { return this; }
  int GetCount();
  ZolBaseUnknown_var GetItem(int index);
  /** The remembered symbol becomes the selected one as soon as it comes. */
  HRESULT Append(const ZolBaseUnknown_var& entry);
  HRESULT Remove(const ZolBaseUnknown_var& entry);
  HRESULT RemoveAll();
  HRESULT InsertAt(int index, const ZolBaseUnknown_var& entry);
  HRESULT RemoveAt(int index);
  HRESULT Move(int from, int to);
  int IndexOf(const ZolBaseUnknown_var& entry);

protected:
  void TemplateDataUpdated() override;

private:
  ZolMemEntry GetMemory(const char* suffix) const;

  ZolString _repositoryName, _preferenceName;
  ZolUnicodeString _text;
  ZolEditorPlace _place;
  ZolQeuVIDFlyout* _flyout = nullptr;  // of the style
};

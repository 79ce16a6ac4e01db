#pragma once
#include "ZolINUVCollection.h"
#include "ZolQelIndicatorItemGroupData.h"
#include "ZolQelReferenceItemData.h"
#include "ZolVidCtl.h"

class ZolQelIndicatorItem;

/** The indicators beside one line of a tolerance: a row of widgets for each and one for the next, and a text. */
class ZolQelIndicatorItemGroup : public ZolVidCtl {
  ZOL_CLASS(ZolQelIndicatorItemGroup);
  ZOL_CATALOG(ZolQelIndicatorItemGroup, ZolVidCtl);

public:
  using ZolVidCtl::ZolVidCtl;

  /** For rows made from now on. */
  void SetReferenceItems(const ZolReferenceItems& references) { _references = references; }
  // For rows made from now on, too.
  void SetRepositoryName(const ZolString& name) { _repositoryName = name; }
  const ZolString& GetRepositoryName() const { return _repositoryName; }
  void SetPreferenceName(const ZolString& name) { _preferenceName = name; }
  const ZolString& GetPreferenceName() const { return _preferenceName; }

  void SetData(ZolQelIndicatorItemGroupData* data);
  ZolQelIndicatorItemGroupData* GetData() const { return _data; }
  /** Each row remembers its symbol. */
  void StoreValues(bool store);

  // What its widgets show and give
  void SetIndicators(ZolINUVCollection* rows) { _rows = rows; }
  ZolINUVCollection_var GetIndicators() const { return _rows; }
  void SetTextSymbols(ZolINUVCollection* symbols) { _textSymbols = symbols; }
  ZolINUVCollection_var GetTextSymbols() const { return _textSymbols; }
  bool IsVisible() const { return _data && _data->HasIndicators(); }
  void SetGroupLabelText(const ZolUnicodeString& text);
  const ZolUnicodeString& GetGroupLabelText() const { return _groupLabel; }
  void SetTextIndicatorLabelText(const ZolUnicodeString& text);
  const ZolUnicodeString& GetTextIndicatorLabelText() const { return _textLabel; }
  ZolUnicodeString GetLocalTextIndicator() const
  {
    return _data ? _data->GetLocalTextIndicator() : ZolUnicodeString();
  }
  void IndicatorTextChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

private:
  void MakeRows();
  /** The row from 1 whose widgets raised the event, or 0. */
  int FindRow(ZolNUVEventArgs* args, ZolQelIndicatorItem*& item) const;
  void OnTypeChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnSymbolChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void OnDatumChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

  ZolVar<ZolQelIndicatorItemGroupData> _data;
  ZolReferenceItems _references;
  ZolUnicodeString _groupLabel, _textLabel;
  ZolString _repositoryName, _preferenceName;
  ZolINUVCollection_var _rows, _textSymbols;  // of the style
};

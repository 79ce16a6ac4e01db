#pragma once
#include "ZolINUVCollection.h"
#include "ZolMemEntry.h"
#include "ZolQelIndicatorItemGroupData.h"
#include "ZolQelReferenceItemData.h"
#include "ZolVidCtl.h"

class ZolVidCtlCustomCombo;

/** The widgets of one indicator: its type, its symbol and its datum. It changes its data and tells its group, which writes
 * the drawing. */
class ZolQelIndicatorItem : public ZolVidCtl {
  ZOL_CLASS(ZolQelIndicatorItem);
  ZOL_CATALOG(ZolQelIndicatorItem, ZolVidCtl);

public:
  ZolQelIndicatorItem() = default;
  /** The references give the datums to choose from. */
  ZolQelIndicatorItem(ZolQelIndicatorItemData* data, const ZolReferenceItems& references);
  ZolQelIndicatorItemData* GetData() const { return _data; }

  // The last symbol of each type is remembered under the preference's name.
  void SetRepositoryName(const ZolString& name) { _repositoryName = name; }
  const ZolString& GetRepositoryName() const { return _repositoryName; }
  void SetPreferenceName(const ZolString& name) { _preferenceName = name; }
  const ZolString& GetPreferenceName() const { return _preferenceName; }
  void StoreValues(bool store);
  /** Empty for none, and for one that the type does not allow. */
  ZolUnicodeString GetRememberedSymbol() const;

  // What its widgets show. Choices count from 0.
  void FillTypes(ZolINUVCollection* types);
  void FillDatums(ZolINUVCollection* datums);
  int GetSelectedTypeIndex() const;
  void SetSelectedTypeIndex(int index);
  int GetSelectedSymbolIndex() const;
  void SetSelectedSymbolIndex(int index);
  int GetSelectedDatumIndex() const;
  void SetSelectedDatumIndex(int index);
  ZolUnicodeString GetDatumText() const { return _data ? _data->datum : ZolUnicodeString(); }
  void SetDatumText(const ZolUnicodeString& datum);
  bool IsSymbolVisible() const { return _data && _data->HasSymbol(); }
  bool IsDatumVisible() const { return _data && _data->HasDatum(); }

  // Run by them.
  void TypeChanged(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(TypeChangedEvent()); }
  void SymbolChanged(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(ToleranceChangedEvent()); }
  void DatumChanged(ZolBaseUnknown*, ZolNUVEventArgs*) { Send(ReferenceChangedEvent()); }

  static ZolNUVEvent* TypeChangedEvent();
  static ZolNUVEvent* ToleranceChangedEvent();
  static ZolNUVEvent* ReferenceChangedEvent();

protected:
  void TemplateDataUpdated() override;

private:
  void Send(ZolNUVEvent* event) { ZOL_ENSURE_TRUE(Raise(event)); }
  ZolMemEntry GetMemory() const;

  ZolVar<ZolQelIndicatorItemData> _data;
  std::vector<ZolUnicodeString> _datums;
  ZolString _repositoryName, _preferenceName;
  ZolVidCtlCustomCombo* _symbolCombo = nullptr;  // of the style
};

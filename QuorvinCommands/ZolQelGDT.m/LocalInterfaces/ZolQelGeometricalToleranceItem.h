#pragma once
#include "ZolEditorPlace.h"
#include "ZolINUVCollection.h"
#include "ZolQelGeometricalToleranceItemData.h"
#include "ZolQelReferenceItemData.h"
#include "ZolQeuFlyoutData.h"
#include "ZolVidCtl.h"

class ZolVidCtlCustomCombo;
class ZolVidMdlSelectionChangedEventArgs;

/** What the tolerance panel offers on every line. */
struct ZolToleranceChoices {
  ZolSymbolEntries form, position, runout;  // characteristics
  ZolSymbolEntries valueSymbols, referenceSymbols, textSymbols;
  ZolReferenceItems datums, datumSystems;  // of the sheet
  ZolString repositoryName;                // of the remembered values
};

/** The page of one line in the tolerance panel: characteristic, value, references and indicators. It changes its data and
 * tells the panel by events. */
class ZolQelGeometricalToleranceItem : public ZolVidCtl {
  ZOL_CLASS(ZolQelGeometricalToleranceItem);
  ZOL_CATALOG(ZolQelGeometricalToleranceItem, ZolVidCtl);

public:
  ZolQelGeometricalToleranceItem() = default;
  ZolQelGeometricalToleranceItem(ZolQelGeometricalToleranceItemData* data, const ZolToleranceChoices& choices,
                                 bool hasNoTolLine);
  ZolQelGeometricalToleranceItemData* GetItemData() const { return _data; }

  // Last entries of the combo of characteristics: one takes the line away, one leaves it without characteristic.
  void SetRemoveLineEntry(bool show);
  void SetNoTolLineEntry(bool show);

  /** To what the style says. */
  void ResetValues(int line);
  enum RestoreMode { FirstLine = 0, AddedLine = 1 };
  /** An added line keeps the characteristic that the user has chosen for it. */
  void RestoreValues(RestoreMode mode);
  void StoreValues();

  static ZolNUVEvent* ToleranceChangedEvent();
  static ZolNUVEvent* ToleranceValueChangedEvent();
  static ZolNUVEvent* ReferenceValue1ChangedEvent();
  static ZolNUVEvent* ReferenceValue2ChangedEvent();
  static ZolNUVEvent* ReferenceValue3ChangedEvent();

  // What its widgets show and give

  const ZolString& GetRepositoryName() const { return _choices.repositoryName; }
  ZolString GetIndicatorPreferenceName() const { return "GeometricalToleranceLocalIndicator"; }
  ZolQelIndicatorItemGroupData* GetIndicators() const;
  ZolUnicodeString GetIndicatorGroupLabel() const;
  ZolUnicodeString GetTextIndicatorLabel() const;
  bool GetRestoreFlag() const { return _isRestored; }
  bool GetStoreFlag() const { return _isStored; }

  int GetSelectedTolerance() const;
  void SetSelectedTolerance(int index);

  ZolUnicodeString GetValue() const { return _data ? _data->value : ZolUnicodeString(); }
  void SetValue(const ZolUnicodeString& value);
  const ZolVidTextSelection& GetValueSelection() const { return _valuePlace.selection; }
  void SetValueSelection(const ZolVidTextSelection& selection) { _valuePlace.selection = selection; }
  int GetValueCursor() const { return _valuePlace.cursor; }
  void SetValueCursor(int position);
  void FillValueSymbols(ZolINUVCollection* symbols) { Fill(symbols, _choices.valueSymbols); }
  bool HasValueSymbols() const { return !_choices.valueSymbols.empty(); }
  ZolQeuFlyoutDataItem* GetSelectedValueSymbol() const;

  // Of the references from 1 to 3.
  template <int N>
  ZolUnicodeString GetReference() const
  {
    return _data ? _data->references[N - 1] : ZolUnicodeString();
  }
  template <int N>
  void SetReference(const ZolUnicodeString& text)
  {
    ZOL_ENSURE_PTR(_data);
    _data->references[N - 1] = text;
  }
  template <int N>
  bool IsReferenceEnabled() const
  {
    return _data && _data->IsReferenceValueEnabled(N);
  }
  template <int N>
  ZolVidTextSelection GetReferenceSelection() const
  {
    return _referencePlaces[N - 1].selection;
  }
  template <int N>
  void SetReferenceSelection(const ZolVidTextSelection& selection)
  {
    _referencePlaces[N - 1].selection = selection;
  }
  template <int N>
  int GetReferenceCursor() const
  {
    return _referencePlaces[N - 1].cursor;
  }
  template <int N>
  void SetReferenceCursor(int position)
  {
    MoveReferenceCursor(N, position);
  }
  bool IsReferenceGridVisible() const { return _data && _data->IsReferenceGridVisible(); }
  void FillReferenceSymbols(ZolINUVCollection* symbols) { Fill(symbols, _choices.referenceSymbols); }
  ZolQeuFlyoutDataItem* GetSelectedReferenceSymbol() const;
  void FillTextSymbols(ZolINUVCollection* symbols) { Fill(symbols, _choices.textSymbols); }

  bool HasDatums() const { return !_choices.datums.empty(); }
  bool HasDatumSystems() const { return !_choices.datumSystems.empty(); }
  bool IsDatumListExpanded() const;
  void SetDatumListExpanded(bool expanded);
  bool IsDatumSystemListExpanded() const;
  void SetDatumSystemListExpanded(bool expanded);

  // Run by them

  void ToleranceChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void ToleranceValueChanged(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void ValueSymbolInserted(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  template <int N>
  void ReferenceValueChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    TellReference(N);
  }
  template <int N>
  void ReferenceValueActivated(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    _activeReference = N;
  }
  /** Into the active reference, else into the first. */
  void ReferenceSymbolInserted(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void EraseReferenceClick(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void DatumSystemSelectionChanged(ZolBaseUnknown* sender, ZolVidMdlSelectionChangedEventArgs* args);
  /** One datum after the other goes into one reference after the other. */
  void DatumSelectionChanged(ZolBaseUnknown* sender, ZolVidMdlSelectionChangedEventArgs* args);

protected:
  void TemplateDataUpdated() override;

private:
  void Fill(ZolINUVCollection* collection, const ZolSymbolEntries& symbols) const;
  void MoveReferenceCursor(int reference, int position);
  /** The reference that picked datums and symbols go to, 0 while none takes any. */
  int GetTakingReference() const;

  void ChangeTolerance() { ToleranceChanged(this, nullptr); }
  void ChangeValue(const ZolUnicodeString& value);
  void ChangeReference(int reference, const ZolUnicodeString& text);
  void TellReference(int reference);
  /** References that are not allowed any more are emptied. */
  void UpdateReferenceFlags();

  ZolVar<ZolQelGeometricalToleranceItemData> _data;
  ZolToleranceChoices _choices;
  bool _hasNoTolLine = false;  // when the style is applied
  bool _isRestored = false, _isStored = false;
  ZolEditorPlace _valuePlace, _referencePlaces[3];
  int _activeReference = 0;
  ZolUnicodeString _lastValueSymbol, _lastReferenceSymbol;  // inserted here
  ZolVidCtlCustomCombo* _combo = nullptr;                   // of the characteristics, in the style
};

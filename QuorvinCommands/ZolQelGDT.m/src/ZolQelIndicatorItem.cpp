/*
 * Backs one row of the indicator panel, where a type list, a symbol combo and a datum field all
 * work on one ZolQelIndicatorItemData. The index and text setters change only that data object and
 * announce what the widgets must read again. Listeners of the three events then take the new
 * values from it and change the annotation. Symbol indexes refer to lines of the combo, so they
 * have a meaning only after TemplateDataUpdated has found and filled it. The chosen symbol can be
 * stored per indicator kind and fetched again after a type change.
 */
#include "ZolQelIndicatorItem.h"

#include "ZolIndicatorKind.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelTypeIndicatorItemData.h"
#include "ZolQeuFlyoutData.h"
#include "ZolSymbolCombo.h"
#include "ZolUnsupportedUse.h"
#include "ZolVidCtlCombo.h"

ZOL_REGISTER(ZolQelIndicatorItem, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolQelIndicatorItem, TypeChangedEvent, "TypeChangedEvent", FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelIndicatorItem, ToleranceChangedEvent, "ToleranceChangedEvent", FromPanel,
              ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelIndicatorItem, ReferenceChangedEvent, "ReferenceChangedEvent", FromPanel,
              ZolNUVEventArgs);

ZOL_NUV_BUILDER(ZolQelIndicatorItem, "ZolVidCtl")
{
  typedef ZolQelIndicatorItem Item;
  builder->AddProperty("RepositoryName", "ZolString", ZolNUVWriteOnly<&Item::GetRepositoryName>,
                       ZolNUVSet<&Item::SetRepositoryName>);
  builder->AddProperty("PreferenceName", "ZolString", ZolNUVWriteOnly<&Item::GetPreferenceName>,
                       ZolNUVSet<&Item::SetPreferenceName>);
  builder->AddProperty("Types", "ZolINUVCollection", ZolNUVWriteOnly<>, ZolNUVSet<&Item::FillTypes>);
  builder->AddProperty("Datums", "ZolINUVCollection", ZolNUVWriteOnly<>, ZolNUVSet<&Item::FillDatums>);
  ZOL_NUV_PROPERTY(Item, SelectedTypeIndex, "int");
  ZOL_NUV_PROPERTY(Item, SelectedSymbolIndex, "int");
  builder->AddProperty("SymbolVisibleFlag", "bool", ZolNUVGet<&Item::IsSymbolVisible>);
  builder->AddProperty("DatumVisibleFlag", "bool", ZolNUVGet<&Item::IsDatumVisible>);
  ZOL_NUV_PROPERTY(Item, SelectedDatumIndex, "int");
  ZOL_NUV_PROPERTY(Item, DatumText, "ZolUnicodeString");
  // Works as a command rather than a value: setting it to true writes the current symbol to the
  // preferences.
  builder->AddProperty("StoreValues", "bool", ZolNUVWriteOnly<>, ZolNUVSet<&Item::StoreValues>);
  builder->AddEvent("TypeChangedEvent", &Item::TypeChangedEvent);
  builder->AddEvent("ToleranceChangedEvent", &Item::ToleranceChangedEvent);
  builder->AddEvent("ReferenceChangedEvent", &Item::ReferenceChangedEvent);
  ZOL_NUV_HANDLER(Item, TypeChanged);
  ZOL_NUV_HANDLER(Item, SymbolChanged);
  ZOL_NUV_HANDLER(Item, DatumChanged);
}

ZolQelIndicatorItem::ZolQelIndicatorItem(ZolQelIndicatorItemData* data, const ZolReferenceItems& references)
    : _data(data), _datums{""}
{
  ZOL_ENSURE_PTR(_data);
  for (const auto& reference : references) {
    ZOL_CHECK_PTR(reference, continue);
    // Each of the three reference values goes in once, so a datum A used by several references
    // gives a single line.
    for (const ZolUnicodeString& datum :
         {reference->GetReferenceValue1(), reference->GetReferenceValue2(), reference->GetReferenceValue3()})
      if (std::find(_datums.begin(), _datums.end(), datum) == _datums.end()) _datums.push_back(datum);
  }
  // The datum index methods and FillDatums all rely on this order, so _datums must not be
  // reordered once the widgets hold indexes.
  std::sort(_datums.begin(), _datums.end(),
            [](const ZolUnicodeString& a, const ZolUnicodeString& b) { return a.SortCompare(b) < 0; });
  SetCustomStyle("ZolQelIndicatorItem.nuvstyle", "Default", "");
}

void ZolQelIndicatorItem::TemplateDataUpdated()
{
  _symbolCombo = ZolSysDynamicCast<ZolVidCtlCustomCombo>(RetrieveNuvNamedObject("SymbolsCombo"));
  ZOL_ENSURE_PTR(_symbolCombo);
  // Without data the combo still gets its templates, but no lines.
  ZolShowSymbols(_symbolCombo, _data ? _data->symbols : ZolSymbolEntries());
}

// ---- what the widgets show

void ZolQelIndicatorItem::FillTypes(ZolINUVCollection* types)
{
  ZOL_ENSURE_HANDLER(types && _data);
  types->RemoveAll();
  // The lines follow GetTypes, which both type index methods call again, so an index means the
  // same type in all three. A current type that is not allowed comes last, and the other indexes
  // stay put when it drops out.
  for (const unsigned int type : _data->GetTypes()) {
    const ZolQelTypeIndicatorItemData choice(type);
    types->Append(ZolTake(new ZolVidImageAndLabelData(choice.GetLabel(), choice.GetIcon())));
  }
  ZolNUVAnnounce(this, "Types");
}

void ZolQelIndicatorItem::FillDatums(ZolINUVCollection* datums)
{
  ZOL_ENSURE_HANDLER(datums);
  datums->RemoveAll();
  for (const ZolUnicodeString& datum : _datums)
    datums->Append(ZolTake(new ZolVidImageAndLabelData(datum, "I_QelEmptyIndicator")));
  ZolNUVAnnounce(this, "Datums");
}

int ZolQelIndicatorItem::GetSelectedTypeIndex() const
{
  if (!_data) return 0;
  const std::vector<unsigned int> types = _data->GetTypes();
  // The position in GetTypes is the index: with types 0, 2 and 8 and a current type of 8, the
  // result is 2.
  return static_cast<int>(std::find(types.begin(), types.end(), _data->type) - types.begin());
}

void ZolQelIndicatorItem::SetSelectedTypeIndex(int index)
{
  // An index of -1 means no selection and leaves the type as it is, instead of failing the range
  // check below.
  if (index == -1) return;
  ZOL_ENSURE_PTR(_data);
  const std::vector<unsigned int> types = _data->GetTypes();
  ZOL_ENSURE_TRUE(index >= 0 && index < static_cast<int>(types.size()));
  _data->type = types[index];
}

int ZolQelIndicatorItem::GetSelectedSymbolIndex() const
{
  for (int i = 0; _data && _symbolCombo && i < _symbolCombo->GetLineCount(); ++i) {
    const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(_symbolCombo->GetLineData(i));
    // Symbols are matched by label, since the data holds the label and not the combo entry. A
    // symbol the combo does not list ends in -1.
    if (symbol && symbol->GetLabel() == _data->symbol) return i;
  }
  return -1;
}

void ZolQelIndicatorItem::SetSelectedSymbolIndex(int index)
{
  ZOL_ENSURE_PTR(_data && _symbolCombo);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(_symbolCombo->GetLineData(index));
  _data->symbol = symbol ? symbol->GetLabel() : "";
  // The datum field's visibility is read again after each symbol change.
  ZolNUVAnnounce(this, "DatumVisibleFlag");
}

int ZolQelIndicatorItem::GetSelectedDatumIndex() const
{
  const auto found = std::find(_datums.begin(), _datums.end(), GetDatumText());
  // A datum typed by hand need not be in the list; -1 then leaves the list without a selection
  // while the text stays.
  return found == _datums.end() ? -1 : static_cast<int>(found - _datums.begin());
}

void ZolQelIndicatorItem::SetSelectedDatumIndex(int index)
{
  ZOL_ENSURE_TRUE(index >= 0 && index < static_cast<int>(_datums.size()));
  SetDatumText(_datums[index]);
}

void ZolQelIndicatorItem::SetDatumText(const ZolUnicodeString& datum)
{
  ZOL_ENSURE_PTR(_data);
  // Stops an unchanged value from being announced again, as text and index both lead here and each
  // would otherwise trigger the other.
  if (datum == _data->datum) return;
  _data->datum = datum;
  ZolNUVAnnounce(this, "DatumText");
  ZolNUVAnnounce(this, "SelectedDatumIndex");
}

// ---- the remembered symbol

ZolMemEntry ZolQelIndicatorItem::GetMemory() const
{
  const ZolIndicatorKind* const kind = _data ? ZolIndicatorKind::Find(_data->type) : nullptr;
  if (!kind || _preferenceName.IsEmpty()) return {};
  // Each kind has its own entry: preference name "Tol" and kind name "Abc" give the key "Tol_Abc".
  // Without a kind or a preference name the entry stays unnamed.
  return {_preferenceName + "_" + kind->name, _repositoryName};
}

void ZolQelIndicatorItem::StoreValues(bool store)
{
  if (store && _data) GetMemory().CheckedStore(_data->symbol);
}

ZolUnicodeString ZolQelIndicatorItem::GetRememberedSymbol() const
{
  const ZolUnicodeString symbol = GetMemory().CheckedRestore<ZolUnicodeString>().value_or("");
  const ZolIndicatorKind* const kind = _data ? ZolIndicatorKind::Find(_data->type) : nullptr;
  // A stored symbol counts only if the current kind still offers it, so a preference can't bring
  // in a symbol foreign to the type.
  return kind && kind->symbols.Locate(symbol) ? symbol : "";
}

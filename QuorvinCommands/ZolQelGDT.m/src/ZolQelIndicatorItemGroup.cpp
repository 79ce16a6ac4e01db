/*
 * Manages the indicator rows of one tolerance line and carries their edits over to a
 * ZolQelIndicatorItemGroupData. SetData builds one ZolQelIndicatorItem per entry the data returns
 * and listens to its three events. A handler finds the row number of the sender and passes the new
 * value from the row's data to the group data, which changes the annotation. Only a type change
 * rebuilds the rows, because it can alter which rows exist and which types they offer. The rows
 * collection must be set before the data.
 */
#include "ZolQelIndicatorItemGroup.h"

#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelIndicatorItem.h"
#include "ZolQelTextIndicatorItem.h"
#include "ZolQeuFlyoutData.h"
#include "ZolUnsupportedUse.h"

ZOL_REGISTER(ZolQelIndicatorItemGroup, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelIndicatorItemGroup, "ZolVidCtl")
{
  typedef ZolQelIndicatorItemGroup Group;
  ZOL_NUV_PROPERTY(Group, Data, "ZolQelIndicatorItemGroupData");
  builder->AddProperty("RepositoryName", "ZolString", ZolNUVWriteOnly<&Group::GetRepositoryName>,
                       ZolNUVSet<&Group::SetRepositoryName>);
  builder->AddProperty("PreferenceName", "ZolString", ZolNUVWriteOnly<&Group::GetPreferenceName>,
                       ZolNUVSet<&Group::SetPreferenceName>);
  ZOL_NUV_PROPERTY(Group, Indicators, "ZolINUVCollection");
  builder->AddProperty("TextEngSymbols", "ZolINUVCollection", ZolNUVGet<&Group::GetTextSymbols>,
                       ZolNUVSet<&Group::SetTextSymbols>);
  // A read-only way to the same collection that TextEngSymbols sets.
  builder->AddProperty("TextEngSymbolsOut", "ZolINUVCollection", ZolNUVGet<&Group::GetTextSymbols>);
  builder->AddProperty("VisibleFlag", "bool", ZolNUVGet<&Group::IsVisible>);
  builder->AddProperty("StoreValues", "bool", ZolNUVWriteOnly<>, ZolNUVSet<&Group::StoreValues>);
  ZOL_NUV_PROPERTY(Group, GroupLabelText, "ZolUnicodeString");
  builder->AddProperty("TextIndicatorLabelLabelText", "ZolUnicodeString",
                       ZolNUVGet<&Group::GetTextIndicatorLabelText>,
                       ZolNUVSet<&Group::SetTextIndicatorLabelText>);
  ZOL_NUV_READ_ONLY(Group, LocalTextIndicator, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Group, IndicatorTextChanged);
}

void ZolQelIndicatorItemGroup::SetGroupLabelText(const ZolUnicodeString& text)
{
  _groupLabel = text;
  ZolNUVAnnounce(this, "GroupLabelText");
}

void ZolQelIndicatorItemGroup::SetTextIndicatorLabelText(const ZolUnicodeString& text)
{
  _textLabel = text;
  // The string must match the name registered in the builder, doubled "Label" included, or the
  // bound widgets are not told.
  ZolNUVAnnounce(this, "TextIndicatorLabelLabelText");
}

void ZolQelIndicatorItemGroup::StoreValues(bool store)
{
  for (int i = 0; _rows && i < _rows->GetCount(); ++i) {
    auto* const item = ZolSysDynamicCast<ZolQelIndicatorItem>(_rows->GetItem(i));
    // An entry that is not an indicator row is passed over, so the remaining rows still store
    // their symbols.
    ZOL_CHECK_PTR(item, continue);
    item->StoreValues(store);
  }
}

// ---- the rows

void ZolQelIndicatorItemGroup::SetData(ZolQelIndicatorItemGroupData* data)
{
  // Cleared first so that no earlier data stays in use if the check for the rows collection fails.
  _data = nullptr;
  ZOL_ENSURE_HANDLER(_rows);
  _data = data;
  MakeRows();
  ZolNUVAnnounce(this, "LocalTextIndicator");
}

void ZolQelIndicatorItemGroup::MakeRows()
{
  _rows->RemoveAll();
  // Null data gives an empty list, so the old rows disappear and none take their place.
  const ZolIndicatorRows rows = _data ? _data->GetIndicatorItems() : ZolIndicatorRows();
  for (const auto& row : rows) {
    auto* const item = new ZolQelIndicatorItem(row, _references);
    ZolUnicodeString number;
    // The count is read before the row is appended, so the names end in 0, 1, 2 and so on, and
    // start again at 0 on each rebuild.
    number.BuildFromNum(_rows->GetCount());
    item->SetName("ZolQelIndicatorItem" + number.ToString8());
    // Both names must reach the row before its first type change, since GetRememberedSymbol builds
    // its preference key from them.
    item->SetRepositoryName(_repositoryName);
    item->SetPreferenceName(_preferenceName);
    typedef ZolQelIndicatorItemGroup Group;
    item->AddHandler(ZolQelIndicatorItem::TypeChangedEvent(),
                     ZolNUVMethodHandler(this, &Group::OnTypeChanged));
    item->AddHandler(ZolQelIndicatorItem::ToleranceChangedEvent(),
                     ZolNUVMethodHandler(this, &Group::OnSymbolChanged));
    item->AddHandler(ZolQelIndicatorItem::ReferenceChangedEvent(),
                     ZolNUVMethodHandler(this, &Group::OnDatumChanged));
    _rows->Append(item);
  }
  ZolNUVAnnounce(this, "VisibleFlag");
}

int ZolQelIndicatorItemGroup::FindRow(ZolNUVEventArgs* args, ZolQelIndicatorItem*& item) const
{
  item = ZolSysDynamicCast<ZolQelIndicatorItem>(args->GetOrigin());
  // The collection counts from 0 and the group data from 1, so the second item is row 2. That
  // leaves 0 free to mean that the sender is no usable row, which the handlers test.
  const int row = item && item->GetData() && _data && _rows ? _rows->IndexOf(item) + 1 : 0;
  ZOL_CHECK_TRUE(row > 0);
  return row;
}

void ZolQelIndicatorItemGroup::OnTypeChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  ZolQelIndicatorItem* item = nullptr;
  const int row = FindRow(args, item);
  if (!row) return;
  // The order matters: the new indicator must exist before its symbol can be set. The item's data
  // already holds the new type, so GetRememberedSymbol looks under the new kind. If nothing usable
  // is remembered, SetIndicatorSymbol leaves the symbol that SetIndicatorType chose.
  _data->SetIndicatorType(item->GetData()->type, row);
  _data->SetIndicatorSymbol(item->GetRememberedSymbol(), row);
  // Empties the collection that holds the sending item, so item must not be used after this call.
  MakeRows();
}

void ZolQelIndicatorItemGroup::OnSymbolChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  ZolQelIndicatorItem* item = nullptr;
  // The rows stay as they are, because a new symbol changes neither the number of rows nor the
  // types they offer.
  if (const int row = FindRow(args, item)) _data->SetIndicatorSymbol(item->GetData()->symbol, row);
}

void ZolQelIndicatorItemGroup::OnDatumChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  ZolQelIndicatorItem* item = nullptr;
  if (const int row = FindRow(args, item)) _data->SetIndicatorDatum(item->GetData()->datum, row);
}

// ---- the text

void ZolQelIndicatorItemGroup::IndicatorTextChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const item = ZolSysDynamicCast<ZolQelTextIndicatorItem>(args->GetOrigin());
  ZOL_ENSURE_PTR(item && _data);
  ZOL_ENSURE_HANDLER(_textSymbols);
  // The symbols offered for the text go along with it, because the group data needs them to write
  // the text into the annotation. Entries of another class are left out.
  ZolSymbolEntries symbols;
  for (int i = 0; i < _textSymbols->GetCount(); ++i) {
    auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(_textSymbols->GetItem(i));
    ZOL_CHECK_PTR(symbol, continue);
    symbols.push_back(symbol);
  }
  _data->SetLocalTextIndicator(item->GetText(), ZolEngineeringSymbols(symbols));
}

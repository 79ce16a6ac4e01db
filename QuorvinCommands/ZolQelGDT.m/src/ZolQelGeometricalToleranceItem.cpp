/*
 * Runs one line of the tolerance panel: the combo of characteristics, the value, three references
 * and the lists to pick datums from. The edited texts live in _data. Setters used by the style
 * write into it, and handlers then raise the events that ZolQelGeometricalToleranceCtl turns into
 * notifications. Changes made by code go through methods such as ChangeValue and ChangeReference,
 * which also announce the property so that the display follows. After a change, references that
 * are no longer enabled are emptied. The combo is found when the template is applied and must be
 * there before its entries are touched.
 */
#include "ZolQelGeometricalToleranceItem.h"

#include "ZolFiles.h"
#include "ZolImage.h"
#include "ZolMemEntry.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVDataBlockFactory.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelIndicatorItemGroup.h"
#include "ZolQeuVIDFlyout.h"
#include "ZolSymbolCombo.h"
#include "ZolToleranceTokens.h"
#include "ZolUnsupportedUse.h"
#include "ZolVidCtlListView.h"

typedef ZolQelGeometricalToleranceItem Item;

ZOL_REGISTER(ZolQelGeometricalToleranceItem, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_EVENT(ZolQelGeometricalToleranceItem, ToleranceChangedEvent, "ToleranceChangedEvent", FromPanel,
              ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelGeometricalToleranceItem, ToleranceValueChangedEvent, "ToleranceValueChangedEvent",
              FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelGeometricalToleranceItem, ReferenceValue1ChangedEvent, "ReferenceValue1ChangedEvent",
              FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelGeometricalToleranceItem, ReferenceValue2ChangedEvent, "ReferenceValue2ChangedEvent",
              FromPanel, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelGeometricalToleranceItem, ReferenceValue3ChangedEvent, "ReferenceValue3ChangedEvent",
              FromPanel, ZolNUVEventArgs);

static constexpr char Catalog[] = "ZolQelGeometricalToleranceItem";
// Each of these serves twice: as the ID by which the entry is recognised in the combo and as the
// key of its help text in the catalog.
static constexpr char RemoveLine[] = "RemoveLine", NoTolLine[] = "NoTolLine";

// ---- what is published

template <int N>
static void DescribeReference(ZolNUVMetaClassBuilder* builder)
{
  // For N = 2 this publishes "ReferenceValue2", "ReferenceValue2EnableFlag",
  // "ReferenceValue2Selection" and so on. GetReferenceName builds the same names for the
  // announcements, so the two must agree.
  const ZolString name = ZolString("ReferenceValue") + std::to_string(N).c_str();
  builder->AddProperty(name, "ZolUnicodeString", ZolNUVGet<&Item::GetReference<N>>,
                       ZolNUVSet<&Item::SetReference<N>>);
  builder->AddProperty(name + "EnableFlag", "bool", ZolNUVGet<&Item::IsReferenceEnabled<N>>);
  builder->AddProperty(name + "Selection", "ZolVidTextSelection", ZolNUVGet<&Item::GetReferenceSelection<N>>,
                       ZolNUVSet<&Item::SetReferenceSelection<N>>);
  builder->AddProperty(name + "CursorPosition", "int", ZolNUVGet<&Item::GetReferenceCursor<N>>,
                       ZolNUVSet<&Item::SetReferenceCursor<N>>);
  builder->AddEventHandler(name + "Changed", "ZolNUVEventArgs",
                           ZolNUVHandler<&Item::ReferenceValueChanged<N>>);
  builder->AddEventHandler(name + "Activated", "ZolNUVEventArgs",
                           ZolNUVHandler<&Item::ReferenceValueActivated<N>>);
}

ZOL_NUV_BUILDER(ZolQelGeometricalToleranceItem, "ZolVidCtl")
{
  const auto addText = [&](const char* name, auto get, auto set) {
    builder->AddProperty(name, "ZolUnicodeString", get, set);
  };
  const auto addFlag = [&](const char* name, auto get) { builder->AddProperty(name, "bool", get); };
  // The setter receives a collection and fills it; there is nothing to read back.
  const auto addList = [&](const char* name, auto fill) {
    builder->AddProperty(name, "ZolINUVCollection", ZolNUVWriteOnly<>, fill);
  };
  ZOL_NUV_READ_ONLY(Item, RepositoryName, "ZolString");
  builder->AddProperty("IndicatorItemPreferenceName", "ZolString",
                       ZolNUVGet<&Item::GetIndicatorPreferenceName>);
  builder->AddProperty("IndicatorGroupData", "ZolQelIndicatorItemGroupData", ZolNUVGet<&Item::GetIndicators>);
  addText("IndicatorGroupLabelText", ZolNUVGet<&Item::GetIndicatorGroupLabel>, nullptr);
  addText("TextIndicatorLabelLabelText", ZolNUVGet<&Item::GetTextIndicatorLabel>, nullptr);
  addFlag("RestoreValues", ZolNUVGet<&Item::GetRestoreFlag>);
  addFlag("StoreValues", ZolNUVGet<&Item::GetStoreFlag>);

  ZOL_NUV_PROPERTY(Item, SelectedTolerance, "int");
  addText("ToleranceValue", ZolNUVGet<&Item::GetValue>, ZolNUVSet<&Item::SetValue>);
  ZOL_NUV_PROPERTY(Item, ValueSelection, "ZolVidTextSelection");
  builder->AddProperty("CursorPosition", "int", ZolNUVGet<&Item::GetValueCursor>,
                       ZolNUVSet<&Item::SetValueCursor>);
  addList("ValueSymbols", ZolNUVSet<&Item::FillValueSymbols>);
  ZOL_NUV_READ_ONLY(Item, SelectedValueSymbol, "ZolQeuFlyoutDataItem");
  addFlag("InsertValueSymbolsEnableFlag", ZolNUVGet<&Item::HasValueSymbols>);

  DescribeReference<1>(builder);
  DescribeReference<2>(builder);
  DescribeReference<3>(builder);
  addFlag("ReferenceGridVisibleFlag", ZolNUVGet<&Item::IsReferenceGridVisible>);
  addList("ReferenceSymbols", ZolNUVSet<&Item::FillReferenceSymbols>);
  ZOL_NUV_READ_ONLY(Item, SelectedReferenceSymbol, "ZolQeuFlyoutDataItem");
  addList("TextIndicatorEngSymbols", ZolNUVSet<&Item::FillTextSymbols>);

  addFlag("ExistingDatumGridVisibleFlag", ZolNUVGet<&Item::HasDatums>);
  addFlag("ExistingDatumSystemGridVisibleFlag", ZolNUVGet<&Item::HasDatumSystems>);
  builder->AddProperty("DatumListExpandedFlag", "bool", ZolNUVGet<&Item::IsDatumListExpanded>,
                       ZolNUVSet<&Item::SetDatumListExpanded>);
  builder->AddProperty("DatumSystemListExpandedFlag", "bool", ZolNUVGet<&Item::IsDatumSystemListExpanded>,
                       ZolNUVSet<&Item::SetDatumSystemListExpanded>);

  builder->AddEvent("ToleranceChangedEvent", &Item::ToleranceChangedEvent);
  builder->AddEvent("ToleranceValueChangedEvent", &Item::ToleranceValueChangedEvent);
  builder->AddEvent("ReferenceValue1ChangedEvent", &Item::ReferenceValue1ChangedEvent);
  builder->AddEvent("ReferenceValue2ChangedEvent", &Item::ReferenceValue2ChangedEvent);
  builder->AddEvent("ReferenceValue3ChangedEvent", &Item::ReferenceValue3ChangedEvent);

  const auto addHandler = [&](const char* name, auto make) {
    builder->AddEventHandler(name, "ZolNUVEventArgs", make);
  };
  addHandler("ToleranceChanged", ZolNUVHandler<&Item::ToleranceChanged>);
  addHandler("ToleranceValueChanged", ZolNUVHandler<&Item::ToleranceValueChanged>);
  addHandler("ValueSymbolInserted", ZolNUVHandler<&Item::ValueSymbolInserted>);
  addHandler("ReferenceSymbolInserted", ZolNUVHandler<&Item::ReferenceSymbolInserted>);
  addHandler("EraseReferenceClick", ZolNUVHandler<&Item::EraseReferenceClick>);
  builder->AddEventHandler("DatumSystemSelectionChanged", "ZolVidMdlSelectionChangedEventArgs",
                           ZolNUVHandler<&Item::DatumSystemSelectionChanged>);
  builder->AddEventHandler("DatumSelectionChanged", "ZolVidMdlSelectionChangedEventArgs",
                           ZolNUVHandler<&Item::DatumSelectionChanged>);
}

// ---- life

ZolQelGeometricalToleranceItem::ZolQelGeometricalToleranceItem(ZolQelGeometricalToleranceItemData* data,
                                                               const ZolToleranceChoices& choices,
                                                               bool hasNoTolLine)
    : _data(data), _choices(choices), _hasNoTolLine(hasNoTolLine)
{
  ZOL_ENSURE_PTR(_data);
  // The members are set before this because TemplateDataUpdated works with _choices and
  // _hasNoTolLine.
  SetCustomStyle("ZolQelGeometricalToleranceItem.nuvstyle", "Default", "");
}

void ZolQelGeometricalToleranceItem::TemplateDataUpdated()
{
  _combo = ZolSysDynamicCast<ZolVidCtlCustomCombo>(RetrieveNuvNamedObject("ToleranceTypesCombo"));
  ZOL_ENSURE_PTR(_combo);
  // Form, position, runout: GetSelectedTolerance counts through the groups in this order, so a
  // change here must be made there too, or the wrong entry is shown as selected.
  for (const ZolSymbolEntries* const group : {&_choices.form, &_choices.position, &_choices.runout})
    ZolShowSymbols(_combo, *group);
  // This needs the symbols to be in the combo already, as the special entries stand behind them.
  SetNoTolLineEntry(_hasNoTolLine);

  const struct {
    const char *view, *visible;
    const ZolReferenceItems& rows;
  } lists[] = {{"DatumSystemList", "ExistingDatumSystemGridVisibleFlag", _choices.datumSystems},
               {"DatumList", "ExistingDatumGridVisibleFlag", _choices.datums}};
  for (const auto& list : lists) {
    // A list without rows is left as it is, and its visibility is not announced.
    if (list.rows.empty()) continue;
    auto* const view = ZolSysDynamicCast<ZolVidCtlListView>(RetrieveNuvNamedObject(list.view));
    ZOL_ENSURE_PTR(view);
    view->SetDataTemplate("ZolQelReferenceItemData.nuvstyle", "ZolQelReferenceItemDataTemplate");
    const auto rows = ZolTake(new ZolVidMdlStandardList);
    for (const auto& row : list.rows) rows->Append(row);
    view->SetSourceModel(rows);
    // The getter behind this property depends on the rows, so the style is told to read it again
    // now that the view is filled.
    ZolNUVAnnounce(this, list.visible);
  }

  auto* const group =
      ZolSysDynamicCast<ZolQelIndicatorItemGroup>(RetrieveNuvNamedObject("LocalIndicatorGroup"));
  ZOL_ENSURE_PTR(group);
  // The indicators are offered the single datums, not the datum systems.
  group->SetReferenceItems(_choices.datums);
}

// ---- the characteristic

/** An entry of the combo that is no characteristic. */
static ZolBaseUnknown_var MakeSpecialLine(const char* id, const char* icon)
{
  ZolNUVDataBlockFactory factory;
  const auto declare = [&factory](const char* name, const char* type, const ZolBaseUnknown_var& value) {
    factory.DeclareProperty(name, type, 0, "", value, 1, 0, "");
  };
  declare("ShortHelp", "ZolUnicodeString",
          ZolNUVBox<ZolUnicodeString>::Box(ZolMsgCatalog::BuildMessage(Catalog, id)));
  // The entry shows a picture from a file, where a characteristic shows a symbol.
  declare("ImageAvailability", "bool", ZolNUVBox<bool>::Box(true));
  declare("SymbolAvailability", "bool", ZolNUVBox<bool>::Box(false));
  declare("Image", "ZolPixelImage",
          ZolTake(ZolPixelImage::CreateFromFile("PNG", ZolGetImagePathName(icon), 1)));
  // GetLineID reads this property back; it is what tells the special entries from one another.
  declare("ID", "ZolString", ZolNUVBox<ZolString>::Box(id));
  return ZolTake(factory.CreateDataBlock());
}

/** Empty without a line. */
static ZolString GetLineID(const ZolVidCtlCustomCombo* combo, int index)
{
  ZolString id;
  if (const ZolINUVIntrospectable_var line = combo->GetLineData(index))
    ZolNUVBox<ZolString>::Unbox(line->GetProperty("ID"), id);
  return id;
}

// This entry, if shown, is the last of the combo, so looking at the last line is enough. Asking
// for the state that is already there changes nothing.
void ZolQelGeometricalToleranceItem::SetRemoveLineEntry(bool show)
{
  ZOL_ENSURE_PTR(_combo);
  ZOL_ENSURE_TRUE(_combo->GetLineCount() > 0);
  const int last = _combo->GetLineCount() - 1;
  const bool isShown = GetLineID(_combo, last) == RemoveLine;
  if (isShown && !show) _combo->RemoveLine(last);
  if (!isShown && show) _combo->AppendLine(MakeSpecialLine(RemoveLine, "I_RemoveLineOn.png"));
}

// Adds or removes the "no tolerance" entry, which stands behind the characteristics and in front
// of the remove entry if there is one. Callers may ask for the present state again; nothing then
// happens.
void ZolQelGeometricalToleranceItem::SetNoTolLineEntry(bool show)
{
  ZOL_ENSURE_PTR(_combo);
  ZOL_ENSURE_TRUE(_combo->GetLineCount() > 1);
  const int last = _combo->GetLineCount() - 1;
  // With 14 characteristics at 0 to 13, this entry at 14 and the remove entry at 15, last is 15
  // and the match is found at last - 1 = 14. Without the remove entry it is last itself. Two lines
  // at least are required above so that last - 1 is a valid index.
  const int present = GetLineID(_combo, last) == NoTolLine       ? last
                      : GetLineID(_combo, last - 1) == NoTolLine ? last - 1
                                                                 : -1;
  if (present >= 0 && !show) {
    // The chosen entry is about to disappear, so the line moves to a characteristic first. Index 2
    // is the third entry of the combo, counted from 0, and relies on circularity standing there in
    // the form group.
    if (_data && _data->token == ZolToleranceTokens::None) {
      constexpr int Circularity = 2;
      SetSelectedTolerance(Circularity);
      ZolNUVAnnounce(this, "SelectedTolerance");
      ChangeTolerance();
    }
    _combo->RemoveLine(present);
  }
  // With 14 characteristics alone, last is 13 and the entry goes to 14, the end. With the remove
  // entry at 14, last is 14; the new entry takes that place and the remove entry moves to 15, so
  // it stays last.
  if (present < 0 && show)
    _combo->InsertLine(MakeSpecialLine(NoTolLine, "I_Xqb_InsertSymbol.png"),
                       GetLineID(_combo, last) == RemoveLine ? last : last + 1);
}

// Gives the combo index of the token in _data. With 4 form entries, the third position entry is 4
// + 2 = 6. The "no tolerance" token gives the number of characteristics, which is the index right
// behind them, where its entry stands. An empty or unknown token gives -1.
int ZolQelGeometricalToleranceItem::GetSelectedTolerance() const
{
  ZOL_CHECK_PTR(_data, return -1);
  int index = 0;
  for (const ZolSymbolEntries* const group : {&_choices.form, &_choices.position, &_choices.runout})
    for (const auto& symbol : *group) {
      if (symbol->GetLabel() == _data->token) return index;
      ++index;
    }
  return _data->token == ZolToleranceTokens::None ? index : -1;
}

// Only writes the token; raising the event is left to ToleranceChanged. An index of -1 means that
// nothing is selected in the combo and leaves the token as it was.
void ZolQelGeometricalToleranceItem::SetSelectedTolerance(int index)
{
  if (index == -1) return;
  ZOL_ENSURE_PTR(_combo);
  const ZolBaseUnknown_var line = _combo->GetLineData(index);
  ZOL_ENSURE_HANDLER(line);
  ZOL_ENSURE_PTR(_data);
  const ZolString id = GetLineID(_combo, index);
  // A characteristic is recognised by its type, a special entry by its ID. The remove entry leaves
  // an empty token, and that is what the control passes on for this line.
  if (const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(line))
    _data->token = symbol->GetLabel();
  else if (id == RemoveLine)
    _data->token = "";
  else if (id == NoTolLine)
    _data->token = ZolToleranceTokens::None;
}

void ZolQelGeometricalToleranceItem::ToleranceChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_TRUE(Raise(ToleranceChangedEvent()));
  // After another characteristic the next symbol or datum goes to the first reference again, and
  // the data is asked anew which references it allows.
  _activeReference = 0;
  UpdateReferenceFlags();
}

// ---- the value

void ZolQelGeometricalToleranceItem::SetValue(const ZolUnicodeString& value)
{
  ZOL_ENSURE_PTR(_data);
  // No event here: the style writes the text through this setter, and ToleranceValueChanged is the
  // handler that reports it.
  _data->value = value;
}

void ZolQelGeometricalToleranceItem::SetValueCursor(int position)
{
  // An unchanged position is not announced, which keeps the style and this setter from calling
  // each other in turn.
  if (position == _valuePlace.cursor) return;
  _valuePlace.cursor = position;
  ZolNUVAnnounce(this, "CursorPosition");
}

void ZolQelGeometricalToleranceItem::ToleranceValueChanged(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_TRUE(Raise(ToleranceValueChangedEvent()));
  _activeReference = 0;
  UpdateReferenceFlags();
}

// For a value set by code: it is shown and then reported just as if the user had typed it. The
// handler does not look at its arguments, so null will do. _data must have been checked by the
// caller.
void ZolQelGeometricalToleranceItem::ChangeValue(const ZolUnicodeString& value)
{
  _data->value = value;
  ZolNUVAnnounce(this, "ToleranceValue");
  ToleranceValueChanged(this, nullptr);
}

/** The symbol just picked in the flyout; a missing one is a failed check. */
static const ZolQeuFlyoutDataItemEngSymb* GetPickedSymbol(ZolNUVEventArgs* args)
{
  const auto* const flyout = ZolSysDynamicCast<ZolQeuVIDFlyout>(args->GetOrigin());
  ZOL_CHECK_PTR(flyout, return nullptr);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(flyout->GetSelectedItem());
  ZOL_CHECK_PTR(symbol);
  return symbol;
}

void ZolQelGeometricalToleranceItem::ValueSymbolInserted(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const ZolQeuFlyoutDataItemEngSymb* const symbol = GetPickedSymbol(args);
  if (!symbol) return;
  // Remembered until StoreValues writes it, so that a later panel can offer this symbol first.
  _lastValueSymbol = symbol->GetLabel();
  ZOL_ENSURE_PTR(_data);
  _valuePlace.Insert(_data->value, symbol->GetSymbolUnicodeChar());
  // Insert works on the text at the kept place, so text, selection and cursor are read again by
  // the style.
  for (const char* const shown : {"ToleranceValue", "ValueSelection", "CursorPosition"})
    ZolNUVAnnounce(this, shown);
  ToleranceValueChanged(this, nullptr);
}

// ---- the references

static ZolString GetReferenceName(int reference)
{
  return ZolString("ReferenceValue") + std::to_string(reference).c_str();
}

void ZolQelGeometricalToleranceItem::MoveReferenceCursor(int reference, int position)
{
  // Bound by reference, so the assignment below changes the kept place itself. As with the value,
  // an unchanged position is not announced.
  int& cursor = _referencePlaces[reference - 1].cursor;
  if (position == cursor) return;
  cursor = position;
  ZolNUVAnnounce(this, GetReferenceName(reference) + "CursorPosition");
}

// Sets a reference by code, numbered from 1: it is stored, shown and reported. It does not check
// whether the reference is enabled; UpdateReferenceFlags empties it afterwards if it is not.
void ZolQelGeometricalToleranceItem::ChangeReference(int reference, const ZolUnicodeString& text)
{
  _data->references[reference - 1] = text;
  ZolNUVAnnounce(this, GetReferenceName(reference));
  TellReference(reference);
}

void ZolQelGeometricalToleranceItem::TellReference(int reference)
{
  // The events are obtained through functions, so the table holds those and calls just the one
  // needed: reference 2 takes events[1].
  ZolNUVEvent* (*const events[])() = {&ReferenceValue1ChangedEvent, &ReferenceValue2ChangedEvent,
                                      &ReferenceValue3ChangedEvent};
  ZOL_ENSURE_TRUE(Raise(events[reference - 1]()));
  UpdateReferenceFlags();
}

// Refreshes what the style shows of the references and empties those the data no longer allows.
// ChangeReference leads back here through TellReference, and the recursion ends because a text is
// emptied before the next round. With "A", "B", "C" and none allowed, clearing 3 leads to a round
// that clears 2, and that to one that clears 1; the outer loops then find nothing left to do.
void ZolQelGeometricalToleranceItem::UpdateReferenceFlags()
{
  ZolNUVAnnounce(this, "ReferenceGridVisibleFlag");
  for (int i = 1; i <= 3; ++i) ZolNUVAnnounce(this, GetReferenceName(i) + "EnableFlag");
  for (int i = 3; _data && i >= 1; --i)
    if (!_data->references[i - 1].IsEmpty() && !_data->IsReferenceValueEnabled(i)) ChangeReference(i, "");
}

// Tells which reference takes the next symbol or datum: the active one if it is 2 or 3 and
// enabled, else the first if that is enabled, else 0. If 3 is active but disabled, the result is
// 1. A result other than 0 also means that _data is there, and callers rely on it.
int ZolQelGeometricalToleranceItem::GetTakingReference() const
{
  ZOL_CHECK_PTR(_data, return 0);
  if (_activeReference > 1 && _data->IsReferenceValueEnabled(_activeReference)) return _activeReference;
  return _data->IsReferenceValueEnabled(1) ? 1 : 0;
}

void ZolQelGeometricalToleranceItem::ReferenceSymbolInserted(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const ZolQeuFlyoutDataItemEngSymb* const symbol = GetPickedSymbol(args);
  if (!symbol) return;
  // Remembered even if no reference can take the symbol, since the user has picked it in the
  // flyout.
  _lastReferenceSymbol = symbol->GetLabel();
  const int reference = GetTakingReference();
  if (!reference) return;
  _referencePlaces[reference - 1].Insert(_data->references[reference - 1], symbol->GetSymbolUnicodeChar());
  // The empty suffix stands for the text itself: "ReferenceValue2", then
  // "ReferenceValue2Selection" and "ReferenceValue2CursorPosition".
  for (const char* const shown : {"", "Selection", "CursorPosition"})
    ZolNUVAnnounce(this, GetReferenceName(reference) + shown);
  TellReference(reference);
}

void ZolQelGeometricalToleranceItem::EraseReferenceClick(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_data);
  // The texts are emptied together before the first event. Otherwise telling about reference 3
  // could make UpdateReferenceFlags clear and report another one, which the loop below would then
  // report a second time.
  for (ZolUnicodeString& reference : _data->references) reference = "";
  for (const int reference : {3, 2, 1}) ChangeReference(reference, "");
  _activeReference = 0;
}

/** What the user has picked in a list, which then has nothing selected: the same row can be picked again. */
static ZolVar<ZolQelReferenceItemData> TakePickedRow(ZolVidMdlSelectionChangedEventArgs* args)
{
  // Clearing the selection below may raise this event once more, with no index; that call ends
  // here.
  if (args->GetSelectedIndexes().empty()) return nullptr;
  auto* const list = ZolSysDynamicCast<ZolVidCtlListView>(args->GetOrigin());
  ZOL_CHECK_PTR(list && list->GetSourceModel(), return nullptr);
  // Fetched and held before Clear, so the row does not depend on the selection any longer.
  const ZolVar<ZolQelReferenceItemData> row = ZolSysDynamicCast<ZolQelReferenceItemData>(
      list->GetSourceModel()->GetItem(args->GetSelectedIndexes()[0]));
  list->GetSelectionModel()->Clear();
  ZOL_CHECK_PTR(row);
  return row;
}

void ZolQelGeometricalToleranceItem::DatumSystemSelectionChanged(ZolBaseUnknown*,
                                                                 ZolVidMdlSelectionChangedEventArgs* args)
{
  const ZolVar<ZolQelReferenceItemData> system = TakePickedRow(args);
  if (!system) return;
  ZOL_ENSURE_PTR(_data);
  const ZolUnicodeString picked[] = {system->GetReferenceValue1(), system->GetReferenceValue2(),
                                     system->GetReferenceValue3()};
  // The three texts are in place before the first event, so a listener does not see a mix of the
  // old and the new system. A reference that is not allowed is emptied during the first
  // TellReference.
  std::copy(picked, picked + 3, _data->references);
  for (const int reference : {1, 2, 3}) ZolNUVAnnounce(this, GetReferenceName(reference));
  for (const int reference : {1, 2, 3}) TellReference(reference);
}

void ZolQelGeometricalToleranceItem::DatumSelectionChanged(ZolBaseUnknown*,
                                                           ZolVidMdlSelectionChangedEventArgs* args)
{
  const ZolVar<ZolQelReferenceItemData> datum = TakePickedRow(args);
  const int reference = datum ? GetTakingReference() : 0;
  if (!reference) return;
  const ZolUnicodeString& present = _data->references[reference - 1];
  // A datum picked for a filled reference is joined to it: "A" and then B give "A-B", while an
  // empty reference becomes "B".
  ChangeReference(reference, (present.IsEmpty() ? "" : present + "-") + datum->GetReferenceValue1());
  // The next pick goes one reference further, up to the third. From empty references, A goes to 1
  // and the active one becomes 2; B then goes to 2, or, if 2 is not enabled, joins the first as
  // "A-B".
  _activeReference = std::min(reference + 1, 3);
}

// ---- symbols, indicators and lists

void ZolQelGeometricalToleranceItem::Fill(ZolINUVCollection* collection,
                                          const ZolSymbolEntries& symbols) const
{
  ZOL_ENSURE_HANDLER(collection);
  // The old content goes first, so filling the same collection again does not double the symbols.
  collection->RemoveAll();
  for (const auto& symbol : symbols) collection->Append(symbol);
}

/** The one inserted last, in any panel. */
static ZolQeuFlyoutDataItem* FindLastSymbol(const ZolSymbolEntries& symbols, const char* key)
{
  ZOL_CHECK_TRUE(!symbols.empty(), return nullptr);
  const auto last = ZolMemEntry{key, "DraftingSession"}.CheckedRestore<ZolUnicodeString>();
  for (const auto& symbol : symbols)
    if (symbol->GetLabel() == last) return symbol;
  // Nothing remembered, or a symbol that is not among these: the first is offered.
  return symbols.front();
}

// FindLastSymbol reads under these two keys and StoreValues writes under them, both in the
// session's repository and not in the one named in _choices.
static constexpr char ValueSymbolKey[] = "GDTEnggSymbolInTolValPreference";
static constexpr char ReferenceSymbolKey[] = "GDTEnggSymbolInDatumPreference";

ZolQeuFlyoutDataItem* ZolQelGeometricalToleranceItem::GetSelectedValueSymbol() const
{
  return FindLastSymbol(_choices.valueSymbols, ValueSymbolKey);
}

ZolQeuFlyoutDataItem* ZolQelGeometricalToleranceItem::GetSelectedReferenceSymbol() const
{
  return FindLastSymbol(_choices.referenceSymbols, ReferenceSymbolKey);
}

ZolQelIndicatorItemGroupData* ZolQelGeometricalToleranceItem::GetIndicators() const
{
  // The cast gives both branches the same pointer type. Without data there are no indicators.
  return _data ? static_cast<ZolQelIndicatorItemGroupData*>(_data->indicators) : nullptr;
}

ZolUnicodeString ZolQelGeometricalToleranceItem::GetIndicatorGroupLabel() const
{
  return ZolMsgCatalog::BuildMessage(Catalog, "GroupLabelText");
}

ZolUnicodeString ZolQelGeometricalToleranceItem::GetTextIndicatorLabel() const
{
  return ZolMsgCatalog::BuildMessage(Catalog, "TextIndicatorLabelLabelText");
}

// Whether a list was left open. The repository is saved with the values.

static constexpr char DatumListKey[] = "GeometricalTolerance_DatumList_ExpandedFlag";
static constexpr char DatumSystemListKey[] = "GeometricalTolerance_DatumSystemList_ExpandedFlag";

static bool IsExpanded(const ZolString& repository, const char* key)
{
  // A list with no entry yet counts as closed, unlike the global indicators of the control, which
  // are open by default.
  return ZolMemEntry{key, repository}.CheckedRestore<int>() == 1;
}

// The flag arrives as a bool and is turned into an int by the parameter, because WritePreference
// takes an address and IsExpanded reads an int.
static void SetExpanded(const ZolString& repository, const char* key, int expanded)
{
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(repository);
  ZOL_ENSURE_PTR(preferences);
  // Written as soon as the list is opened or closed, without waiting for StoreValues.
  preferences->WritePreference(key, &expanded);
}

bool ZolQelGeometricalToleranceItem::IsDatumListExpanded() const
{
  return IsExpanded(_choices.repositoryName, DatumListKey);
}

void ZolQelGeometricalToleranceItem::SetDatumListExpanded(bool expanded)
{
  SetExpanded(_choices.repositoryName, DatumListKey, expanded);
}

bool ZolQelGeometricalToleranceItem::IsDatumSystemListExpanded() const
{
  return IsExpanded(_choices.repositoryName, DatumSystemListKey);
}

void ZolQelGeometricalToleranceItem::SetDatumSystemListExpanded(bool expanded)
{
  SetExpanded(_choices.repositoryName, DatumSystemListKey, expanded);
}

// ---- reset and remembered values

void ZolQelGeometricalToleranceItem::ResetValues(int line)
{
  ZOL_ENSURE_PTR(_data);
  // The data resets itself, depending on the line number. The calls below then feed the values
  // back through the usual methods, so that the display and the listeners learn of them.
  _data->ResetValues(line);
  ChangeValue(_data->value);
  for (const int reference : {1, 2, 3}) ChangeReference(reference, _data->references[reference - 1]);
  // An empty token matches no entry of the combo, so there is no selection to show.
  if (!_data->token.IsEmpty()) ZolNUVAnnounce(this, "SelectedTolerance");
  ChangeTolerance();
  // The getter is read again, which brings the reset indicators into the display.
  ZolNUVAnnounce(this, "IndicatorGroupData");
}

// RestoreValues and StoreValues share these keys and the one built below, such as
// "GeometricalTolerance_ReferenceValue2"; changing one makes values stored earlier unreachable.
static constexpr char ToleranceKey[] = "GeometricalTolerance_Tolerance";
static constexpr char ValueKey[] = "GeometricalTolerance_ToleranceValue";
static ZolString GetReferenceKey(int reference)
{
  return "GeometricalTolerance_" + GetReferenceName(reference);
}

// Brings back what StoreValues has written. FirstLine also restores the characteristic and sets
// the flag the style reads; other modes keep the token already in the data. The characteristic
// comes before the references, because whether a reference is enabled is asked of the data as it
// then is.
void ZolQelGeometricalToleranceItem::RestoreValues(RestoreMode mode)
{
  ZOL_ENSURE_PTR(_data);
  if (mode == FirstLine) {
    _isRestored = true;
    ZolNUVAnnounce(this, "RestoreValues");
  }
  const auto* const preferences =
      ZolSysPreferenceRepository::GetPreferenceRepository(_choices.repositoryName);
  ZOL_ENSURE_PTR(preferences);
  const auto read = [preferences](const ZolString& key) {
    // Starts empty, so a key for which nothing is read gives an empty text.
    ZolUnicodeString text;
    preferences->ReadPreference(key, &text);
    return text;
  };

  if (mode == FirstLine) {
    ZolUnicodeString token = read(ToleranceKey);
    // With no characteristic remembered, the line starts with circularity.
    if (token.IsEmpty()) token = ZolToleranceTokens::GetToken(DftGDTCircularity);
    // The same token as before is neither announced nor reported; the value below is treated
    // likewise.
    if (token != _data->token) {
      _data->token = token;
      ZolNUVAnnounce(this, "SelectedTolerance");
      ChangeTolerance();
    }
  }
  if (const ZolUnicodeString value = read(ValueKey); value != _data->value) ChangeValue(value);
  for (const int reference : {1, 2, 3}) {
    const ZolUnicodeString remembered = read(GetReferenceKey(reference));
    // Asked anew in each turn, after the references before it have been set.
    const bool isAllowed = _data->IsReferenceValueEnabled(reference);
    // An allowed reference takes the remembered text, even an empty one. One that is not allowed
    // is emptied if it holds something, and otherwise left alone without an event. With "A", "B",
    // "C" remembered, 3 not allowed and still empty, 1 and 2 are set and 3 is not reported.
    if (isAllowed || !_data->references[reference - 1].IsEmpty())
      ChangeReference(reference, isAllowed ? remembered : "");
  }
}

void ZolQelGeometricalToleranceItem::StoreValues()
{
  ZOL_ENSURE_PTR(_data);
  _isStored = true;
  // Set and announced before the repository is fetched, so the style gets to see the flag in any
  // case.
  ZolNUVAnnounce(this, "StoreValues");

  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(_choices.repositoryName);
  ZOL_ENSURE_PTR(preferences);
  preferences->WritePreference(ToleranceKey, &_data->token);
  preferences->WritePreference(ValueKey, &_data->value);
  for (const int reference : {1, 2, 3})
    preferences->WritePreference(GetReferenceKey(reference), &_data->references[reference - 1]);

  // If no symbol was inserted through this item, the entry left by an earlier one is kept.
  if (!_lastValueSymbol.IsEmpty())
    ZolMemEntry{ValueSymbolKey, "DraftingSession"}.CheckedStore(_lastValueSymbol);
  if (!_lastReferenceSymbol.IsEmpty())
    ZolMemEntry{ReferenceSymbolKey, "DraftingSession"}.CheckedStore(_lastReferenceSymbol);
}

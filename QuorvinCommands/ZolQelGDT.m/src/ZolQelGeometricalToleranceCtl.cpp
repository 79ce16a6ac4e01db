/*
 * Runs the panel in which the lines of a geometrical tolerance are edited. A line is a page of
 * _tab holding a ZolQelGeometricalToleranceItem; the control listens to the item's events, works
 * out the line number and passes the change on to its father as a notification. In the other
 * direction, its methods add, remove, reset, restore and store lines. Lines count from 1 and pages
 * from 0. _tab is found when the template is applied, so the methods that work on lines need that
 * to have happened.
 */
#include "ZolQelGeometricalToleranceCtl.h"

#include "ZolDrwAnnotationServices.h"
#include "ZolIDftStyleManager.h"
#include "ZolMemEntry.h"
#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelEngSymbButton.h"
#include "ZolQelGeometricalTolerancePanel.h"
#include "ZolQelTextIndicatorItem.h"
#include "ZolQerFraPanel.h"
#include "ZolToleranceNotifs.h"
#include "ZolUnsupportedUse.h"
#include "ZolVidCtlTab.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelGeometricalToleranceCtl, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ZolQelGeometricalToleranceCtl, "ZolVidCtl")
{
  typedef ZolQelGeometricalToleranceCtl Ctl;
  ZOL_NUV_READ_ONLY(Ctl, RepositoryName, "ZolString");
  ZOL_NUV_READ_ONLY(Ctl, UpTextPreferenceName, "ZolString");
  ZOL_NUV_READ_ONLY(Ctl, LowTextPreferenceName, "ZolString");
  // The setter of such a property receives a collection and fills it; there is nothing to read
  // back.
  const auto addList = [&](const char* name, auto fill) {
    builder->AddProperty(name, "ZolINUVCollection", ZolNUVWriteOnly<>, fill);
  };
  addList("FormTolerances", ZolNUVSet<&Ctl::FillFormTolerances>);
  addList("PositionTolerances", ZolNUVSet<&Ctl::FillPositionTolerances>);
  addList("RunoutTolerances", ZolNUVSet<&Ctl::FillRunoutTolerances>);
  addList("TextIndicatorEngSymbols", ZolNUVSet<&Ctl::FillTextSymbols>);
  builder->AddProperty("GlobalIndicatorsExpandedFlag", "bool", ZolNUVGet<&Ctl::AreGlobalIndicatorsExpanded>,
                       ZolNUVSet<&Ctl::SetGlobalIndicatorsExpanded>);
  builder->AddProperty("RestoreValues", "bool", ZolNUVGet<&Ctl::GetRestoreFlag>);
  builder->AddProperty("StoreValues", "bool", ZolNUVGet<&Ctl::GetStoreFlag>);
  ZOL_NUV_PROPERTY(Ctl, UpTextIndicator, "ZolUnicodeString");
  ZOL_NUV_PROPERTY(Ctl, DownTextIndicator, "ZolUnicodeString");
  ZOL_NUV_HANDLER(Ctl, UpTextIndicatorChanged);
  ZOL_NUV_HANDLER(Ctl, DownTextIndicatorChanged);
}

// ---- life

static constexpr char ExpandedKey[] = "GeometricalTolerance_GlobalIndicators_ExpandedFlag";

ZolVidFraWindow* ZolQelGeometricalToleranceCtl::CreatePanel(ZolCommand* father,
                                                            const ZolToleranceChoices& choices)
{
  auto* const control = new ZolQelGeometricalToleranceCtl(choices);
  auto* const panel = new ZolQelGeometricalTolerancePanel(control, choices.repositoryName);
  // Notifications climb this chain: Tell sends them to the panel, whose father is the command.
  // Without it the changes would reach nobody.
  control->SetFather(panel);
  panel->SetFather(father);

  constexpr int Sides = 24, Right = 8;
  auto* const window = new ZolQerFraPanel(father, "GeometricalTolerancePanel", panel, Sides, Right, 1);
  ZolSetLook(*window, {.title = ZolMsgCatalog::BuildMessage("ZolQelGeometricalToleranceCtl", "Title"),
                       .icon = "I_Xqb_GDT.png",
                       .isResizable = true,
                       .isStretchable = true,
                       .hasCloseButton = false});
  window->SetDefaultButton(panel->GetOkButton());
  return window;
}

// The group of global indicators is open unless something other than 1 was stored: no entry gives
// 1 and so true, a stored 0 gives false.
ZolQelGeometricalToleranceCtl::ZolQelGeometricalToleranceCtl(const ZolToleranceChoices& choices)
    : _choices(choices),
      _isExpanded(ZolMemEntry{ExpandedKey, choices.repositoryName}.CheckedRestore<int>().value_or(1) == 1)
{
  SetCustomStyle("ZolQelGeometricalToleranceCtl.nuvstyle", "Panel", "");
}

void ZolQelGeometricalToleranceCtl::TemplateDataUpdated()
{
  _tab = ZolSysDynamicCast<ZolVidCtlTab>(RetrieveNuvNamedObject("ToleranceItemsTab"));
}

void ZolQelGeometricalToleranceCtl::Tell(ZolNotification* notification)
{
  // Callers pass a notification fresh from new and keep no hold on it; ZolTake takes it over here.
  SendNotification(GetFather(), ZolTake(notification));
}

// ---- buttons and symbols

void ZolQelGeometricalToleranceCtl::FillButtons(ZolINUVCollection* buttons,
                                                const ZolSymbolEntries& characteristics)
{
  ZOL_ENSURE_HANDLER(buttons);
  // The collection may be filled again, so the old buttons go first and none appears twice.
  buttons->RemoveAll();
  for (const auto& characteristic : characteristics) {
    auto* const button = new ZolQelEngSymbButton(characteristic);
    button->AddHandler(ZolQelEngSymbButton::Press(),
                       ZolNUVMethodHandler(this, &ZolQelGeometricalToleranceCtl::OnSymbolButtonPressed));
    buttons->Append(button);
  }
}

void ZolQelGeometricalToleranceCtl::FillTextSymbols(ZolINUVCollection* symbols)
{
  ZOL_ENSURE_HANDLER(symbols);
  symbols->RemoveAll();
  for (const auto& symbol : _choices.textSymbols) symbols->Append(symbol);
}

void ZolQelGeometricalToleranceCtl::OnSymbolButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const button = ZolSysDynamicCast<ZolQelEngSymbButton>(args->GetOrigin());
  ZOL_ENSURE_PTR(button);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(button->GetFlyoutData());
  ZOL_ENSURE_PTR(symbol);
  // Pressing a button adds no line here. The label goes out as the token, and the receiver decides
  // what to do with it.
  Tell(new ZolQelToleranceAddedNotif(symbol->GetLabel()));
}

// ---- lines

static ZolUnicodeString ToText(int number)
{
  ZolUnicodeString text;
  text.BuildFromNum(number);
  return text;
}

void ZolQelGeometricalToleranceCtl::AddLine(ZolQelGeometricalToleranceItemData* data, bool canBeRemoved)
{
  typedef ZolQelGeometricalToleranceItem Item;
  typedef ZolQelGeometricalToleranceCtl Ctl;
  ZOL_ENSURE_HANDLER(data && _tab);
  const int before = _tab->GetPageCount();
  // The entry for "no tolerance" is offered from the second line on, and only with a value. A
  // second line with "0.1" has before = 1 and gets it; a first line does not, whatever its value.
  auto* const item = new Item(data, _choices, before > 0 && !data->value.IsEmpty());
  item->SetRemoveLineEntry(canBeRemoved);
  const auto listen = [&](ZolNUVEvent* event, auto method) {
    item->AddHandler(event, ZolNUVMethodHandler(this, method));
  };
  listen(Item::ToleranceChangedEvent(), &Ctl::OnToleranceChanged);
  listen(Item::ToleranceValueChangedEvent(), &Ctl::OnToleranceValueChanged);
  listen(Item::ReferenceValue1ChangedEvent(), &Ctl::OnReferenceValueChanged<1>);
  listen(Item::ReferenceValue2ChangedEvent(), &Ctl::OnReferenceValueChanged<2>);
  listen(Item::ReferenceValue3ChangedEvent(), &Ctl::OnReferenceValueChanged<3>);
  _tab->AddPage(ToText(before + 1), "", item, 1, 1, 0, 0);
}

void ZolQelGeometricalToleranceCtl::AddRestoredLine(ZolQelGeometricalToleranceItemData* data)
{
  AddLine(data, true);
  // AddLine appends, so the page count is also the number of the new line. AddedLine keeps the
  // characteristic that came with the data and restores the value and the references.
  ZolQelGeometricalToleranceItem* const added = _tab ? GetLine(_tab->GetPageCount()) : nullptr;
  if (added) added->RestoreValues(ZolQelGeometricalToleranceItem::AddedLine);
}

void ZolQelGeometricalToleranceCtl::RemoveLine(int line)
{
  ZOL_ENSURE_PTR(_tab);
  _tab->RemovePage(line - 1);
  const int left = _tab->GetPageCount();
  // The lines behind the removed one move up, so labels and the line numbers kept by the
  // indicators are written anew.
  for (int i = 1; i <= left; ++i) {
    _tab->SetPageLabel(i - 1, ToText(i), "");
    if (const auto* const item = GetLine(i)) item->GetIndicators()->SetLine(i);
  }
  // The line that moved into the gap becomes current, or the last one if there is none. Of four
  // lines, removing 2 leaves 3 and selects min(2, 3) - 1 = page 1; removing 4 selects page 2.
  if (line > 0) _tab->SetCurrentPage(std::min(line, left) - 1);
}

void ZolQelGeometricalToleranceCtl::RemoveAllLines()
{
  ZOL_ENSURE_PTR(_tab);
  // Removing from the end keeps the remaining page indexes valid.
  for (int i = _tab->GetPageCount(); i > 0; --i) _tab->RemovePage(i - 1);
}

// 0 stands for no line, as it does in GetLineIndex.
int ZolQelGeometricalToleranceCtl::GetCurrentLine() const { return _tab ? _tab->GetCurrentPage() + 1 : 0; }

void ZolQelGeometricalToleranceCtl::SetCurrentLine(int line)
{
  ZOL_ENSURE_PTR(_tab);
  _tab->SetCurrentPage(line - 1);
}

// Null if there is no tab or the page holds no such item, so callers test the result.
ZolQelGeometricalToleranceItem* ZolQelGeometricalToleranceCtl::GetLine(int line) const
{
  ZOL_CHECK_HANDLER(_tab, return nullptr);
  auto* const item = ZolSysDynamicCast<ZolQelGeometricalToleranceItem>(_tab->GetPage(line - 1));
  ZOL_CHECK_PTR(item);
  return item;
}

void ZolQelGeometricalToleranceCtl::SetNoTolLineEntry(int line, bool show)
{
  if (auto* const item = GetLine(line)) item->SetNoTolLineEntry(show);
}

void ZolQelGeometricalToleranceCtl::SetRemoveLineEntry(int line, bool show)
{
  if (auto* const item = GetLine(line)) item->SetRemoveLineEntry(show);
}

// The number is looked up at the time of the event, because RemoveLine shifts the lines and an
// item does not keep its own.
int ZolQelGeometricalToleranceCtl::GetLineIndex(const ZolQelGeometricalToleranceItem* item) const
{
  ZOL_CHECK_PTR(item && _tab, return 0);
  for (int i = 0; i < _tab->GetPageCount(); ++i)
    if (_tab->GetPage(i) == item) return i + 1;
  return 0;
}

// Gives the data of the item that raised the event and sets line to its number. If the item is not
// on a page, line is 0 and the result null, and the callers then send nothing.
ZolQelGeometricalToleranceItemData* ZolQelGeometricalToleranceCtl::FindChanged(ZolNUVEventArgs* args,
                                                                               int& line) const
{
  const auto* const item = ZolSysDynamicCast<ZolQelGeometricalToleranceItem>(args->GetOrigin());
  line = GetLineIndex(item);
  if (!line) return nullptr;
  ZOL_CHECK_PTR(item->GetItemData());
  return item->GetItemData();
}

void ZolQelGeometricalToleranceCtl::OnToleranceChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  int line = 0;
  if (const auto* const data = FindChanged(args, line))
    Tell(new ZolQelToleranceChangedNotif(line, data->token));
}

void ZolQelGeometricalToleranceCtl::OnToleranceValueChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  int line = 0;
  const auto* const data = FindChanged(args, line);
  if (!data) return;
  // A copy, because SetNoTolLineEntry can change the item's data before the notification is sent.
  const ZolUnicodeString value = data->value;
  if (line != 1 && !value.IsEmpty())
    SetNoTolLineEntry(line, true);
  else if (!data->token.IsEmpty())
    SetNoTolLineEntry(line, false);
  Tell(new ZolQelToleranceValueChangedNotif(line, value));
}

// The event does not say which reference has changed, so the number is fixed by the handler's
// type; it counts from 1, the array from 0.
template <int Reference>
void ZolQelGeometricalToleranceCtl::OnReferenceValueChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  int line = 0;
  if (const auto* const data = FindChanged(args, line))
    Tell(new ZolQelReferenceValueChangedNotif(line, Reference, data->references[Reference - 1]));
}

// ---- texts and datums

void ZolQelGeometricalToleranceCtl::SetUpTextIndicator(const ZolUnicodeString& text)
{
  // An unchanged text is not announced, so a style that writes back what it was just told causes
  // no further round. Nothing is sent to the father here; ResetValues does that itself.
  if (text == _upText) return;
  _upText = text;
  ZolNUVAnnounce(this, "UpTextIndicator");
}

void ZolQelGeometricalToleranceCtl::SetDownTextIndicator(const ZolUnicodeString& text)
{
  if (text == _downText) return;
  _downText = text;
  ZolNUVAnnounce(this, "DownTextIndicator");
}

void ZolQelGeometricalToleranceCtl::UpTextIndicatorChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const item = ZolSysDynamicCast<ZolQelTextIndicatorItem>(args->GetOrigin());
  ZOL_ENSURE_PTR(item);
  // The text comes from the edited item, so it is kept and passed on but not announced back.
  _upText = item->GetText();
  Tell(new ZolQelUpTextIndicatorChangedNotif(_upText));
}

void ZolQelGeometricalToleranceCtl::DownTextIndicatorChanged(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const item = ZolSysDynamicCast<ZolQelTextIndicatorItem>(args->GetOrigin());
  ZOL_ENSURE_PTR(item);
  _downText = item->GetText();
  Tell(new ZolQelDownTextIndicatorChangedNotif(_downText));
}

static ZolReferenceItems Number(const ZolReferenceItems& items)
{
  ZolReferenceItems numbered;
  for (const auto& item : items) {
    ZOL_CHECK_PTR(item, continue);
    // New items are made and the caller's are left alone. Numbers follow the items kept, so with a
    // null in the middle of three the others become 1 and 2.
    numbered.push_back(
        ZolTake(new ZolQelReferenceItemData(numbered.size() + 1, item->GetReferenceValue1(),
                                            item->GetReferenceValue2(), item->GetReferenceValue3())));
  }
  return numbered;
}

void ZolQelGeometricalToleranceCtl::SetReferenceLists(const ZolReferenceItems& datums,
                                                      const ZolReferenceItems& datumSystems)
{
  // An item fills its lists when its template is applied, so the lists of lines already shown are
  // not refilled by this.
  _choices.datums = Number(datums);
  _choices.datumSystems = Number(datumSystems);
}

// ---- reset and remembered values

void ZolQelGeometricalToleranceCtl::ResetValues()
{
  ZOL_ENSURE_PTR(_tab);
  for (int line = _tab->GetPageCount(); line > 0; --line)
    if (auto* const item = GetLine(line)) item->ResetValues(line);

  ZolIDftStyle* current = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("Tolerance", &current);
  // The style is handed over with a reference of its own, which ZolTake gives up at the end.
  const ZolIDftStyle_var style = ZolTake(current);
  ZolUnicodeString upper, lower;
  if (style) {
    style->GetParameter("UpperText", 1, upper);
    style->GetParameter("LowerText", 1, lower);
  }
  // Without a style both texts are empty, which clears what was there. The father is told in
  // either case, even if the text is the same, since the setters only update the display.
  SetUpTextIndicator(upper);
  Tell(new ZolQelUpTextIndicatorChangedNotif(upper));
  SetDownTextIndicator(lower);
  Tell(new ZolQelDownTextIndicatorChangedNotif(lower));
}

void ZolQelGeometricalToleranceCtl::RestoreValues()
{
  _isRestored = true;
  // The method and the property share a name: the announcement makes the style read the flag just
  // set.
  ZolNUVAnnounce(this, "RestoreValues");
  ZOL_ENSURE_PTR(_tab);
  ZOL_ENSURE_TRUE(_tab->GetPageCount() > 0);
  // Only the first line takes remembered values here; further ones get theirs through
  // AddRestoredLine.
  if (auto* const first = GetLine(1)) first->RestoreValues(ZolQelGeometricalToleranceItem::FirstLine);
}

void ZolQelGeometricalToleranceCtl::StoreValues()
{
  _isStored = true;
  ZolNUVAnnounce(this, "StoreValues");
  ZOL_ENSURE_PTR(_tab);
  ZOL_ENSURE_TRUE(_tab->GetPageCount() > 0);
  if (auto* const first = GetLine(1)) first->StoreValues();
  // Stored as an int, 1 or 0, which is the form the constructor reads.
  ZolMemEntry{ExpandedKey, _choices.repositoryName}.CheckedStore<int>(_isExpanded);
}

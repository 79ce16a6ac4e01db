/*
 * Connects one welding annotation with the properties, lists and events that the style file binds
 * to. A widget's change arrives through a setter, is compared with what the welding holds, written
 * to it and followed by a redraw; Announce goes the other way and has bound widgets read their
 * getters again. Build must come first, since it takes the welding and the drawing standard and
 * fills the symbol lists before the resources are loaded. The welding holds the values themselves,
 * while this class keeps the offered symbols, the second rows that were opened, the editor last in
 * focus and the file import.
 */
#include "ZolQelWeldingSymbolVID.h"

#include "ZolApplicationFrame.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolINUVCollection.h"
#include "ZolMsgCatalog.h"
#include "ZolNUV.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolQeuVIDFlyout.h"
#include "ZolUnsupportedUse.h"
#include "ZolVidCtlTextInput.h"

ZOL_REGISTER(ZolQelWeldingSymbolVID, Implementation, ZolVidCtl, "ZolNull");

typedef ZolQelWeldingSymbolVID Self;

// Name of an empty place. GetName starts from it, and SetSymbol and IsShown compare with it to
// tell whether a place has a symbol.
static constexpr char NoWelding[] = "NoWelding";

// ---- what it publishes

static constexpr struct {
  ZolWeldingSwitch which;
  int ticked;  // the value that ticks its box
  // Stem of two properties: "Tail" gives "TailCheckState" and "TailEnableFlag".
  const char* name;
} Switches[] = {{FieldWeld, 1, "Flag"},
                {AllAround, 1, "AllAround"},
                {TextSide, 0, "UpSide"},
                {ReferenceLinePosition, 0, "RefLine"},
                {Tail, 1, "Tail"}};

// Indexed by SecondRow, so the order here must stay that of the enumeration: SetShown announces
// SecondRows[row].
static constexpr const char* SecondRows[] = {"UpSecondSymbolVisibleFlag", "DownSecondSymbolVisibleFlag",
                                             "UpSizeSecondVisibleFlag",   "UpLengthSecondVisibleFlag",
                                             "DownSizeSecondVisibleFlag", "DownLengthSecondVisibleFlag"};

// Indexed by side minus one, as in SetSymbol and in the builder, where row 0 asks HasPlugText for
// side 1.
static constexpr const char* PlugRows[] = {"UpPlugVisibleFlag", "DownPlugVisibleFlag"};

namespace {

/** Calls `add` with the number of each row of a table as a constant, because accessors are functions without data. */
template <std::size_t Count>
void ForEachRow(auto add)
{
  const auto addAll = [&]<std::size_t... I>(std::index_sequence<I...>)
  {
    (add(std::integral_constant<std::size_t, I>()), ...);
  };
  addAll(std::make_index_sequence<Count>());
}

// Turns a getter known at compile time into a plain function that fits AddProperty, and boxes its
// value. The cast to a reference throws if the object is not this control.
template <auto Get>
ZolBaseUnknown_var Read(ZolBaseUnknown* panel)
{
  const auto value = Get(dynamic_cast<Self&>(*panel));
  return ZolNUVBox<std::remove_const_t<decltype(value)>>::Box(value);
}

// Counterpart of Read for setters. A value that cannot be unboxed as Value is dropped, and the
// panel stays as it was.
template <class Value, auto Set>
void Write(ZolBaseUnknown* panel, const ZolBaseUnknown_var& boxed)
{
  Value value{};
  if (ZolNUVBox<Value>::Unbox(boxed, value)) Set(dynamic_cast<Self&>(*panel), value);
}

}  // namespace

ZOL_NUV_BUILDER(ZolQelWeldingSymbolVID, "ZolVidCtl")
{
  // Without a setter the pack is empty and the property can only be read, as with the enable and
  // visible flags.
  const auto addFlag = [builder](const ZolString& name, auto get, auto... set) {
    builder->AddProperty(name, "bool", get, set...);
  };
  ForEachRow<std::size(ZolWeldingTexts)>([=](auto row) {
    static constexpr auto& Text = ZolWeldingTexts[row];
    const ZolString name = ZolString(Text.name) + "Text";
    const auto write = &Write<ZolUnicodeString, [](Self& panel, const ZolUnicodeString& text) {
      panel.SetText(Text.field, text);
    }>;
    builder->AddProperty(name, "ZolUnicodeString",
                         &Read<[](Self& panel) { return panel.GetText(Text.field); }>, write);
    addFlag(name + "ReadOnlyFlag", &Read<[](Self& panel) { return panel.IsReadOnly(Text.field); }>);
  });
  ForEachRow<std::size(ZolWeldingSymbols)>([=](auto row) {
    static constexpr auto& Symbol = ZolWeldingSymbols[row];
    // The item is an object already, so it is returned as it is and does not go through the boxing
    // of Read.
    const auto read = [](ZolBaseUnknown* panel) -> ZolBaseUnknown_var {
      return dynamic_cast<Self&>(*panel).GetSymbol(Symbol.place);
    };
    // An item of another type becomes null in the cast, which SetSymbol checks before it uses the
    // item.
    const auto write = [](ZolBaseUnknown* panel, const ZolBaseUnknown_var& item) {
      dynamic_cast<Self&>(*panel).SetSymbol(Symbol.place, ZolSysDynamicCast<ZolQeuFlyoutDataItemIcon>(item));
    };
    builder->AddProperty(ZolString(Symbol.name) + "SelectedSymbol", "ZolQeuFlyoutDataItemIcon", read, write);
    addFlag(ZolString(Symbol.name) + "SymbolEnableFlag",
            &Read<[](Self& panel) { return panel.IsSymbolEnabled(Symbol.place); }>);
  });
  ForEachRow<std::size(Switches)>([=](auto row) {
    static constexpr auto& Switch = Switches[row];
    // Translates a tick into the stored value. For TextSide, ticked at 0, true writes 0 and false
    // writes 1; for Tail it is the other way round.
    const auto write = &Write<bool, [](Self& panel, bool isTicked) {
      panel.SetSwitch(Switch.which, isTicked ? Switch.ticked : !Switch.ticked);
    }>;
    addFlag(ZolString(Switch.name) + "CheckState",
            &Read<[](Self& panel) { return panel.GetSwitch(Switch.which) == Switch.ticked; }>, write);
    addFlag(ZolString(Switch.name) + "EnableFlag",
            &Read<[](Self& panel) { return panel.IsSwitchEnabled(Switch.which); }>);
  });
  ForEachRow<std::size(SecondRows)>([=](auto row) {
    addFlag(SecondRows[row],
            &Read<[](Self& panel) { return panel.IsShown(Self::SecondRow(decltype(row)::value)); }>);
  });
  ForEachRow<std::size(PlugRows)>([=](auto row) {
    addFlag(PlugRows[row],
            &Read<[](Self& panel) { return panel.HasPlugText(DftWelding(decltype(row)::value + 1)); }>);
  });
  addFlag("RefLineVisibleFlag", ZolNUVGet<&Self::HasReferenceLineBox>);
  addFlag("StaggeredVisibleFlag", ZolNUVGet<&Self::HasStaggeredTexts>);
  addFlag("EngineeringSymbolsVisibleFlag", ZolNUVGet<&Self::HasEngineeringSymbols>);
  addFlag("SpacerVisibleFlag", ZolNUVGet<&Self::IsSpacerVisible>);
  builder->AddProperty("StaggerGridWeight", "ZolVidLayGridWeight", ZolNUVGet<&Self::GetStaggerGridWeight>);
  builder->AddProperty("ProcessGridWeight", "ZolVidLayGridWeight", ZolNUVGet<&Self::GetProcessGridWeight>);

  // These properties work backwards: the setter does not keep the collection it is given but
  // appends the symbols to it, so there is nothing to read.
  const auto addList = [builder](const char* name, ZolNUVMetaClass::Setter fill) {
    builder->AddProperty(name, "ZolINUVCollection", ZolNUVWriteOnly<>, fill);
  };
  addList("ElementarySymbols", ZolNUVSet<&Self::FillElementarySymbols>);
  addList("SupplementarySymbols", ZolNUVSet<&Self::FillSupplementarySymbols>);
  addList("FinishingSymbols", ZolNUVSet<&Self::FillFinishingSymbols>);
  addList("EngineeringSymbols", ZolNUVSet<&Self::FillEngineeringSymbols>);

  const auto addHandler = [builder](const char* name, ZolNUVEventHandler* (*make)(ZolBaseUnknown*)) {
    builder->AddEventHandler(name, "ZolNUVEventArgs", make);
  };
  addHandler("CB_CmnEnggSymbolSelected", ZolNUVHandler<&Self::CB_CmnEnggSymbolSelected>);
  addHandler("CB_ImportFile", ZolNUVHandler<&Self::CB_ImportFile>);
  addHandler("EditorInFocus", ZolNUVHandler<&Self::EditorInFocus>);
}

void ZolQelWeldingSymbolVID::Announce(const ZolString& property) { ZolNUVAnnounce(this, property); }

// ---- what it shows

ZolQelWeldingSymbolVID::ZolQelWeldingSymbolVID(const ZolString& name) : _repositoryName(name) {}

void ZolQelWeldingSymbolVID::Build(const ZolIDftWelding_var& welding)
{
  // Kept before the check, because the other methods test this member to find out whether there is
  // a welding to work on.
  _welding = welding;
  ZOL_ENSURE_HANDLER(_welding);
  if (!_standard.TakeFrom(_welding)) return;
  const ZolIDftAnnDataFromStd_var offered = _standard.Get();
  ZOL_ENSURE_HANDLER(offered);
  for (const SymbolType type : {ElementarySymbol, SupplementarySymbol, FinishingSymbol}) {
    // Emptied first, so that a second Build does not list the symbols twice.
    _symbols[type].clear();
    for (const WeldSymbolStruct& symbol : ZolGetWeldingSymbols(type))
      if (_standard.CheckStandard(symbol.standards) &&
          (type != ElementarySymbol || offered->HasWeldingSymbol(symbol.name)))
        _symbols[type].push_back(
            ZolTake(new ZolQeuFlyoutDataItemIcon(0, symbol.name.ToString8(), symbol.icon)));
  }
  ZolListValZolUnicodeString tags;
  ZOL_ENSURE_TRUE(SUCCEEDED(offered->GetEngineeringSymbols(tags)));
  _engineeringSymbols = ZolMakeSymbolEntries(_standard.Get(), tags);
  // With this setting staggering is switched on at once, whereas "Usual" lets HasStaggeredTexts
  // show the two texts that decide it.
  if (_standard.GetStaggeredDisplay() == "Alternative") {
    _welding->SetStaggered(1);
    Redraw();
  }

  // Comes after the lists are made, because Fill hands over the items present at that moment and
  // nothing adds later ones to a collection already filled.
  SetCustomStyle("ZolQelWeldingSymbolVID.nuvstyle", "WeldPanel", "");
  ZolNUV::LoadResources(this);
  UpdatePanelLayout();
}

// Needed after the welding was written directly, as in RestoreValues, since the widgets learn of
// new values only from announcements. The welding itself is not changed.
void ZolQelWeldingSymbolVID::Refresh()
{
  for (const auto& text : ZolWeldingTexts) Announce(ZolString(text.name) + "Text");
  for (const auto& symbol : ZolWeldingSymbols) Announce(ZolString(symbol.name) + "SelectedSymbol");
  for (const auto& shown : Switches) Announce(ZolString(shown.name) + "CheckState");
  for (const char* const row : SecondRows) Announce(row);
  for (const char* const row : PlugRows) Announce(row);
  UpdatePanelLayout();
}

template <class Items>
void ZolQelWeldingSymbolVID::Fill(ZolINUVCollection* list, const Items& items)
{
  ZOL_ENSURE_HANDLER(list);
  for (const auto& item : items) list->Append(item);
}

void ZolQelWeldingSymbolVID::Redraw() { ZolDfsVisuEventsToolbox::DispatchModify(_welding); }

// ---- texts

ZolUnicodeString ZolQelWeldingSymbolVID::GetText(DftWeldingField field)
{
  ZolUnicodeString text;
  ZOL_CHECK_HANDLER(_welding, return text);
  _welding->GetText(field, text);
  return text;
}

// The comparison with the present text ends the round trip: when an announced value comes back
// from its widget unchanged, there is no second write or redraw.
void ZolQelWeldingSymbolVID::SetText(DftWeldingField field, const ZolUnicodeString& text)
{
  ZOL_ENSURE_HANDLER(_welding);
  if (GetText(field) == text) return;
  // Staggering stays on while either of the two texts is filled. Emptying the upper one while the
  // lower holds "a" leaves it 1; emptying the lower one too makes it 0.
  const bool isUp = field == DftWeldingUpStaggered;
  if (isUp || field == DftWeldingDownStaggered)
    _welding->SetStaggered(!text.IsEmpty() ||
                           !GetText(isUp ? DftWeldingDownStaggered : DftWeldingUpStaggered).IsEmpty());
  _welding->SetText(field, text);
  Redraw();
  // A text in a second row opens that row, so that it is seen. Emptying it does not close the row
  // again, and fields with a negative row have none to open.
  for (const auto& property : ZolWeldingTexts)
    if (property.field == field && property.row >= 0 && !text.IsEmpty())
      SetShown(static_cast<SecondRow>(property.row), true);
}

bool ZolQelWeldingSymbolVID::IsReadOnly(DftWeldingField field)
{
  ZOL_CHECK_HANDLER(_welding, return false);
  ZolUnicodeString text;
  // The result code tells whether the standard uses the field, not the text, which may be empty in
  // either case. A read that fails otherwise counts as editable.
  const HRESULT result = _welding->GetText(field, text);
  ZOL_CHECK_TRUE(SUCCEEDED(result));
  return result == ZolNotApplicable;
}

// ---- symbols

ZolUnicodeString ZolQelWeldingSymbolVID::GetName(const ZolWeldingPlace& place)
{
  // Stays in place if Read does not set a name. The welding is dereferenced without a test, so
  // callers check it first.
  ZolUnicodeString name = NoWelding;
  place.Read(*_welding, name);
  return name;
}

// Searches the symbols that Build found to be offered, so null means that the standard does not
// have this one.
ZolQeuFlyoutDataItemIcon* ZolQelWeldingSymbolVID::FindItem(SymbolType type,
                                                           const ZolUnicodeString& name) const
{
  for (const auto& item : _symbols[type])
    if (name == item->GetID()) return item;
  return nullptr;
}

// The items carry no code, so the full table gives the name first and the offered items are
// searched for it. A code that the table knows but the standard lacks therefore gives null, on
// which RestoreValues and ResetSymbol rely.
ZolQeuFlyoutDataItemIcon* ZolQelWeldingSymbolVID::FindItem(SymbolType type, int code) const
{
  for (const WeldSymbolStruct& symbol : ZolGetWeldingSymbols(type))
    if (symbol.code == code) return FindItem(type, symbol.name);
  return nullptr;
}

ZolQeuFlyoutDataItemIcon* ZolQelWeldingSymbolVID::GetSymbol(const ZolWeldingPlace& place)
{
  ZOL_CHECK_HANDLER(_welding, return nullptr);
  ZolQeuFlyoutDataItemIcon* const item = FindItem(place.type, GetName(place));
  ZOL_CHECK_PTR(item);
  return item;
}

void ZolQelWeldingSymbolVID::SetSymbol(const ZolWeldingPlace& place, ZolQeuFlyoutDataItemIcon* item)
{
  ZOL_ENSURE_HANDLER(_welding);
  ZOL_ENSURE_PTR(item);
  // The former name must be read before the write, because the steps below depend on whether the
  // place was empty.
  const ZolUnicodeString former = GetName(place), name = item->GetID();
  if (name == former) return;
  place.Write(*_welding, name);
  Redraw();
  // The rest concerns plug texts and second rows, which depend on neither finishing symbols nor
  // those in second position.
  if (place.type == FinishingSymbol || place.position == 2) return;
  if (place.type == ElementarySymbol) Announce(PlugRows[place.side - 1]);
  // The second row opens when an empty place gets its first symbol. Changing one symbol for
  // another leaves the row as it is.
  if (former == NoWelding) SetShown(place.side == DftWeldingUp ? UpSymbols : DownSymbols, true);
  UpdatePanelLayout();
}

bool ZolQelWeldingSymbolVID::IsSymbolEnabled(const ZolWeldingPlace& place)
{
  ZOL_CHECK_HANDLER(_welding, return false);
  int code = 0;
  return place.Read(*_welding, code) != ZolNotApplicable;
}

// ---- check boxes

int ZolQelWeldingSymbolVID::GetSwitch(ZolWeldingSwitch which)
{
  int value = 0;
  // Without a welding the answer is -1, which equals neither 0 nor 1, so no box appears ticked.
  ZOL_CHECK_HANDLER(_welding, return -1);
  ZolReadSwitch(*_welding, which, value);
  return value;
}

void ZolQelWeldingSymbolVID::SetSwitch(ZolWeldingSwitch which, int value)
{
  ZOL_ENSURE_HANDLER(_welding);
  if (GetSwitch(which) == value) return;
  ZolWriteSwitch(*_welding, which, value);
  Redraw();
}

bool ZolQelWeldingSymbolVID::IsSwitchEnabled(ZolWeldingSwitch which)
{
  ZOL_CHECK_HANDLER(_welding, return false);
  int value = 0;
  // The value read is of no interest; the result code says whether the standard uses the switch.
  return ZolReadSwitch(*_welding, which, value) != ZolNotApplicable;
}

// ---- what is seen

void ZolQelWeldingSymbolVID::SetShown(SecondRow row, bool isShown)
{
  // Opening an open row is skipped, but closing always announces: IsShown may have been true
  // because of the row's contents while the flag was false.
  if (isShown && _isShown[row]) return;
  _isShown[row] = isShown;
  Announce(SecondRows[row]);
}

// A row is shown if it was opened or has something to show, so SetShown with false does not hide a
// row that still holds text.
bool ZolQelWeldingSymbolVID::IsShown(SecondRow row)
{
  ZOL_CHECK_HANDLER(_welding, return false);
  if (_isShown[row]) return true;
  // The rows after the two symbol rows belong to sizes and lengths, and a text in one of their
  // fields decides. The symbol rows go by the symbols of their side.
  if (row > DownSymbols)
    return std::any_of(std::begin(ZolWeldingTexts), std::end(ZolWeldingTexts),
                       [&](const auto& text) { return text.row == row && !GetText(text.field).IsEmpty(); });
  const DftWelding side = row == UpSymbols ? DftWeldingUp : DftWeldingDown;
  return GetName({ElementarySymbol, side}) != NoWelding || GetName({SupplementarySymbol, side}) != NoWelding;
}

bool ZolQelWeldingSymbolVID::HasPlugText(DftWelding side)
{
  ZOL_CHECK_HANDLER(_welding, return false);
  int code = 0;
  // Only the symbol in position 1 counts. If the call sets nothing, the code remains 0.
  _welding->GetElementarySymbol(side, 1, code);
  return code == DftWeldingPlug;
}

bool ZolQelWeldingSymbolVID::HasReferenceLineBox()
{
  ZOL_CHECK_HANDLER(_welding, return false);
  return _standard.HasIdentificationLine();
}

bool ZolQelWeldingSymbolVID::HasStaggeredTexts()
{
  ZOL_CHECK_HANDLER(_welding, return false);
  return _standard.GetStaggeredDisplay() == "Usual";
}

// Weighs the rows above and below the reference line by what they contain. With 10 and 25 as
// arguments, a side with its second row and a plug text gets 25 + 20 = 45, a plain one 10.
ZolVidLayGridWeight ZolQelWeldingSymbolVID::GetGridWeight(float oneRow, float twoRows)
{
  constexpr int UpRow = 0, DownRow = 2;
  constexpr float PlugText = 20;
  const auto weigh = [&](SecondRow second, DftWelding side) {
    return (IsShown(second) ? twoRows : oneRow) + (HasPlugText(side) ? PlugText : 0);
  };
  ZolVidLayGridWeight weight;
  weight.SetRowWeight(UpRow, weigh(UpSymbols, DftWeldingUp));
  weight.SetRowWeight(DownRow, weigh(DownSymbols, DftWeldingDown));
  return weight;
}

void ZolQelWeldingSymbolVID::UpdatePanelLayout()
{
  Announce("StaggerGridWeight");
  Announce("ProcessGridWeight");
  // Its going and coming has the panel laid out again.
  SetSpacerVisibleFlag(false);
  SetSpacerVisibleFlag(true);
}

void ZolQelWeldingSymbolVID::SetSpacerVisibleFlag(bool visible)
{
  // Announces real changes only. In UpdatePanelLayout the second call therefore always announces,
  // as the first has just made the value false.
  if (std::exchange(_isSpacerVisible, visible) != visible) Announce("SpacerVisibleFlag");
}

// ---- engineering symbols go to the text that the user edits

void ZolQelWeldingSymbolVID::EditorInFocus(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  // Remembered here because the later choice of a symbol comes from the flyout and does not tell
  // which editor is meant.
  _focus = ZolSysDynamicCast<ZolVidCtl>(sender);
  ZOL_CHECK_PTR(_focus.Get());
  Announce("EngineeringSymbolsVisibleFlag");
}

bool ZolQelWeldingSymbolVID::HasEngineeringSymbols()
{
  // Having had the focus is not enough: the editor must still have it. The two plug editors are
  // left out by name.
  const auto* const editor = ZolSysDynamicCast<ZolVidCtl>(_focus.Get());
  return editor && editor->HasFocus() && editor->GetName() != "UpPlugEditor" &&
         editor->GetName() != "DownPlugEditor";
}

void ZolQelWeldingSymbolVID::CB_CmnEnggSymbolSelected(ZolBaseUnknown*, ZolNUVEventArgs* args)
{
  const auto* const flyout = ZolSysDynamicCast<ZolQeuVIDFlyout>(args->GetOrigin());
  ZOL_ENSURE_PTR(flyout);
  const auto* const symbol = ZolSysDynamicCast<ZolQeuFlyoutDataItemEngSymb>(flyout->GetSelectedItem());
  ZOL_ENSURE_PTR(symbol);
  // Null if the focus was never in a text input; then, as with a read-only editor, the choice has
  // no effect.
  auto* const editor = ZolSysDynamicCast<ZolVidCtlTextInput>(_focus.Get());
  if (!editor || editor->GetReadOnlyFlag()) return;
  editor->Insert(symbol->GetSymbolUnicodeChar());
  ZolNUVAnnounce(editor, "Text");  // written like a text that was typed
}

// ---- a process text from a file

void ZolQelWeldingSymbolVID::CB_ImportFile(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  const ZolApplicationFrame* const frame = ZolApplicationFrame::GetFrame();
  ZOL_ENSURE_PTR(frame && frame->GetMainWindow());
  // Made at the first use and kept, so later imports share one object and EndImport can close its
  // dialog.
  if (!_import)
    _import = new ZolTextFileImport([this](const ZolUnicodeString& text) {
      SetText(DftWeldingProcess, text);
      // SetText changes the welding but not the editor, which must be told to read the new text.
      Announce("ProcessText");
    });
  _import->Open(frame->GetMainWindow(), "ZolQelWeldImportFileDlg",
                ZolMsgCatalog::BuildMessage("ZolQelWeldingSymbolVID", "Window"));
}

void ZolQelWeldingSymbolVID::EndImport()
{
  if (_import) _import->Close();
}

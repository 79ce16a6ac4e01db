/*
 * Shows a welding annotation in a dialog of icon boxes, push buttons and editors, and writes the
 * user's changes to it. Build creates the widgets for the first welding and refills them for later
 * ones; the callbacks then write to the welding and send an event that has it drawn again. Tables
 * give the order of the widgets, and the same index leads from a widget to its place, switch or
 * text field. Positions in the icon boxes are translated to symbol codes through the list of
 * symbols that the standard allows.
 */
#include "ZolWeldingDlgWindow.h"

#include <fstream>
#include <sstream>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSeparator.h"
#include "ZolDrwMemWidgets.h"
#include "ZolSettingRepository.h"

typedef ZolWeldingDlgWindow Self;

namespace {

// The boxes of the upper side stand before those of the lower one: the other side of a box is its neighbour.
constexpr struct {
  const char* name;
  ZolWeldingPlace place;
} Boxes[] = {{"symbolUp", {ElementarySymbol, DftWeldingUp}},
             {"symbolBottom", {ElementarySymbol, DftWeldingDown}},
             {"symbolUpSup", {SupplementarySymbol, DftWeldingUp}},
             {"symbolBottomSup", {SupplementarySymbol, DftWeldingDown}},
             {"symbolUpFinish", {FinishingSymbol, DftWeldingUp}},
             {"symbolBottomFinish", {FinishingSymbol, DftWeldingDown}}};
// Positions in Boxes of the two elementary boxes, which OnWeldingIBoxModif keeps in step.
constexpr int UpBox = 0, BottomBox = 1;

constexpr struct {
  ZolWeldingSwitch which;
  const char* name;
  const char* icons[2];  // for 0 and 1
} Switches[] = {{FieldWeld, "flag", {"I_WeldingFlag", "IP_WeldingFlag"}},
                {AllAround, "circle", {"I_WeldingCircle", "IP_WeldingCircle"}},
                {TextSide, "TextSide", {"I_WeldingTextUp", "I_WeldingTextDown"}},
                {ReferenceLinePosition, "IdentLine", {"I_WeldingLineUp", "I_WeldingLineBot"}},
                {Tail, "forceTail", {"I_WeldingTailNO", "I_WeldingTailYES"}}};

void Place(ZolDialog* widget, int row, int column)
{
  constexpr int Fill = 126;
  widget->PlaceInGrid(row, column, 1, 1, Fill);
}

void AddPicture(ZolDialog* frame, const char* name, const char* icon, int row, int column)
{
  auto* const label = new ZolDlgLabel(frame, name);
  label->SetIconType(0);
  label->SetIconName(icon);
  Place(label, row, column);
}

}  // namespace

// ---- life

ZolWeldingDlgWindow::ZolWeldingDlgWindow(const ZolString& repositoryName)
    : ZolDrwMemDialog(GetMainWindow(), "Welding", 0x1040c00, 1, repositoryName)
{}

ZolWeldingDlgWindow::~ZolWeldingDlgWindow() = default;

void ZolWeldingDlgWindow::Build(const ZolIDftWelding_var& welding, int isEdited)
{
  // Without a welding only the display mode is set; the former welding and the widgets stay.
  if (!welding) return Display(isEdited, 0);
  _welding = welding;
  if (!_standard.TakeFrom(_welding)) return;
  // The first box stands for all widgets: they and their callbacks are made once, and later calls
  // only fill them.
  if (!_boxes[0]) {
    if (!AddDialogObjects()) return;
    AddWeldingCB();
  }
  // Filled before Display, and the symbols are written back only after it, because a new welding
  // takes over what the boxes show by then.
  ZOL_ENSURE_TRUE(SUCCEEDED(InitializeWidgets()));
  Display(isEdited, 0);
  if (!isEdited) WriteSymbols();  // the remembered values have come without notifications
  SetVisibility(ZolDlgShow);
}

void ZolWeldingDlgWindow::Close()
{
  // The file chooser has this window as its parent, so it is closed first.
  if (_import) _import->Close();
  SetVisibility(ZolDlgHide);
}

// ---- the widgets

bool ZolWeldingDlgWindow::AddDialogObjects()
{
  ZOL_CHECK_HANDLER(_welding, return false);
  constexpr uint64_t FrameStyle = 0x80000;
  const auto addFrame = [](ZolDialog* parent, const char* name, int row, int column) {
    auto* const frame = new ZolDrwMemFrame(parent, name, FrameStyle);
    Place(frame, row, column);
    return frame;
  };
  ZolDialog* const icons = addFrame(this, "frameIcon", 0, 0);
  Place(new ZolDlgSeparator(this, "separator1", 0x40000), 1, 0);
  ZolDialog* const main = addFrame(this, "mainFrame", 2, 0);
  AddPicture(addFrame(main, "arrowFrame", 0, 0), "weldingArrow", "I_Welding_arrow", 0, 0);
  ZolDialog* const texts = addFrame(main, "textFrame", 0, 1);
  ZolDialog* const up = addFrame(texts, "textFrameUp", 0, 0);
  ZolDialog* const bottom = addFrame(texts, "textFrameBot", 2, 0);
  auto* const bar = new ZolDlgFrame(texts, "textFrameBar", FrameStyle);
  Place(bar, 1, 0);
  AddPicture(bar, "weldingBarLeft", "I_Welding_barre", 0, 0);
  AddPicture(bar, "weldingBarRight", "I_Welding_barre", 1, 0);
  ZolDialog* const reference = addFrame(main, "refFrame", 0, 2);
  AddPicture(reference, "weldingRef", "I_Welding_ref", 0, 0);

  for (std::size_t i = 0; i < std::size(Switches); ++i) {
    const auto& [which, name, pictures] = Switches[i];
    // The entry stays null and the index is not reused, so _switches and Switches keep matching.
    // Code that walks through the buttons must test for null.
    if (which == ReferenceLinePosition && !_standard.HasIdentificationLine()) continue;
    _switches[i] = new ZolDlgPushButton(icons, name, FrameStyle);
    RetrieveHelps(_switches[i], true);
    Place(_switches[i], 0, static_cast<int>(i));
  }
  _importButton = new ZolDlgPushButton(reference, "importButton", FrameStyle);
  Place(_importButton, 0, 2);
  // The order matters: AddSymbolsAndTexts finds the upper and lower frames by side minus one, and
  // the process text in the third.
  return AddSymbolsAndTexts({up, bottom, reference});
}

bool ZolWeldingDlgWindow::AddSymbolsAndTexts(ZolDialog* const (&frames)[3])
{
  for (std::size_t i = 0; i < std::size(Boxes); ++i) {
    const auto& [name, place] = Boxes[i];
    _boxes[i] = CreateIconBox(frames[place.side - 1], name, place);
    ZOL_CHECK_PTR(_boxes[i], return false);
    // Moved by one because column 0 holds the size; the length follows in column 4.
    Place(_boxes[i], 0, 1 + place.type);
  }

  // Row i serves text field i + 1, so the order must follow DftWeldingField: "process" in row 2
  // edits field 3 and goes into frame 2, the reference frame.
  constexpr struct {
    const char* name;
    int frame, column;
  } Editors[] = {
      {"sizeUp", 0, 0}, {"lengthUp", 0, 4}, {"process", 2, 1}, {"sizeBottom", 1, 0}, {"lengthBottom", 1, 4}};
  for (std::size_t i = 0; i < std::size(Editors); ++i) {
    const auto& [name, frame, column] = Editors[i];
    _editors[i] = CreateEditor(frames[frame], name, static_cast<DftWeldingField>(i + 1));
    ZOL_CHECK_PTR(_editors[i], return false);
    Place(_editors[i], 0, column);
  }
  return true;
}

// Fills a box with one button for each symbol of the standard. A place that the standard does not
// use gets a plain box instead of a remembering one, and RetrieveHelps disables it.
ZolDlgIconBox* ZolWeldingDlgWindow::CreateIconBox(ZolDialog* frame, const char* name,
                                                  const ZolWeldingPlace& place)
{
  int code = 0;
  const HRESULT read = place.Read(*_welding, code);
  ZOL_CHECK_TRUE(SUCCEEDED(read), return nullptr);
  constexpr uint64_t Style = 0x1000000;
  const bool isUsed = read != ZolNotApplicable;
  ZolDlgIconBox* const box = isUsed ? new ZolDrwMemIconBox(frame, name, Style, "", "DraftingSession")
                                    : new ZolDlgIconBox(frame, name, Style);
  RetrieveHelps(box, isUsed);
  box->SetIconsPerRow(place.type == ElementarySymbol ? 3 : 1);
  int i = 0;
  for (const WeldSymbolStruct& symbol : ZolGetWeldingSymbols(place.type)) {
    ZolString icon = place.side == DftWeldingUp ? "IconUp" : "IconBo";
    // Symbols that are left out are counted too, so an icon's name does not depend on the
    // standard. If the second symbol is missing, the names are "IconUp0" and "IconUp2", yet the
    // positions in the box are 0 and 1.
    icon += i++;
    if (!_standard.CheckStandard(symbol.standards)) continue;
    auto* const button = new ZolDlgPushButton(box, icon, place.type == ElementarySymbol ? Style : 0x80000);
    button->SetIconName(symbol.icon);
  }
  box->SetSelect(0);
  return box;
}

ZolDlgEditor* ZolWeldingDlgWindow::CreateEditor(ZolDialog* frame, const char* name, DftWeldingField field)
{
  ZolUnicodeString text;
  const HRESULT read = _welding->GetText(field, text);
  ZOL_CHECK_TRUE(SUCCEEDED(read), return nullptr);
  const bool isProcess = field == DftWeldingProcess, isUsed = read != ZolNotApplicable;
  const uint64_t style = isProcess ? 0x8080000 : 0x8000000;
  // As with the boxes, only a field in use gets an editor that remembers its text.
  ZolDlgEditor* const editor = isUsed ? new ZolDrwMemEditor(frame, name, style, "", "DraftingSession")
                                      : new ZolDlgEditor(frame, name, style);
  RetrieveHelps(editor, isUsed);
  editor->SetVisibleTextWidth(isProcess ? 10 : 5);
  editor->SetVisibleTextHeight(isProcess ? 2 : 1);
  return editor;
}

/** One that the standard does not use says so. */
void ZolWeldingDlgWindow::RetrieveHelps(ZolDialog* widget, bool isUsed)
{
  const auto find = [&](const char* kind) {
    // A widget in use has three texts of its own, such as "sizeUp.Help"; the others share a single
    // one for all three kinds.
    return GetResourceText(isUsed ? widget->GetName() + kind : ZolString("DisabledWidgetHelp"));
  };
  widget->SetHelp(find(".Help"));
  widget->SetShortHelp(find(".ShortHelp"));
  widget->SetLongHelp(find(".LongHelp"));
  if (!isUsed) widget->SetSensitivity(ZolDlgDisable);
}

void ZolWeldingDlgWindow::AddWeldingCB()
{
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &Self::WeldOKNotif);
  for (ZolNotification* const end : {GetDiaCANCELNotification(), GetWindCloseNotification()})
    AddAnalyseNotificationCB(this, end, &Self::WeldCANCELNotif);
  for (ZolDlgIconBox* const box : _boxes)
    AddAnalyseNotificationCB(box, box->GetIBoxSelectNotification(), &Self::OnWeldingIBoxModif);
  for (ZolDlgPushButton* const button : _switches)
    if (button)
      AddAnalyseNotificationCB(button, button->GetPushActivateNotification(), &Self::OnSwitchPressed);
  AddAnalyseNotificationCB(_importButton, _importButton->GetPushActivateNotification(), &Self::PushForBrowse);
  for (std::size_t i = 0; i < _editors.size(); ++i) {
    // The callback receives a bare pointer to this record, so it lives in a member and must not
    // move while the editors exist.
    _fields[i] = {this, static_cast<DftWeldingField>(i + 1)};
    _editors[i]->SetInputCallback(&Self::OnTextInput, &_fields[i]);
  }
}

// ---- what they show

HRESULT ZolWeldingDlgWindow::InitializeWidgets()
{
  ZOL_CHECK_PTR(_welding && _boxes[0], return E_UNEXPECTED);
  for (std::size_t i = 0; i < std::size(Boxes); ++i) {
    int code = 0;
    const ZolWeldingPlace& place = Boxes[i].place;
    ZOL_CHECK_TRUE(SUCCEEDED(place.Read(*_welding, code)), return E_UNEXPECTED);
    // A code that the standard does not offer has position -1 and leaves the box's selection
    // alone.
    if (const int position = GiveSymbolPosition(place.type, code); position >= 0)
      _boxes[i]->SetSelect(position);
  }
  for (std::size_t i = 0; i < std::size(Switches); ++i) ShowSwitch(static_cast<int>(i));

  _texts.RemoveAll();
  for (std::size_t i = 0; i < _editors.size(); ++i) {
    ZolUnicodeString text;
    const HRESULT read = _welding->GetText(static_cast<DftWeldingField>(i + 1), text);
    // Appended even if the read failed, so that the list, which counts from 1, still has each text
    // at its field number. It also precedes the editor's SetText: should that call OnTextInput,
    // the texts are equal and nothing is written back.
    _texts.Append(text);
    ZOL_CHECK_TRUE(SUCCEEDED(read), continue);
    _editors[i]->SetText(text);
  }
  // The file's text goes into the process editor, so the button is of no use when that one is
  // disabled.
  if (_editors[DftWeldingProcess - 1]->GetSensitivity() == ZolDlgDisable)
    _importButton->SetSensitivity(ZolDlgDisable);
  return S_OK;
}

void ZolWeldingDlgWindow::Refill()
{
  if (_boxes[0]) InitializeWidgets();
}

// Applies the same test in the same order as CreateIconBox, so the index of a code here is the
// position of its button in the box.
std::vector<int> ZolWeldingDlgWindow::GetCodes(SymbolType type) const
{
  std::vector<int> codes;
  for (const WeldSymbolStruct& symbol : ZolGetWeldingSymbols(type))
    if (_standard.CheckStandard(symbol.standards)) codes.push_back(symbol.code);
  return codes;
}

int ZolWeldingDlgWindow::GiveSymbolPosition(SymbolType type, int code) const
{
  const std::vector<int> codes = GetCodes(type);
  const auto found = std::find(codes.begin(), codes.end(), code);
  return found == codes.end() ? -1 : static_cast<int>(found - codes.begin());
}

int ZolWeldingDlgWindow::GetSelectedCode(int box) const
{
  const std::vector<int> codes = GetCodes(Boxes[box].place.type);
  // Unsigned on purpose of the test below: a negative selection would become a very large number
  // and give DftWeldingNone as well.
  const std::size_t selected = _boxes[box]->GetSelect();
  return selected < codes.size() ? codes[selected] : DftWeldingNone;
}

void ZolWeldingDlgWindow::ShowSwitch(int index)
{
  ZolDlgPushButton* const button = _switches[index];
  if (!button) return;
  int value = 0;
  if (ZolReadSwitch(*_welding, Switches[index].which, value) == ZolNotApplicable)
    button->SetSensitivity(ZolDlgDisable);
  // Values other than 0 all take the second icon, so the index stays within the two.
  button->SetIconName(Switches[index].icons[value != 0]);
}

// ---- what the user does

void ZolWeldingDlgWindow::SendEvent() { ZolDfsVisuEventsToolbox::DispatchModify(_welding); }

void ZolWeldingDlgWindow::OnWeldingIBoxModif(ZolCommand* sender, ZolNotification*, void*)
{
  const auto found = std::find(_boxes.begin(), _boxes.end(), sender);
  if (!_welding || found == _boxes.end()) return;
  const int box = static_cast<int>(found - _boxes.begin()), code = GetSelectedCode(box);
  Boxes[box].place.Write(*_welding, code);
  if (box == UpBox || box == BottomBox) {
    // This symbol stands on both sides, but belongs to one: the other has none of its own.
    const int other = box == UpBox ? BottomBox : UpBox;
    constexpr int None = DftWeldingNone;
    // If the upper box gets this symbol, the lower one shows it too, but None is written for the
    // lower side. If the upper box then changes to another symbol, the lower one still shows the
    // old one and is set back to None.
    if (code == DftWeldingSpotJIS || GetSelectedCode(other) == DftWeldingSpotJIS) {
      const int shown = code == DftWeldingSpotJIS ? code : None;
      _boxes[other]->SetSelect(GiveSymbolPosition(ElementarySymbol, shown));
      Boxes[other].place.Write(*_welding, None);
    }
  }
  SendEvent();
}

/** What the window shows. */
void ZolWeldingDlgWindow::WriteSymbols()
{
  for (int box = 0; box < static_cast<int>(_boxes.size()); ++box) {
    const SymbolType type = Boxes[box].place.type;
    // A selection outside the list counts as DftWeldingNone, so this puts the box on that symbol
    // before the code is written.
    _boxes[box]->SetSelect(GiveSymbolPosition(type, GetSelectedCode(box)));
    // Places that the standard does not use are not written.
    if (_boxes[box]->GetSensitivity() == ZolDlgEnable)
      Boxes[box].place.Write(*_welding, GetSelectedCode(box));
  }
  // Sent once after all boxes, so the welding is drawn again a single time.
  SendEvent();
}

void ZolWeldingDlgWindow::OnSwitchPressed(ZolCommand* sender, ZolNotification*, void*)
{
  const auto found = std::find(_switches.begin(), _switches.end(), sender);
  if (!_welding || found == _switches.end()) return;
  const int index = static_cast<int>(found - _switches.begin());
  const ZolWeldingSwitch which = Switches[index].which;
  int value = 0;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolReadSwitch(*_welding, which, value)));
  // Any value other than 0 becomes 0, and 0 becomes 1.
  ZolWriteSwitch(*_welding, which, !value);
  // Reads the switch again, so the icon shows what the welding now holds and not what was asked of
  // it.
  ShowSwitch(index);
  SendEvent();
}

int ZolWeldingDlgWindow::OnTextInput(const ZolUnicodeString& text, void* data)
{
  const Field& field = *static_cast<const Field*>(data);
  // A text equal to the last one known is passed over, which avoids a write and a redraw when
  // nothing has changed.
  if (!(field.window->_texts[field.field] == text)) field.window->ModifWeldingText(text, field.field);
  return 1;
}

void ZolWeldingDlgWindow::ModifWeldingText(const ZolUnicodeString& text, DftWeldingField field)
{
  ZOL_ENSURE_HANDLER(_welding);
  ZOL_ENSURE_TRUE(field >= 1 && field <= _texts.Size() && SUCCEEDED(_welding->SetText(field, text)));
  // Recorded only after the welding has taken the text, so a refused one still counts as new at
  // the next input.
  _texts[field] = text;
  SendEvent();
}

void ZolWeldingDlgWindow::PushForBrowse(ZolCommand*, ZolNotification*, void*)
{
  if (!_import)
    _import = new ZolTextFileImport(
        [this](const ZolUnicodeString& text) { _editors[DftWeldingProcess - 1]->SetText(text); });
  _import->Open(this, "ZolDrwWeldingBrowseDlg", GetResourceText("Window"));
}

// Returns S_OK with the text, S_FALSE for a file with nothing left to show, and an error code if
// it cannot be read. In the last two cases the caller's text is not touched.
HRESULT ZolWeldingDlgWindow::ReadFile(const char* path, ZolUnicodeString& text)
{
  if (!path) return E_INVALIDARG;
  std::ifstream file(path, std::ios::binary);
  std::ostringstream content;
  // Copying an empty buffer sets the fail bit of the target stream. The look at the first
  // character keeps an empty file from being taken for a failed read.
  if (!file || (file.peek() != EOF && !(content << file.rdbuf()))) return E_FAIL;
  std::string read = content.str();
  if (read.starts_with("\xEF\xBB\xBF")) read.erase(0, 3);  // the mark of its encoding
  // Leaves "\n" alone as the line end where the file has "\r\n".
  std::erase(read, '\r');
  // The conversion below takes a C string and would end at the first null character.
  std::erase(read, '\0');
  if (read.empty()) return S_FALSE;
  text = read.c_str();
  return S_OK;
}

// ---- style and remembered values

void ZolWeldingDlgWindow::ResetWidgets()
{
  ZOL_ENSURE_PTR(_boxes[0]);
  const ZolWeldingStyle style;
  for (const DftWeldingField field : ZolWeldingStyle::Fields) {
    ZolDlgEditor* const editor = _editors[field - 1];
    ZolUnicodeString text;
    // Disabled editors and fields without a text in the style keep what they show.
    if (editor->GetSensitivity() == ZolDlgEnable && SUCCEEDED(style.GetText(field, text)))
      editor->SetText(text);
  }
  for (std::size_t i = 0; i < std::size(Boxes); ++i) {
    const auto& [type, side, position] = Boxes[i].place;
    const int icon = GiveSymbolPosition(type, style.GetSymbol(type, side));
    // A style symbol that the standard does not offer leaves the box as it is.
    if (icon >= 0 && _boxes[i]->GetSensitivity() == ZolDlgEnable) _boxes[i]->SetSelect(icon);
  }
  // Selecting in the boxes has not changed the welding here, so their contents are carried over in
  // one go.
  WriteSymbols();
}

void ZolWeldingDlgWindow::ManageWeldSettings()
{
  if (!_welding) return;
  ZolSysPreferenceRepository* const settings =
      ZolSysPreferenceRepository::GetPreferenceRepository("WeldSettings");
  ZOL_ENSURE_PTR(settings);
  // In the order of the first four rows of Boxes, whose index they share; the two finishing
  // symbols are not stored here.
  constexpr const char* Keys[] = {"WeldSymbolUp", "WeldSymbolBottom", "WeldSymbolUpSup",
                                  "WeldSymbolBottomSup"};
  for (std::size_t i = 0; i < std::size(Keys); ++i) {
    int code = 0;
    // Taken from the welding and not from the box, because both elementary boxes may show a symbol
    // that belongs to one side.
    Boxes[i].place.Read(*_welding, code);
    settings->WritePreference(Keys[i], &code);
  }
  int tail = 0;
  ZolReadSwitch(*_welding, Tail, tail);
  settings->WritePreference("WeldForceTail", &tail);
  settings->SaveRepository();
}

void ZolWeldingDlgWindow::WeldOKNotif(ZolCommand*, ZolNotification* notification, void*)
{
  ManageWeldSettings();
  Refill();  // a symbol that both boxes show is remembered on the side to which it belongs
  Apply();
  Close();
  // The father is told last, with the notification that came in, when the window is already
  // hidden.
  SendNotification(GetFather(), notification);
}

// Serves the Cancel button and the closing of the window alike. The settings are stored as after
// OK, but Apply is not called.
void ZolWeldingDlgWindow::WeldCANCELNotif(ZolCommand*, ZolNotification* notification, void*)
{
  ManageWeldSettings();
  SendEvent();
  Close();
  SendNotification(GetFather(), notification);
}

/*
 * Lets the user fill in a roughness symbol and writes the input straight into it. Build makes the
 * widgets, SetRoughness binds a symbol and fits the dialog to its standard, and Open shows it,
 * which is the order they need. An existing symbol is read into the widgets; a new one receives
 * what the widgets show. Editors write through Write and the icon boxes through their handlers,
 * and after a change NotifyTextInput tells the subscribers. Shared state is _symbol, the text last
 * written per field, and _current, the editor that takes inserted signs.
 */
#include "ZolDftRoughDialog.h"

#include "ZolAnnViewContAccessTool.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSeparator.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwMemWidgets.h"
#include "ZolDrwTextModelNotifs.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftRough.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDftTextRange.h"

namespace {

constexpr char Repository[] = "DraftingSession";

// The column span comes before the row span: {6, 2, 1, 2, Centre} is one column wide and two rows
// high.
struct Cell {
  int row, column, columnSpan, rowSpan, justification;
};
constexpr int Fill = 126, Centre = 30, Wide = 94, Right = 4;

void Place(ZolDialog* widget, const Cell& cell)
{
  widget->PlaceInGrid(cell.row, cell.column, cell.columnSpan, cell.rowSpan, cell.justification);
}

// The name is part of three keys: the widget name, the layout parameter of the standard and the
// value in the style. Changing it cuts the text off from the stored settings.
struct TextInfo {
  const char* name;
  DftRoughnessText range;
  int visibleWidth;
  Cell cell;
  const char* isAuthorized;  // unless the standard says something; null: always
};
// Indexed by the Text enumeration, so the rows have to keep the order of ZOL_ROUGHNESS_TEXTS.
constexpr TextInfo Texts[ZolDftRoughDialog::TextCount] = {
    {"Max", DftRoughMaximum, 7, {6, 0, 2, 1, Fill}, "Authorized"},
    {"Min", DftRoughMinimum, 7, {7, 0, 2, 1, Fill}, "Authorized"},
    {"MachiningAllowance", DftRoughMachiningAllowance, 7, {8, 0, 1, 1, Fill}, nullptr},
    {"ProductionMethod", DftRoughProductionMethod, 7, {4, 5, 1, 1, Fill}, nullptr},
    {"OtherRequirement", DftRoughOtherRequirement, 7, {6, 5, 1, 1, Fill}, "Not Authorized"},
    {"CutOff", DftRoughCutOff, 4, {7, 3, 2, 1, Fill}, "Not Authorized"},
    {"FirstRequirement", DftRoughFirstRequirement, 7, {7, 5, 1, 1, Fill}, nullptr},
    {"SecondRequirement", DftRoughSecondRequirement, 7, {8, 5, 1, 1, Fill}, nullptr},
};

// Serves as a count and as an index: the type box starts with three pictures, 0 to 2, so a fourth
// one gets index 3.
constexpr int FourthType = 3;

}  // namespace

ZolDftRoughDialog::ZolDftRoughDialog(ZolDialog* father, uint64_t style, ZolIDftStandard* standard,
                                     const ZolString& repositoryName)
    : ZolDrwMemDialog(father, "RoughDialog", style | 0x1040001, 1, repositoryName), _standard(standard)
{
  // Without a standard _inequalities stays as constructed, and the code that offers signs falls
  // back on plain characters.
  if (_standard) _inequalities = {_standard, {"<LOWEROREQUAL>", "<GREATEROREQUAL>"}};
  // Each field knows its dialog, because the static input callback receives a field and nothing
  // else.
  for (int i = 0; i < TextCount; ++i) _fields[i] = {this, static_cast<Text>(i), nullptr, {}};
}

// ---- the widgets

void ZolDftRoughDialog::Build()
{
  typedef ZolDftRoughDialog Self;
  _frame = new ZolDrwMemFrame(this, "frmMain", 0x80001);
  Place(_frame, {0, 0, 1, 1, Centre});
  _prefixCombo = new ZolDrwMemCombo(_frame, "cmbPrfix", 0x200000, "", Repository);
  BuildInequalityBox();
  BuildTexts();
  BuildIconBoxes();
  _invertButton = new ZolDlgPushButton(_frame, "btnInvert");
  _invertButton->SetIconName("I_RoughInvert");
  LayOut();

  AddAnalyseNotificationCB(_prefixCombo, _prefixCombo->GetComboSelectNotification(),
                           &Self::OncmdPrefixSelected);
  const auto listen = [this](ZolDlgIconBox* box, auto method) {
    AddAnalyseNotificationCB(box, box->GetIBoxSelectNotification(), method);
  };
  listen(_inequalityBox, &Self::OnibxInequalitySelected);
  listen(_typeBox, &Self::OnibxTypeSelected);
  listen(_contactBox, &Self::OnibxContactSelected);
  listen(_modeBox, &Self::OnibxModeSelected);
  AddAnalyseNotificationCB(_invertButton, _invertButton->GetPushActivateNotification(),
                           &Self::OnbtnInvertPushed);
  // Comes last, since it walks the widgets that exist by now. A picture added later needs its own
  // call, as in DefineDialogForStandard.
  ShowHelp(_frame);
}

void ZolDftRoughDialog::ShowHelp(ZolDialog* widget)
{
  // A widget without an entry in the catalog gets no help, but its children are still visited.
  const ZolUnicodeString help = GetResourceText(widget->GetName() + ".Help");
  if (!help.IsEmpty()) widget->SetShortHelp(help);
  for (int i = 0; i < widget->GetChildCount(); ++i) ShowHelp(widget->GetChildFromChildNumber(i));
}

void ZolDftRoughDialog::BuildInequalityBox()
{
  if (_standard) {
    auto* const box = new ZolDrwEngineeringSymbolsIconBox(_frame, "ibxIneqality", 0, 1);
    // The buttons follow the order of the tags, and OnibxInequalitySelected uses the selected
    // index to find the tag again.
    ZolShowSymbols(box, _standard, _inequalities.GetTags());
    _inequalityBox = box;
    return;
  }
  // These five buttons have to stay in the order of Signs in OnibxInequalitySelected, which is
  // read by the same index.
  _inequalityBox = new ZolDrwMemIconBox(_frame, "ibxIneqality", 0, "", Repository);
  for (const char* name :
       {"btnInequalEq", "btnInequalEqLg", "btnInequalLg", "btnInequalEqGr", "btnInequalGr"})
    new ZolDlgPushButton(_inequalityBox, name);
}

void ZolDftRoughDialog::BuildTexts()
{
  for (Field& field : _fields) {
    const TextInfo& info = Texts[field.text];
    field.editor = new ZolDrwMemEditor(_frame, ZolString("editorRough_") + info.name, 0, "", Repository);
    field.editor->SetVisibleTextWidth(info.visibleWidth);
    field.editor->SetVisibleTextHeight(1);
    field.editor->SetWideInput(1);
    Place(field.editor, info.cell);
    // The address of the field is kept as callback data. It stays valid because _fields is an
    // array inside the dialog and does not grow.
    field.editor->SetInputCallback(&ZolDftRoughDialog::OnInput, &field);
    AddAnalyseNotificationCB(field.editor, field.editor->GetFocusInNotification(),
                             &ZolDftRoughDialog::OnEditorFocusIn, &field);
  }
}

// The name "Type4" gives the button ibxType4 with the icon I_RoughType4; DefineDialogForStandard
// looks the button up by that name.
static void AddPicture(ZolDialog* box, const ZolString& name)
{
  (new ZolDlgPushButton(box, "ibx" + name))->SetIconName("I_Rough" + name);
}

void ZolDftRoughDialog::BuildIconBoxes()
{
  const auto build = [this](const ZolString& name, const Cell& cell, int pictures) {
    auto* const box = new ZolDrwMemIconBox(_frame, "ibx" + name, 0x1000000, "", Repository);
    for (int i = 1; i <= pictures; ++i) AddPicture(box, name + i);
    Place(box, cell);
    return box;
  };
  _contactBox = build("Contact", {5, 3, 1, 1, Fill}, 4);
  _typeBox = build("Type", {8, 1, 1, 1, Fill}, FourthType);
  // Starts empty because its buttons have names of their own. Their position is the mode number
  // given to SetMode, and the list of names in ResetWidgets follows the same order.
  _modeBox = build("Mode", {8, 3, 1, 1, Fill}, 0);
  (new ZolDlgPushButton(_modeBox, "ibxModeNone"))->SetIconName("I_NoSymbol");
  new ZolDlgPushButton(_modeBox, "ibxModee");

  auto* const perpendicular = new ZolDlgPushButton(_modeBox, "ibxModeo", _standard ? 0x80000000 : 0);
  // The picture comes from the standard. If it has none, the button is removed instead of standing
  // there blank.
  if (_standard && FAILED(ZolShowSymbol(perpendicular, _standard, "<PERPENDICULAR>", "I_Let_orto"))) {
    ZolCheckFailed("", "Failed to GetEngineeringSymbolImage");
    perpendicular->RequestDelayedDestruction();
  }
  for (const char* name : {"ibxModeX", "ibxModeM", "ibxModeC", "ibxModeR", "ibxModeP"})
    new ZolDlgPushButton(_modeBox, name);
}

void ZolDftRoughDialog::LayOut()
{
  Place(_prefixCombo, {0, 0, 1, 1, Fill});
  Place(_inequalityBox, {0, 1, 1, 1, Fill});
  Place(_invertButton, {0, 5, 1, 1, Right});
  Place(new ZolDlgSeparator(_frame, "separator", 0x40000), {2, 0, 6, 1, Wide});
  const auto drawLines = [this](const char* name, const char* icon, const Cell& cell) {
    auto* const lines = new ZolDlgLabel(_frame, name);
    lines->SetIconName(icon);
    Place(lines, cell);
  };
  drawLines("lblRough_bar", "I_RoughBar", {5, 4, 2, 1, Wide});
  drawLines("lblRough_racUp", "I_RoughArms", {6, 2, 1, 2, Centre});
  // The hidden labels lbl1 to lbl4 occupy column 0 of rows 4, 5, 1 and 3; rows 1 and 3 hold
  // nothing else.
  int number = 0;
  for (const int row : {4, 5, 1, 3}) {
    auto* const spacer = new ZolDlgLabel(_frame, ZolString("lbl") + ++number);
    spacer->SetVisibility(ZolDlgHide);
    Place(spacer, {row, 0, 1, 1, Centre});
  }
}

void ZolDftRoughDialog::SetInputCallback(Text text, ZolDlgEditorCB callback, void* data)
{
  // Editors exist from Build on; a callback given earlier is dropped without a message.
  if (ZolDrwMemEditor* const editor = _fields[text].editor) editor->SetInputCallback(callback, data);
}

void ZolDftRoughDialog::SetVerifyCallback(Text text, ZolDlgEditorCB callback, void* data)
{
  if (ZolDrwMemEditor* const editor = _fields[text].editor) editor->SetVerifyCallback(callback, data);
}

void ZolDftRoughDialog::SetFocus(ZolDlgEditor* editor, int start, int end)
{
  if (editor) editor->SetSelection(start, end);
}

// ---- the symbol

HRESULT ZolDftRoughDialog::SetRoughness(ZolBaseUnknown* symbol)
{
  ZOL_CHECK_PTR(symbol, return E_UNEXPECTED);
  _symbol = symbol;
  // The argument was not null, so an empty handle means that the object is no roughness symbol.
  if (!_symbol) {
    ZolCheckFailed("", "Invalid Object");
    return E_FAIL;
  }
  // Write compares against these texts. Taking them from the new symbol keeps those of the
  // previous one from hiding a needed change.
  for (Field& field : _fields) field.written = ZolEngineeringSymbols::Read(FindTextRange(field.text));
  DefineDialogForStandard();
  return S_OK;
}

void ZolDftRoughDialog::DefineDialogForStandard()
{
  ZOL_ENSURE_PTR(_prefixCombo);
  static const std::vector<const char*> OfJIS = {"Rp",  "Rv",  "Rz",  "Rc",     "Rt",  "Ra",  "Rq",   "Rsk",
                                                 "Rku", "RSm", "Rdq", "Rmr(c)", "Rdc", "Rmr", "Rzjis"},
                                        OfOthers = {"Rt", "Rmax", "Rp", "Ra", "Rz", "(Tp)c"};
  ZolUnicodeString name;
  ZolAnnViewContAccessTool::GetDrwStandardName(_symbol, name);
  _prefixCombo->SetVisibleTextWidth(7);
  _prefixCombo->ClearLines();
  for (const char* prefix : name == "JIS" ? OfJIS : OfOthers) _prefixCombo->SetLine(prefix);

  ZolIDftStandard* found = nullptr;
  // The layout follows the standard of the symbol itself, not the one given to the constructor.
  if (const ZolIDftElementWithStandard_var element = _symbol) element->GetStandard(&found);
  if (const ZolIDftStandard_var standard = ZolTake(found))
    for (const Field& field : _fields) {
      if (!Texts[field.text].isAuthorized) continue;
      // Preset with the default, which holds where the standard has no such parameter. CutOff
      // therefore stays hidden until a standard allows it, while Max shows until one forbids it.
      ZolUnicodeString isAuthorized = Texts[field.text].isAuthorized;
      standard->GetParameter((ZolString("Annotation.Roughness.Layout.") + Texts[field.text].name).Text(),
                             isAuthorized);
      field.editor->SetVisibility(isAuthorized == "Not Authorized" ? ZolDlgHide : ZolDlgShow);
    }

  int type = 0;
  if (const ZolIDftRoughModel_var model = _symbol) model->GetType(0, type);
  // The fourth picture is offered only once a symbol with that type turns up. The lookup by name
  // prevents a second copy when the dialog is bound again.
  if (type == FourthType && !_typeBox->GetChildFromName("ibxType4")) {
    AddPicture(_typeBox, "Type4");
    ShowHelp(_typeBox);
  }
}

ZolIDftTextRange_var ZolDftRoughDialog::FindTextRange(Text text) const
{
  ZolIDftTextRange_var range;
  ZOL_CHECK_PTR(_symbol, return nullptr);
  _symbol->GetTextRange(Texts[text].range, range);
  return range;
}

void ZolDftRoughDialog::Open(int mode)
{
  ZOL_ENSURE_PTR(_frame && _symbol);
  // A dialog that is already up is left as it is; its widgets are not read or written again.
  if (GetVisibility() == ZolDlgShow) return;
  SetVisibility(ZolDlgShow);
  // Signs have no target until an editor gets the focus, so none can land in the editor used last
  // time.
  _current = nullptr;
  // The direction of the data differs: here the symbol fills the widgets, below the widgets fill
  // the symbol. WriteAll therefore has to follow Display.
  if (mode == Modification) {
    Refill();
    Display(Modification, 0);
  } else {
    ReadInverted();  // it depends on the place, not on the last symbol
    Display(Creation, 1);
    WriteAll();
  }
  // Hides an optional text that has content but cannot be edited. This has to follow WriteAll,
  // because Write skips editors that are not shown.
  for (const Field& field : _fields)
    if (Texts[field.text].isAuthorized && !field.editor->GetText().IsEmpty() &&
        field.editor->GetSensitivity() == ZolDlgDisable)
      field.editor->SetVisibility(ZolDlgHide);
}

void ZolDftRoughDialog::Refill()
{
  ZOL_ENSURE_PTR(_frame && _symbol);
  for (Field& field : _fields) {
    const ZolIDftTextRange_var range = FindTextRange(field.text);
    ZOL_ENSURE_PTR(range);
    // Set before SetText, so that an input callback with the same text would find nothing to
    // write.
    field.written = ZolEngineeringSymbols::Read(range);
    if (!field.written.IsEmpty()) field.editor->SetVisibility(ZolDlgShow);  // whatever the standard says
    field.editor->SetText(field.written);
  }
  for (const auto& [box, choice] : GetChoices()) box->SetSelect(choice, 1);
  ReadInverted();
}

void ZolDftRoughDialog::ReadInverted()
{
  // OnbtnInvertPushed flips the member, so it has to match the symbol before the button is used.
  unsigned char isInverted = 0;
  _symbol->GetInverted(isInverted);
  _isInverted = isInverted;
}

/** The entry of the contact box: with the line for specifications or without, with the sign for all around or without. */
static int GetContact(bool hasLine, bool isAllAround)
{
  // Gives 0 for the line alone, 1 for both, 2 for neither and 3 for all around alone.
  // OnibxContactSelected turns the number back, so the two must change together.
  return hasLine ? (isAllAround ? 1 : 0) : (isAllAround ? 3 : 2);
}

std::array<std::pair<ZolDrwMemIconBox*, int>, 3> ZolDftRoughDialog::GetChoices() const
{
  // A symbol without the model interface counts as type 0, the first picture.
  int type = 0, mode = 0;
  if (const ZolIDftRoughModel_var model = _symbol) model->GetType(0, type);
  unsigned char hasLine = 0, isAllAround = 0;
  _symbol->GetSpecificationLine(hasLine);
  _symbol->GetAllAround(isAllAround);
  _symbol->GetMode(mode);
  return {{{_typeBox, type}, {_contactBox, GetContact(hasLine, isAllAround)}, {_modeBox, mode}}};
}

void ZolDftRoughDialog::Close()
{
  if (GetVisibility() != ZolDlgShow) return;
  // The boxes keep their selection while hidden, and a new symbol takes over what they show; going
  // back to 0 keeps the fourth type from spreading to it.
  if (_typeBox->GetSelect() == FourthType) _typeBox->SetSelect(0);
  SetVisibility(ZolDlgHide);
}

// ---- the style

void ZolDftRoughDialog::ResetWidgets()
{
  // Before Build there are no widgets to reset.
  if (!_frame) return;
  ZolIDftStyle* current = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("RoughnessSymbol", &current);
  const ZolIDftStyle_var style = ZolTake(current);
  // False without a style or without the value, and callers then choose their own fallback.
  const auto read = [&](const ZolString& key, ZolUnicodeString& value) {
    return style && SUCCEEDED(style->GetParameter(("Values." + key).Text(), 0, value));
  };
  const auto select = [&](ZolDrwMemIconBox* box, const char* key, std::initializer_list<const char*> names) {
    ZolUnicodeString value;
    // Tries the plain key when "Values." has none. The position of the name found is the entry to
    // select: "X" for Mode gives 3, and an unknown name gives 0.
    if (!read(key, value) && style) style->GetParameter(key, 0, value);
    const auto found = std::find(names.begin(), names.end(), value);
    box->SetSelect(found == names.end() ? 0 : static_cast<int>(found - names.begin()), 1);
  };
  select(_typeBox, "Type", {"Basic", "Machining required", "Machining prohibited"});
  ZolUnicodeString hasLine, isAllAround;
  if (read("SpecificationLine", hasLine)) {
    read("AllAround", isAllAround);
    // Same numbering as GetContact: "No" for the line gives 2, "Yes" for all around adds 1, so
    // both together select 3.
    _contactBox->SetSelect((hasLine == "No" ? 2 : 0) + (isAllAround == "Yes"), 1);
  } else {
    select(_contactBox, "Contact",
           {"With specifications", "With specifications (All surfaces)", "Without specifications",
            "Without specifications (All surfaces)"});
  }
  select(_modeBox, "Mode", {"None", "=", "Orthogonal", "X", "M", "C", "R", "P"});
  for (const Field& field : _fields) {
    ZolUnicodeString value;
    // A text missing from an existing style keeps what the editor shows; with no style at all the
    // editor is cleared.
    if (read(Texts[field.text].name, value) || !style) field.editor->SetText(value);
  }
  NotifyTextInput();
}

// ---- into the symbol

HRESULT ZolDftRoughDialog::SetTextRange(Text text, const ZolUnicodeString& string)
{
  const ZolIDftTextRange_var range = FindTextRange(text);
  ZOL_CHECK_PTR(range, return E_UNEXPECTED);
  return _inequalities.Write(range, string);
}

// Returns true only when the symbol has taken a new text, and subscribers are told in that case
// alone.
bool ZolDftRoughDialog::Write(Field& field, const ZolUnicodeString& string)
{
  // The editor of a text that the standard does not know keeps what was remembered for others.
  if (!_symbol || field.editor->GetVisibility() != ZolDlgShow || field.written == string) return false;
  // Recorded before the range is written and subscribers are called, so a nested call with the
  // same text stops at the comparison above.
  field.written = string;
  if (FAILED(SetTextRange(field.text, string))) return false;
  NotifyTextInput();
  return true;
}

int ZolDftRoughDialog::OnInput(const ZolUnicodeString& text, void* data)
{
  // The data is the field address registered in BuildTexts.
  Field& field = *static_cast<Field*>(data);
  return field.dialog->Write(field, text);
}

void ZolDftRoughDialog::WriteAll()
{
  for (Field& field : _fields) Write(field, field.editor->GetText());
  // Has to come before the handlers, which ignore a negative selection. GetChoices reads the
  // symbol while its own values are still in place.
  for (const auto& [box, choice] : GetChoices())
    if (box->GetSelect() < 0) box->SetSelect(choice, 0);
  // These handlers use none of their arguments, so nulls will do. OnibxInequalitySelected could
  // not be called like this, as it checks the sender.
  OnibxTypeSelected(nullptr, nullptr, nullptr);
  OnibxContactSelected(nullptr, nullptr, nullptr);
  OnibxModeSelected(nullptr, nullptr, nullptr);
}

HRESULT ZolDftRoughDialog::NotifyTextInput()
{
  ZolCallbackManager* const subscribers = GetCallbackManager();
  // Without a callback manager there is nobody to tell; the callers in this class do not look at
  // the result.
  if (!subscribers) return E_FAIL;
  subscribers->DispatchCallbacks(ZolTake(new ZolDrwTextInputNotification), this);
  return S_OK;
}

// ---- what the user does

void ZolDftRoughDialog::OnEditorFocusIn(ZolCommand*, ZolNotification*, void* field)
{
  // Kept when the focus moves on to the combo or an icon box, so that InsertString still knows
  // where the sign belongs.
  _current = static_cast<Field*>(field);
}

void ZolDftRoughDialog::OncmdPrefixSelected(ZolCommand*, ZolNotification*, void*)
{
  InsertString(_prefixCombo->GetLine(_prefixCombo->GetSelect()));
}

void ZolDftRoughDialog::OnibxInequalitySelected(ZolCommand* sender, ZolNotification*, void*)
{
  if (sender != _inequalityBox) return ZolCheckFailed("", "Unexpected call of method");
  static const ZolListValZolUnicodeString Signs = {"=", "\u2264", "<", "\u2265", ">"};
  const int index = _inequalityBox->GetSelect();
  // Has to be the list that BuildInequalityBox made the buttons from, with or without a standard.
  const ZolListValZolUnicodeString& choices = _standard ? _inequalities.GetTags() : Signs;
  if (index < 0 || index >= choices.Size()) return ZolCheckFailed("", "Unexpected index in symbol box");
  // The box counts from 0 and the list from 1: without a standard, index 1 reads entry 2, the sign
  // for less than or equal.
  const ZolUnicodeString& choice = choices[index + 1];
  // With a standard the choice is a tag such as <LOWEROREQUAL>, and the editor needs the character
  // for it.
  InsertString(_standard ? _inequalities.GetCharacter(choice) : choice);
}

void ZolDftRoughDialog::InsertString(const ZolUnicodeString& insertion)
{
  if (!_current) return;
  ZolDrwMemEditor* const editor = _current->editor;
  int start = 0, end = 0;
  editor->GetSelection(start, end);
  ZolUnicodeString text = editor->GetText();
  text.Insert(end, insertion);
  editor->SetText(text);
  const int length = insertion.GetLengthInChar();
  // Puts the caret behind the insertion: "Ra" put into "3.2" at 0 gives "Ra3.2" with the caret at
  // 2, ready for the next sign.
  SetFocus(editor, start + length, end + length);
}

void ZolDftRoughDialog::OnibxContactSelected(ZolCommand*, ZolNotification*, void*)
{
  const int contact = _contactBox->GetSelect();
  if (!_symbol || contact < 0) return;
  // Entry 3 sets all around without the line, entry 0 the line alone. Both values are set before
  // the single notification, so subscribers do not see half of the change.
  _symbol->SetAllAround(contact == 1 || contact == 3);
  _symbol->SetSpecificationLine(contact < 2);
  NotifyTextInput();
}

void ZolDftRoughDialog::OnibxModeSelected(ZolCommand*, ZolNotification*, void*)
{
  const int mode = _modeBox->GetSelect();
  // A negative index means no selection. A mode that the symbol refuses causes no notification.
  if (_symbol && mode >= 0 && SUCCEEDED(_symbol->SetMode(mode))) NotifyTextInput();
}

void ZolDftRoughDialog::OnibxTypeSelected(ZolCommand*, ZolNotification*, void*)
{
  // The type belongs to the model interface, which is asked for separately; a symbol without it is
  // left unchanged.
  const ZolIDftRoughModel_var model = _symbol;
  const int type = _typeBox->GetSelect();
  if (!model || type < 0) return;
  model->SetType(0, type);
  NotifyTextInput();
}

void ZolDftRoughDialog::OnbtnInvertPushed(ZolCommand*, ZolNotification*, void*)
{
  // Open and Refill load the flag from the symbol, so the first push also reverses an inversion
  // made at creation to keep clear of the material.
  _isInverted = !_isInverted;
  if (_symbol && SUCCEEDED(_symbol->SetInverted(_isInverted))) NotifyTextInput();
}

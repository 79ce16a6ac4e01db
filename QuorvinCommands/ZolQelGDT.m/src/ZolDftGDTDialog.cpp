/*
 * Shows a tolerance in a dialog, one line at a time, and writes entries to it as they are made.
 * _line counts from 1 and may stand one behind the last line, for one that does not exist yet.
 * Text that the dialog loads passes through Show() and is not written back; text that is typed or
 * set directly in an editor passes through OnInput() and Write(). One symbol box serves notes,
 * values and datums in turn, according to the field with the focus. Build() has to run before the
 * widgets are used, and a tolerance has to be set before DisplayData().
 */
#include "ZolDftGDTDialog.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushButton.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwMemWidgets.h"
#include "ZolError.h"
#include "ZolGetEnv.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolToleranceTexts.h"
#include "ZolToleranceTokens.h"

ZOL_REGISTER(ZolDftGDTDialog, Implementation, ZolDrwMemDialog, "ZolNull");

typedef ZolDftGDTDialog Self;

// ---- life

ZolDftGDTDialog::ZolDftGDTDialog(ZolIDftStandard* standard, unsigned char hasFilterButton,
                                 const ZolString& repositoryName)
    : ZolDrwMemDialog(GetMainWindow(), "ZolDftGDTDialog", 0x01040C01, 1, repositoryName),
      _standard(standard),
      _hasFilterButton(hasFilterButton)
{
  ZOL_ENSURE_PTR(_standard);
  ReadSymbols();
  // The stored choices are kept for RestoreOldPreferenceOnCancel(), because OnFocus() overwrites
  // them while the user moves between the fields.
  for (Symbols* const symbols : {&_notes, &_values, &_datums})
    symbols->former = ZolMemEntry{symbols->preference, repositoryName}.CheckedRestore<ZolUnicodeString>();
}

/** What all fields offered before standards said it. */
static ZolListValZolUnicodeString GetFixedSymbols(ZolIDftStandard* standard)
{
  ZolListValZolUnicodeString tags = {"<DIAMETER>",    "<ENVELOPE>",    "<FREESTATE>",    "<LEASTMATERIAL>",
                                     "<MAXMATERIAL>", "<PROJTOLZONE>", "<NOACTUALSIZE>", "<TANGENTPLANE>",
                                     "<Unequally>",   "<ST>",          "<ARROW>"};
  ZolUnicodeString name;
  standard->GetName(name);
  // That makes 12 tags for ISO and JIS, 13 for ANSI and 11 for any other standard.
  if (name == "ISO" || name == "JIS") tags.Append("<Reciprocity>");
  if (name == "ANSI")
    for (const char* const tag : {"<SQUARE>", "<RIGHTTRIANGLE>"}) tags.Append(tag);
  return tags;
}

void ZolDftGDTDialog::ReadSymbols()
{
  ZolListValZolUnicodeString values, datums, notes;
  // With this environment variable set, the standard is not asked and the three kinds of field
  // share one list.
  if (ZolGetEnv("Zol_OLD_GDTSYMBOLS")) {
    values = datums = notes = GetFixedSymbols(_standard);
  } else {
    const ZolIDftAnnDataFromStd_var symbols = _standard;
    ZOL_ENSURE_HANDLER(symbols);
    ZOL_ENSURE_TRUE(SUCCEEDED(symbols->GetValueSymbols(values)) &&
                    SUCCEEDED(symbols->GetDatumSymbols(datums)) && SUCCEEDED(symbols->GetNoteSymbols(notes)));
  }
  _values.allowed = ZolEngineeringSymbols(_standard, values);
  _datums.allowed = ZolEngineeringSymbols(_standard, datums);
  _notes.allowed = ZolEngineeringSymbols(_standard, notes);
}

// ---- widgets

template <class Widget, class... Arguments>
Widget* ZolDftGDTDialog::Add(ZolDialog* parent, const char* name, const ZolGridPlace& place, uint64_t style,
                             Arguments... arguments)
{
  auto* const widget = new Widget(parent, name, style, arguments...);
  widget->PlaceInGrid(place.row, place.column, place.columnSpan, place.rowSpan, place.flags);
  return widget;
}

void ZolDftGDTDialog::Build()
{
  typedef ZolDrwMemFrame Frame;
  typedef ZolDrwMemEditor Editor;
  typedef ZolDrwMemEngineeringSymbolsIconBox IconBox;

  auto* const main = Add<Frame>(this, "frmMain", {0, 0, 1, 1, 0x1E}, 0x80001);
  if (_hasFilterButton) {
    _filter = Add<ZolDrwMemCheckButton>(main, "chkFilterSymbol", {0, 0, 1, 1, 0x1E}, 0, "", "");
    _filter->SetState(ZolDlgCheck);
    AddAnalyseNotificationCB(_filter, _filter->GetCheckModifyNotification(), &Self::OnFilterChanged);
  }
  auto* const insertion = Add<Frame>(main, "frmInsertSymbol", {0, 1, 1, 1, 0x04}, 0xC0001);
  Add<ZolDlgLabel>(insertion, "lblInsertSymbol", {0, 0, 1, 1, 0x5E}, 0);
  _symbolBox = Add<IconBox>(insertion, "ibxSymbol", {0, 1, 1, 1, 0x1E}, 0, 2, _notes.preference, "");
  AddEditor(Upper, Add<Editor>(main, "edtUpperText", {1, 0, 2, 1, 0x1E}, 0x80000, "", ""));
  auto* const object = Add<Frame>(main, "frmGDTObject", {2, 0, 2, 1, 0x1E}, 0x80001);
  AddEditor(Lower, Add<Editor>(main, "edtLowerText", {3, 0, 2, 1, 0x1E}, 0x80000, "", ""));

  auto* const tolerance = Add<Frame>(object, "frmTolerance", {0, 0, 1, 2, 0x1E}, 1);
  _characteristics = Add<IconBox>(tolerance, "ibxToleranceType", {0, 0, 1, 1, 0x1E}, 0x1000000, 1, "", "");
  auto* const value = Add<Frame>(tolerance, "frmTolVal", {0, 1, 1, 1, 0x08}, 0x80001);
  AddEditor(Value, Add<Editor>(value, "edtToleranceValue", {0, 0, 1, 1, 0x1E}, 0, "", ""));
  auto* const references = Add<Frame>(object, "frmReference", {0, 1, 1, 2, 0x1E}, 1);
  AddEditor(Reference1, Add<ZolDlgEditor>(references, "edtReferenceValue1", {0, 0, 1, 2, 0x7E}, 0));
  AddEditor(Reference2, Add<ZolDlgEditor>(references, "edtReferenceValue2", {0, 1, 1, 2, 0x7E}, 0));
  AddEditor(Reference3, Add<ZolDlgEditor>(references, "edtReferenceValue3", {0, 2, 1, 2, 0x7E}, 0));
  auto* const lines = Add<Frame>(references, "frmUpDown", {0, 3, 1, 2, 0x10}, 0x80001);
  _up = Add<ZolDlgPushButton>(lines, "btnUp", {0, 0, 1, 1, 0x10}, 0);
  _down = Add<ZolDlgPushButton>(lines, "btnDown", {1, 0, 1, 1, 0x08}, 0);

  // These come last because they work on the widgets made above. The notes are shown first,
  // matching the preference the symbol box was created with.
  FillCharacteristics();
  ShowSymbols(_notes);
  PrepareWidgets();
}

void ZolDftGDTDialog::PrepareWidgets()
{
  for (const FieldNumber number : {Upper, Lower}) _fields[number].editor->SetVisibleTextHeight(1);
  _fields[Value].editor->SetVisibleTextWidth(7);
  for (const FieldNumber number : {Reference1, Reference2, Reference3})
    _fields[number].editor->SetVisibleTextWidth(5);
  // Without a displayed line there is nothing to fill in or to move to. UpdateSensitivities()
  // enables them later; the upper and lower texts do not depend on a line and stay usable.
  for (ZolDialog* const widget :
       std::initializer_list<ZolDialog*>{_fields[Value].editor, _fields[Reference1].editor,
                                         _fields[Reference2].editor, _fields[Reference3].editor, _up, _down})
    widget->SetSensitivity(ZolDlgDisable);

  AddAnalyseNotificationCB(_symbolBox, _symbolBox->GetIBoxSelectNotification(), &Self::OnSymbolPicked);
  AddAnalyseNotificationCB(_characteristics, _characteristics->GetIBoxSelectNotification(),
                           &Self::OnCharacteristicPicked);
  AddAnalyseNotificationCB(_up, _up->GetPushActivateNotification(), &Self::OnUp);
  AddAnalyseNotificationCB(_down, _down->GetPushActivateNotification(), &Self::OnDown);
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &Self::OnOK);
  AddAnalyseNotificationCB(this, GetDiaCANCELNotification(), &Self::OnCancel);
  AddAnalyseNotificationCB(this, GetWindCloseNotification(), &Self::OnCancel);
}

void ZolDftGDTDialog::AddEditor(FieldNumber number, ZolDlgEditor* editor)
{
  Field& field = _fields[number];
  field.editor = editor;
  editor->SetWideInput(1);
  // The address of the field travels with the callbacks, so OnInput() and OnFocus() find their
  // field, and through it the dialog, without searching.
  editor->SetInputCallback(&Self::OnInput, &field);
  AddAnalyseNotificationCB(editor, editor->GetFocusInNotification(), &Self::OnFocus, &field);
}

// ---- texts

int ZolDftGDTDialog::OnInput(const ZolUnicodeString& text, void* data)
{
  Field& field = *static_cast<Field*>(data);
  // Show() stores the text before it sets the editor, so a loaded text arrives here already equal
  // and is not written back.
  if (text == field.text) return 1;  // it is only shown
  const bool isWritten = SUCCEEDED(field.dialog->Write(field, text));
  if (isWritten && field.isOfLine) field.dialog->UpdateSensitivities();
  return 1;
}

HRESULT ZolDftGDTDialog::Write(Field& field, const ZolUnicodeString& text)
{
  // Stored before anything else, even without a tolerance, so that setting the same text again
  // ends in OnInput().
  field.text = text;
  if (!_tolerance) return E_FAIL;
  const HRESULT written =
      ZolWriteToleranceText(_tolerance, GetLineOf(field), field.index, text, field.symbols.allowed);
  // No reference stands behind an empty field.
  for (int later = FieldCount - 1; field.isOfLine && text.IsEmpty() && &_fields[later] > &field; --later) {
    // Goes from the last reference back to the one behind the field: emptying the value clears
    // references 3, 2 and 1, emptying reference 1 clears 3 and 2. This relies on the value and the
    // references being the last fields, in that order.
    ZolWriteToleranceText(_tolerance, _line, _fields[later].index, "", _datums.allowed);
    Show(_fields[later], "");
  }
  return written;
}

void ZolDftGDTDialog::Show(Field& field, const ZolUnicodeString& text)
{
  // The order matters: with the editor set first, OnInput() would still see the old text and write
  // the new one to the tolerance.
  field.text = text;
  field.editor->SetText(text);
}

void ZolDftGDTDialog::Load(Field& field)
{
  Show(field, ZolReadToleranceText(_tolerance, GetLineOf(field), field.index));
}

void ZolDftGDTDialog::SetDatumStringInCurrEditor(const ZolUnicodeString& datum)
{
  // A datum goes only into a reference field, recognised by its set of symbols, and replaces its
  // text. It is set in the editor directly, not through Show(), so that it is written to the
  // tolerance.
  if (_current && &_current->symbols == &_datums) _current->editor->SetText(datum);
}

// ---- symbols

void ZolDftGDTDialog::OnFocus(ZolCommand*, ZolNotification*, void* data)
{
  _current = static_cast<Field*>(data);
  // The choice has to be stored before ShowSymbols() changes the preference name, or it would end
  // up under the name of the new field.
  _symbolBox->StoreValue();
  ShowSymbols(_current->symbols);
}

void ZolDftGDTDialog::ShowSymbols(Symbols& symbols)
{
  const ZolListValZolUnicodeString& tags = symbols.allowed.GetTags();
  _symbolBox->SetPreferenceName(symbols.preference);
  // A field that allows no symbols disables the box.
  _symbolBox->SetSensitivity(tags.Size() ? ZolDlgEnable : ZolDlgDisable);
  ZolShowSymbols(_symbolBox, _standard, tags);
  _symbolBox->RestoreValue(0);
}

void ZolDftGDTDialog::OnSymbolPicked(ZolCommand*, ZolNotification*, void*)
{
  // ClearLine() resets _current, so after a change of line a symbol is ignored until a field gets
  // the focus.
  if (!_current || _current->editor->GetSensitivity() == ZolDlgDisable) return;
  Field& field = *_current;
  const ZolUnicodeString character =
      field.symbols.allowed.GetCharacter(_symbolBox->ZolDrwEngineeringSymbolsIconBox::GetSelect());
  if (character.IsEmpty()) return;
  int start = 0, end = 0;
  field.editor->GetSelection(start, end);
  ZolUnicodeString text = field.text;
  // The symbol goes in at the end of the selection, and the selected text stays. With characters 1
  // to 2 of "0.1" selected it is inserted at 2 and the cursor lands at 3, a symbol being one
  // character long. The selection is read before SetText() and set again after it.
  text.Insert(end, character);
  field.editor->SetText(text);
  field.editor->SetFocus();
  field.editor->SetSelection(end + 1, end + 1);
}

void ZolDftGDTDialog::RestoreOldPreferenceOnCancel()
{
  for (const Symbols* const symbols : {&_notes, &_values, &_datums})
    if (symbols->former) ZolMemEntry{symbols->preference, GetRepositoryName()}.CheckedStore(*symbols->former);
}

// ---- the characteristic

DftGDTSymbol ZolDftGDTDialog::GetCharacteristic() const
{
  DftGDTSymbol code = DftGDTNone;
  // A line behind the last has no characteristic. Without a tolerance CountLines() is 0, so the
  // null handler is not used.
  if (_line > 0 && _line <= CountLines()) _tolerance->GetCharacteristic(_line, code);
  return code;
}

void ZolDftGDTDialog::FillCharacteristics()
{
  const int selected = _characteristics->GetSelectIndex();
  ZolListValZolUnicodeString tokens;
  // The index in the box serves as the code elsewhere, so the tokens are listed without gaps from
  // 1. Unwanted ones are hidden afterwards rather than left out.
  for (int code = 1; code <= DftGDTLast; ++code) tokens.Append(ZolToleranceTokens::GetToken(code));
  ZolShowSymbols(_characteristics, _standard, tokens, 1);
  _characteristics->SetSelectIndex(selected);
  // Without a filter button the filter is in force. On a circle it hides two symbols, on a spline
  // these and four more; for ZolGDTOnOther it hides none.
  if (_filter && _filter->GetState() != ZolDlgCheck) return;
  if (_pointedKind == ZolGDTOnOther) return;
  for (const char* const tag : {"<STRAIGHT>", "<FLATNESS>"}) _characteristics->HideSymbol(tag);
  if (_pointedKind == ZolGDTOnCircle) return;
  for (const char* const tag : {"<CIRCULAR>", "<CYLINDRIC>", "<CIRCULARRUNOUT>", "<TOTALRUNOUT>"})
    _characteristics->HideSymbol(tag);
}

void ZolDftGDTDialog::OnFilterChanged(ZolCommand*, ZolNotification*, void*) { FillCharacteristics(); }

void ZolDftGDTDialog::ApplyShownCharacteristic()
{
  if (!_tolerance) return;
  // A negative index, with nothing selected, counts as no characteristic.
  int code = std::max(_characteristics->GetSelectIndex(), 0);
  if (_line == 1 && code == DftGDTNone) {
    code = DftGDTCircularity;  // the first line always has one
    // Goes through OnInput(), so the references of the line are emptied along with the value.
    _fields[Value].editor->SetText("");
    _characteristics->SetSelectIndex(code);
  }
  int references = 0;
  const bool isForm = ZolToleranceTokens::IsFormWithoutDatum(ZolToleranceTokens::GetToken(code));
  if (isForm && _line <= CountLines() && SUCCEEDED(_tolerance->GetNumberOfReferences(_line, references)))
    _tolerance->SetFormCharacteristic(_line, 1);
  if (FAILED(_tolerance->SetCharacteristic(_line, static_cast<DftGDTSymbol>(code)))) return;
  UpdateSensitivities();
  ZolDfsVisuEventsToolbox::DispatchModify(_tolerance);
}

static void Enable(ZolDialog* widget, bool enabled)
{
  widget->SetSensitivity(enabled ? ZolDlgEnable : ZolDlgDisable);
}

void ZolDftGDTDialog::UpdateSensitivities()
{
  const DftGDTSymbol code = GetCharacteristic();
  // The first line needs its characteristic before its value; on later lines the value may come
  // first.
  Enable(_fields[Value].editor, _line != 1 || code);
  const bool isForm = ZolToleranceTokens::IsFormWithoutDatum(ZolToleranceTokens::GetToken(code));
  // The drawing loses them too.
  if (isForm) _fields[Reference1].editor->SetText("");
  // Emptying reference 1 above comes back here through OnInput() and Write(). That ends by itself,
  // since the text is then already empty and the second SetText() is not written.
  const auto isFilled = [](const Field& field) { return !field.text.IsEmpty(); };
  // All up to the one behind the last that is filled.
  for (const int number : {Reference1, Reference2, Reference3})
    Enable(_fields[number].editor,
           !isForm && std::any_of(_fields + number - 1, _fields + FieldCount, isFilled));
  // Example for the references above: with value "0.1" and reference 1 "A", references 1 and 2 are
  // enabled, and 3 is not, because 2 and 3 are both empty.
  const bool hasValue = isFilled(_fields[Value]);
  Enable(_up, _line > 1);
  Enable(_down, _line < CountLines() || (_line == 1 ? code && hasValue : code || hasValue));
}

// ---- lines

int ZolDftGDTDialog::CountLines() const
{
  int lines = 0;
  if (_tolerance) _tolerance->GetNumberOfLines(lines);
  return lines;
}

void ZolDftGDTDialog::Open(unsigned char)
{
  _isOK = true;
  _line = 1;
  // Filled again because _pointedKind may have changed since Build().
  FillCharacteristics();
  SetVisibility(ZolDlgShow);
  DisplayData(1, 1);
}

void ZolDftGDTDialog::DisplayData(int line, unsigned char withTexts)
{
  ZOL_ENSURE_HANDLER(_tolerance);
  // Without withTexts the upper and lower texts stay as shown; they do not change with the line.
  if (withTexts)
    for (const FieldNumber number : {Upper, Lower}) Load(_fields[number]);
  if (!CountLines()) return;
  DisplayLine(line);
  _fields[Value].editor->SetSelection(0, 0);
}

void ZolDftGDTDialog::ClearLine()
{
  _current = nullptr;
  _characteristics->SetSelectIndex(DftGDTNone);
  // Show() and not SetText(): _line still stands on the old line here, and an empty text that went
  // through OnInput() would erase it in the tolerance.
  for (const int number : {Value, Reference1, Reference2, Reference3}) Show(_fields[number], "");
}

void ZolDftGDTDialog::DisplayLine(int line)
{
  ClearLine();
  // Set after clearing and before loading, since GetCharacteristic() reads the line from here. A
  // line behind the last stays blank.
  _line = line;
  if (line <= CountLines()) {
    _characteristics->SetSelectIndex(GetCharacteristic());
    for (const int number : {Value, Reference1, Reference2, Reference3}) Load(_fields[number]);
  }
  UpdateSensitivities();
}

unsigned char ZolDftGDTDialog::RemoveCurrentLineIfNecessary()
{
  ZOL_CHECK_HANDLER(_tolerance, return 0);
  // Only an existing line from the second on goes, and only with neither value nor characteristic.
  // The result tells OnDown() that the following lines have moved up by one.
  if (_line < 2 || _line > CountLines() || !_fields[Value].text.IsEmpty() || GetCharacteristic()) return 0;
  const ZolIDftGDTModel_var model = _tolerance;
  ZOL_CHECK_HANDLER(model, return 0);
  model->RemoveLine(_line);
  ZolDfsVisuEventsToolbox::DispatchModify(_tolerance);
  return 1;
}

void ZolDftGDTDialog::GoToLine(int line)
{
  DisplayLine(line);
  ZolDlgEditor* const value = _fields[Value].editor;
  value->SetFocus();
  int start = 0, end = 0;
  value->GetSelection(start, end);
  value->SetSelection(start + 1, end + 1);
}

// Goes up step by step instead of jumping, because OnUp() removes an empty line on the way. Each
// step lowers _line by 1, so the loop ends.
void ZolDftGDTDialog::GoToFirstLine()
{
  while (_line > 1) OnUp(nullptr, nullptr, nullptr);
}

void ZolDftGDTDialog::OnUp(ZolCommand*, ZolNotification*, void*)
{
  RemoveCurrentLineIfNecessary();
  // Right whether or not the line was removed, as the lines before it keep their numbers.
  GoToLine(_line - 1);
}

void ZolDftGDTDialog::OnDown(ZolCommand*, ZolNotification*, void*)
{
  GoToLine(RemoveCurrentLineIfNecessary() ? _line : _line + 1);
}

// ---- end

void ZolDftGDTDialog::OnOK(ZolCommand*, ZolNotification* notification, void*)
{
  DftGDTSymbol first = DftGDTNone;
  if (CountLines()) _tolerance->GetCharacteristic(1, first);
  // The dialog stays open until the first line has a characteristic.
  if (!first) return ZolDrwError::Raise("ErrorMessageDialog.Message", "ZolDftGDTDialog", 0);
  _isOK = true;
  SendNotification(GetFather(), notification);
  // Comes before Apply() so that an empty line the user stands on is removed first.
  GoToFirstLine();
  Apply();
  Close();
}

void ZolDftGDTDialog::OnCancel(ZolCommand*, ZolNotification* notification, void*)
{
  // Set before the notification goes out, so that its receiver already finds the new state.
  // Entries were written to the tolerance as they were made; this method itself restores only the
  // symbol preferences.
  _isOK = false;
  SendNotification(GetFather(), notification);
  RestoreOldPreferenceOnCancel();
  Close();
}

void ZolDftGDTDialog::ResetWidgets()
{
  ZolIDftStyle* current = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("Tolerance", &current);
  const ZolIDftStyle_var style = ZolTake(current);
  GoToFirstLine();
  for (int line = CountLines(); line > 1; --line) _tolerance->RemoveLine(line);

  const auto read = [&style](const char* parameter) {
    ZolUnicodeString text;
    // Without a current style each parameter is read as an empty text.
    if (style) style->GetParameter(parameter, 1, text);
    return text;
  };
  // Emptying the value also clears the references through Write(). The texts of the style are set
  // directly in the editors, so OnInput() writes them to the tolerance.
  _fields[Value].editor->SetText("");
  _characteristics->SetSelectIndex(DftGDTFromStyle(read("Type")), 1);
  _fields[Value].editor->SetText(read("Value"));
  _fields[Upper].editor->SetText(read("UpperText"));
  _fields[Lower].editor->SetText(read("LowerText"));
}

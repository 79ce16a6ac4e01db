/*
 * Shows a dialog that renames a drawing text and inserts link templates into it, each made of a
 * type and one of its attributes. Build must follow the constructor: it settles whether the text
 * already imposes a type, then creates and fills the controls. Choices cascade from package to
 * type to attributes, each step refilling the list below it. _dicos, _types and _attributes keep
 * the order of the lines shown, but they count from 1 while lines count from 0, hence the line + 1
 * at the lookups. Apply and OK write to the text and remember the settings for the next dialog.
 */
#include "ZolQelTextLinkTemplateDlg.h"

#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgEditor.h"
#include "ZolDlgLabel.h"
#include "ZolDlgNotify.h"
#include "ZolDlgSelectorList.h"
#include "ZolDlgSeparator.h"
#include "ZolDlgToolsOptionsFrame.h"
#include "ZolError.h"
#include "ZolGlobalFunctions.h"
#include "ZolIAlias.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolISpecObject.h"
#include "ZolLinkTemplateMemory.h"
#include "ZolQelTextTemplateToolbox.h"

ZOL_REGISTER(ZolQelTextLinkTemplateDlg, Implementation, ZolDlgDialog, "ZolNull");

typedef ZolQelTextTemplateToolbox Toolbox;

// Same order as the rectangle arrays in Initialize and SaveSettings: x, y, width, height.
static constexpr const char* RectangleKeys[] = {"LinkTemplate.xDlg", "LinkTemplate.yDlg",
                                                "LinkTemplate.dxDlg", "LinkTemplate.dyDlg"};

ZolQelTextLinkTemplateDlg::ZolQelTextLinkTemplateDlg(const ZolIDrwText_var& text)
    : ZolDlgDialog(GetMainWindow(), "TextTemplateDlg", 0x8400001), _text(text)
{
  // Stays hidden until Build has created and filled the controls; when Build gives up before that,
  // the dialog is not shown.
  SetVisibility(ZolDlgHide);
}

HRESULT ZolQelTextLinkTemplateDlg::Build()
{
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_PTR(dictionary, return E_UNEXPECTED);
  ZolIType_var fixedType;
  const ZolIDrwTextTemplate_var annTemplate = _text;
  if (annTemplate && annTemplate->HasLinkTemplates()) {
    ZolUnicodeString name;
    const HRESULT isCommon = annTemplate->GetTypeName(name);
    // S_OK means the templates share one type and must then come with a name; another success code
    // means no common type, which leaves fixedType null and the combos free.
    ZOL_CHECK_TRUE(SUCCEEDED(isCommon) && (isCommon != S_OK || !name.IsEmpty()), return E_UNEXPECTED);
    // A type name the dictionary cannot find is reported as a dictionary not loaded, and the build
    // stops before a control exists.
    if (isCommon == S_OK && dictionary->FindType(name, fixedType) != S_OK) {
      ZolDialog* const box = ZolDfuCreateProblemMsgBox(
          "DictionariesNotLoaded", GetResourceText("DictionariesNotLoadedMsg"), ZolDlgNotify::Error);
      if (box) box->SetTitle(GetResourceText("DictionariesNotLoadedTitle"));
      return E_FAIL;
    }
  }
  CreateControls();
  const HRESULT result = Initialize(fixedType);
  SetVisibility(ZolDlgShow);
  return result;
}

void ZolQelTextLinkTemplateDlg::CreateControls()
{
  // Returns the control with its own type, so creation, placing and a further call fit in one
  // expression.
  const auto place = [](auto* control, int row, int column, unsigned flags, int columnSpan = 1) {
    control->PlaceInGrid(row, column, columnSpan, 1, flags);
    return control;
  };
  auto* const nameFrame = place(new ZolDlgFrame(this, "FrmName", 0xc0001), 0, 0, 30);
  nameFrame->StretchColumn(1);
  place(new ZolDlgLabel(nameFrame, "LblName"), 0, 0, 10);
  _nameEditor = place(new ZolDlgEditor(nameFrame, "EdtName"), 0, 1, 14);
  place(new ZolDlgSeparator(this, "InvSep", 0x40000), 1, 0, 94)->SetVisibility(ZolDlgHide);

  ZolDlgFrame* const options =
      place(new ZolDlgToolsOptionsFrame(this, "ToolFrmLink", "", 1), 2, 0, 30)->GetOptionsFrame();
  options->StretchRow(3);
  options->StretchColumn(1);
  _inheritedCheck = place(new ZolDlgCheckButton(options, "ChkShowInherAttr"), 0, 0, 12, 2);
  place(new ZolDlgLabel(options, "LblDico"), 1, 0, 10);
  _dicoCombo = place(new ZolDlgCombo(options, "CmbDico", 0x40000), 1, 1, 14);
  place(new ZolDlgLabel(options, "LblType"), 2, 0, 10);
  _typeCombo = place(new ZolDlgCombo(options, "CmbType", 0x40000), 2, 1, 14);
  place(new ZolDlgLabel(options, "LblAttribute"), 3, 0, 10);
  _attributeList = place(new ZolDlgSelectorList(options, "CmbAttribute"), 3, 1, 30);
  StretchRow(2);
  StretchColumn(0);
  // No attribute is selected yet, so OK and Apply start disabled; OnAttributeSelected enables
  // them.
  SetInsertionSensitivity(ZolDlgDisable);

  typedef ZolQelTextLinkTemplateDlg Self;
  AddAnalyseNotificationCB(_inheritedCheck, _inheritedCheck->GetCheckModifyNotification(),
                           &Self::OnInheritedChanged);
  AddAnalyseNotificationCB(_dicoCombo, _dicoCombo->GetComboSelectNotification(), &Self::OnDicoSelected);
  AddAnalyseNotificationCB(_typeCombo, _typeCombo->GetComboSelectNotification(), &Self::OnTypeSelected);
  AddAnalyseNotificationCB(_attributeList, _attributeList->GetListSelectNotification(),
                           &Self::OnAttributeSelected);
  // Activating an attribute line inserts it at once, just as Apply does.
  AddAnalyseNotificationCB(_attributeList, _attributeList->GetListActivateNotification(), &Self::OnApply);
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &Self::OnOK);
  AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &Self::OnApply);
  for (ZolNotification* end : {GetDiaCLOSENotification(), GetWindCloseNotification()})
    AddAnalyseNotificationCB(this, end, &Self::OnClose);
}

HRESULT ZolQelTextLinkTemplateDlg::Initialize(const ZolIType_var& fixedType)
{
  const ZolIAlias_var named = _text;
  ZOL_CHECK_HANDLER(named, return E_UNEXPECTED);
  named->GetAlias(_name);
  _nameEditor->SetText(_name);

  // Used when nothing is remembered: position 350, 300 and size 350 by 300.
  int rectangle[] = {350, 300, 350, 300};
  for (int i = 0; i < 4; ++i) rectangle[i] = ZolRecall(ZolSessionChoices, RectangleKeys[i], rectangle[i]);
  SetRectangle(rectangle[0], rectangle[1], rectangle[2], rectangle[3]);
  const bool showsInherited = ZolRecall(ZolSessionChoices, "LinkTemplate.ShowInherAttr", 1);
  _inheritedCheck->SetState(showsInherited ? ZolDlgCheck : ZolDlgUncheck);

  if (fixedType) {
    ZolGlobalFunctions::GetTypeDictionary()->GetPackage(fixedType, _currentDico);
    const ZolUnicodeString title =
        _currentDico.IsEmpty() ? ZolUnicodeString() : Toolbox::GetDicoNameToDisplay(_currentDico);
    _dicos.Append(_currentDico);
    _dicoCombo->SetLine(title.IsEmpty() ? _currentDico : title);
    _types.Append(fixedType);
    _typeCombo->SetLine(Toolbox::GetTypeNameToDisplay(fixedType));
    SetTypeSensitivity(ZolDlgDisable);
    OnTypeSelected(nullptr, nullptr, nullptr);
    return S_OK;
  }
  FillDicos();
  return _dicos.Size() ? S_OK : E_UNEXPECTED;
}

/** The line of that text; the first when it is not listed. */
static int FindLine(const ZolDlgCombo& combo, const ZolUnicodeString& text)
{
  for (int i = combo.GetLineCount() - 1; i > 0; --i)
    if (combo.GetLine(i) == text) return i;
  return 0;
}

void ZolQelTextLinkTemplateDlg::FillDicos()
{
  Toolbox::GetAvailableDicos(_dicos);
  // Sorted before the lines are added, so that combo line i stays entry i + 1.
  _dicos.Sort(&Toolbox::SortZolUnicodeStrings);
  for (const ZolUnicodeString& dico : _dicos) _dicoCombo->SetLine(Toolbox::GetDicoNameToDisplay(dico));
  const auto recall = [](const char* key) { return ZolRecall(ZolSessionChoices, key, ZolUnicodeString()); };
  // The remembered value is the displayed text saved from the combo, not the package key, so it is
  // matched against the lines.
  _dicoCombo->SetSelect(FindLine(*_dicoCombo, recall("LinkTemplate.DicoName")));
  // Must run before the type is recalled, because it fills _typeCombo for the chosen package.
  OnDicoSelected(nullptr, nullptr, nullptr);
  _typeCombo->SetSelect(FindLine(*_typeCombo, recall("LinkTemplate.TypeName")));
  OnTypeSelected(nullptr, nullptr, nullptr);
}

HRESULT ZolQelTextLinkTemplateDlg::UpdateSensitivity()
{
  const ZolIDrwTextTemplate_var annTemplate = _text;
  ZOL_CHECK_HANDLER(annTemplate && _dicoCombo, return E_UNEXPECTED);
  ZolUnicodeString name;
  // The choice is locked when existing link templates share one type, the same condition as in
  // Build.
  const bool isFixed = annTemplate->HasLinkTemplates() && annTemplate->GetTypeName(name) == S_OK;
  SetTypeSensitivity(isFixed ? ZolDlgDisable : ZolDlgEnable);
  return S_OK;
}

void ZolQelTextLinkTemplateDlg::SetTypeSensitivity(unsigned code)
{
  _dicoCombo->SetSensitivity(code);
  _typeCombo->SetSensitivity(code);
}

void ZolQelTextLinkTemplateDlg::SetInsertionSensitivity(unsigned code)
{
  SetButtonSensitivity(OKButton, code);
  SetButtonSensitivity(ApplyButton, code);
}

// ---- choices

void ZolQelTextLinkTemplateDlg::OnDicoSelected(ZolCommand*, ZolNotification*, void*)
{
  const int line = _dicoCombo->GetSelect();
  // Choosing the current package again keeps the type list and the chosen type as they are.
  if (line < 0 || _dicos[line + 1] == _currentDico) return;
  _currentDico = _dicos[line + 1];
  // HasAvailableTypes appends to the list it gets and counts what is already there, so the types
  // of the former package must go first.
  _types.RemoveAll();
  _typeCombo->ClearLines();
  ZOL_ENSURE_TRUE(Toolbox::HasAvailableTypes(_currentDico, &_types) == S_OK);
  _types.Sort(&Toolbox::SortTypes);
  for (const ZolIType_var& type : _types) _typeCombo->SetLine(Toolbox::GetTypeNameToDisplay(type));
  OnTypeSelected(nullptr, nullptr, nullptr);
}

void ZolQelTextLinkTemplateDlg::OnTypeSelected(ZolCommand*, ZolNotification*, void*)
{
  const int line = _typeCombo->GetSelect();
  if (line < 0 || _types[line + 1] == _currentType) return;
  _currentType = _types[line + 1];
  FillAttributes();
}

void ZolQelTextLinkTemplateDlg::FillAttributes()
{
  ZOL_ENSURE_HANDLER(_currentType);
  _attributeList->ClearLines();
  // The list is replaced in display order, so the lines added below match it entry by entry.
  _attributes = Toolbox::ListSortedAttributes(_currentType, _inheritedCheck->GetState() == ZolDlgCheck);
  if (_attributes.Size()) SetInsertionSensitivity(ZolDlgDisable);
  for (const ZolAttributeInfos& attribute : _attributes)
    _attributeList->SetLine(Toolbox::GetAttrNameToDisplay(attribute, _currentType));
}

void ZolQelTextLinkTemplateDlg::OnAttributeSelected(ZolCommand*, ZolNotification*, void*)
{
  if (_attributeList->GetSelect() >= 0) SetInsertionSensitivity(ZolDlgEnable);
}

void ZolQelTextLinkTemplateDlg::SaveSettings() const
{
  int rectangle[4];
  GetRectangle(rectangle[0], rectangle[1], rectangle[2], rectangle[3]);
  for (int i = 0; i < 4; ++i) ZolRememberChoice(ZolSessionChoices, RectangleKeys[i], rectangle[i]);
  ZolRememberChoice<int>(ZolSessionChoices, "LinkTemplate.ShowInherAttr",
                         _inheritedCheck->GetState() == ZolDlgCheck);
  ZolRememberChoice(ZolSessionChoices, "LinkTemplate.DicoName", _dicoCombo->GetField());
  ZolRememberChoice(ZolSessionChoices, "LinkTemplate.TypeName", _typeCombo->GetField());
}

// ---- buttons

void ZolQelTextLinkTemplateDlg::OnApply(ZolCommand*, ZolNotification*, void*)
{
  SaveSettings();
  // The name is written even when no attribute is selected, but only if it differs from the last
  // one stored.
  if (const ZolUnicodeString name = _nameEditor->GetText(); name != _name) {
    ZolIAlias_var(_text)->SetAlias(name);
    _name = name;
  }
  const int line = _attributeList->GetSelect();
  if (line < 0) return;
  const ZolIDrwSubString_var subString = _text;
  const ZolISpecObject_var feature = _text;
  ZOL_ENSURE_HANDLER(subString && feature);
  const HRESULT isInserted = subString->InsertLinkTemplate(_currentType, _attributes[line + 1].Name(), 1);
  ZOL_ENSURE_TRUE(SUCCEEDED(isInserted));
  // The inserted template now imposes its type, so later insertions must keep the same package and
  // type.
  SetTypeSensitivity(ZolDlgDisable);
  // The insertion stays even if the update throws; the error arrives as a pointer and is released
  // here.
  try {
    feature->Update();
  } catch (ZolError* error) {
    error->Release();  // the text shows what it can
  }
}

void ZolQelTextLinkTemplateDlg::OnOK(ZolCommand* from, ZolNotification* notification, void* data)
{
  OnApply(from, notification, data);
  OnClose(from, notification, data);
}

void ZolQelTextLinkTemplateDlg::OnClose(ZolCommand*, ZolNotification*, void*)
{
  // Hides at once but defers destruction, since the dialog is still inside its own callback.
  // Settings are not saved here, so closing without Apply does not remember changed choices.
  SetVisibility(ZolDlgHide);
  RequestDelayedDestruction();
}

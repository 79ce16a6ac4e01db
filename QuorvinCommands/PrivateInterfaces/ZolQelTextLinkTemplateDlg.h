#pragma once
#include "ZolAttributeInfos.h"
#include "ZolDlgDialog.h"
#include "ZolIDrwText.h"
#include "ZolIType.h"

class ZolDlgCheckButton;
class ZolDlgCombo;
class ZolDlgEditor;
class ZolDlgSelectorList;

/** The classic dialog that inserts link templates into a text, in place of the panel around a ZolQelAnnLinkTemplate. */
class ZolQelTextLinkTemplateDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolQelTextLinkTemplateDlg);
  ZOL_CATALOG(ZolQelTextLinkTemplateDlg, ZolDlgDialog);

public:
  /** Hidden until it is built. */
  explicit ZolQelTextLinkTemplateDlg(const ZolIDrwText_var& text);
  /** Fails when there is nothing to insert. */
  HRESULT Build();
  /** After a change of the text: link templates that it holds decide on the type of further ones. */
  HRESULT UpdateSensitivity();

private:
  void CreateControls();
  HRESULT Initialize(const ZolIType_var& fixedType);
  void FillDicos();
  void FillAttributes();
  void SetTypeSensitivity(unsigned code);
  void SetInsertionSensitivity(unsigned code);
  void SaveSettings() const;

  void OnDicoSelected(ZolCommand*, ZolNotification*, void*);
  void OnTypeSelected(ZolCommand*, ZolNotification*, void*);
  void OnInheritedChanged(ZolCommand*, ZolNotification*, void*) { FillAttributes(); }
  void OnAttributeSelected(ZolCommand*, ZolNotification*, void*);
  void OnApply(ZolCommand*, ZolNotification*, void*);
  void OnOK(ZolCommand*, ZolNotification*, void*);
  void OnClose(ZolCommand*, ZolNotification*, void*);

  ZolIDrwText_var _text;
  ZolUnicodeString _name;  // of the text, as last read or written here

  // What stands in the lines of the controls
  ZolListValZolUnicodeString _dicos;
  ZolListValZolIType_var _types;
  ZolListValZolAttributeInfos _attributes;
  ZolUnicodeString _currentDico;
  ZolIType_var _currentType;

  ZolDlgEditor* _nameEditor = nullptr;
  ZolDlgCheckButton* _inheritedCheck = nullptr;
  ZolDlgCombo* _dicoCombo = nullptr;
  ZolDlgCombo* _typeCombo = nullptr;
  ZolDlgSelectorList* _attributeList = nullptr;
};

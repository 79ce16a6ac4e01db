#pragma once
#include <array>

#include "ZolDlgEditor.h"
#include "ZolDrwMemDialog.h"
#include "ZolEngineeringSymbols.h"

class ZolDrwEngineeringSymbolsIconBox;
class ZolDrwMemCombo;
class ZolDrwMemEditor;
class ZolDrwMemFrame;
class ZolDrwMemIconBox;
class ZolDlgIconBox;
class ZolDlgPushButton;
ZOL_FORWARD(ZolIDftRough, ZolIDftStandard, ZolIDftTextRange);

/**
 * Fills in a roughness symbol. Its texts stand where they stand around the symbol; which of them there are, and which
 * parameters are offered, says the drafting standard. Whatever the user changes is written at once, and subscribers are told by
 * ZolDrwTextInputNotification.
 */
class ZolDftRoughDialog : public ZolDrwMemDialog {
  ZOL_CATALOG(ZolDftRoughDialog, ZolDrwMemDialog);

public:
  /** Without a standard the user finds the common inequality signs, as plain characters. */
  ZolDftRoughDialog(ZolDialog* father, uint64_t style, ZolIDftStandard* standard,
                    const ZolString& repositoryName);
  void Build() override;

  /** The symbol that is filled in from now on. */
  HRESULT SetRoughness(ZolBaseUnknown* symbol);
  enum Mode : int { Creation = 0, Modification = 1 };
  /** A new symbol gets the values that the last one had, or those still shown. */
  void Open(int mode);
  /** Shows the values of the symbol. */
  void Refill();
  void Close();

  void SetFocus(ZolDlgEditor* editor, int start, int end);

#define ZOL_ROUGHNESS_TEXTS(Do)                                                               \
  Do(Max) Do(Min) Do(MachiningAllowance) Do(ProductionMethod) Do(OtherRequirement) Do(CutOff) \
      Do(FirstRequirement) Do(SecondRequirement)
  enum Text : int {
#define ZOL_TEXT(Name) Name,
    ZOL_ROUGHNESS_TEXTS(ZOL_TEXT)
#undef ZOL_TEXT
        TextCount
  };
  // Further listeners to an editor take the place of the dialog.
#define ZOL_CALLBACKS(Name)                                                         \
  void SetInputCallbackFor_editorRough_##Name(ZolDlgEditorCB callback, void* data)  \
  {                                                                                 \
    SetInputCallback(Name, callback, data);                                         \
  }                                                                                 \
  void SetVerifyCallbackFor_editorRough_##Name(ZolDlgEditorCB callback, void* data) \
  {                                                                                 \
    SetVerifyCallback(Name, callback, data);                                        \
  }
  ZOL_ROUGHNESS_TEXTS(ZOL_CALLBACKS)
#undef ZOL_CALLBACKS

protected:
  void ResetWidgets() override;

private:
  // The widgets

  void BuildInequalityBox();
  void BuildTexts();
  void BuildIconBoxes();
  void LayOut();
  /** The help of this widget and of those in it, from the catalog. */
  void ShowHelp(ZolDialog* widget);
  void DefineDialogForStandard();
  void SetInputCallback(Text text, ZolDlgEditorCB callback, void* data);
  void SetVerifyCallback(Text text, ZolDlgEditorCB callback, void* data);

  // What the user does

  static int OnInput(const ZolUnicodeString& text, void* field);
  void OnEditorFocusIn(ZolCommand*, ZolNotification*, void* field);
  void OncmdPrefixSelected(ZolCommand*, ZolNotification*, void*);
  void OnibxInequalitySelected(ZolCommand* sender, ZolNotification*, void*);
  void OnibxContactSelected(ZolCommand*, ZolNotification*, void*);
  void OnibxModeSelected(ZolCommand*, ZolNotification*, void*);
  void OnibxTypeSelected(ZolCommand*, ZolNotification*, void*);
  void OnbtnInvertPushed(ZolCommand*, ZolNotification*, void*);
  /** At the caret of the editor that had the focus last. */
  void InsertString(const ZolUnicodeString& insertion);

  // Into the symbol and back

  struct Field {
    ZolDftRoughDialog* dialog = nullptr;
    Text text = Max;
    ZolDrwMemEditor* editor = nullptr;
    ZolUnicodeString written;  // what the symbol has
  };
  ZolIDftTextRange_var FindTextRange(Text text) const;
  HRESULT SetTextRange(Text text, const ZolUnicodeString& string);
  bool Write(Field& field, const ZolUnicodeString& string);
  /** What the widgets show; a box without selection takes that of the symbol. */
  void WriteAll();
  void ReadInverted();
  /** What the symbol has, by the boxes that show it. */
  std::array<std::pair<ZolDrwMemIconBox*, int>, 3> GetChoices() const;
  HRESULT NotifyTextInput();

  ZolIDftStandard_var _standard;
  ZolEngineeringSymbols _inequalities;
  ZolIDftRough_var _symbol;
  // All of the dialog.
  ZolDrwMemFrame* _frame = nullptr;
  ZolDrwMemCombo* _prefixCombo = nullptr;
  ZolDlgIconBox* _inequalityBox = nullptr;
  ZolDrwMemIconBox *_contactBox = nullptr, *_typeBox = nullptr, *_modeBox = nullptr;
  ZolDlgPushButton* _invertButton = nullptr;
  std::array<Field, TextCount> _fields;
  Field* _current = nullptr;  // that had the focus last
  bool _isInverted = false;
};

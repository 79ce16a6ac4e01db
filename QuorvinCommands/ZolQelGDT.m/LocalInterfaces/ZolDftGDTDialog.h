#pragma once
#include <optional>

#include "ZolDrwMemDialog.h"
#include "ZolEngineeringSymbols.h"
#include "ZolIDftGDT.h"

class ZolDlgEditor;
class ZolDlgPushButton;
class ZolDrwMemCheckButton;
class ZolDrwMemEngineeringSymbolsIconBox;

/** What the frame points at: not every characteristic suits it. */
enum ZolGDTSelectObject : int { ZolGDTOnCircle = 0, ZolGDTOnSpline = 1, ZolGDTOnOther = 2 };

/**
 * The classic tolerance dialog. It shows one line of the tolerance at a time, between the texts above and below the frame; what
 * is typed is in the drawing at once. Symbols go into the field that had the focus last. Lines count from 1.
 */
class ZolDftGDTDialog : public ZolDrwMemDialog {
  ZOL_CLASS(ZolDftGDTDialog);
  ZOL_CATALOG(ZolDftGDTDialog, ZolDrwMemDialog);

public:
  ZolDftGDTDialog(ZolIDftStandard* standard, unsigned char hasFilterButton, const ZolString& repositoryName);
  void Build() override;

  void SetGDTObject(ZolIDftGDT* tolerance) { _tolerance = tolerance; }
  void SetSelectElement(ZolGDTSelectObject kind) { _pointedKind = kind; }
  void Open(unsigned char flag);
  void Close() { SetVisibility(ZolDlgHide); }
  /** Shows a line as the drawing has it, also the texts around the frame. */
  void DisplayData(int line, unsigned char withTexts);
  /** What was restored without notice goes into the drawing. */
  void ApplyShownCharacteristic();
  /** Into the reference that is being edited, if one is. */
  void SetDatumStringInCurrEditor(const ZolUnicodeString& datum);
  /** Not the first, and only when neither a characteristic nor a value was given; true when it has gone. */
  unsigned char RemoveCurrentLineIfNecessary();

  unsigned char IsOK() const { return _isOK; }
  unsigned char IsCancel() const { return !_isOK; }

protected:
  void ResetWidgets() override;

private:
  /** The symbols that fields of one kind may contain, with the preference that remembers the last one. */
  struct Symbols {
    const char* preference;
    ZolEngineeringSymbols allowed;
    std::optional<ZolUnicodeString> former;  // when the dialog was made
  };
  /** An editor, the text in the drawing that it stands for, and what that was last. */
  struct Field {
    ZolDftGDTDialog* dialog;
    Symbols& symbols;
    bool isOfLine;
    int index;
    ZolDlgEditor* editor;
    ZolUnicodeString text;
  };
  enum FieldNumber { Upper, Lower, Value, Reference1, Reference2, Reference3, FieldCount };

  void ReadSymbols();
  template <class Widget, class... Arguments>
  Widget* Add(ZolDialog* parent, const char* name, const ZolGridPlace& place, uint64_t style,
              Arguments... arguments);
  void AddEditor(FieldNumber number, ZolDlgEditor* editor);
  /** Their sizes, and what they tell the dialog. */
  void PrepareWidgets();

  int CountLines() const;
  int GetLineOf(const Field& field) const { return field.isOfLine ? _line : 0; }
  DftGDTSymbol GetCharacteristic() const;

  static int OnInput(const ZolUnicodeString& text, void* field);
  HRESULT Write(Field& field, const ZolUnicodeString& text);
  /** Without writing it. */
  static void Show(Field& field, const ZolUnicodeString& text);
  void Load(Field& field);

  void ClearLine();
  void DisplayLine(int line);
  void GoToLine(int line);
  void GoToFirstLine();
  void UpdateSensitivities();
  void FillCharacteristics();
  void ShowSymbols(Symbols& symbols);
  void RestoreOldPreferenceOnCancel();

  void OnFocus(ZolCommand*, ZolNotification*, void* field);
  void OnSymbolPicked(ZolCommand*, ZolNotification*, void*);
  void OnCharacteristicPicked(ZolCommand*, ZolNotification*, void*) { ApplyShownCharacteristic(); }
  void OnFilterChanged(ZolCommand*, ZolNotification*, void*);
  void OnUp(ZolCommand*, ZolNotification*, void*);
  void OnDown(ZolCommand*, ZolNotification*, void*);
  void OnOK(ZolCommand*, ZolNotification* notification, void*);
  void OnCancel(ZolCommand*, ZolNotification* notification, void*);

  const ZolIDftStandard_var _standard;
  ZolIDftGDT_var _tolerance;
  Symbols _notes{"GDTEnggSymbolInNotesPreference", {}, {}};
  Symbols _values{"GDTEnggSymbolInTolValPreference", {}, {}};
  Symbols _datums{"GDTEnggSymbolInDatumPreference", {}, {}};
  Field _fields[FieldCount] = {{this, _notes, false, 0, nullptr, {}}, {this, _notes, false, 1, nullptr, {}},
                               {this, _values, true, 0, nullptr, {}}, {this, _datums, true, 1, nullptr, {}},
                               {this, _datums, true, 2, nullptr, {}}, {this, _datums, true, 3, nullptr, {}}};
  Field* _current = nullptr;  // that had the focus last
  int _line = 0;              // 0 until it is opened
  ZolGDTSelectObject _pointedKind = ZolGDTOnOther;
  bool _hasFilterButton;
  bool _isOK = false;

  ZolDrwMemCheckButton* _filter = nullptr;  // null without one
  ZolDrwMemEngineeringSymbolsIconBox* _symbolBox = nullptr;
  ZolDrwMemEngineeringSymbolsIconBox* _characteristics = nullptr;  // by their codes
  ZolDlgPushButton *_up = nullptr, *_down = nullptr;
};

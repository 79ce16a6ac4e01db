#pragma once
#include <array>

#include "ZolDrwMemDialog.h"
#include "ZolTextFileImport.h"
#include "ZolWeldingStandard.h"

class ZolDlgEditor;
class ZolDlgFrame;
class ZolDlgIconBox;
class ZolDlgPushButton;

/**
 * The classic window on a welding symbol. It shows the first symbols and texts of both sides around the reference line. Whatever
 * the user changes is written to the symbol at once and drawn; what its standard does not use is insensitive.
 */
class ZolWeldingDlgWindow : public ZolDrwMemDialog {
  ZOL_CATALOG(ZolWeldingDlgWindow, ZolDrwMemDialog);

public:
  explicit ZolWeldingDlgWindow(const ZolString& repositoryName = "DraftingSession");
  ~ZolWeldingDlgWindow() override;

  void Build() override {}
  /** Shows this symbol. A new one, without the edit flag, gets the values that the last one had. */
  void Build(const ZolIDftWelding_var& welding, int isEdited);
  /** Shows the values that the symbol has now. */
  void Refill();
  void Close();
  /** Those of the fields 1 to 5, as last read or written. */
  const ZolListValZolUnicodeString& GetListText() const { return _texts; }

  /** S_FALSE for an empty file; like a failure it leaves the text. */
  static HRESULT ReadFile(const char* path, ZolUnicodeString& text);

protected:
  void ResetWidgets() override;
  virtual void WeldCANCELNotif(ZolCommand* sender, ZolNotification* notification, void* data);
  virtual void WeldOKNotif(ZolCommand* sender, ZolNotification* notification, void* data);
  virtual void ManageWeldSettings();

private:
  // The widgets, made for the first symbol

  bool AddDialogObjects();
  /** The frames lie above the line, below it and at its end. */
  bool AddSymbolsAndTexts(ZolDialog* const (&frames)[3]);
  void AddWeldingCB();
  ZolDlgIconBox* CreateIconBox(ZolDialog* frame, const char* name, const ZolWeldingPlace& place);
  ZolDlgEditor* CreateEditor(ZolDialog* frame, const char* name, DftWeldingField field);
  void RetrieveHelps(ZolDialog* widget, bool isUsed);

  // What they show

  HRESULT InitializeWidgets();
  /** Of the symbols that the standard has, in the order of their icons. */
  std::vector<int> GetCodes(SymbolType type) const;
  /** The icon that stands for a code, from 0; -1 for none. */
  int GiveSymbolPosition(SymbolType type, int code) const;
  int GetSelectedCode(int box) const;
  void ShowSwitch(int index);

  // What the user does

  void OnWeldingIBoxModif(ZolCommand* sender, ZolNotification* notification, void* data);
  void OnSwitchPressed(ZolCommand* sender, ZolNotification* notification, void* data);
  void PushForBrowse(ZolCommand* sender, ZolNotification* notification, void* data);
  static int OnTextInput(const ZolUnicodeString& text, void* field);
  void ModifWeldingText(const ZolUnicodeString& text, DftWeldingField field);
  void WriteSymbols();
  void SendEvent();

  struct Field {
    ZolWeldingDlgWindow* window;
    DftWeldingField field;
  };

  ZolIDftWelding_var _welding;
  ZolWeldingStandard _standard{ZolWeldingStandard::ISO};
  ZolListValZolUnicodeString _texts;
  ZolOwned<ZolTextFileImport> _import;
  // All of the window.
  std::array<ZolDlgIconBox*, 6> _boxes{};
  std::array<ZolDlgEditor*, 5> _editors{};
  std::array<ZolDlgPushButton*, 5> _switches{};  // the one for the reference line is not always there
  ZolDlgPushButton* _importButton = nullptr;
  std::array<Field, 5> _fields{};
};

#pragma once
#include <array>

#include "ZolEngineeringSymbols.h"
#include "ZolQeuFlyoutData.h"
#include "ZolTextFileImport.h"
#include "ZolVidCtl.h"
#include "ZolVidLayGrid.h"
#include "ZolWeldingStandard.h"

ZOL_FORWARD(ZolINUVCollection);

/**
 * The content of the welding panel. What its widgets show is read from the welding, and each change by the user is written to it
 * at once and drawn. The standard of the welding says what is offered.
 * The second symbols, size and length of a side are shown once there are first ones, and from then on until the next reset.
 */
class ZolQelWeldingSymbolVID : public ZolVidCtl {
  ZOL_CLASS(ZolQelWeldingSymbolVID);
  ZOL_CATALOG(ZolQelWeldingSymbolVID, ZolVidWidget);

public:
  /** The name is that of the repository of its remembered values. */
  explicit ZolQelWeldingSymbolVID(const ZolString& name);
  ZolQelWeldingSymbolVID() : ZolQelWeldingSymbolVID("") {}

  /** Offers what the standard of the welding has, and shows the welding. */
  void Build(const ZolIDftWelding_var& welding);
  /** Shows the values that the welding has now. */
  void Refresh();
  /** A file chooser that is still open goes. */
  void EndImport();

  // The panel's hooks

  void ResetWidgets();
  void RestoreValues();
  /** First moves second texts and symbols to the places of first ones, where these are empty. */
  void StoreValues();

  // What its widgets show and write

  ZolUnicodeString GetText(DftWeldingField field);
  void SetText(DftWeldingField field, const ZolUnicodeString& text);
  bool IsReadOnly(DftWeldingField field);
  /** Null, after a failed check, for a symbol that the standard does not offer. */
  ZolQeuFlyoutDataItemIcon* GetSymbol(const ZolWeldingPlace& place);
  void SetSymbol(const ZolWeldingPlace& place, ZolQeuFlyoutDataItemIcon* item);
  bool IsSymbolEnabled(const ZolWeldingPlace& place);
  int GetSwitch(ZolWeldingSwitch which);
  void SetSwitch(ZolWeldingSwitch which, int value);
  bool IsSwitchEnabled(ZolWeldingSwitch which);

  enum SecondRow { UpSymbols, DownSymbols, UpSize, UpLength, DownSize, DownLength };
  bool IsShown(SecondRow row);
  bool HasPlugText(DftWelding side);
  bool HasReferenceLineBox();
  bool HasStaggeredTexts();
  bool HasEngineeringSymbols();
  bool IsSpacerVisible() { return _isSpacerVisible; }
  ZolVidLayGridWeight GetStaggerGridWeight() { return GetGridWeight(50, 90); }
  ZolVidLayGridWeight GetProcessGridWeight() { return GetGridWeight(60, 100); }

  void FillElementarySymbols(ZolINUVCollection* list) { Fill(list, _symbols[ElementarySymbol]); }
  void FillSupplementarySymbols(ZolINUVCollection* list) { Fill(list, _symbols[SupplementarySymbol]); }
  void FillFinishingSymbols(ZolINUVCollection* list) { Fill(list, _symbols[FinishingSymbol]); }
  void FillEngineeringSymbols(ZolINUVCollection* list) { Fill(list, _engineeringSymbols); }

  void CB_CmnEnggSymbolSelected(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void CB_ImportFile(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void EditorInFocus(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

private:
  template <class Items>
  static void Fill(ZolINUVCollection* list, const Items& items);
  ZolUnicodeString GetName(const ZolWeldingPlace& place);
  // Null for what the standard does not offer.
  ZolQeuFlyoutDataItemIcon* FindItem(SymbolType type, const ZolUnicodeString& name) const;
  ZolQeuFlyoutDataItemIcon* FindItem(SymbolType type, int code) const;
  void Announce(const ZolString& property);
  void Redraw();

  /** For good, or until a reset. */
  void SetShown(SecondRow row, bool isShown);
  ZolVidLayGridWeight GetGridWeight(float oneRow, float twoRows);
  void UpdatePanelLayout();
  void SetSpacerVisibleFlag(bool visible);

  void ResetTexts(const ZolWeldingStyle& style);
  void ResetElementarySymbols(const ZolWeldingStyle& style);
  void ResetSupplementarySymbols(const ZolWeldingStyle& style);
  void ResetFinishSymbols(const ZolWeldingStyle& style);
  void ResetSymbol(const ZolWeldingPlace& place, int code);
  void Tidy();

  const ZolString _repositoryName;
  ZolWeldingStandard _standard{ZolWeldingStandard::Other};
  ZolIDftWelding_var _welding;
  std::vector<ZolVar<ZolQeuFlyoutDataItemIcon>> _symbols[3];  // by type
  ZolSymbolEntries _engineeringSymbols;
  ZolBaseUnknown_WR _focus;        // the text editor that had it last
  std::array<bool, 6> _isShown{};  // second rows
  bool _isSpacerVisible = false;
  ZolOwned<ZolTextFileImport> _import;
};

/** What the panel publishes and remembers of each text and symbol, in the order in which they are remembered. */
struct ZolWeldingTextProperty {
  DftWeldingField field;
  const char* name;  // of the property, without "Text"
  const char* key;
  int row = -1;  // that appears with a text
};
inline constexpr ZolWeldingTextProperty ZolWeldingTexts[] = {
    {DftWeldingUpSizeFirst, "UpSizeFirst", "WeldSymbolFirstSizeUp", ZolQelWeldingSymbolVID::UpSize},
    {DftWeldingUpSizeSecond, "UpSizeSecond", "WeldSymbolSecondSizeUp"},
    {DftWeldingUpLengthFirst, "UpLengthFirst", "WeldSymbolFirstLengthUp", ZolQelWeldingSymbolVID::UpLength},
    {DftWeldingUpLengthSecond, "UpLengthSecond", "WeldSymbolSecondLengthUp"},
    {DftWeldingUpSymbol, "UpSymbol", "WeldSymbolFinishSymbolTextUp"},
    {DftWeldingDownSizeFirst, "DownSizeFirst", "WeldSymbolFirstSizeDown", ZolQelWeldingSymbolVID::DownSize},
    {DftWeldingDownSizeSecond, "DownSizeSecond", "WeldSymbolSecondSizeDown"},
    {DftWeldingDownLengthFirst, "DownLengthFirst", "WeldSymbolFirstLengthDown",
     ZolQelWeldingSymbolVID::DownLength},
    {DftWeldingDownLengthSecond, "DownLengthSecond", "WeldSymbolSecondLengthDown"},
    {DftWeldingDownSymbol, "DownSymbol", "WeldSymbolFinishSymbolTextDown"},
    {DftWeldingUpStaggered, "UpStaggered", "WeldSymbolStaggeredTextUp"},
    {DftWeldingDownStaggered, "DownStaggered", "WeldSymbolStaggeredTextDown"},
    {DftWeldingUpPlug, "UpPlug", "WeldSymbolPlugTextUp"},
    {DftWeldingDownPlug, "DownPlug", "WeldSymbolPlugTextDown"},
    {DftWeldingProcess, "Process", "WeldSymbolProess"}};

struct ZolWeldingSymbolProperty {
  ZolWeldingPlace place;
  const char* name;  // of the property, without "SelectedSymbol"; of the key, without "Symbol"
};
inline constexpr ZolWeldingSymbolProperty ZolWeldingSymbols[] = {
    {{ElementarySymbol, DftWeldingUp, 1}, "UpFirstElementary"},
    {{ElementarySymbol, DftWeldingUp, 2}, "UpSecondElementary"},
    {{ElementarySymbol, DftWeldingDown, 1}, "DownFirstElementary"},
    {{ElementarySymbol, DftWeldingDown, 2}, "DownSecondElementary"},
    {{SupplementarySymbol, DftWeldingUp, 1}, "UpFirstSupplementary"},
    {{SupplementarySymbol, DftWeldingUp, 2}, "UpSecondSupplementary"},
    {{SupplementarySymbol, DftWeldingDown, 1}, "DownFirstSupplementary"},
    {{SupplementarySymbol, DftWeldingDown, 2}, "DownSecondSupplementary"},
    {{FinishingSymbol, DftWeldingUp}, "UpFinishing"},
    {{FinishingSymbol, DftWeldingDown}, "DownFinishing"}};

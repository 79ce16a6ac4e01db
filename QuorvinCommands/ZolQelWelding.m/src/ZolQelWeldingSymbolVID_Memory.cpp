// What the next welding begins with: the values of the last one, or those of the style.

#include "ZolQelWeldingSymbolVID.h"
#include "ZolSettingRepository.h"

// ---- remembered values

void ZolQelWeldingSymbolVID::StoreValues()
{
  ZOL_ENSURE_HANDLER(_welding);
  // Goes before the reading below, so that the values are remembered in their tidied form.
  Tidy();
  ZolSysPreferenceRepository* const preferences =
      ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_ENSURE_PTR(preferences);
  for (const auto& property : ZolWeldingTexts) {
    const ZolUnicodeString text = GetText(property.field);
    preferences->WritePreference(property.key, &text);
  }
  for (const auto& property : ZolWeldingSymbols) {
    // Set anew for each place, so that one whose read gives nothing is remembered as 0 and not
    // with the code of the place before.
    int code = 0;
    property.place.Read(*_welding, code);
    preferences->WritePreference(ZolString(property.name) + "Symbol", &code);
  }
  preferences->SaveRepository();
}

// Moves values up from second positions whose first is empty, so that no gap stays in front of
// them.
void ZolQelWeldingSymbolVID::Tidy()
{
  constexpr DftWeldingField Pairs[][2] = {{DftWeldingUpSizeFirst, DftWeldingUpSizeSecond},
                                          {DftWeldingUpLengthFirst, DftWeldingUpLengthSecond},
                                          {DftWeldingDownSizeFirst, DftWeldingDownSizeSecond},
                                          {DftWeldingDownLengthFirst, DftWeldingDownLengthSecond}};
  for (const auto& [first, second] : Pairs) {
    // With first empty and second "5", first becomes "5" and second empty. If both are filled, or
    // second is empty, the pair stays as it is.
    const ZolUnicodeString text = GetText(second);
    if (text.IsEmpty() || !GetText(first).IsEmpty()) continue;
    _welding->SetText(first, text);
    _welding->SetText(second, "");
  }
  for (const DftWelding side : {DftWeldingUp, DftWeldingDown}) {
    const auto hasFirst = [&](SymbolType type) { return GetName({type, side}) != "NoWelding"; };
    // Both kinds of symbol move together, and only if the side has neither in first position; a
    // lone supplementary symbol there keeps the whole row where it is.
    if (hasFirst(ElementarySymbol) || hasFirst(SupplementarySymbol)) continue;
    for (const SymbolType type : {ElementarySymbol, SupplementarySymbol}) {
      const ZolWeldingPlace first{type, side, 1}, second{type, side, 2};
      // The second must be copied before it is cleared. If it is empty too, the first is merely
      // given "NoWelding" again.
      first.Write(*_welding, GetName(second));
      second.Write(*_welding, ZolUnicodeString("NoWelding"));
    }
  }
  Redraw();
}

// Writes straight to the welding, past SetText and SetSymbol, which would redraw for each value.
// Refresh and Redraw at the end make up for that once.
void ZolQelWeldingSymbolVID::RestoreValues()
{
  ZOL_ENSURE_HANDLER(_welding);
  const ZolSysPreferenceRepository* const preferences =
      ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_ENSURE_PTR(preferences);
  for (const auto& property : ZolWeldingTexts) {
    ZolUnicodeString text;
    preferences->ReadPreference(property.key, &text);
    const bool isStaggered =
        property.field == DftWeldingUpStaggered || property.field == DftWeldingDownStaggered;
    // Unlike in SetText, staggering is only switched on here; empty remembered texts do not switch
    // it off.
    if (isStaggered && !text.IsEmpty()) _welding->SetStaggered(1);
    _welding->SetText(property.field, text);
    if (property.row >= 0 && !text.IsEmpty()) SetShown(static_cast<SecondRow>(property.row), true);
  }
  for (const auto& [place, name] : ZolWeldingSymbols) {
    int code = 0;
    preferences->ReadPreference(ZolString(name) + "Symbol", &code);
    if (!FindItem(place.type, code)) code = 0;  // of a drawing with another standard
    place.Write(*_welding, code);
    const bool isFirst = place.type != FinishingSymbol && place.position == 1;
    // Done by hand because SetSymbol, which otherwise opens the row for a first symbol, is not
    // used here.
    if (isFirst && code) SetShown(place.side == DftWeldingUp ? UpSymbols : DownSymbols, true);
  }
  Refresh();
  Redraw();
}

// ---- the style

void ZolQelWeldingSymbolVID::ResetWidgets()
{
  // The supplementary symbols must follow the elementary ones: they end by closing the second
  // rows, which SetSymbol may open while either kind is reset.
  ZOL_ENSURE_HANDLER(_welding);
  const ZolWeldingStyle style;
  ResetTexts(style);
  ResetElementarySymbols(style);
  ResetSupplementarySymbols(style);
  ResetFinishSymbols(style);
  Refresh();
}

void ZolQelWeldingSymbolVID::ResetTexts(const ZolWeldingStyle& style)
{
  for (const DftWeldingField field : ZolWeldingStyle::Fields) {
    ZolUnicodeString text;
    // A field for which the style gives no text keeps the one it has.
    if (SUCCEEDED(style.GetText(field, text)) && !IsReadOnly(field)) SetText(field, text);
  }
  constexpr struct {
    DftWeldingField field;
    SecondRow row;
  } Seconds[] = {{DftWeldingUpLengthSecond, UpLength},
                 {DftWeldingUpSizeSecond, UpSize},
                 {DftWeldingDownLengthSecond, DownLength},
                 {DftWeldingDownSizeSecond, DownSize}};
  for (const auto& [field, row] : Seconds) {
    if (IsReadOnly(field)) continue;
    // Emptied before the row is closed: SetShown announces at once, and IsShown would still find
    // the text and keep the row visible.
    SetText(field, "");
    SetShown(row, false);
  }
  // These are emptied without asking the style. Clearing both staggered texts also switches
  // staggering off through SetText.
  for (const DftWeldingField field : {DftWeldingUpSymbol, DftWeldingDownSymbol, DftWeldingUpStaggered,
                                      DftWeldingDownStaggered, DftWeldingUpPlug, DftWeldingDownPlug})
    if (!IsReadOnly(field)) SetText(field, "");
}

void ZolQelWeldingSymbolVID::ResetElementarySymbols(const ZolWeldingStyle& style)
{
  for (const DftWelding side : {DftWeldingUp, DftWeldingDown}) {
    ResetSymbol({ElementarySymbol, side, 1}, style.GetSymbol(ElementarySymbol, side));
    ResetSymbol({ElementarySymbol, side, 2}, DftWeldingNone);
  }
}

void ZolQelWeldingSymbolVID::ResetSupplementarySymbols(const ZolWeldingStyle& style)
{
  for (const DftWelding side : {DftWeldingUp, DftWeldingDown}) {
    ResetSymbol({SupplementarySymbol, side, 1}, style.GetSymbol(SupplementarySymbol, side));
    ResetSymbol({SupplementarySymbol, side, 2}, DftWeldingNone);
    // Takes back an opening caused by the calls above. The row still shows if the style itself put
    // a symbol on this side.
    SetShown(side == DftWeldingUp ? UpSymbols : DownSymbols, false);
  }
}

void ZolQelWeldingSymbolVID::ResetFinishSymbols(const ZolWeldingStyle& style)
{
  for (const DftWelding side : {DftWeldingUp, DftWeldingDown})
    ResetSymbol({FinishingSymbol, side}, style.GetSymbol(FinishingSymbol, side));
}

/** One that the standard does not offer leaves the symbol as it is. */
void ZolQelWeldingSymbolVID::ResetSymbol(const ZolWeldingPlace& place, int code)
{
  if (ZolQeuFlyoutDataItemIcon* const item = FindItem(place.type, code)) SetSymbol(place, item);
}

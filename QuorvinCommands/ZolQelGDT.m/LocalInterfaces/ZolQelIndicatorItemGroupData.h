#pragma once
#include "ZolEngineeringSymbols.h"
#include "ZolIAnnIndicatorSet.h"

/** A row of the panel for one indicator, or for the next one. */
class ZolQelIndicatorItemData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelIndicatorItemData);

public:
  ZolQelIndicatorItemData(unsigned int type, const ZolUnicodeString& symbol, const ZolUnicodeString& datum,
                          unsigned int allowedTypes, const ZolSymbolEntries& symbols)
      : type(type), symbol(symbol), datum(datum), allowedTypes(allowedTypes), symbols(symbols)
  {}
  /** What the user can choose: none, the allowed types, and the present one in any case. */
  std::vector<unsigned int> GetTypes() const;
  bool HasSymbol() const { return type & allowedTypes; }
  bool HasDatum() const { return HasSymbol() && !symbol.IsEmpty(); }

  unsigned int type;  // 0 for the next one
  ZolUnicodeString symbol, datum;
  unsigned int allowedTypes;
  ZolSymbolEntries symbols;  // that the type allows
};

typedef std::vector<ZolVar<ZolQelIndicatorItemData>> ZolIndicatorRows;

/** What stands beside one line of a tolerance: indicators, at most one of each type, and a text. What is set here is in the
 * drawing at once. */
class ZolQelIndicatorItemGroupData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelIndicatorItemGroupData);

public:
  ZolQelIndicatorItemGroupData(const ZolIAnnIndicatorSet_var& tolerance, unsigned int line);
  /** Another line has gone. */
  void SetLine(unsigned int line) { _line = line; }

  /** Of all indicators, and one for the next while fewer than three are there and a type is left. */
  ZolIndicatorRows GetIndicatorItems() const;
  /** The types that the standard allows and no row before this one has. Rows count from 1. */
  unsigned int GetAllowedTypes(int row) const;
  /** Whether there is something to show or to choose. */
  bool HasIndicators() const;
  ZolUnicodeString GetLocalTextIndicator() const;

  /** Keeps the datum, and the symbol when the type allows it. A later indicator of the type goes; 0 removes the row's own. */
  void SetIndicatorType(unsigned int type, int row);
  void SetIndicatorSymbol(const ZolUnicodeString& tag, int row);
  void SetIndicatorDatum(const ZolUnicodeString& datum, int row);
  void SetLocalTextIndicator(const ZolUnicodeString& text, const ZolEngineeringSymbols& symbols);
  void RemoveAllIndicators();

private:
  int CountIndicators() const;
  /** A missing one is a failed check. */
  ZolIAnnAdjacentIndicator_var GetIndicator(int row) const;
  void ShowTolerance() const;

  ZolIAnnIndicatorSet_var _tolerance;
  ZolIDftStandard_var _standard;
  unsigned int _line;
  unsigned int _allowedTypes = 0;
};

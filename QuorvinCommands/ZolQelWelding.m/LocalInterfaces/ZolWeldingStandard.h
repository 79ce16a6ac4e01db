#pragma once
// What drafting standard and style say about weldings, for both windows that edit one.

#include <span>

#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDftWelding.h"

enum SymbolType : int { ElementarySymbol = 0, SupplementarySymbol = 1, FinishingSymbol = 2 };

/** All that there are, in every standard. The first one stands for no symbol. */
std::span<const WeldSymbolStruct> ZolGetWeldingSymbols(SymbolType type);

/** Where a welding has a symbol. A side has one finishing symbol, and a first and a second one of the others. */
struct ZolWeldingPlace {
  SymbolType type;
  DftWelding side;
  int position = 1;

  /** By name or by code. */
  template <class Value>
  HRESULT Read(ZolIDftWelding& welding, Value& value) const
  {
    if (type == ElementarySymbol) return welding.GetElementarySymbol(side, position, value);
    if (type == SupplementarySymbol) return welding.GetSupplementarySymbol(side, position, value);
    return welding.GetFinishingSymbol(side, value);
  }
  template <class Value>
  HRESULT Write(ZolIDftWelding& welding, const Value& value) const
  {
    if (type == ElementarySymbol) return welding.SetElementarySymbol(side, position, value);
    if (type == SupplementarySymbol) return welding.SetSupplementarySymbol(side, position, value);
    return welding.SetFinishingSymbol(side, value);
  }
};

/** What is one way or the other on a welding: 0 or 1. */
enum ZolWeldingSwitch : int { FieldWeld, AllAround, TextSide, ReferenceLinePosition, Tail };
HRESULT ZolReadSwitch(ZolIDftWelding& welding, ZolWeldingSwitch which, int& value);
HRESULT ZolWriteSwitch(ZolIDftWelding& welding, ZolWeldingSwitch which, int value);

/** The drafting standard of a welding. */
class ZolWeldingStandard {
public:
  enum Kind : int { ISO, ANSI, JIS, Other };

  explicit ZolWeldingStandard(Kind kind) : _kind(kind) {}
  /** A standard of another name than these leaves the kind. False, after a failed check, when there is none. */
  bool TakeFrom(const ZolIDftWelding_var& welding);

  const ZolIDftStandard_var& Get() const { return _standard; }
  /** Whether it has the symbols with this mask. */
  bool CheckStandard(unsigned int mask) const;
  /** Whether weldings may have a second, dashed line beside the reference line. */
  bool HasIdentificationLine() const;
  /** How staggered welds are shown; empty when it does not say. */
  ZolUnicodeString GetStaggeredDisplay() const;

private:
  Kind _kind;
  ZolIDftStandard_var _standard;
};

/** The current style of weldings, if there is one. */
class ZolWeldingStyle {
public:
  ZolWeldingStyle();

  bool IsThere() const { return _style != nullptr; }
  /** The code of the first symbol there; 0 for none and for unknown names. */
  int GetSymbol(SymbolType type, DftWelding side) const;
  /** The fields that a style gives, in the order in which it names them. */
  static constexpr DftWeldingField Fields[] = {DftWeldingUpLengthFirst, DftWeldingUpSizeFirst,
                                               DftWeldingDownLengthFirst, DftWeldingDownSizeFirst,
                                               DftWeldingProcess};
  /** Empty without a style; fails for what the style does not say. */
  HRESULT GetText(DftWeldingField field, ZolUnicodeString& text) const;

private:
  ZolIDftStyle_var _style;
};

/*
 * Puts one uniform interface over the settings, standard and style of a welding annotation, so
 * that callers can work with plain numbers and texts. The two free switch functions send an enum
 * value to the matching getter or setter. The standard must first be filled from an annotation;
 * its queries then answer from the cached kind and from parameters read on demand. The style
 * fetches the current style once, on construction, and turns the symbol names stored there into
 * codes by searching the same tables that are handed out as spans.
 */
#include "ZolWeldingStandard.h"

#include "ZolDrwAnnotationServices.h"
#include "ZolIDftElementWithStandard.h"

// A type other than elementary or supplementary gets the finish symbols; there is no empty result
// for an unknown type.
std::span<const WeldSymbolStruct> ZolGetWeldingSymbols(SymbolType type)
{
  const auto list = [](const WeldSymbolStruct* symbols, int size) {
    return std::span(symbols, static_cast<std::size_t>(size));
  };
  if (type == ElementarySymbol) return list(WeldSymbolList, WeldSymbolListSize);
  if (type == SupplementarySymbol) return list(WeldSymbolCompList, WeldSymbolCompListSize);
  return list(WeldFinishSymbolList, WeldFinishSymbolListSize);
}

HRESULT ZolReadSwitch(ZolIDftWelding& welding, ZolWeldingSwitch which, int& value)
{
  // Two of the getters deliver an unsigned char, so they work on this copy. It starts from value,
  // so an unknown switch returns E_INVALIDARG and leaves value reduced to 0 or 1, for example 7
  // becomes 1.
  unsigned char flag = value != 0;
  HRESULT result = E_INVALIDARG;
  switch (which) {
    case TextSide: return welding.GetTextSide(value);
    case ReferenceLinePosition: return welding.GetReferenceLinePosition(value);
    case Tail: return welding.GetTail(value);
    case FieldWeld: result = welding.GetFieldWeld(flag); break;
    case AllAround: result = welding.GetAllAround(flag); break;
  }
  value = flag;
  return result;
}

HRESULT ZolWriteSwitch(ZolIDftWelding& welding, ZolWeldingSwitch which, int value)
{
  switch (which) {
    case TextSide: return welding.SetTextSide(value);
    case ReferenceLinePosition: return welding.SetReferenceLinePosition(value);
    case Tail: return welding.SetTail(value);
    case FieldWeld: return welding.SetFieldWeld(value != 0);
    case AllAround: return welding.SetAllAround(value != 0);
  }
  return E_INVALIDARG;
}

// ---- standard

bool ZolWeldingStandard::TakeFrom(const ZolIDftWelding_var& welding)
{
  const ZolIDftElementWithStandard_var element = welding;
  ZOL_CHECK_HANDLER(element, return false);
  ZolIDftStandard* found = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(element->GetStandard(&found)), return false);
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_HANDLER(standard, return false);
  ZolUnicodeString name;
  ZOL_CHECK_TRUE(SUCCEEDED(standard->GetName(name)), return false);

  // Assigned after the name has been read, so a failure above leaves the former standard and kind
  // in place.
  _standard = standard;
  // Indexed by the enum value, so the order of the names must follow that of Kind.
  const char* const names[] = {"ISO", "ANSI", "JIS"};
  for (const Kind kind : {ISO, ANSI, JIS})
    if (name == names[kind]) _kind = kind;
  return true;
}

bool ZolWeldingStandard::CheckStandard(unsigned int mask) const
{
  // The mask holds one byte per kind, and a nonzero byte means yes. With ANSI as 1, mask 0xFF00 is
  // shifted by 8 and gives 0xFF, while ISO as 0 gives 0. Other is ruled out before its value can
  // be used as a shift.
  return _kind != Other && (mask >> (8 * _kind) & 0xFF);
}

bool ZolWeldingStandard::HasIdentificationLine() const
{
  ZolUnicodeString display;
  // An ISO standard that lacks the parameter counts as System-A.
  return _kind == ISO && _standard &&
         (FAILED(_standard->GetParameter("Annotation.Welding.WeldingDisplay", display)) ||
          display == "System-A");
}

ZolUnicodeString ZolWeldingStandard::GetStaggeredDisplay() const
{
  ZolUnicodeString display;
  if (_standard) _standard->GetParameter("Annotation.Welding.WeldingStaggeredDisplay", display);
  return display;
}

// ---- style

ZolWeldingStyle::ZolWeldingStyle()
{
  ZolIDftStyle* current = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("WeldingSymbol", &current);
  _style = ZolTake(current);
}

int ZolWeldingStyle::GetSymbol(SymbolType type, DftWelding side) const
{
  // Rows are indexed by SymbolType and columns by side, which counts from 1.
  const char* const parameters[][2] = {{"WeldingType1", "WeldingType2"},
                                       {"SurfaceShape1", "SurfaceShape2"},
                                       {"FinishingMethod1", "FinishingMethod2"}};
  ZolUnicodeString name;
  // 0 stands for no symbol: no style, an unreadable parameter or a name that the table does not
  // have.
  if (!_style || FAILED(_style->GetParameter(parameters[type][side - 1], 1, name))) return 0;
  for (const WeldSymbolStruct& symbol : ZolGetWeldingSymbols(type))
    if (symbol.name == name) return symbol.code;
  return 0;
}

HRESULT ZolWeldingStyle::GetText(DftWeldingField field, ZolUnicodeString& text) const
{
  // Having no style is no error: the text is emptied and S_OK returned, whereas a failed parameter
  // read passes its own result on.
  if (!_style) return text = "", S_OK;
  const char* const parameters[] = {"Size1", "Length1", "Reference", "Size2", "Length2"};
  return _style->GetParameter(parameters[field - 1], 1, text);
}

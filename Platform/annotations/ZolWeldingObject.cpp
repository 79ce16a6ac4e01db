/*
 * Holds the contents of a welding symbol and answers for its size and the end its leaders take.
 * Symbols are stored as codes under their kind and a number made of side and position, texts under
 * their field; what isn't stored reads as 0 or empty. Changes of content pass through
 * WriteContent, which keeps the symbol in place at its leader and moves the followers. The size is
 * worked out anew from the stored contents by a ZolWeldingLayout.
 */
#include "ZolWeldingObject.h"

#include <span>

#include "ZolLeaderObject.h"
#include "ZolStandardObject.h"
#include "ZolWeldingLayout.h"

ZOL_COMPONENT("DrwWelding", "DrwAnnotationComponent");
ZOL_REGISTER(ZolWeldingObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDftWelding, ZolWeldingObject);

// The bit of OnlyJIS is also set in EveryStandard, so a test for that bit lets both kinds of
// entries through.
constexpr unsigned int EveryStandard = 0x010101, OnlyJIS = 0x010000;

// The codes have gaps, so an entry has to be searched by its code and not taken by its index:
// ScarfWelding stands at index 22 but has code 24. Stored symbols are these codes, so changing one
// changes what existing symbols mean.
const WeldSymbolStruct WeldSymbolList[] = {
    {"NoWelding", "I_NoWelding", 0, EveryStandard},
    {"SquareWelding", "I_SquareWelding", 1, EveryStandard},
    {"VGrooveWelding", "I_VGrooveWelding", 2, EveryStandard},
    {"HVGrooveWelding", "I_HVGrooveWelding", 3, EveryStandard},
    {"YGrooveWelding", "I_YGrooveWelding", 4, EveryStandard},
    {"HYGrooveWelding", "I_HYGrooveWelding", 5, EveryStandard},
    {"UGrooveWelding", "I_UGrooveWelding", 6, EveryStandard},
    {"HUGrooveWelding", "I_HUGrooveWelding", 7, EveryStandard},
    {"FilletWelding", "I_FilletWelding", 8, EveryStandard},
    {"CFlangeWelding", "I_CFlangeWelding", 9, EveryStandard},
    {"EFlangeWelding", "I_EFlangeWelding", 10, EveryStandard},
    {"VFlareWelding", "I_VFlareWelding", 11, EveryStandard},
    {"HVFlareWelding", "I_HVFlareWelding", 12, EveryStandard},
    {"SpotWelding", "I_SpotWelding", 13, EveryStandard},
    {"BackWelding", "I_BackWelding", 14, EveryStandard},
    {"HVOGrooveWelding", "I_HVOGrooveWelding", 15, EveryStandard},
    {"VOGrooveWelding", "I_VOGrooveWelding", 16, EveryStandard},
    {"PlugWelding", "I_PlugWelding", 17, EveryStandard},
    {"MRWelding", "I_MRWelding", 18, EveryStandard},
    {"MWelding", "I_MWelding", 19, EveryStandard},
    {"RechargeWelding", "I_RechargeWelding", 20, EveryStandard},
    {"SpotJISWelding", "I_SpotJISWelding", 21, OnlyJIS},
    {"ScarfWelding", "I_ScarfWelding", 24, EveryStandard},
    {"StudWelding", "I_StudWelding", 25, EveryStandard},
    {"EdgeWelding", "I_EdgeWelding", 26, EveryStandard},
    {"MeltThruWelding", "I_MeltThruWelding", 27, EveryStandard},
};
const int WeldSymbolListSize = std::size(WeldSymbolList);

// Code 0 has an entry in all three lists, because ReadSymbol looks up the name for a missing
// symbol as well.
const WeldSymbolStruct WeldSymbolCompList[] = {
    {"NoWelding", "I_NoWelding", 0, EveryStandard}, {"Flat", "I_Flat", 1, EveryStandard},
    {"Convex", "I_Convex", 2, EveryStandard},       {"Concave", "I_Concave", 3, EveryStandard},
    {"Flush", "I_Flush", 4, EveryStandard},         {"Smooth", "I_Smooth", 5, EveryStandard},
};
const int WeldSymbolCompListSize = std::size(WeldSymbolCompList);

const WeldSymbolStruct WeldFinishSymbolList[] = {
    {"NoWelding", "I_NoWelding", 0, EveryStandard},     {"Chipping", "I_Chipping", 1, EveryStandard},
    {"Unspecified", "I_Unspecified", 2, EveryStandard}, {"Grinding", "I_Grinding", 3, EveryStandard},
    {"Hammering", "I_Hammering", 4, EveryStandard},     {"Machining", "I_Machining", 5, EveryStandard},
    {"Rolling", "I_Rolling", 6, EveryStandard},         {"UnspecifiedU", "I_UnspecifiedU", 7, EveryStandard},
};
const int WeldFinishSymbolListSize = std::size(WeldFinishSymbolList);

// Whatever is neither elementary nor supplementary gets the finishing list, so only kinds of
// symbols may be passed, not Text.
static std::span<const WeldSymbolStruct> GetList(ZolWeldingObject::Item item)
{
  if (item == ZolWeldingObject::ElementarySymbol) return WeldSymbolList;
  if (item == ZolWeldingObject::SupplementarySymbol) return WeldSymbolCompList;
  return WeldFinishSymbolList;
}

/** 0 for a side or position that does not exist. */
static int GetNumber(int side, int position)
{
  // Side 2 at position 1 gives 21. No valid pair gives 0, so ReadSymbol and WriteSymbol can refuse
  // 0 as a wrong argument.
  return (side == 1 || side == 2) && (position == 1 || position == 2) ? 10 * side + position : 0;
}

// Changes one member and keeps the symbol at its leader. The content must be the member itself and
// the value a separate one, so that the box can still be measured with the former content.
template <class Content>
void ZolWeldingObject::WriteContent(Content& content, const Content& value)
{
  // The middle of the right end, taken before the change because the box follows from the content.
  const ZolMathPoint2D former = GetBox().At(1, 0.5);
  if (!Assign(content, value)) return;
  if (IsLedFromRight()) {
    // With the leader on the right, that end has to stay where it is. If the new content puts it 5
    // farther right, the symbol moves 5 back to the left and grows leftwards instead. Led from the
    // left, it needs no correction.
    const ZolMathVector2D growth = GetBox().At(1, 0.5) - former;
    Translate(-growth.GetX(), -growth.GetY());
  }
  MoveFollowers();
}

HRESULT ZolWeldingObject::ReadSymbol(Item item, int number, int& code)
{
  ZOL_CHECK_TRUE(number, return E_INVALIDARG);
  const auto known = _symbols.find({item, number});
  // A symbol that was never set isn't an error; it reads as code 0.
  return Read(item, number, known == _symbols.end() ? 0 : known->second, code);
}

HRESULT ZolWeldingObject::ReadSymbol(Item item, int number, ZolUnicodeString& name)
{
  int code = 0;
  const HRESULT result = ReadSymbol(item, number, code);
  // A failed read leaves the name as the caller gave it.
  if (result != S_OK) return result;
  for (const WeldSymbolStruct& symbol : GetList(item))
    if (symbol.code == code) name = symbol.name;
  return S_OK;
}

HRESULT ZolWeldingObject::WriteSymbol(Item item, int number, int code)
{
  ZOL_CHECK_TRUE(number && code >= 0, return E_INVALIDARG);
  auto symbols = _symbols;
  // Code 0 removes the entry instead of storing it, so a symbol taken away equals one never set,
  // and Assign compares like with like.
  symbols.erase({item, number});
  if (code) symbols[{item, number}] = code;
  WriteContent(_symbols, symbols);
  return S_OK;
}

HRESULT ZolWeldingObject::WriteSymbol(Item item, int number, const ZolUnicodeString& name)
{
  // "None" and every unknown name stand for no symbol.
  int code = 0;
  for (const WeldSymbolStruct& symbol : GetList(item))
    if (symbol.name == name) code = symbol.code;
  return WriteSymbol(item, number, code);
}

HRESULT ZolWeldingObject::GetElementarySymbol(int side, int position, ZolUnicodeString& name)
{
  return ReadSymbol(ElementarySymbol, GetNumber(side, position), name);
}
HRESULT ZolWeldingObject::GetElementarySymbol(int side, int position, int& code)
{
  return ReadSymbol(ElementarySymbol, GetNumber(side, position), code);
}
HRESULT ZolWeldingObject::SetElementarySymbol(int side, int position, const ZolUnicodeString& name)
{
  return WriteSymbol(ElementarySymbol, GetNumber(side, position), name);
}
HRESULT ZolWeldingObject::SetElementarySymbol(int side, int position, int code)
{
  return WriteSymbol(ElementarySymbol, GetNumber(side, position), code);
}
HRESULT ZolWeldingObject::GetSupplementarySymbol(int side, int position, ZolUnicodeString& name)
{
  return ReadSymbol(SupplementarySymbol, GetNumber(side, position), name);
}
HRESULT ZolWeldingObject::GetSupplementarySymbol(int side, int position, int& code)
{
  return ReadSymbol(SupplementarySymbol, GetNumber(side, position), code);
}
HRESULT ZolWeldingObject::SetSupplementarySymbol(int side, int position, const ZolUnicodeString& name)
{
  return WriteSymbol(SupplementarySymbol, GetNumber(side, position), name);
}
HRESULT ZolWeldingObject::SetSupplementarySymbol(int side, int position, int code)
{
  return WriteSymbol(SupplementarySymbol, GetNumber(side, position), code);
}
HRESULT ZolWeldingObject::GetFinishingSymbol(int side, ZolUnicodeString& name)
{
  // A finishing symbol has no position of its own and always goes under position 1. Reading and
  // writing must agree on that.
  return ReadSymbol(FinishingSymbol, GetNumber(side, 1), name);
}
HRESULT ZolWeldingObject::GetFinishingSymbol(int side, int& code)
{
  return ReadSymbol(FinishingSymbol, GetNumber(side, 1), code);
}
HRESULT ZolWeldingObject::SetFinishingSymbol(int side, const ZolUnicodeString& name)
{
  return WriteSymbol(FinishingSymbol, GetNumber(side, 1), name);
}
HRESULT ZolWeldingObject::SetFinishingSymbol(int side, int code)
{
  return WriteSymbol(FinishingSymbol, GetNumber(side, 1), code);
}

// Fields run from 1 to this number; GetText and SetText refuse others.
constexpr int TextFields = 15;

HRESULT ZolWeldingObject::GetText(int field, ZolUnicodeString& text)
{
  ZOL_CHECK_TRUE(field >= 1 && field <= TextFields, return E_INVALIDARG);
  const auto known = _texts.find(field);
  return Read(Text, field, known == _texts.end() ? ZolUnicodeString() : known->second, text);
}

HRESULT ZolWeldingObject::SetText(int field, const ZolUnicodeString& text)
{
  ZOL_CHECK_TRUE(field >= 1 && field <= TextFields, return E_INVALIDARG);
  auto texts = _texts;
  // An empty text is stored like any other. GetText gives the same for it as for a missing field.
  texts[field] = text;
  WriteContent(_texts, texts);
  return S_OK;
}

// For members that know just two values, 0 and 1. Others are refused before anything changes.
HRESULT ZolWeldingObject::WriteChoice(int& field, int value)
{
  ZOL_CHECK_TRUE(value == 0 || value == 1, return E_INVALIDARG);
  WriteContent(field, value);
  return S_OK;
}

HRESULT ZolWeldingObject::SetFieldWeld(unsigned char on)
{
  // Any value but 0 counts as on. The comparison also gives a bool, as WriteContent takes the
  // member and the value as one type.
  WriteContent(_isFieldWeld, on != 0);
  return S_OK;
}

HRESULT ZolWeldingObject::SetStaggered(unsigned char on)
{
  WriteContent(_isStaggered, on != 0);
  return S_OK;
}

void ZolWeldingObject::Associate(ZolBaseUnknown* weld, int status)
{
  // Assigned directly and not through WriteContent: the layout reads nothing of the weld, so
  // neither the box nor the followers have to move.
  Assign(_weld, weld);
  Assign(_weldStatus, status);
  Assign(_isAssociated, weld != nullptr);
}

HRESULT ZolWeldingObject::GetTarget(ZolBaseUnknown_var& target, int& status, int, int)
{
  const ZolBaseUnknown_var weld = _weld.Get();
  // Fails when there is no weld to point to. With a status other than 0 it still succeeds, but
  // gives a null target, so callers have to look at the status first.
  if (!weld || weld->IsNull()) return E_FAIL;
  status = _weldStatus;
  target = _weldStatus ? nullptr : weld;
  return S_OK;
}

// ---- place

bool ZolWeldingObject::HasIdentificationLine()
{
  ZolStandardObject& standard = *ZolStandardObject::Get();
  ZolUnicodeString name, display;
  standard.GetName(name);
  // Only ISO has the second line. When the standard doesn't set the parameter, it counts as
  // System-A, so the line is there unless another display is chosen.
  return name == "ISO" && (FAILED(standard.GetParameter("Annotation.Welding.WeldingDisplay", display, 0)) ||
                           display == "System-A");
}

ZolMathVector2D ZolWeldingObject::GetContentSize()
{
  // The layout gives the height of the higher side alone. Twice that keeps the reference line in
  // the middle of the box. The end of the leader can be left out here, as the width is the same
  // for both.
  const ZolWeldingLayout layout(*this);
  return {layout.width, 2 * layout.height};
}

int ZolWeldingObject::GetNearestLocation(const ZolMathPoint2D& next)
{
  // All start where the first one does, because the tail is at the other end.
  ZolMathPoint2D end = next;
  // The last point of the first leader replaces the given one; without a first leader the given
  // point decides.
  if (ZolLeaderObject* const first = FindLeader(1)) first->GetPoint(first->GetNumberOfPoints(), end);
  // Measured in parts of the box, 0.5 being its middle. A point exactly there goes to the left
  // end.
  return GetBox().Measure(end).GetX() > 0.5 ? RightEnd : LeftEnd;
}

bool ZolWeldingObject::IsLedFromRight()
{
  // Starts as the left end, so a symbol without a leader counts as led from the left.
  int used = LeftEnd, chosen = 0;
  if (ZolLeaderObject* const first = FindLeader(1)) first->GetAnchorLocation(used, chosen);
  return used == RightEnd;
}

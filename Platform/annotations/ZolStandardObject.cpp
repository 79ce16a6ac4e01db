/*
 * Provides the drafting standard shared by the whole process: styles by type and name, the tags of
 * special characters and the names of welding symbols. It is built at first use, when each type
 * gets a "Default" style before parameters and texts are set on these styles. Styles keep their
 * parameters as texts and read looks, bands and anchors from them on demand; the look is kept
 * until a parameter or the version changes. Callers pass wide strings, which are converted on the
 * way in and copied on the way out.
 */
#include "ZolStandardObject.h"

#include <string_view>

#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDftWelding.h"

ZOL_REGISTER(ZolStyleObject, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDftStyle, ZolStyleObject);

ZOL_REGISTER(ZolStandardObject, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIDftStandard, ZolStandardObject);
ZOL_TIE(ZolIDftAnnDataFromStd, ZolStandardObject);
ZOL_TIE(ZolIDftStyleManager, ZolStandardObject);

/** Every model object of a drawing knows its standard. */
class ZolFeatureStandard : public ZolIDftElementWithStandard {
  ZOL_CLASS(ZolFeatureStandard);

public:
  HRESULT GetStandard(ZolIDftStandard** standard) override
  {
    ZOL_CHECK_PTR(standard, return E_UNEXPECTED);
    *standard = ZolIDftStandard_var::__CastTo(ZolStandardObject::Get());
    return S_OK;
  }
};
ZOL_REGISTER(ZolFeatureStandard, CodeExtension, ZolIDftElementWithStandard, "ZolFeatureObject");
ZOL_BOA(ZolIDftElementWithStandard, ZolFeatureStandard);

namespace {

/** The caller frees the copy with delete[]. */
wchar_t* CopyWide(const ZolUnicodeString& text)
{
  const int length = text.GetLengthInChar();
  auto* const copy = new wchar_t[length + 1];
  for (int i = 0; i < length; ++i) copy[i] = static_cast<wchar_t>(char32_t(text[i]));
  copy[length] = 0;
  return copy;
}

// Null reads as an empty text.
ZolUnicodeString FromWide(const wchar_t* text)
{
  ZolUnicodeString result;
  for (; text && *text; ++text) result += ZolUnicodeChar(static_cast<char32_t>(*text));
  return result;
}

}  // namespace

// ---- parameters

void ZolParameters::Set(const ZolString& name, const ZolUnicodeString& value)
{
  // An empty value removes the parameter, so that Get fails for it and readers keep their
  // defaults.
  if (value.IsEmpty())
    _values.erase(name);
  else
    _values[name] = value;
}

bool ZolParameters::Has(const char* name) const
{
  if (_values.count(name)) return true;
  // The dot keeps whole names apart: "Frame" is found through "Frame.Type", but not through
  // "FrameWidth".
  const ZolString group = ZolString(name) + ".";
  // Names are sorted, so if any name starts with the group, the first one not below the group
  // does. One look is enough.
  const auto next = _values.lower_bound(group);
  return next != _values.end() && std::string_view(next->first.Text()).starts_with(group.Text());
}

HRESULT ZolParameters::Get(const char* name, ZolUnicodeString& value) const
{
  const auto found = _values.find(name);
  if (found == _values.end()) return E_FAIL;
  value = found->second;
  return S_OK;
}

HRESULT ZolParameters::Get(const char* name, double& value) const
{
  const auto found = _values.find(name);
  return found != _values.end() && found->second.ToNumber(value) ? S_OK : E_FAIL;
}

HRESULT ZolParameters::Get(const char* name, int& value) const
{
  // Read as a double and cut towards zero, so "3.7" gives 3. The local number keeps the caller's
  // value untouched on failure, which GetLook and GetBand need for their defaults.
  double number = 0;
  const HRESULT result = Get(name, number);
  if (SUCCEEDED(result)) value = static_cast<int>(number);
  return result;
}

// ---- style

void ZolStyleObject::SetVersion(int version)
{
  _version = version;
  // The version decides which group a table's font is read from, so the look must be read anew.
  _look = nullptr;
}

void ZolStyleObject::SetParameter(const ZolString& name, const ZolUnicodeString& value)
{
  _parameters.Set(name, value);
  _look = nullptr;
}

/** What the group does not say stays. */
static void ReadFont(const ZolParameters& parameters, const ZolString& group, ZolCharacterLook& characters)
{
  // "Yes" sets the flag, any other text clears it, and a missing parameter leaves it alone.
  const auto readFlag = [&](const char* name, unsigned char& flag) {
    ZolUnicodeString text;
    if (SUCCEEDED(parameters.Get(group + name, text))) flag = text == "Yes";
  };
  // Results are ignored on purpose: a parameter that is not there keeps what the caller filled in.
  parameters.Get(group + "Name", characters.FontName);
  parameters.Get(group + "Size", characters.FontSize);
  readFlag("Bold", characters.Bold);
  readFlag("Italic", characters.Italic);
  readFlag("Underline", characters.Underline);
  readFlag("Overline", characters.Overline);
  readFlag("Strikethrough", characters.Strikethrough);
}

// Read at the first call after a change. The reference is to the member itself, which SetParameter
// and SetVersion empty, so copy the pointer to keep a look across a change.
const ZolSharedLook& ZolStyleObject::GetLook()
{
  if (_look) return _look;
  ZolTextLook look;
  // The size of a table's font comes from "CellStyles.WholeTable.Font.Size" from version 100 on
  // and from "Cells.Font.Size" before; other types use "Font.Size".
  const char* const font =
      _type == "Table" ? _version >= 100 ? "CellStyles.WholeTable.Font." : "Cells.Font." : "Font.";
  ReadFont(_parameters, font, look.characters);
  _parameters.Get("Frame.Type", look.FrameType);
  _look = std::make_shared<const ZolTextLook>(look);
  return _look;
}

ZolTableBand ZolStyleObject::GetBand(const ZolString& name)
{
  const ZolString group = ZolString("CellStyles.") + name;
  // Starts from the characters of the whole table, so a band needs to name only what differs.
  ZolTableBand band{.characters = GetLook()->characters};
  // Before version 100 the band keeps its default number of lines, even if a size is set.
  if (_version >= 100) _parameters.Get(group + ".BandSize", band.lines);
  ReadFont(_parameters, group + ".Font.", band.characters);
  return band;
}

// The fallback serves only a style without the parameter; a text that is none of the nine names
// gives top left.
ZolDrwAnchorPoint ZolStyleObject::GetAnchor(ZolDrwAnchorPoint otherwise)
{
  ZolUnicodeString text;
  if (FAILED(_parameters.Get("AnchorPoint", text))) return otherwise;
  // The order must match ZolDrwAnchorPoint, which counts from 1 and goes down each column: "Bottom
  // center" is at index 5 and becomes 6.
  const char* const names[] = {"Top left",      "Middle left", "Bottom left",  "Top center",  "Middle center",
                               "Bottom center", "Top right",   "Middle right", "Bottom right"};
  for (int i = 0; i < 9; ++i)
    if (text == names[i]) return static_cast<ZolDrwAnchorPoint>(i + 1);
  return ZolDrwAnchorTopLeft;
}

// ---- standard

static ZolVar<ZolStandardObject>& TheStandard()
{
  // Local to the function, so it is ready whenever it is first asked for, whatever the order in
  // which other static objects are set up.
  static ZolVar<ZolStandardObject> standard;
  return standard;
}

ZolStandardObject* ZolStandardObject::Get()
{
  // The holder is still null while the constructor runs, so nothing called from there may use Get:
  // it would start building another standard.
  if (!TheStandard()) TheStandard() = ZolTake(new ZolStandardObject);
  return TheStandard();
}

// Gives up the shared reference; the next Get builds a new standard with the default values. Don't
// keep a plain pointer from Get across this call.
void ZolStandardObject::Reset() { TheStandard() = nullptr; }

// clang-format off
static constexpr const char* Types[] = {
    "Text", "Table", "Balloon", "DatumFeature", "DatumTarget", "Tolerance", "RoughnessSymbol", "WeldingSymbol", "Arrow",
    "Point", "ConstructionPoint", "Curve", "ConstructionCurve", "AxisLine", "CenterLine", "Thread", "AreaFill",
    "DistanceLengthDimension", "AngleDimension", "RadiusDimension", "DiameterDimension", "ChamferDimension",
    "CoordinateDimension", "DimensionsSystem"};

// Each type named here must also be in Types, as the constructor uses its current style without a
// check. The same holds for Texts.
static constexpr struct {
  const char *type, *name, *value;
} Parameters[] = {
    {"Arrow",            "End.Symbol",                               "FilledArrow"},
    {"Text",             "Leader.Symbol",                            "FilledArrow"},
    {"Balloon",          "Leader.Symbol",                            "FilledArrow"},
    {"Balloon",          "Frame.Type",                               "3"},
    {"Tolerance",        "Leader.Symbol",                            "FilledArrow"},
    {"DatumFeature",     "Leader.Symbol",                            "FilledTriangle"},
    {"DatumFeature",     "Frame.Type",                               "1"},
    {"DatumTarget",      "Frame.Type",                               "3"},
    {"DatumTarget",      "SizeSpecifier",                            "None"},
    {"RoughnessSymbol",  "Leader.Symbol",                            "FilledArrow"},
    {"RoughnessSymbol",  "AnchorPoint",                              "Bottom center"},
    {"WeldingSymbol",    "Leader.Symbol",                            "FilledArrow"},
    {"WeldingSymbol",    "AnchorPoint",                              "Middle left"},  // on the reference line
    {"Table",            "CellStyles.WholeTable.Font.Name",          "Vsk Regular.ttf"},
    {"Table",            "CellStyles.WholeTable.Font.Size",          "3.5"},
    {"Table",            "CellStyles.WholeTable.Font.Bold",          "No"},
    {"Table",            "CellStyles.WholeTable.Font.Italic",        "No"},
    {"Table",            "CellStyles.WholeTable.Font.Underline",     "No"},
    {"Table",            "CellStyles.WholeTable.Font.Overline",      "No"},
    {"Table",            "CellStyles.WholeTable.Font.Strikethrough", "No"},
    {"Table",            "HorizontalMargin",                         "1"},
    {"Table",            "VerticalMargin",                           "0.5"},
    {"Table",            "AnchorPoint",                              "Top left"},
    {"Table",            "Angle",                                    "0"},
    {"Table",            "Graphic.Color",                            "0,0,0"},
    {"Table",            "Graphic.LineType",                         "1"},
    {"Table",            "Graphic.Thickness",                        "1"},
    {"ChamferDimension", "Chamfer.ValueFormat",                      "Length * Length"},
    {"ChamferDimension", "Chamfer.DisplayType",                      "2 extension lines"}};

/** Of new symbols; empty at first. */
static constexpr struct {
  const char *type, *name;
} Texts[] = {
    {"WeldingSymbol",   "Size1"},
    {"WeldingSymbol",   "Length1"},
    {"WeldingSymbol",   "Size2"},
    {"WeldingSymbol",   "Length2"},
    {"WeldingSymbol",   "Reference"},
    {"RoughnessSymbol", "Values.Max"},
    {"RoughnessSymbol", "Values.Min"},
    {"RoughnessSymbol", "Values.MachiningAllowance"},
    {"RoughnessSymbol", "Values.ProductionMethod"},
    {"RoughnessSymbol", "Values.OtherRequirement"},
    {"RoughnessSymbol", "Values.CutOff"},
    {"RoughnessSymbol", "Values.FirstRequirement"},
    {"RoughnessSymbol", "Values.SecondRequirement"}};
// clang-format on

ZolStandardObject::ZolStandardObject()
{
  // Styles come first, because the two loops below look them up by type.
  for (const char* type : Types) AddStyle(type, "Default");
  for (const auto& [type, name, value] : Parameters) GetCurrentStyle(type)->SetParameter(name, value);
  for (const auto& [type, name] : Texts) GetCurrentStyle(type)->DeclareText(name);
  SetParameter("ViewsSet.NamingStrategy", "1");  // the view from the right is the right view
}

HRESULT ZolStandardObject::GetName(wchar_t** name)
{
  ZOL_CHECK_PTR(name, return E_UNEXPECTED);
  *name = CopyWide(_name);
  return S_OK;
}

// ---- symbols

namespace {

// Bits that can be combined, so one symbol may serve several lists.
enum SymbolUse { ForValues = 1, ForDatums = 2, ForNotes = 4 };

struct Symbol {
  const char* tag;
  char32_t character;
  int uses;
};
constexpr int Everywhere = ForValues | ForDatums | ForNotes;
// The lists of tags are handed out in this order, and GetCharacter takes the first match, so a tag
// should stand here once.
constexpr Symbol s_symbols[] = {
    {"<DIAMETER>", U'\u2300', Everywhere},
    {"<SQUARE>", U'\u25A1', Everywhere},
    {"<LOWEROREQUAL>", U'\u2264', ForValues | ForNotes},
    {"<GREATEROREQUAL>", U'\u2265', ForValues | ForNotes},
    {"<ENVELOPE>", U'\u24BA', Everywhere},
    {"<FREESTATE>", U'\u24BB', Everywhere},
    {"<LEASTMATERIAL>", U'\u24C1', Everywhere},
    {"<MAXMATERIAL>", U'\u24C2', Everywhere},
    {"<PROJTOLZONE>", U'\u24C5', Everywhere},
    {"<NOACTUALSIZE>", U'\u24C8', Everywhere},
    {"<TANGENTPLANE>", U'\u24C9', Everywhere},
    {"<Unequally>", U'\u24CA', ForValues},
    {"<ST>", U'\u33DC', ForNotes},
    {"<ARROW>", U'\u2194', ForNotes},
    {"<Reciprocity>", U'\u24C7', ForValues},
    {"<RIGHTTRIANGLE>", U'\u22BF', ForNotes},
    {"<STRAIGHT>", U'\u23E4', ForNotes},
    {"<FLATNESS>", U'\u23E5', ForNotes},
    {"<CIRCULAR>", U'\u25CB', ForNotes},
    {"<CYLINDRIC>", U'\u232D', ForNotes},
    {"<LINEPROFILE>", U'\u2312', ForNotes},
    {"<SURFPROFILE>", U'\u2313', ForNotes},
    {"<ANGULAR>", U'\u2220', ForNotes},
    {"<PERPENDICULAR>", U'\u27C2', ForNotes},
    {"<PARALLEL>", U'\u2225', ForNotes},
    {"<POSITION>", U'\u2316', ForNotes},
    {"<CONCENTRIC>", U'\u25CE', ForNotes},
    {"<SYMMETRY>", U'\u232F', ForNotes},
    {"<CIRCULARRUNOUT>", U'\u2197', ForNotes},
    {"<TOTALRUNOUT>", U'\u2330', ForNotes},
};

HRESULT AppendSymbols(int uses, ZolListValZolUnicodeString& tags)
{
  // One shared bit is enough. For datums, 2, "<DIAMETER>" with 7 is taken and "<LOWEROREQUAL>"
  // with 5 is not. Tags are added to what the list already holds.
  for (const Symbol& symbol : s_symbols)
    if (symbol.uses & uses) tags.Append(symbol.tag);
  return S_OK;
}

}  // namespace

HRESULT ZolStandardObject::GetValueSymbols(ZolListValZolUnicodeString& tags)
{
  return AppendSymbols(ForValues, tags);
}
HRESULT ZolStandardObject::GetDatumSymbols(ZolListValZolUnicodeString& tags)
{
  return AppendSymbols(ForDatums, tags);
}
HRESULT ZolStandardObject::GetNoteSymbols(ZolListValZolUnicodeString& tags)
{
  return AppendSymbols(ForNotes, tags);
}
HRESULT ZolStandardObject::GetEngineeringSymbols(ZolListValZolUnicodeString& tags)
{
  // As a filter, Everywhere means any use, not all of them: "<ST>", only for notes, shares bit 4
  // with it, so the whole table is listed.
  return AppendSymbols(Everywhere, tags);
}

HRESULT ZolStandardObject::GetSymbol(const ZolUnicodeString& tag, ZolUnicodeString& character,
                                     ZolUnicodeString& text)
{
  const ZolUnicodeChar known = GetCharacter(tag);
  // An unknown tag gives an empty character. Both results are then left as they were.
  if (!known) return E_FAIL;
  character = text = known;
  return S_OK;
}

ZolUnicodeChar ZolStandardObject::GetCharacter(const ZolUnicodeString& tag)
{
  for (const Symbol& symbol : s_symbols)
    if (tag == symbol.tag) return symbol.character;
  return {};
}

unsigned char ZolStandardObject::HasWeldingSymbol(const ZolUnicodeString& name)
{
  // A name listed as absent wins, even if one of the three lists below holds it.
  if (_absentWeldings.Locate(name)) return 0;
  const auto holds = [&name](const WeldSymbolStruct* list, int size) {
    return std::any_of(list, list + size,
                       [&name](const WeldSymbolStruct& symbol) { return symbol.name == name; });
  };
  return holds(WeldSymbolList, WeldSymbolListSize) || holds(WeldSymbolCompList, WeldSymbolCompListSize) ||
         holds(WeldFinishSymbolList, WeldFinishSymbolListSize);
}

// ---- styles

ZolStandardObject::StyleType* ZolStandardObject::FindType(const ZolUnicodeString& type)
{
  // "DrwText" is another name for "Text" in every lookup, while the map itself is filled under
  // "Text".
  const auto found = _types.find(type == "DrwText" ? "Text" : type);
  return found == _types.end() ? nullptr : &found->second;
}

ZolStyleObject* ZolStandardObject::AddStyle(const ZolUnicodeString& type, const ZolUnicodeString& name)
{
  // Adding a name twice gives back the existing style with its parameters, not a fresh one.
  if (ZolStyleObject* const known = FindStyle(type, name)) return known;
  // Creates the type if it is new. It gets its first style right away, so a known type is not left
  // without one, which GetCurrentStyle relies on.
  auto& styles = _types[type].styles;
  // The list owns the style; the caller gets a plain pointer.
  styles.push_back(ZolTake(new ZolStyleObject(type, name)));
  return styles.back();
}

ZolStyleObject* ZolStandardObject::FindStyle(const ZolUnicodeString& type, const ZolUnicodeString& name)
{
  if (const StyleType* const known = FindType(type))
    for (ZolStyleObject* style : known->styles)
      if (ZolUnicodeString styleName; SUCCEEDED(style->GetName(styleName)) && styleName == name) return style;
  return nullptr;
}

ZolStyleObject* ZolStandardObject::GetCurrentStyle(const ZolUnicodeString& type)
{
  const StyleType* const known = FindType(type);
  // The index is not checked here; SetCurrentStyle stores only positions it has found in the list.
  return known ? known->styles[known->current] : nullptr;
}

// The caller owns the returned name and frees it with delete[]. The last argument is ignored.
HRESULT ZolStandardObject::GetCurrentStyleName(const wchar_t* type, wchar_t** name, int)
{
  ZOL_CHECK_PTR(type && name, return E_UNEXPECTED);
  ZolStyleObject* const style = GetCurrentStyle(FromWide(type));
  if (!style) return E_FAIL;
  ZolUnicodeString styleName;
  style->GetName(styleName);
  *name = CopyWide(styleName);
  return S_OK;
}

// The name comes before the type here, but after it in SetCurrentStyle. Both are plain wide
// strings, so the compiler does not notice a swap.
HRESULT ZolStandardObject::GetStyle(const wchar_t* name, const wchar_t* type, ZolIDftStyle** style)
{
  ZOL_CHECK_PTR(name && type && style, return E_UNEXPECTED);
  ZolStyleObject* const found = FindStyle(FromWide(type), FromWide(name));
  if (!found) return E_FAIL;
  *style = ZolIDftStyle_var::__CastTo(found);
  return S_OK;
}

HRESULT ZolStandardObject::SetCurrentStyle(const wchar_t* type, const wchar_t* name)
{
  ZOL_CHECK_PTR(type && name, return E_UNEXPECTED);
  StyleType* const known = FindType(FromWide(type));
  const ZolStyleObject* const style = FindStyle(FromWide(type), FromWide(name));
  // A style can only be found within a known type, so this check covers the use of the type below
  // as well.
  if (!style) return E_FAIL;
  for (std::size_t i = 0; i < known->styles.size(); ++i)
    if (known->styles[i] == style) known->current = static_cast<int>(i);
  return S_OK;
}

HRESULT ZolStandardObject::GetStyles(const wchar_t* type, ZolListValZolBaseUnknown_var& styles)
{
  ZOL_CHECK_PTR(type, return E_UNEXPECTED);
  const StyleType* const known = FindType(FromWide(type));
  if (!known) return E_FAIL;
  // Appends in the order of creation and does not clear the list first; an unknown type leaves it
  // untouched.
  for (ZolStyleObject* style : known->styles) styles.Append(style);
  return S_OK;
}

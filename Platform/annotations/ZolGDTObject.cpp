#include "ZolGDTObject.h"

#include "ZolFont.h"
#include "ZolIDftTextRange.h"
#include "ZolStandardObject.h"
#include "ZolTextRangeObject.h"

ZOL_COMPONENT("DftGDT", "DrwGDT");
ZOL_COMPONENT("DrwGDT", "DrwAnnotationComponent");
ZOL_REGISTER(ZolGDTObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDftGDT, ZolGDTObject);
ZOL_TIE(ZolIDrwGDT, ZolGDTObject);
ZOL_TIE(ZolIDftGDTModel, ZolGDTObject);

ZolGDTObject::ZolGDTObject() : ZolAnnotationObject("DftGDT")
{
  for (int index : {0, 1}) ZolTextRangeObject::FindOrAdd(*this, 0, index);
}

DftGDTSymbol ZolGDTObject::FindCharacteristic(const ZolUnicodeString& styleName)
{
  const char* const names[] = {"Straightness",    "Flatness",        "Circularity",   "Cylindricity",
                               "Line profile",    "Surface profile", "Angularity",    "Perpendicularity",
                               "Parallelism",     "Position",        "Concentricity", "Symmetry",
                               "Circular runout", "Total runout"};
  for (int i = 0; i < 14; ++i)
    if (styleName == names[i]) return static_cast<DftGDTSymbol>(i + 1);
  return DftGDTSymbol(0);
}

void ZolGDTObject::ApplyCurrentStyle()
{
  ZolAnnotationObject::ApplyCurrentStyle();
  ZolStyleObject* const style = ZolStandardObject::Get()->GetCurrentStyle(GetStyleType());
  constexpr DftGDTSymbol Circularity = DftGDTSymbol(3);
  ZolUnicodeString type;
  if (style) style->GetParameter("Type", 1, type);
  const DftGDTSymbol characteristic = FindCharacteristic(type);
  SetCharacteristic(1, characteristic ? characteristic : Circularity);

  const struct {
    const char* parameter;
    int line, index;
  } texts[] = {{"Value", 1, 0}, {"UpperText", 0, 0}, {"LowerText", 0, 1}};
  for (const auto& known : texts) {
    ZolUnicodeString text;
    if (!style || FAILED(style->GetParameter(known.parameter, 1, text))) continue;
    ZolTextRangeObject* const range = ZolTextRangeObject::FindOrAdd(*this, known.line, known.index);
    range->Open();
    range->SetText(text);
    range->Close();
  }
}

HRESULT ZolGDTObject::GetNumberOfReferences(int line, int& n)
{
  ZOL_CHECK_TRUE(HasLine(line), return E_INVALIDARG);
  n = 0;
  for (int index : {1, 2, 3}) n += ZolTextRangeObject::Find(*this, line, index) != nullptr;
  return S_OK;
}

HRESULT ZolGDTObject::GetCharacteristic(int line, DftGDTSymbol& code)
{
  ZOL_CHECK_TRUE(HasLine(line), return E_INVALIDARG);
  code = _characteristics[line - 1];
  return S_OK;
}

HRESULT ZolGDTObject::SetCharacteristic(int line, DftGDTSymbol code)
{
  ZOL_CHECK_TRUE((HasLine(line) || HasLine(line - 1) || line == 1) && code >= 0 && code <= 14,
                 return E_INVALIDARG);
  auto characteristics = _characteristics;
  characteristics.resize(std::max<std::size_t>(characteristics.size(), line));
  characteristics[line - 1] = code;
  Assign(_characteristics, characteristics);
  return S_OK;
}

HRESULT ZolGDTObject::GetTextRange(int line, int index, ZolIDftTextRange_var& range)
{
  range = ZolTextRangeObject::Find(*this, line, index);
  return range ? S_OK : E_FAIL;
}

HRESULT ZolGDTObject::Add(int line, int index, ZolIDftTextRange_var& range)
{
  ZOL_CHECK_TRUE(HasLine(line) && index >= 0 && index <= 3, return E_INVALIDARG);
  range = ZolTextRangeObject::FindOrAdd(*this, line, index);
  return S_OK;
}

HRESULT ZolGDTObject::AddValue(int line, ZolIDftTextRange_var& range) { return Add(line, 0, range); }

HRESULT ZolGDTObject::AddReference(int line, int index, ZolIDftTextRange_var& range)
{
  ZOL_CHECK_TRUE(index >= 1, return E_INVALIDARG);
  return Add(line, index, range);
}

HRESULT ZolGDTObject::SetFormCharacteristic(int line, unsigned char on)
{
  ZOL_CHECK_TRUE(HasLine(line), return E_INVALIDARG);
  for (int index : {1, 2, 3})
    if (ZolTextRangeObject* const range = ZolTextRangeObject::Find(*this, line, index); range && on)
      range->Delete();
  return S_OK;
}

HRESULT ZolGDTObject::RemoveLine(int line)
{
  ZOL_CHECK_TRUE(HasLine(line), return E_INVALIDARG);
  auto characteristics = _characteristics;
  characteristics.erase(characteristics.begin() + line - 1);
  Assign(_characteristics, characteristics);
  for (int index : {0, 1, 2, 3})
    if (ZolTextRangeObject* const range = ZolTextRangeObject::Find(*this, line, index)) range->Delete();
  for (int i = 1; auto* const range = FindChild<ZolTextRangeObject>(i); ++i)
    if (range->GetLine() > line) range->SetLine(range->GetLine() - 1);
  return S_OK;
}

ZolMathVector2D ZolGDTObject::GetContentSize()
{
  // Each line is a row of cells, twice as high as its text and padded by half a character at both sides.
  const double size = GetLook().characters.FontSize, advance = ZolFont::Advance * size;
  double width = 0;
  for (int line = 1; line <= static_cast<int>(_characteristics.size()); ++line) {
    double lineWidth = 2 * size;
    for (int index : {0, 1, 2, 3})
      if (const ZolTextRangeObject* const range = ZolTextRangeObject::Find(*this, line, index))
        lineWidth += (range->GetLength() + 1) * advance;
    width = std::max(width, lineWidth);
  }
  return {width, 2 * size * _characteristics.size()};
}

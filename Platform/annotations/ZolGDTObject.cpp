#include "ZolGDTObject.h"

#include "ZolFont.h"
#include "ZolIDftTextRange.h"
#include "ZolIndicatorObject.h"
#include "ZolStandardObject.h"
#include "ZolTextRangeObject.h"

ZOL_COMPONENT("DftGDT", "DrwGDT");
ZOL_COMPONENT("DrwGDT", "DrwAnnotationComponent");
ZOL_REGISTER(ZolGDTObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDftGDT, ZolGDTObject);
ZOL_TIE(ZolIDrwGDT, ZolGDTObject);
ZOL_TIE(ZolIDftGDTModel, ZolGDTObject);
ZOL_TIE(ZolIAnnIndicatorSet, ZolGDTObject);

ZolGDTObject::ZolGDTObject() : ZolAnnotationObject("DftGDT")
{
  for (int index : {0, 1}) ZolTextRangeObject::FindOrAdd(*this, 0, index);
}

void ZolGDTObject::TakeStyle(ZolStyleObject& style)
{
  ZolAnnotationObject::TakeStyle(style);
  ZolUnicodeString type;
  style.GetParameter("Type", 1, type);
  SetCharacteristic(1, DftGDTFromStyle(type));

  const struct {
    const char* parameter;
    int line, index;
  } texts[] = {{"Value", 1, 0}, {"UpperText", 0, 0}, {"LowerText", 0, 1}};
  for (const auto& known : texts) {
    ZolUnicodeString text;
    if (FAILED(style.GetParameter(known.parameter, 1, text))) continue;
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
  // Counts what exists, not the highest index: references 1 and 3 without 2 give 2.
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
  // The line just past the last one is accepted and appended. With two lines, 3 makes a third and
  // 4 is refused, so no gap can arise.
  ZOL_CHECK_TRUE((HasLine(line) || HasLine(line - 1) || line == 1) && code >= 0 && code <= DftGDTLast,
                 return E_INVALIDARG);
  auto characteristics = _characteristics;
  characteristics.resize(std::max<std::size_t>(characteristics.size(), line));
  characteristics[line - 1] = code;
  if (Assign(_characteristics, characteristics)) MoveFollowers();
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
  MoveFollowers();
  return S_OK;
}

HRESULT ZolGDTObject::RemoveLine(int line)
{
  ZOL_CHECK_TRUE(HasLine(line), return E_INVALIDARG);
  auto characteristics = _characteristics;
  characteristics.erase(characteristics.begin() + line - 1);
  Assign(_characteristics, characteristics);
  while (auto* const part = ZolSymbolPart::Find<ZolSymbolPart>(*this, line)) part->Delete();
  for (int i = 1; auto* const part = FindChild<ZolSymbolPart>(i); ++i)
    if (part->GetLine() > line) part->SetLine(part->GetLine() - 1);
  MoveFollowers();
  return S_OK;
}

// ---- beside the lines

HRESULT ZolGDTObject::GetNumberOfIndicators(int line, int& n)
{
  ZOL_CHECK_TRUE(line >= 0, return E_INVALIDARG);
  // Asks for the first, the second and so on until none is found.
  for (n = 0; ZolSymbolPart::Find<ZolIndicatorObject>(*this, line, n + 1);) ++n;
  return S_OK;
}

HRESULT ZolGDTObject::GetIndicator(int line, int position, ZolIAnnAdjacentIndicator_var& indicator)
{
  indicator = position > 0 ? ZolSymbolPart::Find<ZolIndicatorObject>(*this, line, position) : nullptr;
  return indicator ? S_OK : E_FAIL;
}

HRESULT ZolGDTObject::AddIndicator(int line, int position, const ZolIAnnAdjacentIndicator_var& indicator)
{
  auto* const added = ZolSysDynamicCast<ZolIndicatorObject>(indicator);
  int count = 0;
  GetNumberOfIndicators(line, count);
  // With two indicators, position 3 is accepted; there is then no next one and AddChild gets 0.
  // Position 4 is refused.
  ZOL_CHECK_TRUE(added && HasLine(line) && position >= 1 && position <= count + 1, return E_INVALIDARG);
  const auto* const next = ZolSymbolPart::Find<ZolIndicatorObject>(*this, line, position);
  added->SetLine(line);
  AddChild(added, next ? next->GetPosition() : 0);
  return S_OK;
}

HRESULT ZolGDTObject::RemoveIndicator(int line, int position)
{
  auto* const found = position > 0 ? ZolSymbolPart::Find<ZolIndicatorObject>(*this, line, position) : nullptr;
  ZOL_CHECK_PTR(found, return E_INVALIDARG);
  found->Delete();
  return S_OK;
}

HRESULT ZolGDTObject::GetInlineIndication(int line, ZolIAnnInlineIndication_var& indication)
{
  indication = ZolSymbolPart::Find<ZolInlineIndicationObject>(*this, line);
  return indication ? S_OK : S_FALSE;
}

HRESULT ZolGDTObject::SetInlineIndication(int line, const ZolIAnnInlineIndication_var& indication)
{
  auto* const added = ZolSysDynamicCast<ZolInlineIndicationObject>(indication);
  ZOL_CHECK_TRUE(added && HasLine(line), return E_INVALIDARG);
  // The former one goes first, so that the line keeps a single indication.
  RemoveInlineIndication(line);
  added->SetLine(line);
  AddChild(added);
  return S_OK;
}

HRESULT ZolGDTObject::RemoveInlineIndication(int line)
{
  if (auto* const former = ZolSymbolPart::Find<ZolInlineIndicationObject>(*this, line)) former->Delete();
  return S_OK;
}

// ---- size

std::vector<ZolGDTObject::Cell> ZolGDTObject::GetCells() const
{
  const double size = GetLook().characters.FontSize, height = LineHeight * size;
  std::vector<Cell> cells;
  for (std::size_t i = 0; i < _characteristics.size(); ++i) {
    const double top = i * height;
    const DftGDTSymbol code = _characteristics[i];
    // The first line gets a cell even without a characteristic, an empty one. Codes 4, 0, 6 give a
    // first cell two lines high and another one at the third line.
    if (code || i == 0) {
      // It is also that of the lines below without one of their own.
      std::size_t end = i + 1;
      while (end < _characteristics.size() && !_characteristics[end]) ++end;
      cells.push_back({0, top, height, (end - i) * height, code ? DftGDTTags[code - 1] : ""});
    }
    // Texts start to the right of the square characteristic cell, also on a line without one of
    // its own, so the lines stay aligned.
    double left = height;
    for (const int index : {0, 1, 2, 3}) {
      ZolTextRangeObject* const range = ZolTextRangeObject::Find(*this, static_cast<int>(i) + 1, index);
      ZolUnicodeString text;
      if (!range || FAILED(range->GetText(text)) || text.IsEmpty()) continue;
      // One font size is added for room, and a cell is never narrower than it is high. At size 3.5
      // the height is 7: a text 10 wide gets 13.5, one 2 wide gets 7 instead of 5.5.
      const double width = std::max(height, ZolFont::GetTextWidth(text, size) + size);
      cells.push_back({left, top, width, height, text});
      left += width;
    }
  }
  return cells;
}

ZolMathVector2D ZolGDTObject::GetContentSize()
{
  ZolMathVector2D size;
  for (const Cell& cell : GetCells())
    size = {std::max(size.GetX(), cell.left + cell.width), std::max(size.GetY(), cell.top + cell.height)};
  return size;
}

ZolMathPoint2D ZolGDTObject::GetNearestPoint(const ZolMathPoint2D& point)
{
  const ZolAnnotationBox box = GetBox();
  const ZolMathVector2D size = GetContentSize();
  const ZolMathPoint2D place = box.Measure(point);
  std::optional<ZolMathPoint2D> nearest;
  for (const Cell& cell : GetCells()) {
    const double left = cell.left / size.GetX(), right = (cell.left + cell.width) / size.GetX();
    // Cells measure down from the top, the box up from its bottom. In a frame 14 high, a cell with
    // top 7 and height 7 spans from 0.5 down to 0.
    const double top = 1 - cell.top / size.GetY(), bottom = 1 - (cell.top + cell.height) / size.GetY();
    const ZolMathPoint2D onCell =
        box.At(std::clamp(place.GetX(), left, right), std::clamp(place.GetY(), bottom, top));
    // Distances are compared between places, not between fractions, whose unit differs in width
    // and height. A point inside a cell stays where it is.
    if (!nearest || onCell.DistanceTo(point) < nearest->DistanceTo(point)) nearest = onCell;
  }
  // Without lines there is no cell, and the point comes back unchanged.
  return nearest.value_or(point);
}

ZolMathPoint2D ZolGDTObject::GetLocation(int location)
{
  return GetNearestPoint(ZolAnnotationObject::GetLocation(location));
}

HRESULT ZolGDTObject::GetMarkupPoints(ZolListValZolMathPoint2D& points)
{
  const HRESULT result = ZolAnnotationObject::GetMarkupPoints(points);
  for (ZolMathPoint2D& point : points) point = GetNearestPoint(point);
  return result;
}

#pragma once
#include "ZolAnnotationObject.h"
#include "ZolIAnnIndicatorSet.h"
#include "ZolIDftGDT.h"

/** A frame of geometric tolerances. Its texts are children: line 0 has the free ones, the others value and references. So is
 * what stands beside a line. */
class ZolGDTObject : public ZolAnnotationObject {
  ZOL_CLASS(ZolGDTObject);

public:
  ZolGDTObject();
  void TakeStyle(ZolStyleObject& style) override;
  const char* GetStyleType() const override { return "Tolerance"; }

  HRESULT GetNumberOfLines(int& n) { return n = static_cast<int>(_characteristics.size()), S_OK; }
  HRESULT GetNumberOfReferences(int line, int& n);
  HRESULT GetCharacteristic(int line, DftGDTSymbol& code);
  HRESULT SetCharacteristic(int line, DftGDTSymbol code);
  HRESULT GetTextRange(int line, int index, ZolIDftTextRange_var& range);
  HRESULT AddValue(int line, ZolIDftTextRange_var& range);
  HRESULT AddReference(int line, int index, ZolIDftTextRange_var& range);
  HRESULT SetFormCharacteristic(int line, unsigned char on);
  HRESULT RemoveLine(int line);

  HRESULT GetNumberOfIndicators(int line, int& n);
  HRESULT GetIndicator(int line, int position, ZolIAnnAdjacentIndicator_var& indicator);
  HRESULT AddIndicator(int line, int position, const ZolIAnnAdjacentIndicator_var& indicator);
  HRESULT RemoveIndicator(int line, int position);
  HRESULT GetInlineIndication(int line, ZolIAnnInlineIndication_var& indication);
  HRESULT SetInlineIndication(int line, const ZolIAnnInlineIndication_var& indication);
  HRESULT RemoveInlineIndication(int line);

  /** A framed part of a line, in millimetres of the sheet to the right and down from the frame's top left corner. */
  struct Cell {
    double left, top, width, height;
    ZolUnicodeString text;  // or the tag of a characteristic
  };
  static constexpr double LineHeight = 2;  // of that of its text
  std::vector<Cell> GetCells() const;
  ZolMathVector2D GetContentSize() override;
  bool IsTurnedOverInMirror(bool) const override { return true; }
  ZolMathPoint2D GetLocation(int location) override;
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override;

protected:
  ZolGDTObject(const ZolGDTObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolGDTObject(*this); }

private:
  bool HasLine(int line) const { return line >= 1 && line <= static_cast<int>(_characteristics.size()); }
  HRESULT Add(int line, int index, ZolIDftTextRange_var& range);
  /** Of all cells. Where a line is short, its box has an empty corner. */
  ZolMathPoint2D GetNearestPoint(const ZolMathPoint2D& point);

  std::vector<DftGDTSymbol> _characteristics;  // of the lines from 1
};

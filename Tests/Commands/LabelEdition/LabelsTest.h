#pragma once
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIAnnLegendTableItem.h"

/** Labels in a view and in a sheet of details. */
class LabelsTest : public ViewTest {
protected:
  /** With a text for each string, one below the other; "Hello" is 10.5 wide. The first hangs from that point. */
  static ZolBaseUnknown_var AddLabel(const ZolIView_var& holder, const ZolMathPoint2D& at,
                                     std::initializer_list<const char*> texts)
  {
    const ZolIView_var content = ZolDrawingDriver::AddDetail(nullptr, "Content");
    double y = 0;
    for (const char* const text : texts) ZolIAnnBaseFactory_var(content)->CreateText(0, y, text), y -= 10;
    ZolBaseUnknown_var label;
    ZolIAnnBaseFactory_var(holder)->Create2DSymbol(content, at, label);
    return label;
  }
  static void SetLegend(const ZolBaseUnknown_var& label, const char* legend)
  {
    ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
  }
  static std::string GetLegend(const ZolBaseUnknown_var& label)
  {
    ZolUnicodeString legend;
    ZolIAnnLegendTableItem_var(label)->GetLegend(legend);
    return legend.ToUtf8();
  }
};

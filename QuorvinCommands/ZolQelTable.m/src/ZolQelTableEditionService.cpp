#include "ZolQelTableEditionService.h"

#include "ZolIDftAnnotation.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"

/** From the start of line 1 to that of line `first`, and from there to the end of line `last`. */
static void Measure(const ZolRawColldouble& sizes, int first, int last, double& before, double& extent)
{
  before = extent = 0;
  for (int i = 1; i <= sizes.Size() && i <= last; ++i) (i < first ? before : extent) += sizes[i];
}

HRESULT ZolQelTableEditionService::GiveTableViewerCoord(ZolPathElement* path, ZolMathPoint2D& a,
                                                        ZolMathPoint2D& b, ZolMathPoint2D& o,
                                                        ZolMathPoint2D& c)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDftAnnotation_var table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCorners(a, b, o, c)), return E_UNEXPECTED);
  const ZolQozCoordConverter converter(path);
  for (ZolMathPoint2D* corner : {&a, &b, &o, &c}) converter.LeafToTop(*corner);
  return S_OK;
}

HRESULT ZolQelTableEditionService::GetSelectionData(ZolPathElement* path, int firstRow, int firstColumn,
                                                    int lastRow, int lastColumn, ZolMathPoint2D& a,
                                                    ZolMathPoint2D& b, ZolMathPoint2D& o, ZolMathPoint2D& c)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDftTableEditor_var editor = path->FindElement(ZolIDftTableEditor::ClassId());
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  const ZolIDrwTableModel_var table = editor;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);

  ZolMathPoint2D columnEnd, far, origin, rowEnd;
  ZOL_CHECK_TRUE(SUCCEEDED(GiveTableViewerCoord(path, columnEnd, far, origin, rowEnd)), return E_UNEXPECTED);
  const double tolerance = ZolQozTolerances(table).GetTolerance(ZolQozTolerances::Length);
  ZOL_CHECK_TRUE(origin.DistanceTo(rowEnd) >= tolerance, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(origin.DistanceTo(columnEnd) >= tolerance, return E_UNEXPECTED);

  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetRowHeights(heights)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetColumnWidths(widths)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(firstRow >= 1 && firstColumn >= 1, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(firstRow <= heights.Size() && firstColumn <= widths.Size(), return E_UNEXPECTED);

  double above, height, left, width;
  Measure(heights, firstRow, lastRow, above, height);
  Measure(widths, firstColumn, lastColumn, left, width);
  const ZolMathDirection2D alongRow = far - columnEnd, alongColumn = columnEnd - origin;
  o = origin + alongRow * left + alongColumn * above;
  a = o + alongColumn * height;
  b = a + alongRow * width;
  c = o + alongRow * width;
  return S_OK;
}

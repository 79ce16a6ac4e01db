#include "ZolQelTableLightModelVisuAdapter.h"

#include "Zol2DReps.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIVisProperties.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozCoordConverter.h"

HRESULT ZolQelTableLightModelVisuAdapter::GetTableVisuData(ZolListValZolMathPoint2D& horizontal,
                                                           ZolListValZolMathPoint2D& vertical) const
{
  const ZolIDrwTable_var table = GetImpl();
  const ZolIDrwTableModel_var sizes = table;
  const ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_HANDLER(model && sizes, return E_UNEXPECTED);
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCorners(bottomLeft, bottomRight, topLeft, topRight)) &&
                     SUCCEEDED(sizes->GetRowHeights(heights)) && SUCCEEDED(sizes->GetColumnWidths(widths)),
                 return E_UNEXPECTED);
  ZolPathElement path;
  model->GetCreationFactoryPath(path);
  const ZolQozCoordConverter converter(&path);
  for (ZolMathPoint2D* const corner : {&bottomLeft, &topLeft, &topRight}) converter.LeafToTop(*corner);

  // From the top left corner on, a line before each row or column and one behind the last.
  const auto draw = [&topLeft](ZolListValZolMathPoint2D& lines, ZolRawColldouble sizes,
                               const ZolMathPoint2D& end, const ZolMathPoint2D& last) {
    const ZolMathVector2D line = end - topLeft;
    const ZolMathDirection2D next = last - topLeft;
    sizes.Append(0);
    ZolMathPoint2D start = topLeft;
    for (const double size : sizes) {
      lines.Append(start);
      lines.Append(start + line);
      start += next * size;
    }
  };
  draw(horizontal, heights, topRight, bottomLeft);
  draw(vertical, widths, bottomLeft, topRight);
  return S_OK;
}

ZolRep* ZolQelTableLightModelVisuAdapter::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  ZOL_CHECK_PTR(bag, return nullptr);
  ZolListValZolMathPoint2D lines, vertical;
  if (FAILED(GetTableVisuData(lines, vertical))) return bag;
  lines.Append(vertical);
  const ZolIVisProperties_var properties = GetImpl();
  ZolVisPropertiesValues values;
  unsigned int red, green, blue, lineType, width;
  ZOL_CHECK_TRUE(properties && SUCCEEDED(properties->GetPropertiesAtt(values, ZolVisAll, ZolVisLines)) &&
                     SUCCEEDED(values.GetColor(red, green, blue)) &&
                     SUCCEEDED(values.GetLineType(lineType)) && SUCCEEDED(values.GetWidth(width)),
                 return bag);
  bag->SetLineType(lineType);
  bag->SetColorRGBA(red, green, blue, 255);
  bag->SetThickness(width);
  bag->SetPickMode(1);
  bag->SetInheritanceMode(4180);
  for (int i = 1; i < lines.Size(); i += 2)
    bag->AddChild(new Zol2DLineRep(ZolMathPoint2Df(lines[i]), ZolMathPoint2Df(lines[i + 1])));
  return bag;
}

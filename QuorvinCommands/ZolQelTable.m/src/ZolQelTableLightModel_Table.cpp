// The table under creation answers as a table of the drawing would.

#include <numeric>

#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozCoordConverter.h"

// ---- place and frame

/** The part that all annotations have. */
class ZolEZolQelTableLightModelDrwAnnotationComponent : public ZolIDrwTable {
public:
  HRESULT GetPosition(double& x, double& y) override;
  // The third argument is ignored.
  HRESULT SetPosition(double x, double y, int) override { return Model().SetPositionPoint({x, y}); }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                     ZolMathPoint2D& topRight) override;

protected:
  // Looked up at each call, so the extensions built on this class keep no copy of the model's
  // state.
  ZolQelTableLightModel& Model() { return *ZolQelTableLightModel::Find(this); }
};

HRESULT ZolEZolQelTableLightModelDrwAnnotationComponent::GetPosition(double& x, double& y)
{
  Model().GetPositionPoint().Get(x, y);
  return S_OK;
}

// Starts from the anchor, steps back to the bottom left corner and derives the other three from
// there. With widths 30 and 20, heights 10, 10 and 10, unturned axes and a top right anchor at
// (100, 100), the sums are 50 and 30: bottom left is (50, 70), bottom right (100, 70), top left
// (50, 100) and top right (100, 100) again.
HRESULT ZolEZolQelTableLightModelDrwAnnotationComponent::GetCorners(ZolMathPoint2D& bottomLeft,
                                                                    ZolMathPoint2D& bottomRight,
                                                                    ZolMathPoint2D& topLeft,
                                                                    ZolMathPoint2D& topRight)
{
  ZolRawColldouble heights, widths;
  Model().GetHeights(heights);
  Model().GetWidths(widths);
  ZolPathElement path;
  int reference = 0;
  double degrees = 0;
  Model().GetCreationFactoryPath(path);
  Model().GetOrientationReference(reference);
  Model().GetAngle(degrees);

  // These axes are in the coordinates of the top of the path, which is why the corners are
  // converted back at the end.
  const ZolMathAxis2D axes =
      ZolQelTableCreationToolbox::GetAxes(path, Model().GetPositionPoint(), reference, degrees);
  // The start value must be 0.0: with a plain 0 the sum would be kept as an int and lose the
  // fractions of the sizes.
  const ZolMathVector2D width = axes.GetFirstDirection() * std::accumulate(widths.begin(), widths.end(), 0.0);
  const ZolMathVector2D height =
      axes.GetSecondDirection() * std::accumulate(heights.begin(), heights.end(), 0.0);
  ZolMathPoint2D origin = axes.GetOrigin();
  // The anchor says which corner lies on the origin of the axes. An unknown anchor fails here,
  // before any of the four outputs is written.
  switch (Model().GetAnchorPoint()) {
    case ZolDrwAnchorBottomLeft: break;
    case ZolDrwAnchorBottomRight: origin -= width; break;
    case ZolDrwAnchorTopLeft: origin -= height; break;
    case ZolDrwAnchorTopRight: origin -= width + height; break;
    default: ZolCheckFailed("", "Wrong Anchor point"); return E_UNEXPECTED;
  }
  bottomLeft = origin;
  bottomRight = origin + width;
  topLeft = origin + height;
  topRight = origin + width + height;
  const ZolQozCoordConverter converter(&path);
  // Converted in place, and not before all four are computed, because the sums above hold in the
  // coordinates of the axes.
  for (ZolMathPoint2D* const corner : {&bottomLeft, &bottomRight, &topLeft, &topRight})
    converter.TopToLeaf(*corner);
  return S_OK;
}

// ---- rows and columns

class ZolEZolQelTableLightModelDftTable : public ZolEZolQelTableLightModelDrwAnnotationComponent {
  ZOL_CLASS(ZolEZolQelTableLightModelDftTable);

public:
  // The comma expression assigns first and then returns S_OK, as do the other short getters.
  HRESULT GetNumberOfRows(int& n) override { return n = Model().GetRows().GetNumber(), S_OK; }
  HRESULT GetNumberOfColumns(int& n) override { return n = Model().GetColumns().GetNumber(), S_OK; }
  HRESULT SetNumberOfRows(int n) override
  {
    // The lines are passed by value: the helper changes its copy and hands it back through the
    // setter, so a refused number leaves the model as it was.
    return SetNumber(n, Model().GetRows(), &ZolQelTableLightModel::SetRows);
  }
  HRESULT SetNumberOfColumns(int n) override
  {
    return SetNumber(n, Model().GetColumns(), &ZolQelTableLightModel::SetColumns);
  }

  // The texts for the new cells are not used, here or in AddColumn.
  HRESULT AddRow(int position, const ZolListValZolUnicodeString*) override
  {
    return Add(position, Model().GetRows(), &ZolQelTableLightModel::SetRows, ZolTableHeightFixed);
  }
  HRESULT AddColumn(int position, const ZolListValZolUnicodeString*) override
  {
    return Add(position, Model().GetColumns(), &ZolQelTableLightModel::SetColumns, ZolTableWidthFixed);
  }
  HRESULT RemoveRow(int position) override
  {
    return Remove(position, Model().GetRows(), &ZolQelTableLightModel::SetRows);
  }
  HRESULT RemoveColumn(int position) override
  {
    return Remove(position, Model().GetColumns(), &ZolQelTableLightModel::SetColumns);
  }

  HRESULT GetAnchorPoint(ZolDrwAnchorPoint* anchor) override
  {
    ZOL_CHECK_PTR(anchor, return E_UNEXPECTED);
    return *anchor = Model().GetAnchorPoint(), S_OK;
  }
  HRESULT SetAnchorPoint(ZolDrwAnchorPoint anchor) override { return Model().SetAnchorPoint(anchor); }
  HRESULT GetMargins(float* horizontal, float* vertical) override;
  HRESULT SetMargins(float* horizontal, float* vertical) override;

private:
  // Lets rows and columns share the three helpers below; the caller passes the lines together with
  // the setter that belongs to them.
  typedef HRESULT (ZolQelTableLightModel::*Setter)(const ZolQelTableLines&);

  HRESULT SetNumber(int number, ZolQelTableLines lines, Setter set);
  /** Not beyond what goes into a length that is fixed. */
  HRESULT Add(int position, ZolQelTableLines lines, Setter set, TableDimensionConstraintMode fixed);
  HRESULT Remove(int position, ZolQelTableLines lines, Setter set);
};
ZOL_REGISTER(ZolEZolQelTableLightModelDftTable, CodeExtension, ZolIDrwTable, "ZolQelTableLightModel");
ZOL_BOA(ZolIDrwTable, ZolEZolQelTableLightModelDftTable);

// Accepts 1 to 10000. Zero, a negative number or 10001 is refused before the model is touched.
HRESULT ZolEZolQelTableLightModelDftTable::SetNumber(int number, ZolQelTableLines lines, Setter set)
{
  ZOL_CHECK_TRUE(number >= 1 && number <= 10000, return E_UNEXPECTED);
  lines.SetNumber(number);
  return (Model().*set)(lines);
}

// Position 0 is the one position accepted. When the table is bound in this direction and already
// full, the call returns S_OK without adding, so a caller cannot tell from the result whether the
// number grew. With room for 5 rows in a fixed height, a fifth row is added and a sixth is not;
// columns are not limited by that height.
HRESULT ZolEZolQelTableLightModelDftTable::Add(int position, ZolQelTableLines lines, Setter set,
                                               TableDimensionConstraintMode fixed)
{
  ZOL_CHECK_TRUE(position == 0, return E_UNEXPECTED);
  if (Model().GetDimensionConstraintMode() == fixed && lines.GetNumber() >= Model().GetMaxPossibleCells())
    return S_OK;
  lines.Add();
  return (Model().*set)(lines);
}

// At least two lines must be there, so the last one cannot be removed.
HRESULT ZolEZolQelTableLightModelDftTable::Remove(int position, ZolQelTableLines lines, Setter set)
{
  ZOL_CHECK_TRUE(position == 0 && lines.GetNumber() >= 2, return E_UNEXPECTED);
  lines.Remove();
  return (Model().*set)(lines);
}

// The model works in double and the interface in float, so the values are narrowed on the way out.
// Both pointers are needed; with one of them null neither margin is written.
HRESULT ZolEZolQelTableLightModelDftTable::GetMargins(float* horizontal, float* vertical)
{
  ZOL_CHECK_PTR(horizontal && vertical, return E_UNEXPECTED);
  double wide = 0, high = 0;
  Model().GetCellMargin(wide, high);
  *horizontal = static_cast<float>(wide);
  *vertical = static_cast<float>(high);
  return S_OK;
}

// The pointers are only read, although the interface does not declare them const.
HRESULT ZolEZolQelTableLightModelDftTable::SetMargins(float* horizontal, float* vertical)
{
  ZOL_CHECK_PTR(horizontal && vertical, return E_UNEXPECTED);
  return Model().SetCellMargin(*horizontal, *vertical);
}

// ---- sizes

class ZolEZolQelTableLightModelDrwTableModel : public ZolIDrwTableModel {
  ZOL_CLASS(ZolEZolQelTableLightModelDrwTableModel);

public:
  HRESULT GetRowHeights(ZolRawColldouble& heights) override { return Model().GetHeights(heights), S_OK; }
  HRESULT GetColumnWidths(ZolRawColldouble& widths) override { return Model().GetWidths(widths), S_OK; }
  // Fetches all heights anew to pick a single one, so a caller that needs many should take
  // GetRowHeights.
  HRESULT GetRowHeight(int row, double& height) override
  {
    ZolRawColldouble heights;
    GetRowHeights(heights);
    return Get(heights, row, height);
  }
  HRESULT GetColumnWidth(int column, double& width) override
  {
    ZolRawColldouble widths;
    GetColumnWidths(widths);
    return Get(widths, column, width);
  }

private:
  ZolQelTableLightModel& Model() { return *ZolQelTableLightModel::Find(this); }
  // Lines count from 1. With three sizes, 1 to 3 are valid, while 0 and 4 are refused and leave
  // the output unchanged.
  static HRESULT Get(const ZolRawColldouble& sizes, int line, double& size)
  {
    ZOL_CHECK_TRUE(line >= 1 && line <= sizes.Size(), return E_UNEXPECTED);
    return size = sizes[line], S_OK;
  }
};
ZOL_REGISTER(ZolEZolQelTableLightModelDrwTableModel, CodeExtension, ZolIDrwTableModel,
             "ZolQelTableLightModel");
ZOL_BOA(ZolIDrwTableModel, ZolEZolQelTableLightModelDrwTableModel);

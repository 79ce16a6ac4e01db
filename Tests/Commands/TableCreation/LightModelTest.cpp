/*
 * Checks the light model, which stands for a table while it is being created and answers to the
 * interfaces of a table. Its rows and columns are divided into a first band, a last band and the
 * lines between, and the sizes of the lines follow from the bands that meet them. The fixture
 * holds one object under two pointers: model sets up the bands, table counts and asks as a client
 * would. Refused calls are expected to return E_UNEXPECTED and to leave counts, corners or
 * properties as they were. Observers and graphic properties are tested on the same object.
 */
#include "ViewTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDrawingDriver.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIQelLightTableModelObservable.h"
#include "ZolIQelLightTableModelObserver.h"
#include "ZolIVisProperties.h"
#include "ZolQelTableLightModel.h"

/** The table under creation as the rest of the application sees it. */
class LightTableModelTest : public ViewTest {
protected:
  /** "top/other/bottom left/other/right" */
  std::string GetCounts() const
  {
    std::string text;
    for (const ZolQelTableLines& lines : {model->GetRows(), model->GetColumns()})
      text += (text.empty() ? "" : " ") + std::to_string(lines.first) + "/" + std::to_string(lines.other) +
              "/" + std::to_string(lines.last);
    return text;
  }

  // Has to stand before table, which is initialised from it: members are built in the order of
  // their declaration.
  const ZolVar<ZolQelTableLightModel> model = ZolTake(new ZolQelTableLightModel);
  const ZolIDrwTable_var table = model;
};

TEST_F(LightTableModelTest, RowsAndColumnsFillTheBandsFirst)
{
  model->SetMaxNbTopRow(2);
  model->SetMaxNbBottomRow(1);
  model->SetMaxNbRightColumn(1);
  // The steps share one model, so each starts from the counts the one before has left. New rows
  // fill the top band up to 2, then the bottom band up to 1, then the middle. Removal goes the
  // other way round, and the last row cannot be removed.
  const struct {
    std::function<HRESULT()> change;
    HRESULT result;
    const char* counts;
  } steps[] = {
      {[&] { return table->SetNumberOfRows(1); }, S_OK, "1/0/0 0/0/0"},
      {[&] { return table->SetNumberOfColumns(3); }, S_OK, "1/0/0 0/2/1"},
      {[&] { return table->AddRow(0); }, S_OK, "2/0/0 0/2/1"},
      {[&] { return table->AddRow(0); }, S_OK, "2/0/1 0/2/1"},
      {[&] { return table->AddRow(0); }, S_OK, "2/1/1 0/2/1"},
      {[&] { return table->SetNumberOfRows(10001); }, E_UNEXPECTED, "2/1/1 0/2/1"},
      {[&] { return table->AddColumn(1); }, E_UNEXPECTED, "2/1/1 0/2/1"},
      {[&] { return table->RemoveRow(0); }, S_OK, "2/0/1 0/2/1"},
      {[&] { return table->RemoveRow(0); }, S_OK, "2/0/0 0/2/1"},
      {[&] { return table->RemoveRow(0); }, S_OK, "1/0/0 0/2/1"},
      {[&] { return table->RemoveRow(0); }, E_UNEXPECTED, "1/0/0 0/2/1"},
  };
  for (const auto& [change, result, counts] : steps) {
    EXPECT_EQ(change(), result);
    EXPECT_EQ(GetCounts(), counts);
    // The log must hold an entry exactly when the step was refused.
    EXPECT_EQ(ZolCheckLog::Expect("BOOL IS FALSE"), FAILED(result));
  }

  // Four columns go into the width, and no more.
  model->SetDimensionConstraintMode(ZolTableWidthFixed);
  model->SetMaxPossibleCells(4);
  // The columns grow from three to four and stop there. The rows are not bound by the width and
  // grow from one to four.
  for (int i = 0; i < 3; ++i) table->AddColumn(0), table->AddRow(0);
  EXPECT_EQ(GetCounts(), "2/1/1 0/3/1");
}

TEST_F(LightTableModelTest, LinesAreAsLargeAsTheLargestBandThatMeetsThem)
{
  // Sizes are given as height, width. The corner cell belongs to the top band, so row 1 is 8 high
  // and not 12. In the rows below, 12 of the left band beats 4. Column 1 takes 10 rather than 5,
  // column 2 takes 17 rather than 10.
  model->SetTopCellSize(8, 10);
  model->SetLeftCellSize(12, 5);
  model->SetOtherCellSize(4, 17);
  model->SetRows({.first = 1, .other = 2});
  model->SetColumns({.first = 1, .other = 1});
  const ZolIDrwTableModel_var sizes = model;
  ZolRawColldouble heights, widths;
  sizes->GetRowHeights(heights);
  sizes->GetColumnWidths(widths);
  EXPECT_EQ(heights, (ZolRawColldouble{8, 12, 12}));
  EXPECT_EQ(widths, (ZolRawColldouble{10, 17}));
  double width = 0;
  // Columns are numbered from 1, so 2 is the last one and 3 is refused.
  EXPECT_EQ(sizes->GetColumnWidth(2, width), S_OK);
  EXPECT_EQ(width, 17);
  EXPECT_EQ(sizes->GetColumnWidth(3, width), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(LightTableModelTest, TheAnchorStandsOnThePositionWhateverTheView)
{
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, ZolPI / 2, 2);
  model->SetOtherCellSize(10, 20);
  model->SetRows({.other = 1});
  model->SetColumns({.other = 2});
  model->SetPositionPoint({5, 5});  // on the sheet in the turned view: (90, 60)
  // The table measures 40 by 10 on the sheet, which is 20 by 5 in the turned view of scale 2. With
  // reference 0 it stays level on the sheet: the lower left corner is (-40, -10) away from the
  // anchor, in the view (-5, 20), hence (0, 25). With reference 1 it turns with the view: the
  // offset is (-20, -5), hence (-15, 0).
  const struct {
    ZolIView_var view;
    int reference;
    double angle;
    ZolDrwAnchorPoint anchor;
    ZolMathPoint2D bottomLeft, topRight;
  } cases[] = {
      {view, 0, 0, ZolDrwAnchorTopLeft, {5, -5}, {45, 5}},
      {view, 0, 0, ZolDrwAnchorBottomRight, {-35, 5}, {5, 15}},
      {view, 0, 90, ZolDrwAnchorBottomLeft, {5, 5}, {-5, 45}},
      {turned, 0, 0, ZolDrwAnchorTopRight, {0, 25}, {5, 5}},
      {turned, 1, 0, ZolDrwAnchorTopRight, {-15, 0}, {5, 5}},
  };
  for (const auto& [where, reference, angle, anchor, bottomLeft, topRight] : cases) {
    model->SetCreationFactoryPath(MakePath({drawing, sheet, where}));
    model->SetOrientationReference(reference);
    model->SetAngle(angle);
    table->SetAnchorPoint(anchor);
    const ZolAnnotationCorners corners(table);
    EXPECT_POINT(bottomLeft.GetX(), bottomLeft.GetY(), corners.bottomLeft);
    EXPECT_POINT(topRight.GetX(), topRight.GetY(), corners.topRight);
  }
  ZolMathPoint2D corner(1, 2);
  table->SetAnchorPoint(ZolDrwAnchorMiddleCenter);
  // One point serves for all four corners, so a refused call that still wrote to any of them would
  // show.
  EXPECT_EQ(table->GetCorners(corner, corner, corner, corner), E_UNEXPECTED);
  EXPECT_POINT(1, 2, corner);
  EXPECT_TRUE(ZolCheckLog::Expect("", "Wrong Anchor point"));
}

// Writes down the notifications in the order in which they come, so a test can see how often each
// was sent.
class TableObserver : public ZolBaseUnknown {
  ZOL_CLASS(TableObserver);

public:
  HRESULT OnTableDimensionChange() { return heard += "size ", S_OK; }
  HRESULT OnTableAnchorPointChange() { return heard += "anchor ", S_OK; }
  std::string heard;
};
ZOL_REGISTER(TableObserver, Implementation, ZolBaseUnknown, "ZolNull");
// Ties the observer interface to the class, since AddObserver is given no more than a
// ZolBaseUnknown.
ZOL_TIE(ZolIQelLightTableModelObserver, TableObserver);

TEST_F(LightTableModelTest, TellsItsObserversOnceAndForgetsThoseThatAreGone)
{
  const ZolIQelLightTableModelObservable_var observable = model;
  auto gone = ZolTake(new TableObserver);
  const auto observer = ZolTake(new TableObserver);
  // Adding succeeds for an object that is soon dropped, for one that is no observer and for one
  // that comes twice. The last must still hear each notification once.
  for (ZolBaseUnknown* each :
       {gone.GetObject(), model.GetObject(), observer.GetObject(), observer.GetObject()})
    EXPECT_EQ(observable->AddObserver(each), S_OK);
  // The test gives up its reference, and the next notification has to get past the observer that
  // is gone.
  gone = nullptr;
  observable->NotifyDimensionChange();
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));  // the model does not observe
  // Taken out so that the second notification does not meet it and log again.
  observable->RemoveObserver(model);
  observable->NotifyAnchorPointChange();
  EXPECT_EQ(observer->heard, "size anchor ");
}

TEST_F(LightTableModelTest, GraphicPropertiesAreWrittenByKindAndWithinTheirRange)
{
  const ZolIVisProperties_var properties = model;
  ZolVisPropertiesValues values;
  values.SetColor(10, 20, 30);
  values.SetLineType(4);
  values.SetWidth(2);
  values.SetLayer(7);
  values.SetShowAttr(ZolHidden);
  // Written for the lines, the layer is left out: it belongs to the object and reads as 0 until
  // the second write, which is for the object.
  EXPECT_EQ(properties->SetPropertiesAtt(values, ZolVisAll, ZolVisLines), S_OK);
  ZolVisPropertiesValues read;
  properties->GetPropertiesAtt(read, ZolVisAll, ZolVisObject);
  // Starts at 1, so the expected 0 must have come from GetLayer.
  unsigned int number = 1;
  EXPECT_EQ(read.GetLayer(number), S_OK);
  EXPECT_EQ(number, 0u);
  EXPECT_EQ(properties->SetPropertiesAtt(values, ZolVisAll, ZolVisObject), S_OK);
  // Both reads go into the same values and together give back what was written in two parts.
  for (const int geometry : {ZolVisLines, ZolVisObject})
    properties->GetPropertiesAtt(read, ZolVisAll, geometry);
  EXPECT_EQ(read, values);

  // 256 is beyond the range of a colour component. The write is refused as a whole, so the line
  // type 5 sent along with it does not replace the 4.
  values.SetColor(10, 256, 30);
  values.SetLineType(5);
  EXPECT_EQ(properties->SetPropertiesAtt(values, ZolVisAll, ZolVisLines), E_UNEXPECTED);
  ZolCheckLog::Clear();
  properties->GetPropertiesAtt(read, ZolVisAll, ZolVisLines);
  read.GetLineType(number);
  EXPECT_EQ(number, 4u);
}

/*
 * Tests static services that work on typed strings and on picked paths: cleaning a string, finding
 * the text or the linkable element in a path, listing the parameters of a view and centring the
 * viewer on a selection. The tests build a path with GetPath and append further elements to it.
 * AddParameter hangs a parameter below an object of the drawing, and ExpectFramed compares the
 * origin of the viewpoint with a point in sheet coordinates.
 */
#include "DrawingTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwTable.h"
#include "ZolISpecObject.h"
#include "ZolIVrnParm.h"
#include "ZolNeighboursDriver.h"
#include "ZolParameterObject.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"

class TextsOfPaths : public DrawingTest {
protected:
  /** A parameter of an object of the drawing. */
  static ZolBaseUnknown_var AddParameter(const ZolBaseUnknown_var& owner, bool linkable = true)
  {
    const ZolVar<ZolParameterObject> parameter =
        ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
    parameter->SetLinkable(linkable);
    ZolSysDynamicCast<ZolFeatureObject>(owner)->AddChild(parameter);
    return parameter;
  }
  static void ExpectFramed(const ZolMathPoint2D& center)
  {
    const ZolMathPoint2D origin = ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin();
    EXPECT_LT(center.DistanceTo(origin), 1e-4) << testing::PrintToString(origin);
  }

  const ZolIDrwText_var text = AddText(10, 10);
};

TEST_F(TextsOfPaths, TypedTextsAreCheckedAndCleaned)
{
  ZolUnicodeString cleaned = "before";
  // A string of nothing but a tab is refused and leaves the output as it was. Otherwise each tab
  // becomes one blank, and input and output may be the same string.
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::CleanTextString("\t", cleaned));
  EXPECT_EQ("before", cleaned);
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::CleanTextString("a\tb\t", cleaned));
  EXPECT_EQ("a b ", cleaned);
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::CleanTextString(cleaned, cleaned));
  EXPECT_EQ("a b ", cleaned);
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::ValidTextString("ab"));
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::ValidTextString("a\tb"));
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::StringEmpty(""));
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::StringEmpty(" \t\n"));
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::StringEmpty(" a"));
}

TEST_F(TextsOfPaths, ThePickedTextIsFound)
{
  const ZolVar<ZolPathElement> path = GetPath(text);
  // The leader comes after the text in the path, so the text must be found although it is not the
  // leaf.
  path->AddChildElement(AddLeader(text, {0, 0}));
  ZolIDrwText* found = nullptr;
  EXPECT_EQ(S_OK, ZolDrwAnnotServicesDSA::GetTextFromPath(path, &found));
  // The caller owns the reference it gets back, hence ZolTake.
  EXPECT_TRUE(ZolTake(found) == text);
  EXPECT_TRUE(ZolTake(ZolDrwAnnotServicesDSA::IsAText(path)) == text);

  // On failure the output is set to null, so the pointer left from the first call does not
  // survive.
  EXPECT_EQ(E_FAIL, ZolDrwAnnotServicesDSA::GetTextFromPath(text, &found)) << "no path";
  EXPECT_EQ(nullptr, found);
  EXPECT_EQ(E_FAIL, ZolDrwAnnotServicesDSA::GetTextFromPath(GetPath(AddLine(view, {0, 0}, {1, 1})), &found));
  EXPECT_EQ(nullptr, ZolDrwAnnotServicesDSA::IsAText(GetPath(AddLine(view, {0, 0}, {1, 1}))));
}

TEST_F(TextsOfPaths, TheNearestElementWithParametersIsLinked)
{
  const ZolVar<ZolPathElement> path = GetPath(text);
  ZolBaseUnknown* element = nullptr;
  EXPECT_EQ(E_FAIL, ZolDrwAnnotServicesDSA::GetAttrLinkObject(text, path, &element));
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::ValidAttrLinkObject(text, path));

  AddParameter(drawing, false);
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::ValidAttrLinkObject(text, path)) << "not to be linked";
  const ZolBaseUnknown_var length = AddParameter(drawing);
  EXPECT_TRUE(ZolDrwAnnotServicesDSA::ValidAttrLinkObject(text, drawing));
  EXPECT_EQ(S_OK, ZolDrwAnnotServicesDSA::GetAttrLinkObject(text, path, &element));
  // The element must be null again before the next call, because a pointer that is already filled
  // makes GetAttrLinkObject fail, as the last call on this path shows.
  const ZolBaseUnknown_var found = ZolTake(std::exchange(element, nullptr));
  EXPECT_TRUE(found == drawing);

  // An object may stand for a parameter of another document.
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0});
  // The line now stands for the length. It lies nearer to the end of the path than the drawing, so
  // it is the one returned.
  ZolNeighboursDriver::SelectParameter(line, length);
  path->AddChildElement(line);
  EXPECT_EQ(S_OK, ZolDrwAnnotServicesDSA::GetAttrLinkObject(text, path, &element));
  EXPECT_TRUE(ZolTake(element) == line);
  EXPECT_EQ(E_FAIL, ZolDrwAnnotServicesDSA::GetAttrLinkObject(text, path, &element)) << "the result is taken";

  const ZolIDrawing_var otherDocument = ZolDrawingDriver::NewDrawing();
  // A linkable parameter alone is not enough: its owner must belong to the document of the text.
  AddParameter(otherDocument);
  EXPECT_FALSE(ZolDrwAnnotServicesDSA::ValidAttrLinkObject(text, otherDocument));
}

TEST_F(TextsOfPaths, AViewListsTheParametersOfItsMakeUp)
{
  // The list starts with a foreign entry to show that GetParmList empties it first; Locate gives 0
  // for what is not in it.
  ZolListValZolBaseUnknown_var parameters{text};
  ZolDrwAnnotServicesDSA::GetParmList(ZolISpecObject_var(view), parameters);
  const int ofView = parameters.Size();
  EXPECT_EQ(0, parameters.Locate(text));
  ZolIDftViewMakeUp_var makeUp;
  ZolDftModelToolbox::FindMakeup(view, makeUp);
  const ZolBaseUnknown_var length = AddParameter(makeUp);
  ZolDrwAnnotServicesDSA::GetParmList(ZolISpecObject_var(view), parameters);
  EXPECT_EQ(ofView + 1, parameters.Size());
  EXPECT_TRUE(parameters.Locate(length));
}

TEST_F(TextsOfPaths, TheViewerShowsWhatIsSelected)
{
  // The view stands at (100, 50) on the sheet, the text reaches from (10, 6.5) to (20.5, 10) in it.
  ZolDrwAnnotServicesDSA::ReframeSelected(GetPath(text));
  // The middle of the text is (15.25, 8.25) in the view, and the view adds (100, 50).
  ExpectFramed({115.25, 58.25});

  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 6, 5, 10, 20, table);
  // Cell (4, 2) now spans two rows and three columns. Rows are 10 high and columns 20 wide, so it
  // begins 20 to the right and 30 down, and its middle lies another 30 and 10 further.
  table->MergeCells(4, 2, 2, 3);
  const auto select = [&](int row, int column) {
    ZolBaseUnknown_var cell;
    table->GetCellObject(row, column, cell);
    const ZolVar<ZolPathElement> path = GetPath(table);
    path->AddChildElement(cell);
    ZolDrwAnnotServicesDSA::ReframeSelected(path);
  };
  select(4, 2);
  ExpectFramed({100 + 20 + 30, 50 - 30 - 10});
  select(1, 5);
  ExpectFramed({100 + 90, 50 - 5});
}

TEST_F(TextsOfPaths, ALabelIsShownWhereItStands)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail");
  ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, "Hello");
  // The label is created and framed on the sheet of the view, not on that of the detail.
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var label;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {30, 20}, label);
  const ZolAnnotationCorners corners(label);
  ZolDrwAnnotServicesDSA::ReframeSelected(GetPath(label));
  // Subtracting the zero point turns the middle of the label into a vector, which is then added to
  // the place of the view.
  ExpectFramed(ZolMathPoint2D(100, 50) + (corners.At(0.5, 0.5) - ZolMathPoint2D()));
}

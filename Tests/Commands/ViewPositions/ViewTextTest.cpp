/*
 * Starts the command ZolQelViewTextAlignmentCmd on views whose name texts stand in the wrong
 * place, and checks where they end up. GetPlaceOfName gives places in the view, rounded to whole
 * numbers, while clicks are given on the sheet. The first view stands at (100, 50), so its name at
 * (10, 40) begins at (110, 90) and is hit by a click at (112, 88).
 */
#include "ViewPositionTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlcViewTextToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolGetEnv.h"
#include "ZolIAlias.h"
#include "ZolIQesViewText.h"
#include "ZolIWkvClipping.h"

/** Two views with their names, which have been moved away. */
class ViewText : public ViewPositionTest {
protected:
  ViewText()
  {
    for (const ZolIView_var& v : {view, other}) {
      // The two lines make a part from 0 to 50 across and from 0 to 20 upwards. The expected
      // places are derived from these numbers.
      AddLine(v, {0, 0}, {50, 0});
      AddLine(v, {0, 0}, {0, 20});
      EXPECT_EQ(S_OK, ZolDlcViewTextToolbox::CreateAndPositionViewText(v, nullptr, 0, 0));
      GetName(v)->SetPosition(10, 40);
      ZolDfsVisuEventsToolbox::DispatchModify(GetName(v));
    }
  }
  static ZolIDrwText_var GetName(const ZolIView_var& view)
  {
    ZolBaseUnknown_var text;
    ZolIQesViewTextAccess_var(view)->GetViewText(text);
    return text;
  }
  static std::string GetPlaceOfName(const ZolIView_var& view)
  {
    double x = 0, y = 0;
    GetName(view)->GetPosition(x, y);
    return std::to_string(std::lround(x)) + "," + std::to_string(std::lround(y));
  }
  // The alignment travels as a number inside the pointer that the command gets as its argument; it
  // points to nothing. Zero asks for no particular one.
  static void Start(std::intptr_t alignment = 0)
  {
    ZolEngine::Start("ZolQelViewTextAlignmentCmd", reinterpret_cast<void*>(alignment));
  }
};

TEST_F(ViewText, AStandardWithoutNameTextsPlacesNone)
{
  ZolAnnotationDriver::SetStandardParameter("Version", "20");
  Start();
  EXPECT_EQ("", GetState());
  Start(ZolDlcViewTextToolbox::AboveRight);
  EXPECT_EQ("InitState", GetState()) << "the user says where";
  Click(112, 88);
  // The right end of the part is at 50, and 25 is 5 above its top at 20.
  EXPECT_EQ("50,25", GetPlaceOfName(view));
}

TEST_F(ViewText, NamesGoBackToTheirPlace)
{
  AddText(20, 30);
  Start();
  // Hits the text added at (20, 30), which is at (120, 80) on the sheet.
  Click(122, 78);
  EXPECT_EQ("InitState", GetState()) << "an ordinary text";
  Click(112, 88);
  EXPECT_EQ("", GetState());
  // The middle of the part, 50 / 2, and 5 below its lower edge at 0.
  EXPECT_EQ("25,-5", GetPlaceOfName(view));
  EXPECT_EQ("10,40", GetPlaceOfName(other));
  Start();
  Click(125, 43);
  EXPECT_EQ("", GetState()) << "it is seen where it stands";
  // Two runs, but one step: the second found the name in its place already.
  EXPECT_EQ("[View Text Alignment]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("10,40", GetPlaceOfName(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("25,-5", GetPlaceOfName(view));

  // The view around the text, in place of the one that it names.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolOverrideEnv("Zol_QVT_EltInView", "");
  Start();
  Click(112, 88);
  EXPECT_EQ("25,-5", GetPlaceOfName(view));

  // All views of a sheet, but for the locked ones.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Select({sheet});
  Start(ZolDlcViewTextToolbox::BelowLeft);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("25,-5", GetPlaceOfName(view));
  // The left end of the part. The locked view would have got the same place, but keeps the one
  // from before.
  EXPECT_EQ("0,-5", GetPlaceOfName(other));
}

TEST_F(ViewText, ANameStandsUnderWhatIsSeenOfThePart)
{
  AddText(100, 10);
  const auto align = [this] {
    Start();
    Click(112, 88);
    return GetPlaceOfName(view);
  };
  EXPECT_EQ("25,-5", align()) << "whatever is written beside it";
  EXPECT_TRUE(ZolEngine::Undo());
  const ZolIWkvClipping_var clipping = view;
  // Of the line from 0 to 50 only the piece up to 10 is left, and its middle is 5.
  clipping->SetCircularProfile({0, 0}, 10);
  clipping->SetClippingType(ZolIWkvClipping::Circular);
  ZolDrawingDriver::ShowBackground(view, 1);
  EXPECT_EQ("5,-5", align()) << "the rest of it is cut off";
}

TEST_F(ViewText, ANameStandsInTheFirstFreePlaceUnderThePart)
{
  // Takes each alignment back, so that the name is at (10, 40) again for the next click. The texts
  // added in between stay and add up.
  const auto align = [this] {
    Start();
    Click(112, 88);
    const std::string place = GetPlaceOfName(view);
    EXPECT_TRUE(ZolEngine::Undo());
    return place;
  };
  AddText(20, -200, "Notes at the foot of the sheet");
  // A text this far down is not in the way.
  EXPECT_EQ("25,-5", align());
  AddText(20, -2.5);
  EXPECT_EQ("25,-11", align());
  AddText(20, -15);  // too near for a name between the two
  EXPECT_EQ("25,-24", align());
}

#include "DrawingTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftCoordDimension.h"
#include "ZolIDrwAnnotation.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolViewerDriver.h"

/** The views lie at (100, 50) and (300, 50). */
class CoordinateDimension : public DrawingTest {
protected:
  static ZolBaseUnknown_var AddPoint(const ZolIView_var& view, double x, double y)
  {
    const double place[] = {x, y};
    return ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  }
  static void Start() { ZolEngine::Start("ZolDrwCoordDimCmd"); }
  void Select(const ZolBaseUnknown_var& element) const
  {
    ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), GetPath(element),
                                           ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  }

  /** Texts and places of all coordinate dimensions of a view. */
  static std::string Read(const ZolIView_var& view)
  {
    ZolListValZolBaseUnknown_var all;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    std::string text;
    for (const ZolBaseUnknown_var& annotation : all) {
      if (!ZolIDftCoordDimension_var(annotation)) continue;
      double x = 0, y = 0;
      ZolIDrwAnnotation_var(annotation)->GetPosition(x, y);
      char place[80];
      std::snprintf(place, sizeof place, "[%s at %g,%g]",
                    ZolIDrwText_var(annotation)->GetString().ToUtf8().c_str(), std::round(x * 100) / 100 + 0,
                    std::round(y * 100) / 100 + 0);
      text += place;
    }
    return text;
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
};

TEST_F(CoordinateDimension, OfOneElementFollowsTheMouseUntilAClick)
{
  AddPoint(view, 10, 20);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  EXPECT_EQ("[10, 20 at 15,25]", Read(view));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(143, 107));
  EXPECT_EQ("[10, 20 at 43,57]", Read(view));
  ZolViewerDriver::SetModifiers(4);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(170, 120));
  EXPECT_EQ("[10, 20 at 43,57]", Read(view)) << "Control holds it";
  ZolViewerDriver::SetModifiers(0);
  ZolViewerDriver::Click(ZolMathPoint2D(151, 99));
  EXPECT_EQ("[10, 20 at 51,49]", Read(view));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(1, CountSelected());
  EXPECT_EQ("[Coordinate Dimension]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", Read(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[10, 20 at 51,49]", Read(view));
}

TEST_F(CoordinateDimension, ShowsWhereTheElementIsOrWasPicked)
{
  const ZolBaseUnknown_var points[] = {AddPoint(view, 10, 20), AddPoint(view, 30, 40), AddPoint(view, -5, 2)};
  AddPoint(other, 7, 30);
  const ZolBaseUnknown_var slanted = AddLine(view, {0, 60}, {40, 100});
  const struct {
    const char* what;
    std::function<void()> choose;
    std::string created;
    bool follows;
  } cases[] = {{"in another view", [] { Start(), ZolViewerDriver::Click(ZolMathPoint2D(307, 80)); },
                "[7, 30 at 12,35]", true},
               {"a line where it was clicked",
                [] { Start(), ZolViewerDriver::Click(ZolMathPoint2D(130, 140)); }, "[30, 90 at 35,95]", true},
               {"a selected line", [&] { Select(slanted), Start(); }, "[0, 60 at 5,65]", true},
               {"selected points",
                [&] {
                  for (const auto& point : points) Select(point);
                  Start();
                },
                "[10, 20 at 15,25][30, 40 at 35,45][-5, 2 at 0,7]", false},
               {"points among others",
                [&] {
                  for (const auto& element : {points[0], slanted, points[1]}) Select(element);
                  Start();
                },
                "[10, 20 at 15,25][30, 40 at 35,45]", false}};
  for (const auto& [what, choose, created, follows] : cases) {
    SCOPED_TRACE(what);
    ZolQeuEditorToolbox::EmptySO(ZolFrmEditor::GetCurrentEditor());
    choose();
    EXPECT_EQ(created, Read(view) + Read(other));
    EXPECT_EQ(follows ? "positionState" : "", GetState());
    if (follows) {
      ZolEngine::Escape();
    } else {
      EXPECT_EQ(std::ranges::count(created, '['), CountSelected());
      EXPECT_TRUE(ZolEngine::Undo());
    }
    EXPECT_EQ("", Read(view) + Read(other));
  }
}

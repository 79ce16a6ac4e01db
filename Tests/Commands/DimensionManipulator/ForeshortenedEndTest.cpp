/*
 * Drags the begin point of a foreshortened dimension line and checks when it ties itself to a
 * straight element, slides on it and comes free. One test follows the point through two drags, the
 * menu and Undo, the other follows its handle when the point itself is undone and redone. Place,
 * tie and drawing are put into one text, so that a step is compared as a whole.
 */
#include "DimensionManipulatorTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnDimensionLineForeshortenedEditor.h"
#include "ZolUndoRequest.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

typedef DimensionManipulatorTest ForeshortenedEnd;

TEST_F(ForeshortenedEnd, IsDraggedAndStaysOnStraightElements)
{
  const ZolIAnnDimensionLineForeshortenedEditor_var end = dimension;
  end->SetBeginPoint({60, 20});
  AddLine(view, {60, 40}, {100, 40});
  const auto getState = [&] {
    Point at;
    unsigned char isLinked = 0;
    end->GetBeginPoint(at);
    end->IsLinked(isLinked);
    std::string state = ToText(at) + (isLinked ? " tied" : " free");
    // The tied element is drawn with the handle, and is known by its first point, (60, 40).
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("DimForeshortenedHandle"))
      if (record.GetPoints().front().DistanceTo(ToSheet({60, 40})) < 1e-3) state += ", drawn";
    return state;
  };
  const auto getPickWindow = [] { return ZolViewer::GetCurrentViewer()->GetPickWindowSize(); };
  Click({10, 20});
  const int pickWindow = getPickWindow();
  const auto drag = [&](const Point& from, const std::vector<std::pair<Point, const char*>>& steps,
                        int wider) {
    ZolViewerDriver::MoveTo(ToSheet(from));
    ZolViewerDriver::Press();
    for (const auto& [to, state] : steps) {
      ZolViewerDriver::MoveTo(ToSheet(to));
      EXPECT_EQ(state, getState());
      EXPECT_EQ(wider * pickWindow, getPickWindow());
    }
    ZolViewerDriver::Release();
    EXPECT_EQ(pickWindow, getPickWindow());
  };
  // At (70, 41.2) the cursor is 1.2 from the line and the end jumps onto it, to (70, 40); at 20
  // away it is free again. The pick window is three times as wide during this drag, but not while
  // an end that began tied is dragged.
  drag({60, 20},
       {{{62, 25}, "(62, 25) free"},
        {{70, 41.2}, "(70, 40) tied, drawn"},
        {{75, 60}, "(75, 60) free"},
        {{80, 39}, "(80, 40) tied, drawn"}},
       3);
  EXPECT_EQ("[Extremity Positioning]", GetUndoTitles());
  // An end that is tied at the press does not come off. It takes the nearest place on the line and
  // stops where the line ends, at 100.
  drag({80, 40}, {{{90, 70}, "(90, 40) tied"}, {{130, 10}, "(100, 40) tied"}}, 1);
  EXPECT_EQ("[Extremity Positioning][Extremity Positioning]", GetUndoTitles());

  ZolDialog* const menu = ZolViewerDriver::RightClick(ToSheet({100, 40}));
  EXPECT_EQ("ZolQeuSymbol InvertSymbol Isolate", ReadMenu(menu, ""));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "Isolate")));
  EXPECT_EQ("(100, 40) free", getState());
  // Three steps: the Isolate and the two drags.
  for (int step = 0; step < 3; ++step) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("(60, 20) free", getState());
}

TEST_F(ForeshortenedEnd, GoesWithTheUndoOfItsLine)
{
  {
    const ZolEngine::Turn turn;
    ZolIAnnDimensionLineForeshortenedEditor_var(dimension)->SetBeginPoint({60, 20});
    // Makes the change a step that Undo can take back.
    ZolUndoRequest::Create("Foreshorten");
  }
  Click({50, 20});
  const std::string name = "DimForeshortenedHandle";
  EXPECT_NE(std::string::npos, GetHandles().find(name));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(std::string::npos, GetHandles().find(name));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_NE(std::string::npos, GetHandles().find(name));
}

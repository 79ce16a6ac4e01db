/*
 * Runs the older dialog for dimension tables through a small command of its own, which lists
 * points by their X and Y. A selection fills the point list and sets the view; the references are
 * then computed in the axis system of the window, sorted by its criteria and written into the
 * cells. The tests work the widgets by name, place the table with a click at 200,100 and compare
 * its text. Finish undoes the table again, so one test can make several in turn.
 */
#include <cstdio>
#include <tuple>

#include "DimensionTablesTest.h"
#include "IDMPoint2D.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgFrame.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwDimTableWndExt.h"
#include "ZolIDrwEltInView.h"
#include "ZolPathElementAgent.h"
#include "ZolQelDimTableCmdExt.h"
#include "ZolSO.h"

namespace {

// Supplies what the base window leaves to its commands: a frame of its own, the names of the
// columns to sort by, and the lines of the axis system list.
class HoleWindow : public ZolDrwDimTableWndExt {
public:
  explicit HoleWindow(const ZolQozTolerances& tolerances) : ZolDrwDimTableWndExt(tolerances) {}
  ZolDialog* CreateSpecificFrame(ZolDialog* parent) override { return new ZolDlgFrame(parent, "Holes"); }
  void GetSortCriteriaNames(ZolListValZolUnicodeString& names) override { names = {"X", "Y"}; }
  void ListAxisSystems()
  {
    _axisSystemCombo->SetLine("Reference");
    _axisSystemCombo->SetLine("Part");
  }
};

/** Tabulates points as holes: their places alone, sorted as the window says. */
class HoleTableCmd : public ZolQelDimTableCmdExt {
  ZOL_CLASS(HoleTableCmd);

public:
  // The list is handed to Remember, so that undo and redo can bring back the points of an earlier
  // step.
  HoleTableCmd() { Remember(_points); }
  ZolPathElementAgent* CreateDimElementAgent() override
  {
    return new ZolPathElementAgent("Holes", IDMPoint2D::ClassName(), PicksOne | TakesSeveral);
  }
  ZolCommand* GetTableFormatWnd(const ZolQozTolerances& tolerances) override
  {
    return new HoleWindow(tolerances);
  }
  unsigned char Action_DimElementSelection(ZolSO* picked) override
  {
    // A new selection replaces the former one instead of adding to it.
    _points.RemoveAll();
    for (const auto& path : picked->GetPaths()) _points.Append(path->GetLeafElement());
    ZolIView_var view;
    // The lists count from 1. The first point decides the view for the whole table, so at least
    // one must be picked.
    ZolIDrwEltInView_var(_points[1])->GetView(view);
    SetView(view);
    auto* const window = dynamic_cast<HoleWindow*>(GetClassicWindow());
    // The lines are added just while no name is shown; otherwise a second selection would list
    // both systems twice.
    if (window->GetAxisSystemName().IsEmpty()) window->ListAxisSystems();
    return 1;
  }
  unsigned char Action_CreateReferences(void*) override
  {
    ZolRawColldouble x, y;
    for (const ZolBaseUnknown_var& point : _points) {
      double place[2], u = 0, v = 0;
      IDMPoint2D_var(point)->GetCoordinates(place);
      // Turns the place in the view into one in the chosen axis system. With the origin at 10,30,
      // the point 30,40 becomes 20,10.
      Compute2DCoord(place[0], place[1], u, v);
      x.Append(SetValuesPrecision(u));
      y.Append(SetValuesPrecision(v));
    }
    // Both columns go along with the points when these are sorted, so x[i] and y[i] still belong
    // to the same point afterwards.
    ZolRawCollPV columns{&x, &y};
    ZolListValZolBaseUnknown_var sorted = _points;
    SortLists(sorted, GetClassicWindow()->GetListOfSortIndex(), columns);
    _columnTitles = ZolTake(new ZolIStringListImpl);
    _cellValues = ZolTake(new ZolIStringListImpl);
    _columnTitles->Append("X");
    _columnTitles->Append("Y");
    // The cells are filled row by row, X before Y, in the order of the column titles.
    for (int i = 1; i <= x.Size(); ++i) SetValueInTable(x[i]), SetValueInTable(y[i]);
    return 1;
  }
  ZolBaseUnknown_var Get3DReference() override { return nullptr; }

private:
  ZolListValZolBaseUnknown_var _points;
};

ZOL_REGISTER(HoleTableCmd, Implementation, ZolQelDimTableCmdExt, "ZolNull");
ZOL_FACTORY(HoleTableCmd);

}  // namespace

class ClassicDimensionTable : public DimensionTablesTest {
protected:
  // The points are selected before the command starts, so it finds them picked and goes straight
  // on to its window.
  void StartOn(std::initializer_list<ZolBaseUnknown_var> points)
  {
    Select(points);
    Start("HoleTableCmd");
  }
  /** The newest window of that name. */
  static ZolDlgDialog* GetDialog(const char* name = "ZolDrwDimTableWndExt")
  {
    // Later windows overwrite earlier ones, so the last of that name wins. The result is null if
    // there is none, or if that last one is no ZolDlgDialog.
    ZolDlgDialog* found = nullptr;
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (window->GetName() == name) found = dynamic_cast<ZolDlgDialog*>(window);
    return found;
  }
  static bool IsShown(const char* name = "ZolDrwDimTableWndExt")
  {
    return GetDialog(name) && GetDialog(name)->GetVisibility() == ZolDlgShow;
  }
  template <class Widget = ZolDialog>
  static Widget* Find(const char* name)
  {
    // Gives null both for a missing widget and for one of another type than asked for.
    return dynamic_cast<Widget*>(ZolDlgDriver::Find(GetDialog(), name));
  }
  static void Press(const char* name) { EXPECT_TRUE(ZolDlgDriver::Press(Find(name))) << name; }
  static void Spin(const char* name, double shown)
  {
    EXPECT_TRUE(ZolDlgDriver::SpinShown(Find<ZolDlgSpinner>(name), shown)) << name;
  }
  // Presses OK, places the table with a click and compares it. A single undo must then remove the
  // table together with its texts, which leaves the drawing empty for the next start.
  void Finish(const char* table)
  {
    EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
    ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
    EXPECT_EQ(ReadTables(), table);
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(ReadTables() + ReadTexts(), "");
  }

  // A and C share the X of 30, so sorting by X alone would leave their order open and a second
  // column has to decide.
  ZolBaseUnknown_var a = AddPoint({30, 40}, "A"), b = AddPoint({60, 20}, "B"), c = AddPoint({30, 5}, "C");
};

TEST_F(ClassicDimensionTable, PlacesTheReferenceAxisSystemAsThePanelDoes)
{
  const ZolBaseUnknown_var level = AddLine(view, {0, 60}, {20, 60}),
                           upright = AddLine(view, {80, 0}, {80, 20});
  // The point lies at 30,40. An origin at 60,20 gives -30|20, and the lines that cross at 80,60
  // give -50|-20. A turn by 90 degrees makes the old Y the new X, hence 40|-30. Two vertical flips
  // cancel each other, so just the horizontal one is left, and it changes the sign of Y.
  const std::tuple<const char*, std::function<void()>, const char*> cases[] = {
      {"typed", [] { Spin("xSpinner", 10), Spin("_ySpinner", 30); }, "X|Y/20|10 at 200,100"},
      {"on a point", [] { ZolViewerDriver::Click(ZolMathPoint2D(60, 20)); }, "X|Y/-30|20 at 200,100"},
      {"where two lines cross",
       [] {
         ZolViewerDriver::Click(ZolMathPoint2D(15, 60));
         ZolViewerDriver::Click(ZolMathPoint2D(80, 15));
       },
       "X|Y/-50|-20 at 200,100"},
      {"one line alone", [] { ZolViewerDriver::Click(ZolMathPoint2D(15, 60)); }, "X|Y/30|40 at 200,100"},
      {"turned", [] { Spin("_angleSpinner", 90); }, "X|Y/40|-30 at 200,100"},
      {"mirrored",
       [] { Press("_flipHorizontalPush"), Press("_flipVerticalPush"), Press("_flipVerticalPush"); },
       "X|Y/30|-40 at 200,100"},
  };
  for (const auto& [what, place, table] : cases) {
    SCOPED_TRACE(what);
    StartOn({a});
    place();
    Finish(table);
  }
}

TEST_F(ClassicDimensionTable, UndoTakesTheSpinnersAlong)
{
  StartOn({a});
  Spin("xSpinner", 10);
  Spin("_angleSpinner", 90);
  ZolViewerDriver::Click(ZolMathPoint2D(100, 50));
  const auto read = [] {
    char shown[40];
    // The spinners hold metres and radians; the factors turn them into the millimetres and degrees
    // that were entered.
    std::snprintf(shown, sizeof shown, "%g,%g/%g", Find<ZolDlgSpinner>("xSpinner")->GetValue() * 1e3,
                  Find<ZolDlgSpinner>("_ySpinner")->GetValue() * 1e3,
                  Find<ZolDlgSpinner>("_angleSpinner")->GetValue() * ZolRadianToDegree);
    return std::string(shown);
  };
  EXPECT_EQ(read(), "100,50/90");
  // The click set both coordinates in one step, so the first undo returns X to 10 and Y to 0
  // together.
  for (const char* before : {"10,0/90", "10,0/0", "0,0/0"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(read(), before);
  }
  // The fourth undo takes back the selection itself, and the window goes with it.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(IsShown());
  for (int i = 0; i < 4; ++i) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(read(), "100,50/90");
  // From the origin 100,50 the point lies at -70,-10; turned by 90 degrees this reads -10|70.
  Finish("X|Y/-10|70 at 200,100");
}

TEST_F(ClassicDimensionTable, AnAxisSystemOfThePartNeedsNoSymbol)
{
  AddLine(view, {0, 60}, {20, 60});
  StartOn({a});
  ZolViewerDriver::Click(ZolMathPoint2D(15, 60));
  EXPECT_EQ(GetState(), "WaitForSecondLineSelection");
  // Choosing a system from the list also ends the wait for a second line.
  EXPECT_TRUE(ZolDlgDriver::Choose(Find("_axisSystemCombo"), 1));
  EXPECT_EQ(GetState(), "WaitForPanelValidation");
  // A system of the part has a fixed place, so what would move, turn, flip or draw the reference
  // is closed to the user.
  for (const char* widget :
       {"xSpinner", "_ySpinner", "_angleSpinner", "_flipHorizontalPush", "_axisCreationCheck"})
    EXPECT_FALSE(Find(widget)->IsUsable()) << widget;
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(Find("xSpinner")->IsUsable());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
  EXPECT_EQ(ReadTexts(), "");
}

TEST_F(ClassicDimensionTable, SortsByTheChosenColumnsOnceEachAndSplits)
{
  StartOn({a, b, c});
  EXPECT_EQ(GetDialog()->GetTitle(), "Coordinate Table");
  EXPECT_EQ(Find("_sortCheck")->GetTitle(), "Sorted");
  EXPECT_FALSE(Find("_sortPush")->IsUsable());
  Press("_sortCheck");
  Press("_sortPush");
  ZolDlgDialog* const sort = GetDialog("ZolDrwTableSortWnd");
  std::vector<ZolDialog*> combos, descending;
  for (int i = 0; i < sort->GetChildCount(); ++i) {
    ZolDialog* const row = sort->GetChildFromChildNumber(i);
    if (row->GetName() != "sortFrame") continue;
    combos.push_back(row->GetChildFromName("sortCombo"));
    descending.push_back(row->GetChildFromName("radioDes"));
  }
  ASSERT_EQ(combos.size(), 3u);
  // A refused close leaves the window open with one message, and an accepted one hides it without
  // any. The messages are cleared so that the next call counts from zero.
  const auto close = [&](bool isRefused) {
    EXPECT_TRUE(ZolDlgDriver::PressClose(sort));
    EXPECT_EQ(IsShown("ZolDrwTableSortWnd"), isRefused);
    EXPECT_EQ(ZolDlgDriver::Messages().size(), isRefused ? 1u : 0u);
    ZolDlgDriver::ClearMessages();
  };
  EXPECT_TRUE(ZolDlgDriver::Choose(combos[1], 1));
  close(true);  // the first one is missing
  EXPECT_TRUE(ZolDlgDriver::Choose(combos[0], 1) && ZolDlgDriver::Press(descending[1]));
  close(true);  // the same column in both orders
  // Both criteria now run downwards: X puts 60 first, and Y puts 40 before 5 among the two points
  // at 30.
  EXPECT_TRUE(ZolDlgDriver::Choose(combos[1], 2) && ZolDlgDriver::Press(descending[0]));
  close(false);

  EXPECT_TRUE(ZolDlgDriver::Type(Find<ZolDlgEditor>("_tableTitleEditor"), "Holes"));
  Press("_splitCheck");
  Press("_splitPush");
  ZolDlgDialog* const split = GetDialog("ZolQelTableSplitForDimensionDlg");
  auto* const rows = dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(split, "pSpinnerMaxNbRows"));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(split, "pCheckButtonOptionsDuplicateTitle")));
  EXPECT_TRUE(ZolDlgDriver::Spin(rows, 1));
  EXPECT_EQ(rows->GetValue(), 3);  // the title, the titles of the columns, and one more
  // Four rows hold the title, the column titles and two points, so the third point goes into a
  // second piece, which repeats both titles and stands 28 lower.
  EXPECT_TRUE(ZolDlgDriver::Spin(rows, 4));
  EXPECT_TRUE(ZolDlgDriver::PressOK(split));
  Finish("Holes|Holes/X|Y/60|20/30|40 at 200,100  Holes|Holes/X|Y/30|5 at 200,72");

  // Title and format are remembered, and so are the options of the split; the order is chosen each time.
  StartOn({a, b, c});
  Finish("Holes|Holes/X|Y/30|40/60|20 at 200,100  Holes|Holes/X|Y/30|5 at 200,72");
  StartOn({a, b, c});
  // Turned over, the table has three rows, the title, X and Y, which fit into the four allowed, so
  // it stays in one piece. The choice holds although the window is never confirmed.
  Press("_InvertCheckButton");
  StartOn({a, b, c});  // while the window is open
  Finish("Holes|Holes|Holes|Holes/X|30|60|30/Y|40|20|5 at 200,100");
}

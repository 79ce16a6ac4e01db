/*
 * Plays random user sessions against the drawing editor and checks that the model, its picture and
 * the undo history survive them. The test parameter seeds one generator from which the random
 * choices are drawn, so a failing session can be repeated by its seed. The constructor fills
 * several views, the test then calls Act up to 60 times and EndEverything brings the editor to
 * rest. Pictures taken by Look are compared after everything is undone and again after it is
 * redone. The actions log themselves through Note, and the log is printed only on failure.
 */
#include <random>
#include <sstream>

#include "AnnotationMovesTest.h"
#include "IDMLine2D.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGetEnv.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIDrwTable.h"
#include "ZolISO.h"
#include "ZolISketch.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSketchGeometry.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** Does anything, anywhere, in views that are scaled and turned. `acts` tells what it was. */
class RandomUserTest : public AnnotationMovesTest, public testing::WithParamInterface<unsigned> {
protected:
  RandomUserTest() : _random(GetParam())
  {
    // Odd seeds take this path, so Type and PressWidget meet both ways of editing over the whole
    // range of seeds.
    if (GetParam() % 2) ZolOverrideEnv("Zol_VTP_LA", "");  // texts are edited in a panel of the window
    Fill(view);
    Fill(ZolDrawingDriver::AddView(sheet, 1, {-60, 30}, 0, 0.2));
    Fill(ZolDrawingDriver::AddView(sheet, 1, {50, 40}, ZolPI / 6, 2));
    if (GetParam() % 3 == 0) {  // he works in a detail, which the view shows too
      // Fill overwrites view, so the view on the sheet is kept here first. After the next line
      // view is the one in the detail, and AddDitto needs both.
      const ZolIView_var shown = view;
      Fill(ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail"));
      const double place[] = {1, 0, 0, 1, -20, 20};
      ZolDrawingDriver::AddDitto(shown, view, place);
    }
  }

  void Act()
  {
    // Repeated entries are weights: of the 20 slots Click has three, so it comes up in 15% of the
    // acts, and Undo has one, which makes 5%.
    static constexpr void (RandomUserTest::*all[])() = {
        &RandomUserTest::Click,         &RandomUserTest::Click,         &RandomUserTest::Click,
        &RandomUserTest::DragSomething, &RandomUserTest::DragSomething, &RandomUserTest::DoubleClick,
        &RandomUserTest::UseMenu,       &RandomUserTest::UseMenu,       &RandomUserTest::Type,
        &RandomUserTest::Type,          &RandomUserTest::PressWidget,   &RandomUserTest::StartCommand,
        &RandomUserTest::StartCommand,  &RandomUserTest::Undo,          &RandomUserTest::Redo,
        &RandomUserTest::Escape,        &RandomUserTest::DragHandle,    &RandomUserTest::Wait,
        &RandomUserTest::UseWindows,    &RandomUserTest::ChangeGeometry};
    (this->*all[Below(std::size(all))])();
    // The start of a leader has no place when the user slides it along its own direction, and says so.
    const std::vector<ZolFailedCheck> checks = ZolCheckLog::All();
    // One Expect is made for each failed check from that file. Checks from other files are not
    // excused, so they still stop the test's loop through ZolCheckLog::Count.
    for (const ZolFailedCheck& check : checks)
      if (check.file.ends_with("ZolQelAnnotPositionMng_Leader.cpp")) ZolCheckLog::Expect("BOOL IS FALSE");
  }
  void EndEverything()
  {
    // The limit keeps a command that will not end from hanging the test, which afterwards asserts
    // that none is active.
    for (int i = 0; i < 9 && ZolEngine::GetActiveCommand(); ++i) ZolEngine::Escape();
    ZolViewerDriver::SetModifiers(0);
    GoTo(1);
    // This lies far outside the range of Somewhere's free places, which reach only from -100 to 99
    // and from -75 to 74. The test expects no handles and an empty ISO after it.
    ZolViewerDriver::Click(ZolMathPoint2D(-300, -300));
  }

  /** What is drawn of the model, in any order. */
  static std::multiset<std::string> Look()
  {
    // A multiset ignores the order of the records but still counts equal ones, so something drawn
    // twice differs from something drawn once.
    std::multiset<std::string> look;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (record.overlay || record.handle != "" || !record.object) continue;
      EXPECT_FALSE(record.object->IsNull()) << "a deleted " << record.object->IsA() << " is shown";
      std::ostringstream out;
      out << record.object->IsA() << ' ' << record.text.ToUtf8() << ' ' << record.rgba << record.pickable;
      // Coordinates are compared in thousandths, so tiny rounding differences from undo or
      // redrawing seldom matter: 12.34567 is written as 12346.
      for (const auto& contour : record.contours)
        for (const ZolMathPoint2D& point : contour)
          out << ' ' << std::lround(point.GetX() * 1000) << ',' << std::lround(point.GetY() * 1000);
      look.insert(out.str());
    }
    return look;
  }

  /** Drawn anew, everything looks the same. */
  static void ExpectCurrentPicture()
  {
    // The first picture is taken before the redraw. If an action changed the model without
    // updating what is shown, the two pictures differ.
    const auto shown = Look();
    {
      // The inner block ends the turn before Look is called again.
      const ZolEngine::Turn turn;
      const ZolPathElement root = ZolFrmEditor::GetCurrentEditor()->GetRootPath();
      DrawAnew(*ZolSysDynamicCast<ZolFeatureObject>(root.GetLeafElement()));
    }
    EXPECT_EQ(shown, Look());
  }

  std::string acts;

private:
  static void DrawAnew(ZolFeatureObject& feature)
  {
    // Children are numbered from 1 and are handled before their parent. The root has no parent and
    // gets no event itself.
    for (int i = 1; i <= feature.GetChildCount(); ++i) DrawAnew(*feature.GetChild(i));
    if (feature.GetParent()) ZolDfsVisuEventsToolbox::DispatchModify(&feature);
  }

  void Fill(const ZolIView_var& filled)
  {
    // The member follows the latest filled view, also when UseWindows opens a second drawing.
    view = filled;
    AddLine(view, {-10, 15}, {20, 15});
    AddLeader(AddText(0, 0, "Alpha"), {-15, -8}, 8);
    AddLeader(AddText(10, 10, "Bolt M6\nbolt M8"), {5, 15}, 0);
    ZolIDrwTable_var table;
    ZolIAnnBaseFactory_var(view)->CreateTable({0, -12}, 2, 2, 8, 15, table);
  }

  // Gives 0 to count - 1, so count must not be zero. Lists numbered from 1 need 1 added, and a
  // test such as !Below(6) is true about once in six.
  int Below(std::size_t count) { return static_cast<int>(_random() % count); }
  void Note(const std::string& act) { acts += act + "\n"; }

  /** Mostly on something that is drawn, or on a handle. */
  ZolMathPoint2D Somewhere(const char* why)
  {
    ZolMathPoint2D place(Below(200) - 100, Below(150) - 75);
    const auto handles = ZolViewerDriver::Handles();
    const auto records = ZolViewerDriver::Records();
    const ZolDrawRecord& record = records[Below(records.size())];
    // Kinds 0 to 2 pick a handle, if there is one. Otherwise they join kinds 3 to 8 in picking a
    // drawn record. Kind 9, or a record that is an overlay or has no points, leaves the free place
    // chosen above.
    if (const int kind = Below(10); kind < 3 && !handles.empty()) {
      place = handles[Below(handles.size())].axis.GetOrigin();
    } else if (kind < 9 && !record.overlay && !record.contours.empty() && !record.GetPoints().empty()) {
      const auto& points = record.GetPoints();
      const ZolMathPoint2D from = points[Below(points.size())];
      // Halfway between two points of the record: (0, 0) and (10, 4) give (5, 2). When the same
      // point is drawn twice, the place is that point itself.
      place = from + (points[Below(points.size())] - from) * 0.5;
    }
    Note(why + testing::PrintToString(place));
    return place;
  }

  void Click()
  {
    if (!Below(6)) ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    ZolViewerDriver::Click(Somewhere("click "));
    // Without this the Control key would stay down for the actions that follow.
    ZolViewerDriver::SetModifiers(0);
  }
  void DoubleClick() { ZolViewerDriver::DoubleClick(Somewhere("double-click ")); }
  void DragSomething()
  {
    const ZolMathPoint2D from = Somewhere("drag from "), to = Somewhere("to ");
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    for (const double part : {0.3, 0.6, 1.0}) ZolViewerDriver::MoveTo(from + (to - from) * part);
    // About one drag in nine is undone while the button is still down; the release follows in
    // either case.
    if (!Below(9)) Undo();
    ZolViewerDriver::Release();
  }
  void DragHandle()
  {
    const auto handles = ZolViewerDriver::Handles();
    if (handles.empty()) return;
    const ZolString name = handles[Below(handles.size())].name;
    Note(std::string("drag handle ") + name.Text());
    // The handle is moved by -20 to 19 in each direction, and may also stay where it is.
    ZolViewerDriver::DragHandle(name, ZolMathVector2D(Below(40) - 20, Below(40) - 20));
  }
  void Wait() { Note("wait"), ZolViewerDriver::Advance(Below(4)); }

  static const ZolList<ZolFrmWindow*>& GetWindows()
  {
    return ZolFrmLayout::GetCurrentLayout()->GetWindowList();
  }
  static void GoTo(int window)
  {
    const ZolEngine::Turn turn;
    ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(GetWindows()[window]);
  }
  /** A second drawing is opened, left, found again and closed. */
  void UseWindows()
  {
    // With one window a second drawing is opened. Otherwise two times in three some window is made
    // current, and one time in three the last one is closed. Windows are numbered from 1, so the
    // first is never the one closed here, and EndEverything can return to it.
    const int count = GetWindows().Size();
    Note("use windows " + std::to_string(count));
    if (count == 1) {
      const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing(Below(2));
      Fill(ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0}));
    } else if (Below(3)) {
      GoTo(1 + Below(count));
    } else {
      const ZolEngine::Turn turn;
      GetWindows()[count]->RequestDelayedDestruction();
    }
  }
  /** What annotations hang on moves or goes. */
  void ChangeGeometry()
  {
    const ZolEngine::Turn turn;
    ZolBaseUnknown* active = nullptr;
    ZolQeuEditorToolbox::GetActiveWorkingView(ZolFrmEditor::GetCurrentEditor(), ZolISketch::ClassId(),
                                              reinterpret_cast<void**>(&active));
    ZolListValZolBaseUnknown_var lines;
    // Without an active sketch the list stays empty, and the method returns before it creates an
    // undo step or draws a line from it.
    if (const ZolISketch_var sketch = ZolTake(active)) sketch->ListGeometry(IDMLine2D::ClassId(), lines);
    if (!lines.Size()) return;
    auto* const line = ZolSysDynamicCast<ZolSketchCurve>(lines[1 + Below(lines.Size())]);
    ZolUndoCommand::Create("Geometry");
    if (Below(3)) {
      Note("move a line");
      // The x of the direction is 1 to 20, so the line never gets a zero direction, even when y,
      // which is -10 to 9, comes out as 0.
      const double from[] = {Below(30) - 15.0, Below(30) - 15.0},
                   along[] = {Below(20) + 1.0, Below(20) - 10.0};
      line->SetLineData(from, along);
      line->UpdateState();
    } else {
      Note("delete a line");
      line->Delete();
    }
  }
  void UseMenu()
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(Somewhere("menu at "));
    if (!menu || !menu->GetChildCount()) return;
    // Menu children are numbered from 0, unlike the features, windows and lines above.
    ZolDialog* const item = menu->GetChildFromChildNumber(Below(menu->GetChildCount()));
    Note(item->GetName().Text());
    ZolDlgDriver::Press(item);
  }
  void Type()
  {
    ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("TextEditPanel");
    if (ZolVidWidget* const editor = ZolVidDriver::Find(panel, "Editor")) {
      Note("type in the panel");
      const ZolVidKey keys[] = {ZolVidKeyLeft, ZolVidKeyRight, ZolVidKeyBackspace, ZolVidKeyDelete};
      // Presses none to three keys: when Below gives 3, the body runs with i at 2, 1 and 0. About
      // half of them are pressed with Shift.
      for (int i = Below(4); i--;) ZolVidDriver::Key(editor, keys[Below(4)], Below(2) ? ZolVidShift : 0);
      ZolVidDriver::Type(editor, "bolt");
      if (!Below(4)) ZolVidDriver::Click(ZolVidDriver::Find(panel, Below(2) ? "OKButton" : "CancelButton"));
      return;
    }
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const field = dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(window, "EnterField"))) {
        Note("type");
        // One time in four the field is given an empty text instead of a word.
        ZolDlgDriver::Type(field, Below(4) ? "bolt" : "");
        return;
      }
  }
  void PressWidget()
  {
    // The body returns, so only the first visible window is used, and the dialogs below are tried
    // only when there is none.
    for (ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows()) {
      Note("replace all");
      ZolVidDriver::Type(ZolVidDriver::Find(window, "FindWhat"), "bolt");
      ZolVidDriver::Type(ZolVidDriver::Find(window, "ReplaceWith"), "nut");
      ZolVidDriver::Click(ZolVidDriver::Find(window, "ReplaceAllButton"));
      return;
    }
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDlgDialog*>(window)) {
        Note("OK or Cancel");
        Below(2) ? ZolDlgDriver::PressOK(dialog) : ZolDlgDriver::PressCancel(dialog);
        return;
      }
  }
  void StartCommand()
  {
    static constexpr const char* names[] = {
        "Zol2DBaseTextCmd",     "Zol2DBaseTextCmd",     "ZolQel2DAddLeaderCmd", "ZolDrwAssocCreateCmd",
        "ZolDrwReplaceTextCmd", "ZolDrwAssocDeleteCmd", "ZolDrwTextQryLinkCmd"};
    // The index also selects the argument, so the order of names matters. Entries 0 and 1 start
    // the same command with a pointer to 0 or 1, entries 3 and 5 get a string, and the others get
    // null. The log adds the index to tell the first two apart.
    const int i = Below(std::size(names));
    Note(names[i] + std::to_string(i));
    ZolString variant;
    ZolEngine::Start(names[i], i < 2              ? const_cast<int*>(&i)
                               : i == 3 || i == 5 ? static_cast<void*>(&variant)
                                                  : nullptr);
  }
  void Undo() { Note("undo"), ZolEngine::Undo(); }
  void Redo() { Note("redo"), ZolEngine::Redo(); }
  void Escape() { Note("escape"), ZolEngine::Escape(); }

  // Shared by all actions, so adding or removing a single draw changes the rest of the session for
  // every seed.
  std::mt19937 _random;
};

TEST_P(RandomUserTest, LeavesNothingBehindAndCanUndoAndRedoEverything)
{
  const auto start = Look();
  // Stops at the first failure or unexpected failed check, so the end of the log points to the act
  // that caused it. The picture is checked after every tenth act, six times in a full run.
  for (int i = 0; i < 60 && !HasFailure() && !ZolCheckLog::Count(); ++i) {
    Act();
    if (i % 10 == 9) ExpectCurrentPicture();
  }
  EndEverything();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());

  const auto end = Look();
  // Counts the undo steps so that exactly as many redos are demanded below. The start picture
  // already shows the filled views, so undoing must end there and not go on to empty them.
  int steps = 0;
  while (ZolEngine::Undo()) ++steps;
  EXPECT_EQ(start, Look());
  while (steps--) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(end, Look());
  EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
  // Comes last so that a failure in any of the checks above also prints the acts.
  if (HasFailure()) ADD_FAILURE() << acts;
}

// The end of the range is excluded, so the seeds are 1 to 8. Seeds 3 and 6 work in a detail, and
// of these only 3 also uses the panel.
INSTANTIATE_TEST_SUITE_P(Seeds, RandomUserTest, testing::Range(1u, 9u));

/*
 * Plays random input against the drawing editor and checks that undo and redo survive it. The test
 * parameter seeds _random, Act draws an entry of _acts, and the entry draws its points, handles or
 * menu items from the same generator. _story notes the acts for a failing test, and GetPicture
 * turns the drawn records into text that can be compared before and after. Window 1 holds the
 * drawing under test, and the comparison goes back to it at the end.
 */
#include <cmath>
#include <random>
#include <sstream>

#include "DrawingTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIDrwText.h"
#include "ZolViewerDriver.h"

/**
 * A user who does anything at any time. Whatever it is, no check fails, every command can be left, and in the end undo
 * leads back to the first picture and redo to the last.
 */
class AnyUserTest : public DrawingTest, public testing::WithParamInterface<int> {
protected:
  AnyUserTest() { Fill(view); }

  // An entry that stands in _acts three times among 30, as "click" does, is drawn about once in
  // ten acts. The name goes into the story first and the act adds its details, so a line reads
  // like "click (125, 50)".
  void Act()
  {
    const auto& [name, act] = _acts[Below(_acts.size())];
    _story << name;
    act();
    _story << '\n';
  }
  std::string GetStory() const { return _story.str(); }

  /** What is seen of the model. */
  static std::string GetPicture()
  {
    std::ostringstream picture;
    const auto add = [&picture](const ZolMathPoint2D& point) {
      // Rounding to a ten-thousandth keeps the noise of floating-point sums out of the comparison:
      // 12.34567 is written as 123457.
      picture << ' ' << std::lround(point.GetX() * 1e4) << ',' << std::lround(point.GetY() * 1e4);
    };
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      // Overlays, handles and records without an object are left out, as a mere selection would
      // otherwise change the picture.
      if (record.overlay || !record.object || !record.handle.IsEmpty()) continue;
      picture << record.object << ' ' << record.object->IsA() << ' ' << record.text.ToUtf8();
      add(record.position);
      for (const auto& contour : record.contours)
        for (const ZolMathPoint2D& point : contour) add(point);
      picture << '\n';
    }
    return picture.str();
  }
  static const ZolList<ZolFrmWindow*>& GetWindows()
  {
    return ZolFrmLayout::GetCurrentLayout()->GetWindowList();
  }
  static void GoTo(int window)
  {
    const ZolEngine::Turn turn;
    // Windows are counted from 1 here.
    ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(GetWindows()[window]);
  }

private:
  static void Fill(const ZolIView_var& view)
  {
    const ZolIAnnBaseFactory_var factory = view;
    factory->CreateText(20, 30, "Alpha");
    factory->CreateText(40, 50, "Beta");
  }

  // The count must not be 0, since the remainder would be undefined; callers whose list may be
  // empty test it first. A plain remainder turns a draw into the same number with every standard
  // library, which std::uniform_int_distribution does not promise.
  int Below(std::size_t count) { return static_cast<int>(_random() % count); }
  template <class T>
  T OneOf(std::initializer_list<T> choices)
  {
    return choices.begin()[Below(choices.size())];
  }
  /** On an element, near one, or in free space. */
  ZolMathPoint2D SomePoint()
  {
    // These are sheet coordinates. The view's origin at (100, 50) puts Alpha, made at (20, 30), at
    // (120, 80), so (122, 79) hits it just inside its top left corner.
    const auto [x, y] = OneOf<std::pair<int, int>>({{101, 49},
                                                    {125, 50},
                                                    {150, 50},
                                                    {122, 79},
                                                    {140, 100},
                                                    {325, 50},
                                                    {60, 20},
                                                    {180, 60},
                                                    {200, 120},
                                                    {100, 50}});
    // Two times in three the point is taken exactly. Otherwise each coordinate is shifted by -20
    // to 20, since Below(41) gives 0 to 40.
    const int distance = OneOf({0, 0, 20});
    const ZolMathPoint2D point(x + Below(2 * distance + 1) - distance,
                               y + Below(2 * distance + 1) - distance);
    _story << " (" << point.GetX() << ", " << point.GetY() << ")";
    return point;
  }
  template <class Dialog>
  static Dialog* FindUsable(const char* name = nullptr)
  {
    // With a name the search goes into each window, without one the window itself is tested.
    // Anything of another type fails the cast and is passed over, and null comes back when nothing
    // is usable.
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const found = dynamic_cast<Dialog*>(name ? ZolDlgDriver::Find(window, name) : window))
        if (found->IsUsable()) return found;
    return nullptr;
  }

  void DragHandle()
  {
    const std::vector<ZolHandleState> handles = ZolViewerDriver::Handles();
    if (handles.empty()) return;
    const ZolString name = handles[Below(handles.size())].name;
    _story << ' ' << name.Text();
    ZolViewerDriver::DragHandle(name, ZolMathVector2D(Below(40) - 20, Below(40) - 20));
  }
  void ChooseInMenu()
  {
    std::vector<ZolDialog*> items;
    const std::function<void(ZolDialog*)> collect = [&](ZolDialog* menu) {
      // Submenus are followed down to their leaves, and only usable leaves are collected; an entry
      // with children is not pressed itself.
      for (int i = 0; i < menu->GetChildCount(); ++i) collect(menu->GetChildFromChildNumber(i));
      if (!menu->GetChildCount() && menu->IsUsable()) items.push_back(menu);
    };
    if (ZolDialog* const menu = ZolViewerDriver::RightClick(SomePoint())) collect(menu);
    if (!items.empty()) {
      ZolDialog* const item = items[Below(items.size())];
      _story << ' ' << item->GetName().Text();
      ZolDlgDriver::Press(item);
    }
    // This runs even when nothing was chosen, so that no open menu is left for the next act.
    ZolViewerDriver::CloseMenu();
  }
  void Start(const char* command, std::initializer_list<const char*> variants)
  {
    ZolString variant = OneOf(variants);
    _story << ' ' << variant.Text();
    // The command gets the address of a local variable, so it has to read the value before Start
    // returns.
    ZolEngine::Start(command, &variant);
  }
  void StartText()
  {
    int context = OneOf({0, 1, 1, 5});
    _story << ' ' << context;
    ZolEngine::Start("Zol2DBaseTextCmd", &context);
  }
  void OpenOrCloseDrawing()
  {
    if (GetWindows().Size() > 1) {
      const ZolEngine::Turn turn;
      // Window 1 is spared, because the test ends by comparing its drawing.
      GetWindows()[2]->RequestDelayedDestruction();
    } else {
      Fill(ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {100, 50}));
    }
  }

  std::mt19937 _random{static_cast<unsigned>(GetParam())};
  std::ostringstream _story;
  // What is done more often stands here more than once.
  const std::vector<std::pair<const char*, std::function<void()>>> _acts{
      {"click", [&] { ZolViewerDriver::Click(SomePoint()); }},
      {"click", [&] { ZolViewerDriver::Click(SomePoint()); }},
      {"click", [&] { ZolViewerDriver::Click(SomePoint()); }},
      {"double-click", [&] { ZolViewerDriver::DoubleClick(SomePoint()); }},
      {"move", [&] { ZolViewerDriver::MoveTo(SomePoint()); }},
      {"drag", [&] { ZolViewerDriver::Drag(SomePoint(), SomePoint()); }},
      {"drag", [&] { ZolViewerDriver::Drag(SomePoint(), SomePoint()); }},
      {"drag handle", [&] { DragHandle(); }},
      {"drag handle", [&] { DragHandle(); }},
      {"choose in menu", [&] { ChooseInMenu(); }},
      {"hold keys",
       [&] {
         // The keys stay down for the acts that follow, until this act draws 0 or the test
         // releases them.
         ZolViewerDriver::SetModifiers(OneOf({0, 0, 1, 4, 8}));
       }},
      {"press key",
       [&] {
         ZolViewerDriver::Key(OneOf({0x20000, 0xD00000, 0xB00000}));
       }},
      {"wait", [&] { ZolViewerDriver::Advance(Below(4)); }},
      {"type", [&] { ZolDlgDriver::Type(FindUsable<ZolDlgEditor>("EnterField"), "ab"); }},
      {"type", [&] { ZolDlgDriver::Type(FindUsable<ZolDlgEditor>("EnterField"), "c"); }},
      {"OK", [&] { ZolDlgDriver::PressOK(FindUsable<ZolDlgDialog>()); }},
      {"Cancel", [&] { ZolDlgDriver::PressCancel(FindUsable<ZolDlgDialog>()); }},
      {"undo", [&] { ZolEngine::Undo(); }},
      {"undo", [&] { ZolEngine::Undo(); }},
      {"redo", [&] { ZolEngine::Redo(); }},
      {"escape", [&] { ZolEngine::Escape(); }},
      {"text", [&] { StartText(); }},
      {"text", [&] { StartText(); }},
      {"leader", [&] { ZolEngine::Start("ZolQel2DAddLeaderCmd"); }},
      {"tie",
       [&] {
         Start("ZolDrwAssocCreateCmd", {"CreatePos", "CreateOri"});
       }},
      {"untie",
       [&] {
         Start("ZolDrwAssocDeleteCmd", {"DeletePos", "DeleteOri"});
       }},
      {"list links", [&] { ZolEngine::Start("ZolDrwTextQryLinkCmd"); }},
      {"isolate links", [&] { ZolEngine::Start("ZolDrwTextIsolAttrLinkCmd"); }},
      {"open or close", [&] { OpenOrCloseDrawing(); }},
      {"change window", [&] { GoTo(1 + Below(GetWindows().Size())); }},
  };
};

TEST_P(AnyUserTest, CanTakeBackAllThatHeDid)
{
  const std::string before = GetPicture();
  // The loop ends at the first logged check, so the last line of the story names the act during
  // which it came.
  for (int i = 0; i < 40 && !ZolCheckLog::Count(); ++i) Act();
  ZolViewerDriver::SetModifiers(0);
  for (int i = 0; i < 10; ++i) ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The acts may have left another drawing in front, and the pictures have to show the same one.
  GoTo(1);
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  ZolEngine::RunPending();

  const std::string after = GetPicture();
  int steps = 0;
  while (ZolEngine::Undo()) ++steps;
  EXPECT_EQ(before, GetPicture());
  // Just as many steps are redone as were undone. If the acts made five steps and undid two, the
  // picture in after shows three, and a fourth redo would go past it.
  for (int i = 0; i < steps; ++i) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(after, GetPicture());
  if (HasFailure() || ZolCheckLog::Count()) ADD_FAILURE() << GetStory();
}
// The range ends before 40, so the seeds are 0 to 39, and a failing user can be run again alone by
// his number.
INSTANTIATE_TEST_SUITE_P(Users, AnyUserTest, testing::Range(0, 40));

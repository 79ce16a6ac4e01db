/*
 * Checks how dimensions are put into systems, moved between them and released, and what undo, redo
 * and deletion do to them. Manage() starts one command in three modes, which works on the
 * selection or asks for clicks when something is missing. In the layout strings a system is a
 * number for its type followed by its members in brackets, while free dimensions stand alone.
 * Several tests watch the command's state and the system mode together, since undo must restore
 * both.
 */
#include "DimensionEditionTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolIDrwDimSystem.h"
#include "ZolISpecObject.h"
#include "ZolViewerDriver.h"

/** Which dimensions belong to a system. */
class MembershipTest : public DimensionEditionTest {
protected:
  // The underlying type has the size of a pointer, as the mode travels as the command's untyped
  // argument. The numbers are therefore part of the command's interface.
  enum Mode : std::intptr_t { Group = 1, Regroup, Ungroup };
  static void Manage(Mode mode)
  {
    ZolEngine::Start("ZolQelManageDimInSystemCmd", reinterpret_cast<void*>(std::intptr_t(mode)));
  }
};

TEST_F(MembershipTest, DimensionsAreGroupedRegroupedAndUngrouped)
{
  const auto first = Add(0, 40, 20), second = Add(40, 70, 26), third = Add(70, 90, 33);
  const std::string free = GetLayout();
  Select({first, second});
  Manage(Group);
  EXPECT_EQ("", GetState());
  // The member at 26 is brought to the 20 of the first one. The free dimension keeps its 33.
  EXPECT_EQ("70-90 at 33, 1[0-40 at 20, 40-70 at 20]", GetLayout());

  Select({});
  Manage(Regroup);
  EXPECT_EQ(1, GetSystemMode());
  Click({75, 33});
  // After the dimension the command waits for a system and switches the system mode to 0. Undo
  // takes back the pick and the switch together.
  EXPECT_EQ("SystemSelState", GetState());
  EXPECT_EQ(0, GetSystemMode());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("InitialState", GetState());
  EXPECT_EQ(1, GetSystemMode());
  Click({75, 33});
  Click({10, 20});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("1[0-40 at 20, 40-70 at 20, 70-90 at 20]", GetLayout());
  EXPECT_EQ(1, GetSystemMode());

  Manage(Ungroup);
  Click({100, 100});
  Click({10, 20});
  // Ungrouping leaves the dimensions where the system put them and does not return them to 26 and
  // 33.
  EXPECT_EQ("0-40 at 20, 40-70 at 20, 70-90 at 20", GetLayout());
  // The newest step comes first, one for each of the three commands.
  EXPECT_EQ("[Ungroup Dimensions][Add Dimensions to System][Group Dimensions]", GetUndoTitles());
  for (int i = 0; i < 3; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(free, GetLayout());
  while (ZolEngine::Redo()) {
  }
  EXPECT_EQ("0-40 at 20, 40-70 at 20, 70-90 at 20", GetLayout());
}

TEST_F(MembershipTest, TheTypeOfASystemFollowsFromItsDimensions)
{
  struct {
    std::vector<std::pair<double, double>> measured;
    const char* layout;
  } const cases[] = {
      {{{30, 50}, {0, 30}}, "1[0-30 at 10, 30-50 at 10]"},
      {{{0, 50}, {0, 30}}, "2[0-30 at 10, 0-50 at 20]"},
      {{{0, 50}, {10, 30}}, "4[10-30 at 10, 0-50 at 20]"},
  };
  for (const auto& [measured, layout] : cases) {
    std::vector<ZolBaseUnknown_var> dimensions;
    for (const auto& [from, to] : measured) dimensions.push_back(Add(from, to, 10));
    Select(dimensions);
    Manage(Group);
    EXPECT_EQ(layout, GetLayout());
    EXPECT_TRUE(ZolEngine::Undo());
    for (const ZolBaseUnknown_var& dimension : dimensions) Delete(dimension);
  }
}

TEST_F(MembershipTest, AnglesFormAChainAllAroundTheirCentre)
{
  // Takes the direction in eighths of a turn, so the angles built from it are 45 degrees each.
  const auto at = [](double eighth, double radius) {
    return Point(radius * std::cos(eighth * ZolPI / 4), radius * std::sin(eighth * ZolPI / 4));
  };
  // Eight angles close the circle: the last one then touches the first as well as the seventh, and
  // the system must still be recognised as a chain.
  for (const int count : {3, 6, 8}) {
    std::vector<ZolBaseUnknown_var> angles;
    for (int i = 0; i < count; ++i)
      angles.push_back(Add(ZolDrwDimAngle, {{0, 0}, at(i, 20), at(i + 1, 20)}, at(i, 50)));
    const ZolBaseUnknown_var last = angles.back();
    angles.pop_back();
    Select(angles);
    Manage(Group);
    Select({last});
    Manage(Regroup);
    Click(at(0.2, 50));
    EXPECT_EQ("1[", GetLayout().substr(0, 2)) << count;
    ZolEngine::Escape();
    Delete(last);
    for (const ZolBaseUnknown_var& angle : angles) Delete(angle);
  }
}

TEST_F(MembershipTest, ASystemLosesItsDimensionsToAnother)
{
  const auto first = Add(0, 10, 10), second = Add(10, 30, 10), third = Add(30, 60, 10), far = Add(80, 90, 10);
  for (const auto& pair : {std::pair(first, second), std::pair(third, far)}) {
    Select({pair.first, pair.second});
    Manage(Group);
  }
  // 30-60 and 80-90 form no chain, but a nest.
  EXPECT_EQ("1[0-10 at 10, 10-30 at 10], 4[80-90 at 10, 30-60 at 20]", GetLayout());
  // A click now takes the single dimension and not the system it belongs to.
  SetSystemMode(0);
  Select({});
  Manage(Regroup);
  Click({25, 10});  // one of the chain that is its target, then one that continues it
  Click({50, 100});
  EXPECT_EQ("SystemSelState", GetState());
  Click({2, 10});  // its own system
  EXPECT_EQ("SystemSelState", GetState());
  Click({40, 20});
  // The moved dimension becomes the outermost at 30, although its length of 20 is less than the 30
  // of the one below. The chain it left remains as a system of one.
  EXPECT_EQ("1[0-10 at 10], 4[80-90 at 10, 30-60 at 20, 10-30 at 30]", GetLayout());

  Select({first});
  Manage(Ungroup);
  // Releasing the last member removes the system, and the dimension is listed as free.
  EXPECT_EQ("4[80-90 at 10, 30-60 at 20, 10-30 at 30], 0-10 at 10", GetLayout());
}

TEST_F(MembershipTest, WhatCannotFormASystemLeavesTheDrawingAsItWas)
{
  const auto flat = Add(0, 40, 20);
  const auto upright = Add(ZolDrwDimDistance, {{0, 0}, {0, 30}}, {-10, 0});
  const auto angle = Add(ZolDrwDimAngle, {{0, 0}, {10, 0}, {0, 10}}, {20, 20});
  const char* const reason = "First select the dimensions and systems that are to form one system.";
  // Distances in two directions can be told apart from a selection that is no basis for a system
  // at all. A distance with an angle gets the same message as a single dimension or none.
  const std::pair<std::vector<ZolBaseUnknown_var>, const char*> cases[] = {
      {{flat, upright}, "These dimensions do not form a system."},
      {{flat, angle}, reason},
      {{flat}, reason},
      {{}, reason}};
  for (const auto& [selected, message] : cases) {
    Select(selected);
    ZolDlgDriver::ClearMessages();
    Manage(Group);
    EXPECT_EQ("", GetState());
    ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
    EXPECT_EQ(message, ZolDlgDriver::Messages()[0].text);
    EXPECT_EQ("", GetUndoTitles());
  }
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  // These two ranges meet at 40 and would form a chain, so the lock is the only obstacle left.
  Select({flat, Add(40, 50, 30)});
  ZolDlgDriver::ClearMessages();
  Manage(Group);
  EXPECT_EQ("", GetState());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("LockPanel", ZolDlgDriver::Messages()[0].name);
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(MembershipTest, DimensionsThatAreDeletedMeanwhileAreForgotten)
{
  const auto first = Add(0, 40, 20), second = Add(40, 70, 20), third = Add(70, 90, 33),
             last = Add(90, 95, 33);
  Select({first, second});
  Manage(Group);
  Select({third, last});
  Manage(Regroup);
  EXPECT_EQ("SystemSelState", GetState());
  Delete(last);
  Click({10, 20});
  // The command goes on with the selected dimension that still exists.
  EXPECT_EQ("1[0-40 at 20, 40-70 at 20, 70-90 at 20]", GetLayout());

  Select({});
  Manage(Regroup);
  Click({10, 20});
  // In system mode the click takes the whole system, so the command now waits for the dimensions
  // to add.
  EXPECT_EQ("DimSelState", GetState());
  Delete(ZolTake(ZolISpecObject_var(first)->GetFather()));
  // With the chosen system gone the command returns to its start, including the system mode,
  // instead of keeping a target that no longer exists.
  EXPECT_EQ("InitialState", GetState());
  EXPECT_EQ(1, GetSystemMode());
}

TEST_F(MembershipTest, UndoAndRedoShowWhatIsInTheDrawing)
{
  const auto first = Add(0, 40, 20), second = Add(40, 70, 36);
  // Counts by the objects behind the handles, which the test keeps even while the dimensions are
  // deleted.
  const auto countDrawn = [&] {
    return ZolViewerDriver::RecordsOf(first->GetImpl()).size() +
           ZolViewerDriver::RecordsOf(second->GetImpl()).size();
  };
  const std::size_t drawn = countDrawn();
  Select({first, second});
  Manage(Group);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(drawn, countDrawn());  // their handles have held them meanwhile
  // The dimensions must also be found by picking again, not just be drawn.
  EXPECT_FALSE(ZolViewerDriver::PickedPaths({5, 20}).empty());

  EXPECT_TRUE(ZolEngine::Redo());
  Delete(ZolTake(ZolISpecObject_var(first)->GetFather()));
  // Takes back the deletion of the system and then its creation.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(drawn, countDrawn());
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Redo());  // nobody looks between
  // Deleting the system has removed its members too, so after both steps nothing of them may
  // remain drawn.
  EXPECT_EQ(0, countDrawn());
}

TEST_F(MembershipTest, ValuesTakeTheRoomOfADimensionThatGoesToAnotherSystem)
{
  const auto first = Add(0, 1, 20), second = Add(1, 2, 20), third = Add(2, 3, 20), last = Add(8, 9, 40);
  const auto getValues = [] {
    std::vector<Point> places;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text) places.push_back(record.position);
    return places;
  };
  // Notes where the values are shown, forces the dimensions to be drawn again and compares. A
  // difference means that the display had fallen behind the model.
  const auto isShownAsItIs = [&] {
    const std::vector<Point> shown = getValues();
    for (const auto& dimension : {first, second, third, last})
      ZolDfsVisuEventsToolbox::DispatchModify(dimension);
    return shown == getValues();
  };
  Select({first, second, third});
  Manage(Group);
  Select({second, last});
  Manage(Group);
  // The second dimension leaves the gap 1-2 in the chain and forms a nest with the last one, which
  // comes down from 40 to 30.
  EXPECT_EQ("1[0-1 at 20, 2-3 at 20], 4[1-2 at 20, 8-9 at 30]", GetLayout());
  EXPECT_TRUE(isShownAsItIs());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(isShownAsItIs());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(isShownAsItIs());
}

TEST_F(MembershipTest, ASystemGoesWithItsLastDimension)
{
  const auto first = Add(0, 40, 20), second = Add(40, 70, 20);
  Select({first, second});
  Manage(Group);
  const std::string whole = GetLayout();
  Delete(first);
  EXPECT_EQ("1[40-70 at 20]", GetLayout());
  Delete(second);
  // The system disappears with its last member in the same step, so two undos are enough to
  // restore everything.
  EXPECT_EQ("", GetLayout());
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(whole, GetLayout());
}

/*
 * Runs the command that places a detail as a ditto, from the choice of the detail to the click
 * that sets it. The command switches on a mode of the drawing in which the user may change sheets
 * meanwhile, and has to leave the mode as it found it. The tests follow its two states, picking
 * and placing, through undo, escape and deletions, and read the resulting dittos as name, place
 * and scale.
 */
#include "DetailsTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDscInstantiationContextSpecific.h"
#include "ZolQelCompInstantiationCmd.h"
#include "ZolViewerDriver.h"

class InstantiationTest : public DetailsTest {
protected:
  static void Start() { ZolEngine::Start("ZolQelCompInstantiationCmd"); }
  /** Looks for the bolt on its sheet. */
  void PickBolt() const
  {
    EXPECT_TRUE(GoTo(parts));
    Click(10, 0);
  }
};

TEST_F(InstantiationTest, ADetailOfAnotherSheetIsPickedAndPlaced)
{
  // The click is at (30, 40) on the sheet, and the place is read in the view: with a scale of 2
  // that is (15, 20), with 0.5 it is (60, 80). With the option on, the ditto gets the inverse
  // scale, 0.5 or 2, and so appears in its true size.
  const struct {
    double viewScale;
    int showsTrueSize;
    const char* ditto;
  } cases[] = {
      {1, 0, "Bolt(30, 40)"}, {2, 0, "Bolt(15, 20)"}, {2, 1, "Bolt(15, 20)x0.5"}, {0.5, 1, "Bolt(60, 80)x2"}};
  for (const auto& test : cases) {
    SCOPED_TRACE(test.ditto);
    SetOption("DrwDittoInvViewScale", test.showsTrueSize);
    // Each case gets a view of its own, so the dittos of earlier rounds are not read again.
    const ZolIView_var scaled = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, test.viewScale);
    Start();
    EXPECT_TRUE(IsMultiSheetModeOn());

    PickBolt();
    // The command returns to the sheet it was started on once the detail is picked.
    EXPECT_TRUE(sheet->IsActiveSheet());
    EXPECT_EQ("PlacementState", GetState());
    Click(30, 40);
    EXPECT_EQ(test.ditto, Read(scaled));
    EXPECT_EQ(1, ZolDrawingDriver::CountChildren(scaled, "DrwDetail"));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(IsMultiSheetModeOn());
    EXPECT_EQ("[2D Component Instantiation]", GetUndoTitles());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", Read(scaled));
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(test.ditto, Read(scaled));
    EXPECT_TRUE(sheet->IsActiveSheet());
    ZolEngine::ClearUndo();
  }
}

// Picking a ditto stands for picking its detail, so the scale 3 of the ditto is not taken over.
// Going to another sheet while placing is respected: the command stays there instead of returning.
TEST_F(InstantiationTest, TheUserMayGoToYetAnotherSheetAndPickADittoInPlaceOfItsDetail)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  const ZolIView_var there = ZolDrawingDriver::AddView(second, 1, {5, 5}, ZolPI / 2);
  AddDitto(view, nut, {0, 80}, 3);
  drawing->SetCurrentSheet(sheet);
  Start();
  Click(15, -70);
  EXPECT_EQ("PlacementState", GetState());
  EXPECT_TRUE(GoTo(second));
  // The view has its origin at (5, 5) and is turned by 90 degrees. The click is 10 above the
  // origin, which is 10 along the view's x axis.
  Click(5, 15);
  EXPECT_EQ("Nut(10, 0)", Read(there)) << "as large as the detail";
  EXPECT_TRUE(second->IsActiveSheet());
}

// Wherever the command is left, it must end with the mode off and without a ditto.
TEST_F(InstantiationTest, UndoEscapeAndDeletionLeaveNothingHalf)
{
  Start();
  PickBolt();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("ComponentSelectionState", GetState());
  EXPECT_TRUE(parts->IsActiveSheet()) << "where he was looking";
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("PlacementState", GetState());
  // The detail is deleted while it is waiting to be placed, so the command goes back to asking for
  // one.
  Delete(bolt);
  EXPECT_EQ("ComponentSelectionState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(IsMultiSheetModeOn());
  EXPECT_EQ("", Read(view));

  Start();
  // Started while the first is still running. It must not take the mode that the first has
  // switched on for the state to go back to.
  Start();
  ZolEngine::Escape();
  EXPECT_FALSE(IsMultiSheetModeOn()) << "the second one knows it as it was before the first";

  Start();
  EXPECT_TRUE(GoTo(parts));
  ZolEngine::Escape();
  EXPECT_TRUE(sheet->IsActiveSheet()) << "he looked for a detail, and has none";
  Start();
  EXPECT_TRUE(GoTo(parts));
  // The sheet to return to no longer exists when the command ends, and the mode must be reset even
  // so.
  Delete(sheet);
  ZolEngine::Escape();
  EXPECT_FALSE(IsMultiSheetModeOn());
}

// Both starting states are tried. The mode is on while the command runs and afterwards has the
// value from before.
TEST_F(InstantiationTest, ItKnowsTheModeOfTheDrawingAndLeavesItSo)
{
  const ZolIDftMultiSheetMode_var mode = drawing;
  for (const bool wasOn : {true, false}) {
    mode->SetMultiSheetMode(wasOn);
    Start();
    bool isOn = false;
    EXPECT_EQ(
        S_OK,
        dynamic_cast<ZolQelCompInstantiationCmd*>(ZolEngine::GetActiveCommand())->GetMultiSheetMode(isOn));
    EXPECT_TRUE(isOn);
    PickBolt();
    Click(30, 40);
    EXPECT_EQ(wasOn, IsMultiSheetModeOn());
  }
}

// The nut holds a bolt, so a nut within the bolt would make each contain the other. The click is
// refused and the command keeps waiting, so the same nut can go elsewhere.
TEST_F(InstantiationTest, NoDetailComesToHoldItselfAndNoLockedViewADitto)
{
  AddDitto(nut, bolt, {0, -80});
  drawing->SetCurrentSheet(parts);
  parts->SetCurrentView(bolt);
  Start();
  Click(5, -50);
  Click(50, 50);
  EXPECT_EQ("", Read(bolt));
  EXPECT_EQ("PlacementState", GetState());
  EXPECT_TRUE(GoTo(sheet));
  // The locked view refuses the ditto with a message. After unlocking, the same click works,
  // without picking the nut again.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Click(50, 50);
  EXPECT_EQ("", Read(view));
  EXPECT_EQ("LockPanel", std::string(ZolDlgDriver::Messages().back().name.Text()));
  const ZolIDscInstantiationContextSpecific_var context = drawing;
  EXPECT_FALSE(context->CreateInstantiationCommand(nullptr));
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  Click(50, 50);
  EXPECT_EQ("Nut(50, 50)", Read(view));
}

// With a detail selected beforehand the command starts at placing and goes on after each click.
// Every ditto is an undo step of its own.
TEST_F(InstantiationTest, ASelectedDetailIsPlacedAgainAndAgain)
{
  ZolEngine::PickInTree(MakePath({drawing, parts, bolt}), 1);
  ZolEngine::Start("ZolQelInstantiateTemplateCmd");
  EXPECT_EQ("PlacementState", GetState());
  Click(30, 40);
  Click(50, 60);
  EXPECT_EQ("Bolt(30, 40) Bolt(50, 60)", Read(view));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Bolt(30, 40)", Read(view));
  Delete(bolt);
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << "there is nothing left to place";
}

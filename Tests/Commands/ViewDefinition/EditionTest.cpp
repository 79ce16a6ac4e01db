/*
 * Runs the view definition command on existing views and reads both the views and the dialog after
 * each step. In the texts a view is its position along one axis and its angle, followed by the
 * support it follows and by "inverted" where these apply; a starts as "0 0" and b as "0 40".
 * Changes reach the views at once, before the command ends. A click in space ends it only when no
 * pick is awaited, and many steps rely on that.
 */
#include "ViewDefinitionTest.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolHostChangeViewSupport.h"
#include "ZolHostViewDefinitionCmd.h"
#include "ZolPathElement.h"
#include "ZolUndoRequest.h"

namespace {

constexpr int Edition = 0x6;

TEST_F(ViewDefinitionTest, TwoViewsGetANewSupport)
{
  Select({a, b});
  Start(Edition);
  ASSERT_TRUE(GetDialog());
  EXPECT_FALSE(Get("QelViewNameFrm1"));
  EXPECT_EQ(ReadSupport(), " isolated");
  // The question mark stands for views with different angles, here 0 and 40.
  EXPECT_EQ(ReadOrientation(), "Implicit 0?");
  ClickInSpace();  // a support is wanted
  EXPECT_TRUE(GetDialog());

  Pick(p);
  // The views move to the plane of P at 20, and each keeps its own angle.
  EXPECT_EQ(ReadBoth(), "20 0, 20 40");
  EXPECT_EQ(ReadSupport(), "P isolated");
  ClickInSpace();
  EXPECT_FALSE(IsRunning());
  // Everything done in the dialog is one step for Undo.
  EXPECT_EQ(GetUndoTitles(), "[View Definition]");
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "0 0, 0 40");
}

TEST_F(ViewDefinitionTest, ViewsFollowTheirSupportUntilTheyAreIsolated)
{
  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  EXPECT_EQ(ReadSupport(), " follows");
  EXPECT_FALSE(CanPressOK());
  // Asking to follow changes no view until a support is picked.
  EXPECT_EQ(ReadBoth(), "0 0, 0 40");
  ClickInSpace();
  Pick(p);
  EXPECT_EQ(ReadBoth(), "20 0 P, 20 40 P");
  EXPECT_EQ(ReadSupport(), "P follows");
  EXPECT_TRUE(CanPressOK());
  Press("pAssociativityCheck");
  // Once isolated, the views stay where the support had put them.
  EXPECT_EQ(ReadBoth(), "20 0, 20 40");

  Press("pAssociativityCheck");  // and then something else
  // The check was on but no support had been picked again, so this change drops the wish to follow
  // and leaves the views isolated.
  Press("pChkInvertNormal");
  EXPECT_EQ(ReadSupport(), "P isolated inverted");
  EXPECT_EQ(ReadBoth(), "20 0 inverted, 20 40 inverted");
  // Selecting the line asks for another support; without it a pick would not replace P.
  Choose("ViewCreationSupport/pSelectorReference", 0);
  Pick(q);
  EXPECT_EQ(ReadBoth(), "30 0 inverted, 30 40 inverted");
  EXPECT_EQ(ReadSupport(), "Q isolated inverted");
  ClickInSpace();
  EXPECT_FALSE(IsRunning());
}

TEST_F(ViewDefinitionTest, AReferenceThatIsNotPickedAfterAllChangesNothing)
{
  const struct {
    const char* given;  // up by
    std::function<void()> up;
  } ways[] = {{"the check", [] { Press("pAssociativityCheck"); }},
              {"another change", [] { Press("pChkInvertNormal"); }}};
  for (const auto& way : ways) {
    SCOPED_TRACE(way.given);
    Select({a, b});
    Start(Edition);
    Pick(p);
    Press("pAssociativityCheck");
    way.up();
    // Only the beginning is compared, because the second way also adds "inverted".
    EXPECT_TRUE(ReadSupport().starts_with("P isolated"));
    EXPECT_TRUE(CanPressOK());
    // Escape ends the command but keeps what was done: the inversion by the second way is still
    // there at the end of this test.
    ZolEngine::Escape();
  }
  Select({a});
  Start(Edition);
  Press("pAssociativityCheck");
  Pick(p);
  ClickInSpace();
  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  // No support was picked after the check, so each view keeps its own state: a still follows P and
  // b does not.
  Spin(10);
  EXPECT_EQ(ReadSupport(), " differs inverted") << "one still follows P";
  EXPECT_TRUE(CanPressOK());
  ClickInSpace();
  // Both views are inverted, so the angle counts the other way and 10 in the spinner becomes -10.
  EXPECT_EQ(ReadBoth(), "20 -10 P inverted, 20 -10 inverted");
}

TEST_F(ViewDefinitionTest, AnAngleIsShownAsTheSpinnerTakesIt)
{
  Select({a});
  Start(Edition);
  Orient(ZolQelAlongYAxis);
  Spin(135);
  ClickInSpace();
  Start(Edition);
  // The y axis lies at 90, and 90 + 135 = 225 is shown as -135.
  EXPECT_EQ(ReadOrientation(), "Implicit -135");
  Spin(-125);
  EXPECT_EQ(Read(a), "0 -125");
  Spin(-180);
  Press("pChkInvertNormal");
  ClickInSpace();
  Start(Edition);
  // The inversion turns -180 into 180.
  EXPECT_EQ(ReadOrientation(), "Implicit 180");
  ZolEngine::Escape();
}

TEST_F(ViewDefinitionTest, WhatIsDeletedIsNoLongerShown)
{
  const auto remove = [](const ZolVar<ZolPartElement>& element) {
    // The deletion gets an undo step of its own, so the Undo below brings back q and nothing else.
    const ZolEngine::Turn turn;
    element->Delete();
    ZolUndoCommand::Create("Delete");
  };
  Select({a, b});
  Start(Edition);
  Pick(p);
  EXPECT_EQ(ReadSupport(), "P isolated");
  remove(p);
  EXPECT_EQ(ReadSupport(), " isolated");
  Press("pAssociativityCheck");
  Pick(q);
  EXPECT_EQ(ReadSupport(), "Q follows");
  remove(q);
  EXPECT_EQ(ReadSupport(), " isolated");
  // The support is gone, but the views stay at its place.
  EXPECT_EQ(ReadBoth(), "30 0, 30 40");
  ZolEngine::Undo();
  EXPECT_EQ(ReadSupport(), "Q follows");
  Orient(ZolQelParallelToLine);
  Pick(line);
  EXPECT_EQ(ReadOrientation(), "Paralleltoline L 0");
  remove(line);
  // The angle that the line gave is kept and is now shown without a reference.
  EXPECT_EQ(ReadOrientation(), "Implicit 45");
  ZolEngine::Escape();
}

TEST_F(ViewDefinitionTest, ViewsAreTurnedAlongAxesAndLines)
{
  Select({a, b});
  Start(Edition);
  Orient(ZolQelAlongYAxis);
  EXPECT_EQ(ReadBoth(), "0 90, 0 90");
  EXPECT_EQ(ReadOrientation(), "YAxis 0");
  Spin(25);
  // The spinner holds the offset from the axis: 90 + 25 = 115.
  EXPECT_EQ(ReadBoth(), "0 115, 0 115");
  Orient(ZolQelParallelToLine);
  EXPECT_EQ(ReadOrientation(), "Paralleltoline  25-");
  // The new type has no line yet, so OK is blocked and the views keep their angle.
  EXPECT_FALSE(CanPressOK());
  ClickInSpace();
  Pick(line);
  // The line runs at 45, and the former offset of 25 is not added to it.
  EXPECT_EQ(ReadBoth(), "0 45, 0 45");
  EXPECT_EQ(ReadOrientation(), "Paralleltoline L 0");
  EXPECT_TRUE(CanPressOK());

  Orient(ZolQelAlongZAxis);
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages()[0].name, "OrientationError");
  // The refused axis leaves the angle as it was, now shown as implicit.
  EXPECT_EQ(ReadOrientation(), "Implicit 45");
  EXPECT_EQ(ReadBoth(), "0 45, 0 45");
  Orient(ZolQelParallelToLine);
  // Choosing another type gives up the line that was still awaited.
  Orient(ZolQelAlongXAxis);
  EXPECT_EQ(ReadOrientation(), "XAxis 0");
  EXPECT_EQ(ReadBoth(), "0 0, 0 0");

  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  EXPECT_FALSE(IsRunning());
  // Cancel ends the command without taking anything back; that is left to Undo.
  EXPECT_EQ(ReadBoth(), "0 0, 0 0");
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "0 0, 0 40");
}

/** Counts angles clockwise. */
class TestClockwiseCmd : public ZolHostViewDefinitionCmd {
  ZOL_CLASS(TestClockwiseCmd);

public:
  explicit TestClockwiseCmd(void* dialogType = nullptr) : ZolHostViewDefinitionCmd(dialogType) {}
  unsigned char IsAngleSignReversed() override { return 1; }
};
ZOL_REGISTER(TestClockwiseCmd, Implementation, ZolHostViewDefinitionCmd, "ZolNull");
ZOL_FACTORY(TestClockwiseCmd, void*);

TEST_F(ViewDefinitionTest, AnglesMayRunTheOtherWay)
{
  Select({b});
  Start(Edition, "TestClockwiseCmd");
  EXPECT_EQ(ReadOrientation(), "Implicit -40");
  // Several values in a row show that the sign is turned once for each input and does not
  // alternate.
  for (const int angle : {10, 20, 30}) {
    Spin(angle);
    EXPECT_EQ(Read(b), "0 " + std::to_string(-angle));
    EXPECT_EQ(ReadOrientation(), "Implicit " + std::to_string(angle));
  }
  ClickInSpace();
}

TEST_F(ViewDefinitionTest, ViewsThatDifferAreMadeAlike)
{
  // Makes a differ from b twice over: a is inverted and follows P, b is neither.
  unsigned char isInverted = 1;
  Support(a).SetInvert(isInverted);
  ZolPathElement plane(part), context(layout);
  plane.AddChildElement(p);
  Support(a).SetReference(&plane, &context);
  Select({a, b});
  Start(Edition);
  EXPECT_EQ(ReadSupport(), " differs differs");
  // In the preview a view is turned round without the dialog.
  const auto invertInPreview = [] {
    const auto& command = dynamic_cast<ZolStateCommand&>(*ZolEngine::GetActiveCommand());
    for (int i = 0; i < command.GetCurrentState()->GetAgentCount(); ++i) {
      // The agent is looked up by name in the current state, and the search ends at the first
      // match.
      ZolDialogAgent* const agent = command.GetCurrentState()->GetAgent(i);
      const ZolEngine::Turn turn;
      if (agent->GetName() == "ViewPreviewAgent") return agent->Accept();
    }
  };
  invertInPreview();
  // With a mixed selection the first turn makes both views not inverted, and the second makes both
  // inverted.
  EXPECT_EQ(ReadBoth(), "20 0 P, 0 40");
  EXPECT_EQ(ReadSupport(), " differs");
  invertInPreview();
  EXPECT_EQ(ReadBoth(), "20 0 P inverted, 0 40 inverted");
  Choose("ViewCreationSupport/pSelectorReference", 0);
  Pick(q);
  // Both get the new support, but the differing associativity is left alone: a follows Q, b stays
  // isolated.
  EXPECT_EQ(ReadBoth(), "30 0 Q inverted, 30 40 inverted");
  ClickInSpace();

  // The limits are set on b alone, and yet the dialog locks them for the whole selection.
  Support(b).limits.isInversionFixed = Support(b).limits.isAssociativityFixed = true;
  Support(b).limits.takesOrientation[0] = false;
  Start(Edition);
  EXPECT_EQ(Get("pAssociativityCheck")->GetSensitivity(), ZolDlgDisable);
  EXPECT_EQ(Get("ViewCreationOrientation")->GetSensitivity(), ZolDlgDisable);
  invertInPreview();
  EXPECT_EQ(ReadBoth(), "30 0 Q inverted, 30 40 inverted");
  ClickInSpace();  // a support is wanted
  Support(a).limits.takesSupport = Support(b).limits.takesSupport = false;
  Pick(p);
  // One entry for each view that refused the support.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE") && ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(ReadBoth(), "30 0 Q inverted, 30 40 inverted");
  Support(b).limits.takesSupport = true;
  Pick(p);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // A refusal by one view does not hold back the other: b goes to 20 while a stays at 30.
  EXPECT_EQ(ReadBoth(), "30 0 Q inverted, 20 40 inverted");
  ClickInSpace();
}

TEST_F(ViewDefinitionTest, TheSupportTypeIsGivenToAllViews)
{
  ZolQelSupportType type = ZolQelSupportFromProfile;
  Support(b).SetSupportType(type);
  // Index 1 is the limit for views that follow their support, as index 0 in the test above is for
  // isolated ones. The orientation is therefore locked only while the associativity check is on.
  Support(a).limits.takesOrientation[1] = false;
  Select({a, b});
  Start(Edition);
  // The support types differ, so the list stands in its third state until the user chooses for
  // all.
  EXPECT_EQ(Get("ViewCreationSupport/pCmbType")->GetSensitivity(), ZolDlgThirdState);
  Choose("ViewCreationSupport/pCmbType", 0);
  Support(b).GetSupportType(type);
  EXPECT_EQ(type, ZolQelSupportFromReference);

  ZolDialog* const orientation = Get("ViewCreationOrientation");
  Press("pAssociativityCheck");
  EXPECT_EQ(orientation->GetSensitivity(), ZolDlgDisable);
  Press("pChkInvertNormal");  // it is not followed after all
  EXPECT_EQ(orientation->GetSensitivity(), ZolDlgEnable);
  ClickInSpace();
}

}  // namespace

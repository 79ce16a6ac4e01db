/*
 * Checks how the ends that a distance dimension starts from are chosen, by dragging a handle or in
 * the contextual menu. The fixture plays the creating command: when it hears that an extension
 * line was dragged, it asks the agent for the skeleton and passes it to the solver, which applies
 * the choice to the selections. The tests then read the preview beside the handle, the
 * notifications heard and the ambiguity points of the two selections.
 */
#include "DimensionInCommandTest.h"
#include "ZolAnnSelection.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDimAmbiguity.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolExtensionLineSkeleton.h"
#include "ZolIAnnFactory.h"

/** A dimension between two parallel lines, which can be measured from either end of each. */
class DimensionAnchors : public DimensionInCommandTest {
protected:
  DimensionAnchors()
  {
    // The list holds pointers to the two members, so a choice made through it can be read from
    // them afterwards.
    selections.Append(&first);
    selections.Append(&second);
    ZolAnnSelection* both[] = {&first, &second};
    const double at[] = {-20, -45};
    dimension = ZolTake(
        ZolIAnnFactory_var(view)->CreateDimension(ZolDrwDimDistance, both, 2, at, 0, 0, nullptr, 1, 0));
    solver->Initialize(selections, dimension);
    react = [this](ZolNotification* notification) {
      if (notification->IsAKindOf(ZolDimAgentExtensionLineDragNotif::ClassName()))
        solver->ApplyAnchorChoice(
            selections, static_cast<ZolExtensionLineSkeleton*>(Ask(ZolDimAgentExtensionLineDragNotif())));
    };
    Build(Style | ZolDimAgentExt::ChooseAnchors);
  }
  ZolAnnSelection Select(double y) const
  {
    // Picked at x = 5, near the left end of a line that runs from 0 to 50.
    const Point at(5, y);
    return ZolAnnSelection(view, AddLine(view, {0, y}, {50, y}), &at, ZolAnnInfo(2),
                           ZolAnnConfiguration::AnnBSFConfig);
  }
  /** What the first handle shows beside itself: the extension line and the numbered points. */
  static std::string GetPreview()
  {
    std::string preview;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("MoveLdr1"))
      if (record.kind == ZolRecordKind::Text || record.kind == ZolRecordKind::Line)
        preview += ToText(record.position) + record.text.ToUtf8() + " ";
    return preview;
  }

  ZolAnnSelection first = Select(-60), second = Select(-30);
  ZolListPtrZolAnnSelection selections;
  const ZolVar<ZolDimAmbiguity> solver = ZolTake(new ZolDimAmbiguity);
};

TEST_F(DimensionAnchors, AreShownAndChosen)
{
  // These are sheet coordinates. The view lies at (100, 50), so the ends of the line at y = -60
  // are (100, -10) and (150, -10), and each number stands 1.414 to the left of its end and as much
  // above it.
  const std::string plain = GetHandles(), numbers = "(98.586, -8.586)1 (148.586, -8.586)2 ";
  EXPECT_EQ("", GetPreview());
  const Point handle = *ZolViewerDriver::ReachHandle("MoveLdr1");
  ZolViewerDriver::MoveTo(handle);
  EXPECT_EQ("(98, -10) " + numbers, GetPreview());
  ZolViewerDriver::MoveTo(Point(0, 0));
  EXPECT_EQ("", GetPreview());
  ZolViewerDriver::MoveTo(handle);
  TakeHeard();

  // Dragged to the other end and back before the release, so nothing is chosen: the preview jumps
  // from 98 to 148 on the way, but no drag is reported. The second round shows that the first left
  // nothing behind.
  for (int again = 0; again < 2; ++again) {
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(ToSheet({45, -60}));
    EXPECT_EQ("(148, -10) " + numbers, GetPreview());
    ZolViewerDriver::MoveTo(handle);
    ZolViewerDriver::Release();
    EXPECT_EQ(plain, GetHandles());
    EXPECT_EQ("", GetPreview());
    EXPECT_EQ(" ZolDimAgentDesactivationNotif", TakeHeard());
  }

  EXPECT_TRUE(ZolViewerDriver::DragHandle("MoveLdr1", {30, 0}));
  EXPECT_EQ(" ZolDimAgentExtensionLineDragNotif", TakeHeard());
  EXPECT_POINT(50, -60, *first.GetAmbiguityPoint());
}

TEST_F(DimensionAnchors, TheHandlesFollowNothingAfterAnInternalFailure)
{
  const Point handle = *ZolViewerDriver::ReachHandle("MoveLdr1");
  ZolViewerDriver::MoveTo(handle);
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(handle + ZolMathVector2D(3, 0));
  // Taking the possible anchors away in the middle of the drag makes it fail at the next move,
  // which puts the manipulator into its safe mode.
  static_cast<ZolExtensionLineSkeleton*>(Ask(ZolDimAgentExtensionLineDragNotif()))->SetAnchorPossibility({});
  ZolViewerDriver::MoveTo(handle + ZolMathVector2D(10, 0));
  ZolViewerDriver::Release();
  EXPECT_TRUE(ZolCheckLog::Expect("", "Dimension manipulator safe mode is activated."));
  const std::string handles = GetHandles();
  {
    const ZolEngine::Turn turn;
    // The handles would normally follow this move; in safe mode they must stay where they were.
    dimension->Move({-40, -45}, 2, 0);
    ZolDfsVisuEventsToolbox::DispatchModify(dimension);
  }
  EXPECT_EQ(handles, GetHandles());
}

TEST_F(DimensionAnchors, AreChosenInTheMenu)
{
  ZolDialog* const menu = ZolViewerDriver::RightClick(ToSheet({-20, -55}));
  // The mark ! stands at the anchors in force. Pressing 201 again therefore reports nothing, while
  // 202 reports a drag, as the handle does, and takes the second line's end at x = 50.
  EXPECT_EQ("ChangeExtLineAnchor(ExtLineAnchor1(101! 102) ExtLineAnchor2(201! 202))", ReadMenu(menu));
  TakeHeard();
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "201")));
  EXPECT_EQ("", TakeHeard());
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "202")));
  EXPECT_EQ(" ZolDimAgentExtensionLineDragNotif", TakeHeard());
  EXPECT_POINT(50, -30, *second.GetAmbiguityPoint());
  EXPECT_POINT(153, 21.41421, ZolViewerDriver::RecordsOfHandle("MoveLdr2").front().position);
}

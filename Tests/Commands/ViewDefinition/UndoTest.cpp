/*
 * Checks undo and redo while the definition dialog is open and after it has closed. The tests read
 * the views as height, angle, inversion and followed plane, and compare that with the dialog's own
 * text, since the dialog has to catch up with changes it did not make. Planes are moved directly
 * or through a product, and views or planes are deleted under the open dialog.
 */
#include "ViewDefinitionTest.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"
#include "ZolSheetObject.h"
#include "ZolUserTurn.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

constexpr int Edition = 0x6;

/** The user changes his mind while the dialog is open. */
class ViewDefinitionUndoTest : public ViewDefinitionTest {
protected:
  // A question mark after the angle shows up when the views have different angles, as with 0 and
  // 40.
  std::string ReadDialog() { return ReadSupport() + ", " + ReadOrientation(); }
};

TEST_F(ViewDefinitionUndoTest, TheDialogShowsWhatAnUndoLeaves)
{
  Select({a, b});
  Start(Edition);
  const auto orient = [this] {
    Orient(ZolQelParallelToLine);
    Pick(line);
  };
  // Picking P lifts both views to 20 and keeps their angles, whereas an axis gives both the same
  // angle. Inverted views count the other way, so a spin of -10 takes them from 90 to 100.
  const struct {
    const char* name;
    std::function<void()> act;
    const char *views, *dialog;
  } steps[] = {
      {"support", [&] { Pick(p); }, "20 0, 20 40", "P isolated, Implicit 0?"},
      {"inversion", [] { Press("pChkInvertNormal"); }, "20 0 inverted, 20 40 inverted",
       "P isolated inverted, Implicit 0?"},
      {"axis", [] { Orient(ZolQelAlongYAxis); }, "20 90 inverted, 20 90 inverted",
       "P isolated inverted, YAxis 0"},
      {"angle", [] { Spin(-10); }, "20 100 inverted, 20 100 inverted", "P isolated inverted, YAxis -10"},
  };
  std::vector<std::string> before;
  for (const auto& step : steps) {
    SCOPED_TRACE(step.name);
    before.push_back(ReadBoth());
    step.act();
    EXPECT_EQ(ReadBoth(), step.views);
    EXPECT_EQ(ReadDialog(), step.dialog);
  }
  // Undo restores the views, and the dialog reads its text from them again. The chosen axis is not
  // remembered: views at 90 show as Implicit -90 instead of YAxis 0.
  const char* const undone[] = {"P isolated inverted, Implicit -90", "P isolated inverted, Implicit 0?",
                                "P isolated, Implicit 0?", " isolated, Implicit 0?"};
  for (const char* const dialog : undone) {
    ZolEngine::Undo();
    EXPECT_EQ(ReadBoth(), before.back());
    EXPECT_EQ(ReadDialog(), dialog);
    before.pop_back();
  }
  // A click in space would finish the command, but without a support the dialog stays open.
  ClickInSpace();  // the support is wanted again
  ASSERT_TRUE(GetDialog());
  for (int i = 0; i < 4; ++i) ZolEngine::Redo();
  EXPECT_EQ(ReadBoth(), "20 100 inverted, 20 100 inverted");
  for (int i = 0; i < 4; ++i) ZolEngine::Undo();
  Pick(q);
  EXPECT_EQ(ReadBoth(), "30 0, 30 40");
  orient();
  EXPECT_EQ(ReadBoth(), "30 45, 30 45");
  // Takes back the picked line but not the choice of orientation, so the direction is empty and a
  // line can be picked again.
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "30 0, 30 40");
  EXPECT_EQ(ReadOrientation(), "Paralleltoline  0-");
  Pick(line);
  EXPECT_EQ(ReadBoth(), "30 45, 30 45");
  ClickInSpace();
  EXPECT_FALSE(IsRunning());
  // Once the command has ended, a single undo takes back everything done in it.
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "0 0, 0 40");
}

TEST_F(ViewDefinitionUndoTest, WhatWasDoneBeforeCanBeUndoneUnderTheDialog)
{
  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  Pick(p);
  ClickInSpace();
  Start(Edition);
  EXPECT_EQ(ReadDialog(), "P follows, Implicit 0?");
  // Reaches past the open dialog to the command before it, so the dialog loses its plane as well.
  ZolEngine::Undo();
  EXPECT_EQ(ReadDialog(), " isolated, Implicit 0?");
  EXPECT_EQ(ReadBoth(), "0 0, 0 40");
  ZolEngine::Redo();
  EXPECT_EQ(ReadDialog(), "P follows, Implicit 0?");
  ZolEngine::Escape();
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(),
            ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
}

TEST_F(ViewDefinitionUndoTest, ALockedViewKeepsTheOthersAsTheyAre)
{
  ZolDrawingDriver::SetViewState(b, 1, 1, 0);
  Select({a, b});
  Start(Edition);
  const std::string before = ReadDialog();
  const std::function<void()> acts[] = {[&] { Pick(p); }, [] { Press("pChkInvertNormal"); },
                                        [] { Orient(ZolQelAlongYAxis); }, [] { Spin(30); }};
  for (const auto& act : acts) {
    act();
    EXPECT_EQ(ReadBoth(), "0 0, 0 40");
    EXPECT_EQ(ReadDialog(), before);
  }
  // Although a is free, the locked b blocks each change for both views, with one message for each
  // attempt.
  EXPECT_EQ(ZolDlgDriver::Messages().size(), std::size(acts));
  ZolEngine::Escape();
  EXPECT_EQ(GetUndoTitles(), "");
}

TEST_F(ViewDefinitionUndoTest, ViewsMoveWithThePlaneThatTheyFollow)
{
  // The inner block ends the turn before the views are read, so that they are read after the move
  // is complete.
  const auto moveTo = [this](double height) {
    {
      const ZolUserTurn turn;
      p->SetPlace({0, 0, height});
      p->UpdateState();
    }
    return ReadBoth();
  };
  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  Pick(p);
  Spin(10);
  EXPECT_EQ(moveTo(50), "50 10 P, 50 10 P");
  ClickInSpace();
  ZolDrawingDriver::SetViewState(b, 1, 1, 0);  // the user may not change it, but it follows
  EXPECT_EQ(moveTo(60), "60 10 P, 60 10 P");
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "50 10 P, 50 10 P");
  ZolEngine::Redo();
  EXPECT_EQ(ReadBoth(), "60 10 P, 60 10 P");
  ZolDrawingDriver::SetViewState(b, 0, 1, 0);

  Start(Edition);
  Press("pAssociativityCheck");
  // The link is off, so the plane goes to 70 and the views stay at 60. One undo brings the link
  // back, and the next move takes them along to 80.
  EXPECT_EQ(moveTo(70), "60 10, 60 10");
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "60 10 P, 60 10 P");
  EXPECT_EQ(moveTo(80), "80 10 P, 80 10 P") << "they follow again";
  ZolEngine::Escape();
}

TEST_F(ViewDefinitionUndoTest, ViewsMoveWithTheProductThatHoldsTheirPlane)
{
  const auto car = ZolPlmComponent::NewProduct("Car"), axle = ZolPlmComponent::NewProduct("Axle");
  axle->AddInstance(ZolPlmComponent::NewRepresentation("Shape", part), "Shape.1");
  ZolPlmComponent* const instance = car->AddInstance(axle, "Axle.1");
  const ZolVar<ZolPlmComponent> root = car->Open();
  ZolDrawingObject::Find(layout)->SetScene(root);
  const auto raise = [&](double height) {
    {
      const ZolUserTurn turn;
      instance->SetPlacement(ZolMathTransformation(ZolMathVector(0, 0, height)));
      instance->UpdateState();
    }
    return ReadBoth();
  };
  // Lists the levels from the root down to the plane, so that the pick tells through which
  // instance the plane is seen. Its height of 20 plus a raise of 100 gives 120.
  ZolPathElement path;
  for (ZolBaseUnknown* const level : std::initializer_list<ZolBaseUnknown*>{
           root, root->GetChild(1), root->GetChild(1)->GetChild(1), part, p})
    path.AddChildElement(level);

  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  ZolViewerDriver::ClickOn(&path, {});
  ClickInSpace();
  EXPECT_EQ(ReadBoth(), "20 0 P, 20 40 P");
  EXPECT_EQ(raise(100), "120 0 P, 120 40 P");
  ZolEngine::Undo();
  EXPECT_EQ(ReadBoth(), "20 0 P, 20 40 P");
  ZolEngine::Redo();
  EXPECT_EQ(ReadBoth(), "120 0 P, 120 40 P");

  Start(Edition);
  Press("pAssociativityCheck");
  EXPECT_EQ(raise(10), "120 0, 120 40") << "they follow nothing";
  ClickInSpace();
}

TEST_F(ViewDefinitionUndoTest, DeletedViewsAndPlanesAreLeftOut)
{
  const auto remove = [](const ZolBaseUnknown_var& element) {
    const ZolEngine::Turn turn;
    ZolSysDynamicCast<ZolFeatureObject>(element)->Delete();
  };
  Select({a, b});
  Start(Edition);
  Press("pAssociativityCheck");
  Pick(p);
  // The link ends with the plane, but the views keep the height of 20 they had from it and can
  // still be inverted.
  remove(p);
  Press("pChkInvertNormal");
  EXPECT_EQ(ReadBoth(), "20 0 inverted, 20 40 inverted");
  remove(a);
  // With b alone left there is one angle to show, so the question mark goes. The inverted view at
  // 40 reads as -40.
  EXPECT_EQ(ReadDialog(), " isolated inverted, Implicit -40");
  Spin(-50);
  EXPECT_EQ(Read(b), "20 50 inverted");
  remove(b);
  EXPECT_FALSE(GetDialog());
  // One undo returns to the state before the spin and brings both views back, which the question
  // mark shows. The deleted plane stays away.
  ZolEngine::Undo();  // and the user goes on
  EXPECT_EQ(Read(b), "20 40 inverted");
  EXPECT_EQ(ReadDialog(), " isolated inverted, Implicit 0?");
  ZolEngine::Escape();
}

}  // namespace

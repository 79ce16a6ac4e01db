/*
 * Drives the dialog with random but repeatable actions and compares what it shows with the views
 * after each one. Act performs a step and names it, ExpectTruth checks the rules that must hold in
 * any state, and the test undoes and redoes some steps on the way. At the end the whole history is
 * run back and forth.
 */
#include <random>

#include "ViewDefinitionTest.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolUndoRequest.h"

namespace {

/** Tries everything in the dialog and in the part, in any order, and takes it back now and then. */
class RandomDefinitionTest : public ViewDefinitionTest, public testing::WithParamInterface<unsigned> {
protected:
  // Answers 0 to end - 1, so end must be positive. The raw generator output is used because the
  // standard fixes it, whereas its distributions may differ between libraries.
  int Below(int end) { return static_cast<int>(_random() % static_cast<unsigned>(end)); }

  /** Answers what he has done. */
  std::string Act()
  {
    const int choice = Below(12);
    // Cases that share a branch are drawn twice as often. The default is reached by 11 alone,
    // which moves the plane as an undo step of its own.
    switch (choice) {
      case 0:
      case 1: Press("pAssociativityCheck"); return "associativity";
      case 2: Press("pChkInvertNormal"); return "inversion";
      case 3:
      case 4: {
        if (Get("ViewCreationOrientation")->GetSensitivity() == ZolDlgDisable) return "nothing";
        const int type = Below(6);
        Orient(static_cast<ZolQelOrientationType>(type));
        return "orientation " + std::to_string(type);
      }
      case 5: {
        if (Get("pSpnAngle")->GetSensitivity() == ZolDlgDisable) return "nothing";
        // Gives -150 to 140 in steps of 10.
        const int angle = 10 * (Below(30) - 15);
        Spin(angle);
        return "angle " + std::to_string(angle);
      }
      case 6:
      case 7: Pick(p); return "P";
      case 8: Pick(q); return "Q";
      case 9: Pick(line); return "L";
      case 10: Choose("ViewCreationSupport/pSelectorReference", 0); return "selector";
      default: {
        const ZolEngine::Turn turn;
        p->SetPlace({0, 0, 10.0 * Below(10)});
        p->UpdateState();
        ZolUndoCommand::Create("Move");
        return "P moves";
      }
    }
  }

  /** The dialog says what the views are. */
  void ExpectTruth()
  {
    const std::string support = ReadSupport(), first = Read(a), second = Read(b);
    const auto has = [](const std::string& text, const char* word) { return text.find(word) != text.npos; };
    if (!has(support, "differs")) {
      EXPECT_EQ(has(first, "inverted"), has(support, "inverted"));
      EXPECT_EQ(has(second, "inverted"), has(support, "inverted"));
    }
    // A leading space means that no plane is named, so the views would follow something that is
    // still to be picked.
    const bool isAwaited = has(support, " follows") && support.starts_with(' ');
    for (const char* const name : {" P", " Q"}) {
      const bool areAllOn = has(first, name) && has(second, name),
                 isAnyOn = has(first, name) || has(second, name);
      const bool isNamed = support.starts_with(name + 1);
      // A plane that is named and followed must carry both views; in other states this line
      // demands nothing.
      EXPECT_TRUE(areAllOn || !has(support, " follows") || !isNamed);
      EXPECT_FALSE(isAnyOn && has(support, " isolated"));
    }
    const bool isDirectionAwaited = has(ReadOrientation(), "  ");
    EXPECT_EQ(CanPressOK(), !isAwaited && !isDirectionAwaited);
  }

private:
  std::mt19937 _random{GetParam()};
};

TEST_P(RandomDefinitionTest, TheDialogTellsTheTruthAndEachStepCanBeTakenBack)
{
  if (Below(2)) {
    Select({a});
    Start(0x6);
    Press("pAssociativityCheck");
    Pick(p);
    if (Below(2)) Press("pChkInvertNormal");
    EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
    // Without this, undoing everything at the end would go back beyond atFirst into the
    // preparation.
    ZolEngine::ClearUndo();
  }
  Select({a, b});
  Start(0x6);
  const std::string atFirst = ReadBoth();
  std::string done;
  for (int i = 0; i < 40 && !HasFailure(); ++i) {
    const std::string before = ReadBoth(), titles = GetUndoTitles();
    done += Act() + ", ";
    SCOPED_TRACE(done);
    ASSERT_TRUE(GetDialog());
    ExpectTruth();
    const std::string after = ReadBoth(), shown = ReadSupport();
    // Goes on to undo in about one of three draws, and only if the step changed the undo titles.
    // Otherwise the undo would take back an earlier step.
    if (Below(3) || GetUndoTitles() == titles) continue;
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, ReadBoth());
    ExpectTruth();
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(after, ReadBoth());
    EXPECT_TRUE(shown == ReadSupport() || shown.find("differs") != std::string::npos) << shown;
    ExpectTruth();
  }
  const std::string atLast = ReadBoth();
  ZolEngine::Escape();
  while (ZolEngine::Undo()) {
  }
  EXPECT_EQ(atFirst, ReadBoth()) << done;
  // Redoing until nothing is left has to reach the state read before Escape.
  while (ZolEngine::Redo()) {
  }
  EXPECT_EQ(atLast, ReadBoth()) << done;
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomDefinitionTest, testing::Values(8u, 11u, 13u));

}  // namespace

// What the user does, one act at a time, in a small and in a large drawing.

#include "Measure.h"
#include "TextsTest.h"
#include "ZolDftModelToolbox.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolSO.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

namespace {

// Selected must not exceed Small, because Select and Delete take the first texts by index. In the
// small drawing these are all there are.
constexpr int Small = 1'000, Large = 100'000, Selected = 1'000;

/** The user in a view full of texts, in rows of 250 from the origin upwards. Below them the view is free. */
class Drafting : public TextsTest {
public:
  explicit Drafting(int texts)
  {
    for (int i = 0; i < texts; ++i) _texts.push_back(AddText(GetPlace(i)));
    SetOption("SnapToPaperGridSetting", 1);
    SetOption("SnapOnDirectionSetting", 1);
    ZolViewerDriver::MoveTo(GetFreePlace(0));
  }
  ~Drafting() override { Leave(); }

  /** In the middle of a text. */
  static ZolMathPoint2D GetMiddle(int text) { return GetPlace(text) + ZolMathVector2D(6, -1.5); }
  // 100 places a row, 30 apart, and 100 rows downwards, 20 apart: number 250 is (1500, -90).
  // Number 10,000 is the first place again.
  static ZolMathPoint2D GetFreePlace(int number)
  {
    return {number % 100 * 30.0, -50.0 - number / 100 % 100 * 20.0};
  }
  static void Leave()
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }

  /** The first of them. */
  void Select(int count) const
  {
    ZolSO paths;
    for (int i = 0; i < count; ++i) paths.AddElement(GetPath(_texts[i]));
    {
      const ZolEngine::Turn turn;
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&paths);
    }
    ZolViewerDriver::MoveTo(GetFreePlace(0));  // the handles are drawn
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
  // All in one turn, since the Delete benchmark brings them back with a single Undo.
  void Delete(int count) const
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    for (int i = 0; i < count; ++i) ZolDftModelToolbox::DeleteSpec(_texts[i]);
  }
  using TextsTest::StartTextCommand;
  using TextsTest::Type;

private:
  // Whole division gives the row: text 1003 is column 3 of row 4, at (60, 40).
  static ZolMathPoint2D GetPlace(int text) { return {text % 250 * 20.0, text / 250 * 10.0}; }
  // gtest leaves it pure virtual. The benchmarks make the fixture themselves, so it has nothing to
  // do.
  void TestBody() override {}

  std::vector<ZolIDrwText_var> _texts;
};

void DoNothing(int) {}

// Goes along the lowest row, each round to another text than the last: text 1 first, and text 0 in
// round 40.
void Hover(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Measure(
      state, [](int i) { ZolViewerDriver::MoveTo(Drafting::GetMiddle(i % 40)); }, DoNothing);
}

void Click(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Measure(
      state, [](int i) { ZolViewerDriver::Click(Drafting::GetMiddle(i % 40)); }, DoNothing);
}

void DragStep(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  ZolViewerDriver::Click(Drafting::GetMiddle(3));
  // The button stays down through all rounds, so each timed move is a step of one and the same
  // drag. The offsets change every round and repeat after 150.
  ZolViewerDriver::Press();
  Measure(
      state, [](int i) { ZolViewerDriver::MoveTo(Drafting::GetMiddle(3) + ZolMathVector2D(i % 50, i % 30)); },
      DoNothing);
  ZolViewerDriver::Release();
}

// The command is started once and never clicked, so no text is placed; the fixture escapes it at
// the end.
void PlacingStep(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Drafting::StartTextCommand();
  Measure(
      state,
      [](int i) { ZolViewerDriver::MoveTo(Drafting::GetFreePlace(0) + ZolMathVector2D(i % 50, i % 30)); },
      DoNothing);
}

// One text is typed into throughout, so it is a character longer in each round.
void TypedCharacter(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Drafting::StartTextCommand();
  ZolViewerDriver::Click(Drafting::GetFreePlace(0));
  Measure(
      state, [](int) { Drafting::Type("a"); }, DoNothing);
}

void PlacedText(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Measure(
      state,
      [](int i) {
        Drafting::StartTextCommand();
        // A new place each round, so no text lands on one placed before.
        ZolViewerDriver::Click(Drafting::GetFreePlace(i));
        Drafting::Type("a");
        Drafting::Leave();
      },
      DoNothing);
}

void UndoAndRedo(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  // The one move that each round takes back and makes again. A round ends as it began, so there is
  // nothing to prepare and both halves are timed.
  ZolViewerDriver::Drag(Drafting::GetMiddle(3), Drafting::GetFreePlace(0));
  for (auto _ : state)
    if (!ZolEngine::Undo() || !ZolEngine::Redo()) state.SkipWithError("the text has not moved");
}

void HoverWithManySelected(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  drafting.Select(Selected);
  Measure(
      state, [](int i) { ZolViewerDriver::MoveTo(Drafting::GetMiddle(i % 40)); }, DoNothing);
}

void ControlClickWithManySelected(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  drafting.Select(Selected - 1);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // It joins the selection and leaves it by turns.
  Measure(
      state, [](int) { ZolViewerDriver::Click(Drafting::GetMiddle(Selected - 1)); },
      [&](int number) {
        ZolEngine::Idle();
        // Looks at the clicks before this round: 999 are selected in round 1, 1,000 in round 2
        // after one click, 999 again in round 3.
        if (Drafting::CountSelected() != Selected - number % 2)
          state.SkipWithError("the click selects nothing");
      });
  // The modifiers are set on the driver rather than in the fixture, so they are cleared here for
  // the benchmarks that follow.
  ZolViewerDriver::SetModifiers(0);
}

void DragStepWithManySelected(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  drafting.Select(Selected);
  ZolViewerDriver::MoveTo(Drafting::GetMiddle(3));
  ZolViewerDriver::Press();
  Measure(
      state, [](int i) { ZolViewerDriver::MoveTo(Drafting::GetMiddle(3) + ZolMathVector2D(i % 50, i % 30)); },
      DoNothing);
  ZolViewerDriver::Release();
}

void UndoWithManySelected(benchmark::State& state)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  drafting.Select(Selected);
  ZolViewerDriver::Drag(Drafting::GetMiddle(3), Drafting::GetFreePlace(0));
  // Measure prepares before it acts, so its first Redo needs a move that is taken back.
  ZolEngine::Undo();
  Measure(
      state,
      [&](int) {
        if (!ZolEngine::Undo()) state.SkipWithError("the texts have not moved");
      },
      [](int) { ZolEngine::Redo(); });
}

void Delete(benchmark::State& state, bool areSelected)
{
  const Drafting drafting(static_cast<int>(state.range(0)));
  Measure(
      state, [&](int) { drafting.Delete(Selected); },
      [&](int number) {
        // Round 1 has deleted nothing yet. Later ones get the same texts back, as Delete goes by
        // the same indices each time.
        if (number > 1) ZolEngine::Undo();
        ZolViewerDriver::MoveTo(Drafting::GetFreePlace(0));
        if (areSelected) drafting.Select(Selected);
      });
}

void DeletionOfMany(benchmark::State& state) { Delete(state, false); }

void DeletionOfManySelected(benchmark::State& state) { Delete(state, true); }

// With the count fixed, the library makes no trial runs to find one. No semicolon, so that more
// settings can follow.
#define IN_BOTH_DRAWINGS(ACT) \
  BENCHMARK(ACT)->Arg(Small)->Arg(Large)->Iterations(200)->Unit(benchmark::kMicrosecond)

IN_BOTH_DRAWINGS(Hover);
IN_BOTH_DRAWINGS(Click);
IN_BOTH_DRAWINGS(DragStep);
IN_BOTH_DRAWINGS(PlacingStep);
IN_BOTH_DRAWINGS(TypedCharacter);
IN_BOTH_DRAWINGS(PlacedText);
IN_BOTH_DRAWINGS(UndoAndRedo);
// The later count replaces the 200 of the macro.
IN_BOTH_DRAWINGS(HoverWithManySelected)->Iterations(20);
IN_BOTH_DRAWINGS(ControlClickWithManySelected)->Iterations(20);
IN_BOTH_DRAWINGS(DragStepWithManySelected)->Iterations(20);
IN_BOTH_DRAWINGS(UndoWithManySelected)->Iterations(20);
IN_BOTH_DRAWINGS(DeletionOfMany)->Iterations(20);
IN_BOTH_DRAWINGS(DeletionOfManySelected)->Iterations(20);

}  // namespace

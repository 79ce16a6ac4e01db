// A thousand sheets, dimensions of one system, or tables, on which one command works.

#include "Measure.h"
#include "ViewTest.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwTable.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSO.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

class LargeDrawing : public ViewTest {
public:
  ~LargeDrawing() override { Leave(); }

  static void Leave()
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }
  void AddSheets(int count)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    for (int i = 0; i < count; ++i) _all.push_back(ZolDrawingDriver::AddSheet(drawing, "Sheet"));
  }
  void AddTables(int count)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    for (int i = 0; i < count; ++i) {
      ZolIDrwTable_var table;
      // Rows of 40 tables: number 85 is in column 5 of row 2, at (200, 60).
      ZolIAnnBaseFactory_var(view)->CreateTable({i % 40 * 40.0, i / 40 * 30.0}, 3, 2, 10, 10, table);
      _all.push_back(table);
    }
  }
  /** A length after the other, of which the lines lie 20 above. */
  void AddSystem(ZolDimensionSystemObject::Type type, int count, double length)
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    const auto system = ZolTake(new ZolDimensionSystemObject(type));
    dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(system);
    system->BeginMove();
    for (int i = 0; i < count; ++i) {
      // Each begins where the one before ends: at a length of 30 the third goes from 60 to 90.
      const ZolIDrwDimDimension_var dimension =
          ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{i * length, 0}, {(i + 1) * length, 0}});
      system->AddDimension(dimension, nullptr, 0, 0, 1);
    }
    system->EndMove();
    system->LineUp(nullptr);
  }
  void SelectAll() const
  {
    ZolSO selected;
    for (const ZolBaseUnknown_var& element : _all)
      selected.AddElement(ZolTake(ZolSktEditorToolbox::BuildPath(element)));
    // Made after the paths, so the turn ends while they still exist.
    const ZolEngine::Turn turn;
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&selected);
  }

private:
  void TestBody() override {}

  // The sheets or tables that SelectAll takes. AddSystem puts nothing here, as DragSystem grips
  // its system by the pointer.
  std::vector<ZolBaseUnknown_var> _all;
};

int GetCount(const benchmark::State& state) { return static_cast<int>(state.range(0)); }
// The unused number lets them serve as act or prepare for Measure; the default allows a plain call
// too.
void Undo(int = 0) { ZolEngine::Undo(); }
void Redo(int = 0) { ZolEngine::Redo(); }

void DeleteSheets(benchmark::State& state)
{
  LargeDrawing large;
  large.AddSheets(GetCount(state));
  Measure(
      state, [](int) { ZolEngine::Start("ZolDrwCCP_DeleteCom"); },
      [&](int number) {
        // Round 1 has nothing to take back. Later the sheets must be there again before they can
        // be selected.
        if (number > 1 && !ZolEngine::Undo()) state.SkipWithError("the sheets have not been deleted");
        large.SelectAll();
      });
}

void UndoOfDeletedSheets(benchmark::State& state)
{
  LargeDrawing large;
  large.AddSheets(GetCount(state));
  large.SelectAll();
  ZolEngine::Start("ZolDrwCCP_DeleteCom");
  // Prepare comes first and is a Redo, so the deletion has to stand undone here. Redo then deletes
  // and the timed Undo restores.
  Undo();
  Measure(state, Undo, Redo);
}

void DragSystem(benchmark::State& state, ZolDimensionSystemObject::Type type, double length)
{
  LargeDrawing large;
  large.AddSystem(type, GetCount(state), length);
  // The first point of the first record, so something must have been drawn by now. It is a copy
  // and stays the same while the system moves.
  const ZolMathPoint2D grip = ZolViewerDriver::Records().front().GetPoints().front();
  ZolViewerDriver::MoveTo(grip);
  ZolViewerDriver::Press();
  // Only upwards, by 1 in round 1 and by 5 in round 5, so the drag ends away from the grip and
  // leaves a move to undo. Round 30 would be back at the grip.
  Measure(
      state, [&](int i) { ZolViewerDriver::MoveTo(grip + ZolMathVector2D(0, i % 30)); }, [](int) {});
  ZolViewerDriver::Release();
  if (!ZolEngine::Undo()) state.SkipWithError("the system has not moved");
}

ZolVidWidget* FindInPanel(const char* name)
{
  return ZolVidDriver::Find(ZolVidDriver::FindWindow("ZolQelTableSortDialog"), name);
}

void OpenSortPanel(benchmark::State& state)
{
  LargeDrawing large;
  large.AddTables(GetCount(state));
  Measure(
      state, [](int) { ZolEngine::Start("ZolQelTableSortCmd"); },
      [&](int) {
        // Ends the command of the round before, so that each round opens the panel anew. In round
        // 1 none is active.
        LargeDrawing::Leave();
        large.SelectAll();
      });
}

void TypeInSortPanel(benchmark::State& state)
{
  LargeDrawing large;
  large.AddTables(GetCount(state));
  large.SelectAll();
  ZolEngine::Start("ZolQelTableSortCmd");
  // The Backspace takes away the 1 of the round before, so the text does not grow.
  Measure(
      state, [](int) { ZolVidDriver::Type(FindInPanel("editorNonSortable"), "1"); },
      [](int) { ZolVidDriver::Key(FindInPanel("editorNonSortable"), ZolVidKeyBackspace); });
}

void AddCriterion(benchmark::State& state)
{
  LargeDrawing large;
  large.AddTables(GetCount(state));
  large.SelectAll();
  ZolEngine::Start("ZolQelTableSortCmd");
  // Nothing is taken back, so round 5 adds its criterion to the four before it.
  Measure(
      state, [](int) { ZolVidDriver::Click(FindInPanel("buttonAdd")); }, [](int) {});
}

void SortTables(benchmark::State& state)
{
  LargeDrawing large;
  large.AddTables(GetCount(state));
  Measure(
      state,
      [](int) {
        // Only the OK is timed. Nothing is undone, so from round 2 on the tables come as the last
        // sort left them.
        ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ZolQelTableSortDialog"),
                                          ZolVidFraDialog::OK);
      },
      [&](int) {
        large.SelectAll();
        ZolEngine::Start("ZolQelTableSortCmd");
        ZolVidDriver::Click(FindInPanel("buttonAdd"));
      });
}

#define OF_MANY(ACT) BENCHMARK(ACT)->Arg(100)->Arg(1'000)->Iterations(5)->Unit(benchmark::kMillisecond)
// TYPE is the bare enumerator: it also makes the name of the case, such as "DragSystem/Chained of
// 30".
#define OF_SYSTEM(ACT, TYPE, LENGTH)                                             \
  BENCHMARK_CAPTURE(ACT, TYPE of LENGTH, ZolDimensionSystemObject::TYPE, LENGTH) \
      ->Arg(100)                                                                 \
      ->Arg(1'000)                                                               \
      ->Iterations(5)                                                            \
      ->Unit(benchmark::kMillisecond)

OF_MANY(DeleteSheets);
OF_MANY(UndoOfDeletedSheets);
OF_SYSTEM(DragSystem, Chained, 30);
// The same chain with dimensions a twentieth as long: 100 of them span 150 instead of 3,000.
OF_SYSTEM(DragSystem, Chained, 1.5);
OF_SYSTEM(DragSystem, Stacked, 30);
OF_SYSTEM(DragSystem, Cumulated, 30);
OF_MANY(OpenSortPanel);
OF_MANY(TypeInSortPanel);
OF_MANY(AddCriterion);
OF_MANY(SortTables);

}  // namespace

// A thousand selected texts, dimensions, tables, pictures or instances.

#include "Measure.h"
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIDrwTable.h"
#include "ZolImage.h"
#include "ZolSO.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

namespace {

// The order is that of the grips in GetGrip.
enum Kind { Texts, Dimensions, Tables, Pictures, Instances };

class Selection : public ViewTest {
public:
  /** In rows of 40 from the origin upwards; all but the last are selected. */
  Selection(Kind kind, int count) : _kind(kind), _count(count)
  {
    {
      const ZolEngine::Turn turn(ZolEngine::EndsDrag);
      for (int i = 0; i < count; ++i) _all.push_back(Add(GetPlace(i)));
    }
    // The last is left out for ControlClick, which adds it.
    Select(count - 1);
  }
  ~Selection() override
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }

  /** Where it can be taken. */
  ZolMathPoint2D GetGrip(int i) const
  {
    // One for each Kind, in its order. An instance is taken on the line from (0, 0) to (10, 0) of
    // its detail: number 41 lies at (40, 30) and is taken at (45, 30).
    static const ZolMathVector2D grips[] = {{3, -1.5}, {5, 10}, {3, -3}, {3, 3}, {5, 0}};
    return GetPlace(i) + grips[_kind];
  }
  void Select(int count) const
  {
    ZolSO paths;
    for (int i = 0; i < count; ++i) paths.AddElement(GetPath(_all[i]));
    {
      const ZolEngine::Turn turn;
      // Emptied first, so that exactly the first ones are selected afterwards; Select(0) leaves
      // none.
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddSO(&paths);
    }
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-50, -50));  // the handles are drawn
  }
  void Drop(int i) const
  {
    {
      const ZolEngine::Turn turn;
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->RemoveElement(GetPath(_all[i]));
    }
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-50, -50));
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
  int GetCount() const { return _count; }

private:
  // Columns 40 apart and rows 30 apart; 1,000 things fill 25 rows.
  static ZolMathPoint2D GetPlace(int i) { return {i % 40 * 40.0, i / 40 * 30.0}; }
  ZolBaseUnknown_var Add(const ZolMathPoint2D& at)
  {
    // Three bytes for each of 40 by 40 pixels, shared by all pictures.
    static const std::vector<unsigned char> pixels(3 * 40 * 40);
    ZolIDrwTable_var table;
    ZolBaseUnknown_var picture;
    switch (_kind) {
      case Texts: return AddText(at);
      case Dimensions:
        return ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {at, at + ZolMathVector2D(20, 0)});
      case Tables: ZolIAnnBaseFactory_var(view)->CreateTable(at, 2, 2, 10, 10, table); return table;
      case Instances: {
        // Made with the first instance and then shared by all of them.
        if (!_detail) {
          _detail = ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
          AddLine(_detail, {0, 0}, {10, 0});
          AddLine(_detail, {0, 0}, {0, 10});
          // Back to the sheet of the view once the detail is drawn.
          drawing->SetCurrentSheet(sheet);
        }
        // No rotation and no scaling, only a shift to the place.
        const double place[] = {1, 0, 0, 1, at.GetX(), at.GetY()};
        return ZolDrawingDriver::AddDitto(view, _detail, place);
      }
      case Pictures:
        // The one case that leaves the switch; the picture is returned below it.
        ZolIDrwPictureFactory_var(view)->CreatePixelPicture(
            ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 40, 40)), at.GetX(), at.GetY(), picture,
            0);
    }
    return picture;
  }
  void TestBody() override {}

  ZolIView_var _detail;
  const Kind _kind;
  const int _count;
  std::vector<ZolBaseUnknown_var> _all;
};

void Select(benchmark::State& state, Kind kind)
{
  Selection selection(kind, static_cast<int>(state.range(0)));
  // Each round goes from none selected to all but the last.
  Measure(
      state, [&](int) { selection.Select(selection.GetCount() - 1); }, [&](int) { selection.Select(0); });
}

void Hover(benchmark::State& state, Kind kind)
{
  const Selection selection(kind, static_cast<int>(state.range(0)));
  // 10 rounds pass over things 1 to 10, all of them selected.
  Measure(
      state, [&](int i) { ZolViewerDriver::MoveTo(selection.GetGrip(i % 20)); }, [](int) {});
}

void ControlClick(benchmark::State& state, Kind kind)
{
  const Selection selection(kind, static_cast<int>(state.range(0)));
  // The only one not selected at the start.
  const int last = selection.GetCount() - 1;
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  Measure(
      state, [&](int) { ZolViewerDriver::Click(selection.GetGrip(last)); },
      [&](int number) {
        // Checks the click of the round before, so round 1 has none to check. Then all must be
        // selected, last + 1 of them; dropping the last makes the next click add it again.
        if (number > 1 && Selection::CountSelected() != last + 1)
          state.SkipWithError("the click selects nothing");
        selection.Drop(last);
      });
  ZolViewerDriver::SetModifiers(0);
}

void DragStep(benchmark::State& state, Kind kind)
{
  const Selection selection(kind, static_cast<int>(state.range(0)));
  ZolViewerDriver::MoveTo(selection.GetGrip(3));
  // On a selected thing and held through all rounds, so each move is a step of the same drag.
  ZolViewerDriver::Press();
  Measure(
      state, [&](int i) { ZolViewerDriver::MoveTo(selection.GetGrip(3) + ZolMathVector2D(i % 50, i % 30)); },
      [](int) {});
  ZolViewerDriver::Release();
}

void UndoOfDrag(benchmark::State& state, Kind kind)
{
  const Selection selection(kind, static_cast<int>(state.range(0)));
  ZolViewerDriver::Drag(selection.GetGrip(3), selection.GetGrip(3) + ZolMathVector2D(7, 9));
  // Gives the first Redo something to bring back before the first timed Undo.
  ZolEngine::Undo();
  Measure(
      state,
      [&](int) {
        if (!ZolEngine::Undo()) state.SkipWithError("nothing has moved");
      },
      [](int) { ZolEngine::Redo(); });
}

// KIND stands twice: once for the name of the case, as in "Hover/Tables", once for the value.
#define OF_MANY(ACT, KIND) \
  BENCHMARK_CAPTURE(ACT, KIND, KIND)->Arg(100)->Arg(1'000)->Iterations(10)->Unit(benchmark::kMillisecond)
#define OF_ALL_KINDS(ACT)   \
  OF_MANY(ACT, Texts);      \
  OF_MANY(ACT, Dimensions); \
  OF_MANY(ACT, Tables);     \
  OF_MANY(ACT, Pictures);   \
  OF_MANY(ACT, Instances)

OF_ALL_KINDS(Select);
OF_ALL_KINDS(Hover);
OF_ALL_KINDS(ControlClick);
OF_ALL_KINDS(DragStep);
OF_ALL_KINDS(UndoOfDrag);

}  // namespace

// The free end of a foreshortened dimension line: it can be put anywhere, or on a straight element, on which it then stays.

#include "Zol2DReps.h"
#include "ZolDimHandleKind.h"
#include "ZolDrwDimServices.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIQelMoveLeaderExtremity.h"
#include "ZolSO.h"
#include "ZolViewer.h"
#include "ZolVisuHandle.h"

// Moves the free end of the dimension line while its handle is dragged. Begin notes whether the
// end is tied to an element, and widens picking if it is not. A drag step looks under the cursor
// for an element that can hold the end, moves the end and draws a preview; the end step restores
// picking and records the change for undo. The steps share _isEndTied and _endReference, so begin
// has to run before drag.
typedef ZolDimAgentExt A;

// The enter and leave reactions are not set here; AddHandle fills them with the common ones.
const A::Answers A::OfForeshortened = {.movement = Zol2DManipulator::InPlane,
                                       .drawsPreview = true,
                                       .reactions = {.begin = &A::Action_Foreshortened_BeginManipulate,
                                                     .drag = &A::Action_Foreshortened_Manipulate,
                                                     .end = &A::Action_Foreshortened_EndManipulate,
                                                     .context = &A::Action_Foreshortened_Context}};

namespace {

/** While it lives, elements near the cursor are easier to reach. */
class WidePicking {
public:
  explicit WidePicking(ZolViewer* viewer) : _viewer(viewer), _size(viewer->GetPickWindowSize())
  {
    viewer->SetPickWindowSize(3 * _size, 1);
  }
  WidePicking(const WidePicking&) = delete;
  ~WidePicking()
  {
    if (ZolViewer* const viewer = _viewer) viewer->SetPickWindowSize(_size, 1);
  }

private:
  // Weak, because the viewer may be gone before the size is put back.
  ZolWeakPointer<ZolViewer> _viewer;
  int _size;
};

/** The first element under the cursor that fits. */
template <class Fits>
ZolVar<ZolPathElement> FindUnder(ZolCommand* handle, ZolNotification* event, Fits fits)
{
  const auto picked =
      ZolTake(static_cast<ZolSO*>(handle->SendCommandSpecificObject(ZolManipulator::PickAllUnder, event)));
  if (!picked) return nullptr;
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths())
    if (fits(path)) return path;
  return nullptr;
}

bool CanHold(ZolPathElement* path, const ZolMathPoint2D& end, const ZolIQelMoveLeaderExtremity_var& extremity,
             ZolMathLine2D& line)
{
  // Starts at 0, so an element the service gives no verdict on is refused.
  int isValid = 0;
  ZolDrwDimServices::IsValidAsForeShortenedBeginingPointReference(path->GetLeafElement(), isValid);
  return isValid && extremity->GetReferenceLine(path, end, line) == S_OK;
}

}  // namespace

// Gives null if there is no such end or if it does not accept the base dimension, which must be
// set before the end is used.
ZolIQelMoveLeaderExtremity_var ZolDimAgentExt::GetFarEnd() const
{
  const ZolIQelMoveLeaderExtremity_var end = GetDimensionLineForeshortened();
  ZOL_CHECK_HANDLER(end, return nullptr);
  ZOL_CHECK_TRUE(SUCCEEDED(end->SetAnnotation(GetBaseDimension())), return nullptr);
  return end;
}

void ZolDimAgentExt::Action_Foreshortened_BeginManipulate(ZolCommand* handle, ZolNotification* event, void*)
{
  const ZolIQelMoveLeaderExtremity_var end = GetFarEnd();
  if (!end) return;
  _isManipulating = true;
  // Fixed for the whole drag: an end that was free at the start may be linked and freed again on
  // the way.
  _isEndTied = end->IsExtremityLinked() == S_OK;
  _endReference = nullptr;
  if (_isEndTied)
    _endReference =
        FindUnder(handle, event, [&](ZolPathElement* path) { return end->IsOnReference(path) == S_OK; });
  else if (ZolViewer* const viewer = ZolViewer::GetCurrentViewer())
    _widePicking = std::make_shared<WidePicking>(viewer);
}

void ZolDimAgentExt::Action_Foreshortened_Manipulate(ZolCommand* command, ZolNotification* event, void*)
{
  auto* const handle = dynamic_cast<ZolVisuHandle*>(command);
  const ZolIQelMoveLeaderExtremity_var end = GetFarEnd();
  ZOL_ENSURE_PTR(handle);
  if (!end) return;
  ZolMathPoint2D point = GetManipulatorPositionAxis(handle);
  _converter.SheetToView(point);
  ZolMathLine2D line;
  // The search stops at the first fit, so line belongs to the path that is returned.
  const ZolVar<ZolPathElement> met =
      FindUnder(handle, event, [&](ZolPathElement* path) { return CanHold(path, point, end, line); });
  // A tied end that meets nothing keeps its former reference; a free one loses it.
  if (met || !_isEndTied) _endReference = met;
  if (!_endReference && end->IsExtremityLinked() == S_OK) {
    if (_isEndTied) return;  // it stays on what it lies on
    // Reached when an earlier step of this drag linked a free end and the cursor has since left
    // that element.
    end->IsolateExtremity(0);
  }
  ZOL_ENSURE_TRUE(end->MoveExtremity(_endReference, point) == S_OK);
  SendModify();

  // Read back, so that the preview shows where the end really lies and not where the cursor is.
  ZOL_ENSURE_TRUE(SUCCEEDED(end->GetExtremityPoint(point)));
  _converter.ViewToSheet(point);
  Zol2DRep* held = nullptr;
  if (met) {
    ZolMathPoint2D ends[] = {line.PointAt(0), line.PointAt(1)};
    for (ZolMathPoint2D& each : ends) _converter.ViewToSheet(each);
    held = new Zol2DLineRep(ZolMathPoint2Df(ends[0]), ZolMathPoint2Df(ends[1]));
    held->SetGraphicAttributeSet({0xFD042F02, 0xFF});
  }
  DrawWithPreview(handle, point, {held});
}

void ZolDimAgentExt::Action_Foreshortened_EndManipulate(ZolCommand*, ZolNotification*, void*)
{
  // Letting go of the object restores the pick size. For a tied end there is none.
  _widePicking = nullptr;
  _isManipulating = false;
  RefreshForeshortenedHandle();
  UpdateManipulators();
  RecordManipulation("ZolQelForeshortened", "SetPosition.UndoTitle");
}

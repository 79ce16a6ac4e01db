/*
 * Lets selected annotations, leaders and arrows be moved through ZolIEditMove2D. The general class
 * answers with a command: that of the group in the path, if there is one, or else an agent with
 * handles. The arrow class can also be moved directly, and there the order counts:
 * CreateTranslateCommand records how the picked path maps to the sheet, BeginMove notes where the
 * ends are, and Move places them from there.
 */
#include <array>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolIDftArrow.h"
#include "ZolIDuiGroupManipulatable.h"
#include "ZolIEditMovePanel.h"
#include "ZolPathElement.h"
#include "ZolQelEditMove2DAdapter.h"
#include "ZolQozCoordConverter.h"

/** A selected annotation or leader is moved, and turned, by the handles of its agent. */
class ZolDrwAnnotEditMove : public ZolQelEditMove2DAdapter {
  ZOL_CLASS(ZolDrwAnnotEditMove);

public:
  ZolBaseUnknown* GetMovePanel() { return nullptr; }

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override { return CreateAgent(path); }
  ZolCommand* CreateRotateCommand(ZolPathElement* path) override { return CreateAgent(path); }

private:
  ZolCommand* CreateAgent(ZolPathElement* path);
};

ZOL_REGISTER(ZolDrwAnnotEditMove, CodeExtension, ZolIEditMove2D, "DrwAnnotationComponent", "DrwLeader");
ZOL_BOA(ZolIEditMove2D, ZolDrwAnnotEditMove);
ZOL_TIE(ZolIEditMovePanel, ZolDrwAnnotEditMove);

// Translation and rotation both come here, since one agent has the handles for both. A group in
// the path takes precedence over the single annotation.
ZolCommand* ZolDrwAnnotEditMove::CreateAgent(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  if (ZolBaseUnknown* const group = path->FindElement(ZolIDuiGroupManipulatable::ClassId())) {
    const ZolIEditMove2D_var move = group;
    ZOL_CHECK_HANDLER(move, return nullptr);
    return move->Translate(path);  // the whole group moves
  }
  return ZolDrwAnnotManipAgent::CreateForSelection(path, GetImpl());
}

/** A free arrow can also be moved without its handles: by its two ends, on the sheet. */
class ZolDrwArrowEditMove : public ZolDrwAnnotEditMove {
  ZOL_CLASS(ZolDrwArrowEditMove);

public:
  void BeginMove(ZolMathTransformation2D& move) override;
  /** Afterwards the transformation is what the arrow has made of it. */
  void Move(ZolMathTransformation2D& move) override;

protected:
  ZolCommand* CreateTranslateCommand(ZolPathElement* path) override;

private:
  typedef std::array<ZolMathPoint2D, 2> Ends;
  Ends GetEndsOnSheet(const ZolIDftArrow_var& arrow) const;

  ZolMathTransformation2D _toSheet, _toView;  // of the path by which the arrow was picked
  Ends _start;
};

ZOL_REGISTER(ZolDrwArrowEditMove, DataExtension, ZolIEditMove2D, "DrwArrow");
ZOL_BOA(ZolIEditMove2D, ZolDrwArrowEditMove);

ZolCommand* ZolDrwArrowEditMove::CreateTranslateCommand(ZolPathElement* path)
{
  const ZolQozCoordConverter converter(path);
  // Three points fix the whole transformation. If the path doubles lengths and shifts by (10, 5),
  // they land on (10, 5), (12, 5) and (10, 7); _toSheet then does the same to other points and
  // _toView undoes it.
  const ZolMathPoint2D corners[] = {{0, 0}, {1, 0}, {0, 1}};
  ZolMathPoint2D onSheet[] = {corners[0], corners[1], corners[2]};
  for (ZolMathPoint2D& point : onSheet) converter.LeafToTop(point);
  _toSheet.Set(corners[0], corners[1], corners[2], onSheet[0], onSheet[1], onSheet[2]);
  _toSheet.Inverse(_toView);
  return ZolDrwAnnotEditMove::CreateTranslateCommand(path);
}

ZolDrwArrowEditMove::Ends ZolDrwArrowEditMove::GetEndsOnSheet(const ZolIDftArrow_var& arrow) const
{
  Ends ends;
  // The arrow numbers its ends from 1, the array from 0.
  for (int end : {1, 2}) {
    arrow->GetEndPoint(end, ends[end - 1]);
    ends[end - 1] = _toSheet * ends[end - 1];
  }
  return ends;
}

void ZolDrwArrowEditMove::BeginMove(ZolMathTransformation2D& move)
{
  const ZolIDftArrow_var arrow = GetImpl();
  ZOL_ENSURE_HANDLER(arrow);
  _start = GetEndsOnSheet(arrow);
  Move(move);
}

// The move is counted from the ends noted by BeginMove, not from the last call, so repeated calls
// do not add up.
void ZolDrwArrowEditMove::Move(ZolMathTransformation2D& move)
{
  const ZolIDftArrow_var arrow = GetImpl();
  ZOL_ENSURE_HANDLER(arrow);
  for (int end : {1, 2}) arrow->SetEndPoint(end, _toView * (move * _start[end - 1]));
  typedef ZolMathTransformation2D Transformation;
  // The ends are read back because the arrow may not have put them where it was asked to.
  const Ends ends = GetEndsOnSheet(arrow);
  const ZolMathVector2D before = _start[1] - _start[0], after = ends[1] - ends[0];
  // Applied from right to left: scale, turn, shift. Ends (0, 0) and (2, 0) that become (1, 1) and
  // (1, 5) give a scale of 2, a turn of 90 degrees and a shift by (1, 1). An arrow that began with
  // no length would divide by zero, so its move stays as given.
  if (before.Norm() > 0)
    move = Transformation(ends[0] - _start[0]) *
           Transformation(before.GetAngleTo(after), _start[0], Transformation::Rotation) *
           Transformation(after.Norm() / before.Norm(), _start[0], Transformation::Scaling);
  ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
}

#pragma once
#include "Zol2DBaseCmd.h"

class Zol2DPointIndication;

/**
 * Creates an arrow from one click to the next. An end that is clicked on an element is attached to it. Meanwhile the second end
 * follows the cursor, and snaps as leaders do; in the older way of creation, which an environment variable brings back, it is
 * the first end that follows, on the grid alone.
 */
class Zol2DBaseArrowCmd : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseArrowCmd);
  ZOL_CATALOG(Zol2DBaseArrowCmd, ZolStateCommand);

public:
  Zol2DBaseArrowCmd();
  ~Zol2DBaseArrowCmd() override;
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("Arrow"); }
  void ProcessAssocMode(const ZolAssProjectingMode&) override { _projectingMode = ZolAssOnElement; }
  void ShowWork() override;

private:
  unsigned char Condition_FirstPoint(void*);
  unsigned char Action_FirstPoint(void*);
  HRESULT CreateArrow(const ZolMathPoint2D& point);
  void PlaceOnHotPoint(int end);

  // The same agents serve both clicks.
  void PrepareFirstPoint();
  HRESULT PrepareSecondPoint();
  unsigned char Filter_SameFactory(ZolDialogAgent*, void*);

  unsigned char Condition_MoveSecondPoint(void*);
  void FollowCursor(const ZolMathPoint2D& point, int modifiers, const ZolBaseUnknown_var& element);
  unsigned char Condition_SecondPoint(void*);
  unsigned char Action_SecondPoint(void*);

  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolDialogState* _secondState = nullptr;
  // Which elements the selection agent takes.
  unsigned int _firstPickBehavior = 0, _secondPickBehavior = 0;
  /** A press on an element of another view, which is no press in free space either. */
  ZolBaseUnknown_WR _refusedEvent;
};

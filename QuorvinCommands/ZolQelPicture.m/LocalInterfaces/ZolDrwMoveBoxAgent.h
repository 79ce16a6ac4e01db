#pragma once
#include "ZolDialogAgent.h"
#include "ZolPathElement.h"
#include "ZolQelSnapToolbox.h"

/** Shows under the cursor the box of what a click would place there. It is never valued. */
class ZolDrwMoveBoxAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolDrwMoveBoxAgent);

public:
  explicit ZolDrwMoveBoxAgent(const ZolString& name, std::uint64_t behavior = 0);
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

  /** The lower left corner, on the sheet: the cursor, or the grid point of the target beside it. */
  ZolMathPoint2D GetIndicatedPoint() const;
  /** As large as it will be on the sheet. */
  HRESULT GetScaledBox(double& height, double& width) const;
  /** The view that scales it, and on whose grid it snaps. */
  HRESULT SetTargetPath(ZolPathElement* path);
  HRESULT SetBoxSize(double height, double width);

private:
  /** When another view has become active since, it is the target: an undo may have taken the former one away. */
  void FollowActiveView();

  ZolMathPoint2D _cursor;
  bool _isShiftHeld = false;
  double _height = 0, _width = 0;
  ZolBaseUnknown_var _activeView;
  ZolVar<ZolPathElement> _targetPath;
  ZolQelSnapToolbox::SnapSetting _snapSetting = ZolQelSnapToolbox::DraftingContext;
};

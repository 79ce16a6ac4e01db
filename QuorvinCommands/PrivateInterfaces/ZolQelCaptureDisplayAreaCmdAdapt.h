#pragma once
#include "ZolIQesContextSpecific.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolFrmEditor;
class ZolFrmWindow;

/** Makes what the window shows the display area of a picked view. Derived commands say how the window is turned before, and
 * what its corners are in the view. */
class ZolQelCaptureDisplayAreaCmdAdapt : public ZolStateCommand {
  ZOL_CLASS(ZolQelCaptureDisplayAreaCmdAdapt);
  ZOL_CATALOG(ZolQelCaptureDisplayAreaCmdAdapt, ZolStateCommand);

public:
  ZolQelCaptureDisplayAreaCmdAdapt() = default;
  void BuildGraph() override;

  /** Accepts the viewpoint agent when the window shows what is to be captured. */
  virtual void AnimateViewpoint(ZolFrmEditor* editor, ZolFrmWindow* window,
                                const ZolIQesContextSpecific_var& view) = 0;
  /** Opposite corners in the view, from those of the window in its model. */
  virtual void ConvertToViewPoints(const ZolMathPoint& p1, const ZolMathPoint& p2, ZolFrmEditor* editor,
                                   const ZolDrwCoordConverter& converter, ZolMathPoint2D& q1,
                                   ZolMathPoint2D& q2) = 0;

protected:
  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  unsigned char Action_AnimateViewPoint(void*);
  void Action_Cmd();

  ZolOwned<ZolDialogAgent> _viewpointAgent;
  ZolOwned<ZolPathElementAgent> _viewAgent;
};

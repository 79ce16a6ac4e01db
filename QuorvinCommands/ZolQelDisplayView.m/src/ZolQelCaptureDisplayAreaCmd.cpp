#include "ZolDrwCoordConverter.h"
#include "ZolFrmWindow.h"
#include "ZolGiveUp.h"
#include "ZolQelCaptureDisplayAreaCmdAdapt.h"
#include "ZolRectangle.h"

/** In a drawing, the window shows the sheet as it is. */
class ZolQelCaptureDisplayAreaCmd : public ZolQelCaptureDisplayAreaCmdAdapt {
  ZOL_CLASS(ZolQelCaptureDisplayAreaCmd);
  ZOL_CATALOG(ZolQelCaptureDisplayAreaCmd, ZolQelCaptureDisplayAreaCmdAdapt);

public:
  void AnimateViewpoint(ZolFrmEditor*, ZolFrmWindow* window, const ZolIQesContextSpecific_var&) override
  {
    const bool showsSheet = window->GetViewer() && window->GetViewer()->GetMain2DViewpoint();
    showsSheet ? _viewpointAgent->Accept() : ZolGiveUp(this, "NoSheet");
  }
  void ConvertToViewPoints(const ZolMathPoint& p1, const ZolMathPoint& p2, ZolFrmEditor*,
                           const ZolDrwCoordConverter& converter, ZolMathPoint2D& q1,
                           ZolMathPoint2D& q2) override;

protected:
  /** A locked view has refused the area. */
  void OnModelRestored() override
  {
    if (_viewpointAgent->IsInCurrentState()) RequestDelayedDestruction();
  }
};
ZOL_REGISTER(ZolQelCaptureDisplayAreaCmd, Implementation, ZolQelCaptureDisplayAreaCmdAdapt, "ZolNull");
ZOL_FACTORY(ZolQelCaptureDisplayAreaCmd);

/** Of a view that is turned, the area reaches to all corners of the window. */
void ZolQelCaptureDisplayAreaCmd::ConvertToViewPoints(const ZolMathPoint& p1, const ZolMathPoint& p2,
                                                      ZolFrmEditor*, const ZolDrwCoordConverter& converter,
                                                      ZolMathPoint2D& q1, ZolMathPoint2D& q2)
{
  const ZolRectangle window({p1.GetX(), p1.GetY()}, {p2.GetX(), p2.GetY()});
  const ZolRectangle area = window.GetImage([&](ZolMathPoint2D& corner) { converter.SheetToView(corner); });
  q1 = area.low;
  q2 = area.high;
}

#pragma once
#include "ZolExtIVisu.h"
#include "ZolMath2D.h"

class Zol2DBagRep;

/** Draws what an agent would align: a point, or a line with its direction, and the way that Shift adds. Registered by the host on
 * the agent. */
class ZolAlignViewAgent2DGeoVisuAdapter : public ZolExtIVisu {
public:
  ~ZolAlignViewAgent2DGeoVisuAdapter() override;
  ZolRep* BuildRep() override;
  int ModifyRep(const ZolNotification&) override { return 0; }

  /** Types are those of ZolQelAlignViewService. S_FALSE: there is nothing to draw. */
  virtual HRESULT Virtual_GetFeedbackGeometry(int& type, ZolMathPoint2D& first, ZolMathPoint2D& second) = 0;
  /** S_OK when there is one. */
  virtual HRESULT Virtual_GetTranslationStart(ZolMathPoint2D& start) = 0;
  virtual HRESULT Virtual_IsFeedbackVisible(bool& visible) = 0;

protected:
  ZolAlignViewAgent2DGeoVisuAdapter();

private:
  void Draw(Zol2DBagRep& bag);
};

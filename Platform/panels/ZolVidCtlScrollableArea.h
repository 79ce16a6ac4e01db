#pragma once
#include "ZolVidCtl.h"

/** Shows a widget that may be larger than the room there is. */
class ZolVidCtlScrollableArea : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlScrollableArea);

public:
  using ZolVidCtl::ZolVidCtl;

  void SetHandledWidget(ZolVidWidget* widget) { SetEmbededWidget(widget); }
  void SetRequestedMinimumDimension(const ZolMathPoint2Df& dimension) { _requestedMinimum = dimension; }
  const ZolMathPoint2Df& GetRequestedMinimumDimension() const { return _requestedMinimum; }
  void ScrollTo(ZolVidWidget* widget) { _shown = widget; }
  /** The widget last scrolled to; null when it has gone. */
  ZolVidWidget* GetScrolledTo() const;
  void SetVerticalScrollBarSide(int side) { _verticalScrollBarSide = side; }
  int GetVerticalScrollBarSide() const { return _verticalScrollBarSide; }

private:
  ZolMathPoint2Df _requestedMinimum;
  ZolBaseUnknown_WR _shown;
  int _verticalScrollBarSide = 0;
};

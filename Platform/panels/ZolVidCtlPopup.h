#pragma once
#include "ZolVidCtl.h"

/** A sheet that opens over the panel. While a modal one is visible, a press outside only reaches its background. */
class ZolVidCtlPopup : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlPopup);

public:
  using ZolVidCtl::ZolVidCtl;

  void SetModalFlag(int modal) { _modal = modal; }
  int GetModalFlag() const { return _modal; }
  void SetSnapSide(int side) { _snapSide = side; }
  int GetSnapSide() const { return _snapSide; }
  void SetPresenterContent(ZolVidWidget* content) { SetEmbededWidget(content); }
  void SetPopupDimension(const ZolMathPoint2Df& dimension) { _popupDimension = dimension; }
  const ZolMathPoint2Df& GetPopupDimension() const { return _popupDimension; }
  void SetPositionOffset(const ZolMathPoint2Df& offset) { _positionOffset = offset; }
  const ZolMathPoint2Df& GetPositionOffset() const { return _positionOffset; }

  /** A press outside the modal popup. */
  ZolNotification* GetModalBackgroundPressNotification();

protected:
  /** It lies over its container and needs no room there. */
  ZolMathPoint2Df ComputeDimension() const override { return {}; }

private:
  friend class ZolVidDriver;
  void OnUserBackgroundPress();

  int _modal = 0;
  int _snapSide = 0;
  ZolMathPoint2Df _popupDimension;
  ZolMathPoint2Df _positionOffset;
};

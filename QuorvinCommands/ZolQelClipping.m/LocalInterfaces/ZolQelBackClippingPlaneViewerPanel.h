#pragma once
#include "ZolFrmDialog.h"

class Zol3DViewpoint;
class Zol4x4Matrix;
class ZolDlgSpinner;
class ZolNavigation3DViewer;

/** Shows the 3D model behind a view, with the plane shapes of the interactive set, and the depth of the back plane. */
class ZolQelBackClippingPlaneViewerPanel : public ZolFrmDialog {
  ZOL_CLASS(ZolQelBackClippingPlaneViewerPanel);

public:
  ZolQelBackClippingPlaneViewerPanel();

  /** Before Build. */
  void SetClipping(const ZolBaseUnknown_var& clipping) { _clipping = clipping; }
  void Build();
  /** From now on the viewer shows nothing. */
  void RequestDelayedDestruction() override;

  /** In model units. */
  double GetDepth() const;
  void SetDepth(double depth, int notify);
  /** Null until it is built. */
  ZolDlgSpinner* GetDepthSpinner() const { return _depthSpinner; }

  /** Looks straight at the plane of the view, which lies as on the sheet. */
  HRESULT OrientViewer(ZolNavigation3DViewer* viewer, const ZolBaseUnknown_var& clipping);
  /** The camera comes to stand in a frame: right, up, towards the user. */
  HRESULT AnimateToViewpoint(ZolNavigation3DViewer* viewer, const Zol4x4Matrix* frame);

  ZolString GetResourceFilename(int level) const override;

private:
  void ShowScene();
  void AddDepth();

  ZolDlgSpinner* _depthSpinner = nullptr;
  ZolNavigation3DViewer* _viewer = nullptr;
  Zol3DViewpoint* _viewpoint = nullptr;
  ZolBaseUnknown_var _clipping;
  bool _showsScene = false;
};

#pragma once
// Widgets that stand in the 3D scene of a viewer.

#include "ZolMath2D.h"
#include "ZolMath3D.h"
#include "ZolPathElement.h"
#include "ZolVidWidget.h"

class Zol3DViewpoint;
class ZolViewpoint;
class ZolVizViewer;

class ZolV3DTopWidget : public ZolVidWidget {
  ZOL_CLASS(ZolV3DTopWidget);

public:
  ZolV3DTopWidget();
  ~ZolV3DTopWidget() override;
  /** All that live, in the order of their creation. */
  static const std::vector<ZolV3DTopWidget*>& GetAll();

  /** Null takes the widget out of the scene. */
  void SetViewpoint(ZolViewpoint* viewpoint);
  ZolViewpoint* GetViewpoint() const;

private:
  ZolBaseUnknown_WR _viewpoint;
};

/** Place and size of a widget in the scene. */
class ZolV3DLay3DConstraints {
public:
  void SetBoundingSphereRadiusInMM(double radius) { _radius = radius; }
  double GetBoundingSphereRadiusInMM() const { return _radius; }
  void SetAxis(const ZolMathAxis& axis) { _axis = axis; }
  const ZolMathAxis& GetAxis() const { return _axis; }

private:
  double _radius = 0;
  ZolMathAxis _axis;
};

/** A handle that the user drags to scale something. */
class ZolV3DCtlHandleScale : public ZolV3DTopWidget {
  ZOL_CLASS(ZolV3DCtlHandleScale);

public:
  /** One reference for the caller; null without viewpoint. */
  static ZolV3DCtlHandleScale* CreateHandleScale(Zol3DViewpoint* viewpoint);
  ZolV3DLay3DConstraints& GetConstraints() { return _constraints; }

  // Raised with ZolV3DMouseEventArgs.
  static ZolNUVEvent* Entry();
  static ZolNUVEvent* MoveOver();
  static ZolNUVEvent* Leave();
  static ZolNUVEvent* Press();
  static ZolNUVEvent* BeginDrag();
  static ZolNUVEvent* Scale();
  static ZolNUVEvent* EndDrag();
  static ZolNUVEvent* ReleaseEvt();
  static ZolNUVEvent* RightClick();
  static ZolNUVEvent* EndRightClick();

private:
  ZolV3DLay3DConstraints _constraints;
};

class ZolV3DMouseEventArgs : public ZolNUVEventArgs {
  ZOL_CLASS(ZolV3DMouseEventArgs);

public:
  static constexpr int SHIFT_MASK = 1;
  static constexpr int CTRL_MASK = 4;
  static constexpr int ALT_MASK = 8;

  ZolV3DMouseEventArgs(ZolNUVEvent* event, ZolVizViewer* viewer, const ZolMathPoint2Df& pixel, int modifiers,
                       ZolPathElement* path);

  ZolVizViewer* GetVizViewer() const { return _viewer; }
  const ZolMathPoint2Df& GetPixel() const { return _pixel; }
  int GetModifiers() const { return _modifiers; }
  /** What lies under the mouse; null for nothing. No reference is added. */
  ZolPathElement* GetPathElement() const { return _path; }

private:
  ZolVizViewer* _viewer;
  ZolMathPoint2Df _pixel;
  int _modifiers;
  ZolVar<ZolPathElement> _path;
};

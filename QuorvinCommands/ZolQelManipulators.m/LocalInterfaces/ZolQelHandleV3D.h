#pragma once
#include "ZolHandleOfGroup.h"
#include "ZolMath3D.h"
#include "ZolNUVEvent.h"
#include "ZolQelHandleInfos.h"

class ZolV3DCtlHandleScale;
class ZolV3DMouseEventArgs;
class ZolVizViewer;
ZOL_FORWARD(ZolIQelHandleConvertTransfo);

/** A handle that is a widget in the scene, so that it can be grabbed in 3D. It reports to its group, then raises events. */
class ZolQelHandleV3D : public ZolBaseUnknown, public ZolHandleOfGroup {
  ZOL_CLASS(ZolQelHandleV3D);

public:
  /** One reference for the caller; null where no widget is used. */
  static ZolQelHandleV3D* CreateQelHandleV3D(const ZolQelHandleInfos& infos);
  using ZolHandleOfGroup::LeaveGroup;

  // Events, raised with ZolQelMouseEventArgs

  static ZolNUVEvent* Entry();
  static ZolNUVEvent* MoveOver();
  static ZolNUVEvent* Leave();
  static ZolNUVEvent* Press();
  static ZolNUVEvent* BeginDrag();
  static ZolNUVEvent* Drag();
  static ZolNUVEvent* EndDrag();
  static ZolNUVEvent* ReleaseEvt();
  static ZolNUVEvent* RightClick();
  static ZolNUVEvent* EndRightClick();
  /** Not 0 when done. */
  int AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option = 0);
  int Dispatch(ZolNUVEventArgs* args);

  // Place, in the view of the manipulated object

  HRESULT GetPosition(ZolMathPoint2D& point);
  HRESULT GetPosition(ZolMathAxis2D& axis);
  HRESULT SetPosition(const ZolMathPoint2D& point);
  HRESULT SetPosition(const ZolMathAxis2D& axis);

  // ZolIQelHandle

  /** Not supported. */
  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits&) { return E_FAIL; }
  /** Only once. */
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path);
  ZolIQelHandle::ManipulationMode GetManipulationMode() { return _mode; }

  // ZolIQelHandleListener

  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown* handle);
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*);
  /** Only stored. */
  HRESULT SetTransparencyValue(unsigned int alpha);

protected:
  ~ZolQelHandleV3D() override;

private:
  ZolQelHandleV3D(ZolV3DCtlHandleScale* widget, const ZolQelHandleInfos& infos);
  static ZolNUVEventFactory* GetEventFactory();

  void Subscribe();
  void OnWidgetEvent(ZolBaseUnknown* sender, ZolV3DMouseEventArgs* args);
  void Report(ZolNUVEvent* event, ZolPathElement* picked);

  ZolMathPoint2D GetMousePosition(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel);
  void MoveTo(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel);
  /** Where the cursor is in the plane of the widget's first two directions. */
  ZolMathPoint FindPlace(ZolVizViewer* viewer, const ZolMathPoint2Df& pixel) const;
  /** The viewer of the scene when it converts; else null. */
  ZolIQelHandleConvertTransfo_var GetConverter() const;
  ZolMathPoint2D ToView(const ZolMathPoint& place);
  bool HasPlace() const;

  ZolV3DCtlHandleScale* _widget;
  ZolMathPlane _plane;                                    // of the view
  std::unique_ptr<ZolNUVEventHandlersSupport> _handlers;  // null before the first subscription
  ZolQelHandleInfos::HandleType _type;
  ZolIQelHandle::ManipulationMode _mode;
  unsigned int _transparency = 255;
};

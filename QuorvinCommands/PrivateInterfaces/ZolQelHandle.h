#pragma once
#include "ZolMath2D.h"
#include "ZolNUVEvent.h"
#include "ZolQelHandleInfos.h"

class ZolCommand;
class ZolDrwHandle;
class ZolNotification;
class ZolQVTHandle;
class ZolQelHandleCBCmd;
class ZolQelHandleV3D;
class ZolQelMouseEventArgs;
class ZolViewer;
class ZolVisuHandle;

/**
 * A handle that agents create, on a drawing, in a part or as a widget in the scene, wherever its object lies. Its owner
 * follows it by the handle's own events, or by the observable of its group; the events come first, except those of a widget.
 */
class ZolQelHandle : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelHandle);

public:
  /** One reference for the caller; null when there is no such handle. */
  static ZolQelHandle* CreateQelHandle(const ZolQelHandleInfos& infos);
  ~ZolQelHandle() override;

  virtual const ZolString& GetName() const { return _name; }

  // Events, raised with ZolQelMouseEventArgs

  static ZolNUVEvent* Press();
  static ZolNUVEvent* BeginDrag();
  static ZolNUVEvent* Drag();
  static ZolNUVEvent* EndDrag();
  static ZolNUVEvent* ReleaseEvt();
  static ZolNUVEvent* RightClick();
  static ZolNUVEvent* EndRightClick();
  /** Not 0 when done. */
  int AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option = 0);
  int RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler);
  int Dispatch(ZolNUVEventArgs* args);

  // Place, in the view of the manipulated object

  HRESULT SetPosition(const ZolMathPoint2D& point);
  /** A size above 0 is the length of a double arrow. */
  HRESULT SetPosition(const ZolMathAxis2D& axis, double size);
  /** During a drag, where the user has dragged it. */
  HRESULT GetPosition(ZolMathPoint2D& point);
  HRESULT GetPosition(ZolMathAxis2D& axis);
  /** After the view has changed its place on the sheet. The handle stays where it is until it is placed again. */
  void SetCoordConverter(ZolQozCoordConverter* converter);

  // ZolIQelHandle

  HRESULT SetHandleActionOnCB(unsigned int reactions);
  HRESULT GetHandleActionOnCB(unsigned int& reactions);
  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits);
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path);
  HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path);
  ZolIQelHandle::ManipulationMode GetManipulationMode();

  // ZolIQelHandleListener

  HRESULT Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolPathElement* picked);
  HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end);
  HRESULT HandleRemove(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT SetTransparencyValue(unsigned int alpha);

protected:
  ZolQelHandle();
  static ZolNUVEventFactory* GetEventFactory();
  /** The handle, whole; when that fails it is released, and null. */
  template <class Handle>
  static Handle* Complete(const ZolQelHandleInfos& infos, Handle* handle)
  {
    if (SUCCEEDED(CompleteHandle(infos, handle))) return handle;
    handle->Release();
    return nullptr;
  }

private:
  /** What the cursor does over the handle. */
  enum CursorState { Over, Pressed, Left };

  static HRESULT CompleteHandle(const ZolQelHandleInfos& infos, ZolQelHandle* handle);
  HRESULT CreateInSpace(const ZolQelHandleInfos& infos);
  HRESULT CreateOnDrawing(const ZolQelHandleInfos& infos);
  void Subscribe();

  /** Notifications of the visualization handle. */
  void CBMethodNotif(ZolCommand* from, ZolNotification* notification);
  /** Events of the widget. */
  void CBMethodNUV(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Raise(ZolNUVEvent* event, ZolViewer* viewer, int modifiers, ZolPathElement* path,
             const ZolMathPoint2D& position);

  void UpdateCursor(CursorState state, ZolViewer* viewer);
  /** From the x axis of the sheet to where the handle is dragged; false when that is not known. */
  bool FindAngle(double& angle);

  /** What listeners of the group get as the handle. */
  ZolBaseUnknown* GetBackEnd() const;
  ZolVisuHandle* GetVisuHandle() const;
  ZolFrmEditor* GetEditor() const;
  /** Calls an operation of the back-end's interface. */
  template <class Interface, class... Parameters, class... Arguments>
  HRESULT Ask(HRESULT (Interface::*operation)(Parameters...), Arguments&&... arguments);
  /** Calls a function with whatever knows the place of the back-end. */
  template <class Call>
  HRESULT AtPlace(Call call);
  void SetArrowLength(double length);

  ZolString _name;
  ZolQelHandleInfos::HandleType _type = ZolQelHandleInfos::Scale;
  ZolBaseUnknown_WR _editor;
  // The back-end is one of these.
  ZolDrwHandle* _onDrawing = nullptr;
  ZolQVTHandle* _inSpace = nullptr;
  ZolVar<ZolQelHandleV3D> _widget;
  /** Father of the first two; hears what they pass on. */
  ZolQelHandleCBCmd* _listener = nullptr;
  std::unique_ptr<ZolNUVEventHandlersSupport> _handlers;  // null before the first subscription
  std::vector<ZolNUVEvent*> _relayed;                     // events of the widget that are passed on
  std::vector<unsigned int> _cursors;                     // owned; empty before the first use
  ZolBaseUnknown_WR _viewer;                              // the last one to show a cursor of the handle
};

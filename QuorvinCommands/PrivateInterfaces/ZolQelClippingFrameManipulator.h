#pragma once
#include <array>
#include <optional>

#include "ZolIQelHandleObservable.h"
#include "ZolIWkvClipping.h"
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolQozCoordConverter.h"

class Zol2DRep;
class ZolDrwHandle;
class ZolQelClippingFrameResizeMenu;
class ZolQelHandle;
class ZolQelMouseEventArgs;

/**
 * The handles on the clipping frame of a view: its outline moves it, its corners reshape it, and a right click on them offers to
 * fit it to what the view holds. Whoever creates the agent builds it, and deletes it.
 */
class ZolQelClippingFrameManipulator : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelClippingFrameManipulator);

public:
  explicit ZolQelClippingFrameManipulator(ZolPathElement* view);
  ~ZolQelClippingFrameManipulator() override;
  HRESULT Build();
  void BeforeDeletion() override;

  /** Of the view on a path; null, with a failed check, without one. */
  static ZolIWkvClipping_var GetClippingView(ZolPathElement* path);

  // ---- ZolIDftViewPositioningObserver: the handles go with the view
  virtual HRESULT OnPostScaleModified(ZolBaseUnknown*) { return Refresh(); }
  virtual HRESULT OnPostAngleModified(ZolBaseUnknown*) { return Refresh(); }
  virtual HRESULT OnPostPositionModified(ZolBaseUnknown*) { return Refresh(); }

private:
  /** On the sheet: counter-clockwise from where x and y of the view are least. */
  typedef std::array<ZolMathPoint2D, 4> Corners;

  void AddHandles();
  /** While the view is clipped by its frame. */
  void ShowHandles();
  void HideHandles();
  void AddMoveHandle();
  void AddScaleHandles();
  void RemoveHandles();
  void UpdateData();
  void UpdateHandles();
  Zol2DRep* CreateOutline() const;
  /** The handles stand on the frame as the view has it now. */
  HRESULT Refresh();
  void OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int);

  // The outline
  void BeginManipulate(ZolCommand* handle, ZolNotification* notification, void*);
  void Move(ZolCommand* handle, ZolNotification* notification, void*);
  void EndManipulate(ZolCommand*, ZolNotification*, void*) { WriteFrame(); }
  void SendResizeContextNotif(ZolCommand*, ZolNotification*, void*) { OpenMenu(); }
  void SendEndResizeContextNotif(ZolCommand*, ZolNotification*, void*) { CloseMenu(); }
  /** On the sheet, and on the grid as the user wants it. */
  bool GetMousePosition(ZolCommand* handle, ZolNotification* notification, ZolMathPoint2D& point) const;

  // The corners
  void BeginScaleDragCB(ZolBaseUnknown*, ZolQelMouseEventArgs*) { UpdateData(); }
  void ScaleDragCB(ZolBaseUnknown* handle, ZolQelMouseEventArgs* arguments);
  void EndScaleDragCB(ZolBaseUnknown*, ZolQelMouseEventArgs*) { WriteFrame(); }
  void ScaleContextCB(ZolBaseUnknown*, ZolQelMouseEventArgs*) { OpenMenu(); }
  void ScaleEndContextCB(ZolBaseUnknown*, ZolQelMouseEventArgs*) { CloseMenu(); }

  void WriteFrame();
  void OpenMenu();
  void CloseMenu();

  ZolVar<ZolPathElement> _path;
  ZolQozCoordConverter _converter;  // of the view
  ZolIQelHandleObservable_var _observable;
  ZolDrwHandle* _moveHandle = nullptr;
  std::vector<ZolVar<ZolQelHandle>> _scaleHandles;
  std::optional<Corners> _start, _current;  // of the drag
  ZolMathPoint2D _mouseStart;
  ZolOwned<ZolQelClippingFrameResizeMenu> _menu;
};

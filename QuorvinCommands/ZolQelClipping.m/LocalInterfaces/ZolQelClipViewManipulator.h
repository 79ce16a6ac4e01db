#pragma once
#include "ZolIQelPolygon2D.h"
#include "ZolIWkvClipping.h"
#include "ZolList.h"
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolQozCoordConverter.h"

class ZolFrmEditor;
class ZolQel2DBoxManipAgent;

/**
 * Lets the user reshape the circle or polygon by which a view is clipped. The shape lies on the sheet; after each change its
 * profile is written to the view, as an undo step.
 */
class ZolQelClipViewManipulator : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelClipViewManipulator);

public:
  explicit ZolQelClipViewManipulator(ZolPathElement* view);
  ~ZolQelClipViewManipulator() override;
  void BeforeDeletion() override;

  /** Of the view on a path; null, with a failed check, without one. */
  static ZolIWkvClipping_var GetClippingView(ZolPathElement* path);

  // ---- ZolIDftViewPositioningObserver: the shape goes with the view
  virtual HRESULT OnPostScaleModified(ZolBaseUnknown*) { return FollowView(); }
  virtual HRESULT OnPostAngleModified(ZolBaseUnknown*) { return FollowView(); }
  virtual HRESULT OnPostPositionModified(ZolBaseUnknown*) { return FollowView(); }

private:
  bool CreateBoxAgent();
  void ObserveView();
  HRESULT FollowView();

  void UpdateClippingProfile(ZolCommand*, ZolNotification*, void*);
  void RecordModifyUndo();

  void ContextMenuCB(ZolCommand* sender, ZolNotification* notification, void*);
  void OnAddControlPoint(ZolCommand*, ZolNotification*, void*);
  void OnRemoveControlPoint(ZolCommand*, ZolNotification*, void* number);
  void Reshape(const ZolListValZolMathPoint2D& apexes);

  const ZolWeakPointer<ZolFrmEditor> _editor;
  ZolVar<ZolPathElement> _path;
  ZolIWkvClipping_var _clipping;
  ZolBaseUnknown_var _outline;
  ZolIQelPolygon2D_var _polygon;  // the same, unless it is a circle
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
  ZolQozCoordConverter _converter;  // of the view where it was last seen, as the shape lies
  ZolMathPoint2D _menuPoint;        // on the sheet
};

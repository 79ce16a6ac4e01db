#pragma once
#include "ZolHandleCursor.h"
#include "ZolHandleRelayAgent.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelSnapToolbox.h"

class ZolDrwHandle;
class ZolGroupFrameRep;
class ZolPolyPolygon2D;
ZOL_FORWARD(ZolIDuiGroupItemManipulatable, ZolIDuiGroupManipulatable);

/**
 * Moves a group of annotations by a hull drawn around it, by a cross on its origin and by its items. Between its own handles
 * and those of the group manager it passes every event on as one of its own, so that they act as one set.
 */
class ZolQelGroupManipAgent : public ZolHandleRelayAgent {
  ZOL_CLASS(ZolQelGroupManipAgent);

public:
  ZolQelGroupManipAgent(ZolPathElement* path, const ZolIDuiGroupManipulatable_var& group);

  /** The manager's handles; may be null. */
  void BuildHandles(const ZolIQelHandleObservable_var& manager);
  /** From now on the group is dragged by this item, too. */
  void AddRepTranslator(const ZolIDuiGroupItemManipulatable_var& item);

  void BeforeDeletion() override;
  void RequestDelayedDestruction() override;

private:
  ZolDrwHandle* CreateHandle(const ZolString& name);
  ZolDrwHandle* CreateGroupHandle(const ZolString& name);
  /** Null for a group that does not show its origin. */
  ZolDrwHandle* CreateOriginHandle(const ZolString& name);
  void SetUp(ZolDrwHandle* handle, bool ownRep);
  void AddHandleCallbacks(ZolDrwHandle* handle);

  /** The handles follow the group as it is now. */
  void UpdateGroupReps();
  /** Around its elements and its origin, on the sheet. */
  std::vector<float> ComputeFrame() const;
  /** On the sheet; null after a failed check, and for items without area. */
  std::unique_ptr<ZolPolyPolygon2D> GetOutline(const ZolBaseUnknown_var& item) const;
  void OnGroupModified(const char*, void*, ZolNotification*, void*, int);

  void PreactivateCB(ZolCommand*, ZolNotification*, void*);
  void EndPreactivateCB(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }
  void DragCB(ZolCommand* handle, ZolNotification* notification, void*);
  void EndDragCB(ZolCommand* handle, ZolNotification* notification, void*);

  ZolIDuiGroupManipulatable_var GetGroup() const;
  /** Of the view that holds the group, in whose coordinates it moves. */
  ZolVar<ZolPathElement> GetFatherPath() const;
  ZolMathPoint2D GetOnSheet(const ZolMathPoint2D& inFather) const;

  ZolDrwHandle* _groupHandle = nullptr;
  ZolDrwHandle* _originHandle = nullptr;
  ZolVar<ZolGroupFrameRep> _frame;  // by which the group handle is drawn
  ZolVar<ZolPathElement> _path;
  ZolHandleCursor _cursor;
  bool _isDragged = false;  // from the first move of a drag to its end
  ZolQelSettingsLocation _location = ZolQelSettingsDrafting;
  ZolQelSnapToolbox::SnapSetting _snapSetting = ZolQelSnapToolbox::DraftingContext;
  int _modelCallback = 0;
};

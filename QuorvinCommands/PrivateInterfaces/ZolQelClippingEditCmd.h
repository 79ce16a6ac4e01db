#pragma once
#include "ZolI2DBoxManipulatable.h"
#include "ZolIQelHandleObservable.h"
#include "ZolQelProfileEditCmd.h"

/** Edits a clipping that is a box, by handles; its bar offers to replace the profile, which a derived command does. */
class ZolQelClippingEditCmd : public ZolQelProfileEditCmd {
  ZOL_CLASS(ZolQelClippingEditCmd);
  ZOL_CATALOG(ZolQelClippingEditCmd, ZolQelProfileEditCmd);

public:
  /** Edits this object. */
  ZolQelClippingEditCmd(ZolPathElement* path, ZolI2DBoxManipulatable_var& object);
  /** The derived command lets the user select one. */
  ZolQelClippingEditCmd();
  ~ZolQelClippingEditCmd() override;

  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void Execute(const ZolString& itemName) override;

protected:
  ZolManipulatorAgent* CreateManipAgent() override;
  ZolStateCommand* GetSubCmd(const ZolString& itemName) override;
  ZolMathPoint2D GetBalloonAnchorPoint() override;
  HRESULT GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                          ZolListValZolBaseUnknown_var& items) override;

  /** Adds the way to the state in which the object is edited, when none was given. */
  virtual void AddSelectionBuildGraph(ZolDialogState* state) {}
  virtual ZolStateCommand* CreateReplaceProfileCmd() = 0;
  using ZolQelProfileEditCmd::EndManipulate;
  /** After each drag. */
  virtual HRESULT EndManipulate() { return S_OK; }

private:
  void CreateObservable();
  void EndManipulate(ZolCommand*, ZolNotification*, void*) { EndManipulate(); }

  ZolIQelHandleObservable_var _handleObservable;
};

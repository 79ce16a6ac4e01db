#pragma once
#include "ZolQelProfileEditCmd.h"

class ZolPathElementAgent;
class ZolQel2DBoxManipAgent;
class ZolQelCalloutManipAgent;

/**
 * Edits a callout in place: handles on its profile, and a bar by which the profile is replaced or turned round and the way of
 * moving it chosen. Its letters can be dragged once the user has freed them by the menu of a right click.
 */
class ZolQelCalloutEditCmd : public ZolQelProfileEditCmd {
  ZOL_CLASS(ZolQelCalloutEditCmd);
  ZOL_CATALOG(ZolQelCalloutEditCmd, ZolQelProfileEditCmd);

public:
  /** The callout is the leaf of the path. */
  explicit ZolQelCalloutEditCmd(ZolPathElement* path);
  ~ZolQelCalloutEditCmd() override;

  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;
  void Execute(const ZolString& itemName) override;

protected:
  /** What the items of the bar start. */
  virtual ZolStateCommand* CreateReplaceProfileCmd() = 0;
  virtual ZolStateCommand* CreateReverseNormalCmd() = 0;
  /** On the edited callout, not built yet. */
  virtual ZolQelCalloutManipAgent* CreateCalloutManipAgent() = 0;

  ZolManipulatorAgent* CreateManipAgent() override;
  ZolStateCommand* GetSubCmd(const ZolString& itemName) override;
  ZolMathPoint2D GetBalloonAnchorPoint() override;
  HRESULT GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                          ZolListValZolBaseUnknown_var& items) override;
  void AfterDeleteManip() override { EndTextMove(); }
  void AfterEndSubCmd() override;

private:
  enum ManipPreference : int { Translate = 1, FreeManip = 2 };
  int GetManipPreference() const;
  void SetManipPreference(int preference);

  ZolManipulatorAgent* CreateProfileAgent();
  /** For a callout that has nobody to answer for its profile. */
  ZolManipulatorAgent* CreateLineAgent();

  bool Filter_CalloutText(ZolDialogAgent* agent, void*);
  unsigned char Action_CalloutTextManip(void*);
  unsigned char Action_CalloutMenu(void*);
  void Action_CalloutTextFree(ZolCommand*, ZolNotification*, void*);
  void Action_EndCalloutTextMove(ZolCommand*, ZolNotification*, void*);
  void EndTextMove();
  void TakeBackDrag();

  ZolOwned<ZolPathElementAgent> _textAgent, _menuAgent;
  ZolOwned<ZolQel2DBoxManipAgent> _textMoveAgent;
  ZolVar<ZolPathElement> _movedText;
  ZolBaseUnknown_var _resultingView;
  ZolString _repository = "DraftingSession";
};

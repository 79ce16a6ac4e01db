#pragma once
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolBarView;
class ZolIndicationAgent;
class ZolManipulatorAgent;
class ZolPathElement;
ZOL_FORWARD(ZolIQelBarViewExecuteComponent);

/**
 * Base of commands that edit an element by handles, with a bar of further operations beside it. An operation of the bar may
 * be a command of its own: handles and bar are away while it runs. A click in free space ends the edition.
 */
class ZolQelProfileEditCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelProfileEditCmd);

public:
  ~ZolQelProfileEditCmd() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  void BeforeDeletion() override;

  /** Carries out an item of the bar. */
  virtual void Execute(const ZolString& itemName) = 0;

  // What the handles tell: the bar is away while one is dragged.
  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement*) { return S_OK; }
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*);
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*);
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

protected:
  explicit ZolQelProfileEditCmd(const ZolString& name);

  /** Completes the graph about the state in which the element is edited. */
  void FinishBuildGraph(ZolDialogState* mainState);
  /** Starts the command that belongs to an item of the bar, in place of the one that runs. */
  void ExecuteSubCmd(const ZolString& itemName);

  /** A new one on the edited element. */
  virtual ZolManipulatorAgent* CreateManipAgent() = 0;
  virtual ZolStateCommand* GetSubCmd(const ZolString& itemName) = 0;
  /** Where the bar stands. */
  virtual ZolMathPoint2D GetBalloonAnchorPoint() = 0;
  /** The items call `component`. S_FALSE: the element is edited without a bar. */
  virtual HRESULT GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                                  ZolListValZolBaseUnknown_var& items) = 0;
  virtual void BeforeCreateManip() {}
  virtual void AfterDeleteManip() {}
  virtual void BeforeStartSubCmd() {}
  virtual void AfterEndSubCmd() {}
  /** The user has clicked in free space. */
  virtual void Exit() {}

  // Set by derived commands at construction.
  ZolVar<ZolPathElement> _path;
  ZolBaseUnknown_var _element;

  ZolVar<ZolManipulatorAgent> _manipAgent;
  ZolVar<ZolBarView> _barView;
  ZolOwned<ZolIndicationAgent> _exitAgent;
  ZolOwned<ZolDialogAgent> _subCmdAgent;
  ZolOwned<ZolDialogAgent> _subCmdEndAgent;  // valued however the command of the bar ends
  ZolVar<ZolStateCommand> _subCmd;
  ZolDialogTransition* _endOfSubCmd = nullptr;
  bool _isFirstShow = true;

private:
  void HideWork() override;
  void ShowWork() override;
  void OnModelRestored() override;

  unsigned char Action_CreateManip(void*);
  unsigned char Action_DeleteManip(void*);
  unsigned char Action_ShowBarView(void*);
  unsigned char Action_HideBarView(void*);
  unsigned char Action_StartSubCmd(void*);
  unsigned char Action_EndSubCmd(void*);
  unsigned char Action_Exit(void*);

  /** With the ways to the commands of its items and back. False when the graph cannot be completed. */
  bool AddBarView(ZolDialogState* mainState, const ZolListValZolBaseUnknown_var& items);
  ZolMathPoint GetBarPosition();
  void LeaveSubCmd();
};

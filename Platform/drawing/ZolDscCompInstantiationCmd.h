#pragma once
#include <optional>

#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
ZOL_FORWARD(ZolI2DDitto, ZolISketch);

/**
 * Places an instance of a component: the user picks the component, on any sheet, and clicks where the instance is to stand.
 * What differs between kinds of documents is left to derived commands.
 */
class ZolDscCompInstantiationCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDscCompInstantiationCmd);
  ZOL_CATALOG(ZolDscCompInstantiationCmd, ZolStateCommand);

public:
  /** The component, as ZolILinkableObject; null: the user picks it. */
  explicit ZolDscCompInstantiationCmd(void* component);
  ~ZolDscCompInstantiationCmd() override;
  /** It starts again after each instance. */
  void RepeatCommand() { SetRepeatMode(1); }

  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  /** In which the next instance is made; null when there is none. */
  virtual ZolISketch_var GetInstantiationSketch() = 0;
  /** Picks another sheet, while the component is looked for and while the place is. */
  virtual ZolPathElementAgent* CreateSheetActivationAgent() = 0;
  virtual ZolString GetPreferenceRepositoryName() = 0;
  virtual HRESULT AdaptInstanceScale(ZolBaseUnknown* ditto) = 0;
  /** The component is found, or no longer looked for: back to the sheet for which it was. */
  virtual unsigned char RestoreCommandSheet() = 0;
  virtual unsigned char OnSheetActivation(void*) = 0;
  /** Its component stands on no sheet yet. */
  virtual unsigned char ExposeInstances(void*) = 0;
  virtual HRESULT GetMultiSheetMode(bool& on) = 0;
  virtual HRESULT SetMultiSheetMode(bool on) = 0;
  virtual HRESULT DeleteElement(ZolBaseUnknown* element) = 0;
  /** From the view of the path. */
  virtual HRESULT ConvertPointToWorkingView(ZolPathElement* path, ZolMathPoint2D& point) = 0;

protected:
  HRESULT SelectElements(const ZolListValZolBaseUnknown_var& elements);

  ZolOwned<ZolPathElementAgent> _sheetActivationAgent;
  ZolBaseUnknown_var _component;          // a detail; null until it is picked
  ZolListValZolBaseUnknown_var _created;  // of this run

private:
  unsigned char SelectComponent(void*);
  unsigned char PlaceInstance(void*);
  ZolMathPoint2D GetPointInWorkingView();
  bool CanHoldInstance(const ZolISketch_var& sketch) const;

  std::optional<bool> _multiSheetMode;  // before this run
  ZolOwned<ZolPathElementAgent> _componentAgent, _viewAgent;
  ZolOwned<Zol2DPointIndication> _placeAgent;
};

#pragma once
#include "Zol2DBasePathElementAgent.h"
#include "ZolAssModes.h"
#include "ZolContextWarning.h"
#include "ZolDrwSystemSwitch.h"
#include "ZolIQozView.h"
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

/** Makes annotations follow an element: their place, or only their angle. */
class ZolDrwAssocCreateCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwAssocCreateCmd);
  ZOL_CATALOG(ZolDrwAssocCreateCmd, ZolStateCommand);

public:
  /** "CreateOri": only the angle. */
  explicit ZolDrwAssocCreateCmd(const ZolString* variant);
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

private:
  bool CreateAgents();
  void Action_CollectAnnotations();
  unsigned char Filter_Element(ZolDialogAgent*, void*);
  unsigned char Condition_WarningNeeded(void*) { return _warning.IsNeeded(_elementAgent); }
  unsigned char EnterAction_ShowDlgBox(void*) { return _warning.Show(_elementAgent); }
  unsigned char LeaveAction_HideDlgBox(void*) { return _warning.Hide(); }
  unsigned char Action_CreateLinks(void*);

  struct Picked {
    ZolBaseUnknown_var element;
    ZolIQozView_var view;  // in which it was picked
    bool isInRepContext = false;
  };
  Picked GetPicked() const;
  static bool IsLinkable(const ZolBaseUnknown_var& annotation, const Picked& picked);
  /** False when no further annotation is to be linked. */
  bool CreatePositionLink(ZolPathElement* path, const ZolBaseUnknown_var& element, ZolAssProjectingMode mode);

  const bool _onlyAngle;
  ZolOwned<Zol2DBasePathElementAgent> _annotationAgent;
  ZolOwned<Zol2DBasePathElementAgent> _elementAgent;
  ZolContextWarning _warning{*this};
  ZolDrwSystemSwitch _systemSwitch;

  std::vector<ZolVar<ZolPathElement>> _annotations;
};

/** Frees the selected annotations from the elements that they follow: their place, or only their angle. */
class ZolDrwAssocDeleteCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwAssocDeleteCmd);
  ZOL_CATALOG(ZolDrwAssocDeleteCmd, ZolStateCommand);

public:
  /** "DeleteOri": only the angle. */
  explicit ZolDrwAssocDeleteCmd(const ZolString* variant);
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  const bool _onlyAngle;
};

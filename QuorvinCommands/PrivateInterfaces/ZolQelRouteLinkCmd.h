#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElement;
class ZolPathElementAgent;
class ZolQel2DBoxManipAgent;
class ZolQelAnnotInstantiationManipProxy;
class ZolQelTableInstantiationManipProxy;
class ZolQelTableManipAgent;
class ZolVidFraPanel;
ZOL_FORWARD(ZolIDrwTextTemplate);

/**
 * Links instances of templates that have no targets yet, or other ones. Coloured overlays tell how far each text or cell
 * is linked. The user may select some of them; then he picks the element that they are to show, or presses a button of a
 * small panel. A press in free space ends the command.
 */
class ZolQelRouteLinkCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelRouteLinkCmd);
  ZOL_CATALOG(ZolQelRouteLinkCmd, ZolStateCommand);

public:
  explicit ZolQelRouteLinkCmd(int mode = 0);
  ~ZolQelRouteLinkCmd() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  /** Appends those that a routing would concern. */
  HRESULT GetTextTemplates(ZolListValZolBaseUnknown_var& templates) const;

  // Overlays and panel: also for a command that runs this one

  void HideWork() override;
  void ShowWork() override;

protected:
  // What the host knows

  /** Picks what links can lead to. */
  virtual HRESULT CreateLinkElementAgent(ZolPathElementAgent*& agent) = 0;
  virtual ZolDialogState* CreateObjectSelectionState(const ZolString& name) = 0;
  /** The buttons of the panel, a bit for each, and their names. S_FALSE: no panel. */
  virtual HRESULT GetRouteOptions(int& buttons, ZolUnicodeString& rep, ZolUnicodeString& prod,
                                  ZolUnicodeString& system) = 0;
  /** What the button stands for: a path or a descriptor. */
  virtual HRESULT GetRouteTarget(int option, ZolBaseUnknown_var& target) = 0;

private:
  /** A text with its overlay, and the agent that takes clicks on it. */
  struct Text {
    ZolVar<ZolQelAnnotInstantiationManipProxy> overlay;
    ZolOwned<ZolQel2DBoxManipAgent> agent;
  };
  /** The same for the cells of a table. */
  struct Table {
    ZolVar<ZolQelTableInstantiationManipProxy> overlay;
    ZolOwned<ZolQelTableManipAgent> agent;
  };
  /** A text or cell, and what its overlay tells. */
  struct Link {
    ZolIDrwTextTemplate_var annTemplate;
    ZolBaseUnknown_var instance;  // the text itself, or the table
    unsigned char& isSelected;
    int& status;
  };

  bool CreateAgents();
  unsigned char Filter_HasLinkTemplate(ZolDialogAgent* agent, void*);
  unsigned char Filter_LinkElement(ZolDialogAgent* agent, void*);
  unsigned char Filter_FreeSpace(ZolDialogAgent* agent, void*);
  void Action_SelectAnnotationTemplate();
  unsigned char Action_LaunchRouteOptionsPanel(void*);
  void Action_RouteFromLinkElement();
  void Action_RouteFromRoutingOptions();
  unsigned char Action_UpdateTableProxyVisualization(void*);
  void Action_GetSelectedCellsCB(ZolCommand* agent, ZolNotification*, void*);
  /** After the user's undo or redo of a routing. */
  unsigned char UR_UpdateOverlays(void*);

  void ShowInstances();
  void HideInstances();
  /** What is deleted is no longer routed, until it comes back. */
  void OnInstanceEvent(const char*, void*, ZolNotification*, void*, int);
  void LaunchManipulators(const ZolPathElement& instance);
  void LaunchTextManipulator(ZolPathElement* text);
  void LaunchTableManipulator(ZolPathElement* table);
  /** Those that a routing would concern: the selected ones, else all. */
  std::vector<Link> GetLinks() const;
  std::vector<Link> GetAllLinks() const;
  /** The target is a path or a descriptor. */
  HRESULT RouteLinksToElement(ZolBaseUnknown* target);

  ZolOwned<ZolPathElementAgent> _templateAgent, _linkElementAgent;
  ZolOwned<ZolDialogAgent> _optionsAgent, _endAgent, _balloonAgent, _orientationAgent;
  ZolOwned<ZolVidFraPanel> _optionsWindow;

  ZolListValZolBaseUnknown_var _instances;  // the paths of what the user has picked
  std::vector<Text> _texts;
  std::vector<Table> _tables;
  bool _areShown = false;  // the instances, also when none is left
};

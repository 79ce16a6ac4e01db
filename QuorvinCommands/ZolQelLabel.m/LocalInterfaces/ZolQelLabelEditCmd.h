#pragma once
#include "ZolApplicationKeys.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class Zol2DBasePathElementAgent;
class Zol2DPointIndication;
class ZolDlgContextualMenu;
class ZolDlgPushItem;
class ZolManipulatorAgent;
class ZolQelLabelInEditionProxy;
class ZolQelLegendModificationPanel;
class ZolQelModifiableInLabelAnnotProxy;
class ZolVidFraWindow;

/**
 * Edits a label in place. Its annotations are selected, moved and edited as if they lay in the view; a click beside the label
 * ends it. In a label template the user also says what can be changed in the instances, and gives it a legend and a name.
 */
class ZolQelLabelEditCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelLabelEditCmd);
  ZOL_CATALOG(ZolQelLabelEditCmd, ZolStateCommand);

public:
  enum Mode : int { Template = 0, Instance = 1 };

  /** The edition of a text or table of the label opens at once when it is given. */
  ZolQelLabelEditCmd(ZolPathElement* label, Mode mode,
                     const ZolIDrwAnnotationComponent_var& initialAnnotation = nullptr);

  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** What the handles on the selected annotations leave to them. */
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

private:
  bool CreateAgents();
  void OpenTemplateWindow();
  ZolQelLegendModificationPanel* GetPanel() const;
  /** The panel shows what an undo has left of them, unless the user has changed them in it. */
  void FollowLegendAndName();
  void WriteLegendAndName();

  unsigned char Filter_AnnotationInLabel(ZolDialogAgent* agent, void*);
  unsigned char Condition_OutsideLabel(void*);
  unsigned char Action_EditAnnotation(void*);
  unsigned char Action_BuildContextualMenu(void*);
  unsigned char Action_SelectAnnotation(void*);
  unsigned char Action_KeyboardEvent(void*);
  unsigned char Action_ClearSelection(void*);

  // Selection and edition of its annotations

  /** Cut at the label's own annotation; null for a path that leads elsewhere. */
  ZolVar<ZolPathElement> GetAnnotationPath(const ZolPathElement* path) const;
  ZolVar<ZolPathElement> MakeAnnotationPath(const ZolBaseUnknown_var& annotation) const;
  ZolVar<ZolPathElement> GetLastSelected() const;
  void SelectOnly(ZolPathElement* path);
  /** With a string the edition of a text begins with that in place of its own. */
  void StartAnnotationEdition(const ZolVar<ZolPathElement>& annotation,
                              const ZolUnicodeString* initialString);
  void SelectNext(bool backwards);

  // What is shown for the selected, the modifiable and the whole

  struct Selected {
    ZolBaseUnknown_var annotation;
    bool isEdited;
    ZolManipulatorAgent* agent;  // null for one without handles
  };
  void HideWork() override;
  void ShowWork() override;
  void CB_SelectionChanged(const char*, void*, ZolNotification*, void*, int);
  void CB_LabelModified(const char*, void*, ZolNotification*, void*, int);
  /** The selected annotations have their handles. */
  void FollowSelection();
  ZolManipulatorAgent* MakeManipAgent(const ZolBaseUnknown_var& annotation, bool isEdited);
  static void EndManipAgents(const std::vector<Selected>& unselected);
  void ShowModifiableAnnotations();
  void HideModifiableAnnotations();

  // Menu

  struct Offer;
  Offer FindOffer() const;
  void FillMenu(ZolDlgContextualMenu* menu);
  void CB_ModifiableInLabel(ZolCommand*, ZolNotification*, void* item);
  void CB_RouteLinkTemplate(ZolCommand*, ZolNotification*, void*);
  void CB_QueryObjectLink(ZolCommand*, ZolNotification*, void*);
  void CB_Isolate(ZolCommand*, ZolNotification*, void*);
  void CB_SetLabelMasterAnn(ZolCommand*, ZolNotification*, void*);
  void CB_ClearLabelMasterAnn(ZolCommand*, ZolNotification*, void*);
  void CB_Properties(ZolCommand*, ZolNotification*, void*);

  const ZolVar<ZolPathElement> _path;
  ZolIAnn2DSymbol_var _label;
  const Mode _mode;
  ZolIDrwAnnotationComponent_var _initialAnnotation;
  ZolIDrwAnnotationComponent_var _edited;  // by the command on top

  ZolOwned<Zol2DBasePathElementAgent> _selectionAgent, _contextAgent, _editAgent;
  ZolOwned<ZolDialogAgent> _keyboardAgent, _okAgent, _cancelAgent;
  ZolOwned<Zol2DPointIndication> _pointIndication;
  ZolOwned<ZolVidFraWindow> _window;  // with legend and name of a template

  std::vector<Selected> _selected;
  ZolListPtrZolBaseUnknown _manipAgents;
  ZolVar<ZolQelLabelInEditionProxy> _frame;
  std::vector<ZolVar<ZolQelModifiableInLabelAnnotProxy>> _marks;
  ZolListValZolBaseUnknown_var _modifiable;  // those that are marked
  ZolApplicationKeys _keys;
};

#pragma once
#include "ZolContextWarning.h"
#include "ZolQelAnnotCmd.h"
#include "ZolSheetChoice.h"

class Zol2DPointIndication;
class ZolPathElementAgent;
class ZolQelRouteLinkCmd;
class ZolQelTablePositionAgent;
struct ZolTableAcquisition;
ZOL_FORWARD(ZolISheet);

/**
 * Places instances of a text, table or label: one on each picked element, whose values their link templates then show, or
 * one at a free point. A single instance with a leader can be moved away from its element. Links that found no target are
 * left to the command that routes them, which runs inside this one.
 */
class ZolQelAnnTemplateInstantiationCmd : public ZolQelAnnotCmd {
  ZOL_CLASS(ZolQelAnnTemplateInstantiationCmd);
  ZOL_CATALOG(ZolQelAnnTemplateInstantiationCmd, ZolQelAnnotCmd);

public:
  enum Kind : int { TableTemplate = 0, Label = 1, TextTemplate = 2, NoTemplate = -1 };

  /** With `takesContainers` instances can also be put into annotation containers. */
  ZolQelAnnTemplateInstantiationCmd(const ZolBaseUnknown_var& annTemplate, unsigned char takesContainers);
  /** The user chooses the template. */
  ZolQelAnnTemplateInstantiationCmd(Kind kind, unsigned char takesContainers);
  ~ZolQelAnnTemplateInstantiationCmd() override;
  /** The command starts again after its end, with the same template if it was given. */
  void RepeatCommand();
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  static Kind GetKind(const ZolBaseUnknown_var& annTemplate);

protected:
  // What the host knows

  /** Null: the sheet cannot be changed. */
  virtual ZolPathElementAgent* CreateSheetSelectionAgent() = 0;
  virtual ZolQelRouteLinkCmd* CreateRouteLinkCommand() = 0;
  /** The infos are those of the dimension on which the text was placed. */
  virtual HRESULT ResolveTextLinksOnDimension(const ZolBaseUnknown_var& text,
                                              const ZolBaseUnknown_var& infos) = 0;

  void HideWork() override;
  void ShowWork() override;
  ZolPathElement* GetPathElementForPositionManager() override;
  ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* factoryPath) override;

private:
  void Initialize();
  /** With which the user places the instances of the last run. */
  static void EndBars();
  bool BuildAgents();
  ZolQelTablePositionAgent* CreatePositionAgent(const char* name, unsigned int style);

  /** All but the final one. */
  struct States {
    ZolDialogState *start, *element, *point, *warning, *warning2;
  };
  States AddStates();
  void AddTransitions(const States& states);

  // The template
  void EnterAction_AnnTemplate();
  void EnterAction_AnnTemplatePreSelection();
  unsigned char Filter_Template(ZolDialogAgent* agent, void*);
  unsigned char Condition_OneAnnTemplate(void*);
  void Action_SetAnnTemplateFromAgent();
  ZolBaseUnknown_var GetChosenTemplate() const;
  int GetNumberOfLeaders() const;

  // The targets
  void EnterAction_TargetElement();
  unsigned char Condition_SeveralElements(void*);
  unsigned char Condition_OnlyTemplate(void*);
  unsigned char Condition_AnnWithoutLeader(void*);
  void Action_ResetTargets();
  void Action_UpdateTargetSheet();
  unsigned char Filter_BodySelection(ZolDialogAgent* agent, void*);
  bool IsUseful(const ZolPathElement& target) const;
  /** The useful ones. */
  int CountTargets() const;
  void DropUselessTargets();

  // Elements outside the context
  ZolPathElement* FindTargetOutsideContext() const;
  unsigned char Condition_WarningDlgBox(void*);
  unsigned char EnterAction_ShowWarningDlgBox(void*);
  unsigned char LeaveAction_HideWarningDlgBox(void*) { return _warning.Hide(); }

  // The sheet
  unsigned char Filter_SelectionOfTargetSheet(ZolDialogAgent* agent, void*);
  unsigned char Action_ChangeSheet(void*);
  HRESULT ReturnToTargetSheet();

  // Creation
  unsigned char Action_CreateAnn(void*);
  HRESULT CreateAnnFromTargetElement();
  /** S_FALSE for an empty text, which is not kept. */
  HRESULT CreateAnnOnTarget(ZolPathElement* target, const ZolTableAcquisition& place,
                            ZolVar<ZolPathElement>& path);
  HRESULT CreateAnnFromIndication();
  HRESULT Orient(const ZolBaseUnknown_var& instance, const ZolBaseUnknown_var& element) const;
  static unsigned char IsEmptyText(const ZolBaseUnknown_var& instance);

  /** The number of an instance is that of its target. */
  HRESULT RouteInstancesOnTargetElement(bool hasEmptyText);

  // Placement of a single instance with leader
  unsigned char EnterAction_TakeBody(void*);
  unsigned char Condition_ChangeAnnAnchorPoint(void*);
  unsigned char Condition_PositionAnnotationBody(void*);
  unsigned char Action_FinishPositionAnnotationBody(void*);
  void AttachBody(const ZolVar<ZolPathElement>& target);
  void EndBodyInFreeSpace();

  // The end of a run
  void EnterAction_ShowBalloon();
  /** S_FALSE when no table can be lined up. */
  HRESULT ShowPositioningBar(const ZolQelTablePositionAgent& agent) const;
  void ShowAnchorBar(const ZolQelTablePositionAgent& agent) const;
  void SelectInstances();
  void EnterAction_LaunchRoutingCmd();
  unsigned char Action_End(void*);

  Kind _kind = NoTemplate;
  const bool _isTemplateGiven;
  const bool _takesContainers;
  bool _isRepeated = false;
  int _snapsText = 0, _snapsLeader = 0;
  ZolSheetChoice _sheetChoice;

  ZolBaseUnknown_var _template;
  ZolISheet_var _targetSheet;                      // of the first target
  ZolListValZolBaseUnknown_var _createdInstances;  // their paths

  ZolOwned<ZolPathElementAgent> _sheetAgent, _templateAgent;
  ZolOwned<ZolQelTablePositionAgent> _targetAgent, _bodyAgent;
  ZolOwned<ZolDialogAgent> _preselectionAgent;
  ZolOwned<Zol2DPointIndication> _moveAgent;
  ZolOwned<ZolQelRouteLinkCmd> _routeLinkCmd;
  ZolContextWarning _warning{*this};
  ZolDialogState* _finalState = nullptr;
  ZolDialogTransition* _end = nullptr;  // its condition is that of the run
};

#pragma once
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelViewDefinition.h"
#include "ZolStateCommand.h"

class ZolHjqViewpointAgent;
class ZolIndicationAgent;
class ZolPathElementAgent;
class ZolQelViewCreationDlg;
ZOL_FORWARD(ZolIView, ZolIWkvChangeViewSupport);

/**
 * Defines a new layout view, or edits the definition of one or several: on what they lie, how they are turned there, and from
 * where they look. Every edit in its dialog reaches all views at once; where they differ, the dialog says so. What kinds of
 * views there are and how they are made is up to derived commands.
 *
 * Angles are in degrees, as the user reads them: a derived command may count them the other way round than its views do.
 */
class ZolWkvViewChangeViewSupportCmd : public ZolStateCommand {
  ZOL_CLASS(ZolWkvViewChangeViewSupportCmd);
  ZOL_CATALOG(ZolWkvViewChangeViewSupportCmd, ZolStateCommand);

public:
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** The one view that it defines. */
  HRESULT GetResultView(ZolBaseUnknown_var& view);

protected:
  /** The type is that of the dialog, an `int`. The name is shown as support of a view that follows nothing. */
  ZolWkvViewChangeViewSupportCmd(void* dialogType, const ZolUnicodeString& referenceName);

  // What a derived command supplies

  virtual ZolPathElementAgent* CreateSupportReferenceAgent() = 0;
  virtual ZolPathElementAgent* CreateOrientationReferenceAgent() = 0;
  virtual ZolHjqViewpointAgent* CreateViewpointAgent() = 0;
  /** The initial state. */
  virtual ZolDialogState* CreateSelectViewState(const ZolString& name) = 0;
  virtual ZolDialogState* CreateEditionState(const ZolString& name) = 0;
  /** Valued when the user turns a view round in its preview. */
  virtual ZolDialogAgent* CreatePreviewAgent(const ZolString& name) = 0;
  virtual void HighlightSupportReference(ZolBaseUnknown_var& reference, unsigned char on) = 0;
  virtual unsigned char IsScaleInheritanceAvailable() = 0;
  /** Whether the new view takes this scale. */
  virtual unsigned char GetInheritedScale(double& scale) = 0;
  /** The views lie on their new support; the capture is null unless one was picked. */
  virtual HRESULT ProcessSupportCapture(ZolListValZolBaseUnknown_var& views, ZolBaseUnknown_var& capture,
                                        ZolPathElement* support, ZolBaseUnknown_var& output) = 0;
  virtual void OnViewsModified(ZolListValZolBaseUnknown_var& views) = 0;
  /** Puts a view of another kind in the place of the given one. */
  virtual HRESULT ReplaceViewForType(ZolBaseUnknown_var& view, ZolBaseUnknown_var& supportReference,
                                     unsigned char associative, ZolQelViewType type,
                                     const ZolMathTransformation& supportPlacement) = 0;
  virtual HRESULT GetPathTransformation(ZolPathElement* path, ZolMathTransformation& placement) = 0;
  virtual unsigned char IsAngleSignReversed() = 0;
  virtual HRESULT GetListOfGVS(ZolBaseUnknown_var& view, ZolListValZolUnicodeString& ids,
                               ZolListValZolUnicodeString& names) = 0;
  virtual HRESULT GetCurrentGVS(ZolUnicodeString& id) = 0;
  virtual HRESULT SetCurrentGVS(ZolUnicodeString& id) = 0;
  virtual HRESULT ApplyGVS(ZolBaseUnknown_var& view, ZolUnicodeString& id) = 0;
  virtual void Refresh() = 0;
  virtual ZolUnicodeString GetReferenceName(ZolBaseUnknown_var& reference) = 0;
  virtual void AfterViewsModified(ZolListValZolBaseUnknown_var& views) = 0;

  void HideWork() override;
  void ShowWork() override;

private:
  typedef ZolVar<ZolIWkvChangeViewSupport> View;
  typedef std::vector<View> Views;

  /** What the user is to pick. */
  enum Wanted : int {
    Nothing,
    Support,
    SupportToFollow,  // by views that follow none yet
    Line,
    Surface,
    ViewpointReference,
    ViewpointPoint
  };
  /** The acquisitions that ForceTypeIfAgentOnViewEditionState ends. */
  enum Pending : int { PendingSupport = 0, PendingOrientation = 1, PendingAny = 2 };

  // The graph
  bool SortObjectsInCSO();
  bool CreateDialog();
  bool CreateAgents();
  bool CreateStates();
  void AddNewViewTransitions();
  void AddViewpointTransitions(ZolDialogState* between);
  void AddSupportTransitions();
  /** An action that changes views. */
  ZolDiaAction* Change(const ZolCommandMethod& method);
  bool Has(int dialogTypeBit) const { return (_dialogType & dialogTypeBit) != 0; }

  // The views, from their selection to the end
  unsigned char Action_SelectViewAgent();
  bool TakeSelectedViews();
  /** Those that nobody has deleted meanwhile. */
  Views GetViews() const;
  /** The one that is created; null with a failed check when there are several. */
  View GetNewView() const;
  void TellViewsModified();
  unsigned char Action_OKAgent();
  HRESULT ApplyViewStyle();
  void Action_CancelAgent();
  void OnModelRestored() override;
  /** To the deletion of what the dialog shows. */
  void ListenTo(const ZolBaseUnknown_var& element);
  void OnShownEvent(const char* event, void* publisher, ZolNotification*, void* data, int id);

  ZolUnicodeString BuildMessage(const ZolString& key) const;
  HRESULT SetStatusBarMessage(const ZolString& key);
  HRESULT DisplayErrorDialogBoxForOrientationSelection();

  // What the dialog shows of the views at first, and after an undo
  struct ViewData;
  HRESULT GetListsOfCommonIID();
  bool Initialize();
  HRESULT InitializeForCreation();
  HRESULT ShowNewView();
  HRESULT GetViewData(const View& view, ViewData& data);
  HRESULT GetCommonData(ViewData& all);
  ZolUnicodeString GetSupportName();
  HRESULT InitializeSupportAndOrientation();
  HRESULT ShowSupport();
  HRESULT InitializeViewpoint();
  HRESULT InitializeGVS();
  void ShowInversion();
  void ShowAngle(double angle);
  void ShowViews();

  // What the user picks
  HRESULT AddOrRemoveAgentOnViewEditionState(ZolDialogAgent* agent, unsigned char add);
  HRESULT IsAgentOnViewEditionState(ZolCommand* agent) const;
  void StartAcquisition(ZolDialogAgent* agent, Wanted wanted, const char* prompt);
  HRESULT AwaitNothing();
  unsigned char Action_ActivateSelectSupportAgent();
  unsigned char Action_ActivateSelectOrientationAgent();
  void Action_ActivateViewpointRefAgent();
  void Action_ActivateViewpointPointAgent();
  HRESULT ForceTypeIfAgentOnViewEditionState(int pending);
  HRESULT RemoveSelectAgentsAndRemoveHighlightReferences();
  void RemoveHighlights();
  HRESULT EndAcquisition();
  const ZolListValZolString& GetSupportTypes(bool isAssociative) const;
  HRESULT SetReferenceAgentListOfIID();
  void ShowAssociativity(ZolQelAssociativityMode mode);
  unsigned char Filter_SupportRefAgent(ZolDialogAgent*, void*);
  unsigned char Filter_OrientationRefAgent(ZolDialogAgent*, void*);
  ZolVar<ZolPathElement> GetSupportReferenceFromAgent(ZolMathTransformation& placement);
  void AwaitOrientationReference();
  HRESULT GetOrientationReferenceFromAgent(unsigned char keep, ZolBaseUnknown_var& element,
                                           ZolMathTransformation& placement);
  HRESULT HighlightOrientationReference(ZolPathElement* path, unsigned char on);
  /** The angle of a view as the user reads it. */
  HRESULT GetAngle(const View& view, double& angle);
  HRESULT IsAngleHomogeneous(double& angle);
  HRESULT SetOrientationTypeToImplicit();

  // What the user changes
  unsigned char Action_ChangeName();
  HRESULT NameView(const View& view);
  unsigned char Action_ChangeViewType();
  unsigned char Action_ChangeScale();
  unsigned char Action_ChangeScaleInheritance();
  void Action_ChangeGVS();
  unsigned char Action_ChangeSupportType();
  unsigned char Action_ChangeAssocMode();
  unsigned char Action_ChangeSupport();
  bool PutViewsOn(ZolBaseUnknown_var& support, ZolPathElement* path, const ZolMathTransformation& placement);
  unsigned char Action_InvertAgent();
  void Action_PreviewAgent();
  bool IsInversionFixed() const;
  void TurnShownAngle();
  unsigned char Action_ChangeOrientationMode();
  HRESULT SetOrientationTypeToAxisType(ZolQelOrientationType type);
  unsigned char Action_ChangeOrientationReference();
  /** The angle from the present direction of a view to the wanted one; S_FALSE when that is normal to the view. */
  typedef std::function<HRESULT(const ZolIView_var& view, double& angle)> Measure;
  HRESULT OrientViews(ZolQelOrientationType type, const ZolUnicodeString& name, const Measure& measure);
  unsigned char Action_ChangeOrientation();
  unsigned char Action_ChangeViewpoint();

  static int _iCmdInstanceNumber;  // in the name of the dialog

  int _dialogType;
  ZolPathElement _contextPath;  // to what the editor works on
  ZolListValZolBaseUnknown_var _views;
  int _changes = 0;  // that the user has made in them
  Wanted _wanted = Nothing;

  // What all views take, by the names of interfaces.
  ZolListValZolString _associationTypes, _isolationTypes, _orientationTypes;
  ZolBaseUnknown_var _supportReference;  // what the views follow, or have followed last
  ZolMathTransformation _supportPlacement;
  unsigned char _isAssociative = 0;
  ZolVar<ZolPathElement> _orientationPath;
  ZolQelOrientationType _orientationType = ZolQelImplicitOrientation;
  double _angle = 0;  // that the dialog shows
  /** Of the support when the views follow none, or of the point of the viewpoint. */
  ZolUnicodeString _referenceName;
  ZolBaseUnknown_var _support;  // that has this name; null at first
  double _inheritedScale = 1;
  unsigned char _inheritsScale = 0;
  unsigned char _isNameEdited = 0;

  ZolOwned<ZolQelViewCreationDlg> _dialog;
  ZolDialogState* _selectViewState = nullptr;
  ZolDialogState* _editionState = nullptr;
  ZolOwned<ZolPathElementAgent> _selectViewAgent, _supportReferenceAgent, _orientationReferenceAgent;
  ZolOwned<ZolHjqViewpointAgent> _viewpointAgent;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
  ZolOwned<ZolDialogAgent> _previewAgent, _viewpointDummyAgent;
  // Of the controls; those that the dialog leaves out are null.
  ZolOwned<ZolDialogAgent> _nameAgent, _viewTypeAgent, _scaleAgent, _scaleInheritAgent;
  ZolOwned<ZolDialogAgent> _supportTypeAgent, _assocModeAgent, _supportSelectorAgent, _invertAgent;
  ZolOwned<ZolDialogAgent> _orientationModeAgent, _orientationSelectorAgent, _angleAgent;
  ZolOwned<ZolDialogAgent> _viewpointRefAgent, _viewpointPointAgent, _styleAgent, _okAgent, _cancelAgent;
};

#pragma once
#include "Zol2DBasePathElementAgent.h"
#include "ZolContextWarning.h"
#include "ZolDrwSystemSwitch.h"
#include "ZolOwned.h"
#include "ZolQelAnnotCmd.h"

class ZolDrwAnnotManipAgent;

/**
 * Base of commands on annotations in drawing views: text, arrow, balloon, datum, tolerance, roughness, welding, label.
 * Derived commands build their graph from the agents, states, conditions and actions given here.
 */
class Zol2DBaseCmd : public ZolQelAnnotCmd {
  ZOL_CATALOG(Zol2DBaseCmd, ZolQelAnnotCmd);

public:
  ~Zol2DBaseCmd() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  /** While another command runs on top there are no handles, which would lie in its way. */
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  /** On which points of an element annotations hang: on none, or on those for this type of reference. */
  enum SelectionStyle : int {
    NoAttachmentPoints = 0,
    AttachmentPointsOfType0 = 1,
    AttachmentPointsOfType1 = 2
  };

  /** With a path the command edits the annotation at its end. It never runs without an active view, nor on a locked
   * annotation. */
  Zol2DBaseCmd(const ZolString& name, ZolPathElement* path, std::uint64_t behavior, ZolCommandMode mode);
  void HideWork() override;
  void ShowWork() override;

  // What derived commands say

  /** Appends the types of style that the properties toolbar offers. */
  virtual void GetStyleTypeList(ZolListValZolUnicodeString& types) = 0;
  /** How the annotation hangs on the element just selected. */
  virtual void ProcessAssocMode(const ZolAssProjectingMode& mode) = 0;
  virtual HRESULT DoPostProcessSelection() { return S_OK; }
  /** Shows what an undo or redo has made of the annotation, if its panel is open. */
  virtual void RefillPanel() {}
  /** Gives the new annotation the properties of the toolbar. */
  virtual HRESULT SetTBProp();
  // What may happen while the annotation is placed.
  virtual unsigned char IsSnapOnReferenceAllowed() { return 1; }
  virtual unsigned char IsDeltaModificationAllowed() { return 0; }
  virtual unsigned char IsForceSnapOnReferenceAllowed() { return 0; }
  virtual unsigned char IsForceSnapOnReferenceActivated() { return 0; }
  virtual unsigned char IsOrientBodyModificationAllowed() { return 1; }

  // The element that the annotation refers to

  virtual HRESULT InitSelectionAgent(SelectionStyle style);
  /** Takes the selection, or free space, as the next target. E_FAIL in a locked view, and for an element of another view
   * than the targets before. */
  virtual HRESULT ProcessSelection();
  /** Takes it as the only target, perhaps in another view than the former ones. When it is refused, these stay. */
  HRESULT ProcessFirstSelection();
  /** Null in free space, and before anything was selected. */
  ZolBaseUnknown_var GetTarget() const;
  /** Makes the element the only selected one, and its holder the factory. */
  HRESULT PutElemInCSO(ZolBaseUnknown* element);
  /** The first object on the factory path that offers the interface, or null. */
  ZolBaseUnknown_var GetElemFromPathToFact(const GUID& iid);

  /** Mode 0: the toolbar shows and sets the properties of the annotation. */
  void SetTBEditMode(int workMode);

  // The warning before elements outside the context are used

  ZolDialogState* CreateWarningStateAndAgents(const ZolString& stateName);
  unsigned char Condition_WarningDlgBox(void*) { return _warning.IsNeeded(_selectionAgent); }
  unsigned char EnterAction_ShowDlgBox(void*) { return _warning.Show(_selectionAgent); }
  unsigned char LeaveAction_HideDlgBox(void*) { return _warning.Hide(); }

  // The place of the annotation

  ZolMathPoint2D ToView(ZolMathPoint2D onSheet) const;
  /** Shift, given as flag 1, turns the setting of the grid around. */
  void SnapAnnotOnGridIfNeeded(ZolMathPoint2D& point, unsigned char flag);
  /** Beside the hot point on which the annotation was placed, in place of the former one; nothing for other infos. */
  HRESULT CreateAnchorPointBarView(const ZolBaseUnknown_var& associationInfos);
  HRESULT DeleteAnchorPointBarView();
  /** Handles on the annotation, in place of those on the former one. */
  void AddManipAgent(const ZolBaseUnknown_var& annotation);
  void RemoveManipAgent();

  // The place on another element of the view

  virtual HRESULT InitBodySelectionAgent();
  /** Places the annotation on the element under the cursor; true when the user has pressed there. */
  unsigned char Condition_PositionAnnotationBody(void*);
  /** Ties the annotation to the element on which it was dropped. */
  unsigned char Action_FinishPositionAnnotationBody();
  /** The look that the annotation had before it came to a hot point. */
  unsigned char Action_ResetDefaultAnnotationProperties(void*);

  ZolOwned<Zol2DBasePathElementAgent> _selectionAgent;
  ZolOwned<Zol2DBasePathElementAgent> _bodySelectionAgent;
  /** 1 when an existing annotation is edited. */
  int _edition;
  /** The end of the command takes all back that it did. Cleared when its result shall stay. */
  unsigned char _isUndoneAtEnd = 1;
  SelectionStyle _selectionStyle = NoAttachmentPoints;
  std::unique_ptr<ZolListPtrZolBaseUnknown> _manipAgents;  // only the next one
  ZolDrwAnnotManipAgent* _manipAgent = nullptr;
  ZolContextWarning _warning{*this};

private:
  ZolPathElement* GetPathElementForPositionManager() override;
  ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* factoryPath) override;

  template <class Make>
  HRESULT MakeAgent(ZolOwned<Zol2DBasePathElementAgent>& agent, Make make);
  unsigned char Filter_BodySelection(ZolDialogAgent* agent, void*);
  HRESULT FindSelection(ZolPathElement& factoryPath, ZolBaseUnknown_var& selected);
  void FindAlternateFactory(const ZolBaseUnknown_var& selected);
  void OnModelRestored() override;

  bool _hadHandles = false;         // when it was suspended
  bool _isSelected = false;         // the new annotation, by PutElemInCSO
  ZolBaseUnknown_var _barHotPoint;  // of the anchor-point bar
  ZolDrwSystemSwitch _systemSwitch;
};

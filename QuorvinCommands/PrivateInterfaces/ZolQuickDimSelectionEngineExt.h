#pragma once
#include <memory>

#include "ZolAnnSelection.h"
#include "ZolContextWarning.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class ZolAgentSet;
class ZolDimIntersectionAgentExt;
class ZolIndicationAgent;
class ZolQelDimPathElementAgent;

/**
 * Collects what a quick dimension measures: elements of one view, or crossings of two lines. It works as an agent of the
 * dimension command, its father, and tells it each selection, each move of the mouse and the click in free space that ends
 * the work (ZolDimAgentNotifs.h). Derived engines know what may be picked.
 */
class ZolQuickDimSelectionEngineExt : public ZolStateCommand {
  ZOL_CLASS(ZolQuickDimSelectionEngineExt);

public:
  enum Style : unsigned {
    TakesNoElement = 0x1,  // while a direction or a point on a curve is asked for
    Points = 0x2,
    Lines = 0x4,
    Circles = 0x8,
    Ellipses = 0x10,
    Curves = 0x20,
    PathObjects = 0x400,
    ElementsInSpace = 0x800,
    TracksMouse = 0x100000,
    OnlyOne = 0x200000,
    AtMostTwo = 0x400000,
    RadiusOrDiameter = 0x800000  // a second element only as a line beside a first line
  };
  enum Mode : int { Selection = 0, Direction = 1, PartialCurve = 2 };
  struct Picked {
    ZolVar<ZolPathElement> path;
    ZolIView_var view;
    std::vector<ZolBaseUnknown_var> crossing;  // the point, its helper lines and constraints
  };
  typedef std::vector<Picked> Selections;

  ~ZolQuickDimSelectionEngineExt() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** By name: "ZolAnn3D2DSelection", "ZolIView", "ZolMathPoint2DInSheet", "ZolMathPoint2DInView", "GeneralModifier". */
  void* SendCommandSpecificObject(const char* name, ZolNotification* notification) override;
  ZolString GetResourceFilename(int level) const override;
  void BuildGraph() override;

  // What the user is asked for

  void SelectionEngineStyleForSelection();
  void SelectionEngineStyleForDirection();
  void SelectionEngineStyleForPartialCurve();
  Mode SelectionEngineMode() const { return _mode; }
  /** While indication is disabled, neither a selection nor the end click is taken. */
  void DisableIndication() { _isIndicationAllowed = false; }
  void EnableIndication() { _isIndicationAllowed = true; }

  // What he has given

  /** The last selection, or null; the caller copies it. */
  const ZolAnn3D2DSelection* GetSelection() const { return _selection.get(); }
  /** Of the selections: all lie in it. */
  const ZolIView_var& GetView() const { return _view; }
  /** From now on only what lies in this view is taken; null for any. */
  void SetView(const ZolIView_var& view);
  // Where the mouse is, and the keys held with it (1 Shift, 4 Control)
  const ZolMathPoint2D& GetPointInSheet() const { return _pointInSheet; }
  const ZolMathPoint2D& GetPointInView() const { return _pointInView; }
  int GetGeneralModifier() const { return _modifier; }
  /** The first two selections are crossings. */
  bool IsDiameterFromIntersPoint() const;
  /** Whether the last selected element lies in the representation that is being edited. */
  virtual bool IsElementInRepContext() { return true; }
  virtual HRESULT SetSelectionScope(unsigned scope) { return S_OK; }

  // The command keeps what was selected at each of its steps, for its undo and redo

  const Selections& GetSelections() const { return _selections; }
  void BeforeUndoCleanSelection(const Selections& left) { Restore(left); }
  void BeforeRedoRestoreSelection(const Selections& again) { Restore(again); }
  void RestoreHighlightForSelectedElement();
  /** The command begins anew because something selected is gone: what was made for the rest stays. */
  void LeaveCreatedObjects() { Action_CreateObjects(nullptr); }
  /** A selection that the command has refused is gone for good. */
  void DropLastSelection();

protected:
  ZolQuickDimSelectionEngineExt(ZolCommand* father, const ZolString& name, unsigned style);

  // What derived engines know

  virtual ZolDimIntersectionAgentExt* CreateIntersectionAgent(const ZolString& name) = 0;
  virtual ZolQelDimPathElementAgent* CreatePathElementAgent(const ZolString& name) = 0;
  /** Whether the element under the cursor may be picked now. */
  virtual unsigned char FilterSelection(ZolDialogAgent* agent, void*) = 0;
  /** The point where two lines cross, and the helpers that were made with it; none without a crossing. */
  virtual std::vector<ZolBaseUnknown_var> CreateIntersection() = 0;
  /** What was made for crossings stays in the drawing. */
  virtual unsigned char Action_CreateObjects(void*) = 0;
  /** Whether the user is warned before the picked element is measured. */
  virtual unsigned char Condition_WarningDlgBox(void*);
  /** Whether the click ends the work, of which the father is then told. */
  virtual unsigned char IndicationCond(void*);
  /** Further agents, and what they do in the state in which elements are picked. It goes before what the engine does there. */
  virtual void AddSupplementaryAgentsAndTransitions(ZolAgentSet* agents, ZolDialogState* state) {}

  /** All that was made for crossings and still stands. */
  std::vector<ZolBaseUnknown_var> GetCreatedObjects() const;
  int GetNbSelection() const { return static_cast<int>(_selections.size()); }
  /** Null without a selection. */
  ZolPathElement* GetLastSelection() const { return _selections.empty() ? nullptr : _selections.back().path; }

  unsigned _style;
  ZolIView_var _view;
  bool _isIndicationAllowed = true;
  ZolOwned<ZolQelDimPathElementAgent> _pathAgent;
  ZolOwned<ZolDimIntersectionAgentExt> _intersectionAgent;

private:
  unsigned char EnterAction_ShowDlgBox(void*);
  unsigned char LeaveAction_HideDlgBox(void*);
  unsigned char IsIndicationAllowed(void*) { return _isIndicationAllowed; }
  unsigned char Action_Selection(void*);
  unsigned char Action_Intersection(void*);
  unsigned char MouseTrackingAction(ZolDialogAgent*, void*);

  /** The indicated point, on the sheet and in the view of the selections. */
  void StorePoint();
  void Select(const Picked& picked, std::unique_ptr<ZolAnn3D2DSelection> selection);
  void Restore(const Selections& selections);
  void TellFather(ZolNotification* notification);
  void ChangeMode(Mode mode);
  /** After a selection has come or gone. */
  void FollowSelections();
  ZolString GetPromptKey();
  void ShowPrompt();

  Selections _selections;
  std::unique_ptr<ZolAnn3D2DSelection> _selection;
  ZolMathPoint2D _pointInSheet, _pointInView;
  int _modifier = 0;
  Mode _mode = Selection;
  ZolOwned<ZolIndicationAgent> _indicationAgent;
  ZolOwned<ZolAgentSet> _agentSet;
  ZolContextWarning _warning{*this};
};

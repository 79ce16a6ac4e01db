#pragma once
#include <optional>

#include "Zol2DBaseCmd.h"
#include "ZolTextCmdContexts.h"
#include "ZolUnicodeString.h"

class Zol2DPointIndication;
class ZolDrwContextualMenuAgent;
class ZolQelScalingRectangleModel;
class ZolQelTextEditPanel;
ZOL_FORWARD(ZolIDrwAnnotationComponent, ZolIDrwLeader, ZolIDrwText);

/**
 * Creates a text, with or without a leader, and edits an existing one, also for tables and labels. The context says
 * which; the command first places the text, then keeps its editor open until the user turns to something else.
 * All points are in view coordinates.
 */
class Zol2DBaseTextCmd : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseTextCmd);
  ZOL_CATALOG(Zol2DBaseTextCmd, Zol2DBaseCmd);

public:
  /** Creates a text; without a context one without leader. */
  explicit Zol2DBaseTextCmd(const int* context);
  /** Edits the text at the end of the path. */
  Zol2DBaseTextCmd(ZolPathElement* text, eTextCmdExecutionContext context);
  /** The same, beginning with a string in place of its own. */
  Zol2DBaseTextCmd(ZolPathElement* text, const ZolUnicodeString& initialString,
                   eTextCmdExecutionContext context);
  ~Zol2DBaseTextCmd() override;

  static ZolCommandMode GetCommandMode(eTextCmdExecutionContext context);
  static eQuickEditState GetDefaultQuickEditMode(eTextCmdExecutionContext context);

  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

  /** The user selects other cells of the table whose text is edited. */
  HRESULT OnSelectionChange();

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override;
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override;
  unsigned char IsDeltaModificationAllowed() override { return 1; }
  unsigned char IsForceSnapOnReferenceAllowed() override { return 1; }
  unsigned char IsForceSnapOnReferenceActivated() override { return _forcedSnap; }
  void HideWork() override;
  void ShowWork() override;

private:
  bool IsCreation() const;
  void SetUndoTitleFrom(const char* keyEnd);
  void ActivateViewOfSheet();

  // The graph

  bool CreateSelectionAgents();
  void CreateAgents();
  /** Those before the edition. */
  void AddCreationStates();
  /** Without `leader` the text is placed at once. */
  void AddCreationTransitions(ZolDialogState* leader, ZolDialogState* point);
  void AddEditionTransitions();

  // Creation and placement

  unsigned char CondValidLinkObject(void*);
  unsigned char ActValuateLeaderPt(void*);
  unsigned char ActSelectElem(void*);
  void ActMultiEvent();
  void OnPress(ZolMathPoint2D point);
  void OnDrag(ZolMathPoint2D point);
  void OnRelease(ZolMathPoint2D point);
  void ForgetDrag();
  void RemoveRectangle();
  /** The new text; also one that is left from before, because its leader was deleted. */
  void SetPickable(bool isPickable);
  void Action_FinishPositionAnnotationBodyForIndication();
  /** The Shift key turns the setting of the grid around. */
  void SnapOnGrid(ZolMathPoint2D& point);
  /** Another text is created in its place. It stays in the drawing when something was typed into it. */
  void GiveUpFormerText();
  void TextCreator(double x, double y);
  ZolIDrwText_var CreateText(double x, double y);
  void InitLeader(const ZolIDrwText_var& text, const ZolIDrwLeader_var& leader, ZolMathPoint2D place);
  HRESULT ManageAssociativity(ZolBaseUnknown* text);
  HRESULT LinkFreeText(const ZolIDrwAnnotationComponent_var& text, bool isPlaced);
  /** The width of the rectangle dragged to there becomes that of the text's lines. */
  void SetWrappingWidth(const ZolMathPoint2D& end);

  // Edition

  void CreateTextEditor(const ZolIDrwText_var& text);
  void DeleteTextEditor();
  HRESULT DeletePanels();
  /** Gives up the current text when nothing was typed into it. */
  void RemoveEmptyText();
  static bool IsEmptyAndRemovable(const ZolBaseUnknown_var& text);
  void AddTextModifCallbacks();
  void RemoveTextModifCallbacks();
  void RemoveTableRemoveCallback();
  HRESULT IsOptimizedModeForTableText();
  /** Brings the feature up to date with what was typed; false without a text. */
  bool UpdateDeferred();

  unsigned char OnEnterEditState(void*);
  unsigned char GoToEditState(void*);
  unsigned char Action_KeyboardEvent(void*);
  unsigned char Action_Accelerator(void*);
  unsigned char CheckTableSelection(void*);
  unsigned char ActCleanup(void*);
  unsigned char DeleteTextEditorForUndo(void*);
  unsigned char CreateTextEditorForRedo(void*);

  void OnTextEditChange(const char* event, void* publisher, ZolNotification*, void* data, int id);
  void OnTextEditorClose(const char* event, void* publisher, ZolNotification*, void* data, int id);
  void OnUndoRedoInTextEditor(const char* event, void* publisher, ZolNotification*, void* data, int id);
  void OnTableNotification(const char* event, void* publisher, ZolNotification*, void* data, int id);
  void OnGoToEditState(ZolCommand* sender, ZolNotification*, void* data);

  // Menu and side panels

  void FillMenu(ZolDlgContextualMenu* menu);
  void OnPropertiesItemSelected(ZolCommand* sender, ZolNotification*, void* data);
  void OnAttrLinkItemSelected(ZolCommand* sender, ZolNotification*, void* data);
  void OnLinkTemplateItemSelected(ZolCommand* sender, ZolNotification*, void* data);
  HRESULT OpenLinkTemplatePanel();
  HRESULT RefreshLinkTemplatePanel();
  void CloseLinkTemplatePanel();
  void EndSideCommands();

  // The user may close them.
  ZolOwned<ZolCommand> _propertiesCommand, _attrLinkCommand, _linkTemplatePanel;
  ZolVar<ZolQelTextEditPanel> _editPanel;  // while the text is edited
  ZolIDrwLeader_var _leader;               // until the text is placed
  ZolISpecObject_var _newestText;          // also when the command has lost its leader

  ZolOwned<Zol2DPointIndication> _leaderIndication, _positionIndication;
  ZolOwned<ZolPathElementAgent> _selectAgent2;
  ZolOwned<ZolDrwContextualMenuAgent> _menuAgent;
  ZolOwned<ZolDialogAgent> _keyboardAgent, _acceleratorAgent, _editStateAgent, _endAgent;
  ZolOwned<ZolDialogAgent> _undoAgent;  // each change of the text becomes a step of the command
  ZolDialogState* _editState = nullptr;

  ZolVar<ZolQelScalingRectangleModel> _rectangle;  // while a width is dragged
  ZolMathPoint2D _anchorPoint;                     // of the leader, or the text's position
  ZolMathPoint2D _pressPoint;
  double _leaderValue = 3.0;
  bool _isCreatedBySelection = false;
  bool _isRubberBand = false;
  bool _isPressed = false;

  std::optional<ZolUnicodeString> _initialString;  // until it is in the text
  eTextCmdExecutionContext _context;
  eQuickEditState _quickEdit;
  int _modifier = 0;  // keys held at the last event
  bool _forcedSnap = false;
  bool _isOptimizedForTable = false;
  bool _isUpdateDeferred = false;
  ZolBaseUnknown_WR _tableEditor;  // on whose list of observers the command is
};

#pragma once
#include <array>

#include "ZolIDriFilter.h"
#include "ZolIDriRestoreShowState.h"
#include "ZolIVisProperties.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelEditFilterURStep.h"
#include "ZolSO.h"
#include "ZolStateCommand.h"
#include "ZolViewerEvents.h"

class ZolBarView;
class ZolCommandHeader;
class ZolDlgContextualMenu;
class ZolFrmWindow;
class ZolQelEditFilterDlg;
class ZolQelEditFilterImmersiveDlg;
class ZolQelEditFilterListItem;
class ZolQelEditFilterVisualizationChooser;
class ZolQelFilterableObjectAgent;
class ZolQelKvoFilterAggregateCmd;
class ZolQerFraPanel;
class ZolVidCtlColorCompositePicker;
class ZolVidFraDialog;
class ZolVidFraDialogBox;
class ZolVidFraDialogButtonClickedEventArgs;
class ZolViewer;
class ZolVizViewer;
ZOL_FORWARD(ZolIAfrCtxBarManager, ZolIDriClipping, ZolQelEditFilterCmdHdr);

/** What a pick does. */
enum ZolQelEditFilterCommandMode : int {
  ZolQelAddMode =
      0,  // it gives the elements the edited visualization, and lists them when they are not listed yet
  ZolQelSelectMode = 1,  // it selects them
};

/**
 * Edits the visualization filter of a view: what is hidden, pale, unpickable, uncut or coloured in it. The user picks elements
 * in the work area and chooses in the bar beside them, or works with the rows of the panel; a second window shows the result.
 * The drawing changes when he presses OK.
 *
 * The edited filter is no part of the journal: the command keeps a list of steps beside those of the engine, and the undo
 * and redo methods of its transitions replay them.
 *
 * A derived command fills the protected members, calls Initialize before its graph is built, and makes the main state and the
 * agent that picks.
 */
class ZolQelEditFilterCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelEditFilterCmd);
  ZOL_CATALOG(ZolQelEditFilterCmd, ZolStateCommand);

public:
  enum Option : unsigned {
    RemembersWindow = 1,
    HasTwoWindows = 2,  // the layout, and one that shows the filtered view
    HasObjectFilters = 4,
    SelectsAllAnnotations = 8,
    HasNoBackground = 16
  };
  /** Properties that the filter supports. */
  enum Attribute : unsigned { Visibility = 1, LowIntensity = 2, Pick = 4, Cut = 8, Color = 16 };

  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** Fills the contextual menu of the viewer. */
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;

  /** A choice in the bar beside the selected elements. */
  void Execute(const ZolString& action);
  void GetCurrentCmdMode(ZolQelEditFilterCommandMode& mode) const { mode = _commandMode; }
  void GetCurrentVisuMode(ZolQelEditFilterVisualization& visualization) const { visualization = _edited; }
  void GetFilterMode(ZolQelEditFilterMode& mode) const { mode = _filterMode; }

protected:
  /** Edits the filter of the selected view; nothing stays selected. */
  explicit ZolQelEditFilterCmd(const ZolString& name);
  /** The derived command says which view. */
  ZolQelEditFilterCmd(const ZolString& name, ZolCommandMode mode);
  ~ZolQelEditFilterCmd() override;

  virtual void PreInitialize();
  /** Makes filter, panel and windows. */
  virtual HRESULT Initialize();
  virtual ZolQelFilterableObjectAgent* CreateFilterableObjectAgent() = 0;
  virtual ZolDialogState* GetMainState() = 0;
  /** On which 3D filters are chosen; asked only with the option `HasObjectFilters`. */
  virtual HRESULT GetProductForObjectFilters(ZolIPLMComponent_var& product) = 0;
  /** The answer is a part of what RestoreShowState answers. */
  virtual int Restore3DVisibility(ZolPathElement* path, unsigned char flag) { return 0; }
  // Around a batch of changes of rows.
  virtual HRESULT LockRefreshMdlVisualization() { return S_OK; }
  virtual HRESULT UnlockRefreshMdlVisualization() { return S_OK; }
  /** After the filter is committed. */
  virtual HRESULT FinalizeCommand() { return S_OK; }
  /** Whose items in the tree change with the filter. */
  virtual HRESULT GetObjectsToRefresh(ZolListValZolBaseUnknown_var& objects) = 0;
  /** After each change. */
  virtual void UpdateOnBackgroundChange() {}

  // Set by the derived command

  ZolVar<ZolPathElement> _path;       // to the view whose filter is edited
  ZolBaseUnknown_var _firstContext;   // owns the filter, and has its name and icon
  ZolBaseUnknown_var _secondContext;  // makes filter and clipping
  unsigned _options = 0;
  unsigned _attributeMask = 0;
  ZolQelEditFilterMode _filterMode = ZolQelOtherFilter;
  ZolString _preferenceSuffix;
  ZolClassId _restoreShowStateId;

  /** The one that is edited, once Initialize has run. */
  const ZolIDriFilter_var& GetFilter() const { return _filter; }
  /** An undo leads out of the colour picker. */
  void HideWork() override;
  void ShowWork() override { ChangeCmdMode(_commandMode); }
  /** An undo that reaches behind the start changes the filter itself. */
  void OnModelRestored() override;

private:
  /** Each is a ZolQelEditFilterListItem, which knows itself to which list it belongs. */
  typedef ZolListValZolBaseUnknown_var Rows;
  typedef ZolQelEditFilterVisualization Visualization;
  typedef ZolQelEditFilterURStep Step;

  // ZolQelEditFilterCmd.cpp: construction, graph and end

  HRESULT CreateFilter();
  /** As the view has it now. */
  ZolIDriFilter_var ReadFilter() const;
  /** Makes the rows for what the filter lists. */
  void FillLists();
  HRESULT TakeActiveWindow();
  HRESULT InitializePanel();
  HRESULT InitializeWindows();
  /** The filter is shown in it, until the second call. */
  void TakePreviewWindow(ZolFrmWindow* window);
  void ReleasePreviewWindow();
  void CreateAgents();
  void AddTransitions();
  HRESULT CreateObjectFilterAgent();
  unsigned char Action_OK();
  /** Takes away all that the command shows. */
  void EndShowing();
  /** The view is shown while its filter is edited. */
  void ShowEditedPath();
  void RestoreEditedPath();
  void ChangeCmdMode(ZolQelEditFilterCommandMode mode);
  void UpdateStatusBar();
  /** A push item that starts the header. */
  void AddItem(ZolDlgContextualMenu* menu, const ZolString& name, ZolCommandHeader* header);

  // ZolQelEditFilterCmd_Picks.cpp

  typedef std::vector<ZolVar<ZolPathElement>> Paths;

  ZolBaseUnknown_var CreateAndInitializeListItem(const ZolBaseUnknown_var& component);
  ZolBaseUnknown_var AddObjectToPanel(ZolPathElement* path);
  /** The position is that in the list, from 1. */
  HRESULT InsertInFilter(const ZolBaseUnknown_var& row, int position);
  /** What listing an element does to it at first. */
  Visualization GetVisualizationOfNew() const;
  /** How the filter shows what it does not list. */
  Visualization GetVisualizationOfOthers() const;
  /** For each path the row that lists it; null without one. */
  std::vector<ZolBaseUnknown_var> FindRows(const Paths& paths);
  static ZolBaseUnknown_var GetFilterComponent(const ZolBaseUnknown_var& row);
  /** The 3D filter; null for a filtered element. */
  static ZolBaseUnknown_var GetObjectFilter(const ZolBaseUnknown_var& row);
  static HRESULT GetMdlFeaturePathsELement(const ZolBaseUnknown_var& row,
                                           ZolListValZolBaseUnknown_var& paths);

  /** Does with these elements what the mode says, and tells the step. In select mode some may have no row. */
  HRESULT ManageListOfSelectedElements(const Paths& paths, Step& step);
  /** What does nothing to a new element becomes the opposite of what the filter does to the others. */
  void EditForNew();
  void ShowElements(const ZolBaseUnknown_var& row, ZolPathElement* picked);
  /** Gives the rows the edited visualization. */
  void UpdateVisualizationMode(Step& step);
  HRESULT GetCommonVisualizationMode(const Rows& rows, Visualization& result);
  HRESULT SelectAllAnnotations();
  bool IsControlKeyPressed();
  unsigned char Action_SelectionInWorkArea();
  unsigned char Action_ModifySelection();
  unsigned char Action_ObjectFilterChosen();

  // ZolQelEditFilterCmd_Lists.cpp

  static bool IsObjectFilter(const ZolBaseUnknown_var& row);
  /** That of the row's kind. */
  Rows& GetList(const ZolBaseUnknown_var& row);
  void HighlightObjects(const Rows& rows);
  /** Exactly these paths. */
  void Highlight(const ZolListValZolBaseUnknown_var& paths);
  ZolListValZolBaseUnknown_var GetHighlighted();
  /** Highlights exactly these, and selects their rows. */
  void SelectListOfElements(const ZolListValZolBaseUnknown_var& paths);
  HRESULT SetSelectedObjects(const Rows& rows, bool highlight);
  /** Of both lists, filtered elements first. */
  HRESULT GetSelectedObjects(Rows& rows);
  /** Nothing is highlighted or selected. */
  void ClearSelection();
  /** Answers those that are gone, with their places. */
  std::vector<Step::Change> RemoveItems(const Rows& rows);
  /** Puts removed rows back in their places. */
  void RestoreItems(std::vector<Step::Change> removed);
  void RefreshLists(const Rows& changed);
  void RefreshListPanel(bool objectFilters);
  void RefreshObjectFilterAgent();
  void RefreshUpdateObjectFilterVisibility();
  HRESULT ReorderObjectFiltersList(const ZolBaseUnknown_var& dragged, const ZolBaseUnknown_var& target);
  /** Takes the rows of a notification at once: the panel may send it twice in a turn, and the agent sees the last. */
  void OnRowsNotified(ZolCommand*, ZolNotification* notification, void* agent);
  /** The rows with which the user has asked for something; they are forgotten. */
  Rows TakeNotifiedRows() { return std::exchange(_notifiedRows, {}); }
  /** One step of undo: each row is given what `getWanted` answers for it. False, without a step, when none was changed. */
  bool EditRows(const Rows& rows,
                const std::function<Visualization(const ZolBaseUnknown_var& row)>& getWanted);
  /** A button selects its row: the work area shows it, without the bar. */
  void FollowRowButton();
  void CloseChooser();
  void Action_MultiList();
  void Action_Indication();
  unsigned char Action_Remove();
  unsigned char Action_DragAndDrop();
  unsigned char Action_ModifyVisualization();
  unsigned char Action_Sort();
  unsigned char Action_FilterName();
  /** As the filter is called now. */
  void ShowFilterName();
  void Action_Preview();
  unsigned char Action_ForceUpdate();
  unsigned char Action_AddObjectFilterMode();

  // ZolQelEditFilterCmd_Undo.cpp

  typedef ZolOmxSmartReference<Step> StepReference;
  typedef ZolOmxVector<Step> Steps;  // the newest is the last

  /** The model is not drawn anew while rows change. */
  class RefreshLock {
  public:
    /** Null: it is. */
    explicit RefreshLock(ZolQelEditFilterCmd* command) : _command(command)
    {
      if (_command) _command->LockRefreshMdlVisualization();
    }
    RefreshLock(const RefreshLock&) = delete;
    ~RefreshLock()
    {
      if (_command) _command->UnlockRefreshMdlVisualization();
    }

  private:
    ZolQelEditFilterCmd* _command;
  };

  /** Before an action does something. */
  StepReference NewStep(Step::Kind kind);
  /** Makes it the newest one, unless nothing was done: then false, as the action has to answer. */
  bool KeepStep(const StepReference& step);
  void ShowReplayed(const Step& step, const ZolListValZolBaseUnknown_var& highlighted);
  /** The newest one; null, with a failed check, when there is none. */
  StepReference MoveStep(Steps& from, Steps& to);
  void RefreshAfterChange();
  void ShowSelectionInPreview(bool isShown);
  unsigned char Undo_PropModification();
  unsigned char Redo_PropModification();
  unsigned char Undo_Remove();
  unsigned char Redo_Remove();

  // ZolQelEditFilterCmd_Preview.cpp: also the show state of the edited view

  /** 1 without a preview window. */
  HRESULT RefreshPrevisualization();
  /** Runs all object filters. */
  HRESULT RunVisuRefresh();
  /** 2 when the element was changed, 1 when it has no visual properties, with the answer of Restore3DVisibility. */
  int RestoreShowState(ZolPathElement* path, ZolShowAttribut show, unsigned char flag);
  bool IsRestoreNeeded();
  unsigned char CheckRestoreShowState();
  HRESULT AddRestoreWidget(ZolViewer* viewer);
  HRESULT RemoveRestoreWidget();
  HRESULT ManageWidgetIfNecessary();
  /** Leaves the value as it is when there is no such preference. */
  void ReadIntSetting(const char* name, int& value);
  void SaveIntSetting(const char* name, const int& value);
  unsigned char Action_ChangeVisuMode();

  // ZolQelEditFilterCmd_Windows.cpp: also what the command shows in them

  void InitializeWidgets(ZolFrmWindow* window);
  void DestroyWidgets();
  /** The agents hear the panels in the viewer. BuildGraph calls it for those that were made before the agents. */
  void ConnectWidgets();
  void MoveWidgetsTo(ZolFrmWindow* window);
  ZolFrmWindow* FindPreviewWindow();
  void HideDocks(ZolVizViewer* viewer);
  void RestoreDocks();
  HRESULT ShowLayoutWindow(bool isMaximized);
  HRESULT TileWorkAreas();
  HRESULT RestoreWorkAreas();
  unsigned char Action_TileWindows();
  void WindowActivated(const char* event, void* window, ZolNotification*, void* data, int id);
  void WindowClosed(const char* event, void* window, ZolNotification*, void* data, int id);
  unsigned char Action_ReframeOn();
  HRESULT CenterElementInScreen();
  void OnCtxAction(ZolCommand* sender, ZolNotification* notification, void* header);

  // ZolQelEditFilterCmd_ContextBar.cpp

  void InitCtxBar();
  void ShowCtxBar();
  void HideCtxBar();
  void UpdateCtxBar();
  /** At the end: headers and bar are gone before another command makes its own. */
  void ReleaseCtxBar();
  void InitializeCtxToolbar();
  void InitializeCtxToolbarCommands(ZolListValZolBaseUnknown_var& items);
  /** Whose annotations the bar offers to select; false when what is highlighted lies in none. */
  bool FindAnnotationView();
  void ModifyVisuMode(const ZolString& option);

  // ZolQelEditFilterCmd_ColorPicker.cpp

  HRESULT InitializeColorPicker();
  unsigned char ShowColorPicker(const ZolQelRGBA* color);
  unsigned char HideColorPicker();
  void ColorPickerOK(ZolBaseUnknown* sender, ZolVidFraDialogButtonClickedEventArgs* args);
  void ColorPickerCancel(ZolBaseUnknown* sender, ZolVidFraDialogButtonClickedEventArgs* args);
  unsigned char Action_ColorPickerAgent1();
  unsigned char Action_ColorPickerAgent2();
  unsigned char Action_CancelColorPickerAgent();
  /** Closes the dialog. The colour is applied by the transition of the "ModifySelection" agent. */
  unsigned char Action_OKColorPickerAgent();
  /** For that transition: gives the chosen colour to the rows whose button opened the dialog. */
  unsigned char ApplyPickedColor();

  // What is edited

  ZolIDriFilter_var _filter, _given;     // the latter stays as it was when the user began
  Rows _elementRows, _objectFilterRows;  // in the order of the panel
  int _rowCount = 0;                     // numbers the rows that were ever made
  Rows _notifiedRows;
  ZolQelEditFilterCommandMode _commandMode = ZolQelSelectMode;
  Visualization _edited;  // what the bar shows, and a pick in add mode gives
  ZolString _lastAction;  // chosen in the bar
  bool _isFirstPick = true;
  Steps _undoSteps, _redoSteps;
  bool _isOwnStep = false;  // what the user has just undone or redone

  // Agents and sub-commands

  ZolOwned<ZolQelFilterableObjectAgent> _selectionAgent;
  ZolOwned<ZolQelKvoFilterAggregateCmd> _objectFilterAgent;
  ZolOwned<ZolDialogAgent> _indicationAgent, _reframeAgent, _okAgent, _cancelAgent, _filterNameAgent,
      _changeVisuModeAgent, _tileWindowsAgent, _multiListAgent, _addObjectFilterAgent, _forceUpdateAgent,
      _previewAgent, _removeAgent, _modifyVisualizationAgent, _dragAndDropAgent, _sortAgent,
      _modifySelectionAgent, _colorPickerAgent, _colorPickerAgent2, _okColorPickerAgent,
      _cancelColorPickerAgent, _contextualMenuAgent;
  ZolDialogState* _mainState = nullptr;
  bool _isEnding = false;

  // Panel, and panels in the viewer

  ZolOwned<ZolQelEditFilterDlg> _panel;
  ZolOwned<ZolQerFraPanel> _panelWindow;
  ZolOwned<ZolQelEditFilterImmersiveDlg> _namePanel;
  ZolOwned<ZolVidFraDialogBox> _namePanelBox;
  ZolOwned<ZolQelEditFilterVisualizationChooser> _chooser;
  ZolOwned<ZolVidFraDialogBox> _chooserBox;

  // Preview and windows

  ZolWeakPointer<ZolFrmWindow> _layoutWindow, _previewWindow;
  bool _isTiled = true;
  std::optional<std::array<int, 4>> _dockVisibilities;  // of the preview window, before it was tiled
  int _previsualizationMode = 0;
  bool _isSelectionShown = false;  // the preview shows what is selected in the lists
  ZolIDriClipping_var _clipping;
  ZolIDriRestoreShowState_var _restoreShowState;
  bool _isRestoreWidgetNeeded = false;  // when the last step began
  ZolWeakPointer<ZolViewer> _widgetViewer;
  int _savedShowState = 0;

  // The bar beside the selection

  bool _usesBarView = false;  // while the application records or replays commands
  ZolVar<ZolBarView> _barView;
  ZolIAfrCtxBarManager_var _barManager;
  std::vector<ZolQelEditFilterCmdHdr_var> _headers;
  bool _isBarChange = false;                // the change comes from the bar itself
  ZolBaseUnknown_var _annotationView;       // whose annotations the bar offers to select
  ZolVar<ZolPathElement> _annotationsPath;  // the highlighted path in which it was found

  // Colour picker

  ZolOwned<ZolVidFraDialog> _colorDialog;
  ZolWeakPointer<ZolVidCtlColorCompositePicker> _colorPicker;  // in the dialog
  Rows _colorRows;                                             // whose button opened it
  std::optional<ZolQelRGBA> _pickedColor;                      // for them
};

#pragma once
#include <array>
#include <optional>

#include "ZolDrwHandleAnchor.h"
#include "ZolHandleCursor.h"
#include "ZolHandleRelayAgent.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolNUVEvent.h"
#include "ZolPathElement.h"
#include "ZolQelHandleInfos.h"
#include "ZolQozCoordConverter.h"

class ZolDlgContextualMenu;
class ZolExtAnnotMenuHandle;
class ZolQel2DBoxManipAgent;
class ZolQelAnnotPositionMng;
class ZolQelHandle;
class ZolQelHandleLeader;
class ZolQelLeaderSnapPreview;
class ZolQelScalingRectangleModel;
ZOL_FORWARD(ZolIDrwEltWithLeader);

/**
 * Gives one annotation, leader or arrow the handles by which the user changes it directly, and runs their drags. Derived
 * agents know the model: where the annotation lies, how it moves, and which undo steps that makes. Their constructors
 * create the handles.
 */
class ZolExtAnnotManipAgent : public ZolHandleRelayAgent {
  ZOL_CLASS(ZolExtAnnotManipAgent);

public:
  /** Who shows the handles: the selection, a selected group, or a command while it makes or edits the annotation. */
  enum ManipulationMode : int { OfSelection = 0, OfGroup = 1, InCommand = 2 };
  /** Whose undo steps the changes are: the command's, or steps of their own. */
  enum UndoMode : int { LocalUndo = 0, GlobalUndo = 1 };
  /** What a move is: a ZolMathTransformation2D or a ZolMathTransformation. */
  enum ManipulationContext : int { InPlane = 0, InSpace = 1 };

  /** The handle by which the annotation itself is dragged. */
  static constexpr const char* RepTranslator = "RepTranslator";

  /** Of other agents, whose handles act as one set with those of this one. Given before Build. */
  void SetHandleObservable(const ZolIQelHandleObservable_var& observable);
  /** From now on the agent hears what happens to the handles. */
  void Build();

  // ---- the drag under way
  ZolListPtrZolBaseUnknown* GetTranslationManipulatorList() const { return _translators.get(); }
  /** Copied; null changes nothing. */
  void SetCurMove(const void* move);
  const void* GetCurMove() const;
  /** From 1; 0 for none. */
  void SetGrabbedManipIndex(int index) { _grabbedManipulator = index; }
  int GetGrabbedManipIndex() const { return _grabbedManipulator; }
  void SetDirectManipMove(unsigned char on) { _isDirectMove = on != 0; }
  unsigned char GetDirectManipMove() const { return _isDirectMove; }
  unsigned char IsTranslation() const { return _isTranslation; }
  unsigned char IsScaling() const { return _isScaling; }
  unsigned char Is2DBoxManipulation() const { return _isBoxManipulation; }
  unsigned char IsLeaderManip() const { return _isLeaderManip; }

  void ResetCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }
  void SetMoveWithMouseCursor(ZolCommand*, ZolNotification*, void*);
  void EmptyMethodCB(ZolCommand*, ZolNotification*, void*) {}

  // ---- after leaders were added, removed or changed
  void RefreshLeadersManipulators();
  void RefreshLeadersRelatedManipulators();
  /** Both, when the annotation has other leaders now. */
  void FollowLeaders();

  void RequestDelayedDestruction() override;
  void BeforeDeletion() override;

  // ---- answers and reactions of the derived agent, in the order of their slots

  /** The agent no longer follows the model. */
  virtual void RemoveModelEventsCallback() = 0;
  /** One step: the move counts from the begin of the drag. The origin is the agent whose handle is dragged. */
  virtual void ManipulateModel(const ZolMathTransformation2D* move, ZolCommand* manipulator,
                               ZolNotification* notification, ZolExtAnnotManipAgent* origin) = 0;
  virtual void BeginManipulateModel() = 0;
  virtual void EndManipulateModel() { _referencePoint.reset(); }
  virtual void BeginMoveManipulators() {}
  virtual void EndMoveManipulators() {}
  virtual void TranslateBeginManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data);
  virtual void TranslateEndManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data);
  virtual void TranslateManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data) = 0;
  /** Its drags move the annotation. */
  virtual void AddTranslationManipulator(ZolCommand* manipulator);
  virtual void RemoveTranslationManipulator(ZolCommand* manipulator);
  virtual void ManipulateScaleModel();
  virtual void BeginManipulateLeaderModel() = 0;
  virtual void EndManipulateLeaderModel() { _leaderStartPoint.reset(); }
  virtual void CreateBoxManipulatable(unsigned char withFrame) = 0;
  virtual void SetBoxCoordConverter() = 0;
  /** At the start of every drag. */
  virtual void InitializeManipulation(ZolBaseUnknown* sender, ZolBaseUnknown* args);
  virtual void Scale_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  virtual void Scale_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) = 0;
  virtual void Scale_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  virtual void Leader_PressCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) = 0;
  virtual void Leader_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  virtual void Leader_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  virtual void Leader_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  virtual void LeaderTail_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) = 0;
  virtual void LeaderAnchor_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) = 0;
  virtual void DoubleArrow_ModifyModel(double dx, double dy, const ZolMathPoint2D& position) = 0;
  virtual ZolIQelContextSpecific_var GetContextSpecific() = 0;
  /** In the view, in degrees. */
  virtual double GetAnnotationAngle() = 0;
  virtual double GetViewScale() = 0;
  /** The change of a frame's width as it is to be applied to the text. */
  virtual double AdjustDeltaWrapping(const double& delta) { return delta; }
  /** A length on paper as it is in the view. */
  virtual double ScaleLengthToView(const double& length) = 0;
  // Places are given in the view.
  virtual void PlaceHandleAtPoint(ZolBaseUnknown* handle, const ZolMathPoint2D& point) = 0;
  virtual void PlaceHandleOnAxis(ZolBaseUnknown* handle, const ZolMathAxis2D& axis) = 0;
  /** Fills the menu of a leader's point; 0 is where it starts. */
  virtual ZolExtAnnotMenuHandle* CreateMenuHandle(ZolDlgContextualMenu* menu, const ZolIDrwLeader_var& leader,
                                                  int point) = 0;
  virtual void On2DBoxManipAgentNotification(ZolCommand* boxAgent, ZolNotification* notification, void* data);
  virtual void UpdateAllManipulators() = 0;
  virtual HRESULT GetIndicationPoint(ZolCommand* command, ZolNotification* notification,
                                     ZolMathPoint2D& point) = 0;
  // New paths, with a reference for the caller, or null.
  virtual ZolPathElement* GetAnnotationPath() = 0;
  virtual ZolPathElement* GetMoveWithLeaderPath() = 0;
  virtual void ComputeViewPath(ZolPathElement* path, ZolPathElement*& viewPath) = 0;
  virtual ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* path) = 0;
  /** Has the position manager place the element, or a point of it when it is a leader. S_FALSE when it leaves that to
   * others. Sender and event are those of the drag. */
  virtual HRESULT MoveWithLeader(ZolBaseUnknown* sender, ZolBaseUnknown* event, const ZolMathPoint2D& point,
                                 const ZolBaseUnknown_var& element, int index);
  virtual void UpdateEditorSet(ZolFrmEditor* editor, ZolPathElement* path, int kind, int add) = 0;
  virtual void AddLeaderManipulators();
  virtual ZolMathTransformation2D GetLocalTransfoForConversion() { return {}; }

protected:
  using ZolManipulatorAgent::React;
  ZolExtAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* element, ManipulationMode mode,
                        UndoMode undoMode, ManipulationContext context);
  ~ZolExtAnnotManipAgent() override;

  static constexpr const char* UndoCatalog = "ZolDrwUndoNlsForCmd";
  HRESULT RegisterUndo(const ZolString& catalog, const ZolString& key);
  HRESULT RemoveHandles();
  /** For all handles, which are placed again by their updates. */
  void SetCoordConverter(std::unique_ptr<ZolQozCoordConverter> converter);
  void UseCursor(unsigned int cursor) { _cursor.Show(cursor); }
  /** Whether the settings offer a set of handles. */
  unsigned char IsManipulatorVisible(const char* key) const;
  void SetContextPlanePathElement(ZolBaseUnknown* handle);
  static ZolViewer* GetViewerFromNotif(ZolNotification* notification);
  /** Of the current window; null, with a failed check, without one. */
  static ZolFrmEditor* GetWindowEditor();

  // ---- the handles on the sheet: a kind is a row of the table of kinds
  enum HandleId {
    ArrowHandle,
    FrameHandle,
    TailHandle,
    AnchorHandle,
    LeaderHandle,
    SwitchHandle,
    HandleIdCount
  };
  void AddHandles();
  void UpdateHandles();

  // ---- the box
  void Add2DBoxManipulator();
  void Update2DBoxManipulator();
  /** Around the annotation; during a drag it alone is seen of the handles. */
  void DrawFrameAgain();
  void UsePreview(unsigned char flag);
  unsigned char IsRotationAllowed() const;

  // ---- the double arrow, along which the annotation slides beside its first leader
  void AddDblArwManipulator();
  void UpdateDblArwManipulator();
  void DoubleArrow_PressCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void DoubleArrow_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void DoubleArrow_ReleaseCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  /** Puts an annotation that hangs on a hot point where the cursor finds one. */
  HRESULT SnapForHotPoints(ZolCommand* command, ZolNotification* notification, ZolBaseUnknown_var& element);

  // ---- the switch of movable datum targets
  void AddMovableDatumManipulator();
  void UpdateMovableDatumManipulator();
  void MovableDatum_PressCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

  // ---- corners and sides of texts
  void AddScaleManipulators();
  void UpdateScaleManipulators();
  void ScalingRectUpdate(const ZolString& name, ZolMathPoint2D& point);
  /** The drag goes on, but from where the text is. */
  void BeginScalingAgain();

  // ---- leaders
  typedef std::pair<ZolIDrwLeader_var, int> LeaderPoint;
  /** With those of the leaders that it carries. */
  static std::vector<LeaderPoint> FindLeaderPoints(const ZolIDrwEltWithLeader_var& element);
  void AddLeaderManipulatorsOnElement(const ZolIDrwEltWithLeader_var& element);
  void AddLdrTailManipulators();
  void AddLdrAnchorManipulators();
  void UpdateLeaderManipulator(ZolQelHandleLeader* handle);
  void UpdateLeaderManipulators();
  void UpdateLdrTailManipulator(ZolQelHandleLeader* handle);
  void UpdateLdrTailManipulators();
  void UpdateLdrAnchorManipulator(ZolQelHandleLeader* handle);
  void UpdateLdrAnchorManipulators();
  void GetLdrAnchorPt(const ZolIDrwLeader_var& leader, ZolMathPoint2D& point) const;
  /** The free anchor location nearest to the point; 0 when there is none. */
  int GetNearestLdrAnchorLoc(ZolMathPoint2D& point) const;
  void LeaderTranslate_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void LeaderTranslate_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void Leader_ContextCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void Leader_EndContextCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  void BeginMoveWithLeader(const ZolBaseUnknown_var& element);
  void EndMoveWithLeader();

  const ManipulationMode _mode;
  const UndoMode _undoMode;
  const ManipulationContext _context;

  // What derived agents fill
  ZolVar<ZolPathElement> _srPathToAnnotPlane;           // of the view that holds the annotation
  ZolIDrwAnnotationComponent_var _currentAnnComponent;  // null for a bare leader or arrow
  ZolIDrwLeader_var _leader;                            // that one, or the leader that is dragged
  std::unique_ptr<ZolQozCoordConverter> _converter;     // between view and sheet
  std::unique_ptr<ZolListPtrZolBaseUnknown> _translators;
  std::optional<ZolMathPoint2D> _referencePoint;    // of what moves, on the sheet, before the drag
  std::optional<ZolMathPoint2D> _leaderStartPoint;  // the same for a point of a leader

  // The drag
  int _grabbedLeaderPoint = 0;
  bool _isFirstEvent = false;  // until something has really been applied
  bool _isTranslation = false;

  ZolQel2DBoxManipAgent* _boxAgent = nullptr;
  ZolI2DBoxManipulatable_var _box;
  ZolQelSettingsLocation _settingsLocation;
  double _handleRefSize = 0;  // on paper

private:
  /** How the handles of a kind are made, and placed again. */
  struct HandleKind {
    void (ZolExtAnnotManipAgent::*add)();
    void (ZolExtAnnotManipAgent::*update)();
  };
  static const HandleKind HandleKinds[HandleIdCount];
  typedef std::vector<ZolVar<ZolQelHandle>> Handles;
  /** An operation that answers an event of a handle. */
  typedef void (ZolExtAnnotManipAgent::*Reaction)(ZolBaseUnknown* sender, ZolNUVEventArgs* args);
  typedef std::vector<std::pair<ZolNUVEvent*, Reaction>> Reactions;

  /** In which direction of the view; empty for a leader that does not slide. */
  std::optional<ZolMathVector2D> FindSlideDirection(const ZolIDrwLeader_var& leader);
  void MarkInEditor(bool isDragged);
  void Show(ZolBaseUnknown* object);
  void Hide(ZolBaseUnknown* object);

  /** Which of the two settings counts: with "Mod" while a command edits, else with "Cre". */
  bool IsOffered(const char* set) const;
  ZolQelHandleInfos GetHandleInfos(const ZolString& name, ZolQelHandleInfos::HandleType type);
  void React(ZolQelHandle& handle, const Reactions& reactions);
  ZolVar<ZolQelHandle> CreateHandle(const ZolString& name, ZolQelHandleInfos::HandleType type,
                                    const Reactions& reactions,
                                    ZolIQelHandle::ManipulationMode mode = ZolIQelHandle::TranslationPlane);
  ZolVar<ZolQelHandleLeader> CreateLeaderHandle(const ZolString& name, ZolQelHandleInfos::HandleType type,
                                                const ZolIDrwLeader_var& leader, int index,
                                                const Reactions& reactions);
  void RepManipActivate(ZolCommand* manipulator, ZolNotification* notification, void*);

  bool Holds(HandleId id, const ZolQelHandle* handle) const;
  std::vector<ZolQelHandleLeader*> GetLeaderHandles(HandleId id) const;
  /** They go, and are made anew. */
  void RenewHandles(std::initializer_list<HandleId> ids);

  /** What carries the leaders: the annotation, or what carries the bare leader. */
  ZolIDrwEltWithLeader_var GetLeaderOwner() const;
  void BeginLeaderDrag(ZolBaseUnknown* sender);
  void EndLeaderDrag();
  /** The handles of leaders go, and with them the drag of one of them. */
  void LeaveLeaderHandles();
  /** To what the annotation bears at this place of its frame. */
  void LimitSize(ZolQelHandle& handle) const;
  double GetLengthOnSheet(ZolMathVector2D inView) const;
  void ShowSnaps(bool areShown);
  bool TakeSnaps();
  void ShowScalingRectangle();
  void HideScalingRectangle();
  void CloseMenu();
  std::unique_ptr<ZolQelAnnotPositionMng> CreatePositionManager(const ZolBaseUnknown_var& element, int index);

  std::unique_ptr<ZolMathTransformation2D> _moveInPlane;
  std::unique_ptr<ZolMathTransformation> _moveInSpace;
  int _grabbedManipulator = 0;
  bool _isScaling = false, _isBoxManipulation = false, _isLeaderManip = false, _isDirectMove = false;

  ZolWeakPointer<ZolFrmEditor> _editor;  // in which the handles are shown, whichever is the current one
  unsigned int _moveCursor, _moveWithMouseCursor;
  ZolHandleCursor _cursor;

  std::array<Handles, HandleIdCount> _handles;
  std::vector<ZolIDrwLeader_var> _leadersWithHandles;
  bool _dragsLeaderHandle = false;
  std::optional<ZolMathDirection2D> _pDoubleArrowSlideDir;
  double _doubleArrowAnnotMouse = 0;  // how far along that direction the arrow was grabbed
  ZolVar<ZolQelScalingRectangleModel> _scalingRectangle;

  ZolWeakPointer<ZolCommand> _menu;
  std::unique_ptr<ZolQelAnnotPositionMng> _positionManager;
  ZolVar<ZolQelLeaderSnapPreview> _snapPreview;
  /** The lines to which leaders stay locked from one step to the next, with the numbers of the leaders. */
  std::vector<std::pair<ZolMathLine2D, int>> _snapLines;
};

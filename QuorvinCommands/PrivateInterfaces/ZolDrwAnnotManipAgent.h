#pragma once
#include <optional>

#include "ZolExtAnnotManipAgent.h"
#include "ZolUnseenHandles.h"

/** That of annotations in drawings. Those that are selected together move together. */
class ZolDrwAnnotManipAgent : public ZolExtAnnotManipAgent {
  ZOL_CLASS(ZolDrwAnnotManipAgent);

public:
  /** The path leads to the annotation, leader or arrow, or to its view. */
  ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation, ManipulationMode mode,
                        UndoMode undoMode);
  /** For a selected annotation or leader. Its handles come when they are first needed: of a large selection the user sees
   * few. */
  static ZolDrwAnnotManipAgent* CreateForSelection(ZolPathElement* path, ZolBaseUnknown* annotation);
  ~ZolDrwAnnotManipAgent() override;
  /** With it go the bars for placing the annotation. */
  void RequestDelayedDestruction() override;
  void RemoveModelEventsCallback() override;

  // ---- where the annotation is
  ZolIQelContextSpecific_var GetContextSpecific() override;
  double GetAnnotationAngle() override;
  double GetViewScale() override;
  double ScaleLengthToView(const double& length) override;
  ZolMathTransformation2D GetLocalTransfoForConversion() override { return _localTransformation; }
  HRESULT GetIndicationPoint(ZolCommand* command, ZolNotification* notification,
                             ZolMathPoint2D& point) override;
  ZolPathElement* GetAnnotationPath() override;
  ZolPathElement* GetMoveWithLeaderPath() override { return GetAnnotationPath(); }
  void ComputeViewPath(ZolPathElement* path, ZolPathElement*& viewPath) override;

  // ---- handles
  void AddTranslationManipulator(ZolCommand* manipulator) override;
  void RemoveTranslationManipulator(ZolCommand* manipulator) override;
  void CreateBoxManipulatable(unsigned char withFrame) override;
  void SetBoxCoordConverter() override;
  void PlaceHandleAtPoint(ZolBaseUnknown* handle, const ZolMathPoint2D& point) override;
  void PlaceHandleOnAxis(ZolBaseUnknown* handle, const ZolMathAxis2D& axis) override;
  void UpdateAllManipulators() override;
  ZolExtAnnotMenuHandle* CreateMenuHandle(ZolDlgContextualMenu* menu, const ZolIDrwLeader_var& leader,
                                          int point) override;
  ZolQelLeaderSnapPreview* CreateLeaderSnapPreview(ZolPathElement* path) override;
  void UpdateEditorSet(ZolFrmEditor* editor, ZolPathElement* path, int kind, int add) override;

  // ---- drags
  void InitializeManipulation(ZolBaseUnknown* sender, ZolBaseUnknown* args) override;
  void TranslateBeginManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data) override;
  void TranslateManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data) override;
  void TranslateEndManipulate(ZolCommand* manipulator, ZolNotification* notification, void* data) override;
  void BeginMoveManipulators() override;
  void EndMoveManipulators() override;
  void BeginManipulateModel() override;
  void ManipulateModel(const ZolMathTransformation2D* move, ZolCommand* manipulator,
                       ZolNotification* notification, ZolExtAnnotManipAgent* origin) override;
  void On2DBoxManipAgentNotification(ZolCommand* agent, ZolNotification* notification, void* data) override;
  void DoubleArrow_ModifyModel(double dx, double dy, const ZolMathPoint2D& position) override;
  void Scale_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void Scale_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void BeginManipulateLeaderModel() override;
  void Leader_PressCB(ZolBaseUnknown*, ZolNUVEventArgs*) override {}
  void Leader_BeginDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void Leader_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void Leader_EndDragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void LeaderTail_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;
  void LeaderAnchor_DragCB(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override;

private:
  typedef std::vector<ZolDrwAnnotManipAgent*> Agents;

  enum HandleTime { Now, WhenSeen };
  ZolDrwAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* annotation, ManipulationMode mode,
                        UndoMode undoMode, HandleTime time);
  bool MakeHandles();
  ZolUnseenHandles::Place FindHandlePlace();
  void MakeAwaitedHandles();

  // Life with the model
  void UpdateCoordConverter();
  void FollowModel(const ZolISpecObject_var& father);
  void FollowUndo();
  void OnModelEvent(const char* event, void* publisher, ZolNotification* notification, void*, int);
  void OnFatherEvent(const char* event, void* publisher, ZolNotification* notification, void* data,
                     int callback);
  void OnBeforeUndoRedo(const char* event, void* publisher, ZolNotification* notification, void*, int);
  void OnAfterUndoRedo(const char* event, void* publisher, ZolNotification* notification, void*, int);
  void FollowElement();
  void FollowPlace();

  // Handles
  bool AddRepTranslator();
  void ForwardToFather(ZolCommand* manipulator, ZolNotification* notification, void*);
  void ActivateTranslator(ZolCommand* manipulator, ZolNotification* notification, void*);

  // Translation
  /** Those of the list, or this one alone. */
  Agents GetAgents();
  /** Those that go with the drag under way. */
  Agents GetMovedAgents();
  /** It has a handle by which it moves as a whole, or will have it. */
  bool MovesAsWhole() const;
  /** This one, unless another carries it along. */
  ZolDrwAnnotManipAgent* FindLeadingAgent();
  bool IsOfDimension() const;
  ZolCommand* GetGrabbedTranslator();
  const ZolMathTransformation2D& GetMove() const
  {
    return *static_cast<const ZolMathTransformation2D*>(GetCurMove());
  }
  void MoveAnnotations(ZolCommand* manipulator, ZolNotification* notification);
  bool FollowsAnotherAgent();
  /** Of the annotation or arrow, in its view. */
  ZolMathPoint2D GetPlace() const;
  ZolMathPoint2D GetPlaceOnSheet() const;
  void TranslateBy(const ZolMathVector2D& way) { _currentAnnComponent->Translate(way.GetX(), way.GetY()); }
  /** Brings the dragged annotation to the target, or to what it snaps on. */
  void PositionAnnotation(ZolMathPoint2D target, ZolCommand* manipulator, ZolNotification* notification);
  void AddWholeLeader(const ZolIDrwLeader_var& leader);
  void FindWholeLeaders(const ZolIDrwEltWithLeader_var& element);
  void MoveWholeLeaders(const ZolMathTransformation2D& move);
  /** To what its links ask for. */
  static void UpdateState(const ZolISpecObject_var& leader);
  std::optional<ZolMathPoint2D> FindPickedPoint(ZolCommand* manipulator, ZolNotification* notification) const;
  void SnapOnGrid(ZolMathPoint2D& point, ZolBaseUnknown* manipulator, ZolBaseUnknown* event) const;

  // Points of leaders
  void FindLeaderTarget();
  void ForgetLeaderTarget();
  bool CanPointAt(const ZolIDrwMarkupable_var& candidate) const;
  void FindNewTarget(ZolPathElement* picked);
  void MoveLeaderPoint(const ZolMathPoint2D& place, ZolBaseUnknown* handle, ZolNUVEventArgs* args);
  void AttachEnd(const ZolIDrwAssociativePosition_var& link, const ZolMathPoint2D& place);

  // The drag of a translation
  bool _isMovePending = false;  // its first step only prepares
  bool _isCarried = false;      // by the drag of another annotation
  bool _isLinked = false;       // another annotation that moves carries this one along
  /** Arrows, and leaders that move as a whole with their annotation, with their points before the drag. */
  std::vector<std::pair<ZolIDrwLeader_var, std::vector<ZolMathPoint2D>>> _wholeLeaders;
  std::optional<ZolMathVector2D> _stickyOffset;  // of the jump onto the point on which the annotation stays

  // The drag of a leader's point
  std::optional<ZolMathPoint2D> _pendingPlace;  // of the first step, which only prepares
  ZolIDrwMarkupable_var _leaderTarget;          // at which the dragged end points
  bool _isRetargeted = false;                   // the model does not know that target yet
  ZolAssProjectingMode _projectingMode = ZolAssOnElement;
  bool _isOnConnector = false;

  ZolUnseenHandles _unseen{this, [this] { return FindHandlePlace(); }, [this] { MakeAwaitedHandles(); }};

  ZolMathTransformation2D _localTransformation;    // of the text of a callout in a broken view
  std::vector<ZolBaseUnknown_WR> _publishers;      // of the events that the handles follow
  bool _isPlaceOutdated = false;                   // of the view, or what else holds the annotation
  bool _isRestoring = false, _isOutdated = false;  // during an undo or redo
};

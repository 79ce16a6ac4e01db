#pragma once
#include <array>
#include <optional>

#include "ZolGraphicAttributeSet.h"
#include "ZolHandleCursor.h"
#include "ZolHandleRelayAgent.h"
#include "ZolMath3D.h"
#include "ZolQel2DBoxHandleFactory.h"
#include "ZolQel2DBoxManipNotifs.h"
#include "ZolQelHandleInfos.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolUnseenHandles.h"

class Zol2DRep;
class ZolFrmEditor;
class ZolQel2DBoxHandleRepresentation;
class ZolQel2DBoxManipAgentPreview;
class ZolQelMouseEventArgs;
class ZolRep;
class ZolVisuHandle;
struct ZolBoxHandle;
struct ZolManipBox;

/**
 * Lets the user move, stretch, scale and turn an object that is described as a box, and edit its control points. The agent
 * never touches the object: it asks for its box, hands it transformations, and tells its command.
 */
class ZolQel2DBoxManipAgent : public ZolHandleRelayAgent {
  ZOL_CLASS(ZolQel2DBoxManipAgent);

public:
  enum Style : unsigned int {
    StyleMoveOutline = 0x1,
    StyleMoveFill = 0x2,
    StyleKeepRatio = 0x4,
    StyleScale = 0x100,
    StyleStretch = 0x200,
    StyleRotate = 0x400,
    StyleControlPoints = 0x1000,
    StyleObjectRep = 0x4000,             // the object itself is a handle
    StyleActivateOnly = 0x8000,          // a click on the fill activates, nothing is moved by it
    StyleKeepObjectVisible = 0x10000,    // also between drags
    StyleNoHandleUpdate = 0x20000,       // drags leave the handles where they are
    StyleGlobalUndo = 0x40000,           // every drag is an undo step
    StyleLocalUndo = 0x80000,            // the same, for the running command
    StyleObjectRepContext = 0x100000,    // tells of right clicks on the object
    StyleControlPointContext = 0x200000  // and on control points
  };

  /** For a transient shape over the view at the end of the path, as the context of the view makes it. Null, with a failed check,
   * when something is missing. */
  static ZolQel2DBoxManipAgent* CreateOverView(const ZolPathElement* view,
                                               const ZolI2DBoxManipulatable_var& shape, unsigned int style);
  ~ZolQel2DBoxManipAgent() override;

  // Set before Build

  /** Between the plane of the object and its sheet. Copied; null for none. */
  void SetCoordConv(const ZolQozCoordConverter* converter);
  /** Of the view on whose grid points are snapped; the object's own without it. */
  void SetSnapCoordConv(const ZolQozCoordConverter* converter);
  void SetHandleFactory(ZolQel2DBoxHandleFactory* factory);
  void SetObjectForHandleRepresentation(ZolQel2DBoxHandleRepresentation* representation);
  /** Of other handles that act as one set with those of the agent. */
  void SetHandleObservable(ZolIQelHandleObservable_var observable);
  void SetRootToManipulatedObjectPlaneTransformation(const ZolMathTransformation& toPlane);
  /** Not by Build: of a large selection few are ever seen. */
  void MakeHandlesWhenSeen() { _waitsToBeSeen = true; }
  /** Holds from the next RefreshHandles on. */
  void SetStyle(unsigned int style) { _style = style; }
  unsigned int GetStyle() const { return _style; }

  /** Once. With 1 the agent's handles form a group of their own, which shares its events with the outer one. */
  HRESULT Build(unsigned char createObservable);
  /** Makes the handles anew. A drag ends with the old ones. */
  HRESULT RefreshHandles();
  /** Places them where the object is now: after changes made outside a drag, and after an undo. */
  HRESULT UpdateHandles();

  /** Does to the agent's object what another agent has told of its own. */
  HRESULT ManipulateModel(ZolCommand* sender, ZolNotification* notification);

  using ZolHandleRelayAgent::BeginManipulate;
  using ZolHandleRelayAgent::EndManipulate;
  /** Under which the object is selected, for who asks for a path. */
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;
  void RequestDelayedDestruction() override;
  void BeforeDeletion() override { RequestDelayedDestruction(); }

protected:
  /** The path, which is copied, may be null. On-path mode takes the object's representation from the one set above. */
  ZolQel2DBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object, unsigned int style,
                        unsigned char onPath);

  virtual void BeginManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  /** By which the user drags the object itself. */
  virtual ZolRep* GetElementRep() = 0;
  virtual HRESULT InitializePreview();
  virtual ZolVisuHandle* CreateMoveBoxHandle(const char* name);
  /** After the handle got another representation. */
  virtual void SetHandleTranslationPlane(ZolVisuHandle*) {}

  // Places are given in the plane of the object

  virtual void SetHandleVisuPosition(ZolVisuHandle* handle, const ZolMathAxis2D& axis);
  virtual void SetHandleModelPosition(ZolVisuHandle* handle, const ZolMathPoint2D& place);
  virtual void SetNewHandleRepresentation(ZolVisuHandle* handle, Zol2DRep* rep, int destroyOld, int priority);
  virtual HRESULT GetHandlePosInSnapViewCoord(ZolCommand* handle, ZolNotification* notification,
                                              ZolMathPoint2D& place);
  /** In the plane of the object. */
  virtual HRESULT GetMousePosInSnapViewCoord(ZolCommand* handle, ZolNotification* notification,
                                             ZolMathPoint2D& place);
  virtual HRESULT GetTranslationVector(ZolCommand* handle, ZolNotification* notification,
                                       ZolMathVector2D& translation);
  virtual ZolMathPoint2D ConvertFromToSnapView(const ZolQozCoordConverter* from, const ZolMathPoint2D& point);
  virtual ZolMathPoint2D ConvertFromSnapViewTo(const ZolQozCoordConverter* to, const ZolMathPoint2D& point);
  virtual void InitActiveViewCoordConverter();

  virtual ZolQel2DBoxManipAgentPreview* CreatePreview(ZolPathElement* path, ZolI2DBoxManipulatable* object);
  /** Of every handle. */
  virtual double GetManipulatorScaling(ZolPathElement*) { return 1.0; }

  // Settings that derived agents read for themselves
  double _handleRefSize = 2.0;
  int _handleZoom = 1;
  ZolQelSnapToolbox::SnapSetting _snapSetting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSettingsLocation _settingsLocation = ZolQelSettingsDrafting;

private:
  typedef ZolVar<ZolQelHandle> Handle;
  typedef std::array<Handle, 4> Handles;
  typedef void (ZolQel2DBoxManipAgent::*Step)(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);

  ZolI2DBoxManipulatable_var GetManipulated() const;
  bool ReadBox(ZolManipBox& box) const;

  // Handles

  bool HasMoveFill() const { return _style & (StyleMoveFill | StyleActivateOnly); }
  bool HasSides() const { return _canStretch && _canScale && _style & StyleStretch; }
  bool HasCorners() const { return _canScale && _style & StyleScale; }
  bool HasRotate() const { return _canRotate && _style & StyleRotate; }
  bool KeepsRatio() const { return !_canStretch || _style & StyleKeepRatio; }
  ZolUnseenHandles::Place FindHandlePlace();
  void MakeAwaitedHandles();
  HRESULT AddHandles();
  HRESULT RemoveHandles();
  ZolVisuHandle* AddMoveHandle(const char* name);
  void AddObjectRepHandle();
  /** The object's own representation reacts to the handle, or no longer. */
  void LinkToPath(bool add);
  typedef ZolQelHandle* (ZolQel2DBoxHandleFactory::*Maker)(ZolQelHandleInfos&);
  /** Null, with a failed check, when there is none. */
  Handle CreateHandle(const ZolString& name, ZolQelHandleInfos::HandleType type, Step begin, Step drag,
                      Maker maker = nullptr);
  void AddControlPointHandles();
  /** False, with a failed check, for one that is no handle of drawings. */
  bool SetUpVisuHandle(ZolVisuHandle* handle);
  void AddMoveReactions(ZolVisuHandle* handle, ZolHandleAnswers<ZolQel2DBoxManipAgent> answers);
  void RemoveVisuHandle(ZolVisuHandle*& handle);
  HRESULT AddPreview();
  /** Handles, preview and groups are gone afterwards. */
  void End();

  // Places

  void UpdateMoveBoxHandle(ZolVisuHandle* handle);
  void UpdateBoxHandles(const Handles& handles, const ZolBoxHandle (&places)[4]);
  void UpdateScaleHandles();
  void UpdateStretchHandles();
  void UpdateRotateHandle();
  void UpdateControlPointHandle(ZolQelHandle* handle, int number);
  void UpdateObjectRepHandle(ZolVisuHandle* handle);
  HRESULT HideObjectPreview();
  HRESULT ShowObjectPreview();

  // Drags

  void BeginDrag(ZolBaseUnknown* handle);
  void EndDrag();
  /** Without the handles, or without the agent, nobody will end the drag: the object does not go on with it. */
  void AbandonDrag();
  /** What the drag has done so far is undone, also where only a phantom has moved. */
  void OnUndoOrRedo(const char*, void*, ZolNotification*, void*, int);
  void BeginDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void EndDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Move(ZolCommand* handle, ZolNotification* notification, void* data);
  void EndManipulate(ZolCommand* handle, ZolNotification* notification, void* data);
  void Scale_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Stretch_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void DragBox(ZolQelHandle& handle, const ZolQelMouseEventArgs& args, const ZolBoxHandle (&places)[4]);
  ZolMathPoint2D SnapPlace(const ZolMathPoint2D& place, bool shift, const ZolMathPoint2D* fixed);
  void Rotate_PressCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Rotate_BeginDragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Rotate_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void Rotate_ReleaseCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  bool ReadOrientation(double& angle, ZolMathVector2D& direction) const;
  ZolMathPoint2D GetRotationCenterOfObject() const;
  void ShowRotation(bool centre, bool snapped);
  void CtrlPoint_DragCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  void CreateUndoStep();

  // What else happens to handles, and what the command hears

  void SendState(ZolQel2DBoxManipAgentNotification::ManipulateState state,
                 ZolI2DBoxManipulatable::Manipulation kind,
                 const ZolMathTransformation2D& transformation = {});
  void ShowMoveCursor(ZolCommand*, ZolNotification*, void*);
  void ResetCursor(ZolCommand*, ZolNotification*, void*) { _cursor.Reset(); }
  void ActivateObject(ZolCommand* handle, ZolNotification* notification, void* data);
  void PassUp(ZolCommand* handle, ZolNotification* notification, void* data);
  void OpenContextMenu(ZolCommand* handle, ZolNotification* notification, void* data);
  void ObjectRepContext(ZolCommand* handle, ZolNotification* notification, void* data);
  void CtrlPoint_RightClickCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args);
  /** From 1; 0 for a foreign handle. */
  int GetControlPointNumber(const ZolQelHandle* handle) const;

  unsigned int _style;
  const unsigned char _onPath;
  ZolVar<ZolPathElement> _path;

  // The abilities of the object
  bool _canScale = false, _canRotate = false, _canStretch = false, _canFlip = false;
  bool _alwaysScalesOnCenter = false;

  std::unique_ptr<ZolQozCoordConverter> _objectConverter, _snapConverter;
  ZolQozCoordConverter _activeViewConverter;
  ZolMathTransformation _rootToPlane;

  ZolOmxSmartReference<ZolQel2DBoxHandleFactory> _factory;
  ZolVar<ZolQel2DBoxHandleRepresentation> _representation;
  ZolUnseenHandles _unseen{this, [this] { return FindHandlePlace(); }, [this] { MakeAwaitedHandles(); }};
  bool _waitsToBeSeen = false;
  ZolVisuHandle* _moveOutline = nullptr;
  ZolVisuHandle* _moveFill = nullptr;
  ZolVisuHandle* _objectRep = nullptr;
  Handles _sides, _corners;
  Handle _rotate;
  ZolListValZolMathPoint2D _controlPoints;
  std::vector<Handle> _controlPointHandles;

  ZolHandleCursor _cursor;

  ZolWeakPointer<ZolFrmEditor> _editor;  // in which the handles are shown, whichever is the current one
  ZolVar<ZolQel2DBoxManipAgentPreview> _preview;
  /** Of a transient shape; between drags it is drawn in others. */
  std::optional<ZolGraphicAttributeSet> _objectAttributes;
  int _background[3] = {255, 0, 0};

  // The drag
  ZolI2DBoxManipulatable::Manipulation _kind = ZolI2DBoxManipulatable::ManipMove;
  bool _isDragging = false, _nothingChanged = true;
  ZolMathPoint2D _centre, _fixedPoint;  // of the box as it was at its first step
  ZolMathPoint2D _rotationCentre;       // on the sheet
  /** Of the cursor, as if it had taken the object in its direction. */
  ZolMathTransformation2D _referenceRotation;
};

/** The one of drawings. */
class ZolQav2DBoxManipAgent : public ZolQel2DBoxManipAgent {
  ZOL_CLASS(ZolQav2DBoxManipAgent);

public:
  ZolQav2DBoxManipAgent(ZolPathElement* path, ZolI2DBoxManipulatable* object, unsigned int style,
                        unsigned char onPath);

protected:
  ZolRep* GetElementRep() override;
};

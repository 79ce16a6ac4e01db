#pragma once
#include <array>
#include <optional>

#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimType.h"
#include "ZolHandleRelayAgent.h"
#include "ZolManipulator.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolUnicodeString.h"
#include "ZolUnseenHandles.h"

class ZolDialog;
class ZolDimCreator;
class ZolDimOverRunAndBlankingTuneWnd;
class ZolDimTextEditorDlg;
class ZolDimensionSkeleton;
class ZolExtensionLineSkeleton;
class ZolFrmDialog;
class ZolQelDimSymbolCtxMenu;
class ZolVisuHandle;
struct AmbiguitySolving;
ZOL_FORWARD(DimFace, ZolIDrwDimDimension, ZolIDrwDimDimensionLine, ZolIDrwDimExtensionLine, ZolIDrwDimSystem,
            ZolIQelMoveLeaderExtremity, ZolIView);

/** What a drag moves. */
enum ZolDrwDimPartToMove : int {
  ZolDrwDimMoveNothing = 0,
  ZolDrwDimMoveDimLine = 1,
  ZolDrwDimMoveValue = 2,
  ZolDrwDimMove2dPart = 3,
  ZolDrwDimMoveLeader = 4,
  ZolDrwDimMoveLeaderAtValue = 5
};

/**
 * Gives a dimension, or a dimension system as a whole, the handles by which the user changes it directly, and runs their
 * drags. The kinds of handles are the rows of one table, by which they are made, placed, hidden and found. Derived agents know
 * what handles are made of and how coordinates are read.
 */
class ZolDimAgentExt : public ZolHandleRelayAgent {
  ZOL_CLASS(ZolDimAgentExt);

public:
  /** Who drives the agent. A command hears what happens and owns the undo steps; on its own the agent makes them. */
  enum ManipulationContext : int { InCommand = 0, OnItsOwn = 1, InSystemCommand = 2 };

  /** What the user may do: a sum of these. */
  enum Style : std::uint64_t {
    // with the dimension itself
    DragDimLine = 1ull << 0,
    DragValue = 1ull << 1,
    InvertSymbols = 1ull << 2,
    SwapSector = 1ull << 14,
    DragLeader = 1ull << 15,
    Drag2dPart = 1ull << 16,
    Drags = DragDimLine | DragValue | DragLeader | Drag2dPart,
    Grabs = Drags | InvertSymbols,

    // with a handle for it
    InsertTextBefore = 1ull << 3,
    InsertTextAfter = 1ull << 4,
    ChooseAnchors = 1ull << 9,
    ChangeOverRuns = 1ull << 10,
    ChangeBlankings = 1ull << 11,
    MoveValue = 1ull << 19,
    MoveDimLine = 1ull << 20,
    Move2dPart = 1ull << 23,
    MoveLeader = 1ull << 31,
    ChangeSymbols = 1ull << 32,

    // in the menu
    ChooseMeasureMode = 1ull << 5,
    ChooseType = 1ull << 6,
    ChangeFunnel = 1ull << 7,
    OrientValue = 1ull << 8,
    ChooseSector = 1ull << 13,
    RestoreValue = 1ull << 17,
    MakeHalf = 1ull << 18,
    ChooseRadiusType = 1ull << 25,
    ShowOneSymbol = 1ull << 26,
    ChooseLengthType = 1ull << 28,
    ChooseUserDirection = 1ull << 29,
    MeasurePart = 1ull << 30,
    Menus = ChooseMeasureMode | ChooseType | ChangeFunnel | OrientValue,

    AnyStyle = ~0ull
  };

  ZolDimAgentExt(ZolPathElement* path, const ZolIDrwDimDimension_var& dimension, std::uint64_t style,
                 ManipulationContext context);
  ZolDimAgentExt(ZolPathElement* path, const ZolIDrwDimSystem_var& system, std::uint64_t style,
                 ManipulationContext context);
  ~ZolDimAgentExt() override;

  /** The handles that the user wants on a dimension while it is being made: a style. */
  static std::uint64_t ReadCreationHandles(ZolQelSettingsLocation location);

  /** Makes the handles. They act as one set with those of the observable, which may be null. */
  void Build(const ZolIQelHandleObservable_var& observable);
  void ShowHandles();
  void HideHandles();
  /** The handles stay the same, what they do follows. 0 changes nothing. */
  void SetStyle(std::uint64_t style);
  /** Puts the handles where the dimension is now. */
  void RefreshHandles();
  void RefreshForeshortenedHandle();

  /** How a part follows the cursor. */
  struct DragOptions {
    bool snapsOnGrid = false;
    bool snapsValue = false;    // to its place between the symbols
    bool tellsCommand = false;  // of each step
    bool movesAlone = false;    // and not with the system that it belongs to
  };
  /** One step, to a cursor on the sheet. Handle and event are null when the command itself drags. False when there is nothing
   * to move. */
  bool DragLdc(ZolDrwDimPartToMove part, const ZolMathPoint2D& cursor, const DragOptions& options,
               ZolCommand* handle = nullptr, ZolNotification* event = nullptr);

  /** Where the drag began, on the sheet. */
  const ZolMathPoint2D& GetMoveOrigin() const { return _moveOrigin; }
  void SetMoveOrigin(const ZolMathPoint2D& origin) { _moveOrigin = origin; }
  void SetDimMode(ZolDrwDimMode mode) { _mode = mode; }

  /** Fills the menu that the event opens. */
  void Action_Manipulator_Context(ZolCommand* handle, ZolNotification* event, void*);

  /** Also answers what its command asks about the dimension. */
  void* SendCommandSpecificObject(const char* className, ZolNotification* query) override;
  void RequestDelayedDestruction() override;
  void BeforeDeletion() override;

protected:
  // ---- what derived agents know, in the order of their slots. Places are on the sheet where nothing else is said.

  virtual ZolRep* GetDimensionRep() = 0;
  /** By which the drawn dimension itself is grabbed; null when it cannot be. `again`: after the handles were hidden. */
  virtual ZolVisuHandle* CreateManipHandles(ZolRep* rep, unsigned char again) = 0;
  virtual ZolVisuHandle* CreateHandle(const ZolString& name,
                                      Zol2DManipulator::ManipulationStyle movement) = 0;
  virtual void SetNewHandleRepresentation(ZolVisuHandle* handle, ZolRep* rep, int priority) = 0;

  // Changes of dimensions, whoever makes them
  virtual int AddDimensionModificationCB() = 0;
  virtual void RefreshOnDimensionModification(const char*, void*, ZolNotification* change, void*, int) = 0;
  virtual void RemoveDimensionModificationCB() = 0;

  virtual void SetHandleTranslationDirection(ZolVisuHandle* handle, const ZolMathDirection2D& inView) = 0;
  virtual void SetHandleRotationPoint(ZolVisuHandle* handle, const ZolMathPoint2D& centre) = 0;
  // Where the user holds a handle
  virtual ZolMathPoint2D GetManipulatorPositionAxis(ZolVisuHandle* handle) = 0;
  virtual void SetManipulatorPositionAxis(ZolVisuHandle* handle, const ZolMathPoint2D& origin) = 0;
  /** Of one step of a drag. */
  virtual ZolMathTransformation2D GetTransformationInView(ZolCommand* handle, ZolNotification* event) = 0;
  /** The dimension was changed. */
  virtual void SendModify() = 0;

  // A setting that cannot be read keeps its value
  virtual void ReadHandleRefSize(double& size) = 0;
  virtual void ReadAutoSnapOption(int& isOn) {}
  virtual void ReadAutoSnapRotationValue(double& degrees) {}

  virtual HRESULT SnapDimension(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& inView) = 0;
  virtual HRESULT SnapOnValuePosition(const ZolIDrwDimDimension_var& dimension, unsigned char half);
  virtual HRESULT GetViewerCoordinatesOnNotification(ZolCommand* handle, ZolNotification* event,
                                                     ZolMathPoint2D& point) = 0;
  virtual HRESULT ProcessDimensionAfterInvertDimensionLineSymbol() = 0;

  bool HasCommand() const { return _context != OnItsOwn; }

  const ManipulationContext _context;
  std::uint64_t _style;
  const ZolQelSettingsLocation _location;
  int _sketcherMode = 1;
  ZolVar<ZolPathElement> _planePath;  // of the view in which the handles move
  ZolDrwCoordConverter _converter;    // between that view and the sheet
  int _dimensionCallback = 0;

private:
  enum HandleId : int {
    WholeHandle,  // the drawn dimension itself
    TextBeforeHandle,
    TextAfterHandle,
    ValueHandle,
    DimLineHandle,
    LeaderHandle,
    Part2dHandle,
    ForeshortenedHandle,
    // One for each extension line, the last one for each end of the dimension line
    AnchorHandle,
    OverRunHandle,
    BlankingHandle,
    SymbolHandle
  };
  struct HandleKind;
  struct Handle {
    const HandleKind* kind;
    int index;
    ZolVisuHandle* command;  // the base agent's
  };
  struct Answers;
  struct Places;
  struct Snaps {
    bool onGrid = false, betweenSymbols = false, rotates = false;
  };
  typedef void (ZolDimAgentExt::*Reaction)(ZolCommand* handle, ZolNotification* event, void* data);

  ZolDimAgentExt(ZolBaseUnknown* element, std::uint64_t style, ManipulationContext context);
  void ReadSettings();
  void ReadCumulation(const ZolIDrwDimDimension_var& dimension);
  void ViewAsBeenModified(const char*, void*, ZolNotification* change, void*, int);
  /** The handles do not follow the dimension any more. */
  void ActivateSafeMode();
  /** What a command that creates dimensions answers to a query; null from any other. */
  void* AskCommand(ZolNotification&& query) const;
  /** Without an answer the field keeps its value. */
  template <class T>
  void ReadFromCommand(T& field, ZolNotification&& query)
  {
    if (const auto* const answer = static_cast<const T*>(AskCommand(std::move(query)))) field = *answer;
  }
  /** Takes the notification over. */
  void TellCommand(ZolNotification* notification);
  /** A new dialog. */
  void Show(ZolDialog* dialog);

  // ---- the dimension (_Dimension)

  /** Of a system the one that the others follow. */
  static ZolIDrwDimDimension_var GetBaseDimension(const ZolBaseUnknown_var& element);
  ZolIDrwDimDimension_var GetBaseDimension() const { return GetBaseDimension(GetElement()); }
  /** What moves with the dimension: its system, when that moves as a whole, unless the dimension is to move alone. */
  ZolBaseUnknown_var GetElementToManipulate(bool alone = false) const;
  // Null, after a failed check, when there is none
  ZolIDrwDimDimensionLine_var GetDimensionLine() const;
  ZolIDrwDimExtensionLine_var GetExtensionLine() const;
  DimFace_var GetDimensionFaceComponent() const;
  /** Null when the line is not foreshortened. */
  ZolBaseUnknown_var GetDimensionLineForeshortened() const;
  /** 2: its free end has a handle. */
  int GetForeshortenedBehavior() const;
  /** A ZolDimLineForm. */
  int GetLineRepresentation() const;
  double GetAnnotScale() const;
  /** Draws it anew. */
  void RefreshDimension();
  // On the sheet
  std::array<ZolMathPoint2D, 3> GetDimLinePoints(const ZolIDrwDimDimension_var& dimension) const;
  ZolMathVector2D GetLdcDirection() const;
  /** About which the dimension line turns or bends. */
  ZolMathPoint2D GetCentre() const;

  // ---- the handles (_Handles)

  static const HandleKind Kinds[];
  ZolUnseenHandles::Place FindHandlePlace();
  void MakeHandles();
  HRESULT DefineHandles();
  void AddHandle(const HandleKind& kind, int index, unsigned char again = 0);
  void RemoveHandles();
  /** After the dimension was hidden it may be drawn by another representation. */
  void RenewWholeHandle();
  const Handle* FindHandle(const ZolCommand* command) const;
  ZolVisuHandle* GetHandle(HandleId id, int index = 0) const;
  // Conditions of the table
  bool IsWholeGrabbed() const;
  bool HasFreeEnd() const;

  // ---- where they stand (_Refresh)

  void AskForAmbiguityDataUpdate();
  void FollowTurn(const ZolIDrwDimDimension_var& dimension);
  HRESULT FindPlaces(const ZolIDrwDimDimension_var& dimension, Places& places) const;
  void FindPlacesOnExtensionLines(Places& places) const;
  void FindPlacesOfSymbols(Places& places) const;
  std::optional<ZolMathPoint2D> FindFarEnd() const;
  void PlaceHandle(const Handle& handle, const Places& places);
  void AimAlongExtensionLine(const Handle& handle);
  /** A diamond, and beside it what the drag would change: reps that it takes over, or null. */
  void DrawWithPreview(ZolVisuHandle* handle, const ZolMathPoint2D& place,
                       std::initializer_list<ZolRep*> preview);

  // ---- what they answer (_Reactions)

  // Of the kinds of handles, each defined in the source of its concern
  static const Answers OfWhole, OfParts, OfTexts, OfForeshortened, OfAnchors, OfLengths, OfSymbols;
  void Action_Manipulator_Preactivate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Manipulator_EndPreactivate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Manipulator_Activate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Manipulator_BeginManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Manipulator_Manipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Manipulator_EndManipulate(ZolCommand* handle, ZolNotification* event, void*);
  /** The part of the dimension under the cursor, or that of the handle: a ZolDimensionPart or one of these. */
  int DecodeSelection(ZolCommand* handle, ZolNotification* event) const;
  enum { AnyExtension = 3, BothSymbols = 4 };
  ZolDrwDimPartToMove FindPartToMove(const ZolCommand* handle, int picked) const;

  /** Makes an undo step of what was changed; with a command that is the command's. */
  void RecordManipulation(const char* catalog = "ZolDimAgent", const char* title = "DimManip.Undo");

  // ---- what a press changes (_Symbols)

  /** False when it only begins a drag. */
  bool ChangeByPress(ZolCommand* handle, ZolNotification* event, int picked, const ZolMathPoint2D& at);
  void InvertDimensionLineSymbol(const ZolMathPoint2D& pressed, int picked);
  /** By where one of its symbols was pressed; 0 for a line whose symbols the model always turns itself. */
  int FindSymbolState(const ZolMathPoint2D& pressed) const;
  void SwapAngularSector();

  // ---- drags (_Drag)

  void Action_DimensionLine_Manipulate(ZolCommand* handle, ZolNotification* event, void*);
  bool DragToCursor(ZolCommand* handle, ZolNotification* event, bool movesAlone);
  void DragGroup(ZolCommand* handle, ZolNotification* event);
  /** The point that follows the cursor: the place of the part, or where its line was grabbed, if it was. */
  ZolMathPoint2D GetGrip(ZolDrwDimPartToMove part, bool movesAlone, const ZolMathPoint2D* grabbed) const;
  /** On a line that is measured at a centre. */
  ZolMathPoint2D GetGripRoundCentre(const ZolIDrwDimDimension_var& dimension, bool movesAlone,
                                    const ZolMathPoint2D& grabbed) const;
  void MoveElement(const ZolBaseUnknown_var& element, const ZolMathPoint2D& inView, int code);
  /** The others stay where they are. */
  void MovePartAlone(const ZolBaseUnknown_var& element, ZolDrwDimPartToMove part,
                     const ZolMathPoint2D& inView, const ZolMathVector2D& way, bool movesAlone);
  bool MovesPartsAlone(const DragOptions& options) const;
  HRESULT GetSnapsStatusFromCommand(ZolCommand* handle, ZolNotification* event, Snaps& snaps) const;
  /** All dimensions that are selected together, this one too. */
  std::vector<ZolDimAgentExt*> GetGroup() const;
  // From a press to its release the handles of the group are hidden, and the model tells of its changes at the end.
  void BeginMovePerfo();
  void EndMovePerfo();

  // ---- where the extension lines begin (_Anchors)

  void Action_Ambiguity_Preactivate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Ambiguity_EndPreactivate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Ambiguity_Manipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Ambiguity_EndManipulate(ZolCommand* handle, ZolNotification* event, void*);
  /** That of the handle; null without. The command may ask for it. */
  ZolExtensionLineSkeleton* UseExtensionLine(const ZolCommand* handle);
  void ShowAnchors(ZolCommand* handle, const ZolExtensionLineSkeleton& line, const AmbiguitySolving& at,
                   const ZolMathVector2Df* shift);

  // ---- overruns and blankings (_Overrun)

  void Action_OverRunAndBlanking_Manipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_OverRunAndBlanking_EndManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_OverRunAndBlanking_Edit(ZolCommand* handle, ZolNotification*, void*);
  void ApplyMoveOnOverRunOrBlanking(ZolCommand*, ZolNotification*, void*);
  void ResetOverRunOrBlanking(ZolCommand* dialog, ZolNotification* event, void*);
  void CloseTuneWnd(ZolCommand* dialog, ZolNotification* event, void*);
  /** What was set stays, also when the agent goes first. */
  void EndTuning();
  typedef std::array<double, 2> Lengths;  // of both extension lines
  Lengths GetLengths(bool areOverRuns) const;
  void SetLengths(bool areOverRuns, const Lengths& lengths);
  /** By how much one step of a drag makes an extension line longer. */
  double GetLengthening(const ZolMathTransformation2D& step, int line) const;

  // ---- the free end of a foreshortened line (_Foreshortened)

  void Action_Foreshortened_BeginManipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Foreshortened_Manipulate(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Foreshortened_EndManipulate(ZolCommand*, ZolNotification*, void*);
  /** Null, after a failed check, when there is none. */
  ZolIQelMoveLeaderExtremity_var GetFarEnd() const;

  // ---- texts around the value (_Texts)

  void Action_Text_Activate(ZolCommand* handle, ZolNotification*, void*);
  void StoreInsertedText(ZolCommand* dialog, ZolNotification* event, void*);
  void CancelInsertedText(ZolCommand* dialog, ZolNotification* event, void*);

  // ---- menus (_Menus). Who adds something tells it, where that matters for the lines between the entries.

  void Action_Symbol_Context(ZolCommand* handle, ZolNotification* event, void*);
  void Action_Foreshortened_Context(ZolCommand*, ZolNotification* event, void*);
  /** Null when no dimension is being created. */
  const ZolDimCreator* GetCreator() const;
  /** Titled by its name. The value is the reaction's data. */
  void AddChoice(ZolDialog* menu, const ZolString& name, const ZolString& icon, bool isChecked,
                 Reaction choose, int value);
  void CreateDimTypeSubMenuContent(ZolDialog* menu);
  void CreateHalfDimSubMenuContent(ZolDialog* menu);
  void AddItemsOfCentre(ZolDialog* menu);
  void CreateAngleSectorSubMenuContent(ZolDialog* menu);
  /** Unknown when the command does not say. */
  std::optional<bool> CanMeasure(int mode) const;
  bool DisplayMeasureModeSubMenu() const;
  void FillMeasureModeSubMenu(ZolDialog* menu);
  bool AddComplementaryCurveLengthMenu(ZolDialog* menu);
  bool FillCurvLengthRepSubMenu(ZolDialog* menu);
  bool CreateExtLineAnchorSubMenu(ZolDialog* menu);
  void CreateExtLineAnchorSubMenuContent(ZolDialog* menu, int line);
  bool AddFunnelItems(ZolDialog* menu, bool afterLine);

  // ---- what their entries do (_Choices). The data of check items is the item.

  static const int Sectors[4][2];
  void SelectTypeDim(ZolCommand*, ZolNotification*, void* type);
  void SelectPartialTypeDim(ZolCommand*, ZolNotification*, void* type);
  void SelectHalfDim(ZolCommand*, ZolNotification*, void*);
  void ExtendToCenter(ZolCommand*, ZolNotification*, void* item);
  void DiameterOneSymbol(ZolCommand*, ZolNotification*, void* item);
  void SelectAngleSector(ZolCommand*, ZolNotification*, void* entry);
  void ComplementaryAngleSector(ZolCommand*, ZolNotification*, void*);
  void SelectMeasureMode(ZolCommand*, ZolNotification*, void* mode);
  void SelectCurvLengthRep(ZolCommand*, ZolNotification*, void* mode);
  void SelectComplementaryCurveLength(ZolCommand*, ZolNotification*, void*);
  void SelectExtLineAnchor(ZolCommand*, ZolNotification*, void* code);
  void ModifyFunnel(ZolCommand*, ZolNotification*, void*);
  void UpdateFunnelModification(ZolCommand*, ZolNotification* report, void*);
  void DeleteFunnel(ZolCommand*, ZolNotification*, void*);
  void AdjustValueOrientation(ZolCommand*, ZolNotification*, void*);
  void UpdateValueModification(ZolCommand*, ZolNotification* report, void*);
  void RestoreValuePosition(ZolCommand*, ZolNotification*, void*);

  // ---- short help (_Help)

  void FollowMouse();
  void ReadTolerance();
  void RepShortHelpCB(const char*, void*, ZolNotification*, void* viewer, int);
  ZolUnicodeString GetHandleHelp(const ZolMathPoint2D& mouse) const;
  ZolUnicodeString GetToleranceHelp(const ZolMathPoint2D& mouse) const;

  // Settings
  int _snapsOnGrid = 0, _snapsBetweenSymbols = 1, _snapsRotation = 0;
  double _rotationSnapAngle = 0;  // in degrees
  int _handleZoom = 1;
  double _handleSize = 2;
  double _handleDistance = 3;  // from what is marked to a handle beside it

  // The dimension
  ZolIView_var _view;
  std::unique_ptr<ZolDimensionSkeleton> _skeleton;  // null for a system
  int _type = ZolDrwDimNone;                        // ZolDrwDimType
  int _mode = ZolDrwDimModeSingle;                  // ZolDrwDimMode
  bool _isCumulated = false, _hasCumulatedTextReference = true;
  ZolUnicodeString _upperTolerance, _lowerTolerance, _formatLabel;
  double _valueFigure = 0;  // the precision with which the value is shown

  // What the user has chosen, for the command
  int _measuringMode = 0, _curvilinearRep = 0, _angleSector = -1;
  unsigned char _isPartial = 0;

  ZolUnseenHandles _unseen{this, [this] { return FindHandlePlace(); }, [this] { MakeHandles(); }};
  std::vector<Handle> _handles;
  ZolCommand* _entered = nullptr;  // the handle under the cursor; only compared
  bool _isHidden = false;
  bool _isSuspended = false;       // during a drag
  ZolMathVector2D _lastDirection;  // of the dimension line

  // The drag
  struct Moving {
    ZolWeakPointer<ZolDimAgentExt> agent;
    ZolBaseUnknown_var element;
  };
  std::vector<Moving> _moving;
  bool _isGrabbed = false, _isManipulating = false, _isLeaderGrabbed = false;
  ZolDrwDimPartToMove _partToMove = ZolDrwDimMoveNothing;
  ZolMathPoint2D _moveOrigin, _dragPoint;  // where the dimension was gripped, and where that point is now
  ZolMathVector2D _cursorOffset;           // from the cursor to that point
  double _shortfalls[2] = {0, 0};          // how far the cursor wants the overruns to be less than nothing
  bool _isEndTied = false;                 // the free end lay on an element
  ZolVar<ZolPathElement> _endReference;    // the last one that it was on
  std::shared_ptr<void> _widePicking;      // while it looks for one

  // One of each at a time
  ZolOwned<ZolQelDimSymbolCtxMenu> _symbolMenu;
  ZolOwned<ZolDimTextEditorDlg> _textEditor;
  ZolOwned<ZolDimOverRunAndBlankingTuneWnd> _tuner;
  ZolOwned<ZolFrmDialog> _funnelDialog, _valueDialog;
};

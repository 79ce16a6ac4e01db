#pragma once
#include <memory>
#include <optional>

#include "ZolAnnSelection.h"
#include "ZolContextWarning.h"
#include "ZolDimCreator.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIView.h"
#include "ZolOwned.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolStateCommand.h"
#include "ZolSwitchBar.h"

class Zol2DDimension;
class ZolAgentSet;
class ZolDimAgentExt;
class ZolDimAmbiguity;
class ZolDimCurveExtremityAgentExt;
class ZolDimPartialCurveAgentExt;
class ZolDlgContextualMenu;
class ZolDrwToolbarSpy;
class ZolError;
class ZolQel3PtsAmbiguityAgent;
class ZolQelDimDirectionAgent;
class ZolQelPathElementAgent;
class ZolSktCheckAgent;
ZOL_FORWARD(ZolIDrwPropTBManager);

// The measuring modes (ZolDrwDimMeasuringMode) that the user has chosen last, for the next command of the same family, and
// how he had lengths along curves drawn. They live as long as the process.
extern int Default_LastSelectedSwitch, Default_LastCUMSelectedSwitch, Default_LastSTASelectedSwitch,
    Default_LastLENSelectedSwitch, Default_LastRADSelectedSwitch, Default_LastDIASelectedSwitch,
    Default_LastCurvLengthRep;

/** One pick, and the dimension that it has led to; null while there is nothing to measure. */
struct ZolDimStep {
  ZolAnn3D2DSelection selection;
  ZolIDrwDimDimension_var dimension;
};

/** How far the user has come. Undo and redo exchange it as a whole. */
struct ZolDimProgress {
  std::vector<ZolDimStep> steps;
  ZolQuickDimSelectionEngineExt::Selections picked;  // at the end of the last step
  ZolVar<ZolPathElement> measured;                   // all elements of the steps
  ZolIView_var view;                                 // of the first pick

  ZolIDrwDimSystem_var system;  // that the dimensions join
  bool isSystemPicked = false;  // it was there before

  ZolRawCollint enabledTypes, curvilinearReps;  // what can be made of what is picked
  int type = ZolDrwDimNone;                     // ZolDrwDimType
  int chosenMode = 0;                           // ZolDrwDimMeasuringMode, by the user
  int appliedMode = ZolDrwDimMeasureOnElement;  // by which the dimension is measured
  int savedMode = 0;                            // to be tried first at the next step; 0 for none
  int representation = ZolDrwDimRepLinear;      // ZolDrwDimRepresentationMode
  int sector = -1;                              // of the angle that is made next of the same picks
  std::optional<bool> isHalf;                   // likewise
  bool isSectorComplementary = false;           // of angles that a system gets
  bool isValueTyped = false;                    // the one that drives the dimension
  int alongChoice = 1;                          // AlongDirection
  ZolVar<ZolPathElement> directionPath;         // of the line that was picked for it
  std::optional<ZolAnnDirection> direction;     // for ZolDrwDimMeasureUserDirection

  // Part of a curve: its ends as far as they are given, and the points that were made for them
  bool isPartial = false, isExtremityChosen = false;
  std::vector<ZolAnn3D2DSelection> partEnds;
  std::vector<ZolBaseUnknown_var> partPoints;

  // Between two crossings: a line that only carries the dimension, and the points at its ends
  ZolBaseUnknown_var temporaryLine, crossings[2];
};

/**
 * Creates dimensions and dimension systems. The selection engine collects what is to be measured. Each pick is a step: it
 * chooses what kind of dimension fits and makes it, and the dimension then follows the mouse until a click in free space. The
 * typed variants keep to one kind. A source a concern: _Steps, _Creation, _History, _MeasureModes, _Systems, _Agents, _Menu.
 */
class ZolQuickDimCmdExtNew : public ZolStateCommand, public ZolDimCreator {
  ZOL_CLASS(ZolQuickDimCmdExtNew);

public:
  ~ZolQuickDimCmdExtNew() override;

  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** Also answers what the manipulators and agents ask (ZolDimAgentNotifs.h). */
  void* SendCommandSpecificObject(const char* className, ZolNotification* query) override;
  ZolString GetResourceFilename(int level) const override;
  void BuildGraph() override;

  ZolRawCollint GiveEnabledTypeToCreate() const override { return _now.enabledTypes; }
  void GetPossibleCurvLengthRep(ZolRawCollint& modes) const override;

  /** Fills the menu of a right click. */
  void CreateContextualMenu(ZolCommand* from, ZolNotification* event, void*);

  /** What the style of the manipulators says to the command itself. */
  static constexpr std::uint64_t FollowsToolbar = 1ull << 12, MeasuresOnElement = 1ull << 22,
                                 DetectsCrossings = 1ull << 27;

protected:
  /** Without a mode: ZolDrwDimModeSingle. */
  ZolQuickDimCmdExtNew(const ZolString& name, const ZolDrwDimMode* mode, ZolCommandMode commandMode);

  // ---- what derived commands know

  virtual ZolQuickDimSelectionEngineExt* CreateSelectionEngine(ZolCommand* father, const ZolString& name,
                                                               unsigned style) = 0;
  virtual ZolDimPartialCurveAgentExt* CreatePartialCurveAgent(const ZolString& name) { return nullptr; }
  virtual ZolDialogAgent* CreateRecognitionAgent(unsigned& style) { return nullptr; }
  /** Takes the click that lines the new dimension up with others. */
  virtual ZolQel3PtsAmbiguityAgent* Create3PtsAmbiguityAgent() = 0;
  /** A step has got its selection; and it has got its dimension, if there is one. */
  virtual void FillBodyList() = 0;
  virtual HRESULT SelectionProcessed() = 0;
  /** Former dimensions of the run may follow the newest one. */
  virtual void AlignOldCumulatedDimension(ZolDrwDimMode mode,
                                          const std::vector<ZolIDrwDimDimension_var>& dimensions)
  {}
  virtual void AlignOldStackedDimension(ZolDrwDimMode mode,
                                        const std::vector<ZolIDrwDimDimension_var>& dimensions)
  {}
  virtual HRESULT CreatePointOnCurve(ZolBaseUnknown_var& point) { return E_NOTIMPL; }

  /** Null when the model makes none. The position, in the view, may be null. */
  virtual ZolIDrwDimDimension_var DimensionFactory(const ZolMathPoint2D* position, ZolDrwDimType type) = 0;
  virtual ZolDimAgentExt* ManipAgent_Create(const ZolIDrwDimDimension_var& dimension,
                                            std::uint64_t style) = 0;
  virtual ZolDimAgentExt* ManipAgentSystem_Create(const ZolIDrwDimSystem_var& system) = 0;
  virtual void RebuildDimension(const ZolIDrwDimDimension_var& dimension) = 0;
  virtual void DestroyDimension(const ZolIDrwDimDimension_var& dimension) = 0;
  /** Selects it, beside what is selected. */
  virtual void PutElemIntoCSO(ZolBaseUnknown* element) = 0;

  virtual void Virtual_ManipAgentStyle(std::uint64_t& style) = 0;
  virtual void Virtual_SelEngineStyle(unsigned& style) = 0;
  virtual void Virtual_InitMeasuringMode(int& chosen, int& applied) = 0;
  virtual void Virtual_SaveMeasuringMode() { Default_LastSelectedSwitch = _now.chosenMode; }
  /** Keeps the types that the command makes. The index counts from 1; -1 when none is left. */
  virtual void Virtual_FilterDimensionDefinition(ZolRawCollint& types, int& chosen) = 0;
  virtual bool Virtual_CoordDimAutorized() = 0;
  /** Whether dimension systems are objects of the drawing, or just dimensions in line. */
  virtual bool WorkWithTrueSystem() = 0;
  virtual bool IsPositionPointUsed() { return true; }
  /** How many units of the view an offset of 1 is. */
  virtual double GetViewRatio() { return 1; }
  virtual unsigned char Condition_WarningDlgBox(void*) = 0;
  /** A scope of ZolQelDimPathElementAgent. */
  virtual HRESULT SetSelectionScope(unsigned scope) { return S_OK; }

  // Settings and remembered choices. One that cannot be read keeps its value.

  virtual ZolQelSettingsLocation GetSettingsLocation() = 0;
  virtual ZolString GetRepositoryName() const = 0;
  virtual ZolString GetPreferenceName() const = 0;
  virtual void Read3DAssocMode(int& value) { ReadSetting("DimForce2D", value); }
  virtual void ReadDimLinePosAssoc(int& value) = 0;
  virtual void ReadDimLinePosDist(double& value) = 0;
  virtual void ReadDrivingAuto(int& value) { ReadSetting("DimDrivingAuto", value); }
  virtual void ReadSketcherMode(int& value) = 0;
  virtual void ReadPreventTrueDim(int& value) { value = 1; }
  virtual void ReadAssocOnApprox(int& value) { ReadSetting("ZolDrwAssocDimOnApproximate", value); }
  virtual void ReadIntersDetect(int& value) { ReadPreference("DrwIntersDetect", value); }
  virtual void ReadAlongDirMode(int& value) { ReadPreference("DimAlongDirMode", value); }
  virtual void ReadAlongDirAng(double& value) { ReadPreference("DimAlongDirAng", value); }
  virtual void SaveIntersDetect(int value) { SavePreference("DrwIntersDetect", value); }
  virtual void SaveAlongDirMode(int value) { SavePreference("DimAlongDirMode", value); }
  virtual void SaveAlongDirAng(double value) { SavePreference("DimAlongDirAng", value); }

  void ReadSetting(const ZolString& key, int& value) const;
  void ReadSetting(const ZolString& key, double& value) const;
  void ReadPreference(const ZolString& key, int& value) const;
  void ReadPreference(const ZolString& key, double& value) const;
  void SavePreference(const ZolString& key, int value) const;
  void SavePreference(const ZolString& key, double value) const;

  // ---- what is being made

  int GetNbSelection() const { return static_cast<int>(_now.steps.size()); }
  /** Counted from 1, like all steps. */
  ZolDimStep& GetStep(int step) { return _now.steps[step - 1]; }
  /** What the given step, or the next one, is measured from: the first pick, or in a chain the one before. */
  int DimensionFirstSelIndex(int step) const;
  /** What the present step measures: one or two selections. Not to be kept. */
  ZolListPtrZolAnnSelection FillSupportList();
  /** All that are shown: that of the first picks, then one for each further step. */
  std::vector<ZolIDrwDimDimension_var> GetDimensions() const;
  /** The newest; null while there is none. */
  ZolIDrwDimDimension_var GetCurrentDimension() const;
  /** One or two picks that make one dimension. Further ones add to it, as all do in a picked system. */
  bool IsOneDimension() const;
  bool MakesSystem() const;
  /** As ZolIDrwDimSystem::GetSystemType answers it; 0 for none. */
  int GetSystemType() const;
  /** To measure along; null without one, or when its line has been deleted. */
  const ZolAnnDirection* GetDirection() const;
  /** A part of one curve, whose ends are known. */
  bool MeasuresPart() const;

  int _mode;              // ZolDrwDimMode
  int _sketcherMode = 0;  // the dimension follows the mouse, else only with Control
  int _snapsOnGrid = 0, _snapsBetweenSymbols = 1;
  int _associationMode = 1;  // 0 links are obligatory, 1 made where they can be, 2 never
  bool IsForced2D() const { return _associationMode == 2; }
  ZolString _favouriteKey;  // under which the preferred types are remembered

  ZolDimProgress _now;

  ZolOwned<ZolQuickDimSelectionEngineExt> _engine;
  ZolOwned<ZolQelDimDirectionAgent> _directionAgent;
  ZolOwned<ZolDimPartialCurveAgentExt> _partialCurveAgent;
  ZolContextWarning _warning{*this};

private:
  // ---- the graph

  void InitializeCmd();
  void CreateAgents();
  void AddTransitions(ZolDialogState* create, ZolDialogState* warning);
  ZolIDrwPropTBManager_var GetToolbar() const;
  unsigned char Condition_NoDirectionRequested(void*);

  // ---- measure modes, bars and value agents (_MeasureModes)

  enum AlongDirection : int { DirectionParallel = 1, DirectionPerpendicular = 2, DirectionAngle = 3 };

  void CreateBars();
  /** With nothing picked, in the mode that the user has chosen last. */
  void BeginAnew();
  void GetActiveDimMeasuringMode();
  /** Chosen in a menu, not in the bar. */
  void SetActiveDimMeasuringMode(int mode);
  void TakeChosenDirection();
  /** To measure along: the user is to pick one. */
  bool NeedsDirection() const;
  /** What the user has chosen gives the dimension anew as soon as all is known for it. Where there is nothing to measure all is
   * as it was before, and false. */
  bool Redefine(const ZolDimProgress& before);
  /** What the user has chosen since. */
  void TakeBack(const ZolDimProgress& before);
  void MeasureOnElement();
  void AllowMeasuringModes();
  /** Allows the modes that suit the type of the dimension. */
  void DimensionUpdateMeasuringMode();
  void DimensionUpdateDirectionAgent();
  /** Shows the bars and agents that fit the present step. */
  void RefreshSDOAgents();
  void HideBars();
  /** After the first pick: whether the view can show what it measures in space. */
  void UpdateTrueDimension();
  bool IsTrueDimPossible();
  /** The view, and all that is picked in it, allow it. */
  bool CanMeasureTrue();
  bool IsIsometricView();
  HRESULT ManageSelectionScope();
  unsigned char Filter_Direction(ZolDialogAgent* agent, void*);
  unsigned char Action_DimMeasuringMode(void* notification);
  unsigned char Action_DimAlongDir(void*);
  void Action_DimAlongAng();
  /** All that is measured then lies in it; false when nothing can be measured there. */
  bool TakeViewOfDirection(const ZolPathElement* path);
  unsigned char Action_SetDirection(void*);
  void Action_IntersectionSwitch();
  void Action_SetDrivingValue();
  unsigned char EnterAction_ShowDlgBox(void*);
  unsigned char LeaveAction_HideDlgBox(void*);
  void UpdateValueSensitivity();
  void UpdateValueMagnitude();
  HRESULT SetDrivingModeToCurrentDimension();
  /** At the end of a command that has laid values down. */
  void TellDocument();

  // ---- steps and the choice of the type (_Steps)

  /** Asks the decision expert. Nothing when it cannot analyse the geometry, which the user is told. */
  template <class Question>
  static auto Analyse(Question ask) -> std::optional<decltype(ask())>;
  unsigned char Condition_SystemCreation(void*);
  /** Whether what is picked gives a further dimension like the present one. */
  bool ContinuesDimensions(const ZolAnn3D2DSelection& picked);
  /** The measuring mode in which these give the present type; in a system all are measured along its line. */
  std::optional<int> FindModeToContinue(const ZolListPtrZolAnnSelection& measured) const;
  unsigned char Action_IncrementNbSel(void*);
  /** The picked element is refused: as if it had not been picked. */
  void DropSelection();
  void SetCommandView(const ZolIView_var& view);
  /** Why a dimension is made. */
  enum Cause { NewStep, NewChoice };
  /** Chooses the type and makes the dimension. False when the step cannot stand. */
  bool DimensionDefinition(Cause cause);
  /** One more beside those that are there. */
  bool ContinueDimensions(Cause cause);
  /** Of the enabled ones: the present type where it can stay, or the one that the user prefers. */
  int ChooseType(Cause cause);
  /** The enabled types of the present step, and which of them is best. S_FALSE along a direction that is still missing,
   * E_UNEXPECTED when the geometry cannot be analysed, which the user is told. */
  HRESULT GetTypeList();
  /** The same in the first mode that gives something to measure, which is then applied. */
  HRESULT FindMeasuringMode();
  /** What the properties toolbar offers while one point alone is picked. */
  void ShowStylesForPoint();

  /** The engine asks for elements to measure, unless a direction or the end of a part is missing. */
  void AskForMissing();
  /** The point that the user has given, on the curve; false without one. */
  bool TakePartEnd();
  unsigned char Action_SetPartialCurvePoint(void*);
  void CurveExtremityAgent_Add();
  void CurveExtremityAgent_Remove();
  void Action_CurveExtremitySelection(ZolCommand*, ZolNotification*, void*);

  // ---- creation and end (_Creation)

  /** In place of the former dimension of the step, if there is one; when it fails, that one stays. */
  bool DimensionCreation(const ZolMathPoint2D* position, Cause cause);
  /** The one that is replaced. */
  void RemoveFormer(const ZolIDrwDimDimension_var& former);
  /** Gives the dimension its handles, and all that goes along with it while it is being made. */
  void Equip(const ZolIDrwDimDimension_var& dimension);
  /** Half or whole, and the sector of an angle. */
  void ApplyChoices(const ZolIDrwDimDimension_var& dimension, const ZolMathPoint2D* position, Cause cause);
  /** Tells the user that there is no dimension, and why, if the model has left a reason. */
  void ShowModelError();
  /** The message of the caught error, if it has one, else the given one. */
  static void RegenerateError(const ZolError* caught, const ZolString& key);
  void RemoveDimensionOfStep();
  /** Those that bound neither the part that is measured nor the one that is being chosen. */
  void DeleteUnusedPartPoints();
  /** The middle of its line, through which another can be laid. */
  static std::optional<ZolMathPoint2D> GetPlaceOfLine(const ZolIDrwDimDimension_var& dimension);
  /** In degrees, in the view. */
  static double GetAngleOfLine(const ZolIDrwDimDimension_var& dimension);
  /** The current dimension after a choice of the user; false when the former one had to stay. */
  bool MakeAnew();
  unsigned char Action_DimRebuild(void*);
  /** The click on an element lines the new dimensions up with it. */
  unsigned char Condition_LineUp(void*);
  unsigned char Action_CreateDim(void*);
  /** Of the picked point, where the user has clicked. */
  ZolBaseUnknown_var CreateCoordDimension();
  /** They stay in the drawing, and so does what they are measured on. */
  void FinishDimensions();
  HRESULT MergeSupportLineWithIntersectingPoints();

  // ---- systems, and how the new dimension follows the mouse (_Systems)

  unsigned char Filter_System(ZolDialogAgent* agent, void*);
  unsigned char Action_SystemToAddDim(void*);
  /** Others may have deleted it. */
  void ForgetGoneSystem();
  void ExplodeAndRemoveSystem(const ZolIDrwDimSystem_var& system);
  void Action_ApplyMove();
  /** To a point on the sheet. */
  void DimensionOrSystemMove(const ZolMathPoint2D& position, ZolCommand* command, ZolNotification* event,
                             bool isShiftHeld);
  /** As long as the user has chosen no mode, the place of the mouse gives it. */
  void FollowWithMeasuringMode(const ZolIDrwDimDimension_var& dimension);

  // ---- the handles of what is being made (_Agents)

  void ManipAgent_Add(const ZolIDrwDimDimension_var& dimension);
  void Listen(ZolDimAgentExt* agent);
  std::uint64_t GetManipulatorStyle() const;
  enum Removal { NewestWithDimension, AllWithoutDimensions };
  void ManipAgent_Remove(Removal removal);
  void ManipAgentSystem_Add();
  void ManipAgentSystem_Remove();
  /** Restyles the first agent when a second dimension joins the first. */
  void ManipAgent_InitSystemMode();
  /** While the dimension follows the mouse they would take each click. */
  void ShowHandles(bool areShown);
  void ManipAgent_Update(ZolCommand* agent, ZolNotification* report, void*);
  /** Has the dimension made anew after the report. Where nothing can be made of what was chosen all is as it was before. */
  void Rebuild(ZolNotification* report, const ZolDimProgress& before);
  // What the user has chosen or does at the handles
  void TakeMeasureMode(ZolCommand& agent, ZolNotification*);
  void TakeType(ZolCommand& agent, ZolNotification* report);
  void TakeRepresentation(ZolCommand& agent, ZolNotification* report);
  void SwitchHalf(ZolCommand&, ZolNotification* report);
  void TakeSector(ZolCommand& agent, ZolNotification* report);
  void FollowDrag(ZolCommand& agent, ZolNotification* report);
  void TakeAnchor(ZolCommand& agent, ZolNotification* report);
  void FollowRepresentation();

  // ---- the menu (_Menu)

  void AddMeasuringModes(ZolDlgContextualMenu* menu);
  /** To measure along. */
  void AddDirections(ZolDlgContextualMenu* menu);
  void SelectMeasuringMode(ZolCommand* item, ZolNotification* event, void* mode);
  void SelectAlongDirMode(ZolCommand*, ZolNotification*, void* choice);
  void SelectDetectIntersectionPoint(ZolCommand*, ZolNotification*, void*);
  void ComplementaryAngleSector(ZolCommand*, ZolNotification*, void*);

  // ---- undo and redo (_History)

  /** Ends each action that is an undo step: what was learned goes back with it. */
  unsigned char KeepStep();
  /** Takes away the handles, around an undo or redo, and shows everything as the user is now. */
  void HideProgress();
  bool ShowProgress();
  void UR_BeforeUndoDecrementNbSel();
  unsigned char UR_AfterUndoDecrementNbSel(void*);
  void UR_BeforeRedoIncrementNbSel();
  unsigned char UR_AfterRedoIncrementNbSel(void*);
  unsigned char UR_AfterUndoSystemSel(void*);
  unsigned char UR_AfterRedoSystemSel(void*);
  /** To what the step before has left, or to the beginning. */
  void GoBackTo(const std::optional<ZolDimProgress>& known);
  /** When something that is measured has been deleted, the user begins anew. */
  void ShowWork() override;
  /** Dimensions of the command may have gone or come again with a step of others. */
  void OnModelRestored() override;

  std::uint64_t _style = 0;  // of the manipulators (ZolDimAgentExt::Style)
  bool _drives = false, _isLineRelative = false;
  double _lineDistance = 5;
  int _toolbarState = 1;                             // before the command
  int _count = 0;                                    // of the steps, for who asks
  int _chosenType = 0;                               // index in the enabled types; below 0: why there is none
  bool _unavailable[ZolDrwDimMeasureTrue + 1] = {};  // measuring modes
  bool _hasDriven = false;
  bool _isAnchorChanged = false;                // the rebuild is for an extension line
  std::optional<ZolDimProgress> _beforeChoice;  // for which it is

  ZolSwitchBar _orientationBar, _alongBar;
  ZolOwned<Zol2DDimension> _angleAgent, _valueAgent;
  ZolOwned<ZolSktCheckAgent> _intersectionAgent;

  ZolOwned<ZolDialogAgent> _selectionAgent, _rebuildAgent, _contextualAgent, _recognitionAgent, _endAgent,
      _mouseAgent;
  ZolOwned<ZolQelPathElementAgent> _systemAgent;
  ZolOwned<ZolQel3PtsAmbiguityAgent> _lineUpAgent;
  ZolOwned<ZolAgentSet> _agentSet;
  ZolOwned<ZolDimCurveExtremityAgentExt> _extremityAgent;

  std::vector<ZolOwned<ZolDimAgentExt>> _manipAgents;  // one for each dimension that is shown
  bool _areHandlesShown = false;
  ZolOwned<ZolDimAgentExt> _systemManipAgent;
  ZolVar<ZolDrwToolbarSpy> _toolbarSpy;
  ZolVar<ZolDimAmbiguity> _ambiguity;

  struct Sealed {
    std::optional<ZolDimProgress> before;  // none: it was the first
    ZolDimProgress after;
  };
  struct Undone {
    Sealed step;
    ZolDimProgress latest;
  };
  std::vector<Sealed> _sealed;  // the undo steps
  std::vector<Undone> _undone;
  std::vector<ZolDimProgress> _choices;  // as the last step has left it, then each dimension made since
  ZolVar<ZolPathElement> _measured;      // as the engine knows it
};

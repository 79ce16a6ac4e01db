// Commands that change one property of dimensions at once and end.

#include <algorithm>
#include <optional>

#include "ZolChangeablePaths.h"
#include "ZolDfuCreateProblemMsgBox.h"
#include "ZolDialog.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolDlgNotify.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwProperties.h"
#include "ZolMsgCatalog.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

namespace {

/** What the argument in a command's header stands for; an empty one is any other, or none. */
struct Choice {
  const char* argument;
  int code;
};
/** False when the dimension stays as it was. */
typedef bool Change(const ZolIDrwDimDimension_var& dimension, int code);

/** Changes the dimensions that are selected when it starts. */
class ZolDimChangeCmd : public ZolStateCommand {
public:
  // The choices are tried in order and the first match wins. An empty one matches every argument,
  // even null, so it must stand last: with "TillCenter", "NotTillCenter" and "", the argument
  // "NotTillCenter" gives 2 and a missing argument gives 0.
  ZolDimChangeCmd(const ZolString& name, const ZolString* argument, Change* change,
                  std::initializer_list<Choice> choices)
      : ZolStateCommand(name), _change(change)
  {
    const auto chosen = std::ranges::find_if(choices, [argument](const Choice& choice) {
      return !*choice.argument || (argument && *argument == choice.argument);
    });
    if (chosen != choices.end()) _code = chosen->code;
  }

  // The transition has no condition, so the command does not wait for any input. The work is done
  // in Activate.
  void BuildGraph() override { AddTransition(GetInitialState("InitialState"), nullptr); }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
    // An argument that matches no choice leaves the code unset, and no dimension is touched. The
    // code is optional because 0 is a valid one, such as that of "Sector1".
    if (!_code) return ZolStatusChangeDone;
    const auto isDimension = [](const ZolPathElement& path) {
      return path.FindElement(ZolIDrwDimDimension::ClassId()) != nullptr;
    };
    // Each dimension is tried even after one has refused, and a single success is enough to set
    // _hasChanged.
    for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*GetEditor()->GetCSO(), isDimension))
      if (_change(path->FindElement(ZolIDrwDimDimension::ClassId()), *_code)) _hasChanged = true;
    return ZolStatusChangeDone;
  }

protected:
  bool HasChanged() const { return _hasChanged; }

private:
  Change* const _change;
  std::optional<int> _code;
  bool _hasChanged = false;
};

/** Tells the user when no dimension has taken the change. */
class ZolDimModeCmd : public ZolDimChangeCmd {
public:
  ZolDimModeCmd(const ZolString& name, const ZolString* argument, Change* change,
                std::initializer_list<Choice> choices)
      : ZolDimChangeCmd(name, argument, change, choices)
  {
    // The title comes from the catalogue named after the command, under the key made of its name
    // and ".UndoTitle". The message box in Cancel uses the same title.
    SetUndoTitle(ZolMsgCatalog::BuildMessage(name, name + ".UndoTitle"));
  }

  ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification*) override
  {
    // One changed dimension is enough to end without a message.
    if (HasChanged()) return ZolStatusChangeDone;
    // A change that Update has found to be in error is already written to the dimension although
    // it counts as refused. The undo is there to take such leftovers back.
    ExecuteUndoAtEnd();
    const ZolString key = GetName() + ".Error.Message";
    ZolDialog* const box =
        ZolDfuCreateProblemMsgBox(key, ZolMsgCatalog::BuildMessage(GetName(), key), ZolDlgNotify::Error);
    ZOL_CHECK_PTR(box, return ZolStatusChangeDone);
    box->SetTitle(GetUndoTitle());
    return ZolStatusChangeDone;
  }
};

/** Recomputes a dimension after a change; false when that has spoilt it. */
bool Update(const ZolIDrwDimDimension_var& dimension)
{
  // The change must be made before this call. Update does not take it back when the model ends in
  // error, it only reports that.
  constexpr int AfterChange = 10;
  const ZolIDrwDimDimensionMdl_var model = dimension;
  if (!model) return false;
  model->Update(AfterChange);
  return !model->IsInError(0);
}

/** How a dimension is measured. */
struct Mode {
  // A null model is accepted and leaves the defaults below, so callers can read the mode first and
  // test the model afterwards.
  explicit Mode(const ZolIDrwDimDimensionMdl_var& model)
  {
    if (model) model->GetMeasuringMode(measure, representation, reference, angle);
  }
  // SetMeasuringMode takes all four values at once. Whoever changes one has to pass the others
  // back as they were read.
  int measure = 0, representation = 0;
  ZolBaseUnknown_var reference;
  double angle = 0;
};

}  // namespace

/** The argument is the command's header's. */
#define ZOL_DIM_COMMAND(Class, Base, change, ...)                                                     \
  class Class : public Base {                                                                         \
    ZOL_CLASS(Class);                                                                                 \
    ZOL_CATALOG(Class, ZolStateCommand);                                                              \
                                                                                                      \
  public:                                                                                             \
    explicit Class(const ZolString* argument) : Base(ClassName(), argument, change, {__VA_ARGS__}) {} \
  };                                                                                                  \
  ZOL_REGISTER(Class, Implementation, ZolStateCommand, "ZolNull");                                    \
  ZOL_FACTORY(Class, const ZolString*)

// ---- how it is measured

static constexpr int ComplementarySector = 4;

// Sectors 0 to 3 have their counterparts on the complementary side in 4 to 7. A choice of
// "Sector1" to "Sector4" keeps the side the dimension is on. With present sector 6, "Sector2" has
// code 3, which the table turns into 6, so nothing changes and the result is false. With present
// sector 2 the same choice sets 3.
static bool ChangeSector(const ZolIDrwDimDimension_var& dimension, int sector)
{
  static constexpr int OnComplementarySide[] = {5, 4, 7, 6};
  if (IsLengthOrAngleOrRadiusDim(dimension) != 1) return false;
  int present = -1;
  dimension->GetAngleSector(present);
  // This case must be taken before the table is used, because the table has entries for 0 to 3
  // only and the request is 4.
  if (sector == ComplementarySector)
    ZolDrwQDimMoveServices::GetComplementarySector(present, sector);
  else if (present >= 4)
    sector = OnComplementarySide[sector];
  // Choosing the sector that is already there is no change, so the dimension is neither set nor
  // updated.
  if (sector == present || FAILED(dimension->SetAngleSector(sector))) return false;
  Update(dimension);
  return true;
}
// The codes do not follow the numbers in the names: "Sector2" is 3 and "Sector4" is 1.
ZOL_DIM_COMMAND(ZolDrwDimChangeAngleSectorCmd, ZolDimChangeCmd, ChangeSector, {"Sector1", 0}, {"Sector2", 3},
                {"Sector3", 2}, {"Sector4", 1}, {"Complementary", ComplementarySector});

// For most types the representation follows the measure. A length along a curve keeps its own,
// except when the measure changes to or from the true one. Going from horizontal to true turns a
// linear representation into an isometric one, and going back turns isometric into linear. Any
// other representation, such as parallel or offset, stays.
static bool ChangeMeasure(const ZolIDrwDimDimension_var& dimension, int measure)
{
  const ZolIDrwDimDimensionMdl_var model = dimension;
  const Mode present(model);
  const int type = dimension->GetDimType();
  const bool isAlongCurve = type == ZolDrwDimLengthCurvilinear || type == ZolDrwDimLengthCircular;
  int representation = isAlongCurve ? present.representation : measure;  // the codes of both agree
  const bool isTrue = measure == ZolDrwDimMeasureTrue;
  if (isAlongCurve && isTrue != (present.measure == ZolDrwDimMeasureTrue) &&
      representation == (isTrue ? ZolDrwDimRepLinear : ZolDrwDimRepIsometric))
    representation = isTrue ? ZolDrwDimRepIsometric : ZolDrwDimRepLinear;
  // The order matters: a null model stops the chain before it is used, and Update runs only when
  // the mode has been accepted.
  return model &&
         SUCCEEDED(model->SetMeasuringMode(measure, representation, present.reference, present.angle)) &&
         Update(dimension);
}
ZOL_DIM_COMMAND(ZolDrwDimChangeMeasureModeCmd, ZolDimModeCmd, ChangeMeasure,
                {"DrwDimHorMeasure", ZolDrwDimMeasureHorizontal},
                {"DrwDimVertMeasure", ZolDrwDimMeasureVertical},
                {"DrwDimOnEltMeasure", ZolDrwDimMeasureOnElement},
                {"DrwDimTrueDimMeasure", ZolDrwDimMeasureTrue});

static bool InvertPart(const ZolIDrwDimDimension_var& dimension, int)
{
  return SUCCEEDED(ZolDrwDimServices::InvertPartialDim(dimension));
}
// The empty choice is needed although InvertPart ignores the code. Without a code, Activate would
// leave before calling it.
ZOL_DIM_COMMAND(ZolDrwDimInvertPartialLengthCmd, ZolDimChangeCmd, InvertPart, {"", 0});

static bool SwitchRadiusDiameter(const ZolIDrwDimDimension_var& dimension, int)
{
  const ZolIDrwDimDimensionMdl_var model = dimension;
  if (!model || FAILED(model->SwitchRadiusDiameter())) return false;
  // The result does not depend on Update here, so a switch that the model accepts counts as done.
  ZolDrwQDimMoveServices::RefreshDimension(dimension);
  return true;
}
ZOL_DIM_COMMAND(ZolDrwDimRadDiaSwitchCmd, ZolDimChangeCmd, SwitchRadiusDiameter, {"", 0});

// ---- how its line is drawn

static bool ChangeOrientation(const ZolIDrwDimDimension_var& dimension, int orientation)
{
  // The orientation belongs to the dimension line, so a dimension without one is refused.
  const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension);
  return line && SUCCEEDED(line->SetOrientation(orientation, {}, 0)) && Update(dimension);
}
// "DrwDimAuto" and "DrwDimLinear" share one code and act alike. The base is ZolDimModeCmd, so the
// user is told when no selected dimension could take the orientation.
ZOL_DIM_COMMAND(ZolDrwDimChangeOrientationCmd, ZolDimModeCmd, ChangeOrientation,
                {"DrwDimHoriz", ZolDrwDimRepLinearHorizontal}, {"DrwDimVert", ZolDrwDimRepLinearVertical},
                {"DrwDimAuto", ZolDrwDimRepLinear}, {"DrwDimLinear", ZolDrwDimRepLinear},
                {"DrwDimTrueDim", ZolDrwDimRepIsometric}, {"DrwDimParallel", ZolDrwDimRepParallel},
                {"DrwDimOffset", ZolDrwDimRepOffset});

// Unlike ChangeMeasure, this replaces the representation alone and hands back the measure,
// reference and angle just read.
static bool ChangeRepresentation(const ZolIDrwDimDimension_var& dimension, int representation)
{
  const ZolIDrwDimDimensionMdl_var model = dimension;
  const Mode present(model);
  return model &&
         SUCCEEDED(
             model->SetMeasuringMode(present.measure, representation, present.reference, present.angle)) &&
         Update(dimension);
}
// Built on ZolDimChangeCmd, so it ends without a message even when every dimension refuses.
ZOL_DIM_COMMAND(ZolDrwDimChangeRepresentationModeCmd, ZolDimChangeCmd, ChangeRepresentation,
                {"DrwDimHorRepMode", ZolDrwDimRepLinearHorizontal},
                {"DrwDimVertRepMode", ZolDrwDimRepLinearVertical},
                {"DrwDimLinearRepMode", ZolDrwDimRepLinear},
                {"DrwDimIsometricRepMode", ZolDrwDimRepIsometric},
                {"DrwDimParallelRepMode", ZolDrwDimRepParallel}, {"DrwDimOffsetRepMode", ZolDrwDimRepOffset});

static bool ExtendToCenter(const ZolIDrwDimDimension_var& dimension, int mode)
{
  const ZolIDrwDimDimensionLine_var line = ZolGetDimensionLine(dimension);
  // The setting is applied only to dimensions that IsCtrOneSymbolDim accepts. Others count as
  // unchanged.
  if (!line || !IsCtrOneSymbolDim(dimension)) return false;
  line->SetExtendToCenter(mode);
  if (const ZolIDrwProperties_var properties = dimension) properties->Refresh();
  return true;
}
// The empty choice comes last and catches a missing or unknown argument as mode 0.
ZOL_DIM_COMMAND(ZolDrwDimExtendToCenterCmd, ZolDimChangeCmd, ExtendToCenter, {"TillCenter", 1},
                {"NotTillCenter", 2}, {"", 0});

// ---- where its value stands

/** Waits for dimensions and systems when none is selected. */
class ZolDrwRestoreValuePosCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwRestoreValuePosCmd);
  ZOL_CATALOG(ZolDrwRestoreValuePosCmd, ZolStateCommand);

public:
  ZolDrwRestoreValuePosCmd() : ZolStateCommand(ClassName()) {}

  void BuildGraph() override
  {
    // The agent accepts one pick or several at once. The second element type has to be added
    // before the agent is put on the state, so that systems can be picked as well as dimensions.
    _agent = new ZolPathElementAgent("_pathElt", ZolIDrwDimDimension::ClassName(), PicksOne | TakesSeveral);
    _agent->AddElementType(ZolIDrwDimSystem::ClassName());
    // As a client of the current selection, the agent can be filled from what is already selected.
    // The transition below then fires without a pick.
    AddCSOClient(_agent);
    ZolDialogState* const state = GetInitialState("waitForDimState");
    state->AddDialogAgent(_agent);
    AddTransition(state, nullptr, IsOutputSetCondition(_agent),
                  Action(&ZolDrwRestoreValuePosCmd::Action_RestoreValuePositions));
  }

private:
  unsigned char Action_RestoreValuePositions(void*)
  {
    // No filter is needed here, as the agent's types limit what can arrive. The loop looks at the
    // leaf of each path, while ZolDimChangeCmd searches the whole path for a dimension.
    for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*_agent->GetListOfValues())) {
      const ZolBaseUnknown_var picked = path->GetLeafElement();
      if (const ZolIDrwDimDimension_var dimension = picked)
        ZolDrwQDimMoveServices::RefreshDimension(dimension);
      else if (const ZolIDrwDimLineUp_var system = picked)
        system->Restore();
    }
    return 1;
  }

  ZolOwned<ZolPathElementAgent> _agent;
};
ZOL_REGISTER(ZolDrwRestoreValuePosCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwRestoreValuePosCmd);

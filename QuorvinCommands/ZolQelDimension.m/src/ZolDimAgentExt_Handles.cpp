// The table of handles, and how they come and go.

#include "ZolDimHandleKind.h"
#include "ZolDimensionSkeleton.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIQelHandle.h"
#include "ZolVisuHandle.h"

// Decides which handles a dimension gets and wires them to their reactions. MakeHandles prepares
// the skeleton, then DefineHandles goes through the table and passes the rows that fit the style
// and the state to AddHandle. That creates the command, records it in _handles and connects the
// answers of the row. The other methods look handles up in _handles or take them out, so a command
// must be recorded there as long as it is in use.
typedef ZolDimAgentExt A;
constexpr auto Triangle = ZolDrwHandleTriangle, Diamond = ZolDrwHandleDiamond, Square = ZolDrwHandleSquare;

// clang-format off
const A::HandleKind A::Kinds[] = {
// handle               allowed by        when                  name                     drawn as          at                   along                answers
  {WholeHandle,         AnyStyle,         &A::IsWholeGrabbed,   "Move",                  ZolDrwHandleNone, nullptr,             nullptr,             OfWhole},
  {TextBeforeHandle,    InsertTextBefore, nullptr,              "DimTextBeforeEditor",   Triangle,         &Places::textBefore, nullptr,             OfTexts},
  {TextAfterHandle,     InsertTextAfter,  nullptr,              "DimTextAfterEditor",    Triangle,         &Places::textAfter,  nullptr,             OfTexts},
  {ValueHandle,         MoveValue,        nullptr,              "DimMoveValueHandle",    ZolDrwHandleMove, &Places::value,      &Places::alongText,  OfParts},
  {DimLineHandle,       MoveDimLine,      nullptr,              "DimMoveDimLineHandle",  Square,           &Places::dimLine,    &Places::acrossLine, OfParts},
  {LeaderHandle,        MoveLeader,       nullptr,              "DimMoveLeaderHandle",   Diamond,          &Places::leader,     &Places::acrossLine, OfParts},
  {Part2dHandle,        Move2dPart,       nullptr,              "DimMove2dPartHandle",   Square,           &Places::part2d,     &Places::alongLine,  OfParts},
  {ForeshortenedHandle, AnyStyle,         &A::HasFreeEnd,       "DimForeshortenedHandle", Diamond,         &Places::farEnd,     nullptr,             OfForeshortened},
  {AnchorHandle,        ChooseAnchors,    nullptr,              "MoveLdr",               Diamond,          &Places::anchor,     nullptr,             OfAnchors},
  {OverRunHandle,       ChangeOverRuns,   nullptr,              "MoveOverRun",           Square,           &Places::overRun,    nullptr,             OfLengths},
  {BlankingHandle,      ChangeBlankings,  nullptr,              "MoveBlanking",          Square,           &Places::blanking,   nullptr,             OfLengths},
  {SymbolHandle,        ChangeSymbols,    nullptr,              "DimMoveLeaderHandle",   Diamond,          &Places::symbol,     nullptr,             OfSymbols},
};
// clang-format on

bool ZolDimAgentExt::IsWholeGrabbed() const { return _context != InSystemCommand || _style & Drags; }

// Any behaviour other than 2 gives no handle. It is asked when the handles are defined, so a later
// change needs them to be defined again.
bool ZolDimAgentExt::HasFreeEnd() const { return GetForeshortenedBehavior() == 2; }

// ---- not needed yet

ZolUnseenHandles::Place ZolDimAgentExt::FindHandlePlace()
{
  // Without a drawing the place has no points.
  auto* const drawn = dynamic_cast<Zol2DRep*>(GetDimensionRep());
  if (!drawn) return {};
  drawn->ComputeBoundingElement(1);
  const Zol2DBoundingBox& box = drawn->GetBoundingElement();
  ZolUnseenHandles::Place place;
  // Reaches to the far side of a handle, not just to where it begins.
  place.distance = _handleDistance + _handleSize;
  // A box from (0, 0) to (4, 2) gives (0, 0), (0, 2), (4, 0) and (4, 2). The four corners are
  // converted one by one, in place, because a turned view would make two opposite ones
  // insufficient.
  for (const float x : {box.GetXMin(), box.GetXMax()})
    for (const float y : {box.GetYMin(), box.GetYMax()})
      _converter.ViewToSheet(place.points.emplace_back(x, y));
  return place;
}

// ---- made

void ZolDimAgentExt::MakeHandles()
{
  if (const ZolIDrwDimDimension_var dimension = GetElement()) {
    _skeleton = std::make_unique<ZolDimensionSkeleton>(dimension, &_converter);
    if (_style & ChooseAnchors) AskForAmbiguityDataUpdate();
  }
  DefineHandles();
  _ownObservable->EndPreactivate(nullptr);
  // Comes before FollowMouse, whose callback shows the texts read here.
  ReadTolerance();
  FollowMouse();
}

HRESULT ZolDimAgentExt::DefineHandles()
{
  ZOL_CHECK_PTR(GetDimensionRep(), return E_UNEXPECTED);
  // A kind may have several handles, told apart by their index. The style bit is tested first,
  // then the condition of the row, if it has one.
  for (const HandleKind& kind : Kinds)
    for (int i = 0; i < kind.GetCount(); ++i)
      if (_style & kind.style && (!kind.isOffered || (this->*kind.isOffered)())) AddHandle(kind, i);
  RefreshHandles();
  UpdateManipulators();
  return S_OK;
}

// The whole handle wraps the drawing of the dimension itself; the others get a command of their
// own. The kind must be a row of the table, because its address is kept.
void ZolDimAgentExt::AddHandle(const HandleKind& kind, int index, unsigned char again)
{
  const bool isWhole = kind.id == WholeHandle;
  // Relies on the order of the ids: the kinds from AnchorHandle to BlankingHandle must stay
  // together. Their names get a number, so index 1 of "MoveLdr" becomes "MoveLdr2".
  const bool isOfExtensionLine = kind.id >= AnchorHandle && kind.id <= BlankingHandle;
  ZolString name = kind.name;
  if (isOfExtensionLine) name = name + (index + 1);
  auto movement = kind.answers.movement;
  if (movement == Zol2DManipulator::AlongDirection && ZolIsMeasuredAtCentre(_type))
    movement = Zol2DManipulator::AboutPoint;  // along an extension line that is an arc
  ZolRep* const grabbed = isWhole ? GetDimensionRep() : nullptr;
  if (isWhole && !grabbed) return;  // nothing is drawn any more
  ZolVisuHandle* const command = isWhole ? CreateManipHandles(grabbed, again) : CreateHandle(name, movement);
  if (!command) return;
  const ZolIQelHandle_var handle = command;
  ZOL_ENSURE_HANDLER(handle);
  handle->SetPlaneTransfoPathElement(_planePath);
  if (kind.answers.drawsPreview) handle->SetHandleActionOnCB(ZolIQelHandle::HidesForOthers);
  AddManipulator(command, !isWhole);
  // Recorded before the reactions are connected, since these find their handle through _handles.
  _handles.push_back({&kind, index, command});

  // A copy, because the changes below are for this handle and the table is shared.
  ZolHandleAnswers<A> answers = kind.answers.reactions;
  answers.kept = isWhole ? ZolKeepNothing : ZolKeepAll;
  if (!answers.enter) answers.enter = &A::Action_Manipulator_Preactivate;
  if (!answers.leave) answers.leave = &A::Action_Manipulator_EndPreactivate;
  if (isWhole) {
    // Without Grabs the dimension can still be entered and left, but not pressed or grabbed.
    if (!(_style & Grabs)) answers.press = answers.begin = answers.end = answers.release = nullptr;
    if (!(_style & Drags)) answers.drag = nullptr;
    if (!HasCommand()) answers.context = nullptr;
  }
  React(command, answers);
}

void ZolDimAgentExt::RemoveHandles()
{
  // The list is emptied first, so nothing called during the deletion can find a handle that is
  // half gone.
  for (const Handle& handle : std::exchange(_handles, {})) DeleteManipulator(handle.command);
}

void ZolDimAgentExt::RenewWholeHandle()
{
  if (ZolVisuHandle* const former = GetHandle(WholeHandle)) {
    std::erase_if(_handles, [former](const Handle& handle) { return handle.command == former; });
    DeleteManipulator(former);
  }
  // Uses the id as index, so the row of WholeHandle must stay at that position in the table. The
  // conditions of DefineHandles are not asked again.
  AddHandle(Kinds[WholeHandle], 0, 1);
}

// Gives null for an unknown command and also for null, as AddHandle records no null. The pointer
// is into _handles and ends with the next change of that list.
const ZolDimAgentExt::Handle* ZolDimAgentExt::FindHandle(const ZolCommand* command) const
{
  for (const Handle& handle : _handles)
    if (handle.command == command) return &handle;
  return nullptr;
}

ZolVisuHandle* ZolDimAgentExt::GetHandle(HandleId id, int index) const
{
  for (const Handle& handle : _handles)
    if (handle.kind->id == id && handle.index == index) return handle.command;
  return nullptr;
}

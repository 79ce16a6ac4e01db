/*
 * Sets up an agent for the handles of a dimension, answers the command that made it, and takes it
 * down again. Build registers it as a listener, then reads the view, the settings and the
 * cumulation, and makes the handles at once or leaves them until they are awaited no more. A
 * changed view or style ends in RefreshHandles, which works from the fields stored here. The agent
 * tells its command of a choice by a notification without data; the command then asks back through
 * SendCommandSpecificObject, so a field must be set before the notification is sent.
 * BeforeDeletion takes the agent off both observables.
 */
#include "ZolDimAgentExt.h"

#include "ZolDimAgentNotifs.h"
#include "ZolDimensionParts.h"
#include "ZolDimensionSkeleton.h"
#include "ZolDrwPropertiesServices.h"
#include "ZolDrwQDimMoveServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDftDimCumulate.h"
#include "ZolIDftElementInSystem.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIModelEvents.h"
#include "ZolIQelHandleListener.h"
#include "ZolIView.h"
#include "ZolModelEvents.h"
#include "ZolQelHandleObservable.h"

ZOL_REGISTER(ZolDimAgentExt, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIQelHandleListener, ZolDimAgentExt);

// ---- construction

ZolDimAgentExt::ZolDimAgentExt(ZolBaseUnknown* element, std::uint64_t style, ManipulationContext context)
    : ZolHandleRelayAgent(element),
      _context(context),
      _style(style),
      _location(ZolQelSettingsToolbox::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor()))
{
  SetBehavior(NoUndoStep);
}

ZolDimAgentExt::ZolDimAgentExt(ZolPathElement*, const ZolIDrwDimDimension_var& dimension, std::uint64_t style,
                               ManipulationContext context)
    : ZolDimAgentExt(dimension->GetImpl(), style, context)
{
  // A dimension without a style is reported as a failure here, while a system without one falls
  // back on Drags.
  if (!style) ActivateSafeMode();
}

ZolDimAgentExt::ZolDimAgentExt(ZolPathElement*, const ZolIDrwDimSystem_var& system, std::uint64_t style,
                               ManipulationContext context)
    : ZolDimAgentExt(system->GetImpl(), style ? style : Drags, context)
{
  SetName("SystemManipulatorAgent");
}

void ZolDimAgentExt::Build(const ZolIQelHandleObservable_var& observable)
{
  // Listening comes first, so that the agent can be reached through its observables even if it
  // returns below for want of a dimension or extension line. It then has no view, which is why
  // ShowHandles tests for one.
  _outerObservable = observable;
  if (_outerObservable) _outerObservable->AddListener(this);
  _ownObservable = ZolTake(new ZolQelHandleObservable(_location));
  _ownObservable->AddListener(this);

  const ZolIDrwDimDimension_var dimension = GetBaseDimension();
  if (!dimension || !GetExtensionLine()) return;
  _view = ZolGetView(dimension);
  ZOL_ENSURE_HANDLER(_view);
  // The converter needs the view before anything is converted, and ReadSettings needs it for the
  // scale of annotations.
  _converter.ModifyBaseView(_view);
  _type = dimension->GetDimType();
  ReadSettings();
  ReadCumulation(dimension);
  if (const auto* const mode = static_cast<int*>(AskCommand(ZolDimAgentModifyModeNotif()))) _mode = *mode;
  // Making handles can be put off for a lone dimension without a command or outer observable. If
  // Await declines, they are made now.
  const bool canWait = !HasCommand() && !_outerObservable && ZolIDrwDimDimension_var(GetElement());
  if (!canWait || !_unseen.Await(_location)) MakeHandles();

  _dimensionCallback = AddDimensionModificationCB();
  const ZolIModelEvents_var ofElement = GetElement(), ofView = _view;
  ZOL_ENSURE_HANDLER(ofElement && ofView);
  const char* const any = ZolNotificationDispatcher::GetConnexion();
  // Its value can get another size without the dimension being computed anew.
  AddCallback(ofElement->GetOwnDispatcher(), any, &ZolDimAgentExt::RefreshOnDimensionModification);
  AddCallback(ofView->GetOwnDispatcher(), any, &ZolDimAgentExt::ViewAsBeenModified);
}

// Joins the style bits of the handles that are switched on for creation. With ORunCre and AfterCre
// alone set, the result is ChangeOverRuns | InsertTextAfter; with none set it is 0.
std::uint64_t ZolDimAgentExt::ReadCreationHandles(ZolQelSettingsLocation location)
{
  constexpr std::pair<const char*, std::uint64_t> Handles[] = {
      {"ORunCre", ChangeOverRuns},   {"BlankingCre", ChangeBlankings}, {"BeforeCre", InsertTextBefore},
      {"AfterCre", InsertTextAfter}, {"MoveValueCre", MoveValue},      {"MoveDimLineCre", MoveDimLine},
      {"Move2dPartCre", Move2dPart}, {"MoveLeaderCre", MoveLeader},    {"ChangeSymbolCre", ChangeSymbols}};
  std::uint64_t wanted = 0;
  for (const auto& [key, style] : Handles) {
    int isOn = 0;
    ZolQelSettingsToolbox::ReadIntSetting(location, key, isOn);
    if (isOn) wanted |= style;
  }
  return wanted;
}

void ZolDimAgentExt::ReadSettings()
{
  ZolQelSettingsToolbox::ReadDimSketcherMode(_location, _sketcherMode);
  ZolQelSettingsToolbox::ReadHandleZoom(_location, _handleZoom);
  ZolQelSettingsToolbox::ReadDimSnapOnGrid(_location, _snapsOnGrid);
  ZolQelSettingsToolbox::ReadDimSnapBetSymbols(_location, _snapsBetweenSymbols);
  ReadHandleRefSize(_handleSize);
  ReadAutoSnapOption(_snapsRotation);
  ReadAutoSnapRotationValue(_rotationSnapAngle);
  // GetAnnotScale looks at _handleZoom, so the zoom must have been read above. The distance is
  // scaled in place: a second call of this method would scale it twice.
  _handleDistance *= GetAnnotScale();
}

void ZolDimAgentExt::ReadCumulation(const ZolIDrwDimDimension_var& dimension)
{
  if (!ZolIDftDimCumulate_var(dimension)) return;
  _isCumulated = ZolIsCumulated(dimension);
  int reference = 2;
  ZolDrwPropertiesServices::GetCUMLTextReference(reference);
  _hasCumulatedTextReference = reference == 2;
  if (!_isCumulated || !_hasCumulatedTextReference) return;
  // Its value stands at the reference of the system; without one it stays where it is.
  ZolBaseUnknown_var system;
  const ZolIDftElementInSystem_var element = dimension;
  // Without this bit Action_DimensionLine_Manipulate refuses to drag the value.
  if (!element || element->GetSystem(system) != S_OK) _style &= ~DragValue;
}

// ---- shown or hidden

void ZolDimAgentExt::ShowHandles()
{
  _isHidden = false;
  if (_view && !_unseen.AreAwaited()) RenewWholeHandle();
  RefreshHandles();
}

void ZolDimAgentExt::HideHandles()
{
  _isHidden = true;
  RefreshHandles();
}

void ZolDimAgentExt::SetStyle(std::uint64_t style)
{
  // Zero leaves the former style as it is.
  if (!style) return;
  _style = style;
  RefreshHandles();
}

void ZolDimAgentExt::ViewAsBeenModified(const char*, void*, ZolNotification* change, void*, int)
{
  // Handles have their places on the sheet, so a view that moves carries them along. Its other
  // changes do not touch the converter.
  if (!dynamic_cast<ZolModifyPositionMatrix*>(change)) return;
  _converter.ModifyBaseView(_view);
  RefreshHandles();
  UpdateManipulators();
}

void ZolDimAgentExt::ActivateSafeMode()
{
  ZolCheckFailed("", "Dimension manipulator safe mode is activated.");
  if (!_dimensionCallback) return;
  RemoveDimensionModificationCB();
  // Ends the subscription to the element; that to the view is not removed here.
  if (const ZolIModelEvents_var ofElement = GetElement())
    RemoveSubscriberCallbacks(ofElement->GetOwnDispatcher());
}

HRESULT ZolDimAgentExt::SnapOnValuePosition(const ZolIDrwDimDimension_var& dimension, unsigned char half)
{
  return ZolDrwQDimMoveServices::SnapValuePosition(dimension, half);
}

// ---- its command

void* ZolDimAgentExt::AskCommand(ZolNotification&& query) const
{
  // The query is a temporary and ends with the call. The answer is null without a creator, so
  // callers test it before they read it.
  return GetCreator() ? GetFather()->SendCommandSpecificObject(nullptr, &query) : nullptr;
}

void ZolDimAgentExt::TellCommand(ZolNotification* notification)
{
  // Takes over the notification, with or without a command: callers pass a new one and do not
  // delete it.
  ZolCleaner::DeleteOnTransactionEnd(notification);
  if (HasCommand()) SendNotification(GetFather(), notification);
}

void* ZolDimAgentExt::SendCommandSpecificObject(const char* className, ZolNotification* query)
{
  if (!query || !query->IsAKindOf(ZolDimAgentManipulationNotif::ClassName()))
    return ZolHandleRelayAgent::SendCommandSpecificObject(className, query);

  const auto asksFor = [query](const char* kind) { return query->IsAKindOf(kind) != 0; };
  ZolMathPoint2D inView = _dragPoint;
  _converter.SheetToView(inView);
  // The two points are new objects, which the receiver has to delete. The answers further down
  // point into this agent or its skeleton: they stay its property, and through the fields a
  // command can also write.
  if (asksFor(ZolDimAgentDimLineDragInSheetNotif::ClassName())) return new ZolMathPoint2D(_dragPoint);
  if (asksFor(ZolDimAgentDimLineDragInViewNotif::ClassName())) return new ZolMathPoint2D(inView);
  if (asksFor(ZolDimAgentExtensionLineDragNotif::ClassName()))
    return _skeleton ? _skeleton->GetLastModifiedLdr() : nullptr;
  if (asksFor(ZolDimAgentRepManipulatorNotif::ClassName())) {
    const ZolRep* const grabbed = GetHandle(WholeHandle) ? GetDimensionRep() : nullptr;
    return grabbed ? grabbed->GetManipulator() : nullptr;
  }

  const std::pair<const char*, void*> fields[] = {
      {ZolDimAgentModifyMeasureModeNotif::ClassName(), &_measuringMode},
      {ZolDimAgentModifyModeNotif::ClassName(), &_mode},
      {ZolDimAgentModifyTypeNotif::ClassName(), &_type},
      {ZolDimAgentPartialCurveNotif::ClassName(), &_isPartial},
      {ZolDimAgentModifyCurvilinearRepNotif::ClassName(), &_curvilinearRep},
      {ZolDimAgentAngleSectorNotif::ClassName(), &_angleSector}};
  for (const auto& [kind, field] : fields)
    if (asksFor(kind)) return field;
  return nullptr;
}

// ---- end

void ZolDimAgentExt::BeforeDeletion()
{
  EndMovePerfo();
  EndTuning();
  _widePicking = nullptr;
  _unseen.StopWaiting();
  RemoveHandles();
  _skeleton = nullptr;
  // The member is emptied before the listener is removed, so that a second call, or one made
  // meanwhile, does not remove it twice.
  if (const auto left = std::exchange(_ownObservable, nullptr)) left->RemoveListener(this);
  if (const auto left = std::exchange(_outerObservable, nullptr)) left->HandleRemove(this);
}

void ZolDimAgentExt::RequestDelayedDestruction()
{
  ZolDimAgentExt::BeforeDeletion();
  ZolHandleRelayAgent::RequestDelayedDestruction();
}

ZolDimAgentExt::~ZolDimAgentExt() = default;

/*
 * Lines up one drawing view with another by a picked element in each. The user first picks either
 * the view to be moved or straight away an element in it, then a reference element in another
 * view. Filters judge each candidate before it can be picked, and the transition actions record
 * the view in _viewToBeAligned, which the later filters and the final step rely on. The last pick
 * runs Align, which reads both elements and leaves the moving and turning to
 * ZolQelAlignViewService.
 */
#include "ZolQelAlignViewCmd.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "Zol2DBasePathElementAgent.h"
#include "ZolAgentSet.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIPathObject.h"
#include "ZolIQesMasterViewObject.h"
#include "ZolIView.h"
#include "ZolViewerEvents.h"

ZolQelAlignViewCmd::ZolQelAlignViewCmd(const ZolString& name) : ZolStateCommand(name)
{
  Need(_viewToBeAligned);
}

ZolQelAlignViewCmd::~ZolQelAlignViewCmd() = default;

// ---- the graph

void ZolQelAlignViewCmd::BuildGraph()
{
  typedef ZolQelAlignViewCmd Self;
  _viewAgent = new ZolPathElementAgent("ViewSelAgent", ZolIDftViewPositioning::ClassName(), NoUndoStep);
  _viewAgent->SetFilter(Filter(&Self::Filter_ViewSelection));
  AddCSOClient(_viewAgent);

  Zol2DBasePathElementAgent *element = nullptr, *reference = nullptr;
  const HRESULT result = Virtual_CreateElementAgents(element, reference);
  _elementAgent = element;
  _referenceAgent = reference;
  ZOL_ENSURE_TRUE(SUCCEEDED(result));
  ZOL_ENSURE_PTR(element && reference);
  for (Zol2DBasePathElementAgent* agent : {element, reference}) {
    SetElementTypes(agent);
    agent->SetFilter(Filter(&Self::Filter_ElementSelection));
    agent->SetBehavior(NoUndoStep);
  }
  // Lets the first state take either an element or a view. Whichever of the two agents gets an
  // output decides which transition leaves that state.
  _agentSet = new ZolAgentSet("AlignmentAgentSet", Highlights);
  _agentSet->AddAgent(_elementAgent);
  _agentSet->AddAgent(_viewAgent);

  ZolDialogState* const start = GetInitialState("AlignmentSelection");
  ZolDialogState* const aligned = AddDialogState("ElementToBeAligned");
  ZolDialogState* const target = AddDialogState("ReferenceElement");
  start->AddDialogAgent(_agentSet);
  aligned->AddDialogAgent(_elementAgent);
  // The element agent stays active beside the reference agent, so the first element can still be
  // exchanged until a reference is picked.
  target->AddDialogAgent(_elementAgent);
  target->AddDialogAgent(_referenceAgent);

  // Builds a new condition at each call, so the three transitions that wait for an element do not
  // share one object.
  const auto isElementSet = [this] { return IsOutputSetCondition(_elementAgent); };
  AddTransition(start, aligned, IsOutputSetCondition(_viewAgent), Action(&Self::Action_ToBeAlignedView));
  AddTransition(start, target, isElementSet(), Action(&Self::Action_ToBeAlignedElement));
  AddTransition(aligned, target, isElementSet(), Action(&Self::Action_ToBeAlignedElement));
  AddTransition(target, nullptr, IsOutputSetCondition(_referenceAgent), Action(&Self::Action_AlignViews));
  // Another element takes the place of the first.
  AddTransition(target, target, isElementSet(), Action(&Self::Action_ToBeAlignedElement));
}

HRESULT ZolQelAlignViewCmd::SetElementTypes(Zol2DBasePathElementAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  agent->SetElementType(IDMPoint2D::ClassName());
  agent->AddElementType(IDMCurve2D::ClassName());
  agent->AddElementType(ZolIPathObject::ClassName());
  return Virtual_AddElementTypes(agent);
}

// ---- what can be picked

HRESULT ZolQelAlignViewCmd::GetViewToBeAligned(ZolIDftViewPositioning_var& view)
{
  ZOL_CHECK_PTR(_viewAgent, return E_UNEXPECTED);
  const ZolPathElement* const path = _viewAgent->GetValue();
  const ZolIDftViewPositioning_var picked = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_HANDLER(picked, return E_UNEXPECTED);
  view = picked;
  return S_OK;
}

// Returns S_OK for a view that may be moved, E_FAIL for a locked one or one of the two refused
// types, and E_UNEXPECTED for null. An object that offers no ZolIView passes without further
// tests, and one without the lock interface counts as unlocked. An unlocked view of type 13 thus
// gives E_FAIL, one of type 5 gives S_OK.
HRESULT ZolQelAlignViewCmd::IsViewValidForAlignment(ZolIDftViewPositioning_var& view)
{
  constexpr int Background = 0, Main = 13;
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  const ZolIView_var object = view;
  if (!object) return S_OK;
  const ZolIDftInheritedViewLock_var lock = view;
  unsigned char isLocked = 0;
  if (lock) lock->IsLocked(isLocked);
  const int type = object->GetViewType();
  return isLocked || type == Background || type == Main ? E_FAIL : S_OK;
}

unsigned char ZolQelAlignViewCmd::Filter_ViewSelection(ZolDialogAgent*, void*)
{
  // A local handler is used because a filter runs before the pick is final: _viewToBeAligned must
  // not change for a mere candidate.
  ZolIDftViewPositioning_var view;
  return SUCCEEDED(GetViewToBeAligned(view)) && IsViewValidForAlignment(view) == S_OK;
}

/** The view in which the picked element lies; null is reported. */
static ZolIDftViewPositioning_var GetViewOfPick(Zol2DBasePathElementAgent* agent)
{
  ZolIQozView_var picked;
  ZOL_CHECK_TRUE(SUCCEEDED(agent->GetSelectionView(picked, 0)), return nullptr);
  const ZolIQesMasterViewObject_var object = picked;
  ZOL_CHECK_HANDLER(object, return nullptr);
  ZolBaseUnknown_var view;
  ZOL_CHECK_TRUE(SUCCEEDED(object->GetView(view)), return nullptr);
  ZOL_CHECK_HANDLER(view, return nullptr);
  return view;
}

unsigned char ZolQelAlignViewCmd::Filter_ElementSelection(ZolDialogAgent* judged, void*)
{
  auto* const agent = ZolSysDynamicCast<Zol2DBasePathElementAgent>(judged);
  ZOL_CHECK_PTR(agent, return 0);
  ZolIDftViewPositioning_var view = GetViewOfPick(agent);
  if (!view) return 0;
  // While both agents are active, this comparison shares out the candidates: elements of the view
  // to be aligned can go only to the element agent, those of other views only to the reference
  // agent. Before any view is recorded, the element agent takes elements of every view that may be
  // moved.
  const bool isOfAlignedView = view == _viewToBeAligned;
  if (agent == _referenceAgent) {
    if (!isOfAlignedView) return AcceptReference();
    Virtual_ShowAgentFeedback(agent, false);
    return 0;
  }
  if (agent != _elementAgent || (_viewToBeAligned && !isOfAlignedView)) return 0;
  ElementType type{};
  ZolMathPoint2D first, second;
  // Compared with S_OK and not with SUCCEEDED, since S_FALSE is a success code too and must refuse
  // the element here.
  if (IsViewValidForAlignment(view) != S_OK || Virtual_GetElementData(agent, type, first, second) != S_OK)
    return 0;
  Virtual_ShowAgentFeedback(agent, true);
  return 1;
}

unsigned char ZolQelAlignViewCmd::AcceptReference()
{
  ElementType type{}, referenceType{};
  ZolMathPoint2D first, second, referenceFirst, referenceSecond;
  const HRESULT aligned = Virtual_GetElementData(_elementAgent, type, first, second);
  ZOL_CHECK_TRUE(SUCCEEDED(aligned), return 0);
  const HRESULT reference =
      Virtual_GetElementData(_referenceAgent, referenceType, referenceFirst, referenceSecond);
  ZOL_CHECK_TRUE(SUCCEEDED(reference), return 0);
  // Real failures have left above; what gets here without S_OK is a success code such as S_FALSE,
  // which just refuses the candidate.
  if (aligned != S_OK || reference != S_OK) return 0;

  Virtual_ShowAgentFeedback(_referenceAgent, true);
  // Only a pair of lines gets a translation start, at the first point of the element to be
  // aligned. For other pairs it is cleared, so that none remains from a candidate judged earlier.
  const bool areLines = type == ZolQelAlignViewService::LineElement && referenceType == type;
  const HRESULT result = areLines ? Virtual_SetTranslationStart(_referenceAgent, first)
                                  : Virtual_ClearTranslationStart(_referenceAgent);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return 0);
  return 1;
}

// ---- picks

unsigned char ZolQelAlignViewCmd::Action_ToBeAlignedView(void*)
{
  return SUCCEEDED(GetViewToBeAligned(_viewToBeAligned));
}

unsigned char ZolQelAlignViewCmd::Action_ToBeAlignedElement(void*)
{
  ZOL_CHECK_PTR(_elementAgent, return 0);
  const ZolIDftViewPositioning_var view = GetViewOfPick(_elementAgent);
  if (!view) return 0;
  ElementType type{};
  ZolMathPoint2D first, second;
  const HRESULT result = Virtual_GetElementData(_elementAgent, type, first, second);
  _elementAgent->ResetValue();
  // The view is recorded only after the geometry was read with S_OK, so an unusable element leaves
  // the earlier choice in place. Coming from the first state without a picked view, this is where
  // the view becomes known.
  ZOL_CHECK_TRUE(result == S_OK, return 0);
  _viewToBeAligned = view;
  return 1;
}

// ---- the alignment

unsigned char ZolQelAlignViewCmd::Action_AlignViews(void*)
{
  ZOL_CHECK_PTR(_referenceAgent, return 0);
  return Align();
}

bool ZolQelAlignViewCmd::Align()
{
  typedef ZolQelAlignViewService Service;
  ZOL_CHECK_TRUE(SUCCEEDED(_referenceAgent->GetSelectionView(_referenceView, 0)), return false);
  ElementType type{}, referenceType{};
  ZolMathPoint2D a1, a2, r1, r2;
  // Both elements are read before anything is changed, so an unreadable one ends the command with
  // the links and the position untouched.
  ZOL_CHECK_TRUE(Virtual_GetElementData(_elementAgent, type, a1, a2) == S_OK, return false);
  ZOL_CHECK_TRUE(Virtual_GetElementData(_referenceAgent, referenceType, r1, r2) == S_OK, return false);
  // Locked meanwhile, it must not lose its links.
  if (IsViewValidForAlignment(_viewToBeAligned) != S_OK) return false;
  // Links go before the move, because a remaining one could set the view back or drag other views
  // along.
  ZOL_CHECK_TRUE(SUCCEEDED(Service::BreakAssociativity(_viewToBeAligned)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(Service::SetGenerativeAlgoPosOnMakeUp(ZolIView_var(_viewToBeAligned))),
                 return false);

  const ZolIDftViewPositioning_var reference = _referenceView;
  // The argument types choose the AlignViews overload: point or line as target, point or line as
  // element. The target, which belongs to the reference view, comes first.
  const auto align = [&](auto& target, auto& element) {
    return SUCCEEDED(Service::AlignViews(reference, _viewToBeAligned, target, element));
  };
  ZolMathLine2D line(a1, a2), referenceLine(r1, r2);
  if (type == Service::PointElement)
    return referenceType == Service::PointElement ? align(r1, a1) : align(referenceLine, a1);
  if (referenceType == Service::PointElement) return align(r1, line);
  if (!align(referenceLine, line)) return false;
  // Without Shift, two lines are only made parallel or brought onto each other. With Shift, the
  // view also moves until the line's origin meets r1. Take a reference along y = 0 with r1 at (0,
  // 0) and a parallel line with origin (3, 5): the first call shifts by (0, -5), the second by
  // (-3, 0). This needs the line as updated by the first call.
  if (!(_referenceAgent->GetModifier() & ZolMouseEvent::Shift)) return true;
  ZolMathPoint2D origin = line.GetOrigin();
  return align(r1, origin);
}

ZolStatusChangeRC ZolQelAlignViewCmd::Cancel(ZolCommand*, ZolNotification*)
{
  // The undo runs only when _undoesAtEnd is set; the answer is the same in both cases.
  if (_undoesAtEnd) ExecuteUndoAtEnd();
  return ZolStatusChangeDone;
}

/*
 * Adds a leader to an annotation in a 2D view, or a further one to an existing branch. The base
 * class owns the state graph; this class supplies its agents, filters and actions. Picking the
 * annotation sets _refPath, _carrier and _factoryPath and restricts the second agent. Entering the
 * next state creates the leader, which then follows the cursor until it is tied to an element or
 * left at a free point.
 */
#include "ZolQel2DAddLeaderCmd.h"

#include "ZolAssociativeLink.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolI2DDitto.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnPresentation.h"
#include "ZolIDftComplexText.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAnnotationEditor.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIVisProperties.h"
#include "ZolQelIndicationAgent.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQel2DAddLeaderCmd, Implementation, ZolQelAddLeaderCmd, "ZolNull");
ZOL_FACTORY(ZolQel2DAddLeaderCmd);

// ---- life

ZolQel2DAddLeaderCmd::ZolQel2DAddLeaderCmd() : ZolQelAddLeaderCmd(ClassName(), nullptr, ZolExclusiveCommand)
{}

// Starts from a known annotation and branch. A set _branch changes later steps: the filter accepts
// only paths through the carrier, and the new leader starts at _branchPoint instead of an anchor
// location chosen by type.
ZolQel2DAddLeaderCmd::ZolQel2DAddLeaderCmd(ZolPathElement* path, ZolBaseUnknown* annotation,
                                           ZolBaseUnknown* branch, int branchPoint, ZolCommandMode mode)
    : ZolQelAddLeaderCmd(ClassName(), path, mode)
{
  _branchPoint = branchPoint;
  if (!annotation || !branch) RequestDelayedDestruction();
  ZOL_ENSURE_PTR(annotation && branch);
  _carrier = annotation->GetImpl();
  _branch = branch;
}

ZolStatusChangeRC ZolQel2DAddLeaderCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // Emptying comes before adding, so the selection set is left with just the annotation, or with
  // nothing if none was picked.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  if (_refPath)
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _refPath, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
  return ZolQelAddLeaderCmd::Cancel(from, notification);
}

ZolQelLeaderSnapPreview* ZolQel2DAddLeaderCmd::CreateLeaderSnapPreview(ZolPathElement* factoryPath)
{
  return new ZolDrwLeaderSnapPreview(factoryPath);
}

// ---- the annotation

static ZolIQelContextSpecific_var GetContext(ZolFrmEditor* editor)
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(editor);
  ZOL_CHECK_PTR(context);
  return context;
}

// Only _refAgent is created here. The base graph includes its warning state when there is no
// _refAgent2.
void ZolQel2DAddLeaderCmd::AddRefElemAgents()
{
  if (const ZolIQelContextSpecific_var context = GetContext(GetEditor()))
    _refAgent = dynamic_cast<Zol2DBasePathElementAgent*>(
        context->CreatePathElementAgent("ZolLeaderAdd_Sel", Zol2DBasePathElementAgent::OnlyInRepContext,
                                        ZolIDrwEltWithLeader::ClassName(), PicksOne));
}

unsigned char ZolQel2DAddLeaderCmd::Filter_RefElem(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_refAgent, return 0);
  const ZolPathElement* const path = _refAgent->GetPathElementFromIndex(0);
  ZOL_CHECK_PTR(path, return 0);
  // When adding to a branch, a pick elsewhere than on its own annotation is refused.
  if (_branch && !path->FindElement(_carrier)) return 0;
  // With a branch the stored carrier decides; otherwise the picked leaf does, and it is asked with
  // a null branch.
  const ZolIDrwAnnotationEditor_var editor = _branch ? _carrier.GetObject() : path->GetLeafElement();
  return editor && editor->IsAddLeaderAllowed(_branch, 0);
}

unsigned char ZolQel2DAddLeaderCmd::Filter_RefElem2(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_refAgent2);
  return 0;
}

unsigned char ZolQel2DAddLeaderCmd::Action_RefElem2Selected(void*)
{
  ZOL_CHECK_PTR(_refAgent2);
  return 0;
}

unsigned char ZolQel2DAddLeaderCmd::Action_RefElemSelected(void*)
{
  ZOL_CHECK_PTR(_refAgent, return 0);
  _refPath = _refAgent->GetPathElementFromIndex(0);
  ZOL_CHECK_PTR(_refPath, return 0);
  if (_branch) _refPath = ZolTake(_refPath->GetPathTo(_carrier));  // the leader was selected by itself
  // Read after the path has been cut back, so that the carrier is the annotation and not the
  // leader below it.
  _carrier = _refPath->GetLeafElement();
  ZOL_CHECK_PTR(_carrier, return 0);
  ZolPathElement factory;
  _refAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0);
  // Kept for later: Filter_AssocElem compares targets with this path, and Filter_IndicAgent
  // converts free points into it.
  _factoryPath = factory;
  // The target agent already exists from BuildGraph, but what it may accept depends on the
  // carrier, known only now.
  return RestrictAssocAgent();
}

// ---- what the leader may point at

void ZolQel2DAddLeaderCmd::AddAssocElemAgent()
{
  if (const ZolIQelContextSpecific_var context = GetContext(GetEditor()))
    _assocAgent = dynamic_cast<Zol2DBasePathElementAgent*>(context->CreateSelectionAgent(
        "ZolLeaderAdd_ES", 0, 1, PicksGeometry | Picks | Prevaluates | EveryMember | NoUndoStep));
}

unsigned char ZolQel2DAddLeaderCmd::RestrictAssocAgent()
{
  typedef Zol2DBasePathElementAgent Agent;
  ZOL_CHECK_PTR(_assocAgent, return 0);
  // The three flags are cleared first, so a restriction set for an annotation picked earlier does
  // not carry over to this one.
  unsigned behavior = _assocAgent->GetQelEngBehavior() &
                      ~(Agent::OnlyInRepContext | Agent::OnlyOutsideRepContext | Agent::TakesHotPoints);
  const ZolIAnnPresentation_var presentation = _carrier;
  ZOL_CHECK_HANDLER(presentation, return 0);
  ZolBaseUnknown_var presented;
  const HRESULT result = presentation->GetAnnotation(presented);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return 0);
  // The exact code matters. S_OK limits targets to those outside the representation context;
  // another success code, such as S_FALSE, leads to the link test, which may limit them to those
  // inside. If neither applies, both remain allowed.
  if (result == S_OK)
    behavior |= Agent::OnlyOutsideRepContext;
  else if (ZolDrwAnnotationServices::HasAssocLink(_carrier))
    behavior |= Agent::OnlyInRepContext;
  _assocAgent->SetQelEngBehavior(behavior);
  // Hot points were switched off above and come back only for carriers that hang on attachment
  // points alone.
  if (ZolDrwAnnotationServices::HangsOnAttachmentPointsOnly(_carrier))
    _assocAgent->TakeHotPoints(ZolDuiAssocRefType(0));
  return 1;
}

unsigned char ZolQel2DAddLeaderCmd::Filter_AssocElem(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_assocAgent && _carrier, return 0);
  ZolPathElement* const path = _assocAgent->GetPathElementFromIndex(0);
  ZOL_CHECK_PTR(path, return 0);
  // The element the leader already follows is accepted at once, without repeating the tests below.
  if (_assocPath && *_assocPath == *path) return 1;
  ZolPathElement factory;
  ZOL_CHECK_TRUE(SUCCEEDED(_assocAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0)),
                 return 0);
  // The target must have the same factory path as the annotation, since the leader's end is
  // expressed there.
  if (!(factory == _factoryPath)) return 0;
  ZolBaseUnknown_var element;
  ZOL_CHECK_TRUE(SUCCEEDED(_assocAgent->GetSelectedFeature(ZolBaseUnknown::ClassId(), element, 0)), return 0);
  // Refuses the annotation itself and elements for which the link test is positive; zero and
  // negative results are accepted.
  return !(element == _carrier) && IsLinkedWithAssocElt(_carrier, element) <= 0;
}

HRESULT ZolQel2DAddLeaderCmd::GetLeaderEndPoint(ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(_assocAgent, return E_UNEXPECTED);
  return _assocAgent->GetIndicationInViewOfSelection(point, 0);
}

unsigned char ZolQel2DAddLeaderCmd::EnterAction_PrepareIndication(void*)
{
  ZOL_CHECK_PTR(_indicationAgent, return 0);
  _indicationAgent->SetIndicationAgentStyle(ZolQelIndicationAgent::InFreeSpace |
                                            ZolQelIndicationAgent::OnElements);
  return 1;
}

// ---- the new leader

/** Where the leaders of an annotation start. */
static int GetAnchorLocation(const ZolString& type)
{
  if (type == "DrwDetail") return 1;
  if (type == "DrwGDT" || type == "DftGDT") return 5;
  for (const char* const framed :
       {"DrwBalloon", "DftBalloon", "DrwDatumFeature", "DftDatumFeature", "DrwDatumTarget", "DftDatumTarget"})
    if (type == framed) return 9;
  // Types not named above start at 0. For instance, "DrwText" gives 0, "DftGDT" gives 5 and
  // "DftBalloon" gives 9.
  return 0;
}

static const char* GetStyleType(const ZolString& type)
{
  static constexpr struct {
    const char *type, *style;
  } Styles[] = {
      {"DrwText", "Text"},
      {"DrwTable", "Table"},
      {"DrwWelding", "WeldingSymbol"},
      {"DrwBalloon", "Balloon"},
      {"DftBalloon", "Balloon"},
      {"DrwDatumFeature", "DatumFeature"},
      {"DftDatumFeature", "DatumFeature"},
      {"DrwDatumTarget", "DatumTarget"},
      {"DftDatumTarget", "DatumTarget"},
      {"DrwGDT", "Tolerance"},
      {"DftGDT", "Tolerance"},
      {"DrwRough", "RoughnessSymbol"},
      {"DftRough", "RoughnessSymbol"},
  };
  // Names must match exactly. "DrwRough" and "DftRough" both give "RoughnessSymbol"; an unlisted
  // type gives null, which GetEndSymbol turns into -1.
  for (const auto& entry : Styles)
    if (type == entry.type) return entry.style;
  return nullptr;
}

/** Like the annotation's last leader, else as its style says; -1 when neither is known. */
static int GetEndSymbol(const ZolIDftElementWithLeader_var& carrier, const ZolString& type)
{
  ZolIDrwLeader_var last;
  int symbol = -1;
  if (const int count = carrier->GetNumberOfLeaders()) {
    // Leaders are numbered from 1, so the count is also the index of the last one: with three
    // leaders, number 3 is read.
    carrier->GetLeader(count, last);
    if (last) last->GetSymbol(symbol);
    // Once there are leaders the style is not consulted, even if the last one could not give its
    // symbol and -1 remains.
    return symbol;
  }
  const char* const styleType = GetStyleType(type);
  return styleType ? ZolDrwAnnotationServices::GetLeaderSymbol(styleType) : -1;
}

// Runs on entry to the state in which the end is chosen. The leader is created at once, so that
// there is something to move with the cursor and to hand to the position manager.
unsigned char ZolQel2DAddLeaderCmd::EnterAction_CreateLeader(void*)
{
  const HRESULT shown = ZolQeuEditorToolbox::PutElemInEditorSO(
      GetEditor(), _refPath, ZolQeuEditorToolbox::HighlightedSet, ZolQeuEditorToolbox::Remove);
  ZOL_CHECK_TRUE(SUCCEEDED(shown));

  ZolIDftElementWithLeader_var from = _branch;
  int location = _branchPoint, symbol = -1;
  if (_branch) {
    // A leader added to a branch takes that branch's symbol; if the branch is not a leader itself,
    // -1 is passed on.
    if (const ZolIDrwLeader_var branch = _branch) branch->GetSymbol(symbol);
  } else {
    from = _carrier;
    ZOL_CHECK_HANDLER(from, return 0);
    ZolString type;
    const ZolISpecObject_var feature = _carrier;
    // Both the start location and the default symbol depend on the type name, so no leader is
    // created without it.
    ZOL_CHECK_TRUE(feature && SUCCEEDED(feature->GetTypeName(type)), return 0);
    location = GetAnchorLocation(type);
    symbol = GetEndSymbol(from, type);
  }
  ZOL_CHECK_HANDLER(from, return 0);
  ZolMathPoint2D anchor;
  from->GetAnchorPoint(location, anchor);
  ZolBaseUnknown_var leader;
  from->AddLeader(location, anchor, leader, symbol);
  // From here on _annotation is the new leader. The base class takes a set _annotation as the sign
  // that there is work to undo on cancel and to resume in ShowWork.
  _annotation = leader;
  ZOL_CHECK_HANDLER(_annotation, return 0);

  const ZolISpecObject_var carrier = _carrier;
  // Only the branch is updated when there is one. A ditto takes the toolbar's graphic properties
  // on the new leader if the toolbar is active, and any other carrier is updated itself.
  if (_branch) {
    if (const ZolISpecObject_var branch = _branch) branch->UpdateState();
  } else if (ZolI2DDitto_var(_carrier)) {
    const ZolIDrwPropTBManager_var toolbar = GetEditor();
    if (toolbar && toolbar->IsActive()) toolbar->ApplyGraphicProperties(leader, ZolVisLines, ZolVisAll, 1);
  } else if (carrier) {
    carrier->Update();
  }
  // Comes last, once the leader exists, and changes the carrier's pick mode until EndFollowing
  // restores it.
  BeginFollowing();
  return 1;
}

unsigned char ZolQel2DAddLeaderCmd::Action_EndOnAssocElem(void*)
{
  ZOL_CHECK_PTR(_assocAgent && _indicationAgent && _carrier, return 1);
  const ZolIDrwLeader_var leader = _annotation;
  ZOL_CHECK_HANDLER(leader, return 0);
  // The leader is tied only if an element was really chosen; the final positioning and the update
  // run in both cases.
  if (_assocAgent->IsOutputSet()) EndOnTarget(leader);
  FinishPositionAnnotationWithLeader();
  const ZolISpecObject_var carrier = _carrier;
  ZOL_CHECK_HANDLER(carrier, return 0);
  // Updating after the end has been tied and placed lets the annotation be computed with the
  // finished leader.
  carrier->Update();
  return 1;
}

void ZolQel2DAddLeaderCmd::EndOnTarget(const ZolIDrwLeader_var& leader)
{
  ZolBaseUnknown_var target;
  _assocAgent->GetSelection(target, 0);
  _assocAgent->GetProjectModFromSel(_projectingMode, 0);
  // The target is recorded before the null test, so _targets gets an entry for a null selection
  // too.
  _targets.Append(target);
  if (!target) return;

  const ZolBaseUnknown_var infos = _assocAgent->GetAssociationInfos();
  if (const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos)) {
    const ZolMathPoint2D point = onHotPoint->GetHotPointInFactoryView();
    // Point 1 is the end being placed, as in Condition_MoveLeader; it is put exactly on the hot
    // point.
    leader->SetPoint(1, point.GetX(), point.GetY());
  }
  constexpr int AttachedToDatumTarget = 20;
  // This replaces the end symbol chosen when the leader was created.
  if (ZolIDftDatumTarget_var(target) && ZolIDftComplexText_var(_carrier))
    leader->SetSymbol(AttachedToDatumTarget);

  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  if (ZolIDftDatumFeature_var(_carrier)) {
    // Following the cursor may have given the leader an associative position. A datum feature is
    // tied by orientation instead, so that position is removed first.
    if (position) leader->SetAssociativePosition(nullptr);
    leader->CreateAssociativeOrientation(target, ZolAssOnElement);
  } else if (!position) {
    leader->CreateAssociativePosition(target, nullptr, _projectingMode);
  }
}

// Where the annotation goes: the elements that it refers to, and its place on them.

#include "Zol2DBaseCmd.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelSnapToolbox.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"

// ---- the element that the annotation refers to

HRESULT Zol2DBaseCmd::ProcessSelection()
{
  // The order matters: the selection and the editability of its view are checked before a member
  // changes, so that a refusal here leaves the command as it was.
  ZolPathElement path;
  ZolBaseUnknown_var selected;
  const HRESULT found = FindSelection(path, selected);
  if (FAILED(found)) return found;
  if (ZolQelViewEditability::IsEditable(&path) != S_OK) {
    ZolDfuDSVToolbox::ShowLockPanel(1);
    return E_FAIL;
  }
  // Once there is a target, a further element must have the same factory path as the annotation.
  // An indication in free space has no element and is not compared.
  if (_targets.Size() && selected && !(path == _factoryPath)) return E_FAIL;

  // The factory is chosen once, outside edition: the alternate one if FindAlternateFactory fills
  // _factoryPath, otherwise the path of the selection. Later selections find the path filled and
  // leave it alone.
  if (!_edition && !_factoryPath.GetSize()) {
    if (selected) FindAlternateFactory(selected);
    if (!_factoryPath.GetSize()) _factoryPath = path;
  }
  // Free space is recorded too, as a null entry, which GetTarget turns into an empty handle. There
  // is then no projecting mode to read, so the method stops at the next line.
  _targets.Append(selected);
  if (!selected) return S_OK;

  ZolAssProjectingMode mode = ZolAssOnElement;
  // A failure from here on comes when _targets has already grown; ProcessFirstSelection undoes
  // that from its copies.
  ZOL_CHECK_TRUE(SUCCEEDED(_selectionAgent->GetProjectModFromSel(mode, 0)), return E_UNEXPECTED);
  ProcessAssocMode(mode);
  DoPostProcessSelection();
  return S_OK;
}

HRESULT Zol2DBaseCmd::ProcessFirstSelection()
{
  // The three members are emptied so that ProcessSelection treats the pick as a first one: with no
  // targets the comparison of factories is skipped. If it fails, the copies go back and the former
  // selection stands unchanged.
  const auto formerTargets = std::exchange(_targets, {});
  const ZolPathElement formerFactory = std::exchange(_factoryPath, {});
  const ZolAssProjectingMode formerMode = std::exchange(_projectingMode, ZolAssOnElement);
  const HRESULT processed = ProcessSelection();
  if (SUCCEEDED(processed)) return processed;
  _targets = formerTargets;
  _factoryPath = formerFactory;
  _projectingMode = formerMode;
  return processed;
}

// The list counts from one, so _targets[1] is the first element selected. An empty list, a null
// entry for free space and an element that reports IsNull all give an empty handle, which callers
// can test in one way.
ZolBaseUnknown_var Zol2DBaseCmd::GetTarget() const
{
  // The empty text that the next one replaces may have been picked for it.
  return _targets.Size() && _targets[1] && !_targets[1]->IsNull() ? _targets[1] : ZolBaseUnknown_var();
}

/** The selected element and its factory; null and the active view in free space. */
HRESULT Zol2DBaseCmd::FindSelection(ZolPathElement& factoryPath, ZolBaseUnknown_var& selected)
{
  // The path must come in empty, since a size other than zero is taken below as the answer. The
  // result of GetSelection is not looked at: selected simply stays null if there is no element.
  if (_selectionAgent && _selectionAgent->IsOutputSet()) {
    ZOL_CHECK_TRUE(
        SUCCEEDED(_selectionAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factoryPath, 0)),
        return E_UNEXPECTED);
    _selectionAgent->GetSelection(selected, 0);
  }
  if (factoryPath.GetSize()) return S_OK;
  // Without a factory from the pick, the active working view of the editor takes its place, so a
  // successful call comes with a path even in free space.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), factoryPath)),
                 return E_UNEXPECTED);
  return S_OK;
}

/** Some elements have their annotations made elsewhere. */
void Zol2DBaseCmd::FindAlternateFactory(const ZolBaseUnknown_var& selected)
{
  // An alternate factory needs both the association interface and information on a hot point. If
  // either is missing, _factoryPath stays empty and ProcessSelection falls back on the path of the
  // selection.
  const ZolIDuiElementAssociation_var association = selected;
  const ZolBaseUnknown_var infos = association ? _selectionAgent->GetAssociationInfos() : nullptr;
  const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos);
  if (!onHotPoint) return;
  const ZolMathPoint2D hotPoint = onHotPoint->GetHotPointInAssocFeatView();
  ZolPathElement* found = nullptr;
  // The path comes back through a raw pointer that this method owns, hence ZolTake; _factoryPath
  // receives a copy of it.
  association->GetAlternateFactoryPath(_selectionAgent->GetAssocRefType(), &hotPoint,
                                       _selectionAgent->GetPathElementFromIndex(0), found);
  if (const ZolVar<ZolPathElement> path = ZolTake(found)) _factoryPath = *path;
}

HRESULT Zol2DBaseCmd::PutElemInCSO(ZolBaseUnknown* element)
{
  ZolFrmEditor* const editor = GetEditor();
  ZolQeuEditorToolbox::EmptySO(editor);
  ZOL_CHECK_PTR(element, return E_UNEXPECTED);
  // The path is cut at the annotation factory before the element is added, so that deeper elements
  // of _factoryPath do not end up between the two.
  const ZolVar<ZolPathElement> factory = ZolTake(_factoryPath.GetSubPath(ZolIAnnBaseFactory::ClassName()));
  ZOL_CHECK_PTR(factory, return E_UNEXPECTED);
  const ZolVar<ZolPathElement> path = ZolTake(ZolQeuEditorToolbox::BuildPath(factory, element));
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  // The element is taken out of the highlighted set after it joins the selected one, so it does
  // not stay in both.
  ZolQeuEditorToolbox::PutElemInEditorSO(editor, path, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Remove);
  _isSelected = true;

  // The leaf is removed so that the search for a factory covers the elements above it.
  // _factoryPath is thus renewed from the path that was just built.
  path->RemoveLeafElement();
  const ZolVar<ZolPathElement> holder = ZolTake(path->GetSubPath(ZolIAnnBaseFactory::ClassName()));
  ZOL_CHECK_PTR(holder, return E_UNEXPECTED);
  _factoryPath = *holder;
  return S_OK;
}

ZolBaseUnknown_var Zol2DBaseCmd::GetElemFromPathToFact(const GUID& iid)
{
  return _factoryPath.FindElement(iid);
}

// ---- the place of the annotation

ZolPathElement* Zol2DBaseCmd::GetPathElementForPositionManager()
{
  // The caller receives a path with a reference of its own and must release it. The options for
  // positioning travel inside that path, as a brother of the annotation.
  const ZolVar<ZolPathElement> path = ZolTake(GetPathElementOfCreatedAnnot(_annotation));
  ZOL_CHECK_PTR(path, return nullptr);
  typedef ZolQelLeaderPositionInfos Options;
  if (ZolIDrwLeader_var(_annotation)) {
    path->AddBrotherElement(ZolTake(new Options(Options::SnapOnReference, 2)), _annotation);
  } else {
    // For an annotation that is not a leader, the subclass hooks decide which bits are set. If
    // snapping and turning the body are allowed and the rest is not, behavior is SnapOnReference |
    // TurnBody. Whether forced snapping is active is passed separately from whether it is allowed.
    unsigned behavior = 0;
    if (IsSnapOnReferenceAllowed()) behavior |= Options::SnapOnReference;
    if (IsForceSnapOnReferenceAllowed()) behavior |= Options::ForceSnapOnReference;
    if (IsOrientBodyModificationAllowed()) behavior |= Options::TurnBody;
    if (IsDeltaModificationAllowed()) behavior |= Options::SlideStart;
    path->AddBrotherElement(
        ZolTake(new ZolQelAnnotWithLeadersPositionInfos(behavior, IsForceSnapOnReferenceActivated())),
        _annotation);
  }
  // The local handle drops its reference on return, so one is added for the caller.
  path->AddRef();
  return path;
}

ZolQelLeaderSnapPreview* Zol2DBaseCmd::CreateLeaderSnapPreview(ZolPathElement* factoryPath)
{
  return new ZolDrwLeaderSnapPreview(factoryPath);
}

ZolMathPoint2D Zol2DBaseCmd::ToView(ZolMathPoint2D point) const
{
  // The point is a copy, so the caller's sheet coordinates stay as they are. The result is in the
  // coordinates of the last view on _factoryPath, and is wrong for another view.
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  return point;
}

void Zol2DBaseCmd::SnapAnnotOnGridIfNeeded(ZolMathPoint2D& point, unsigned char flag)
{
  // DraftingContext is the starting value, which the toolbox may replace with the context that
  // suits the factory. The point itself is then moved in place.
  ZolQelSnapToolbox::SnapSetting setting = ZolQelSnapToolbox::DraftingContext;
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(&_factoryPath, setting);
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, setting, flag, &_factoryPath);
}

HRESULT Zol2DBaseCmd::CreateAnchorPointBarView(const ZolBaseUnknown_var& associationInfos)
{
  const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(associationInfos);
  // Information of another kind is no error: no bar is made, and one that is already shown stays.
  if (!onHotPoint) return S_OK;
  // The old manager has to go before GetManager is called, otherwise the deletion would take away
  // the new bar.
  DeleteAnchorPointBarView();
  _barHotPoint = associationInfos;
  ZolMathPoint2D onSheet = onHotPoint->GetHotPointInFactoryView();
  // The hot point is known in the factory's view while the bar is placed on the sheet, so this
  // conversion runs the opposite way to ToView.
  ZolQozCoordConverter(&_factoryPath).LeafToTop(onSheet);
  ZolRawCollint anchors;
  onHotPoint->GetListOfAnchorPoint(anchors);
  ZolQelAnchorPointManager* const manager = ZolQelAnchorPointManager::GetManager(1);
  ZOL_CHECK_PTR(manager, return E_UNEXPECTED);
  manager->CreateBarView(onSheet, _annotation, anchors);
  return S_OK;
}

HRESULT Zol2DBaseCmd::DeleteAnchorPointBarView()
{
  ZolQelAnchorPointManager::DeleteManager();
  return S_OK;
}

// ---- its place on another element of the view

unsigned char Zol2DBaseCmd::Filter_BodySelection(ZolDialogAgent*, void*)
{
  // Zero refuses the candidate. While a snap line is kept, no element of the view may take over
  // the position.
  if (_keptSnapLine) return 0;
  ZolPathElement candidate;
  ZOL_CHECK_TRUE(
      SUCCEEDED(_bodySelectionAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), candidate, 0)),
      return 0);
  const ZolVar<ZolPathElement> own = ZolTake(_factoryPath.GetSubPath(ZolIAnnBaseFactory::ClassName()));
  ZOL_CHECK_PTR(own, return 0);
  // The walk goes from the leaf upwards and drops the DifApplicativeView elements from the
  // annotation's own path. The candidate is compared as it stands, so both must then name the same
  // factory.
  own->InitToLeafElement();
  while (ZolBaseUnknown* const element = own->NextFatherElement()) {
    if (!element->GetImpl()->IsAKindOf("DifApplicativeView")) continue;
    own->RemoveElement(element);
    // Removing an element disturbs the walk, so it starts again from the leaf. It ends because
    // each restart follows the loss of one element.
    own->InitToLeafElement();
  }
  return candidate == *own;
}

unsigned char Zol2DBaseCmd::Condition_PositionAnnotationBody(void*)
{
  if (_selectionStyle == NoAttachmentPoints) return 0;
  ZOL_CHECK_PTR(_bodySelectionAgent, return 0);
  // Waiting means that nothing is under the pointer yet. In the other states the annotation is
  // already moved, so it follows the pointer before the pick is confirmed.
  if (_bodySelectionAgent->GetValuationState() == ZolDialogAgent::Waiting) return 0;
  if (const ZolBaseUnknown_var infos = _bodySelectionAgent->GetAssociationInfos()) {
    HideSnapLeaderPreview();
    ZOL_CHECK_PTR(_positionMng, return 0);
    // The manager must have the information before Run, which computes the position from it. Views
    // are told to redraw just when Run answers S_OK.
    _positionMng->AddAssociativeInfos(infos);
    if (_positionMng->Run() == S_OK)
      ZolDfsVisuEventsToolbox::DispatchModify(_annotation, ZolBaseUnknown::ClassId());
  }
  // The transition fires when the agent is valued; a mere preselection moves the annotation but
  // returns 0 here.
  return _bodySelectionAgent->GetValuationState() == ZolDialogAgent::Valued;
}

unsigned char Zol2DBaseCmd::Action_FinishPositionAnnotationBody()
{
  if (_selectionStyle == NoAttachmentPoints) return 1;
  ZOL_CHECK_PTR(_bodySelectionAgent, return 0);
  if (!_bodySelectionAgent->IsOutputSet()) return 1;
  // Starting from ZolAssOnElement makes an unanswered question fail the check below, since a body
  // is attached to hot points alone.
  ZolAssProjectingMode mode = ZolAssOnElement;
  _bodySelectionAgent->GetProjectModFromSel(mode, 0);
  ZolBaseUnknown_var element;
  _bodySelectionAgent->GetSelection(element, 0);
  ZOL_CHECK_TRUE(mode == ZolAssOnHotPoint, return 0);

  // Both interfaces are obtained before the annotation is changed, so a missing one leaves it
  // untouched.
  const ZolIDrwAnnotation_var annotation = _annotation;
  ZOL_CHECK_HANDLER(annotation, return 0);
  const ZolIDrwEltWithLeader_var carrier = _annotation;
  ZOL_CHECK_HANDLER(carrier, return 0);
  _projectingMode = ZolAssOnHotPoint;
  ZolBaseUnknown_var object = _annotation;
  if (SUCCEEDED(ZolDrwAnnotationServices::CreateAssociativePosition(object, element, 1, ZolAssStandard,
                                                                    ZolAssOnHotPoint))) {
    // Orientation and anchor behaviour depend on the associative position, so they are set once
    // that exists. If it cannot be created, the annotation is still updated and the action still
    // returns 1.
    annotation->CreateAssociativeOrientation(element, ZolAssOnElement);
    carrier->SetAnchorBehavior(1);
  }
  _annotation->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation, ZolBaseUnknown::ClassId());
  return 1;
}

unsigned char Zol2DBaseCmd::Action_ResetDefaultAnnotationProperties(void*)
{
  if (_selectionStyle == NoAttachmentPoints) return 0;
  // The position manager may not exist yet; the reset then does nothing and still counts as done.
  if (_positionMng && _positionMng->ResetToDefaultValue() == S_OK)
    ZolDfsVisuEventsToolbox::DispatchModify(_annotation, ZolBaseUnknown::ClassId());
  return 1;
}

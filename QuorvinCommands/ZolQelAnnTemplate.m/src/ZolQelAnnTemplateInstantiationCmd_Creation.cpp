/*
 * Creates instances of an annotation template, either one on each picked target or a single one at
 * an indicated point. Action_CreateAnn chooses between the two. For targets, CreateAnnOnTarget
 * makes and attaches one instance at a time, and RouteInstancesOnTargetElement then resolves the
 * links of their texts. The result is shared through _createdInstances, whose order must match the
 * targets in _targetAgent, so a target that gets no instance is removed from the agent. An empty
 * text is reported as S_FALSE and its instance deleted, which does not count as an error.
 */
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIView.h"
#include "ZolLinkRouting.h"
#include "ZolQelAnnTemplateInstantiationCmd.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerEvents.h"

// Returns 1 when the run can go on, and 0 after all instances made so far have been deleted and
// the targets reset.
unsigned char ZolQelAnnTemplateInstantiationCmd::Action_CreateAnn(void*)
{
  if (_isRepeated) EndBars();  // of the run before
  // Comes before the count, for the number of targets left decides between targets and an
  // indicated point.
  DropUselessTargets();
  const bool hasTargets = _targetAgent->GetListOfTargetValues()->GetSize() > 0;
  const HRESULT isCreated = hasTargets ? CreateAnnFromTargetElement() : CreateAnnFromIndication();
  // Without an instance there is no body to be placed: the user picks another element.
  if (SUCCEEDED(isCreated) && (_createdInstances.Size() || !GetNumberOfLeaders())) return 1;
  // The member is emptied before the deletions, so it holds no path to a deleted instance.
  for (const ZolBaseUnknown_var& path : std::exchange(_createdInstances, {}))
    ZolDftModelToolbox::DeleteSpec(ZolSysDynamicCast<ZolPathElement>(path)->GetLeafElement());
  _targetAgent->ResetAgentValues();
  if (GetCurrentState() == GetInitialState()) _templateAgent->Accept();  // the template is known
  return 0;
}

HRESULT ZolQelAnnTemplateInstantiationCmd::CreateAnnFromTargetElement()
{
  const auto paths = _targetAgent->GetListOfTargetValues()->GetPaths();
  // A copy and not a reference: RemoveTargetElement changes the agent while the loop still reads
  // the places by their old indices.
  const std::vector<ZolTableAcquisition> places = _targetAgent->GetAcquisitions();
  ZOL_CHECK_TRUE(paths.size() == places.size(), return E_UNEXPECTED);

  bool hasEmptyText = false;
  ZolListValZolBaseUnknown_var created;
  // Runs from last to first, so that removing target i leaves the indices still to come untouched.
  // Insert at 1 restores the order: if target 1 of 0, 1 and 2 fails, the list holds the instances
  // of 0 and 2, in step with the two targets left in the agent.
  for (int i = static_cast<int>(paths.size()) - 1; i >= 0; --i) {
    ZolVar<ZolPathElement> path;
    const HRESULT isCreated = CreateAnnOnTarget(paths[i], places[i], path);
    if (isCreated == S_OK)
      created.Insert(1, path);
    else
      _targetAgent->RemoveTargetElement(i);
    if (isCreated == S_FALSE) hasEmptyText = true;
  }
  // Stored before the checks below, so that Action_CreateAnn finds the instances and can delete
  // them if the routing fails.
  _createdInstances = created;
  // No instance at all is an error unless an empty text explains it. The routing then has nothing
  // to loop over and goes straight to its warnings.
  ZOL_CHECK_TRUE(created.Size() || hasEmptyText, return E_UNEXPECTED);
  const HRESULT isRouted = RouteInstancesOnTargetElement(hasEmptyText);
  return FAILED(isRouted) ? isRouted : ReturnToTargetSheet();
}

// The path is of use to the caller only with S_OK; with other results it may be unset or end in a
// deleted instance.
HRESULT ZolQelAnnTemplateInstantiationCmd::CreateAnnOnTarget(ZolPathElement* target,
                                                             const ZolTableAcquisition& place,
                                                             ZolVar<ZolPathElement>& path)
{
  ZolBaseUnknown_var element, infos = place.associativityInfos, instance;
  ZolPathElement container;
  const HRESULT isKnown = _targetAgent->GetTargetElement(target, element);
  const HRESULT isPlaced = _targetAgent->GetFactoryPathOfTarget(target, container);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown) && element && SUCCEEDED(isPlaced), return E_UNEXPECTED);
  const ZolIView_var view = container.FindElement(ZolIAnnBaseFactory::ClassId());
  // Set only while _targetSheet is empty, so later targets do not replace it.
  if (view && !_targetSheet) view->GetSheet(_targetSheet);

  const ZolIDuiElementAssociation_var association = element;
  const auto* const hotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos);
  // For a hot point the element may name another path for the instance. The factory is then looked
  // up in that one; without an answer the container stays as it was.
  if (association && hotPoint) {
    const ZolMathPoint2D point = hotPoint->GetHotPointInAssocFeatView();
    ZolPathElement* found = nullptr;
    association->GetAlternateFactoryPath(_targetAgent->GetAssocRefType(), &point, target, found);
    if (const ZolVar<ZolPathElement> alternate = ZolTake(found)) container = *alternate;
  }
  const ZolIAnnBaseFactory_var factory = container.FindElement(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  factory->InstantiateTemplate(place.position.GetX(), place.position.GetY(), element, _template, instance);
  const ZolIQozBuildPathFromView_var inView = instance;
  ZOL_CHECK_HANDLER(inView, return E_UNEXPECTED);

  // S_FALSE skips the path and the associativity, and leads straight to the deletion below.
  HRESULT result = _kind == TextTemplate && IsEmptyText(instance) ? S_FALSE : S_OK;
  path = ZolTake(container.Clone());
  // The clone ends at the container; this call lengthens it down to the instance before it is
  // handed on.
  if (result == S_OK) result = inView->BuildPathFromView(path);
  if (result == S_OK) {
    ZolDrwAnnotationServices::ManageAssociativity(path, element, infos, 1);
    result = Orient(instance, element);
  }
  ZOL_CHECK_TRUE(SUCCEEDED(result));
  // Covers S_FALSE as well as failures, so a rejected instance does not stay behind in the view.
  if (result != S_OK) ZolDftModelToolbox::DeleteSpec(instance);
  return result;
}

// Without a target there is nothing to attach to or to route links to. The instance goes into the
// active working view, at the single acquired point.
HRESULT ZolQelAnnTemplateInstantiationCmd::CreateAnnFromIndication()
{
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view);
  const std::vector<ZolTableAcquisition>& places = _targetAgent->GetAcquisitions();
  const ZolIAnnBaseFactory_var factory = view.FindElement(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_TRUE(factory && places.size() == 1, return E_UNEXPECTED);

  ZolBaseUnknown_var instance;
  const ZolMathPoint2D& point = places.front().position;
  factory->InstantiateTemplate(point.GetX(), point.GetY(), nullptr, _template, instance);
  const ZolIQozBuildPathFromView_var inView = instance;
  ZOL_CHECK_HANDLER(inView, return E_UNEXPECTED);
  const auto path = ZolTake(view.Clone());
  const HRESULT isPath = inView->BuildPathFromView(path);
  _createdInstances = {path};
  ZOL_CHECK_TRUE(SUCCEEDED(isPath), return isPath);
  if (_kind != TextTemplate || !IsEmptyText(instance)) return Orient(instance, nullptr);
  // The empty list is accepted by Action_CreateAnn if the template has no leaders; with leaders,
  // the user has to indicate again.
  _createdInstances.RemoveAll();
  ZolDftModelToolbox::DeleteSpec(instance);
  return ZolQelTextTemplateToolbox::DisplayMessageForAssociativeLinkNotCreatedAndEmptyTextInstance(0, 1);
}

/** Instances with leaders and tables stay as they are. */
HRESULT ZolQelAnnTemplateInstantiationCmd::Orient(const ZolBaseUnknown_var& instance,
                                                  const ZolBaseUnknown_var& element) const
{
  if (_kind == TableTemplate || GetNumberOfLeaders()) return S_OK;
  const ZolIDrwAnnotationComponent_var annotation = instance;
  const ZolISpecObject_var feature = instance;
  ZOL_CHECK_HANDLER(annotation && feature, return E_UNEXPECTED);
  const int modifiers = _targetAgent->GetModifier();
  ZolDrwAnnotationServices::OrientAnnotationHV(annotation, modifiers, annotation->GetAngle());
  const bool isInverted = modifiers & ZolMouseEvent::Control;
  // Control reverses the setting. With _snapsText at 1 the text is turned to the element unless
  // Control is held; with 0 it is turned only if Control is held. An indicated instance has no
  // element and skips this.
  if (element && _kind == TextTemplate && isInverted != (_snapsText == 1)) {
    ZolDrwAnnotationServices::OrientAnnotationOnRef(annotation, element);
    feature->Update();
  }
  return ZolDfsVisuEventsToolbox::DispatchModify(instance);
}

// An instance without a readable string counts as not empty, and is therefore kept.
unsigned char ZolQelAnnTemplateInstantiationCmd::IsEmptyText(const ZolBaseUnknown_var& instance)
{
  const ZolIDrwSubString_var text = instance;
  ZolUnicodeString string;
  ZOL_CHECK_TRUE(text && SUCCEEDED(text->GetString(string)), return 0);
  return ZolDrwAnnotServicesDSA::StringEmpty(string);
}

// ---- links

/** Of what the user has picked in the model. */
static ZolVar<ZolPathElement> GetModelPath(const ZolVar<ZolPathElement>& target)
{
  // Only a picture path is exchanged for its model path; without one, the target itself is
  // returned.
  const auto* const picture = ZolSysDynamicCast<ZolGraphicPathElement>(target);
  const ZolVar<ZolPathElement> path = picture ? ZolTake(picture->GetModelPath()) : nullptr;
  return path ? path : target;
}

HRESULT ZolQelAnnTemplateInstantiationCmd::RouteInstancesOnTargetElement(bool hasEmptyText)
{
  const auto targets = _targetAgent->GetListOfTargetValues()->GetPaths();
  const std::vector<ZolTableAcquisition>& places = _targetAgent->GetAcquisitions();
  ZOL_CHECK_TRUE(static_cast<int>(targets.size()) == _createdInstances.Size(), return E_UNEXPECTED);
  // Stays empty unless the template is a table with targets; the loop then leaves the anchor
  // points alone.
  ZolRawCollint anchors;
  if (const ZolIDrwTable_var table = _template; table && targets.size()) {
    ZolDrwAnchorPoint anchor = ZolDrwAnchorPoint(1);
    table->GetAnchorPoint(&anchor);
    ZOL_CHECK_TRUE(SUCCEEDED(_targetAgent->GetListOfAnchorPoint(anchor, anchors)), return E_UNEXPECTED);
  }

  ZolLinkRouting routing;
  for (int i = 1; i <= _createdInstances.Size(); ++i) {
    ZolBaseUnknown* const instance =
        ZolSysDynamicCast<ZolPathElement>(_createdInstances[i])->GetLeafElement();
    const ZolIDrwTable_var table = instance;
    // Anchors and created instances count from 1, targets and places from 0. An anchor of 0 leaves
    // the table's own in place.
    if (table && anchors.Size() && anchors[i]) table->SetAnchorPoint(ZolDrwAnchorPoint(anchors[i]));
    const ZolBaseUnknown_var& infos = places[i - 1].associativityInfos;
    const bool isOnDimension = _kind == TextTemplate && ZolSysDynamicCast<ZolQelAssocInfosDim>(infos);
    // On a dimension the links are resolved from the acquired infos, elsewhere from the picked
    // path. Both outcomes go into the same routing, so the warnings are shown together at the end.
    for (const ZolIDrwTextTemplate_var& text : ZolFindLinkedTexts(instance)) {
      if (isOnDimension)
        routing.Note(ResolveTextLinksOnDimension(text, infos));
      else
        routing.Run(text, GetModelPath(targets[i - 1]));
      ZolDfsVisuEventsToolbox::DispatchModify(text);
    }
    ZolDfsVisuEventsToolbox::DispatchModify(instance);
  }
  return routing.ShowWarnings(hasEmptyText);
}

#include "ZolQelRouteLinkCmd.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwLinkTemplateRelatedObject.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISO.h"
#include "ZolIVrnObject.h"
#include "ZolLinkRouting.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelInstantiationManipProxies.h"
#include "ZolQelRouteOptions.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQeuTextTemplateToolbox.h"
#include "ZolVidFraPanel.h"

ZOL_REGISTER(ZolQelRouteLinkCmd, Implementation, ZolStateCommand, "ZolNull");

typedef ZolQelTextTemplateToolbox Toolbox;

// ---- life

ZolQelRouteLinkCmd::ZolQelRouteLinkCmd(int mode)
    : ZolStateCommand("ZolQelRouteLinkCmd", static_cast<ZolCommandMode>(mode))
{
  Remember(_instances);
}

ZolQelRouteLinkCmd::~ZolQelRouteLinkCmd() { HideInstances(); }

ZolStatusChangeRC ZolQelRouteLinkCmd::Cancel(ZolCommand*, ZolNotification*)
{
  HideWork();
  return ZolStatusChangeDone;
}

void ZolQelRouteLinkCmd::HideWork()
{
  HideInstances();
  _optionsWindow = nullptr;
}

void ZolQelRouteLinkCmd::ShowWork()
{
  if (!_instances.Size()) return;
  ShowInstances();
  Action_LaunchRouteOptionsPanel(nullptr);
}

// ---- graph

void ZolQelRouteLinkCmd::BuildGraph()
{
  typedef ZolQelRouteLinkCmd Self;
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZolPathElementAgent* linkElementAgent = nullptr;
  _templateAgent =
      context ? context->CreateSelectionAgent("AnnotationTemplateAgent", 0, 0, PicksOne | TakesSeveral)
              : nullptr;
  CreateLinkElementAgent(linkElementAgent);
  _linkElementAgent = linkElementAgent;
  ZolDialogState* const selection = CreateObjectSelectionState("ObjectSelectionState");
  ZOL_CHECK_PTR(_templateAgent && _linkElementAgent && selection, return RequestDelayedDestruction());

  _templateAgent->SetElementType(ZolIDrwTextTemplate::ClassName());
  _templateAgent->AddElementType(ZolIDrwTable::ClassName());
  _templateAgent->AddElementType(ZolIAnn2DSymbol::ClassName());
  _templateAgent->SetFilter(Filter(&Self::Filter_HasLinkTemplate));
  AddCSOClient(_templateAgent);

  _optionsAgent = new ZolDialogAgent("RouteOptionsPanelAgent", NoUndoStep, ZolOwnedCommand);

  _linkElementAgent->SetBehavior(PicksOne);
  _linkElementAgent->SetElementType(ZolIVrnObject::ClassName());
  _linkElementAgent->AddElementType(ZolIDrwLinkTemplateRelatedObject::ClassName());
  _linkElementAgent->AddElementType(ZolIDuiLinkTemplateRelatedObject::ClassName());
  _linkElementAgent->SetFilter(Filter(&Self::Filter_LinkElement));

  auto* const endAgent = new ZolIndicationAgent;
  endAgent->SetFilter(Filter(&Self::Filter_FreeSpace));
  _endAgent = endAgent;

  ZolDialogState* const start = GetInitialState("SelectTemplateState");
  start->AddDialogAgent(_templateAgent);
  selection->AddDialogAgent(_optionsAgent);
  selection->AddDialogAgent(_linkElementAgent);
  selection->AddDialogAgent(_endAgent);

  const auto route = [this](unsigned char (Self::*action)(void*)) {
    return Action(action, &Self::UR_UpdateOverlays, &Self::UR_UpdateOverlays);
  };
  AddTransition(start, selection, IsOutputSetCondition(_templateAgent),
                AndAction(Action(&Self::Action_SelectAnnotationTemplate),
                          Action(&Self::Action_LaunchRouteOptionsPanel)));
  //            from       to         when                                     then
  AddTransition(selection, selection, IsOutputSetCondition(_optionsAgent),     route(&Self::Action_RouteFromRoutingOptions));
  AddTransition(selection, selection, IsOutputSetCondition(_linkElementAgent), route(&Self::Action_RouteFromLinkElement));
  AddTransition(selection, nullptr,   IsOutputSetCondition(_endAgent));
}

unsigned char ZolQelRouteLinkCmd::Filter_HasLinkTemplate(ZolDialogAgent*, void*)
{
  ZolSO* const picked = _templateAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  const auto paths = picked->GetPaths();
  return std::any_of(paths.begin(), paths.end(), [](const ZolVar<ZolPathElement>& path) {
    return ZolQeuTextTemplateToolbox::HasLinkTemplate(path->GetLeafElement());
  });
}

unsigned char ZolQelRouteLinkCmd::Filter_LinkElement(ZolDialogAgent*, void*)
{
  ZolPathElement* const candidate = _linkElementAgent->GetValue();
  // The wider search takes its time, and is made at a press alone.
  const bool isPressed = ZolSysDynamicCast<ZolActivate>(_linkElementAgent->GetNotification());
  ZolListValZolBaseUnknown_var templates;
  GetTextTemplates(templates);
  for (const ZolIDrwTextTemplate_var annTemplate : templates) {
    ZolOmxBaseVector<ZolAnnLinkTemplate*> links;
    annTemplate->GetLinkTemplates(links);
    for (ZolAnnLinkTemplate* const link : links) {
      PLMIOmbVirtualObjectDescriptor_var target;
      if (Toolbox::GetTargetObject(link, candidate, target, 0) == S_OK) return 1;
      if (isPressed && Toolbox::GetTargetObject(link, candidate, target, 1) == S_OK) return 1;
    }
  }
  return 0;
}

unsigned char ZolQelRouteLinkCmd::Filter_FreeSpace(ZolDialogAgent* agent, void*)
{
  const auto* const event = ZolSysDynamicCast<ZolVueNotification>(agent->GetNotification());
  return event && !event->GetPickPath();
}

// ---- instances

ZolIDrwTextTemplate_var ZolQelRouteLinkCmd::Text::GetTemplate() const
{
  return overlay->GetTemplatePath()->GetLeafElement();
}

unsigned char ZolQelRouteLinkCmd::Action_SelectAnnotationTemplate(void*)
{
  ZolSO* const picked = _templateAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  _instances.RemoveAll();
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) _instances.Append(path);
  _templateAgent->InitializeAcquisition();
  ShowInstances();
  return 1;
}

void ZolQelRouteLinkCmd::ShowInstances()
{
  HideInstances();
  for (const ZolBaseUnknown_var& instance : _instances)
    LaunchManipulators(*ZolSysDynamicCast<ZolPathElement>(instance));
}

void ZolQelRouteLinkCmd::HideInstances()
{
  ZolISO* const shown = GetEditor() ? GetEditor()->GetISO() : nullptr;
  for (const Text& text : std::exchange(_texts, {}))
    if (shown) shown->Hide(text.overlay);
}

void ZolQelRouteLinkCmd::LaunchManipulators(const ZolPathElement& instance)
{
  ZolBaseUnknown* const leaf = instance.GetLeafElement();
  if (!ZolQeuTextTemplateToolbox::HasLinkTemplate(leaf)) return;
  if (ZolIDrwTextTemplate_var(leaf)) return LaunchTextManipulator(ZolTake(instance.Clone()));
  ZolListValZolBaseUnknown_var components;
  if (const ZolIAnnAnnotationSet_var label = leaf) label->GetAnnotations(components);
  for (const ZolBaseUnknown_var& component : components) {
    const ZolIQozBuildPathFromView_var inLabel = component;
    const auto path = ZolTake(instance.Clone());
    ZOL_CHECK_TRUE(inLabel && SUCCEEDED(inLabel->BuildPathFromView(path)), continue);
    LaunchManipulators(*path);
  }
}

void ZolQelRouteLinkCmd::LaunchTextManipulator(ZolPathElement* path)
{
  Text text{ZolTake(new ZolQelAnnotInstantiationManipProxy(path)), nullptr};
  text.overlay->linkStatus = Toolbox::IsAllLinksResolved(text.GetTemplate());
  const ZolIQelContextSpecific_var context = path->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  text.agent = dynamic_cast<ZolQel2DBoxManipAgent*>(
      context->CreateBoxManipAgent(path, text.overlay, ZolQel2DBoxManipAgent::StyleActivateOnly, 0));
  ZOL_ENSURE_PTR(text.agent);
  text.agent->SetFather(this);
  text.agent->Build(1);
  GetEditor()->GetISO()->Show(text.overlay);
  _texts.push_back(std::move(text));
}

bool ZolQelRouteLinkCmd::IsAtLeastOneLinkSelected() const
{
  return std::any_of(_texts.begin(), _texts.end(), [](const Text& text) { return text.overlay->isSelected; });
}

HRESULT ZolQelRouteLinkCmd::GetTextTemplates(ZolListValZolBaseUnknown_var& templates) const
{
  const bool selectedOnly = IsAtLeastOneLinkSelected();
  for (const Text& text : _texts)
    if (!selectedOnly || text.overlay->isSelected) templates.Append(text.GetTemplate());
  return S_OK;
}

unsigned char ZolQelRouteLinkCmd::UR_UpdateOverlays(void*)
{
  for (const Text& text : _texts) {
    text.overlay->linkStatus = Toolbox::IsAllLinksResolved(text.GetTemplate());
    ZolDfsVisuEventsToolbox::DispatchModify(text.overlay);
    text.agent->UpdateHandles();
  }
  return 1;
}

// ---- routing

HRESULT ZolQelRouteLinkCmd::RouteLinksToElement(ZolBaseUnknown* target)
{
  const bool selectedOnly = IsAtLeastOneLinkSelected();
  ZolLinkRouting routing;
  for (const Text& text : _texts) {
    if (selectedOnly && !text.overlay->isSelected) continue;
    const ZolIDrwTextTemplate_var annTemplate = text.GetTemplate();
    if (!routing.Run(annTemplate, target)) continue;
    text.overlay->isSelected = false;
    ZolDfsVisuEventsToolbox::DispatchModify(annTemplate);
  }
  UR_UpdateOverlays(nullptr);
  return routing.ShowWarnings(false);
}

unsigned char ZolQelRouteLinkCmd::Action_RouteFromLinkElement(void*)
{
  const ZolVar<ZolPathElement> picked = _linkElementAgent->GetValue();
  _linkElementAgent->InitializeAcquisition();
  const HRESULT isRouted = RouteLinksToElement(picked);
  ZOL_CHECK_TRUE(SUCCEEDED(isRouted), return 0);
  return 1;
}

// ---- the panel

unsigned char ZolQelRouteLinkCmd::Action_LaunchRouteOptionsPanel(void*)
{
  int buttons = 1;
  ZolUnicodeString names[ZolQelRouteOptions::OptionCount];
  const HRESULT hasOptions = GetRouteOptions(buttons, names[0], names[1], names[2]);
  ZOL_CHECK_TRUE(SUCCEEDED(hasOptions), return 1);
  if (hasOptions != S_OK) return 1;

  auto* const options = new ZolQelRouteOptions(buttons);
  _optionsWindow = new ZolVidFraPanel(this, "RouteOptionsPanel");
  _optionsWindow->SetApplicativeWidget(options);
  for (const auto option : {ZolQelRouteOptions::Rep, ZolQelRouteOptions::Prod, ZolQelRouteOptions::System})
    if (buttons >> option & 1 && FAILED(options->SetName(option, names[option])))
      return _optionsWindow = nullptr, 1;
  options->Build();
  options->SetFather(this);
  _optionsWindow->SetTitle(ZolMsgCatalog::BuildMessage("ZolQelRouteOptions", "Title"));
  _optionsWindow->SetCompactFlag(0);
  _optionsWindow->SetResizableFlag(1);
  _optionsWindow->SetAllowedDockAreas(24);
  _optionsWindow->SetAutoCloseFlag(1);
  _optionsWindow->SetCloseButtonFlag(0);
  _optionsWindow->SetVisibleFlag(1);
  _optionsAgent->AcceptOnNotify(options, options->GetRouteOptionSelectNotif());
  return 1;
}

unsigned char ZolQelRouteLinkCmd::Action_RouteFromRoutingOptions(void*)
{
  _optionsAgent->InitializeAcquisition();
  const auto* const options =
      _optionsWindow ? ZolSysDynamicCast<ZolQelRouteOptions>(_optionsWindow->GetApplicativeWidget())
                     : nullptr;
  ZOL_CHECK_PTR(options, return 0);
  int option = 0;
  options->GetSelectedOption(option);
  ZolBaseUnknown_var target;
  ZOL_CHECK_TRUE(SUCCEEDED(GetRouteTarget(option, target)), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(RouteLinksToElement(target)), return 0);
  return 1;
}

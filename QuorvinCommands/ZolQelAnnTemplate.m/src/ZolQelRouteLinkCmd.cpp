/*
 * Routes the links of placed annotations to an element the user picks, or to the target of a route
 * option. The selected templates go into _instances, from which LaunchManipulators builds overlays
 * for texts and tables, kept in _texts and _tables with their agents. These overlays carry the
 * selection and the link status; GetLinks reads from them the selected links, or all links if none
 * is selected. RouteLinksToElement works on that list and redraws. HideInstances drops the
 * overlays but keeps _instances, so that ShowInstances can build them again.
 */
#include "ZolQelRouteLinkCmd.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwLinkTemplateRelatedObject.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISO.h"
#include "ZolIVrnObject.h"
#include "ZolLinkRouting.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelInstantiationManipProxies.h"
#include "ZolQelLinkTemplateCellObject.h"
#include "ZolQelPositioningManager.h"
#include "ZolQelRouteOptions.h"
#include "ZolQelTableManipAgent.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQeuTextTemplateToolbox.h"
#include "ZolTableCells.h"
#include "ZolVidFraPanel.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelRouteLinkCmd, Implementation, ZolStateCommand, "ZolNull");

typedef ZolQelTextTemplateToolbox Toolbox;

// ---- life

ZolQelRouteLinkCmd::ZolQelRouteLinkCmd(int mode)
    : ZolStateCommand("ZolQelRouteLinkCmd", static_cast<ZolCommandMode>(mode))
{
  Remember(_instances);
  // The manager may be null; the command then works without listening to it.
  if (ZolQelPositioningManager* const manager = ZolQelPositioningManager::GetManager(0))
    manager->AddListener(this);
}

ZolQelRouteLinkCmd::~ZolQelRouteLinkCmd() { HideInstances(); }

ZolStatusChangeRC ZolQelRouteLinkCmd::Cancel(ZolCommand*, ZolNotification*)
{
  HideWork();
  ZolQelPositioningManager::End();
  return ZolStatusChangeDone;
}

// Leaves _instances alone, for ShowWork rebuilds the overlays and the panel from them.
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
  ZolDialogState* const selection =
      CreateAgents() ? CreateObjectSelectionState("ObjectSelectionState") : nullptr;
  // If an agent could not be made, selection is null and the command withdraws before any state is
  // filled.
  ZOL_CHECK_PTR(selection, return RequestDelayedDestruction());
  ZolDialogState* const start = GetInitialState("SelectTemplateState");
  start->AddDialogAgent(_templateAgent);
  for (ZolDialogAgent* const agent : std::initializer_list<ZolDialogAgent*>{
           _optionsAgent, _linkElementAgent, _endAgent, _balloonAgent, _orientationAgent})
    selection->AddDialogAgent(agent);

  // UR_UpdateOverlays is given along with each action, so the overlays can be brought back in line
  // with the links whenever one of the two extra methods is called.
  const auto change = [this](const ZolCommandMethod& action) {
    return Action(action, &Self::UR_UpdateOverlays, &Self::UR_UpdateOverlays);
  };
  // The order counts: the panel is launched once _instances and the overlays have been filled.
  AddTransition(start, selection, IsOutputSetCondition(_templateAgent),
                AndAction(Action(&Self::Action_SelectAnnotationTemplate),
                          Action(&Self::Action_LaunchRouteOptionsPanel)));
  //            from       to         when                                     then
  AddTransition(selection, selection, IsOutputSetCondition(_optionsAgent),     change(&Self::Action_RouteFromRoutingOptions));
  AddTransition(selection, selection, IsOutputSetCondition(_linkElementAgent), change(&Self::Action_RouteFromLinkElement));
  AddTransition(selection, selection, IsOutputSetCondition(_balloonAgent),     change(&Self::Action_UpdateTableProxyVisualization));
  AddTransition(selection, selection, IsOutputSetCondition(_orientationAgent), change(&Self::Action_UpdateTableProxyVisualization));
  // There is no state to go to, so an indication in free space ends the command.
  AddTransition(selection, nullptr,   IsOutputSetCondition(_endAgent));
}

// Returns false if the agent for templates or the one for link elements is missing; the remaining
// agents are then not made.
bool ZolQelRouteLinkCmd::CreateAgents()
{
  typedef ZolQelRouteLinkCmd Self;
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  _templateAgent =
      context ? context->CreateSelectionAgent("AnnotationTemplateAgent", 0, 0, PicksOne | TakesSeveral)
              : nullptr;
  ZolPathElementAgent* linkElementAgent = nullptr;
  CreateLinkElementAgent(linkElementAgent);
  _linkElementAgent = linkElementAgent;
  if (!_templateAgent || !_linkElementAgent) return false;

  _templateAgent->SetElementType(ZolIDrwTextTemplate::ClassName());
  _templateAgent->AddElementType(ZolIDrwTable::ClassName());
  _templateAgent->AddElementType(ZolIAnn2DSymbol::ClassName());
  _templateAgent->SetFilter(Filter(&Self::Filter_HasLinkTemplate));
  AddCSOClient(_templateAgent);

  _linkElementAgent->SetBehavior(PicksOne);
  _linkElementAgent->SetElementType(ZolIVrnObject::ClassName());
  _linkElementAgent->AddElementType(ZolIDrwLinkTemplateRelatedObject::ClassName());
  _linkElementAgent->AddElementType(ZolIDuiLinkTemplateRelatedObject::ClassName());
  _linkElementAgent->SetFilter(Filter(&Self::Filter_LinkElement));

  auto* const endAgent = new ZolIndicationAgent;
  endAgent->SetFilter(Filter(&Self::Filter_FreeSpace));
  _endAgent = endAgent;
  // These three take no input from the user directly. AcceptOnNotify binds them to notifications
  // later: the options agent when the panel opens, the other two when templates are selected and a
  // manager exists.
  _optionsAgent = new ZolDialogAgent("RouteOptionsPanelAgent", NoUndoStep, ZolOwnedCommand);
  _balloonAgent = new ZolDialogAgent("BalloonModeChangeAgent", 0, ZolOwnedCommand);
  _orientationAgent = new ZolDialogAgent("OrientationManipChangeAgent", 0, ZolOwnedCommand);
  return true;
}

unsigned char ZolQelRouteLinkCmd::Filter_HasLinkTemplate(ZolDialogAgent*, void*)
{
  ZolSO* const picked = _templateAgent->GetListOfValues();
  ZOL_CHECK_PTR(picked, return 0);
  const auto paths = picked->GetPaths();
  // One picked object with a link template is enough; LaunchManipulators passes over the others.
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
  // Goes through GetLinks, so while some links are selected only those decide which elements can
  // be picked.
  GetTextTemplates(templates);
  for (const ZolIDrwTextTemplate_var annTemplate : templates) {
    ZolOmxBaseVector<ZolAnnLinkTemplate*> links;
    annTemplate->GetLinkTemplates(links);
    for (ZolAnnLinkTemplate* const link : links) {
      PLMIOmbVirtualObjectDescriptor_var target;
      // The first link that accepts the candidate settles it. The rest need not fit, for
      // RouteLinksToElement tries each link by itself.
      if (Toolbox::GetTargetObject(link, candidate, target, 0) == S_OK) return 1;
      if (isPressed && Toolbox::GetTargetObject(link, candidate, target, 1) == S_OK) return 1;
    }
  }
  return 0;
}

unsigned char ZolQelRouteLinkCmd::Filter_FreeSpace(ZolDialogAgent* agent, void*)
{
  const auto* const event = ZolSysDynamicCast<ZolVueNotification>(agent->GetNotification());
  // A notification that does not come from a view is refused, as it cannot tell what lies under
  // the cursor.
  return event && !event->GetPickPath();
}

// ---- instances

void ZolQelRouteLinkCmd::Action_SelectAnnotationTemplate()
{
  ZolSO* const picked = _templateAgent->GetListOfValues();
  ZOL_ENSURE_PTR(picked);
  // A new choice replaces the earlier one instead of adding to it.
  _instances.RemoveAll();
  for (const ZolVar<ZolPathElement>& path : picked->GetPaths()) _instances.Append(path);
  ShowInstances();
  if (ZolQelPositioningManager* const manager = ZolQelPositioningManager::GetManager(0)) {
    _balloonAgent->AcceptOnNotify(manager, manager->GetChangeBalloonModeNotification());
    _orientationAgent->AcceptOnNotify(manager, manager->GetChangeOrientationManipNotification());
  }
}

void ZolQelRouteLinkCmd::ShowInstances()
{
  HideInstances();
  // Set after HideInstances, which clears it. OnInstanceEvent rebuilds overlays only while this
  // flag is true.
  _areShown = true;
  for (const ZolBaseUnknown_var& instance : _instances)
    LaunchManipulators(*ZolSysDynamicCast<ZolPathElement>(instance));
}

void ZolQelRouteLinkCmd::HideInstances()
{
  _areShown = false;
  // There may be no editor, and then nothing is hidden on screen. The lists are emptied all the
  // same, so a second call finds nothing left to do.
  ZolISO* const shown = GetEditor() ? GetEditor()->GetISO() : nullptr;
  for (const Text& text : std::exchange(_texts, {}))
    if (shown) shown->Hide(text.overlay);
  for (const Table& table : std::exchange(_tables, {})) {
    if (shown) shown->Hide(table.overlay);
    // Else later commands would take the cells for ones under edition.
    if (const ZolIDftTableEditor_var cells = table.overlay->GetTablePath()->GetLeafElement())
      cells->ClearSelection();
  }
}

void ZolQelRouteLinkCmd::OnInstanceEvent(const char*, void*, ZolNotification*, void*, int)
{
  std::size_t count = 0;
  for (const ZolBaseUnknown_var& instance : _instances)
    count += ZolFindLinkedTexts(ZolSysDynamicCast<ZolPathElement>(instance)->GetLeafElement()).size();
  // Rebuilds only if the number of linked texts has changed. When a table with three such cells
  // loses one, 2 differs from 3 and ShowInstances runs. An event that leaves the number alone
  // keeps the overlays, and with them the user's selection, which a rebuild would lose.
  if (_areShown && count != GetAllLinks().size()) ShowInstances();
}

void ZolQelRouteLinkCmd::LaunchManipulators(const ZolPathElement& instance)
{
  ZolBaseUnknown* const leaf = instance.GetLeafElement();
  // Such an instance stays in _instances but gets no overlay.
  if (leaf->IsNull() || !ZolQeuTextTemplateToolbox::HasLinkTemplate(leaf)) return;
  if (const ZolIModelEvents_var events = leaf) {
    RemoveSubscriberCallbacks(events->GetDispatcher());  // of the time before
    AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                &ZolQelRouteLinkCmd::OnInstanceEvent);
  }
  if (ZolIDrwTextTemplate_var(leaf)) return LaunchTextManipulator(ZolTake(instance.Clone()));
  if (ZolIDrwTable_var(leaf)) return LaunchTableManipulator(ZolTake(instance.Clone()));
  ZolListValZolBaseUnknown_var components;
  // What is neither text nor table is tried as a label. Each of its annotations with link
  // templates goes through this method again, with a path lengthened down to it. Without an
  // annotation set the list stays empty and nothing is launched.
  if (const ZolIAnnAnnotationSet_var label = leaf) label->GetAnnotations(components);
  for (const ZolBaseUnknown_var& component : components) {
    if (!ZolQeuTextTemplateToolbox::HasLinkTemplate(component)) continue;
    const ZolIQozBuildPathFromView_var inLabel = component;
    const auto path = ZolTake(instance.Clone());
    // An annotation without a path is passed over, and the others still get their overlays.
    ZOL_CHECK_TRUE(inLabel && SUCCEEDED(inLabel->BuildPathFromView(path)), continue);
    LaunchManipulators(*path);
  }
}

void ZolQelRouteLinkCmd::LaunchTextManipulator(ZolPathElement* path)
{
  Text text{ZolTake(new ZolQelAnnotInstantiationManipProxy(path)), nullptr};
  text.overlay->linkStatus = Toolbox::IsAllLinksResolved(path->GetLeafElement());
  const ZolIQelContextSpecific_var context = path->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  text.agent = dynamic_cast<ZolQel2DBoxManipAgent*>(
      context->CreateBoxManipAgent(path, text.overlay, ZolQel2DBoxManipAgent::StyleActivateOnly, 0));
  // The text is shown and put into _texts only after this check, so one without an agent does not
  // turn up in GetAllLinks.
  ZOL_ENSURE_PTR(text.agent);
  text.agent->SetFather(this);
  text.agent->Build(1);
  GetEditor()->GetISO()->Show(text.overlay);
  _texts.push_back(std::move(text));
}

// One overlay serves the whole table. Each cell block with link templates becomes a cell object in
// it, with a selection and a link state of its own.
void ZolQelRouteLinkCmd::LaunchTableManipulator(ZolPathElement* path)
{
  const ZolIDrwTable_var drawn = path->GetLeafElement();
  Table table{ZolTake(new ZolQelTableInstantiationManipProxy(path)),
              new ZolQelTableManipAgent(path, drawn, ZolQelTableManipAgent::CellPicking)};
  table.agent->SetFather(this);
  table.agent->GetCellSelectionEndNotification();  // it is sent to who asks for it
  AddAnalyseNotificationCB(table.agent, ZolQelTableCellSelectionEndNotif::ClassName(),
                           &ZolQelRouteLinkCmd::Action_GetSelectedCellsCB);
  ZolListValZolBaseUnknown_var cells;
  for (const ZolCellBlock& block : ZolGetCells(drawn)) {
    const ZolIDrwTextTemplate_var text = block.text;
    // Blocks without links get no cell object and so cannot be selected for routing. A block over
    // rows 2 to 3 is one object, with firstRow 2 and lastRow 3.
    if (!text->HasLinkTemplates()) continue;
    const auto cell = ZolTake(new ZolQelLinkTemplateCellObject);
    cell->firstRow = block.firstRow;
    cell->lastRow = block.lastRow;
    cell->firstColumn = block.firstColumn;
    cell->lastColumn = block.lastColumn;
    cell->linkState = Toolbox::IsAllLinksResolved(text);
    cells.Append(cell);
  }
  // The cells are handed over before Show, so the overlay has them when it first appears.
  table.overlay->SetCellObjects(cells);
  GetEditor()->GetISO()->Show(table.overlay);
  _tables.push_back(std::move(table));
}

void ZolQelRouteLinkCmd::Action_GetSelectedCellsCB(ZolCommand* agent, ZolNotification*, void*)
{
  // The table is recognised by the agent that sent the notification; an agent that is not in
  // _tables is ignored.
  const auto table = std::find_if(_tables.begin(), _tables.end(),
                                  [agent](const Table& each) { return each.agent == agent; });
  if (table == _tables.end()) return;
  const ZolIDftTableEditor_var editor = table->overlay->GetTablePath()->GetLeafElement();
  int firstRow = 1, firstColumn = 1, lastRow = 1, lastColumn = 1;
  const HRESULT hasSelection = editor->GetSelection(firstRow, firstColumn, lastRow, lastColumn);
  ZOL_ENSURE_TRUE(SUCCEEDED(hasSelection));
  ZolListValZolBaseUnknown_var cells;
  table->overlay->GetCellObjects(cells);
  for (const ZolBaseUnknown_var& each : cells) {
    auto* const cell = ZolSysDynamicCast<ZolQelLinkTemplateCellObject>(each);
    // Tests whether the cell and the selection overlap. A cell in rows 2 to 3 of column 1 meets a
    // selection of rows 3 to 5 and columns 1 to 2, since 2 <= 5, 3 >= 3, 1 <= 2 and 1 >= 1. The
    // state is switched, not set, so selecting the cell again takes it out.
    if (cell->firstRow <= lastRow && cell->lastRow >= firstRow && cell->firstColumn <= lastColumn &&
        cell->lastColumn >= firstColumn)
      cell->isSelected = !cell->isSelected;
  }
  ZolDfsVisuEventsToolbox::DispatchModify(table->overlay);
}

// Lists the texts first, then the cells of the tables. The isSelected and status of a Link refer
// to the fields of the overlay or cell, so what UR_UpdateOverlays and RouteLinksToElement assign
// reaches what is drawn. The list must therefore not be used after the overlays are dropped; fetch
// it again after ShowInstances.
std::vector<ZolQelRouteLinkCmd::Link> ZolQelRouteLinkCmd::GetAllLinks() const
{
  std::vector<Link> links;
  for (const Text& text : _texts) {
    const ZolBaseUnknown_var instance = text.overlay->GetTemplatePath()->GetLeafElement();
    // A text is template and instance in one. For a cell they differ: the template is the text in
    // it, the instance is the table.
    links.push_back({instance, instance, text.overlay->isSelected, text.overlay->linkStatus});
  }
  for (const Table& table : _tables) {
    const ZolIDrwTable_var instance = table.overlay->GetTablePath()->GetLeafElement();
    ZolListValZolBaseUnknown_var cells;
    table.overlay->GetCellObjects(cells);
    for (const ZolBaseUnknown_var& each : cells) {
      auto* const cell = ZolSysDynamicCast<ZolQelLinkTemplateCellObject>(each);
      // The first row and column are enough to find the text of a block that spans several cells.
      links.push_back({ZolGetCellText(instance, cell->firstRow, cell->firstColumn), instance,
                       cell->isSelected, cell->linkState});
    }
  }
  return links;
}

std::vector<ZolQelRouteLinkCmd::Link> ZolQelRouteLinkCmd::GetLinks() const
{
  const std::vector<Link> all = GetAllLinks();
  std::vector<Link> selected;
  std::copy_if(all.begin(), all.end(), std::back_inserter(selected),
               [](const Link& link) { return link.isSelected; });
  // With nothing selected, a route applies to every link, so the user need not select anything
  // first.
  return selected.empty() ? all : selected;
}

HRESULT ZolQelRouteLinkCmd::GetTextTemplates(ZolListValZolBaseUnknown_var& templates) const
{
  for (const Link& link : GetLinks()) templates.Append(link.annTemplate);
  return S_OK;
}

unsigned char ZolQelRouteLinkCmd::UR_UpdateOverlays(void*)
{
  // The states are renewed before the redraws below, which would otherwise show the old ones.
  for (const Link& link : GetAllLinks()) link.status = Toolbox::IsAllLinksResolved(link.annTemplate);
  for (const Text& text : _texts) {
    ZolDfsVisuEventsToolbox::DispatchModify(text.overlay);
    text.agent->UpdateHandles();
  }
  return Action_UpdateTableProxyVisualization(nullptr);
}

unsigned char ZolQelRouteLinkCmd::Action_UpdateTableProxyVisualization(void*)
{
  for (const Table& table : _tables) ZolDfsVisuEventsToolbox::DispatchModify(table.overlay);
  return 1;
}

// ---- routing

HRESULT ZolQelRouteLinkCmd::RouteLinksToElement(ZolBaseUnknown* target)
{
  ZolLinkRouting routing;
  // The list is fetched once, so clearing isSelected on the way does not change which links are
  // tried. Once all selected links have been routed none is selected, and the next call works on
  // all of them.
  for (const Link& link : GetLinks()) {
    // A link for which Run gives false keeps its selection, ready for another element.
    if (!routing.Run(link.annTemplate, target)) continue;
    link.isSelected = 0;
    ZolDfsVisuEventsToolbox::DispatchModify(link.instance);
  }
  UR_UpdateOverlays(nullptr);
  return routing.ShowWarnings(false);
}

void ZolQelRouteLinkCmd::Action_RouteFromLinkElement()
{
  const ZolVar<ZolPathElement> picked = _linkElementAgent->GetValue();
  const HRESULT isRouted = RouteLinksToElement(picked);
  // Comes before the check, so that positioning ends even if the routing failed.
  ZolQelPositioningManager::End();
  ZOL_ENSURE_TRUE(SUCCEEDED(isRouted));
}

// ---- the panel

unsigned char ZolQelRouteLinkCmd::Action_LaunchRouteOptionsPanel(void*)
{
  int buttons = 1;
  ZolUnicodeString names[ZolQelRouteOptions::OptionCount];
  const HRESULT hasOptions = GetRouteOptions(buttons, names[0], names[1], names[2]);
  ZOL_CHECK_TRUE(SUCCEEDED(hasOptions), return 1);
  // A success other than S_OK also opens no panel. The method returns 1 on every way out, so a
  // missing panel does not count as a failed action.
  if (hasOptions != S_OK) return 1;

  auto* const options = new ZolQelRouteOptions(buttons);
  _optionsWindow = new ZolVidFraPanel(this, "RouteOptionsPanel");
  _optionsWindow->SetApplicativeWidget(options);
  for (const auto option : {ZolQelRouteOptions::Rep, ZolQelRouteOptions::Prod, ZolQelRouteOptions::System})
    if (buttons >> option & 1 && FAILED(options->SetName(option, names[option])))
      return _optionsWindow = nullptr, 1;
  // The names are set before the panel is built.
  options->Build();
  options->SetFather(this);
  ZolSetLook(*_optionsWindow, {.title = ZolMsgCatalog::BuildMessage("ZolQelRouteOptions", "Title"),
                               .isResizable = true,
                               .hasCloseButton = false,
                               .endsItself = true});
  _optionsWindow->SetAllowedDockAreas(24);
  _optionsWindow->SetVisibleFlag(1);
  // Needed for each panel anew, since ShowWork makes another one after HideWork has dropped the
  // last.
  _optionsAgent->AcceptOnNotify(options, options->GetRouteOptionSelectNotif());
  return 1;
}

void ZolQelRouteLinkCmd::Action_RouteFromRoutingOptions()
{
  // Null if the window was dropped or not opened, and the action then stops.
  const auto* const options =
      _optionsWindow ? ZolSysDynamicCast<ZolQelRouteOptions>(_optionsWindow->GetApplicativeWidget())
                     : nullptr;
  ZOL_ENSURE_PTR(options);
  int option = 0;
  options->GetSelectedOption(option);
  ZolBaseUnknown_var target;
  // Turns the chosen option into a target; from there the route is the same as for a picked
  // element, except that positioning is not ended.
  ZOL_ENSURE_TRUE(SUCCEEDED(GetRouteTarget(option, target)));
  ZOL_ENSURE_TRUE(SUCCEEDED(RouteLinksToElement(target)));
}

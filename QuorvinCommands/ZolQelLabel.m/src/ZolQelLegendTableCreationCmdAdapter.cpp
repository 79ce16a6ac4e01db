/*
 * Leads the user from a choice of containers to a finished legend table. While the dialog is open,
 * picks add to _chosen or take away from it. OK hides the dialog, fills _visitor from the choice
 * and hands over to the position agent. Its answer places the table at a free point or against a
 * target, and the panel's options then turn and split it. _created holds the path of the table
 * and, after a split, those of its pieces, so steps that need one whole table must run before the
 * split.
 */
#include "ZolQelLegendTableCreationCmdAdapter.h"

#include "ZolApplicationFrame.h"
#include "ZolDftTableToolBox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnPresentationContainer.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelLegendTableCreationPanel.h"
#include "ZolQelPositioningManager.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTablePositionAgent.h"
#include "ZolQelTableSplitDlg.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolWindowLook.h"

typedef ZolQelLegendTableCreationCmdAdapter Self;

ZOL_REGISTER(ZolQelLegendTableCreationCmdAdapter, Implementation, ZolStateCommand, "ZolNull");

// The number is passed as the one parameter of the message. ShowScope gives the size of the
// choice; the other callers leave it at 0.
static ZolUnicodeString GetText(const char* key, int count = 0)
{
  const ZolUnicodeString number(std::to_string(count).c_str());
  return ZolMsgCatalog::BuildMessage(Self::ClassName(), key, &number, 1);
}

// ---- life

ZolQelLegendTableCreationCmdAdapter::ZolQelLegendTableCreationCmdAdapter()
    : ZolStateCommand(ClassName()),
      _created(ZolTake(new ZolSO)),
      _visitor(ZolIAnnPresentationContainerVisitor::CreateVisitorInstance()),
      _formerStyle(_styles.GetCurrent())
{
  Remember(_chosen);
  SetUndoTitle(GetText("UndoTitle"));
  // BuildGraph needs the working view for its position agent, so without an active one the command
  // asks for its own end.
  if (!ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1)) RequestDelayedDestruction();
}

ZolQelLegendTableCreationCmdAdapter::~ZolQelLegendTableCreationCmdAdapter() = default;

// Switches the properties toolbar to the styles of tables. Cancel switches it back.
ZolStatusChangeRC ZolQelLegendTableCreationCmdAdapter::Activate(ZolCommand*, ZolNotification*)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_HANDLER(toolbar, return ZolStatusChangeFailed);
  toolbar->SetStyleType("Table", "", 1);
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelLegendTableCreationCmdAdapter::Cancel(ZolCommand*, ZolNotification*)
{
  // Needs _chosen as it stands, since Highlight takes back just what that list holds.
  Highlight(false);
  // The same command may begin at once, before the window has gone.
  if (const ZolQelLegendTableCreationPanel* const panel = GetPanel()) panel->WritePreferences();
  // The style noted at construction becomes current again, whatever was chosen for the table in
  // between.
  if (_styles) _styles.SetCurrent(_formerStyle);
  // Asked with 0 here and with 1 in ShowPositioningBar. A null result means that there is nothing
  // to unregister from.
  if (ZolQelPositioningManager* const manager = ZolQelPositioningManager::GetManager(0))
    manager->RemoveListener(this);
  ZolQelPositioningManager::LeaveToHandles(GetEditor());
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  // Checked last, so that everything above is tidied up even without a toolbar.
  ZOL_CHECK_HANDLER(toolbar, return ZolStatusChangeFailed);
  toolbar->SetStyleType("", "", 1);
  toolbar->SetWorkMode(ZolDrwTbCreation);
  toolbar->SetEditionFlag(1);
  return ZolStatusChangeDone;
}

// ---- graph

void ZolQelLegendTableCreationCmdAdapter::BuildGraph()
{
  _containerAgent = new ZolPathElementAgent(
      "ContainerSelectionAgent", ZolIAnnPresentationContainer::ClassName(), PicksOne | TakesSeveral);
  _containerAgent->SetFilter(Filter(&Self::Filter_SelectedContainers));
  AddCSOClient(_containerAgent);
  // Has to come before the agents, because the cancel agent listens to the window made here.
  CreatePanel();

  ZolPathElement view;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view)));
  const ZolIQelContextSpecific_var context = view.FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  typedef ZolQelTablePositionAgent Position;
  _positionAgent = dynamic_cast<Position*>(context->CreateTablePositionAgent(
      "TableConstraintPreOrientationAgent",
      Position::TakesTables | Position::TakesOthers | Position::TakesSelectedButTables));
  ZOL_ENSURE_PTR(_positionAgent);
  _positionAgent->SetIndicationAllowedFlag(1);

  // The dialog's buttons reach the graph through these two agents: the callbacks accept them, and
  // the transitions below test them.
  _okAgent = new ZolDialogAgent("OkAgent", NoUndoStep);
  _cancelAgent = new ZolDialogAgent("CancelAgent", NoUndoStep);
  _cancelAgent->AcceptOnNotify(_window, _window->GetCloseNotification());

  _selectionState = GetInitialState("ContainerSelectionState");
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_containerAgent, _okAgent, _cancelAgent})
    _selectionState->AddDialogAgent(agent);
  ZolDialogState* const position = AddDialogState("TablePositionState");
  position->AddDialogAgent(_positionAgent);

  // clang-format off
  //            from             to               when                                   then
  AddTransition(_selectionState, _selectionState, IsOutputSetCondition(_containerAgent), Action(&Self::Action_SelectObjects));
  // The dialog is left behind for good at this point: no transition leads back from the position
  // to the selection.
  AddTransition(_selectionState, position,        IsOutputSetCondition(_okAgent),        Action(&Self::Action_HideDialog));
  AddTransition(position,        nullptr,         IsOutputSetCondition(_positionAgent),  Action(&Self::Action_CreateLegendTable));
  AddTransition(_selectionState, nullptr,         IsOutputSetCondition(_cancelAgent));
  // clang-format on
}

void ZolQelLegendTableCreationCmdAdapter::CreatePanel()
{
  _window = new ZolVidFraDialog(this, "LegendTablePanel");
  ZolAddOkAndCancel(*_window, this, &Self::CB_OKBtnPress, &Self::CB_CancelBtnPress);

  auto* const panel = new ZolQelLegendTableCreationPanel;
  panel->SetRepositoryName(ZolQelSettingsToolbox::GetRepositoryName(
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor())));
  panel->SetFather(this);
  panel->Build();
  _window->SetApplicativeWidget(panel);
  _window->SetTitle(ZolMsgCatalog::BuildMessage(ZolQelLegendTableCreationPanel::ClassName(), "Title"));
  _window->SetVisibleFlag(1);
  // Shows the scope for the empty choice, before anything is picked.
  ShowScope();
}

ZolQelLegendTableCreationPanel* ZolQelLegendTableCreationCmdAdapter::GetPanel() const
{
  // Null until CreatePanel has run, so Cancel and the actions check it.
  return _window ? dynamic_cast<ZolQelLegendTableCreationPanel*>(_window->GetApplicativeWidget()) : nullptr;
}

void ZolQelLegendTableCreationCmdAdapter::CB_OKBtnPress(ZolBaseUnknown*,
                                                        ZolVidFraDialogButtonClickedEventArgs*)
{
  ZOL_ENSURE_PTR(_okAgent);
  _okAgent->Accept();
}

void ZolQelLegendTableCreationCmdAdapter::CB_CancelBtnPress(ZolBaseUnknown*,
                                                            ZolVidFraDialogButtonClickedEventArgs*)
{
  ZOL_ENSURE_PTR(_cancelAgent);
  _cancelAgent->Accept();
}

void ZolQelLegendTableCreationCmdAdapter::HideWork()
{
  Highlight(false);
  if (_window) _window->SetVisibleFlag(0);
}

// The dialog comes back only in the selection state, because Action_HideDialog has hidden it for
// the later one. The scope is written again in case the choice is no longer the one last shown.
void ZolQelLegendTableCreationCmdAdapter::ShowWork()
{
  Highlight(true);
  if (!IsIn(_selectionState)) return;
  _window->SetVisibleFlag(1);
  ShowScope();
}

// ---- what is chosen

static ZolPathElement* GetPath(const ZolBaseUnknown_var& element)
{
  // The cast is unchecked, so only paths may be put into _chosen and into the lists passed to the
  // methods below.
  return static_cast<ZolPathElement*>(element.GetObject());
}

unsigned char ZolQelLegendTableCreationCmdAdapter::Action_SelectObjects(void*)
{
  ZOL_CHECK_PTR(_containerAgent->GetListOfValues(), return false);
  ZolListValZolBaseUnknown_var picked;
  for (const ZolVar<ZolPathElement>& path : _containerAgent->GetListOfValues()->GetPaths())
    picked.Append(path);
  // What was selected before says whose labels are listed, and not where the table stands as well.
  GetEditor()->GetCSO()->Empty();
  // Also true for an empty pick, so picked[1] exists further down. A pick of mixed kinds is
  // ignored and the former choice stays.
  if (AllObjectsAreOfSameType(picked) == NoContainer) return true;

  // The old highlight must go before the list changes, or elements taken out of it would stay
  // highlighted.
  Highlight(false);
  // Runs backwards, so that a removal does not shift the entries still to be visited.
  for (int i = _chosen.Size(); i >= 1; --i)
    if (_chosen[i]->IsNull()) _chosen.RemoveAt(i);  // deleted meanwhile
  // The choice holds one kind at a time. Picking a sheet while views are chosen drops the views
  // and starts again with the sheet.
  if (_chosen.Size() && !IsObjectToBeAddedInList(_chosen, GetPath(picked[1]))) _chosen.RemoveAll();
  for (const ZolBaseUnknown_var& path : picked) {
    ZOL_CHECK_HANDLER(ZolIAnnPresentationContainer_var(GetPath(path)->GetLeafElement()), continue);
    // A second pick takes an object out again: with A and B chosen, picking B and C leaves A and
    // C.
    if (!RemoveObjectIfPresent(GetPath(path))) _chosen.Append(path);
  }
  Highlight(true);
  ShowScope();
  return true;
}

// Gives the kind the paths have in common, or NoContainer. Two views give View, a view and a sheet
// give NoContainer, and so does an empty list.
ZolQelLegendTableCreationCmdAdapter::ObjectType ZolQelLegendTableCreationCmdAdapter::AllObjectsAreOfSameType(
    const ZolListValZolBaseUnknown_var& paths)
{
  ObjectType common = NoContainer;
  for (const ZolBaseUnknown_var& path : paths) {
    ZolBaseUnknown_var leaf = GetPath(path)->GetLeafElement();
    const ObjectType type = GetObjectType(leaf);
    if (common != NoContainer && type != common) return NoContainer;
    common = type;
  }
  return common;
}

// The first entry stands for the whole list, which holds one kind. The list must not be empty.
bool ZolQelLegendTableCreationCmdAdapter::IsObjectToBeAddedInList(const ZolListValZolBaseUnknown_var& paths,
                                                                  ZolPathElement* path)
{
  return AllObjectsAreOfSameType({paths[1], path}) != NoContainer;
}

// Tells the caller whether the path was there, so that it is appended only if it was not.
bool ZolQelLegendTableCreationCmdAdapter::RemoveObjectIfPresent(ZolPathElement* path)
{
  bool isRemoved = false;
  for (int i = _chosen.Size(); i >= 1; --i) {
    if (!IsSameObject(GetPath(_chosen[i]), path)) continue;
    _chosen.RemoveAt(i);
    isRemoved = true;
  }
  return isRemoved;
}

void ZolQelLegendTableCreationCmdAdapter::Highlight(bool on)
{
  for (const ZolBaseUnknown_var& path : _chosen)
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), GetPath(path), ZolQeuEditorToolbox::HighlightedSet,
                                           on ? ZolQeuEditorToolbox::Add : ZolQeuEditorToolbox::Remove);
}

void ZolQelLegendTableCreationCmdAdapter::ShowScope()
{
  ZOL_ENSURE_PTR(GetPanel());
  static constexpr const char* Messages[] = {"DocumentScopeMsg", "ViewScopeMsg", "SheetScopeMsg",
                                             "DocumentScopeMsg"};
  // The kind is used as the index, so the messages must stay in the order of ObjectType. An empty
  // choice has the kind NoContainer, like the one that AllObjectsAreOfSameType gives for a mixed
  // list.
  GetPanel()->SetScopeMessage(GetText(Messages[AllObjectsAreOfSameType(_chosen)], _chosen.Size()));
}

// ---- the table

unsigned char ZolQelLegendTableCreationCmdAdapter::Action_HideDialog(void*)
{
  ZOL_CHECK_PTR(_window, return false);
  _window->SetVisibleFlag(0);
  // With nothing chosen, the container around the active object is taken. It is put into _chosen,
  // so that UpdateVisitor needs no special case.
  if (!_chosen.Size()) {
    ZolPathElement active;
    ZolQeuEditorToolbox::GetUIActivePath(GetEditor(), active);
    const auto container = ZolTake(active.GetSubPath(ZolIAnnPresentationContainer::ClassName()));
    ZOL_CHECK_PTR(container, return false);
    _chosen.Append(container);
  }
  UpdateVisitor();
  // Without items there is nothing to place: the user is told and the command ends, although the
  // action itself counts as done.
  if (_visitor->GetNumberOfItems()) return true;
  ShowNoElementWarning();
  RequestDelayedDestruction();
  return true;
}

// Fills the visitor afresh. The reset comes first, so that items of an earlier run are not counted
// again, and the set-up comes before the containers are visited. A container that refuses the
// visit does not stop the others.
HRESULT ZolQelLegendTableCreationCmdAdapter::UpdateVisitor()
{
  ZOL_CHECK_HANDLER(_visitor, return E_UNEXPECTED);
  _visitor->Reset();
  CustomizeVisitor(_visitor);
  for (const ZolBaseUnknown_var& path : _chosen) {
    if (path->IsNull()) continue;  // deleted meanwhile
    const ZolIAnnPresentationContainer_var container = GetPath(path)->GetLeafElement();
    ZOL_CHECK_HANDLER(container, continue);
    ZOL_CHECK_TRUE(SUCCEEDED(container->Accept(_visitor)));
  }
  return S_OK;
}

void ZolQelLegendTableCreationCmdAdapter::ShowNoElementWarning()
{
  ZolShowMessage(this, "ZolQelLegendTableCreationCmdAdapterWarning",
                 {ZolWarningIcon, {}, GetText("Warning.Message")},
                 {.title = GetText("Warning.Title"), .isCompact = true, .isModal = true});
}

unsigned char ZolQelLegendTableCreationCmdAdapter::Action_CreateLegendTable(void*)
{
  ZolSO* const targets = _positionAgent->GetListOfTargetValues();
  const std::vector<ZolTableAcquisition>& places = _positionAgent->GetAcquisitions();
  // One place is needed and at most one target. No target means that the table stands free.
  ZOL_CHECK_TRUE(targets && places.size() == 1 && targets->GetSize() <= 1 && GetPanel(), return false);
  if (!_visitor->GetNumberOfItems()) {  // all labels were deleted since the user has chosen
    ShowNoElementWarning();
    return true;
  }
  ZolApplicationFrame::SetBusyCursor();
  const ZolMathPoint2D point = places.front().position;
  const bool isCreated =
      targets->GetSize() ? CreateAtTarget(targets->GetPaths().front(), point) : CreateAtPoint(point);
  if (!isCreated) return true;  // what there is of it stays, and can be undone

  // The new table, or each piece of it after a split, replaces the former selection.
  ZolQeuEditorToolbox::EmptySO(GetEditor());
  for (const ZolVar<ZolPathElement>& path : _created->GetPaths())
    ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::SelectedSet,
                                           ZolQeuEditorToolbox::Add);
  return true;
}

bool ZolQelLegendTableCreationCmdAdapter::CreateAtPoint(const ZolMathPoint2D& point)
{
  if (!CreateTable(_positionAgent->GetPathOfTableCreationContainer(), point)) return false;
  // Turning has to come before splitting, because GetCreatedTable gives null once _created holds
  // several pieces.
  if (GetPanel()->GetReverseCheckState()) InvertTable();
  if (GetPanel()->GetSplitCheckState()) SplitTable(GetPanel()->GetSplitOption());
  return true;
}

// Order matters here. Anchor point and turning need the table in one piece, the split comes next,
// and the link to the target is made only for a table that stayed whole. The positioning bar comes
// last, since it is given what _created holds by then.
bool ZolQelLegendTableCreationCmdAdapter::CreateAtTarget(ZolPathElement* target, const ZolMathPoint2D& point)
{
  ZolPathElement container;
  ZOL_CHECK_TRUE(SUCCEEDED(_positionAgent->GetFactoryPathOfTarget(target, container)), return false);
  if (!CreateTable(container, point)) return false;
  ManageAnchorPointOfCreatedTable();
  if (GetPanel()->GetReverseCheckState()) InvertTable();
  // SplitTable answers S_FALSE when the table could not be split. That is a success code, so the
  // result is compared with S_OK; the table is then treated as whole.
  const bool isSplit = GetPanel()->GetSplitCheckState() && SplitTable(GetPanel()->GetSplitOption()) == S_OK;
  if (!isSplit) ZOL_CHECK_TRUE(SUCCEEDED(ManageAssociativity(target)), return false);
  ZOL_CHECK_TRUE(SUCCEEDED(ShowPositioningBar(isSplit)), return false);
  return true;
}

// _created changes only after the table has been built, and from then on holds just its path.
bool ZolQelLegendTableCreationCmdAdapter::CreateTable(const ZolPathElement& container,
                                                      const ZolMathPoint2D& point)
{
  const auto path = ZolTake(new ZolPathElement);
  if (FAILED(BuildLegendTable(point, container, *path))) return false;
  _created->Empty();
  _created->AddElement(path);
  return true;
}

// Null unless there is exactly one path, so after a split into several pieces the table can no
// longer be reached this way.
ZolIDrwTable_var ZolQelLegendTableCreationCmdAdapter::GetCreatedTable() const
{
  ZOL_CHECK_TRUE(_created->GetSize() == 1, return nullptr);
  return _created->GetPaths().front()->GetLeafElement();
}

HRESULT ZolQelLegendTableCreationCmdAdapter::ManageAnchorPointOfCreatedTable()
{
  const ZolIDrwTable_var table = GetCreatedTable();
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  ZolRawCollint anchors;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetAnchorPoint(&anchor)) &&
                     SUCCEEDED(_positionAgent->GetListOfAnchorPoint(anchor, anchors)) && anchors.Size() == 1,
                 return E_UNEXPECTED);
  // The agent answers with one anchor point for the one passed in. 0 means that the present one
  // stays.
  return anchors[1] ? table->SetAnchorPoint(ZolDrwAnchorPoint(anchors[1])) : S_OK;
}

HRESULT ZolQelLegendTableCreationCmdAdapter::InvertTable()
{
  const ZolIDftTableEditor_var editor = GetCreatedTable();
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  constexpr int Rows = 2;
  return editor->Reorder(Rows);
}

HRESULT ZolQelLegendTableCreationCmdAdapter::SplitTable(const ZolAnnSplitOptions& options)
{
  const ZolIDrwTable_var table = GetCreatedTable();
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var pieces;
  // Nothing has been changed in _created at this point, so it still holds the whole table.
  if (FAILED(ZolDftTableToolBox::Split(table, options, pieces))) return S_FALSE;
  // Must be fetched before _created is emptied, because it is cut from the path stored there. The
  // pieces get their paths below this same set.
  const auto holder = ZolTake(_created->GetPaths().front()->GetSubPath(ZolIAnnAnnotationSet::ClassName()));
  ZOL_CHECK_PTR(holder, return E_UNEXPECTED);
  _created->Empty();
  for (const ZolBaseUnknown_var& piece : pieces) {
    const auto path = ZolTake(ZolQeuEditorToolbox::BuildPath(holder, piece));
    ZOL_CHECK_PTR(path, continue);
    _created->AddElement(path);
  }
  return S_OK;
}

// Links the table to the element it was placed against, with the details the agent noted for the
// first place. Only the first path in _created is linked.
HRESULT ZolQelLegendTableCreationCmdAdapter::ManageAssociativity(ZolPathElement* target)
{
  ZolBaseUnknown_var reference, infos = _positionAgent->GetAcquisitions().front().associativityInfos;
  ZOL_CHECK_TRUE(SUCCEEDED(_positionAgent->GetTargetElement(target, reference)) && reference,
                 return E_UNEXPECTED);
  ZolDrwAnnotationServices::ManageAssociativity(_created->GetPaths().front(), reference, infos, 0);
  return S_OK;
}

// Hands the created tables to the positioning manager, so that they can still be moved. The
// distribution from the panel is passed on whether or not the table was split, while the style
// tells the manager if the objects are pieces of one table.
HRESULT ZolQelLegendTableCreationCmdAdapter::ShowPositioningBar(bool isSplit)
{
  int distribution = 0;
  double distance = 0;
  GetPanel()->GetSplitDistribution(distribution, distance);

  typedef ZolQelPositioningManager Manager;
  Manager* const manager = Manager::GetManager(1);
  ZOL_CHECK_PTR(manager, return E_UNEXPECTED);
  // Cancel removes the listener again.
  manager->AddListener(this);
  manager->SetStyle(Manager::WithBar | Manager::WithArrows | (isSplit ? Manager::OfOneSplitTable : 0));
  manager->SetAcquisitions(_positionAgent->GetAcquisitions());
  ZOL_CHECK_TRUE(SUCCEEDED(manager->SetListOfObject(_created)), return E_UNEXPECTED);
  manager->SetPreferenceName(ClassName());
  manager->SetSplitOptionDestributionData(ZolQelTableDistributeMode(distribution), distance);
  return manager->CreateBarViewAndRedArrowManip();
}

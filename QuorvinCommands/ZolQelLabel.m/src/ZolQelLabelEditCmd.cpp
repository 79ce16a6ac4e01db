/*
 * Edits the annotations inside a label in place. A double-click reaches the adapter, which starts
 * the replace command or this one, in its template or instance mode. The command has a single
 * dialog state; its agents change the selection in the CSO, and FollowSelection turns that
 * selection into manipulator agents. Changes to the label's model come back through a callback
 * that refreshes marks, frame and panel. Texts and tables are edited by commands of their own, and
 * _edited holds their annotation until this command is active again. Cancel gives back the keys,
 * callbacks, frame and edition.
 */
#include "ZolQelLabelEditCmd.h"

#include "Zol2DBasePathElementAgent.h"
#include "Zol2DBaseTextCmd.h"
#include "Zol2DPointIndication.h"
#include "ZolAnnSelectionHelper.h"
#include "ZolAnnotationBox.h"
#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwAnnotManipAgent.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQozView.h"
#include "ZolISO.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolQelAnnotLabelManipAgent.h"
#include "ZolQelEditAdapter.h"
#include "ZolQelLabelInEditionProxy.h"
#include "ZolQelLegendModificationPanel.h"
#include "ZolQelModifiableInLabelAnnotProxy.h"
#include "ZolQelReplaceLabelContentCmd.h"
#include "ZolQelTableEditCmd.h"
#include "ZolVidFraWindow.h"
#include "ZolViewer.h"
#include "ZolViewerMouse.h"

ZOL_REGISTER(ZolQelLabelEditCmd, Implementation, ZolStateCommand, "ZolNull");

static bool IsModifiable(const ZolBaseUnknown_var& annotation)
{
  const ZolIAnnPickableInSymbol_var member = annotation;
  unsigned char isModifiable = 0;
  // An annotation without this interface, or one whose query fails, counts as not modifiable.
  return member && SUCCEEDED(member->GetPickable(isModifiable)) && isModifiable;
}

static ZolListValZolBaseUnknown_var GetAnnotations(const ZolBaseUnknown_var& label)
{
  ZolListValZolBaseUnknown_var annotations;
  const ZolIAnnAnnotationSet_var set = label;
  // A label that is no annotation set gives an empty list, so callers can loop over the result
  // without a test.
  ZOL_CHECK_HANDLER(set, return annotations);
  set->GetAnnotations(annotations);
  return annotations;
}

static ZolListValZolBaseUnknown_var GetModifiableAnnotations(const ZolBaseUnknown_var& label)
{
  // The order of the label's annotations is kept; SelectNext steps through it.
  ZolListValZolBaseUnknown_var modifiable;
  for (const ZolBaseUnknown_var& annotation : GetAnnotations(label))
    if (IsModifiable(annotation)) modifiable.Append(annotation);
  return modifiable;
}

/** The label's own annotation to which or through which the path leads; null elsewhere. */
static ZolBaseUnknown* FindAnnotation(const ZolPathElement& path, const ZolBaseUnknown* label)
{
  // The walk goes down from the top until it meets the label, and the next element below is the
  // annotation. For a path of view, label, text and a part of the text, that is the text. A path
  // that ends at the label has nothing below it and gives null. The position is kept in the path
  // itself, so it is reset first.
  path.InitToTopElement();
  while (const ZolBaseUnknown* const element = path.NextChildElement())
    if (element->IsEqual(label)) break;
  return path.NextChildElement();
}

// ---- a double-click on a label

class ZolEDrwAnnSymbolEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolEDrwAnnSymbolEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override;
  static bool IsTemplate(const ZolPathElement& path);
  /** The text or table that is to be edited at once, or null. */
  static ZolIDrwAnnotationComponent_var FindInitialAnnotation(const ZolPathElement& path);
};
ZOL_REGISTER(ZolEDrwAnnSymbolEdit, DataExtension, ZolIEdit, "DrwAnnSymbol");
ZOL_BOA(ZolIEdit, ZolEDrwAnnSymbolEdit);

// The cases are tried in a fixed order. A label with replaceable content goes to the replace
// command, even on a detail sheet; then a template is told from an instance. Only an instance is
// given an annotation to open at once. A missing path, or a leaf that is no 2D symbol, gives no
// command.
ZolCommand* ZolEDrwAnnSymbolEdit::CreateEditCommand(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIAnn2DSymbol_var label = path->GetLeafElement();
  ZOL_CHECK_HANDLER(label, return nullptr);
  unsigned char isReplaceable = 0;
  label->IsContentReplaceable(isReplaceable);
  if (isReplaceable) return new ZolQelReplaceLabelContentCmd;
  if (IsTemplate(*path)) return new ZolQelLabelEditCmd(path, ZolQelLabelEditCmd::Template);
  return new ZolQelLabelEditCmd(path, ZolQelLabelEditCmd::Instance, FindInitialAnnotation(*path));
}

// A template is a label that lies in the main view of a detail sheet. In another view of the same
// sheet it is edited as an instance, and so it is when one of the queries fails.
bool ZolEDrwAnnSymbolEdit::IsTemplate(const ZolPathElement& path)
{
  const ZolISheet_var sheet = path.FindElement(ZolISheet::ClassId());
  unsigned char isDetail = 0;
  ZolBaseUnknown_var mainView;
  return sheet && SUCCEEDED(sheet->IsDetailSheet(isDetail)) && isDetail &&
         SUCCEEDED(sheet->GetMainView(mainView)) && mainView == path.FindElement(ZolIView::ClassId());
}

ZolIDrwAnnotationComponent_var ZolEDrwAnnSymbolEdit::FindInitialAnnotation(const ZolPathElement& path)
{
  const auto canOpen = [](const ZolBaseUnknown_var& annotation) {
    return ZolIDrwText_var(annotation) || ZolIDrwTable_var(annotation);
  };
  ZolBaseUnknown* const label = path.GetLeafElement();
  // What was picked inside the label takes precedence, provided that it is a text or a table. The
  // helper is looked up beside the label because the given path ends at the label itself.
  if (const auto helper = path.FindBrother<ZolAnnSelectionHelper>(label)) {
    const ZolBaseUnknown_var annotation = FindAnnotation(*helper->GetPath(), label);
    if (ZolIAnnPickableInSymbol_var(annotation) && canOpen(annotation)) return annotation;
  }
  ZolIDrwAnnotationComponent_var only;
  for (const ZolBaseUnknown_var& annotation : GetModifiableAnnotations(label)) {
    // With two modifiable texts the first is noted and the second ends the search with null: there
    // is no telling which one is meant, so the user has to choose.
    if (only) return nullptr;
    if (canOpen(annotation)) only = annotation;
  }
  return only;
}

// ---- life

ZolQelLabelEditCmd::ZolQelLabelEditCmd(ZolPathElement* label, Mode mode,
                                       const ZolIDrwAnnotationComponent_var& initialAnnotation)
    : ZolStateCommand(ClassName()), _path(label), _mode(mode), _initialAnnotation(initialAnnotation)
{
  ZOL_ENSURE_PTR(label);
  // A leaf that is no label leaves _label null. BuildGraph then asks for the destruction of the
  // command, and Cancel passes over everything that concerns the label.
  _label = label->GetLeafElement();
  ZOL_ENSURE_HANDLER(_label);
  Need(_label);
}

ZolStatusChangeRC ZolQelLabelEditCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  // The keys are held only while the command is active. If they cannot be had, activation fails
  // before anything is selected or marked.
  const bool hasKeys = _keys.Take();
  ZOL_CHECK_TRUE(hasKeys, return ZolStatusChangeFailed);
  // What another command has edited is selected again.
  if (const ZolIDrwAnnotationComponent_var edited = std::exchange(_edited, nullptr)) {
    // The annotation may have been deleted during its edition, and then nothing is selected.
    // _edited is already null at this point, so FollowSelection replaces the agent made for the
    // edited state by an ordinary one.
    edited->IsNull() ? SelectOnly(nullptr) : SelectOnly(MakeAnnotationPath(edited));
    FollowSelection();
  }
  ShowModifiableAnnotations();
  return ZolStateCommand::Activate(from, notification);
}

ZolStatusChangeRC ZolQelLabelEditCmd::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  _keys.GiveBack();
  return ZolStateCommand::Desactivate(from, notification);
}

ZolStatusChangeRC ZolQelLabelEditCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  _keys.GiveBack();
  HideModifiableAnnotations();
  if (ZolFrmEditor* const editor = GetEditor()) {
    // The callback goes first. Otherwise the changes of selection further down would call
    // FollowSelection, which would make new agents for a command that is ending.
    RemoveSubscriberCallbacks(editor->GetCSO());
    EndManipAgents(std::exchange(_selected, {}));
    if (_frame) editor->GetISO()->Hide(std::exchange(_frame, nullptr));
  }
  if (_label) {
    // This comes before the legend and name are written, since those changes to the label would
    // otherwise call CB_LabelModified.
    RemoveSubscriberCallbacks(ZolIModelEvents_var(_label)->GetDispatcher());
    const bool isThere = !_label->IsNull();
    if (isThere) WriteLegendAndName();
    _label->EndEdition();
    // A label that still exists is left selected as a whole; after its deletion the selection is
    // empty.
    SelectOnly(isThere ? _path : nullptr);
  }
  return ZolStateCommand::Cancel(from, notification);
}

// ---- graph

void ZolQelLabelEditCmd::BuildGraph()
{
  typedef ZolQelLabelEditCmd Self;
  if (!_label || !CreateAgents()) return RequestDelayedDestruction();
  ZolFrmEditor* const editor = GetEditor();
  // The selection is emptied before the callback is added, so this change does not come back to
  // the command.
  SelectOnly(nullptr);
  AddCallback(editor->GetCSO(), ZolCSOChangeNotification::ClassName(), &Self::CB_SelectionChanged);

  _label->StartEdition();
  _frame = ZolTake(new ZolQelLabelInEditionProxy(ZolTake(_path->GetPathAbove(_label)), _label));
  editor->GetISO()->Show(_frame);
  AddCallback(ZolIModelEvents_var(_label)->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
              &Self::CB_LabelModified);
  // This must come before the agents are added to the state: it creates those for OK and Cancel.
  // In instance mode both stay null, and the loop below leaves them out.
  if (_mode == Template) OpenTemplateWindow();

  ZolDialogState* const edit = GetInitialState("EditState");
  for (ZolDialogAgent* const agent :
       std::initializer_list<ZolDialogAgent*>{_editAgent, _contextAgent, _selectionAgent, _keyboardAgent,
                                              _pointIndication, _okAgent, _cancelAgent})
    if (agent) edit->AddDialogAgent(agent);

  // clang-format off
  //            from  to                when                                                 then
  AddTransition(edit, edit,             IsOutputSetCondition(_editAgent),                    Action(&Self::Action_EditAnnotation));
  AddTransition(edit, edit,             IsOutputSetCondition(_contextAgent),                 Action(&Self::Action_BuildContextualMenu));
  AddTransition(edit, edit,             IsOutputSetCondition(_selectionAgent),               Action(&Self::Action_SelectAnnotation));
  AddTransition(edit, edit,             IsOutputSetCondition(_keyboardAgent),                Action(&Self::Action_KeyboardEvent));
  // This row and the next watch the same indication. A point outside the label ends the command,
  // while one inside fails the extra condition and clears the selection.
  AddTransition(edit, nullptr,          AndCondition(IsOutputSetCondition(_pointIndication), Condition(&Self::Condition_OutsideLabel)));
  AddTransition(edit, edit,             IsOutputSetCondition(_pointIndication),              Action(&Self::Action_ClearSelection));
  if (_okAgent) {
    AddTransition(edit, nullptr,          IsOutputSetCondition(_okAgent));
    // OK ends the command in the ordinary way, whereas Cancel leads to the cancel state.
    AddTransition(edit, GetCancelState(), IsOutputSetCondition(_cancelAgent));
  }
  // clang-format on

  if (!_initialAnnotation) return;
  // The annotation is handed to the edit agent as if it had been double-clicked, so the first
  // edition takes the same transition as later ones. The exchange empties the member, so this is
  // done once.
  _editAgent->SetValue(MakeAnnotationPath(std::exchange(_initialAnnotation, nullptr)));
  _editAgent->SetValuation();
}

bool ZolQelLabelEditCmd::CreateAgents()
{
  const ZolIQelContextSpecific_var context = _path->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_CHECK_HANDLER(context, return false);
  // The three agents differ in name and trigger only. Each gets the same filter, so none of them
  // accepts an annotation of another label. One of an unexpected type becomes null and makes
  // CreateAgents fail.
  const auto create = [&](const char* name, std::uint64_t behavior) {
    auto* const agent = dynamic_cast<Zol2DBasePathElementAgent*>(context->CreatePathElementAgent(
        name, 0, ZolIDrwAnnotation::ClassName(), behavior | Highlights | NoUndoStep));
    if (agent) agent->SetFilter(Filter(&ZolQelLabelEditCmd::Filter_AnnotationInLabel));
    return agent;
  };
  _selectionAgent = create("SelectionAgent", Picks);
  _contextAgent = create("ContextAgent", OnRightClick);
  _editAgent = create("EditAgent", OnDoubleClick);
  ZOL_CHECK_TRUE(_selectionAgent && _contextAgent && _editAgent, return false);
  _pointIndication = new Zol2DPointIndication(ZolTake(_path->GetSubPath(ZolIQozView::ClassName())));
  _pointIndication->SetBehavior(NoUndoStep);
  _keyboardAgent = new ZolDialogAgent("pKeyboardAgent", NoUndoStep);
  _keyboardAgent->AcceptOnNotify(nullptr, ZolKeybdEvent::ClassName());
  return true;
}

unsigned char ZolQelLabelEditCmd::Filter_AnnotationInLabel(ZolDialogAgent* agent, void*)
{
  const auto* const picking = dynamic_cast<Zol2DBasePathElementAgent*>(agent);
  ZOL_CHECK_PTR(picking && picking->GetValue(), return false);
  // A path to the label itself or to another label contains no annotation of this one and is
  // refused. The actions can therefore count on a path.
  return GetAnnotationPath(picking->GetValue()) != nullptr;
}

unsigned char ZolQelLabelEditCmd::Condition_OutsideLabel(void*)
{
  // The box is measured anew at each click because the label can grow or shrink during the
  // edition. With its corner at (0, 0), a width of 40 and a height of 20, a click at (50, 10) lies
  // outside and one at (10, 10) inside.
  const ZolAnnotationCorners corners(_label);
  const ZolAnnotationBox box{corners.bottomLeft, corners.GetWidth(), corners.GetHeight()};
  return !box.Covers({_pointIndication->GetX(), _pointIndication->GetY()});
}

// ---- legend and name of a template

void ZolQelLabelEditCmd::OpenTemplateWindow()
{
  constexpr int InTheMiddle = 35;
  ZolIDrwTextProperties_var(_label)->SetAnchorPoint(static_cast<ZolDrwAnchorPoint>(InTheMiddle));
  _window = ZolQelLegendModificationPanel::CreateLegendWindow(this, 1);
  ZolQelLegendModificationPanel* const panel = GetPanel();
  ZOL_ENSURE_PTR(panel);
  _window->SetVisibleFlag(1);
  ZolListValZolBaseUnknown_var items;
  items.Append(_label);
  panel->SetLegendTableItems(items);
  // Both agents are created together, after the panel has been checked, so BuildGraph need only
  // test _okAgent before it uses the two.
  _okAgent = new ZolDialogAgent("OKBtnPressAgent", NoUndoStep);
  _okAgent->AcceptOnNotify(panel, panel->GetOkNotification());
  _cancelAgent = new ZolDialogAgent("CancelBtnPressAgent", NoUndoStep);
  _cancelAgent->AcceptOnNotify(panel, panel->GetCancelNotification());
}

ZolQelLegendModificationPanel* ZolQelLabelEditCmd::GetPanel() const
{
  // Without a window, as in instance mode, there is no panel. The methods that read or write
  // legend and name then return at once.
  return _window ? dynamic_cast<ZolQelLegendModificationPanel*>(_window->GetApplicativeWidget()) : nullptr;
}

void ZolQelLabelEditCmd::FollowLegendAndName()
{
  ZolQelLegendModificationPanel* const panel = GetPanel();
  if (!panel) return;
  // Text still being typed has to be taken in first, or the tests for modification below would
  // miss it.
  panel->FinishTyping();
  ZolUnicodeString legend, name;
  ZolIAnnLegendTableItem_var(_label)->GetLegend(legend);
  ZolIAlias_var(_label)->GetAlias(name);
  // What the user has changed in the panel wins over the model, field by field. If he has typed a
  // legend and the label's name then changes in the model, his legend stays and only the name is
  // renewed.
  if (!panel->IsLegendModified() && panel->GetLegend() != legend) panel->SetLegend(legend);
  if (!panel->IsLabelModified() && panel->GetLabel() != name) panel->SetLabel(name);
}

void ZolQelLabelEditCmd::WriteLegendAndName()
{
  ZolQelLegendModificationPanel* const panel = GetPanel();
  if (!panel) return;
  _window->SetVisibleFlag(0);
  panel->FinishTyping();
  if (panel->IsLegendModified()) ZolIAnnLegendTableItem_var(_label)->SetLegend(panel->GetLegend());
  // An empty name is not written, so the label keeps its former one; an empty legend is accepted.
  if (panel->IsLabelModified() && !panel->GetLabel().IsEmpty())
    ZolIAlias_var(_label)->SetAlias(panel->GetLabel());
}

// ---- selection

ZolVar<ZolPathElement> ZolQelLabelEditCmd::GetAnnotationPath(const ZolPathElement* path) const
{
  // Shortens a path that leads deeper, say to a part of a text, to the annotation itself. A null
  // path or one outside the label gives null.
  ZolBaseUnknown* const annotation = path ? FindAnnotation(*path, _label) : nullptr;
  return annotation ? ZolTake(path->GetPathTo(annotation)) : nullptr;
}

ZolVar<ZolPathElement> ZolQelLabelEditCmd::MakeAnnotationPath(const ZolBaseUnknown_var& annotation) const
{
  // The child is added to a copy because _path has to go on ending at the label.
  const auto path = ZolTake(_path->Clone());
  path->AddChildElement(annotation);
  return path;
}

ZolVar<ZolPathElement> ZolQelLabelEditCmd::GetLastSelected() const
{
  const ZolCSO* const selection = GetEditor()->GetCSO();
  // Elements count from 1, so with three selected the last is GetElement(3). If it does not belong
  // to this label, the result is null.
  return GetAnnotationPath(dynamic_cast<ZolPathElement*>(selection->GetElement(selection->GetSize())));
}

void ZolQelLabelEditCmd::SelectOnly(ZolPathElement* path)
{
  // A null path leaves the set empty, which is how the other methods clear the selection.
  ZolSO wanted;
  if (path) wanted.AddElement(path);
  GetEditor()->GetCSO()->AddSO(&wanted);
}

unsigned char ZolQelLabelEditCmd::Action_SelectAnnotation(void*)
{
  const auto path = GetAnnotationPath(_selectionAgent->GetValue());
  ZolCSO* const selection = GetEditor()->GetCSO();
  const bool extends = _selectionAgent->GetModifier() & ZolMouseEvent::Control;
  if (!extends)
    SelectOnly(path);
  else if (!selection->RemoveElement(path))
    selection->AddElement(path);
  return true;
}

unsigned char ZolQelLabelEditCmd::Action_ClearSelection(void*)
{
  SelectOnly(nullptr);
  return true;
}

void ZolQelLabelEditCmd::SelectNext(bool backwards)
{
  const ZolListValZolBaseUnknown_var annotations =
      _mode == Instance ? GetModifiableAnnotations(_label) : GetAnnotations(_label);
  const int count = annotations.Size();
  if (!count) return;
  int place = backwards ? 1 : count;  // as if the one beside the wanted end were selected
  if (const auto selected = GetLastSelected()) place = annotations.Locate(selected->GetLeafElement());
  // The selected annotation may be missing from the list, for instance an unmodifiable one in an
  // instance. There is no neighbour to go to then, and the selection stays.
  if (!place) return;
  const int next = backwards ? place - 1 : place + 1;
  // Wraps around in a list that counts from 1. Of four annotations, a step forwards from the
  // fourth gives next = 5 and (5 + 3) % 4 + 1 = 1; a step backwards from the first gives next = 0
  // and (0 + 3) % 4 + 1 = 4. Adding count keeps the remainder from becoming negative.
  SelectOnly(MakeAnnotationPath(annotations[(next + count - 1) % count + 1]));
}

// ---- edition

unsigned char ZolQelLabelEditCmd::Action_EditAnnotation(void*)
{
  const auto path = GetAnnotationPath(_editAgent->GetValue());
  StartAnnotationEdition(path, nullptr);
  return true;
}

void ZolQelLabelEditCmd::StartAnnotationEdition(const ZolVar<ZolPathElement>& path,
                                                const ZolUnicodeString* initialString)
{
  ZOL_ENSURE_PTR(path);
  SelectOnly(path);
  ZolBaseUnknown* const annotation = path->GetLeafElement();
  // A typed string can only begin the edition of a text. A table opens without one, and typing on
  // it merely leaves it selected, as with all other annotations.
  if (ZolIDrwText_var(annotation)) {
    initialString ? new Zol2DBaseTextCmd(path, *initialString, EditLabelText)
                  : new Zol2DBaseTextCmd(path, EditLabelText);
  } else if (ZolIDrwTable_var(annotation) && !initialString) {
    const ZolIQelContextSpecific_var context = _path->FindElement(ZolIQelContextSpecific::ClassId());
    ZOL_ENSURE_HANDLER(context);
    new ZolQelTableEditCmd(path, context->IsLinkTemplateAllowed(), ZolSharedCommand);
  } else {
    return;
  }
  // Set only when a command has been started. FollowSelection compares with it and exchanges the
  // agent of this annotation for one that suits the running edition; Activate clears it
  // afterwards.
  _edited = annotation;
  FollowSelection();
}

unsigned char ZolQelLabelEditCmd::Action_KeyboardEvent(void*)
{
  const ZolVar<ZolNotification> event = _keyboardAgent->GetNotification();
  const auto* const key = ZolSysDynamicCast<ZolKeybdEvent>(event);
  ZOL_CHECK_PTR(key, return true);
  if (key->GetState() != 1) return true;
  const auto selected = GetLastSelected();
  constexpr unsigned int Backwards = 2;
  // Moving on works without a selection, while the other cases need one. A modifier state other
  // than exactly Backwards goes forwards.
  if (key->GetKeyCode() == ZolKeybdEvent::NextElement)
    SelectNext(key->GetModifierState() == Backwards);
  else if (selected && (key->GetKeyCode() == ZolKeybdEvent::F2 || key->GetKeyCode() == ZolKeybdEvent::Edit))
    StartAnnotationEdition(selected, nullptr);
  else if (const ZolUnicodeString typed = ZolGetTypedCharacter(*key); selected && !typed.IsEmpty())
    StartAnnotationEdition(selected, &typed);
  return true;
}

// ---- handles and marks

ZolNotifPropagationMode ZolQelLabelEditCmd::AnalyseNotification(ZolCommand* from,
                                                                ZolNotification* notification)
{
  // A mouse event that is not under way in the event distribution is taken to come from a handle.
  // It is passed on to the element and kept here, so the base class does not get it.
  const bool isOfHandle =
      ZolViewer::GetMouseEvent(notification) && !ZolEventDistribution::IsUnderWay(notification);
  if (!isOfHandle) return ZolStateCommand::AnalyseNotification(from, notification);
  ZolViewerMouse::PassOnToElement(notification);
  return ZolNotifKept;
}

void ZolQelLabelEditCmd::HideWork()
{
  // Emptying _selected and the list of modifiable annotations lets ShowWork find everything new
  // and build it again. The frame is only hidden, not given up, because ShowWork displays the same
  // object.
  EndManipAgents(std::exchange(_selected, {}));
  _manipAgents.RemoveAll();
  HideModifiableAnnotations();
  if (_frame) GetEditor()->GetISO()->Hide(_frame);
}

void ZolQelLabelEditCmd::ShowWork()
{
  if (_frame) GetEditor()->GetISO()->Show(_frame);
  FollowSelection();
  ShowModifiableAnnotations();
}

void ZolQelLabelEditCmd::CB_SelectionChanged(const char*, void*, ZolNotification*, void*, int)
{
  FollowSelection();
}

void ZolQelLabelEditCmd::FollowSelection()
{
  // No agents are made while the work is hidden; ShowWork calls this again and catches up with the
  // selection.
  if (IsHidden()) return;
  // Compares the old list with the CSO so that agents still needed survive. If A and B were
  // selected and now B and C are, B is moved over with its agent, C gets a new one, and A is left
  // in former and ended.
  std::vector<Selected> former = std::exchange(_selected, {});
  for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) {
    const ZolIDrwAnnotationComponent_var annotation = path->GetLeafElement();
    if (!annotation || !GetAnnotationPath(path)) continue;
    const bool isEdited = annotation == _edited;
    const auto known = std::find_if(former.begin(), former.end(), [&](const Selected& selected) {
      // The edited state belongs to the comparison because MakeManipAgent chooses by it. An
      // annotation whose edition begins or ends therefore counts as a new one.
      return selected.annotation == annotation && selected.isEdited == isEdited;
    });
    if (known == former.end()) {
      _selected.push_back({annotation, isEdited, MakeManipAgent(annotation, isEdited)});
    } else {
      _selected.push_back(*known);
      former.erase(known);
    }
  }
  EndManipAgents(former);
  _manipAgents.RemoveAll();
  for (const Selected& selected : _selected)
    if (selected.agent) _manipAgents.Append(selected.agent);
}

ZolManipulatorAgent* ZolQelLabelEditCmd::MakeManipAgent(const ZolBaseUnknown_var& annotation, bool isEdited)
{
  if (isEdited && ZolIDrwTable_var(annotation)) return nullptr;  // its command has handles of its own
  ZolManipulatorAgent* agent = nullptr;
  // A dimension does not move as other annotations do.
  if (_mode == Instance || ZolIDrwDimDimension_var(annotation)) {
    agent = new ZolQelAnnotLabelManipAgent(_path, annotation);
  } else {
    typedef ZolExtAnnotManipAgent Agent;
    auto* const whole = new ZolDrwAnnotManipAgent(
        _path, annotation, isEdited ? Agent::InCommand : Agent::OfSelection, Agent::LocalUndo);
    whole->Build();
    agent = whole;
  }
  agent->SetFather(this);
  // The agent keeps a pointer to a member of this command, which EndManipAgents has to take back.
  agent->SetAgentList(&_manipAgents);
  return agent;
}

void ZolQelLabelEditCmd::EndManipAgents(const std::vector<Selected>& unselected)
{
  // The callers have already taken these entries out of _selected, so no ended agent can be found
  // there again.
  for (const Selected& selected : unselected) {
    if (!selected.agent) continue;
    selected.agent->SetAgentList(nullptr);  // it lives until the turn ends
    selected.agent->BeforeDeletion();
    selected.agent->RequestDelayedDestruction();
  }
}

void ZolQelLabelEditCmd::CB_LabelModified(const char*, void*, ZolNotification*, void*, int)
{
  // A deleted label also reports a change, but there is nothing left to read from it.
  if (_label->IsNull()) return;
  FollowLegendAndName();
  ShowModifiableAnnotations();
  // The marks are redrawn even if the list of annotations is the same, as they may have moved or
  // changed in size. ShowModifiableAnnotations comes before, so that the loop meets the present
  // marks.
  for (const auto& mark : _marks) ZolDfsVisuEventsToolbox::DispatchModify(mark);
  ZolDfsVisuEventsToolbox::DispatchModify(_frame);
}

void ZolQelLabelEditCmd::ShowModifiableAnnotations()
{
  if (IsHidden()) return;
  const ZolListValZolBaseUnknown_var modifiable = GetModifiableAnnotations(_label);
  // This is called after each change of the label, so an unchanged list leaves the marks alone.
  // After any difference they are all made anew.
  if (modifiable == _modifiable) return;
  HideModifiableAnnotations();
  // Must follow HideModifiableAnnotations, which empties this list.
  _modifiable = modifiable;
  for (const ZolBaseUnknown_var& annotation : modifiable) {
    _marks.push_back(ZolTake(new ZolQelModifiableInLabelAnnotProxy(_path, annotation)));
    GetEditor()->GetISO()->Show(_marks.back());
  }
}

void ZolQelLabelEditCmd::HideModifiableAnnotations()
{
  // The list is emptied along with the marks; otherwise the next call to show them would find it
  // unchanged and display nothing.
  _modifiable.RemoveAll();
  for (const auto& mark : std::exchange(_marks, {})) GetEditor()->GetISO()->Hide(mark);
}

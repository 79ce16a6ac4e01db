/*
 * Edits a callout by its handles, its bar and its letters. The constructor takes the callout from
 * the leaf of the path, and CreateManipAgent later chooses profile or line handles for it.
 * BuildGraph adds one agent for pressing the letters and one for the right click, and both
 * transitions lead back to the edition state, so editing goes on after each. The path, the element
 * and the agent of a running text move are shared by these parts. Whatever starts, ends or
 * overrides a text move goes through EndTextMove, which keeps the HSO in step.
 */
#include "ZolQelCalloutEditCmd.h"

#include "ZolAfrUndoServices.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolECalloutTextEditMove2D.h"
#include "ZolFrmEditor.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolIAnnCallout.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIAnnCalloutTextEditor.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQel2DLineAgentObservable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIView.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQel2DLineManipAgent.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelCalloutManipAgent.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelCalloutEditCmd, Implementation, ZolQelProfileEditCmd, "ZolNull");

// The first four name the bar items and are also what Execute and GetSubCmd compare with, so the
// two sides can't drift apart.
static constexpr char ReplaceProfile[] = "ReplaceProfile", ReverseNormal[] = "ReverseNormal",
                      TranslateItem[] = "Translate", FreeManipItem[] = "FreeManip",
                      PreferenceKey[] = "CalloutManipMode";

/** Whether ends and odd segments go where the user drags them. */
static void SetFreeManip(ZolQelCalloutManipAgent& agent, bool isFree)
{
  constexpr unsigned int Free = ZolQelCalloutManipAgent::FreeEnds | ZolQelCalloutManipAgent::PlainOddSegments;
  // Both bits are cleared first and the rest of the style is kept. If the two flags were 1 and 4,
  // Free would be 5, and a style of 6 would become 2 for translation or 7 for free manipulation.
  const unsigned int style = agent.GetCalloutManipStyle() & ~Free;
  agent.SetCalloutManipStyle(isFree ? style | Free : style);
}

// ---- construction

ZolQelCalloutEditCmd::ZolQelCalloutEditCmd(ZolPathElement* path) : ZolQelProfileEditCmd(ClassName())
{
  Need(_resultingView);
  ZOL_ENSURE_PTR(path);
  // The command needs the path until its end, in Activate, Cancel and the anchor of the balloon,
  // so it keeps a clone instead of relying on the caller's object.
  _path = ZolTake(path->Clone());
  ZOL_ENSURE_PTR(_path);
  const ZolIQelCalloutManipulatable_var callout = path->GetLeafElement();
  ZOL_ENSURE_HANDLER(callout);
  // Callouts without an editable profile are refused here, before any agent or bar is built.
  ZOL_ENSURE_TRUE(callout->HasEditableProfile());
  _element = callout;
  callout->GetResultingView(_resultingView);

  // Decides where the manipulation mode is read and saved. A layout switches to its own
  // repository, drafting keeps the value that _repository already has, and other locations are
  // reported as unsupported.
  const ZolQelSettingsLocation location = ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor());
  if (location == ZolQelSettingsLayout)
    _repository = "ZolWkvSession";
  else if (location != ZolQelSettingsDrafting)
    ZolCheckFailed("BOOL IS FALSE", "Not yet supported");
}

ZolQelCalloutEditCmd::~ZolQelCalloutEditCmd() = default;

// Takes the callout out of the highlighted set while it is edited. Cancel puts it back, so the two
// must stay a pair.
ZolStatusChangeRC ZolQelCalloutEditCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(_path, return ZolStatusChangeFailed);
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _path, _element, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Remove);
  return ZolQelProfileEditCmd::Activate(from, notification);
}

// ---- the graph

void ZolQelCalloutEditCmd::BuildGraph()
{
  typedef ZolQelCalloutEditCmd Self;
  constexpr unsigned int DraftingBehavior = 6;
  ZolDialogState* const edition = GetInitialState("EditionState");
  ZOL_ENSURE_PTR(edition && _path);
  // The agents are made by the view in the path, so a path without a view can't be edited.
  const ZolIQelContextSpecific_var context = _path->FindElement(ZolIView::ClassId());
  ZOL_ENSURE_HANDLER(context);

  _textAgent = context->CreatePathElementAgent("CalloutTextAgent", DraftingBehavior,
                                               ZolIAnnCalloutTextEditor::ClassName(), Picks | EveryMember);
  ZOL_ENSURE_PTR(_textAgent);
  // Both agents share one filter, which tells them apart by pointer. It therefore relies on
  // _textAgent and _menuAgent being set before a pick is filtered.
  _textAgent->SetFilter(Filter(&Self::Filter_CalloutText));
  _menuAgent = context->CreatePathElementAgent("CalloutMnuAgent", DraftingBehavior,
                                               ZolIAnnCalloutTextEditor::ClassName(), OnRightClick);
  ZOL_ENSURE_PTR(_menuAgent);
  _menuAgent->SetFilter(Filter(&Self::Filter_CalloutText));
  // The menu also opens on the callout itself, while the text agent is created for the letters
  // alone.
  _menuAgent->AddElementType(ZolIAnnCallout::ClassName());
  constexpr unsigned int MenuCursor = 30;
  _menuAgent->SetPreselectionCursor(MenuCursor);

  edition->AddDialogAgent(_textAgent);
  edition->AddDialogAgent(_menuAgent);
  AddTransition(edition, edition, IsOutputSetCondition(_textAgent), Action(&Self::Action_CalloutTextManip));
  AddTransition(edition, edition, IsOutputSetCondition(_menuAgent), Action(&Self::Action_CalloutMenu));
  FinishBuildGraph(edition);
}

// Accepts a pick that belongs to the edited callout, and for the text agent also requires that its
// letters are free. Anything that can't be read counts as a refusal.
bool ZolQelCalloutEditCmd::Filter_CalloutText(ZolDialogAgent* agent, void*)
{
  const ZolIAnnCallout_var edited = _element;
  ZOL_CHECK_HANDLER(edited, return false);
  // The cast below is unchecked, so an agent other than these two must be turned away first.
  ZOL_CHECK_TRUE(agent == _textAgent.Get() || agent == _menuAgent.Get(), return false);
  ZolPathElement* const path = static_cast<ZolPathElementAgent*>(agent)->GetValue();
  ZOL_CHECK_PTR(path, return false);
  const ZolIAnnCalloutProperties_var picked = path->FindElement(ZolIAnnCallout::ClassId());
  ZOL_CHECK_HANDLER(picked, return false);
  // A drawing can hold several callouts, and the letters of another one must not react while this
  // one is edited.
  if (!picked->IsEqual(edited)) return false;
  // The menu is offered for letters that are not free as well, since it is the place where they
  // are set free.
  if (agent == _menuAgent.Get()) return true;
  unsigned char isFree = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(picked->GetTextFree(isFree)), return false);
  return isFree != 0;
}

// ---- the letters

unsigned char ZolQelCalloutEditCmd::Action_CalloutTextManip(void*)
{
  // Must come before _movedText is overwritten, or the earlier path could no longer be found to
  // take it out of the HSO.
  EndTextMove();  // of the letter that was pressed before
  ZolPathElement* const picked = _textAgent->GetValue();
  ZOL_CHECK_PTR(picked, return false);
  // The clone is stored before the agent is created, because CreateTextManipAgent puts this very
  // pointer into the HSO. If it fails after that, the next EndTextMove still removes the path.
  _movedText = ZolTake(picked->Clone());
  _textMoveAgent = ZolECalloutTextEditMove2D::CreateTextManipAgent(_movedText);
  ZOL_CHECK_PTR(_textMoveAgent, return false);
  _textMoveAgent->SetFather(this);
  // The end of the drag arrives as a ZolQel2DBoxManipNotif and leads to Action_EndCalloutTextMove,
  // which closes the step.
  AddAnalyseNotificationCB(_textMoveAgent, ZolQel2DBoxManipNotif::ClassName(),
                           &ZolQelCalloutEditCmd::Action_EndCalloutTextMove);
  return true;
}

void ZolQelCalloutEditCmd::Action_EndCalloutTextMove(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_textMoveAgent);
  // Drops the agent and the HSO entry first, then records the finished move as a local undo step
  // of its own.
  EndTextMove();
  ZolQelCreateLocalUndo::Create("ZolQelCalloutManipAgent", "Move.UndoTitle");
}

// Can be called at any time: with no move under way both members are null and nothing happens.
void ZolQelCalloutEditCmd::EndTextMove()
{
  _textMoveAgent = nullptr;
  // Empties the member while the local variable keeps the path alive for the removal below, so a
  // second call finds nothing left to remove.
  const ZolVar<ZolPathElement> text = std::exchange(_movedText, nullptr);
  if (text && GetEditor()) GetEditor()->GetHSO()->RemoveElement(text);
}

// ---- the menu of a right click

unsigned char ZolQelCalloutEditCmd::Action_CalloutMenu(void*)
{
  ZolDlgContextualMenu* const menu = _menuAgent->GetContextualMenu();
  ZOL_CHECK_PTR(menu, return false);
  // Without this, entries already in the menu would stay beside the one added below.
  ZolQesToolbox::EmptyContextualMenu(menu);
  const ZolIAnnCalloutProperties_var callout = _element;
  ZOL_CHECK_HANDLER(callout, return false);
  unsigned char isFree = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetTextFree(isFree)), return false);
  const ZolUnicodeString title = ZolMsgCatalog::BuildMessage(
      "ZolQeoCheckItemHeader", "ZolQeoCheckItemHeader.ZolDrwCalloutTextFreeCheckHdr.Title");
  // The tick shows the present state, and choosing the item reverses it in Action_CalloutTextFree.
  ZolAddCheckItem(menu, "CalloutTextFree", title, isFree != 0, this,
                  &ZolQelCalloutEditCmd::Action_CalloutTextFree);
  return true;
}

void ZolQelCalloutEditCmd::Action_CalloutTextFree(ZolCommand*, ZolNotification*, void*)
{
  const ZolIAnnCalloutProperties_var callout = _element;
  ZOL_ENSURE_HANDLER(callout);
  // The state is read again when the item is chosen, so the switch does not depend on what the
  // menu showed.
  unsigned char isFree = 0;
  ZOL_ENSURE_TRUE(SUCCEEDED(callout->GetTextFree(isFree)));
  // A text agent left from an earlier press is dropped before the letters change their mode, as
  // letters that are no longer free would not pass the filter for dragging.
  EndTextMove();
  ZOL_ENSURE_TRUE(SUCCEEDED(callout->SetTextFree(!isFree)));
  ZolDfsVisuEventsToolbox::DispatchModify(callout);
  // isFree still holds the value from before the switch. If it was 1, the letters have just been
  // set to automatic, hence UndoTitleForAuto.
  ZolQelCreateLocalUndo::Create("ZolQelCalloutTextFreeCmd", isFree ? "UndoTitleForAuto" : "UndoTitleForFree");
}

// ---- the bar

HRESULT ZolQelCalloutEditCmd::GetBarViewItems(ZolIQelBarViewExecuteComponent_var& component,
                                              ZolListValZolBaseUnknown_var& items)
{
  // Emptied before the checks, so the caller gets no old items when one of them fails.
  items.RemoveAll();
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  const ZolIQelCalloutManipulatable_var callout = _element;
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  const auto make = [&](const char* name, const char* icon) {
    return ZolTake(new ZolQelBarViewItem(name, component, GetResourceFilename(0), icon, icon, icon, 1));
  };
  // The two abilities are independent: a callout may offer the profile items, the modes, both or
  // neither. S_FALSE tells the caller that the bar has nothing to show.
  const bool canReplace = callout->IsProfileReplaceable(),
             canMoveFreely = callout->IsFreeManipulationAllowed();
  if (canReplace) {
    items.Append(make(ReplaceProfile, "I_Xqb_ReplaceCalloutSection.png"));
    items.Append(make(ReverseNormal, "I_Xqb_ReverseProfile.png"));
  }
  if (canMoveFreely) {
    ZolListValZolBaseUnknown_var modes;
    modes.Append(make(TranslateItem, "I_Xqb_ManipulationTranslation.png"));
    modes.Append(make(FreeManipItem, "I_Xqb_ManipulationFree.png"));
    // The number is the place of the current mode in the group, so it depends on the order of the
    // two Append calls above: 1 for Translate, 2 for FreeManip.
    items.Append(ZolTake(new ZolQelBarViewGroup(modes, GetManipPreference() == Translate ? 1 : 2)));
  }
  return canReplace || canMoveFreely ? S_OK : S_FALSE;
}

// Anchors the balloon at the middle of the first profile segment, or at a default point if that
// can't be worked out.
ZolMathPoint2D ZolQelCalloutEditCmd::GetBalloonAnchorPoint()
{
  const ZolIQelCalloutManipulatable_var callout = _element;
  ZOL_CHECK_HANDLER(_path && callout, return {});
  ZolListValZolMathPoint2D points;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetProfilePoints(points)) && points.Size() >= 2, return {});
  // These lists count from 1, so two points are enough for this. Points (0, 0) and (10, 4) give
  // (5, 2), which is then converted from the leaf of the path to its top.
  ZolMathPoint2D middle = (points[1] + points[2]) / 2;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQozCoordConverter(_path).LeafToTop(middle)), return {});
  return middle;
}

void ZolQelCalloutEditCmd::Execute(const ZolString& itemName)
{
  // These two run as subcommands, which GetSubCmd creates from the same names. The rest of the
  // method deals with the two modes.
  if (itemName == ReplaceProfile || itemName == ReverseNormal) return ExecuteSubCmd(itemName);
  const bool isFree = itemName == FreeManipItem;
  ZOL_ENSURE_TRUE(isFree || itemName == TranslateItem);
  // Saved before the agent is looked up, so the choice is kept for the next CreateProfileAgent
  // even if there is no agent to change now.
  SetManipPreference(isFree ? FreeManip : Translate);
  // The manipulator may also be the line agent from CreateLineAgent, which has no callout style to
  // set.
  auto* const agent = ZolSysDynamicCast<ZolQelCalloutManipAgent>(_manipAgent);
  ZOL_ENSURE_PTR(agent);
  SetFreeManip(*agent, isFree);
}

ZolStateCommand* ZolQelCalloutEditCmd::GetSubCmd(const ZolString& itemName)
{
  if (itemName == ReplaceProfile) return CreateReplaceProfileCmd();
  if (itemName == ReverseNormal) return CreateReverseNormalCmd();
  ZolCheckFailed("BOOL IS FALSE", "");
  return nullptr;
}

void ZolQelCalloutEditCmd::AfterEndSubCmd()
{
  // Selected as before, but shown by its handles.
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _path, _element, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _path, _element, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Remove);
}

int ZolQelCalloutEditCmd::GetManipPreference() const
{
  // CreateProfileAgent and the bar treat a stored value other than Translate as free manipulation.
  return ZolReadSetting<int>(_repository, PreferenceKey, Translate);
}

void ZolQelCalloutEditCmd::SetManipPreference(int preference)
{
  ZolSaveSetting(_repository, PreferenceKey, preference);
}

// ---- the handles

ZolManipulatorAgent* ZolQelCalloutEditCmd::CreateManipAgent()
{
  const ZolIQelCalloutManipulatable_var callout = _element;
  ZOL_CHECK_HANDLER(callout, return nullptr);
  // Asked anew each time handles are made, so the kind of handles follows the present state of the
  // callout.
  return callout->HasEditableProfile() ? CreateProfileAgent() : CreateLineAgent();
}

ZolManipulatorAgent* ZolQelCalloutEditCmd::CreateProfileAgent()
{
  ZolQelCalloutManipAgent* const agent = CreateCalloutManipAgent();
  ZOL_CHECK_PTR(agent, return nullptr);
  // The agent already exists at this point and the caller will get nullptr, so it has to be
  // disposed of here.
  const auto giveUp = [agent] {
    agent->RequestDelayedDestruction();
    return nullptr;
  };
  ZOL_CHECK_TRUE(SUCCEEDED(agent->Build()), return giveUp());
  const ZolIQelCalloutManipulatable_var callout = _element;
  // The preference is shared by callouts, so a stored free mode still gives way to translation
  // where this callout does not allow it.
  SetFreeManip(*agent, GetManipPreference() != Translate && callout->IsFreeManipulationAllowed());
  // The listener is there for the bar. Without one the agent is complete as it is.
  if (!_barView) return agent;
  const ZolIQelHandleObservable_var handles = agent->GetHandleObservable();
  ZOL_CHECK_HANDLER(handles, return giveUp());
  handles->AddListener(this);
  return agent;
}

ZolManipulatorAgent* ZolQelCalloutEditCmd::CreateLineAgent()
{
  constexpr int PlainLine = 3;
  constexpr unsigned int Ends = ZolQel2DLineManipAgent::MovesFirst | ZolQel2DLineManipAgent::CursorAlongLine,
                         OfPlainLine = Ends,
                         OfOthers =
                             Ends | ZolQel2DLineManipAgent::MovesSecond | ZolQel2DLineManipAgent::Symmetric;
  if (!ZolIAnnCallout_var(_element)) return nullptr;
  const ZolI2DLineManipulatable_var line = _element;
  ZOL_CHECK_HANDLER(line, return nullptr);
  const ZolIDrwEltInView_var inView = line;
  ZOL_CHECK_HANDLER(inView, return nullptr);
  // The line agent has to come from the view that holds the callout, and its coordinates are
  // converted with that same view.
  ZolIView_var view;
  inView->GetView(view);
  const ZolIQelContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return nullptr);
  const ZolIAnnCalloutProperties_var properties = _element;
  ZOL_CHECK_HANDLER(properties, return nullptr);
  int kind = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(properties->GetKind(kind)), return nullptr);

  ZolIQel2DLineAgentObservable_var observable;
  auto* const agent = dynamic_cast<ZolQel2DLineManipAgent*>(
      context->CreateLineManipAgent(line, observable, kind == PlainLine ? OfPlainLine : OfOthers));
  ZOL_CHECK_PTR(agent, return nullptr);
  agent->CoordConverterToUse(view);
  agent->Build();
  return agent;
}

// ---- the end

/** Each drag that has ended is a step: only one that is still under way has left open changes. */
void ZolQelCalloutEditCmd::TakeBackDrag()
{
  const int place = ZolAfrGetCurrentTransaction();
  // A current transaction below the start place is left alone. With a start of 5, a current one of
  // 4 changes nothing, while 5 or 7 is taken back.
  if (place >= GetStartPlace()) ZolAfrTakeBack(place);
}

ZolStatusChangeRC ZolQelCalloutEditCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(_path, return ZolStatusChangeFailed);
  // The text agent goes before changes are taken back, so it is no longer there when the letters
  // return to their old position.
  EndTextMove();
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  // Other reasons for a cancel, such as a different command taking over, keep the changes.
  if (cancel && cancel->GetType() == ZolStateCancelNotification::CancelledByUser) TakeBackDrag();
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), _path, _element, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Add);
  return ZolQelProfileEditCmd::Cancel(from, notification);
}

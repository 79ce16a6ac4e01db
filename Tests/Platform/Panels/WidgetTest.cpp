/*
 * Builds small panels in a window and works them through a driver that plays the user: clicks,
 * keys, pastes and drags. What the widgets send is collected by a listening command, which is also
 * the parent of the window, and is then compared with the expected order. The fixture makes
 * listener, window and grid in that order and has them destroyed through the engine's pending
 * work. The tests cover handlers that change their own panel, reachability, focus, editing, grid
 * layout, tab pages and drag and drop.
 */
#include "ZolEngine.h"
#include "ZolTest.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlEditor.h"
#include "ZolVidCtlPopup.h"
#include "ZolVidCtlTab.h"
#include "ZolVidDnDData.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolVidLayGrid.h"
#include "ZolVidLayLayer.h"

namespace {

/** Hears events and notifications, and does with them what the test wants. */
class Listener : public ZolCommand {
public:
  Listener() : ZolCommand(nullptr, "Listener") {}

  std::function<void()> _onEvent;
  int _events = 0;
  // Sender and notification in order of arrival; events are only counted, in the field above.
  std::vector<std::pair<ZolCommand*, ZolNotification*>> _heard;

  void OnEvent(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    ++_events;
    // The callback may be empty, and calling an empty std::function would throw.
    if (_onEvent) _onEvent();
  }
  void OnNotification(ZolCommand* sender, ZolNotification* notification, void*)
  {
    _heard.emplace_back(sender, notification);
  }
};

}  // namespace

class WidgetTest : public ZolTest {
protected:
  ~WidgetTest() override
  {
    // Both are only marked here; RunPending carries the destruction out, so nothing of this test
    // is left for the next one.
    _window->RequestDelayedDestruction();
    _listener->RequestDelayedDestruction();
    ZolEngine::RunPending();
  }
  ZolVidCtlButton* AddButton(const char* name)
  {
    auto* const button = new ZolVidCtlButton(_grid, name);
    _grid->AddContent(button);
    return button;
  }
  static ZolVidFraWindow* Show(ZolVidFraWindow* window)
  {
    window->SetVisibleFlag(1);
    return window;
  }

  // These three depend on their order of declaration: the window takes the listener as parent, and
  // the grid is made inside the window.
  Listener* const _listener = new Listener;
  ZolVidFraWindow* const _window = Show(new ZolVidFraDialog(_listener, "Window"));
  ZolVidLayGrid* const _grid = [this] {
    auto* const grid = new ZolVidLayGrid(_window, "Grid");
    _window->SetApplicativeWidget(grid);
    return grid;
  }();
};

TEST_F(WidgetTest, AHandlerMayRemoveItselfAndEndItsPanel)
{
  ZolVidCtlButton* const button = AddButton("Button");
  // Kept in a variable because RemoveHandler has to be given the same handler that was added.
  const auto handler = ZolNUVMethodHandler(_listener, &Listener::OnEvent);
  button->AddHandler(ZolVidCtlButton::Click(), handler);
  // The removal happens while this very handler is being called. The second click still reaches
  // the button, hence true, but the count stays at 1.
  _listener->_onEvent = [&] { button->RemoveHandler(ZolVidCtlButton::Click(), handler); };
  EXPECT_TRUE(ZolVidDriver::Click(button));
  EXPECT_TRUE(ZolVidDriver::Click(button));
  EXPECT_EQ(1, _listener->_events);

  // The first handler takes the button out of its panel and ends the window; the others still hear of the click.
  const ZolBaseUnknown_WR alive = button;
  ZolVidFraWindow* const second = Show(new ZolVidFraWindow(_listener, "Second"));
  auto* const panel = new ZolVidLayGrid(second, "Panel");
  second->SetApplicativeWidget(panel);
  panel->AddContent(button);
  // Runs once for each of the two handlers added below, so the second run removes a button that
  // has already left the panel and asks again for the end of a window already marked. Both must be
  // harmless.
  _listener->_onEvent = [&] {
    panel->RemoveWidget(button);
    second->RequestDelayedDestruction();
    EXPECT_TRUE(alive.Get());
  };
  button->AddHandler(ZolVidCtlButton::Click(), handler);
  button->AddHandler(ZolVidCtlButton::Click(), ZolNUVMethodHandler(_listener, &Listener::OnEvent));
  EXPECT_TRUE(ZolVidDriver::Click(button));
  // One event from the first part and two from this click.
  EXPECT_EQ(3, _listener->_events);
  // The test does not run the pending work itself here: button and window must be gone by the time
  // Click returns.
  EXPECT_FALSE(alive.Get());
  EXPECT_FALSE(ZolVidDriver::FindWindow("Second"));
}

TEST_F(WidgetTest, ANotificationGoesUpWithItsFirstSenderAndOnlyWhenAskedFor)
{
  ZolVidCtlButton* const button = AddButton("Button");
  // Nobody has subscribed yet, so this click must leave the list empty.
  ZolVidDriver::Click(button);
  EXPECT_TRUE(_listener->_heard.empty());

  ZolNotification* const click = button->GetClickNotification();
  _listener->AddAnalyseNotificationCB(button, click, &Listener::OnNotification);
  ZolVidDriver::Press(button);
  EXPECT_TRUE(_listener->_heard.empty());
  ZolVidDriver::Release(button);
  // The listener is two levels above the button, beyond grid and window, yet the sender it sees is
  // the button and not the window that lies between.
  EXPECT_EQ((std::vector<std::pair<ZolCommand*, ZolNotification*>>{{button, click}}), _listener->_heard);
}

TEST_F(WidgetTest, TheUserCannotReachWhatIsHiddenDisabledOrBehindAModalWindow)
{
  ZolVidCtlButton* const button = AddButton("Button");
  // Click returns whether the button could be reached, so each step below changes one obstacle and
  // asks again.
  const auto isReachable = [button] { return ZolVidDriver::Click(button); };
  EXPECT_TRUE(isReachable());
  button->SetEnableFlag(0);
  EXPECT_FALSE(isReachable());
  button->SetEnableFlag(1);
  // The grid is hidden, not the button: what hides a parent hides its children from the user too.
  _grid->SetVisibleFlag(0);
  EXPECT_FALSE(isReachable());
  _grid->SetVisibleFlag(1);

  auto* const question = new ZolVidFraDialog(nullptr, "Question");
  question->SetModalFlag(1);
  // With this flag the answer Yes ends the dialog, which is why the button is reachable again and
  // the window is no longer found, without a request from the test.
  question->SetAutoCloseFlag(1);
  question->SetStandardButtons(ZolVidFraDialog::Yes);
  question->SetVisibleFlag(1);
  EXPECT_FALSE(isReachable());
  EXPECT_FALSE(ZolVidDriver::PressStandardButton(question, ZolVidFraDialog::No));  // it has none
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(question, ZolVidFraDialog::Yes));
  EXPECT_TRUE(isReachable());
  EXPECT_FALSE(ZolVidDriver::FindWindow("Question"));
}

TEST_F(WidgetTest, APressOutsideAModalPopupOnlyReachesItsBackground)
{
  ZolVidCtlButton* const outside = AddButton("Outside");
  auto* const popup = new ZolVidCtlPopup(_grid, "Popup");
  popup->SetModalFlag(1);
  auto* const inside = new ZolVidCtlButton(popup, "Inside");
  // The popup gets its content through this call, while the popup itself is added to the grid like
  // any other widget.
  popup->SetPresenterContent(inside);
  _grid->AddContent(popup);
  ZolNotification* const press = popup->GetModalBackgroundPressNotification();
  _listener->AddAnalyseNotificationCB(popup, press, &Listener::OnNotification);

  EXPECT_TRUE(ZolVidDriver::Click(inside));
  EXPECT_TRUE(_listener->_heard.empty());
  // The press is lost to the button but not to the popup: the click reports false and one
  // notification of the background arrives.
  EXPECT_FALSE(ZolVidDriver::Click(outside));
  EXPECT_EQ(1u, _listener->_heard.size());
  // A hidden popup no longer blocks what lies outside it, though it is still modal and still in
  // the grid.
  popup->SetVisibleFlag(0);
  EXPECT_TRUE(ZolVidDriver::Click(outside));
}

TEST_F(WidgetTest, TheEditorOfBuiltPanelsNotifiesEachChangeAndItsEnd)
{
  auto* const editor = new ZolVidCtlEditor(_grid, "Editor", 0);
  _grid->AddContent(editor);
  ZolNotification* const entry = editor->GetKeybdEntryNotification();
  ZolNotification* const modify = editor->GetEditModifyNotification();
  ZolNotification* const confirm = editor->GetEditConfirmNotification();
  for (ZolNotification* const one : {entry, modify, confirm})
    _listener->AddAnalyseNotificationCB(editor, one, &Listener::OnNotification);
  // Hands out what was heard and leaves the list empty, so each expectation sees just what came
  // since the previous one. The list returned by std::exchange lives until the loop ends.
  const auto takeHeard = [this] {
    std::vector<ZolNotification*> heard;
    for (const auto& [sender, notification] : std::exchange(_listener->_heard, {}))
      heard.push_back(notification);
    return heard;
  };
  typedef std::vector<ZolNotification*> Heard;

  ZolVidDriver::Type(editor, "12");
  EXPECT_EQ(12, editor->GetIntegerValue());
  // One notification per typed character, and none for the finished value, although the integer
  // can already be read as 12.
  EXPECT_EQ((Heard{entry, entry}), takeHeard());
  EXPECT_TRUE(ZolVidDriver::Key(editor, ZolVidKeyEnter));
  // Enter first tells that the value has changed, then that it is confirmed. A second Enter
  // without a change in between only confirms.
  EXPECT_EQ((Heard{modify, confirm}), takeHeard());
  ZolVidDriver::Key(editor, ZolVidKeyEnter);
  EXPECT_EQ((Heard{confirm}), takeHeard());
  ZolVidDriver::Paste(editor, "x");
  // Leaving the editor by a click elsewhere ends the edit as well, with the change but without a
  // confirmation. The paste counts as a single entry.
  ZolVidDriver::Click(AddButton("Elsewhere"));
  EXPECT_EQ((Heard{entry, modify}), takeHeard());
  // Pasted text that is no number makes the integer read as 0.
  EXPECT_EQ(0, editor->GetIntegerValue());

  // A value set by the program notifies nobody, and comes back with all its digits.
  editor->SetValue(0.1234567891);
  EXPECT_EQ(0.1234567891, editor->GetValue());
  EXPECT_TRUE(takeHeard().empty());
}

TEST_F(WidgetTest, TheFocusStaysWhereAPressHasPutItAndKeysSkipWhatIsHidden)
{
  auto* const editor = new ZolVidCtlEditor(_grid, "Editor", 0);
  _grid->AddContent(editor);
  ZolVidCtlButton* const symbol = AddButton("Symbol");
  symbol->AddHandler(ZolVidCtlButton::Press(), ZolNUVMethodHandler(_listener, &Listener::OnEvent));
  // The focus is moved while the press is still being handled. The rest of the click must not take
  // it back to the button.
  _listener->_onEvent = [&] { editor->SetFocus(); };
  EXPECT_TRUE(ZolVidDriver::Click(symbol));
  EXPECT_TRUE(editor->HasFocus());

  // The cast holds because the fixture creates its window as a ZolVidFraDialog.
  auto* const dialog = static_cast<ZolVidFraDialog*>(_window);
  dialog->SetStandardButtons(ZolVidFraDialog::OK);
  dialog->SetDefaultButton(ZolVidFraDialog::OK);
  // The widget that had the focus is now hidden, so Enter must pass it by and still find the
  // default button of the dialog.
  editor->SetVisibleFlag(0);
  EXPECT_TRUE(ZolVidDriver::Key(_window, ZolVidKeyEnter));
}

TEST_F(WidgetTest, AGridMeasuresItsCellsAndIteratesOverAColumnWhileItChanges)
{
  const auto add = [this](int column, int row, int columnSpan, float width, float height) {
    auto* const widget = new ZolVidCtl(_grid, "Cell");
    widget->SetMinimumDimension({width, height});
    _grid->SetConstraints(widget, ZolVidLayGridConstraints(column, row, columnSpan, 1, 1, 1, 1, 1));
    return widget;
  };
  _grid->SetCellSpacing(2);
  ZolVidWidget* const below = add(0, 1, 1, 10, 5);
  ZolVidWidget* const above = add(0, 0, 2, 40, 7);
  add(1, 1, 1, 20, 9);
  // Width: the columns need 10 + 2 + 20 = 32, but the cell that spans both asks for 40, and the
  // larger wins. Height: 7 for the first row, 9 for the taller cell of the second, and 2 of
  // spacing make 18.
  EXPECT_EQ(ZolMathPoint2Df(40, 18), _grid->GetDimension());
  EXPECT_EQ(2, _grid->GetNbRows());

  ZolVar<ZolVidLayIterator> column = ZolTake(_grid->CreateGridColumnIterator(0));
  column->Start();
  // The upper cell comes first although it was added second: the column is walked by row, not by
  // age.
  EXPECT_EQ(above, column->GetAndIterate());
  // Removes the cell that the iterator has just handed out. The walk must go on to the next row
  // and then end with null; the cell at column 1 is never part of it.
  EXPECT_EQ(S_OK, _grid->RemoveWidget(above));
  EXPECT_EQ(below, column->GetAndIterate());
  EXPECT_FALSE(column->GetAndIterate());

  // Constraints made for another kind of layout are refused. The refusal also writes a failed
  // check, which has to be expected here.
  EXPECT_EQ(E_INVALIDARG, _grid->SetConstraints(below, ZolVidLayLayerConstraints()));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "IsPlace(constraints)"));
}

TEST_F(WidgetTest, ARemovedPageLeavesItsNeighbourCurrent)
{
  auto* const tab = new ZolVidCtlTab(_grid, "Tab");
  _grid->AddContent(tab);
  for (const char* const name : {"1", "2", "3"}) tab->AddPage(name, "", new ZolVidCtl(tab, name));
  EXPECT_EQ(0, tab->GetCurrentPage());
  tab->SetCurrentPage(2);
  const ZolBaseUnknown_WR removed = tab->GetPage(0);
  tab->RemovePage(0);
  // The current page stays the same one; only its index moves from 2 to 1, as the label below
  // confirms.
  EXPECT_EQ(1, tab->GetCurrentPage());
  EXPECT_EQ(ZolUnicodeString("3"), tab->GetPageLabel(1));
  // A removed page lives on until the pending work runs, so code that is still using it at that
  // moment does not lose it.
  EXPECT_TRUE(removed.Get());
  ZolEngine::RunPending();
  EXPECT_FALSE(removed.Get());
  tab->RemovePage(1);
  // Here the current page itself goes and was the last, so the page before it takes over.
  EXPECT_EQ(0, tab->GetCurrentPage());
  tab->RemovePage(0);
  // With no pages left there is no valid index.
  EXPECT_EQ(-1, tab->GetCurrentPage());
}

TEST_F(WidgetTest, ADropReachesOnlyATargetThatAcceptsAndIsAlwaysToldToTheSource)
{
  ZolVidWidget* const source = AddButton("Source");
  ZolVidWidget* const target = AddButton("Target");
  // Plays both ends of a drag. The source hands over data if gives is set, the target agrees if
  // accepts is set, and each event is noted with the effect applied so far, as in "Dropped2 ".
  struct Drag : ZolNUVEventHandler {
    void Call(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override
    {
      // The result is used unchecked, so this handler may only be added to events whose arguments
      // are those of a drag.
      auto* const drag = dynamic_cast<ZolVidDragEventArgs*>(args);
      if (args->GetEvent() == ZolVidWidget::Dragged() && gives) drag->SetSourceData(data);
      if (args->GetEvent() == ZolVidWidget::CanImportData()) drag->SetFeedback(accepts);
      heard += args->GetEvent()->GetName().Text() + std::to_string(drag->GetAppliedEffect()) + " ";
    }
    bool gives = true, accepts = true;
    const ZolVar<ZolVidDnDData> data = ZolTake(new ZolVidDnDData);
    std::string heard;
  };
  const ZolVar<Drag> drag = ZolTake(new Drag);
  for (ZolNUVEvent* const event : {ZolVidWidget::Dragged(), ZolVidWidget::CanImportData(),
                                   ZolVidWidget::ImportData(), ZolVidWidget::Dropped()})
    _grid->AddHandler(event, drag);  // both widgets lie in the grid
  // Drags once, checks whether it succeeded, and returns the notes while emptying them for the
  // next run.
  const auto drop = [&](bool taken) {
    EXPECT_EQ(taken, ZolVidDriver::Drag(source, target));
    return std::exchange(drag->heard, "");
  };

  // Without drag and drop modes the widgets send nothing at all.
  EXPECT_EQ("", drop(false));
  source->SetDragMode(3);
  source->SetPossibleEffects(3);
  target->SetDropMode(3);
  // The effect is 0 until the import is done; only the last event tells the source what was
  // applied.
  EXPECT_EQ("Dragged0 CanImportData0 ImportData0 Dropped2 ", drop(true));
  drag->accepts = false;
  // A refusal skips the import, but the source is still told, with effect 0. Without data, as in
  // the last run, it all stops after the first event.
  EXPECT_EQ("Dragged0 CanImportData0 Dropped0 ", drop(false));
  drag->gives = false;
  EXPECT_EQ("Dragged0 ", drop(false));
}

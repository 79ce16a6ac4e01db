/*
 * Builds a dialog box docked in the viewer: a framed background, an optional column of buttons and
 * a widget container that BuildWidgetContainer supplies. Build lays out the widgets and ends with
 * BuildWindow, which wraps them in a hidden window, so Show, Hide and ShowDockContent can work
 * only after it. BuildWindow also hides the sheet browser and notes whether the dock content was
 * visible; Show and Hide act on that note, and the destructor puts both back. When a button
 * answers, Tell passes the answer to an agent, to the father and to the dialog itself.
 */
#include "ZolQelVIDDialog.h"

#include "ZolDialogAgent.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolMsgCatalog.h"
#include "ZolQelPanelNotifications.h"
#include "ZolQerBrowserManager.h"
#include "ZolVidCtlButton.h"
#include "ZolVidFraDialogBox.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolVidLayLayer.h"

static constexpr int DockArea = 2;  // the top of the viewer

ZolQelVIDDialog::ZolQelVIDDialog(const ZolString& name, int buttons)
    : ZolCommand(nullptr, name), _buttons(buttons)
{}

// ---- the widgets

static void AddSpacer(ZolVidLayGrid* grid, const ZolVidLayGridConstraints& cell, float width = 0,
                      float height = 0)
{
  // A spacer draws nothing; it keeps a cell at least as large as given, or lets a weighted row or
  // column exist without content.
  auto* const spacer = new ZolVidSpacer;
  spacer->SetMinimumDimension({width, height});
  grid->SetConstraints(spacer, cell);
}

/** The content keeps its size, centred under the upper edge of the viewer. */
void ZolQelVIDDialog::Build()
{
  typedef ZolVidLayGridConstraints Cell;
  auto* const grid = new ZolVidLayGrid(this, "Grid");
  _content = grid;
  AddSpacer(grid, Cell::Filling(0, 0, 1, 3));
  AddSpacer(grid, Cell::Filling(2, 0, 1, 3));
  AddSpacer(grid, Cell::Filling(1, 0), 0, 4);
  AddSpacer(grid, Cell::Filling(1, 2));
  // Columns 0 and 2 share the spare width equally, which centres column 1. Row 2 takes the spare
  // height, which keeps row 1 at the top, under the 4 units of row 0.
  grid->SetColumnWeight(0, 1);
  grid->SetColumnWeight(2, 1);
  grid->SetRowWeight(2, 1);
  auto* const layer = new ZolVidLayLayer(grid, "Layer");
  grid->SetConstraints(layer, Cell::Filling(1, 1));
  BuildFrame(layer);

  // This grid has 4 columns and 3 rows. The outer ones are margins of 5, the buttons go to column
  // 1 and the container to column 2 of the middle row, with one background square spanning both.
  auto* const widgets = new ZolVidLayGrid(grid, "WidgetGrid");
  layer->SetConstraints(widgets, ZolVidLayLayerConstraints());
  AddSpacer(widgets, Cell::Filling(0, 0, 1, 3), 5, 0);
  AddSpacer(widgets, Cell::Filling(3, 0, 1, 3), 5, 0);
  AddSpacer(widgets, Cell::Filling(1, 0, 2, 1), 0, 5);
  AddSpacer(widgets, Cell::Filling(1, 2, 2, 1), 0, 5);
  widgets->SetConstraints(new ZolVidGPSquare(grid, "Background", 1), Cell::Filling(1, 1, 2, 1));
  if (_buttons & (OkButton | CancelButton | ResetButton)) BuildButtons(widgets);

  // BuildWidgetContainer must set _widgetContainer, which is then moved under the widget grid
  // whatever father it was created with.
  BuildWidgetContainer();
  ZOL_ENSURE_PTR(_widgetContainer);
  _widgetContainer->SetFather(widgets);
  widgets->SetConstraints(_widgetContainer, Cell::Filling(2, 1));
  BuildWindow(grid);
}

/** Nine images, of which those in the middle stretch. */
void ZolQelVIDDialog::BuildFrame(ZolVidLayLayer* layer)
{
  static constexpr const char* images[3][3] = {
      {"TopLeft", "Top", "TopRight"}, {"Left", "Center", "Right"}, {"BottomLeft", "Bottom", "BottomRight"}};
  auto* const frame = new ZolVidLayGrid(this, "BackgroundGrid");
  layer->SetConstraints(frame, ZolVidLayLayerConstraints());
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column) {
      // Row 0 and column 2, for instance, give "TopRight": a square named "TopRightGPSquare" with
      // the texture "TopRight.png".
      const ZolString image = images[row][column];
      CreateGPSquare(frame, image + "GPSquare", image + ".png", {10, 10}, column, row, 1, 1);
    }
  // Only the middle column and row have weight, so the corners keep their size of 10 by 10 while
  // the edges stretch in one direction and the centre in both.
  frame->SetColumnWeight(1, 1);
  frame->SetRowWeight(1, 1);
}

ZolVidGPSquare* ZolQelVIDDialog::CreateGPSquare(ZolVidLayGrid* grid, const ZolString& name,
                                                const ZolUnicodeString& image, const ZolMathPoint2Df& minimum,
                                                int column, int row, int columnSpan, int rowSpan)
{
  ZOL_CHECK_PTR(grid, return nullptr);
  auto* const square = new ZolVidGPSquare(grid, name, 0);
  square->SetTexture(image);
  square->SetMinimumDimension(minimum);
  grid->SetConstraints(square, ZolVidLayGridConstraints::Filling(column, row, columnSpan, rowSpan));
  return square;
}

// Fills one row from left to right with the buttons whose bits are set in _buttons. The counter is
// shared with the lambda, so a missing button leaves no gap: all three give Reset 0, spacer 1, OK
// 2, Cancel 3, spacer 4, while OK and Cancel alone give 0, 1 and a spacer at 2.
void ZolQelVIDDialog::BuildButtons(ZolVidLayGrid* widgets)
{
  typedef ZolQelVIDDialog Self;
  auto* const grid = new ZolVidLayGrid(widgets, "ButtonGrid");
  widgets->SetConstraints(grid, ZolVidLayGridConstraints::Filling(1, 1));
  int column = 0;
  const auto add = [&](const ZolString& name, const ZolString& image, const ZolString& tooltipKey) {
    return CreateStandardButton(grid, name, image + "Off.png", image + "Over.png", image + "Pressed.png",
                                tooltipKey, column++, 0);
  };
  if (_buttons & ResetButton) {
    _resetButton = add("ResetButton", "ResetButton", "Reset");
    AddAnalyseNotificationCB(_resetButton, _resetButton->GetPressNotification(), &Self::Action_Reset);
    AddSpacer(grid, ZolVidLayGridConstraints::Free(column++, 0), 10, 4);
  }
  if (_buttons & OkButton) {
    _okButton = add("OkButton", "OKButton", "Ok");
    // OK answers when the mouse button is released, whereas Reset and Cancel answer as soon as
    // they are pressed.
    AddAnalyseNotificationCB(_okButton, _okButton->GetMouseReleaseNotification(), &Self::Action_Ok);
  }
  if (_buttons & CancelButton) {
    _cancelButton = add("CancelButton", "CancelButton", "Cancel");
    AddAnalyseNotificationCB(_cancelButton, _cancelButton->GetPressNotification(), &Self::Action_Cancel);
  }
  AddSpacer(grid, ZolVidLayGridConstraints::Free(column, 0), 10, 4);
}

// Returns null if the grid is null or the button could not be created. The tooltip key is looked
// up in the ZolQelVIDDialog message catalog.
ZolVidCtlButtonIcon* ZolQelVIDDialog::CreateStandardButton(ZolVidLayGrid* grid, const ZolString& name,
                                                           const ZolUnicodeString& off,
                                                           const ZolUnicodeString& over,
                                                           const ZolUnicodeString& on,
                                                           const ZolString& tooltipKey, int column, int row)
{
  ZOL_CHECK_PTR(grid, return nullptr);
  ZolVidCtlButtonIcon* const button = ZolVidCtlButtonIcon::CreateButtonIcon(grid, name);
  ZOL_CHECK_PTR(button, return nullptr);
  button->SetOffTexture(off);
  button->SetOverTexture(over);
  button->SetOnTexture(on);
  button->SetMinimumDimension({19, 19});
  button->SetTooltip(ZolMsgCatalog::BuildMessage("ZolQelVIDDialog", tooltipKey));
  grid->SetConstraints(button, ZolVidLayGridConstraints::Free(column, row));
  return button;
}

// ---- the window

static ZolVizViewer* GetVizViewer(const ZolVidFraDialogBox* window)
{
  ZolViewer* const viewer = window->GetViewer();
  return viewer ? viewer->GetVizViewer() : nullptr;
}

void ZolQelVIDDialog::BuildWindow(ZolVidWidget* content)
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_ENSURE_PTR(layout);
  ZolFrmWindow* const applicationWindow = layout->GetCurrentWindow();
  ZOL_ENSURE_PTR(applicationWindow);
  // Kept so that the destructor restores the sheet browser in this same window, even if another
  // one is current by then.
  _applicationWindow = applicationWindow;
  ZolQerBrowserManager::HideSheetBrowser(applicationWindow);

  ZolVidLayDockConstraints dock;
  dock.SetTopAttach(1);
  ZolVidFraLayoutData place;
  place.SetDockConstraints(dock);
  ZolVidFraDialogBox* const window =
      ZolVidCreateDialog(content, ZolVidFraBoxProperties(GetName(), 0x40, 1, 2), place, nullptr, 0);
  ZOL_ENSURE_PTR(window);
  _window = window;
  // This must be read before Show can change the dock, as it is the state to return to. It is set
  // after _window, so a state other than DockUnknown implies that there is a window.
  _dockState = ZolVidGetDockContentVisibleFlag(DockArea, GetVizViewer(window)) ? DockVisible : DockHidden;
  window->SetVisibleFlag(0);
  window->SetFather(this);
  // An icon name or title given before the window existed was only stored, and is applied here.
  if (!_iconName.IsEmpty()) window->SetIconName(_iconName);
  if (!_title.IsEmpty()) window->SetTitle(_title);
  window->SetDefaultButton(_okButton);
  window->SetEscapeButton(_cancelButton);
}

// The dock content is switched on only if it was hidden when the window was built; if it was
// visible, Show and Hide leave it alone.
void ZolQelVIDDialog::Show()
{
  ZOL_ENSURE_PTR(_window);
  _window->SetVisibleFlag(1);
  if (_dockState == DockHidden) ShowDockContent(1);
}

void ZolQelVIDDialog::Hide()
{
  ZOL_ENSURE_PTR(_window);
  // Undoes the steps of Show in reverse order.
  if (_dockState == DockHidden) ShowDockContent(0);
  _window->SetVisibleFlag(0);
}

void ZolQelVIDDialog::ShowDockContent(int visible)
{
  ZOL_ENSURE_PTR(_window);
  ZolVidSetDockContentVisibleFlag(DockArea, visible, GetVizViewer(_window), 1);
}

// The title is stored as well as applied, so this may be called before or after BuildWindow.
void ZolQelVIDDialog::SetTitle(const ZolUnicodeString& title)
{
  _title = title;
  if (_window) _window->SetTitle(title);
}

void ZolQelVIDDialog::SetIconName(const ZolUnicodeString& iconName)
{
  _iconName = iconName;
  if (_window) _window->SetIconName(iconName);
}

void ZolQelVIDDialog::SetResetHelpMessage(const ZolUnicodeString& message)
{
  // Needs a dialog created with ResetButton and already built.
  ZOL_ENSURE_PTR(_resetButton);
  _resetButton->SetTooltip(message);
}

void ZolQelVIDDialog::ActivateDefaultButtonToOKButton(unsigned char on)
{
  ZOL_ENSURE_PTR(_window);
  // Without a default button, the window has no button to stand for OK until this is called again
  // with a nonzero value.
  _window->SetDefaultButton(on ? _okButton : nullptr);
}

// ---- the buttons

HRESULT ZolQelVIDDialog::AcceptOn(Answer& answer, ZolDialogAgent* agent)
{
  // An agent is refused for a button that the dialog was not asked to have. Each answer holds one
  // agent, so a later call replaces the earlier one.
  ZOL_CHECK_TRUE(_buttons & answer.button, return E_UNEXPECTED);
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  answer.agent = agent;
  return S_OK;
}

ZolNotification* ZolQelVIDDialog::GetOkNotification()
{
  // Asking for the notification also subscribes to it: Tell sends one only if it has been stored
  // here. The same holds for Cancel and Reset.
  return _ok.notification = GetOwnNotification<ZolQelVidOkNotification>();
}

ZolNotification* ZolQelVIDDialog::GetCancelNotification()
{
  return _cancel.notification = GetOwnNotification<ZolQelVidCancelNotification>();
}

ZolNotification* ZolQelVIDDialog::GetResetNotification()
{
  return _reset.notification = GetOwnNotification<ZolQelVidResetNotification>();
}

// The agent hears first, then the father, then the dialog itself, for callbacks set on it. An
// answer without agent or notification skips that step.
void ZolQelVIDDialog::Tell(const Answer& answer)
{
  if (ZolDialogAgent* const agent = answer.agent) agent->Accept(nullptr, 0);
  if (answer.notification) SendNotification(GetFather(), answer.notification);
  if (answer.notification) SendNotification(this, answer.notification);
}

// Keeping the dialog's own notifications stops the father from getting them twice; those from
// other senders still go up to it.
ZolNotifPropagationMode ZolQelVIDDialog::AnalyseNotification(ZolCommand* from, ZolNotification*)
{
  return from == this ? ZolNotifKept : ZolNotifToFather;  // the father has been told already
}

// ---- the end

ZolQelVIDDialog::~ZolQelVIDDialog()
{
  // ShowDockContent reaches the viewer through _window, so this must come before the window's
  // destruction is requested. The dock returns to its first state even if Hide was never called.
  if (_dockState != DockUnknown) ShowDockContent(_dockState == DockVisible);
  if (const ZolVar<ZolFrmWindow> window = _applicationWindow.Get())
    ZolQerBrowserManager::RestoreSheetBrowser(window);
  // The content was handed to the window, so it is destroyed by itself only if building stopped
  // before there was a window.
  if (_window)
    _window->RequestDelayedDestruction();
  else if (_content)
    _content->RequestDelayedDestruction();
}

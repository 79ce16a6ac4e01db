// The two windows of the filter editor, what it shows in them, and the places to which it leads the user.

#include "Zol2DViewer.h"
#include "Zol3DReps.h"
#include "ZolAfrFrameLayoutServices.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolFrmLayout.h"
#include "ZolQelEditFilterCmd.h"
#include "ZolQelEditFilterContextualMenuAgent.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterImmersiveDlg.h"
#include "ZolQelEditFilterVisualizationChooser.h"
#include "ZolVidFraDialogBox.h"
#include "ZolVizViewer.h"
#include "ZolWkvWindow.h"

// Places the editor's widgets in the layout window or the preview window and arranges these two
// side by side or maximized. Activating, tiling or closing a window ends in MoveWidgetsTo, which
// destroys the widgets, builds them again in the target window and connects them to the agents.
// Either window may be gone, so the methods check the two window pointers they share. The rest
// leads the user to elements by reframing, centring and the contextual menu.
ZOL_REGISTER(ZolQelEditFilterContextualMenuAgent, Implementation, ZolDialogAgent, "ZolNull");

// ---- panels in the viewer

/** A shown box around the panel, in the viewer. */
static ZolVidFraDialogBox* ShowInViewer(ZolVidWidget* panel, const char* name, ZolViewer* viewer,
                                        const ZolVidLaySideAttachConstraints& place)
{
  constexpr int Style = 480, DialogType = 0, LifeCycle = 3;
  ZolVidFraLayoutData layout;
  layout.SetSideAttachConstraints(place);
  ZolVidFraDialogBox* const box =
      ZolVidCreateDialog(panel, {name, Style, DialogType, LifeCycle}, layout, viewer->GetVizViewer());
  ZOL_CHECK_PTR(box, return nullptr);
  box->SetVisibleFlag(1);
  return box;
}

static ZolVidLaySideAttachConstraints GetPlace(int horizontalAttach, int horizontalOffset, int verticalAttach,
                                               int verticalOffset)
{
  constexpr int KeepsPlace = 2;
  ZolVidLaySideAttachConstraints place;
  place.SetAttachment(horizontalAttach, horizontalOffset, verticalAttach, verticalOffset);
  place.SetFlags(KeepsPlace);
  return place;
}

void ZolQelEditFilterCmd::InitializeWidgets(ZolFrmWindow* window)
{
  // While the command ends, windows are still rearranged, but no widget may be built again.
  if (_isEnding) return;
  ZOL_ENSURE_PTR(window);
  ZOL_ENSURE_PTR(_restoreShowState);
  ZolViewer* const viewer = window->GetViewer();
  ZOL_ENSURE_PTR(viewer);
  if (IsRestoreNeeded() && FAILED(AddRestoreWidget(viewer))) return;
  _isRestoreWidgetNeeded = false;

  // When tiled, the widgets move to the layout window, so the chooser must be offered there too.
  // Otherwise it belongs to the preview window alone, while the name panel is built in both cases.
  const bool isTiledLayout = window == _layoutWindow && _previewWindow && _isTiled;
  if (window == _previewWindow || isTiledLayout) {
    _chooser = new ZolQelEditFilterVisualizationChooser(this, "VisualizationChooser", _filterMode,
                                                        _previsualizationMode);
    _chooser->InitializeStyle();
    _chooserBox = ShowInViewer(_chooser, "ZolEditFilterVisualizationChooser", viewer, GetPlace(2, 20, 1, 20));
  }
  _namePanel = new ZolQelEditFilterImmersiveDlg(this, "ZolQelEditFilterSmallPanel", _firstContext);
  _namePanel->InitializeStyle();
  _namePanelBox = ShowInViewer(_namePanel, "ZolQelEditFilterSmallPanel", viewer, GetPlace(0, 50, 0, 10));
  if (_namePanelBox) {
    _namePanelBox->SetActiveFlag(1);
    _namePanelBox->SetDefaultButton(_namePanel->GetOkButton());
  }
  ConnectWidgets();
}

void ZolQelEditFilterCmd::ConnectWidgets()
{
  // This one agent stands for all three used below; until it exists there is nothing to connect.
  // Each rebuilding needs a new connection, as the notifications belong to the new widgets.
  if (!_okAgent) return;
  if (_chooser) _changeVisuModeAgent->AcceptOnNotify(_chooser, _chooser->GetChangeVisuModeNotification());
  if (!_namePanel) return;
  _filterNameAgent->AcceptOnNotify(_namePanel, _namePanel->GetUpdateFilterNameNotification());
  _okAgent->AcceptOnNotify(_namePanel, _namePanel->GetOkNotification());
}

void ZolQelEditFilterCmd::DestroyWidgets()
{
  RemoveRestoreWidget();
  // The boxes are hidden while they are still held, and only then released.
  for (ZolVidFraDialogBox* const box : {_chooserBox.Get(), _namePanelBox.Get()})
    if (box) box->SetVisibleFlag(0);
  _chooserBox = nullptr;
  _chooser = nullptr;
  _namePanelBox = nullptr;
  _namePanel = nullptr;
}

void ZolQelEditFilterCmd::MoveWidgetsTo(ZolFrmWindow* window)
{
  // Whoever goes to another window while he types the name has finished it.
  const bool isNameTyped = _namePanel && _namePanel->GetNameRepresentation();
  if (isNameTyped) _namePanel->UpdateFilterName(nullptr, nullptr);
  // Copied before the old panel is destroyed, then handed to the new one.
  const ZolUnicodeString name = isNameTyped ? _namePanel->GetFilterName() : "";
  DestroyWidgets();
  InitializeWidgets(window);
  // The panel can be missing here, since InitializeWidgets may return before it makes one.
  if (isNameTyped && _namePanel) _namePanel->SetFilterName(name);
}

// ---- tiling

/** Of the preview window. They leave it to the preview while it lies beside the layout. */
static constexpr std::array DockAreas = {8, 16, 2, 4};

void ZolQelEditFilterCmd::HideDocks(ZolVizViewer* viewer)
{
  // A second call must not save again: the docks are hidden by then, and their zeros would replace
  // the states to restore.
  if (_dockVisibilities) return;
  _dockVisibilities.emplace();
  for (std::size_t i = 0; i < DockAreas.size(); ++i) {
    (*_dockVisibilities)[i] = ZolVidGetDockContentVisibleFlag(DockAreas[i], viewer);
    ZolVidSetDockContentVisibleFlag(DockAreas[i], 0, viewer);
  }
}

void ZolQelEditFilterCmd::RestoreDocks()
{
  // Emptied even if the window is already gone, so that the next HideDocks saves fresh states.
  const auto visibilities = std::exchange(_dockVisibilities, std::nullopt);
  ZolViewer* const viewer = _previewWindow ? _previewWindow->GetViewer() : nullptr;
  if (!visibilities || !viewer) return;
  for (std::size_t i = 0; i < DockAreas.size(); ++i)
    ZolVidSetDockContentVisibleFlag(DockAreas[i], (*visibilities)[i], viewer->GetVizViewer());
}

ZolFrmWindow* ZolQelEditFilterCmd::FindPreviewWindow()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout, return nullptr);
  // The preview shares its editor with the window of the layout, so the class of the window has to
  // tell them apart.
  for (ZolFrmWindow* const window : layout->GetWindowList())
    if (window->GetEditor() == GetEditor() && !window->IsAKindOf(ZolWkvWindow::ClassName())) return window;
  return nullptr;
}

HRESULT ZolQelEditFilterCmd::TileWorkAreas()
{
  if (!(_options & HasTwoWindows)) return S_OK;
  ZOL_CHECK_PTR(_layoutWindow && _panel, return E_UNEXPECTED);
  ZolFrmWindow* const found = _previewWindow ? nullptr : FindPreviewWindow();
  if (found) TakePreviewWindow(found);
  _panel->SetTileWindowsEnableFlag(_previewWindow != nullptr);
  // With only the layout window there is nothing to tile, but it still needs its widgets.
  if (!_previewWindow) {
    MoveWidgetsTo(_layoutWindow);
    return S_OK;
  }
  ZolViewer* const viewer = _previewWindow->GetViewer();
  ZOL_CHECK_PTR(viewer, return E_UNEXPECTED);
  viewer->Reframe();
  // At the end of the command the windows are still put in place, but the docks stay as they are
  // and the preview is not computed again.
  if (!_isEnding) {
    HideDocks(viewer->GetVizViewer());
    RefreshPrevisualization();
  }
  constexpr int Beside = 3;
  ZolAfrFrameLayoutServices* const services = ZolAfrFrameLayoutServices::GetZolAfrFrameLayoutServices();
  ZOL_CHECK_PTR(services, return E_UNEXPECTED);
  services->MoveWindowTo(_previewWindow, _layoutWindow, Beside);
  // Not maximized, so that the preview beside it remains visible.
  return ShowLayoutWindow(false);
}

HRESULT ZolQelEditFilterCmd::RestoreWorkAreas()
{
  if (!(_options & HasTwoWindows) || !_previewWindow) return S_OK;
  RestoreDocks();
  return _layoutWindow ? ShowLayoutWindow(true) : S_OK;
}

HRESULT ZolQelEditFilterCmd::ShowLayoutWindow(bool isMaximized)
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolAfrFrameLayoutServices* const services = ZolAfrFrameLayoutServices::GetZolAfrFrameLayoutServices();
  ZOL_CHECK_PTR(layout && services, return E_UNEXPECTED);
  layout->SetCurrentWindow(_layoutWindow);
  services->SetDashboardPageMaximizedState(_layoutWindow, isMaximized);
  // Comes last, so the widgets are built once the window is current and has its new state.
  MoveWidgetsTo(_layoutWindow);
  return S_OK;
}

unsigned char ZolQelEditFilterCmd::Action_TileWindows()
{
  if (_chooser) _chooser->SetDisplayVisualizationModes(0);
  // Flipped before the windows are arranged, because InitializeWidgets reads it to decide whether
  // the layout window gets the chooser.
  _isTiled = !_isTiled;
  _isTiled ? TileWorkAreas() : RestoreWorkAreas();
  SaveIntSetting("TileWindows", _isTiled);
  return 1;
}

// ---- what the user does with the windows

void ZolQelEditFilterCmd::WindowActivated(const char*, void* window, ZolNotification*, void*, int)
{
  auto* const activated = static_cast<ZolFrmWindow*>(window);
  ZOL_ENSURE_PTR(activated);
  // Activating any other window leaves the widgets where they are.
  if (activated == _previewWindow || activated == _layoutWindow) MoveWidgetsTo(activated);
}

void ZolQelEditFilterCmd::WindowClosed(const char*, void* window, ZolNotification*, void*, int)
{
  const auto* const closed = static_cast<ZolFrmWindow*>(window);
  ZOL_ENSURE_PTR(closed);
  if (closed == _layoutWindow) _layoutWindow = nullptr;
  if (closed != _previewWindow) return;
  // Has to precede the release of the preview window, because the docks are reached through its
  // viewer.
  RestoreDocks();
  ReleasePreviewWindow();
  if (_panel) _panel->SetTileWindowsEnableFlag(0);
  // The layout window gets the whole space back, and with it the widgets that were lost with the
  // preview or lay in either window.
  if (_layoutWindow) ShowLayoutWindow(true);
}

// ---- places in them

unsigned char ZolQelEditFilterCmd::Action_ReframeOn()
{
  // The preview is preferred, and the layout window serves only when there is none.
  ZolFrmWindow* const window = _previewWindow ? _previewWindow : _layoutWindow;
  if (!window) return 0;
  window->StartCommand("ReframeOnHSO");
  return 1;
}

HRESULT ZolQelEditFilterCmd::CenterElementInScreen()
{
  ZOL_CHECK_PTR(GetEditor(), return E_UNEXPECTED);
  const Zol3DBoundingSphere sphere = Get3DBoundingSphereOn(GetEditor()->GetHSO(), nullptr);
  if (!_previewWindow || sphere.IsEmpty()) return S_OK;
  auto* const viewer = ZolSysDynamicCast<Zol3DViewer>(_previewWindow->GetViewer());
  ZOL_CHECK_PTR(viewer, return E_UNEXPECTED);
  const Zol3DViewpoint& present = *viewer->GetMain3DViewpoint();
  float x, y, width, height;
  viewer->GetGraphicSize(width, height);
  present.ComputePixelFromModel(sphere.GetCenter(), x, y, width, height);
  // Only the centre counts, and the border is still inside. In a view of 1000 by 800, a centre at
  // (1000, 300) leaves the view alone, while (1200, 300) moves it. A large element may thus reach
  // beyond the edge without any movement.
  if (x >= 0 && x <= width && y >= 0 && y <= height) return S_OK;
  constexpr int Duration = 800;  // milliseconds
  // A copy, so the viewer keeps its present viewpoint as the start of the animation. Only the
  // origin changes; the other settings of the viewpoint are carried over.
  Zol3DViewpoint centred = present;
  centred.SetOrigin(sphere.GetCenter());
  viewer->AnimateViewpoint(centred, Duration);
  return S_OK;
}

// ---- contextual menu

void* ZolQelEditFilterCmd::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  ZOL_CHECK_PTR(className && notification, return nullptr);
  // Requests for any other class are answered with null.
  if (ZolString(className) != ZolDlgContextualMenu::ClassName()) return nullptr;
  const auto* const request = ZolSysDynamicCast<ZolContext>(notification);
  ZolDlgContextualMenu* const menu = request ? request->GetContextualMenu() : nullptr;
  ZOL_CHECK_PTR(menu, return nullptr);
  for (const char* const id : {"ZolCafCenterGraphOnPSOHdr", "ReframeOnHSO"})
    if (ZolCommandHeader* const header = ZolCommandHeader::GetHeaderFromList(id)) AddItem(menu, id, header);
  return menu;
}

void ZolQelEditFilterCmd::OnCtxAction(ZolCommand*, ZolNotification*, void* header)
{
  ZOL_ENSURE_PTR(header);
  // The cast checks nothing, so whoever registers this callback must pass a command header as its
  // data.
  static_cast<ZolCommandHeader*>(header)->Start();
}

/*
 * Joins an editor and a viewer in a window that enters itself in the layout when built and leaves
 * it when closed. Attaching a viewer connects it to the editor's root path, highlight and
 * selection; starting a command first makes the window current. The tree's centring at the end
 * works on the editor's sets alone.
 */
#include "ZolFrmWindow.h"

#include <algorithm>

#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolFrmDialog.h"
#include "ZolFrmLayout.h"
#include "ZolIDftWinReframe.h"
#include "ZolRunningCommands.h"
#include "ZolUserTurn.h"
#include "ZolViewerMouse.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolFrmWindow, Implementation, ZolDialog, "ZolNull");
ZOL_TIE(ZolIDftWinReframe, ZolFrmWindow);
ZOL_REGISTER(ZolFrmNavigGraphicWindow, Implementation, ZolFrmWindow, "ZolNull");

ZolFrmWindow::ZolFrmWindow(const ZolString& name, ZolFrmEditor* editor)
    : ZolDialog(ZolDialog::GetMainWindow(), name), _layout(ZolFrmLayout::GetCurrentLayout()), _editor(editor)
{
  if (_layout) _layout->Add(this);
}

ZolFrmWindow::~ZolFrmWindow() { Close(); }

void ZolFrmWindow::Close()
{
  if (!_layout) return;
  if (_viewer) _viewer->GetMouse().Release();  // whatever is being dragged in it
  const auto& windows = _layout->GetWindowList();
  // This window is still listed, so it is left out of the search. With two windows on one editor,
  // closing the first ends no commands or dialogs; closing the second ends both.
  const bool closesDocument = std::none_of(windows.begin(), windows.end(), [this](ZolFrmWindow* window) {
    return window != this && window->GetEditor() == _editor;
  });
  if (closesDocument) {
    ZolRunningCommands::EndIn(_editor);
    ZolFrmDialog::EndIn(_editor);
  }
  // The layout is cleared before the call, so that a second Close, from the destructor after
  // BeforeDeletion, returns at once.
  std::exchange(_layout, nullptr)->Remove(this);
}

void ZolFrmWindow::SetViewer(ZolViewer* viewer)
{
  _viewer = viewer;
  Zol2DViewpoint* const viewpoint = viewer ? viewer->GetMain2DViewpoint() : nullptr;
  if (!viewpoint) return;
  ZolPathElement root = _editor->GetRootPath();
  ZolVisManager* const manager = ZolVisManager::GetVisManager();
  manager->AttachTo(&root, viewpoint, {ZolI2DGeoVisu::ClassId()});
  manager->AttachHSOTo(_editor->GetHSO(), viewpoint);
  manager->AttachPSOTo(_editor->GetPSO(), viewpoint);
}

HRESULT ZolFrmWindow::Reframe(double xMin, double xMax, double yMin, double yMax, int)
{
  constexpr int Margin = 10;  // percent
  ZolViewer* const viewer = GetViewer();
  // Written as a negated test so that NaN bounds fail too; a box of no width or height passes.
  if (!viewer || !(xMin <= xMax && yMin <= yMax)) return E_FAIL;
  viewer->ReframeOnCoordinates(float(xMin), float(xMax), float(yMin), float(yMax), Margin, 0);
  return S_OK;
}

ZolCommand* ZolFrmWindow::StartCommand(const ZolString& headerId)
{
  // Held weakly, because the command may be gone when the turn ends with the inner block; the
  // result is then null.
  ZolBaseUnknown_WR started;
  {
    const ZolUserTurn turn;
    if (_layout) _layout->SetCurrentWindow(this);
    started = ZolCommandHeader::StartCommand(headerId);
  }
  return dynamic_cast<ZolCommand*>(started.Get().GetObject());
}

void ZolFrmNavigGraphicWindow::ContextCB(ZolNotification*)
{
  if (GetViewer()) GetViewer()->GetContextualMenu()->SetVisibility(ZolDlgShow);
}

// ---- the specification tree

void ZolNavigBox::SetCenter(ZolSO* elements)
{
  _center.Empty();
  _center.AddSO(elements);
}

HRESULT ZolCenterGraph::CenterGraph(ZolNavigBox* box, const ZolString& set)
{
  ZOL_CHECK_PTR(box, return E_INVALIDARG);
  ZOL_CHECK_TRUE(set == "OnHSO" || set == "OnCSO", return E_INVALIDARG);
  ZolFrmEditor* const editor = box->GetEditor();
  box->SetCenter(set == "OnHSO" ? static_cast<ZolSO*>(editor->GetHSO()) : editor->GetCSO());
  return S_OK;
}

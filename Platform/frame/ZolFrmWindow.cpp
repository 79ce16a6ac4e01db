#include "ZolFrmWindow.h"

#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolEngine.h"
#include "ZolFrmLayout.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolFrmWindow, Implementation, ZolDialog, "ZolNull");
ZOL_REGISTER(ZolFrmNavigGraphicWindow, Implementation, ZolFrmWindow, "ZolNull");

ZolFrmWindow::ZolFrmWindow(const ZolString& name, ZolFrmEditor* editor)
    : ZolDialog(ZolDialog::GetMainWindow(), name), _editor(editor)
{
  if (ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout()) layout->Add(this);
}

ZolFrmWindow::~ZolFrmWindow() { Close(); }

void ZolFrmWindow::Close()
{
  if (std::exchange(_closed, true)) return;
  if (ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout()) layout->Remove(this);
}

void ZolFrmWindow::SetViewer(ZolViewer* viewer)
{
  _viewer = viewer;
  if (!viewer) return;
  ZolVisManager::GetVisManager()->AttachHSOTo(_editor->GetHSO(), viewer->GetMainViewpoint());
  ZolVisManager::GetVisManager()->AttachPSOTo(_editor->GetPSO(), viewer->GetMainViewpoint());
  viewer->SetBeforeDraw([this] { ShowCurrentSheet(); });
}

void ZolFrmWindow::ShowCurrentSheet()
{
  ZolPathElement working;
  _editor->GetWorkingPath(working);
  const ZolVar<ZolPathElement> sheet = ZolTake(working.GetSubPath("ZolISheet"));
  if (sheet == _shown) return;
  _shown = sheet;
  ZolVisManager* const manager = ZolVisManager::GetVisManager();
  manager->DetachFrom(GetViewer()->GetMainViewpoint());
  if (sheet) manager->AttachTo(sheet, GetViewer()->GetMainViewpoint(), {ZolI2DGeoVisu::ClassId()});
}

ZolCommand* ZolFrmWindow::StartCommand(const ZolString& headerId)
{
  ZolBaseUnknown_WR started;
  {
    const ZolEngine::Turn turn;
    if (ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout()) layout->SetCurrentWindow(this);
    started = ZolCommandHeader::StartCommand(headerId);
  }
  return dynamic_cast<ZolCommand*>(started.Get().GetObject());
}

void ZolFrmNavigGraphicWindow::ContextCB(ZolNotification*)
{
  if (GetViewer()) GetViewer()->GetContextualMenu()->SetVisibility(ZolDlgShow);
}

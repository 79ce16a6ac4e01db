#include "ZolApplicationFrame.h"

#include "ZolFoundation.h"

ZOL_REGISTER(ZolApplicationFrame, Implementation, ZolBaseUnknown, "ZolNull");

static ZolApplicationFrame* s_frame = nullptr;

ZolApplicationFrame::ZolApplicationFrame()
    : _mainWindow(new ZolDlgDocument(nullptr, "MainWindow")),
      _document(new ZolDlgDocument(_mainWindow, "ApplicationDocument"))
{
  ZolDialog::SetMainWindow(_mainWindow);
}

ZolApplicationFrame::~ZolApplicationFrame()
{
  ZolDialog::SetMainWindow(nullptr);
  _mainWindow->Release();
}

ZolApplicationFrame* ZolApplicationFrame::GetFrame() { return s_frame; }

void ZolApplicationFrame::Restart(bool open)
{
  // Windows still find their layout while they close.
  if (s_frame) s_frame->Release();
  s_frame = open ? new ZolApplicationFrame : nullptr;
}

static const int s_reset = ZolFoundation::AddReset(7, [] { ZolApplicationFrame::Restart(); });

// ---- the busy cursor

namespace {

int s_busy = 0;

/** Dies when the turn ends. */
class BusyCursor : public ZolBaseUnknown {
public:
  ~BusyCursor() override { s_busy = 0; }
};

}  // namespace

void ZolApplicationFrame::SetBusyCursor(int on)
{
  if (on && !s_busy++) ZolCleaner::DeleteOnTransactionEnd(new BusyCursor);
  if (!on) s_busy = 0;
}

int ZolApplicationFrame::GetBusyCursor() { return s_busy; }

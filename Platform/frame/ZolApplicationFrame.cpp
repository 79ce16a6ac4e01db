/*
 * Holds the single frame with its main window, document, layout and menu headers, and counts the
 * calls for the busy cursor. The frame is built on first use and again at each foundation reset.
 * SetMissing hides it from callers of GetFrame without destroying it, so its headers stay
 * registered.
 */
#include "ZolApplicationFrame.h"

#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolISpecObject.h"

ZOL_REGISTER(ZolApplicationFrame, Implementation, ZolBaseUnknown, "ZolNull");

static ZolApplicationFrame* s_frame = nullptr;
static bool s_missing = false;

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

ZolApplicationFrame* ZolApplicationFrame::GetFrame()
{
  if (!s_frame) s_frame = new ZolApplicationFrame;
  return s_missing ? nullptr : s_frame;
}

ZolString ZolApplicationFrame::GetWorkbenchName()
{
  const ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const ZolISpecObject_var active = editor ? editor->GetUIActiveObject().GetLeafElement() : nullptr;
  ZolString name;
  if (active) active->GetTypeName(name);
  return name;
}

void ZolApplicationFrame::SetMissing(bool missing)
{
  // Set before GetFrame is called, which would otherwise return null when the frame is brought
  // back.
  s_missing = missing;
  ZolDialog::SetMainWindow(missing ? nullptr : GetFrame()->_mainWindow);
}

void ZolApplicationFrame::Reset()
{
  s_missing = false;
  // The old frame goes first: its destructor sets the main window to null and would otherwise undo
  // what the new constructor has set.
  if (s_frame) s_frame->Release();
  s_frame = new ZolApplicationFrame;
}

static const int s_reset = ZolFoundation::AddReset(7, &ZolApplicationFrame::Reset);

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
  // Only a call that finds the count at 0 registers a BusyCursor. On, on, off gives 1, 2, 0.
  if (on && !s_busy++) ZolCleaner::DeleteOnTransactionEnd(new BusyCursor);
  if (!on) s_busy = 0;
}

int ZolApplicationFrame::GetBusyCursor() { return s_busy; }

#include "ZolSheetChoice.h"

#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolISheetMngtObserver.h"
#include "ZolISheetPageManager.h"
#include "ZolQeuEditorToolbox.h"

namespace {

class OtherSheetListener : public ZolISheetPageManager {
  ZOL_CLASS(OtherSheetListener);

public:
  explicit OtherSheetListener(const std::function<void()>& onOther) : _onOther(onOther) {}
  int OnCurrentSheetChanged(ZolISheet_var&) override { return _onOther(), 1; }
  int OnSheetAdded(ZolISheet_var&) override { return 1; }
  int OnSheetRemoved(ZolISheet_var&) override { return 1; }
  int OnSheetModified(ZolISheet_var&) override { return 1; }
  int OnSheetsReordered() override { return 1; }
  int OnMultiSheetModeChanged() override { return 1; }
  int OnDrawingClosed() override { return 1; }

private:
  const std::function<void()> _onOther;
};
ZOL_REGISTER(OtherSheetListener, Implementation, ZolISheetPageManager, "ZolNull");

/** The sheet that is shown lies under everything: it would light up wherever the mouse is. */
class HiddenSheetAgent : public ZolPathElementAgent {
public:
  using ZolPathElementAgent::ZolPathElementAgent;
  ZolPathElement* PrecheckPath(ZolPathElement* path) override
  {
    const ZolISheet_var sheet = path ? path->FindElement(ZolISheet::ClassId()) : nullptr;
    return sheet && !sheet->IsActiveSheet() ? ZolPathElementAgent::PrecheckPath(path) : nullptr;
  }
};

}  // namespace

ZolSheetChoice::ZolSheetChoice() = default;
ZolSheetChoice::~ZolSheetChoice() { End(); }

void ZolSheetChoice::Begin(ZolFrmEditor* editor, const std::function<void()>& onOther)
{
  const auto mode = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDftMultiSheetMode>(editor);
  if (!mode) return;
  _mode.Take("MultiSheet", mode->GetImpl(), [mode] {
    bool wasOn = false;
    ZOL_CHECK_TRUE(SUCCEEDED(mode->GetMultiSheetMode(wasOn)) && SUCCEEDED(mode->SetMultiSheetMode(true)));
    return [mode, wasOn] { mode->SetMultiSheetMode(wasOn); };
  });
  const ZolISheetMngtObserver_var drawing = mode;
  if (!onOther || _listener || !drawing) return;
  _drawing = drawing.GetObject();
  _listener = ZolTake<ZolISheetPageManager>(new OtherSheetListener(onOther));
  drawing->AddPageManager(_listener);
}

void ZolSheetChoice::End()
{
  _mode.GiveBack();
  const ZolISheetMngtObserver_var drawing = _drawing.Get();
  if (drawing && _listener) drawing->RemovePageManager(_listener);
  _listener = nullptr;
}

ZolPathElementAgent* ZolSheetChoice::CreateAgent(const ZolString& name, std::uint64_t behavior)
{
  return new HiddenSheetAgent(name, ZolISheet::ClassName(), behavior);
}

bool ZolSheetChoice::HasPickedOther(const ZolPathElementAgent* agent, const ZolISheet_var& sheet)
{
  const ZolPathElement* const path = agent ? agent->GetValue() : nullptr;
  const ZolISheet_var picked = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_HANDLER(picked && sheet, return false);
  ZolIDrawing_var drawing, own;
  picked->GetDrawing(drawing);
  sheet->GetDrawing(own);
  ZOL_CHECK_HANDLER(drawing, return false);
  return drawing == own && !picked->IsActiveSheet();
}

HRESULT ZolSheetChoice::MakeCurrent(const ZolISheet_var& sheet)
{
  ZolIDrawing_var drawing;
  if (sheet) sheet->GetDrawing(drawing);
  ZOL_CHECK_HANDLER(drawing, return E_UNEXPECTED);
  return drawing->SetCurrentSheet(sheet);
}

unsigned char ZolSheetChoice::MakePickedCurrent(ZolPathElementAgent* agent)
{
  const ZolVar<ZolPathElement> path = agent ? agent->GetValue() : nullptr;
  ZOL_CHECK_PTR(path, return 0);
  return SUCCEEDED(MakeCurrent(path->GetLeafElement()));
}

HRESULT ZolSheetChoice::Show(const ZolISheet_var& sheet)
{
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  return sheet->IsNull() || sheet->IsActiveSheet() ? S_OK : MakeCurrent(sheet);
}

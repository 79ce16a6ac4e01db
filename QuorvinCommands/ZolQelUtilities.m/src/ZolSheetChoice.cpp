#include "ZolSheetChoice.h"

#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolQeuEditorToolbox.h"

void ZolSheetChoice::Begin(ZolFrmEditor* editor)
{
  const auto mode = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDftMultiSheetMode>(editor);
  if (!mode) return;
  _mode.Take("MultiSheet", mode->GetImpl(), [mode] {
    bool wasOn = false;
    ZOL_CHECK_TRUE(SUCCEEDED(mode->GetMultiSheetMode(wasOn)) && SUCCEEDED(mode->SetMultiSheetMode(true)));
    return [mode, wasOn] { mode->SetMultiSheetMode(wasOn); };
  });
}

ZolPathElementAgent* ZolSheetChoice::CreateAgent(const ZolString& name, std::uint64_t behavior)
{
  return new ZolPathElementAgent(name, ZolISheet::ClassName(), behavior);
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

/*
 * Tells whether a path leads through the object that is UI-active in the given editor, or in the
 * current one if none is given.
 */
#include "ZolUIActiveObject.h"

#include "ZolFrmEditor.h"
#include "ZolIUIActivate.h"
#include "ZolQeuEditorToolbox.h"

bool ZolIsInUIActiveObject(const ZolPathElement& path, ZolFrmEditor* editor)
{
  void* found = nullptr;
  const HRESULT result = ZolQeuEditorToolbox::GetUIActiveObject(
      editor ? editor : ZolFrmEditor::GetCurrentEditor(), ZolIUIActivate::ClassId(), &found);
  // Taken over before the result is tested, so no return leaks it.
  const ZolIUIActivate_var active = ZolTake(static_cast<ZolIUIActivate*>(found));
  ZOL_CHECK_TRUE(SUCCEEDED(result), return false);
  ZOL_CHECK_HANDLER(active, return false);
  const ZolIUIActivate_var picked = path.FindElement(ZolIUIActivate::ClassId());
  ZOL_CHECK_HANDLER(picked, return false);
  return active->IsEqual(picked);
}

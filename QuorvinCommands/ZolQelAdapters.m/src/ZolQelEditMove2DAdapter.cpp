#include "ZolQelEditMove2DAdapter.h"

#include "ZolFrmEditor.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolUIActiveObject.h"

static ZolCommand* RefuseWithoutPath()
{
  ZolCheckFailed("", "");
  return nullptr;
}

ZolCommand* ZolQelEditMove2DAdapter::Translate() { return RefuseWithoutPath(); }

ZolCommand* ZolQelEditMove2DAdapter::Rotate() { return RefuseWithoutPath(); }

ZolCommand* ZolQelEditMove2DAdapter::Translate(ZolPathElement* path)
{
  return CanMove(path) ? CreateTranslateCommand(path) : nullptr;
}

ZolCommand* ZolQelEditMove2DAdapter::Rotate(ZolPathElement* path)
{
  return CanMove(path) ? CreateRotateCommand(path) : nullptr;
}

bool ZolQelEditMove2DAdapter::CanMove(ZolPathElement* path)
{
  const ZolBaseUnknown* const moved = GetImpl();
  ZOL_CHECK_PTR(moved, return false);
  return !moved->IsNull() && IsContextValid(path);
}

unsigned char ZolQelEditMove2DAdapter::IsContextValid(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return false);
  return PreCheck() && ZolIsInUIActiveObject(*path) &&
         ZolQeuEditorToolbox::IsInCurrentSheet(ZolFrmEditor::GetCurrentEditor(), path) == S_OK &&
         ZolQelViewEditability::IsEditable(path) == S_OK;
}

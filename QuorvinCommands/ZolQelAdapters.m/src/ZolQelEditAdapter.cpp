#include "ZolQelEditAdapter.h"

#include "ZolDfuDSVToolbox.h"
#include "ZolPathElement.h"
#include "ZolQelViewEditability.h"
#include "ZolUIActiveObject.h"

ZolCommand* ZolQelEditAdapter::Activate(ZolPathElement* path)
{
  const ZolBaseUnknown* const edited = GetImpl();
  ZOL_CHECK_PTR(edited, return nullptr);
  if (edited->IsNull()) return nullptr;
  ZOL_CHECK_PTR(path, return nullptr);
  if (!ZolIsInUIActiveObject(*path)) return nullptr;
  if (ZolQelViewEditability::IsEditable(path) != S_OK) {
    ZolDfuDSVToolbox::ShowLockPanel(1);
    return nullptr;
  }
  return CreateEditCommand(path);
}

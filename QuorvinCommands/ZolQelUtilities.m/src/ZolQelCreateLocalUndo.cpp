#include "ZolQelCreateLocalUndo.h"

#include "ZolMsgCatalog.h"
#include "ZolUndoRequest.h"

HRESULT ZolQelCreateLocalUndo::Create(const ZolString& catalog, const ZolString& key)
{
  ZolUndoRequest* const step = ZolUndoCommand::Create(ZolMsgCatalog::BuildMessage(catalog, key));
  ZOL_CHECK_PTR(step, return E_UNEXPECTED);
  step->SetExclusive(0);
  return S_OK;
}

/*
 * Turns open journal changes into an undo step titled from a message catalog, either local or
 * global.
 */
#include "ZolQelCreateLocalUndo.h"

#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"

HRESULT ZolQelCreateLocalUndo::Create(const ZolString& catalog, const ZolString& key)
{
  ZolUndoRequest* const step = ZolUndoCommand::Create(ZolMsgCatalog::BuildMessage(catalog, key));
  ZOL_CHECK_PTR(step, return E_UNEXPECTED);
  step->SetExclusive(0);
  return S_OK;
}

// S_OK does not prove that a step was made: it also comes back when no changes are open. Only the
// local branch can report a failure.
HRESULT ZolCreateUndo(bool isLocal, const ZolString& catalog, const ZolString& key)
{
  if (!ZolJournal::HasOpenChanges()) return S_OK;  // what was asked is what there was
  if (isLocal) return ZolQelCreateLocalUndo::Create(catalog, key);
  new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage(catalog, key), 1);
  return S_OK;
}

/*
 * Entry points through which commands name undo steps; the work is passed on to ZolUndoSteps,
 * which holds the journal.
 */
#include "ZolUndoRequest.h"

#include "ZolFrmEditor.h"
#include "ZolUndoSteps.h"

ZOL_REGISTER(ZolCommandGlobalUndo, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolUndoRequest, Implementation, ZolBaseUnknown, "ZolNull");

ZolCommandGlobalUndo::~ZolCommandGlobalUndo() { Call(_free); }

ZolUndoRequest* ZolUndoRequest::Create(const ZolUnicodeString& title, const OmbUndoRedoContext&)
{
  return ZolUndoSteps::SealNamed(title);
}

void ZolUndoRequest::AddTransaction(int place)
{
  // Places count from 1, so 0 or less collects nothing.
  if (place > 0) ZolUndoSteps::Collect(this, place);
}

bool ZolUndoRequest::IsNewest() const { return ZolUndoSteps::IsNewest(this); }

ZolUndoRequest* ZolUndoCommand::Create(const ZolUnicodeString& title, ZolCommandGlobalUndo* change,
                                       const OmbUndoRedoContext&, int)
{
  if (!ZolFrmEditor::GetCurrentEditor()) return nullptr;
  // Recorded first, so that SealNamed moves it into the new step with all else that is open.
  ZolUndoSteps::Record(change);
  return ZolUndoSteps::SealNamed(title);
}

#include "ZolQuickDimSelectionEngineExt.h"

#include "ZolAcquisitionAgent.h"
#include "ZolAgentSet.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimIntersectionAgentExt.h"
#include "ZolIView.h"
#include "ZolQelDimPathElementAgent.h"

ZOL_REGISTER(ZolQuickDimSelectionEngineExt, Implementation, ZolStateCommand, "ZolNull");

ZolQuickDimSelectionEngineExt::ZolQuickDimSelectionEngineExt(ZolCommand* father, const ZolString& name,
                                                             unsigned style)
    : ZolStateCommand(name, 0, ZolOwnedCommand), _style(style)
{
  SetFather(father);
}

ZolQuickDimSelectionEngineExt::~ZolQuickDimSelectionEngineExt() = default;

ZolString ZolQuickDimSelectionEngineExt::GetResourceFilename(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : "ZolQuickDimSelectionEngine";
}

void ZolQuickDimSelectionEngineExt::BuildGraph() { GetInitialState("FirstState"); }

ZolStatusChangeRC ZolQuickDimSelectionEngineExt::Activate(ZolCommand* from, ZolNotification* notification)
{
  return ZolStateCommand::Activate(from, notification);
}

ZolStatusChangeRC ZolQuickDimSelectionEngineExt::Cancel(ZolCommand* from, ZolNotification* notification)
{
  return ZolStateCommand::Cancel(from, notification);
}

void* ZolQuickDimSelectionEngineExt::SendCommandSpecificObject(const char*, ZolNotification*)
{
  return nullptr;
}

void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForSelection() { _mode = Selection; }
void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForDirection() { _mode = Direction; }
void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForPartialCurve() { _mode = PartialCurve; }
void ZolQuickDimSelectionEngineExt::SetView(const ZolIView_var& view)
{
  if (!_view) _view = view;
}
bool ZolQuickDimSelectionEngineExt::BeforeUndoCleanSelection(void*) { return true; }
bool ZolQuickDimSelectionEngineExt::BeforeRedoRestoreSelection(void*) { return true; }
void ZolQuickDimSelectionEngineExt::RestoreHighlightForSelectedElement() {}
void ZolQuickDimSelectionEngineExt::DropLastSelection() {}

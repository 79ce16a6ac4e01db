#include "ZolQelIndicationAgent.h"

#include "ZolQelCursorDefinition.h"
#include "ZolSelector.h"
#include "ZolViewer.h"
#include "ZolVisuHandle.h"

ZOL_REGISTER(ZolQelIndicationAgent, Implementation, ZolIndicationAgent, "ZolNull");

/** 0 shows the usual one. */
static void ShowInViewer(unsigned int cursor)
{
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZOL_ENSURE_PTR(viewer);
  ZolDialog* const blackBox = viewer->GetBlackBox();
  ZOL_ENSURE_PTR(blackBox);
  cursor ? blackBox->UseCursor(cursor) : blackBox->ResetCursor();
}

ZolQelIndicationAgent::ZolQelIndicationAgent(const ZolString& name, unsigned int style)
    : ZolIndicationAgent(name), _cursor(ZolQelCursorDefinition::DefineCursor(CursorOK)), _style(style)
{}

ZolQelIndicationAgent::~ZolQelIndicationAgent()
{
  ShowInViewer(0);
  ZolDialog::FreeCursor(_cursor);
}

void ZolQelIndicationAgent::SetCursorType(unsigned int type)
{
  ZOL_ENSURE_TRUE(type == UsualCursor || type == OwnCursor);
  _cursorType = type;
}

bool ZolQelIndicationAgent::IsWanted(const ZolCommand* from) const
{
  if (from->IsAKindOf(ZolSelector::ClassName())) return _style & OnElements;
  if (from->IsAKindOf(ZolIndicator::ClassName())) return _style & InFreeSpace;
  if (from->IsAKindOf(Zol2DVisuHandle::ClassName())) return _style & OnHandles;
  return true;
}

ZolBaseUnknown* ZolQelIndicationAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from, return nullptr);
  ShowInViewer(0);
  if (!IsWanted(from)) return nullptr;
  if (_cursorType == OwnCursor) ShowInViewer(_cursor);
  return ZolIndicationAgent::DecodeNotification(from, notification);
}

ZolStatusChangeRC ZolQelIndicationAgent::Cancel(ZolCommand*, ZolNotification*)
{
  if (_cursorType == OwnCursor) ShowInViewer(0);
  return ZolStatusChangeDone;
}

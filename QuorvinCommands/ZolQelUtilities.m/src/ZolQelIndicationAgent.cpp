/*
 * Takes indications only from the kinds of source that its style bits allow, and can show its own
 * cursor for them. Each notification first resets the cursor, then is tested by IsWanted, and only
 * then reaches the base class.
 */
#include "ZolQelIndicationAgent.h"

#include "ZolDialog.h"
#include "ZolQelCursorDefinition.h"
#include "ZolSelector.h"
#include "ZolVisuHandle.h"

ZOL_REGISTER(ZolQelIndicationAgent, Implementation, ZolIndicationAgent, "ZolNull");

ZolQelIndicationAgent::ZolQelIndicationAgent(const ZolString& name, unsigned int style)
    : ZolIndicationAgent(name), _cursor(ZolQelCursorDefinition::DefineCursor(CursorOK)), _style(style)
{}

ZolQelIndicationAgent::~ZolQelIndicationAgent()
{
  // The cursor must be out of use before it is freed.
  _shown.Leave();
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
  // A source of any other kind passes whatever the style says.
  return true;
}

ZolBaseUnknown* ZolQelIndicationAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from, return nullptr);
  // Done before the test, so that an unwanted source does not keep the cursor of a wanted one.
  _shown.Reset();
  if (!IsWanted(from)) return nullptr;
  if (_cursorType == OwnCursor) _shown.Show(_cursor);
  return ZolIndicationAgent::DecodeNotification(from, notification);
}

ZolStatusChangeRC ZolQelIndicationAgent::Cancel(ZolCommand*, ZolNotification*)
{
  _shown.Leave();
  return ZolStatusChangeDone;
}

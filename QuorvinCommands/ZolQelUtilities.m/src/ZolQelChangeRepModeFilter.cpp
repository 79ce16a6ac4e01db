/*
 * Changes the load mode of a clicked representation from within a selection filter. GetStatus
 * refuses every element, so nothing gets selected; its side effects are what matters. Unless
 * switching is automatic, an element in load mode 1 shows the special cursor, and an activation
 * changes its mode. The setting is read once, at construction.
 */
#include "ZolQelChangeRepModeFilter.h"

#include "PLMIRepresentationLoadMode.h"
#include "ZolApplicationFrame.h"
#include "ZolDlgDefCur.h"
#include "ZolPathElementAgent.h"
#include "ZolSettingRepository.h"
#include "ZolViewerEvents.h"

ZolQelChangeRepModeFilter::ZolQelChangeRepModeFilter(unsigned int mode)
    : _cursor(ZolDlgDefCur(0, 1, "CursorVisuMode.png")), _mode(mode)
{
  const ZolSysSettingRepository* const settings = ZolSysSettingRepository::GetRepository("Assembly");
  ZOL_ENSURE_PTR(settings);
  int isAutomatic = 0;  // then products load without a click
  ZOL_ENSURE_TRUE(settings->ReadAttr("autoSwitchMode", &isAutomatic) == 1);
  _loadsOnClick = isAutomatic != 1;
}

ZolQelChangeRepModeFilter::~ZolQelChangeRepModeFilter() { ZolDialog::FreeCursor(_cursor); }

unsigned char ZolQelChangeRepModeFilter::GetStatus(ZolCommand*, void*)
{
  constexpr int looksOnly = 1;
  auto* const agent = ZolSysDynamicCast<ZolPathElementAgent>(GetCommand());
  ZOL_CHECK_PTR(agent, return false);
  // Reset first, or the cursor of an earlier element would stay over one that has nothing to load.
  agent->SetNoSelectionCursor(0);
  if (!_loadsOnClick) return false;

  const ZolPathElement* const path = agent->GetValue();
  ZOL_CHECK_PTR(path, return false);
  const PLMIRepresentationLoadMode_var representation =
      path->FindElement(PLMIRepresentationLoadMode::ClassId());
  ZOL_CHECK_PTR(representation, return false);

  int loaded = 0;
  if (FAILED(representation->GetLoadMode(loaded)) || loaded != looksOnly) return false;
  const ZolNotification* const event = agent->GetNotification();
  if (event && event->IsAKindOf(ZolActivate::ClassName())) {
    ZolApplicationFrame::SetBusyCursor();
    // A filter made with mode 2 asks for load mode 3, any other for 2.
    representation->ChangeLoadMode(_mode == 2 ? 3 : 2);
  } else
    agent->SetNoSelectionCursor(_cursor);
  return false;
}

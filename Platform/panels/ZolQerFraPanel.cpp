/*
 * Wraps a content widget in a dockable window and passes the default action on as a click on the
 * chosen button.
 */
#include "ZolQerFraPanel.h"

#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"

ZOL_REGISTER(ZolQerFraPanel, Implementation, ZolVidFraPanel, "ZolNull");

ZolQerFraPanel::ZolQerFraPanel(ZolCommand* father, const ZolString& name, ZolVidWidget* content,
                               int allowedAreas, int initialArea, int)
    : ZolVidFraPanel(father, name)
{
  SetApplicativeWidget(content);
  SetAllowedDockAreas(allowedAreas);
  SetDockArea(initialArea);
}

void ZolQerFraPanel::SetDefaultButton(ZolVidCtlButton* button) { _defaultButton = button; }

bool ZolQerFraPanel::OnUserDefault()
{
  // The button is looked up at each press; with none set, the driver gets null.
  return ZolVidDriver::Click(ZolSysDynamicCast<ZolVidWidget>(_defaultButton.Get()));
}

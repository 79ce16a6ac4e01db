#pragma once
#include "ZolVidFraPanel.h"

class ZolVidCtlButton;

/** A dockable window around one panel. */
class ZolQerFraPanel : public ZolVidFraPanel {
  ZOL_CLASS(ZolQerFraPanel);

public:
  ZolQerFraPanel(ZolCommand* father, const ZolString& name, ZolVidWidget* content, int allowedAreas,
                 int initialArea, int = 1);

  /** Pressed by the Enter key; null for none. */
  void SetDefaultButton(ZolVidCtlButton* button);

protected:
  bool OnUserDefault() override;

private:
  ZolBaseUnknown_WR _defaultButton;
};

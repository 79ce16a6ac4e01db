#pragma once
#include "ZolBaseUnknown.h"

class ZolVidFraPanel;
ZOL_FORWARD(ZolIDrwTextTemplate);

/** Services on link templates. */
class ZolQelTextTemplateToolbox {
public:
  /** A panel around a ZolQelAnnLinkTemplate for the text; null when there is none. */
  static ZolVidFraPanel* CreateLinkTemplatePanel(const ZolIDrwTextTemplate_var& text, unsigned char flag);
};

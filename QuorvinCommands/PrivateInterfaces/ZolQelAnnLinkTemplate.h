#pragma once
#include "ZolVidCtl.h"

ZOL_FORWARD(ZolIDrwTextTemplate);

/** The panel that inserts link templates into a text. */
class ZolQelAnnLinkTemplate : public ZolVidCtl {
  ZOL_CLASS(ZolQelAnnLinkTemplate);

public:
  /** Shows the templates of another text, or of the same one after a change. */
  virtual HRESULT SetTextTemplate(const ZolIDrwTextTemplate_var& text) = 0;
};

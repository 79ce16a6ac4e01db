#pragma once
#include "ZolDlgDialog.h"

ZOL_FORWARD(ZolIDrwText);

/** The classic dialog that inserts link templates into a text, in place of the panel around a ZolQelAnnLinkTemplate. */
class ZolQelTextLinkTemplateDlg : public ZolDlgDialog {
  ZOL_CLASS(ZolQelTextLinkTemplateDlg);

public:
  /** Hidden until it is built. */
  explicit ZolQelTextLinkTemplateDlg(const ZolIDrwText_var& text);
  /** Fails when there is nothing to insert. */
  HRESULT Build();
  /** After a change of the text. */
  HRESULT UpdateSensitivity();
};

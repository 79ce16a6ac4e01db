/*
 * Constructs document windows that stay apart and are visible from the start.
 */
#include "ZolDlgDocument.h"

ZOL_REGISTER(ZolDlgDocument, Implementation, ZolDlgWindow, "ZolNull");

ZolDlgDocument::ZolDlgDocument(ZolDialog* parent, const ZolString& name, uint64_t style)
    : ZolDlgWindow(parent, name, style)
{
  StayApart();
  SetVisibility(ZolDlgShow);
}

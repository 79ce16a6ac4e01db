#include "ZolDlgDefCur.h"

#include "ZolDialog.h"

unsigned ZolDlgDefCur(int hotX, int hotY, const ZolString& image)
{
  return ZolDialog::DefineCursor({0, 0, hotX, hotY, image});
}

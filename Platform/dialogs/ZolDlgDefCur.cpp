/*
 * Makes a cursor of size 0 that is known by its image name.
 */
#include "ZolDlgDefCur.h"

#include "ZolDialog.h"
#include "ZolWantedImages.h"

unsigned ZolDlgDefCur(int hotX, int hotY, const ZolString& image)
{
  ZolWantedImages::Add(image);
  return ZolDialog::DefineCursor({0, 0, hotX, hotY, image});
}

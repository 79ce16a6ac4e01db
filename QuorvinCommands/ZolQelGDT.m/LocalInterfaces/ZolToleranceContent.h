#pragma once
#include "ZolQelReferenceItemData.h"

class ZolPathElement;
ZOL_FORWARD(ZolIDftGDT);

/** What tolerances can refer to on a sheet. */
struct ZolSheetDatums {
  ZolReferenceItems features;
  ZolReferenceItems references;  // of the other tolerances' lines
};
/** On the sheet in the path. */
ZolSheetDatums ZolFindDatums(const ZolPathElement& path, const ZolIDftGDT_var& tolerance);

/** The lines, texts and indicators of one tolerance replace those of another. */
void ZolCopyTolerance(const ZolIDftGDT_var& from, const ZolIDftGDT_var& to);

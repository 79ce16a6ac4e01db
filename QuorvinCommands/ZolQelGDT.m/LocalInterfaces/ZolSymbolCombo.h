#pragma once
#include "ZolEngineeringSymbols.h"

class ZolVidCtlCustomCombo;

/** Appends engineering symbols to a combo, which then shows its lines as flyouts do. */
void ZolShowSymbols(ZolVidCtlCustomCombo* combo, const ZolSymbolEntries& symbols);

/*
 * Sets the templates for the list and the top line, then appends the symbols after any lines
 * already present.
 */
#include "ZolSymbolCombo.h"

#include "ZolVidCtlCombo.h"

void ZolShowSymbols(ZolVidCtlCustomCombo* combo, const ZolSymbolEntries& symbols)
{
  combo->SetDataTemplate("ZolQeuVIDFlyoutItemEngSymb.nuvstyle", "ZolQeuEngSymbForCombo");
  combo->SetTopLineDataTemplate("ZolQeuVIDFlyoutItemEngSymb.nuvstyle", "ZolQeuEngSymbForTopLineCombo");
  for (const auto& symbol : symbols) combo->AppendLine(symbol);
}

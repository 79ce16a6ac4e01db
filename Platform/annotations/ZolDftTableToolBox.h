#pragma once
#include "ZolIDrwTable.h"
#include "ZolTypes.h"

class ZolAnnSplitOptions;

/** Services on tables of drawings. */
class ZolDftTableToolBox {
public:
  /** Rows times columns. */
  static int GetCellsMaxNumber();

  /** The least height that holds any row with the repeated ones. */
  static HRESULT GetMinSizeForSplit(ZolIDrwTable* table, const ZolAnnSplitOptions& options, double& height);
  /** The table keeps the first piece and heads the list; the others are new ones beside it. E_FAIL and nothing changed when
   * there is nothing to cut, or when a piece would have repeated rows only. */
  static HRESULT Split(ZolIDrwTable* table, const ZolAnnSplitOptions& options,
                       ZolListValZolBaseUnknown_var& tables);
};

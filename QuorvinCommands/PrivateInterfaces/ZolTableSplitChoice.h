/*
 * Holds the settings for splitting a table and turns them into the options object that carries out
 * the choice. The caller passes the style flags to each method, since they decide which fields
 * count: the same values can give another picture, row minimum or direction under another style.
 */
#pragma once
#include "ZolAnnSplitOptions.h"

/** What the user chooses for a split, whichever window shows it. */
struct ZolTableSplitChoice {
  enum Style : unsigned { FromCurrentLine = 1, TitleOnly = 2, CanBeInverted = 4, IsInverted = 16 };
  enum Mode { MaxRows = 0, MaxHeight = 1, CurrentLine = 2 };
  enum Distribution { Horizontal = 0, Vertical = 1 };

  int mode = MaxRows;
  int maxRows = 10;
  double maxHeight = 20;
  int distribution = Vertical;
  double distance = 10;
  bool repeatsHeader = false, repeatsFooter = false, repeatsTitle = false;
  int headerRows = 1, footerRows = 1;
  bool isReversed = false;

  bool GetInverted(unsigned style) const
  {
    /* IsInverted forces the inversion; isReversed counts only with CanBeInverted and is otherwise
       ignored. */
    return style & IsInverted || (style & CanBeInverted && isReversed);
  }
  /** One more than are repeated. */
  int GetLeastRows(unsigned style) const
  {
    if (style & TitleOnly && repeatsTitle) return headerRows + 1;
    /* With two header rows and one footer row, both repeated, this gives 2 + 1 + 1 = 4. */
    return (repeatsHeader ? headerRows + 1 : 1) + (repeatsFooter ? footerRows : 0);
  }
  /** The picture of the rows that are repeated. */
  const char* GetRepeatedRowsIcon(unsigned style) const
  {
    static constexpr const char* Icons[2][2][2] = {{{"I_Xqb_TableNoneNone1", "I_Xqb_TableNoneFooter"},
                                                    {"I_Xqb_TableHeaderNone", "I_Xqb_TableHeaderFooter"}},
                                                   {{"I_Xqb_TableNoneNone2", "I_Xqb_TableFooterNone"},
                                                    {"I_Xqb_TableNoneHeader", "I_Xqb_TableFooterHeader"}}};
    /* The flags serve as indices 0 or 1: not inverted, header without footer reads [0][1][0],
       I_Xqb_TableHeaderNone. */
    return Icons[GetInverted(style)][style & TitleOnly ? repeatsTitle : repeatsHeader][repeatsFooter];
  }
  ZolAnnSplitOptions GetOptions(unsigned style) const
  {
    ZolAnnSplitOptions options;
    /* Only the criterion of the chosen mode is activated; the other limit keeps its value here
       unused. */
    if (mode == MaxRows)
      options.ActivateMaxNumberOfRowsCriteria(maxRows);
    else if (mode == MaxHeight)
      options.ActivateMaxHeightCriteria(maxHeight);
    else
      options.ActivateCurrentSelectionCriteria();
    options.SetNewTableOffset(distribution != Vertical, distance);
    if (repeatsHeader || (style & TitleOnly && repeatsTitle))
      options.SetNumberOfHeaderRowsToRepeat(headerRows);
    if (repeatsFooter) options.SetNumberOfFooterRowsToRepeat(footerRows);
    options.SetInvertedMode(GetInverted(style));
    return options;
  }
};

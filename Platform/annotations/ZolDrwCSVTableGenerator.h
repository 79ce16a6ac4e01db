#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIView);

/** Makes tables from files with values that are separated by ";", "," or tabs. */
class ZolDrwCSVTableGenerator {
public:
  enum Status : int { Done = 0, Unreadable = 1, Empty = 2, TooLarge = 3, OpenQuote = 4, NoText = 5 };

  /** Point and height are those of the sheet: the table hangs from the point by its top left corner, and goes on beside
   * itself where it would be higher; 0: it is never split. On failure there is no table, and the user is told, but
   * of an empty or too large file. */
  static HRESULT CreateTableFromCSVFile(const ZolIView_var& view, const ZolMathPoint2D& point,
                                        double splitHeight, const ZolUnicodeString& path, int& status);
};

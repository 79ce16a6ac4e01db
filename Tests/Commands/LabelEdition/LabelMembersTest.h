#pragma once
#include "TextsTest.h"
#include "ZolIAnnLegendTableItem.h"

/** Labels, and the user who looks at their texts, tables and legends. */
class LabelMembersTest : public TextsTest {
protected:
  /** With a text "Hello" at its top left corner, which lies there; "Hello" is 10.5 wide and 3.5 high. With a note it has a
   * table of one row and two columns below it, each 20 wide and 10 high, and at (0, -30) a text "Note". */
  static ZolBaseUnknown_var AddLabel(const ZolIView_var& holder, const ZolMathPoint2D& at,
                                     bool isLarge = false);
  /** Its texts and tables: "Hello [A|B] Note". */
  static std::string Read(const ZolBaseUnknown_var& label);
  /** From 1. */
  static ZolBaseUnknown_var GetMember(const ZolBaseUnknown_var& label, int number);

  static void SetLegend(const ZolBaseUnknown_var& label, const char* legend);
  static std::string GetLegend(const ZolBaseUnknown_var& label);
};

#pragma once
#include "ViewTest.h"

class ZolVidWidget;
ZOL_FORWARD(ZolIDftGDT);

/** A view V at the origin of the sheet, with the lines L and K, datums A to C and the text T; a view W with a line at (300, 0); a
 * grid of 5. The user is at the tolerance command. */
class TolerancesTest : public ViewTest {
protected:
  TolerancesTest();

  static void Start();
  /** Places a tolerance that points at (20, 0) on L, or at (20, 100) on K. */
  static void PlaceOnL();
  static void PlaceOnK();

  // The panel

  static bool IsPanelOpen();
  /** In the shown page, if it is there, else anywhere. */
  static ZolVidWidget* Find(const char* name);
  static bool Click(const char* button);
  /** In place of what the field holds. */
  static void Type(const char* field, const ZolUnicodeString& text);
  static void PickDatum(int row, const char* list = "DatumList");
  static int CountPages();
  static void ShowPage(int line);
  /** In the combo of the line, from 1. */
  static int CountCharacteristics(int line);
  static void PickCharacteristic(int line, int index);
  /** The line as the panel has it: "<POSITION> 0.1 A B". */
  static std::string GetPage(int line);

  // The drawing

  std::vector<ZolIDftGDT_var> GetTolerances() const;
  /** Line by line, as above; upper and lower text stand around them when there are some. */
  static std::string Read(const ZolIDftGDT_var& tolerance);
  /** Of the only tolerance. */
  std::string Read() const;
  /** The only tolerance's top left corner. */
  ZolMathPoint2D GetCorner() const;

  ZolBaseUnknown_var L, K, T, datums[3];
};

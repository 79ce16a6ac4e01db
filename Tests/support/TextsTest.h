#pragma once
#include "ViewTest.h"

class ZolDlgDialog;
class ZolDlgEditor;
class ZolDrwTextEditDlg;

/** A drawing with one view at the origin of the sheet, a grid of 10, and the user at the text command. */
class TextsTest : public ViewTest {
public:
  /** The open text editor and its field, or null. */
  static ZolDlgDialog* GetDialog();
  static ZolDlgEditor* GetField();
  static void Type(const ZolUnicodeString& text);

protected:
  TextsTest();

  /** By a click on the command's button; the context as its header gives it. */
  static void StartTextCommand(int context = 1);
  static void PressAndRelease(const ZolMathPoint2D& point);
  /** Ends an edition: nothing lies there. */
  static void PressInFreeSpace() { PressAndRelease({-60, -60}); }

  /** Links a length of 12mm in place of these characters. */
  void LinkLength(const ZolIDrwText_var& text, int start, int end);
  std::vector<ZolIDrwText_var> GetTexts() const;
  /** One after the other. */
  std::string GetStrings() const;
};

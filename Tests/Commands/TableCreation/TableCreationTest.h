#pragma once
#include "ViewTest.h"
#include "ZolEngine.h"
#include "ZolIDrwTable.h"
#include "ZolVidWidget.h"

/** Plays the user who creates tables. Places are those on the sheet, sizes "columns x rows". */
class TableCreationTest : public ViewTest {
protected:
  TableCreationTest();

  static void Start(void* argument = nullptr) { ZolEngine::Start("ZolQelTableCreationCmd", argument); }
  /** Of cells of 10 by 20. */
  ZolIDrwTable_var AddTable(const ZolMathPoint2D& topLeft, int rows, int columns) const;
  /** And brings the tables up to date. */
  void MoveLine(const ZolBaseUnknown_var& line, const ZolMathVector2D& by) const;

  // The panel
  static ZolVidWidget* FindInPanel(const char* name);
  /** Empty while it is hidden. */
  static std::string GetPanelCounts();
  static std::string GetFocus();
  /** In place of what is selected, then a key. */
  static void Type(const ZolUnicodeString& text, ZolVidKey key);
  static void PressOk();

  // What stands above the drawing
  static std::string GetLabel();
  static std::string GetPreview();
  static std::string GetArrows();
  /** The buttons; "!" after the current one. */
  static std::string GetBar();
  static void PressBar(const char* item);
  static void RememberMode(int mode);
  static int GetRememberedMode();
  static void ExpectNothingLeft();

  // The tables of the active view
  std::vector<ZolIDrwTable_var> GetTables() const;
  /** Of the newest one. */
  std::string GetFrame() const;
  /** By one undo step, and selected alone. */
  void ExpectCreated(const std::string& table) const;
};

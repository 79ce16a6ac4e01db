#pragma once
#include "TableTest.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolViewerDriver.h"

/** Named points in a view, and the user of the command that tabulates their coordinates. */
class DimensionTablesTest : public TableTest {
protected:
  ZolBaseUnknown_var AddPoint(const ZolMathPoint2D& at, const char* name);
  void Select(std::initializer_list<ZolBaseUnknown_var> elements);
  /** The coordinates command on these points. */
  static void Start(const char* command = "ZolHostCoordDimTableCmd") { ZolEngine::Start(command); }
  void StartOn(std::initializer_list<ZolBaseUnknown_var> points)
  {
    Select(points);
    Start();
  }

  static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("ZolQelDimTableCreationFraDialog"); }
  static bool IsOpen() { return GetWindow() && GetWindow()->GetVisibleFlag(); }
  static ZolVidWidget* Find(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
  static void Click(const char* widget) { EXPECT_TRUE(ZolVidDriver::Click(Find(widget))) << widget; }
  /** In place of the former text. */
  static void Type(ZolVidWidget* editor, const char* text);
  static void Type(const char* editor, const char* text) { Type(Find(editor), text); }
  static void Enter(const char* spinBox, double value)
  {
    EXPECT_TRUE(ZolVidDriver::EnterValue(Find(spinBox), value)) << spinBox;
  }
  static double GetValue(const char* spinBox);
  static std::string ReadLabel(const char* name);
  static void Pick(const char* combo, int line)
  {
    EXPECT_TRUE(ZolVidDriver::Pick(Find(combo), line)) << combo;
  }
  /** The lines, the selected one in brackets. */
  static std::string ReadCombo(const char* name);
  static void PressOK() { EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK)); }
  /** OK, then a click there. */
  static void Finish(const ZolMathPoint2D& at = {200, 100});

  /** All tables of the view, each with its place. */
  std::string ReadTables() const;
  /** The texts of the view beside the tables, each with its place. */
  std::string ReadTexts() const;
  /** The drawn elements that can be seen. */
  int CountGeometry() const;
  /** Anything of the reference axis system, while the view holds three points and nothing else. */
  bool IsSymbolSeen() const;
};

#pragma once
#include "ViewTest.h"

class ZolVidWidget;

/** A drawing with a sheet "A", and the user at its sheets. */
class SheetsTest : public ViewTest {
protected:
  SheetsTest();
  ~SheetsTest() override;

  /** It does not become the current one. */
  ZolISheet_var AddSheet(const char* name, bool isDetail = false);
  /** In their order, the current one in brackets: "[A] B". */
  std::string Read() const;
  std::string Read(const ZolIDrawing_var& drawing) const;
  static void Select(std::initializer_list<ZolPathElement> paths);
  void Select(const ZolISheet_var& sheet) const { Select({MakePath({drawing, sheet})}); }

  /** The field of the panel in which a sheet gets its name; null while it is not there. */
  static ZolVidWidget* GetField();
};

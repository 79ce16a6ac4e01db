#pragma once
#include "ViewTest.h"

class ZolVidWidget;

/** The view V and, 300 to its right, W, with lines in them; a paper grid of 5. */
class LeaderSymbolTest : public ViewTest {
public:
  static void Click(const ZolMathPoint2D& point);
  static void DoubleClick(const ZolMathPoint2D& point);
  /** In a panel that can be seen, else null. */
  static ZolVidWidget* Find(const char* panel, const char* widget);
  /** Into its main editor, in place of what stands there. */
  static void Type(const char* panel, const char* editor, const ZolUnicodeString& text);
  static ZolUnicodeString Read(const char* panel, const char* editor);
  static void PressButton(const char* panel, const char* button);
  static bool CanBePicked(const ZolBaseUnknown_var& annotation);
  static ZolUnicodeString GetString(const ZolBaseUnknown_var& text);
  static ZolMathPoint2D GetLeaderEnd(const ZolBaseUnknown_var& annotation);
  static ZolMathPoint2D GetMiddle(const ZolBaseUnknown_var& annotation);
  static ZolMathPoint2D GetPlace(const ZolBaseUnknown_var& annotation);

protected:
  LeaderSymbolTest();

  /** Of a component, in the order of their creation. */
  static std::vector<ZolBaseUnknown_var> GetAll(const char* kind, const ZolIView_var& view);
  std::vector<ZolBaseUnknown_var> GetAll(const char* kind) const { return GetAll(kind, view); }
  /** By an act of its own, and what hangs on it after it. */
  void Move(const ZolBaseUnknown_var& geometry, const ZolMathVector2D& by) const;
  void UpdateAll() const;
  /** What they read: "[A][B]". */
  std::string GetTexts(const char* kind) const;

  const ZolBaseUnknown_var l = AddLine(view, {0, 0}, {50, 0}), k = AddLine(view, {0, 100}, {50, 100}),
                           ofOther = AddLine(other, {0, 0}, {50, 0});
};

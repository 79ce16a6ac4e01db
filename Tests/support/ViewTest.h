#pragma once
#include <map>
#include <optional>

#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolTest.h"

class ZolDialog;

/** A drawing with an active view, what tests put into it, and the user's mouse over it. */
class ViewTest : public ZolTest {
public:
  static ZolBaseUnknown_var AddLine(const ZolIView_var& view, const ZolMathPoint2D& from,
                                    const ZolMathPoint2D& to);
  static ZolPathElement MakePath(std::initializer_list<ZolBaseUnknown_var> objects);
  /** These alone, each with its path from the drawing. */
  static void Select(const std::vector<ZolBaseUnknown_var>& elements);
  /** Its image; empty for the usual one. */
  static std::string GetCursor();
  static std::string GetCursor(const ZolMathPoint2D& onSheet);
  /** The names of its entries: "/" for a line, "!" after a checked one, "-" after one that cannot be chosen. The entries of
   * sub-menus stand in brackets, if only one is given, its own. */
  static std::string ReadMenu(const ZolDialog* menu, const char* subMenu = nullptr);

protected:
  /** Where the views lie on the sheet. */
  explicit ViewTest(const ZolMathPoint2D& origin = {0, 0}, std::optional<ZolMathPoint2D> otherOrigin = {});

  /** In the active view. "Hello" is 10.5 wide and 3.5 high; a text hangs from its top left corner. */
  ZolIDrwText_var AddText(const ZolMathPoint2D& at, const ZolUnicodeString& string = "Hello");
  ZolIDrwText_var AddText(double x, double y, const ZolUnicodeString& string = "Hello")
  {
    return AddText({x, y}, string);
  }
  static ZolIDrwLeader_var AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                                     int location = 0);
  /** Of an element of the active view, with options beside it. */
  ZolVar<ZolPathElement> GetPath(const ZolBaseUnknown_var& element, ZolBaseUnknown* options = nullptr) const;

  /** Of the newest handle with that name, on the sheet. */
  static ZolMathPoint2D GetHandle(const char* name);
  /** By name; without the one that is the drawn text itself. */
  static std::map<std::string, ZolMathPoint2D> GetHandlePlaces();
  /** From there, with the left button. */
  static void Drag(const ZolMathPoint2D& from, const ZolMathVector2D& by, int steps = 3);
  /** As the application does it, whatever command runs. */
  static void Delete(const ZolBaseUnknown_var& element);

  ZolIDrawing_var drawing;
  ZolISheet_var sheet;
  ZolIView_var other;  // null without a place for it
  ZolIView_var view;   // the active one
};

#define EXPECT_POINT(X, Y, point) \
  EXPECT_LT(ZolMathPoint2D(X, Y).DistanceTo(point), 1e-4) << #point << " is " << testing::PrintToString(point)

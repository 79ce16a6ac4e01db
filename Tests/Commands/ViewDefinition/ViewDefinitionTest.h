#pragma once
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPartElement.h"
#include "ZolQelViewDefinition.h"
#include "ZolTest.h"

class ZolDialog;
class ZolDlgDialog;
class ZolHostChangeViewSupport;

/**
 * A layout of a 3D part, with two views on its XY plane that are turned by 0 and 40 degrees. In the part the planes P and Q lie at
 * heights of 20 and 30, and the line L runs along (1, 1, 0).
 */
class ViewDefinitionTest : public ZolTest {
protected:
  ViewDefinitionTest();

  ZolIView_var AddView(ZolQelViewType type = ZolQelProjectionView, double angle = 0);
  ZolVar<ZolPartElement> AddElement(const char* name, std::initializer_list<const char*> interfaces,
                                    const ZolMathPoint& place = {});
  static ZolHostChangeViewSupport& Support(const ZolIView_var& view);

  // ---- the user
  static void Select(std::initializer_list<ZolIView_var> views);
  /** By the type of its dialog. */
  static void Start(int dialogType, const char* command = "ZolHostViewDefinitionCmd");
  void Pick(const ZolVar<ZolPartElement>& element);
  /** Where nothing is. */
  static void ClickInSpace();
  static void Press(const char* check);
  static void Choose(const char* list, int line);
  static void Orient(ZolQelOrientationType type) { Choose("ViewCreationOrientation/pCmbType", type); }
  static void Spin(double degrees);
  static void Type(const char* editor, const char* text);

  // ---- what he sees
  /** Null once it is gone. */
  static ZolDlgDialog* GetDialog();
  static ZolDialog* Get(const char* name);
  static bool IsRunning();
  static bool CanPressOK();
  /** The support in the dialog: its name, then "follows", "isolated" or "differs", and "inverted" or "differs" there. */
  static std::string ReadSupport();
  /** "XAxis 25", "Paralleltoline L 0"; with "-" behind an angle that cannot be changed, and "?" behind one that differs. */
  static std::string ReadOrientation();
  /** How the view lies: "20 40 P" at the height 20, its first direction at 40 degrees, following P; "inverted" when its normal
   * points down. */
  static std::string Read(const ZolIView_var& view);
  std::string ReadBoth() { return Read(a) + ", " + Read(b); }

  ZolIDrawing_var layout;
  ZolISheet_var sheet;
  ZolVar<ZolPartElement> part, p, q, line;
  ZolIView_var a, b;
};

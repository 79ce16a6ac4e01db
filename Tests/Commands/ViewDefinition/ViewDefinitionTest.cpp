/*
 * Builds a layout of a 3D part and drives the view definition dialog the way a user would, then
 * writes what the dialog and the views show as short texts that can be compared. The input helpers
 * look up a control by its name in the visible dialog and hand it to a driver, which reports
 * whether it could act; a failure is recorded by EXPECT_TRUE and the test goes on. The readers
 * take their values from the controls or from the plane of a view. Helpers that use a control need
 * an open dialog, so a command has to be started first.
 */
#include "ViewDefinitionTest.h"

#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgSelectorList.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostChangeViewSupport.h"
#include "ZolIAlias.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

// The members are initialized in the order of their declaration, and later ones use earlier ones:
// AddView needs the sheet, and AddElement hangs its element on the part. Moving a declaration in
// the header would change that order.
ViewDefinitionTest::ViewDefinitionTest()
    : layout(ZolDrawingDriver::NewDrawing(1)),
      sheet(layout->GetCurrentSheet()),
      part(ZolTake(new ZolPartElement("Part", {"ZolIPrtPart", "ZolIUIActivate"}))),
      p(AddElement("P", {"ZolIMfPlane"}, {0, 0, 20})),
      q(AddElement("Q", {"ZolIMfPlane"}, {0, 0, 30})),
      line(AddElement("L", {"ZolLine"})),
      a(AddView()),
      b(AddView(ZolQelProjectionView, 40))
{
  line->SetDirection({1, 1, 0});
  ZolDrawingObject::Find(layout)->SetScene(part);
}

ZolIView_var ViewDefinitionTest::AddView(ZolQelViewType type, double angle)
{
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  Support(view).SetViewType(type);
  Support(view).SetRotationAngleAroundViewSupportNormal(angle);
  return view;
}

ZolVar<ZolPartElement> ViewDefinitionTest::AddElement(const char* name,
                                                      std::initializer_list<const char*> interfaces,
                                                      const ZolMathPoint& place)
{
  const auto element = ZolTake(new ZolPartElement("Element", interfaces, place));
  // Read prints this alias when a view follows the element.
  element->SetAlias(name);
  part->AddChild(element);
  return element;
}

ZolHostChangeViewSupport& ViewDefinitionTest::Support(const ZolIView_var& view)
{
  return *ZolHostChangeViewSupport::Find(view);
}

// ---- the user

void ViewDefinitionTest::Select(std::initializer_list<ZolIView_var> views)
{
  ZolCSO* const selection = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  const ZolEngine::Turn turn;
  selection->Empty();
  for (const ZolIView_var& view : views) selection->AddElement(ZolTake(ZolSktEditorToolbox::BuildPath(view)));
}

void ViewDefinitionTest::Start(int dialogType, const char* command)
{
  // The type travels in the pointer argument itself; it is a number and points to nothing.
  ZolEngine::Start(command, reinterpret_cast<void*>(static_cast<std::intptr_t>(dialogType)));
}

void ViewDefinitionTest::Pick(const ZolVar<ZolPartElement>& element)
{
  ZolPathElement path;
  // Climbs from the element to the root and puts each parent in front, so that the path names the
  // whole chain.
  for (ZolFeatureObject* level = element; level; level = level->GetParent()) path.AddFatherElement(level);
  ZolViewerDriver::ClickOn(&path, {});
}

void ViewDefinitionTest::ClickInSpace() { ZolViewerDriver::Click(ZolMathPoint2D(-60, -50)); }

void ViewDefinitionTest::Press(const char* check) { EXPECT_TRUE(ZolDlgDriver::Press(Get(check))) << check; }

void ViewDefinitionTest::Choose(const char* list, int line)
{
  EXPECT_TRUE(ZolDlgDriver::Choose(Get(list), line)) << list;
}

void ViewDefinitionTest::Spin(double degrees)
{
  EXPECT_TRUE(ZolDlgDriver::SpinShown(dynamic_cast<ZolDlgSpinner*>(Get("pSpnAngle")), degrees));
}

void ViewDefinitionTest::Type(const char* editor, const char* text)
{
  auto* const target = dynamic_cast<ZolDlgEditor*>(Get(editor));
  // Selects up to 1000 characters from the start, so that the typing replaces the old text instead
  // of adding to it.
  EXPECT_TRUE(ZolDlgDriver::Select(target, 0, 1000));
  EXPECT_TRUE(ZolDlgDriver::Type(target, text));
}

// ---- what he sees

ZolDlgDialog* ViewDefinitionTest::GetDialog()
{
  // The name is compared by its beginning, and a hidden window is passed over, so a dialog that
  // still exists but is not shown counts as gone.
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (std::string(window->GetName().Text()).starts_with("ViewCreationDlg") &&
        window->GetVisibility() == ZolDlgShow)
      return dynamic_cast<ZolDlgDialog*>(window);
  return nullptr;
}

ZolDialog* ViewDefinitionTest::Get(const char* name) { return ZolDlgDriver::Find(GetDialog(), name); }

bool ViewDefinitionTest::IsRunning() { return ZolEngine::GetActiveCommand() != nullptr; }

bool ViewDefinitionTest::CanPressOK()
{
  return GetDialog()->GetButtonSensitivity(ZolDlgDialog::OKButton) == ZolDlgEnable;
}

static std::string ReadLine(const char* selector, ZolDialog* dialog)
{
  return dynamic_cast<ZolDlgSelectorList*>(ZolDlgDriver::Find(dialog, selector))->GetLine(0).ToUtf8();
}

static std::string ReadCheck(const char* name, ZolDialog* dialog, const char* checked, const char* unchecked)
{
  const auto* const check = dynamic_cast<ZolDlgCheckButton*>(ZolDlgDriver::Find(dialog, name));
  // The third state stands in the sensitivity and not in the state of the button, so it is asked
  // first; otherwise views that differ would read as checked or unchecked.
  if (check->GetSensitivity() == ZolDlgThirdState) return " differs";
  return check->GetState() == ZolDlgCheck ? checked : unchecked;
}

// With a support P, a cleared first check and a set second one this gives "P follows inverted".
// The parts bring their own space in front, so an empty one leaves no gap.
std::string ViewDefinitionTest::ReadSupport()
{
  ZolDialog* const dialog = GetDialog();
  return ReadLine("ViewCreationSupport/pSelectorReference", dialog) +
         ReadCheck("pAssociativityCheck", dialog, " isolated", " follows") +
         ReadCheck("pChkInvertNormal", dialog, " inverted", "");
}

std::string ViewDefinitionTest::ReadOrientation()
{
  static constexpr const char* Types[] = {"Implicit", "XAxis",          "YAxis",
                                          "ZAxis",    "Paralleltoline", "Normaltosurface"};
  // The selected index goes straight into Types, so the names have to stand in the order of the
  // list, and a line must be selected.
  const int type = dynamic_cast<ZolDlgCombo*>(Get("ViewCreationOrientation/pCmbType"))->GetSelect();
  const auto* const spinner = dynamic_cast<ZolDlgSpinner*>(Get("pSpnAngle"));
  std::string text = Types[type];
  if (type >= ZolQelParallelToLine)
    text += " " + ReadLine("ViewCreationOrientation/pSelectorReference", GetDialog());
  // The spinner holds radians: a value of pi / 6 is written as 30.
  text += " " + std::to_string(std::lround(spinner->GetValue() * 180 / ZolPI));
  if (spinner->GetSensitivity() == ZolDlgDisable) text += "-";
  return spinner->GetSensitivity() == ZolDlgThirdState ? text + "?" : text;
}

std::string ViewDefinitionTest::Read(const ZolIView_var& view)
{
  const ZolMathPlane plane = ZolViewObject::Find(view)->GetViewPlane();
  ZolMathPoint origin;
  ZolMathVector right, up, normal;
  plane.GetOrigin(origin);
  plane.GetDirections(right, up);
  plane.GetNormal(normal);
  // The angle is measured in the XY plane from the X axis: a first direction of (0.77, 0.64, 0)
  // gives 40. The Z part is ignored.
  const double angle = std::atan2(right.GetY(), right.GetX()) * 180 / ZolPI;
  std::string text = std::to_string(std::lround(origin.GetZ())) + " " + std::to_string(std::lround(angle));
  ZolBaseUnknown_var reference;
  Support(view).GetSupportReference(reference);
  // Without a reference, or with one that has no alias, no name follows the angle.
  if (const ZolIAlias_var alias = reference) {
    ZolUnicodeString name;
    alias->GetAlias(name);
    text += " " + name.ToUtf8();
  }
  return normal.GetZ() < 0 ? text + " inverted" : text;
}

/*
 * Draws profiles and describes the fills of a view as one line of text, so that tests can compare
 * the whole result at once. GetFills walks through the fills with GetFill, which counts from 1,
 * until there is none left. Start hands a number to a command, and GetMessage sums up the dialogs
 * shown so far.
 */
#include "AreaFillTest.h"

#include <cmath>

#include "ZolAreaFillObject.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolPatternObject.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"

AreaFillTest::Elements AreaFillTest::AddBox(const ZolIView_var& view, const ZolMathPoint2D& corner,
                                            double width, double height)
{
  const ZolMathVector2D right(width, 0), up(0, height);
  // Each side starts where the one before it ends, and tests rely on the order: 0 is the lower
  // side, 1 the right, 2 the upper, 3 the left.
  return {AddLine(view, corner, corner + right), AddLine(view, corner + right, corner + right + up),
          AddLine(view, corner + right + up, corner + up), AddLine(view, corner + up, corner)};
}

ZolBaseUnknown_var AreaFillTest::AddCircle(const ZolIView_var& view, const ZolMathPoint2D& center,
                                           double radius)
{
  return ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center.Data(), radius));
}

void AreaFillTest::Move(const ZolBaseUnknown_var& line, const ZolMathPoint2D& from, const ZolMathPoint2D& to)
{
  // Only the curve is exchanged. The element stays the same one, so a fill that follows it can
  // notice the change.
  ZolSysDynamicCast<ZolCurveObject>(line)->SetCurve(std::make_unique<ZolPlaneLine>(from, to));
}

ZolBaseUnknown_var AreaFillTest::GetFill(const ZolIView_var& view, int number)
{
  return ZolViewObject::Find(view)->FindChild<ZolAreaFillObject>(number);
}

std::string AreaFillTest::GetFills(const ZolIView_var& view)
{
  // Indexed by the kind of the pattern, so the order has to match the numbers of that enumeration.
  // A fill without a pattern reads as "plain".
  static const char* const Patterns[] = {"plain", "hatched", "dotted", "colored", "motif"};
  std::string text;
  for (int i = 1; auto* const fill = ZolSysDynamicCast<ZolAreaFillObject>(GetFill(view, i)); ++i) {
    double size = 0;
    for (const ZolAreaLoop& loop : fill->GetArea()) size -= ZolMeasureArea({loop});
    // For a single loop the two steps leave its measure: -800 + 2 * 800 = 800.
    size += 2 * ZolMeasureArea(fill->GetArea());
    const ZolPatternObject* const pattern = fill->GetPattern();
    text += (i > 1 ? ", " : "") + std::to_string(std::lround(size));
    if (fill->GetArea().size() > 1) text += "(" + std::to_string(fill->GetArea().size()) + ")";
    text += std::string(" ") + Patterns[pattern ? pattern->GetDescription().kind : 0];
    if (fill->GetMode()) text += " free";
  }
  return text;
}

void AreaFillTest::Start(const char* command, int argument)
{
  // The argument travels as a pointer but is a plain number; it is widened first to the size of a
  // pointer.
  ZolEngine::Start(command, reinterpret_cast<void*>(static_cast<std::intptr_t>(argument)));
}

std::string AreaFillTest::GetMessage()
{
  // The count covers earlier messages of the test too, so a second one reads "2 ...", whatever the
  // first was.
  const auto& messages = ZolDlgDriver::Messages();
  return messages.empty() ? "" : std::to_string(messages.size()) + " " + messages.back().name.Text();
}

int AreaFillTest::CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }

/*
 * Helpers shared by the tests of these commands: they build geometry in the current view, edit and
 * select it, and turn lines and warnings into short text. Edits and selections run inside an
 * engine turn that lasts until the helper returns. GetLines walks the children of a view and
 * describes center and axis lines in child order, while GetWarnings translates messages back into
 * their keys and empties the list.
 */
#include "DressUpTest.h"

#include <cstdio>

#include "ZolDlgDriver.h"
#include "ZolDressUpObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolMsgCatalog.h"
#include "ZolUndoRequest.h"

ZolBaseUnknown_var DressUpTest::AddCircle(const Point& center, double radius)
{
  return ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center.Data(), radius));
}

ZolBaseUnknown_var DressUpTest::AddEllipse(const Point& center, const ZolMathVector2D& major, double minor)
{
  // The length of the major vector is half the major axis, so (0,10) gives an upright ellipse
  // reaching 10 from its center. The angles 0 to 2 pi close it.
  return ZolTake(ZolI2DWFFactory_var(view)->CreateEllipse(center.Data(), major.Data(), major.Norm(), minor, 0,
                                                          2 * ZolPI));
}

void DressUpTest::Move(const ZolBaseUnknown_var& element, const ZolMathVector2D& by)
{
  const ZolEngine::Turn turn;
  auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(element);
  feature->Transform(ZolMathTransformation2D(by));
  feature->UpdateState();
  // Makes the move a step of its own, which a single Undo takes back.
  ZolUndoCommand::Create("Move");
}

void DressUpTest::Select(std::initializer_list<ZolPathElement> paths)
{
  const ZolEngine::Turn turn;
  // The new selection replaces the old one. The paths passed in are constant, so the selection
  // gets clones.
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  for (const ZolPathElement& path : paths)
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(ZolTake(path.Clone()));
}

static std::string ToText(double number)
{
  char text[40];
  // Rounds to thousandths, so tiny errors don't show. Adding 0.0 turns a negative zero into plain
  // 0, which would otherwise print as "-0". As %g keeps six digits, 1234.567 prints as 1234.57.
  std::snprintf(text, sizeof text, "%g", std::round(number * 1000) / 1000 + 0.0);
  return text;
}
static std::string ToText(const ZolMathPoint2D& point)
{
  return ToText(point.GetX()) + "," + ToText(point.GetY());
}

static std::string Describe(ZolCenterLineObject& line)
{
  ZolListOfDouble endX, endY, directionX, directionY, starts, lengths;
  line.GetGeometry(endX, endY, directionX, directionY, starts, lengths);
  ZolMathPoint2D* points = nullptr;
  int count = 0;
  // The array is handed over to the caller, hence the delete[] below. Its first point is the
  // center.
  line.GetPoints(points, count);
  std::string text = !line.IsThread()                                             ? ""
                     : line.GetThreadKind() == ZolCenterLineObject::ThreadKind(1) ? "tap "
                                                                                  : "thread ";
  text += ToText(points[0]) + ":";
  delete[] points;
  const bool areEqual =
      std::all_of(lengths.begin(), lengths.end(), [&](double l) { return std::abs(l - lengths[1]) < 1e-9; });
  // The list counts from 1. Four equal branches give "0,0: 12", others "50,0: 12 7 12 7 at 90".
  for (int i = 1; i <= (areEqual ? 1 : 4); ++i) text += " " + ToText(lengths[i]);
  // The first branch sets the angle, which is left out when it is 0.
  const double angle = std::atan2(directionY[1], directionX[1]) * ZolRadianToDegree;
  return std::abs(angle) > 1e-9 ? text + " at " + ToText(angle) : text;
}

std::string DressUpTest::GetLines(const ZolIView_var& view)
{
  std::string all;
  const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  for (int i = 1; i <= holder->GetChildCount(); ++i) {
    std::string text;
    if (auto* const centerLine = dynamic_cast<ZolCenterLineObject*>(holder->GetChild(i)))
      text = Describe(*centerLine);
    else if (auto* const axisLine = dynamic_cast<ZolAxisLineObject*>(holder->GetChild(i)))
      text = ToText(axisLine->GetCurve().GetStart()) + " - " + ToText(axisLine->GetCurve().GetEnd());
    else
      continue;
    all += (all.empty() ? "" : "; ") + text;
  }
  return all;
}

std::string DressUpTest::GetWarnings()
{
  // A warning shows up in the result only if its key is listed here, so a new one has to be added.
  static constexpr const char* Keys[] = {"ZolQavAxisLineInvalidViews", "ZolQavAxisLineInvalidEdge",
                                         "ZolQavAxisLineInvalidEdges", "ZolQavAxisLineCreationFailed",
                                         "ZolQavAxlNonAssoc",          "ZolQavAxlCtrlNonAssoc",
                                         "ZolQavCtrlNonAssoc",         "ZolQavCenterLineCreationFailed",
                                         "ZolQavThreadCreationFailed", "ZolQavThreadNonAssoc"};
  std::string warnings;
  for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages()) {
    EXPECT_EQ("DressUpBox", message.name);
    EXPECT_EQ("Warning", message.title);
    for (const char* const key : Keys)
      if (message.text == ZolMsgCatalog::BuildMessage("VelmoraCommandsErrorCatalog", key))
        warnings += (warnings.empty() ? "" : ", ") + std::string(key);
  }
  // Without this the next call would report the same messages again.
  ZolDlgDriver::ClearMessages();
  return warnings;
}

/*
 * Builds the drawing that the tests on details share and turns its state into short strings that
 * can be compared. Read and ReadLines both go through ReadAll, which walks the children of a view
 * and leaves the wording to a function for one kind of child. Coordinates are rounded to whole
 * numbers on the way, so small numerical differences do not show. The remaining methods act as the
 * user does, in the tree or the viewer, or ask for the state that results.
 */
#include "DetailsTest.h"

#include <sstream>

#include "IDMCurve2D.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDscTransfoCommands.h"
#include "ZolViewerDriver.h"

// An object that has no ZolIAlias gives an empty name.
static std::string GetName(const ZolBaseUnknown_var& object)
{
  ZolUnicodeString name;
  if (const ZolIAlias_var named = object) named->GetAlias(name);
  return name.ToUtf8();
}

static std::string Round(const ZolMathPoint2D& point)
{
  return "(" + std::to_string(std::lround(point.GetX())) + ", " + std::to_string(std::lround(point.GetY())) +
         ")";
}

// Children are counted from 1, and those without the wanted interface are skipped. The blank is
// written before an element once something has been written, so skipped children leave no gaps.
// The view has to be a ZolFeatureObject.
template <class Interface, class Write>
static std::string ReadAll(const ZolIView_var& view, Write write)
{
  std::ostringstream all;
  const auto* const holder = ZolSysDynamicCast<ZolFeatureObject>(view);
  for (int i = 1; i <= holder->GetChildCount(); ++i) {
    const ZolVar<Interface> found = holder->GetChild(i);
    if (!found) continue;
    if (all.tellp()) all << " ";
    write(found, all);
  }
  return all.str();
}

// The members are initialised in the order of their declaration, and parts has to come first
// because both details are added to it.
DetailsTest::DetailsTest()
    : parts(ZolDrawingDriver::AddSheet(drawing, "Parts", 1)),
      bolt(ZolDrawingDriver::AddDetail(parts, "Bolt")),
      nut(ZolDrawingDriver::AddDetail(parts, "Nut"))
{
  AddLine(bolt, {0, 0}, {20, 0});
  AddLine(nut, {0, -50}, {10, -50});
  // Tests begin on the sheet of the view; those that work in a detail switch to parts themselves.
  drawing->SetCurrentSheet(sheet);
}

ZolI2DDitto_var DetailsTest::AddDitto(const ZolIView_var& view, const ZolIView_var& detail,
                                      const ZolMathPoint2D& at, double scale, double degrees)
{
  // The first pair is where the x axis goes, the second where the y axis goes, the third the
  // origin. Scale 2 and 90 degrees give {0, 2, -2, 0, x, y}, so the point (10, 0) lands 20 above
  // the origin of the ditto.
  const double c = scale * std::cos(degrees * ZolDegreeToRadian),
               s = scale * std::sin(degrees * ZolDegreeToRadian);
  const double place[] = {c, s, -s, c, at.GetX(), at.GetY()};
  return ZolDrawingDriver::AddDitto(view, detail, place);
}

std::string DetailsTest::Read(const ZolIView_var& view)
{
  return ReadAll<ZolI2DDitto>(view, [](const ZolI2DDitto_var& ditto, std::ostream& out) {
    void* detail = nullptr;
    ditto->GetDetail(ZolIView::ClassId(), &detail);
    const ZolIDscTransfoCommands_var place = ditto;
    double x = 0, y = 0, scale = 1, angle = 0;
    place->GetPosition(x, y), place->GetScale(scale), place->GetAngle(angle);
    out << GetName(ZolTake(static_cast<ZolIView*>(detail))) << Round({x, y});
    if (std::abs(scale - 1) > 1e-6) out << "x" << scale;
    // The angle is rounded to whole degrees, and one that rounds to 0 is left out.
    if (const long degrees = std::lround(angle * ZolRadianToDegree)) out << "@" << degrees;
  });
}

std::string DetailsTest::ReadLines(const ZolIView_var& view)
{
  return ReadAll<IDMCurve2D>(view, [](const IDMCurve2D_var& line, std::ostream& out) {
    double from[2], to[2];
    line->GetEndPoints(from, to);
    out << Round({from[0], from[1]}) << "-" << Round({to[0], to[1]});
  });
}

// The parameter hides the member of the same name. The result is true only if the pick succeeded
// and the sheet has really become active.
bool DetailsTest::GoTo(const ZolISheet_var& sheet) const
{
  return ZolEngine::PickInTree(MakePath({drawing, sheet}), 2) && sheet->IsActiveSheet();
}

bool DetailsTest::IsMultiSheetModeOn() const
{
  bool isOn = false;
  ZolIDftMultiSheetMode_var(drawing)->GetMultiSheetMode(isOn);
  return isOn;
}

void DetailsTest::Click(double x, double y) { ZolViewerDriver::Click(ZolMathPoint2D(x, y)); }

std::string DetailsTest::GetSelection()
{
  std::string names;
  for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
    names += (names.empty() ? "" : " ") + GetName(path->GetLeafElement());
  return names;
}

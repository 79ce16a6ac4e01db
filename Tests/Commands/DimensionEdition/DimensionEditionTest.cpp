/*
 * Implements what the tests of dimension commands share: making dimensions in the view, starting
 * commands, and describing the result as text. Add and Measure create a dimension and then move
 * its line to the wanted place. GetLayout walks through the children of the view and writes
 * dimensions and systems in their order, so that a test can compare a whole arrangement with one
 * string. The system mode is read and written in the preferences of the session, so it is not tied
 * to a fixture object.
 */
#include "DimensionEditionTest.h"

#include <cstdio>

#include "ZolDimensionObject.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimSystem.h"
#include "ZolViewerDriver.h"

ZolIDrwDimDimension_var DimensionEditionTest::Add(ZolDrwDimType type, const std::vector<Point>& measured,
                                                  const Point& line)
{
  const ZolIDrwDimDimension_var dimension = ZolDrawingDriver::AddDimension(view, type, measured);
  dimension->Move(line, 2, 0);
  return dimension;
}

// Add(0, 40, 20), for example, measures from (0, 0) to (40, 0) and has its line at y = 20.
ZolIDrwDimDimension_var DimensionEditionTest::Add(double from, double to, double height)
{
  return Add(ZolDrwDimDistance, {{from, 0}, {to, 0}}, {from, height});
}

ZolIDrwDimDimension_var DimensionEditionTest::Measure(ZolDrwDimType type,
                                                      const std::vector<ZolBaseUnknown_var>& elements,
                                                      const Point& line)
{
  // Begins as a distance between two points that merely serve to create the object. Type and
  // elements are put into its record afterwards.
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {30, 0}});
  auto* const object = ZolDimensionObject::Find(dimension);
  object->Modify([&](ZolDimensionRecord& record) {
    record.type = type;
    for (const auto& element : elements)
      record.elements.push_back({ZolBaseUnknown_WR(element->GetImpl()), Point(0, -30)});
  });
  // The dimension is updated from the changed record first, and its line is moved after that.
  object->Update(0);
  dimension->Move(line, 2, 0);
  return dimension;
}

void DimensionEditionTest::Click(const Point& at) { ZolViewerDriver::Click(at); }

void DimensionEditionTest::Start(const char* command, const char* argument)
{
  // A local string whose address is handed over, so it is valid only until Start returns. Without
  // an argument the command gets null and not an empty string.
  ZolString text = argument ? argument : "";
  ZolEngine::Start(command, argument ? &text : nullptr);
}

// Calls itself for the children of a system. Children that are neither system nor dimension are
// passed over, together with what is below them.
static void Describe(const ZolFeatureObject& father, std::string& text)
{
  for (int i = 1; i <= father.GetChildCount(); ++i) {
    ZolFeatureObject* const child = father.GetChild(i);
    const ZolIDrwDimSystem_var system = child;
    const ZolIDrwDimDimension_var dimension = child;
    if (!system && !dimension) continue;
    // No comma at the very start or right after an opening bracket: after "1[" the first measure
    // follows directly, the next one after ", ".
    if (!text.empty() && text.back() != '[') text += ", ";
    if (system) {
      text += std::to_string(system->GetSystemType()) + "[";
      Describe(*child, text);
      text += "]";
      continue;
    }
    ZolMathPoint2D from, to, first, second, middle;
    ZolIDrwDimDimensionLine_var line;
    dimension->GetDefinitionPoints(from, to);
    dimension->GetDimLine(line);
    line->GetPoints(first, second, middle);
    char part[80];
    // The height is rounded to three decimals, so that 19.99999 from a calculation reads as 20.
    std::snprintf(part, sizeof part, "%g-%g at %g", from.GetX(), to.GetX(),
                  std::round(middle.GetY() * 1000) / 1000);
    text += part;
  }
}

std::string DimensionEditionTest::GetLayout() const
{
  std::string text;
  Describe(*ZolSysDynamicCast<ZolFeatureObject>(view), text);
  return text;
}

double DimensionEditionTest::GetValue(const ZolIDrwDimDimension_var& dimension)
{
  double value = 0;
  dimension->GetMeasuredValue(value);
  return value;
}

static ZolSysPreferenceRepository& GetSession()
{
  return *ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
}

int DimensionEditionTest::GetSystemMode()
{
  // This value is returned if reading the preference leaves the variable untouched.
  int mode = 1;
  GetSession().ReadPreference("DrwPrefDimSystemSel", &mode);
  return mode;
}

void DimensionEditionTest::SetSystemMode(int mode)
{
  GetSession().WritePreference("DrwPrefDimSystemSel", &mode);
}

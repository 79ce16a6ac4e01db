/*
 * Plays the user of the dimension commands and puts the outcome into strings that a test can
 * compare. Input goes through the viewer and dialog drivers or straight into the editor's shown
 * fields. Results come from the children of the view, which are numbered from 1, and from the
 * selection of the current editor.
 */
#include "QuickDimensionTest.h"

#include <cstdio>

#include "Zol2DDimension.h"
#include "ZolDimensionGeometry.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolISpecObject.h"
#include "ZolViewerDriver.h"

void QuickDimensionTest::AddPoint(const Point& at)
{
  const double place[2] = {at.GetX(), at.GetY()};
  ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
}

void QuickDimensionTest::AddCircle(const Point& center, double radius)
{
  const double place[2] = {center.GetX(), center.GetY()};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(place, radius));
}

void QuickDimensionTest::EnterNumber(const char* agent, double value)
{
  const ZolEngine::Turn turn;
  const ZolSO shown = *ZolFrmEditor::GetCurrentEditor()->GetSDO();
  // The first field with this name takes the value and ends the search. When none has it, the test
  // fails but goes on.
  for (int i = 0; i < shown.GetSize(); ++i)
    if (auto* const field = dynamic_cast<Zol2DDimension*>(shown[i]); field && field->GetName() == agent) {
      EXPECT_TRUE(field->Enter(value));
      return;
    }
  ADD_FAILURE() << agent << " is not shown";
}

void QuickDimensionTest::Start(const char* command, ZolDrwDimMode mode)
{
  // The command gets the address of a parameter, which is valid only until this function returns.
  EXPECT_TRUE(ZolEngine::Start(command, &mode)) << command;
}

void QuickDimensionTest::Click(const Point& at) { ZolViewerDriver::Click(at); }
void QuickDimensionTest::Move(const Point& to) { ZolViewerDriver::MoveTo(to); }

void QuickDimensionTest::Choose(const char* entry, const Point& at)
{
  ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(at);
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, entry))) << entry << " in " << ReadMenu(menu);
}

// Goes through the children in order and writes each system in brackets, calling itself for what
// is inside; other children are passed over. A dimension of type 2 and value 50, followed by a
// system of two, gives "2: 50, [2: 10, 2: 20]".
static void Describe(const ZolFeatureObject& father, std::string& text)
{
  for (int i = 1; i <= father.GetChildCount(); ++i) {
    ZolFeatureObject* const child = father.GetChild(i);
    if (ZolIDrwDimSystem_var(child)) {
      text += text.empty() ? "[" : ", [";
      Describe(*child, text);
      text += "]";
    } else if (const ZolIDrwDimDimension_var dimension = child) {
      double value = 0;
      dimension->GetMeasuredValue(value);
      // Angles are measured in radians, so a right angle becomes 90 here.
      if (ZolIsAngleType(dimension->GetDimType())) value /= ZolDegreeToRadian;
      // The first entry of a system follows its bracket directly, without a comma.
      if (!text.empty() && text.back() != '[') text += ", ";
      text += std::to_string(dimension->GetDimType()) + ": ";
      char number[40];
      // Rounding hides numerical noise, and %g drops trailing zeros: 49.99999 becomes "50". It
      // also keeps just six significant digits, so 1234.567 becomes "1234.57".
      std::snprintf(number, sizeof number, "%g", std::round(value * 1000) / 1000);
      text += number;
    }
  }
}

std::string QuickDimensionTest::GetDimensions() const
{
  std::string text;
  Describe(*dynamic_cast<ZolFeatureObject*>(view->GetImpl()), text);
  return text;
}

ZolIDrwDimDimension_var QuickDimensionTest::GetNewest() const
{
  const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  // Searches backwards, as the last child is the newest. Dimensions inside a system are not found,
  // since only direct children are looked at.
  for (int i = holder->GetChildCount(); i >= 1; --i)
    if (const ZolIDrwDimDimension_var dimension = holder->GetChild(i)) return dimension;
  return {};
}

ZolIDrwDimSystem_var QuickDimensionTest::GetSystem() const
{
  const auto* const holder = dynamic_cast<ZolFeatureObject*>(view->GetImpl());
  for (int i = 1; i <= holder->GetChildCount(); ++i)
    if (const ZolIDrwDimSystem_var system = holder->GetChild(i)) return system;
  return {};
}

std::string QuickDimensionTest::GetSelected()
{
  std::string text;
  // A type appears once for each selected path, so two selected objects of one type give its name
  // twice.
  for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths()) {
    ZolString type;
    ZolISpecObject_var(path->GetLeafElement())->GetTypeName(type);
    text += (text.empty() ? "" : ", ") + std::string(type);
  }
  return text;
}

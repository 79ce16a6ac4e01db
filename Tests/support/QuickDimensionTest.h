#pragma once
#include "ViewTest.h"
#include "ZolDrwDimType.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"

/** A view at the origin of its sheet, in which the user makes dimensions. */
class QuickDimensionTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;
  using ViewTest::ViewTest;

  ZolBaseUnknown_var AddLine(const Point& from, const Point& to) { return ViewTest::AddLine(view, from, to); }

  void AddPoint(const Point& at);
  void AddCircle(const Point& center, double radius);

  /** Such as "ZolDrwLengthDistanceDimCmd"; the generic one by default. */
  static void Start(const char* command = "ZolDrwQuickDimCmd", ZolDrwDimMode mode = ZolDrwDimModeSingle);
  static void Click(const Point& at);
  static void Move(const Point& to);

  /** In the menu of a right click. */
  static void Choose(const char* entry, const Point& at = {-100, -100});

  /** Into a field of the tool palette. */
  static void EnterNumber(const char* agent, double value);

  /** The dimensions of the drawing in their order, type and value each: "2: 50, 4: 90". Angles are in degrees. */
  std::string GetDimensions() const;
  ZolIDrwDimDimension_var GetNewest() const;
  /** The first dimension system; null without. */
  ZolIDrwDimSystem_var GetSystem() const;
  /** The types of what is selected. */
  static std::string GetSelected();
};

/*
 * Plays the work on views: a filter hides construction elements, a detail is clipped by a circle,
 * and views get their names. Views are picked in the tree or by a click on the sheet before the
 * command that needs them starts. ClipDetail ends by opening the front view, so what follows it
 * works in that view.
 */
#include "Bracket.h"
#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

void HideConstruction(const Bracket& bracket)
{
  PickInTree({bracket.drawing, bracket.sheet, bracket.front}, 1);
  ZolEngine::Start("ZolHostEditFilterCmd");
  const std::initializer_list<ZolMathPoint2D> lines = {{85, 135}, {85, 125}},
                                              points = {{70, 140}, {130, 140}, {70, 120}, {130, 120}};
  // Copying an initializer_list copies no elements: both loops read the arrays behind lines and
  // points, two and then four places.
  for (const auto& places : {lines, points})
    for (const ZolMathPoint2D& place : places) ZolViewerDriver::Click(place);
  ZolVidDriver::Click(ZolVidDriver::Find(ZolVidDriver::FindWindow("ZolQelEditFilterCmd"), "OkButton"));
  ClickInFreeSpace();
  Tell("A filter hides the construction");
}

void ClipDetail(const Bracket& bracket)
{
  ZolEngine::Start("ZolQelClipViewClipCmd");
  // The last point lies 16 to the right of the middle, which gives the circle its radius.
  const ZolMathPoint2D edge(116, 54), middle(130, 50), onCircle(146, 50);
  for (const ZolMathPoint2D& point : {edge, middle, onCircle}) ZolViewerDriver::Click(point);
  ClickInFreeSpace();
  Tell("The detail of the chamfer ends at a circle");

  // Two clicks stand for a double-click, which makes the view active instead of just selecting it.
  PickInTree({bracket.drawing, bracket.sheet, bracket.front}, 2);
  Tell("The front view is worked on again");
}

void AddNamesOfViews()
{
  SelectAll({{200, 130}, {120, 54}});
  ZolEngine::Start("ZolQel2DAddViewNameTextCmd");
  ClickInFreeSpace();
  Tell("The section and the detail show their names");

  const ZolMathPoint2D name(204, 103);
  ZolViewerDriver::Click(name);
  // From (204, 103) down to (204, 92).
  ZolViewerDriver::Drag(name, name + ZolMathVector2D(0, -11));
  ClickInFreeSpace();
  Tell("That of the section makes room for dimensions");
}

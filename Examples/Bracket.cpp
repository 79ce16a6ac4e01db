/*
 * Builds the drawing on which the scenes work, from geometry and without commands. The constructor
 * makes the drawing, its sheets and views, then passes the views to the Draw functions, which use
 * coordinates of the view. They draw through an Outline, which joins a view, a part and a line
 * width; a null part gives lines that belong to no part, such as the frame. The scenes click at
 * fixed points of the sheet, so a changed size or place here moves what they aim at.
 */
#include "Bracket.h"

#include <cmath>

#include "ZolDrawingDriver.h"
#include "ZolGeneratedItem.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAlias.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolKnowledge.h"
#include "ZolParameterObject.h"
#include "ZolPlaneCurve.h"
#include "ZolTypeDictionary.h"

namespace {

/** Draws the edges of a part into a view, in its coordinates. */
class Outline {
public:
  Outline(const ZolIView_var& view, ZolFeatureObject* part, unsigned width = 2)
      : _view(view), _part(part), _width(width)
  {}

  /** Flat faces of the part end in it. */
  void AddLine(const ZolMathPoint2D& from, const ZolMathPoint2D& to) const
  {
    const ZolBaseUnknown_var edge = Add(ZolPlaneLine(from, to));
    // Arcs get no face here, and lines without a part, such as those of the frame, get none
    // either.
    if (_part) ZolDrawingDriver::AddFace(edge, 0, 1, _part);
  }
  void AddLoop(const std::vector<ZolMathPoint2D>& corners) const
  {
    // The remainder closes the loop: with five corners, the last line goes from corner 4 back to
    // corner 0.
    for (std::size_t i = 0; i < corners.size(); ++i) AddLine(corners[i], corners[(i + 1) % corners.size()]);
  }
  /** Angles in quarters of a turn. */
  ZolBaseUnknown_var AddArc(const ZolMathPoint2D& center, double radius, int from = 0, int to = 4) const
  {
    // From 1 to 2 is the arc from 90 to 180 degrees; the defaults give the full circle.
    return Add(ZolPlaneEllipse(center, {radius, 0}, 1, from * ZolPI / 2, to * ZolPI / 2));
  }

  /** Both sides of a threaded hole around its axis: the thread itself, and the bore that carries it. */
  void AddThread(const ZolMathPoint2D& from, const ZolMathPoint2D& to, double diameter, double bore) const
  {
    const ZolMathDirection2D along(to - from);
    for (const double side : {-0.5, 0.5}) {
      // Half a diameter to either side: for the thread from (6, 0) to (6, 10), the bore of 4.5 has
      // its lines at x = 3.75 and 8.25, the thread of 6 at x = 3 and 9.
      const ZolMathVector2D out = along.Turned90() * side;
      AddLine(from + out * bore, to + out * bore);
      const Outline thin(_view, _part, 1);
      // Add instead of AddLine: this line has the part as its geometry too, and gets no face.
      auto* const thread = ZolSysDynamicCast<ZolGeneratedCurve>(
          thin.Add(ZolPlaneLine(from + out * diameter, to + out * diameter), _part));
      thread->SetAxis(from, to);
      thread->SetItemType('s');  // hatching goes across it
    }
  }

private:
  /** Only edges with geometry of their own are more than lines of the picture. */
  ZolBaseUnknown_var Add(const ZolPlaneCurve& curve, ZolFeatureObject* geometry = nullptr) const
  {
    const ZolBaseUnknown_var edge = ZolDrawingDriver::AddGeneratedItem(_view, &curve, {}, _part, geometry);
    ZolVisPropertiesValues look;
    look.SetWidth(_width);
    ZolIVisProperties_var(edge)->SetPropertiesAtt(look, ZolVisWidth, ZolVisLines);
    return edge;
  }

  ZolIView_var _view;
  // Not owned; null for lines outside the part.
  ZolFeatureObject* _part;
  unsigned _width;
};

// In the front view, which stands at (60, 110), so the first is at (70, 140) on the sheet. The
// order gives the numbers 1 to 4, and DrawConstruction relies on it to join opposite holes.
const ZolMathPoint2D Holes[] = {{10, 30}, {70, 30}, {10, 10}, {70, 10}};

void DrawFront(const Outline& outline)
{
  constexpr double Length = 80, Height = 40, Corner = 5;
  outline.AddLine({Corner, 0}, {Length - Corner, 0});
  outline.AddLine({Length, Corner}, {Length, Height - Corner});
  outline.AddLine({Length - Corner, Height}, {Corner, Height});
  outline.AddLine({0, Height - Corner}, {0, Corner});
  const ZolMathPoint2D corners[] = {{Length - Corner, Height - Corner},
                                    {Corner, Height - Corner},
                                    {Corner, Corner},
                                    {Length - Corner, Corner}};
  // The centres follow the quadrants, so corner i takes quarter i: the upper right one goes from 0
  // to 90 degrees, the upper left one from 90 to 180.
  for (int i = 0; i < 4; ++i) outline.AddArc(corners[i], Corner, i, i + 1);
  // Its ends lie on the rounded corners: 3 above the centre of an arc of radius 5, the arc is 4 to
  // the side, at x = 1.
  outline.AddLine({1, Height - 2}, {Length - 1, Height - 2});  // the chamfer
  outline.AddArc({40, 20}, 10);

  const auto type = ZolKnowledgeType::Add("Hole");
  type->AddAttribute(ZolAttributeInfos("Number"));
  ZolTypeDictionary::Get()->Add({"Machining", "Machining", {type}});
  for (int i = 0; i < 4; ++i) {
    ZolKnowledgeData* const data = ZolKnowledgeData::Attach(outline.AddArc(Holes[i], 3));
    data->SetType(type);
    data->SetValue("Number", std::to_string(i + 1).c_str());
  }
}

void DrawSide(const Outline& outline)
{
  // The step from (12, 38) to (10, 40) is the chamfer; the lines at 10 and 30 bound the bore of
  // radius 10 around y = 20.
  outline.AddLoop({{0, 0}, {12, 0}, {12, 38}, {10, 40}, {0, 40}});
  outline.AddLine({0, 10}, {12, 10});
  outline.AddLine({0, 30}, {12, 30});
  outline.AddThread({6, 0}, {6, 10}, 6, 4.5);
}

/** The places of the holes lie on the diagonals of a rectangle. */
void DrawConstruction(const ZolIView_var& view)
{
  const ZolI2DWFFactory_var factory = view;
  for (int i = 0; i < 4; ++i) {
    const double place[] = {Holes[i].GetX(), Holes[i].GetY()};
    // The ZolString is needed on the left: with a bare literal, + would move a pointer instead of
    // appending.
    ZolIAlias_var(ZolTake(factory->CreatePoint(place)))->SetAlias(ZolString("#") + (i + 1));
  }
  const Outline construction(view, nullptr, 1);
  construction.AddLine(Holes[0], Holes[3]);
  construction.AddLine(Holes[1], Holes[2]);
}

/** The chamfer, around its middle; the edges go on beyond the frame. */
void DrawDetail(const Outline& outline, const Outline& frame)
{
  // Lengths are those of the part; at 4 : 1 the frame has a radius of 16 on the sheet.
  constexpr double Radius = 4, Reach = Radius + 0.2;
  outline.AddLine({-Reach, 1}, {-1, 1});
  outline.AddLine({-1, 1}, {1, -1});
  outline.AddLine({1, -1}, {1, -Reach});
  frame.AddArc({0, 0}, Radius);
}

/** The frame of the sheet and its title block. */
void DrawFrame(const Outline& outline)
{
  outline.AddLoop({{10, 10}, {287, 10}, {287, 200}, {10, 200}});
  outline.AddLoop({{187, 10}, {287, 10}, {287, 40}, {187, 40}});
  outline.AddLine({187, 25}, {287, 25});
}

/** A detail: a letter in a regular polygon. */
void AddSymbol(const ZolISheet_var& symbols, const char* name, const char* letter, const ZolMathPoint2D& at,
               int corners)
{
  const ZolIView_var view = ZolDrawingDriver::AddDetail(symbols, name);
  ZolIDftViewPositioning_var(view)->SetPosition(at);
  constexpr double Radius = 3.5;
  std::vector<ZolMathPoint2D> outline;
  for (int i = 0; i < corners; ++i) {
    // The first corner is at (3.5, 0) from the centre, where AddLegend clicks on the symbol.
    const double angle = 2 * ZolPI * i / corners;
    outline.emplace_back(Radius * std::cos(angle), Radius * std::sin(angle));
  }
  Outline(view, nullptr, 1).AddLoop(outline);
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(view)->CreateText(0, 0, letter);
  ZolIDrwTextProperties_var(text)->SetAnchorPoint(ZolDrwAnchorMiddleCenter);
}

}  // namespace

// Members are initialised in the order of the header, which matters: the sheet comes from the
// drawing, and the views need the sheet.
Bracket::Bracket()
    : drawing(ZolDrawingDriver::NewDrawing(1)),
      sheet(drawing->GetCurrentSheet()),
      detail(ZolDrawingDriver::AddView(sheet, 1, {130, 50}, 0, 4)),
      side(ZolDrawingDriver::AddView(sheet, 1, {200, 110})),
      front(ZolDrawingDriver::AddView(sheet, 1, {60, 110})),
      library(ZolDrawingDriver::AddSheet(drawing, "Library")),
      symbols(ZolDrawingDriver::AddSheet(drawing, "Symbols", 1)),
      part(ZolTake(new ZolFeatureObject("MechanicalPart")))
{
  part->SetAlias("Bracket");
  // The same 80 as Length in DrawFront; the two are not linked.
  part->AddChild(ZolTake(new ZolParameterObject(ZolParameterObject::Length, 80)));
  DrawFront(Outline(front, part));
  for (const ZolIView_var& view : {side, detail}) ZolDrawingDriver::SetGeneration(view, part, 3);
  DrawSide(Outline(side, part));
  DrawDetail(Outline(detail, part), Outline(detail, nullptr, 1));
  ZolDrawingDriver::ShowBackground(detail, 1);
  ZolIAlias_var(side)->SetAlias("Section A-A");
  ZolIAlias_var(detail)->SetAlias("Detail B (4:1)");
  DrawConstruction(front);
  ZolDrawingDriver::NewFilterOwner(front, "Bracket");
  // The cutting line at x = 40 goes through the middle of the bore and 6 beyond the plate at both
  // ends.
  ZolDrawingDriver::AddCallout(front, 0, {40, 46}, {40, -6}, side);
  // (11, 39) is the middle of the chamfer, and the second point is 4 away, the radius of the frame
  // in DrawDetail.
  ZolDrawingDriver::AddCallout(side, 2, {11, 39}, {11, 43}, detail);
  ZolBaseUnknown_var background;
  sheet->GetMainView(background);
  DrawFrame(Outline(background, nullptr, 1));
  ZolDrawingDriver::AddView(library, 1, {0, 0});
  AddSymbol(symbols, "Checked", "C", {0, 0}, 4);
  AddSymbol(symbols, "Sealed", "S", {20, 0}, 6);
  // The other sheets were added and filled since, so the session is put back on the main one.
  drawing->SetCurrentSheet(sheet);
}

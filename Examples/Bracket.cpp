#include "Bracket.h"

#include "ZolDrawingDriver.h"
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
    if (_part) ZolDrawingDriver::AddFace(edge, 0, 1, _part);
  }
  void AddLoop(const std::vector<ZolMathPoint2D>& corners) const
  {
    for (std::size_t i = 0; i < corners.size(); ++i) AddLine(corners[i], corners[(i + 1) % corners.size()]);
  }
  /** Angles in quarters of a turn. */
  ZolBaseUnknown_var AddArc(const ZolMathPoint2D& center, double radius, int from = 0, int to = 4) const
  {
    return Add(ZolPlaneEllipse(center, {radius, 0}, 1, from * ZolPI / 2, to * ZolPI / 2));
  }

  /** Both sides of a threaded hole around its axis: the thread itself, and the bore that carries it. */
  void AddThread(const ZolMathPoint2D& from, const ZolMathPoint2D& to, double diameter, double bore) const
  {
    const ZolMathDirection2D along(to - from);
    for (const double side : {-0.5, 0.5}) {
      const ZolMathVector2D out = along.Turned90() * side;
      AddLine(from + out * bore, to + out * bore);
      const Outline thin(_view, _part, 1);
      ZolDrawingDriver::SetAxis(thin.Add(ZolPlaneLine(from + out * diameter, to + out * diameter), _part),
                                from, to);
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
  ZolFeatureObject* _part;
  unsigned _width;
};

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
  for (int i = 0; i < 4; ++i) outline.AddArc(corners[i], Corner, i, i + 1);
  outline.AddArc({40, 20}, 10);

  const auto type = ZolKnowledgeType::Add("Hole");
  type->AddAttribute(ZolAttributeInfos("Number"));
  ZolTypeDictionary::Get()->Add({"Machining", "Machining", {type}});
  const ZolMathPoint2D holes[] = {{10, 30}, {70, 30}, {10, 10}, {70, 10}};
  for (int i = 0; i < 4; ++i) {
    ZolKnowledgeData* const data = ZolKnowledgeData::Attach(outline.AddArc(holes[i], 3));
    data->SetType(type);
    data->SetValue("Number", std::to_string(i + 1).c_str());
  }
}

void DrawSide(const Outline& outline)
{
  outline.AddLoop({{0, 0}, {12, 0}, {12, 38}, {10, 40}, {0, 40}});
  outline.AddLine({0, 10}, {12, 10});
  outline.AddLine({0, 30}, {12, 30});
  outline.AddThread({6, 0}, {6, 10}, 6, 4.5);
}

/** The frame of the sheet and its title block. */
void DrawFrame(const Outline& outline)
{
  outline.AddLoop({{10, 10}, {287, 10}, {287, 200}, {10, 200}});
  outline.AddLoop({{187, 10}, {287, 10}, {287, 40}, {187, 40}});
  outline.AddLine({187, 25}, {287, 25});
}

}  // namespace

Bracket::Bracket()
    : drawing(ZolDrawingDriver::NewDrawing()),
      sheet(drawing->GetCurrentSheet()),
      side(ZolDrawingDriver::AddView(sheet, 1, {200, 110})),
      front(ZolDrawingDriver::AddView(sheet, 1, {60, 110})),
      library(ZolDrawingDriver::AddSheet(drawing, "Library")),
      part(ZolTake(new ZolFeatureObject("MechanicalPart")))
{
  part->SetAlias("Bracket");
  part->AddChild(ZolTake(new ZolParameterObject(ZolParameterObject::Length, 80)));
  DrawFront(Outline(front, part));
  ZolDrawingDriver::SetGeneration(side, part, 3);
  DrawSide(Outline(side, part));
  ZolBaseUnknown_var background;
  sheet->GetMainView(background);
  DrawFrame(Outline(background, nullptr, 1));
  ZolDrawingDriver::AddView(library, 1, {0, 0});
  drawing->SetCurrentSheet(sheet);
}

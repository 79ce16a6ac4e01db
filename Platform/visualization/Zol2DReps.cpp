/*
 * Implements the leaf reps that do more than pass a shape on. Each sets its bounding element in
 * its constructor, and DrawShading later sends the stored geometry to the render. Marks sized on
 * the screen get an infinite box, since their model extent changes with the zoom. Some drawing
 * calls return a record, which is completed afterwards with a texture image or symbol data.
 */
#include "Zol2DReps.h"

#include <cmath>

#include "ZolImage.h"
#include "ZolLineEnd.h"

ZOL_REGISTER(Zol2DLineRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DPolygonRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DPerforatedPolygonRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DArcCircleRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DAnnotationTextRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DPointRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DSymbolRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DArrowSymbolRep, Implementation, Zol2DRep, "ZolNull");

namespace {

constexpr float PointSize = 1;  // screen millimetres

Zol2DBoundingBox EverywhereBox()
{
  Zol2DBoundingBox box;
  box.SetState(Zol2DBoundingBox::Infinite);
  return box;
}

}  // namespace

// The local array lives only inside the lambda, which is enough because ZolLineShape copies the
// points.
Zol2DLineRep::Zol2DLineRep(const ZolMathPoint2Df& a, const ZolMathPoint2Df& b)
    : ZolShapeRep([&] {
        const float points[] = {a.GetX(), a.GetY(), b.GetX(), b.GetY()};
        return ZolLineShape(points, 2, 1);
      }())
{}

// Setting null gives back the reference still held.
Zol2DPerforatedPolygonRep::~Zol2DPerforatedPolygonRep() { SetGraphicMaterial(nullptr); }

void Zol2DPerforatedPolygonRep::SetGraphicMaterial(ZolGraphicMaterial* material)
{
  // The new pointer is stored before the old one is released, so the member never refers to a
  // material already given up. Passing the same material again also balances: the caller's extra
  // reference replaces the one released.
  if (ZolGraphicMaterial* const old = std::exchange(_material, material)) old->Release();
}

void Zol2DPerforatedPolygonRep::DrawShading(ZolRender& render, int)
{
  ZolDrawList::Record* const record = _shape.Draw(render);
  const ZolTexturePixelImage* const texture = _material ? _material->GetTexture() : nullptr;
  // Drawing may yield no record, and the material or its texture may be missing; the polygon then
  // stays as drawn.
  if (record && texture) record->image = texture->GetPixelImage();
}

Zol2DPointRep::Zol2DPointRep(const ZolMathPoint2Df& at, int symbolType) : _at(at), _symbolType(symbolType)
{
  SetBoundingElement(EverywhereBox());
}

void Zol2DPointRep::DrawShading(ZolRender& render, int) { render.DrawSymbol(_at, _symbolType, PointSize, 0); }

Zol2DSymbolRep::Zol2DSymbolRep(const ZolMathPoint2Df& at, float size, int symbolType, int modelUnits)
    : _at(at), _size(size), _symbolType(symbolType), _modelUnits(modelUnits)
{
  const float half = size / 2;
  // In model units a size of 4 at (10, 10) gives 8 to 12 on both axes.
  SetBoundingElement(
      modelUnits ? Zol2DBoundingBox(at.GetX() - half, at.GetX() + half, at.GetY() - half, at.GetY() + half)
                 : EverywhereBox());
}

void Zol2DSymbolRep::DrawShading(ZolRender& render, int)
{
  render.DrawSymbol(_at, _symbolType, _size, _modelUnits);
}

Zol2DArrowSymbolRep::Zol2DArrowSymbolRep(const ZolMathPoint2Df& tip, const ZolMathVector2Df& direction,
                                         float size, float halfAngle, int symbolType, int)
    : _symbolType(symbolType)
{
  const ZolLineEnd& end = ZolLineEnd::Find(symbolType);
  const ZolMathVector2D along = ZolMathDirection2D{ZolMathVector2D(direction)} * double(size);
  const ZolMathVector2D across = along.Turned90() * (end.isArrow ? std::tan(halfAngle) : 1);
  // Starting at the tip keeps the box finite and includes the tip even if no point of the end lies
  // there.
  Zol2DBoundingBox box(tip.GetX(), tip.GetX(), tip.GetY(), tip.GetY());
  for (const ZolMathPoint2D& point : end.points) {
    const ZolMathPoint2Df place(ZolMathPoint2D(tip) + along * point.GetX() + across * point.GetY());
    _points.insert(_points.end(), {place.GetX(), place.GetY()});
    box.AddPoint(place.GetX(), place.GetY());
  }
  SetBoundingElement(box);
}

void Zol2DArrowSymbolRep::DrawShading(ZolRender& render, int)
{
  const ZolLineEnd& end = ZolLineEnd::Find(_symbolType);
  // The count comes from the table, the coordinates from the constructor; both use the same symbol
  // code, so they must go on matching.
  const int count = static_cast<int>(end.points.size());
  ZolDrawList::Record* const record =
      render.DrawContours(1, &count, _points.data(), end.fillMode, ZolRecordKind::Symbol);
  if (!record) return;
  record->closed = end.isClosed;
  record->symbol = _symbolType;
}

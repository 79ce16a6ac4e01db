/*
 * Draws the reps in space and works out the spheres around them. Bags set a placement and go on to
 * their children through DrawChildren(), while leaves send lines or primitives of their own.
 * GetBoundingElement() runs ComputeSphere() on each call, so no sphere has to be marked as
 * outdated. SetMatrix(), AddGP(), Modify() and SetBody() end in Changed(), because they alter what
 * is drawn.
 */
#include "Zol3DReps.h"

#include "ZolGraphicPrimitive.h"
#include "ZolRender.h"

ZOL_REGISTER(Zol3DRep, Implementation, ZolRep, "ZolNull");
ZOL_REGISTER(Zol3DBagRep, Implementation, Zol3DRep, "ZolNull");
ZOL_REGISTER(Zol2DTo3DRep, Implementation, Zol3DRep, "ZolNull");
ZOL_REGISTER(Zol3DCustomRep, Implementation, Zol3DRep, "ZolNull");
ZOL_REGISTER(Zol3DLineRep, Implementation, Zol3DRep, "ZolNull");
ZOL_REGISTER(ZolSurfacicRep, Implementation, Zol3DRep, "ZolNull");

void Zol3DBoundingSphere::Add(const Zol3DBoundingSphere& other)
{
  if (other.IsEmpty()) return;
  const ZolMathPoint here(_centre), there(other._centre);
  const double distance = here.DistanceTo(there);
  // The larger of two nested spheres is kept as it is. An empty one is replaced before its
  // negative radius can enter the sums below.
  if (IsEmpty() || distance + _radius <= other._radius) {
    *this = other;
    return;
  }
  if (distance + other._radius <= _radius) return;
  // The new sphere just touches the far sides of both. Radius 1 at x = 0 and radius 1 at x = 4
  // give radius (4 + 1 + 1) / 2 = 3 and a centre moved by (3 - 1) / 4 of the way, to x = 2. The
  // distance is not 0 here, since one of two concentric spheres holds the other and was dealt with
  // above.
  const double radius = (distance + _radius + other._radius) / 2;
  _centre = ZolMathPointf(here + (there - here) * ((radius - _radius) / distance));
  _radius = static_cast<float>(radius);
}

void Zol3DBagRep::SetMatrix(const Zol4x4Matrix& matrix)
{
  // Setting the same placement again announces no change.
  if (_matrix == matrix) return;
  _matrix = matrix;
  Changed();
}

void Zol3DBagRep::DrawShading(ZolRender& render, int level)
{
  render.Place(_matrix);
  render.DrawChildren(*this, level);
}

Zol3DBoundingSphere Zol3DBagRep::ComputeSphere() const
{
  Zol3DBoundingSphere all;
  // The length of the x axis stands for the scale in every direction, so the radius fits as long
  // as the matrix scales its three axes alike.
  const float scale = static_cast<float>(ZolMathVector(_matrix.GetXAxis()).Norm());
  for (const ZolRep* rep : *GetChildList())
    if (const auto* const child = dynamic_cast<const Zol3DRep*>(rep)) {
      const Zol3DBoundingSphere& sphere = child->GetBoundingElement();
      if (!sphere.IsEmpty()) all.Add({_matrix * sphere.GetCenter(), sphere.GetRadius() * scale});
    }
  return all;
}

Zol2DTo3DRep* Zol2DTo3DRep::CreateRep(Zol2DRep* child, const ZolMathPointf& origin,
                                      const ZolMathVectorf& first, const ZolMathVectorf& second, int mode)
{
  if (!child) return nullptr;
  auto* const rep =
      new Zol2DTo3DRep({ZolMathPoint(origin), ZolMathVector(first), ZolMathVector(second)}, mode);
  rep->AddChild(child);
  return rep;
}

void Zol2DTo3DRep::DrawShading(ZolRender& render, int level)
{
  render.PlaceOn(_plane);
  render.DrawChildren(*this, level);
}

Zol3DBoundingSphere Zol2DTo3DRep::ComputeSphere() const
{
  Zol2DBoundingBox box;
  for (ZolRep* rep : *GetChildList())
    if (auto* const child = dynamic_cast<Zol2DRep*>(rep)) {
      // Unlike a sphere, a flat box has to be computed before it is read.
      child->ComputeBoundingElement(1);
      // An infinite box would leave no finite sphere.
      if (!child->GetBoundingElement().IsInfinite()) box.Add(child->GetBoundingElement());
    }
  if (box.IsEmpty()) return {};
  // The diagonal becomes the diameter: a box of 6 by 8 on unit axes gives radius 5. This surrounds
  // the box when the two axes of the plane are at right angles.
  const ZolMathPoint corner = _plane.PointAt(box.GetXMin(), box.GetYMin());
  const ZolMathPoint opposite = _plane.PointAt(box.GetXMax(), box.GetYMax());
  return {ZolMathPointf((corner + opposite) / 2), static_cast<float>(corner.DistanceTo(opposite) / 2)};
}

// Named with its class because a virtual call from a destructor does not reach further derived
// classes anyway.
Zol3DCustomRep::~Zol3DCustomRep() { Zol3DCustomRep::DestroyContent(); }

void Zol3DCustomRep::DestroyContent()
{
  // The list is emptied before the first Destroy(), so a second call, such as the one from the
  // destructor, finds nothing to destroy again.
  for (const auto& [primitive, attributes] : std::exchange(_primitives, {})) primitive->Destroy();
}

// Takes ownership. Each entry is destroyed on its own, so a primitive may be added only once.
void Zol3DCustomRep::AddGP(ZolGraphicPrimitive* primitive, const ZolGraphicAttributeSet& attributes)
{
  ZOL_ENSURE_PTR(primitive);
  _primitives.emplace_back(primitive, attributes);
  Changed();
}

ZolGraphicPrimitive* Zol3DCustomRep::GetGP(int i) const
{
  return i >= 1 && i <= GetGPCount() ? _primitives[i - 1].first : nullptr;
}

void Zol3DCustomRep::DrawShading(ZolRender& render, int)
{
  for (const auto& [primitive, attributes] : _primitives) render.DrawPrimitive(primitive, attributes);
}

// Null points leave an empty line, whatever the count.
void Zol3DLineRep::Modify(const float* points, int count)
{
  _points.clear();
  for (int i = 0; points && i < count; ++i)
    _points.emplace_back(points[3 * i], points[3 * i + 1], points[3 * i + 2]);
  Changed();
}

void Zol3DLineRep::DrawShading(ZolRender& render, int) { render.Draw3DLine(_points); }

// Grows point by point from spheres of radius 0. The result holds the points but depends on their
// order and need not be the smallest.
Zol3DBoundingSphere Zol3DLineRep::ComputeSphere() const
{
  Zol3DBoundingSphere all;
  for (const ZolMathPoint& point : _points) all.Add({ZolMathPointf(point), 0});
  return all;
}

// `which` outside 0 to 2 throws std::out_of_range. Changed() is not called, as DrawShading() does
// not read these sets.
void ZolSurfacicRep::SetSecondaryAttributeSet(int which, int index, const ZolGraphicAttributeSet& attributes)
{
  _secondary.at(which) = {index, attributes};
}

void ZolSurfacicRep::SetBody(const ZolPolyhedron& body)
{
  _body = body;
  Changed();
}

void ZolSurfacicRep::DrawShading(ZolRender& render, int)
{
  for (const ZolPolyhedron::Face& face : _body.faces)
    for (const std::vector<int>& loop : face) {
      // The first vertex is repeated to close the outline: 0, 1, 2 is drawn as 0, 1, 2, 0. A loop
      // must have at least one vertex, because front() of an empty vector is undefined.
      std::vector<ZolMathPoint> border;
      for (const int vertex : loop) border.push_back(_body.vertices[vertex]);
      border.push_back(border.front());
      render.Draw3DLine(border);
    }
}

Zol3DBoundingSphere ZolSurfacicRep::ComputeSphere() const
{
  Zol3DBoundingSphere all;
  for (const ZolMathPoint& vertex : _body.vertices) all.Add({ZolMathPointf(vertex), 0});
  return all;
}

void ZolAddToBag(ZolRep* bag, ZolRep* child)
{
  if (!child) return;
  if (auto* const flat = dynamic_cast<Zol2DBagRep*>(bag)) flat->AddMember(child);
  if (auto* const space = dynamic_cast<Zol3DBagRep*>(bag)) space->AddChild(child);
}

void ZolRemoveFromBag(ZolRep* bag, ZolRep* child)
{
  if (auto* const flat = dynamic_cast<Zol2DBagRep*>(bag)) flat->RemoveChild(child);
  if (auto* const space = dynamic_cast<Zol3DBagRep*>(bag)) space->RemoveChild(child);
}

// Goes down through flat bags until it meets reps in space, which answer for what is below them. A
// null rep fails both casts and gives an empty sphere.
Zol3DBoundingSphere Get3DBoundingSphereOf(const ZolRep* rep)
{
  if (const auto* const space = dynamic_cast<const Zol3DRep*>(rep)) return space->GetBoundingElement();
  Zol3DBoundingSphere all;
  if (const auto* const bag = dynamic_cast<const Zol2DBagRep*>(rep))
    for (const ZolRep* child : *bag->GetChildList()) all.Add(Get3DBoundingSphereOf(child));
  return all;
}

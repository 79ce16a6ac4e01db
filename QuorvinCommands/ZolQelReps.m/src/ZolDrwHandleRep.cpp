/*
 * Builds a handle of a given type as a bag of simpler representations. The constructors end in
 * Build, which gathers the parameters in a Shape and passes it to one of three builders: for
 * symbols, for rectangles or for table headers. Headers can change later: ModifyRep translates a
 * notification into a header type and ModifyColorBox swaps the gradient. That swap depends on the
 * order in which SetColorBox adds its children.
 */
#include "ZolDrwHandleRep.h"

#include <array>

#include "Zol2DPictureReps.h"
#include "Zol2DPrimitives.h"
#include "ZolDrwDoubleArrowRep.h"
#include "ZolDrwHandleMoveRep.h"
#include "ZolFont.h"
#include "ZolGetEnv.h"
#include "ZolHandleDrawing.h"
#include "ZolQel2DImageVectorRep.h"
#include "ZolQel2DRotateHandleRep.h"
#include "ZolQel2DSymbolRep.h"
#include "ZolQelTableHeaderNotifs.h"

ZOL_REGISTER(ZolDrwHandleRep, Implementation, ZolQelHandleBagRep, "ZolNull");

/** Everything about a handle but its type, in the precision of representations. */
struct ZolDrwHandleRep::Shape {
  unsigned char modelUnits;
  float size;
  ZolMathPoint2Df position;
  // Used as it was passed, without being brought to unit length. At multiplies it by length and
  // width, so these are true distances for a unit vector only.
  ZolMathVector2D along;
  ZolDrwHandleAnchor anchor;
  // This pointer and the references to text and limits lead to data of the caller, so a Shape must
  // not outlive the call to Build.
  const double* anchorVector;
  const ZolUnicodeString& text;
  double length, width;
  const ZolQelHdlVisibilityLimits& limits;

  // Turns fractions of length and width into a point. With position (10, 20), direction (1, 0) and
  // length 50, At(0.5, 0) is (35, 20) and At(1, 0) is (60, 20).
  ZolMathPoint2D At(double alongPart, double acrossPart) const
  {
    return ZolMathPoint2D(position) + along * (alongPart * length) + along.Turned90() * (acrossPart * width);
  }
  /** The rectangle, first along the direction. */
  std::vector<float> GetCorners() const { return ZolToFloats({At(0, 0), At(1, 0), At(1, 1), At(0, 1)}); }
  /** The same, first across it. */
  std::vector<float> GetCornersBack() const { return ZolToFloats({At(0, 0), At(0, 1), At(1, 1), At(1, 0)}); }
};

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const ZolMathPoint2D& position,
                                 const ZolMathVector2D* direction, ZolDrwHandleAnchor anchor,
                                 const ZolMathVector2D* anchorVector, const ZolUnicodeString& text,
                                 double length, double width, const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  // Without an anchor vector this constructor uses the x axis, while the one that takes plain
  // numbers passes the null on and a move handle then follows its own direction. The local vector
  // lives long enough, as Build is done with it on return.
  const ZolMathVector2D xAxis(1, 0);
  Build(mode, size, position.Data(), direction ? direction->Data() : nullptr, anchor,
        (anchorVector ? anchorVector : &xAxis)->Data(), text, length, width, limits);
}

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const double* position,
                                 const double* direction, ZolDrwHandleAnchor anchor,
                                 const double* anchorVector, const ZolUnicodeString& text, double length,
                                 double width, const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  Build(mode, size, position, direction, anchor, anchorVector, text, length, width, limits);
}

// Tells whether a type is drawn from a size. Rectangles and headers get their extent from length
// and width, a diagonal from its direction, and an empty handle has none.
static bool NeedsSize(ZolDrwHandleType type)
{
  // The range test depends on the order of the enumerators: one inserted between these two would
  // count as a type without a size.
  return type != ZolDrwHandleNone && type != ZolDrwHandleDiagonal &&
         (type < ZolDrwHandleOutline || type > ZolDrwHandleBlankHeaderSelected);
}

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, const double* position, const double* direction,
                                 ZolDrwHandleAnchor anchor, const double* anchorVector,
                                 const ZolUnicodeString& text, double length, double width,
                                 const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  ZOL_ENSURE_TRUE(!NeedsSize(type));
  // The types admitted here read neither the mode nor the size, so zeros do for both.
  Build(0, 0, position, direction, anchor, anchorVector, text, length, width, limits);
}

// Picks the builder by ranges of the enumeration, so headers and rectangles must each stay
// contiguous there. What fits neither range and is not a diagonal goes to BuildSymbol.
void ZolDrwHandleRep::Build(int mode, double size, const double* position, const double* direction,
                            ZolDrwHandleAnchor anchor, const double* anchorVector,
                            const ZolUnicodeString& text, double length, double width,
                            const ZolQelHdlVisibilityLimits& limits)
{
  // Comes before the check of the position, so an empty handle can do without one. It still gets a
  // child, an empty representation.
  if (_type == ZolDrwHandleNone) return AddChild(new Zol2DRep);
  ZOL_ENSURE_PTR(position);
  // Position and direction pass through float types on their way in, and a missing direction
  // becomes the x axis.
  const Shape shape{
      static_cast<unsigned char>(mode != 0),
      static_cast<float>(size),
      ZolMathPoint2Df(ZolMathPoint2D(position)),
      direction ? ZolMathVector2D(ZolMathVector2Df(ZolMathVector2D(direction))) : ZolMathVector2D(1, 0),
      anchor,
      anchorVector,
      text,
      length,
      width,
      limits};
  if (_type >= ZolDrwHandleHeader && _type <= ZolDrwHandleBlankHeaderSelected) {
    // A failure does not undo anything: the children added up to that point stay in the bag.
    ZOL_CHECK_TRUE(SUCCEEDED(SetColorBox(shape)));
  } else if (_type == ZolDrwHandleDiagonal ||
             (_type >= ZolDrwHandleOutline && _type <= ZolDrwHandlePickArea)) {
    BuildRectangle(shape);
  } else {
    BuildSymbol(shape);
  }
}

// ---- symbols

/** Whether handles are pictures instead of drawings. */
static bool HasPictures() { return ZolGetEnv("Zol_NHS_LA"); }

// Makes either the picture or the drawn disc on its arm, both standing on the origin. For size 4
// the drawn disc has radius 2 and its middle at (0, 8), two sizes up.
Zol2DRep* ZolDrwHandleRep::BuildRotationHandle(const Shape& shape)
{
  if (HasPictures()) return new ZolQel2DRotateHandleVectorRep(shape.size, shape.modelUnits);
  auto* const handle = new ZolQel2DRotateHandleRep({0, 0}, {0, 2 * shape.size}, 0.5f * shape.size,
                                                   shape.modelUnits, shape.limits);
  handle->SetGraphicAttributeSet(ZolHandleAttributes(0, 0, 0));
  return handle;
}

Zol2DRep* ZolDrwHandleRep::BuildMoveHandle(const Shape& shape)
{
  const ZolMathVector2Df along(shape.along);
  // Falls back to the direction of the handle, so that the anchor's rows lie along the arrow when
  // no vector was given.
  const ZolMathVector2Df ahead(shape.anchorVector ? ZolMathVector2D(shape.anchorVector) : shape.along);
  // These local arrays can end with the function, because the primitive copies the numbers into
  // its own fields.
  const float place[] = {shape.position.GetX(), shape.position.GetY()};
  const float direction[] = {along.GetX(), along.GetY()}, anchorVector[] = {ahead.GetX(), ahead.GetY()};
  auto* const handle =
      new ZolDrwHandleMoveRep(place, direction, shape.size, shape.modelUnits, shape.anchor, anchorVector);
  handle->SetGraphicAttributeSet(ZolHandleAttributes(0, 0, 0));
  return handle;
}

// Adds the one child that draws the symbol. Squares, rotation handles and circles have a picture
// as an alternative; the other types are drawn in either mode. A type without a case leaves the
// bag empty.
void ZolDrwHandleRep::BuildSymbol(const Shape& shape)
{
  const float size = shape.size;
  const auto addSymbol = [&](ZolQel2DSymbolRep::Type type, float extent,
                             const ZolGraphicAttributeSet& attributes) {
    AddChild(new ZolQel2DSymbolRep(shape.position, extent, type, attributes, shape.modelUnits, shape.limits));
  };
  // Pictures are as wide and as high as the size and centred on the position, so they take the
  // place of a drawn symbol of that size.
  const auto addPicture = [&](const char* name) {
    AddChild(new ZolQel2DImageVectorRep(shape.position.GetX(), shape.position.GetY(), name, size, size,
                                        ZolDrwHandleCenter, shape.modelUnits));
  };

  switch (_type) {
    case ZolDrwHandleSquare:
      if (HasPictures()) return addPicture("LightBlueSquare.svg");
      return addSymbol(ZolQel2DSymbolRep::Square, size, ZolHandleAttributes(255, 255, 255));
    case ZolDrwHandleRotation: return AddChild(BuildRotationHandle(shape));
    case ZolDrwHandleDiamond:
      // The factor gives the diagonal of a square whose side is the size, 14.14 for a size of 10.
      return addSymbol(ZolQel2DSymbolRep::Diamond, static_cast<float>(std::sqrt(2.0)) * size,
                       ZolHandleAttributes(255, 255, 0));
    case ZolDrwHandleTriangle:
      return addSymbol(ZolQel2DSymbolRep::Triangle, size, ZolHandleAttributes(255, 0, 0));
    case ZolDrwHandleMove: return AddChild(BuildMoveHandle(shape));
    case ZolDrwHandleSymbol: {
      auto* const symbol = new Zol2DSymbolRep(shape.position, size, 23, shape.modelUnits);
      symbol->SetGraphicAttributeSet(ZolHandleAttributes(0, 255, 0));
      return AddChild(symbol);
    }
    // Does not return early like its neighbours, because the picture and the drawn disc share the
    // bounding box set at the end. The zero offset puts the disc right on the position, and half
    // the size as radius makes it as wide as the picture.
    case ZolDrwHandleCircle:
      if (HasPictures())
        addPicture("LightBlueCircle.svg");
      else
        AddChild(new ZolQelHandleCustomRep(new ZolQel2DRotateHandleGP(shape.position, {0, 0}, 0.5f * size,
                                                                      shape.modelUnits, shape.limits, 0),
                                           ZolHandleAttributes(255, 255, 255)));
      return SetBoundingElement(ZolHandleBox(shape.position, 0.5f * size, shape.modelUnits));
    case ZolDrwHandleRing: {
      ZolGraphicAttributeSet attributes = ZolHandleAttributes(0, 0, 0);
      attributes.SetThickness(3);
      return addSymbol(ZolQel2DSymbolRep::Ring, size, attributes);
    }
    case ZolDrwHandleDoubleArrow:
      // The requested length of 2 sizes is below the minimum of 3 that the arrow enforces. At a
      // unit of 1, size 5 asks for 10 and is drawn 15 long, so this gives the shortest form until
      // SetLength asks for more.
      return AddChild(new ZolDrwDoubleArrowRep(size, shape.modelUnits, 2.0 * size, shape.limits));
    default: return;
  }
}

// ---- rectangles

static Zol2DPolygonRep* MakePolygon(const std::vector<float>& points, int fillMode,
                                    const ZolGraphicAttributeSet& attributes)
{
  // The vector holds x and y in turn, so it has half as many points as numbers.
  auto* const polygon = new Zol2DPolygonRep(points.data(), static_cast<int>(points.size() / 2), fillMode);
  polygon->SetGraphicAttributeSet(attributes);
  return polygon;
}

// Builds a pick area, a diagonal, an outline or a filled frame. The first two return before the
// priority is lowered and keep the default one.
void ZolDrwHandleRep::BuildRectangle(const Shape& shape)
{
  ZolGraphicAttributeSet attributes = ZolHandleAttributes(0, 0, 0);
  if (_type == ZolDrwHandlePickArea)
    return AddChild(MakePolygon(shape.GetCornersBack(), ZolFillPickOnly, attributes));

  if (_type == ZolDrwHandleDiagonal) {
    // The direction is itself the diagonal of a rectangle parallel to the axes, and length and
    // width play no part. From (1, 2) with direction (4, 3) the corners are (1, 2), (1, 5), (5, 5)
    // and (5, 2).
    const ZolMathPoint2D p(shape.position);
    const double x = shape.along.GetX(), y = shape.along.GetY();
    attributes.SetColorIndex(252);
    attributes.SetLineType(6);
    // Leaves picks to whatever lies beneath the diagonal's rectangle.
    attributes.SetPickable(0);
    return AddChild(
        MakePolygon(ZolToFloats({p, p + ZolMathVector2D(0, y), p + shape.along, p + ZolMathVector2D(x, 0)}),
                    ZolFillOutline, attributes));
  }

  // Frames lie under their handles.
  const int priority = attributes.GetPriority() - 1;
  attributes.SetPriority(priority);
  if (_type == ZolDrwHandleOutline) {
    attributes.SetColorIndex(ZolPreselectedColor);
    attributes.SetLineType(3);
    return AddChild(MakePolygon(shape.GetCorners(), ZolFillOutline, attributes));
  }
  attributes.SetWord(0, attributes.GetWord(0) | 0x80);
  attributes.SetRGBA(210, 210, 255, 255);
  // The fill and the border are separate polygons, since each needs attributes of its own.
  AddChild(MakePolygon(shape.GetCorners(), ZolFillTranslucent, attributes));
  ZolGraphicAttributeSet border = ZolHandleAttributes(0, 0, 0);
  border.SetColorIndex(253);
  border.SetThickness(58);
  // The border starts from fresh attributes, so the lowered priority has to be set again to keep
  // it under the handles as well.
  border.SetPriority(priority);
  AddChild(MakePolygon(shape.GetCorners(), ZolFillOutline, border));
}

// ---- headers of tables

namespace {

/** From the near edge of a header to its far one. */
struct Gradient {
  // Red, green and blue from 0 to 255. The near edge is the one at fraction 0 of the width.
  unsigned char near[3], far[3];

  /** Of the four vertices of a strip, from 0 to 1. */
  std::array<float, 12> GetColors() const
  {
    std::array<float, 12> colors;
    // Six numbers are two vertices of three colours each, so the first half takes the near colour
    // twice and the second half the far one. In the plain gradient the first number is 125 / 255,
    // about 0.49, and the seventh is 203 / 255, about 0.80. This matches the vertex order in
    // SetColorBox.
    for (int i = 0; i < 6; ++i) {
      colors[i] = static_cast<float>(near[i % 3]) / 255;
      colors[i + 6] = static_cast<float>(far[i % 3]) / 255;
    }
    return colors;
  }
};

// The normal header and the blank one both end in the default. The gradients are static, so the
// returned reference stays valid after the call.
const Gradient& GetGradient(ZolDrwHandleType header)
{
  static constexpr Gradient Plain{{125, 165, 224}, {203, 225, 252}},
      Preselected{{247, 192, 91}, {255, 255, 220}}, Selected1{{238, 149, 21}, {243, 181, 71}},
      Selected2{{0, 45, 150}, {125, 165, 224}};
  switch (header) {
    case ZolDrwHandleHeaderPreselected: return Preselected;
    case ZolDrwHandleHeaderSelected1: return Selected1;
    case ZolDrwHandleHeaderSelected2:
    case ZolDrwHandleBlankHeaderSelected: return Selected2;
    default: return Plain;
  }
}

ZolGraphicAttributeSet MakeHeaderAttributes(int colorIndex, int pickable, unsigned char r, unsigned char g,
                                            unsigned char b, unsigned char a)
{
  ZolGraphicAttributeSet attributes(0, 0);
  attributes.SetColorIndex(colorIndex);
  attributes.SetLineType(1);
  attributes.SetPriority(14);
  attributes.SetPickable(pickable);
  attributes.SetRGBA(r, g, b, a);
  return attributes;
}

/** In degrees: along the header, and level in a vertical one. */
float GetLabelAngle(const ZolMathVector2D& along)
{
  // The test is for exactly zero: (0, 1) gives a level label and (1, 1) one at 45 degrees, while a
  // direction slightly off the vertical gets its true steep angle.
  if (along.GetX() == 0) return 0;
  return static_cast<float>(ZolMathVector2D(1, 0).GetAngleTo(along) * ZolRadianToDegree);
}

}  // namespace

// Adds the gradient strip, the pick polygon, the outline and, if there is text to show, the window
// with the label, in that order. ModifyColorBox finds the strip as the first child and counts on
// four of them, so a change here has to be carried over there.
HRESULT ZolDrwHandleRep::SetColorBox(const Shape& shape)
{
  // A strip needs its vertices in zigzag order, both ends of the near edge and then both of the
  // far edge. The order around the rectangle, which the polygons use, would make its triangles
  // overlap.
  const std::vector<float> strip =
      ZolToFloats({shape.At(0, 0), shape.At(1, 0), shape.At(0, 1), shape.At(1, 1)});
  AddChild(new ZolQelHandleCustomRep(
      new Zol2DQuadStripGP(strip.data(), 4, GetGradient(_type).GetColors().data(), 0),
      MakeHeaderAttributes(253, 0, 0, 0, 0, 255)));

  const std::vector<float> corners = shape.GetCornersBack();
  // The one part of the header that can be picked; the strip, the outline and the label have
  // picking turned off.
  ZolGraphicAttributeSet inside = MakeHeaderAttributes(253, 1, 0, 0, 0, 179);
  inside.SetWord(0, inside.GetWord(0) | 0x80);
  AddChild(MakePolygon(corners, ZolFillPickOnly, inside));
  AddChild(MakePolygon(corners, ZolFillOutline, MakeHeaderAttributes(255, 0, 0, 45, 150, 255)));

  const bool isBlank = _type == ZolDrwHandleBlankHeader || _type == ZolDrwHandleBlankHeaderSelected;
  // A blank header ignores its text even when it has one, and ends with three children.
  if (isBlank || shape.text.IsEmpty()) return S_OK;
  // Clips the label to the rectangle of the header, so a long text does not run over its
  // neighbours.
  auto* const window = new Zol2DScissorBagRep(corners.data(), 4, 0);
  AddChild(window);
  window->SetActive(1);
  auto* const label = new ZolQelHandleCustomRep;
  window->AddChild(label);
  ZolFont* const font = ZolFont::sGetFont("Vsk Regular.ttf", 0);
  // The window is in the bag by now. Without a font the header therefore still has four children
  // and can change its colours, and lacks just the label.
  ZOL_CHECK_PTR(font, return E_UNEXPECTED);
  // The text is placed at the middle of the header: with length 50 and width 8 that is 25 along it
  // and 4 across.
  label->AddGP(new Zol2DGeometricTextGP(ZolMathPoint2Df(shape.At(0.5, 0.5)), shape.text, 3.5f, 1, 2, 1, font,
                                        0, GetLabelAngle(shape.along), -10000, 1, 0, 1,
                                        ZolFont::sGetVisuFontCurrentVersion()),
               MakeHeaderAttributes(255, 0, 255, 255, 255, 255));
  return S_OK;
}

// Replaces the gradient with the one for the current _type, which the caller must have set before.
// The vertices are kept, so the header neither moves nor changes its size.
HRESULT ZolDrwHandleRep::ModifyColorBox()
{
  // Four children mean a header with text. One without text has three and is turned down with
  // E_UNEXPECTED.
  ZOL_CHECK_TRUE(GetChildCount() == 4, return E_UNEXPECTED);
  auto* const box = dynamic_cast<ZolQelHandleCustomRep*>(GetChild(1));
  ZOL_CHECK_PTR(box, return E_UNEXPECTED);
  auto* const old = dynamic_cast<Zol2DQuadStripGP*>(box->GetGP(1));
  ZOL_CHECK_PTR(old, return E_UNEXPECTED);
  // The new strip reads its vertices from the old one, so the old one may be destroyed only after
  // this, once the box no longer holds it.
  box->ReplaceGP(old, new Zol2DQuadStripGP(old->GetVertices(), old->GetVertexCount(),
                                           GetGradient(_type).GetColors().data(), 0));
  old->Destroy();
  return S_OK;
}

// Returns 1 if the colours were changed, and 0 if the notification is of another kind, the header
// already has that type or the change failed.
int ZolDrwHandleRep::ModifyRep(const ZolNotification& notification)
{
  static const std::pair<const char*, ZolDrwHandleType> types[] = {
      {ZolQelTableHeaderUnselectNotif::ClassName(), ZolDrwHandleHeader},
      {ZolQelTableHeaderPreselectNotif::ClassName(), ZolDrwHandleHeaderPreselected},
      {ZolQelTableHeaderSelected1Notif::ClassName(), ZolDrwHandleHeaderSelected1},
      {ZolQelTableHeaderSelected2Notif::ClassName(), ZolDrwHandleHeaderSelected2}};
  for (const auto& [name, type] : types) {
    // IsAKindOf also accepts derived classes, so the first entry that fits decides.
    if (!notification.IsAKindOf(name)) continue;
    if (_type == type) return 0;
    // Has to be set before ModifyColorBox, which chooses the gradient by it.
    _type = type;
    ZOL_CHECK_TRUE(SUCCEEDED(ModifyColorBox()), return 0);
    return 1;
  }
  return 0;
}

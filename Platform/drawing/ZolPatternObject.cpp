/*
 * Keeps the description of a fill, adapts it when its area is moved or scaled, and makes a brick
 * texture from it on request. Changes from outside pass the checks of SetDescription, while
 * Transform and ScaleSizes assign their results directly. The factory at the end creates patterns
 * for the drawing.
 */
#include "ZolPatternObject.h"

#include <algorithm>
#include <cmath>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwFactory.h"
#include "ZolImage.h"
#include "ZolMath2D.h"

ZOL_REGISTER(ZolPatternObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwPattern, ZolPatternObject);
// Which of the four special interfaces a pattern offers depends on its kind. This holds for its
// whole life, because SetDescription refuses a description of another kind.
ZOL_TIE_WHEN(ZolIDrwHatchingPattern, ZolPatternObject, ZolPatternObject::Is<DrwPatternDescription::Hatching>);
ZOL_TIE_WHEN(ZolIDrwDottingPattern, ZolPatternObject, ZolPatternObject::Is<DrwPatternDescription::Dotting>);
ZOL_TIE_WHEN(ZolIDrwColoringPattern, ZolPatternObject, ZolPatternObject::Is<DrwPatternDescription::Coloring>);
ZOL_TIE_WHEN(ZolIDrwMotifPattern, ZolPatternObject, ZolPatternObject::Is<DrwPatternDescription::Motif>);

HRESULT ZolPatternObject::SetDescription(const DrwPatternDescription& description)
{
  // NaN and infinity need the separate test: infinity would pass the comparison with zero.
  const auto isLength = [](double length) { return std::isfinite(length) && length > 0; };
  const bool isSound =
      description.kind == _description.kind && isLength(description.pitch) &&
      std::ranges::all_of(description.families, [&isLength](const DrwPatternDescription::Family& family) {
        return isLength(family.pitch) && std::isfinite(family.angle) && std::isfinite(family.offset);
      });
  // A refused description leaves the old one untouched, as nothing is assigned before this check.
  ZOL_CHECK_TRUE(isSound, return E_INVALIDARG);
  Assign(_description, description);
  return S_OK;
}

HRESULT ZolPatternObject::SetColor(unsigned int color)
{
  DrwPatternDescription description = _description;
  description.color = color;
  return SetDescription(description);
}

// Each call makes a new material and hands it to the caller. The description has no influence on
// the picture.
ZolGraphicMaterial* ZolPatternObject::GetGraphicMaterial(double scale)
{
  ZOL_CHECK_TRUE(std::isfinite(scale) && scale > 0, return nullptr);
  // Bricks: two rows, the upper one shifted by half a brick.
  constexpr int Width = 16, Height = 8;
  constexpr double Millimetres = 8;  // from one brick to the next
  std::vector<unsigned char> pixels(3 * Width * Height, 0xFF);
  // Rows 0 and 4 are the horizontal joints. The vertical joint stands at x = 0 in the rows below 4
  // and at x = 8 in the others, which gives the half brick of shift.
  for (int y = 0; y < Height; ++y)
    for (int x = 0; x < Width; ++x)
      if (y % 4 == 0 || x == (y < 4 ? 0 : Width / 2)) std::fill_n(&pixels[3 * (y * Width + x)], 3, 0x60);
  const auto picture = ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), Width, Height));
  const auto texture = ZolTake(new ZolTexturePixelImage(picture));
  auto* const material = new ZolGraphicMaterial(texture, 3, 0, 0, 1, 1, 1);
  // At scale 1 this is 1/8, so the 16 pixels of the width span 8 mm. The second direction gets 1/8
  // * 16 / 8 = 1/4, so the 8 rows span 4 mm and the bricks keep their proportions.
  const auto perMillimetre = static_cast<float>(1 / (Millimetres * scale));
  material->SetPlanar(0, perMillimetre, 0, 0, 0);
  material->SetPlanar(1, 0, perMillimetre * Width / Height, 0, 0);
  material->SetMaterialPropertiesActivation(1);
  return material;
}

// ---- as its area is moved

void ZolPatternObject::Transform(const ZolMathTransformation2D& similarity)
{
  const ZolMathVector2D x = similarity * ZolMathVector2D(1, 0), y = similarity * ZolMathVector2D(0, 1);
  // This must come before the description is copied below. A copy taken earlier would write the
  // unscaled sizes back.
  ScaleSizes(x.Norm());
  // A negative cross product means that the map mirrors. Mirrored at the y axis, x becomes (-1,
  // 0): the sense is -1 and the turn 180, so a family at 30 degrees goes to 150 and its offset
  // changes sign.
  const int sense = (x ^ y) < 0 ? -1 : 1;
  const double turn = std::atan2(x.GetY(), x.GetX()) * ZolRadianToDegree;
  DrwPatternDescription description = _description;
  for (DrwPatternDescription::Family& family : description.families)
    family.angle = sense * family.angle + turn, family.offset *= sense;
  Assign(_description, description);
}

void ZolPatternObject::ScaleSizes(double ratio)
{
  DrwPatternDescription description = _description;
  description.pitch *= ratio;
  for (DrwPatternDescription::Family& family : description.families)
    family.pitch *= ratio, family.offset *= ratio;
  Assign(_description, description);
}

void ZolPatternObject::OnRestored()
{
  ZolFeatureObject::OnRestored();
  // The area shows the pattern, so it is the area that must be redrawn. A pattern may have no
  // parent yet, or one that is deleted.
  if (ZolFeatureObject* const area = GetParent(); area && !area->IsDeleted())
    ZolDfsVisuEventsToolbox::DispatchModify(area);
}

// ---- the drawing makes patterns

namespace {

class ZolPatternFactory : public ZolIDrwFactory {
  ZOL_CLASS(ZolPatternFactory);

public:
  HRESULT CreatePattern(int kind, ZolIDrwPattern_var& pattern) override
  {
    // The number is checked before the cast, and the check counts on Hatching being the first kind
    // and Motif the last.
    ZOL_CHECK_TRUE(kind >= DrwPatternDescription::Hatching && kind <= DrwPatternDescription::Motif,
                   return E_INVALIDARG);
    pattern = ZolTake(new ZolPatternObject(static_cast<DrwPatternDescription::Kind>(kind)));
    return S_OK;
  }
};
ZOL_REGISTER(ZolPatternFactory, CodeExtension, ZolIDrwFactory, "ZolDrawingObject");

}  // namespace

ZOL_BOA(ZolIDrwFactory, ZolPatternFactory);

/*
 * Draws the box of a callout's letters as an extra to the handles, from the corner and the two
 * side vectors of the manipulated object.
 */
#include "ZolQelCalloutText2DBoxHdlRep.h"

#include "Zol2DPrimitives.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRep.h"

Zol2DRep* ZolQelCalloutText2DBoxHdlRep::GetAdditionalElementRep()
{
  constexpr int CalloutText = 18;  // the type of object that gives the priority
  constexpr unsigned int ColorIndex = 0xFB;
  auto* const rep = new Zol2DCustomRep;
  // Without an object or its dimensions the result is an empty representation, not null.
  ZOL_CHECK_HANDLER(_object, return rep);
  ZolMathPoint2D corner;
  ZolMathVector2D width, height;
  ZOL_CHECK_TRUE(
      _object->GetBottomLeftCorner(corner) == S_OK && _object->GetOverallDimensions(width, height) == S_OK,
      return rep);
  // Goes round the box: corner (10, 20), width (30, 0) and height (0, 5) give (10, 20), (40, 20),
  // (40, 25), (10, 25).
  const std::vector<float> box =
      ZolToFloats({corner, corner + width, corner + width + height, corner + height});

  ZolGraphicAttributeSet look(0xFD040400, 255);
  ZolQozVisuToolbox::SetVisualPriority(CalloutText, look);
  look.SetColorIndex(ColorIndex);
  rep->AddGP(new Zol2DPolygonGP(box.data(), 4, 0), look);
  rep->AddGP(new Zol2DLineGP(box.data(), 4, 1, 2), look);
  return rep;
}

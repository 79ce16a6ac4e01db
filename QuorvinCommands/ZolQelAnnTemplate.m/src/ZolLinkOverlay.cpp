/*
 * Makes the translucent four-cornered overlay whose colour tells selection and link status.
 */
#include "ZolLinkOverlay.h"

#include "ZolGraphicAttributeSet.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQozVisuToolbox.h"

Zol2DRep* ZolMakeLinkOverlay(const ZolMathPoint2D (&corners)[4], bool isSelected, int linkStatus)
{
  ZolGraphicAttributeSet attributes;
  attributes.SetColorIndex(255);
  attributes.SetPickable(0);
  constexpr int OverTexts = 18;
  ZolQozVisuToolbox::SetVisualPriority(OverTexts, attributes);
  constexpr int Alpha = 150;
  // Selection wins over the status: a selected text with status 2 is bluish, not green. Status 0
  // and unknown values share the last colour.
  if (isSelected)
    attributes.SetRGBA(210, 210, 255, Alpha);
  else if (linkStatus == 2)
    attributes.SetRGBA(127, 255, 127, Alpha);
  else if (linkStatus == 1)
    attributes.SetRGBA(255, 127, 39, Alpha);
  else
    attributes.SetRGBA(255, 127, 127, Alpha);

  // Eight floats, x before y, in the order of the corners.
  std::vector<float> outline;
  for (const ZolMathPoint2D& corner : corners)
    outline.insert(outline.end(), {static_cast<float>(corner.GetX()), static_cast<float>(corner.GetY())});
  return new ZolQel2DFilledPolygonRep(0, 4, outline.data(), attributes);
}

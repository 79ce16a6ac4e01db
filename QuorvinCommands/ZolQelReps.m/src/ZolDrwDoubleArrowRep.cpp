/*
 * Draws a horizontal arrow with a head at each end, built from two mirrored halves that meet at x
 * = 0 and hang below the origin. The same outline functions serve the fill, the contour and the
 * enlarged pick zone. SetLength changes the arrow in place and renews its bounding box.
 */
#include "ZolDrwDoubleArrowRep.h"

#include "ZolHandleDrawing.h"
#include "ZolMath2D.h"
#include "ZolNUVCheck.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolDrwDoubleArrowGP, Implementation, ZolQelHandleGP, "ZolNull");
ZOL_REGISTER(ZolDrwDoubleArrowRep, Implementation, ZolQelHandleCustomRep, "ZolNull");

namespace {

// Half the width of a head for each unit of its length, about 0.364.
const double HeadSlope = std::tan(20 * ZolDegreeToRadian);
constexpr double MaxLength = 20;

// Caps the length at MaxLength but keeps at least three sizes, so that two heads of one size each
// leave a shaft between them. Size 5 with length 100 gives 20, and with length 4 it gives 15; size
// 10 gives 30, because the minimum outranks the cap.
double GetDrawnLength(double size, double length)
{
  return std::max(3 * size, std::min(MaxLength, std::fabs(length)));
}

/** One half: `side` is 1 for the right one and -1 for the left one; `margin` makes it larger all around. */
std::vector<float> MakeHalf(double size, double length, int side, double margin)
{
  // The drop of 0.7 sizes exceeds half a head's width, so without a margin the arrow stays wholly
  // below the origin.
  const double head = size * HeadSlope, drop = 0.7 * size;
  const double neck = length / 2 - size - margin, tip = length / 2 + margin;
  const double wide = head + margin, thin = 0.3 * head + margin;
  // The first five corners run around the head from neck to neck, and ImmediateDraw takes them as
  // the contour. The next two close the half along the middle. Changing this order breaks the
  // outline.
  const double corners[][2] = {{neck, thin},  {neck, wide}, {tip, 0},  {neck, -wide},
                               {neck, -thin}, {0, -thin},   {0, thin}, {neck, thin}};
  std::vector<float> points;
  for (const auto& [x, y] : corners) {
    points.push_back(static_cast<float>(side * x));
    points.push_back(static_cast<float>(y - drop));
  }
  return points;
}

}  // namespace

void ZolDrwDoubleArrowGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                        const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, {0, 0}, _modelUnits);
  const double size = drawing.GetUnit() * _size, length = GetDrawnLength(size, _length);
  // Visibility depends on the length as drawn, after the cap and the minimum, and not on the one
  // requested.
  if (!_limits.IsInsideVisibilityLimits(length, _modelUnits)) return;

  drawing.ApplyColor();
  const std::vector<float> right = MakeHalf(size, length, 1, 0), left = MakeHalf(size, length, -1, 0);
  drawing.Fill(right.data(), 8);
  drawing.Fill(left.data(), 8);
  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  if (drawing.IsOutlined()) {
    // Along the right half to its neck, and back along the left one.
    std::vector<float> outline(right.begin(), right.begin() + 10);
    // Five points of the right half, five of the left one in reverse and the first one again make
    // the 11 points. The corners at x = 0 are left out, so no line shows where the halves meet.
    for (int i = 4; i >= 0; --i) outline.insert(outline.end(), {left[2 * i], left[2 * i + 1]});
    outline.insert(outline.end(), {right[0], right[1]});
    drawing.DrawOutline(outline.data(), 11);
  } else if (const float margin = drawing.GetPickMargin(); margin > 0) {
    drawing.DrawPickZone(MakeHalf(size, length, 1, margin).data(), 8);
    drawing.DrawPickZone(MakeHalf(size, length, -1, margin).data(), 8);
  }
}

void ZolDrwDoubleArrowGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  // Uses the plain size, without the scale of a view; Bound passes the unit mode on to
  // ZolHandleBox.
  const double half = GetDrawnLength(_size, _length) / 2, head = HeadSlope * _size, drop = 0.7 * _size;
  box = {static_cast<float>(-half), static_cast<float>(half), static_cast<float>(-head - drop),
         static_cast<float>(head - drop)};
}

ZolDrwDoubleArrowRep::ZolDrwDoubleArrowRep(double size, unsigned char modelUnits, double length,
                                           const ZolQelHdlVisibilityLimits& limits)
{
  auto* const arrow = new ZolDrwDoubleArrowGP(size, modelUnits, length, limits);
  AddGP(arrow, ZolHandleAttributes(255, 255, 255));
  Bound(*arrow);
}

void ZolDrwDoubleArrowRep::Bound(ZolDrwDoubleArrowGP& arrow)
{
  Zol2DBoundingBox box;
  arrow.GetBoundingElement(box);
  SetBoundingElement(ZolHandleBox(box, arrow.IsInModelUnits()));
}

void ZolDrwDoubleArrowRep::SetLength(double length)
{
  ZOL_NUV_ENSURE_PTR(GetGP(1), "_gp");
  ZOL_NUV_ENSURE_TRUE(1 == GetGPCount(), "1==_size");
  auto* const arrow = dynamic_cast<ZolDrwDoubleArrowGP*>(GetGP(1));
  ZOL_NUV_ENSURE_PTR(arrow, "pGP");
  arrow->SetLength(length);
  // Comes after SetLength, since the box is computed from the new length.
  Bound(*arrow);
  Changed();
}

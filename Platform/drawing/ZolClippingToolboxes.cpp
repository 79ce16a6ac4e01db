/*
 * Tests whether a closed polygon keeps clear of itself, and switches or fits the clipping of
 * views. The polygon test works on pairs of sides, using the sign of a cross product to tell on
 * which side of a line a point lies. The switching methods go through a list and carry on past
 * entries that offer no clipping, reporting these in the result. The two reframing methods share
 * one helper and differ only in which elements of the view they measure.
 */
#include "Zol2DBoundingBox.h"
#include "ZolGeneratedItem.h"
#include "ZolIWkvClipping.h"
#include "ZolMath2D.h"
#include "ZolQeuClippingToolbox.h"
#include "ZolViewObject.h"
#include "ZolWkvClippingToolbox.h"

namespace {

// A directed side of a polygon. From (0, 0) to (4, 0), the point (1, 2) gives 4 * 2 - 0 * 1 = 8,
// so it lies on the left; a result of 0 means that it is on the line.
struct Side {
  ZolMathPoint2D from, to;

  /** Positive for a point on the left. */
  double GetSide(const ZolMathPoint2D& point) const { return (to - from) ^ (point - from); }
  /** For a point of the line through the side. */
  bool Spans(const ZolMathPoint2D& point) const { return (point - from) * (point - to) <= 0; }
};

bool Meet(const Side& first, const Side& second)
{
  const double a = first.GetSide(second.from), b = first.GetSide(second.to);
  const double c = second.GetSide(first.from), d = second.GetSide(first.to);
  if (a * b < 0 && c * d < 0) return true;
  // Here an end of one side lies exactly on the other. Sides (0, 0)-(4, 0) and (2, 0)-(2, 3) give
  // a = 0, and the point (2, 0) is spanned, so a mere touch counts as meeting.
  return (a == 0 && first.Spans(second.from)) || (b == 0 && first.Spans(second.to)) ||
         (c == 0 && second.Spans(first.from)) || (d == 0 && second.Spans(first.to));
}

/** The second side leads back over the first one. */
bool FoldsBack(const Side& first, const Side& second)
{
  // The sides (0, 0)-(4, 0) and (4, 0)-(1, 0) are in line and their product is 4 * -3 = -12, so
  // the second folds back. A straight continuation gives a positive product and is allowed.
  return first.GetSide(second.to) == 0 && (first.to - first.from) * (second.to - second.from) < 0;
}

/** Frames the elements of a view that are, or are not, generated from the 3D model. */
HRESULT Reframe(const ZolBaseUnknown_var& object, bool generated)
{
  const ZolIWkvClipping_var clipping = object;
  ZOL_CHECK_HANDLER(clipping, return E_INVALIDARG);
  const Zol2DBoundingBox box =
      ZolViewObject::Find(clipping)->GetContentBox([generated](const ZolFeatureObject& element) {
        return (dynamic_cast<const ZolGeneratedItem*>(&element) != nullptr) == generated;
      });
  // Without such elements the present frame stays, and S_FALSE still counts as success.
  if (box.IsEmpty()) return S_FALSE;
  return clipping->SetFrame(box.GetXMin(), box.GetXMax(), box.GetYMin(), box.GetYMax());
}

}  // namespace

int ZolWkvClippingToolbox::TestSimplePolygon(const ZolListValZolMathPoint2D& apexes, double tolerance)
{
  const int count = apexes.Size();
  if (count < 3) return 0;
  // The list counts from 1 and the last side closes the polygon: with four apexes, side 4 runs
  // from apex 4 to 4 % 4 + 1 = 1.
  const auto side = [&](int i) { return Side{apexes[i], apexes[i % count + 1]}; };
  for (int i = 1; i <= count; ++i) {
    if (FoldsBack(side(i), side(i % count + 1))) return 0;
    for (int j = i + 1; j <= count; ++j) {
      if (apexes[i].DistanceTo(apexes[j]) < tolerance) return 0;
      // Neighbouring sides share an apex and would always meet, so for them only FoldsBack is
      // asked. The first and the last side are neighbours too.
      const bool areNeighbours = j == i + 1 || (i == 1 && j == count);
      if (!areNeighbours && Meet(side(i), side(j))) return 0;
    }
  }
  return 1;
}

HRESULT ZolQeuClippingToolbox::SetClippingFrame(const ZolListValZolBaseUnknown_var& clippings, int on)
{
  HRESULT result = S_OK;
  for (const ZolIWkvClipping_var clipping : clippings) {
    ZOL_CHECK_HANDLER(clipping, result = E_INVALIDARG; continue);
    int type = ZolIWkvClipping::None;
    clipping->GetClippingType(&type);
    // Switching off removes only a frame; a view that is clipped in another way keeps its
    // clipping.
    if (on)
      clipping->SetClippingType(ZolIWkvClipping::Frame);
    else if (type == ZolIWkvClipping::Frame)
      clipping->SetClippingType(ZolIWkvClipping::None);
  }
  return result;
}

HRESULT ZolQeuClippingToolbox::SetBackClippingPlane(const ZolListValZolBaseUnknown_var& clippings, int on)
{
  HRESULT result = S_OK;
  for (const ZolIWkvClipping_var clipping : clippings) {
    ZOL_CHECK_HANDLER(clipping, result = E_INVALIDARG; continue);
    clipping->SetBackClippingPlaneActivation(on != 0);
  }
  return result;
}

HRESULT ZolQeuClippingToolbox::ReframeOnViewContent(const ZolBaseUnknown_var& clipping)
{
  return Reframe(clipping, false);
}

HRESULT ZolQeuClippingToolbox::ReframeOnViewBackground(const ZolBaseUnknown_var& clipping)
{
  return Reframe(clipping, true);
}

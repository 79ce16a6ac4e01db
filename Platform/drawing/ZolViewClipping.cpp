/*
 * Turns the clipping of a view into an outline, cuts lines at it, and offers the clipping to
 * clients through interfaces. Each type of clipping becomes a closed polygon, so Cut needs to know
 * only one shape. Getters read the view's clipping directly, while setters change a copy and hand
 * it back to the view as a whole. The profiles of all types are stored side by side, so a change
 * of type loses none of them.
 */
#include "ZolViewClipping.h"

#include <algorithm>
#include <cmath>

#include "ZolCurveNet.h"
#include "ZolIWkvBckgndVisuGet.h"
#include "ZolIWkvView.h"
#include "ZolViewObject.h"

std::vector<ZolMathPoint2D> ZolViewClipping::GetOutline() const
{
  switch (type) {
    case ZolIWkvClipping::Frame:
      // The corners run around the frame, and the last one joins the first without being repeated.
      return {{frame.xmin, frame.ymin},
              {frame.xmax, frame.ymin},
              {frame.xmax, frame.ymax},
              {frame.xmin, frame.ymax}};
    case ZolIWkvClipping::Circular: {
      constexpr int Steps = 64;  // as circles are drawn
      std::vector<ZolMathPoint2D> circle;
      // Without a positive radius the outline stays empty, which Cut takes as no clipping. Step 16
      // of 64 is a quarter turn and gives the point at center + (0, radius).
      for (int i = 0; i < Steps && radius > 0; ++i) {
        const double angle = 2 * ZolPI * i / Steps;
        circle.push_back(center + ZolMathVector2D(std::cos(angle), std::sin(angle)) * radius);
      }
      return circle;
    }
    case ZolIWkvClipping::Polygonal: return apexes;
    default: return {};
  }
}

// Gives the ends of the part of the line that lies within the outline. The result is empty without
// an outline, when both ends are inside, and when fewer than two points are found. In a frame from
// 0 to 10 both ways, the line from (-5, 5) to (15, 5) crosses at 0.25 and 0.75, which gives (0, 5)
// and (10, 5).
std::optional<std::array<ZolMathPoint2D, 2>> ZolViewClipping::Cut(const ZolMathPoint2D& from,
                                                                  const ZolMathPoint2D& to) const
{
  const std::vector<ZolMathPoint2D> outline = GetOutline();
  if (outline.empty()) return std::nullopt;
  const ZolMathLine2D line(from, to);
  std::vector<double> seen;  // 0 at the start of the line, 1 at its end
  // An end inside the outline bounds the part itself. From (5, 5) to (15, 5) in the same frame,
  // the start counts as 0 and the crossing as 0.5.
  for (const double end : {0, 1})
    if (ZolIsInOutline(outline, line.PointAt(end))) seen.push_back(end);
  if (seen.size() == 2) return std::nullopt;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    double at = 0, onEdge = 0;
    // The remainder leads from the last corner back to the first and so closes the outline.
    const ZolMathLine2D edge(outline[i], outline[(i + 1) % outline.size()]);
    // A crossing counts only if it lies on both segments, ends included, since clamping leaves
    // just the values from 0 to 1 unchanged. A corner can therefore be entered for both of its
    // edges.
    if (Intersect(line, edge, at, onEdge) == 1 && std::clamp(at, 0.0, 1.0) == at &&
        std::clamp(onEdge, 0.0, 1.0) == onEdge)
      seen.push_back(at);
  }
  if (seen.size() < 2) return std::nullopt;
  const auto [first, last] = std::ranges::minmax(seen);
  return std::array{line.PointAt(first), line.PointAt(last)};
}

namespace {

/** The clipping of a view, which is kept with the view. */
class ZolClippingOfView : public ZolIWkvClipping {
  ZOL_CLASS(ZolClippingOfView);

public:
  HRESULT SetClippingType(int type) override
  {
    // The check relies on None being the lowest type and Polygonal the highest.
    ZOL_CHECK_TRUE(type >= None && type <= Polygonal, return E_INVALIDARG);
    return Set([&](ZolViewClipping& clipping) { clipping.type = type; });
  }
  HRESULT GetClippingType(int* type) override
  {
    ZOL_CHECK_PTR(type, return E_INVALIDARG);
    *type = Get().type;
    return S_OK;
  }

  HRESULT SetCircularProfile(const ZolMathPoint2D& center, double radius) override
  {
    // Written as a negation so that a radius that is not a number is refused as well.
    if (!(radius > 0)) return E_INVALIDARG;
    return Set([&](ZolViewClipping& clipping) { clipping.center = center, clipping.radius = radius; });
  }
  HRESULT GetCircularProfile(ZolMathPoint2D& center, double& radius) override
  {
    center = Get().center;
    radius = Get().radius;
    return S_OK;
  }

  HRESULT SetPolygonalProfile(const ZolListValZolMathPoint2D& apexes) override
  {
    // Fewer than three apexes enclose no area.
    if (apexes.Size() < 3) return E_INVALIDARG;
    return Set([&](ZolViewClipping& clipping) { clipping.apexes.assign(apexes.begin(), apexes.end()); });
  }
  HRESULT GetPolygonalProfile(ZolListValZolMathPoint2D& apexes) override
  {
    // Emptied first, so that the caller's list holds nothing but this clipping's apexes.
    apexes.RemoveAll();
    for (const ZolMathPoint2D& apex : Get().apexes) apexes.Append(apex);
    return S_OK;
  }

  HRESULT SetFrame(double xmin, double xmax, double ymin, double ymax) override
  {
    // The bounds are stored as given, whatever the present type; they shape the outline only while
    // that is Frame.
    return Set([&](ZolViewClipping& clipping) { clipping.frame = {xmin, xmax, ymin, ymax}; });
  }
  HRESULT GetFrame(double& xmin, double& xmax, double& ymin, double& ymax) override
  {
    const ZolViewClipping::Frame& frame = Get().frame;
    xmin = frame.xmin, xmax = frame.xmax, ymin = frame.ymin, ymax = frame.ymax;
    return S_OK;
  }

  HRESULT SetBackClippingPlaneDepth(double depth) override
  {
    return Set([&](ZolViewClipping& clipping) { clipping.backPlaneDepth = depth; });
  }
  HRESULT GetBackClippingPlaneDepth(double* depth) override
  {
    ZOL_CHECK_PTR(depth, return E_INVALIDARG);
    *depth = Get().backPlaneDepth;
    return S_OK;
  }
  HRESULT GetBackClippingPlaneActivation(unsigned char& active) override
  {
    active = Get().isBackPlaneActive;
    return S_OK;
  }
  HRESULT SetBackClippingPlaneActivation(unsigned char active) override
  {
    return Set([&](ZolViewClipping& clipping) { clipping.isBackPlaneActive = active != 0; });
  }

private:
  ZolViewObject& View() const { return *ZolSysDynamicCast<ZolViewObject>(GetImpl()); }
  const ZolViewClipping& Get() const { return View().GetClipping(); }
  // The view's own clipping stays untouched until SetClipping receives the complete new value.
  // Each setter passes through here and changes only its own part, so the rest is carried over.
  template <class Change>
  HRESULT Set(const Change& change)
  {
    ZolViewClipping clipping = Get();
    change(clipping);
    View().SetClipping(clipping);
    return S_OK;
  }
};

class ZolBackgroundOfView : public ZolIWkvBckgndVisuGet {
  ZOL_CLASS(ZolBackgroundOfView);

public:
  HRESULT GetBackgroundVisu(unsigned char& shown) override
  {
    shown = ZolSysDynamicCast<ZolViewObject>(GetImpl())->ShowsBackground();
    return S_OK;
  }
};

ZOL_REGISTER(ZolClippingOfView, CodeExtension, ZolIWkvClipping, "View", "ViewWkv");
ZOL_REGISTER(ZolBackgroundOfView, CodeExtension, ZolIWkvBckgndVisuGet, "View", "ViewWkv");

}  // namespace

ZOL_BOA(ZolIWkvClipping, ZolClippingOfView);
ZOL_BOA(ZolIWkvBckgndVisuGet, ZolBackgroundOfView);
// Only layout views answer to this interface.
ZOL_TIE_WHEN(ZolIWkvView, ZolViewObject, ZolViewObject::IsLayoutView);

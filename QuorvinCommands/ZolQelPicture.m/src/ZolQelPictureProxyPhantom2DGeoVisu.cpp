// The preview of a picture under the mouse: its image on the box that is dragged, and a shade over what changes.

#include "Zol2DPictureReps.h"
#include "Zol2DReps.h"
#include "ZolExtIVisu.h"
#include "ZolGetEnv.h"
#include "ZolGhostArea.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQelPictureProxy.h"

typedef std::vector<ZolMathPoint2D> Points;

/** What the preview reads of the proxy. Boxes lie on the sheet. */
struct ZolPicturePreviewData {
  // The fields have no initial values and may be used only after Read has returned true.
  bool isCropping;
  ZolAnnotationBox model, present;
  ZolMathVector2D size;
  ZolPictureMargins margins;
  double tolerance;

  bool Read(const ZolQelPictureProxy& proxy)
  {
    isCropping = proxy.IsCropping();
    tolerance = proxy.GetTolerance();
    const ZolQozCoordConverter converter = proxy.GetCoordConverter();
    if (FAILED(proxy.GetModelBox(model)) || FAILED(proxy.GetBox(present)) ||
        FAILED(proxy.GetScaledSize(size)) || FAILED(proxy.GetCropLengths(margins)))
      return false;
    // Only the boxes are brought to the sheet. Size, margins and tolerance stay in the picture's
    // own lengths, and PlaceImage makes up for the difference by dividing the sides of the box by
    // the size.
    for (ZolAnnotationBox* const box : {&model, &present}) {
      converter.LeafToTop(box->corner);
      converter.LeafToTop(box->width);
      converter.LeafToTop(box->height);
    }
    return true;
  }
  /** What is cut off at the end of the drag; nothing when it is refused. */
  std::optional<ZolPictureMargins> Crop() const { return margins.Drag(model, present, size, tolerance); }
  /** Where the image is seen: all of it while its margins move. */
  ZolAnnotationBox GetImageBox() const { return isCropping ? margins.GetWholeBox(model, size) : present; }
  // Has to match GetImageBox: the whole image while cropping, otherwise only the part inside the
  // margins.
  ZolMathVector2D GetImageSize() const { return isCropping ? size : margins.GetVisibleSize(size); }
};

// BuildRep creates a root with exactly two children, first the image and then the shade. ModifyRep
// relies on this order, and keeps the image while it exchanges the shade. A root without these two
// is either empty or holds the old preview, and is not modified in place.
class ZolEZolQelPictureProxyPhantom2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEZolQelPictureProxyPhantom2DGeoVisu);

public:
  ZolRep* BuildRep() override;
  int ModifyRep(const ZolNotification& notification) override;

private:
  /** False, with the reason reported, when there is nothing to show. */
  bool Read(ZolPicturePreviewData& data, ZolVar<ZolQelPictureProxy>& proxy) const;
  static void PlaceImage(const ZolPicturePreviewData& data, Zol2DBagRep& node);
  static void BuildImageRep(const ZolPicturePreviewData& data, const ZolQelPictureProxy& proxy,
                            Zol2DBagRep& node);
  static Zol2DBagRep* BuildShading(const ZolPicturePreviewData& data);
  static void AddOldPreview(const ZolPicturePreviewData& data, Zol2DBagRep& root);
};
ZOL_REGISTER(ZolEZolQelPictureProxyPhantom2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolQelPictureProxyPhantom");
ZOL_TIE(ZolI2DGeoVisu, ZolEZolQelPictureProxyPhantom2DGeoVisu);

static bool IsOldPreview() { return ZolGetEnv("Zol_OldPicPreview"); }

bool ZolEZolQelPictureProxyPhantom2DGeoVisu::Read(ZolPicturePreviewData& data,
                                                  ZolVar<ZolQelPictureProxy>& proxy) const
{
  const auto* const phantom = ZolSysDynamicCast<ZolQelPictureProxyPhantom>(GetImpl());
  proxy = phantom ? phantom->GetProxy() : nullptr;
  // The order matters: the proxy must exist before it is asked, and the data are read only while
  // the phantom is in use.
  return proxy && proxy->IsPhantomUsed() && data.Read(*proxy);
}

ZolRep* ZolEZolQelPictureProxyPhantom2DGeoVisu::BuildRep()
{
  Zol2DBagRep* const root = Zol2DBagRep::CreateRep();
  ZolPicturePreviewData data;
  ZolVar<ZolQelPictureProxy> proxy;
  // An empty root is still a valid representation. ModifyRep recognises it by its child count and
  // returns 0.
  if (!Read(data, proxy)) return root;
  if (IsOldPreview()) {
    AddOldPreview(data, *root);
    return root;
  }
  Zol2DBagRep* const image = Zol2DBagRep::CreateRep();
  PlaceImage(data, *image);
  BuildImageRep(data, *proxy, *image);
  root->AddChild(image);
  root->AddChild(BuildShading(data));
  return root;
}

/** The image stays, and is only placed anew. */
int ZolEZolQelPictureProxyPhantom2DGeoVisu::ModifyRep(const ZolNotification& notification)
{
  auto* const root = dynamic_cast<Zol2DBagRep*>(GiveRep());
  ZolPicturePreviewData data;
  ZolVar<ZolQelPictureProxy> proxy;
  if (IsOldPreview() || !root || root->GetChildCount() != 2 || !Read(data, proxy)) return 0;
  // Children count from 1. The cast is sound because the count of two shows that BuildRep made
  // this root with its image node first.
  PlaceImage(data, static_cast<Zol2DBagRep&>(*root->GetChild(1)));
  ZolRep* const former = root->GetChild(2);
  // Taken out of the root before it is destroyed, so that the root does not hold on to a dead
  // child.
  root->RemoveChild(former);
  former->Destroy();
  // Appended, so the new shade is the second child again, as the next call expects.
  root->AddChild(BuildShading(data));
  return 1;
}

// ---- the image

void ZolEZolQelPictureProxyPhantom2DGeoVisu::PlaceImage(const ZolPicturePreviewData& data, Zol2DBagRep& node)
{
  const ZolAnnotationBox box = data.GetImageBox();
  const ZolMathVector2D size = data.GetImageSize();
  // The image is drawn from 0 to its size in its own lengths; the columns map its axes and origin
  // onto the box. For a size of 40 and a side of (20, 0) the first column is (0.5, 0), so the
  // point at 40 lands at 20, the end of the side.
  node.SetMatrix({ZolMathVector2Df(box.width * (1 / size.GetX())),
                  ZolMathVector2Df(box.height * (1 / size.GetY())),
                  ZolMathVector2Df(box.corner - ZolMathPoint2D())});
  // The children are unchanged, but their bounds moved with the matrix.
  node.ComputeBoundingElement(1);
}

/** The pixels that are seen, on a rectangle of this size. */
static Zol2DRep* MakePixelRep(ZolPixelImage* pixels, const ZolMathVector2D& whole,
                              const ZolMathVector2D& seen, double left, double bottom)
{
  auto* const material = new ZolGraphicMaterial(ZolTake(new ZolTexturePixelImage(pixels)), 3, 1, 5, 1, 0, 0);
  const auto width = static_cast<float>(whole.GetX()), height = static_cast<float>(whole.GetY());
  // Each row turns a position on the rectangle into a texture coordinate between 0 and 1. With a
  // whole width of 40, 30 of it seen and 10 cut off at the left, x = 0 gives 10 / 40 = 0.25 and x
  // = 30 gives 1.
  material->SetPlanar(0, 1 / width, 0, 0, static_cast<float>(left) / width);
  material->SetPlanar(1, 0, 1 / height, 0, static_cast<float>(bottom) / height);
  material->SetMaterialPropertiesActivation(1);
  const auto x = static_cast<float>(seen.GetX()), y = static_cast<float>(seen.GetY());
  const float corners[] = {0, 0, x, 0, x, y, 0, y};
  // Points per contour; there is a single contour with four corners, and its address serves as an
  // array of one.
  const int count = 4;
  auto* const rep = new Zol2DPerforatedPolygonRep(1, &count, corners, ZolFillOpaque);
  rep->SetGraphicMaterial(material);
  constexpr unsigned Priority = 0xF00, BelowShade = 0x900;
  // Keeps the image beneath the shade, which would otherwise be hidden by the opaque fill.
  rep->SetAttributeBits(0, Priority, BelowShade);
  return rep;
}

/** Vectors have no texture: what is cut off is clipped. */
static Zol2DRep* MakeVectorRep(ZolVectorImage* vectors, const ZolMathVector2D& whole,
                               const ZolMathVector2D& seen, double left, double bottom)
{
  float width = 0, height = 0;
  vectors->GetSize(width, height);
  auto* const rep = new Zol2DImageVectorRep({0, 0}, vectors);
  auto* const placed = new Zol2DBagRep;
  placed->AddChild(rep);
  // Scales the drawing to the whole image and shifts the cut margins below zero. A drawing 200
  // wide on a whole of 40 with a left margin of 10 has the factor 0.2: its x = 50 lands at 0 and
  // its x = 200 at 30.
  placed->SetMatrix({{static_cast<float>(whole.GetX()) / width, 0},
                     {0, static_cast<float>(whole.GetY()) / height},
                     {static_cast<float>(-left), static_cast<float>(-bottom)}});
  const auto x = static_cast<float>(seen.GetX()), y = static_cast<float>(seen.GetY());
  const float corners[] = {0, 0, x, 0, x, y, 0, y};
  // The clip surrounds the placed node, so its corners are measured after scaling and shifting.
  auto* const clipped = new Zol2DScissorBagRep(corners, 4);
  clipped->AddChild(placed);
  return clipped;
}

void ZolEZolQelPictureProxyPhantom2DGeoVisu::BuildImageRep(const ZolPicturePreviewData& data,
                                                           const ZolQelPictureProxy& proxy, Zol2DBagRep& node)
{
  const ZolMathVector2D seen = data.GetImageSize();
  // MakePixelRep and MakeVectorRep need a rectangle with some extent.
  ZOL_ENSURE_TRUE(std::min(seen.GetX(), seen.GetY()) > data.tolerance);
  const ZolIAnnImageStreamEditor_var picture = proxy.GetProfixiedObject();
  // The node stays empty but remains the root's first child.
  if (!picture) return;
  ZolBaseUnknown* found = nullptr;
  picture->GetImage(found);
  const ZolBaseUnknown_var image = ZolTake(found);
  ZOL_ENSURE_PTR(image);
  // While cropping, the whole image is drawn and nothing is shifted; the shade shows what will go.
  const double left = data.isCropping ? 0 : data.margins.left,
               bottom = data.isCropping ? 0 : data.margins.bottom;
  if (auto* const pixels = ZolSysDynamicCast<ZolPixelImage>(image))
    node.AddChild(MakePixelRep(pixels, data.size, seen, left, bottom));
  else if (auto* const vectors = ZolSysDynamicCast<ZolVectorImage>(image))
    node.AddChild(MakeVectorRep(vectors, data.size, seen, left, bottom));
}

// ---- the shade

/** Without the hole, if there is one. */
static void AddShadingPolygon(Zol2DBagRep& node, Points outline, const Points& hole = {})
{
  // Makes one outline of two: round the outside, back to its start, across to the hole and round
  // that the other way. Two boxes of four corners give 4 + 2 + 4 = 10 points. The bridge is walked
  // in both directions and so encloses nothing.
  if (!hole.empty()) {
    outline.push_back(outline.front());
    outline.push_back(hole.front());
    outline.insert(outline.end(), hole.rbegin(), hole.rend());
  }
  node.AddChild(new ZolQel2DFilledPolygonRep(0, static_cast<int>(outline.size()), ZolToFloats(outline).data(),
                                             ZolGetGhostAttributes(131, 150, 162, 127)));
}

/** Whether the box was enlarged from a corner or side that has stayed. */
static bool HasGrown(const Points& corners, const Points& former, double tolerance)
{
  const auto getGrowth = [&](int a, int b) {
    return corners[a].DistanceTo(corners[b]) - former[a].DistanceTo(former[b]);
  };
  // Corner 0 to corner 1 is the width, corner 0 to corner 3 the height.
  const double across = getGrowth(0, 1), up = getGrowth(0, 3);
  bool stays = false;
  for (int i = 0; i < 4; ++i) stays |= corners[i].DistanceTo(former[i]) < tolerance;
  // From 40 by 30 to 50 by 30 with corner 0 at rest, the growth is 10 and 0, so the box has grown.
  // A moved box has no resting corner, and one that shrinks in either direction fails the last
  // test.
  return stays && std::max(across, up) > tolerance && std::min(across, up) > -tolerance;
}

Zol2DBagRep* ZolEZolQelPictureProxyPhantom2DGeoVisu::BuildShading(const ZolPicturePreviewData& data)
{
  Zol2DBagRep* const node = Zol2DBagRep::CreateRep();
  const Points former = data.model.GetFrame(0), present = data.present.GetFrame(0);
  if (!data.isCropping) {
    // Of an enlarged picture only the added part is shaded; after any other drag the whole box is.
    AddShadingPolygon(*node, present, HasGrown(present, former, data.tolerance) ? former : Points());
    return node;
  }
  const auto cropped = data.Crop();
  // A refused crop and one without margins both leave the image unshaded.
  if (!cropped || *cropped == ZolPictureMargins()) return node;
  const ZolAnnotationBox whole = data.GetImageBox();
  // The hole is the part that will remain visible, so the shade covers just what is cut off.
  AddShadingPolygon(*node, whole.GetFrame(0), cropped->GetVisibleBox(whole, data.size).GetFrame(0));
  return node;
}

// ---- the preview of former days: outlines, and no image

/** The strips between the sides that have moved and where they have been. Neighbours have one strip. */
static std::vector<Points> GetStrips(const Points& former, const Points& present, double tolerance)
{
  const auto hasMoved = [&](int side) {
    const ZolMathVector2D along = former[(side + 1) % 4] - former[side % 4];
    const ZolMathVector2D way = present[side % 4] - former[side % 4];
    // Measures the way across the side only, so a side that merely slides along itself counts as
    // resting. Indices wrap because callers pass sides up to 7.
    return std::abs(ZolMathDirection2D(along.Turned90()) * way) > tolerance;
  };
  std::vector<Points> strips;
  // Starting behind a resting side keeps a strip from being split at the wrap from side 3 to side
  // 0. If sides 3 and 0 have moved, first stops at 2, and the loop below meets them one after the
  // other as 3 and 4.
  int first = 0;
  while (first < 4 && hasMoved(first + 3))
    ++first;  // all around, or from the first that follows a resting one
  for (int side = first; side < first + 4; ++side) {
    if (!hasMoved(side)) continue;
    Points strip{former[side % 4]}, back{present[side % 4]};
    // Shares its counter with the outer loop. It stops at a resting side or at the end, so the
    // outer increment skips nothing that has moved.
    for (; side < first + 4 && hasMoved(side); ++side) {
      strip.push_back(former[(side + 1) % 4]);
      back.push_back(present[(side + 1) % 4]);
    }
    // The former corners run forward and the present ones back, which closes the strip. Two
    // neighbouring sides give three corners each way, six points in all.
    strip.insert(strip.end(), back.rbegin(), back.rend());
    strips.push_back(strip);
  }
  return strips;
}

void ZolEZolQelPictureProxyPhantom2DGeoVisu::AddOldPreview(const ZolPicturePreviewData& data,
                                                           Zol2DBagRep& root)
{
  std::vector<Points> areas{data.present.GetFrame(0)};
  if (data.isCropping) {
    const auto cropped = data.Crop();
    // A refused crop adds no outline at all, not even that of the present box.
    if (!cropped) return;
    const ZolAnnotationBox rest = cropped->GetVisibleBox(data.GetImageBox(), data.size);
    // Compares what is visible now with what will remain, so sides whose margins have not changed
    // give no strip.
    areas = GetStrips(data.model.GetFrame(0), rest.GetFrame(0), data.tolerance);
  }
  for (const Points& area : areas)
    ZolAddGhostArea(root, ZolToFloats(area).data(), static_cast<int>(area.size()));
}

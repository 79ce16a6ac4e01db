/*
 * Cuts the scene on the root path with one or more planes and collects the cut faces in one
 * graphic rep. SetParameters has to succeed first: it turns path elements into rep paths and keeps
 * the cutting definition that ComputeCapping reads. ComputeCapping builds one tree over the scene,
 * and Cut runs the section for each plane on it. A piece that is found carries the rep path of its
 * solid, and this path decides whether the piece is dropped and which style it gets.
 */
#include "ZolEQelCappingOperator.h"

#include "Zol3DReps.h"
#include "ZolBVHTreeRepBuilder.h"
#include "ZolConvertColor.h"
#include "ZolError.h"
#include "ZolGetEnv.h"
#include "ZolQelSectionRep.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolEQelCappingOperator, DataExtension, ZolIDriCappingOperator, "ZolQelCappingOperator");

/** An administrator can do without it, from the start of the application. */
static const bool s_isOffered = !ZolGetEnv("Zol_NCO_LA");
extern "C" int ZolQelCappingOperatorPreCond() { return s_isOffered; }

extern "C" ZolBaseUnknown* CreateBOAZolIDriCappingOperatorZolEQelCappingOperator(ZolBaseUnknown* impl)
{
  return ZolFindTarget<ZolEQelCappingOperator>(ZolIDriCappingOperator::ClassId(), impl);
}
ZOL_BIND(ZolIDriCappingOperator, ZolEQelCappingOperator,
         &CreateBOAZolIDriCappingOperatorZolEQelCappingOperator, &ZolQelCappingOperatorPreCond);

static void ReportPointer(const char* name) { ZolCheckFailed("ON POINTER ", name); }

// ---- parameters

/** Null, with a failed check, for what is not shown. */
static std::unique_ptr<ZolRepPath> FindRepPath(ZolPathElement* path, Zol3DViewpoint* viewpoint)
{
  auto reps = std::make_unique<ZolRepPath>(viewpoint);
  ZolVisManager::GetVisManager()->GenerateRepPathFromPathElement(path, viewpoint, *reps, 0, 1, 0);
  ZOL_CHECK_TRUE(reps->Size(), return nullptr);
  return reps;
}

HRESULT ZolEQelCappingOperator::SetParameters(const ZolDriCappingParameters* parameters)
{
  // What an earlier call left goes first. A call that fails then leaves no root path or no plane,
  // and ComputeCapping refuses to run instead of cutting with old data.
  _rootPath = nullptr;
  _contextPath = nullptr;
  _supportPlane = nullptr;
  _profile.RemoveAll();
  _elementsToFilter.clear();
  ZOL_CHECK_PTR(parameters, return E_FAIL);

  ZolPathElement* const root = parameters->GetRootPath();
  Zol3DViewpoint* const viewpoint = parameters->Get3DViewpoint();
  ZolMathPlane* support = nullptr;
  parameters->GetCuttingDefinition(support, _profile);
  // Taken over before the checks below, so that the plane has an owner on each way out.
  _supportPlane.reset(support);
  parameters->GetBackgroundColor(_red, _green, _blue, _isBlended);
  if (!root) return ReportPointer("srRootPath"), E_FAIL;
  if (!viewpoint) return ReportPointer("sr3DViewpoint"), E_FAIL;
  if (!_supportPlane) return ReportPointer("_pSupportPlane"), E_FAIL;

  _rootPath = FindRepPath(root, viewpoint);
  if (!_rootPath) return _supportPlane = nullptr, E_FAIL;
  const int type = parameters->GetPatternType();
  // For another type, or without a context element, _contextPath stays null and ReadCappingStyle
  // looks for no material.
  if (type == ZolDriCappingParameters::PatternBelowRoot)
    _contextPath = FindRepPath(root, viewpoint);
  else if (type == ZolDriCappingParameters::PatternBelowContext && parameters->GetContextPath())
    _contextPath = FindRepPath(parameters->GetContextPath(), viewpoint);
  for (ZolPathElement* const element : parameters->GetElementsToFilter()) {
    auto path = std::make_unique<ZolRepPath>(viewpoint);
    ZolVisManager::GetVisManager()->GenerateRepPathFromPathElement(element, viewpoint, *path, 0, 1, 0);
    // An element that is not shown is no failure here. Its empty path must stay out, though: an
    // empty path is the beginning of every path, so IsFilteredRepPath would drop all pieces.
    if (path->Size()) _elementsToFilter.push_back(std::move(path));
  }
  return S_OK;
}

// ---- look

/** Whether the second path leads through the end of the first. */
static bool LeadsThrough(const ZolRepPath& first, const ZolRepPath& second)
{
  // The size comes first because std::equal reads as many reps of the second path as the first one
  // has. [A, B] leads through to [A, B, C], but not to [A, C] or [A].
  return first.Size() <= second.Size() &&
         std::equal(first.GetReps().begin(), first.GetReps().end(), second.GetReps().begin());
}

bool ZolEQelCappingOperator::IsFilteredRepPath(const ZolRepPath& path) const
{
  return std::ranges::any_of(_elementsToFilter,
                             [&](const Path& filtered) { return LeadsThrough(*filtered, path); });
}

ZolQelCappingStyle ZolEQelCappingOperator::ReadCappingStyle(const ZolRepPath& path) const
{
  ZolQelCappingStyle style{.fill = {_red, _green, _blue}};
  if (_contextPath && LeadsThrough(*_contextPath, path)) style.ReadMaterial(path);
  // A motif is drawn with its own material, so neither the colours of the solid nor the background
  // matter.
  if (style.graphicMaterial) return style;
  style.ReadRepColors(path);
  // The colour of a plain colouring pattern wins over the background. The background in turn
  // replaces the colour of the solid but keeps its alpha. With a negative _red there is no
  // background, and what ReadRepColors found stays.
  if (style.pattern && style.pattern->kind == DrwPatternDescription::Coloring) {
    style.fill = ZolQelCappingColor::FromWord(style.pattern->color);
  } else if (_red >= 0 && !_isBlended) {
    style.fill = {_red, _green, _blue, style.fill.alpha};
  } else if (_red >= 0) {
    // Hue and saturation come from the background and lightness from the solid, so light and dark
    // solids still differ. Alpha is not touched.
    float hue, saturation, lightness, ownHue, ownSaturation;
    ZolConvertIntRGBToFloatHSL(style.fill.red, style.fill.green, style.fill.blue, ownHue, ownSaturation,
                               lightness);
    float unused;
    ZolConvertIntRGBToFloatHSL(_red, _green, _blue, hue, saturation, unused);
    ZolConvertFloatHSLToIntRGB(hue, saturation, lightness, style.fill.red, style.fill.green, style.fill.blue);
  }
  return style;
}

// ---- capping

namespace {

class ZolQelHiddenRepFilter : public ZolPolyBVHTreeVisualizationFilter {
public:
  bool IsLeftOut(const ZolRep* rep) override
  {
    ZOL_CHECK_PTR(rep, return true);
    return rep->IsHidden();
  }
};

/** Null, with a failed check, when the platform gives it up. */
template <class Make>
auto Try(const Make& make) -> decltype(make())
{
  try {
    return make();
  } catch (ZolError* error) {
    // The error is thrown as a pointer, so whoever catches it has to release it. Exceptions of
    // other types pass through.
    error->Release();
    ZolCheckFailed("", "Capping");
    return nullptr;
  }
}

}  // namespace

HRESULT ZolEQelCappingOperator::ComputeCapping(ZolRep** capping)
{
  if (!capping) return ReportPointer("oRep"), E_FAIL;
  *capping = nullptr;
  if (!_supportPlane) return ReportPointer("_pSupportPlane"), E_FAIL;
  if (!_rootPath) return ReportPointer("_pRootRepPath"), E_FAIL;
  _rootPath->InitToTopRep();
  auto* const scene = dynamic_cast<Zol3DRep*>(_rootPath->NextChildRep());
  ZOL_CHECK_PTR(scene, return E_UNEXPECTED);
  const std::vector<ZolQelCuttingPlane> planes =
      ZolQelComputeCuttingPlanes(*_supportPlane, _profile, scene->GetBoundingElement());

  ZolQelHiddenRepFilter filter;
  ZolBVHTreeRepBuilder builder(1, 0, 1, 0, 0, 0);
  builder.SetFilter(&filter);
  const auto tree = Try([&] { return builder.RunWithMathTransformation(scene, nullptr, 4); });
  // The result is S_OK with a null capping, just as when the planes meet nothing, so a caller has
  // to test the rep as well.
  if (!tree) return S_OK;
  ZolPolyVisuPlanarSectionOper section(*tree);
  section.SetNbThreads(-1);
  // A lone plane, from an empty profile or one of two points, cuts without bounds. Three points
  // give two planes, and each needs its rectangle to end at the common corner.
  for (const ZolQelCuttingPlane& plane : planes) Cut(section, plane, planes.size() > 1, *capping);
  return S_OK;
}

void ZolEQelCappingOperator::Cut(const ZolPolyVisuPlanarSectionOper& section, const ZolQelCuttingPlane& plane,
                                 bool isBounded, ZolRep*& capping) const
{
  const ZolQelCappingRectangle rectangle(plane);
  const auto result = Try([&] { return section.Run(plane.plane, 0.0, isBounded ? &rectangle : nullptr); });
  // Only this plane is skipped; what the others add to the capping remains.
  if (!result) return;
  for (const ZolPolyVisuSectionItem& item : *result)
    if (!IsFilteredRepPath(*item.path))
      ZolQelBuildSectionRep(item, plane.plane, ReadCappingStyle(*item.path), capping);
}

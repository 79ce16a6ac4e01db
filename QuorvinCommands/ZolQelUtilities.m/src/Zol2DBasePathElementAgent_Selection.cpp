// What the agent tells about the elements that it has taken.

#include "Zol2DBasePathElementAgent.h"
#include "Zol2DViewer.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQozView.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolQozCoordConverter.h"

// ---- selected elements

int Zol2DBasePathElementAgent::GetNbElementInSO()
{
  ZolSO* const list = GetListOfValues();
  // An empty list counts like a missing one: the single value then decides between 1 and 0.
  return list && list->GetSize() ? list->GetSize() : GetValue() != nullptr;
}

ZolPathElement* Zol2DBasePathElementAgent::GetPathElementFromIndex(int i)
{
  ZolSO* const list = GetListOfValues();
  auto* const path = list ? dynamic_cast<ZolPathElement*>((*list)[i]) : nullptr;
  // Falls back on the single value whatever the index, so with no list index 3 gives the same path
  // as 0. Loops must therefore be bounded by GetNbElementInSO. The path is lent without a
  // reference for the caller.
  return path ? path : GetValue();
}

HRESULT Zol2DBasePathElementAgent::RemovePathElementFromIndex(int i)
{
  if (ZolSO* const list = GetListOfValues()) {
    ZolBaseUnknown* const path = (*list)[i];
    ZOL_CHECK_PTR(path, return E_UNEXPECTED);
    list->RemoveElement(path);
    return S_OK;
  }
  // Without a list the single value is the whole selection, so 0 is the one valid index. The value
  // is cleared before SetValuation, which has to see the new state.
  ZOL_CHECK_TRUE(i == 0, return E_UNEXPECTED);
  SetValue(nullptr);
  SetValuation();
  return S_OK;
}

/** The answer to a question for an interface pointer, as a handle. */
template <class Interface, class Ask>
static HRESULT GetAsHandle(ZolVar<Interface>& handle, Ask ask)
{
  // The pointer that the question fills in carries a reference, which ZolTake hands to the handle.
  // If nothing is found, the handle keeps its former content, so callers should pass an empty one
  // or check the result.
  Interface* found = nullptr;
  const HRESULT result = ask(&found);
  if (found) handle = ZolTake(found);
  return result;
}

HRESULT Zol2DBasePathElementAgent::GetSelectedFeature(const GUID& iid, void** feature, int i)
{
  ZOL_CHECK_PTR(feature, return E_UNEXPECTED);
  // The feature is the last element of the path. On success the caller owns the reference that
  // QueryInterface adds; when a check fails, the output is not written.
  const ZolPathElement* const path = GetPathElementFromIndex(i);
  ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_PTR(leaf, return E_UNEXPECTED);
  return leaf->QueryInterface(iid, feature);
}

HRESULT Zol2DBasePathElementAgent::GetSelectedFeature(const GUID& iid, ZolBaseUnknown_var& feature, int i)
{
  return GetAsHandle(feature, [&](ZolBaseUnknown** found) {
    return GetSelectedFeature(iid, reinterpret_cast<void**>(found), i);
  });
}

HRESULT Zol2DBasePathElementAgent::GetSelection(ZolBaseUnknown** selection, int i)
{
  ZOL_CHECK_PTR(selection, return E_UNEXPECTED);
  return GetSelectedFeature(ZolBaseUnknown::ClassId(), reinterpret_cast<void**>(selection), i);
}

HRESULT Zol2DBasePathElementAgent::GetSelection(ZolBaseUnknown_var& selection, int i)
{
  return GetAsHandle(selection, [&](ZolBaseUnknown** found) { return GetSelection(found, i); });
}

HRESULT Zol2DBasePathElementAgent::GetSelectionView(ZolIQozView** view, int i)
{
  ZolPathElement* const path = GetPathElementFromIndex(i);
  // RetrieveSelectionView needs a path, so an empty selection ends here as an error.
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  return RetrieveSelectionView(path, view);
}

HRESULT Zol2DBasePathElementAgent::GetSelectionView(ZolIQozView_var& view, int i)
{
  return GetAsHandle(view, [&](ZolIQozView** found) { return GetSelectionView(found, i); });
}

// ---- the annotation factory

HRESULT Zol2DBasePathElementAgent::GetAssociatedFactoryPath(const GUID& iid, ZolPathElement** path, int i)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const bool isView = iid == ZolIQozView::ClassId();
  // Two interfaces are supported, the view and the annotation factory; another identifier is a
  // mistake of the caller.
  ZOL_CHECK_TRUE(isView || iid == ZolIAnnBaseFactory::ClassId(), return E_UNEXPECTED);
  const ZolVar<ZolPathElement> whole = GetFactoryPath(GetPathElementFromIndex(i));
  *path = whole ? whole->GetSubPath(isView ? ZolIQozView::ClassName() : ZolIAnnBaseFactory::ClassName())
                : nullptr;
  // The path is cut after the requested interface and belongs to the caller. E_FAIL stands for a
  // selection without such a factory, which is distinct from the E_UNEXPECTED of a wrong call.
  return *path ? S_OK : E_FAIL;
}

HRESULT Zol2DBasePathElementAgent::GetAssociatedFactoryPath(const GUID& iid, ZolPathElement& path, int i)
{
  // The path must come in empty. It is filled by copy when one is found, so after a failure it is
  // still empty.
  ZOL_CHECK_TRUE(!path.GetSize(), return E_UNEXPECTED);
  ZolVar<ZolPathElement> found;
  const HRESULT result =
      GetAsHandle(found, [&](ZolPathElement** answer) { return GetAssociatedFactoryPath(iid, answer, i); });
  if (found) path = *found;
  return result;
}

HRESULT Zol2DBasePathElementAgent::GetAssociatedFactory(const GUID& iid, void** factory, int i)
{
  ZOL_CHECK_PTR(factory, return E_UNEXPECTED);
  *factory = nullptr;
  ZolPathElement path;
  const HRESULT result = GetAssociatedFactoryPath(iid, path, i);
  // The same identifier is used to cut the path and to search in it, so the pointer returned
  // belongs to an element of that path.
  return FAILED(result) ? result : path.Search(iid, factory);
}

ZolVar<ZolPathElement> Zol2DBasePathElementAgent::GetFactoryPath(ZolPathElement* path)
{
  ZolPathElement* factory = nullptr;
  // The null pointer is the sign of failure, so the result code is not needed. A null path gives
  // an empty handle, which spares callers a check of their own.
  if (path) RetrieveAssociatedFactoryPath(path, &factory);
  return ZolTake(factory);
}

ZolVar<ZolPathElement> Zol2DBasePathElementAgent::GetHolderPath(ZolPathElement* path)
{
  const ZolVar<ZolPathElement> holder = GetFactoryPath(path);
  // The picked element can be a factory itself, and the factory path then ends on it. Points are
  // wanted in the view that holds it, so Sheet/View/Element becomes Sheet/View, while a picked
  // view stays. The path can be used here without a check because a null one gives no holder.
  if (holder && holder->GetLeafElement() == path->GetLeafElement() &&
      !ZolIQozView_var(path->GetLeafElement()))
    holder->RemoveLeafElement();
  return holder;
}

// ---- points

HRESULT Zol2DBasePathElementAgent::GetIndicationInViewOfSelection(ZolMathPoint2D& point, int i)
{
  return GetIndicationInViewOfSelection(GetPathElementFromIndex(i), point);
}

HRESULT Zol2DBasePathElementAgent::GetIndicationInViewOfFeature(ZolMathPoint2D& point, int i)
{
  return GetIndicationInViewOfFeature(GetPathElementFromIndex(i), point);
}

HRESULT Zol2DBasePathElementAgent::GetIndicationInViewOfSelection(ZolPathElement* path, ZolMathPoint2D& point)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const auto* const intersection = ZolSysDynamicCast<ZolGraphicElementIntersection>(
      path->FindElement(ZolGraphicElementIntersection::ClassId()));
  // S_FALSE means that the path holds no picked point, which is no error. The point is then left
  // as it was, so callers must compare with S_OK rather than use SUCCEEDED.
  if (!intersection) return S_FALSE;
  // The holder decides the view whose coordinates the answer uses; the depth of the picked point
  // is dropped before the conversion.
  const ZolVar<ZolPathElement> holder = GetHolderPath(path);
  ZOL_CHECK_PTR(holder, return E_UNEXPECTED);
  const ZolMathPoint picked = intersection->GetPoint();
  point.Set(picked.GetX(), picked.GetY());
  return ZolQozCoordConverter(holder).TopToLeaf(point);
}

HRESULT Zol2DBasePathElementAgent::GetIndicationInViewOfFeature(ZolPathElement* path, ZolMathPoint2D& point)
{
  return GetIndicationInViewOfSelection(path, point);
}

HRESULT Zol2DBasePathElementAgent::ConvertFromViewToRoot(const ZolMathPoint2D& inView, ZolPathElement* view,
                                                         ZolMathPoint& inRoot)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  ZolMathPoint2D point = inView;
  const HRESULT result = ZolQozCoordConverter(view).LeafToTop(point);
  // The point lies in the plane of the sheet, hence a depth of 0. It is set even when the
  // conversion reports a failure, so the result code has to be considered separately.
  inRoot = ZolMathPoint(point.GetX(), point.GetY(), 0);
  return result;
}

// ---- association

HRESULT Zol2DBasePathElementAgent::GetAssociativityInfos(ZolBaseUnknown*& infos, int i)
{
  // The pointer must come in null, since it is overwritten without a release.
  ZOL_CHECK_TRUE(!infos, return E_UNEXPECTED);
  // An empty selection succeeds with no information, and so do the cases below where the element
  // offers none. Callers have to test the pointer as well as the result.
  if (!GetNbElementInSO()) return S_OK;
  ZolBaseUnknown_var feature;
  GetSelectedFeature(ZolBaseUnknown::ClassId(), feature, i);
  ZOL_CHECK_HANDLER(feature, return E_UNEXPECTED);

  const bool isDimension = ZolIDrwDimDimension_var(feature) != nullptr;
  const ZolIDuiElementAssociation_var association = feature;
  // A dimension gives its information whatever the flags. Other elements need the association
  // interface and an agent that takes hot points.
  if (!isDimension && (!association || !(_qelBehavior & TakesHotPoints))) return S_OK;

  ZolPathElement* const path = GetPathElementFromIndex(i);
  ZolMathPoint2D indicated;
  const bool isIndicated = GetIndicationInViewOfFeature(path, indicated) == S_OK;
  if (isDimension) {
    // The new object goes to the caller, who must release it; a null point says that the position
    // was not indicated.
    infos = new ZolQelAssocInfosDim(path, isIndicated ? &indicated : nullptr);
    return S_OK;
  }

  ZolMathPoint2D hotPoint;
  bool isCaptured = false;
  if (association->GetNearestHotPoint(_assocRefType, isIndicated ? &indicated : nullptr, hotPoint) == S_OK) {
    // The captured type is the default, for the case where the element does not fill in another
    // one.
    ZolDuiAssocTgtHotPointType type = ZolAssocCapturedHotPoint;
    association->GetAssocHotPointType(_assocRefType, type);
    // The nearest type snaps at whatever distance, even without an indicated point. Otherwise
    // there must be an indicated point that is close enough to the hot point.
    isCaptured = type == ZolAssocNearestHotPoint ||
                 (isIndicated && IsHotPointDetected(indicated, hotPoint, GetHolderPath(path)));
  }
  // With neither an indicated point nor a captured hot point there is no position to associate
  // with, and infos stays null.
  if (!isIndicated && !isCaptured) return S_OK;
  // A captured hot point replaces the indicated position, which gives the exact place instead of
  // the one under the pointer.
  return association->GetAssociativityInfos(_assocRefType, isCaptured ? hotPoint : indicated, feature, infos);
}

ZolBaseUnknown_var Zol2DBasePathElementAgent::GetAssociationInfos(int i)
{
  ZolBaseUnknown* infos = nullptr;
  GetAssociativityInfos(infos, i);
  // The result code is dropped: a failure that yields no information looks like an element without
  // any, as an empty handle.
  return ZolTake(infos);
}

HRESULT Zol2DBasePathElementAgent::GetProjectModFromSel(ZolAssProjectingMode& mode, int i)
{
  const ZolBaseUnknown_var infos = GetAssociationInfos(i);
  const std::optional<ZolAssProjectingMode> picked = ZolGetProjectingMode(infos);
  // No information at all is a normal case, while information without a projecting mode is
  // reported. Both end in ZolAssOnElement, and the method still succeeds.
  if (infos && !picked) ZolCheckFailed("", "");
  mode = picked.value_or(ZolAssOnElement);
  return S_OK;
}

unsigned char Zol2DBasePathElementAgent::IsHotPointDetected(const ZolMathPoint2D& indicated,
                                                            const ZolMathPoint2D& hotPoint,
                                                            ZolPathElement* view)
{
  // The tolerance in the view is the fallback for when there is no viewer or viewpoint. A distance
  // of 0.5 in view units is then captured and one of 0.8 is not.
  constexpr double CaptureInView = 0.75, CaptureOnScreen = 1.75;  // the latter in screen millimetres
  const bool isNearInView = indicated.DistanceTo(hotPoint) <= CaptureInView;
  const ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  if (!viewer) return isNearInView;
  const Zol2DViewpoint* const flat = viewer->GetMain2DViewpoint();
  const Zol3DViewpoint* const space = viewer->GetMain3DViewpoint();
  ZOL_CHECK_PTR(flat || space, return isNearInView);

  float width, height;
  viewer->GetGraphicSize(width, height);
  // Both points go from the view to the root and then to pixels through the same viewpoint, so
  // their distance includes the zoom. The flat viewpoint is preferred when the viewer has both.
  const auto getPixel = [&](const ZolMathPoint2D& point) {
    ZolMathPoint inRoot;
    ConvertFromViewToRoot(point, view, inRoot);
    float x = 0, y = 0;
    if (flat)
      flat->ComputePixelFromModel({float(inRoot.GetX()), float(inRoot.GetY())}, x, y, width, height);
    else
      space->ComputePixelFromModel(ZolMathPointf(inRoot), x, y, width, height);
    return ZolMathPoint2D(x, y);
  };
  // Comparing in pixels keeps the capture zone the same size on screen at each zoom. If a
  // millimetre takes 4 pixels, the limit is 1.75 * 4 = 7: a hot point 6 pixels away is captured
  // and one 8 pixels away is not.
  return getPixel(indicated).DistanceTo(getPixel(hotPoint)) <= CaptureOnScreen * viewer->GetMMInSupportUnit();
}

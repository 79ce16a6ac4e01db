/*
 * Supplies the coordinate dimension command with its selection filter, its default placement and
 * the making of the dimensions. FilterSelection prunes what has been picked. GenerateCoordDim
 * later walks through the selected elements, settles on a point for each and passes it to
 * CreateCoordDim, which asks the factory of the view for the dimension. Positions may start out in
 * space or on the sheet, but they are converted to view coordinates before the factory sees them.
 */
#include "ZolQelCoordCmdAdapter.h"

#include "IDMCurve2D.h"
#include "IDMLine2D.h"
#include "IDMPoint2D.h"
#include "Zol2DBasePathElementAgent.h"
#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolI2DAssocSelection.h"
#include "ZolI2DCurve.h"
#include "ZolIAnnFactory.h"
#include "ZolIBRepAccess.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIPathObject.h"
#include "ZolIQozView.h"
#include "ZolIView.h"
#include "ZolPoint.h"
#include "ZolQelLeaderSnapPreview.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelCoordCmdAdapter, Implementation, ZolQelCoordCmd, "ZolNull");

ZolQelLeaderSnapPreview* ZolQelCoordCmdAdapter::CreateLeaderSnapPreview(ZolPathElement* factoryPath)
{
  return new ZolDrwLeaderSnapPreview(factoryPath);
}

ZolSettingRepository* ZolQelCoordCmdAdapter::GetRepository()
{
  return ZolSettingRepository::GetRepository("DraftingOptions");
}

// ---- what can be picked

unsigned char ZolQelCoordCmdAdapter::FilterSelection(ZolDialogAgent* agent, void*)
{
  auto* const picking = dynamic_cast<Zol2DBasePathElementAgent*>(agent);
  ZOL_CHECK_PTR(picking, return false);
  const int count = picking->GetNbElementInSO();
  int kept = count;
  // Runs backwards, so that removing an element does not shift the indices of those still to be
  // checked.
  for (int i = count - 1; i >= 0; --i) {
    if (KeepSelection(picking->GetPathElementFromIndex(i), count > 1)) continue;
    // A lone element that is refused stays in the agent and only the result tells of it: 1 picked
    // and refused gives kept 0 and false. With 3 picked and 1 refused, that one is removed, kept
    // is 2 and the selection is accepted.
    if (count > 1) picking->RemovePathElementFromIndex(i);
    --kept;
  }
  return kept > 0;
}

// Points pass in any number, but curves and centre lines only when picked alone, which is what the
// second argument decides.
bool ZolQelCoordCmdAdapter::KeepSelection(ZolPathElement* path, bool several)
{
  ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_PTR(leaf, return false);
  if (IDMPoint2D_var(leaf) || ZolVar<ZolPoint>(leaf)) return true;
  // Once its geometry is loaded, a point of a part is one of the above.
  constexpr int Geometry = 2;
  // The test is for S_FALSE itself. SUCCEEDED would not do here, as it holds for S_OK too.
  if (ZolIMeasurablePoint_var(leaf) && ZolQelLoadToolbox::IsLoadModeAvailable(path, Geometry) == S_FALSE)
    return true;
  if (several) return false;
  if (ZolI2DCurve_var(leaf)) return true;
  // What is neither a point nor a curve is judged by the objects of its path. One centre line or
  // line among them is enough, and an empty list is refused.
  ZolListValZolBaseUnknown_var objects;
  if (const ZolIPathObject_var made = leaf) made->GetObjects(objects);
  return std::any_of(objects.begin(), objects.end(), [](const ZolBaseUnknown_var& object) {
    return ZolIDrwCenterLine_var(object) || IDMLine2D_var(object);
  });
}

// ---- where it is

/** Of a point; false for anything else. */
static bool GetPlace(const ZolBaseUnknown_var& feature, const ZolIView_var& view, ZolMathPoint2D& place)
{
  ZolMathPoint inSpace;
  const ZolVar<ZolPoint> ofPart = feature;
  const ZolIMeasurablePoint_var measurable = feature;
  // Once either interface has given a position in space, the outcome of the conversion is final
  // and the 2D point below is not tried.
  if ((ofPart && SUCCEEDED(ofPart->GetCoordinates(inSpace))) ||
      (measurable && SUCCEEDED(measurable->GetPosition(inSpace))))
    return SUCCEEDED(ZolDrwCoordConverter(view).SpaceToView(inSpace, place));
  double coordinates[2];
  const IDMPoint2D_var point = feature;
  if (!point || FAILED(point->GetCoordinates(coordinates))) return false;
  // The coordinates of a 2D point are taken as they are, without conversion.
  place.Set(coordinates[0], coordinates[1]);
  return true;
}

/** The same for a curve, which starts there. */
static bool GetPlaceOrStart(const ZolBaseUnknown_var& feature, const ZolIView_var& view,
                            ZolMathPoint2D& place)
{
  if (GetPlace(feature, view, place)) return true;
  double start[2], end[2];
  const IDMCurve2D_var curve = feature;
  if (!curve || FAILED(curve->GetEndPoints(start, end))) return false;
  place.Set(start[0], start[1]);
  return true;
}

// Tries the feature itself first, then the objects of its path in their order, and takes the first
// that yields a place. A centre line ends the search either way: without points the method fails,
// even if later objects could have given a place.
HRESULT ZolQelCoordCmdAdapter::GetDefaultCreationPoint(const ZolBaseUnknown_var& feature,
                                                       const ZolIView_var& view, ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(feature && view, return E_UNEXPECTED);
  if (GetPlaceOrStart(feature, view, point)) return S_OK;
  ZolListValZolBaseUnknown_var objects;
  if (const ZolIPathObject_var made = feature) made->GetObjects(objects);
  for (const ZolBaseUnknown_var& object : objects) {
    if (const ZolIDrwCenterLine_var center = object) {
      ZolMathPoint2D* points = nullptr;
      int count = 0;
      center->GetPoints(points, count);
      // The array is owned here from now on and is freed on both returns below.
      const std::unique_ptr<ZolMathPoint2D[]> owner(points);
      if (!count) return E_FAIL;
      point = points[0];
      return S_OK;
    }
    if (GetPlaceOrStart(object, view, point)) return S_OK;
  }
  return E_FAIL;
}

// ---- the dimensions

HRESULT ZolQelCoordCmdAdapter::GenerateCoordDim(ZolIDftCoordDimension_var& dimension, ZolPathElement& path)
{
  Zol2DBasePathElementAgent* const agent = GetValuedAgent();
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  // Emptied once before the loop and not in CreateCoordDim, which adds each new dimension to the
  // selection; so all those made in one run end up selected together.
  ZolSktEditorToolbox::EmptySO();
  const int count = agent->GetNbElementInSO();
  int last = 0;
  // An indicated point serves a single element only. With two or more, each goes to its own
  // default place, or they would all be created at the same point.
  const std::optional<ZolMathPoint2D> indicated = count < 2 ? GetIndicatedPoint() : std::nullopt;
  for (int i = 0; i < count; ++i) {
    ZolBaseUnknown_var feature, selection;
    ZolIQozView_var found;
    agent->GetSelectedFeature(ZolBaseUnknown::ClassId(), feature, i);
    agent->GetSelectionView(found, i);
    agent->GetSelection(selection, i);
    const ZolIView_var view = found;
    ZOL_CHECK_TRUE(feature && view && selection, continue);
    ZolMathPoint2D point;
    if (indicated) {
      point = *indicated;
      ZolDrwCoordConverter(view).SheetToView(point);
    } else {
      ZOL_CHECK_TRUE(SUCCEEDED(GetDefaultCreationPoint(feature, view, point)), continue);
    }
    // Dimension and path are meant to speak of the same element: if the third of three fails, last
    // stays 1 and dimension still holds the second one.
    if (SUCCEEDED(CreateCoordDim(selection, view, point, dimension))) last = i;
  }
  agent->GetAssociatedFactoryPath(ZolIQozView::ClassId(), path, last);
  return S_OK;
}

HRESULT ZolQelCoordCmdAdapter::CreateCoordDim(const ZolBaseUnknown_var& selection, const ZolIView_var& view,
                                              const ZolMathPoint2D& point,
                                              ZolIDftCoordDimension_var& dimension)
{
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  const ZolIAnnFactory_var factory = view;
  ZOL_CHECK_TRUE(toolbar && factory, return E_UNEXPECTED);
  // The choice of the user alone is not enough; the selection must also offer one of these three
  // interfaces, otherwise the dimension is made as not in space.
  const bool isInSpace =
      _coordinateType == InSpace &&
      (ZolIBRepAccess_var(selection) || ZolIDrawItem_var(selection) || ZolI2DAssocSelection_var(selection));
  ZolMathVector2D aside(_offset, _offset);  // on the sheet
  // The offset is a length on the sheet while point is already in view coordinates, so it has to
  // be converted before the two are added.
  ZolDrwCoordConverter(view).SheetToView(aside);
  ZolBaseUnknown_var made;
  const HRESULT result = factory->CreateCoordDimension(point, selection, point + aside, isInSpace, made);
  ZOL_CHECK_TRUE(SUCCEEDED(result) && made, return E_UNEXPECTED);
  if (toolbar->IsActive())
    toolbar->ApplyTextProperties(made, 1, 1);
  else if (const ZolIDrwTextProperties_var properties = made)
    properties->Refresh(0);
  ZolSktEditorToolbox::PutElemInSO(made, ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  ZolSktEditorToolbox::PutElemInSO(made, ZolQeuEditorToolbox::HighlightedSet, ZolQeuEditorToolbox::Remove);
  dimension = made;
  return S_OK;
}

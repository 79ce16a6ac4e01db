// How dimensions, and what carries them, are made in a drawing and taken out of it.

#include "IDMPoint2D.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDimSystemDefinition.h"
#include "ZolDrwQuickDimCmdAdapter.h"
#include "ZolI2DProperties.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIAnnPresentation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIMCXAssemblyBase.h"
#include "ZolIMCXAssemblyManager.h"
#include "ZolIMCXBase.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolModelGuard.h"
#include "ZolQelMCXToolbox.h"
#include "ZolQuickDimSelectionEngineExt.h"
#include "ZolSketchEdition.h"

typedef std::vector<ZolAnn3D2DSelection> Selections;

/** A link to what is only drawn cannot be kept. */
static bool IsAssociative(ZolAnn3D2DSelection& selection)
{
  // Both conditions are needed for a refusal: a selection without a draw item passes whatever its
  // type.
  return !selection.GetDrawItem() || selection.GetType() != ZolAnnAnnotable::Drawn;
}

/** A length or a diameter has no neighbours, and a system of it could not be moved. */
static bool CanBeContinued(ZolDrwDimType type)
{
  return type == ZolDrwDimDistance || type == ZolDrwDimDistanceOffset || type == ZolDrwDimMinimumDistance ||
         type == ZolDrwDimAngle;
}

// Collects what the dimension is attached to: first the supports, then the ends of a measured
// part. The order counts, because a system takes only the last entry. An empty result tells
// DimensionFactory to make nothing.
Selections ZolDrwQuickDimCmdAdapter::GetMeasured(ZolDrwDimType type)
{
  Selections measured;
  // The static cast holds only as long as FillSupportList yields ZolAnn3D2DSelection objects, and
  // nothing checks it at run time.
  for (const ZolAnnSelection* support : FillSupportList())
    measured.push_back(static_cast<const ZolAnn3D2DSelection&>(*support));
  if (MeasuresPart()) measured.insert(measured.end(), _now.partEnds.begin(), _now.partEnds.end());

  const bool isOnEdge = type == ZolDrwDimRadiusEdge || type == ZolDrwDimDiameterEdge;
  // Only an edge radius or edge diameter picked through two crossings goes on. It is measured on a
  // temporary line between them, which then replaces the collected supports.
  if (!isOnEdge || GetNbSelection() != 2 || !_engine->IsDiameterFromIntersPoint()) return measured;
  if (FAILED(CreateLine(_now.temporaryLine, _now.crossings))) return {};
  return {{_now.view, _now.temporaryLine, nullptr, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig}};
}

// Makes one dimension in the current view, or adds one to the current system. An empty result
// means that nothing was made.
ZolIDrwDimDimension_var ZolDrwQuickDimCmdAdapter::DimensionFactory(const ZolMathPoint2D* position,
                                                                   ZolDrwDimType type)
{
  const ZolIAnnFactory_var factory = _now.view;
  ZOL_CHECK_HANDLER(factory, return {});
  // Cleared first, so that a line left from an earlier call is not taken for one of this
  // dimension. GetMeasured sets it again if it is needed.
  _now.temporaryLine = nullptr;

  Selections measured = GetMeasured(type);
  if (measured.empty()) return {};
  // One selection that is merely drawn is enough to make the whole dimension non-associative, and
  // with association mode 0 such a dimension is not made.
  const bool isAssociative = !IsForced2D() && std::ranges::all_of(measured, IsAssociative);
  if (!isAssociative && _associationMode == 0) return {};

  if (_now.system) {
    const ZolIDrwDimSystemMdl_var system = _now.system;
    ZOL_CHECK_HANDLER(system, return {});
    return ZolGuardModel([&] {
      ZolIDrwDimDimension_var added;
      // The system receives a single selection, the last one measured, together with the sector
      // and the associativity. Position, type and measuring mode are not passed on this path.
      system->AddDimension(&measured.back(), _now.isSectorComplementary, isAssociative, added);
      return added;
    });
  }

  std::vector<ZolAnnSelection*> selections;
  // These pointers lead into measured, which must not grow or shrink until the dimension has been
  // created.
  for (ZolAnn3D2DSelection& selection : measured) selections.push_back(&selection);
  // Without a position the zeros are only filler, as the call below then passes a null pointer in
  // place of this array.
  const double at[2] = {position ? position->GetX() : 0, position ? position->GetY() : 0};
  const ZolIDrwDimDimension_var dimension = ZolGuardModel([&]() -> ZolIDrwDimDimension_var {
    return ZolTake(factory->CreateDimension(type, selections.data(), static_cast<int>(selections.size()),
                                            position ? at : nullptr, _now.appliedMode, _now.representation,
                                            _now.direction ? &*_now.direction : nullptr, isAssociative,
                                            _mode == ZolDrwDimModeCumulated));
  });
  // The first dimension of a fitting type founds the system. CreateSystem stores it in
  // _now.system, so the next call takes the branch above. The dimension is returned even if no
  // system comes of it.
  if (dimension && MakesSystem() && CanBeContinued(type)) CreateSystem(factory, dimension);
  return dimension;
}

void ZolDrwQuickDimCmdAdapter::CreateSystem(const ZolIAnnFactory_var& factory,
                                            const ZolIDrwDimDimension_var& first)
{
  ZolIDrwDimSystem_var system;
  const HRESULT result =
      factory->CreateDimensionSystem(first, ZolDimSystemDefinition(GetSystemType()), system);
  if (SUCCEEDED(result) && system) {
    // Stored before the update, and only on success, because DimensionFactory takes a set
    // _now.system as the sign to add to it.
    _now.system = system;
    ZolIDrwDimSystemMdl_var(system)->Update();
  } else if (system) {
    // A failed call can still hand back a system, which is deleted so that it does not stay in the
    // model.
    ZolDftModelToolbox::DeleteSpec(system);
  }
}

void ZolDrwQuickDimCmdAdapter::RebuildDimension(const ZolIDrwDimDimension_var& dimension)
{
  if (const ZolISpecObject_var feature = dimension) feature->Update();
}

/** The last annotation takes its set along. */
static void RemoveFromSet(const ZolISpecObject_var& annotation)
{
  ZOL_ENSURE_HANDLER(annotation);
  // The set is looked up while the annotation still belongs to it, since it is needed again after
  // the removal.
  const ZolBaseUnknown_var set = ZolTake(annotation->GetFather());
  const ZolIMCXBase_var component = set;
  ZOL_ENSURE_HANDLER(component);
  ZolQelMCXToolbox::RemoveAnnotationDefinitionFromSet(annotation);
  int count = 0;
  ZOL_ENSURE_TRUE(SUCCEEDED(component->GetAnnotationCount(count)));
  // With two annotations in the set, one remains after the removal and the set stays. Only a count
  // of 0 lets the code go on to remove the set.
  if (count) return;
  const ZolIMCXAssemblyBase_var base = set;
  ZolIMCXAssemblyManager_var manager;
  if (base) base->GetManager(manager);
  ZOL_ENSURE_HANDLER(manager);
  ZOL_CHECK_TRUE(SUCCEEDED(manager->Remove(base)));
}

void ZolDrwQuickDimCmdAdapter::DestroyDimension(const ZolIDrwDimDimension_var& dimension)
{
  const ZolIAnnPresentation_var presentation = dimension;
  ZolBaseUnknown_var annotation;  // in space
  ZOL_ENSURE_HANDLER(presentation);
  ZOL_ENSURE_HANDLER(_now.view);
  if (dimension->IsNull()) return;
  // Asked before the dimension leaves the view, because the annotation in space is reached through
  // the dimension. Its set is cleaned up last.
  presentation->GetAnnotation(annotation);
  _now.view->RemoveElement(dimension);
  if (annotation) RemoveFromSet(annotation);
}

// ---- geometry that the command adds

HRESULT ZolDrwQuickDimCmdAdapter::CreateLine(ZolBaseUnknown_var& line, ZolBaseUnknown_var (&ends)[2])
{
  // Holds the sketch open until the method returns, so it has to come before the geometry is read
  // or created.
  const ZolSketchEdition edition(_now.view);
  if (!edition) return E_UNEXPECTED;
  double places[2][2];
  for (int i = 0; i < 2; ++i) {
    // Steps count from 1 and the array from 0, so ends[0] comes from step 1 and ends[1] from step
    // 2. The caller keeps both ends.
    GetStep(i + 1).selection.GetGeometry(ends[i]);
    const IDMPoint2D_var point = ends[i];
    ZOL_CHECK_HANDLER(point, return E_FAIL);
    point->GetCoordinates(places[i]);
  }
  const ZolI2DWFFactory_var factory = _now.view;
  ZOL_CHECK_HANDLER(factory, return E_FAIL);
  line = ZolTake(factory->CreateLine(places[0], places[1]));
  if (!line) return E_FAIL;  // the same crossing twice
  const ZolI2DProperties_var properties = line;
  ZOL_CHECK_HANDLER(properties, return E_FAIL);
  // The line only supports the dimension, so it is neither printed nor shown.
  properties->SetMode(ZolI2DProperties::NotPrinted);
  ZolDftVisPropertiesToolbox::SetShowMode(line, ZolHidden, 1);
  return S_OK;
}

/*
 * Works out which dimension types suit one or two picked elements. The shapes of the picks propose
 * candidates in order of preference, and each candidate is then laid out on trial with the mode
 * and direction kept by SetMeasuringMode. Only those whose layout is valid are offered. The mode
 * therefore has to be set before the lists are asked for, and the lists are worked out anew with
 * each call.
 */
#include "ZolAnnDecisionExpert.h"

#include <algorithm>

#include "ZolDimensionFactory.h"
#include "ZolNeighboursDriver.h"
#include "ZolSketchGeometry.h"

std::unique_ptr<ZolAnnDecisionExpert> ZolAnnDecisionExpert::sCreateInstance(
    const ZolListPtrZolAnnSelection& selections)
{
  return std::unique_ptr<ZolAnnDecisionExpert>(new ZolAnnDecisionExpert(selections));
}

HRESULT ZolAnnDecisionExpert::SetMeasuringMode(int mode, const ZolAnnDirection* direction)
{
  // A refused call leaves the former mode and direction in force.
  if (mode == ZolDrwDimMeasureUserDirection && !direction) return E_FAIL;
  _mode = mode;
  _direction = direction ? std::optional(*direction) : std::nullopt;
  return S_OK;
}

std::vector<ZolDrwDimType> ZolAnnDecisionExpert::GetTypesOfShapes() const
{
  if (_selections.Size() == 1) {
    switch (_selections[1]->Get2DType()) {
      case ZolAnn2DGeometry::Line: return {ZolDrwDimLength};
      case ZolAnn2DGeometry::Circle:
        return {ZolDrwDimDiameterCenter, ZolDrwDimRadiusCenter, ZolDrwDimLengthCurvilinear};
      case ZolAnn2DGeometry::OtherCurve: return {ZolDrwDimLengthCurvilinear};
      default: return {};
    }
  }
  if (_selections.Size() != 2) return {};
  // Not all fit everywhere: a cylinder is seen as two parallel lines.
  return {ZolDrwDimAngle, ZolDrwDimDistance, ZolDrwDimDiameterCylinder, ZolDrwDimRadiusCylinder};
}

bool ZolAnnDecisionExpert::CanBeMeasured(ZolDrwDimType type, int representation) const
{
  std::vector<ZolMeasuredGeometry> geometry;
  // One element without geometry rules out the type, whatever the other could offer.
  for (const ZolMeasuredElement& element : ZolToMeasuredElements(_selections))
    if (!element.GetGeometry(geometry.emplace_back())) return false;
  ZolDimensionSource source;
  if (!ZolFindDimensionSource(type, geometry, source)) return false;

  ZolDimensionLayout layout;
  layout.measure = _mode;
  // 0 stands for no wish and keeps the representation that a layout starts with.
  if (representation) layout.representation = representation;
  if (_direction) {
    // The angle is given in degrees and counts from the reference line if there is one: 30 degrees
    // from a line along (0, 1) become 30 + 90 = 120 degrees, in radians.
    layout.reference = _direction->GetAngle() * ZolDegreeToRadian;
    const ZolBaseUnknown_var& reference = _direction->GetReference();
    const auto* const curve = dynamic_cast<ZolCurveObject*>(reference ? reference->GetImpl() : nullptr);
    if (const ZolPlaneLine* const line = curve ? curve->GetLine() : nullptr)
      layout.reference += std::atan2(line->GetDirection().GetY(), line->GetDirection().GetX());
  }
  return ZolLayOutDimension(type, source, layout).isValid;
}

HRESULT ZolAnnDecisionExpert::GetTypeList(int& chosen, ZolRawCollint& types) const
{
  types.RemoveAll();
  for (const ZolAnnSelection* const selection : _selections)
    if (const auto& element = selection->GetElement()) ZolNeighboursDriver::OnUpdate(element->GetImpl());
  const auto isWidth = [](int type) {
    return type == ZolDrwDimDiameterCylinder || type == ZolDrwDimRadiusCylinder;
  };
  // Widths are checked against the list built so far, so this relies on GetTypesOfShapes naming
  // the distance ahead of them.
  for (const ZolDrwDimType type : GetTypesOfShapes())
    // The distance goes before a width.
    if (!(isWidth(type) && !types.Locate(ZolDrwDimDistance)) && CanBeMeasured(type, 0)) types.Append(type);
  chosen = types.Size() ? 1 : -1;
  return S_OK;
}

void ZolAnnDecisionExpert::CurvilinearPossibleReps(ZolRawCollint& representations) const
{
  representations.RemoveAll();
  // Relies on the numbering of the shape types: whatever comes before Circle has no
  // representations here.
  if (_selections.Size() != 1 || _selections[1]->Get2DType() < ZolAnn2DGeometry::Circle) return;
  for (const int representation : {ZolDrwDimRepParallel, ZolDrwDimRepOffset})
    if (CanBeMeasured(ZolDrwDimLengthCurvilinear, representation)) representations.Append(representation);
}

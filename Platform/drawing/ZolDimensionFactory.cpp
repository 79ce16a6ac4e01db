#include "ZolDimensionFactory.h"

#include "ZolAnnSelection.h"

ZolVar<ZolDimensionObject> ZolCreateDimension(const ZolDimensionRecord& record)
{
  const auto dimension = ZolTake(new ZolDimensionObject(record));
  if (dimension->IsInError(0)) return nullptr;
  return dimension;
}

ZolMeasuredElement ZolToMeasuredElement(const ZolAnnSelection& selection)
{
  const ZolBaseUnknown_var& element = selection.GetElement();
  ZolMeasuredElement measured{ZolBaseUnknown_WR(element ? element->GetImpl() : nullptr),
                              selection.GetSelectionPoint()};
  constexpr int AtCenter = 1;  // as a circle is measured anyway
  if (selection.GetAmbiguityPoint() && selection.GetInfo().GetCode() != AtCenter)
    measured.SetAnchor(*selection.GetAmbiguityPoint());
  return measured;
}

std::vector<ZolMeasuredElement> ZolToMeasuredElements(const ZolListPtrZolAnnSelection& selections)
{
  std::vector<ZolMeasuredElement> elements;
  for (const ZolAnnSelection* selection : selections)
    if (selection) elements.push_back(ZolToMeasuredElement(*selection));
  return elements;
}

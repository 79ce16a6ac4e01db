/*
 * Turns what the user picked into measured elements, and a record into a dimension. The record has
 * to be complete before the dimension is made, since one that finds itself in error is given up at
 * once and null returned.
 */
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
  enum { AtPickedSide = 0, AtCenter = 1 };  // of a circle
  const int place = selection.GetInfo().GetCode();
  // A further point fixes the anchor unless the centre is asked for; without it a picked side is
  // kept. For the centre neither is set.
  if (selection.GetAmbiguityPoint() && place != AtCenter)
    measured.anchor = measured.FindPlace(*selection.GetAmbiguityPoint());
  else if (place == AtPickedSide)
    measured.side = measured.FindPlace(selection.GetSelectionPoint());
  return measured;
}

std::vector<ZolMeasuredElement> ZolToMeasuredElements(const ZolListPtrZolAnnSelection& selections)
{
  std::vector<ZolMeasuredElement> elements;
  // Null entries are passed over, so the result can be shorter than the list.
  for (const ZolAnnSelection* selection : selections)
    if (selection) elements.push_back(ZolToMeasuredElement(*selection));
  return elements;
}

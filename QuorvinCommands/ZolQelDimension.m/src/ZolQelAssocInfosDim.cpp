/*
 * Turns a pick on a drawing dimension into the data an associative link needs. The constructor
 * works it out once from the path and the picked point: the dimension, the projecting mode and, in
 * extension line mode, the number of the nearer line. The getters hand the stored results back,
 * and a free function tells the mode of the infos it is given, if they are of a kind it knows.
 */
#include "ZolQelAssocInfosDim.h"

#include "ZolDimensionKinds.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolExtensionLineSkeleton.h"
#include "ZolIDrwDimDimension.h"
#include "ZolPathElement.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolQelAssocInfosDim, Implementation, ZolDuiAssocInfos, "ZolNull");

/** What a pick knows of a dimension: value, line, extension line, symbol. */
static bool IsKnownPart(int main) { return main >= 1 && main <= 4; }

ZolQelAssocInfosDim::ZolQelAssocInfosDim(const ZolPathElement* path, const ZolMathPoint2D* point)
{
  ZOL_ENSURE_HANDLER(path);
  _object = path->GetLeafElement();
  ZOL_ENSURE_PTR(_object);
  const ZolIDrwDimDimension_var dimension = _object;
  ZOL_ENSURE_HANDLER(dimension);

  ZolPathElement* const picked = const_cast<ZolPathElement*>(path);
  int main = 0, sub = 0, number = 0;
  if (SUCCEEDED(ZolDrwAnnotationServices::GetParameterOnSelectDimension(picked, main, sub, number)) &&
      !IsKnownPart(main))
    ZolCheckFailed("", "Unknown selection type on dimension");
  if (FAILED(ZolDrwAnnotationServices::GetProjectingModeOnDimensionFromPath(picked, _mode)))
    _mode = ZolAssOnExtensionLine;  // the dimension as a whole

  if (_mode != ZolAssOnExtensionLine || !point || ZolHasOneExtensionLine(dimension->GetDimType())) return;
  ZolMathLine2D first, second;
  // GetExtensionLine returns 0 on success, hence the negations; if either line is too short,
  // _number stays as it was. A point 2 away from the first line and 5 from the second gives 1, and
  // a tie gives 2.
  if (!GetExtensionLine(dimension, 1, first) && !GetExtensionLine(dimension, 2, second))
    _number = Distance(*point, first) < Distance(*point, second) ? 1 : 2;
}

int ZolQelAssocInfosDim::GetExtensionLine(const ZolIDrwDimDimension_var& dimension, int number,
                                          ZolMathLine2D& line)
{
  const ZolExtensionLineSkeleton skeleton(number - 1, dimension, nullptr);
  const ZolMathPoint2D start = skeleton.GetBlankingPoint(), end = skeleton.GetOverRunPoint();
  if (start.DistanceTo(end) <= ZolQozTolerances(dimension).GetTolerance(ZolQozTolerances::Length)) return 1;
  return line.Set(start, end);
}

int ZolQelAssocInfosDim::GetNumer() const
{
  if (_mode != ZolAssOnExtensionLine)
    ZolCheckFailed("BOOL IS FALSE", "No need of this num if assoc mode is not Ass_ExtensionLine");
  return _number;
}

ZolBaseUnknown* ZolQelAssocInfosDim::GetAssociativeObject() const
{
  // The caller gets a reference of its own, which it must release.
  if (_object) _object->AddRef();
  return _object;
}

std::optional<ZolAssProjectingMode> ZolGetProjectingMode(const ZolBaseUnknown_var& infos)
{
  if (ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos)) return ZolAssOnHotPoint;
  const auto* const onDimension = ZolSysDynamicCast<ZolQelAssocInfosDim>(infos);
  return onDimension ? std::optional(onDimension->GetAssProjectingMode()) : std::nullopt;
}

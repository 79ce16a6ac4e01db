// What stands in the cells: axis systems, numbers, their order.

#include <cmath>
#include <cstdlib>
#include <numeric>

#include "ZolDftRepManagementToolbox.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDrwBrokenViewServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPrdRepInstance.h"
#include "ZolIPrtContainer.h"
#include "ZolIPrtPart.h"
#include "ZolQeiUpdateToolbox.h"
#include "ZolQelDimTableCmdExt.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"

// ---- axis systems

ZolMathPoint2D ZolQelDimTableCmdExt::Get2DOriginInView() const
{
  ZolMathPoint2D origin;
  ZolReferenceOrigin(_referenceElements).GetOrigin(origin);
  return origin;
}

void ZolQelDimTableCmdExt::Compute2DCoord(double x, double y, double& u, double& v) const
{
  GetPointInUnbreakView(_view, x, y);
  const ZolReferenceOrigin symbol(_referenceElements);
  ZolMathLine2D horizontal, vertical;
  const bool hasHorizontal = symbol.GetAxis(ZolReferenceOrigin::HorizontalAxis, horizontal);
  const bool hasVertical = symbol.GetAxis(ZolReferenceOrigin::VerticalAxis, vertical);
  double originX = 0, originY = 0;
  Get2DOriginInView().Get(originX, originY);
  GetPointInUnbreakView(_view, originX, originY);
  // An axis that was deleted meanwhile stands at a right angle to the other.
  const ZolMathVector2D along = horizontal.GetDirection(), up = vertical.GetDirection();
  const ZolMathVector2D first = hasHorizontal || !hasVertical ? along : up.Turned90() * -1;
  const ZolMathVector2D second = hasVertical ? up : first.Turned90();
  const ZolMathTransformation2D toView(first.GetX(), first.GetY(), second.GetX(), second.GetY(), originX,
                                       originY);
  // Without two directions those of the view count.
  ZolMathTransformation2D fromView(ZolMathVector2D(-originX, -originY));
  toView.Inverse(fromView);
  (fromView * ZolMathPoint2D(x, y)).Get(u, v);
}

/** The only part of a product that has nothing else beside its drawings; null for others. */
static ZolBaseUnknown_var FindPart(ZolIPLMNavReference& product)
{
  ZolListPtrZolIPLMComponent given;
  ZOL_CHECK_TRUE(SUCCEEDED(product.ListInstances(given, 1, 3)), return nullptr);
  std::vector<ZolIPLMComponent_var> instances;
  for (ZolIPLMComponent* const instance : given) instances.push_back(ZolTake(instance));
  ZolBaseUnknown_var part;
  for (const ZolIPLMComponent_var& instance : instances) {
    const ZolIPrdRepInstance_var representation = instance;
    ZolString type;
    if (representation) representation->GetRepresentationType(type);
    if (type == "ZolDrawing") continue;
    if (type != "ZolPart" || part) return nullptr;
    part = representation;
  }
  return part;
}

HRESULT ZolQelDimTableCmdExt::ComputeAxisSystemList()
{
  ZOL_CHECK_TRUE(!_axisSystems.Size(), return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(_view, return E_UNEXPECTED);
  int status = 1;
  ZolQeiUpdateToolbox::GetViewUpdateStatus(_view, status);
  if (status == 0 || status == 3 || status == 6) return S_FALSE;
  const ZolIPLMNavReference_var product = Get3DReference();
  ZOL_CHECK_HANDLER(product, return E_UNEXPECTED);
  const ZolBaseUnknown_var instance = FindPart(*product);
  if (!instance) return S_OK;

  ZolBaseUnknown_var data;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDftRepManagementToolbox::GetRepresentationReferenceData(instance, data)),
                 return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelLoadToolbox::LoadIfNecessary(ZolIPrtPart_var(data), 3)),
                 return E_UNEXPECTED);
  const ZolISpecObject_var feature = data;
  ZOL_CHECK_HANDLER(feature, return E_UNEXPECTED);
  const ZolInit_var document = ZolTake(feature->GetContainer());
  ZOL_CHECK_HANDLER(document, return E_UNEXPECTED);
  const ZolIMf3DAxisSystemManager_var manager =
      ZolTake(document->GetRootContainer(ZolIPrtContainer::ClassName()));
  ZOL_CHECK_HANDLER(manager, return E_UNEXPECTED);
  return SUCCEEDED(manager->ListAxisSystems(_axisSystems)) ? S_OK : E_UNEXPECTED;
}

// ---- numbers

double ZolQelDimTableCmdExt::SetValuesPrecision(double length) const
{
  typedef ZolDfuFrameToolbox Units;
  const ZolVrnScale scale = ZolQozTolerances::GetScaleFromObject(
      ZolQeuEditorToolbox::GetActiveWorkingView<ZolBaseUnknown>(GetEditor()));
  const double shown = Units::ConvertMKSToUnit(Units::GetLengthUnit(scale, 0),
                                               Units::ConvertUnitToMKS(Units::Millimetre, std::abs(length)));

  double precision = 0;
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  if (!toolbar || FAILED(toolbar->GetPrecision(precision)) || precision == 0) precision = 0.01;
  const double whole = std::floor(shown), steps = (shown - whole) / precision;
  const double rounded = (std::floor(steps) + (steps - std::floor(steps) >= 0.5)) * precision + whole;
  return length < 0 && rounded != 0 ? -rounded : rounded;
}

void ZolQelDimTableCmdExt::SetValueInTable(double value)
{
  ZolUnicodeString text;
  text.BuildFromNum(value, "%f");
  const auto strip = [&text](char32_t character) {
    const int last = text.GetLengthInChar() - 1;
    const bool isThere = last >= 0 && text[last] == character;
    if (isThere) text.Remove(last, 1);
    return isThere;
  };
  while (strip('0')) {
  }
  strip('.');
  strip(',');
  ZOL_ENSURE_PTR(_cellValues);
  _cellValues->Append(text);
}

void ZolQelDimTableCmdExt::SortLists(ZolListValZolBaseUnknown_var& items, const ZolRawCollint& criteria,
                                     ZolRawCollPV& columns, int first, int last)
{
  const auto getColumn = [&](int number) { return static_cast<ZolRawColldouble*>(columns[number]); };
  if (!criteria.Size() || !columns.Size() || !getColumn(1)) return;
  const int count = getColumn(1)->Size();
  for (void* column : columns)
    if (!column || static_cast<ZolRawColldouble*>(column)->Size() != count) return;
  for (const int criterion : criteria)
    if (criterion == 0 || std::abs(criterion) > columns.Size()) return;
  const bool hasRange = criteria.Size() == 1;
  first = hasRange && first >= 1 ? first : 1;
  last = hasRange && last >= 1 ? last : count;
  if (count < 2 || first > last || last > count || items.Size() != count) return;

  std::vector<int> order(count);
  std::iota(order.begin(), order.end(), 1);
  std::stable_sort(order.begin() + first - 1, order.begin() + last, [&](int a, int b) {
    for (const int criterion : criteria) {
      const ZolRawColldouble& values = *getColumn(std::abs(criterion));
      if (values[a] != values[b]) return (values[a] < values[b]) == (criterion > 0);
    }
    return false;
  });
  const auto arrange = [&order](auto& list) {
    const auto former = list;
    for (int i = 1; i <= list.Size(); ++i) list[i] = former[order[i - 1]];
  };
  for (int i = 1; i <= columns.Size(); ++i) arrange(*getColumn(i));
  arrange(items);
}

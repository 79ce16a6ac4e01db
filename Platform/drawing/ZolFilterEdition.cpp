/*
 * Edits a copy of a view's filter, so that the view stays as it is until ApplyEdition. The
 * constructor copies the components from ZolViewFilter, and each copy can then be changed by
 * itself. AddPath only makes a component; InsertComponent puts it into the list, where it keeps 3D
 * filters ahead of elements. ApplyEdition gathers the data of the listed components, writes them
 * to the view and announces the change.
 */
#include "ZolFilterEdition.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterComponentForEdition.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolIIcon.h"
#include "ZolIPLMComponent.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolFilterComponent, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolFilterEdition, Implementation, ZolIDriFilter, "ZolNull");
ZOL_TIE(ZolIDriFilterComponent, ZolFilterComponent);
ZOL_TIE(ZolIDuiFilterComponentForEdition, ZolFilterComponent);
// Only components that hold a 3D filter offer this interface.
ZOL_TIE_WHEN(ZolIDuiFilterComponentForEditionPLMFilter, ZolFilterComponent,
             ZolFilterComponent::IsObjectFilter);
ZOL_TIE(ZolIDuiFilterForEdition, ZolFilterEdition);
ZOL_TIE(ZolIDuiFilterablePath, ZolFilterEdition);

// ---- components

HRESULT ZolFilterComponent::GetAttribute(int kind, int& value)
{
  const auto found = _data.attributes.find(kind);
  // S_FALSE passes SUCCEEDED while the value stays unset, so callers have to compare with S_OK.
  if (found == _data.attributes.end()) return S_FALSE;
  value = found->second;
  return S_OK;
}

HRESULT ZolFilterComponent::SetAttribute(int kind, int value)
{
  // The kinds form a range from Show to LowIntensity, and negative values are refused. An
  // attribute that is already set is overwritten.
  if (kind < ZolDriFilterShow || kind > ZolDriFilterLowIntensity || value < 0) return E_INVALIDARG;
  _data.attributes[kind] = value;
  return S_OK;
}

HRESULT ZolFilterComponent::RemoveAttribute(int kind)
{
  return _data.attributes.erase(kind) ? S_OK : S_FALSE;
}

HRESULT ZolFilterComponent::GetPaths(ZolListValZolBaseUnknown_var& paths)
{
  const ZolBaseUnknown_var element = _data.element.Get();
  if (!element || element->IsNull()) return E_FAIL;
  const ZolIBuildPath_var feature = element;
  ZolPathElement* path = nullptr;
  // What does not lie in the drawing begins a path of its own.
  if (!feature || FAILED(feature->ExtractPathElement(_viewPath, &path))) path = new ZolPathElement(element);
  paths.Append(ZolTake(path));
  return S_OK;
}

HRESULT ZolFilterComponent::CompareWithPath(const ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  const ZolBaseUnknown_var element = _data.element.Get();
  if (!element) return S_FALSE;
  const auto* const product = ZolSysDynamicCast<ZolPlmComponent>(element);
  const auto* const other = ZolSysDynamicCast<ZolPlmComponent>(path->GetLeafElement());
  // Two product components match when their places are equal, even if the objects differ; anything
  // else must be the same object.
  const bool isSame =
      product && other ? product->GetPlace() == other->GetPlace() : element == path->GetLeafElement();
  return isSame ? S_OK : S_FALSE;
}

HRESULT ZolFilterComponent::GetName(ZolUnicodeString& name)
{
  const ZolIAlias_var element = _data.element.Get();
  return element ? element->GetAlias(name) : E_FAIL;
}

HRESULT ZolFilterComponent::GetIcon(ZolUnicodeString& iconName)
{
  const ZolIIcon_var element = _data.element.Get();
  return element ? element->GetIconName(iconName) : E_FAIL;
}

HRESULT ZolFilterComponent::GetStatus(int& status)
{
  const ZolBaseUnknown_var element = _data.element.Get();
  // 0 when the element is gone, 2 when automatic update is on, else 1. SetAutoUpdate thus changes
  // the status too.
  status = !element || element->IsNull() ? 0 : _data.isUpdated ? 2 : 1;
  return S_OK;
}

// ---- 3D filters

HRESULT ZolFilterComponent::GetFilterObject(ZolBaseUnknown_var& filter)
{
  filter = _data.element.Get();
  return filter ? S_OK : E_FAIL;
}

HRESULT ZolFilterComponent::GetNbElements(int& count)
{
  count = _data.count;
  return S_OK;
}

HRESULT ZolFilterComponent::GetAutoUpdate(int& isOn)
{
  isOn = _data.isUpdated;
  return S_OK;
}

HRESULT ZolFilterComponent::SetAutoUpdate(int isOn)
{
  _data.isUpdated = isOn != 0;
  return S_OK;
}

/** It finds all that is built into the filtered product. */
static int CountComponents(const ZolPlmComponent& product)
{
  int count = 0;
  // A product that is used twice counts twice, with its content: two instances of a product with
  // three parts give 2 * (1 + 3) = 8. Children that are no components are passed over.
  for (int i = 1; i <= product.GetChildCount(); ++i)
    if (const auto* const instance = dynamic_cast<ZolPlmComponent*>(product.GetChild(i)))
      count += 1 + CountComponents(*instance->GetReference());
  return count;
}

HRESULT ZolFilterComponent::RunFilter()
{
  auto* const filter = ZolSysDynamicCast<ZolPlmComponent>(_data.element.Get());
  ZolIPLMComponent_var root;
  // The filter is updated before its root is opened, as the count is taken from that root. On
  // failure the former count stays.
  if (!filter || FAILED(filter->Update()) ||
      FAILED(ZolDftPLMFilterServices().FindOrOpenFilteredRoot(filter, root)))
    return E_FAIL;
  const auto* const product = ZolSysDynamicCast<ZolPlmComponent>(root);
  // The count changes in this copy only; the view gets it with ApplyEdition.
  _data.count = product ? CountComponents(*product) : 0;
  return S_OK;
}

// ---- the filter

ZolFilterEdition::ZolFilterEdition(const ZolPathElement& path, bool isDisplaying)
    : _path(ZolTake(path.Clone())), _isDisplaying(isDisplaying)
{
  // Without a view the edition begins empty.
  if (const ZolViewObject* const view = GetView())
    for (const ZolViewFilter::Component& component : ZolViewFilter::Get(*view).components)
      _components.push_back(ZolTake(new ZolFilterComponent(component, _path)));
}

// Looked up on each call and not kept, so callers must expect null.
ZolViewObject* ZolFilterEdition::GetView() const { return ZolViewObject::Find(_path->GetLeafElement()); }

int ZolFilterEdition::IsEqual(const ZolBaseUnknown* other) const
{
  const auto* const edition = dynamic_cast<const ZolFilterEdition*>(other ? other->GetImpl() : nullptr);
  // Order matters: [A, B] and [B, A] are not equal, nor are lists of different lengths.
  return edition && std::ranges::equal(
                        _components, edition->_components, {},
                        [](const auto& component) { return component->GetData(); },
                        [](const auto& component) { return component->GetData(); });
}

HRESULT ZolFilterEdition::GetFilterablePath(const ZolPathElement* path, ZolVar<ZolPathElement>& filterable)
{
  // Cleared first, so that it is null on each way out that finds nothing, also where S_OK is
  // returned.
  filterable = nullptr;
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  if (path->IsNull()) return S_OK;
  const ZolViewObject* const view = GetView();
  path->InitToLeafElement();
  // Climbs from the leaf towards the root and stops at the first object that can be filtered. S_OK
  // means the leaf itself, S_FALSE something above it: a pick on a part of a view's element gives
  // the path to that element.
  for (bool isLeaf = true; ZolBaseUnknown* const object = path->NextFatherElement(); isLeaf = false) {
    const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(object);
    if (!feature) continue;
    // A component must belong to a product; another feature must be a direct child of the view.
    // Without a view only components remain.
    const auto* const component = dynamic_cast<const ZolPlmComponent*>(feature);
    // A view draws its own elements, and what products show in it.
    if (component ? !component->IsOfProduct() : !view || feature->GetParent() != view) continue;
    filterable = ZolTake(path->GetPathTo(object));
    return isLeaf ? S_OK : S_FALSE;
  }
  return S_OK;
}

HRESULT ZolFilterEdition::AddPath(const ZolPathElement* path, ZolBaseUnknown_var& component)
{
  component = nullptr;
  ZolVar<ZolPathElement> filterable;
  if (FAILED(GetFilterablePath(path, filterable))) return E_INVALIDARG;
  // S_OK with a null component: nothing here can be filtered or, below, it is listed already.
  // Callers have to test the component.
  if (!filterable) return S_OK;
  for (const auto& other : _components)
    if (other->CompareWithPath(filterable) == S_OK) return S_OK;
  ZolBaseUnknown* const element = filterable->GetLeafElement();
  const bool isObjectFilter = element->IsAKindOf("PLMWspSpecPVS");
  component = ZolTake(
      new ZolFilterComponent({element, isObjectFilter, ZolPlmComponent::FindOpenRoot(element)}, _path));
  return S_OK;
}

HRESULT ZolFilterEdition::InsertComponent(const ZolBaseUnknown_var& component, int position)
{
  const ZolVar<ZolFilterComponent> inserted = ZolSysDynamicCast<ZolFilterComponent>(component);
  ZOL_CHECK_HANDLER(inserted, return E_INVALIDARG);
  // Taken out first, so inserting a listed component moves it, and the position counts the others
  // only.
  std::erase(_components, inserted);
  const auto isObjectFilter = [](const auto& other) { return other->IsObjectFilter(); };
  const int objectFilters = static_cast<int>(std::ranges::count_if(_components, isObjectFilter));
  const int first = inserted->IsObjectFilter() ? 0 : objectFilters;
  const int last = inserted->IsObjectFilter() ? objectFilters : static_cast<int>(_components.size());
  // Positions count from 1 and are held within the component's own group; below 1 means the end of
  // that group. With [F1, F2, E1], F being 3D filters, a new element at position 1 gives clamp(0,
  // 2, 3) = 2 and stands just before E1. A new 3D filter at position 0 goes to index 2, behind F2.
  _components.insert(_components.begin() + (position < 1 ? last : std::clamp(position - 1, first, last)),
                     inserted);
  return S_OK;
}

HRESULT ZolFilterEdition::RemoveComponent(const ZolBaseUnknown_var& component)
{
  return std::erase_if(_components, [&](const auto& other) { return other == component; }) ? S_OK : E_FAIL;
}

HRESULT ZolFilterEdition::GetComponents(ZolListValZolBaseUnknown_var& components)
{
  for (const auto& component : _components) components.Append(component);
  return S_OK;
}

HRESULT ZolFilterEdition::SetPrevisualizationMode(int mode)
{
  // The mode is only kept for GetPrevisualizationMode; ApplyEdition does not write it to the view.
  if (mode < 0 || mode > 3) return E_INVALIDARG;
  _previsualizationMode = mode;
  return S_OK;
}

HRESULT ZolFilterEdition::ApplyEdition()
{
  ZolViewObject* const view = GetView();
  if (!view || view->IsLockedOnSheet()) return E_FAIL;
  ZolViewFilter filter;
  for (const auto& component : _components) filter.components.push_back(component->GetData());
  // What 3D filters find is not drawn by the view itself: with them alone it would be empty.
  const auto isElement = [](const auto& component) { return !component.isObjectFilter; };
  // An empty list turns displaying off too, since no element is found in it.
  filter.isDisplaying = _isDisplaying && std::ranges::any_of(filter.components, isElement);
  // An unchanged filter is not written and causes no redraw.
  if (filter == ZolViewFilter::Get(*view)) return S_OK;
  ZolViewFilter::Set(*view, filter);
  // Sent after the filter is set, so that whoever reacts reads the new one.
  return ZolDfsVisuEventsToolbox::DispatchModify(view);
}

/*
 * Makes filters, ties each to the product that it filters, and stores aggregated filters on that
 * product. Both facts live in one extension of a component: a filter uses its root, a product its
 * stored list. StorePLMFilterOnProduct goes from a filter to its product, picks a name that is
 * free there, and makes and stores the new filter. Storing can be undone through the journal, and
 * the query shows the stored names in a message box.
 */
#include "ZolDftPLMFilterServices.h"

#include "ZolIAlias.h"
#include "ZolIPLMComponent.h"
#include "ZolJournal.h"
#include "ZolVidFraMessageBox.h"

namespace {

/** What a filter applies to, and what is stored on a product. */
class ZolFilterData : public ZolBaseUnknown {
  ZOL_CLASS(ZolFilterData);

public:
  static ZolFilterData* Of(ZolBaseUnknown* component)
  {
    return static_cast<ZolFilterData*>(
        ZolFaces::GetExtension(component->GetImpl(), &ZolFilterData::CreateItself));
  }
  void Store(const ZolIPLMComponent_var& filter)
  {
    // Holds the filter by value, because the journal may run it again long after this call. Undo
    // takes off the last entry, which is the right one as long as stores are undone in reverse
    // order.
    const auto store = [this, filter] { stored.push_back(filter); };
    ZolJournal::Record(
        GetImpl(), [this] { stored.pop_back(); }, store);
    store();
  }

  // Set by NewFilter. On a component that is no filter it stays empty, and FindOrOpenFilteredRoot
  // fails.
  ZolBaseUnknown_WR root;  // keeps the filter itself
  std::vector<ZolIPLMComponent_var> stored;
};
ZOL_REGISTER(ZolFilterData, DataExtension, ZolBaseUnknown, "ZolPlmComponent");

}  // namespace

ZOL_REGISTER(ZolQelKvoFiltersQuery, Implementation, ZolBaseUnknown, "ZolNull");

static ZolUnicodeString GetName(const ZolIAlias_var& component)
{
  ZolUnicodeString name;
  if (component) component->GetAlias(name);
  return name;
}

ZolVar<ZolPlmComponent> ZolDftPLMFilterServices::NewFilter(const ZolUnicodeString& name,
                                                           ZolPlmComponent* product,
                                                           const ZolString& typeName)
{
  const auto made = ZolPlmComponent::NewProduct(name, typeName);
  ZolFilterData::Of(made)->root = product;
  return made;
}

HRESULT ZolDftPLMFilterServices::FindOrOpenFilteredRoot(const ZolIPLMComponent_var& filter,
                                                        ZolIPLMComponent_var& root)
{
  ZOL_CHECK_HANDLER(filter, return E_UNEXPECTED);
  root = ZolFilterData::Of(filter)->root.Get();
  // A product that is gone counts as none, so the caller gets null and E_FAIL.
  if (root && root->IsNull()) root = nullptr;
  return root ? S_OK : E_FAIL;
}

HRESULT ZolDftPLMFilterServices::GetStoredFilterList(const ZolIPLMComponent_var& product,
                                                     std::vector<ZolIPLMComponent_var>& filters)
{
  ZOL_CHECK_HANDLER(product, return E_UNEXPECTED);
  filters.clear();
  // Filters that are gone are left out of the result but stay in the stored list, since undoing a
  // store removes its last entry.
  for (const ZolIPLMComponent_var& filter : ZolFilterData::Of(product)->stored)
    if (!filter->IsNull()) filters.push_back(filter);
  return S_OK;
}

HRESULT ZolDftPLMFilterServices::StorePLMFilterOnProduct(const ZolIPLMComponent_var& filter,
                                                         ZolIPLMComponent_var& aggregated,
                                                         const ZolUnicodeString* name)
{
  ZolIPLMComponent_var root;
  std::vector<ZolIPLMComponent_var> stored;
  if (FAILED(FindOrOpenFilteredRoot(filter, root)) || FAILED(GetStoredFilterList(root, stored)))
    return E_FAIL;
  // For a filter "F" the names tried are "F_Kvo", "F_Kvo.1", "F_Kvo.2" and so on. A name given by
  // the caller is used as it is, even if another filter has it.
  const ZolUnicodeString first = GetName(filter) + "_Kvo";
  ZolUnicodeString chosen = name ? *name : first;
  // Sees the chosen name by reference, so each round of the loop tests the latest one.
  const auto isChosen = [&](const ZolIPLMComponent_var& other) { return GetName(other) == chosen; };
  for (int i = 1; !name && std::any_of(stored.begin(), stored.end(), isChosen); ++i)
    chosen = first + "." + std::to_string(i).c_str();
  // The aggregated filter applies to the same root, so FindOrOpenFilteredRoot works for it too.
  aggregated = NewFilter(chosen, ZolSysDynamicCast<ZolPlmComponent>(root), "PLMWspSpecPVS");
  ZolFilterData::Of(root)->Store(aggregated);
  return S_OK;
}

HRESULT ZolQelKvoFiltersQuery::Display(const ZolIPLMComponent_var& product, const ZolUnicodeString& text)
{
  std::vector<ZolIPLMComponent_var> filters;
  const HRESULT isKnown = ZolDftPLMFilterServices().GetStoredFilterList(product, filters);
  if (FAILED(isKnown)) return isKnown;
  ZolUnicodeString names;
  // A line break goes before a name once there is text, so the list does not start with one.
  for (const ZolIPLMComponent_var& filter : filters) names += (names.IsEmpty() ? "" : "\n") + GetName(filter);
  auto* const box = new ZolVidFraMessageBox(nullptr, "KvoFilters");
  box->SetStandardButtons(ZolVidFraDialog::Close);
  box->SetEscapeButton(ZolVidFraDialog::Close);
  box->SetAutoCloseFlag(1);
  box->SetTitle(GetName(product));
  box->SetText(text);
  box->SetInformativeText(names);
  box->SetVisibleFlag(1);
  return S_OK;
}

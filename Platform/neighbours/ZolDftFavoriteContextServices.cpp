/*
 * Keeps the root product, the occurrence and the filters in which the representation of a document
 * is to be opened, and judges whether they still fit. The three form one value: a setter builds
 * the next value and passes it to Change, which swaps it in and tells the journal. The services
 * get from a component to its own representation, to the data of that and to the document of the
 * data, on which the context sits as an extension. Opening goes on without an invalid occurrence
 * or filter, but not without a valid root.
 */
#include "ZolDftFavoriteContextServices.h"

#include "ZolIAdpPLMIdentificator.h"
#include "ZolIDftFavoriteContextPrivate.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolJournal.h"
#include "ZolNeighboursDriver.h"
#include "ZolPlmComponent.h"
#include "ZolQelVODToolbox.h"

static bool IsThere(const ZolPlmComponent* component) { return component && !component->IsDeleted(); }

/** The product from which the occurrence is counted. */
static ZolPlmComponent* GetRootOf(const PLMIOmbVirtualObjectDescriptor_var& occurrence)
{
  ZolIPLMComponent* found = nullptr;
  occurrence->GetRootComponent(found);
  const auto* const root = ZolSysDynamicCast<ZolPlmComponent>(ZolTake(found));
  return root ? root->GetReference() : nullptr;
}

// True when the occurrence has at least one instance, none of its instances is missing or deleted,
// and it ends at this representation. An occurrence without instances designates nothing.
static bool Designates(const PLMIOmbVirtualObjectDescriptor_var& occurrence,
                       const ZolPlmComponent* representation)
{
  ZolListPtrZolIPLMComponent instances;
  const HRESULT areThere = occurrence->GetComponents(instances);
  bool isWhole = SUCCEEDED(areThere) && instances.Size();
  // Runs on after a missing instance, so that each one passes through ZolTake.
  for (ZolIPLMComponent* const instance : instances)
    isWhole &= IsThere(ZolSysDynamicCast<ZolPlmComponent>(ZolTake(instance)));
  if (!isWhole) return false;
  ZolIPLMComponent* found = nullptr;
  occurrence->GetRepresentation(found);
  return found && ZolSysDynamicCast<ZolPlmComponent>(ZolTake(found)) == representation;
}

// ---- the context of a document

namespace {

class ZolFavoriteContext : public ZolBaseUnknown {
  ZOL_CLASS(ZolFavoriteContext);

public:
  // S_FALSE tells an empty context from one whose parts are all valid, which gives S_OK.
  HRESULT Check()
  {
    if (_now == Content()) return S_FALSE;
    unsigned parts;
    return GetInvalidParts(parts);
  }
  // Judges each part by itself and sets one bit for each that fails. A part that was not set is
  // not invalid.
  HRESULT GetInvalidParts(unsigned& parts)
  {
    parts = 0;
    const ZolPlmComponent* const representation = ZolPlmComponent::FindOfDocument(GetImpl());
    const auto* const root = ZolSysDynamicCast<ZolPlmComponent>(_now.root);
    if (root && !(IsThere(root) && root->Holds(representation))) parts |= ZolDftContextRoot;
    // The occurrence has to end at the representation of this document and also start at the
    // stored root; one that fits just one of them is invalid.
    if (_now.occurrence &&
        !(Designates(_now.occurrence, representation) && GetRootOf(_now.occurrence) == root))
      parts |= ZolDftContextOccurrence;
    // One filter that is gone marks the filters as a whole; the bit does not tell which it was.
    for (const ZolIPLMComponent_var& filter : _now.filters)
      if (filter->IsNull()) parts |= ZolDftContextFilters;
    return parts ? ZolDftContextInvalid : S_OK;
  }
  HRESULT GetRootProduct(ZolIPLMComponent_var& product)
  {
    product = _now.root;
    return product ? S_OK : S_FALSE;
  }
  HRESULT GetOccurrence(PLMIOmbVirtualObjectDescriptor_var& occurrence)
  {
    occurrence = _now.occurrence;
    return occurrence ? S_OK : S_FALSE;
  }
  HRESULT GetFilters(std::vector<ZolIPLMComponent_var>& filters)
  {
    filters = _now.filters;
    return filters.empty() ? S_FALSE : S_OK;
  }

  // Drops the occurrence, even when the product is the same as before, because it was counted from
  // the former root. The filters stay.
  HRESULT SetRootProduct(const ZolIPLMComponent_var& product)
  {
    ZOL_CHECK_HANDLER(product, return E_UNEXPECTED);
    return Change({product, nullptr, _now.filters});
  }
  HRESULT SetOccurrence(const PLMIOmbVirtualObjectDescriptor_var& occurrence, int option)
  {
    ZOL_CHECK_HANDLER(occurrence, return E_UNEXPECTED);
    // Complete works on a clone, so the occurrence of the caller keeps its state.
    const PLMIOmbVirtualObjectDescriptor_var own = ZolTake(ZolQelVODToolbox::Clone(occurrence));
    own->Complete(option);
    const ZolIPLMComponent_var root = GetRootOf(own);
    if (!root) return E_FAIL;
    // With root A stored, an occurrence counted from B is refused. Without a stored root, the
    // occurrence brings its own.
    if (_now.root && _now.root != root) return ZolDftContextOtherRoot;
    return Change({root, own, _now.filters});
  }
  HRESULT RemoveOccurrence()
  {
    if (!_now.occurrence) return ZolDftContextNoOccurrence;
    return Change({_now.root, nullptr, _now.filters});
  }
  // A filter that is already there is not added again and gives S_FALSE.
  HRESULT AddFilter(const ZolIPLMComponent_var& filter, int)
  {
    ZOL_CHECK_HANDLER(filter, return E_UNEXPECTED);
    Content next = _now;
    if (std::count(next.filters.begin(), next.filters.end(), filter)) return S_FALSE;
    next.filters.push_back(filter);
    return Change(next);
  }
  HRESULT RemoveFilter(const ZolIPLMComponent_var& filter)
  {
    Content next = _now;
    // Nothing erased means that the filter was not in the context, which is an error here.
    return std::erase(next.filters, filter) ? Change(next) : E_FAIL;
  }
  HRESULT Reset() { return Change({}); }

private:
  struct Content {
    ZolIPLMComponent_var root;
    PLMIOmbVirtualObjectDescriptor_var occurrence;
    std::vector<ZolIPLMComponent_var> filters;
    // Compares all three parts; Check uses it to find an empty context and Change to find that
    // nothing is new.
    bool operator==(const Content&) const = default;
  };
  HRESULT Change(const Content& next)
  {
    // The same content again leaves no entry in the journal.
    if (next == _now) return S_OK;
    // std::exchange puts the next content in place and hands the former one to the journal.
    ZolJournal::RecordWrite(GetImpl(), _now, std::exchange(_now, next));
    return S_OK;
  }

  Content _now;
};

// Sits on both classes, because GetDocument of a feature object gives the root object itself when
// no document was set.
ZOL_REGISTER(ZolFavoriteContext, DataExtension, ZolIDftFavoriteContextAccess, "ZolFeatureObject",
             "ZolDocument");

}  // namespace

ZOL_TIE(ZolIDftFavoriteContextAccess, ZolFavoriteContext);
ZOL_TIE(ZolIDftFavoriteContextPrivate, ZolFavoriteContext);

// ---- the services

/** Null for a component that leads to no data. */
static ZolIDftFavoriteContextAccess_var FindContext(const ZolIAdpPLMIdentificator_var& identificator)
{
  // Each step may come to nothing; the later ones are then skipped and the result is null.
  const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(identificator);
  const ZolPlmComponent* const representation = component ? component->GetOwnRepresentation() : nullptr;
  const ZolILinkableObject_var data = representation ? representation->GetData() : nullptr;
  return data ? ZolTake(data->GetDocument()) : nullptr;
}

HRESULT ZolDftFavoriteContextServices::IsRootProductValid(const ZolIPLMComponent_var& representation,
                                                          const ZolIPLMComponent_var& product)
{
  const auto* const edited = ZolSysDynamicCast<ZolPlmComponent>(representation);
  const auto* const root = ZolSysDynamicCast<ZolPlmComponent>(product);
  ZOL_CHECK_PTR(edited && root, return E_UNEXPECTED);
  // The representation is looked for by its reference, so an instance of it may be passed too. The
  // product must itself be a reference.
  return root->IsReference() && IsThere(root) && root->Holds(edited->GetReference()) ? S_OK : S_FALSE;
}

HRESULT ZolDftFavoriteContextServices::IsPathValid(const ZolIPLMComponent_var& representation,
                                                   const PLMIOmbVirtualObjectDescriptor_var& occurrence)
{
  const auto* const edited = ZolSysDynamicCast<ZolPlmComponent>(representation);
  ZOL_CHECK_PTR(edited && occurrence, return E_UNEXPECTED);
  return Designates(occurrence, edited->GetReference()) ? S_OK : S_FALSE;
}

HRESULT ZolDftFavoriteContextServices::CheckFavoriteContext(const ZolIAdpPLMIdentificator_var& identificator,
                                                            unsigned& invalidParts)
{
  invalidParts = 0;
  ZOL_CHECK_HANDLER(identificator, return E_UNEXPECTED);
  const ZolIDftFavoriteContextAccess_var context = FindContext(identificator);
  return context ? context->GetInvalidParts(invalidParts) : S_OK;
}

HRESULT ZolDftFavoriteContextServices::OpenInFavoriteContext(const ZolIAdpPLMIdentificator_var& identificator)
{
  ZOL_CHECK_HANDLER(identificator, return E_UNEXPECTED);
  // Comes before the context is sought, so a driver that is set to fail gives E_FAIL even where
  // there is no context.
  if (ZolNeighboursDriver::GetOpening() == ZolNeighboursDriver::Fails) return E_FAIL;
  const ZolIDftFavoriteContextAccess_var context = FindContext(identificator);
  unsigned invalidParts = 0;
  if (!context || context->Check() == S_FALSE) return ZolDftContextNotOpened;
  const HRESULT isValid = context->GetInvalidParts(invalidParts);
  // An invalid root ends it here. If just the filters are invalid, the representation is opened
  // and ZolDftContextInvalid is returned.
  if (invalidParts & ZolDftContextRoot) return ZolDftContextNotOpened;
  ZolNeighboursDriver::OnOpened({identificator}, true);
  return isValid;
}

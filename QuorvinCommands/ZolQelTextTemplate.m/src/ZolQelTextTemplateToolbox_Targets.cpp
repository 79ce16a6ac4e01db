/*
 * Finds the object that a link template of a text should point at, and links whole texts to what
 * it finds. GetTargetObject turns the start, a path or a descriptor, into a TargetSearch, which
 * goes depth first from object to object until one supports the template's type. Descriptors carry
 * the way to an object through the search, and Find writes the winning one straight into the
 * caller's variable. ResolveTextLinkTemplates runs this for the links of a text in turn, while
 * IsAllLinksResolved reads how far that has come.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolAnnTemplateResolutionServices.h"
#include "ZolDrwPartScan.h"
#include "ZolGlobalFunctions.h"
#include "ZolIAnnTextTemplateResolutionMediator.h"
#include "ZolIBRepAccess.h"
#include "ZolIDrwLinkTemplateRelatedObject.h"
#include "ZolIDrwLinkTemplateRelatedObjectList.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolPathElement.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQelVODToolbox.h"
#include "ZolTextPiece.h"
#include "ZolVrnServices.h"

typedef PLMIOmbVirtualObjectDescriptor_var Descriptor;

// A success code, as its top bit is clear: SUCCEEDED lets it pass, so it must be compared before
// the target is used.
static constexpr HRESULT NotLoaded = 0x40202;

/** By the first interface of this kind that the object offers; null when it names none. */
static Descriptor GetRelated(const ZolBaseUnknown_var& object, const ZolIType_var& type,
                             const Descriptor& from)
{
  // The kinds exclude one another: an object that offers the mediator is not asked through the
  // other two, even if the mediator leaves the descriptor null.
  Descriptor related;
  if (const ZolIAnnTextTemplateResolutionMediator_var mediator = object)
    mediator->GetRelatedObjectForType(type->Name(), from, related);
  else if (const ZolIDuiLinkTemplateRelatedObject_var standIn = object)
    standIn->GetRelatedObjectDescriptor(from, related);
  else if (const ZolIDrwLinkTemplateRelatedObject_var standIn = object)
    standIn->GetRelatedObjectDescriptor(from, related);
  return related;
}

static Descriptor CloneWithEnd(const Descriptor& descriptor, const ZolBaseUnknown_var& end)
{
  const Descriptor clone = ZolTake(ZolQelVODToolbox::Clone(descriptor));
  if (clone) clone->SetLastElement(ZolILinkableObject_var(end));
  return clone;
}

namespace {

/** Searches for an object of one type from object to object. S_OK: the target is set; S_FALSE: there is none. */
class TargetSearch {
public:
  TargetSearch(const ZolIType_var& type, Descriptor& target) : _type(type), _target(target) {}

  /** In the object itself, in those that it names, in the history of the part in which it lies, in its context. */
  HRESULT SearchTargetInRelatedObjects(const Descriptor& from, ZolDrwScanIterator* scan,
                                       unsigned char extended);
  /** Among the products that hold the object, the nearest first. */
  HRESULT SearchTargetInContext(const Descriptor& from);

private:
  /** The object itself, or the one that stands for it under the type; null when it does not support the type. */
  ZolBaseUnknown_var GetSupport(const ZolBaseUnknown_var& object) const
  {
    const ZolIVrnObject_var known = object;
    return known ? ZolBaseUnknown_var(ZolVrnSharedServices::IsSupporting(known, _type)) : nullptr;
  }
  HRESULT SearchIn(const ZolBaseUnknown_var& object, const Descriptor& from, ZolDrwScanIterator* scan,
                   unsigned char extended);
  HRESULT SearchInList(const ZolBaseUnknown_var& object, const Descriptor& from, ZolDrwScanIterator* scan,
                       unsigned char further);
  HRESULT SearchInHistory(const ZolIBRepAccess_var& cell, const Descriptor& from);
  HRESULT Find(const Descriptor& target)
  {
    ZOL_CHECK_HANDLER(target, return E_UNEXPECTED);
    _target = target;
    return S_OK;
  }

  // What has been searched, and how widely: a search with extended covers one without it, but not
  // the reverse.
  struct Searched {
    Descriptor descriptor;
    unsigned char extended;
  };

  ZolIType_var _type;
  // The caller's variable, which must outlive the search; it is left alone until Find succeeds.
  Descriptor& _target;
  std::vector<Searched> _searched;  // objects may name each other
};

HRESULT TargetSearch::SearchTargetInRelatedObjects(const Descriptor& from, ZolDrwScanIterator* scan,
                                                   unsigned char extended)
{
  ZOL_CHECK_HANDLER(from && _type, return E_UNEXPECTED);
  const ZolBaseUnknown_var object = ZolTake(ZolQelVODToolbox::GetTargetedObject(from));
  // An entry with extended 1 stops a later visit with 0, as 1 >= 0, but an entry with 0 lets a
  // visit with 1 through.
  const bool isSearched = std::any_of(_searched.begin(), _searched.end(), [&](const Searched& one) {
    return one.extended >= extended && one.descriptor->Compare(from) == S_OK;
  });
  if (!object || isSearched) return S_FALSE;
  if (GetSupport(object)) return Find(from);
  // Entered before the search goes on, so that when A names B and B names A the second visit to A
  // ends with S_FALSE instead of recursing for ever.
  _searched.push_back({from, extended});
  const HRESULT result = SearchIn(object, from, scan, extended);
  // Calls below a scan carry the scan too and remove their own entries, so the last entry is this
  // call's. Without a scan, entries stay for as long as the search object lives.
  if (scan) _searched.pop_back();  // the history of another face may lead from here to other features
  return result;
}

HRESULT TargetSearch::SearchIn(const ZolBaseUnknown_var& object, const Descriptor& from,
                               ZolDrwScanIterator* scan, unsigned char extended)
{
  // From near to far, and depth first: a related object goes through these steps itself, its own
  // context included, before the next one is tried. A failure in a list or in the related object
  // counts like S_FALSE here, and the next step follows.
  if (SearchInList(object, from, scan, 0) == S_OK) return S_OK;
  if (extended && SearchInList(object, from, scan, 1) == S_OK) return S_OK;
  if (const Descriptor related = GetRelated(object, _type, from))
    if (SearchTargetInRelatedObjects(related, scan, 0) == S_OK) return S_OK;
  // Each feature found goes on with those before it, but one that has left several reports is searched once.
  while (scan && scan->IsComplete()) {
    ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwPartScan::NextFeature(*scan)), return E_UNEXPECTED);
    // The call below may advance the same iterator, so this loop goes on from where that one
    // stopped, not from its own feature.
    if (scan->feature && SearchTargetInRelatedObjects(CloneWithEnd(from, scan->feature), scan, 0) == S_OK)
      return S_OK;
  }
  const ZolIBRepAccess_var cell = object;
  // Histories are opened outside a scan alone, so a scan does not start another. Unlike with the
  // lists, a failure is returned.
  if (!scan && cell) {
    const HRESULT result = SearchInHistory(cell, from);
    if (result != S_FALSE) return result;
  }
  return SearchTargetInContext(from);
}

HRESULT TargetSearch::SearchInList(const ZolBaseUnknown_var& object, const Descriptor& from,
                                   ZolDrwScanIterator* scan, unsigned char further)
{
  const ZolIDrwLinkTemplateRelatedObjectList_var relations = object;
  if (!relations) return S_FALSE;
  ZolListValZolBaseUnknown_var related;
  relations->GetRelatedObjectList(from, related, further);
  for (const Descriptor one : related) {
    ZOL_CHECK_HANDLER(one, continue);
    // The flag goes down with the object: one from the further list has its own further list
    // searched too, one from the first list does not.
    if (SearchTargetInRelatedObjects(one, scan, further) == S_OK) return S_OK;
  }
  return S_FALSE;
}

HRESULT TargetSearch::SearchInHistory(const ZolIBRepAccess_var& cell, const Descriptor& from)
{
  std::vector<ZolDrwScanIterator> iterators;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwPartScan::CreateIterators(cell, iterators)), return E_UNEXPECTED);
  for (ZolDrwScanIterator& iterator : iterators)
    if (SearchTargetInRelatedObjects(CloneWithEnd(from, iterator.feature), &iterator, 0) == S_OK) return S_OK;
  return S_FALSE;
}

HRESULT TargetSearch::SearchTargetInContext(const Descriptor& from)
{
  ZOL_CHECK_HANDLER(from && _type, return E_UNEXPECTED);
  ZolIPLMComponent* last = nullptr;
  from->GetLastComponent(last);
  // The representation comes before the products: first its instance, for which the last element
  // is set to null, then its reference, which becomes the last element.
  if (const ZolIPLMNavRepInstance_var representation = ZolTake(last)) {
    if (GetSupport(representation)) return Find(CloneWithEnd(from, nullptr));
    ZolIPLMNavRepReference* reference = nullptr;
    representation->GetReference(reference);
    if (const ZolBaseUnknown_var support = GetSupport(ZolTake(reference)))
      return Find(CloneWithEnd(from, support));
  }

  const Descriptor above = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  ZolListPtrZolIPLMComponent components;
  ZOL_CHECK_TRUE(above && SUCCEEDED(from->GetComponents(components)), return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var held;
  // The list holds bare pointers; these handlers keep the components alive while it is cut down
  // below.
  for (ZolIPLMComponent* const component : components) held.Append(ZolTake(component));
  // Lists count from 1, so the last component is the nearest. With A, B, C the descriptor holds A
  // B C, then A B, then A, and each round tests its last component and that one's reference.
  for (; components.Size(); components.RemoveAt(components.Size())) {
    const ZolBaseUnknown_var component = components[components.Size()];
    above->SetComponents(components);
    if (GetSupport(component)) return Find(above);
    const ZolIPLMNavInstance_var instance = component;
    ZolIPLMNavReference* reference = nullptr;
    if (instance) instance->GetReference(reference);
    if (const ZolBaseUnknown_var support = GetSupport(ZolTake(reference))) {
      above->SetLastElement(ZolILinkableObject_var(support));
      return Find(above);
    }
  }

  ZolIPLMComponent* root = nullptr;
  from->GetRootComponent(root);
  const ZolBaseUnknown_var support = GetSupport(ZolTake(root));
  if (!support) return S_FALSE;
  // The loop has emptied the list, so this descriptor has no components and names the root by its
  // last element alone.
  above->SetComponents(components);
  above->SetLastElement(ZolILinkableObject_var(support));
  return Find(above);
}

}  // namespace

HRESULT ZolQelTextTemplateToolbox::GetTargetObject(ZolAnnLinkTemplate* linkTemplate, ZolBaseUnknown* start,
                                                   PLMIOmbVirtualObjectDescriptor_var& target,
                                                   unsigned char extended)
{
  target = nullptr;
  auto* const path = ZolSysDynamicCast<ZolPathElement>(start);
  Descriptor from = start;
  ZOL_CHECK_PTR(linkTemplate && (path || from), return E_UNEXPECTED);
  ZolOmxKeyString typeName;
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_TRUE(SUCCEEDED(linkTemplate->GetTypeName(typeName)) && dictionary, return E_UNEXPECTED);
  ZolIType_var type;
  if (dictionary->FindType(typeName, type) != S_OK) return NotLoaded;
  ZOL_CHECK_HANDLER(type, return E_UNEXPECTED);

  TargetSearch search(type, target);
  if (path) {
    const HRESULT isDescribed = ZolQelPathElementToolbox::ComputeVODFromPathElement(path, from);
    ZOL_CHECK_TRUE(SUCCEEDED(isDescribed) && from, return E_UNEXPECTED);
    if (const Descriptor related = GetRelated(path->GetLeafElement(), type, from)) {
      HRESULT result = search.SearchTargetInRelatedObjects(related, nullptr, 0);
      // The search above returns S_FALSE at once if the descriptor leads to no object; the
      // products that it names are still climbed here.
      if (result == S_FALSE) result = search.SearchTargetInContext(related);
      if (result != S_FALSE) return result;
    }
  }
  // The same search object goes on, so what was searched above is skipped, unless extended asks
  // for a wider search.
  return search.SearchTargetInRelatedObjects(from, nullptr, extended);
}

// ---- whole texts

static std::vector<ZolAnnLinkTemplate*> GetLinkTemplates(const ZolIDrwTextTemplate_var& annTemplate)
{
  ZolOmxBaseVector<ZolAnnLinkTemplate*> links;
  if (annTemplate) annTemplate->GetLinkTemplates(links);
  return {links.begin(), links.end()};
}

unsigned char ZolQelTextTemplateToolbox::IsMonoTypeTextTemplate(const ZolIDrwTextTemplate_var& annTemplate)
{
  const std::vector<ZolAnnLinkTemplate*> links = GetLinkTemplates(annTemplate);
  ZOL_CHECK_TRUE(!links.empty(), return 0);
  const auto getType = [](ZolAnnLinkTemplate* link) {
    ZolOmxKeyString name;
    link->GetTypeName(name);
    return name;
  };
  return std::all_of(links.begin(), links.end(),
                     [&](ZolAnnLinkTemplate* link) { return getType(link) == getType(links.front()); });
}

HRESULT ZolQelTextTemplateToolbox::ResolveTextLinkTemplates(const ZolBaseUnknown_var& text,
                                                            ZolBaseUnknown* start,
                                                            ZolListValZolUnicodeString& notLoaded)
{
  notLoaded.RemoveAll();
  const ZolIDrwTextTemplate_var annTemplate = text;
  ZolOmxBaseVector<ZolAnnLinkTemplate*> links;
  if (annTemplate) annTemplate->GetLinkTemplates(links);
  ZOL_CHECK_TRUE(start && links.Size(), return E_UNEXPECTED);
  // With one type, the whole text is linked to the first target found and the method returns; with
  // several, each link gets its own target and the template is updated once at the end.
  const bool isMono = IsMonoTypeTextTemplate(annTemplate);
  bool isChanged = false;
  for (ZolAnnLinkTemplate* const link : links) {
    Descriptor target;
    const HRESULT isFound = GetTargetObject(link, start, target, 1);
    ZOL_CHECK_TRUE(SUCCEEDED(isFound), continue);
    if (isFound == NotLoaded) {
      ZolOmxKeyString name;
      link->GetTypeName(name);
      notLoaded.Append(name);
    }
    if (isFound != S_OK || !target) continue;
    const HRESULT isSet =
        isMono ? ZolAnnTemplateResolutionServices::LinkTextTemplate(text, target) : link->SetTarget(target);
    ZOL_CHECK_TRUE(SUCCEEDED(isSet), continue);
    if (isMono) return isSet;
    isChanged = true;
  }
  if (!isChanged) return S_FALSE;
  const HRESULT isUpdated = annTemplate->UpdateLinkTemplates(links);
  ZOL_CHECK_TRUE(SUCCEEDED(isUpdated), return E_UNEXPECTED);
  return isUpdated;
}

int ZolQelTextTemplateToolbox::IsAllLinksResolved(const ZolIDrwTextTemplate_var& annTemplate)
{
  enum { NotMade, SomeResolved, AllResolved };
  const ZolIDrwParmLinks_var made = annTemplate;
  ZOL_CHECK_HANDLER(made, return NotMade);
  if (!annTemplate->HasLinkTemplates()) return AllResolved;
  const std::vector<ZolAnnLinkTemplate*> links = GetLinkTemplates(annTemplate);
  unsigned char isInstantiated = 0;
  annTemplate->IsInstantiated(isInstantiated);
  if (!isInstantiated) return NotMade;
  // Texts of one type are linked as a whole, so their number of links need not match. Three
  // templates and one link give NotMade with mixed types, but go on to the test below with one
  // type.
  if (made->GetNumberOfLinks() != static_cast<int>(links.size()) && !IsMonoTypeTextTemplate(annTemplate))
    return NotMade;
  const bool areAllResolved = std::all_of(links.begin(), links.end(), [](ZolAnnLinkTemplate* link) {
    unsigned char isResolved = 0;
    link->IsResolved(isResolved);
    return isResolved;
  });
  return areAllResolved ? AllResolved : SomeResolved;
}

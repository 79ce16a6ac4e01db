/*
 * Answers questions about packages, types, attributes and picked objects for link templates, and
 * copies template texts. Availability is built bottom up: a package counts if it has an available
 * type, and a type counts if it has an available attribute, inherited ones included. Display names
 * serve both as labels and as filters, since an empty name makes an entry unavailable. Packages of
 * a picked object are gathered from the object, from the instance and reference behind it, and
 * from the target it stands for. S_FALSE from the availability tests means that nothing was found,
 * not that the search failed.
 */
#include "ZolQelTextTemplateToolbox.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFiles.h"
#include "ZolGetEnv.h"
#include "ZolGlobalFunctions.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAttributesDescription.h"
#include "ZolIBrowseTypeDictionary.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwLinkTemplateRelatedObject.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavOccurrence.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolPathElement.h"
#include "ZolQelAnnLinkTemplate.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelVODToolbox.h"
#include "ZolQerFraPanel.h"
#include "ZolVrnServices.h"
#include "ZolWindowLook.h"

static constexpr char RoutingCatalog[] = "ZolQelRouteLinkCmd";

// ---- names

ZolUnicodeString ZolQelTextTemplateToolbox::GetTypeNameToDisplay(const ZolIType_var& type)
{
  ZOL_CHECK_HANDLER(type, return {});
  const ZolUnicodeString userName = type->UserName();
  // An empty user name falls back on the internal name, so the result is empty only for a null
  // type or one without either name.
  return userName.IsEmpty() ? type->Name() : userName;
}

ZolUnicodeString ZolQelTextTemplateToolbox::GetAttrNameToDisplay(const ZolAttributeInfos& attribute,
                                                                 const ZolIType_var& type)
{
  ZOL_CHECK_HANDLER(type, return {});
  const ZolUnicodeString translated = attribute.GetNLSName(type);
  return translated.IsEmpty() ? attribute.Name() : translated;
}

ZolUnicodeString ZolQelTextTemplateToolbox::GetDicoNameToDisplay(const ZolUnicodeString& package)
{
  ZOL_CHECK_TRUE(!package.IsEmpty(), return {});
  ZolUnicodeString displayName, icon;
  const HRESULT isKnown = ZolVrnPLMNavServices::RetrievePackageNameAndIcon(package, displayName, icon);
  // The fallback to the package key applies only when the lookup fails; a known package with an
  // empty display name yields an empty text, and GetAvailableDicos then drops it.
  return SUCCEEDED(isKnown) ? displayName : package;
}

ZolUnicodeString ZolQelTextTemplateToolbox::GetIconNameFromType(const ZolIType_var& type)
{
  ZOL_CHECK_HANDLER(type, return {});
  const ZolUnicodeString icon = ZolVrnTypeProtectedServices::GetIconName(type, 0);
  if (icon.IsEmpty()) return icon;
  // The .png image wins over the .bmp one: an icon named Part gives Part.png if that image is
  // found, else Part.bmp if found, else plain Part.
  for (const char* extension : {".png", ".bmp"})
    if (!ZolGetImagePathName((icon + extension).ToString8()).IsEmpty()) return icon + extension;
  return icon;
}

int ZolQelTextTemplateToolbox::SortZolUnicodeStrings(const ZolUnicodeString* package1,
                                                     const ZolUnicodeString* package2)
{
  ZOL_CHECK_PTR(package1 && package2, return 0);
  return GetDicoNameToDisplay(*package1).SortCompare(GetDicoNameToDisplay(*package2));
}

int ZolQelTextTemplateToolbox::SortTypes(const ZolIType_var* type1, const ZolIType_var* type2)
{
  ZOL_CHECK_PTR(type1 && type2, return 0);
  return GetTypeNameToDisplay(*type1).SortCompare(GetTypeNameToDisplay(*type2));
}

// ---- what is available

unsigned char ZolQelTextTemplateToolbox::IsAttributeAvailable(const ZolAttributeInfos& attribute,
                                                              const ZolIType_var& type)
{
  // A null type gives an empty name and so makes the attribute unavailable.
  return attribute.IsVisible() && !GetAttrNameToDisplay(attribute, type).IsEmpty();
}

/** Looks for one available candidate, the last first; with a list, for all. */
template <class T, class IsAvailable>
static HRESULT FindAvailable(const ZolList<T>& candidates, ZolList<T>* found, IsAvailable isAvailable)
{
  // With no list the loop stops at the first hit, which keeps a plain yes or no test short. With a
  // list the hits come out reversed, A, B, C as C, B, A, so callers that need an order sort
  // afterwards.
  for (int i = candidates.Size(); i >= 1; --i) {
    if (!isAvailable(candidates[i])) continue;
    if (!found) return S_OK;
    found->Append(candidates[i]);
  }
  // The test looks at the whole list, so entries left from before would turn an empty search into
  // S_OK; pass an empty list to get a true answer.
  if (!found || !found->Size()) return S_FALSE;
  found->RemoveDuplicates();
  return S_OK;
}

HRESULT ZolQelTextTemplateToolbox::HasAvailableAttributes(const ZolIType_var& type, unsigned char inherited,
                                                          ZolListValZolAttributeInfos* attributes)
{
  const ZolIAttributesDescription_var description = type;
  // A type that does not describe attributes has none available, which is a normal answer and not
  // a failure.
  if (!description) return S_FALSE;
  ZolListValZolAttributeInfos all;
  description->ListAttributes(all, inherited);
  return FindAvailable(all, attributes, [&](const ZolAttributeInfos& attribute) {
    return IsAttributeAvailable(attribute, type);
  });
}

ZolListValZolAttributeInfos ZolQelTextTemplateToolbox::ListSortedAttributes(const ZolIType_var& type,
                                                                            unsigned char inherited)
{
  ZolListValZolAttributeInfos attributes;
  HasAvailableAttributes(type, inherited, &attributes);
  // The sort is stable, so attributes with the same displayed name keep their relative order;
  // comparing with 0 turns the three-way result into the strict less-than the algorithm requires.
  std::stable_sort(attributes.begin(), attributes.end(),
                   [&](const ZolAttributeInfos& a, const ZolAttributeInfos& b) {
                     return GetAttrNameToDisplay(a, type).SortCompare(GetAttrNameToDisplay(b, type)) < 0;
                   });
  return attributes;
}

HRESULT ZolQelTextTemplateToolbox::HasAvailableTypes(const ZolUnicodeString& package,
                                                     ZolListValZolIType_var* types)
{
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_TRUE(!package.IsEmpty() && dictionary, return E_UNEXPECTED);
  ZolListValZolIType_var all;
  // When ZolGetEnv finds Zol_BRO_LA, the browsing interface is bypassed; the plain dictionary is
  // also used when it does not offer that interface.
  const ZolIBrowseTypeDictionary_var browser = ZolGetEnv("Zol_BRO_LA") ? nullptr : dictionary;
  const HRESULT isListed =
      browser ? browser->ListTypes(package, all, 1) : dictionary->ListTypes(package, all, 1);
  if (FAILED(isListed)) return isListed;
  // The inner call gets no list, so it stops as soon as one available attribute, own or inherited,
  // is found.
  return FindAvailable(all, types, [](const ZolIType_var& type) {
    return !GetTypeNameToDisplay(type).IsEmpty() && HasAvailableAttributes(type, 1) == S_OK;
  });
}

HRESULT ZolQelTextTemplateToolbox::GetAvailableDicos(ZolListValZolUnicodeString& packages)
{
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_PTR(dictionary, return E_UNEXPECTED);
  packages.RemoveAll();
  dictionary->ListPackages(packages);
  // A smaller count after removing duplicates reveals repeated package names, for instance 5
  // before and 4 after; they are reported and the work goes on with one of each.
  const int count = packages.Size();
  packages.RemoveDuplicates();
  if (packages.Size() < count) ZolCheckFailed("", "Some packages have the same name");
  // Goes backwards because RemoveAt shifts the later entries: removing entry 3 of 4 leaves 2 and
  // 1, still to be visited, in place.
  for (int i = packages.Size(); i >= 1; --i) {
    const HRESULT hasTypes =
        GetDicoNameToDisplay(packages[i]).IsEmpty() ? S_FALSE : HasAvailableTypes(packages[i]);
    if (FAILED(hasTypes)) ZolCheckFailed("", "Failed on retrieving types");
    // A package whose types could not be read is dropped as well, so one failure does not block
    // the others.
    if (hasTypes != S_OK) packages.RemoveAt(i);
  }
  return S_OK;
}

// ---- packages of an object

static HRESULT AddPackagesOfTypes(const ZolBaseUnknown_var& object, ZolListValZolUnicodeString& packages)
{
  const ZolIVrnObject_var known = object;
  ZolITypeDictionary* const dictionary = ZolGlobalFunctions::GetTypeDictionary();
  ZOL_CHECK_HANDLER(known && dictionary, return E_UNEXPECTED);
  ZolListValZolIType_var types;
  ZolVrnSharedServices::ListSupportedTypes(known, types);
  for (const ZolIType_var& type : types) {
    ZolUnicodeString package;
    dictionary->GetPackage(type, package);
    if (!package.IsEmpty()) packages.Append(package);
  }
  packages.RemoveDuplicates();
  return S_OK;
}

// Wraps a getter with an output pointer so that its result can go straight into a list. ZolTake
// adopts the pointer, and a getter that sets nothing gives a null handler.
template <class Component, class Related>
static ZolBaseUnknown_var GetRelated(const ZolVar<Component>& component,
                                     HRESULT (Component::*get)(Related*& related))
{
  Related* related = nullptr;
  ((*component).*get)(related);
  return ZolTake(related);
}

HRESULT ZolQelTextTemplateToolbox::GetPackagesFromPLMObject(const ZolBaseUnknown_var& object,
                                                            ZolListValZolUnicodeString& packages)
{
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var sources;
  // An occurrence contributes its own types, those of its instance and those of its reference; an
  // instance adds its reference, and a reference stands alone. An object that matches none of
  // these adds no package and still returns S_OK.
  if (const ZolIPLMNavOccurrence_var occurrence = object)
    sources = {object, GetRelated(occurrence, &ZolIPLMNavOccurrence::GetRelatedInstance),
               GetRelated(occurrence, &ZolIPLMNavOccurrence::GetRelatedReference)};
  else if (ZolIPLMNavReference_var(object) || ZolIPLMNavRepReference_var(object))
    sources = {object};
  else if (const ZolIPLMNavInstance_var instance = object)
    sources = {object, GetRelated(instance, &ZolIPLMNavInstance::GetReference)};
  else if (const ZolIPLMNavRepInstance_var instance = object)
    sources = {object, GetRelated(instance, &ZolIPLMNavRepInstance::GetReference)};
  // A root occurrence has no instance, so null sources are expected and passed over.
  for (const ZolBaseUnknown_var& source : sources)
    if (source) AddPackagesOfTypes(source, packages);
  packages.RemoveDuplicates();
  return S_OK;
}

static void AddPackages(const ZolBaseUnknown_var& object, ZolListValZolUnicodeString& packages)
{
  const bool isOfPlm = ZolVrnObjectTypeAccessProtectedServices::IsAPLMObject(object) == S_OK;
  isOfPlm ? ZolQelTextTemplateToolbox::GetPackagesFromPLMObject(object, packages)
          : AddPackagesOfTypes(object, packages);
}

HRESULT ZolQelTextTemplateToolbox::GetPackagesFromObject(ZolPathElement* path,
                                                         ZolListValZolUnicodeString& packages)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolBaseUnknown_var object = path->FindElement(ZolIVrnObject::ClassId());
  ZOL_CHECK_HANDLER(object, return E_UNEXPECTED);
  AddPackages(object, packages);
  if (!ZolIDuiLinkTemplateRelatedObject_var(object) && !ZolIDrwLinkTemplateRelatedObject_var(object))
    return S_OK;
  if (const ZolBaseUnknown_var related = GetRelatedTargetObject(object, path)) AddPackages(related, packages);
  packages.RemoveDuplicates();
  return S_OK;
}

ZolBaseUnknown_var ZolQelTextTemplateToolbox::GetRelatedTargetObject(const ZolBaseUnknown_var& object,
                                                                     ZolPathElement* path)
{
  const ZolIDuiLinkTemplateRelatedObject_var standIn = object;
  const ZolIDrwLinkTemplateRelatedObject_var otherStandIn = object;
  // Callers test for one of the two interfaces first; an object with neither counts as misuse. If
  // it has both, ZolIDuiLinkTemplateRelatedObject is the one asked.
  ZOL_CHECK_HANDLER(standIn || otherStandIn, return nullptr);
  PLMIOmbVirtualObjectDescriptor_var picked, related;
  const HRESULT isKnown = ZolQelPathElementToolbox::ComputeVODFromPathElement(path, picked);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown), return nullptr);
  // A path without a descriptor is no error, so it ends quietly with null, as does a missing
  // related descriptor below.
  if (!picked) return nullptr;
  standIn ? standIn->GetRelatedObjectDescriptor(picked, related)
          : otherStandIn->GetRelatedObjectDescriptor(picked, related);
  return related ? ZolTake(ZolQelVODToolbox::GetTargetedObject(related)) : nullptr;
}

// ---- messages

HRESULT ZolQelTextTemplateToolbox::DisplayWarningMessages(ZolListValZolUnicodeString notLoaded,
                                                          unsigned char notAssociative,
                                                          unsigned char emptyText)
{
  // The list is taken by value, so removing duplicates leaves the caller's copy alone.
  notLoaded.RemoveDuplicates();
  ZolUnicodeString names;
  // Names are joined by single spaces with none in front: A and B become A B.
  for (const ZolUnicodeString& name : notLoaded) names += (names.IsEmpty() ? "" : " ") + name;
  if (!names.IsEmpty())
    ZOL_CHECK_TRUE(SUCCEEDED(DisplayWarningBoxForDictionaryNotLoaded(names)), return E_UNEXPECTED);
  if (!notAssociative && !emptyText) return S_OK;
  const HRESULT isTold =
      DisplayMessageForAssociativeLinkNotCreatedAndEmptyTextInstance(notAssociative, emptyText);
  ZOL_CHECK_TRUE(SUCCEEDED(isTold), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTextTemplateToolbox::DisplayWarningBoxForDictionaryNotLoaded(const ZolUnicodeString& names)
{
  const ZolUnicodeString message =
      ZolMsgCatalog::BuildMessage(RoutingCatalog, "DictionariesNotLoadedMsgForRouteLinkCmd", &names, 1);
  const ZolUnicodeString title = ZolMsgCatalog::BuildMessage(RoutingCatalog, "DictionariesNotLoadedTitle");
  ZolShowMessage(nullptr, "", {ZolWarningIcon, {}, message}, {.title = title, .isModal = true})
      ->SetDimension(ZolMathPoint2Df(500, 300));
  return S_OK;
}

HRESULT ZolQelTextTemplateToolbox::DisplayMessageForAssociativeLinkNotCreatedAndEmptyTextInstance(
    unsigned char notAssociative, unsigned char emptyText)
{
  ZolUnicodeString message;
  if (notAssociative) message = ZolMsgCatalog::BuildMessage(RoutingCatalog, "NotAssocLink");
  // The line break is added only between the two messages, so a single one stands without an empty
  // line.
  if (notAssociative && emptyText) message += "\n";
  if (emptyText) message += ZolMsgCatalog::BuildMessage(RoutingCatalog, "EmptyText");
  return ZolShowNotice("ResolutionNotif", message, "ResolutionNotification");
}

// ---- around templates

HRESULT ZolQelTextTemplateToolbox::ManageMultiSheetMode(const ZolIDftMultiSheetMode_var& mode,
                                                        unsigned char& value, unsigned char read)
{
  ZOL_CHECK_HANDLER(mode, return E_UNEXPECTED);
  // The interface works with bool while callers hold an unsigned char. value is written back only
  // on success, so a failure leaves it as it was; after a write of 5 it reads 1.
  bool isOn = value;
  const HRESULT result = read ? mode->GetMultiSheetMode(isOn) : mode->SetMultiSheetMode(isOn);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  value = isOn;
  return S_OK;
}

ZolVidFraPanel* ZolQelTextTemplateToolbox::CreateLinkTemplatePanel(const ZolIDrwTextTemplate_var& text,
                                                                   unsigned char flag)
{
  ZOL_CHECK_HANDLER(text, return nullptr);
  auto* const content = new ZolQelAnnLinkTemplate;
  content->InitTemplate(text, flag);
  content->Build();
  constexpr int TopAndBottom = 24, Top = 16;
  auto* const panel = new ZolQerFraPanel(nullptr, "InsertLinkTemplatePanel", content, TopAndBottom, Top, 1);
  ZolSetLook(*panel, {.title = ZolMsgCatalog::BuildMessage("ZolQelAnnLinkTemplate", "Title"),
                      .icon = "I_Xqb_InsertLinktemplate.png",
                      .hasCloseButton = false});
  panel->SetVisibleFlag(1);
  return panel;
}

HRESULT ZolQelTextTemplateToolbox::CopyText(const ZolIDrwTextTemplate_var& annTemplate,
                                            const ZolIAnnBaseFactory_var& factory,
                                            const ZolMathPoint2D& position, const ZolBaseUnknown_var& target,
                                            ZolPathElement* path, ZolBaseUnknown_var& created)
{
  // Cleared first so that a caller does not take an earlier object for the new copy.
  created = nullptr;
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);
  const HRESULT result =
      factory->InstantiateTemplate(position.GetX(), position.GetY(), target, annTemplate, created);
  const ZolISpecObject_var feature = created;
  ZOL_CHECK_TRUE(SUCCEEDED(result) && feature, return E_UNEXPECTED);
  feature->Update();
  ZOL_CHECK_HANDLER(annTemplate, return E_UNEXPECTED);
  if (!annTemplate->HasLinkTemplates()) return result;
  // The copy exists, but its link templates cannot be resolved without a path; S_FALSE tells the
  // caller so, with created still set.
  if (!path) return S_FALSE;
  ZolListValZolUnicodeString notLoaded;
  const HRESULT isResolved = ResolveTextLinkTemplates(created, path, notLoaded);
  ZOL_CHECK_TRUE(SUCCEEDED(isResolved), return E_UNEXPECTED);
  if (isResolved == S_FALSE) return S_FALSE;
  // Resolving comes after the update of the copy, so the change is announced separately; this is
  // skipped when S_FALSE came back.
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(created)), return E_UNEXPECTED);
  return isResolved;
}

static HRESULT GetPoint(const ZolBaseUnknown_var& element, ZolMathPoint2D& point)
{
  // A curve reports both ends, but only the start is used: one from (1, 2) to (5, 6) gives (1, 2).
  double start[2] = {0, 0}, end[2];
  if (const ZolIDrwCenterLine_var line = element) {
    ZolMathPoint2D* points = nullptr;
    int count = 0;
    line->GetPoints(points, count);
    // The array from GetPoints is owned here; the unique_ptr frees it with delete[] on both
    // returns, including the one for a line without points.
    const std::unique_ptr<ZolMathPoint2D[]> owned(points);
    if (count < 1) return E_FAIL;
    point = points[0];
    return S_OK;
  }
  HRESULT result = E_FAIL;
  if (const IDMCurve2D_var curve = element)
    result = curve->GetEndPoints(start, end);
  else if (const IDMPoint2D_var single = element)
    result = single->GetCoordinates(start);
  else if (const ZolIDrwAnnotation_var annotation = element)
    result = annotation->GetPosition(start[0], start[1]);
  // point is written only on success, so the origin set by GetPointFromViewElement survives a
  // failure.
  if (SUCCEEDED(result)) point = ZolMathPoint2D(start[0], start[1]);
  return result;
}

HRESULT ZolQelTextTemplateToolbox::GetPointFromViewElement(const ZolIView_var& view,
                                                           const ZolBaseUnknown_var& element,
                                                           ZolMathPoint2D& point)
{
  point = ZolMathPoint2D(0, 0);
  const ZolIDrwEltInView_var inView = element;
  ZOL_CHECK_HANDLER(view && inView, return E_UNEXPECTED);
  ZolIView_var own;
  inView->GetView(own);
  // The element must lie in the given view; otherwise the call fails and point stays at (0, 0).
  ZOL_CHECK_TRUE(own == view, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(GetPoint(element, point)), return E_UNEXPECTED);
  return S_OK;
}

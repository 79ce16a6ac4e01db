/*
 * Builds and serves the list of parameters and attributes that a text can show for a picked
 * object. PopulateFromPath turns the path into a descriptor, lets the object name related ones,
 * adds the references of instances and then appends parameter and attribute rows for each.
 * Everything ends up in _rows, which SortRows reorders in place and GetRows hands out in portions.
 * The texts of the cells are not stored here but asked from the row, through a table that ties
 * each column name to a getter.
 */
#include "ZolQelAttrListModel.h"

#include "ZolGetEnv.h"
#include "ZolIAttributesDescription.h"
#include "ZolILinkableObject.h"
#include "ZolIListViewModel.h"
#include "ZolIPLMNavInstance.h"
#include "ZolIPLMNavReference.h"
#include "ZolIPLMNavRepInstance.h"
#include "ZolIPLMNavRepReference.h"
#include "ZolIParmPublisher.h"
#include "ZolIParmSelector.h"
#include "ZolIQelAttrLinkRelatedObject.h"
#include "ZolParmServices.h"
#include "ZolPathElement.h"
#include "ZolQelAttrRows.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolTraceChannel.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolQelAttrListModel, Implementation, ZolViewModel, "ZolNull");
ZOL_TIE(ZolIObjectViewModel, ZolQelAttrListModel);
ZOL_TIE(ZolIListViewModel, ZolQelAttrListModel);

static ZolTraceChannel s_trace("DRW_DlgParmLinks", "Parameters and attributes that texts can show");

// ---- columns

namespace {

typedef HRESULT (ZolQelAttrRowBase::*CellText)(ZolUnicodeString&);

// The result of the getter is not looked at: one that fails without setting the text gives an
// empty cell.
ZolUnicodeString GetText(const ZolQelAttrRowBase_var& row, CellText getText)
{
  ZolUnicodeString text;
  ((*row).*getText)(text);
  return text;
}

/** As text, so that "10" stands before "9". */
template <CellText getText, int direction>
int Compare(const ZolBaseUnknown_var* a, const ZolBaseUnknown_var* b)
{
  // Objects that are not rows compare as equal to everything. The direction is 1 or -1 and turns
  // the sign around for a descending sort.
  const ZolQelAttrRowBase_var first = *a, second = *b;
  return first && second ? direction * GetText(first, getText).SortCompare(GetText(second, getText)) : 0;
}

struct Column {
  const char* name;
  CellText getText;
  int (*ascending)(const ZolBaseUnknown_var*, const ZolBaseUnknown_var*);
  int (*descending)(const ZolBaseUnknown_var*, const ZolBaseUnknown_var*);
};

// The getter is a template argument because the sort takes plain function pointers, which can't
// carry a column along. Each column thus gets two comparison functions of its own.
template <CellText getText>
constexpr Column MakeColumn(const char* name)
{
  return {name, getText, &Compare<getText, 1>, &Compare<getText, -1>};
}

// The names are the keys by which cell texts and sorting find a column, so they must match those
// that callers pass.
constexpr Column s_columns[] = {
    MakeColumn<&ZolQelAttrRowBase::GetAttribute>("Attribute"),
    MakeColumn<&ZolQelAttrRowBase::GetValue>("Value"),
    MakeColumn<&ZolQelAttrRowBase::GetKnowledgeType>("KnowledgeType"),
    MakeColumn<&ZolQelAttrRowBase::GetOrigin>("Origin"),
};

// Null for an unknown name; GetCellText then gives an empty text and SortRows leaves the order
// alone.
const Column* FindColumn(const ZolString& name)
{
  for (const Column& column : s_columns)
    if (name == column.name) return &column;
  return nullptr;
}

}  // namespace

ZolUnicodeString ZolQelAttrListModel::GetCellText(const ZolBaseUnknown_var& object, const ZolString& name)
{
  const ZolQelAttrRowBase_var row = object;
  const Column* const column = FindColumn(name);
  return row && column ? GetText(row, column->getText) : ZolUnicodeString();
}

// Only the first column has an icon; other columns get an empty name.
ZolUnicodeString ZolQelAttrListModel::GetCellIcon(const ZolBaseUnknown_var& object, const ZolString& column)
{
  const ZolQelAttrRowBase_var row = object;
  return row && column == "Attribute" ? GetText(row, &ZolQelAttrRowBase::GetIconName) : ZolUnicodeString();
}

int ZolQelAttrListModel::GetRowState(const ZolBaseUnknown_var& object, int)
{
  constexpr int Flagged = 8;
  const ZolQelAttrRowBase_var row = object;
  ZOL_CHECK_HANDLER(row, return 0);
  return row->IsFlagged() == 1 ? Flagged : 0;
}

void ZolQelAttrListModel::GetRows(const ZolBaseUnknown_var&, int start, int count,
                                  ZolListValZolBaseUnknown_var* rows)
{
  ZOL_ENSURE_PTR(rows);
  rows->RemoveAll();
  if (start < 0) return;
  // start counts from 0 but the list from 1. With 5 rows, start 3 and count 4, i runs over 3 and 4
  // and gives _rows[4] and _rows[5]; a portion past the end is simply shorter.
  for (int i = start; i < _rows.Size() && i - start < count; ++i) rows->Append(_rows[i + 1]);
}

void ZolQelAttrListModel::SortRows(const ZolString& name, int descending)
{
  const Column* const column = FindColumn(name);
  if (!column) return ZolCheckFailed("", "Unhandled column name");
  // Reorders the rows themselves, so later calls of GetRows follow the new order. Populating again
  // appends in the order of discovery, not in this one.
  _rows.Sort(descending ? column->descending : column->ascending);
}

// ---- objects

void ZolQelAttrListModel::PopulateFromPath(ZolPathElement* picked)
{
  PLMIOmbVirtualObjectDescriptor_var descriptor;
  const HRESULT isKnown = ZolQelPathElementToolbox::ComputeVODFromPathElement(picked, descriptor);
  ZOL_ENSURE_TRUE(SUCCEEDED(isKnown) && descriptor);
  ZolBaseUnknown* const object = picked->GetLeafElement();
  ZOL_ENSURE_PTR(object);

  _rows.RemoveAll();
  // An object that names no related ones stands for itself alone.
  ZolListValZolBaseUnknown_var named{descriptor}, listed;
  if (const ZolIQelAttrLinkRelatedObject_var relations = object) {
    named.RemoveAll();
    // A failing provider may have filled the list in part, so that part is dropped and no rows are
    // built from it.
    if (FAILED(relations->GetRelatedObjectList(descriptor, named))) named.RemoveAll();
  }
  // The list is completed first and read afterwards, so each object is followed by its reference,
  // and their rows come in the same order.
  for (const ZolBaseUnknown_var& one : named) AddObjectAndReference(one, listed);
  for (const ZolBaseUnknown_var& one : listed) PopulateObject(one);
  Update();
}

static ZolBaseUnknown_var FindReference(const ZolBaseUnknown_var& object)
{
  // Representation instances and other instances have different reference types, hence the two
  // branches. An object that is neither has no reference, and null is returned.
  if (const ZolIPLMNavRepInstance_var instance = object) {
    ZolIPLMNavRepReference* reference = nullptr;
    instance->GetReference(reference);
    return ZolTake(reference);
  }
  if (const ZolIPLMNavInstance_var instance = object) {
    ZolIPLMNavReference* reference = nullptr;
    instance->GetReference(reference);
    return ZolTake(reference);
  }
  return nullptr;
}

void ZolQelAttrListModel::AddObjectAndReference(const PLMIOmbVirtualObjectDescriptor_var& object,
                                                ZolListValZolBaseUnknown_var& objects)
{
  ZOL_ENSURE_HANDLER(object);
  objects.Append(object);
  const ZolBaseUnknown_var reference = FindReference(ZolQelTextAttrLinkToolbox::GetTargetedObject(object));
  if (!reference) return;
  // The clone keeps the way to the instance and ends in the reference instead. If it can't be
  // made, the instance stays in the list alone.
  if (const auto described = ZolQelTextAttrLinkToolbox::CloneWithLastElement(object, reference))
    objects.Append(described);
}

// Parameters come before attributes within the rows of one object.
void ZolQelAttrListModel::PopulateObject(const PLMIOmbVirtualObjectDescriptor_var& object)
{
  PopulateParameters(object);
  PopulateAttributeLink(object);
}

// ---- parameters

static bool IsParameterEligible(const ZolBaseUnknown_var& candidate)
{
  // A parameter must be linkable both as an object and by its own setting, and must not be
  // volatile.
  const ZolIVrnParm_var parameter = candidate;
  return parameter && ZolILinkableObject_var(candidate) && parameter->IsLinkable() &&
         !ZolVrn::IsVolatile(parameter);
}

void ZolQelAttrListModel::PopulateParameters(const PLMIOmbVirtualObjectDescriptor_var& owner)
{
  const ZolBaseUnknown_var object = ZolQelTextAttrLinkToolbox::GetTargetedObject(owner);
  ZOL_ENSURE_HANDLER(object);
  ZolListValZolBaseUnknown_var candidates;
  if (const ZolIParmPublisher_var publisher = object)
    ZolParmDictionary::VisibleParms(publisher, candidates, ZolVrn::Boolean(0), 0);
  // An object can be a publisher, a selector or both; the parameter that a selector holds is added
  // to the published ones.
  if (const ZolIParmSelector_var selector = object)
    if (const ZolIVrnParm_var selected = selector->GetParameter()) candidates.Append(selected);
  // The selected parameter may also be among the published ones and would otherwise get two rows.
  // Only repeats within one owner are removed.
  candidates.RemoveDuplicates();
  for (const ZolBaseUnknown_var& candidate : candidates)
    if (IsParameterEligible(candidate)) _rows.Append(ZolTake(new ZolQelAttrRowVrnParm(owner, candidate)));
}

// ---- attributes

static bool IsAttributeEligible(const ZolIVrnObject_var& object, const ZolAttributeInfos& attribute)
{
  // An attribute without a value gets no row, nor does any attribute of a null object. Callers can
  // therefore pass on a null support.
  return object && attribute.IsVisible() && ZolVrnSharedServices::GetValue(object, attribute.Name());
}

// Appends a row for each attribute that is eligible and not yet in listed. The caller passes the
// same listed for all types of one object, so an attribute offered by two types appears once, with
// the support of the first.
void ZolQelAttrListModel::AddAttributeRows(const PLMIOmbVirtualObjectDescriptor_var& object,
                                           const ZolIVrnObject_var& support,
                                           const ZolListValZolAttributeInfos& attributes,
                                           ZolListValZolAttributeInfos& listed)
{
  for (const ZolAttributeInfos& attribute : attributes) {
    if (listed.Locate(attribute) || !IsAttributeEligible(support, attribute)) continue;
    // Noted only once accepted: an attribute that has no value on one support can still get its
    // row from a later one.
    listed.Append(attribute);
    _rows.Append(ZolTake(new ZolQelAttrRowInstance(object, support, attribute)));
  }
}

// Setting the environment variable turns the filter off for PLM objects too; PopulateAttributeLink
// then lists them by their supported types.
static bool IsFilteredByUse(const ZolIVrnObject_var& object)
{
  return !ZolGetEnv("Zol_NO_ALT_LA") && ZolVrnObjectTypeAccessProtectedServices::IsAPLMObject(object) == S_OK;
}

void ZolQelAttrListModel::PopulateAttributeLink(const PLMIOmbVirtualObjectDescriptor_var& descriptor)
{
  const ZolTraceInOut trace(s_trace, "ZolQelAttrListModel::PopulateAttributeLink\n");
  const ZolIVrnObject_var object = ZolQelTextAttrLinkToolbox::GetTargetedObject(descriptor);
  if (!object) return;
  // New for each object, so an instance and its reference can both show an attribute of the same
  // name.
  ZolListValZolAttributeInfos listed;

  // For PLM objects only attributes that pass the Linkable mask are offered. Those of the
  // extensions are taken first, so they win over equal attributes of the object itself.
  if (IsFilteredByUse(object)) {
    constexpr int Linkable = ZolVrnPLMTypeAttrServices::Linkable;
    ZolListValZolIType_var extensions;
    ZolVrnPLMNavPublicServices::ListApplicativeExtensionTypes(object, extensions);
    for (const ZolIType_var& type : extensions) {
      ZOL_CHECK_HANDLER(type, continue);
      ZolListValZolAttributeInfos attributes;
      ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndType(type, nullptr, Linkable, attributes);
      AddAttributeRows(descriptor, ZolVrnSharedServices::IsSupporting(object, type), attributes, listed);
    }
    const ZolIType_var own = ZolVrnSharedServices::Type(object);
    // Without a type there is no support for the object's own attributes; the rows from the
    // extensions remain.
    if (!own) return;
    ZolListValZolAttributeInfos attributes;
    ZolVrnPLMNavPublicServices::ListFilteredAttributesFromMaskAndObject(object, Linkable, attributes);
    AddAttributeRows(descriptor, ZolVrnSharedServices::IsSupporting(object, own), attributes, listed);
    // Going on would add the attributes of all supported types without the mask, and so undo the
    // filter.
    return;
  }

  s_trace.Print("%sBuild an attribute list from ZolIVrnObject:", s_trace.GetIndentation());
  s_trace.Print("%s%12.12s | %12.12s | %12.12s | %12.12s | %12.12s\n", s_trace.GetIndentation(), "Type name",
                "Key name", "Key type", "key value", "Visibility");
  ZolListValZolIType_var types;
  ZolVrnSharedServices::ListSupportedTypes(object, types);
  for (const ZolIType_var& type : types) {
    // The check spares the conversion of the type name when the trace is off.
    if (s_trace.IsOn())
      s_trace.Print("%s'%s' attribute(s):\n", s_trace.GetIndentation(),
                    type ? type->Name().ToUtf8().c_str() : "#null");
    // A type that can't describe its attributes is skipped, and the remaining types are still
    // read.
    const ZolIAttributesDescription_var description = type;
    ZOL_CHECK_HANDLER(description, continue);
    ZolListValZolAttributeInfos attributes;
    description->ListAttributes(attributes, 1);
    AddAttributeRows(descriptor, ZolVrnSharedServices::IsSupporting(object, type), attributes, listed);
  }
}

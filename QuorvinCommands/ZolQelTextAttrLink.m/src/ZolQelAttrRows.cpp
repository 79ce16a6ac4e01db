/*
 * Rows of the attribute list, one kind for a parameter and one for an attribute of an object, that
 * supply column texts and an icon and can put a link to themselves in a text. The shared base
 * finds the target object through the stored descriptor. InsertLink has the same steps for both
 * kinds: it creates a link descriptor, lets the row's own Describe fill it, inserts it and updates
 * the text. Missing data mostly shows as an empty column with S_OK, whereas a link that can't be
 * described is an error.
 */
#include "ZolQelAttrRows.h"

#include "ZolAnnVrnDisplay.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolError.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolIDrwSubString.h"
#include "ZolIIcon.h"
#include "ZolILinkableObject.h"
#include "ZolIParmPublisher.h"
#include "ZolISpecObject.h"
#include "ZolMsgCatalog.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolQelVODToolbox.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolQelAttrRowVrnParm, Implementation, ZolQelAttrRowBase, "ZolNull");
ZOL_BOA(ZolQelAttrRowBase, ZolQelAttrRowVrnParm);
ZOL_REGISTER(ZolQelAttrRowInstance, Implementation, ZolQelAttrRowBase, "ZolNull");
ZOL_BOA(ZolQelAttrRowBase, ZolQelAttrRowInstance);

ZolBaseUnknown_var ZolQelAttrRow::GetObject() const
{
  return ZolQelTextAttrLinkToolbox::GetTargetedObject(_object);
}

HRESULT ZolQelAttrRow::GetOrigin(ZolUnicodeString& origin)
{
  origin = ZolQelTextAttrLinkToolbox::GetName(GetObject());
  return S_OK;
}

HRESULT ZolQelAttrRow::GetIconName(ZolUnicodeString& icon)
{
  // Cleared first, so an object without an icon gives an empty name and S_OK.
  icon = ZolUnicodeString();
  const ZolIIcon_var shown = GetObject();
  return shown ? shown->GetIconName(icon) : S_OK;
}

HRESULT ZolQelAttrRow::InsertLink(const ZolBaseUnknown_var& text)
{
  const ZolIDrwSubString_var place = text;
  const ZolISpecObject_var feature = text;
  // The text must offer both interfaces: one takes the link, the other is updated afterwards.
  ZOL_CHECK_HANDLER(place && feature, return E_UNEXPECTED);
  const auto link = ZolTake(ZolIAnnLinkDescriptor::CreateInstance());
  ZOL_CHECK_HANDLER(link, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(Describe(*link)), return E_UNEXPECTED);
  // The success code is kept, not flattened to S_OK: S_FALSE passes the check below, and the
  // command shows a notice for it.
  const HRESULT inserted = place->InsertLink(link);
  ZOL_CHECK_TRUE(SUCCEEDED(inserted), return E_UNEXPECTED);
  try {
    feature->Update();
  } catch (ZolError* error) {  // the link is there all the same
    error->Release();
  }
  ZolDfsVisuEventsToolbox::DispatchModify(text);  // nobody edits that of a cell, who would have it drawn
  return inserted;
}

// ---- parameters

HRESULT ZolQelAttrRowVrnParm::GetAttribute(ZolUnicodeString& name)
{
  name = _parameter ? _parameter->GetRelativeName(GetObject()) : ZolUnicodeString();
  return S_OK;
}

HRESULT ZolQelAttrRowVrnParm::GetValue(ZolUnicodeString& value)
{
  value = _parameter ? ZolAnnVrnDisplay::GetDisplay(_parameter, nullptr, nullptr, 1) : ZolUnicodeString();
  return S_OK;
}

HRESULT ZolQelAttrRowVrnParm::GetKnowledgeType(ZolUnicodeString& type)
{
  type = ZolMsgCatalog::BuildMessage("ZolQelTextAttrLinkDlg", "Parameter");
  return S_OK;
}

HRESULT ZolQelAttrRowVrnParm::Describe(ZolIAnnLinkDescriptor& link) const
{
  // SetLastElement changes the path, so it works on a clone and the row's own descriptor stays as
  // it was for the next link.
  const auto path = ZolTake(ZolQelVODToolbox::Clone(GetDescriptor()));
  ZOL_CHECK_HANDLER(path, return E_UNEXPECTED);
  // Only S_OK counts as reached. With S_FALSE or a failure the link goes to the parameter itself
  // instead of the path.
  const bool isReached = path->SetLastElement(ZolILinkableObject_var(_parameter)) == S_OK;
  return link.SetParameterLink(isReached ? path.GetObject() : _parameter.GetObject(), 1);
}

// ---- attributes

HRESULT ZolQelAttrRowInstance::GetAttribute(ZolUnicodeString& name)
{
  name = ZolVrnObjectAttrReadServices::GetAttributeNLSNameFromObject(_support, _attribute.Name());
  // Without a translated name the column falls back to the internal one.
  if (name.IsEmpty()) name = _attribute.Name();
  return S_OK;
}

HRESULT ZolQelAttrRowInstance::GetValue(ZolUnicodeString& value)
{
  value = ZolUnicodeString();
  const ZolIVrnValue_var present =
      _support ? ZolVrnSharedServices::GetValue(_support, _attribute.Name()) : nullptr;
  if (present)
    value = ZolAnnVrnDisplay::GetDisplay(present, ZolVrnSharedServices::Type(_support), &_attribute, 1);
  return S_OK;
}

HRESULT ZolQelAttrRowInstance::GetKnowledgeType(ZolUnicodeString& name)
{
  name = ZolUnicodeString();
  const ZolIType_var type = ZolVrnSharedServices::Type(_support);
  // An object without type is no error here, unlike in GetIconName: the column stays empty.
  if (!type) return S_OK;
  name = type->UserName();
  if (name.IsEmpty()) name = type->Name();
  return S_OK;
}

HRESULT ZolQelAttrRowInstance::GetIconName(ZolUnicodeString& icon)
{
  icon = ZolUnicodeString();
  const ZolIType_var type = ZolVrnSharedServices::Type(_support);
  ZOL_CHECK_HANDLER(type, return E_UNEXPECTED);
  icon = ZolVrnTypeProtectedServices::GetIconName(type, 0);
  // The type's icon comes first; if it has none, the base asks the target object for its own.
  return icon.IsEmpty() ? ZolQelAttrRow::GetIconName(icon) : S_OK;
}

HRESULT ZolQelAttrRowInstance::Describe(ZolIAnnLinkDescriptor& link) const
{
  ZOL_CHECK_HANDLER(_support, return E_UNEXPECTED);
  return link.SetAttributeLink(GetDescriptor(), ZolVrnSharedServices::Type(_support), _attribute, 1);
}

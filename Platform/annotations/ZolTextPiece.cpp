/*
 * Supplies what the pieces of a text show and follows the targets of links. ZolLinkTarget turns a
 * parameter, or an attribute of an object, into display text; a link passes this on, and a
 * template has a placeholder for the time without a value. A link owns a Watcher for its present
 * target, which is made anew when the target is set or the link is copied or restored. A changed
 * value is only told to the listeners of the owning text; its characters change when the text
 * reads its pieces again.
 */
#include "ZolTextPiece.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolAnnVrnDisplay.h"
#include "ZolCallbackManager.h"
#include "ZolIDrwParmLink.h"
#include "ZolILinkableObject.h"
#include "ZolIParmEvents.h"
#include "ZolIType.h"
#include "ZolIVrnObject.h"
#include "ZolParameterObject.h"
#include "ZolQelVODToolbox.h"
#include "ZolTextObject.h"
#include "ZolVrnServices.h"

ZOL_REGISTER(ZolTextPiece, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(ZolParmLinkObject, Implementation, ZolTextPiece, "ZolNull");
ZOL_TIE(ZolIDrwParmLink, ZolParmLinkObject);
ZOL_REGISTER(ZolAnnLinkTemplate, Implementation, ZolTextPiece, "ZolNull");

ZolTextObject* ZolTextPiece::GetOwner() const { return dynamic_cast<ZolTextObject*>(GetParent()); }

void ZolTextPiece::Delete()
{
  ZolFeatureObject::Delete();
  // The piece has to be deleted before the text looks its pieces up again. Its number then finds
  // nothing, unless a link or template shares it, and the characters stay as they are.
  if (ZolTextObject* const text = GetOwner()) text->OnPieceDeleted();
}

// ---- what is shown

ZolListValZolBaseUnknown_WR ZolLinkTarget::s_notAssociative;

ZolUnicodeString ZolLinkTarget::GetDisplay() const
{
  const ZolBaseUnknown_var present = object.Get();
  // An empty result makes GetShown fall back to a placeholder or to the last value.
  if (!present || present->IsNull()) return {};
  // Without a type the object is itself the parameter; with one, the attribute is read from the
  // object.
  if (!type) return ZolAnnVrnDisplay::GetDisplay(present, nullptr, nullptr);
  const ZolIVrnObject_var supporting = ZolVrnSharedServices::IsSupporting(present, type);
  if (!supporting) return {};
  return ZolAnnVrnDisplay::GetDisplay(ZolVrnSharedServices::GetValue(supporting, attribute.Name()), type,
                                      &attribute);
}

// ---- link

namespace {

/** An attribute of an object, as a parameter that belongs to the object. */
class ZolAttributeParameter : public ZolParameterObject {
  ZOL_CLASS(ZolAttributeParameter);

public:
  // The value is the display text at the moment of the call, so Resolve makes a new parameter each
  // time.
  ZolAttributeParameter(const ZolBaseUnknown_var& object, const ZolUnicodeString& name,
                        const ZolUnicodeString& value)
      : ZolParameterObject(value), _object(object)
  {
    InitAlias(name);
  }
  ZolISpecObject* GetFather() override { return ZolISpecObject_var::__CastTo(_object); }

private:
  ZolBaseUnknown_var _object;
};
ZOL_REGISTER(ZolAttributeParameter, Implementation, ZolParameterObject, "ZolNull");

}  // namespace

class ZolParmLinkObject::Watcher : public ZolEventSubscriber {
public:
  // A plain reference is enough, as the link owns its watcher.
  Watcher(ZolParmLinkObject& link, ZolBaseUnknown* parameter) : _link(link)
  {
    // A target without parameter events, or no target, leaves a watcher that hears nothing.
    if (const ZolIParmEvents_var events = parameter)
      for (const char* event : {events->GetValueChanged(), events->GetOtherChanged()})
        AddCallback(parameter, event, &Watcher::OnChange);
  }

private:
  void OnChange(const char*, void*, ZolNotification*, void*, int)
  {
    ZolTextObject* const text = _link.GetOwner();
    // A deleted link still has its watcher, so events can arrive that must not reach the
    // listeners.
    if (!text || _link.IsDeleted()) return;
    // IsExternal fails without writing when the target is not linkable; the 0 then lets it count
    // as internal.
    unsigned char isExternal = 0;
    _link.IsExternal(isExternal);
    text->Tell(isExternal ? &ZolIDrwTextModelListener::OnAfterParmExtLinkModified
                          : &ZolIDrwTextModelListener::OnAfterParmIntLinkModified);
  }

  ZolParmLinkObject& _link;
};

ZolParmLinkObject::ZolParmLinkObject(const ZolLinkTarget& target, bool isOfText)
    : ZolTextPiece(isOfText ? "DrwParmSelfLink" : "DrwParmLink")
{
  // Called instead of initializing _target, because it also registers the link with the target and
  // starts the watcher.
  SetTarget(target);
}

ZolParmLinkObject::ZolParmLinkObject(const ZolParmLinkObject& other)
    : ZolTextPiece(other), _target(other._target), _status(other._status)
{
  // A watcher refers to one link, so the copy needs its own.
  Watch();
}

// Defined here, where Watcher is complete, as the unique_ptr needs that to destroy it.
ZolParmLinkObject::~ZolParmLinkObject() = default;

void ZolParmLinkObject::Watch() { _watcher = std::make_unique<Watcher>(*this, _target.object.Get()); }

void ZolParmLinkObject::OnRestored()
{
  // The restored target may be another one than the watcher was made for.
  Watch();
  ZolTextPiece::OnRestored();
}

void ZolParmLinkObject::SetTarget(const ZolLinkTarget& target)
{
  // The former target must be fetched before Assign replaces it. Its link is removed before the
  // new one is added, so setting the same target twice does not leave two.
  const ZolBaseUnknown_var former = _target.object.Get(), next = target.object.Get();
  if (auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(former)) RemoveLinkTo(feature);
  Assign(_target, target);
  if (auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(next)) AddLinkTo(feature);
  Watch();
}

HRESULT ZolParmLinkObject::Resolve(ZolBaseUnknown_var& target, int& status, int, int)
{
  const ZolBaseUnknown_var present = _target.object.Get();
  if (!present || present->IsNull()) return E_FAIL;
  // A status other than 0 gives S_OK with a null target, so callers have to look at the status
  // too. When the object is gone, E_FAIL leaves both untouched.
  status = _status;
  if (_status)
    target = nullptr;
  else if (_target.type)
    target = ZolTake(new ZolAttributeParameter(present, _target.attribute.Name(), _target.GetDisplay()));
  else
    target = present;
  return S_OK;
}

HRESULT ZolParmLinkObject::GetText(ZolUnicodeString& text)
{
  // Succeeds without a value too; callers recognize that by the empty text.
  text = _target.GetDisplay();
  return S_OK;
}

HRESULT ZolParmLinkObject::IsPresent(unsigned char& present)
{
  const ZolBaseUnknown_var target = _target.object.Get();
  present = target && !target->IsNull();
  return S_OK;
}

HRESULT ZolParmLinkObject::IsExternal(unsigned char& external)
{
  const ZolILinkableObject_var target = _target.object.Get();
  if (!target) return E_FAIL;
  const auto own = ZolTake(GetDocument()), other = ZolTake(target->GetDocument());
  external = own != other;
  return S_OK;
}

void ZolParmLinkObject::OnTargetDeleted(ZolFeatureObject* target)
{
  ZolTextPiece::OnTargetDeleted(target);
  if (_target.object.Get() != target) return;
  // Only the object is cleared. GetDisplay is empty from now on, so the text keeps the last value,
  // or shows the placeholder if a template has the same number.
  ZolLinkTarget none = _target;
  none.object = nullptr;
  Assign(_target, none);
  if (ZolTextObject* const text = GetOwner())
    text->Tell(&ZolIDrwTextModelListener::OnAfterPointedParmDeleted);
}

// ---- link template

ZolAnnLinkTemplate::ZolAnnLinkTemplate(const ZolIType_var& type, const ZolUnicodeString& attribute,
                                       int displayMode)
    : ZolTextPiece("DrwLinkTemplate"), _displayMode(displayMode)
{
  _target.type = type;
  _target.attribute = ZolAttributeInfos(attribute);
}

ZolFeatureObject* ZolAnnLinkTemplate::CreateCopy() const
{
  auto* const copy = new ZolAnnLinkTemplate(*this);
  // The copy constructor has brought the object along; type, attribute and display mode stay.
  copy->_target.object = nullptr;
  return copy;
}

HRESULT ZolAnnLinkTemplate::GetTypeName(ZolOmxKeyString& name)
{
  // Needs a type, which InsertLinkTemplate demands before it makes a template.
  name = _target.type->Name();
  return S_OK;
}

HRESULT ZolAnnLinkTemplate::IsResolved(unsigned char& resolved)
{
  const ZolBaseUnknown_var object = _target.object.Get();
  resolved = object && !object->IsNull();
  return S_OK;
}

HRESULT ZolAnnLinkTemplate::SetTarget(PLMIOmbVirtualObjectDescriptor* target)
{
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  const auto object = ZolTake(ZolQelVODToolbox::GetTargetedObject(target));
  if (!object) return E_FAIL;
  // Only notes the object. The text shows its value after UpdateLinkTemplates has passed the
  // target to the link with the same number.
  ZolLinkTarget next = _target;
  next.object = object.GetObject();
  Assign(_target, next);
  return S_OK;
}

// For a type Pump with the attribute Mass, mode 1 gives Pump.Mass, mode 2 Mass and mode 3 XXX.
ZolUnicodeString ZolAnnLinkTemplate::GetPlaceholder() const
{
  if (_displayMode == 3) return "XXX";
  if (_displayMode == 2) return _target.attribute.Name();
  return _target.type->Name() + "." + _target.attribute.Name();
}

/*
 * Keeps how a layout view came to its plane and writes that plane to the view. The setters copy
 * _now, alter the copy and hand it to Change, which records both states in the journal and applies
 * the new one with Set. Set renews the listener when the reference or the products around it
 * differ. A notification then leads to Follow, which works out the support and placement anew and
 * calls LieOn. Planes reach the view through SetPlane alone; an origin moved by ChangeViewOrign is
 * not kept in _now.
 */
#include "ZolHostChangeViewSupport.h"

#include <cmath>
#include <tuple>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIModelEvents.h"
#include "ZolJournal.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelMath.h"
#include "ZolQeuNamingToolbox.h"
#include "ZolViewObject.h"
#include "ZolWkvViewChangeViewSupportToolbox.h"

ZOL_REGISTER(ZolHostChangeViewSupport, DataExtension, ZolIWkvChangeViewSupport, "ViewWkv");
/** A sheet's own views lie in no model. */
static ZolBaseUnknown* FindOfLayoutView(ZolBaseUnknown* impl)
{
  const auto* const view = dynamic_cast<const ZolViewObject*>(impl);
  return view && !view->IsSheetsOwn()
             ? ZolFindTarget<ZolHostChangeViewSupport>(ZolIWkvChangeViewSupport::ClassId(), impl)
             : nullptr;
}
ZOL_BIND(ZolIWkvChangeViewSupport, ZolHostChangeViewSupport, &FindOfLayoutView);

typedef ZolHostChangeViewSupport Self;

/** Hears of every change of the element that a view follows, and of the products around both. */
class ZolHostChangeViewSupport::Listener : public ZolEventSubscriber {
public:
  // Hears the instances of both paths as well as the reference, since moving any product on either
  // side can change the placement between the two parts. Subscriptions are not edited one by one:
  // Set replaces the whole listener.
  Listener(ZolHostChangeViewSupport& follower, const Definition& definition) : _follower(follower)
  {
    Hear(definition.reference);
    for (const Instances* instances : {&definition.aroundReference, &definition.aroundView})
      for (const ZolBaseUnknown_WR& instance : *instances) Hear(instance);
  }

private:
  void Hear(const ZolBaseUnknown_WR& element)
  {
    if (const ZolIModelEvents_var events = element.Get())  // it may have been deleted, and come back
      AddCallback(events->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(), &Listener::OnChange);
  }
  // What kind of change it was does not matter here, as Follow compares plane and placement itself
  // and stops when neither differs.
  void OnChange(const char*, void*, ZolNotification*, void*, int) { _follower.Follow(); }

  ZolHostChangeViewSupport& _follower;
};

ZolHostChangeViewSupport::ZolHostChangeViewSupport() = default;
ZolHostChangeViewSupport::~ZolHostChangeViewSupport() = default;

ZolHostChangeViewSupport* ZolHostChangeViewSupport::Find(const ZolBaseUnknown_var& view)
{
  // The cast gives null when the interface is implemented by some other class.
  return dynamic_cast<Self*>(ZolIWkvChangeViewSupport_var(view).GetObject());
}

// FindOfLayoutView has turned away what is no ZolViewObject; a cast to a reference would throw
// std::bad_cast for anything else.
ZolViewObject& ZolHostChangeViewSupport::View() const { return dynamic_cast<ZolViewObject&>(*GetImpl()); }

HRESULT ZolHostChangeViewSupport::IsValid(unsigned char& valid)
{
  valid = !View().IsDeleted();
  return S_OK;
}

// An equal definition leaves no entry in the journal and gives false, which SetReference uses to
// decide about its event.
bool ZolHostChangeViewSupport::Change(const Definition& next)
{
  if (next == _now) return false;
  // Both states are captured by value, and the former one before Set overwrites _now. The journal
  // calls Set and not Change, so that undo and redo record nothing themselves.
  ZolJournal::Record(
      GetImpl(), [this, former = _now] { Set(former); }, [this, next] { Set(next); });
  Set(next);
  return true;
}

// Applies without recording. LieOn alters only support and placement, which are not compared here,
// so a listener whose callback led to Follow is not replaced while that callback still runs.
void ZolHostChangeViewSupport::Set(const Definition& definition)
{
  const auto getHeard = [](const Definition& of) {
    return std::tie(of.reference, of.aroundReference, of.aroundView);
  };
  // Must be worked out before _now is overwritten. A new angle, for instance, leaves the listener
  // as it is, while a new reference brings another one.
  const bool isOther = getHeard(_now) != getHeard(definition);
  _now = definition;
  if (isOther) _listener = ZolTake(new Listener(*this, _now));
}

// Changes of the plane go through here so that the display hears of them as well.
void ZolHostChangeViewSupport::SetPlane(const ZolMathPlane& plane)
{
  View().SetPlane(plane);
  ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
}

/** More than -180, at most 180. */
static double GetLeastAngle(double degrees)
{
  // std::remainder takes the nearest multiple of 360, and the even one at a tie: 270 gives -90,
  // and 540 gives 540 - 720 = -180, which becomes 180. So each direction has a single value and
  // definitions can be compared.
  const double least = std::remainder(degrees, 360);
  return least == -180 ? 180 : least;
}

/** Turns the directions about the normal. */
static ZolMathPlane Turn(const ZolMathPlane& plane, double degrees)
{
  ZolMathPoint origin;
  ZolMathVector u, v;
  plane.GetOrigin(origin);
  plane.GetDirections(u, v);
  // A positive angle turns the first direction towards the second: at 90 degrees u becomes v, and
  // v becomes -u. Origin and normal stay.
  const double c = std::cos(degrees * ZolPI / 180), s = std::sin(degrees * ZolPI / 180);
  return {origin, u * c + v * s, v * c - u * s};
}

// With the first direction kept and the second reversed, the normal turns round. Doing it twice
// gives the first plane again.
static ZolMathPlane SeeFromBehind(const ZolMathPlane& plane)
{
  ZolMathPoint origin;
  ZolMathVector u, v;
  plane.GetOrigin(origin);
  plane.GetDirections(u, v);
  return {origin, u, v * -1};
}

// ---- support

ZolHostChangeViewSupport::Limits::Limits()
    : associationTypes{"ZolIPrtSketch", "ZolIHWRPlane", "ZolIMfPlane", "ZolPlane", "ZolIMeasurablePlane"},
      isolationTypes(associationTypes)
{}

HRESULT ZolHostChangeViewSupport::GetListOfIIDForAssociation(ZolListValZolString& types)
{
  types = limits.associationTypes;
  return S_OK;
}

HRESULT ZolHostChangeViewSupport::GetListOfIIDForIsolation(ZolListValZolString& types)
{
  types = limits.isolationTypes;
  return S_OK;
}

/** Null also when it was deleted. */
ZolBaseUnknown_var ZolHostChangeViewSupport::GetReference() const
{
  const ZolBaseUnknown_var reference = _now.reference.Get();
  return reference && !reference->IsNull() ? reference : nullptr;
}

// The answer is written in both cases; the return value tells only whether the user may change it.
// GetInvert and GetSupportType do the same.
HRESULT ZolHostChangeViewSupport::HasSupportReference(unsigned char& has)
{
  has = GetReference() != nullptr;
  return limits.isAssociativityFixed ? ZolViewPropertyIsFixed : S_OK;
}

HRESULT ZolHostChangeViewSupport::GetSupportReference(ZolBaseUnknown_var& reference)
{
  reference = GetReference();
  return reference ? S_OK : E_FAIL;
}

HRESULT ZolHostChangeViewSupport::IsValidAsReference(ZolPathElement* picked, ZolPathElement* context)
{
  ZolBaseUnknown_var element = picked ? picked->GetLeafElement() : nullptr;
  return IsObjectValidForSupport(element, context);
}

/** Sets, bodies and captures lead to a plane. */
HRESULT ZolHostChangeViewSupport::IsObjectValidForSupport(ZolBaseUnknown_var& element, const ZolPathElement*)
{
  // Null and elements without a plane give S_FALSE and no error code.
  if (!element) return S_FALSE;
  ZolBaseUnknown_var support = element, reference, capture;
  ZolWkvViewChangeViewSupportToolbox::RetrieveReferencePlaneElement(element, support);
  ZolWkvViewChangeViewSupportToolbox::GetReferenceAndCapture(support, reference, capture);
  ZolMathPlane plane;
  return SUCCEEDED(ZolQelMath::GetPlaneFromSupport(reference, plane)) ? S_OK : S_FALSE;
}

// Moves the view but leaves _now.reference alone, so the callers decide whether it follows the
// element. While limits.takesSupport is false it refuses them all, Follow included.
HRESULT ZolHostChangeViewSupport::LieOn(const ZolBaseUnknown_var& element,
                                        const ZolMathTransformation& placement)
{
  Definition next = _now;
  // The plane is read into the copy, so a failure leaves _now and the view untouched.
  if (!limits.takesSupport || FAILED(ZolQelMath::GetPlaneFromSupport(element, next.support))) return E_FAIL;
  next.placement = placement;
  Change(next);
  const ZolMathPlane plane = placement * next.support;
  // Looking from behind comes first and the turn second; SetInvert counts on this order when it
  // changes the sign of the angle.
  SetPlane(Turn(_now.isInverted ? SeeFromBehind(plane) : plane, _now.angle));
  FireSupportModified();
  return S_OK;
}

// When the reference is gone or has no plane now, the view stays where it is.
void ZolHostChangeViewSupport::Follow()
{
  const ZolBaseUnknown_var reference = GetReference();
  ZolMathPlane plane;
  if (!reference || View().IsDeleted() || FAILED(ZolQelMath::GetPlaneFromSupport(reference, plane))) return;
  const ZolMathTransformation placement = GetReferencePlacement();
  // Ends the many notifications that move nothing, so they neither touch the journal nor fire
  // events.
  if (plane == _now.support && placement == _now.placement) return;
  // The view moves with its reference even when it is locked.
  ZolJournal::ChangeEvenLocked([&] { LieOn(reference, placement); });
}

// Goes from the top of the path down, and GetReferencePlacement relies on that order to build the
// path again. Elements without an instance are left out; a null path gives an empty list.
static std::vector<ZolBaseUnknown_WR> ListInstances(const ZolPathElement* path)
{
  std::vector<ZolBaseUnknown_WR> instances;
  if (path) path->InitToTopElement();
  while (ZolBaseUnknown* const element = path ? path->NextChildElement() : nullptr) {
    const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(element);
    if (ZolPlmComponent* const instance = component ? component->GetInstance() : nullptr)
      instances.emplace_back(instance);
  }
  return instances;
}

// Builds both paths again from the stored instances. If one of them is gone the last placement is
// given, so Follow can still notice that the reference itself has moved within its part.
ZolMathTransformation ZolHostChangeViewSupport::GetReferencePlacement() const
{
  ZolPathElement toReference, toView;
  for (const auto& [instances, path] :
       {std::pair(&_now.aroundReference, &toReference), std::pair(&_now.aroundView, &toView)})
    for (const ZolBaseUnknown_WR& instance : *instances) {
      const ZolBaseUnknown_var found = instance.Get();
      if (!found || found->IsNull()) return _now.placement;  // it stays where it was seen last
      path->AddChildElement(found);
    }
  ZolMathTransformation placement;
  ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(&toReference, &toView, placement);
  return placement;
}

// A null path, or one without a leaf, ends the following: reference and instances are emptied
// while plane, support and placement stay.
HRESULT ZolHostChangeViewSupport::SetReference(ZolPathElement* reference, ZolPathElement* context)
{
  ZolBaseUnknown* const element = reference ? reference->GetLeafElement() : nullptr;
  ZolMathTransformation placement;
  if (element) {
    ZolQeiAssemblyToolbox::GetPartToPartContextTransfo(reference, context, placement);
    // Comes before the reference is stored, so that an element without a plane leaves the former
    // reference in force.
    if (const HRESULT result = LieOn(element, placement); FAILED(result)) return result;
  }
  // Copied only now, since LieOn has just put the new support and placement into _now; an earlier
  // copy would bring the old ones back.
  Definition next = _now;
  next.reference = element;
  next.aroundReference = ListInstances(element ? reference : nullptr);
  next.aroundView = ListInstances(element ? context : nullptr);
  if (Change(next)) FireReferenceModified();
  return S_OK;
}

// The view is put there once and follows nothing afterwards. If LieOn fails, it keeps its former
// reference.
HRESULT ZolHostChangeViewSupport::PutOnSupport(ZolBaseUnknown_var& element,
                                               const ZolMathTransformation& placement)
{
  const HRESULT result = LieOn(element, placement);
  return SUCCEEDED(result) ? SetReference(nullptr, nullptr) : result;
}

// The placement takes the point into the space of the view plane. The new origin lasts until the
// next LieOn, which starts from the origin of the support.
HRESULT ZolHostChangeViewSupport::ChangeViewOrign(ZolMathPoint& point, const ZolMathTransformation& placement)
{
  ZolMathPlane plane = View().GetViewPlane();
  plane.SetOrigin(placement * point);
  SetPlane(plane);
  FireOriginModified();
  return S_OK;
}

HRESULT ZolHostChangeViewSupport::GetInvert(unsigned char& inverted)
{
  inverted = _now.isInverted;
  return limits.isInversionFixed ? ZolViewPropertyIsFixed : S_OK;
}

HRESULT ZolHostChangeViewSupport::SetInvert(unsigned char& inverted)
{
  if (_now.isInverted == (inverted != 0)) return S_OK;
  Definition next = _now;
  next.isInverted = inverted != 0;
  // The angle is now counted from the other side: a view turned by 30 has u * cos 30 + v * sin 30
  // as first direction, and turning (u, -v) by -30 gives the same. 180 becomes -180 and then 180
  // again.
  next.angle = GetLeastAngle(0 - _now.angle);
  Change(next);
  // Starts from the present plane and not from the support, which keeps a moved origin.
  SetPlane(SeeFromBehind(View().GetViewPlane()));
  FireNormalModified();
  return S_OK;
}

// ---- orientation

HRESULT ZolHostChangeViewSupport::IsOrientationAllowed(unsigned char associative)
{
  return limits.takesOrientation[associative != 0] ? S_OK : S_FALSE;
}

HRESULT ZolHostChangeViewSupport::GetRotationAngleAroundViewSupportNormal(double& degrees)
{
  degrees = _now.angle;
  return S_OK;
}

HRESULT ZolHostChangeViewSupport::SetRotationAngleAroundViewSupportNormal(double degrees)
{
  // Turns by the difference, so it must run before Change replaces the angle. From 30 to 350 it
  // turns by 320 and stores -10, the same direction.
  SetPlane(Turn(View().GetViewPlane(), degrees - _now.angle));
  Definition next = _now;
  next.angle = GetLeastAngle(degrees);
  Change(next);
  FireAngleModified();
  return S_OK;
}

// ---- name, scale and kind

HRESULT ZolHostChangeViewSupport::GetViewPrefix(ZolUnicodeString& name) { return View().GetAlias(name); }

// S_FALSE tells the caller to read the name again: it was blank and now holds the alias that the
// view keeps, or it was corrected.
HRESULT ZolHostChangeViewSupport::SetViewPrefix(ZolPathElement* view, ZolUnicodeString& name)
{
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  if (name.Trimmed().IsEmpty()) return GetViewPrefix(name), S_FALSE;
  View().SetAlias(name);
  // The alias is set before this call, so the view already bears the wanted name when the toolbox
  // looks at it.
  const bool isCorrected = ZolQeuNamingToolbox::RetrieveCorrectedName(view, name);
  if (isCorrected) View().SetAlias(name);
  FirePrefixModified();
  return isCorrected ? S_FALSE : S_OK;
}

HRESULT ZolHostChangeViewSupport::GetViewScaleOrRatio(double& scale) { return View().GetScale(scale); }

// S_OK comes back for a locked view too, although its scale is unchanged; GetViewScaleOrRatio
// tells which one holds.
HRESULT ZolHostChangeViewSupport::SetViewScaleOrRatio(double scale)
{
  // A locked view keeps its place without a word, but here the user has asked for it.
  if (View().IsLockedOnSheet()) return ZolJournal::NoteLock(GetImpl()), S_OK;
  const HRESULT result = View().SetScale(scale);
  if (SUCCEEDED(result)) FireScaleOrRatioModified();
  return result;
}

HRESULT ZolHostChangeViewSupport::GetViewType(ZolQelViewType& type)
{
  type = _now.type;
  return S_OK;
}

// Can be undone like the other changes, but moves nothing and fires no event.
void ZolHostChangeViewSupport::SetViewType(ZolQelViewType type)
{
  Definition next = _now;
  next.type = type;
  Change(next);
}

HRESULT ZolHostChangeViewSupport::GetSupportType(ZolQelSupportType& type)
{
  type = _now.supportType;
  return limits.isSupportTypeFixed ? ZolViewPropertyIsFixed : S_OK;
}

// Only these two types are taken. The plane stays as it is, and no event is fired.
HRESULT ZolHostChangeViewSupport::SetSupportType(ZolQelSupportType& type)
{
  ZOL_CHECK_TRUE(type == ZolQelSupportFromReference || type == ZolQelSupportFromProfile, return E_INVALIDARG);
  Definition next = _now;
  next.supportType = type;
  Change(next);
  return S_OK;
}

// The reference and its instances are copied too, so this view gets its own listener and follows
// the same element from now on. Only the type stays; limits, alias and scale are not touched.
void ZolHostChangeViewSupport::TakePlaceOf(const ZolHostChangeViewSupport& other)
{
  Definition next = other._now;
  next.type = _now.type;
  Change(next);
  // Taken from the other view and not worked out from the support, so that an origin moved there
  // comes along.
  SetPlane(other.View().GetViewPlane());
}

/*
 * Says which elements can give a view its orientation and tells observers what has changed in the
 * view's definition. The list of interface names serves to narrow a choice beforehand, while
 * IsObjectTypeValidForOrientationReference judges one element for one orientation type. On the
 * other side, the Fire methods share one path through Fire, which differs by the observer method
 * it is given.
 */
#include "ZolWkvChangeViewSupportAdapter.h"

#include "IDMLine2D.h"
#include "ZolIHWRPlane.h"
#include "ZolIKVOChangeViewSupportObserver.h"
#include "ZolIMeasurableLine.h"
#include "ZolIMfLine.h"
#include "ZolIMfPlane.h"
#include "ZolITPSView.h"
#include "ZolIWkvView.h"
#include "ZolLine.h"
#include "ZolPlane.h"

ZOL_REGISTER(ZolWkvChangeViewSupportAdapter, Implementation, ZolIWkvChangeViewSupport, "ZolNull");

// ---- what a view can be turned by

HRESULT ZolWkvChangeViewSupportAdapter::GetListOfIIDForOrientation(ZolListValZolString& types)
{
  // Appends to the caller's list and leaves what is already in it.
  types.Append(ZolListValZolString{// lines
                                   "IDMLine2D", "ZolIMfLine", "ZolLine", "ZolIMeasurableLine",
                                   // planes
                                   "ZolIWkvView", "ZolITPSView", "ZolIPrtSketch", "IDMPlane", "ZolIHWRPlane",
                                   "ZolIMfPlane", "ZolPlane", "ZolIMeasurablePlane"});
  return S_OK;
}

static HRESULT IsLine(const ZolBaseUnknown_var& element)
{
  // These three interfaces settle the matter alone. A measurable line may be of another kind, so
  // below it has to be measured as well.
  if (IDMLine2D_var(element) || ZolIMfLine_var(element) || ZolVar<ZolLine>(element)) return S_OK;
  const ZolIMeasurableLine_var measured = element;
  if (!measured) return S_FALSE;
  constexpr int Straight = 10;
  int kind = 0;
  // A failed measure is an error and not a "no", so the caller can tell it from S_FALSE.
  ZOL_CHECK_TRUE(SUCCEEDED(measured->GetMeasuredKind(kind)), return E_UNEXPECTED);
  return kind == Straight ? S_OK : S_FALSE;
}

static HRESULT IsPlane(const ZolBaseUnknown_var& element)
{
  // Any one of the interfaces is enough, and the tests stop at the first that the element has.
  const bool isPlane = ZolIWkvView_var(element) || ZolITPSView_var(element) || ZolIPrtSketch_var(element) ||
                       ZolIHWRPlane_var(element) || ZolIMfPlane_var(element) || ZolVar<ZolPlane>(element) ||
                       ZolIMeasurablePlane_var(element);
  return isPlane ? S_OK : S_FALSE;
}

HRESULT ZolWkvChangeViewSupportAdapter::IsObjectTypeValidForOrientationReference(ZolQelOrientationType type,
                                                                                 ZolBaseUnknown_var& element)
{
  // Four answers are possible: S_OK if the element fits, S_FALSE if it doesn't, E_FAIL for a type
  // that takes no reference, such as an axis, and E_UNEXPECTED for a null element. As S_FALSE
  // passes SUCCEEDED, compare with S_OK.
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  if (type == ZolQelParallelToLine) return IsLine(element);
  return type == ZolQelNormalToSurface ? IsPlane(element) : E_FAIL;
}

// ---- who listens

HRESULT ZolWkvChangeViewSupportAdapter::AddObserver(ZolIKVOChangeViewSupportObserver* observer)
{
  ZOL_CHECK_PTR(observer, return E_UNEXPECTED);
  return _observers.AddClient(observer);
}

HRESULT ZolWkvChangeViewSupportAdapter::RemoveObserver(ZolIKVOChangeViewSupportObserver* observer)
{
  ZOL_CHECK_PTR(observer, return E_UNEXPECTED);
  return _observers.RemoveClient(observer);
}

/** Ignores what the observers answer. */
void ZolWkvChangeViewSupportAdapter::Fire(Event event)
{
  // Observers receive the object that this adapter extends, so one observer can listen to several
  // views and tell them apart.
  const ZolBaseUnknown_var sender = GetImpl();
  _observers.Tell<ZolIKVOChangeViewSupportObserver>(
      [&](ZolIKVOChangeViewSupportObserver& observer) { (observer.*event)(sender); });
}

typedef ZolIKVOChangeViewSupportObserver Observer;
// Each of these names one observer method. A new kind of event needs a method in the observer
// interface and a line here.
void ZolWkvChangeViewSupportAdapter::FireReferenceModified() { Fire(&Observer::OnReferenceModified); }
void ZolWkvChangeViewSupportAdapter::FireSupportModified() { Fire(&Observer::OnSupportModified); }
void ZolWkvChangeViewSupportAdapter::FireOriginModified() { Fire(&Observer::OnOriginModified); }
void ZolWkvChangeViewSupportAdapter::FireNormalModified() { Fire(&Observer::OnNormalModified); }
void ZolWkvChangeViewSupportAdapter::FireAngleModified() { Fire(&Observer::OnAngleModified); }
void ZolWkvChangeViewSupportAdapter::FirePrefixModified() { Fire(&Observer::OnPrefixModified); }
void ZolWkvChangeViewSupportAdapter::FireScaleOrRatioModified() { Fire(&Observer::OnScaleOrRatioModified); }

#pragma once
#include "ZolIWkvChangeViewSupport.h"
#include "ZolQeiObservable.h"

/**
 * What all kinds of layout views have in common: the elements by which they can be turned, and who listens to them. Whatever else
 * a kind supports, its own class answers.
 */
class ZolWkvChangeViewSupportAdapter : public ZolIWkvChangeViewSupport {
  ZOL_CLASS(ZolWkvChangeViewSupportAdapter);

public:
  /** Appended, lines first. */
  HRESULT GetListOfIIDForOrientation(ZolListValZolString& types) override;
  /** S_FALSE for an element of another kind, E_FAIL for an orientation that needs none. */
  HRESULT IsObjectTypeValidForOrientationReference(ZolQelOrientationType type,
                                                   ZolBaseUnknown_var& element) override;
  HRESULT AddObserver(ZolIKVOChangeViewSupportObserver* observer) override;
  HRESULT RemoveObserver(ZolIKVOChangeViewSupportObserver* observer) override;

  HRESULT IsValid(unsigned char&) override { return E_NOTIMPL; }
  HRESULT GetListOfIIDForAssociation(ZolListValZolString&) override { return E_NOTIMPL; }
  HRESULT GetListOfIIDForIsolation(ZolListValZolString&) override { return E_NOTIMPL; }
  HRESULT IsValidAsReference(ZolPathElement*, ZolPathElement*) override { return E_NOTIMPL; }
  HRESULT IsObjectValidForSupport(ZolBaseUnknown_var&, const ZolPathElement*) override { return E_NOTIMPL; }
  HRESULT SetReference(ZolPathElement*, ZolPathElement*) override { return E_NOTIMPL; }
  HRESULT PutOnSupport(ZolBaseUnknown_var&, const ZolMathTransformation&) override { return E_NOTIMPL; }
  HRESULT ChangeViewOrign(ZolMathPoint&, const ZolMathTransformation&) override { return E_NOTIMPL; }
  HRESULT GetInvert(unsigned char&) override { return E_NOTIMPL; }
  HRESULT SetInvert(unsigned char&) override { return E_NOTIMPL; }
  HRESULT IsOrientationAllowed(unsigned char) override { return E_NOTIMPL; }
  HRESULT GetRotationAngleAroundViewSupportNormal(double&) override { return E_NOTIMPL; }
  HRESULT SetRotationAngleAroundViewSupportNormal(double) override { return E_NOTIMPL; }
  HRESULT GetViewPrefix(ZolUnicodeString&) override { return E_NOTIMPL; }
  HRESULT SetViewPrefix(ZolPathElement*, ZolUnicodeString&) override { return E_NOTIMPL; }
  HRESULT GetViewScaleOrRatio(double&) override { return E_NOTIMPL; }
  HRESULT SetViewScaleOrRatio(double) override { return E_NOTIMPL; }
  HRESULT GetViewType(ZolQelViewType&) override { return E_NOTIMPL; }
  HRESULT GetSupportType(ZolQelSupportType&) override { return E_NOTIMPL; }
  HRESULT SetSupportType(ZolQelSupportType&) override { return E_NOTIMPL; }
  HRESULT IsAssociative() override { return E_NOTIMPL; }
  HRESULT GetToto(ZolBaseUnknown_var&) override { return E_NOTIMPL; }

protected:
  // For the derived class: tells the observers what is different now.
  void FireReferenceModified();
  void FireSupportModified();
  void FireOriginModified();
  void FireNormalModified();
  void FireAngleModified();
  void FirePrefixModified();
  void FireScaleOrRatioModified();

private:
  typedef HRESULT (ZolIKVOChangeViewSupportObserver::*Event)(ZolBaseUnknown* sender);
  void Fire(Event event);

  ZolQeiObservable _observers;
};

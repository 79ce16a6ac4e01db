#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolQelViewDefinition.h"
#include "ZolString.h"

class ZolMathPoint;
class ZolMathTransformation;
class ZolPathElement;
class ZolUnicodeString;
ZOL_FORWARD(ZolIKVOChangeViewSupportObserver, ZolIWkvChangeViewSupport);

/** A success: the view has this property, but it cannot be changed. */
constexpr HRESULT ZolViewPropertyIsFixed = 0x40201;

/** How a layout view lies in the 3D model, and what the user gives it when he defines it. Angles are in degrees. */
class ZolIWkvChangeViewSupport : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvChangeViewSupport);

public:
  virtual HRESULT IsValid(unsigned char& valid) = 0;

  // The support. A view follows its reference; without one it only lies where it was put.

  /** Names of interfaces: what the view can follow, and on what it can be put. */
  virtual HRESULT GetListOfIIDForAssociation(ZolListValZolString& types) = 0;
  virtual HRESULT GetListOfIIDForIsolation(ZolListValZolString& types) = 0;
  virtual HRESULT HasSupportReference(unsigned char& has) = 0;
  /** S_OK for an element that the view can follow. The context path leads to what the editor works on. */
  virtual HRESULT IsValidAsReference(ZolPathElement* picked, ZolPathElement* context) = 0;
  /** S_OK for an element on which it can be put. */
  virtual HRESULT IsObjectValidForSupport(ZolBaseUnknown_var& element, const ZolPathElement* context) = 0;
  /** S_FALSE when the reference is not planar. */
  virtual HRESULT GetSupportReference(ZolBaseUnknown_var& reference) = 0;
  /** Null: it stays where it is and follows nothing. */
  virtual HRESULT SetReference(ZolPathElement* reference, ZolPathElement* context) = 0;
  virtual HRESULT PutOnSupport(ZolBaseUnknown_var& element, const ZolMathTransformation& placement) = 0;
  virtual HRESULT ChangeViewOrign(ZolMathPoint& point, const ZolMathTransformation& placement) = 0;
  virtual HRESULT GetInvert(unsigned char& inverted) = 0;
  virtual HRESULT SetInvert(unsigned char& inverted) = 0;

  // The orientation in the support

  virtual HRESULT GetListOfIIDForOrientation(ZolListValZolString& types) = 0;
  /** S_FALSE when the view takes none: while it follows a reference, or while it does not. */
  virtual HRESULT IsOrientationAllowed(unsigned char associative) = 0;
  virtual HRESULT GetRotationAngleAroundViewSupportNormal(double& degrees) = 0;
  virtual HRESULT SetRotationAngleAroundViewSupportNormal(double degrees) = 0;
  virtual HRESULT IsObjectTypeValidForOrientationReference(ZolQelOrientationType type,
                                                           ZolBaseUnknown_var& element) = 0;

  // What a new view gets besides

  virtual HRESULT GetViewPrefix(ZolUnicodeString& name) = 0;
  /** S_FALSE when the view has corrected the name, which is then the one that it has. */
  virtual HRESULT SetViewPrefix(ZolPathElement* view, ZolUnicodeString& name) = 0;
  virtual HRESULT GetViewScaleOrRatio(double& scale) = 0;
  virtual HRESULT SetViewScaleOrRatio(double scale) = 0;
  virtual HRESULT GetViewType(ZolQelViewType& type) = 0;
  virtual HRESULT GetSupportType(ZolQelSupportType& type) = 0;
  virtual HRESULT SetSupportType(ZolQelSupportType& type) = 0;

  virtual HRESULT IsAssociative() = 0;
  virtual HRESULT GetToto(ZolBaseUnknown_var& object) = 0;
  virtual HRESULT AddObserver(ZolIKVOChangeViewSupportObserver* observer) = 0;
  virtual HRESULT RemoveObserver(ZolIKVOChangeViewSupportObserver* observer) = 0;
};

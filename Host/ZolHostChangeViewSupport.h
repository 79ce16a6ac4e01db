#pragma once
#include "ZolMath3D.h"
#include "ZolWkvChangeViewSupportAdapter.h"

class ZolViewObject;

/**
 * How a layout view lies in the 3D model. Its plane is that of the view itself; here stands how it came there: turned by an angle
 * about the normal of its support, and looked at from behind or not.
 */
class ZolHostChangeViewSupport : public ZolWkvChangeViewSupportAdapter {
  ZOL_CLASS(ZolHostChangeViewSupport);

public:
  ZolHostChangeViewSupport();
  ~ZolHostChangeViewSupport() override;
  /** Null for what is no layout view. */
  static ZolHostChangeViewSupport* Find(const ZolBaseUnknown_var& view);

  HRESULT IsValid(unsigned char& valid) override;

  HRESULT GetListOfIIDForAssociation(ZolListValZolString& types) override;
  HRESULT GetListOfIIDForIsolation(ZolListValZolString& types) override;
  HRESULT HasSupportReference(unsigned char& has) override;
  /** S_OK for what has a plane. */
  HRESULT IsValidAsReference(ZolPathElement* picked, ZolPathElement* context) override;
  HRESULT IsObjectValidForSupport(ZolBaseUnknown_var& element, const ZolPathElement* context) override;
  HRESULT GetSupportReference(ZolBaseUnknown_var& reference) override;
  HRESULT SetReference(ZolPathElement* reference, ZolPathElement* context) override;
  HRESULT PutOnSupport(ZolBaseUnknown_var& element, const ZolMathTransformation& placement) override;
  HRESULT ChangeViewOrign(ZolMathPoint& point, const ZolMathTransformation& placement) override;
  HRESULT GetInvert(unsigned char& inverted) override;
  /** The first direction of the view stays, so that its angle changes the sign. */
  HRESULT SetInvert(unsigned char& inverted) override;

  HRESULT IsOrientationAllowed(unsigned char associative) override;
  HRESULT GetRotationAngleAroundViewSupportNormal(double& degrees) override;
  HRESULT SetRotationAngleAroundViewSupportNormal(double degrees) override;

  HRESULT GetViewPrefix(ZolUnicodeString& name) override;
  /** No two views of a sheet have the same. */
  HRESULT SetViewPrefix(ZolPathElement* view, ZolUnicodeString& name) override;
  HRESULT GetViewScaleOrRatio(double& scale) override;
  HRESULT SetViewScaleOrRatio(double scale) override;
  HRESULT GetViewType(ZolQelViewType& type) override;
  HRESULT GetSupportType(ZolQelSupportType& type) override;
  HRESULT SetSupportType(ZolQelSupportType& type) override;

  /** A new view has its kind from the beginning. */
  void SetViewType(ZolQelViewType type);
  /** Lies where the other one does, in the same way. */
  void TakePlaceOf(const ZolHostChangeViewSupport& other);

  /** What a kind of view does not let the user do; at first he may do everything. */
  struct Limits {
    ZolListValZolString associationTypes, isolationTypes;
    bool isSupportTypeFixed = false, isAssociativityFixed = false, isInversionFixed = false;
    bool takesOrientation[2] = {true, true};  // while it follows nothing, and while it follows a reference
    bool takesSupport = true;
    Limits();
  };
  Limits limits;

private:
  class Listener;
  /** The instances of products that lead from the root to a part. */
  typedef std::vector<ZolBaseUnknown_WR> Instances;
  struct Definition {
    ZolBaseUnknown_WR reference = {};
    Instances aroundReference = {}, aroundView = {};
    ZolMathTransformation placement = {};  // of the part in which the reference lies
    ZolMathPlane support = {};             // where it was when the view was put there
    bool isInverted = false;
    double angle = 0;
    ZolQelSupportType supportType = ZolQelSupportFromReference;
    ZolQelViewType type = ZolQelProjectionView;
    bool operator==(const Definition&) const = default;
  };
  ZolViewObject& View() const;
  ZolBaseUnknown_var GetReference() const;
  /** Of the part in which the reference lies now. */
  ZolMathTransformation GetReferencePlacement() const;
  /** On the plane of the support, where there is one, then turned as the view is. */
  HRESULT LieOn(const ZolBaseUnknown_var& element, const ZolMathTransformation& placement);
  /** The reference may lie elsewhere now, for itself or with a product. */
  void Follow();
  /** False when nothing is different. */
  bool Change(const Definition& next);
  void Set(const Definition& definition);
  void SetPlane(const ZolMathPlane& plane);

  Definition _now;
  ZolVar<Listener> _listener;  // to the reference and all that moves it
};

#pragma once
#include "ZolBaseUnknown.h"

class Zol2DBoundingBox;
class ZolDrwCoordConverter;
class ZolMathPlane;
class ZolPathElement;
ZOL_FORWARD(ZolIQesContextSpecific, ZolISheet);

/** Where a view, its clipping or a sheet stands: sheet, drawing, size and plane. */
class ZolIQesContextSpecific : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQesContextSpecific);

public:
  /** S_FALSE and a null handle for a view without sheet. */
  virtual HRESULT GetOwnerSheet(ZolISheet_var& sheet) = 0;
  virtual HRESULT GetRootObject(ZolBaseUnknown_var& root) = 0;
  /** The box of the content, never without extent. Kind 11: in sheet coordinates; kind 2: in view coordinates. */
  virtual HRESULT GetBoundingBox(int kind, const ZolPathElement* path, Zol2DBoundingBox& box) = 0;
  virtual HRESULT GetViewPlane(ZolMathPlane& plane) = 0;
  /** The root of the 3D scene that is shown; null without one. */
  virtual HRESULT Get3DRootObject(const ZolPathElement* path, ZolBaseUnknown_var& root) = 0;
  virtual HRESULT GetCoordConverter(ZolDrwCoordConverter& converter) = 0;
};

template <class T>
struct TieZolIQesContextSpecific : ZolTie<ZolIQesContextSpecific, T> {
  using ZolTie<ZolIQesContextSpecific, T>::ZolTie;
  HRESULT GetOwnerSheet(ZolISheet_var& sheet) override { return this->Target()->GetOwnerSheet(sheet); }
  HRESULT GetRootObject(ZolBaseUnknown_var& root) override { return this->Target()->GetRootObject(root); }
  HRESULT GetBoundingBox(int kind, const ZolPathElement* path, Zol2DBoundingBox& box) override
  {
    return this->Target()->GetBoundingBox(kind, path, box);
  }
  HRESULT GetViewPlane(ZolMathPlane& plane) override { return this->Target()->GetViewPlane(plane); }
  HRESULT Get3DRootObject(const ZolPathElement* path, ZolBaseUnknown_var& root) override
  {
    return this->Target()->Get3DRootObject(path, root);
  }
  HRESULT GetCoordConverter(ZolDrwCoordConverter& converter) override
  {
    return this->Target()->GetCoordConverter(converter);
  }
};

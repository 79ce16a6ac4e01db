#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnImageStreamEditor);

/** The image of a picture and how much of it is shown, in percent. */
class ZolIAnnImageStreamEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnImageStreamEditor);

public:
  /** With a reference for the caller. */
  virtual HRESULT GetImage(ZolBaseUnknown*& image) { return E_NOTIMPL; }
  virtual HRESULT SetImage(ZolBaseUnknown* image) { return E_NOTIMPL; }
  /** Unscaled, in millimetres. */
  virtual HRESULT GetSize(double& width, double& height) { return E_NOTIMPL; }
  virtual HRESULT GetScale(double& x, double& y) { return E_NOTIMPL; }
  virtual HRESULT SetScale(double x, double y) { return E_NOTIMPL; }
  /** Something must be left to see. */
  virtual HRESULT GetCrop(double& left, double& right, double& top, double& bottom) { return E_NOTIMPL; }
  virtual HRESULT SetCrop(double left, double right, double top, double bottom) { return E_NOTIMPL; }
  virtual HRESULT GetKeepRatio(unsigned char& keeps) { return E_NOTIMPL; }
  /** A stretched picture fills its cell. */
  virtual HRESULT GetStretch(unsigned char& stretched) { return E_NOTIMPL; }
  virtual HRESULT SetStretch(unsigned char stretched) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnImageStreamEditor : ZolTie<ZolIAnnImageStreamEditor, T> {
  using ZolTie<ZolIAnnImageStreamEditor, T>::ZolTie;
  HRESULT GetImage(ZolBaseUnknown*& image) override { return this->Target()->GetImage(image); }
  HRESULT SetImage(ZolBaseUnknown* image) override { return this->Target()->SetImage(image); }
  HRESULT GetSize(double& width, double& height) override { return this->Target()->GetSize(width, height); }
  HRESULT GetScale(double& x, double& y) override { return this->Target()->GetScale(x, y); }
  HRESULT SetScale(double x, double y) override { return this->Target()->SetScale(x, y); }
  HRESULT GetCrop(double& left, double& right, double& top, double& bottom) override
  {
    return this->Target()->GetCrop(left, right, top, bottom);
  }
  HRESULT SetCrop(double left, double right, double top, double bottom) override
  {
    return this->Target()->SetCrop(left, right, top, bottom);
  }
  HRESULT GetKeepRatio(unsigned char& keeps) override { return this->Target()->GetKeepRatio(keeps); }
  HRESULT GetStretch(unsigned char& stretched) override { return this->Target()->GetStretch(stretched); }
  HRESULT SetStretch(unsigned char stretched) override { return this->Target()->SetStretch(stretched); }
};

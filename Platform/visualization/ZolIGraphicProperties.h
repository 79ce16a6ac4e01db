#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIGraphicProperties, ZolILineicGraphicProperties);

class ZolIGraphicProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIGraphicProperties);

public:
  /** 1 when the object is shown, 0 when it is hidden. */
  virtual int GetShowMode() = 0;
};

template <class T>
struct TieZolIGraphicProperties : ZolTie<ZolIGraphicProperties, T> {
  using ZolTie<ZolIGraphicProperties, T>::ZolTie;
  int GetShowMode() override { return this->Target()->GetShowMode(); }
};

/** Lines and circles: what they are drawn as. */
class ZolILineicGraphicProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolILineicGraphicProperties);

public:
  /** 1 shaft, 2 arrow head. */
  virtual HRESULT SetLineic(int kind) = 0;
  virtual int GetLineic() = 0;
  /** Whether it is shown like other geometry. */
  virtual HRESULT SetLineicOn(int on) = 0;
  virtual int GetLineicOn() = 0;
};

template <class T>
struct TieZolILineicGraphicProperties : ZolTie<ZolILineicGraphicProperties, T> {
  using ZolTie<ZolILineicGraphicProperties, T>::ZolTie;
  HRESULT SetLineic(int kind) override { return this->Target()->SetLineic(kind); }
  int GetLineic() override { return this->Target()->GetLineic(); }
  HRESULT SetLineicOn(int on) override { return this->Target()->SetLineicOn(on); }
  int GetLineicOn() override { return this->Target()->GetLineicOn(); }
};

/** Keeps them with the curve. One that is switched off is not drawn. */
class ZolExtILineicGraphicProperties : public ZolILineicGraphicProperties {
  ZOL_CLASS(ZolExtILineicGraphicProperties);

public:
  HRESULT SetLineic(int kind) override { return Write(_kind, kind); }
  int GetLineic() override { return _kind; }
  HRESULT SetLineicOn(int on) override { return Write(_on, on); }
  int GetLineicOn() override { return _on; }

private:
  HRESULT Write(int& field, int value);
  int _kind = 1, _on = 1;
};

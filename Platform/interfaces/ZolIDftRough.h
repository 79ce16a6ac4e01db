#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftRough, ZolIDftRoughModel, ZolIDftTextRange);

/** The texts around a roughness symbol. */
enum DftRoughnessText : int {
  DftRoughFirstRequirement = 1,
  DftRoughSecondRequirement = 2,
  DftRoughOtherRequirement = 3,
  DftRoughProductionMethod = 4,
  DftRoughMachiningAllowance = 5,
  DftRoughCutOff = 6,
  DftRoughMaximum = 7,
  DftRoughMinimum = 8
};

/** A roughness symbol. */
class ZolIDftRough : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftRough);

public:
  virtual HRESULT GetTextRange(DftRoughnessText number, ZolIDftTextRange_var& range) { return E_NOTIMPL; }
  virtual HRESULT GetAllAround(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetAllAround(unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT GetSpecificationLine(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetSpecificationLine(unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT GetInverted(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetInverted(unsigned char on) { return E_NOTIMPL; }
  /** 0 to 7. */
  virtual HRESULT GetMode(int& mode) { return E_NOTIMPL; }
  virtual HRESULT SetMode(int mode) { return E_NOTIMPL; }
};

class ZolIDftRoughModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftRoughModel);

public:
  /** Index 0, type 0 to 3. */
  virtual HRESULT GetType(int index, int& type) { return E_NOTIMPL; }
  virtual HRESULT SetType(int index, int type) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftRough : ZolTie<ZolIDftRough, T> {
  using ZolTie<ZolIDftRough, T>::ZolTie;
  HRESULT GetTextRange(DftRoughnessText number, ZolIDftTextRange_var& range) override
  {
    return this->Target()->GetTextRange(number, range);
  }
  HRESULT GetAllAround(unsigned char& on) override { return this->Target()->GetAllAround(on); }
  HRESULT SetAllAround(unsigned char on) override { return this->Target()->SetAllAround(on); }
  HRESULT GetSpecificationLine(unsigned char& on) override
  {
    return this->Target()->GetSpecificationLine(on);
  }
  HRESULT SetSpecificationLine(unsigned char on) override { return this->Target()->SetSpecificationLine(on); }
  HRESULT GetInverted(unsigned char& on) override { return this->Target()->GetInverted(on); }
  HRESULT SetInverted(unsigned char on) override { return this->Target()->SetInverted(on); }
  HRESULT GetMode(int& mode) override { return this->Target()->GetMode(mode); }
  HRESULT SetMode(int mode) override { return this->Target()->SetMode(mode); }
};

template <class T>
struct TieZolIDftRoughModel : ZolTie<ZolIDftRoughModel, T> {
  using ZolTie<ZolIDftRoughModel, T>::ZolTie;
  HRESULT GetType(int index, int& type) override { return this->Target()->GetType(index, type); }
  HRESULT SetType(int index, int type) override { return this->Target()->SetType(index, type); }
};

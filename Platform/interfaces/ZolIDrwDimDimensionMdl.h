#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwDimDimensionMdl);

/** A dimension as the model keeps it: what it measures, and how. */
class ZolIDrwDimDimensionMdl : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimDimensionMdl);

public:
  /** Recomputes and announces. */
  virtual HRESULT Update(int what = 0) = 0;
  virtual HRESULT GetMeasuringMode(int& measure, int& representation, ZolBaseUnknown_var& reference,
                                   double& angle) = 0;
  /** Refuses a mode that the geometry does not allow; the dimension then stays as it is. */
  virtual HRESULT SetMeasuringMode(int measure, int representation, const ZolBaseUnknown_var& reference,
                                   double angle) = 0;
  virtual HRESULT SetMeasuringMode(int measure, int representation, int reserved) = 0;
  virtual int IsInError(int reserved) = 0;
  virtual HRESULT SwitchRadiusDiameter() = 0;
  /** New geometry, all or nothing. */
  virtual HRESULT Reroute(ZolListPtrZolAnnSelection& parents, int reserved) = 0;
  /** What is measured; of the length of a curve only what limits the measured part. */
  virtual HRESULT GetElements(ZolListValZolBaseUnknown_var& elements) = 0;
  /** 1 for each side; 2 for the extension line that runs against the longer one. */
  virtual HRESULT GetExtensionSides(int& first, int& second) = 0;
  virtual HRESULT GetText(ZolBaseUnknown_var& text) = 0;
  /** Between begin and end positions follow, but listeners hear once, at the end. Calls nest. */
  virtual HRESULT BeginMove() = 0;
  virtual HRESULT EndMove() = 0;
};

template <class T>
struct TieZolIDrwDimDimensionMdl : ZolTie<ZolIDrwDimDimensionMdl, T> {
  using ZolTie<ZolIDrwDimDimensionMdl, T>::ZolTie;
  HRESULT Update(int what) override { return this->Target()->Update(what); }
  HRESULT GetMeasuringMode(int& measure, int& representation, ZolBaseUnknown_var& reference,
                           double& angle) override
  {
    return this->Target()->GetMeasuringMode(measure, representation, reference, angle);
  }
  HRESULT SetMeasuringMode(int measure, int representation, const ZolBaseUnknown_var& reference,
                           double angle) override
  {
    return this->Target()->SetMeasuringMode(measure, representation, reference, angle);
  }
  HRESULT SetMeasuringMode(int measure, int representation, int reserved) override
  {
    return this->Target()->SetMeasuringMode(measure, representation, reserved);
  }
  int IsInError(int reserved) override { return this->Target()->IsInError(reserved); }
  HRESULT SwitchRadiusDiameter() override { return this->Target()->SwitchRadiusDiameter(); }
  HRESULT Reroute(ZolListPtrZolAnnSelection& parents, int reserved) override
  {
    return this->Target()->Reroute(parents, reserved);
  }
  HRESULT GetElements(ZolListValZolBaseUnknown_var& elements) override
  {
    return this->Target()->GetElements(elements);
  }
  HRESULT GetExtensionSides(int& first, int& second) override
  {
    return this->Target()->GetExtensionSides(first, second);
  }
  HRESULT GetText(ZolBaseUnknown_var& text) override { return this->Target()->GetText(text); }
  HRESULT BeginMove() override { return this->Target()->BeginMove(); }
  HRESULT EndMove() override { return this->Target()->EndMove(); }
};

#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnn2DSymbol, ZolIDrwAnnotation);

/** A label: annotations that are placed and picked as one. */
class ZolIAnn2DSymbol : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnn2DSymbol);

public:
  /** Takes copies of the annotations of a detail or label; refuses itself and a content that holds it. */
  virtual HRESULT SetContent(ZolBaseUnknown* content) { return E_NOTIMPL; }
  /** 1 when it holds no annotation that could be edited. */
  virtual HRESULT IsContentReplaceable(unsigned char& replaceable) { return E_NOTIMPL; }
  /** Between the two, its members are picked singly and a change of one moves nothing else. */
  virtual void StartEdition() {}
  virtual void EndEdition() {}
  virtual HRESULT SetMasterAnnotation(ZolBaseUnknown* annotation) { return E_NOTIMPL; }
  virtual HRESULT ClearMasterAnnotation() { return E_NOTIMPL; }
  /** With a reference, or null. */
  virtual ZolIDrwAnnotation* GetMasterAnnotation() { return nullptr; }
};

template <class T>
struct TieZolIAnn2DSymbol : ZolTie<ZolIAnn2DSymbol, T> {
  using ZolTie<ZolIAnn2DSymbol, T>::ZolTie;
  HRESULT SetContent(ZolBaseUnknown* content) override { return this->Target()->SetContent(content); }
  HRESULT IsContentReplaceable(unsigned char& replaceable) override
  {
    return this->Target()->IsContentReplaceable(replaceable);
  }
  void StartEdition() override { return this->Target()->StartEdition(); }
  void EndEdition() override { return this->Target()->EndEdition(); }
  HRESULT SetMasterAnnotation(ZolBaseUnknown* annotation) override
  {
    return this->Target()->SetMasterAnnotation(annotation);
  }
  HRESULT ClearMasterAnnotation() override { return this->Target()->ClearMasterAnnotation(); }
  ZolIDrwAnnotation* GetMasterAnnotation() override { return this->Target()->GetMasterAnnotation(); }
};

#pragma once
#include "PLMIOmbVirtualObjectDescriptor.h"

ZOL_FORWARD(ZolIDftFavoriteContextPrivate, ZolIPLMComponent);

/** Changes the favorite context that ZolIDftFavoriteContextAccess of the same object reads. */
class ZolIDftFavoriteContextPrivate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftFavoriteContextPrivate);

public:
  /** The context has no occurrence then. */
  virtual HRESULT SetRootProduct(const ZolIPLMComponent_var& product) = 0;
  /** Without a root product, that of the occurrence becomes it. ZolDftContextOtherRoot under another one. */
  virtual HRESULT SetOccurrence(const PLMIOmbVirtualObjectDescriptor_var& occurrence, int option) = 0;
  /** ZolDftContextNoOccurrence without one. */
  virtual HRESULT RemoveOccurrence() = 0;
  /** At the end; S_FALSE when it is there already. */
  virtual HRESULT AddFilter(const ZolIPLMComponent_var& filter, int option) = 0;
  virtual HRESULT RemoveFilter(const ZolIPLMComponent_var& filter) = 0;
  /** Removes everything. */
  virtual HRESULT Reset() = 0;
};

template <class T>
struct TieZolIDftFavoriteContextPrivate : ZolTie<ZolIDftFavoriteContextPrivate, T> {
  using ZolTie<ZolIDftFavoriteContextPrivate, T>::ZolTie;
  HRESULT SetRootProduct(const ZolIPLMComponent_var& product) override
  {
    return this->Target()->SetRootProduct(product);
  }
  HRESULT SetOccurrence(const PLMIOmbVirtualObjectDescriptor_var& occurrence, int option) override
  {
    return this->Target()->SetOccurrence(occurrence, option);
  }
  HRESULT RemoveOccurrence() override { return this->Target()->RemoveOccurrence(); }
  HRESULT AddFilter(const ZolIPLMComponent_var& filter, int option) override
  {
    return this->Target()->AddFilter(filter, option);
  }
  HRESULT RemoveFilter(const ZolIPLMComponent_var& filter) override
  {
    return this->Target()->RemoveFilter(filter);
  }
  HRESULT Reset() override { return this->Target()->Reset(); }
};

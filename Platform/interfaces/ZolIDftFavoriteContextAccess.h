#pragma once
#include "PLMIOmbVirtualObjectDescriptor.h"

ZOL_FORWARD(ZolIDftFavoriteContextAccess, ZolIPLMComponent);

// What the operations on favorite contexts answer besides the usual codes.
constexpr HRESULT ZolDftContextInvalid = -10050;
constexpr HRESULT ZolDftContextNoOccurrence = -10051;
constexpr HRESULT ZolDftContextNotOpened = -10053;
constexpr HRESULT ZolDftContextOtherRoot = -10055;

/** Parts of a favorite context that are no longer valid; they add up. */
enum ZolDftContextPart : unsigned {
  ZolDftContextRoot = 1,
  ZolDftContextOccurrence = 2,
  ZolDftContextFilters = 4
};

/** Reads the favorite context of the representation whose data a document holds. */
class ZolIDftFavoriteContextAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftFavoriteContextAccess);

public:
  /** S_FALSE without a context, ZolDftContextInvalid when a part of it is no longer valid. */
  virtual HRESULT Check() = 0;
  /** ZolDftContextInvalid with the parts, else S_OK. */
  virtual HRESULT GetInvalidParts(unsigned& parts) = 0;
  // S_FALSE when there is none.
  virtual HRESULT GetRootProduct(ZolIPLMComponent_var& product) = 0;
  virtual HRESULT GetOccurrence(PLMIOmbVirtualObjectDescriptor_var& occurrence) = 0;
  /** In their order. */
  virtual HRESULT GetFilters(std::vector<ZolIPLMComponent_var>& filters) = 0;
};

template <class T>
struct TieZolIDftFavoriteContextAccess : ZolTie<ZolIDftFavoriteContextAccess, T> {
  using ZolTie<ZolIDftFavoriteContextAccess, T>::ZolTie;
  HRESULT Check() override { return this->Target()->Check(); }
  HRESULT GetInvalidParts(unsigned& parts) override { return this->Target()->GetInvalidParts(parts); }
  HRESULT GetRootProduct(ZolIPLMComponent_var& product) override
  {
    return this->Target()->GetRootProduct(product);
  }
  HRESULT GetOccurrence(PLMIOmbVirtualObjectDescriptor_var& occurrence) override
  {
    return this->Target()->GetOccurrence(occurrence);
  }
  HRESULT GetFilters(std::vector<ZolIPLMComponent_var>& filters) override
  {
    return this->Target()->GetFilters(filters);
  }
};

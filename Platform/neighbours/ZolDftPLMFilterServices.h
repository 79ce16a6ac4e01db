#pragma once
#include "ZolPlmComponent.h"

ZOL_FORWARD(ZolIPLMComponent);

/** 3D filters of products, and the aggregated ones that are stored on a product. */
class ZolDftPLMFilterServices {
public:
  /** The product that the filter applies to. E_FAIL when there is none any more. */
  HRESULT FindOrOpenFilteredRoot(const ZolIPLMComponent_var& filter, ZolIPLMComponent_var& root);
  /** In the order in which they were stored. */
  HRESULT GetStoredFilterList(const ZolIPLMComponent_var& product,
                              std::vector<ZolIPLMComponent_var>& filters);
  /** Makes an aggregated filter and stores it on the filtered product; without a name it gets a free one. */
  HRESULT StorePLMFilterOnProduct(const ZolIPLMComponent_var& filter, ZolIPLMComponent_var& aggregated,
                                  const ZolUnicodeString* name = nullptr);

  /** A new filter of this product. */
  static ZolVar<ZolPlmComponent> NewFilter(const ZolUnicodeString& name, ZolPlmComponent* product,
                                           const ZolString& typeName = "PLMWspPVS");
};

/** Shows the user the filters that are stored on a product. Made by its name. */
class ZolQelKvoFiltersQuery : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelKvoFiltersQuery);

public:
  HRESULT Display(const ZolIPLMComponent_var& product, const ZolUnicodeString& text);
};

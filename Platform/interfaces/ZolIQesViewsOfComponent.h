#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIQesViewsOfComponent);

struct ZolQesViewsOfComponentFilter {
  bool all = false;
};

/**
 * Lists the views of a component. Each operation appends; S_OK also when there is nothing to append, S_FALSE for a
 * component that cannot hold views.
 */
class ZolIQesViewsOfComponent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQesViewsOfComponent);

public:
  virtual HRESULT GetViews(ZolListValZolBaseUnknown_var& views,
                           const ZolQesViewsOfComponentFilter* filter = nullptr) = 0;
  /** Those on the current sheet. */
  virtual HRESULT GetDisplayedViews(ZolListValZolBaseUnknown_var& views,
                                    const ZolQesViewsOfComponentFilter* filter = nullptr) = 0;
  virtual HRESULT GetLayoutViews(ZolListValZolBaseUnknown_var& views,
                                 const ZolQesViewsOfComponentFilter* filter = nullptr) = 0;
  virtual HRESULT GetDetails(ZolListValZolBaseUnknown_var& views,
                             const ZolQesViewsOfComponentFilter* filter = nullptr) = 0;
  /** Those with a sketch. */
  virtual HRESULT GetSketches(ZolListValZolBaseUnknown_var& views,
                              const ZolQesViewsOfComponentFilter* filter = nullptr) = 0;
};

template <class T>
struct TieZolIQesViewsOfComponent : ZolTie<ZolIQesViewsOfComponent, T> {
  using ZolTie<ZolIQesViewsOfComponent, T>::ZolTie;
  HRESULT GetViews(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter* filter) override
  {
    return this->Target()->GetViews(views, filter);
  }
  HRESULT GetDisplayedViews(ZolListValZolBaseUnknown_var& views,
                            const ZolQesViewsOfComponentFilter* filter) override
  {
    return this->Target()->GetDisplayedViews(views, filter);
  }
  HRESULT GetLayoutViews(ZolListValZolBaseUnknown_var& views,
                         const ZolQesViewsOfComponentFilter* filter) override
  {
    return this->Target()->GetLayoutViews(views, filter);
  }
  HRESULT GetDetails(ZolListValZolBaseUnknown_var& views, const ZolQesViewsOfComponentFilter* filter) override
  {
    return this->Target()->GetDetails(views, filter);
  }
  HRESULT GetSketches(ZolListValZolBaseUnknown_var& views,
                      const ZolQesViewsOfComponentFilter* filter) override
  {
    return this->Target()->GetSketches(views, filter);
  }
};

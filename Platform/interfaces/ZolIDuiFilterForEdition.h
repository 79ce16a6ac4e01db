#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDuiFilterForEdition, ZolIDuiFilterablePath);
class ZolPathElement;

/** Changes a visualization filter. The drawing shows nothing of it, and undo knows nothing of it, before the edition is
 * applied. */
class ZolIDuiFilterForEdition : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiFilterForEdition);

public:
  /** A new component, which the filter does not hold yet; null when the path cannot be added. */
  virtual HRESULT AddPath(const ZolPathElement* path, ZolBaseUnknown_var& component) = 0;
  /** Puts a component in, or moves it, to this place, counted from 1; 0 and places beyond the end: last. Object filters
   * stand before filtered elements. */
  virtual HRESULT InsertComponent(const ZolBaseUnknown_var& component, int position) = 0;
  virtual HRESULT RemoveComponent(const ZolBaseUnknown_var& component) = 0;
  /** In the order of the filter. */
  virtual HRESULT GetComponents(ZolListValZolBaseUnknown_var& components) = 0;
  /** Makes the edited filter that of the view. */
  virtual HRESULT ApplyEdition() = 0;
  /** What a preview shows: 0 as filtered, 1 inverted, 2 both, 3 what is selected. */
  virtual HRESULT SetPrevisualizationMode(int mode) = 0;
};

/** Says which paths a filter can list. */
class ZolIDuiFilterablePath : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiFilterablePath);

public:
  /** 0: the path itself. 1: another, such as that of the whole element. Null: it cannot be filtered. */
  virtual HRESULT GetFilterablePath(const ZolPathElement* path, ZolVar<ZolPathElement>& filterable) = 0;
};

template <class T>
struct TieZolIDuiFilterForEdition : ZolTie<ZolIDuiFilterForEdition, T> {
  using ZolTie<ZolIDuiFilterForEdition, T>::ZolTie;
  HRESULT AddPath(const ZolPathElement* path, ZolBaseUnknown_var& component) override
  {
    return this->Target()->AddPath(path, component);
  }
  HRESULT InsertComponent(const ZolBaseUnknown_var& component, int position) override
  {
    return this->Target()->InsertComponent(component, position);
  }
  HRESULT RemoveComponent(const ZolBaseUnknown_var& component) override
  {
    return this->Target()->RemoveComponent(component);
  }
  HRESULT GetComponents(ZolListValZolBaseUnknown_var& components) override
  {
    return this->Target()->GetComponents(components);
  }
  HRESULT ApplyEdition() override { return this->Target()->ApplyEdition(); }
  HRESULT SetPrevisualizationMode(int mode) override { return this->Target()->SetPrevisualizationMode(mode); }
};

template <class T>
struct TieZolIDuiFilterablePath : ZolTie<ZolIDuiFilterablePath, T> {
  using ZolTie<ZolIDuiFilterablePath, T>::ZolTie;
  HRESULT GetFilterablePath(const ZolPathElement* path, ZolVar<ZolPathElement>& filterable) override
  {
    return this->Target()->GetFilterablePath(path, filterable);
  }
};

#pragma once
#include "ZolIDriFilter.h"
#include "ZolList.h"
#include "ZolPathElement.h"
#include "ZolUnicodeString.h"
#include "ZolViewFilter.h"

class ZolViewObject;

/** A component of a filter that is being edited. It may be in the filter or not. */
class ZolFilterComponent : public ZolBaseUnknown {
  ZOL_CLASS(ZolFilterComponent);

public:
  /** Paths lead from the root of the filtered view's. */
  ZolFilterComponent(const ZolViewFilter::Component& data, const ZolVar<ZolPathElement>& viewPath)
      : _data(data), _viewPath(viewPath)
  {}
  ZolFilterComponent() = default;

  const ZolViewFilter::Component& GetData() const { return _data; }
  bool IsObjectFilter() const { return _data.isObjectFilter; }

  HRESULT GetAttribute(int kind, int& value);
  HRESULT SetAttribute(int kind, int value);
  HRESULT RemoveAttribute(int kind);
  /** Of a 3D filter: its own, by which it is picked. */
  HRESULT GetPaths(ZolListValZolBaseUnknown_var& paths);
  HRESULT CompareWithPath(const ZolPathElement* path);
  HRESULT GetName(ZolUnicodeString& name);
  HRESULT GetIcon(ZolUnicodeString& iconName);
  HRESULT GetStatus(int& status);

  HRESULT GetFilterObject(ZolBaseUnknown_var& filter);
  HRESULT GetNbElements(int& count);
  HRESULT GetAutoUpdate(int& isOn);
  HRESULT SetAutoUpdate(int isOn);
  HRESULT RunFilter();

private:
  ZolViewFilter::Component _data;
  ZolVar<ZolPathElement> _viewPath;
};

/** A copy of a view's filter, to be edited. */
class ZolFilterEdition : public ZolIDriFilter {
  ZOL_CLASS(ZolFilterEdition);

public:
  /** The path leads to the view. A displaying filter hides what it does not list, once it lists something. */
  ZolFilterEdition(const ZolPathElement& path, bool isDisplaying);

  /** 1 when another edition has the same components in the same order. */
  int IsEqual(const ZolBaseUnknown* other) const override;
  HRESULT AddPath(const ZolPathElement* path, ZolBaseUnknown_var& component);
  HRESULT InsertComponent(const ZolBaseUnknown_var& component, int position);
  HRESULT RemoveComponent(const ZolBaseUnknown_var& component);
  HRESULT GetComponents(ZolListValZolBaseUnknown_var& components);
  /** E_FAIL when the view is locked or deleted. */
  HRESULT ApplyEdition();
  HRESULT SetPrevisualizationMode(int mode);
  int GetPrevisualizationMode() const { return _previsualizationMode; }
  HRESULT GetFilterablePath(const ZolPathElement* path, ZolVar<ZolPathElement>& filterable);

private:
  ZolViewObject* GetView() const;

  ZolVar<ZolPathElement> _path;
  const bool _isDisplaying;
  std::vector<ZolVar<ZolFilterComponent>> _components;
  int _previsualizationMode = 0;
};

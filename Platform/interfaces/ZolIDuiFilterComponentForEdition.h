#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDuiFilterComponentForEdition, ZolIDuiFilterComponentForEditionPLMFilter);
class ZolPathElement;

/** A component of a visualization filter, for who changes it. Kinds of attributes: ZolDriFilterAttribute. */
class ZolIDuiFilterComponentForEdition : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiFilterComponentForEdition);

public:
  virtual HRESULT SetAttribute(int kind, int value) = 0;
  virtual HRESULT RemoveAttribute(int kind) = 0;
  /** S_OK when the component is that of the path. */
  virtual HRESULT CompareWithPath(const ZolPathElement* path) = 0;
  virtual HRESULT GetName(ZolUnicodeString& name) = 0;
  virtual HRESULT GetIcon(ZolUnicodeString& iconName) = 0;
  /** 0: inactive. 1: active. 2: an object filter that updates itself. */
  virtual HRESULT GetStatus(int& status) = 0;
};

/** A component that finds its elements by a 3D filter. */
class ZolIDuiFilterComponentForEditionPLMFilter : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDuiFilterComponentForEditionPLMFilter);

public:
  virtual HRESULT GetFilterObject(ZolBaseUnknown_var& filter) = 0;
  /** Found when it last ran. */
  virtual HRESULT GetNbElements(int& count) = 0;
  virtual HRESULT GetAutoUpdate(int& isOn) = 0;
  virtual HRESULT SetAutoUpdate(int isOn) = 0;
  virtual HRESULT RunFilter() = 0;
};

template <class T>
struct TieZolIDuiFilterComponentForEdition : ZolTie<ZolIDuiFilterComponentForEdition, T> {
  using ZolTie<ZolIDuiFilterComponentForEdition, T>::ZolTie;
  HRESULT SetAttribute(int kind, int value) override { return this->Target()->SetAttribute(kind, value); }
  HRESULT RemoveAttribute(int kind) override { return this->Target()->RemoveAttribute(kind); }
  HRESULT CompareWithPath(const ZolPathElement* path) override
  {
    return this->Target()->CompareWithPath(path);
  }
  HRESULT GetName(ZolUnicodeString& name) override { return this->Target()->GetName(name); }
  HRESULT GetIcon(ZolUnicodeString& iconName) override { return this->Target()->GetIcon(iconName); }
  HRESULT GetStatus(int& status) override { return this->Target()->GetStatus(status); }
};

template <class T>
struct TieZolIDuiFilterComponentForEditionPLMFilter : ZolTie<ZolIDuiFilterComponentForEditionPLMFilter, T> {
  using ZolTie<ZolIDuiFilterComponentForEditionPLMFilter, T>::ZolTie;
  HRESULT GetFilterObject(ZolBaseUnknown_var& filter) override
  {
    return this->Target()->GetFilterObject(filter);
  }
  HRESULT GetNbElements(int& count) override { return this->Target()->GetNbElements(count); }
  HRESULT GetAutoUpdate(int& isOn) override { return this->Target()->GetAutoUpdate(isOn); }
  HRESULT SetAutoUpdate(int isOn) override { return this->Target()->SetAutoUpdate(isOn); }
  HRESULT RunFilter() override { return this->Target()->RunFilter(); }
};

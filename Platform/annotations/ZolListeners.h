#pragma once
#include <algorithm>
#include <vector>

#include "ZolBaseUnknown.h"

/** The listeners of a model, held weakly. Each may leave while it is told; who tells them holds the model meanwhile. */
template <class Interface>
class ZolListeners {
public:
  HRESULT Add(ZolBaseUnknown* listener)
  {
    ZOL_CHECK_HANDLER(ZolVar<Interface>(listener), return E_UNEXPECTED);
    std::erase_if(_listeners, [](const ZolBaseUnknown_WR& known) { return !known.Get(); });
    if (!Has(listener)) _listeners.emplace_back(listener);
    return S_OK;
  }
  /** Fails for one that is unknown. */
  HRESULT Remove(ZolBaseUnknown* listener)
  {
    return listener && std::erase(_listeners, ZolBaseUnknown_WR(listener)) ? S_OK : E_FAIL;
  }

  void Tell(HRESULT (Interface::*event)())
  {
    for (const ZolBaseUnknown_WR& listener : std::vector(_listeners))
      if (const ZolVar<Interface> told = listener.Get(); told && Has(listener)) ((*told).*event)();
  }

private:
  bool Has(const ZolBaseUnknown_WR& listener) const
  {
    return std::find(_listeners.begin(), _listeners.end(), listener) != _listeners.end();
  }

  std::vector<ZolBaseUnknown_WR> _listeners;
};

#pragma once
#include "ZolIQelHandleObservable.h"
#include "ZolManipulatorAgent.h"

/**
 * Base of agents whose handles act as one set with those of others: what happens in one of the two groups of handles is told
 * in the other, as something that happens to the agent. An agent without an outer group keeps its own events.
 */
class ZolHandleRelayAgent : public ZolManipulatorAgent {
public:
  // ZolIQelHandleListener
  HRESULT Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolPathElement* picked);
  HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end);
  /** Told to nobody: the other group would take this agent for the handle that leaves. */
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

protected:
  using ZolManipulatorAgent::ZolManipulatorAgent;

  // Derived agents join them, and leave them.
  ZolIQelHandleObservable_var _ownObservable, _outerObservable;

private:
  template <class Pass>
  HRESULT Relay(ZolBaseUnknown* observable, ZolBaseUnknown* handle, Pass pass);
};

/*
 * Links two groups of handles: what is told in one is told on in the other, with the agent itself
 * in the place of the original handle. Each method passes its call to Relay, which compares the
 * observable with both sides and picks the opposite one. Update is not passed on but refreshes the
 * agent's manipulators.
 */
#include "ZolHandleRelayAgent.h"

// Dropping the agent's own calls keeps the two groups from telling each other the same thing
// without end. With no outer observable there is nothing to link, which is no error; an observable
// that is neither side is ignored.
template <class Pass>
HRESULT ZolHandleRelayAgent::Relay(ZolBaseUnknown* observable, ZolBaseUnknown* handle, Pass pass)
{
  // What the agent itself has told comes back to it.
  if (!_outerObservable || IsEqual(handle)) return S_OK;
  ZOL_CHECK_HANDLER(_ownObservable, return E_UNEXPECTED);
  if (_outerObservable == observable)
    pass(*_ownObservable);
  else if (_ownObservable == observable)
    pass(*_outerObservable);
  return S_OK;
}

HRESULT ZolHandleRelayAgent::Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Relay(observable, handle, [this](ZolIQelHandleObservable& other) { other.Preactivate(this); });
}

HRESULT ZolHandleRelayAgent::EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Relay(observable, handle, [this](ZolIQelHandleObservable& other) { other.EndPreactivate(this); });
}

HRESULT ZolHandleRelayAgent::Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle,
                                      ZolPathElement* picked)
{
  // Capturing by reference is enough, as Relay runs the lambda before it returns.
  return Relay(observable, handle, [&](ZolIQelHandleObservable& other) { other.Activate(this, picked); });
}

HRESULT ZolHandleRelayAgent::BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Relay(observable, handle, [this](ZolIQelHandleObservable& other) { other.BeginManipulate(this); });
}

HRESULT ZolHandleRelayAgent::Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle)
{
  return Relay(observable, handle, [this](ZolIQelHandleObservable& other) { other.Manipulate(this); });
}

HRESULT ZolHandleRelayAgent::EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle,
                                           ZolMathPoint2D* end)
{
  return Relay(observable, handle, [&](ZolIQelHandleObservable& other) { other.EndManipulate(this, end); });
}

HRESULT ZolHandleRelayAgent::Update(ZolBaseUnknown*, ZolBaseUnknown* handle)
{
  if (!IsEqual(handle)) UpdateManipulators();
  return S_OK;
}

#pragma once
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolString.h"

/** What is done with each listener of an observable, in one pass. */
class ZolQeiInvokeOperation {
public:
  virtual ~ZolQeiInvokeOperation() = default;
  virtual HRESULT Invoke(ZolBaseUnknown* client) = 0;
};

/** A list of listeners. It holds them weakly, because they mostly hold their observable. */
class ZolQeiObservable : public ZolBaseUnknown {
  ZOL_CLASS(ZolQeiObservable);

public:
  explicit ZolQeiObservable(const char* name = nullptr) : _name(name) {}
  const ZolString& GetName() const { return _name; }

  /** S_FALSE for one that listens already. */
  HRESULT AddClient(ZolBaseUnknown* client);
  /** S_FALSE for one that does not listen. */
  HRESULT RemoveClient(ZolBaseUnknown* client);
  /** Calls the listeners present at the start, in order, without those removed or gone meanwhile. All are called; the
   * first failure is the answer. */
  HRESULT InvokeClients(ZolQeiInvokeOperation& operation, int mode);
  /** Those that still live. */
  std::vector<ZolBaseUnknown_var> GetClients() const;
  /** The same for the listeners that offer an interface: `call` gets each of them as `Listener&`. */
  template <class Listener, class Call>
  void Tell(Call call)
  {
    struct Operation : ZolQeiInvokeOperation {
      explicit Operation(Call& call) : _call(call) {}
      HRESULT Invoke(ZolBaseUnknown* client) override
      {
        if (const ZolVar<Listener> listener = client) _call(*listener);
        return S_OK;
      }
      Call& _call;
    } operation(call);
    InvokeClients(operation, 0);
  }

private:
  bool Has(const ZolBaseUnknown_WR& client) const;

  ZolString _name;
  std::vector<ZolBaseUnknown_WR> _clients;
};

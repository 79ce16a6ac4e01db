/*
 * Keeps a weak list of listeners and calls them in the order in which they were added. Listeners
 * may change the list while they are called, so a pass runs over a copy and checks each entry
 * against the current list.
 */
#include "ZolQeiObservable.h"

#include <algorithm>

ZOL_REGISTER(ZolQeiObservable, Implementation, ZolBaseUnknown, "ZolNull");

bool ZolQeiObservable::Has(const ZolBaseUnknown_WR& client) const
{
  return std::find(_clients.begin(), _clients.end(), client) != _clients.end();
}

HRESULT ZolQeiObservable::AddClient(ZolBaseUnknown* client)
{
  ZOL_CHECK_PTR(client, return E_INVALIDARG);
  // Entries of dead listeners are cleared out here, so the list does not grow with them.
  std::erase_if(_clients, [](const ZolBaseUnknown_WR& known) { return !known.Get(); });
  if (Has(client)) return S_FALSE;
  _clients.emplace_back(client);
  return S_OK;
}

HRESULT ZolQeiObservable::RemoveClient(ZolBaseUnknown* client)
{
  ZOL_CHECK_PTR(client, return E_INVALIDARG);
  return std::erase(_clients, ZolBaseUnknown_WR(client)) ? S_OK : S_FALSE;
}

std::vector<ZolBaseUnknown_var> ZolQeiObservable::GetClients() const
{
  std::vector<ZolBaseUnknown_var> living;
  for (const ZolBaseUnknown_WR& client : _clients)
    if (const ZolBaseUnknown_var object = client.Get()) living.push_back(object);
  return living;
}

HRESULT ZolQeiObservable::InvokeClients(ZolQeiInvokeOperation& operation, int)
{
  // Keeps the observable alive if a listener releases the last other reference to it.
  const ZolBaseUnknown_var self(this);
  HRESULT result = S_OK;
  const std::vector<ZolBaseUnknown_WR> present = _clients;
  for (std::size_t i = 0; i < present.size(); ++i) {
    const ZolBaseUnknown_var client = present[i].Get();
    // Usually the entry still has its old index, which saves a search. If A of A, B, C removes
    // itself, B moves from 1 to 0 and Has finds it.
    const bool isInPlace = i < _clients.size() && _clients[i].HasTargetOf(present[i]);
    if (!client || !(isInPlace || Has(present[i]))) continue;
    const HRESULT answer = operation.Invoke(client);
    if (FAILED(answer) && SUCCEEDED(result)) result = answer;
  }
  return result;
}

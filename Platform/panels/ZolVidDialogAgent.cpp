/*
 * Connects widget events to the agent. Each accepted event gets a handler of its own, stored with
 * a reference that tells when the widget has gone, so it can be taken off later.
 */
#include "ZolVidDialogAgent.h"

#include <algorithm>

#include "ZolVidWidget.h"

ZOL_REGISTER(ZolVidDialogAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolVidDialogAgent::~ZolVidDialogAgent()
{
  // The handlers call back into this agent, so those on surviving widgets must go before it does.
  for (const Source& source : _sources)
    if (auto* const widget = ZolSysDynamicCast<ZolVidWidget>(source.widget.Get()))
      widget->RemoveHandler(source.event, source.handler);
}

HRESULT ZolVidDialogAgent::AcceptOnEvent(ZolVidWidget* source, ZolNUVEvent* event)
{
  ZOL_CHECK_PTR(source && event, return E_UNEXPECTED);
  std::erase_if(_sources, [](const Source& known) { return !known.widget.Get(); });
  _sources.push_back({source, event, ZolNUVMethodHandler(this, &ZolVidDialogAgent::OnEvent)});
  return source->AddHandler(event, _sources.back().handler) ? S_OK : E_FAIL;
}

HRESULT ZolVidDialogAgent::IgnoreOnEvent(ZolVidWidget* source, ZolNUVEvent* event)
{
  ZOL_CHECK_PTR(source && event, return E_UNEXPECTED);
  // Takes the first match only: after two accepts of the same event, one ignore leaves one.
  const auto found = std::find_if(_sources.begin(), _sources.end(), [=](const Source& known) {
    return known.event == event && known.widget.Get() == source;
  });
  if (found == _sources.end()) return E_FAIL;
  source->RemoveHandler(event, found->handler);
  _sources.erase(found);
  return S_OK;
}

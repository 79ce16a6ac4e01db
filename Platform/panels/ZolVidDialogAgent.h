#pragma once
#include <vector>

#include "ZolDialogAgent.h"
#include "ZolNUVEvent.h"

class ZolVidWidget;

/** An agent that is also valued by events of widgets. */
class ZolVidDialogAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolVidDialogAgent);

public:
  explicit ZolVidDialogAgent(const ZolString& name) : ZolDialogAgent(name, NoUndoStep) {}
  ~ZolVidDialogAgent() override;

  /** Valued each time the source, or what it contains, raises the event. Calls add up. */
  HRESULT AcceptOnEvent(ZolVidWidget* source, ZolNUVEvent* event);
  /** E_FAIL when it did not listen. */
  HRESULT IgnoreOnEvent(ZolVidWidget* source, ZolNUVEvent* event);

private:
  struct Source {
    ZolBaseUnknown_WR widget;
    ZolNUVEvent* event;
    ZolVar<ZolNUVEventHandler> handler;
  };
  void OnEvent(ZolBaseUnknown* sender, ZolNUVEventArgs* args) { Accept(); }

  std::vector<Source> _sources;
};

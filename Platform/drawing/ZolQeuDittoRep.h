#pragma once
#include "ZolCallbackManager.h"
#include "ZolRep.h"

class ZolDittoObject;

/**
 * Draws a ditto: its own texts, and the rest of its detail. What comes from the detail shows the ditto, so that a pick
 * ends there and not in the detail.
 */
class ZolQeuDittoRep : public Zol2DBagRep {
  ZOL_CLASS(ZolQeuDittoRep);

public:
  explicit ZolQeuDittoRep(ZolDittoObject* ditto);

  /** The rep that draws one of the ditto's own texts; E_FAIL when it is not drawn. */
  HRESULT GetChildRep(ZolBaseUnknown* child, ZolRep*& rep);
  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;

private:
  /** Hears of every change in the detail. */
  class Listener : public ZolEventSubscriber {
  public:
    explicit Listener(ZolQeuDittoRep* rep) : _rep(rep) {}
    void OnEvent(const char*, void*, ZolNotification*, void*, int);

  private:
    ZolQeuDittoRep* _rep;
  };
  void BuildContent();

  ZolBaseUnknown_WR _ditto;
  Listener _listener{this};
  ZolVar<Zol2DBagRep> _content;  // what comes from the detail
  bool _isOutdated = true;
};

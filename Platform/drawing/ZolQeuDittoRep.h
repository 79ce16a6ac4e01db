#pragma once
#include "ZolContentRep.h"

class ZolDittoObject;
class ZolFeatureObject;

/**
 * Draws a ditto: its own texts and leaders, and the rest of its detail. What comes from the detail shows the ditto, so that
 * a pick ends there and not in the detail.
 */
class ZolQeuDittoRep : public ZolContentRep, private ZolRepUser {
  ZOL_CLASS(ZolQeuDittoRep);

public:
  explicit ZolQeuDittoRep(ZolDittoObject* ditto);
  ~ZolQeuDittoRep() override;

  /** The rep that draws one of the ditto's own texts; E_FAIL when it is not drawn. */
  HRESULT GetChildRep(ZolBaseUnknown* child, ZolRep*& rep);
  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;
  /** Follows the detail, when that looks different now. */
  void BuildContent();

protected:
  void DestroyContent() override;

private:
  void Watch(ZolRep* rep);
  void OnRepChanged(ZolRep* rep, ZolRep* changed) override;
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;

  ZolBaseUnknown_WR _ditto;
  ZolVar<ZolRep> _watched;       // that of the detail
  ZolVar<Zol2DBagRep> _content;  // what comes from it
  std::unordered_map<ZolFeatureObject*, ZolFeatureObject*>
      _ownTexts;  // in place of which others it was built
  bool _isOutdated = true;
};

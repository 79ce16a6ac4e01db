#pragma once
#include "Zol2DBoundingBox.h"
#include "ZolBaseUnknown.h"

class ZolRender;
class ZolViewpoint;
class ZolViewport;

/** What a custom rep holds and draws. */
class ZolGraphicPrimitive : public ZolBaseUnknown {
  ZOL_CLASS(ZolGraphicPrimitive);

public:
  /** Draws with the render's current attributes. A primitive may be made, drawn once and destroyed within the
   * drawing of another. */
  virtual void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) {}
  virtual void GetBoundingElement(Zol2DBoundingBox& box) {}
  void Destroy() { Release(); }
};

/** Base of primitives that draw themselves by code of their own, with the present zoom. Their rep tells when they look
 * different for another reason. */
class ZolDynamicGP : public ZolGraphicPrimitive {
  ZOL_CLASS(ZolDynamicGP);

public:
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                     const ZolViewport* viewport) override = 0;
};

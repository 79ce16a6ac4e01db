#pragma once
#include "ZolQelFilterableObjectAgent.h"

/** Picks what the filter of a layout view can list: elements of views, and products. */
class ZolHostFilterableObjectAgent : public ZolQelFilterableObjectAgent {
  ZOL_CLASS(ZolHostFilterableObjectAgent);

public:
  ZolHostFilterableObjectAgent(const ZolString& name, ZolQelEditFilterCommandMode mode,
                               const ZolBaseUnknown_var& filter);
  void UpdateCommandMode(ZolQelEditFilterCommandMode mode, unsigned char isObject) override;

protected:
  bool IsValidPathElement(ZolPathElement* path, int kind) override;
};

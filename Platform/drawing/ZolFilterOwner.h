#pragma once
#include "ZolFeatureObject.h"
#include "ZolIDriClipping.h"
#include "ZolIDriFilter.h"

/** The visualization filter of a layout view in the specification tree, below the view: it has the name, and opens the filter
 * to be edited. */
class ZolFilterOwner : public ZolFeatureObject {
  ZOL_CLASS(ZolFilterOwner);

public:
  explicit ZolFilterOwner(const ZolUnicodeString& name, bool isDisplaying = false);

  /** The view shows only what the filter lists; else the filter says what of the view is not shown. */
  bool IsDisplaying() const { return _isDisplaying; }

  HRESULT CreateFilter(const ZolPathElement* path, int, ZolIDriFilter_var& filter);
  HRESULT CreateClipping(const ZolPathElement* path, int, ZolIDriClipping_var& clipping);
  /** When the view, or an element of it, was hidden by itself. */
  HRESULT IsRestoreNeeded(const ZolPathElement* path, int& flag);

protected:
  ZolFilterOwner(const ZolFilterOwner& other) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolFilterOwner(*this); }

private:
  const bool _isDisplaying;
};

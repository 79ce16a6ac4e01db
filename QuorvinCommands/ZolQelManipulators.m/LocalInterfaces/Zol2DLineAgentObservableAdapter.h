#pragma once
#include "ZolIQel2DLineAgentObservable.h"
#include "ZolMath2D.h"

class ZolQeiObservable;

/** Passes what happens to one segment on to every listener, which it holds weakly. */
class Zol2DLineAgentObservableAdapter : public ZolIQel2DLineAgentObservable {
public:
  ~Zol2DLineAgentObservableAdapter() override;

  HRESULT MovingPoint(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                      unsigned char control) override;
  HRESULT EndManipulate() override;
  HRESULT AddListener(ZolBaseUnknown* listener) override;
  HRESULT RemoveListener(ZolBaseUnknown* listener) override;

protected:
  Zol2DLineAgentObservableAdapter();

  ZolVar<ZolQeiObservable> _listeners;  // null before the first one
};

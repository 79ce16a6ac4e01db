/*
 * Packs each event on a line into an object with a uniform Invoke, so that the code which notifies
 * clients need not know what arguments the event carries.
 */
#pragma once
#include "ZolMath2D.h"
#include "ZolQeiObservable.h"

// What an observable of line agents tells each of its listeners.

class Zol2DLineMovingPointOperation : public ZolQeiInvokeOperation {
public:
  Zol2DLineMovingPointOperation(ZolBaseUnknown* line, int index, const ZolMathTransformation2D& move,
                                unsigned char control);
  HRESULT Invoke(ZolBaseUnknown* client) override;

private:
  const ZolMathTransformation2D _move;
  // A plain pointer does not by itself keep the line alive, so the line has to outlast the
  // operation.
  ZolBaseUnknown* const _line;
  const int _index;
  const unsigned char _control;
};

class Zol2DLineMovingLineOperation : public ZolQeiInvokeOperation {
public:
  Zol2DLineMovingLineOperation(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                               unsigned char control);
  HRESULT Invoke(ZolBaseUnknown* client) override;

private:
  const ZolMathTransformation2D _move;
  ZolBaseUnknown* const _line;
  const unsigned char _control;
};

class Zol2DLineEndManipulateOperation : public ZolQeiInvokeOperation {
public:
  HRESULT Invoke(ZolBaseUnknown* client) override;
};

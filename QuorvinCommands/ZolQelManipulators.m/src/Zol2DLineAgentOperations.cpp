/*
 * Turns each report about a dragged line into a call on one listener. An operation keeps the
 * arguments of the report as members; Invoke then receives a client and lets Tell find its
 * listener interface and make the matching call, whose HRESULT is handed back.
 */
#include "Zol2DLineAgentOperations.h"

#include "ZolIQel2DLineAgentListener.h"

// Takes the call as a functor so that the operations share the checks; a null client, or one
// without the listener interface, gives E_UNEXPECTED and no call.
template <class Call>
static HRESULT Tell(ZolBaseUnknown* client, Call call)
{
  ZOL_CHECK_PTR(client, return E_UNEXPECTED);
  const ZolIQel2DLineAgentListener_var listener = client;
  ZOL_CHECK_HANDLER(listener, return E_UNEXPECTED);
  return call(*listener);
}

Zol2DLineMovingPointOperation::Zol2DLineMovingPointOperation(ZolBaseUnknown* line, int index,
                                                             const ZolMathTransformation2D& move,
                                                             unsigned char control)
    : _move(move), _line(line), _index(index), _control(control)
{
  ZOL_CHECK_PTR(line);
  // The two points of a line count from 1, not from 0.
  ZOL_CHECK_TRUE(index == 1 || index == 2);
}

HRESULT Zol2DLineMovingPointOperation::Invoke(ZolBaseUnknown* client)
{
  return Tell(client, [this](ZolIQel2DLineAgentListener& listener) {
    return listener.OnMovePoint(_line, _index, _move, _control);
  });
}

Zol2DLineMovingLineOperation::Zol2DLineMovingLineOperation(ZolBaseUnknown* line,
                                                           const ZolMathTransformation2D& move,
                                                           unsigned char control)
    : _move(move), _line(line), _control(control)
{
  ZOL_CHECK_PTR(line);
}

HRESULT Zol2DLineMovingLineOperation::Invoke(ZolBaseUnknown* client)
{
  return Tell(client, [this](ZolIQel2DLineAgentListener& listener) {
    return listener.OnMoveLine(_line, _move, _control);
  });
}

HRESULT Zol2DLineEndManipulateOperation::Invoke(ZolBaseUnknown* client)
{
  return Tell(client, [](ZolIQel2DLineAgentListener& listener) { return listener.OnEndManipulate(); });
}

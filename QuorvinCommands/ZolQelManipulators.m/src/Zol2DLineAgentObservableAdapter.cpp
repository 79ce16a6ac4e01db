/*
 * Passes what happens to a dragged 2D line on to listeners. Each report is wrapped in an operation
 * object, which ZolQeiObservable invokes for its clients, and the result goes back to the caller.
 * The list of listeners, shared with the editor's derived class at the end, is made by the first
 * AddListener; reports before that fail with E_UNEXPECTED.
 */
#include "Zol2DLineAgentObservableAdapter.h"

#include "Zol2DLineAgentOperations.h"

Zol2DLineAgentObservableAdapter::Zol2DLineAgentObservableAdapter() = default;
Zol2DLineAgentObservableAdapter::~Zol2DLineAgentObservableAdapter() = default;

HRESULT Zol2DLineAgentObservableAdapter::AddListener(ZolBaseUnknown* listener)
{
  ZOL_CHECK_PTR(listener, return E_UNEXPECTED);
  // Made on first use, so an agent without listeners carries no list.
  if (!_listeners) _listeners = ZolTake(new ZolQeiObservable("2DLineManipAgent"));
  _listeners->AddClient(listener);
  return S_OK;
}

HRESULT Zol2DLineAgentObservableAdapter::RemoveListener(ZolBaseUnknown* listener)
{
  ZOL_CHECK_PTR(listener, return E_UNEXPECTED);
  // Without a list nothing was ever added, so removing still counts as success.
  if (_listeners) _listeners->RemoveClient(listener);
  return S_OK;
}

HRESULT Zol2DLineAgentObservableAdapter::MovingPoint(ZolBaseUnknown* line, int index,
                                                     const ZolMathTransformation2D& move,
                                                     unsigned char control)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  Zol2DLineMovingPointOperation operation(line, index, move, control);
  return _listeners->InvokeClients(operation, 0);
}

HRESULT Zol2DLineAgentObservableAdapter::EndManipulate()
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  Zol2DLineEndManipulateOperation operation;
  return _listeners->InvokeClients(operation, 0);
}

// ---- the one of an editor

class ZolEFrmEditor2DLineAgentObservable : public Zol2DLineAgentObservableAdapter {
  ZOL_CLASS(ZolEFrmEditor2DLineAgentObservable);

public:
  // Has no index, unlike MovingPoint, as the whole line moves.
  HRESULT MovingLine(ZolBaseUnknown* line, const ZolMathTransformation2D& move,
                     unsigned char control) override
  {
    ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
    Zol2DLineMovingLineOperation operation(line, move, control);
    return _listeners->InvokeClients(operation, 0);
  }
};
ZOL_REGISTER(ZolEFrmEditor2DLineAgentObservable, DataExtension, ZolIQel2DLineAgentObservable, "ZolFrmEditor");
ZOL_BOA(ZolIQel2DLineAgentObservable, ZolEFrmEditor2DLineAgentObservable);

/*
 * Puts a ZolIQelHandle in front of another handle and keeps the leader and point number that go
 * with it. The interface calls are forwarded to the wrapped handle, whose ZolIQelHandle is fetched
 * again through GetHandle for each call. Without it, they give E_UNEXPECTED, or NoManipulation
 * where a mode is returned.
 */
#include "ZolQelLeaderHandle.h"

#include "ZolVisuHandle.h"

ZOL_REGISTER(ZolQelLeaderHandle, Implementation, ZolIQelHandle, "ZolNull");
ZOL_BOA(ZolIQelHandle, ZolQelLeaderHandle);

// A missing handle or leader fails a check but the object still exists, which is why the
// forwarding methods test the handle again.
ZolQelLeaderHandle::ZolQelLeaderHandle(ZolVisuHandle* handle, const ZolIDrwLeader_var& leader, int point)
    : _handle(handle), _leader(leader), _point(point)
{
  ZOL_CHECK_PTR(_handle);
  ZOL_CHECK_HANDLER(_leader);
}

// Null in two cases: there is no wrapped handle, or it does not implement ZolIQelHandle.
ZolIQelHandle_var ZolQelLeaderHandle::GetHandle() const
{
  ZOL_CHECK_PTR(_handle, return nullptr);
  const ZolIQelHandle_var handle = _handle;
  ZOL_CHECK_HANDLER(handle);
  return handle;
}

HRESULT ZolQelLeaderHandle::SetHandleActionOnCB(unsigned int reactions)
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->SetHandleActionOnCB(reactions) : E_UNEXPECTED;
}

// Without a wrapped handle the output argument stays untouched, so the result has to be tested
// before it is read.
HRESULT ZolQelLeaderHandle::GetHandleActionOnCB(unsigned int& reactions)
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->GetHandleActionOnCB(reactions) : E_UNEXPECTED;
}

HRESULT ZolQelLeaderHandle::SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits)
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->SetVisibilitySizeLimit(limits) : E_UNEXPECTED;
}

HRESULT ZolQelLeaderHandle::SetPlaneTransfoPathElement(ZolPathElement* path)
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->SetPlaneTransfoPathElement(path) : E_UNEXPECTED;
}

HRESULT ZolQelLeaderHandle::GetPlaneTransfoPathElement(ZolPathElement*& path)
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->GetPlaneTransfoPathElement(path) : E_UNEXPECTED;
}

// There is no error code here: a missing handle looks the same as one that allows no manipulation.
ZolIQelHandle::ManipulationMode ZolQelLeaderHandle::GetManipulationMode()
{
  const ZolIQelHandle_var handle = GetHandle();
  return handle ? handle->GetManipulationMode() : NoManipulation;
}

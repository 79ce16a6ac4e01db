#pragma once
#include "ZolIDrwLeader.h"
#include "ZolIQelHandle.h"

class ZolVisuHandle;

/** Lets a handle of the viewer that stands on a point of a leader be used as any other handle. */
class ZolQelLeaderHandle : public ZolIQelHandle {
  ZOL_CLASS(ZolQelLeaderHandle);

public:
  /** The handle is not owned. */
  ZolQelLeaderHandle(ZolVisuHandle* handle, const ZolIDrwLeader_var& leader, int point);

  HRESULT SetHandleActionOnCB(unsigned int reactions) override;
  HRESULT GetHandleActionOnCB(unsigned int& reactions) override;
  HRESULT SetVisibilitySizeLimit(const ZolQelHdlVisibilityLimits& limits) override;
  HRESULT SetPlaneTransfoPathElement(ZolPathElement* path) override;
  HRESULT GetPlaneTransfoPathElement(ZolPathElement*& path) override;
  ManipulationMode GetManipulationMode() override;

private:
  /** Null after a failed check. */
  ZolIQelHandle_var GetHandle() const;

  ZolVisuHandle* _handle;
  ZolIDrwLeader_var _leader;
  int _point;
};

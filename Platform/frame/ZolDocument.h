#pragma once
#include "ZolCallbackManager.h"

/** A document in its session; model paths do not go through it. */
class ZolDocument : public ZolBaseUnknown {
  ZOL_CLASS(ZolDocument);

public:
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }
  const char* GetDrivingEvent() { return "ZolDocumentDriven"; }

private:
  ZolCallbackManager _callbacks;
};

#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

class ZolCallbackManager;
ZOL_FORWARD(ZolI2DAnalysis);

/** The analyses of a sketch, such as the spikes that show how its curves bend. */
class ZolI2DAnalysis : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DAnalysis);

public:
  // The curvature analysis that is open in this session; null without one.
  virtual ZolBaseUnknown_var GetSessionPorcupineAnalysis() = 0;
  virtual HRESULT SetSessionPorcupineAnalysis(const ZolBaseUnknown_var& analysis) = 0;

  /** A new object that holds what is shown of an analysis, and goes with the sketch. */
  virtual HRESULT GetAnalysisVisuObject(ZolBaseUnknown_var& object) = 0;

  /** Between the two the events below are published by the callback manager. */
  virtual HRESULT SetCallbacksON() = 0;
  virtual HRESULT SetCallbacksOFF() = 0;
  virtual const char* OnActivateCB() = 0;
  virtual const char* OnDesactivateCB() = 0;
  virtual const char* OnModifyCB() = 0;
  virtual const char* OnDeleteCB() = 0;

  /** S_OK when the sketch is larger than a model may be. */
  virtual HRESULT ExceedsModelSize() = 0;
  virtual HRESULT GetExceedingElements(ZolListValZolBaseUnknown_var& elements) = 0;
  virtual HRESULT GetVisuObjectOfReferenceBox2DPrint(ZolBaseUnknown_var& object) = 0;

  virtual ZolCallbackManager* GetDefaultCallbackManager() = 0;
};

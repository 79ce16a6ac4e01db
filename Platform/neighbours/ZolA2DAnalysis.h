#pragma once
#include "ZolCallbackManager.h"
#include "ZolI2DAnalysis.h"

/** Base of the analyses of sketches. It shows nothing, and knows no limit of size. */
class ZolA2DAnalysis : public ZolI2DAnalysis {
  ZOL_CLASS(ZolA2DAnalysis);

public:
  ZolBaseUnknown_var GetSessionPorcupineAnalysis() override { return _porcupine; }
  HRESULT SetSessionPorcupineAnalysis(const ZolBaseUnknown_var& analysis) override
  {
    _porcupine = analysis;
    return S_OK;
  }
  HRESULT GetAnalysisVisuObject(ZolBaseUnknown_var&) override { return E_NOTIMPL; }
  HRESULT SetCallbacksON() override { return InternalSetCallbacksON(); }
  HRESULT SetCallbacksOFF() override { return InternalSetCallbacksOFF(); }
  const char* OnActivateCB() override { return "OnActivateCB"; }
  const char* OnDesactivateCB() override { return "OnDesactivateCB"; }
  const char* OnModifyCB() override { return "OnModifyCB"; }
  const char* OnDeleteCB() override { return "OnDeleteCB"; }
  HRESULT ExceedsModelSize() override { return S_FALSE; }
  HRESULT GetExceedingElements(ZolListValZolBaseUnknown_var&) override { return S_FALSE; }
  HRESULT GetVisuObjectOfReferenceBox2DPrint(ZolBaseUnknown_var&) override { return E_NOTIMPL; }
  ZolCallbackManager* GetDefaultCallbackManager() override { return &_callbacks; }

protected:
  virtual HRESULT InternalSetCallbacksON() { return S_OK; }
  virtual HRESULT InternalSetCallbacksOFF() { return S_OK; }

private:
  ZolBaseUnknown_var _porcupine;
  ZolCallbackManager _callbacks;
};

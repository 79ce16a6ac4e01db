#pragma once
#include "ZolIQelHandleObservable.h"
#include "ZolManipulatorAgent.h"
#include "ZolPathElement.h"

/** The outline of an annotation that is selected inside a label under edition. It follows every change of the label. */
class ZolQelAnnotLabelManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelAnnotLabelManipAgent);

public:
  /** The path leads to the label, and is copied. Without it there is no outline. */
  ZolQelAnnotLabelManipAgent(ZolPathElement* labelPath, ZolBaseUnknown* annotation);
  void BeforeDeletion() override;
  void UpdateOutline();

  // ZolIQelHandleListener

  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  using ZolManipulatorAgent::Activate;
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement*) { return S_OK; }
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*) { return S_OK; }
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return S_OK; }
  HRESULT Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle);
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

private:
  void OnLabelModified(const char*, void*, ZolNotification*, void*, int);

  ZolIQelHandleObservable_var _observable;
  ZolVar<ZolPathElement> _labelPath;
  int _callback = 0;
};

#pragma once
#include "ZolIQelHandleObservable.h"
#include "ZolMath2D.h"
#include "ZolQelSettingsToolbox.h"

class ZolIQelHandleListener;
class ZolQeiObservable;
class ZolQelHandleAnimation;

/**
 * A group of handles: tells every listener what happens to one of them, and fades them while none is in use. Listeners are
 * held weakly.
 */
class ZolQelHandleObservable : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelHandleObservable);

public:
  explicit ZolQelHandleObservable(ZolQelSettingsLocation location);
  ~ZolQelHandleObservable() override;
  /** Alpha of a transparency in percent, from 0 to 255. */
  static unsigned int GetAlpha(int transparency);

  HRESULT AddListener(ZolBaseUnknown* listener);
  /** When it is the handle in use, the others hear that the drag ends, or that the cursor has left it. */
  HRESULT RemoveListener(ZolBaseUnknown* listener);

  HRESULT Preactivate(ZolBaseUnknown* handle);
  HRESULT EndPreactivate(ZolBaseUnknown* handle);
  virtual HRESULT Activate(ZolBaseUnknown* handle, ZolPathElement* picked);
  HRESULT BeginManipulate(ZolBaseUnknown* handle);
  virtual HRESULT Manipulate(ZolBaseUnknown* handle);
  virtual HRESULT EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end);
  /** The handle, which may be null, is no listener any more. */
  virtual HRESULT HandleRemove(ZolBaseUnknown* handle);

  /** From 0 to 255, which is opaque. */
  HRESULT SetTransparencyValue(unsigned int alpha);

protected:
  std::vector<ZolBaseUnknown_var> GetListeners() const;

private:
  HRESULT Tell(const std::function<HRESULT(ZolIQelHandleListener&)>& call);
  HRESULT Update(ZolBaseUnknown* handle);
  /** Seconds; nothing changes during the delay. */
  void Fade(float duration, float delay, bool in);
  void StopFading();

  ZolVar<ZolQeiObservable> _listeners;   // null before the first one
  ZolBaseUnknown_WR _hovered, _dragged;  // handles
  ZolVar<ZolQelHandleAnimation> _animation;
  int _transparency = 0;  // in percent
};

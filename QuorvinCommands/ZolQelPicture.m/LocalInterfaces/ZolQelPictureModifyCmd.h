#pragma once
#include "ZolManipulatorAgent.h"
#include "ZolOwned.h"
#include "ZolQelPictureProxy.h"

class ZolFrmEditor;
class ZolQel2DBoxManipAgent;

/** The handles by which a picture is moved, resized and turned, or cropped. */
class ZolQelPictureModifyCmd : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelPictureModifyCmd);

public:
  ZolQelPictureModifyCmd(ZolPathElement* path, ZolBaseUnknown* picture, ZolQelPictureProxy::Mode mode);
  ~ZolQelPictureModifyCmd() override;

  /** Puts them where the picture is now. */
  HRESULT UpdateHandles();

  // ---- ZolIDduPictureModelListener
  HRESULT OnPictureChange() { return UpdateHandles(); }

private:
  unsigned int GetStyle() const;
  void CreateBoxAgent();
  void OnViewEvent(const char*, void*, ZolNotification*, void*, int);
  /** The other selected pictures move along, as far on the sheet. */
  void OnDrag(ZolCommand* boxAgent, ZolNotification* notification, void*);

  ZolVar<ZolPathElement> _path;
  const ZolVar<ZolQelPictureProxy> _proxy;
  const ZolVar<ZolQelPictureProxyPhantom> _phantom;
  const ZolWeakPointer<ZolFrmEditor> _editor;
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
};

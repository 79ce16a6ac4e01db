#pragma once
#include "ZolDialogAgent.h"
#include "ZolRep.h"
#include "ZolViewerEvents.h"

/** Shows in the viewer under the cursor, by an image, whether a camera can be taken there. It is valued by a new image. */
class ZolHjqViewpointVisu : public ZolDialogAgent {
  ZOL_CLASS(ZolHjqViewpointVisu);

public:
  enum Mode : int { InDrawing = 0, InOtherDocument = 1 };

  ZolHjqViewpointVisu(const ZolString& name, Mode mode);
  ~ZolHjqViewpointVisu() override;

  /** Kept where no camera can be taken. */
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
  /** In place of the one that it shows. */
  void ShowSelectionImage(ZolViewer* viewer, unsigned char isEnabled);
  void ClearSelectionImage();
  /** From now on the same viewer counts as a new one. */
  void ResetVisu();

private:
  static ZolViewpoint* GetViewpoint(ZolNotification* notification);
  ZolNotifPropagationMode ShowOnce(ZolViewer* viewer, unsigned char isEnabled);
  ZolRep* MakeImage() const;
  void OnViewerUpdate(const char*, void*, ZolNotification*, void*, int);
  void OnViewerDestroyed(const char*, void*, ZolNotification*, void*, int) { ResetVisu(); }

  const Mode _mode;
  ZolWeakPointer<ZolViewer> _viewer;
  ZolVar<ZolRep> _image;
  float _width = 0, _height = 0;  // of the viewer, in pixels, when the image was made
  unsigned char _isEnabled = 0;
};

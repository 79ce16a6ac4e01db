/*
 * Marks the viewer under the mouse with an image drawn over it, which shows whether a viewpoint
 * can be selected there, and values the agent when that viewer changes. A notification is reduced
 * to its viewpoint and then to its viewer; a viewer that differs from _viewer gets a new image.
 * While the viewer lives, the image and the viewer callbacks come and go together, so what adds or
 * removes one must treat the other too.
 */
#include "ZolHjqViewpointVisu.h"

#include "Zol2DPictureReps.h"
#include "Zol2DViewer.h"
#include "ZolFiles.h"
#include "ZolPickPath.h"

ZOL_REGISTER(ZolHjqViewpointVisu, Implementation, ZolDialogAgent, "ZolNull");

ZolHjqViewpointVisu::ZolHjqViewpointVisu(const ZolString& name, Mode mode) : ZolDialogAgent(name), _mode(mode)
{}

ZolHjqViewpointVisu::~ZolHjqViewpointVisu() { ClearSelectionImage(); }

// ---- where the mouse is

ZolViewpoint* ZolHjqViewpointVisu::GetViewpoint(ZolNotification* notification)
{
  const auto* const told = dynamic_cast<ZolVueNotification*>(notification);
  ZolNotification* const data = told ? told->GetDataNotification() : nullptr;
  // An indication answers at once, even with a null viewpoint; only other viewer events go through
  // the pick path.
  if (const auto* const indication = dynamic_cast<ZolIndicateEvent*>(data)) return indication->GetViewpoint();
  const auto* const event = dynamic_cast<ZolViewerEvent*>(data);
  return event && event->GetPickPath() ? event->GetPickPath()->GetViewpoint() : nullptr;
}

ZolNotifPropagationMode ZolHjqViewpointVisu::AnalyseNotification(ZolCommand* from,
                                                                 ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return ZolNotifToFather);
  ZolViewpoint* const viewpoint = GetViewpoint(notification);
  if (!viewpoint) return ZolNotifToFather;
  ZolViewer* const viewer = viewpoint->GetViewer();
  ZOL_CHECK_PTR(viewer, return ZolNotifToFather);

  // Here the notification is kept even when the viewer is already marked, while an enabled 3D
  // viewer passes repeats on to the father.
  if (_mode == InOtherDocument || viewer->IsAKindOf(ZolVyr2DSideViewer::ClassName())) {
    ShowOnce(viewer, false);
    return ZolNotifKept;
  }
  if (!dynamic_cast<Zol3DViewpoint*>(viewpoint)) return ZolNotifToFather;
  return ShowOnce(viewer, true);
}

ZolNotifPropagationMode ZolHjqViewpointVisu::ShowOnce(ZolViewer* viewer, unsigned char isEnabled)
{
  if (viewer == _viewer) return ZolNotifToFather;
  ShowSelectionImage(viewer, isEnabled);
  SetValuation();
  return ZolNotifKept;
}

// ---- the image

void ZolHjqViewpointVisu::ShowSelectionImage(ZolViewer* viewer, unsigned char isEnabled)
{
  // Must run before _viewer changes, because it takes the callbacks off the former viewer and
  // redraws it.
  ClearSelectionImage();
  _viewer = viewer;
  _isEnabled = isEnabled;
  ZOL_ENSURE_PTR(viewer);
  viewer->GetGraphicSize(_width, _height);
  _image = MakeImage();
  // Without an image no callback is added, which fits the early return of ClearSelectionImage.
  if (!_image) return;
  _image->SetPickMode(1);
  viewer->GetOverlayViewpoint()->AddRep(_image);
  viewer->Draw();
  AddCallback(viewer, ZolViewer::VIEWER_DESTROYED, &ZolHjqViewpointVisu::OnViewerDestroyed);
  AddCallback(viewer, ZolViewer::VIEWER_UPDATE, &ZolHjqViewpointVisu::OnViewerUpdate);
}

/** The whole viewer covered, or a sign in its middle. */
ZolRep* ZolHjqViewpointVisu::MakeImage() const
{
  if (_isEnabled) {
    const auto image =
        ZolTake(ZolVectorImage::CreateFromFile(ZolGetImagePathName("I_HjqEnableViewpointSelection.svg")));
    ZOL_CHECK_PTR(image, return nullptr);
    image->SetSize(_width, _height);
    return new Zol2DImageVectorRep({0, 0}, image);
  }
  const auto image = ZolTake(
      ZolPixelImage::CreateFromFile("PNG", ZolGetImagePathName("I_HjqDisableViewpointSelection.png"), 1));
  ZOL_CHECK_PTR(image, return nullptr);
  int width = 0, height = 0;
  image->GetSize(width, height);
  // Centred by halving what is left over: in a viewer 800 wide, an image of 200 starts at 300.
  auto* const rep = new Zol2DImagePixelRep({(_width - width) / 2, (_height - height) / 2}, image);
  rep->SetAlphaMode(2);
  return rep;
}

void ZolHjqViewpointVisu::OnViewerUpdate(const char*, void*, ZolNotification*, void*, int)
{
  if (!_viewer) return;
  float width = 0, height = 0;
  _viewer->GetGraphicSize(width, height);
  if (width != _width || height != _height) ShowSelectionImage(_viewer, _isEnabled);
}

void ZolHjqViewpointVisu::ClearSelectionImage()
{
  if (!_image) return;
  std::exchange(_image, nullptr)->Destroy();
  if (!_viewer) return;  // it is being destroyed
  RemoveSubscriberCallbacks(_viewer);
  _viewer->Draw();
}

void ZolHjqViewpointVisu::ResetVisu()
{
  // Cleared while _viewer is still set, so that the callbacks go too; the null then lets the same
  // viewer be marked again.
  ClearSelectionImage();
  _viewer = nullptr;
}

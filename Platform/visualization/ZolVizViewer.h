#pragma once
#include "ZolCallbackManager.h"
#include "ZolViewerEvents.h"
#include "ZolVisuAnimation.h"

class ZolManipulator;

/** The viewer's inner visualization object: its usable area, its keyboard, its animations. */
class ZolVizViewer : public ZolBaseUnknown {
  ZOL_CLASS(ZolVizViewer);

public:
  static constexpr const char* VIEWER_USABLE_AREA_CHANGED = "VIEWER_USABLE_AREA_CHANGED";

  explicit ZolVizViewer(ZolViewer* viewer) : _viewer(viewer) {}
  /** That of the current viewer, or null. */
  static ZolVizViewer* GetCurrentVizViewer();
  ZolViewer* GetViewer() const { return _viewer; }

  /** What docked bars leave free, in pixels, y counted from the top; the whole window at first. */
  void GetUsableArea(float& x, float& y, float& width, float& height) const;
  void SetUsableArea(float x, float y, float width, float height);

  int GetViewpointCoordinatesFromPixel(const ZolMathPoint2Df& pixel, ZolViewpoint* viewpoint,
                                       ZolMathPoint& p1, ZolMathPoint& p2) const;

  /** The last keyboard event, whose modifiers hold also for the mouse; null before the first one. */
  ZolKeybdEvent* GetKeybdEvent() const { return _keyboard; }
  void SetKeybdEvent(ZolKeybdEvent* event) { _keyboard = event; }

  /** Starts it at once. */
  void AddAnimation(ZolVisuAnimationWeakRef* animation);
  /** Steps what is animated; time never passes by itself. */
  void Advance(double seconds);

  /** It counts as preactivated until the next move. */
  void SetActiveManipulator(ZolManipulator* manipulator);

  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

private:
  ZolViewer* _viewer;
  ZolCallbackManager _callbacks;
  ZolVar<ZolKeybdEvent> _keyboard;
  struct Area {
    float x, y, width, height;
  };
  std::unique_ptr<Area> _usable;  // null: the whole window
  std::vector<ZolVar<ZolVisuAnimationWeakRef>> _animations;
};

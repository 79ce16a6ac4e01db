#pragma once
#include "ZolColorMap.h"
#include "ZolDialog.h"
#include "ZolPickPath.h"
#include "ZolViewerEvents.h"
#include "ZolVizViewer.h"

class ZolSO;
class ZolViewer;
class ZolViewerMouse;

/** The viewer's support: its size, and picks of whole rectangles. */
class ZolGraphicWindow : public ZolBaseUnknown {
  ZOL_CLASS(ZolGraphicWindow);

public:
  explicit ZolGraphicWindow(ZolViewer* viewer) : _viewer(viewer) {}

  int GetWidth() const;
  int GetHeight() const;

  /** All that touches the rectangle about a pixel, topmost first; half extents in pixels. */
  HRESULT Pick(int style, float x, float y, float dx, float dy, ZolList<ZolPickPath>& picked);

private:
  ZolViewer* _viewer;
};

/** The widths of lines on paper. */
class ZolDisplayContext {
public:
  /** Millimetres, for the indices 1 to 63. */
  float GetThicknessInMM(int index) const;
};
double ZolGetMMThickness(int index, int = 1);

/**
 * A window's drawing area: it draws the reps of its viewpoints into lists, picks in them, and hands the user's events
 * to manipulators or to the dialog engine.
 */
class ZolViewer : public ZolDialog {
  ZOL_CLASS(ZolViewer);

public:
  // Events of its callback manager.
  static constexpr const char* VIEWER_UPDATE = "VIEWER_UPDATE";  // after a draw or a resize
  static constexpr const char* VIEWER_DESTROYED = "VIEWER_DESTROYED";

  /** The main viewpoint's reference is taken over. */
  ZolViewer(ZolDialog* parent, const ZolString& name, int style, int width, int height, ZolViewpoint* main);
  ~ZolViewer() override;

  /** The viewer of the current window, or null. The layout sets it together with the current editor. */
  static ZolViewer* GetCurrentViewer();
  static void SetCurrentViewer(ZolViewer* viewer);

  // ---- viewpoints
  ZolViewpoint* GetMainViewpoint() const { return _main; }
  /** The main one as its kind, null as the other. */
  Zol2DViewpoint* GetMain2DViewpoint() const { return dynamic_cast<Zol2DViewpoint*>(_main.GetObject()); }
  Zol3DViewpoint* GetMain3DViewpoint() const { return dynamic_cast<Zol3DViewpoint*>(_main.GetObject()); }
  /** Its model coordinates are pixels, from the bottom left, y up. */
  Zol2DViewpoint* GetOverlayViewpoint() const { return _overlay; }

  void Draw();
  void DrawRep(ZolRep* rep);
  /** Draws what has changed since the last draw. */
  void DrawIfNeeded();
  /** What a rep has found out while it was drawn is done as soon as the scene may change again, and drawn at once. */
  void CallAfterDraw(std::function<void()> task) { _afterDraw.push_back(std::move(task)); }

  // ---- measures
  /** Pixels. */
  void GetGraphicSize(float& width, float& height) const;
  void SetGraphicSize(float width, float height);
  /** Pixels in one millimetre. */
  float GetMMInSupportUnit() const { return PixelsPerMM; }
  ZolGraphicWindow* GetSupport() { return &_support; }
  /** 0 to 1 each. */
  void GetBackgroundColor(float& r, float& g, float& b) const;
  void SetBackgroundColor(float r, float g, float b);
  ZolColorMap* GetZolColormap() { return &_colors; }
  ZolDisplayContext* GetDisplayContext() { return &_display; }

  // ---- mouse and picking
  /** Pixels, from the top left. */
  void GetMousePosition(int& x, int& y) const;
  /** The two points of the sight line; in 2D both are the model point with z = 0. 0 when there is no such viewpoint. */
  int GetViewpointCoordinatesFromPixel(const ZolMathPoint2Df& pixel, ZolViewpoint* viewpoint,
                                       ZolMathPoint& p1, ZolMathPoint& p2) const;
  /** Half the side of the pick square, in pixels. */
  int GetPickWindowSize() const { return _pickSize; }
  void SetPickWindowSize(int size, int = 0) { _pickSize = size; }
  int GetAccuratePickMode() const { return 0; }
  int GetAccuratePickWindowSize() const { return 2; }
  /** The next event picks again without a move. So does every event here. */
  void DoPickNextTime() {}
  /** Only stored. */
  void SetDrillSelectorOn(int on) { _drillSelector = on; }
  int GetDrillSelectorOn() const { return _drillSelector; }
  /** Pickable reps about a pixel, topmost first; not more than `limit` of them, 0 for all. */
  std::vector<std::shared_ptr<ZolPickPath>> Pick(const ZolMathPoint2Df& pixel, double halfWidth,
                                                 double halfHeight, std::size_t limit = 0);
  /** The paths of all model elements about a pixel: points first, then the topmost. */
  ZolVar<ZolSO> FindAllPaths(const ZolMathPoint2Df& pixel);
  /** The model point under a pixel, from the exact position for the pixel where the mouse stands. */
  ZolMathPoint2D GetModelPoint(const ZolMathPoint2Df& pixel, const Zol2DViewpoint& viewpoint) const;
  /** Only stored. */
  void SetDynamicMode(int on) { _dynamicMode = on; }
  int GetDynamicMode() const { return _dynamicMode; }
  /** Who knows the state of the user's mouse. */
  ZolViewerMouse& GetMouse() { return *_mouse; }
  /** After the events of a move. */
  virtual void OnMouseMoved() {}

  // ---- cursors and menu
  ZolDialog* GetBlackBox() { return this; }
  ZolDialog* GetMotif() { return this; }
  /** The one that ZolContext carries; empty when a right click begins. */
  ZolDlgContextualMenu* GetContextualMenu() const { return _menu; }

  // ---- camera
  /** On all that the main viewpoint shows. */
  void Reframe();
  void ReframeOnCoordinates(float x1, float x2, float y1, float y2, int margin = 0, int animate = 0);
  /** Takes the target at once. */
  void AnimateViewpoint(const ZolViewpoint& target, int duration);
  /** Whether the user wishes to see cameras travel, in all viewers. */
  static void SetAnimationMode(int on);
  static int GetAnimationMode();
  /** The durations asked for, for tests. */
  const std::vector<int>& GetAnimations() const { return _animations; }

  ZolVizViewer* GetVizViewer() { return &_inner; }

  // ---- questions about events
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override;
  /** What belongs to an event of any viewer, by class name: the mouse event, the indication, the drag's step, the path
   * or all paths under the cursor. The answer carries a reference; null for other questions and notifications. */
  static void* Answer(const char* className, ZolNotification* notification);
  /** Behind a notification of a viewer or manipulator; null for others. Not referenced. */
  static ZolViewerEvent* GetViewerEvent(ZolNotification* notification);
  static ZolMouseEvent* GetMouseEvent(ZolNotification* notification);

protected:
  /** The current editor while the viewer is the current one, else the last that was. */
  ZolFrmEditor* FindEditor() const override;

private:
  static constexpr float PixelsPerMM = 4;

  void Draw(bool all);
  void TellUpdate();
  void ShowInteractiveObjects();
  ZolVar<ZolPathElement> FindPath(const ZolViewerEvent& event);
  std::vector<ZolVar<ZolPathElement>> FindPaths(const ZolMathPoint2Df& pixel);
  ZolVar<Zol2DIndication> Indicate(const ZolMathPoint2Df& pixel);

  ZolGraphicWindow _support{this};
  ZolVizViewer _inner{this};
  ZolDisplayContext _display;
  ZolColorMap _colors;
  ZolVar<ZolViewpoint> _main;
  ZolVar<Zol2DViewpoint> _overlay;
  ZolVar<ZolViewport> _viewport;
  ZolVar<ZolRep> _interactive;  // what is shown above the model
  ZolBaseUnknown_WR _editor;
  std::unique_ptr<ZolViewerMouse> _mouse;
  ZolDlgContextualMenu* _menu;
  float _width, _height;
  float _background[3] = {1, 1, 1};
  int _pickSize = 5;
  int _drillSelector = 1, _dynamicMode = 0;
  bool _drawing = false, _tellsUpdate = false;
  std::vector<std::function<void()>> _afterDraw;
  std::vector<int> _animations;
};

/** Only stores the flag; 0 when done. */
int sZolVisForceDynamicMode(ZolViewer* viewer, int on);

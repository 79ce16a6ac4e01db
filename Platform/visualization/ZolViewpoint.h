#pragma once
// Cameras, and the reps that each of them shows.

#include <memory>
#include <unordered_map>

#include "ZolDrawList.h"
#include "ZolMath3D.h"
#include "ZolRep.h"

class Zol3DBoundingSphere;
class ZolColorMap;
class ZolGraphicWindow;
class ZolViewer;

/** Passed to primitives while they draw themselves; its class tells the kind of viewer. */
class ZolViewport : public ZolBaseUnknown {
  ZOL_CLASS(ZolViewport);
};

class Zol2DViewport : public ZolViewport {
  ZOL_CLASS(Zol2DViewport);
};

/** What a viewpoint shows is drawn in two planes: the model, and the interactive objects above it. */
class ZolViewpoint : public ZolBaseUnknown, private ZolRepUser {
  ZOL_CLASS(ZolViewpoint);

public:
  /** One rep directly under the viewpoint, and what its last draw left. */
  struct Layer {
    ZolVar<ZolRep> rep;
    bool above;
    bool changed;  // as a whole
    std::unique_ptr<ZolDrawList> list;
    /** What is below and has changed. Kept, so that nothing new takes its address. */
    std::unordered_map<const ZolRep*, ZolVar<ZolRep>> changes = {};
  };

  explicit ZolViewpoint(ZolViewer* viewer = nullptr) : _viewer(viewer) {}
  /** Copies are cameras alone: they show nothing. */
  ZolViewpoint(const ZolViewpoint& other) : ZolBaseUnknown(other), _viewer(other._viewer) {}
  ~ZolViewpoint() override;

  ZolViewer* GetViewer() const { return _viewer; }
  void SetViewer(ZolViewer* viewer) { _viewer = viewer; }

  void AddRep(ZolRep* rep) { AddRep(rep, false); }
  void AddRep(ZolRep* rep, bool above);
  /** Detaches without destroying. */
  void RemoveRep(ZolRep* rep);

  /** Bracket a change; `redraw` draws at its end. */
  void BeginModify() {}
  void EndModify(int redraw);
  /** Called with 1 and 31 after a load: all is drawn and picked anew. */
  void Refresh(int, int);

  /** 0 when nothing is drawn here. */
  virtual double GetPixelsPerUnit() const { return 0; }
  /** Whether something in this box may be seen in the window, or half a window's size beyond its borders. */
  virtual bool IsNearWindow(const ZolBox& box) const { return true; }
  /** The camera takes what another one of its kind sees. */
  virtual void SetCamera(const ZolViewpoint& target) {}

  bool IsChanged() const;
  /** Draws the changed layers anew, or all. */
  void Draw(const ZolViewport& viewport, const ZolColorMap& colors, double pixelsPerMM, bool all);
  const std::vector<Layer>& GetLayers() const { return _layers; }

protected:
  /** The camera has moved. */
  void Changed();

private:
  void OnRepChanged(ZolRep* rep, ZolRep* changed) override;
  void OnRepReplaced(ZolRep* old, ZolRep* by) override;
  bool ShowsReps() const override { return true; }

  ZolViewer* _viewer;
  std::vector<Layer> _layers;
  bool _removed = false;  // the last draw shows what is no longer there
};

class Zol2DViewpoint : public ZolViewpoint {
  ZOL_CLASS(Zol2DViewpoint);

public:
  explicit Zol2DViewpoint(ZolViewer* viewer = nullptr, double zoom = 4) : ZolViewpoint(viewer), _zoom(zoom) {}

  /** The model point at the window's centre. */
  const ZolMathPoint2D& GetOrigin() const { return _origin; }
  void SetOrigin(const ZolMathPoint2D& origin);
  /** Pixels in one model unit. */
  double GetZoom() const { return _zoom; }
  void SetZoom(double zoom);

  /** Exact inverses. Pixels have their origin at the top left; the window has this width and height. */
  void ComputePixelFromModel(const ZolMathPoint2Df& model, float& px, float& py, float width, float height,
                             float mmPerSupportUnit = 0, ZolGraphicWindow* support = nullptr) const;
  void ComputeModelFromPixel(float px, float py, ZolMathPoint2Df& model, float width, float height,
                             float mmPerSupportUnit = 0, ZolGraphicWindow* support = nullptr) const;
  ZolMathPoint2D GetModelFromPixel(double px, double py, double width, double height) const;

  /** The box fills the window. An empty or infinite one changes nothing. */
  void ReframeOn(const Zol2DBoundingBox& box, float width, float height, float mmPerSupportUnit = 0,
                 ZolGraphicWindow* support = nullptr);

  double GetPixelsPerUnit() const override { return _zoom; }
  bool IsNearWindow(const ZolBox& box) const override;
  void SetCamera(const ZolViewpoint& target) override;

private:
  ZolMathPoint2D _origin;
  double _zoom;
};

/** Looks along a direction, with parallel projection. */
class Zol3DViewpoint : public ZolViewpoint {
  ZOL_CLASS(Zol3DViewpoint);

public:
  explicit Zol3DViewpoint(ZolViewer* viewer = nullptr) : ZolViewpoint(viewer) {}

  const ZolMathPointf& GetOrigin() const { return _origin; }
  void SetOrigin(const ZolMathPointf& origin);
  /** Unit vectors. */
  const ZolMathVectorf& GetSightDirection() const { return _sight; }
  const ZolMathVectorf& GetUpDirection() const { return _up; }
  ZolMathVector GetRightDirection() const;
  /** Stored: projection is always parallel. */
  void SetProjectionType(int type) { _projectionType = type; }
  int GetProjectionType() const { return _projectionType; }
  /** The frame of the camera: right, up, against the sight, origin. */
  Zol4x4Matrix GetMatrix() const;
  /** Moves the camera. */
  Zol3DViewpoint& operator*=(const Zol4x4Matrix& move);
  double GetZoom() const { return _zoom; }

  void ComputePixelFromModel(const ZolMathPointf& model, float& px, float& py, float width, float height,
                             float mmPerSupportUnit = 0, ZolGraphicWindow* support = nullptr) const;
  /** The point in the plane through the camera's origin. */
  void ComputeModelFromPixel(float px, float py, ZolMathPointf& model, float width, float height,
                             float mmPerSupportUnit = 0, ZolGraphicWindow* support = nullptr) const;
  /** The sphere fills the window of the viewer. */
  void Reframe(const Zol3DBoundingSphere& sphere);

  double GetPixelsPerUnit() const override { return _zoom; }
  void SetCamera(const ZolViewpoint& target) override;

private:
  ZolMathPointf _origin;
  ZolMathVectorf _sight{0, 0, -1}, _up{0, 1, 0};
  double _zoom = 4;
  int _projectionType = 0;
};

#pragma once
#include "ZolImage.h"
#include "ZolRep.h"

/** Bottom-left corner at the origin plus the offsets; one pixel of the image is one of the screen. */
class Zol2DImagePixelRep : public Zol2DRep {
  ZOL_CLASS(Zol2DImagePixelRep);

public:
  /** Two offsets in pixels, which add up. */
  Zol2DImagePixelRep(const ZolMathPoint2Df& origin, ZolPixelImage* image, int dx = 0, int dy = 0, int ox = 0,
                     int oy = 0);

  /** Only stored. */
  void SetAlphaMode(int mode) { _alphaMode = mode; }
  int GetAlphaMode() const { return _alphaMode; }
  ZolPixelImage* GetImage() const { return _image; }
  void DrawShading(ZolRender& render, int level) override;

private:
  ZolMathPoint2Df _origin;
  ZolVar<ZolPixelImage> _image;
  int _dx, _dy;
  int _alphaMode = 0;
};

/** How a picture is printed; only stored. */
class ZolPrintRepProperties {
public:
  /** Whether the widths of its lines follow the zoom. */
  void SetZoomableLines(int zoomable) { _zoomableLines = zoomable; }
  int GetZoomableLines() const { return _zoomableLines; }

private:
  int _zoomableLines = 0;
};

/** Bottom-left corner at the origin, in the image's display size. */
class Zol2DImageVectorRep : public Zol2DBagRep {
  ZOL_CLASS(Zol2DImageVectorRep);

public:
  Zol2DImageVectorRep(const ZolMathPoint2Df& origin, ZolVectorImage* image);

  ZolVectorImage* GetImage() const { return _image; }
  ZolPrintRepProperties& GetPrintProperties() { return _print; }
  void DrawShading(ZolRender& render, int level) override;
  void ComputeBoundingElement(int recursive) override;

private:
  ZolMathPoint2Df _origin;
  ZolVar<ZolVectorImage> _image;
  ZolPrintRepProperties _print;
};

/** Its children are seen and picked only inside a polygon. */
class Zol2DScissorBagRep : public Zol2DBagRep {
  ZOL_CLASS(Zol2DScissorBagRep);

public:
  Zol2DScissorBagRep(const float* corners, int count, int = 0);
  void SetActive(int active);
  int GetActive() const { return _active; }
  void DrawShading(ZolRender& render, int level) override;

private:
  std::vector<float> _corners;
  int _active = 1;
};

#pragma once
#include <array>

#include "ZolPrintGenerator.h"

class ZolVisPropertiesValues;
ZOL_FORWARD(ZolI2DWFFactory, ZolIProgressTaskUI, ZolIView);

/** Draws into a view: each drawing call becomes an element, with the colours, widths and text attributes that are set. Points
 * are places in the view. */
class ZolDrawingGenerator : public ZolPrintGenerator {
  ZOL_CLASS(ZolDrawingGenerator);

public:
  /** The panel is kept by the device. */
  ZolDrawingGenerator(const ZolBaseUnknown_var& view, int primitiveEstimate,
                      ZolIProgressTaskUI* progressPanel);
  ~ZolDrawingGenerator() override;

  void GetArcSupport(int, int& circles, int& ellipses) override { circles = ellipses = 2; }
  void SetLineStyle(int style) override;
  void SetLineStyle(int attribute, float width, float pattern) override;

protected:
  void DrvBegin(ZolPrintParameters& parameters) override;
  void DrvEnd() override;

  void DrvMoveTo(float x, float y) override;
  void DrvLineTo(float x, float y) override;
  void DrvDrawPolyline(int count, const float* points, int disjoint) override;
  void DrvDrawArcCircle(float x, float y, float radius, float start, float end, int closure) override;
  void DrvDrawArcEllipse(float x, float y, float radius1, float radius2, float start, float end,
                         float rotation, int closure) override;
  void DrvDrawPolyBezier(int count, const float* points) override;
  void DrvDrawNurbs(int order, const float* points, int count, const float* knots, int knotCount, float from,
                    float to, const float* weights) override;
  void DrvFillArea(int loopCount, const int* counts, const float* points) override;
  void DrvDrawBitmap(float x, float y, int flag, ZolPixelImage* image) override;
  void DrvDrawGeometricText(float x, float y, const ZolUnicodeString& text) override;

  void DrvDefineColor(int index, float r, float g, float b) override;
  void DrvSelectDrawColor(int index) override { _drawColor = index; }
  void DrvSelectFillColor(int index) override { _fillColor = index; }
  void DrvSetDrawWidth(float width) override;
  void DrvSetLineStyle(int style) override { _lineType = style; }
  void DrvSetTextAttribute(int attribute, float value) override;

private:
  struct Color {
    int r = 0, g = 0, b = 0;
    unsigned GetWord() const { return unsigned(r) << 24 | unsigned(g) << 16 | unsigned(b) << 8 | 255; }
  };

  void StepProgress();
  /** Colours that were never defined are black. */
  Color GetColor(int index) const;
  /** Takes over the new element's reference. */
  void DressCurve(ZolBaseUnknown* curve) { DressCurve(curve, GetColor(_drawColor)); }
  void DressCurve(ZolBaseUnknown* curve, const Color& color);
  void AddSplinePoint(double x, double y, ZolListValZolBaseUnknown_var& points);
  void FillGroup(const std::vector<ZolListValZolMathPoint2D>& loops);
  void SelectFont(int code);
  /** The name of the current font; the fonts of screens are replaced by the usual one. */
  ZolString ChooseFont(int& bold, int& italic);

  ZolI2DWFFactory_var _factory;
  ZolIView_var _view;
  bool _hasOpened = false;
  double _current[2] = {0, 0};
  int _drawColor = 0, _fillColor = 0;
  std::array<Color, 256> _colors;
  int _width = 1;                    // index of a thickness
  std::vector<double> _thicknesses;  // of the view; empty until a width is set
  int _lineType = 1;
  int _primitiveEstimate = 0;
  float _progress = 0;
  float _textHeight = 1, _textWidthRatio = 1, _textSpacing = 0, _textSlant = 0, _textAngle = 0;
  int _textWeight = 26;
  int _textAnchor = 1;
  ZolIProgressTaskUI* _progressPanel = nullptr;
};

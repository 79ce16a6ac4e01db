#pragma once
#include <optional>

#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"
#include "ZolString.h"
#include "ZolUnicodeString.h"

class ZolFont;
class ZolPixelImage;
class ZolPrintParameters;

/**
 * Takes drawing calls and draws them by its driver operations, which derived generators override. Points are pairs of
 * coordinates; angles are radians, counter-clockwise; line widths are millimetres.
 */
class ZolPrintGenerator : public ZolBaseUnknown {
  ZOL_CLASS(ZolPrintGenerator);

public:
  explicit ZolPrintGenerator(const ZolString& name) : _name(name) {}
  const ZolString& GetName() const { return _name; }

  /** 2: circles, or ellipses, are drawn as such; 0: as lines. */
  virtual void GetArcSupport(int, int& circles, int& ellipses) { circles = ellipses = 0; }
  /** 1: such curves are drawn as such, otherwise as lines. */
  void SetNurbsSupport(int on) { _drawsNurbs = on != 0; }

  void Begin(ZolPrintParameters& parameters) { DrvBegin(parameters); }
  void End() { DrvEnd(); }

  void MoveTo(float x, float y) { DrvMoveTo(x, y); }
  void LineTo(float x, float y) { DrvLineTo(x, y); }
  /** Disjoint: a line for each two points. */
  void DrawPolyline(int count, const float* points, int disjoint = 0)
  {
    DrvDrawPolyline(count, points, disjoint);
  }
  enum Closure : int { Open = 0, Chord = 1, Pie = 2 };
  void DrawArcCircle(float x, float y, float radius, float start, float end, int closure = Open);
  /** The first radius lies along the rotation, from which the angles count. */
  void DrawArcEllipse(float x, float y, float radius1, float radius2, float start, float end, float rotation,
                      int closure = Open);
  /** A chain of cubic curves: each third point lies on it. */
  void DrawPolyBezier(int count, const float* points) { DrvDrawPolyBezier(count, points); }
  void DrawNurbs(int order, const float* points, int count, const float* knots, int knotCount, float from,
                 float to, const float* weights);
  /** Closed loops, one after the other. */
  void FillArea(int loopCount, const int* counts, const float* points)
  {
    DrvFillArea(loopCount, counts, points);
  }
  void DrawBitmap(float x, float y, int flag, ZolPixelImage* image) { DrvDrawBitmap(x, y, flag, image); }
  void DrawGeometricText(float x, float y, const ZolUnicodeString& text) { DrvDrawGeometricText(x, y, text); }

  /** Components from 0 to 1. */
  void DefineColor(int index, float r, float g, float b) { DrvDefineColor(index, r, g, b); }
  void SelectDrawColor(int index) { DrvSelectDrawColor(index); }
  void SelectFillColor(int index) { DrvSelectFillColor(index); }
  void SetDrawWidth(float width) { DrvSetDrawWidth(width); }
  virtual void SetLineStyle(int style) { DrvSetLineStyle(style); }
  /** An attribute from 0 to 6 is a kind of line. */
  virtual void SetLineStyle(int attribute, float width, float pattern) {}

  enum TextAttribute : int {
    Font = 0,
    Height = 2,
    Weight = 4,
    Slant = 5,  // degrees, as the angle
    Angle = 6,
    Alignment =
        7,  // 31 to 42: at the left, in the middle, at the right, each at the bottom, base line, middle, top
    WidthRatio = 9,
    Spacing = 10
  };
  void SetTextAttribute(int attribute, float value) { DrvSetTextAttribute(attribute, value); }

  /** The basis function of that index and order, at a parameter. */
  static float ComputeBSplineBase(int index, int order, float t, const float* knots);
  /** Of a rational curve, at a parameter; none where the weights cancel out. */
  static std::optional<ZolMathPoint2D> FindNurbsPoint(int order, const float* points, int count,
                                                      const float* knots, float t, const float* weights);

protected:
  virtual void DrvBegin(ZolPrintParameters& parameters) {}
  virtual void DrvEnd() {}
  virtual void DrvMoveTo(float x, float y) {}
  virtual void DrvLineTo(float x, float y) {}
  virtual void DrvDrawPolyline(int count, const float* points, int disjoint) {}
  /** As lines; with a closure as a filled area. */
  virtual void DrvDrawArcCircle(float x, float y, float radius, float start, float end, int closure);
  virtual void DrvDrawArcEllipse(float x, float y, float radius1, float radius2, float start, float end,
                                 float rotation, int closure);
  virtual void DrvDrawPolyBezier(int count, const float* points) {}
  virtual void DrvDrawNurbs(int order, const float* points, int count, const float* knots, int knotCount,
                            float from, float to, const float* weights);
  virtual void DrvFillArea(int loopCount, const int* counts, const float* points) {}
  virtual void DrvDrawBitmap(float x, float y, int flag, ZolPixelImage* image) {}
  virtual void DrvDrawGeometricText(float x, float y, const ZolUnicodeString& text) {}
  virtual void DrvDefineColor(int index, float r, float g, float b) {}
  virtual void DrvSelectDrawColor(int index) {}
  virtual void DrvSelectFillColor(int index) {}
  virtual void DrvSetDrawWidth(float width) {}
  virtual void DrvSetLineStyle(int style) {}
  virtual void DrvSetTextAttribute(int attribute, float value) {}

  ZolFont* _font = nullptr;  // shared

private:
  const ZolString _name;
  bool _drawsNurbs = false;
};

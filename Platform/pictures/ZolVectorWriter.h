#pragma once
#include <string>
#include <utility>
#include <vector>

#include "ZolPrintFileImage.h"
#include "ZolUnicodeString.h"
#include "ZolVectorPath.h"

/** Turns the shapes of a vector file into drawing calls. What lies nowhere near a paper is left out; too much of everything
 * is refused. */
class ZolVectorWriter {
public:
  struct Color {
    double r = 0, g = 0, b = 0;
    bool operator==(const Color&) const = default;
  };
  enum LineType : int { Solid = 1, Dotted = 2, Dashed = 3, ChainDotted = 4 };
  struct Pen {
    Color color;
    double width = 0.35;
    int lineType = Solid;
  };
  struct Text {
    ZolUnicodeString string;
    ZolMathPoint2D place;
    double height = 3.5;
    double angle = 0;  // radians
    enum Side : int { Left, Centre, Right } side = Left;
    enum Level : int { Bottom, BaseLine, Middle, Top } level = BaseLine;
    bool isBold = false, isItalic = false;
  };

  /** What the picture shows of its plane. */
  void SetFrame(const ZolMathPoint2D& low, const ZolMathPoint2D& high) { _low = low, _high = high; }
  /** Without a frame of its own the picture shows all that is drawn, and its origin. False when nothing is drawn. */
  bool FrameAll();
  const ZolMathPoint2D& GetLow() const { return _low; }
  const ZolMathPoint2D& GetHigh() const { return _high; }

  /** A rational B-spline. */
  struct Spline {
    int order = 4;
    std::vector<ZolMathPoint2D> points;
    std::vector<double> knots;  // as many as points and order together
    std::vector<double> weights;
    double from = 0, to = 1;
  };

  void Stroke(const ZolVectorPath& path, const Pen& pen);
  void Stroke(const Spline& spline, const Pen& pen);
  void Fill(const ZolVectorPath& path, const Color& color);
  void Write(const Text& text, const Color& color);

  std::vector<ZolPrintCall> TakeCalls() { return std::move(_calls); }

private:
  typedef std::vector<float> Points;
  class Outline;

  /** Elements: how many a drawing gets by it, with the points of curves. */
  void Call(ZolPrintCall call, std::size_t numbers = 0, std::size_t elements = 1);
  void DrawArc(const ZolVectorPath::Piece& arc);
  void DrawPolyline(const Points& points);
  void SelectPen(const Pen& pen);
  void SelectDrawColor(const Color& color);
  void SetTextAttribute(int attribute, double value);

  void Include(const ZolMathPoint2D& point);

  ZolMathPoint2D _low, _high;
  ZolMathPoint2D _lowest, _highest;  // of all that is drawn, and the origin
  bool _hasDrawn = false;
  std::vector<ZolPrintCall> _calls;
  std::size_t _numberCount = 0, _elementCount = 0;
  double _pairCount = 0;
  // What is set already, and need not be set again.
  Color _drawColor{-1}, _fillColor{-1};
  double _penWidth = -1;
  int _lineType = Solid;
  std::vector<std::pair<int, double>> _textAttributes;
};

#pragma once
#include <optional>

#include "ZolDialogAgent.h"
#include "ZolMath2D.h"

/** Where the next point of a drawing agent lies, when that is not where the mouse is. */
class ZolSketchingModel {
public:
  void SetCurrentPoint(const ZolMathPoint2D& point) { _point = point; }
  const std::optional<ZolMathPoint2D>& GetCurrentPoint() const { return _point; }
  void Forget() { _point.reset(); }

private:
  std::optional<ZolMathPoint2D> _point;
};

/** Helps a drawing agent to find its points. What it was told holds until the mouse moves on. */
class ZolSketchingAssistant : public ZolDialogAgent {
  ZOL_CLASS(ZolSketchingAssistant);

public:
  enum DecodeMode : int { AllElements = 0, NoFarElements = 1 };

  using ZolDialogAgent::ZolDialogAgent;
  /** Without effect: no elements are looked for here. */
  void SetDecodeMode(int) {}
  ZolSketchingModel* GetModel() { return &_model; }

private:
  ZolSketchingModel _model;
};

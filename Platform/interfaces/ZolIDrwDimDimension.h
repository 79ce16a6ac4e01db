#pragma once
#include "ZolBaseUnknown.h"
#include "ZolDrwDimType.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDimCst, ZolIDrwDimDimension, ZolIDrwDimDimensionLine, ZolIDrwDimExtensionLine,
            ZolIDrwDimValue);

/** A dimension, in the coordinates of its view. */
class ZolIDrwDimDimension : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimDimension);

public:
  virtual ZolDrwDimType GetDimType() = 0;
  virtual HRESULT GetDimLine(ZolIDrwDimDimensionLine_var& line) = 0;
  virtual HRESULT GetExtLine(ZolIDrwDimExtensionLine_var& line) = 0;
  virtual HRESULT GetValue(ZolIDrwDimValue_var& value) = 0;
  /** Millimetres or radians. */
  virtual HRESULT GetMeasuredValue(double& value) = 0;
  /** Which: 0 present position of the value, 1 its default position. */
  virtual HRESULT GetValuePosition(int which, ZolMathPoint2D& position) = 0;
  virtual HRESULT RestoreValuePosition() = 0;
  virtual HRESULT GetDefinitionPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) = 0;
  /**
   * Moves a part to a point. Code 0: line through the point and value at it; 1: value along the line; 2: line through
   * the point, the value keeps its place on it; 7: value on its carrier or leader; 77: leader with the line.
   * Propagate 1 moves the dimensions that are stacked or cumulated with it too. E_FAIL in a locked view.
   */
  virtual HRESULT Move(const ZolMathPoint2D& point, int code, int propagate) = 0;
  virtual HRESULT Move2DPart(const ZolMathPoint2D& point) = 0;
  virtual HRESULT PlaceAt(const double point[2], int flag) = 0;
  /** 0 to 7; s and s ± 4 complement each other. */
  virtual HRESULT GetAngleSector(int& sector) = 0;
  virtual HRESULT SetAngleSector(int sector) = 0;
  virtual int GetHalfDimension() = 0;
  virtual HRESULT SetHalfDimension(int half) = 0;
  /** Shift of the line against its system; the zero vector resets it. */
  virtual HRESULT SetLineVector(const ZolMathVector2D& shift) = 0;
  virtual HRESULT GetConstraint(ZolIDimCst_var& constraint) = 0;
};

template <class T>
struct TieZolIDrwDimDimension : ZolTie<ZolIDrwDimDimension, T> {
  using ZolTie<ZolIDrwDimDimension, T>::ZolTie;
  ZolDrwDimType GetDimType() override { return this->Target()->GetDimType(); }
  HRESULT GetDimLine(ZolIDrwDimDimensionLine_var& line) override { return this->Target()->GetDimLine(line); }
  HRESULT GetExtLine(ZolIDrwDimExtensionLine_var& line) override { return this->Target()->GetExtLine(line); }
  HRESULT GetValue(ZolIDrwDimValue_var& value) override { return this->Target()->GetValue(value); }
  HRESULT GetMeasuredValue(double& value) override { return this->Target()->GetMeasuredValue(value); }
  HRESULT GetValuePosition(int which, ZolMathPoint2D& position) override
  {
    return this->Target()->GetValuePosition(which, position);
  }
  HRESULT RestoreValuePosition() override { return this->Target()->RestoreValuePosition(); }
  HRESULT GetDefinitionPoints(ZolMathPoint2D& first, ZolMathPoint2D& second) override
  {
    return this->Target()->GetDefinitionPoints(first, second);
  }
  HRESULT Move(const ZolMathPoint2D& point, int code, int propagate) override
  {
    return this->Target()->Move(point, code, propagate);
  }
  HRESULT Move2DPart(const ZolMathPoint2D& point) override { return this->Target()->Move2DPart(point); }
  HRESULT PlaceAt(const double point[2], int flag) override { return this->Target()->PlaceAt(point, flag); }
  HRESULT GetAngleSector(int& sector) override { return this->Target()->GetAngleSector(sector); }
  HRESULT SetAngleSector(int sector) override { return this->Target()->SetAngleSector(sector); }
  int GetHalfDimension() override { return this->Target()->GetHalfDimension(); }
  HRESULT SetHalfDimension(int half) override { return this->Target()->SetHalfDimension(half); }
  HRESULT SetLineVector(const ZolMathVector2D& shift) override
  {
    return this->Target()->SetLineVector(shift);
  }
  HRESULT GetConstraint(ZolIDimCst_var& constraint) override
  {
    return this->Target()->GetConstraint(constraint);
  }
};

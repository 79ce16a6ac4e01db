#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwDimDimensionLine);

/** The dimension line of a dimension. */
class ZolIDrwDimDimensionLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimDimensionLine);

public:
  /** Both ends, then the middle; of an angle the apex, of a bent line the end after the bend. */
  virtual HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& third) = 0;
  /** 0 plain, 1 with a secondary part, 2 value on a leader, 3 bent once. */
  virtual int GetRepresentation() = 0;
  virtual HRESULT SetRepresentation(int representation) = 0;
  virtual HRESULT GetLeaderAngle(double& degrees) = 0;
  virtual HRESULT SetLeaderAngle(double degrees) = 0;
  /** 0 automatic, 1 to 4 fixed. */
  virtual HRESULT GetSymbolState(int& state) = 0;
  virtual HRESULT SetSymbolState(int state) = 0;
  /** 0 standard, 1 to the centre, 2 not. */
  virtual HRESULT GetExtendToCenter(int readFlag, int& mode) = 0;
  virtual HRESULT SetExtendToCenter(int mode) = 0;
  /** 1 one symbol, 2 two. */
  virtual HRESULT SetOneSymbol(int symbols) = 0;
  /** 1 when one end is at the centre. */
  virtual int GetMode() = 0;
  /** Codes of the representation mode; refused like a measuring mode. */
  virtual HRESULT SetOrientation(int code, const ZolBaseUnknown_var& reference, double angle) = 0;
  virtual HRESULT SetOffset(double value, int flag) = 0;
  /** 0 frees the line from its geometry. */
  virtual HRESULT SetPositionMode(int mode) = 0;
};

template <class T>
struct TieZolIDrwDimDimensionLine : ZolTie<ZolIDrwDimDimensionLine, T> {
  using ZolTie<ZolIDrwDimDimensionLine, T>::ZolTie;
  HRESULT GetPoints(ZolMathPoint2D& first, ZolMathPoint2D& second, ZolMathPoint2D& third) override
  {
    return this->Target()->GetPoints(first, second, third);
  }
  int GetRepresentation() override { return this->Target()->GetRepresentation(); }
  HRESULT SetRepresentation(int representation) override
  {
    return this->Target()->SetRepresentation(representation);
  }
  HRESULT GetLeaderAngle(double& degrees) override { return this->Target()->GetLeaderAngle(degrees); }
  HRESULT SetLeaderAngle(double degrees) override { return this->Target()->SetLeaderAngle(degrees); }
  HRESULT GetSymbolState(int& state) override { return this->Target()->GetSymbolState(state); }
  HRESULT SetSymbolState(int state) override { return this->Target()->SetSymbolState(state); }
  HRESULT GetExtendToCenter(int readFlag, int& mode) override
  {
    return this->Target()->GetExtendToCenter(readFlag, mode);
  }
  HRESULT SetExtendToCenter(int mode) override { return this->Target()->SetExtendToCenter(mode); }
  HRESULT SetOneSymbol(int symbols) override { return this->Target()->SetOneSymbol(symbols); }
  int GetMode() override { return this->Target()->GetMode(); }
  HRESULT SetOrientation(int code, const ZolBaseUnknown_var& reference, double angle) override
  {
    return this->Target()->SetOrientation(code, reference, angle);
  }
  HRESULT SetOffset(double value, int flag) override { return this->Target()->SetOffset(value, flag); }
  HRESULT SetPositionMode(int mode) override { return this->Target()->SetPositionMode(mode); }
};

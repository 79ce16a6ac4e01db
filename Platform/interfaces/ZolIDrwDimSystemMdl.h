#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

class ZolAnnSelection;
ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwDimSystemMdl);

/** A dimension system as the model lays it out. */
class ZolIDrwDimSystemMdl : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimSystemMdl);

public:
  /** Moves all dimension lines: y away from the geometry, x across that direction, turned clockwise. */
  virtual HRESULT Move(const ZolMathVector2D& alongAcross, int code, int flag) = 0;
  virtual HRESULT Update() = 0;
  virtual HRESULT BeginMove() = 0;
  virtual HRESULT EndMove() = 0;
  /** The dimensions go back to the view; the empty system is left for its deletion. */
  virtual HRESULT Explode(int flag) = 0;
  /** A further dimension from the selection shared by the system, or from its last one, to the given one. */
  virtual HRESULT AddDimension(const ZolAnnSelection* to, int complementarySector, int associative,
                               ZolIDrwDimDimension_var& dimension) = 0;
};

template <class T>
struct TieZolIDrwDimSystemMdl : ZolTie<ZolIDrwDimSystemMdl, T> {
  using ZolTie<ZolIDrwDimSystemMdl, T>::ZolTie;
  HRESULT Move(const ZolMathVector2D& alongAcross, int code, int flag) override
  {
    return this->Target()->Move(alongAcross, code, flag);
  }
  HRESULT Update() override { return this->Target()->Update(); }
  HRESULT BeginMove() override { return this->Target()->BeginMove(); }
  HRESULT EndMove() override { return this->Target()->EndMove(); }
  HRESULT Explode(int flag) override { return this->Target()->Explode(flag); }
  HRESULT AddDimension(const ZolAnnSelection* to, int complementarySector, int associative,
                       ZolIDrwDimDimension_var& dimension) override
  {
    return this->Target()->AddDimension(to, complementarySector, associative, dimension);
  }
};

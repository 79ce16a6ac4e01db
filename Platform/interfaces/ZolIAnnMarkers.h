#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIAnnMarkers);

/** One of the symbols at the ends of a dimension line. */
class ZolIAnnMarker : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnMarker);

public:
  virtual HRESULT GetPosition(ZolMathPoint2D& position) = 0;
  virtual HRESULT CanInvert(unsigned char& can) = 0;
  virtual HRESULT Invert() = 0;
  virtual HRESULT SetSymbol(int symbol) = 0;
  virtual HRESULT GetSymbol(int& symbol) = 0;
  /** Whether it stands at the far end of a foreshortened line. */
  virtual HRESULT IsForeshortened(unsigned char& foreshortened) = 0;
};

template <class T>
struct TieZolIAnnMarker : ZolTie<ZolIAnnMarker, T> {
  using ZolTie<ZolIAnnMarker, T>::ZolTie;
  HRESULT GetPosition(ZolMathPoint2D& position) override { return this->Target()->GetPosition(position); }
  HRESULT CanInvert(unsigned char& can) override { return this->Target()->CanInvert(can); }
  HRESULT Invert() override { return this->Target()->Invert(); }
  HRESULT SetSymbol(int symbol) override { return this->Target()->SetSymbol(symbol); }
  HRESULT GetSymbol(int& symbol) override { return this->Target()->GetSymbol(symbol); }
  HRESULT IsForeshortened(unsigned char& foreshortened) override
  {
    return this->Target()->IsForeshortened(foreshortened);
  }
};

/** The symbols of a dimension line. */
class ZolIAnnMarkers : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnMarkers);

public:
  /** One or two, each with a reference for the caller. */
  virtual HRESULT GetMarkers(ZolListPtrZolIAnnMarker& markers) = 0;
};

template <class T>
struct TieZolIAnnMarkers : ZolTie<ZolIAnnMarkers, T> {
  using ZolTie<ZolIAnnMarkers, T>::ZolTie;
  HRESULT GetMarkers(ZolListPtrZolIAnnMarker& markers) override
  {
    return this->Target()->GetMarkers(markers);
  }
};

#pragma once
#include <vector>

#include "ZolBaseUnknown.h"

class ZolGraphicMaterial;
ZOL_FORWARD(ZolIDrwColoringPattern, ZolIDrwDottingPattern, ZolIDrwHatchingPattern, ZolIDrwMotifPattern,
            ZolIDrwPattern);

/** How an area is filled. Lengths are millimetres of the sheet, angles degrees from its x axis; colours have red in their
 * highest byte, then green, blue and alpha. */
struct DrwPatternDescription {
  enum Kind : int { Hatching = 1, Dotting = 2, Coloring = 3, Motif = 4 };
  /** Parallel lines. */
  struct Family {
    double angle = 45;
    double pitch = 4;
    double offset = 0;  // of one line from the origin, to the left as it runs
    int thickness = 1, lineType = 1;
    unsigned int color = 0x000000FF;
    bool operator==(const Family&) const = default;
  };

  DrwPatternDescription(Kind kind = Hatching) : kind(kind) {}
  bool operator==(const DrwPatternDescription&) const = default;

  Kind kind;
  unsigned int color = 0x000000FF;                        // of dots, or of the whole area
  std::vector<Family> families = std::vector<Family>(1);  // of hatching
  double pitch = 3;                                       // of dotting
  int isStaggered = 1;                                    // every other row is shifted by half the pitch
};

/** What fills an area. Besides this interface it offers that of its kind. */
class ZolIDrwPattern : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwPattern);

public:
  virtual HRESULT GetDescription(DrwPatternDescription& description) = 0;
  /** The kind cannot change. */
  virtual HRESULT SetDescription(const DrwPatternDescription& description) = 0;
};

class ZolIDrwHatchingPattern : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwHatchingPattern);
};

class ZolIDrwDottingPattern : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDottingPattern);
};

class ZolIDrwColoringPattern : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwColoringPattern);

public:
  /** Red in the highest byte, then green, blue and alpha. */
  virtual HRESULT SetColor(unsigned int color) = 0;
};

class ZolIDrwMotifPattern : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwMotifPattern);

public:
  /** The picture that is repeated, as a new reference. At scale 1 it has the size of a motif on the sheet. */
  virtual ZolGraphicMaterial* GetGraphicMaterial(double scale) = 0;
};

template <class T>
struct TieZolIDrwPattern : ZolTie<ZolIDrwPattern, T> {
  using ZolTie<ZolIDrwPattern, T>::ZolTie;
  HRESULT GetDescription(DrwPatternDescription& description) override
  {
    return this->Target()->GetDescription(description);
  }
  HRESULT SetDescription(const DrwPatternDescription& description) override
  {
    return this->Target()->SetDescription(description);
  }
};

template <class T>
struct TieZolIDrwHatchingPattern : ZolTie<ZolIDrwHatchingPattern, T> {
  using ZolTie<ZolIDrwHatchingPattern, T>::ZolTie;
};

template <class T>
struct TieZolIDrwDottingPattern : ZolTie<ZolIDrwDottingPattern, T> {
  using ZolTie<ZolIDrwDottingPattern, T>::ZolTie;
};

template <class T>
struct TieZolIDrwColoringPattern : ZolTie<ZolIDrwColoringPattern, T> {
  using ZolTie<ZolIDrwColoringPattern, T>::ZolTie;
  HRESULT SetColor(unsigned int color) override { return this->Target()->SetColor(color); }
};

template <class T>
struct TieZolIDrwMotifPattern : ZolTie<ZolIDrwMotifPattern, T> {
  using ZolTie<ZolIDrwMotifPattern, T>::ZolTie;
  ZolGraphicMaterial* GetGraphicMaterial(double scale) override
  {
    return this->Target()->GetGraphicMaterial(scale);
  }
};

#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;

/** The texts that show the names of views, and where they stand. */
class ZolDlcViewTextToolbox {
public:
  /** To which side of its view, and how far along it. The drafting standards say: below the middle. */
  enum Alignment : int {
    BelowMiddle = 1,
    BelowLeft = 2,
    BelowRight = 3,
    AboveMiddle = 4,
    AboveLeft = 5,
    AboveRight = 6
  };

  /** Places the name text of the view, which gets one with its name when it has none. S_FALSE for a sheet's own views. */
  static HRESULT CreateAndPositionViewText(const ZolBaseUnknown_var& view, ZolPathElement* path,
                                           unsigned char, unsigned char);
  // S_FALSE for a view without name text.
  static HRESULT PositionViewText(const ZolBaseUnknown_var& view, ZolPathElement* path, int alignment);
  static HRESULT PositionViewTextAccordingToStandard(const ZolBaseUnknown_var& view, ZolPathElement* path);
};

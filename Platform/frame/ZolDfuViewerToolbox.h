#pragma once
#include "ZolViewer.h"

class ZolIView;

class ZolDfuViewerToolbox {
public:
  /** Of the current editor, or of a window on the given one; null without a window. */
  static ZolViewer* GetCurrentViewer(ZolFrmEditor* editor = nullptr);
  /** Sheet coordinates; the margin is in percent of the box. */
  static HRESULT ReframeOnCoordinates(ZolViewer* viewer, float xMin, float xMax, float yMin, float yMax,
                                      int margin, int animate);
  /** Viewers draw thicknesses and line types by their numbers, the same for every view. */
  static HRESULT ApplyThicknessAndLinetypesOnViewer(ZolViewer* viewer, ZolIView* view)
  {
    return viewer && view ? S_OK : E_INVALIDARG;
  }
};

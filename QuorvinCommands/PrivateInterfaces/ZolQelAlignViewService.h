#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDftViewPositioning, ZolIView);

/**
 * Moves and turns views so that an element of one meets an element of another. All points and lines are given on the sheet,
 * and those of the moved view come back where they are then. Nothing is undone when a later step fails.
 */
class ZolQelAlignViewService {
public:
  enum ElementTypeForViewAlignment : int { PointElement = 0, LineElement = 1 };

  /** Lines that are parallel come to lie on each other; of others the moved one becomes parallel to the reference. */
  static HRESULT AlignViews(const ZolIDftViewPositioning_var& referenceView,
                            const ZolIDftViewPositioning_var& view, ZolMathLine2D& reference,
                            ZolMathLine2D& line);
  static HRESULT AlignViews(const ZolIDftViewPositioning_var& referenceView,
                            const ZolIDftViewPositioning_var& view, ZolMathLine2D& reference,
                            ZolMathPoint2D& point);
  static HRESULT AlignViews(const ZolIDftViewPositioning_var& referenceView,
                            const ZolIDftViewPositioning_var& view, ZolMathPoint2D& reference,
                            ZolMathPoint2D& point);
  /** The line keeps its old coordinates. */
  static HRESULT AlignViews(const ZolIDftViewPositioning_var& referenceView,
                            const ZolIDftViewPositioning_var& view, ZolMathPoint2D& reference,
                            ZolMathLine2D& line);

  /** Of the view, and of all views of its sheet that follow it. */
  static HRESULT BreakAssociativity(const ZolIDftViewPositioning_var& view);
  /** A later update of the view then keeps its place. */
  static HRESULT SetGenerativeAlgoPosOnMakeUp(const ZolIView_var& view);

  /** What a picked element is aligned by. Of a line the end nearest to the pick comes first. S_FALSE, with nothing written, for
   * what is neither point, line nor circle. */
  static HRESULT GetDataFromSelection(ZolBaseUnknown_var& element, ZolMathPoint2D& picked,
                                      const ZolIView_var& view, ElementTypeForViewAlignment& type,
                                      ZolMathPoint2D& first, ZolMathPoint2D& second);
  /** The segment of its profile nearest to the pick. Without one near enough the points keep their values. */
  static HRESULT GetLineFromCallout(ZolBaseUnknown_var& callout, const ZolIView_var& view,
                                    ZolMathPoint2D& picked, ZolMathPoint2D& first, ZolMathPoint2D& second);

private:
  static HRESULT GetViewPosition(const ZolIDftViewPositioning_var& view, ZolMathPoint2D& position,
                                 double& angle);
  static HRESULT SetViewPosition(const ZolIDftViewPositioning_var& view, const ZolMathPoint2D& position,
                                 double angle);
};

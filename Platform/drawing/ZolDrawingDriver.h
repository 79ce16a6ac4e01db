#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"
#include "ZolVrnScale.h"

class ZolFrmWindow;
class ZolMathPoint;
class ZolMathVector;
class ZolPlaneCurve;
ZOL_FORWARD(ZolIDrawing, ZolISheet, ZolIView);

/**
 * Sets drawings up for tests, which then work on them through the interfaces that commands use. Nothing done here is the
 * user's work, so nothing of it can be undone.
 */
class ZolDrawingDriver {
public:
  /** A document with window, 2D viewer and editor, all current. It has one sheet, whose main view is current. Layout 1: a
   * 2D layout. */
  static ZolIDrawing_var NewDrawing(int layout = 0);
  /** A further window of the drawing, on its 3D content, current too: seen along a direction, with another one upwards, both of
   * unit length. 4 pixels are one unit. */
  static ZolFrmWindow* Add3DWindow(const ZolIDrawing_var& drawing, const ZolMathPoint& origin,
                                   const ZolMathVector& sight, const ZolMathVector& up);

  // What is added becomes current.
  static ZolISheet_var AddSheet(const ZolIDrawing_var& drawing, const ZolUnicodeString& name,
                                int isDetail = 0);
  static ZolIView_var AddView(const ZolISheet_var& sheet, int type, const ZolMathPoint2D& position,
                              double angle = 0, double scale = 1);
  /** On an empty sheet: a detail that came without one. */
  static ZolIView_var AddDetail(const ZolISheet_var& sheet, const ZolUnicodeString& name);

  /** Null for a detail that would come to hold itself. */
  static ZolBaseUnknown_var AddDitto(const ZolIView_var& view, const ZolIView_var& detail, const double t[6]);
  /** Of a type that fits the points: of a length the ends, of an angle the apex and a point on each side, of a circle the
   * centre and a point on it. */
  static ZolIDrwDimDimension_var AddDimension(const ZolIView_var& view, int type,
                                              const std::vector<ZolMathPoint2D>& points);
  /** Although it is in no system. */
  static void SetCumulated(const ZolIDrwDimDimension_var& dimension, int on);
  /** Kind 0 section, 1 projection, 2 detail, 3 plain line, 4 break. It has its letters. The specification is the view that it
   * produces, or an object of the test. */
  static ZolBaseUnknown_var AddCallout(const ZolIView_var& view, int kind, const ZolMathPoint2D& p1,
                                       const ZolMathPoint2D& p2, ZolBaseUnknown* specification = nullptr);
  /** A projected edge, or vertex for a null curve, that shows a 3D object. */
  static ZolBaseUnknown_var AddGeneratedItem(const ZolIView_var& view, const ZolPlaneCurve* curve,
                                             const ZolMathPoint2D& place, ZolBaseUnknown* linked = nullptr,
                                             ZolBaseUnknown* geometry = nullptr);

  /** A face of the part that ends in a projected edge; the codes are those of ZolDftBRepToolBox. */
  static void AddFace(const ZolBaseUnknown_var& edge, int viewing, int surface, ZolBaseUnknown* face);
  /** Of the cylinder whose side is seen as this edge. */
  static void SetAxis(const ZolBaseUnknown_var& edge, const ZolMathPoint2D& from, const ZolMathPoint2D& to);

  static void SetViewState(const ZolIView_var& view, int locked, int updateStatus, int isolated);
  /** The visualization filter of a layout view, as an object with a name. Not referenced. A displaying one shows only what it
   * lists. */
  static ZolBaseUnknown* NewFilterOwner(const ZolIView_var& view, const ZolUnicodeString& name,
                                        bool isDisplaying = false);
  /** What it shows of the 3D model: only with it a view is clipped. */
  static void ShowBackground(const ZolIView_var& view, int shown);
  /** The part of the view between the points is shown elsewhere. */
  static void BreakView(const ZolIView_var& view, const ZolMathPoint2D& low, const ZolMathPoint2D& high,
                        const ZolMathVector2D& shift);
  /** Kind 1 no true dimensions, 2 approximate, others exact. */
  static void SetGeneration(const ZolIView_var& view, ZolBaseUnknown* generation, int kind);
  static void SetSheetFormat(const ZolISheet_var& sheet, double width, double height);
  static void SetSheetLocked(const ZolISheet_var& sheet, int locked);
  /** Drawings count as saved until a test says otherwise. */
  static void SetSaved(const ZolIDrawing_var& drawing, int saved);
  static void SetModelScale(const ZolIDrawing_var& drawing, ZolVrnScale scale);
  /** A style of generated views; without a view nothing uses it. */
  static void AddViewStyle(const ZolIDrawing_var& drawing, const ZolUnicodeString& name,
                           const ZolBaseUnknown_var& view = {});
  /** 1 at first; 0 without such a style. */
  static int GetViewStyleRevision(const ZolIDrawing_var& drawing, const ZolUnicodeString& name);
  static void SaveViewStyleFile(const ZolUnicodeString& name, int revision);
  /** What becomes of the next axis lines, center lines and threads: null, or one that follows no element. */
  enum DressUpResult { DressUpSucceeds, DressUpFails, DressUpIsLoose };
  static void SetDressUpResult(DressUpResult result);
  static int CountChildren(const ZolIView_var& view, const char* componentName);
  /** Closes all documents. */
  static void Reset();
};

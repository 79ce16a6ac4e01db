#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"
#include "ZolString.h"

class ZolBarView;
class ZolFrmEditor;

/** The bar beside an annotation that was placed on a hot point: it offers the places of the annotation that may lie
 * there. There is one in the process. */
class ZolQelAnchorPointManager : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAnchorPointManager);

public:
  /** Null when there is none and none is to be made. Not referenced. */
  static ZolQelAnchorPointManager* GetManager(unsigned char create);
  /** With its bar. */
  static void DeleteManager();
  /** At the end of a command: the bar goes with the handles that its annotation gets now, or at once if it gets none. */
  static void LeaveToHandles(ZolFrmEditor* editor);
  /** Once no command runs: it is selected in the current window, which is not being closed, on the sheet shown there, and
   * not locked. */
  static bool GetsHandles(ZolFrmEditor* editor, const ZolBaseUnknown_var& annotation);

  /** At a point of the sheet. The places are counted row by row from 1, the top left one; fewer than two need no bar. */
  HRESULT CreateBarView(const ZolMathPoint2D& point, const ZolBaseUnknown_var& annotation,
                        const ZolRawCollint& allowedAnchors);
  HRESULT DestroyBarView();
  /** The user has pressed the button of this name. */
  void Execute(const ZolString& buttonName);

private:
  ZolQelAnchorPointManager() = default;

  ZolBaseUnknown_var _annotation;
  ZolVar<ZolBarView> _bar;
  static ZolVar<ZolQelAnchorPointManager> s_manager;
};

#pragma once
#include "ViewTest.h"
#include "ZolCalloutObject.h"
#include "ZolCommand.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolTextObject.h"
#include "ZolViewerDriver.h"

/** A view at (100, 100) on the sheet with a section along its x axis, and the view that this produces at (300, 100). */
class CalloutsTest : public ViewTest {
protected:
  typedef std::vector<ZolMathPoint2D> Points;

  CalloutsTest() : ViewTest({100, 100}, ZolMathPoint2D(300, 100))
  {
    SetOption("SnapToPaperGridSetting", 0);
    AddLine(other, {0, 0}, {30, 40});
    callout = Add(0, {0, 0}, {60, 0}, other);
  }

  ZolVar<ZolCalloutObject> Add(int kind, const ZolMathPoint2D& first, const ZolMathPoint2D& last,
                               ZolBaseUnknown* specification = nullptr)
  {
    return ZolSysDynamicCast<ZolCalloutObject>(
        ZolDrawingDriver::AddCallout(view, kind, first, last, specification));
  }
  /** On the sheet. */
  static ZolMathPoint2D GetText(const ZolCalloutObject& callout, int number = 1)
  {
    double x = 0, y = 0;
    callout.FindChild<ZolTextObject>(number)->GetPosition(x, y);
    return {x + 100, y + 100};
  }
  static void Edit(const ZolMathPoint2D& at = {130, 100}) { ZolViewerDriver::DoubleClick(at); }
  static bool PressBar(const char* item)
  {
    return ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("BarView"), item);
  }
  static ZolString GetActive()
  {
    return ZolEngine::GetActiveCommand() ? ZolEngine::GetActiveCommand()->GetName() : "";
  }
  /** The handles of the profile that the user can drag now. */
  static bool IsEdited() { return GetHandlePlaces().count("CalloutPointHandle1") > 0; }

  ZolVar<ZolCalloutObject> callout;
};

#pragma once
#include "DrawingTest.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwText.h"
#include "ZolSettingRepository.h"

/** Texts and leaders in a view whose grid has a step of 5. A text "Hello" is 10.5 wide and 3.5 high, and hangs from its top
 * left corner. Points snap over 20 pixels, which are 5 millimetres. */
class PlacementTest : public DrawingTest {
protected:
  PlacementTest()
  {
    Set("PaperGridSpacingSetting", 5.0);
    Set("SnapToPaperGridSetting", 1);
    Set("SnapOnDirectionSetting", 1);
  }

  template <class T>
  static void Set(const char* key, T value)
  {
    ZolSettingRepository::GetRepository("DraftingOptions")->WriteAttr(key, &value);
  }
  ZolIDrwText_var AddText(double x, double y)
  {
    return ZolIAnnBaseFactory_var(view)->CreateText(x, y, "Hello");
  }
  static ZolIDrwLeader_var AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                                     int location)
  {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(annotation)->AddLeader(location, end, leader, -1);
    return leader;
  }
  /** With options beside the element. */
  ZolVar<ZolPathElement> GetPath(const ZolBaseUnknown_var& element, ZolBaseUnknown* options = nullptr) const
  {
    const ZolVar<ZolPathElement> path =
        ZolTake(new ZolPathElement(MakePath({drawing, sheet, view, element})));
    if (options) path->AddBrotherElement(options, element);
    return path;
  }
  static ZolMathPoint2D GetPosition(const ZolIDrwAnnotation_var& annotation)
  {
    return annotation->GetPosition();
  }
};

#define EXPECT_POINT(X, Y, point) \
  EXPECT_LT(ZolMathPoint2D(X, Y).DistanceTo(point), 1e-6) << #point << " is " << testing::PrintToString(point)

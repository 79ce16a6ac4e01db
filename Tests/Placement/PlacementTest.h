#pragma once
#include "AnnotatedDrawingTest.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolSettingRepository.h"

/** The view has a grid with a step of 5. Points snap over 20 pixels, which are 5 millimetres. */
class PlacementTest : public AnnotatedDrawingTest {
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
};

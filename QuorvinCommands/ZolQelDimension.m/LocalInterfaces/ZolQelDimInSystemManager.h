#pragma once
#include "ZolQelGroupManager.h"

/** Lets the user choose whether he moves a whole dimension system or one of its dimensions. */
class ZolQelDimInSystemManager : public ZolQelGroupManager {
  ZOL_CLASS(ZolQelDimInSystemManager);

public:
  explicit ZolQelDimInSystemManager(ZolPathElement* systemPath);

protected:
  int GetManipulationMode(ZolPathElement* path) override;
  /** What is selected changes from dimensions to their systems, or back. */
  void SetManipulationMode(unsigned char asGroup) override;
  void ApplyManipulationMode(unsigned char asGroup, const ZolUnicodeString& undoTitle) override;
  ZolCommand* CreateSpecificManipulators(ZolPathElement* path) override;
};

#pragma once
#include "ZolIDuiGroupItemManipulatable.h"

/** An annotation as a member of a group: the handles of its agent belong to those of the group. */
class ZolEDrwAnnotationDuiGroupItemManipulatable : public ZolDuiGroupItemManipulatableAdapter {
  ZOL_CLASS(ZolEDrwAnnotationDuiGroupItemManipulatable);

public:
  HRESULT GetItemOutline(ZolPathElement*, ZolListValZolMathPoint2D& corners) override;
  ZolRep* GetItemRep(unsigned char& ownRep) override;
  ZolManipulatorAgent* CreateItemManipulator(ZolPathElement* path,
                                             const ZolIQelHandleObservable_var& observable,
                                             unsigned char elementMode) override;
};

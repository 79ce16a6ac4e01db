/*
 * Lets the base panel analyse the picked elements, then strips the measuring constraints from what
 * it offers.
 */
#include "ZolCom2DConstraintPanel.h"

/** Offers no constraints that measure: in a drawing dimensions do that. */
class ZolDrw2DConstraintPanel : public ZolCom2DConstraintPanel {
protected:
  unsigned char AnalyseCst(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                           const ZolBaseUnknown_var& third) override
  {
    if (!ZolCom2DConstraintPanel::AnalyseCst(first, second, third)) return 0;
    for (const char* name : {"Distance", "Length", "Angle", "Radius", "MajorRadius", "MinorRadius",
                             "EquidistantPoint", "CurvilinearDistance", "Equal"})
      _offered.RemoveValue(name);
    // When measuring constraints were the sole ones found, the answer is 0, as if nothing had been
    // found.
    return _offered.Size() > 0;
  }
};

ZOL_FACTORY(ZolDrw2DConstraintPanel);

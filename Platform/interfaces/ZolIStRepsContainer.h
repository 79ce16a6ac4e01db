#pragma once
#include "ZolBaseUnknown.h"

class Zol3DRep;
ZOL_FORWARD(ZolIStRepsContainer);

/** Holds what an analysis shows. */
class ZolIStRepsContainer : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIStRepsContainer);

public:
  /** With all that is held; for whoever shows it, who also destroys it. */
  virtual Zol3DRep* GetRep() = 0;
  /** Answers the one that was held before. Null: nothing is shown any more. */
  virtual Zol3DRep* SetRep(Zol3DRep* rep) = 0;
};

template <class T>
struct TieZolIStRepsContainer : ZolTie<ZolIStRepsContainer, T> {
  using ZolTie<ZolIStRepsContainer, T>::ZolTie;
  Zol3DRep* GetRep() override { return this->Target()->GetRep(); }
  Zol3DRep* SetRep(Zol3DRep* rep) override { return this->Target()->SetRep(rep); }
};

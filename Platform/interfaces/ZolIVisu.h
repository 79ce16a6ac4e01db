#pragma once
#include "ZolBaseUnknown.h"

class ZolNotification;
class ZolRep;
ZOL_FORWARD(ZolI2DGeoVisu, ZolI3DGeoVisu, ZolIVisu);

/** How an object shows itself. A viewpoint is attached for one of the derived interfaces. */
class ZolIVisu : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVisu);

public:
  /** The present rep, built on first demand; null when there is nothing to show. No reference is added, and it is good
   * until the object changes. */
  virtual ZolRep* GiveRep() = 0;
  /** 1: the rep shows the change already. 0: it must be built again. */
  virtual int ModifyRep(const ZolNotification& notification) = 0;
  /** Destroys the rep; the next GiveRep builds a new one. */
  virtual void UnreferenceRep() = 0;
};

class ZolI2DGeoVisu : public ZolIVisu {
  ZOL_INTERFACE(ZolI2DGeoVisu, ZolIVisu);
};

class ZolI3DGeoVisu : public ZolIVisu {
  ZOL_INTERFACE(ZolI3DGeoVisu, ZolIVisu);
};

template <class Interface, class T>
struct TieOfZolIVisu : ZolTie<Interface, T> {
  using ZolTie<Interface, T>::ZolTie;
  ZolRep* GiveRep() override { return this->Target()->GiveRep(); }
  int ModifyRep(const ZolNotification& notification) override
  {
    return this->Target()->ModifyRep(notification);
  }
  void UnreferenceRep() override { this->Target()->UnreferenceRep(); }
};

template <class T>
struct TieZolIVisu : TieOfZolIVisu<ZolIVisu, T> {
  using TieOfZolIVisu<ZolIVisu, T>::TieOfZolIVisu;
};

template <class T>
struct TieZolI2DGeoVisu : TieOfZolIVisu<ZolI2DGeoVisu, T> {
  using TieOfZolIVisu<ZolI2DGeoVisu, T>::TieOfZolIVisu;
};

template <class T>
struct TieZolI3DGeoVisu : TieOfZolIVisu<ZolI3DGeoVisu, T> {
  using TieOfZolIVisu<ZolI3DGeoVisu, T>::TieOfZolIVisu;
};

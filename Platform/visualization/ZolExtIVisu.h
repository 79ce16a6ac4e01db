#pragma once
#include "ZolIVisu.h"
#include "ZolRep.h"

/**
 * Base of every visualization extension: keeps the rep of the extended object.
 * A derived class is registered on the object's component and bound to ZolI2DGeoVisu by a tie; as a rule it only
 * overrides BuildRep.
 */
class ZolExtIVisu : public ZolBaseUnknown {
  ZOL_CLASS(ZolExtIVisu);

public:
  ZolExtIVisu();
  explicit ZolExtIVisu(const IID& served);
  ~ZolExtIVisu() override;

  /** Derived classes return a new rep, which belongs to the extension from then on; null shows nothing. It may run
   * while the object's data are incomplete. */
  virtual ZolRep* BuildRep() { return nullptr; }
  virtual ZolRep* GiveRep();
  virtual int ModifyRep(const ZolNotification& notification) { return 0; }
  virtual void UnreferenceRep();

  const IID& GetServedInterface() const { return _served; }
  /** How many reps all extensions have built. */
  static unsigned int GetBuildCount() { return s_buildCount; }

private:
  void ApplyProperties(ZolRep& rep) const;

  IID _served;
  ZolVar<ZolRep> _rep;
  bool _isBuilding = false;
  static unsigned int s_buildCount;
};

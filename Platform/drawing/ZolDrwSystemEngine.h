#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwDimSystem);

/** Makes a system of existing dimensions; the caller deletes it, and the system stays. */
class ZolDrwSystemEngine {
public:
  /** The dimensions leave the systems that hold them; one that is empty then goes. Their lines stay where they are. Null when the
   * system cannot be made. */
  static ZolDrwSystemEngine* Create(const ZolListValZolBaseUnknown_var& dimensions, int type, int offsetMode,
                                    double offset, int valueAlignment, double, int);
  void SetAutoFunnel(bool on);
  HRESULT AlignValues();

private:
  explicit ZolDrwSystemEngine(const ZolIDrwDimSystem_var& system) : _system(system) {}
  ZolIDrwDimSystem_var _system;
};

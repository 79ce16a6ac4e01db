#pragma once
#include "ZolOmx.h"

class ZolQelHandle;
class ZolQelHandleInfos;

/** Gives a box manipulator agent corner and side handles of another look. Null, as here, asks for the standard one. */
class ZolQel2DBoxHandleFactory : public ZolOmxSharable {
public:
  ~ZolQel2DBoxHandleFactory() override = default;

  // The description has all but the type. One reference for the caller.
  virtual ZolQelHandle* GetHandleScale(ZolQelHandleInfos& infos) { return nullptr; }
  virtual ZolQelHandle* GetHandleStretch(ZolQelHandleInfos& infos) { return nullptr; }

protected:
  ZolQel2DBoxHandleFactory() = default;
};

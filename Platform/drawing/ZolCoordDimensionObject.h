#pragma once
#include "ZolFramedTextObject.h"

/** A coordinate dimension: its text is where its leader ends, in the view or in space. */
class ZolCoordDimensionObject : public ZolFramedTextObject {
  ZOL_CLASS(ZolCoordDimensionObject);

public:
  explicit ZolCoordDimensionObject(bool isInSpace)
      : ZolFramedTextObject(ZolUnicodeString(), "DftCoordDimension"), _isInSpace(isInSpace)
  {}
  int Is3D() { return _isInSpace; }
  HRESULT DoUpdate() override;
  const char* GetStyleType() const override { return "CoordinateDimension"; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolCoordDimensionObject(*this); }

private:
  const bool _isInSpace;
};

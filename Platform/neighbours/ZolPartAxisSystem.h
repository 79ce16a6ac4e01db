/*
 * Adds a full axis to a part element, whose place is the origin of that axis.
 */
#pragma once
#include "ZolPartElement.h"

/** An axis system of a part. */
class ZolPartAxisSystem : public ZolPartElement {
  ZOL_CLASS(ZolPartAxisSystem);

public:
  /* A caller may pass a shorter list, to make an axis system that offers only one of the
     interfaces. */
  explicit ZolPartAxisSystem(const ZolMathAxis& axis,
                             std::initializer_list<const char*> interfaces = {"ZolIMf3DAxisSystem",
                                                                              "ZolIMeasurableAxisSystem"})
      : ZolPartElement("AxisSystem", interfaces, axis.GetOrigin()), _axis(axis)
  {}
  HRESULT GetAxis(ZolMathAxis& axis) { return axis = _axis, S_OK; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolPartAxisSystem(*this); }

private:
  ZolMathAxis _axis;
};

// Dimensions whose value the user lays down.

#include <algorithm>

#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"
#include "ZolICst.h"

namespace {

// The mode is not stored by itself: a dimension is constrained exactly while its record holds a
// driven value.
class ZolDimensionConstraint : public ZolICst {
  ZOL_CLASS(ZolDimensionConstraint);

public:
  int GetMode() override
  {
    return Dimension().GetRecord().driven ? ZolCstVal_Mode_Constrained : ZolCstVal_Mode_Measured;
  }
  HRESULT SetMode(int mode) override
  {
    if (mode == GetMode()) return S_OK;
    // Read before the change, so that a dimension which becomes constrained starts with the value
    // it shows.
    const double shown = Dimension().GetStoredValue();
    return Dimension().Modify([=](ZolDimensionRecord& record) {
      record.driven = mode == ZolCstVal_Mode_Constrained ? std::optional(shown) : std::nullopt;
    });
  }
  double GetValue() override { return Dimension().GetConstraintValue(); }
  HRESULT SetValue(int index, double value) override
  {
    ZOL_CHECK_TRUE(index == 1, return E_INVALIDARG);
    if (GetMode() != ZolCstVal_Mode_Constrained) return E_FAIL;
    // The record keeps the shown value, not the given one: with a factor of 2, a value of 20 is
    // stored as 10.
    const double shown = value / ZolGetDrivingFactor(Dimension().GetRecord().type);
    return Dimension().Modify([=](ZolDimensionRecord& record) { record.driven = shown; });
  }

private:
  // Dereferenced without a test, which relies on the extension sitting on a ZolDimensionObject, as
  // it is registered below.
  ZolDimensionObject& Dimension() const { return *ZolDimensionObject::Find(this); }
};

ZOL_REGISTER(ZolDimensionConstraint, CodeExtension, ZolICst, "ZolDimensionObject");

}  // namespace

ZOL_BOA(ZolICst, ZolDimensionConstraint);

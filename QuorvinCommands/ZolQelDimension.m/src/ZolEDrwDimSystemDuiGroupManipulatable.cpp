/*
 * Lets a dimension system be handled as one group that is dragged as a whole. The group consists
 * of the system's dimensions, and both its origin and its move are taken from the reference
 * dimension.
 */
#include "ZolDimSystemMove.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIDuiGroupManipulatable.h"

/** A dimension system as a group of dimensions. */
class ZolEDrwDimSystemDuiGroupManipulatable : public ZolDuiGroupManipulatableAdapter {
  ZOL_CLASS(ZolEDrwDimSystemDuiGroupManipulatable);

public:
  HRESULT GetGroupElements(ZolListValZolBaseUnknown_var& elements) override;
  /** The value of the dimension that the others follow. */
  HRESULT GetGroupOrigin(ZolMathPoint2D& origin) override;
  HRESULT MoveGroup(const ZolMathTransformation2D& move) override;

private:
  ZolIDrwDimDimension_var GetReference() const;
};

ZOL_REGISTER(ZolEDrwDimSystemDuiGroupManipulatable, CodeExtension, ZolIDuiGroupManipulatable, "DrwDimSystem");
ZOL_BOA(ZolIDuiGroupManipulatable, ZolEDrwDimSystemDuiGroupManipulatable);

HRESULT ZolEDrwDimSystemDuiGroupManipulatable::GetGroupElements(ZolListValZolBaseUnknown_var& elements)
{
  const ZolIDrwDimSystem_var system = GetImpl();
  ZOL_CHECK_HANDLER(system, return E_UNEXPECTED);
  return system->GetDimensions(elements);
}

ZolIDrwDimDimension_var ZolEDrwDimSystemDuiGroupManipulatable::GetReference() const
{
  const ZolIDrwDimLineUp_var system = GetImpl();
  ZolIDrwDimDimension_var reference;
  if (system) system->GetReferenceDimension(reference);
  // Without an action given here, the method goes on and returns the empty handle, so both callers
  // test it themselves.
  ZOL_CHECK_HANDLER(reference);
  return reference;
}

HRESULT ZolEDrwDimSystemDuiGroupManipulatable::GetGroupOrigin(ZolMathPoint2D& origin)
{
  const ZolIDrwDimDimension_var reference = GetReference();
  if (!reference) return E_UNEXPECTED;
  origin = ZolGetShownValuePlace(reference);
  // The origin is filled in although the result is not S_OK. SUCCEEDED accepts S_FALSE, but a
  // comparison with S_OK does not.
  return S_FALSE;
}

HRESULT ZolEDrwDimSystemDuiGroupManipulatable::MoveGroup(const ZolMathTransformation2D& move)
{
  const ZolIDrwDimDimension_var reference = GetReference();
  const ZolIDrwDimSystemMdl_var system = GetImpl();
  ZolMathPoint2D origin;
  ZOL_CHECK_HANDLER(reference && system, return E_UNEXPECTED);
  // The move is expressed as the old and the new place of the reference value. A value at (10, 20)
  // and a translation of (5, 0) give the target (15, 20). Only the translation of the
  // transformation counts.
  reference->GetValuePosition(0, origin);
  return system->Move(ZolGetSystemMove(reference, origin, origin + move.GetTranslation()), 2, 1);
}

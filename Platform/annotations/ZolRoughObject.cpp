/*
 * Keeps the settings of a roughness symbol within their ranges and lets the symbol hang below its
 * tip when it is inverted, with its followers moved along.
 */
#include "ZolRoughObject.h"

#include "ZolIDftTextRange.h"
#include "ZolTextRangeObject.h"

ZOL_COMPONENT("DftRough", "DrwRough");
ZOL_COMPONENT("DrwRough", "DrwAnnotationComponent");
ZOL_REGISTER(ZolRoughObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDftRough, ZolRoughObject);
ZOL_TIE(ZolIDftRoughModel, ZolRoughObject);

ZolRoughObject::ZolRoughObject() : ZolAnnotationObject("DftRough")
{
  // Makes the texts at once, as GetTextRange only finds and never adds. The bounds rely on the
  // order of the enumeration.
  for (int number = DftRoughFirstRequirement; number <= DftRoughMinimum; ++number)
    ZolTextRangeObject::FindOrAdd(*this, 0, number);
}

HRESULT ZolRoughObject::GetTextRange(DftRoughnessText number, ZolIDftTextRange_var& range)
{
  range = ZolTextRangeObject::Find(*this, 0, number);
  ZOL_CHECK_HANDLER(range, return E_INVALIDARG);
  return S_OK;
}

void ZolRoughObject::TurnOver()
{
  Assign(_isInverted, !_isInverted);
  MoveFollowers();
}

HRESULT ZolRoughObject::SetInverted(unsigned char on)
{
  // Any value but 0 counts as on, so 2 on an inverted symbol changes nothing. The orientation is
  // recorded even then.
  if (_isInverted != (on != 0)) TurnOver();
  if (auto* const orientation = FindChild<ZolAssociativeOrientation>()) orientation->Record();
  return S_OK;
}

HRESULT ZolRoughObject::SetMode(int mode)
{
  ZOL_CHECK_TRUE(mode >= 0 && mode <= 7, return E_INVALIDARG);
  Assign(_mode, mode);
  return S_OK;
}

HRESULT ZolRoughObject::GetType(int index, int& type)
{
  ZOL_CHECK_TRUE(index == 0, return E_INVALIDARG);
  type = _type;
  return S_OK;
}

HRESULT ZolRoughObject::SetType(int index, int type)
{
  ZOL_CHECK_TRUE(index == 0 && type >= 0 && type <= 3, return E_INVALIDARG);
  Assign(_type, type);
  return S_OK;
}

ZolAnnotationBox ZolRoughObject::GetBox()
{
  ZolAnnotationBox box = ZolAnnotationObject::GetBox();
  // With a height of 10 and the corner at 0, the box runs from -10 to 0, so the tip stays where it
  // was.
  if (_isInverted) box.corner -= box.height;  // it hangs from its tip
  return box;
}

ZolMathVector2D ZolRoughObject::GetContentSize()
{
  // The symbol itself; its texts stand around it.
  const double size = GetLook().characters.FontSize;
  return {Width * size, Height * size};
}

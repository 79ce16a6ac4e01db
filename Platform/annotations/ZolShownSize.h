#pragma once
#include "ZolTextLook.h"

/** How large characters are drawn: raised and lowered ones are smaller than their font size. */
inline double ZolGetShownSize(const ZolCharacterLook& look)
{
  constexpr double OfScripts = 0.6;
  return look.FontSize * (look.Superscript || look.Subscript ? OfScripts : 1);
}

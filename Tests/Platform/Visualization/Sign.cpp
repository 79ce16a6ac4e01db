/*
 * Binds the sign to its two extensions and builds its rep, a bag around one text. An empty text
 * gives null, so a sign can have no rep.
 */
#include "Sign.h"

ZOL_REGISTER(Sign, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(SignVisu, DataExtension, ZolI2DGeoVisu, "Sign");
ZOL_TIE(ZolI2DGeoVisu, SignVisu);
ZOL_REGISTER(SignEvents, DataExtension, ZolIModelEvents, "Sign");
ZOL_TIE(ZolIModelEvents, SignEvents);

ZolRep* SignVisu::BuildRep()
{
  auto* const sign = ZolSysDynamicCast<Sign>(GetImpl());
  if (sign->text.IsEmpty()) return nullptr;
  auto* const bag = new Zol2DBagRep;
  bag->AddChild(new Zol2DAnnotationTextRep(sign->place, sign->text, 5, 10));
  return bag;
}

#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolRoughObject.h"
#include "ZolTextRangeObject.h"

/** A roughness symbol stands on its tip, with its texts around it. */
class ZolRoughVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolRoughVisu);

protected:
  void Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&) override;
};
ZOL_REGISTER(ZolRoughVisu, DataExtension, ZolI2DGeoVisu, "ZolRoughObject");
ZOL_TIE(ZolI2DGeoVisu, ZolRoughVisu);

void ZolRoughVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
  auto& symbol = static_cast<ZolRoughObject&>(annotation);
  const ZolAnnotationBox box = symbol.GetBox();
  rep.AddBox(box, ZolFillPickOnly);

  // Places are multiples of the height of a character, from the tip.
  const ZolMathVector2D size = symbol.GetContentSize();
  const double character = symbol.GetLook().characters.FontSize;
  const ZolMathVector2D along = box.width * (character / size.GetX()),
                        up = box.height * (character / size.GetY());
  unsigned char isInverted = 0, hasLine = 0, isAllAround = 0;
  symbol.GetInverted(isInverted);
  symbol.GetSpecificationLine(hasLine);
  symbol.GetAllAround(isAllAround);
  const auto at = [&](double x, double y) { return box.At(0.5, 0) + along * x + up * (isInverted ? -y : y); };
  const auto addCircle = [&](double x, double y, double radius) {
    const ZolAnnotationBox around{at(x, y) - (along + up) * radius, along * (2 * radius), up * (2 * radius)};
    constexpr int Circle = 3;
    rep.AddArea(around.GetFrame(Circle), ZolFillOutline);
  };

  constexpr double Arm = 1.4, Slope = 0.577;  // both arms rise by 60 degrees
  rep.AddLine({at(-Arm * Slope, Arm), at(0, 0), at(2 * Arm * Slope, 2 * Arm)});
  int type = 0;
  symbol.GetType(0, type);
  enum { Basic, MachiningRequired, MachiningProhibited };
  if (type == MachiningRequired) rep.AddLine({at(-Arm * Slope, Arm), at(Arm * Slope, Arm)});
  if (type == MachiningProhibited) addCircle(0, 0.93, 0.46);
  if (hasLine) rep.AddLine({at(2 * Arm * Slope, 2 * Arm), at(2 * Arm * Slope + 4, 2 * Arm)});
  if (isAllAround) addCircle(2 * Arm * Slope, 2 * Arm, 0.3);

  static const struct {
    DftRoughnessText number;
    double x, y;
    bool endsThere;
  } Texts[] = {{DftRoughMaximum, -0.9, 1.6, true},           {DftRoughMinimum, -0.9, 0.3, true},
               {DftRoughMachiningAllowance, -0.9, -1, true}, {DftRoughProductionMethod, 1.9, 3, false},
               {DftRoughOtherRequirement, 4, 1.6, false},    {DftRoughCutOff, 1.9, 1.6, false},
               {DftRoughFirstRequirement, 1.9, 0.3, false},  {DftRoughSecondRequirement, 1.9, -1, false}};
  constexpr double CharacterWidth = 0.6;
  for (const auto& [number, x, y, endsThere] : Texts) {
    ZolUnicodeString text;
    if (ZolTextRangeObject* const range = ZolTextRangeObject::Find(symbol, 0, number)) range->GetText(text);
    if (text.IsEmpty()) continue;
    const double width = endsThere ? text.GetLengthInChar() * CharacterWidth : 0;
    rep.AddText(text, box.At(0.5, 0) + along * (x - width) + up * y, up,
                static_cast<unsigned int>(symbol.GetLook().characters.FontColor));
  }
}

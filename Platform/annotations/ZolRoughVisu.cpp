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

  // Places are multiples of the height of a character, from the tip.
  const ZolMathVector2D size = symbol.GetContentSize();
  const double character = symbol.GetLook().characters.FontSize;
  const ZolMathVector2D along = box.width * (character / size.GetX()),
                        up = box.height * (character / size.GetY());
  unsigned char isInverted = 0, hasLine = 0, isAllAround = 0;
  symbol.GetInverted(isInverted);
  symbol.GetSpecificationLine(hasLine);
  symbol.GetAllAround(isAllAround);
  rep.AddBox(isInverted ? ZolAnnotationBox{box.At(0, -1), box.width, box.height} : box, ZolFillPickOnly);
  const auto at = [&](double x, double y) { return box.At(0.5, 0) + along * x + up * (isInverted ? -y : y); };
  const auto addCircle = [&](double x, double y, double radius) {
    const ZolAnnotationBox around{at(x, y) - (along + up) * radius, along * (2 * radius), up * (2 * radius)};
    constexpr int Circle = 3;
    rep.AddArea(around.GetFrame(Circle), ZolFillOutline);
  };

  constexpr double Arm = 1.4, Slope = 0.577;  // both arms rise by 60 degrees
  const auto getText = [&symbol](DftRoughnessText number) {
    ZolUnicodeString text;
    if (ZolTextRangeObject* const range = ZolTextRangeObject::Find(symbol, 0, number)) range->GetText(text);
    return text;
  };
  const auto hasText = [&getText](DftRoughnessText number) { return !getText(number).IsEmpty(); };
  const auto getWidth = [&getText](DftRoughnessText number) {
    constexpr double CharacterWidth = 0.6;
    return getText(number).GetLengthInChar() * CharacterWidth;
  };
  // What stands on the right, from the top, leaves no line empty.
  int lines = 0;
  const auto takeLine = [&](bool isUsed) { return -1.2 - 1.3 * (isUsed ? lines++ : lines); };
  const double other = takeLine(hasText(DftRoughOtherRequirement) || hasText(DftRoughCutOff)),
               first = takeLine(hasText(DftRoughFirstRequirement)),
               second = takeLine(hasText(DftRoughSecondRequirement));
  int mode = 0;
  symbol.GetMode(mode);
  if (mode) ++lines;
  // A third line needs a longer arm, else it would lie beyond the outline.
  const double top = Arm * (isInverted ? 2 : std::max(lines, 2));
  rep.AddLine({at(-Arm * Slope, Arm), at(0, 0), at(top * Slope, top)});
  int type = 0;
  symbol.GetType(0, type);
  enum { Basic, MachiningRequired, MachiningProhibited };
  if (type == MachiningRequired) rep.AddLine({at(-Arm * Slope, Arm), at(Arm * Slope, Arm)});
  if (type == MachiningProhibited) addCircle(0, 0.93, 0.46);
  const double besideCutOff = 0.3 + (hasText(DftRoughCutOff) ? getWidth(DftRoughCutOff) + 0.6 : 0);
  const double longest = std::max({getWidth(DftRoughProductionMethod), getWidth(DftRoughFirstRequirement),
                                   getWidth(DftRoughSecondRequirement),
                                   getWidth(DftRoughOtherRequirement) + besideCutOff - 0.3});
  if (hasLine) rep.AddLine({at(top * Slope, top), at(top * Slope + std::max(4.0, longest + 0.6), top)});
  if (isAllAround) addCircle(top * Slope, top, 0.3);

  // They stay upright, and on the side to which the symbol opens.
  const ZolMathPoint2D right(top * Slope, isInverted ? -top : top);
  const ZolMathPoint2D left(-0.9, isInverted ? 0 : hasText(DftRoughMachiningAllowance) ? 3 * Arm : 2 * Arm);
  const auto add = [&](const ZolUnicodeString& text, double x, double y) {
    rep.AddText(text, box.At(0.5, 0) + along * x + up * y, up,
                static_cast<unsigned int>(symbol.GetLook().characters.FontColor));
  };
  static const char* const Lays[] = {"", "=", "\u27C2", "X", "M", "C", "R", "P"};
  if (mode) add(Lays[mode], 0.9, isInverted ? -1.1 : 0.1);
  const struct {
    DftRoughnessText number;
    const ZolMathPoint2D& from;
    double x, y;
  } texts[] = {{DftRoughMaximum, left, 0, -1.2},
               {DftRoughMinimum, left, 0, -2.5},
               {DftRoughMachiningAllowance, left, 0, -3.8},
               {DftRoughProductionMethod, right, 0.3, 0.2},
               {DftRoughOtherRequirement, right, besideCutOff, other},
               {DftRoughCutOff, right, 0.3, other},
               {DftRoughFirstRequirement, right, 0.3, first},
               {DftRoughSecondRequirement, right, 0.3, second}};
  for (const auto& [number, from, x, y] : texts)
    if (hasText(number))
      add(getText(number), from.GetX() + x - (&from == &left ? getWidth(number) : 0), from.GetY() + y);
}

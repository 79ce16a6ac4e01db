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

namespace {

constexpr double Arm = 1.4, Slope = 0.577;  // both arms rise by 60 degrees

/** Draws one symbol. Places are multiples of the height of a character, from the tip. */
class Pen {
public:
  Pen(ZolRoughObject& symbol, ZolAnnotationRep& rep);
  /** What is picked. */
  void AddGround() { _rep.AddBox(_box, ZolFillPickOnly); }
  void DrawLines();
  void WriteTexts();

private:
  /** The lines of text on the right, from the top; those without text take no room. */
  void CountLines();
  ZolUnicodeString GetText(DftRoughnessText number) const;
  bool HasText(DftRoughnessText number) const { return !GetText(number).IsEmpty(); }
  double GetWidth(DftRoughnessText number) const;
  /** Behind the cut-off, on its line. */
  double GetOtherStart() const;
  ZolMathPoint2D At(double x, double y) const
  {
    return _box.At(0.5, _isInverted ? 1 : 0) + _along * x + _up * y;
  }
  /** The symbol opens upwards, or downwards when it is inverted. */
  ZolMathPoint2D AtOpen(double x, double y) const { return At(x, _isInverted ? -y : y); }
  void DrawCircle(double x, double y, double radius);
  /** Upright, whatever the symbol does. */
  void Write(const ZolUnicodeString& text, double x, double y);

  ZolRoughObject& _symbol;
  ZolAnnotationRep& _rep;
  const ZolAnnotationBox _box;
  const ZolMathVector2D _along, _up;
  unsigned char _isInverted = 0;
  int _lay = 0;
  double _otherLine = 0, _firstLine = 0, _secondLine = 0;  // from the top of the long arm
  double _top = 0;                                         // of that arm
};

Pen::Pen(ZolRoughObject& symbol, ZolAnnotationRep& rep)
    : _symbol(symbol),
      _rep(rep),
      _box(symbol.GetBox()),
      _along(_box.width / ZolRoughObject::Width),
      _up(_box.height / ZolRoughObject::Height)
{
  symbol.GetInverted(_isInverted);
  symbol.GetMode(_lay);
  CountLines();
}

void Pen::CountLines()
{
  int lines = 0;
  const auto takeLine = [&lines](bool isUsed) { return -1.2 - 1.3 * (isUsed ? lines++ : lines); };
  _otherLine = takeLine(HasText(DftRoughOtherRequirement) || HasText(DftRoughCutOff));
  _firstLine = takeLine(HasText(DftRoughFirstRequirement));
  _secondLine = takeLine(HasText(DftRoughSecondRequirement));
  if (_lay) ++lines;
  // A third line needs a longer arm, else it would lie beyond the outline.
  _top = Arm * (_isInverted ? 2 : std::max(lines, 2));
}

ZolUnicodeString Pen::GetText(DftRoughnessText number) const
{
  ZolUnicodeString text;
  if (ZolTextRangeObject* const range = ZolTextRangeObject::Find(_symbol, 0, number)) range->GetText(text);
  return text;
}

double Pen::GetWidth(DftRoughnessText number) const
{
  constexpr double CharacterWidth = 0.6;
  return GetText(number).GetLengthInChar() * CharacterWidth;
}

double Pen::GetOtherStart() const { return HasText(DftRoughCutOff) ? GetWidth(DftRoughCutOff) + 0.6 : 0; }

void Pen::DrawCircle(double x, double y, double radius)
{
  const ZolAnnotationBox around{AtOpen(x, y) - (_along + _up) * radius, _along * (2 * radius),
                                _up * (2 * radius)};
  _rep.AddArea(around.GetFrame(ZolAnnotationBox::CircleFrame), ZolFillOutline);
}

void Pen::Write(const ZolUnicodeString& text, double x, double y)
{
  _rep.AddText(text, At(x, y), _up, _symbol.GetLook().characters);
}

void Pen::DrawLines()
{
  _rep.AddLine({AtOpen(-Arm * Slope, Arm), AtOpen(0, 0), AtOpen(_top * Slope, _top)});
  enum { Basic, MachiningRequired, MachiningProhibited };
  int type = Basic;
  _symbol.GetType(0, type);
  if (type == MachiningRequired) _rep.AddLine({AtOpen(-Arm * Slope, Arm), AtOpen(Arm * Slope, Arm)});
  if (type == MachiningProhibited) DrawCircle(0, 0.93, 0.46);

  unsigned char hasSpecificationLine = 0, isAllAround = 0;
  _symbol.GetSpecificationLine(hasSpecificationLine);
  _symbol.GetAllAround(isAllAround);
  const double longest =
      std::max({GetWidth(DftRoughProductionMethod), GetWidth(DftRoughFirstRequirement),
                GetWidth(DftRoughSecondRequirement), GetWidth(DftRoughOtherRequirement) + GetOtherStart()});
  const double corner = _top * Slope;
  if (hasSpecificationLine)
    _rep.AddLine({AtOpen(corner, _top), AtOpen(corner + std::max(4.0, longest + 0.6), _top)});
  if (isAllAround) DrawCircle(corner, _top, 0.3);
}

void Pen::WriteTexts()
{
  static const char* const Lays[] = {"", "=", "\u27C2", "X", "M", "C", "R", "P"};
  if (_lay) Write(Lays[_lay], 0.9, _isInverted ? -1.1 : 0.1);

  // On the right they begin at the arm, on the left they end at it.
  const double x = _top * Slope + 0.3, y = _isInverted ? -_top : _top;
  const struct {
    DftRoughnessText number;
    double x, y;
  } right[] = {{DftRoughProductionMethod, x, 0.2},
               {DftRoughOtherRequirement, x + GetOtherStart(), _otherLine},
               {DftRoughCutOff, x, _otherLine},
               {DftRoughFirstRequirement, x, _firstLine},
               {DftRoughSecondRequirement, x, _secondLine}};
  for (const auto& text : right)
    if (HasText(text.number)) Write(GetText(text.number), text.x, y + text.y);

  double line = (_isInverted ? 0 : HasText(DftRoughMachiningAllowance) ? 3 * Arm : 2 * Arm) - 1.2;
  for (const auto number : {DftRoughMaximum, DftRoughMinimum, DftRoughMachiningAllowance}) {
    if (HasText(number)) Write(GetText(number), -0.9 - GetWidth(number), line);
    // Below a surface the first one stands beside it, whichever it is.
    if (HasText(number) || !_isInverted) line -= 1.3;
  }
}

}  // namespace

void ZolRoughVisu::Draw(ZolAnnotationObject& annotation, ZolAnnotationRep& rep, Zol2DBagRep&)
{
  Pen pen(static_cast<ZolRoughObject&>(annotation), rep);
  pen.AddGround();
  pen.DrawLines();
  pen.WriteTexts();
}

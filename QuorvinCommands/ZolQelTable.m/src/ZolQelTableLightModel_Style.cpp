// The table under creation takes over a style, and knows the standard that governs it.

#include "ZolDftElementWithStyle.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwTable.h"
#include "ZolIVisProperties.h"
#include "ZolQelTableLightModel.h"

// Copies a drafting style into the light model. The body of the table and its four edge bands are
// filled by the same helper, ApplyBand, which takes its parameters by name prefix. Margins and
// anchor go through ZolIDrwTable on this same object, the angle and the cell texts go straight to
// the model.
class ZolEZolQelTableLightModelDftElementWithStyle : public ZolDftElementWithStyle {
  ZOL_CLASS(ZolEZolQelTableLightModelDftElementWithStyle);

public:
  HRESULT ApplyStyle(ZolIDftStyle* style, int, int context) override;

private:
  /** The parameters of a band begin with the prefix. A band that the style gives no lines stays as it is. */
  static HRESULT ApplyBand(ZolIDftStyle& style, const ZolString& prefix, ZolQelTableLightModel& model,
                           ZolQelTableLightModel::Band band);
};
ZOL_REGISTER(ZolEZolQelTableLightModelDftElementWithStyle, CodeExtension, ZolIDftElementWithStyle,
             "ZolQelTableLightModel");
ZOL_BOA(ZolIDftElementWithStyle, ZolEZolQelTableLightModelDftElementWithStyle);

// Steps run in a fixed order: margins, body, edge bands, anchor, angle, graphic properties. A
// failure ends the method with E_UNEXPECTED and nothing is rolled back, so what was set before it
// stays in the model.
HRESULT ZolEZolQelTableLightModelDftElementWithStyle::ApplyStyle(ZolIDftStyle* style, int, int context)
{
  ZOL_CHECK_PTR(style, return E_UNEXPECTED);
  ZolQelTableLightModel& model = *ZolQelTableLightModel::Find(this);
  const ZolIDrwTable_var table = this;
  // Version 100 is where the parameters split by band. Below it, say at 99, the margins stay at 1
  // and 0.5, the prefix is "Cells" and the loop over the edges applies nothing.
  const bool hasBands = style->GetVersion() >= 100;
  double horizontal = 1, vertical = 0.5;
  if (hasBands)
    ZOL_CHECK_TRUE(SUCCEEDED(style->GetParameter("HorizontalMargin", 1, horizontal)) &&
                       SUCCEEDED(style->GetParameter("VerticalMargin", 1, vertical)),
                   return E_UNEXPECTED);
  // SetMargins takes pointers to float, so the doubles are narrowed into an array whose elements
  // can be pointed to.
  float margins[] = {static_cast<float>(horizontal), static_cast<float>(vertical)};
  table->SetMargins(&margins[0], &margins[1]);

  const char* const whole = hasBands ? "CellStyles.WholeTable" : "Cells";
  ZOL_CHECK_TRUE(!hasBands || style->HasParameter(whole), return E_UNEXPECTED);
  // The body is passed as Other, for which ApplyBand asks for no BandSize.
  if (FAILED(ApplyBand(*style, whole, model, ZolQelTableLightModel::Other))) return E_UNEXPECTED;
  // An edge band is optional: one whose prefix the style does not have is skipped without an
  // error, while a band that is there but cannot be read ends the method.
  const std::pair<const char*, ZolQelTableLightModel::Band> edges[] = {
      {"CellStyles.LeftColumns", ZolQelTableLightModel::Left},
      {"CellStyles.RightColumns", ZolQelTableLightModel::Right},
      {"CellStyles.TopRows", ZolQelTableLightModel::Top},
      {"CellStyles.BottomRows", ZolQelTableLightModel::Bottom}};
  for (const auto& [prefix, band] : edges)
    if (hasBands && style->HasParameter(prefix) && FAILED(ApplyBand(*style, prefix, model, band)))
      return E_UNEXPECTED;

  // The texts are compared exactly. One that matches none of the three names below ends at top
  // left, which is also the preset.
  ZolUnicodeString corner = "Top left";
  style->GetParameter("AnchorPoint", 1, corner);
  table->SetAnchorPoint(corner == "Top right"      ? ZolDrwAnchorTopRight
                        : corner == "Bottom right" ? ZolDrwAnchorBottomRight
                        : corner == "Bottom left"  ? ZolDrwAnchorBottomLeft
                                                   : ZolDrwAnchorTopLeft);
  // Unlike the anchor, the angle is required: a style that does not yield it is refused.
  double angle = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(style->GetParameter("Angle", 1, angle)), return E_UNEXPECTED);
  model.SetAngle(angle);
  const ZolIVisProperties_var properties = this;
  ZOL_CHECK_HANDLER(properties, return E_UNEXPECTED);
  return SetGraphicProperties(style, "Graphic", properties, 0, 0, context, 0);
}

HRESULT ZolEZolQelTableLightModelDftElementWithStyle::ApplyBand(ZolIDftStyle& style, const ZolString& prefix,
                                                                ZolQelTableLightModel& model,
                                                                ZolQelTableLightModel::Band band)
{
  // BandSize is the number of lines an edge band may take. The fraction is cut off, so 2.7 gives
  // 2, and anything below 1, such as 0.5, leaves the band untouched, its text included.
  if (band != ZolQelTableLightModel::Other) {
    double number = 0;
    ZOL_CHECK_TRUE(SUCCEEDED(style.GetParameter(prefix + ".BandSize", 1, number)), return E_UNEXPECTED);
    if (number < 1) return S_OK;
    if (FAILED(model.SetMaximum(band, static_cast<int>(number)))) return E_UNEXPECTED;
  }
  ZolUnicodeString font;
  double size = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(style.GetParameter(prefix + ".Font.Name", 1, font)) &&
                     SUCCEEDED(style.GetParameter(prefix + ".Font.Size", 1, size)),
                 return E_UNEXPECTED);
  // Flags comes last and so counts the entries before it. The names must keep the order of the
  // enumerators, because both are used with the same index.
  enum { Bold, Italic, Underline, Overline, StrikeThrough, Flags };
  constexpr const char* names[Flags] = {"Bold", "Italic", "Underline", "Overline", "Strikethrough"};
  bool isOn[Flags];
  for (int i = 0; i < Flags; ++i) {
    ZolUnicodeString text;
    ZOL_CHECK_TRUE(SUCCEEDED(style.GetParameter(prefix + ".Font." + names[i], 1, text)), return E_UNEXPECTED);
    // The exact text "Yes" switches a flag on; any other text means off.
    isOn[i] = text == "Yes";
  }
  // The model keeps underline and overline as one value per band, so it could not hold both. This
  // is checked before the text setters run, which leaves the texts of the band as they were.
  ZOL_CHECK_TRUE(!isOn[Underline] || !isOn[Overline], return E_UNEXPECTED);

  model.SetCellTextFont(band, font);
  if (FAILED(model.SetCellTextSize(band, size))) return E_UNEXPECTED;
  model.SetCellTextBold(band, isOn[Bold]);
  model.SetCellTextItalic(band, isOn[Italic]);
  model.SetCellTextStrikeThrough(band, isOn[StrikeThrough]);
  model.SetCellTextUnderOverline(band, isOn[Underline]  ? ZolTableUnderline
                                       : isOn[Overline] ? ZolTableOverline
                                                        : ZolTableNoLine);
  // Comes last, so that the cell is fitted to the font, size and flags just set.
  return model.FitCellToText(band);
}

class ZolEZolQelLightTableModelDftElementWithStandard : public ZolIDftElementWithStandard {
  ZOL_CLASS(ZolEZolQelLightTableModelDftElementWithStandard);

public:
  /** That of the view in which the table is made. */
  HRESULT GetStandard(ZolIDftStandard** standard) override
  {
    ZolPathElement path;
    // The model has no standard of its own to give: the path where the table is being created is
    // searched for an element that has one, and the request is passed on to it. Without such an
    // element the call fails.
    ZolQelTableLightModel::Find(this)->GetCreationFactoryPath(path);
    const ZolIDftElementWithStandard_var element = path.FindElement(ZolIDftElementWithStandard::ClassId());
    ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
    return element->GetStandard(standard);
  }
};
ZOL_REGISTER(ZolEZolQelLightTableModelDftElementWithStandard, CodeExtension, ZolIDftElementWithStandard,
             "ZolQelTableLightModel");
ZOL_BOA(ZolIDftElementWithStandard, ZolEZolQelLightTableModelDftElementWithStandard);

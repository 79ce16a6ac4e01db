#include "ZolDrwAnnotationServices.h"
#include "ZolDrwFontList.h"
#include "ZolDrwStdServices.h"
#include "ZolFont.h"
#include "ZolFrmEditor.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozTolerances.h"

ZolIDftStyle_var ZolQelTableCreationToolbox::GetTableStyle()
{
  ZolIDftStyle* style = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwAnnotationServices::GetCurrentStyle("Table", &style)), return nullptr);
  ZOL_CHECK_HANDLER(style, return nullptr);
  return ZolTake(style);
}

HRESULT ZolQelTableCreationToolbox::GetVerticalMargin(double& margin)
{
  const ZolIDftStyle_var style = GetTableStyle();
  if (!style) return E_UNEXPECTED;
  if (style->GetVersion() < 100) return margin = 0.5, S_OK;
  ZOL_CHECK_TRUE(SUCCEEDED(style->GetParameter("VerticalMargin", 1, margin)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::ReadBandTextStyle(ZolFrmEditor* editor, const ZolUnicodeString& band,
                                                      int& bandSize, ZolUnicodeString& font, double& size,
                                                      unsigned char& bold, unsigned char& italic)
{
  const ZolIDrwPropTBManager_var toolbar = editor;
  ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
  const bool isWhole = band == "WholeTable";
  ZOL_CHECK_TRUE(
      isWhole || band == "TopRows" || band == "BottomRows" || band == "LeftColumns" || band == "RightColumns",
      return E_UNEXPECTED);

  ZolIDrwTextProperties_var chosen;
  toolbar->GetTextProperties(chosen);
  const bool hasFont = chosen && chosen->GetFontName(font) == S_OK;
  const bool hasSize = chosen && chosen->GetFontSize(size) == S_OK;
  const bool hasBold = chosen && chosen->GetBold(bold) == S_OK;
  const bool hasItalic = chosen && chosen->GetItalic(italic) == S_OK;
  if (hasFont && hasSize && hasBold && hasItalic) return isWhole ? S_OK : S_FALSE;

  const ZolIDftStyle_var style = GetTableStyle();
  if (!style) return E_UNEXPECTED;
  const ZolString prefix = "CellStyles." + band.ToString8();
  double number = 0;
  if (!isWhole) {
    if (FAILED(style->GetParameter(prefix + ".BandSize", 1, number))) return S_FALSE;
    bandSize = static_cast<int>(number);
  }
  if (!hasFont && FAILED(style->GetParameter(prefix + ".Font.Name", 1, font)))
    font = ZolDrwStdServices::GetStdFontName(ZolDrwStdServices::GetStdFontNameList());
  if (!hasSize && FAILED(style->GetParameter(prefix + ".Font.Size", 1, size)))
    size = ZolDrwStdServices::GetStdFontSize(ZolDrwStdServices::GetStdFontSizeList());
  const auto isOn = [&](const char* flag) {
    ZolUnicodeString text;
    style->GetParameter(prefix + flag, 1, text);
    return text == "Yes";
  };
  if (!hasBold) bold = isOn(".Font.Bold");
  if (!hasItalic) italic = isOn(".Font.Italic");
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetCellSizeForFont(const ZolUnicodeString& font, double size,
                                                       unsigned char bold, unsigned char italic,
                                                       double& height, double& width)
{
  ZolDrwFontList* const fonts = ZolDrwFontList::sGetDrwFontList();
  ZOL_CHECK_PTR(fonts, return E_UNEXPECTED);
  ZolUnicodeString name = fonts->GetFontNameBI(font, bold, italic);
  if (!fonts->IsFontAvailable(name)) name = fonts->GetDrwDefaultFontName();
  ZOL_CHECK_TRUE(!name.IsEmpty(), return E_UNEXPECTED);
  const ZolFont* const metrics = ZolFont::sGetFont(name.ToString8(), ZolFont::sGetVisuFontCurrentVersion());
  ZOL_CHECK_PTR(metrics, return E_UNEXPECTED);

  const int emSize = metrics->GetEmSize(), extent = metrics->GetAscent() - metrics->GetDescent();
  const float ratio = emSize ? static_cast<float>(size) / emSize : 1;
  height = extent * ratio;
  width = 5 * size;
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetCellSizeWithMargins(const ZolUnicodeString& font, double size,
                                                           unsigned char bold, unsigned char italic,
                                                           double& height, double& width)
{
  double margin = 0;
  if (FAILED(GetCellSizeForFont(font, size, bold, italic, height, width)) ||
      FAILED(GetVerticalMargin(margin)))
    return E_UNEXPECTED;
  height += 2 * margin;
  return S_OK;
}

namespace {

/** What a band of the style gives its cells. */
struct Band {
  int number = 0;  // of its lines
  double height = 0, width = 0;
};

}  // namespace

static HRESULT ReadBand(ZolFrmEditor* editor, const char* name, Band& band)
{
  ZolUnicodeString font;
  double size = 0;
  unsigned char bold = 0, italic = 0;
  const HRESULT result =
      ZolQelTableCreationToolbox::ReadBandTextStyle(editor, name, band.number, font, size, bold, italic);
  return result == S_OK ? ZolQelTableCreationToolbox::GetCellSizeWithMargins(font, size, bold, italic,
                                                                             band.height, band.width)
                        : result;
}

HRESULT ZolQelTableCreationToolbox::GetStyleCellSize(ZolFrmEditor* editor, int rows, int columns, int row,
                                                     int column, double& height, double& width)
{
  Band top, bottom, left, right, whole;
  if (FAILED(ReadBand(editor, "TopRows", top)) || FAILED(ReadBand(editor, "BottomRows", bottom)) ||
      FAILED(ReadBand(editor, "LeftColumns", left)) || FAILED(ReadBand(editor, "RightColumns", right)) ||
      FAILED(ReadBand(editor, "WholeTable", whole)))
    return E_UNEXPECTED;

  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
  const auto areAllAlike = [&](double Band::*size) {
    const auto isLikeTop = [&](const auto& band) { return std::abs(top.*size - band.*size) <= tolerance; };
    return isLikeTop(bottom) && isLikeTop(left) && isLikeTop(right) && isLikeTop(whole);
  };
  const auto inLine = [](int first, int last, int count, int line) {
    ZolQelTableLines lines{.maxFirst = first, .maxLast = last};
    lines.SetNumber(count);
    return lines.GetBandOf(line);
  };
  const double heights[] = {top.height, std::max({left.height, right.height, whole.height}), bottom.height},
               widths[] = {left.width, whole.width, right.width};
  height = areAllAlike(&Band::height) ? whole.height : heights[inLine(top.number, bottom.number, rows, row)];
  width =
      areAllAlike(&Band::width)
          ? whole.width
          : std::max({top.width, bottom.width, widths[inLine(left.number, right.number, columns, column)]});
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::RotateByStyleAngle(const ZolMathPoint2D& centre, ZolMathPoint2D& point)
{
  const ZolIDftStyle_var style = GetTableStyle();
  double degrees = 0;
  ZOL_CHECK_TRUE(style && SUCCEEDED(style->GetParameter("Angle", 1, degrees)), return E_UNEXPECTED);
  const double angle = -degrees * ZolDegreeToRadian;
  point = ZolMathTransformation2D(angle, centre, ZolMathTransformation2D::Rotation) * point;
  return S_OK;
}

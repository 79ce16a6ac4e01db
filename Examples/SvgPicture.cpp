/*
 * Turns the records of the viewer into an SVG file. WriteSvgPicture picks the records that are
 * shown and finds their bounds, then a Picture writes the head, the elements and the end, in that
 * order. Each record becomes a string first, so that it can be wrapped in its clips and compared
 * with what was drawn before.
 */
#include "SvgPicture.h"

#include <cmath>
#include <cstdio>
#include <fstream>
#include <iomanip>
#include <map>
#include <set>
#include <sstream>

#include "ZolImage.h"
#include "ZolViewerDriver.h"

namespace {

constexpr int Chain = 4;  // the type of center lines

std::string GetColor(unsigned rgb)
{
  // Room for the sign, six digits and the final zero; the mask keeps it to six digits.
  char color[8];
  std::snprintf(color, sizeof color, "#%06x", rgb & 0xFFFFFF);
  return color;
}
// The lowest byte is the opacity, which DrawShape writes by itself.
std::string GetColor(const ZolDrawRecord& record) { return GetColor(record.rgba >> 8); }

std::string Escape(const std::string& text)
{
  // Enough for text between tags; quotes would need it too inside an attribute.
  std::string escaped;
  for (const char c : text) {
    if (c == '&')
      escaped += "&amp;";
    else if (c == '<')
      escaped += "&lt;";
    else
      escaped += c;
  }
  return escaped;
}

std::string EncodeBase64(const std::string& bytes)
{
  constexpr char Digits[] = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
  std::string text;
  for (std::size_t i = 0; i < bytes.size(); i += 3) {
    unsigned three = 0;
    // Missing bytes at the end count as 0. The cast keeps bytes from 0x80 on from turning negative
    // and filling the upper bits.
    for (std::size_t j = i; j < i + 3; ++j)
      three = three << 8 | (j < bytes.size() ? static_cast<unsigned char>(bytes[j]) : 0);
    // Digits without a byte behind them become signs of equality: a single byte M gives TQ==, as
    // digits 2 and 3 are beyond its size of 1.
    for (int digit = 0; digit < 4; ++digit)
      text += i + digit > bytes.size() ? '=' : Digits[three >> (18 - 6 * digit) & 63];
  }
  return text;
}

/** On the sheet y goes up, in the picture down. */
class Picture {
public:
  explicit Picture(std::ostream& out) : _out(out) { _out << std::fixed << std::setprecision(2); }

  void Begin(const ZolMathPoint2D& low, const ZolMathPoint2D& high)
  {
    // The top of the picture is the highest y with its sign changed; a unit of the sheet takes 4
    // pixels.
    const double width = high.GetX() - low.GetX(), height = high.GetY() - low.GetY();
    _out << "<svg xmlns=\"http://www.w3.org/2000/svg\" width=\"" << width * 4 << "\" height=\"" << height * 4
         << "\" viewBox=\"" << low.GetX() << ' ' << -high.GetY() << ' ' << width << ' ' << height << "\">\n"
         << "<rect x=\"" << low.GetX() << "\" y=\"" << -high.GetY()
         << "\" width=\"100%\" height=\"100%\" fill=\"white\"/>\n";
  }
  void End() { _out << "</svg>\n"; }

  /** Lines that lie upon each other, such as those between two dimensions, are drawn once. */
  void Draw(const ZolDrawRecord& record)
  {
    // A new stream starts with default formatting, so the two decimals are set again.
    std::ostringstream element;
    element << std::fixed << std::setprecision(2);
    if (record.kind == ZolRecordKind::Text)
      DrawText(record, element);
    else if (const auto* const image = dynamic_cast<ZolPixelImage*>(record.image))
      DrawPixels(record, *image, element);
    else
      DrawShape(record, element);
    std::string drawn = element.str();
    // The groups are nested, so what remains lies inside all outlines. Clip writes a new outline
    // to the file at once, thus ahead of the element that refers to it.
    for (const std::vector<ZolMathPoint2D>& outline : record.clips) drawn = Clip(outline, drawn);
    // Equal means the same text, with colour and width, after rounding to two decimals.
    if (_drawn.insert(drawn).second) _out << drawn;
  }

private:
  /** What lies outside the outline is left out. */
  std::string Clip(const std::vector<ZolMathPoint2D>& outline, const std::string& element)
  {
    std::ostringstream path;
    path << std::fixed << std::setprecision(2);
    WriteContour(outline, path);
    // A known outline keeps its number; a new one gets the count so far, beginning with 0.
    const auto [clip, isNew] = _clips.emplace(path.str(), _clips.size());
    const std::string name = "clip" + std::to_string(clip->second);
    if (isNew) _out << "<clipPath id=\"" << name << "\"><path d=\"" << clip->first << "Z\"/></clipPath>\n";
    return "<g clip-path=\"url(#" + name + ")\">" + element + "</g>\n";
  }

  static void WriteContour(const std::vector<ZolMathPoint2D>& contour, std::ostream& out)
  {
    // The first point moves the pen, the others draw; every contour starts anew.
    char command = 'M';
    for (const ZolMathPoint2D& point : contour) {
      out << command << point.GetX() << ' ' << -point.GetY();
      command = 'L';
    }
  }

  /** The first contour is the box of the text, from its lower left corner. */
  static void DrawText(const ZolDrawRecord& record, std::ostream& out)
  {
    constexpr double BaseLine = 0.14;  // from the bottom of the box: capitals stand in its middle
    const std::vector<ZolMathPoint2D>& box = record.GetPoints();
    // Corner 1 is at the lower right and corner 3 at the upper left, so the box needs four points.
    const ZolMathVector2D along = box[1] - box[0];
    const double size = (box[3] - box[0]).Norm();
    // The pieces for bold and italic close the quote before them and leave their own open for the
    // next attribute. The angle changes its sign with y: text that runs upwards on the sheet gets
    // rotate(-90).
    out << "<text xml:space=\"preserve\" font-family=\"DejaVu Sans Mono, Liberation Mono, monospace\" "
           "font-size=\""
        << size << (record.textStyle.isBold ? "\" font-weight=\"bold" : "")
        << (record.textStyle.isItalic ? "\" font-style=\"italic" : "") << "\" y=\"" << -BaseLine * size
        << "\" textLength=\"" << along.Norm() << "\" lengthAdjust=\"spacingAndGlyphs\" fill=\""
        << GetColor(record) << "\" transform=\"translate(" << box[0].GetX() << ' ' << -box[0].GetY()
        << ") rotate(" << -std::atan2(along.GetY(), along.GetX()) * 180 / M_PI << ")\">"
        << Escape(record.text.ToUtf8()) << "</text>\n";
  }

  /** Pixels of one colour that follow each other in a row are one box; white ones are left out. */
  static void DrawPixels(const ZolDrawRecord& record, const ZolPixelImage& image, std::ostream& out)
  {
    const std::vector<ZolMathPoint2D>& box = record.GetPoints();
    const ZolMathVector2D along = box[1] - box[0], down = box[0] - box[3];
    int width = 0, height = 0;
    image.GetSize(width, height);
    // Maps pixels to the sheet, with pixel (0, 0) at the upper left corner of the box. Two
    // decimals are too few here: 11 / 128 = 0.0859 would become 0.09, and the image 11.52 wide
    // instead of 11.
    out << "<g shape-rendering=\"crispEdges\" transform=\"matrix(" << std::setprecision(6)
        << along.GetX() / width << ' ' << -along.GetY() / width << ' ' << down.GetX() / height << ' '
        << -down.GetY() / height << ' ' << box[3].GetX() << ' ' << -box[3].GetY() << ")\">\n";
    // An image that has its file is embedded whole, and the group is closed here already.
    if (const ZolPixelImage::File* const file = image.GetFile()) {
      out << "<image width=\"" << width << "\" height=\"" << height
          << "\" preserveAspectRatio=\"none\" href=\"data:" << file->mediaType << ";base64,"
          << EncodeBase64(file->bytes) << "\"/></g>\n";
      return;
    }
    const auto getPixel = [&image](int x, int y) {
      unsigned red = 0, green = 0, blue = 0;
      image.GetColor(x, y, red, green, blue);
      return red << 16 | green << 8 | blue;
    };
    for (int y = 0; y < height; ++y)
      for (int x = 0, end = 0; x < width; x = end) {
        // The pixel at x matches itself, so end moves on by at least one and the loop comes to its
        // end.
        const unsigned color = getPixel(x, y);
        while (end < width && getPixel(end, y) == color) ++end;
        if (color == 0xFFFFFF) continue;
        out << "<rect x=\"" << x << "\" y=\"" << y << "\" width=\"" << end - x << "\" height=\"1\" fill=\""
            << GetColor(color) << "\"/>\n";
      }
    out << "</g>\n";
  }

  /** A long dash lies in the middle, where center lines cross. */
  static std::string GetChainDashes(const std::vector<ZolMathPoint2D>& points)
  {
    constexpr double Dash = 4, Period = 6.2;
    double length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += points[i - 1].DistanceTo(points[i]);
    // Shifts the pattern so that a dash begins at (length - Dash) / 2. For a length of 30 that is
    // 13; the remainder of 19.2 is 0.6, the offset 5.6, and dashes begin at 0.6, 6.8 and 13. The
    // added Period keeps the remainder positive for lines shorter than a dash. Period must stay
    // the sum of the four lengths below.
    const double offset = Period - std::fmod((length - Dash) / 2 + Period, Period);
    return "\" stroke-dasharray=\"4 0.8 0.6 0.8\" stroke-dashoffset=\"" + std::to_string(offset);
  }

  static void DrawShape(const ZolDrawRecord& record, std::ostream& out)
  {
    out << "<path d=\"";
    for (const std::vector<ZolMathPoint2D>& contour : record.contours) {
      WriteContour(contour, out);
      if (record.closed) out << 'Z';
    }
    const std::string color = GetColor(record);
    // A shape is either filled or stroked, in the same colour; open contours are stroked.
    const bool isFilled = record.closed && record.fillMode != ZolFillOutline;
    out << "\" fill=\"" << (isFilled ? color : "none") << "\" fill-opacity=\"" << (record.rgba & 0xFF) / 255.0
        << "\" stroke=\"" << (isFilled ? "none" : color) << "\" stroke-width=\""
        << 0.25 * std::max(record.attributes.GetThickness(), 1)
        << (record.attributes.GetLineType() == Chain ? GetChainDashes(record.GetPoints())
                                                     : "\" stroke-linecap=\"round")
        << "\"/>\n";
  }

  std::ostream& _out;
  // The finished elements, clips included.
  std::set<std::string> _drawn;
  std::map<std::string, std::size_t> _clips;  // their outlines, with their numbers
};

}  // namespace

bool WriteSvgPicture(const std::string& file)
{
  std::vector<ZolDrawRecord> shown;
  // Reversed bounds, so that the first point sets both.
  ZolMathPoint2D low(1e9, 1e9), high(-1e9, -1e9);
  for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
    if (!record.visible || record.overlay || record.fillMode == ZolFillPickOnly) continue;
    shown.push_back(record);
    // Clips are not considered, so parts that are cut off still widen the picture.
    for (const auto& contour : record.contours)
      for (const ZolMathPoint2D& point : contour) {
        low = {std::min(low.GetX(), point.GetX()), std::min(low.GetY(), point.GetY())};
        high = {std::max(high.GetX(), point.GetX()), std::max(high.GetY(), point.GetY())};
      }
  }
  // Also false when nothing is shown; the file is not touched then.
  if (shown.empty()) return false;

  std::ofstream out(file);
  Picture picture(out);
  constexpr double Margin = 5;
  picture.Begin(low - ZolMathVector2D(Margin, Margin), high + ZolMathVector2D(Margin, Margin));
  for (const ZolDrawRecord& record : shown) picture.Draw(record);
  picture.End();
  // Errors of buffered output show up at the flush; a file that could not be opened fails here as
  // well.
  return out.flush().good();
}

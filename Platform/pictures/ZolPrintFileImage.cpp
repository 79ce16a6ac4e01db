/*
 * Turns a vector file into a list of drawing calls. The format picks a reader, the reader fills a
 * writer, and the image takes over the writer's calls and bounds; a refusal on the way leaves the
 * image unreadable. Calls prepared for a path stand in for its file until the next reset. Format
 * detection and number parsing keep no state of their own.
 */
#include "ZolPrintFileImage.h"

#include <cctype>
#include <charconv>
#include <fstream>
#include <map>

#include "ZolFoundation.h"
#include "ZolVectorReaders.h"
#include "ZolVectorWriter.h"

namespace {

typedef void (*Reader)(std::string_view file, ZolVectorWriter& writer);
const std::map<std::string, Reader>& GetReaders()
{
  static const std::map<std::string, Reader> readers{
      {"SVG", ZolReadSVG}, {"CGM", ZolReadCGM}, {"PS", ZolReadPostScript}, {"HPGL2", ZolReadHPGL}};
  return readers;
}

struct Prepared {
  float width, height;
  std::vector<ZolPrintCall> calls;
};
std::map<std::string, Prepared>& GetPrepared()
{
  // Made on the heap and not deleted, so that it still exists while other static objects are being
  // destroyed.
  static auto* const prepared = new std::map<std::string, Prepared>;
  return *prepared;
}
const int s_reset = ZolFoundation::AddReset(8, [] { GetPrepared().clear(); });

/** Nothing for a file that is missing or too large. */
std::optional<std::string> Load(const char* path)
{
  constexpr std::streamoff Largest = 64 << 20;
  std::ifstream file(path, std::ios::binary | std::ios::ate);
  // Opening at the end makes tellg give the size, so a file above 64 MiB is turned away before
  // memory is taken for it.
  if (!file || file.tellg() < 0 || file.tellg() > Largest) return {};
  std::string text(static_cast<std::size_t>(file.tellg()), '\0');
  file.seekg(0);
  if (!file.read(text.data(), static_cast<std::streamsize>(text.size()))) return {};
  return text;
}

}  // namespace

ZolPrintFileImage::ZolPrintFileImage(const char* path, const char* format)
{
  // The format plays no part here: a prepared path is readable even with one that has no reader.
  if (const auto prepared = GetPrepared().find(path); prepared != GetPrepared().end()) {
    _width = prepared->second.width;
    _height = prepared->second.height;
    _calls = prepared->second.calls;
    _isReadable = true;
    return;
  }
  const auto reader = GetReaders().find(format);
  const std::optional<std::string> file = reader == GetReaders().end() ? std::nullopt : Load(path);
  if (!file) return;
  try {
    ZolVectorWriter writer;
    reader->second(*file, writer);
    // Taken once the reader has returned, so that a file refused halfway leaves no calls in the
    // image.
    _calls = writer.TakeCalls();
    const ZolMathPoint2Df low(writer.GetLow());
    const ZolMathVector2Df size(writer.GetHigh() - writer.GetLow());
    _x = low.GetX();
    _y = low.GetY();
    _width = size.GetX();
    _height = size.GetY();
    _isReadable = true;
  } catch (const ZolRefusedFile&) {
  }
}

std::string ZolPrintFileImage::FindFormat(const std::string& start)
{
  const auto has = [&start](std::string_view sign) { return start.find(sign) != start.npos; };
  // Passes over blanks and the bytes of a UTF-8 byte order mark. The checks for "<" and for
  // plotter commands start here, the others at the very first byte.
  const std::size_t first = start.find_first_not_of(" \t\r\n\xEF\xBB\xBF");
  if (first == start.npos) return "";
  if (start[first] == '<') return has("<svg") ? "SVG" : "";
  const auto byte = [&start](std::size_t i) {
    return i < start.size() ? static_cast<unsigned char>(start[i]) : 0u;
  };
  if ((byte(0) == 0 && (byte(1) & 0xE0) == 0x20) || start.starts_with("BEGMF")) return "CGM";
  if (start.starts_with("%!") || start.starts_with("\x04%!")) return "PS";
  if (start.starts_with("\x1B%") || start.starts_with("\x1B\x45")) return "HPGL2";
  const std::string_view command = std::string_view(start).substr(first);
  // Two letters alone could begin ordinary text, so a digit or semicolon has to follow: "IN;" and
  // "SP1" count, "INTRO" does not.
  const std::size_t next = command.find_first_not_of(" \t\r\n", 2);
  const bool isCommand = next != command.npos &&
                         (command[next] == ';' || std::isdigit(static_cast<unsigned char>(command[next])));
  for (const char* const plot : {"IN", "DF", "SP", "PU", "BP", "PS"})
    if (isCommand && command.starts_with(plot)) return "HPGL2";
  return "";
}

void ZolPrintFileImage::SetCalls(const char* path, float width, float height,
                                 const std::vector<ZolPrintCall>& calls)
{
  GetPrepared()[path] = {width, height, calls};
}

// Takes a number off the front of the text, with blanks and one comma before it. On failure the
// text stays as it was; "12em" gives 12 and leaves "em".
std::optional<double> ZolTakeNumber(std::string_view& text)
{
  const std::size_t start = text.find_first_not_of(" \t\r\n");
  if (start == text.npos) return {};
  std::string_view rest = text.substr(start);
  if (rest[0] == ',') {
    rest.remove_prefix(1);
    rest.remove_prefix(std::min(rest.find_first_not_of(" \t\r\n"), rest.size()));
  }
  if (rest.starts_with('+')) rest.remove_prefix(1);
  // The library would take words such as "inf" too.
  const std::size_t digit = rest.find_first_not_of("-.");
  // A minus and a point may stand before the first digit, as in "-.5". Where there is no digit,
  // npos is above 2 as well, so the index behind it is not used.
  if (digit > 2 || !std::isdigit(static_cast<unsigned char>(rest[digit]))) return {};
  double number = 0;
  const auto [end, error] = std::from_chars(rest.data(), rest.data() + rest.size(), number);
  if (error == std::errc::invalid_argument) return {};
  if (error == std::errc::result_out_of_range) number = HUGE_VAL;
  text = rest.substr(end - rest.data());
  return number;
}

#include "ZolPostScript.h"

/** What the comments say of the page's size. */
static bool ReadBox(std::string_view file, ZolVectorWriter& writer)
{
  for (std::size_t place = 0; (place = file.find("%%BoundingBox:", place)) != file.npos; ++place) {
    std::string_view text = file.substr(place + 14, 200);
    double box[4];
    bool isWhole = true;
    for (double& number : box) {
      const std::optional<double> value = ZolTakeNumber(text);
      number = value.value_or(0) * ZolPostScript::Point;
      isWhole = isWhole && value && ZolIsOnPaper({number, 0});
    }
    if (!isWhole || box[2] <= box[0] || box[3] <= box[1]) continue;  // such as "(atend)"
    writer.SetFrame({box[0], box[1]}, {box[2], box[3]});
    return true;
  }
  return false;
}

void ZolReadPostScript(std::string_view file, ZolVectorWriter& writer)
{
  // Some files begin with a sign for printers.
  if (file.starts_with('\x04')) file.remove_prefix(1);
  if (!file.starts_with("%!")) throw ZolRefusedFile();
  ZolPostScript::Interpreter interpreter(file, writer);
  interpreter.Run();
  // A program that keeps the conventions tells its end; without it the file was cut.
  const bool isWhole = interpreter.isDone || !file.starts_with("%!PS-Adobe") ||
                       file.find("%%EOF") != file.npos || file.find("%%Trailer") != file.npos;
  if (!isWhole) throw ZolRefusedFile();
  if (!ReadBox(file, writer) && !writer.FrameAll()) throw ZolRefusedFile();
}

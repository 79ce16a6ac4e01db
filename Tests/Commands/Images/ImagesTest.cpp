#include <gtest/gtest.h>

#include <cctype>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>

namespace fs = std::filesystem;

static const fs::path Root = ZOL_SOURCES;

/** What stands between quotes anywhere in the sources, the style sheets and the platform. */
static std::set<std::string> ReadLiterals()
{
  std::set<std::string> literals;
  for (const char* const folder : {"Platform", "QuorvinCommands", "Host", "Resources"})
    for (const fs::directory_entry& entry : fs::recursive_directory_iterator(Root / folder)) {
      if (!entry.is_regular_file() || entry.path().parent_path().filename() == "Images") continue;
      std::ostringstream text;
      text << std::ifstream(entry.path()).rdbuf();
      std::istringstream pieces(text.str());
      bool isInside = false;
      for (std::string piece; std::getline(pieces, piece, '"'); isInside = !isInside)
        if (isInside || piece.find('\n') == std::string::npos) literals.insert(piece);
    }
  return literals;
}

/** As the code writes it: in one piece, or put together from a few, with numbers between them. */
static bool IsNamed(const std::string& name, const std::set<std::string>& literals, int pieces = 4)
{
  if (name.empty()) return true;
  if (pieces == 0) return false;
  for (std::size_t length = name.size(); length > 0; --length) {
    const std::string piece = name.substr(0, length);
    const bool isNumber = length == 1 && std::isdigit(piece[0]);
    if ((isNumber || (length > 1 && literals.contains(piece))) &&
        IsNamed(name.substr(length), literals, pieces - 1))
      return true;
  }
  return false;
}

/** That each image has its file is seen in every test, when something wants to show it. */
TEST(ImagesTest, EveryFileIsNamedSomewhere)
{
  const std::set<std::string> literals = ReadLiterals();
  for (const fs::directory_entry& entry : fs::directory_iterator(Root / "Resources/Images")) {
    const fs::path file = entry.path().filename();
    if (!entry.path().has_extension() || file.extension() == ".txt") continue;
    const bool isSymbol = literals.contains("<" + file.stem().string() + ">");
    EXPECT_TRUE(isSymbol || IsNamed(file.stem(), literals) || IsNamed(file, literals))
        << file << " has no use";
  }
}

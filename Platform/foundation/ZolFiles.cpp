#include "ZolFiles.h"

#include <filesystem>
#include <fstream>

#include "ZolFoundation.h"

namespace {

namespace fs = std::filesystem;

fs::path ToPath(const std::string& utf8) { return fs::path(std::u8string(utf8.begin(), utf8.end())); }

std::vector<std::string>& Directories()
{
  static auto* directories = new std::vector<std::string>{ZOL_RESOURCES, ZOL_RESOURCES "/Images"};
  return *directories;
}
const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] {
  Directories() = {ZOL_RESOURCES, ZOL_RESOURCES "/Images"};
});

std::string Trim(const std::string& text)
{
  constexpr char Blanks[] = " \t\r";
  const auto begin = text.find_first_not_of(Blanks);
  return begin == std::string::npos ? "" : text.substr(begin, text.find_last_not_of(Blanks) - begin + 1);
}

}  // namespace

HRESULT ZolGetFileInfo(const char* path, ZolFileInfo& info)
{
  ZolStat64 status;
  if (ZolFileStat64(path, status) || !(status.mode & 0x8000)) return E_FAIL;
  info.size = status.size;
  return S_OK;
}

int ZolFileStat64(const char* path, ZolStat64& status)
{
  if (!path || !*path) return -1;
  std::error_code error;
  const fs::file_status found = fs::status(ToPath(path), error);
  if (error || !fs::exists(found)) return -1;
  status = ZolStat64();
  if (fs::is_directory(found)) status.mode = 0x4000;
  if (fs::is_regular_file(found)) {
    status.mode = 0x8000;
    status.size = static_cast<long long>(fs::file_size(ToPath(path), error));
  }
  return error ? -1 : 0;
}

ZolUnicodeString ZolGetImagePathName(const ZolString& name)
{
  return ZolResources::Find(name.Text()).c_str();
}

void ZolResources::AddDirectory(const std::string& path)
{
  Directories().insert(Directories().begin(), path);
}

std::string ZolResources::Find(const std::string& fileName)
{
  if (fileName.empty() || fileName.find_first_of("/\\") != std::string::npos) return "";
  for (const std::string& directory : Directories()) {
    const std::string path = directory + "/" + fileName;
    ZolFileInfo info;
    if (ZolGetFileInfo(path.c_str(), info) == S_OK) return path;
  }
  return "";
}

bool ZolReadKeyValueFile(const std::string& path,
                         const std::function<const char*(const std::string&, const std::string&)>& take)
{
  std::ifstream file(ToPath(path));
  if (!file) return false;
  std::string line;
  for (int number = 1; std::getline(file, line); ++number) {
    if (number == 1 && line.starts_with("\xEF\xBB\xBF")) line.erase(0, 3);
    if (number == 1 && (line.starts_with("\xFF\xFE") || line.starts_with("\xFE\xFF")))
      return false;  // UTF-16
    line = Trim(line);
    if (line.empty() || line[0] == '#') continue;
    const auto sign = line.find('=');
    const std::string key = Trim(line.substr(0, sign));
    const char* const fault = sign == std::string::npos || key.empty()
                                  ? "expected \"key = value\""
                                  : take(key, Trim(line.substr(sign + 1)));
    if (fault) ZolSysLogError((path + ":" + std::to_string(number) + ": " + fault + ": " + line).c_str());
  }
  return !file.bad();
}

std::string ZolEscape(const std::string& text)
{
  std::string escaped;
  for (char c : text) {
    if (c == '\n')
      escaped += "\\n";
    else if (c == '\r')
      escaped += "\\r";
    else if (c == '"' || c == '\\')
      escaped += {'\\', c};
    else
      escaped += c;
  }
  return escaped;
}

std::string ZolUnescape(const std::string& text)
{
  std::string plain;
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size()) {
      plain += text[i];
      continue;
    }
    const char c = text[++i];
    plain += c == 'n' ? '\n' : c == 'r' ? '\r' : c;
  }
  return plain;
}

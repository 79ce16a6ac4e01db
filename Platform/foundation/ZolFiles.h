#pragma once
// Files outside the library: resources, and what is known of a path. All paths are UTF-8.

#include <functional>

#include "ZolTypes.h"
#include "ZolUnicodeString.h"

struct ZolFileInfo {
  long long size = 0;  // bytes
};
/** S_OK for a file, with its size; otherwise `info` stays. */
HRESULT ZolGetFileInfo(const char* path, ZolFileInfo& info);

struct ZolStat64 {
  unsigned int mode = 0;  // 0x8000: a regular file, 0x4000: a directory
  long long size = 0;
};
/** 0 when the path exists. */
int ZolFileStat64(const char* path, ZolStat64& status);

/** Full path of an image resource, named with or without extension as the file is; empty when absent. */
ZolUnicodeString ZolGetImagePathName(const ZolString& name);

/** The directories that hold message catalogs, images and other resources. */
class ZolResources {
public:
  /** Searched before those known so far, until the next reset. */
  static void AddDirectory(const std::string& path);
  /** Path of a resource; empty when absent, and for a name that leads out of the directories. */
  static std::string Find(const std::string& fileName);
};

/** Reads lines "key = value"; blank ones and those that begin with "#" are skipped. `take` answers what is wrong with
 * a line, or null. Wrong lines are reported in the error log, the others still count. False for a file that is missing,
 * cannot be read to its end or is not written in UTF-8. */
bool ZolReadKeyValueFile(
    const std::string& path,
    const std::function<const char*(const std::string& key, const std::string& value)>& take);

/** Line ends, quotes and backslashes of a value, written on one line and back. */
std::string ZolEscape(const std::string& text);
std::string ZolUnescape(const std::string& text);

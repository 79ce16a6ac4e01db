#include "ZolNUVCheck.h"

static int Report(bool good, const char* kind, const char* text, const char* file, int line)
{
  if (!good) ZolReportCheck("ZolNUVCheck", kind, text, file, line);
  return good;
}

int ZolNUVCheck::Pointer(const void* pointer, const char* text, const char* file, int line)
{
  return Report(pointer, "ON POINTER ", text, file, line);
}

int ZolNUVCheck::Truth(int condition, const char* text, const char* file, int line)
{
  return Report(condition, "BOOL IS FALSE", text, file, line);
}

int ZolNUVCheck::Handler(const ZolBaseUnknown_var& handle, const char* text, const char* file, int line)
{
  return Report(!!handle, "ON POINTER ", text, file, line);
}

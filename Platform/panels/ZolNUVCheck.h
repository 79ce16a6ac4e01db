#pragma once
#include "ZolBaseUnknown.h"

/** Checks of the panel toolkit: 1 when all is good, else the text is reported and the answer is 0. */
class ZolNUVCheck {
public:
  static int Pointer(const void* pointer, const char* text, const char* file, int line);
  static int Truth(int condition, const char* text, const char* file, int line);
  static int Handler(const ZolBaseUnknown_var& handle, const char* text, const char* file, int line);
};

/** ZOL_NUV_CHECK_PTR(pViewer, "pViewer", return 0): what follows the text runs on failure. */
#define ZOL_NUV_CHECK_PTR(pointer, text, ...)                     \
  if (!ZolNUVCheck::Pointer(pointer, text, __FILE__, __LINE__)) { \
    __VA_ARGS__;                                                  \
  }                                                               \
  static_assert(true)
#define ZOL_NUV_CHECK_TRUE(condition, text, ...)                      \
  if (!ZolNUVCheck::Truth(!!(condition), text, __FILE__, __LINE__)) { \
    __VA_ARGS__;                                                      \
  }                                                                   \
  static_assert(true)
#define ZOL_NUV_CHECK_HANDLER(handle, text, ...)                 \
  if (!ZolNUVCheck::Handler(handle, text, __FILE__, __LINE__)) { \
    __VA_ARGS__;                                                 \
  }                                                              \
  static_assert(true)

// They leave a function that returns nothing.
#define ZOL_NUV_ENSURE_PTR(pointer, text)    ZOL_NUV_CHECK_PTR(pointer, text, return )
#define ZOL_NUV_ENSURE_TRUE(condition, text) ZOL_NUV_CHECK_TRUE(condition, text, return )
#define ZOL_NUV_ENSURE_HANDLER(handle, text) ZOL_NUV_CHECK_HANDLER(handle, text, return )

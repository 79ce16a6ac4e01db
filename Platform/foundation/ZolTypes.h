#pragma once
// Results, failed checks and the development stage.

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

#include "ZolForward.h"

/** Negative on failure. `long` has 64 bits here: codes are widened from their 32 bits. */
typedef long HRESULT;

constexpr HRESULT ZolResult(std::uint32_t code)
{
  return static_cast<HRESULT>(static_cast<std::int32_t>(code));
}

constexpr HRESULT S_OK = 0;
constexpr HRESULT S_FALSE = 1;
constexpr HRESULT E_UNEXPECTED = ZolResult(0x8000FFFFu);
constexpr HRESULT E_FAIL = ZolResult(0x80004005u);
constexpr HRESULT E_INVALIDARG = ZolResult(0x80070057u);
constexpr HRESULT E_NOTIMPL = ZolResult(0x80004001u);

constexpr bool SUCCEEDED(HRESULT result) { return result >= 0; }
constexpr bool FAILED(HRESULT result) { return result < 0; }

/** Reports a broken precondition and, by itself, where. It only reports: the caller then gives its failure answer. */
void ZolCheckFailed(const char* kind, const char* text, const char* file = __builtin_FILE(),
                    int line = __builtin_LINE());

/** The same for the checks of one service, such as the panel toolkit's. */
void ZolReportCheck(const char* service, const char* kind, const char* text, const char* file, int line);

// ZOL_CHECK_PTR(view, return E_UNEXPECTED): what follows runs on failure. No loop stands around it, so that `continue` and
// `break` mean the caller's. ZOL_ENSURE_PTR(view) leaves a function that returns nothing.
#define ZOL_CHECK_PTR(pointer, ...)    \
  if (!(pointer)) {                    \
    ZolCheckFailed("ON POINTER ", ""); \
    __VA_ARGS__;                       \
  }                                    \
  static_assert(true)

#define ZOL_CHECK_HANDLER(handle, ...)             \
  if (!(handle)) {                                 \
    ZolCheckFailed("ON POINTER ", "NULL handler"); \
    __VA_ARGS__;                                   \
  }                                                \
  static_assert(true)

#define ZOL_CHECK_TRUE(condition, ...)   \
  if (!(condition)) {                    \
    ZolCheckFailed("BOOL IS FALSE", ""); \
    __VA_ARGS__;                         \
  }                                      \
  static_assert(true)

#define ZOL_ENSURE_PTR(pointer)    ZOL_CHECK_PTR(pointer, return )
#define ZOL_ENSURE_HANDLER(handle) ZOL_CHECK_HANDLER(handle, return )
#define ZOL_ENSURE_TRUE(condition) ZOL_CHECK_TRUE(condition, return )

struct ZolFailedCheck {
  std::string service;  // empty for the common checks
  std::string kind;
  std::string text;
  std::string file;
  int line;
};

/** The failed checks since the last reset. A normal scenario ends with none. */
class ZolCheckLog {
public:
  static int Count();
  static const std::vector<ZolFailedCheck>& All();
  /** Takes one failed check of this kind and text out of the log; false when there is none. */
  static bool Expect(const char* kind, const char* text = "");
  static void Clear();
  /** One line a check, for messages of tests. */
  static std::string Text();
};

/** Not 0 while the host is being developed: failed checks are printed and stop the process. */
int ZolDevelopmentStage();
void ZolSetDevelopmentStage(int stage);

void ZolSysLogError(const char* message);
const std::vector<std::string>& ZolGetErrorLog();

/** Runs the abort handler; without one the message is logged and the process ends. */
void ZolSysLogAbend(const char* message);
typedef void (*ZolAbendHandler)(const char* message);
ZolAbendHandler ZolSetAbendHandler(ZolAbendHandler handler);

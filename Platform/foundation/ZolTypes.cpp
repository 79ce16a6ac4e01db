/*
 * Keeps one log of failed checks and errors for the process and decides what a failed check leads
 * to. ZolReportCheck counts and stores the check; at stage 0 it then adds a line to the error log
 * and returns, at another stage it prints the line and goes on to ZolSysLogAbend. That calls the
 * installed handler or aborts. A foundation reset replaces the whole log, so handler and stage are
 * lost too and must be set again.
 */
#include "ZolTypes.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <utility>

#include "ZolFoundation.h"
#include "ZolLog.h"

namespace {

struct Log {
  std::vector<ZolFailedCheck> checks;
  int checkCount = 0;  // with those that have left the log
  std::vector<std::string> errors;
  ZolAbendHandler abend = nullptr;
  int stage = 0;
};

Log& TheLog()
{
  static Log* log = new Log;  // checks may fail while static objects are destroyed
  return *log;
}

}  // namespace

void ZolCheckFailed(const char* kind, const char* text, const char* file, int line)
{
  ZolReportCheck("", kind, text, file, line);
}

void ZolReportCheck(const char* service, const char* kind, const char* text, const char* file, int line)
{
  const auto safe = [](const char* s) { return s ? s : ""; };
  ++TheLog().checkCount;
  ZolAddToLog(TheLog().checks, {safe(service), safe(kind), safe(text), safe(file), line});

  char message[287];
  // The precisions cut long texts so that the line fits: at most 247 characters, even with 11 for
  // the line number. The stored check above keeps the full texts.
  std::snprintf(message, sizeof message, ">> ASSERTION FAILED %.32s: %.40s [File: %.128s:%4d].<<\n",
                safe(kind), safe(text), safe(file), line);
  if (!ZolDevelopmentStage()) return ZolSysLogError(message);
  std::fputs(message, stdout);
  ZolSysLogAbend(message);
}

int ZolCheckLog::Count() { return TheLog().checkCount; }

const std::vector<ZolFailedCheck>& ZolCheckLog::All() { return TheLog().checks; }

bool ZolCheckLog::Expect(const char* kind, const char* text)
{
  auto& checks = TheLog().checks;
  const auto found = std::find_if(checks.begin(), checks.end(), [&](const ZolFailedCheck& check) {
    return check.kind == kind && check.text == text;
  });
  if (found == checks.end()) return false;
  // One call takes out one entry, the oldest that matches, so a check that failed twice has to be
  // expected twice. The count goes down with it.
  checks.erase(found);
  --TheLog().checkCount;
  return true;
}

void ZolCheckLog::Clear()
{
  TheLog().checks.clear();
  TheLog().checkCount = 0;
}

std::string ZolCheckLog::Text()
{
  std::string text;
  for (const ZolFailedCheck& check : TheLog().checks)
    text += check.service + " " + check.kind + ": " + check.text + " [" + check.file + ":" +
            std::to_string(check.line) + "]\n";
  return text;
}

int ZolDevelopmentStage() { return TheLog().stage; }
void ZolSetDevelopmentStage(int stage) { TheLog().stage = stage; }

void ZolSysLogError(const char* message) { ZolAddToLog(TheLog().errors, message ? message : ""); }
const std::vector<std::string>& ZolGetErrorLog() { return TheLog().errors; }

void ZolSysLogAbend(const char* message)
{
  // A handler may return, and then ZolReportCheck returns to its caller as well, even during
  // development.
  if (const ZolAbendHandler handler = TheLog().abend) return handler(message);
  ZolSysLogError(message);
  std::abort();
}

ZolAbendHandler ZolSetAbendHandler(ZolAbendHandler handler) { return std::exchange(TheLog().abend, handler); }

static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last, [] { TheLog() = Log(); });

#pragma once
// Errors: what services raise, what the user is shown, and what must stop a constructor.

#include <source_location>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

/** A precondition whose failure stops a constructor. */
class ZolFatalError : public std::runtime_error {
public:
  using std::runtime_error::runtime_error;
};
[[noreturn]] void ZolRaiseFatal(const char* text);

/** An error with a message. Services raise it as an exception `ZolError*`, whose reference is the catcher's, or leave
 * it behind as the last error. */
class ZolError : public ZolBaseUnknown {
  ZOL_CLASS(ZolError);

public:
  ZolError() = default;
  ZolError(const ZolString& key, const ZolString& catalog, int behaviour)
      : _key(key), _catalog(catalog), _behaviour(behaviour)
  {}

  const ZolString& GetKey() const { return _key; }
  const ZolString& GetCatalog() const { return _catalog; }
  int GetBehaviour() const { return _behaviour; }
  ZolUnicodeString GetMessage() const;

  /** The last error with its reference, or null. It is then no longer kept. */
  static ZolError* ZolGetLastError(HRESULT result);
  /** Keeps the error with a reference of its own. */
  static void SetLastError(ZolError* error);

private:
  ZolString _key;
  ZolString _catalog;
  int _behaviour = 0;
};

/** The drafting error that the user is shown. */
class ZolDrwError : public ZolError {
  ZOL_CLASS(ZolDrwError);

public:
  using ZolError::ZolError;

  /** Shows the error and returns; the caller then releases it and answers failure. Inside a guarded call it is raised
   * instead, and its reference passes to the catcher. */
  void Throw(const char* file, int line);
  /** Makes an error, throws it and releases it. */
  static void Raise(const ZolString& key, const ZolString& catalog, int behaviour,
                    std::source_location where = std::source_location::current());
};

/** Stands inside the `try` of a guarded call: what ZolDrwError throws then reaches the handler, not the user. */
class ZolXHContext {
public:
  ZolXHContext() { ++s_depth; }
  ZolXHContext(const ZolXHContext&) = delete;
  ~ZolXHContext() { --s_depth; }
  static bool IsGuarded() { return s_depth > 0; }

private:
  static int s_depth;
};

struct ZolRaisedError {
  ZolString key;
  ZolString catalog;
  int behaviour;
  ZolUnicodeString message;
  std::string file;
  int line;
};

/** The drafting errors that the user was shown since the last reset. */
class ZolRaisedErrors {
public:
  static int Count() { return static_cast<int>(All().size()); }
  static const std::vector<ZolRaisedError>& All();
  static void Clear();
};

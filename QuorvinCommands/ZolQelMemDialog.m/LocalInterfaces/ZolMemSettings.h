#pragma once
#include "ZolString.h"

class ZolSysSettingRepository;

/** What the administrator has set for panels that remember their values. */
class ZolMemSettings {
public:
  /** Null when the repository does not exist. */
  static const ZolSysSettingRepository* Open(const ZolString& repositoryName);

  /** Whether a creation starts from the style's values and not from the remembered ones. */
  static bool StartsFromStyle(const ZolSysSettingRepository* settings)
  {
    return Read(settings, "DrwStyleCreation", 0);
  }
  /** Whether panels may offer a Reset button. */
  static bool AllowsReset(const ZolSysSettingRepository* settings)
  {
    return Read(settings, "DrwButtonReset", 1);
  }

private:
  /** The default without settings and, after a failed check, when they cannot be read. */
  static int Read(const ZolSysSettingRepository* settings, const char* key, int value);
};

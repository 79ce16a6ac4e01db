/*
 * Opens a settings repository by name and reads integers from it, starting from the caller's
 * default.
 */
#include "ZolMemSettings.h"

#include "ZolSettingRepository.h"

const ZolSysSettingRepository* ZolMemSettings::Open(const ZolString& repositoryName)
{
  if (repositoryName.IsEmpty()) ZolCheckFailed("ON POINTER ", "No repository file name");
  return ZolSysSettingRepository::GetRepository(repositoryName, 0);
}

int ZolMemSettings::Read(const ZolSysSettingRepository* settings, const char* key, int value)
{
  // ReadAttr writes straight into the parameter that holds the default.
  if (settings && settings->ReadAttr(key, &value) != 1)
    ZolCheckFailed("BOOL IS FALSE", "Unable to read setting value");
  return value;
}

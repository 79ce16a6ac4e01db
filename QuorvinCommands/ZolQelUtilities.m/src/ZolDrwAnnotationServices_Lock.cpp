/*
 * Answers whether an annotation is locked and tells the user when it is. The wording depends on a
 * setting in the repository that belongs to the annotation. Asking is therefore not silent, and
 * repeated calls on a locked annotation can repeat the notice.
 */
#include "ZolDrwAnnotationServices.h"
#include "ZolIAnnLockAccess.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolSettingRepository.h"

namespace {

void ShowLockNotice(const ZolIAnnLockAccess_var& annotation)
{
  const ZolString repositoryName = Zol2DbSettingsToolbox::GetRepositoryName(annotation);
  ZOL_ENSURE_PTR(!repositoryName.IsEmpty());
  const ZolSysSettingRepository* const repository = ZolSysSettingRepository::GetRepository(repositoryName);
  ZOL_ENSURE_PTR(repository);

  int disabled = 0;
  repository->ReadAttr("DisableAnnotLockEditionPropAccess", &disabled);
  const ZolUnicodeString message = ZolMsgCatalog::BuildMessage(
      "ZolDrwAnnotationServices", disabled ? "LockEditAccessDisabled" : "LockEditAccessEnabled");
  ZolShowNotice("Notification", message, "Information", 0x4004000);
}

}  // namespace

unsigned char ZolDrwAnnotationServices::IsAnnotationLocked(const ZolIAnnLockAccess_var& annotation)
{
  if (!annotation) return false;
  unsigned char locked = false;
  // A lock that cannot be read counts as not locked, and no notice is shown.
  ZOL_CHECK_TRUE(SUCCEEDED(annotation->GetLock(locked)), return false);
  if (!locked) return false;
  // The answer stays true even if the notice finds no repository.
  ShowLockNotice(annotation);
  return true;
}

#include "ZolQeuVIDWarningDialogBox.h"

#include "ZolMsgCatalog.h"
#include "ZolSettingRepository.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidGP.h"
#include "ZolVidLayStack.h"
#include "ZolVidNotifications.h"

ZOL_REGISTER(ZolQeuVIDWarningDialogBox, Implementation, ZolVidFraDialog, "ZolNull");

void ZolQeuVIDWarningDialogBox::SetSettingKeys(const ZolString& repository, const ZolString& key, int)
{
  _repository = repository;
  _settingKey = key;
}

void ZolQeuVIDWarningDialogBox::SetMessageKeys(const ZolString& catalog, const ZolString& textKey,
                                               const ZolString& detailedTextKey,
                                               const ZolString& checkTextKey)
{
  _catalog = catalog;
  _textKey = textKey;
  _detailedTextKey = detailedTextKey;
  _checkTextKey = checkTextKey;
}

void ZolQeuVIDWarningDialogBox::CreateDlgBox(int standardButtons, int defaultButton)
{
  SetStandardButtons(standardButtons);
  SetDefaultButton(defaultButton);

  auto* const content = new ZolVidLayStack(this, "Content");
  const std::pair<const char*, ZolString> labels[] = {{"Text", _textKey}, {"DetailedText", _detailedTextKey}};
  for (const auto& [name, key] : labels) {
    auto* const label = new ZolVidGPLabel(this, name, 0);
    label->SetText(ZolMsgCatalog::BuildMessage(_catalog, key));
    content->Append(label);
  }
  auto* const check = new ZolVidCtlCheckBox(this, "Check");
  check->SetLabel(ZolMsgCatalog::BuildMessage(_catalog, _checkTextKey));
  check->AddHandler(ZolVidCtlButton::Click(), ZolNUVMethodHandler(this, &ZolQeuVIDWarningDialogBox::OnCheck));
  content->Append(check);
  SetApplicativeWidget(content);
}

void ZolQeuVIDWarningDialogBox::OnCheck(ZolBaseUnknown* sender, ZolNUVEventArgs*)
{
  auto* const check = ZolSysDynamicCast<ZolVidCtlCheckBox>(sender);
  ZolSettingRepository* const repository = ZolSettingRepository::GetRepository(_repository);
  ZOL_NUV_ENSURE_TRUE(check && repository, "repository");
  const int isShown = !check->GetCheckState();
  const bool isStored =
      repository->WriteAttr(_settingKey, &isShown) == 1 && repository->SaveRepository() == 0;
  ZOL_NUV_ENSURE_TRUE(isStored, "isStored");
}

ZolNotification* ZolQeuVIDWarningDialogBox::GetCloseButtonNotification()
{
  return GetOwnNotification<ZolVidCloseButtonNotification>();
}

void ZolQeuVIDWarningDialogBox::OnUserStandardButton(int button)
{
  if (button == Close) SendOwnNotification<ZolVidCloseButtonNotification>();
  ZolVidFraDialog::OnUserStandardButton(button);
}

void ZolQeuVIDWarningDialogBox::OnUserClose()
{
  SendOwnNotification<ZolVidCloseButtonNotification>();
  ZolVidFraDialog::OnUserClose();
}

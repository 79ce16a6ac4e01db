#pragma once
#include "ZolVidFraDialog.h"

/** A warning that the user can switch off by its check box. */
class ZolQeuVIDWarningDialogBox : public ZolVidFraDialog {
  ZOL_CLASS(ZolQeuVIDWarningDialogBox);

public:
  using ZolVidFraDialog::ZolVidFraDialog;

  /** The setting that says whether the warning is shown: the check box writes it. */
  void SetSettingKeys(const ZolString& repository, const ZolString& key, int);
  void SetMessageKeys(const ZolString& catalog, const ZolString& textKey, const ZolString& detailedTextKey,
                      const ZolString& checkTextKey);
  /** Builds the content: the labels "Text" and "DetailedText", the check box "Check". */
  void CreateDlgBox(int standardButtons, int defaultButton);

  /** Sent when the user leaves the box, by its button or its close box. */
  ZolNotification* GetCloseButtonNotification();

protected:
  void OnUserStandardButton(int button) override;
  void OnUserClose() override;

private:
  void OnCheck(ZolBaseUnknown* sender, ZolNUVEventArgs* args);

  ZolString _repository, _settingKey;
  ZolString _catalog, _textKey, _detailedTextKey, _checkTextKey;
};

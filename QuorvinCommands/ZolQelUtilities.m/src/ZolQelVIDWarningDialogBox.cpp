#include "ZolQelVIDWarningDialogBox.h"

#include "ZolMsgCatalog.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelVIDWarningDialogBox, Implementation, ZolVidFraDialog, "ZolNull");

static constexpr char Catalog[] = "ZolQelVIDWarningDialogBox";
static const struct {
  const char *setting, *text, *detailedText;
} s_warnings[] = {
    {},
    {"ShowWarningSelectionOutAssembly", "TextCurrentAssembly", "DetailedTextCurrentAssembly"},
    {"ShowWarningSelectionOutFavoriteContext", "TextFavoriteContext", "DetailedTextFavoriteContext"},
};

static ZolString GetRepositoryName(ZolFrmEditor* editor)
{
  return ZolQelSettingsToolbox::GetRepositoryName(
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor));
}

HRESULT ZolQelVIDWarningDialogBox::IsWarningDialogBoxNeeded(ZolFrmEditor* editor, ZolPathElement* picked,
                                                            WarningType& type)
{
  type = NoWarning;
  ZOL_CHECK_PTR(editor && picked, return E_UNEXPECTED);
  const ZolSysSettingRepository* const settings =
      ZolSysSettingRepository::GetRepository(GetRepositoryName(editor));
  ZOL_CHECK_PTR(settings, return E_UNEXPECTED);
  const auto isOn = [settings](WarningType warning) {
    int value = 0;
    return settings->ReadAttr(s_warnings[warning].setting, &value) == 1 && value;
  };

  if (isOn(OutsideCurrentAssembly)) {
    if (ZolQelPathElementToolbox::IsElementInCurrentAssemblyContext(editor, picked) == S_FALSE)
      type = OutsideCurrentAssembly;
  } else if (isOn(OutsideFavoriteContext) &&
             ZolQelPathElementToolbox::IsElementInFavoriteContext(editor, picked) == S_FALSE)
    type = OutsideFavoriteContext;
  return S_OK;
}

ZolQelVIDWarningDialogBox::ZolQelVIDWarningDialogBox(ZolCommand* father, ZolFrmEditor* editor,
                                                     WarningType type)
    : ZolQeuVIDWarningDialogBox(father, "WarningAssembly")
{
  ZOL_ENSURE_PTR(editor);
  ZOL_ENSURE_TRUE(type == OutsideCurrentAssembly || type == OutsideFavoriteContext);
  const auto& warning = s_warnings[type];
  SetSettingKeys(GetRepositoryName(editor), warning.setting, 1);
  SetTitle(ZolMsgCatalog::BuildMessage(Catalog, "Title"));
  SetMessageKeys(Catalog, warning.text, warning.detailedText, "CheckText");
}

void ZolQelVIDWarningDialogBox::CreateDlgBox() { ZolQeuVIDWarningDialogBox::CreateDlgBox(Close, Close); }

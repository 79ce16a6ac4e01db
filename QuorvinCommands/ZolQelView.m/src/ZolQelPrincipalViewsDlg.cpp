#include "ZolQelPrincipalViewsDlg.h"

#include "ZolDlgCheckButton.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSeparator.h"
#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolIViewNameOwner.h"
#include "ZolMsgCatalog.h"
#include "ZolQeiViewToolbox.h"
#include "ZolSettingRepository.h"

ZOL_REGISTER(ZolQelPrincipalViewsDlg, Implementation, ZolDlgDialog, "ZolNull");
ZOL_REGISTER(ZolQelAddRemovePrincipalViewsTypeNotification, Implementation, ZolNotification, "ZolNull");

ZolQelPrincipalViewsDlg::ZolQelPrincipalViewsDlg(ZolDialog* parent, const ZolString& name)
    : ZolDlgDialog(parent, name, 0x40C01)
{}

ZolQelPrincipalViewsDlg::~ZolQelPrincipalViewsDlg()
{
  if (_addRemoveNotification) ZolCleaner::DeleteOnTransactionEnd(_addRemoveNotification);
}

void ZolQelPrincipalViewsDlg::Build()
{
  StretchColumn(0);

  auto* const primary = new ZolDlgFrame(this, "Frame2", 0xC0000);
  primary->PlaceInGrid(0, 0, 1, 1, 6);
  _primaryViewLabel = new ZolDlgLabel(primary, "pPrimaryViewLabel", 0x80000);
  primary->AttachHorizontal(0, 1, {_primaryViewLabel});
  primary->AttachVertical(0, 1, {_primaryViewLabel});
  primary->AttachVertical(1, 4, {_primaryViewLabel});

  (new ZolDlgSeparator(this, "Separator1"))->PlaceInGrid(1, 0, 1, 1, 70);

  auto* const others = new ZolDlgFrame(this, "Frame1", 0xC0001);
  others->PlaceInGrid(2, 0, 1, 1, 102);
  others->StretchColumn(0);
  for (int i = 0; i < ButtonCount; ++i) {
    auto* const button = new ZolDlgCheckButton(others, ("pCheckButton" + std::to_string(i + 1)).c_str(), 0);
    button->PlaceInGrid(i, 0, 1, 1, 6);
    AddAnalyseNotificationCB(button, button->GetCheckModifyNotification(),
                             &ZolQelPrincipalViewsDlg::OnCheckButtonModified);
    _checkButtons[i] = button;
  }
  SetButtonSensitivity(ApplyButton, ZolDlgDisable);
}

void ZolQelPrincipalViewsDlg::OnCheckButtonModified(ZolCommand*, ZolNotification*, void*)
{
  if (_addRemoveNotification) SendNotification(GetFather(), _addRemoveNotification);
}

ZolNotification* ZolQelPrincipalViewsDlg::GetAddRemovePrincipalViewsTypeNotification()
{
  if (!_addRemoveNotification) _addRemoveNotification = new ZolQelAddRemovePrincipalViewsTypeNotification;
  return _addRemoveNotification;
}

// ---- the primary view

HRESULT ZolQelPrincipalViewsDlg::SetPreferenceRepositoryName(const ZolString& name)
{
  _repositoryName = name;
  return S_OK;
}

HRESULT ZolQelPrincipalViewsDlg::SetPrimaryView(const ZolBaseUnknown_var& view, ZolDrwViewType type)
{
  static constexpr int Others[][ButtonCount] = {{2, 3, 4, 5, 6}, {4, 5, 6, 3, 1}, {4, 5, 6, 1, 2},
                                                {6, 1, 2, 5, 3}, {6, 1, 2, 3, 4}, {2, 3, 1, 4, 5}};
  ZOL_CHECK_TRUE(type >= ZolDrwFrontView && type <= ZolDrwRearView, return E_UNEXPECTED);
  if (_isInitialized && type == _primaryViewType) return S_OK;
  _isInitialized = true;
  _primaryViewType = type;
  for (int i = 0; i < ButtonCount; ++i) _viewTypes[i] = static_cast<ZolDrwViewType>(Others[type - 1][i]);

  const auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_CHECK_PTR(preferences, return E_UNEXPECTED);
  int isChosen[ButtonCount] = {};
  preferences->ReadPreference(GetPreferenceKey(), isChosen, ButtonCount);

  ZolString name;
  GetViewTypeName(type, name);
  ZOL_CHECK_PTR(_primaryViewLabel, return E_UNEXPECTED);
  _primaryViewLabel->SetTitle(GetViewTypeTitle(view, name));
  for (int i = 0; i < ButtonCount; ++i) {
    ZOL_CHECK_PTR(_checkButtons[i], return E_UNEXPECTED);
    GetViewTypeName(_viewTypes[i], name);
    _checkButtons[i]->SetTitle(GetViewTypeTitle(view, name));
    _checkButtons[i]->SetState(isChosen[i] ? ZolDlgCheck : ZolDlgUncheck);
  }
  return S_OK;
}

HRESULT ZolQelPrincipalViewsDlg::GetViewTypeName(ZolDrwViewType type, ZolString& name) const
{
  switch (type) {
    case ZolDrwFrontView: name = "FrontView"; break;
    case ZolDrwRightView: name = _namingStrategy ? "RightView" : "LeftView"; break;
    case ZolDrwLeftView: name = _namingStrategy ? "LeftView" : "RightView"; break;
    case ZolDrwTopView: name = "TopView"; break;
    case ZolDrwBottomView: name = "BottomView"; break;
    case ZolDrwRearView: name = "RearView"; break;
    default: break;
  }
  return S_OK;
}

ZolUnicodeString ZolQelPrincipalViewsDlg::GetViewTypeTitle(const ZolBaseUnknown_var& view,
                                                           const ZolString& typeName) const
{
  const ZolUnicodeString usual = ZolMsgCatalog::BuildMessage("ZolView", typeName);
  const ZolIViewNameOwner_var owner = view;
  ZOL_CHECK_HANDLER(owner, return usual);
  const int mode = owner->GetNamingMode();
  if (mode == ZolIViewNameOwner::FromCatalog) return usual;
  ZOL_CHECK_TRUE(mode == ZolIViewNameOwner::FromStandard, return usual);

  const ZolIDftElementWithStandard_var element = view;
  ZOL_CHECK_HANDLER(element, return usual);
  ZolIDftStandard* found = nullptr;
  element->GetStandard(&found);
  const ZolIDftStandard_var standard = ZolTake(found);
  ZOL_CHECK_HANDLER(standard, return usual);

  ZolUnicodeString key = typeName.Text(), name;
  key.ReplaceAll("View", "");
  const HRESULT result = ZolQeiViewToolbox::GetViewNameValueFromStandard(standard, key, name);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return usual);
  return result == S_OK && name != "" ? name : usual;
}

// ---- the choice

HRESULT ZolQelPrincipalViewsDlg::GetSelectedViewTypes(ZolRawCollint& types)
{
  types = {};
  for (int i = 0; i < ButtonCount; ++i) {
    ZOL_CHECK_PTR(_checkButtons[i], return E_UNEXPECTED);
    if (_checkButtons[i]->GetState() == ZolDlgCheck) types.Append(_viewTypes[i]);
  }
  return S_OK;
}

void ZolQelPrincipalViewsDlg::SetSelectedViewTypes(const ZolRawCollint& types)
{
  for (int i = 0; i < ButtonCount; ++i)
    _checkButtons[i]->SetState(std::ranges::count(types, _viewTypes[i]) ? ZolDlgCheck : ZolDlgUncheck);
}

HRESULT ZolQelPrincipalViewsDlg::SaveSelectedViewTypes()
{
  int isChosen[ButtonCount];
  for (int i = 0; i < ButtonCount; ++i) {
    ZOL_CHECK_PTR(_checkButtons[i], return E_UNEXPECTED);
    isChosen[i] = _checkButtons[i]->GetState() == ZolDlgCheck;
  }
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository(_repositoryName);
  ZOL_CHECK_PTR(preferences, return E_UNEXPECTED);
  const bool isSaved = preferences->WritePreference(GetPreferenceKey(), isChosen, ButtonCount) == 1 &&
                       preferences->SaveRepository() == 0;
  ZOL_CHECK_TRUE(isSaved, return E_UNEXPECTED);
  return S_OK;
}

ZolString ZolQelPrincipalViewsDlg::GetPreferenceKey() const
{
  ZolString name;
  GetViewTypeName(_primaryViewType, name);
  return ZolString("ViewBoxFor") + name;
}

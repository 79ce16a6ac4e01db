/*
 * Shows on what a view lies, whether it follows that support and whether its normal is inverted.
 * Several views can be shown at once: where they differ, the widget's sensitivity is set to
 * ZolDlgThirdState, and the getters test for that before they look at the widget's own value.
 * ShowState derives the warning and the OK button from the associativity mode and the support
 * name, so it has to run after a change of either.
 */
#include "ZolQelViewSupportFrm.h"

#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSelectorList.h"
#include "ZolQeuDialogToolbox.h"

ZOL_REGISTER(ZolQelViewSupportFrm, Implementation, ZolDlgFrame, "ZolNull");

// ---- widgets

ZolQelViewSupportFrm::ZolQelViewSupportFrm(ZolDialog* parent, const ZolString& name, bool inLayout)
    : ZolViewDefinitionFrame(parent, name)
{
  auto* const support = Add<ZolDlgFrame>("pFrmType", 1, 2);
  Add<ZolDlgLabel>("pLblType", 1, 2, support);
  _typeCombo = Add<ZolDlgCombo>("pCmbType", 1, 3, support);
  _typeCombo->SetVisibleLineCount(2);
  // The two lines must follow the order of ZolQelSupportType, since line numbers are cast to it
  // and back.
  Fill(_typeCombo, {"ViewFromReference", "ViewFromProfile"});
  AcceptOn(_typeCombo, _typeCombo->GetComboSelectNotification(), _typeAgent);
  Add<ZolDlgLabel>("pLblReference", 2, 2, support);
  _selector = AddSelector("pSelectorReference", 2, 3, support);
  SetHelpOf(_selector, "SelectorReference", inLayout);
  AcceptOn(_selector, _selector->GetListSelectNotification(), _nameAgent);
  _warning = Add<ZolDlgLabel>("pLblWarning", 2, 1, support);
  _warning->SetIconName("I_DftEmpty");
  Add<ZolDlgLabel>("pLblWarningBefore", 1, 1);

  auto* const checks = Add<ZolDlgFrame>("pFrmInvert", 2, 2);
  Add<ZolDlgLabel>("pLblEmpty", 2, 1, checks);
  _invertCheck = Add<ZolDlgCheckButton>("pChkInvertNormal", 2, 2, checks);
  AcceptOn(_invertCheck, _invertCheck->GetCheckModifyNotification(), _invertAgent);
  Add<ZolDlgLabel>("pAssociativityWarning", 1, 1, checks);
  _associativityCheck = Add<ZolDlgCheckButton>("pAssociativityCheck", 1, 2, checks);
  SetHelpOf(_associativityCheck, "AssociativityCheck", inLayout);
  // Has a handler of its own instead of AcceptOn, because the warning and the OK button must be
  // brought up to date before the agents are told.
  AddAnalyseNotificationCB(_associativityCheck, _associativityCheck->GetCheckModifyNotification(),
                           &ZolQelViewSupportFrm::OnAssociativityToggled);
}

// ---- support

HRESULT ZolQelViewSupportFrm::GetSupportType(ZolQelSupportType& type)
{
  // In the third state the selected line says nothing about the views, so it is not even read.
  const bool differs = _typeCombo->GetSensitivity() == ZolDlgThirdState;
  const int line = differs ? ZolQelDifferentSupportTypes : _typeCombo->GetSelect();
  ZOL_CHECK_TRUE(line >= 0, return E_FAIL);
  type = static_cast<ZolQelSupportType>(line);
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetSupportType(ZolQelSupportType type)
{
  ZOL_CHECK_TRUE(type >= ZolQelSupportFromReference && type <= ZolQelDifferentSupportTypes, return E_FAIL);
  if (type == ZolQelDifferentSupportTypes) return SetSupportTypeSensitivity(ZolDlgThirdState);
  // Without this, GetSupportType would go on answering that the types differ, whatever line is
  // selected.
  EndThirdState(_typeCombo);
  _typeCombo->SetSelect(type);
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetSupportTypeSensitivity(unsigned code)
{
  _typeCombo->SetSensitivity(code);
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetSupportSensitivity(unsigned code)
{
  _selector->SetSensitivity(code);
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetSupportName(const ZolUnicodeString& name, bool isNotPlanar)
{
  // Stored before ShowState, which reads it to choose the warning. It stays in force for later
  // calls, such as after a click on the associativity box.
  _isNotPlanar = isNotPlanar;
  ShowName(_selector, name);
  return ShowState(name);
}

HRESULT ZolQelViewSupportFrm::IsSupportNameEmpty()
{
  // Answers S_OK for yes and S_FALSE for no; both pass SUCCEEDED.
  return _selector->GetLine(0).IsEmpty() ? S_OK : S_FALSE;
}

// There are three outcomes. An isolated view, or one with a support name, enables OK. An
// associative view without a name gets a warning and blocks OK. When the views differ in mode and
// no name is given, warning and button are left as they are.
HRESULT ZolQelViewSupportFrm::ShowState(const ZolUnicodeString& name)
{
  ZolQelAssociativityMode mode;
  GetAssociativityMode(mode);
  if (mode == ZolQelIsolated || !name.IsEmpty()) {
    // A support that is not planar is pointed out but doesn't block OK. The null message clears an
    // earlier warning.
    Warn(_isNotPlanar ? "AssocNotPlanar" : nullptr);
    _selector->ClearSelect();
    return ZolQeuDialogToolbox::SetDialogOKBtnSensitivity(this, ZolDlgEnable);
  }
  if (mode != ZolQelAssociative) return S_OK;
  Warn("AssocExpected");
  return ZolQeuDialogToolbox::SetDialogOKBtnSensitivity(this, ZolDlgDisable);
}

void ZolQelViewSupportFrm::Warn(const char* message)
{
  _warning->SetIconName(message ? "I_DftWarning" : "I_DftEmpty");
  // The help text is emptied along with the icon, or an old explanation would remain on an icon
  // that warns of nothing.
  _warning->SetShortHelp(message ? GetResourceText(message) : ZolUnicodeString());
}

// ---- normal

HRESULT ZolQelViewSupportFrm::GetInvertNormal(ZolQelInvertMode& mode)
{
  // The third state goes first, because the box still has a checked or unchecked state underneath
  // it.
  mode = _invertCheck->GetSensitivity() == ZolDlgThirdState ? ZolQelDifferentlyInverted
         : _invertCheck->GetState() == ZolDlgCheck          ? ZolQelInverted
                                                            : ZolQelNotInverted;
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetInvertNormal(ZolQelInvertMode mode)
{
  ZOL_CHECK_TRUE(mode >= ZolQelNotInverted && mode <= ZolQelDifferentlyInverted, return E_FAIL);
  // Leaves the check state alone, as GetInvertNormal doesn't look at it in the third state.
  if (mode == ZolQelDifferentlyInverted) return SetInvertNormalSensitivity(ZolDlgThirdState);
  EndThirdState(_invertCheck);
  _invertCheck->SetState(mode == ZolQelInverted ? ZolDlgCheck : ZolDlgUncheck);
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::GetInvertNormalSensitivity(unsigned& code)
{
  code = _invertCheck->GetSensitivity();
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetInvertNormalSensitivity(unsigned code)
{
  _invertCheck->SetSensitivity(code);
  return S_OK;
}

// ---- associativity

HRESULT ZolQelViewSupportFrm::GetAssociativityMode(ZolQelAssociativityMode& mode)
{
  // Mind the direction: a checked box means isolated, an unchecked one associative.
  mode = _associativityCheck->GetSensitivity() == ZolDlgThirdState ? ZolQelDifferentlyAssociative
         : _associativityCheck->GetState() == ZolDlgCheck          ? ZolQelIsolated
                                                                   : ZolQelAssociative;
  return S_OK;
}

HRESULT ZolQelViewSupportFrm::SetAssociativityMode(ZolQelAssociativityMode mode)
{
  ZOL_CHECK_TRUE(mode >= ZolQelIsolated && mode <= ZolQelDifferentlyAssociative, return E_FAIL);
  // Views that differ get a checked box as well, but the third state set next outweighs it when
  // the mode is read.
  _associativityCheck->SetState(mode == ZolQelAssociative ? ZolDlgUncheck : ZolDlgCheck);
  if (mode == ZolQelDifferentlyAssociative) return SetAssociativityModeSensitivity(ZolDlgThirdState);
  EndThirdState(_associativityCheck);
  // Judged as if there were no support name: an associative view keeps OK blocked until
  // SetSupportName follows with one.
  return ShowState({});
}

HRESULT ZolQelViewSupportFrm::SetAssociativityModeSensitivity(unsigned code)
{
  _associativityCheck->SetSensitivity(code);
  return S_OK;
}

/** Either way a new support can be picked at once. */
void ZolQelViewSupportFrm::OnAssociativityToggled(ZolCommand*, ZolNotification*, void*)
{
  // Uses the name now in the selector, so going back to associative with a support still shown
  // doesn't block OK.
  ZOL_ENSURE_TRUE(SUCCEEDED(ShowState(_selector->GetLine(0))));
  SelectName(_selector, true);
  // Two agents are accepted for one click, the one for the support name before the one for the
  // mode.
  Accept(_nameAgent);
  Accept(_associativityAgent);
}

// ---- focus

HRESULT ZolQelViewSupportFrm::SetFocusOnSupportType()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_typeCombo);
}

HRESULT ZolQelViewSupportFrm::SetFocusOnAssociativityMode()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_associativityCheck);
}

HRESULT ZolQelViewSupportFrm::SetFocusOnInvertNormal()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_invertCheck);
}

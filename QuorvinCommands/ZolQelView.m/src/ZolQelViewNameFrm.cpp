/*
 * Shows the name, kind and scale of a view and passes the user's edits on to agents. A scale is
 * typed as a ratio in _ratioEditor, checked by OnRatioModified and written back by SetViewScale,
 * which also fills the decimal field that GetViewScale reads. The flags in _type decide which
 * widgets exist and which limits apply. The limits come from SetMinMaxScale and have to be set
 * before the user types a scale that is checked against them.
 */
#include "ZolQelViewNameFrm.h"

#include "ZolDfuScaleAndUnitsToolbox.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgEditor.h"
#include "ZolDlgLabel.h"
#include "ZolDlgNotify.h"
#include "ZolMsgCatalog.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolQeuDialogToolbox.h"

typedef ZolQelViewCreationDlg Dialog;

ZOL_REGISTER(ZolQelViewNameFrm, Implementation, ZolDlgFrame, "ZolNull");

// ---- widgets

ZolQelViewNameFrm::ZolQelViewNameFrm(ZolDialog* parent, const ZolString& name, int type)
    : ZolViewDefinitionFrame(parent, name), _type(type)
{
  Add<ZolDlgLabel>("pLblObjectName", 1, 1);
  Add<ZolDlgLabel>("pLblObjectScale", 3, 1)
      ->SetTitle(GetResourceText(type & Dialog::ByRatio ? "Ratio" : "Scale"));
  Add<ZolDlgLabel>("pLblObjectType", 2, 1);
  _nameEditor = Add<ZolDlgEditor>("pEdtObjectName", 1, 2);
  AcceptOn(_nameEditor, _nameEditor->GetEditModifyNotification(), _nameAgent);

  _typeCombo = Add<ZolDlgCombo>("pCmbObjectType", 2, 2);
  if (type & Dialog::ByViewpoint) {
    Fill(_typeCombo, {"TypeValueQVT3"});
    _typeCombo->SetLineIcon(0, type & Dialog::ByRatio ? "I_Xqb_AxoView" : "I_StdIsoView");
  } else {
    Fill(_typeCombo, {"TypeValueQVT0", "TypeValueQVT1", "TypeValueQVT2"});
    _typeCombo->SetLineIcon(0, "I_Xqb_ProjectionView");
    _typeCombo->SetLineIcon(1, "I_Xqb_SectionView");
    _typeCombo->SetLineIcon(2, "I_Xqb_SectionCutView");
  }
  AcceptOn(_typeCombo, _typeCombo->GetComboSelectNotification(), _typeAgent);
  BuildScale();
}

void ZolQelViewNameFrm::BuildScale()
{
  auto* const frame = Add<ZolDlgFrame>("pFrmScale", 3, 2);
  SetHelpOf(frame, "FrmScale", _type & Dialog::InLayout);
  _ratioEditor = Add<ZolDlgEditor>("pEdtObjectScale1", 1, 1, frame);
  AddAnalyseNotificationCB(_ratioEditor, _ratioEditor->GetEditModifyNotification(),
                           &ZolQelViewNameFrm::OnRatioModified);
  Add<ZolDlgLabel>("pLblEqualSign", 1, 2, frame);
  _scaleEditor = Add<ZolDlgEditor>("pEdtObjectScale2", 1, 3, frame, ZolDlgEditor::Real);
  // Disabled for input: the decimal value follows the ratio text through SetViewScale.
  _scaleEditor->SetSensitivity(ZolDlgDisable);
  // Without this flag there is no check box, and the two inheritance methods below depend on
  // _inheritCheck being null then.
  if (!(_type & Dialog::WithInheritedScale)) return;
  _inheritCheck = Add<ZolDlgCheckButton>("pInheritScaleCheck", 1, 4, frame);
  AddAnalyseNotificationCB(_inheritCheck, _inheritCheck->GetCheckModifyNotification(),
                           &ZolQelViewNameFrm::OnInheritToggled);
}

// ---- name and kind

HRESULT ZolQelViewNameFrm::GetViewName(ZolUnicodeString& name)
{
  name = _nameEditor->GetText();
  return S_OK;
}

HRESULT ZolQelViewNameFrm::SetViewName(const ZolUnicodeString& name)
{
  _nameEditor->SetText(name);
  return S_OK;
}

HRESULT ZolQelViewNameFrm::GetViewType(ZolQelViewType& type)
{
  switch (_typeCombo->GetSelect()) {
    case 0: type = _type == Dialog::ByViewpoint ? ZolQelAxonometricView : ZolQelProjectionView; break;
    case 1: type = ZolQelSectionView; break;
    case 2: type = ZolQelSectionCut; break;
    default: ZOL_CHECK_TRUE(false, return E_FAIL);
  }
  return S_OK;
}

HRESULT ZolQelViewNameFrm::SetViewType(ZolQelViewType type)
{
  ZOL_CHECK_TRUE(type >= ZolQelProjectionView && type <= ZolQelAxonometricView, return E_FAIL);
  // The other kinds use their enum value as line number, so the lines filled in the constructor
  // must keep the order of the enum.
  _typeCombo->SetSelect(type == ZolQelAxonometricView ? 0 : type);
  return S_OK;
}

HRESULT ZolQelViewNameFrm::SetViewTypeSensitivity(unsigned code)
{
  _typeCombo->SetSensitivity(code);
  return S_OK;
}

// ---- scale

HRESULT ZolQelViewNameFrm::GetViewScale(double& scale)
{
  scale = _scaleEditor->GetValue();
  return S_OK;
}

// Splits the decimal scale into a fraction for the text, so that 0.5, split into 1 and 2, reads
// "1:2". Both editors and _scale are updated together, and a failed conversion leaves all three as
// they were.
HRESULT ZolQelViewNameFrm::SetViewScale(double scale)
{
  double numerator = 1, denominator = 1;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolDfuScaleAndUnitsToolbox::DecimalToFractionConvertor(scale, 6, numerator, denominator)),
      return E_UNEXPECTED);
  ZolUnicodeString left, right;
  ZOL_CHECK_TRUE(left.BuildFromNum(numerator, "%g") && right.BuildFromNum(denominator, "%g"),
                 return E_UNEXPECTED);
  _ratioEditor->SetText(left + ":" + right);
  _scaleEditor->SetValue(scale);
  // OnRatioModified falls back on this value when the next input is refused.
  _scale = scale;
  return S_OK;
}

HRESULT ZolQelViewNameFrm::SetMinMaxScale(double min, double max)
{
  _minScale = min;
  _maxScale = max;
  return S_OK;
}

void ZolQelViewNameFrm::OnRatioModified(ZolCommand*, ZolNotification*, void*)
{
  double scale = 0;
  const HRESULT read =
      ZolDfuScaleAndUnitsToolbox::ConvertScaleFromStringToDouble(_ratioEditor->GetText(), scale);
  // Text that can't be read and a scale out of range are treated alike: the last good scale comes
  // back and the user is told the limits.
  if (FAILED(read) || !IsValidScale(scale)) {
    scale = _scale;
    TellValidScales();
  }
  ZOL_ENSURE_TRUE(SUCCEEDED(SetViewScale(scale)));
  // Accepted after a refused input too; whoever listens then reads the restored scale.
  Accept(_scaleAgent);
}

// Both limits are exclusive. With a minimum of 0.1 and a maximum of 20, a layout scale must lie
// between 0.1 and 20, while a ratio is checked against the inverted limits, 0.05 and 10. With both
// flags both tests must pass, which leaves 0.1 to 10; with neither, any scale is valid.
bool ZolQelViewNameFrm::IsValidScale(double scale) const
{
  if (_type & Dialog::InLayout && !(_minScale < scale && scale < _maxScale)) return false;
  return !(_type & Dialog::ByRatio) || (1 / _maxScale < scale && scale < 1 / _minScale);
}

void ZolQelViewNameFrm::TellValidScales()
{
  static constexpr char Catalog[] = "ZolDfuDlgFractionalEditors";
  ZolUnicodeString bounds[2];
  bounds[0].BuildFromNum(_minScale, "%1.1e");
  bounds[1].BuildFromNum(_maxScale, "%1.1e");
  auto* const box = new ZolDlgNotify(this, "ScaleOrRatioOutOfRange", 0x8000000);
  box->DisplayBlocked(ZolMsgCatalog::BuildMessage(Catalog, "InvalidScaleTextWithArg", bounds, 2),
                      ZolMsgCatalog::BuildMessage(Catalog, "InvalidInputTitle"));
  // The box was made with new and is not kept, so it has to be released here once the user has
  // closed it.
  box->RequestDelayedDestruction();
}

bool ZolQelViewNameFrm::GetViewScaleInherit()
{
  // A frame built without the check box counts as not inheriting, which is reported as a failed
  // check as well.
  ZOL_CHECK_PTR(_inheritCheck, return false);
  return _inheritCheck->GetState() == ZolDlgCheck;
}

HRESULT ZolQelViewNameFrm::SetViewScaleInherit(bool inherited)
{
  ZOL_CHECK_PTR(_inheritCheck, return E_UNEXPECTED);
  _inheritCheck->SetState(inherited ? ZolDlgCheck : ZolDlgUncheck);
  // An inherited scale is not the user's to type, so the ratio is locked for as long as the box is
  // checked.
  _ratioEditor->SetSensitivity(inherited ? ZolDlgDisable : ZolDlgEnable);
  return S_OK;
}

void ZolQelViewNameFrm::OnInheritToggled(ZolCommand*, ZolNotification*, void*)
{
  // Feeding the state back through the setter looks idle, but it is what locks or frees the ratio
  // editor after a click.
  SetViewScaleInherit(GetViewScaleInherit());
  Accept(_inheritAgent);
}

// ---- focus

HRESULT ZolQelViewNameFrm::SetFocusOnViewName()
{
  const HRESULT result = ZolQeuDialogToolbox::SetFocusOnWidget(_nameEditor);
  // The whole name is selected so that typing replaces it. The result is that of setting the focus
  // alone.
  _nameEditor->SetSelection(0, _nameEditor->GetText().GetLengthInChar());
  return result;
}

HRESULT ZolQelViewNameFrm::SetFocusOnViewScale()
{
  return ZolQeuDialogToolbox::SetFocusOnWidget(_ratioEditor);
}

HRESULT ZolQelViewNameFrm::SetFocusOnViewType() { return ZolQeuDialogToolbox::SetFocusOnWidget(_typeCombo); }

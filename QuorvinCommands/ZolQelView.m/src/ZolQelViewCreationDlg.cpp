#include "ZolQelViewCreationDlg.h"

#include "ZolDialogAgent.h"
#include "ZolDlgToolsOptionsFrame1.h"
#include "ZolQelGVSFrm.h"
#include "ZolQelViewNameFrm.h"
#include "ZolQelViewOrientationFrm.h"
#include "ZolQelViewSupportFrm.h"
#include "ZolQelViewpointFrm.h"

typedef ZolQelViewCreationDlg Dialog;
typedef ZolQelViewNameFrm Name;
typedef ZolQelViewSupportFrm Support;
typedef ZolQelViewOrientationFrm Orientation;
typedef ZolQelViewpointFrm Viewpoint;
typedef ZolQelGVSFrm Style;

ZOL_REGISTER(ZolQelViewCreationDlg, Implementation, ZolDlgDialog, "ZolNull");

// ---- frames

ZolQelViewCreationDlg::ZolQelViewCreationDlg(ZolDialog* parent, const ZolString& name)
    : ZolDlgDialog(parent, name, 0x1040C00)
{}

/** The frame fills the group. */
template <class Frame, class... Arguments>
static Frame* AddFrame(ZolDlgToolsOptionsFrame1* group, const char* name, Arguments... arguments)
{
  ZolDialog* const options = group->GetOptionsFrame();
  auto* const frame = new Frame(options, name, arguments...);
  options->AttachToSides(frame);
  return frame;
}

void ZolQelViewCreationDlg::Build()
{
  const bool isEdition = _type & Edition;
  const bool inLayout = _type & InLayout;
  const bool hasStylesAlone = _type == WithStyles;
  StretchColumn(0);
  if (!isEdition && !hasStylesAlone) Stack(_name = new Name(this, "QelViewNameFrm1", _type));
  if (_type & ByViewpoint) {
    _viewpoint =
        AddFrame<Viewpoint>(AddGroup("ViewCreationViewpoint", isEdition ? 23 : 7), "ViewpointFrm", isEdition);
  } else if (!hasStylesAlone) {
    _support = AddFrame<Support>(AddGroup("ViewCreationSupport", 5), "SupportFrm", inLayout);
    _orientationGroup = AddGroup("ViewCreationOrientation", 7);
    _orientation = AddFrame<Orientation>(_orientationGroup, "OrientationFrm");
  }
  if (_type & WithStyles) {
    ZOL_ENSURE_TRUE(!(_type & ByRatio));
    _style = AddFrame<Style>(AddGroup("GVS", 7), "GVSFrm");
  }
  SetTitle(GetResourceText(isEdition ? "Edition.Title" : "Creation.Title"));
}

ZolDlgToolsOptionsFrame1* ZolQelViewCreationDlg::AddGroup(const char* name, int style)
{
  auto* const group = new ZolDlgToolsOptionsFrame1(this, name);
  group->SetIconName("I_Empty");
  group->SetGroupStyle(style);
  group->Build();
  Stack(group);
  return group;
}

void ZolQelViewCreationDlg::Stack(ZolDialog* child)
{
  static constexpr unsigned Fill = 30;
  child->PlaceInGrid(GetChildCount() - 1, 0, 1, 1, Fill);
}

/** Calls a frame, which is missing when the type of the dialog leaves it out. */
template <class Frame, class... Parameters, class... Arguments>
static HRESULT Ask(Frame* frame, HRESULT (Frame::*operation)(Parameters...), Arguments&&... arguments)
{
  ZOL_CHECK_PTR(frame, return E_UNEXPECTED);
  return (frame->*operation)(arguments...);
}

// ---- agents

HRESULT Dialog::AcceptOnViewNameEdition(ZolDialogAgent* agent)
{
  return Ask(_name, &Name::AcceptOnNameEdition, agent);
}

HRESULT Dialog::AcceptOnViewTypeChange(ZolDialogAgent* agent)
{
  return Ask(_name, &Name::AcceptOnTypeChange, agent);
}

HRESULT Dialog::AcceptOnViewScaleEdition(ZolDialogAgent* agent)
{
  return Ask(_name, &Name::AcceptOnScaleEdition, agent);
}

HRESULT Dialog::AcceptOnViewScaleInherit(ZolDialogAgent* agent)
{
  return Ask(_name, &Name::AcceptOnScaleInherit, agent);
}

HRESULT Dialog::AcceptOnSupportTypeChange(ZolDialogAgent* agent)
{
  return Ask(_support, &Support::AcceptOnTypeChange, agent);
}

HRESULT Dialog::AcceptOnSupportNameSelect(ZolDialogAgent* agent)
{
  return Ask(_support, &Support::AcceptOnNameSelect, agent);
}

HRESULT Dialog::AcceptOnAssociativityModeChange(ZolDialogAgent* agent)
{
  return Ask(_support, &Support::AcceptOnAssociativityModeChange, agent);
}

HRESULT Dialog::AcceptOnInvertNormalChange(ZolDialogAgent* agent)
{
  return Ask(_support, &Support::AcceptOnInvertNormalChange, agent);
}

HRESULT Dialog::AcceptOnOrientationTypeChange(ZolDialogAgent* agent)
{
  return Ask(_orientation, &Orientation::AcceptOnTypeChange, agent);
}

HRESULT Dialog::AcceptOnOrientationNameSelect(ZolDialogAgent* agent)
{
  return Ask(_orientation, &Orientation::AcceptOnNameSelect, agent);
}

HRESULT Dialog::AcceptOnOrientationAngleEdition(ZolDialogAgent* agent)
{
  return Ask(_orientation, &Orientation::AcceptOnAngleEdition, agent);
}

HRESULT Dialog::AcceptOnViewpointRefSelect(ZolDialogAgent* agent)
{
  return Ask(_viewpoint, &Viewpoint::AcceptOnRefSelect, agent);
}

HRESULT Dialog::AcceptOnViewpointPointSelect(ZolDialogAgent* agent)
{
  return Ask(_viewpoint, &Viewpoint::AcceptOnPointSelect, agent);
}

HRESULT Dialog::AcceptOnGVSChange(ZolDialogAgent* agent)
{
  return Ask(_style, &Style::AcceptOnStyleChange, agent);
}

HRESULT Dialog::AcceptOnPushOKButton(ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  agent->AcceptOnNotify(this, GetDiaOKNotification());
  return S_OK;
}

HRESULT Dialog::AcceptOnPushCancelButton(ZolDialogAgent* agent)
{
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  agent->AcceptOnNotify(this, GetDiaCANCELNotification());
  agent->AcceptOnNotify(this, GetWindCloseNotification());
  return S_OK;
}

// ---- name, kind and scale

HRESULT Dialog::GetViewName(ZolUnicodeString& name) { return Ask(_name, &Name::GetViewName, name); }

HRESULT Dialog::SetViewName(const ZolUnicodeString& name) { return Ask(_name, &Name::SetViewName, name); }

HRESULT Dialog::GetViewType(ZolQelViewType& type) { return Ask(_name, &Name::GetViewType, type); }

HRESULT Dialog::SetViewType(ZolQelViewType type) { return Ask(_name, &Name::SetViewType, type); }

HRESULT Dialog::SetViewTypeSensitivity(unsigned code)
{
  return Ask(_name, &Name::SetViewTypeSensitivity, code);
}

HRESULT Dialog::GetViewScale(double& scale) { return Ask(_name, &Name::GetViewScale, scale); }

HRESULT Dialog::SetViewScale(double scale) { return Ask(_name, &Name::SetViewScale, scale); }

HRESULT Dialog::SetMinMaxScale(double min, double max) { return Ask(_name, &Name::SetMinMaxScale, min, max); }

bool Dialog::GetViewScaleInherit()
{
  ZOL_CHECK_PTR(_name, return false);
  return _name->GetViewScaleInherit();
}

HRESULT Dialog::SetViewScaleInherit(bool inherited)
{
  return Ask(_name, &Name::SetViewScaleInherit, inherited);
}

// ---- support

HRESULT Dialog::GetSupportType(ZolQelSupportType& type)
{
  return Ask(_support, &Support::GetSupportType, type);
}

HRESULT Dialog::SetSupportType(ZolQelSupportType type)
{
  return Ask(_support, &Support::SetSupportType, type);
}

HRESULT Dialog::SetSupportTypeSensitivity(unsigned code)
{
  return Ask(_support, &Support::SetSupportTypeSensitivity, code);
}

HRESULT Dialog::SetSupportSensitivity(unsigned code)
{
  return Ask(_support, &Support::SetSupportSensitivity, code);
}

HRESULT Dialog::SetSupportName(const ZolUnicodeString& name, bool isNotPlanar)
{
  return Ask(_support, &Support::SetSupportName, name, isNotPlanar);
}

HRESULT Dialog::IsSupportNameEmpty() { return Ask(_support, &Support::IsSupportNameEmpty); }

HRESULT Dialog::GetSupportInvertNormal(ZolQelInvertMode& mode)
{
  return Ask(_support, &Support::GetInvertNormal, mode);
}

HRESULT Dialog::SetSupportInvertNormal(ZolQelInvertMode mode)
{
  return Ask(_support, &Support::SetInvertNormal, mode);
}

HRESULT Dialog::GetSupportInvertNormalSensitivity(unsigned& code)
{
  return Ask(_support, &Support::GetInvertNormalSensitivity, code);
}

HRESULT Dialog::SetSupportInvertNormalSensitivity(unsigned code)
{
  return Ask(_support, &Support::SetInvertNormalSensitivity, code);
}

HRESULT Dialog::GetAssociativityMode(ZolQelAssociativityMode& mode)
{
  return Ask(_support, &Support::GetAssociativityMode, mode);
}

HRESULT Dialog::SetAssociativityMode(ZolQelAssociativityMode mode)
{
  return Ask(_support, &Support::SetAssociativityMode, mode);
}

HRESULT Dialog::SetAssociativityModeSensitivity(unsigned code)
{
  return Ask(_support, &Support::SetAssociativityModeSensitivity, code);
}

// ---- orientation

HRESULT Dialog::GetOrientationType(ZolQelOrientationType& type)
{
  return Ask(_orientation, &Orientation::GetOrientationType, type);
}

HRESULT Dialog::SetOrientationType(ZolQelOrientationType type)
{
  return Ask(_orientation, &Orientation::SetOrientationType, type);
}

HRESULT Dialog::SetOrientationName(const ZolUnicodeString& name)
{
  return Ask(_orientation, &Orientation::SetOrientationName, name);
}

HRESULT Dialog::IsOrientationNameEmptyOrDisabled()
{
  return Ask(_orientation, &Orientation::IsNameEmptyOrDisabled);
}

HRESULT Dialog::GetOrientationAngle(double& angle)
{
  return Ask(_orientation, &Orientation::GetAngle, angle);
}

HRESULT Dialog::SetOrientationAngle(double angle) { return Ask(_orientation, &Orientation::SetAngle, angle); }

HRESULT Dialog::SetOrientationAngleSensitivity(unsigned code)
{
  return Ask(_orientation, &Orientation::SetAngleSensitivity, code);
}

HRESULT Dialog::SetOrientationFrmSensitivity(unsigned code)
{
  ZOL_CHECK_PTR(_orientationGroup, return E_UNEXPECTED);
  _orientationGroup->SetSensitivity(code);
  return S_OK;
}

// ---- viewpoint and style

HRESULT Dialog::SetViewpointRefName(const ZolUnicodeString& name)
{
  return Ask(_viewpoint, &Viewpoint::SetRefName, name);
}

HRESULT Dialog::SetViewpointPointName(const ZolUnicodeString& name)
{
  return Ask(_viewpoint, &Viewpoint::SetPointName, name);
}

HRESULT Dialog::GetGVS(ZolUnicodeString& id) { return Ask(_style, &Style::GetStyle, id); }

HRESULT Dialog::SetGVS(const ZolUnicodeString& id) { return Ask(_style, &Style::SetStyle, id); }

HRESULT Dialog::SetListOfGVS(const ZolListValZolUnicodeString& ids, const ZolListValZolUnicodeString& names)
{
  return Ask(_style, &Style::SetStyles, ids, names);
}

// ---- focus

HRESULT Dialog::SetFocusOnViewName() { return Ask(_name, &Name::SetFocusOnViewName); }

HRESULT Dialog::SetFocusOnViewScale() { return Ask(_name, &Name::SetFocusOnViewScale); }

HRESULT Dialog::SetFocusOnViewType() { return Ask(_name, &Name::SetFocusOnViewType); }

HRESULT Dialog::SetFocusOnSupportType() { return Ask(_support, &Support::SetFocusOnSupportType); }

HRESULT Dialog::SetFocusOnAssociativityMode() { return Ask(_support, &Support::SetFocusOnAssociativityMode); }

HRESULT Dialog::SetFocusOnSupportInvertNormal() { return Ask(_support, &Support::SetFocusOnInvertNormal); }

HRESULT Dialog::SetFocusOnOrientationType()
{
  return Ask(_orientation, &Orientation::SetFocusOnOrientationType);
}

HRESULT Dialog::SetFocusOnOrientationAngle() { return Ask(_orientation, &Orientation::SetFocusOnAngle); }

HRESULT Dialog::SetFocusOnSupportName(bool on) { return Ask(_support, &Support::SetFocusOnSupportName, on); }

HRESULT Dialog::SetFocusOnOrientationName(bool on)
{
  return Ask(_orientation, &Orientation::SetFocusOnOrientationName, on);
}

HRESULT Dialog::SetFocusOnViewpointRefName(bool on)
{
  return Ask(_viewpoint, &Viewpoint::SetFocusOnRefName, on);
}

HRESULT Dialog::SetFocusOnViewpointPointName(bool on)
{
  return Ask(_viewpoint, &Viewpoint::SetFocusOnPointName, on);
}

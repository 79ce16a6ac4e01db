/*
 * Lets the user enter a base offset and a further offset, each as a length and an angle, and folds
 * several check buttons into one style value for the line-up engine. Build creates the widgets and
 * loads them from the settings of _location; Adapt then greys out whatever does not apply to the
 * contents it is given. The getters read the widgets directly, so Build has to run before them and
 * before Adapt. Spinners hold metres and radians, while the settings and the callers of the
 * getters deal in millimetres and degrees.
 */
#include "ZolQelOffsetWnd.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSeparator.h"
#include "ZolDrwMemWidgets.h"
#include "ZolQelLineUpEngine.h"
#include "ZolQelSettingsToolbox.h"

typedef ZolDfuFrameToolbox Units;

ZOL_REGISTER(ZolQelOffsetWnd, Implementation, ZolDrwMemDialog, "ZolNull");

static constexpr char Repository[] = "DraftingSession";  // of the widgets; that of the dialog wins

ZolQelOffsetWnd::ZolQelOffsetWnd(ZolQelSettingsLocation location)
    : ZolDrwMemDialog(GetMainWindow(), "offsetWnd", 0x1440C00, 1,
                      ZolQelSettingsToolbox::GetRepositoryName(location)),
      _location(location)
{}

// ---- widgets

static void PutBelowEachOther(std::initializer_list<ZolDialog*> widgets)
{
  // Rows count within the parent of the widgets, so a list should hold only children of one
  // parent.
  int row = 0;
  for (ZolDialog* widget : widgets) widget->PlaceInGrid(row++, 0, 1, 1, 0);
}

void ZolQelOffsetWnd::Build()
{
  _frameOffset = new ZolDrwMemFrame(this, "_frameOffset", 0x80000);
  // The labels take column 0 of rows 0 and 1; the spinners of the same rows follow in columns 1
  // and 2.
  for (const auto& [name, row] : {std::pair("_labelBaseOffset", 0), {"_labelOffset", 1}}) {
    (new ZolDlgLabel(_frameOffset, name))->PlaceInGrid(row, 0, 1, 1, 0);
  }
  _spinnerBaseLength = AddSpinner("_spinnerBaseLength", 0, 1, true);
  _spinnerBaseAngle = AddSpinner("_spinnerBaseAngle", 0, 2, false);
  _spinnerLength = AddSpinner("_spinnerLength", 1, 1, true);
  _spinnerAngle = AddSpinner("_spinnerAngle", 1, 2, false);

  auto* const options = new ZolDrwMemFrame(this, "_frameOptions", 0x80000);
  _checkValStack = AddCheckButton(options, "_checkValStack");
  _checkValCumul = AddCheckButton(options, "_checkValCumul");
  auto* const funnel = new ZolDrwMemFrame(options, "_frameFunnel", 0x80000);
  // This label of blanks fills column 0 of the inner frame and so pushes the funnel button to the
  // right, which shows it as subordinate to _checkValCumul above it.
  auto* const indent = new ZolDlgLabel(funnel, "_labelSpaceFunnel");
  indent->SetTitle("   ");
  _checkAutoFunnel = AddCheckButton(funnel, "_checkAutoFunnel");
  auto* const separator = new ZolDlgSeparator(this, "_separator", 0x40000);
  _systemsOnly = AddCheckButton(this, "_systemsOnly");
  PutBelowEachOther({_frameOffset, options, separator, _systemsOnly});
  PutBelowEachOther({_checkValStack, _checkValCumul, funnel});
  indent->PlaceInGrid(0, 0, 1, 1, 0);
  _checkAutoFunnel->PlaceInGrid(0, 1, 1, 1, 0);

  AddAnalyseNotificationCB(_checkValCumul, _checkValCumul->GetCheckModifyNotification(),
                           &ZolQelOffsetWnd::AdaptFunnel);
  // Needs all spinners and the three option buttons to exist, since it writes to each of them.
  ResetWidgets();
  Display(0, 1);
}

ZolDrwMemSpinner* ZolQelOffsetWnd::AddSpinner(const char* name, int row, int column, bool isLength)
{
  auto* const spinner = new ZolDrwMemSpinner(_frameOffset, name, 0x60000, "", Repository);
  spinner->SetVisibleTextWidth(4);
  spinner->PlaceInGrid(row, column, 1, 1, 0);
  if (isLength) {
    Units::SetLengthUnitToDlgControl(spinner, ZolVrnScale(1), 1, 3, 1);
    Units::SetLengthMinMaxStep(spinner, ZolVrnScale(1), 1, -1000, 1000, 1, 1);
  } else {
    Units::SetAngleUnitToDlgControl(spinner, 3, 1);
    Units::SetAngleMinMaxStep(spinner, -180, 180, 5);
  }
  return spinner;
}

ZolDrwMemCheckButton* ZolQelOffsetWnd::AddCheckButton(ZolDialog* frame, const char* name)
{
  return new ZolDrwMemCheckButton(frame, name, 0, "", Repository);
}

// Also brings the funnel button in line with the loaded state. _systemsOnly is not touched.
void ZolQelOffsetWnd::ResetWidgets()
{
  typedef ZolQelSettingsToolbox Settings;
  double baseLength = 0, baseAngle = 0, length = 0, angle = 0;
  int stacks = 0, cumulates = 0, addsFunnels = 0;
  Settings::ReadLineUpBaseOffsetLength(_location, baseLength);
  Settings::ReadLineUpBaseOffsetAngle(_location, baseAngle);
  Settings::ReadLineUpOffsetLength(_location, length);
  Settings::ReadLineUpOffsetAngle(_location, angle);
  Settings::ReadLineUpStackValue(_location, stacks);
  Settings::ReadLineUpCumulValue(_location, cumulates);
  Settings::ReadLineUpAutoFunnel(_location, addsFunnels);
  // A stored 5 becomes 0.005 in the spinner, and a stored angle of 180 becomes about 3.14159.
  _spinnerBaseLength->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, baseLength));
  _spinnerBaseAngle->SetValue(Units::ConvertUnitToMKS(Units::Degree, baseAngle));
  _spinnerLength->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, length));
  _spinnerAngle->SetValue(Units::ConvertUnitToMKS(Units::Degree, angle));
  _checkValStack->SetState(stacks ? ZolDlgCheck : ZolDlgUncheck);
  _checkValCumul->SetState(cumulates ? ZolDlgCheck : ZolDlgUncheck);
  _checkAutoFunnel->SetState(addsFunnels ? ZolDlgCheck : ZolDlgUncheck);
  AdaptFunnel();
}

// ---- what can be entered

static void Enable(ZolDialog* widget, bool on) { widget->SetSensitivity(on ? ZolDlgEnable : ZolDlgDisable); }

void ZolQelOffsetWnd::Adapt(const Contents& contents)
{
  // Kept because AdaptFunnel also runs as a callback of _checkValCumul, when no contents are at
  // hand; it must be set before the call below.
  _hasSingleOnes = contents.hasSingleOnes;
  Enable(_spinnerBaseLength, contents.hasLengths);
  Enable(_spinnerBaseAngle, contents.hasRadii);
  // Contents that are all cumulated rule out the length here, but not the angle.
  Enable(_spinnerLength, contents.hasLengths && _hasSingleOnes && !contents.areAllCumulated);
  Enable(_spinnerAngle, contents.hasRadii && _hasSingleOnes);
  Enable(_systemsOnly, _hasSingleOnes);
  AdaptFunnel();
}

void ZolQelOffsetWnd::AdaptFunnel(ZolCommand*, ZolNotification*, void*)
{
  Enable(_checkAutoFunnel, _hasSingleOnes && _checkValCumul->GetState() == ZolDlgCheck);
}

// ---- what the user has entered

double ZolQelOffsetWnd::GetBaseLength() const
{
  return Units::ConvertMKSToUnit(Units::Millimetre, _spinnerBaseLength->GetValue());
}

double ZolQelOffsetWnd::GetBaseAngle() const
{
  return Units::ConvertMKSToUnit(Units::Degree, _spinnerBaseAngle->GetValue());
}

double ZolQelOffsetWnd::GetLength() const
{
  return Units::ConvertMKSToUnit(Units::Millimetre, _spinnerLength->GetValue());
}

double ZolQelOffsetWnd::GetAngle() const
{
  return Units::ConvertMKSToUnit(Units::Degree, _spinnerAngle->GetValue());
}

// A greyed button keeps its check mark, so the state alone would count a choice that does not
// apply at present.
static bool IsChosen(const ZolDlgCheckButton* button)
{
  return button->GetState() == ZolDlgCheck && button->GetSensitivity() == ZolDlgEnable;
}

unsigned ZolQelOffsetWnd::GetStyle() const
{
  typedef ZolQelLineUpEngine Engine;
  // The product is OnlySpaces or 0, and it is formed before the bits are joined.
  return Engine::OnlySpaces * IsChosen(_systemsOnly) |
         Engine::GetStyleOfSystems(IsChosen(_checkValStack), IsChosen(_checkValCumul),
                                   IsChosen(_checkAutoFunnel));
}

// Empty while the button is greyed, so that a caller can tell "not applicable" from a deliberate
// no; GetStyle treats both as false.
std::optional<bool> ZolQelOffsetWnd::AddsFunnels() const
{
  if (_checkAutoFunnel->GetSensitivity() != ZolDlgEnable) return {};
  return IsChosen(_checkAutoFunnel);
}

/*
 * Builds the window of options for a dimension table and keeps its widgets in step with a symbol
 * of the reference origin. Build lays out the frames, reads the first place of the symbol, makes
 * the two option windows and connects the callbacks last. The handlers of the symbol's widgets
 * change or show _symbol and then go through KeepPlace, which records the step from _place to the
 * present state and notifies the father. Show goes the other way and puts a given place back into
 * the widgets. _place is thus the last known state and must follow every change made without a
 * notification.
 */
#include "ZolDrwDimTableWndExt.h"

#include <tuple>

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushButton.h"
#include "ZolDrwMemWidgets.h"
#include "ZolDrwPropertiesTitle.h"
#include "ZolDrwTableSortWnd.h"
#include "ZolFrmEditor.h"
#include "ZolQelTableSplitDlg.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozTolerances.h"

typedef ZolDrwDimTableWndExt Window;

ZOL_REGISTER(ZolDrwDimTableWndExt, Implementation, ZolFrmDialog, "ZolNull");

// ---- life

ZolDrwDimTableWndExt::ZolDrwDimTableWndExt(const ZolQozTolerances& tolerances)
    : ZolFrmDialog(GetMainWindow(), ClassName(), 0x1440C00),
      _lengthBound(tolerances.GetTolerance(ZolQozTolerances::Limit)),
      _angularTolerance(tolerances.GetTolerance(ZolQozTolerances::Angle))
{}

// The choices are stored in the body, hence before the base class is torn down.
ZolDrwDimTableWndExt::~ZolDrwDimTableWndExt() { StoreChoices(); }

// Writes back the remembered widgets, the counterpart of RestoreValue in AddRemembered. Null
// pointers are skipped.
void ZolDrwDimTableWndExt::StoreChoices() const
{
  for (ZolMemValue* const value : std::initializer_list<ZolMemValue*>{_title, _transposes, _sorts, _splits})
    if (value) value->StoreValue();
}

void ZolDrwDimTableWndExt::HideOptions()
{
  if (_sortOptions) _sortOptions->SetVisibility(ZolDlgHide);
  if (_splitOptions) _splitOptions->SetVisibility(ZolDlgHide);
}

// ---- widgets

static constexpr unsigned Fill = 30;

// Puts a widget into one cell of its parent's grid and returns it with its own type, so that
// making, placing and keeping it fit into one expression.
template <class Widget>
static Widget* Place(Widget* widget, int row, int column)
{
  widget->PlaceInGrid(row, column, 1, 1, Fill);
  return widget;
}

static ZolDialog* AddFrame(ZolDialog* parent, const char* name, int row, int column = 0)
{
  return Place(new ZolDlgFrame(parent, name, 0xC0000), row, column);
}

static void AddSpace(ZolDialog* parent, const char* name, int row, int column)
{
  Place(new ZolDlgLabel(parent, name), row, column)->SetTitle("   ");
}

/** The remembered ones lie under their own names. */
template <class Widget>
static Widget* AddRemembered(ZolDialog* parent, const char* name, int row, int column)
{
  auto* const widget = Place(new Widget(parent, name, 0, "", "DraftingSession"), row, column);
  // The stored value is in place before the widget is returned, which lets BuildFormat read the
  // state of a check at once.
  widget->RestoreValue(0);
  return widget;
}

static void Enable(ZolDialog* widget, bool isEnabled)
{
  widget->SetSensitivity(isEnabled ? ZolDlgEnable : ZolDlgDisable);
}

// A null button counts as off.
static bool IsOn(const ZolDlgToggle* button) { return button && button->GetState() == ZolDlgCheck; }

// The order matters: ReadPlace needs the widgets of the first two steps, BuildOptions reads the
// title, and Listen asks the widgets of the earlier steps for their notifications.
void ZolDrwDimTableWndExt::Build()
{
  BuildAxisSystems();
  BuildSymbol();
  BuildTitle();
  // Without a specific frame, row 3 of the grid stays empty between the title and the format.
  if (ZolDialog* const specific = CreateSpecificFrame(this)) Place(specific, 3, 0);
  BuildFormat();
  // Read once the widgets have their first values and before any callback is connected, so that
  // the user's first change is compared with the true starting state.
  _place = ReadPlace();
  BuildOptions();
  // Listen dereferences the split window to get its notifications, so it must not run without one.
  ZOL_ENSURE_PTR(_splitOptions);
  Listen();
}

void ZolDrwDimTableWndExt::BuildAxisSystems()
{
  ZolDialog* const frame = AddFrame(this, "_axisSystemComboFrame", 0);
  Place(new ZolDlgLabel(frame, "_axisSystemLabel"), 0, 0);
  _axisSystemCombo = Place(new ZolDlgCombo(frame, "_axisSystemCombo", 0x40000), 0, 1);
  _axisSystemCombo->SetVisibleTextWidth(15);
  AddSpace(frame, "_labelSpace1", 1, 1);
}

void ZolDrwDimTableWndExt::BuildSymbol()
{
  typedef ZolDfuFrameToolbox Units;
  const ZolVrnScale scale = ZolQozTolerances::GetScaleFromObject(
      ZolQeuEditorToolbox::GetActiveWorkingView<ZolBaseUnknown>(ZolFrmEditor::GetCurrentEditor()));

  ZolDialog* const frame = AddFrame(this, "_axisSystemFrame", 1);
  const auto addLength = [&](const char* label, const char* name, int row) {
    Place(new ZolDlgLabel(frame, label), row, 0);
    auto* const spinner = Place(new ZolDlgSpinner(frame, name, 0x60000), row, 1);
    Units::SetLengthUnitToDlgControl(spinner, scale, 1, 0, 1);
    // The coordinates may go as far to the negative side as to the positive one.
    Units::SetLengthMinMaxStep(spinner, scale, 1, -_lengthBound, _lengthBound, 10, 0);
    return spinner;
  };
  _x = addLength("_xLabel", "xSpinner", 0);
  _y = addLength("_yLabel", "_ySpinner", 1);
  _z = addLength("_zLabel", "_zSpinner", 2);
  // EnableSymbol leaves _z out of its list, so a change of axis system does not switch it on
  // again.
  Enable(_z, false);
  AddSpace(frame, "_emptyLabel1", 0, 2);

  ZolDialog* const angle = AddFrame(frame, "_angleFrame", 0, 3);
  Place(new ZolDlgLabel(angle, "_angleLabel"), 0, 0);
  _angle = Place(new ZolDlgSpinner(angle, "_angleSpinner", 0x60000), 0, 1);
  Units::SetAngleUnitToDlgControl(_angle, 0, 0);
  Units::SetAngleMinMaxStep(_angle, 0, 360, 15);

  ZolDialog* const flip = AddFrame(frame, "_flipFrame", 1, 3);
  Place(new ZolDlgLabel(flip, "_flipLabel"), 0, 0);
  _flipHorizontal = Place(new ZolDlgPushButton(flip, "_flipHorizontalPush"), 0, 1);
  // This push mirrors in the horizontal axis, which reverses y; that is why the icon named FlipY
  // belongs here and FlipX to the vertical push.
  _flipHorizontal->SetIconName("S_DrwHoleDimTableFlipY");
  AddSpace(flip, "_emptyLabel2", 0, 2);
  _flipVertical = Place(new ZolDlgPushButton(flip, "_flipVerticalPush"), 0, 3);
  _flipVertical->SetIconName("S_DrwHoleDimTableFlipX");

  _creation = Place(new ZolDlgCheckButton(frame, "_axisCreationCheck"), 2, 3);
  // Checked before Listen connects the callback, so this first state does not run
  // ShowOrHideOrigineReference.
  _creation->SetState(ZolDlgCheck);
}

void ZolDrwDimTableWndExt::BuildTitle()
{
  ZolDialog* const frame = AddFrame(this, "_tableTitleFrame", 2);
  Place(new ZolDlgLabel(frame, "labelSpace1"), 0, 0)->SetTitle("");
  Place(new ZolDlgLabel(frame, "_tableTitleLabel"), 1, 0);
  _title = AddRemembered<ZolDrwMemEditor>(frame, "_tableTitleEditor", 1, 1);
  Place(new ZolDlgLabel(frame, "labelSpace2"), 2, 0)->SetTitle("");
}

void ZolDrwDimTableWndExt::BuildFormat()
{
  Place(new ZolDrwPropertiesTitle(this, "_tableFormatTitle"), 4, 0);
  ZolDialog* const frame = AddFrame(this, "_tableFormatFrame", 5);
  _transposes = AddRemembered<ZolDrwMemCheckButton>(frame, "_InvertCheckButton", 0, 0);
  // Makes a row from a remembered check and the push that opens its options, and returns both for
  // the members.
  const auto add = [&](const char* name, int row, const char* check, const char* push) {
    ZolDialog* const options = AddFrame(frame, name, row);
    auto* const button = AddRemembered<ZolDrwMemCheckButton>(options, check, 0, 0);
    auto* const opener = Place(new ZolDlgPushButton(options, push), 0, 1);
    // The check may have been restored as on or off, and its callback is connected only later in
    // Listen, so the push is matched to it here.
    Enable(opener, IsOn(button));
    return std::pair(button, opener);
  };
  std::tie(_sorts, _sortButton) = add("_sortFrame", 1, "_sortCheck", "_sortPush");
  std::tie(_splits, _splitButton) = add("_splitFrame", 2, "_splitCheck", "_splitPush");
}

void ZolDrwDimTableWndExt::BuildOptions()
{
  _sortOptions = new ZolDrwTableSortWnd(GetMainWindow());
  // Room for one main column and two further ones.
  _sortOptions->Build(3);
  _splitOptions =
      new ZolQelTableSplitDlg(this, "ZolQelTableSplitForDimensionDlg", ZolTableSplitChoice::TitleOnly);
  _splitOptions->SetFather(this);
  _splitOptions->Build();
  HideOptions();
  // Called by hand with null arguments, which the handler ignores. The title was restored before
  // anyone listened to it, and the split window has to know its number of header rows from the
  // start.
  UpdateLowerLimOfMaxRowsForSplitTable(nullptr, nullptr, nullptr);
}

void ZolDrwDimTableWndExt::Listen()
{
  const auto on = [this](ZolDialog* widget, ZolNotification* notification, auto method) {
    AddAnalyseNotificationCB(widget, notification, method);
  };
  on(_creation, _creation->GetCheckModifyNotification(), &Window::ShowOrHideOrigineReference);
  on(_x, _x->GetSpinnerModifyNotification(), &Window::TranslateReferenceOrigin);
  on(_y, _y->GetSpinnerModifyNotification(), &Window::TranslateReferenceOrigin);
  on(_angle, _angle->GetSpinnerModifyNotification(), &Window::RotateReferenceOrigin);
  on(_flipHorizontal, _flipHorizontal->GetPushActivateNotification(),
     &Window::ReflectHorizontalyReferenceOrigin);
  on(_flipVertical, _flipVertical->GetPushActivateNotification(), &Window::ReflectVerticalyReferenceOrigin);
  on(_sorts, _sorts->GetCheckModifyNotification(), &Window::EnableOrDisableSortPanel);
  on(_sortButton, _sortButton->GetPushActivateNotification(), &Window::ActivateSortPanel);
  on(_splits, _splits->GetCheckModifyNotification(), &Window::EnableOrDisableSplitPanel);
  on(_splitButton, _splitButton->GetPushActivateNotification(), &Window::ActivateSplitPanel);
  // OK, Cancel and closing share one handler, which tells them apart by the notification.
  for (ZolNotification* const end :
       {_splitOptions->GetDiaOKNotification(), _splitOptions->GetDiaCANCELNotification(),
        _splitOptions->GetWindCloseNotification()})
    on(_splitOptions, end, &Window::DeactivateSplitPanel);
  on(_axisSystemCombo, _axisSystemCombo->GetComboSelectNotification(), &Window::AxisComboModifExt);
  on(_title, _title->GetEditModifyNotification(), &Window::UpdateLowerLimOfMaxRowsForSplitTable);
}

// ---- what the user has chosen

bool ZolDrwDimTableWndExt::GetAxisSystemCreation() const
{
  // The sensitivity answers, not the check itself: EnableSymbol disables the check when another
  // axis system is chosen, so an enabled check means that the table refers to the symbol.
  return _creation->GetSensitivity() == ZolDlgEnable;
}

bool ZolDrwDimTableWndExt::GetAxisSystemDestruction() const
{
  // True when another axis system is chosen, and also when the symbol is used but its check is
  // off.
  return !GetAxisSystemCreation() || !IsOn(_creation);
}

ZolUnicodeString ZolDrwDimTableWndExt::GetAxisSystemName() const
{
  if (!_axisSystemCombo) return {};
  const int line = _axisSystemCombo->GetSelect();
  // A negative line means that none is selected; the text in the field is then taken.
  return line < 0 ? _axisSystemCombo->GetField() : _axisSystemCombo->GetLine(line);
}

// The spinners hold lengths in MKS units while callers work in millimetres: 0.025 in the spinner
// is returned as 25. A null spinner gives 0.
double ZolDrwDimTableWndExt::GetLength(const ZolDlgSpinner* spinner)
{
  return spinner ? ZolDfuFrameToolbox::ConvertMKSToUnit(ZolDfuFrameToolbox::Millimetre, spinner->GetValue())
                 : 0;
}

void ZolDrwDimTableWndExt::SetLength(ZolDlgSpinner* spinner, double millimetres, int notify)
{
  if (!spinner) return;
  spinner->SetValue(ZolDfuFrameToolbox::ConvertUnitToMKS(ZolDfuFrameToolbox::Millimetre, millimetres),
                    notify);
  // Without a notification no handler brings _place up to date. If it were not read again here,
  // the next KeepPlace would record this change as part of the user's own step.
  if (!notify) _place = ReadPlace();
}

ZolUnicodeString ZolDrwDimTableWndExt::GetTableTitle() const { return _title->GetText(); }
bool ZolDrwDimTableWndExt::TransposeTable() const { return IsOn(_transposes); }
bool ZolDrwDimTableWndExt::SplitTable() const { return IsOn(_splits); }

ZolQelTableSplitDlg* ZolDrwDimTableWndExt::GetTableSplitPanel() const { return _splitOptions; }

HRESULT ZolDrwDimTableWndExt::GetSplitOption(ZolAnnSplitOptions& options) const
{
  ZOL_CHECK_PTR(_splitOptions, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(_splitOptions->GetSplitOption(options)), return E_UNEXPECTED);
  return S_OK;
}

ZolRawCollint ZolDrwDimTableWndExt::GetListOfSortIndex() const
{
  // Empty until the sort window exists, and emptied again each time ActivateSortPanel opens it.
  return _sortOptions ? _sortOptions->GetListOfSortIndex() : ZolRawCollint();
}

// ---- the symbol

ZolDrwDimTableWndExt::SymbolPlace ZolDrwDimTableWndExt::ReadPlace() const
{
  // These are the raw values of the widgets, with no conversion of units, so that Show can put
  // them straight back.
  return {_x->GetValue(), _y->GetValue(), _angle->GetValue(), _axisSystemCombo->GetSelect(), IsOn(_creation)};
}

// Puts a recorded place back into the widgets. The combo, and what depends on it, is touched only
// if the axis system differs.
void ZolDrwDimTableWndExt::Show(const SymbolPlace& place)
{
  // Compared before _place is overwritten; afterwards the two would be equal in every case.
  const bool isOther = place.axisSystem != _place.axisSystem;
  _place = place;
  _x->SetValue(place.x);
  _y->SetValue(place.y);
  _angle->SetValue(place.angle);
  _creation->SetState(place.isCreated ? ZolDlgCheck : ZolDlgUncheck);
  if (!isOther) return;
  _axisSystemCombo->SetSelect(place.axisSystem);
  EnableSymbol(place.axisSystem <= 0);
  ComboModif(place.axisSystem > 0 ? 1 : -1);
}

// Closes a change of the symbol. A step is recorded only if the widgets differ from _place, but
// the father is notified in any case, since a mirror need not alter any value read by ReadPlace.
void ZolDrwDimTableWndExt::KeepPlace()
{
  const SymbolPlace place = ReadPlace();
  if (place != _place) _symbol.RecordShown(this, _place, place);
  _place = place;
  SendNotification(GetFather(), GetReferenceOriginNotification());
}

void ZolDrwDimTableWndExt::TranslateReferenceOrigin(ZolCommand*, ZolNotification*, void*)
{
  if (!_symbol.Has(ZolReferenceOrigin::Origin)) return;
  ZolMathPoint2D origin;
  _symbol.GetOrigin(origin);
  // The spinners give the wanted origin, so the move is its difference from the present one: from
  // (10, 5) to (30, 5) the vector is (20, 0).
  const ZolMathVector2D way = ZolMathPoint2D(GetXOriginValue(), GetYOriginValue()) - origin;
  if (way.Norm() > 0) _symbol.Transform(ZolMathTransformation2D(way));
  KeepPlace();
}

void ZolDrwDimTableWndExt::RotateReferenceOrigin(ZolCommand*, ZolNotification*, void*)
{
  // The rotation is relative to the last known angle: 0.5 in _place and 0.75 in the spinner give a
  // turn of 0.25. It must be worked out before the next line may reset the spinner and before
  // KeepPlace replaces _place.
  const double turn = _angle->GetValue() - _place.angle;
  if (_angularTolerance > _angle->GetValue()) _angle->SetValue(0);
  if (!_symbol.Has(ZolReferenceOrigin::Origin)) return;
  ZolMathPoint2D origin;
  _symbol.GetOrigin(origin);
  // Turning about the symbol's own origin leaves the origin, and with it the x and y spinners,
  // where they are.
  _symbol.Transform(ZolMathTransformation2D(turn, origin, ZolMathTransformation2D::Rotation));
  KeepPlace();
}

// Reflects the symbol in one of its own axes as it lies now. If that axis can't be had, nothing is
// changed and the father is not notified.
void ZolDrwDimTableWndExt::Mirror(ZolReferenceOrigin::Element axis)
{
  ZolMathLine2D mirror;
  if (!_symbol.GetAxis(axis, mirror)) return;
  _symbol.Transform(ZolMathTransformation2D(mirror));
  KeepPlace();
}

void ZolDrwDimTableWndExt::ReflectHorizontalyReferenceOrigin(ZolCommand*, ZolNotification*, void*)
{
  Mirror(ZolReferenceOrigin::HorizontalAxis);
}

void ZolDrwDimTableWndExt::ReflectVerticalyReferenceOrigin(ZolCommand*, ZolNotification*, void*)
{
  Mirror(ZolReferenceOrigin::VerticalAxis);
}

void ZolDrwDimTableWndExt::ShowSymbol() const
{
  const bool isSelected = _axisSystemCombo->GetSelect() <= 0;
  _symbol.Show(isSelected, IsOn(_creation));
}

void ZolDrwDimTableWndExt::ShowOrHideOrigineReference(ZolCommand*, ZolNotification*, void*)
{
  ShowSymbol();
  KeepPlace();
}

void ZolDrwDimTableWndExt::AxisComboModifExt(ZolCommand*, ZolNotification*, void*)
{
  const bool isOfSymbol = _axisSystemCombo->GetSelect() == 0;
  ShowSymbol();
  EnableSymbol(isOfSymbol);
  ComboModif(isOfSymbol ? -1 : 1);
  // Comes last, so that the recorded step holds the new line of the combo and the father hears of
  // it once symbol and widgets have been switched.
  KeepPlace();
}

// Switches the widgets that steer the symbol together. For _creation this is more than looks, as
// GetAxisSystemCreation reads its sensitivity.
void ZolDrwDimTableWndExt::EnableSymbol(bool isEnabled)
{
  for (ZolDialog* const widget :
       std::initializer_list<ZolDialog*>{_angle, _flipHorizontal, _flipVertical, _x, _y, _creation})
    Enable(widget, isEnabled);
}

// ---- the format

void ZolDrwDimTableWndExt::EnableOrDisableSortPanel(ZolCommand*, ZolNotification*, void*)
{
  // Only the push is switched; the columns already chosen stay in the sort window.
  Enable(_sortButton, IsOn(_sorts));
}

void ZolDrwDimTableWndExt::ActivateSortPanel(ZolCommand*, ZolNotification*, void*)
{
  ZolListValZolUnicodeString names;
  GetSortCriteriaNames(names);
  // The old indexes are positions in the former list of names and could point to other columns in
  // the new one.
  _sortOptions->ForgetSortIndexes();
  _sortOptions->SetCriteriaNames(names);
  _sortOptions->SetVisibility(ZolDlgShow);
}

void ZolDrwDimTableWndExt::EnableOrDisableSplitPanel(ZolCommand*, ZolNotification*, void*)
{
  Enable(_splitButton, IsOn(_splits));
}

void ZolDrwDimTableWndExt::ActivateSplitPanel(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_splitOptions);
  _splitOptions->SetVisibility(ZolDlgShow);
}

void ZolDrwDimTableWndExt::DeactivateSplitPanel(ZolCommand*, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(_splitOptions && notification);
  // Only OK applies the choices; Cancel and closing merely hide the window.
  if (notification == _splitOptions->GetDiaOKNotification()) _splitOptions->Apply();
  _splitOptions->SetVisibility(ZolDlgHide);
}

/** The titles of the columns are repeated, and with them that of the table. */
void ZolDrwDimTableWndExt::UpdateLowerLimOfMaxRowsForSplitTable(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_splitOptions);
  _splitOptions->SetNbOfDuplicateHeaderRows(_title->GetText().IsEmpty() ? 1 : 2);
}

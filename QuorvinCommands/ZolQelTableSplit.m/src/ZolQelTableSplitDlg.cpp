/*
 * Offers the options of a table split in a classic dialog, where the widgets themselves hold the
 * values. Build creates three groups of widgets, sets and then corrects their states, and runs the
 * actions once to bring icons, limits and enabled spinners into line. GetChoice gathers the
 * widgets into one ZolTableSplitChoice, from which the split options, the icon of the repeated
 * rows and the least row count are derived. The actions serve both user and program: a null sender
 * means the program called, and then the father isn't notified.
 */
#include "ZolQelTableSplitDlg.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSeparator.h"
#include "ZolDrwMemWidgets.h"
#include "ZolQelSplitTableVID.h"

typedef ZolTableSplitChoice Choice;
typedef ZolQelTableSplitDlg Dialog;

static constexpr char Repository[] = "DraftingSession";
static constexpr unsigned Fill = 30, Centre = 94;

// ---- widgets

template <class Widget>
static Widget* Place(Widget* widget, int row, int column, unsigned flags = Fill, int rowSpan = 1)
{
  widget->PlaceInGrid(row, column, 1, rowSpan, flags);
  // The widget comes back with its own type, so a caller can create, place and store it in one
  // expression.
  return widget;
}

static ZolDrwMemFrame* AddFrame(ZolDialog* father, const char* name, int row, int column, int rowSpan = 1)
{
  return Place(new ZolDrwMemFrame(father, name, 0xc0001), row, column, Fill, rowSpan);
}

template <class Button>
static Button* AddButton(ZolDialog* father, const char* name, int row, int column, unsigned flags = Fill)
{
  return Place(new Button(father, name, 0, "", Repository), row, column, flags);
}

static ZolDrwMemSpinner* AddCount(ZolDialog* father, const char* name, int row, int column, double value)
{
  auto* const spinner = Place(new ZolDrwMemSpinner(father, name, 0x60000, "", Repository), row, column);
  spinner->SetPrecision(0);
  // The lower limit of 1 is final for the header and footer counts, while
  // Action_ChangeSpinnerMaxRowMin later replaces it for _maxRows.
  spinner->SetMinMaxStep(1, 65535, 1);
  spinner->SetValue(value);
  spinner->SetVisibleTextWidth(8);
  return spinner;
}

static ZolDrwMemSpinner* AddLength(ZolDialog* father, const char* name, int row, int column, unsigned flags,
                                   double millimetres)
{
  auto* const spinner =
      Place(new ZolDrwMemSpinner(father, name, 0x60000, "", Repository), row, column, flags);
  ZolDfuFrameToolbox::SetLengthUnitToDlgControl(spinner, ZolVrnScale(1), 1, 0, 1);
  ZolDfuFrameToolbox::SetLengthMinMaxStep(spinner, ZolVrnScale(1), 1, 0, 1000, 1, 0);
  // The spinner holds its value in metres: a start value of 20 mm goes in as 0.02, and
  // ToMillimetres turns it back into 20 when it is read.
  spinner->SetValue(ZolDfuFrameToolbox::ConvertUnitToMKS(ZolDfuFrameToolbox::Millimetre, millimetres));
  spinner->SetPrecision(3);
  spinner->SetVisibleTextWidth(8);
  return spinner;
}

ZolQelTableSplitDlg::ZolQelTableSplitDlg(ZolDialog* father, const ZolString& name, unsigned long style)
    : ZolDrwMemDialog(father, name, 0x1040201, 0, Repository), _style(static_cast<unsigned>(style))
{
  ZOL_CHECK_TRUE(!(style & Choice::CanBeInverted && style & Choice::IsInverted));
}

void ZolQelTableSplitDlg::Build()
{
  PlaceInGrid(0, 0, 1, 1, Fill);
  StretchColumn(0);
  BuildSplitOptions();
  ZolDialog* const options = AddFrame(this, "pFrameOptions1", 1, 0);
  options->StretchColumn(1);
  BuildRepetitionOptions(options);
  BuildDistributionOptions(options);

  _byMaxRows->SetState(ZolDlgCheck);
  _vertical->SetState(ZolDlgCheck);
  // Display stands between the defaults and the corrections on purpose: the states may differ from
  // the defaults afterwards, which is why _atCurrentLine is tested below although _byMaxRows was
  // checked above.
  Display(0, 0);
  // Without FromCurrentLine this mode can't be used, so a checked button first hands over to
  // _byMaxRows and is then disabled.
  if (!(_style & Choice::FromCurrentLine)) {
    if (_atCurrentLine->GetState() == ZolDlgCheck) _byMaxRows->SetState(ZolDlgCheck);
    _atCurrentLine->SetSensitivity(ZolDlgDisable);
  }
  // All widgets must exist by now, since GetChoice reads from every group. The order matters too:
  // the split mode and the duplicate state enable the spinners, and the last two actions call
  // GetChoice, whose getters accept a count only from an enabled spinner.
  Action_ChangeSplitMode(nullptr, nullptr, nullptr);
  Action_ChangeDistributeMode(nullptr, nullptr, nullptr);
  Action_ChangeDuplicateState(nullptr, nullptr, nullptr);
  Action_ChangeTableConfiguration(nullptr, nullptr, nullptr);
  Action_ChangeSpinnerMaxRowMin(nullptr, nullptr, nullptr);
}

void ZolQelTableSplitDlg::BuildSplitOptions()
{
  ZolDialog* const frame = AddFrame(this, "pFrameSplit1", 0, 0);
  ZolDialog* const choice = AddFrame(frame, "pFrameSplit3", 0, 1);
  _maxHeight = AddLength(choice, "pSpinnerMaxHeight", 1, 1, Fill, 20);
  _maxRows = AddCount(choice, "pSpinnerMaxNbRows", 0, 1, 10);
  const auto add = [&](const char* name, int row) {
    auto* const button = AddButton<ZolDrwMemRadioButton>(choice, name, row, 0);
    // The three buttons share one action, which works out the mode from their states and not from
    // the sender.
    AddAnalyseNotificationCB(button, button->GetRadioModifyNotification(), &Dialog::Action_ChangeSplitMode);
    return button;
  };
  _atCurrentLine = add("pRadioBtnCurrentLine", 2);
  _byMaxHeight = add("pRadioBtnMaxHeight", 1);
  _byMaxRows = add("pRadioBtnMaxNbRows", 0);

  ZolDialog* const picture = AddFrame(frame, "pFrameSplit2", 0, 0);
  picture->StretchRow(0);
  _splitIcon = Place(new ZolDlgLabel(picture, "pLabelSplit1"), 0, 0, Centre);
  _splitIcon->SetSensitivity(ZolDlgDisable);
}

void ZolQelTableSplitDlg::BuildRepetitionOptions(ZolDialog* options)
{
  ZolDialog* const frame = AddFrame(options, "pFrameDuplicate1", 3, 0, 2);
  ZolDialog* const picture = AddFrame(frame, "pFrameDuplicate2", 0, 0);
  picture->StretchRow(0);
  _repeatedRowsIcon = Place(new ZolDlgLabel(picture, "pLabelDuplicate"), 0, 0, Centre);
  _repeatedRowsIcon->SetTitle(GetResourceText("LabelDuplicate"));
  // Just a first icon; Action_ChangeTableConfiguration puts the fitting one in its place at the
  // end of Build.
  _repeatedRowsIcon->SetIconName("I_TableWithHeader");

  ZolDialog* const choice = AddFrame(frame, "pFrameDuplicate3", 0, 1);
  const auto add = [&](const char* name, int row, unsigned flags,
                       void (Dialog::*action)(ZolCommand*, ZolNotification*, void*)) {
    auto* const button = AddButton<ZolDrwMemCheckButton>(choice, name, row, 0, flags);
    AddAnalyseNotificationCB(button, button->GetCheckModifyNotification(), action);
    return button;
  };
  const auto addCount = [&](const char* name, int row) {
    auto* const spinner = AddCount(choice, name, row, 1, 1);
    // A count can't be edited until its check button is on; Action_ChangeDuplicateState enables it
    // then.
    spinner->SetSensitivity(ZolDlgDisable);
    AddAnalyseNotificationCB(spinner, spinner->GetSpinnerModifyNotification(),
                             &Dialog::Action_ChangeSpinnerMaxRowMin);
    return spinner;
  };
  // Only one of the two sets of widgets is created. Code that reads them has to ask HasTitleOnly
  // again or cope with a null pointer, as IsOn and Counts do.
  if (HasTitleOnly()) {
    _title = add("pCheckButtonOptionsDuplicateTitle", 0, Fill, &Dialog::Action_ChangeDuplicateState);
  } else {
    _header = add("pCheckButtonOptionsDuplicateHeader", 0, Fill, &Dialog::Action_ChangeDuplicateState);
    _headerRows = addCount("pSpinnerOptionsDuplicateHeader", 0);
    _footer = add("pCheckButtonOptionsDuplicateFooter", 1, Fill, &Dialog::Action_ChangeDuplicateState);
    _footerRows = addCount("pSpinnerOptionsDuplicateFooter", 1);
  }
  if (_style & Choice::CanBeInverted)
    _inverted = add("pCheckButtonInverted", 3, Centre, &Dialog::Action_ChangeTableConfiguration);
}

void ZolQelTableSplitDlg::BuildDistributionOptions(ZolDialog* options)
{
  Place(new ZolDlgSeparator(options, "pSeparatorOptions"), 0, 1, Centre);
  Place(new ZolDlgLabel(options, "pLabelOptionsTitle"), 0, 0);
  ZolDialog* const frame = AddFrame(options, "pFrameOptions2", 1, 0, 2);
  ZolDialog* const distance = AddFrame(frame, "pFrameOptions5", 0, 2);
  distance->StretchRow(0);
  Place(new ZolDlgLabel(distance, "pLabelOptions1"), 0, 0, Centre)->SetTitle(" ");
  _distance = AddLength(distance, "pSpinnerOptionsDistance", 0, 1, Centre, 10);

  ZolDialog* const choice = AddFrame(frame, "pFrameOptions4", 0, 1);
  const auto add = [&](const char* name, int row) {
    auto* const button = AddButton<ZolDrwMemRadioButton>(choice, name, row, 0);
    AddAnalyseNotificationCB(button, button->GetRadioModifyNotification(),
                             &Dialog::Action_ChangeDistributeMode);
    return button;
  };
  _vertical = add("pRadioBtnDistributeVertical", 1);
  _horizontal = add("pRadioBtnDistributeHorizontal", 0);

  ZolDialog* const picture = AddFrame(frame, "pFrameOptions3", 0, 0);
  picture->StretchRow(0);
  _distributionIcon = Place(new ZolDlgLabel(picture, "pLabelOptionsDistribute"), 0, 0, Centre);
}

// ---- what the widgets say

static bool IsOn(const ZolDlgToggle* button) { return button && button->GetState() == ZolDlgCheck; }
static int GetCount(const ZolDlgSpinner* spinner) { return static_cast<int>(spinner->GetValue()); }
// A count is valid only while its button is checked and its spinner exists and is enabled. The
// getters use this to refuse a number that has no effect in the present state.
static bool Counts(const ZolDlgToggle* button, const ZolDlgSpinner* spinner)
{
  return IsOn(button) && spinner && spinner->GetSensitivity() == ZolDlgEnable;
}
static double ToMillimetres(const ZolDlgSpinner* spinner)
{
  return ZolDfuFrameToolbox::ConvertMKSToUnit(ZolDfuFrameToolbox::Millimetre, spinner->GetValue());
}

// Expects one of the three buttons to be on. If none is, the failure is reported and the split by
// rows is taken, so callers that use the mode as an index still get a usable one.
ZolQelTableSplitMode ZolQelTableSplitDlg::GetSplitMode() const
{
  if (IsOn(_byMaxHeight)) return ZolQelSplitByMaxHeight;
  if (IsOn(_byMaxRows)) return ZolQelSplitByMaxRows;
  if (IsOn(_atCurrentLine)) return ZolQelSplitAtCurrentLine;
  ZolCheckFailed("", "Split Radio Button states are not proper");
  return ZolQelSplitByMaxRows;
}

int ZolQelTableSplitDlg::GetMaxNumberOfRow() const
{
  // May be asked only in the mode by rows; in another mode the check fails and 1 is returned.
  ZOL_CHECK_TRUE(Counts(_byMaxRows, _maxRows), return 1);
  return GetCount(_maxRows);
}

double ZolQelTableSplitDlg::GetMaxHeightInMM() const
{
  // The fallback is in millimetres and equals the start value given in BuildSplitOptions.
  ZOL_CHECK_TRUE(Counts(_byMaxHeight, _maxHeight), return 20);
  return ToMillimetres(_maxHeight);
}

ZolQelTableDistributeMode ZolQelTableSplitDlg::GetDistributeMode() const
{
  ZOL_CHECK_PTR(_vertical, return ZolQelDistributeHorizontal);
  return IsOn(_vertical) ? ZolQelDistributeVertical : ZolQelDistributeHorizontal;
}

double ZolQelTableSplitDlg::GetDistributeDistance() const
{
  ZOL_CHECK_TRUE(_distance && _distance->GetSensitivity() == ZolDlgEnable, return 10);
  return ToMillimetres(_distance);
}

bool ZolQelTableSplitDlg::GetDuplicateHeaderStatus() const
{
  // With a title only, the title button takes the part of the header button.
  const ZolDlgToggle* const button = HasTitleOnly() ? _title : _header;
  ZOL_CHECK_PTR(button, return false);
  return IsOn(button);
}

bool ZolQelTableSplitDlg::GetDuplicateFooterStatus() const
{
  // No footer button is created in this case, so leaving here keeps the check below from reporting
  // a failure.
  if (HasTitleOnly()) return false;
  ZOL_CHECK_PTR(_footer, return false);
  return IsOn(_footer);
}

int ZolQelTableSplitDlg::GetNumberOfDuplicateHeader() const
{
  ZOL_CHECK_TRUE(HasTitleOnly() ? IsOn(_title) : Counts(_header, _headerRows), return 1);
  // There is no spinner for the title; its number of rows comes from the owner through
  // SetNbOfDuplicateHeaderRows.
  return HasTitleOnly() ? _titleRows : GetCount(_headerRows);
}

int ZolQelTableSplitDlg::GetNumberOfDuplicateFooter() const
{
  ZOL_CHECK_TRUE(Counts(_footer, _footerRows), return 1);
  return GetCount(_footerRows);
}

bool ZolQelTableSplitDlg::GetInvertedStatus() const
{
  // A style with IsInverted decides alone. The check button is looked at only with CanBeInverted,
  // the same condition under which it is created.
  return _style & Choice::IsInverted || (_style & Choice::CanBeInverted && IsOn(_inverted));
}

ZolTableSplitChoice ZolQelTableSplitDlg::GetChoice() const
{
  Choice choice;
  // The mode is stored without translation, so ZolQelTableSplitMode must number its modes as
  // ZolTableSplitChoice does. The distribution below depends on the same agreement.
  choice.mode = GetSplitMode();
  // Each value is read only where it applies, as its getter would otherwise fail its check; what
  // is skipped keeps the default of ZolTableSplitChoice.
  if (choice.mode == Choice::MaxRows) choice.maxRows = GetMaxNumberOfRow();
  if (choice.mode == Choice::MaxHeight) choice.maxHeight = GetMaxHeightInMM();
  choice.distribution = GetDistributeMode();
  choice.distance = GetDistributeDistance();
  (HasTitleOnly() ? choice.repeatsTitle : choice.repeatsHeader) = GetDuplicateHeaderStatus();
  // headerRows serves title and header alike, and the flag set above tells which is meant. With a
  // title only, the title checked and _titleRows at 2, the choice has repeatsTitle true and
  // headerRows 2.
  if (GetDuplicateHeaderStatus()) choice.headerRows = GetNumberOfDuplicateHeader();
  choice.repeatsFooter = GetDuplicateFooterStatus();
  if (choice.repeatsFooter) choice.footerRows = GetNumberOfDuplicateFooter();
  choice.isReversed = GetInvertedStatus();
  return choice;
}

HRESULT ZolQelTableSplitDlg::GetSplitOption(ZolAnnSplitOptions& options) const
{
  options = GetChoice().GetOptions(_style);
  return S_OK;
}

// ---- what the owner sets

HRESULT ZolQelTableSplitDlg::SetSplitMode(ZolQelTableSplitMode mode)
{
  // The mode is the index, so the buttons must stand in the order of ZolQelTableSplitMode, as must
  // the icons in Action_ChangeSplitMode.
  ZolDlgToggle* const buttons[] = {_byMaxRows, _byMaxHeight, _atCurrentLine};
  ZOL_CHECK_TRUE(mode >= 0 && mode <= ZolQelSplitAtCurrentLine && buttons[mode], return E_UNEXPECTED);
  // A request for the current line is passed over while its button is disabled: the old mode
  // stays, and S_OK is returned all the same.
  if (mode != ZolQelSplitAtCurrentLine || _atCurrentLine->GetSensitivity() == ZolDlgEnable)
    buttons[mode]->SetState(ZolDlgCheck);
  Action_ChangeSplitMode(nullptr, nullptr, nullptr);
  return S_OK;
}

HRESULT ZolQelTableSplitDlg::SetMaxNumberOfRow(int rows)
{
  // The spinner must be enabled, so the mode by rows has to be set with SetSplitMode before this
  // is called.
  ZOL_CHECK_TRUE(rows >= 1 && Counts(_byMaxRows, _maxRows), return E_UNEXPECTED);
  _maxRows->SetValue(rows, 1);
  return S_OK;
}

HRESULT ZolQelTableSplitDlg::SetDistributionMode(ZolQelTableDistributeMode mode)
{
  ZOL_CHECK_TRUE(mode >= 0 && mode <= ZolQelDistributeVertical && _vertical && _horizontal,
                 return E_UNEXPECTED);
  (mode == ZolQelDistributeVertical ? _vertical : _horizontal)->SetState(ZolDlgCheck, 1);
  return S_OK;
}

HRESULT ZolQelTableSplitDlg::SetDistributeDistance(double distance)
{
  ZOL_CHECK_PTR(_distance, return E_UNEXPECTED);
  _distance->SetValue(ZolDfuFrameToolbox::ConvertUnitToMKS(ZolDfuFrameToolbox::Millimetre, distance), 1);
  return S_OK;
}

HRESULT ZolQelTableSplitDlg::SetMinHeightForSplitInMM(double height)
{
  ZOL_CHECK_PTR(_maxHeight, return E_UNEXPECTED);
  // Only the lower limit moves; the upper limit of 1000 and the step of 1 repeat those in
  // AddLength. With a height of 35, the spinner accepts 35 to 1000 mm.
  return ZolDfuFrameToolbox::SetLengthMinMaxStep(_maxHeight, ZolVrnScale(1), 1, height, 1000, 1, 0);
}

void ZolQelTableSplitDlg::SetNbOfDuplicateHeaderRows(int rows)
{
  _titleRows = rows;
  // The title rows are part of the choice when the title is repeated, so the least row count is
  // worked out again.
  Action_ChangeSpinnerMaxRowMin(nullptr, nullptr, nullptr);
}

void ZolQelTableSplitDlg::ForceInverted(unsigned char isInverted)
{
  _style = isInverted ? _style | Choice::IsInverted : _style & ~Choice::IsInverted;
  // The icon depends on the style as well as on the widgets, so it is chosen again after the bit
  // has changed.
  Action_ChangeTableConfiguration(nullptr, nullptr, nullptr);
}

// ---- the user

ZolNotification* ZolQelTableSplitDlg::GetTableSplitDlgChangeNotification()
{
  // TellFather sends this same notification, so an owner that waits for the one returned here is
  // told of the user's changes.
  return GetOwnNotification<ZolQelTableSplitDlgNotif>();
}

void ZolQelTableSplitDlg::TellFather(const ZolCommand* sender)
{
  if (sender) SendNotification(GetFather(), GetTableSplitDlgChangeNotification());
}

void ZolQelTableSplitDlg::Action_ChangeSplitMode(ZolCommand* sender, ZolNotification*, void*)
{
  static constexpr const char* Icons[] = {"I_Xqb_TableSplitMaxNumber", "I_Xqb_TableSplitMaxHeight",
                                          "I_Xqb_TableSplitFromLine"};
  const ZolQelTableSplitMode mode = GetSplitMode();
  _splitIcon->SetIconName(Icons[mode]);
  // At most one of the two spinners is enabled, and neither at the current line. GetMaxNumberOfRow
  // and GetMaxHeightInMM depend on this, so it must be done before anything calls GetChoice.
  _maxRows->SetSensitivity(mode == ZolQelSplitByMaxRows ? ZolDlgEnable : ZolDlgDisable);
  _maxHeight->SetSensitivity(mode == ZolQelSplitByMaxHeight ? ZolDlgEnable : ZolDlgDisable);
  TellFather(sender);
}

void ZolQelTableSplitDlg::Action_ChangeDistributeMode(ZolCommand*, ZolNotification*, void*)
{
  // Only the picture follows the distribution; no spinner or limit depends on it here, and the
  // father gets no notification.
  _distributionIcon->SetIconName(IsOn(_horizontal) ? "I_Xqb_TableDistributeHorizontal"
                                                   : "I_Xqb_TableDistributeVertical");
}

void ZolQelTableSplitDlg::Action_ChangeDuplicateState(ZolCommand* sender, ZolNotification*, void*)
{
  // The count spinners don't exist when there is only a title.
  if (!HasTitleOnly()) {
    _headerRows->SetSensitivity(IsOn(_header) ? ZolDlgEnable : ZolDlgDisable);
    _footerRows->SetSensitivity(IsOn(_footer) ? ZolDlgEnable : ZolDlgDisable);
  }
  // Build passes no sender and runs the two remaining actions itself, so the work ends here for
  // it.
  if (!sender) return;
  // Both calls pass a null sender, so one click on a check button leads to one notification at the
  // end and not to three. They come after the spinners are enabled or disabled, because each of
  // them reads the counts through GetChoice.
  Action_ChangeTableConfiguration(nullptr, nullptr, nullptr);
  Action_ChangeSpinnerMaxRowMin(nullptr, nullptr, nullptr);
  TellFather(sender);
}

void ZolQelTableSplitDlg::Action_ChangeTableConfiguration(ZolCommand* sender, ZolNotification*, void*)
{
  _repeatedRowsIcon->SetIconName(GetChoice().GetRepeatedRowsIcon(_style));
  TellFather(sender);
}

void ZolQelTableSplitDlg::Action_ChangeSpinnerMaxRowMin(ZolCommand* sender, ZolNotification*, void*)
{
  // The least number of rows depends on the options as a whole, so it is asked of a fresh choice
  // each time; the upper limit and the step stay as AddCount set them.
  _maxRows->SetMinMaxStep(GetChoice().GetLeastRows(_style), 65535, 1);
  TellFather(sender);
}

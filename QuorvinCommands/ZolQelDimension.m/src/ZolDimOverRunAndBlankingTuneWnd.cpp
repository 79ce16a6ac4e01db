/*
 * A small dialog that edits the overrun or the blanking of a dimension's two extension lines. The
 * target given at construction fixes which of the two it edits and which line it starts from.
 * ShowLengths puts the length of that line in the spinner, and GetLengths returns the pair with
 * the spinner's value put in.
 */
#include "ZolDimOverRunAndBlankingTuneWnd.h"

#include "ZolDfuFrameToolbox.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"

ZOL_REGISTER(ZolDimOverRunAndBlankingTuneWnd, Implementation, ZolFrmDialog, "ZolNull");

ZolDimOverRunAndBlankingTuneWnd::ZolDimOverRunAndBlankingTuneWnd(ZolDialog* parent, const Target& target)
    : ZolFrmDialog(parent, "OverRunAndBlankingTuner", 0x1440E00), _target(target)
{
  // This prefix selects the resource keys, for example "OverRunTuning" and "OverRunLabelTitle".
  const ZolString kind = target.isOverRun ? "OverRun" : "Blanking";
  SetTitle(GetResourceText(kind + "Tuning"));
  auto* const frame = new ZolDlgFrame(this, "EditorFrame", 0xC0000);
  auto* const label = new ZolDlgLabel(frame, "SpinnerLabel", 0x100000);
  label->SetTitle(GetResourceText(kind + "LabelTitle"));
  label->PlaceInGrid(0, 0, 1, 1, 0);

  _spinner = new ZolDlgSpinner(frame, "ValueSpinner", 0x60000);
  _spinner->SetShortHelp(GetResourceText("SpinnerShortHelp"));
  _spinner->PlaceInGrid(0, 1, 1, 1, 0);
  ZolDfuFrameToolbox::SetLengthUnitToDlgControl(_spinner, ZolVrnScale(1), 1, 3, 1);
  // The lower limit is the difference between the two: an overrun starts at 0, a blanking may be
  // negative down to -1000.
  ZolDfuFrameToolbox::SetLengthMinMaxStep(_spinner, ZolVrnScale(1), 1, target.isOverRun ? 0 : -1000, 1000, 1,
                                          1);
  ShowLengths(target.lengths);

  _appliesToBoth = new ZolDlgCheckButton(frame, "ApplyToBothSide");
  _appliesToBoth->SetTitle(GetResourceText("CheckButtonTitle"));
  _appliesToBoth->SetState(ZolDlgCheck);
  _appliesToBoth->PlaceInGrid(1, 0, 2, 1, 0);
}

ZolString ZolDimOverRunAndBlankingTuneWnd::GetResourceFilename(int level) const
{
  // Level 0 is this dialog's own file. Higher levels go to the base class with one level less.
  return level ? ZolFrmDialog::GetResourceFilename(level - 1) : ZolString("OverRunAndBlankingTuneWnd");
}

// The lengths are in millimetres and the spinner holds metres, so 5 is set as 0.005.
void ZolDimOverRunAndBlankingTuneWnd::ShowLengths(const std::array<double, 2>& lengths)
{
  _spinner->SetValue(
      ZolDfuFrameToolbox::ConvertUnitToMKS(ZolDfuFrameToolbox::Millimetre, lengths[_target.line]));
}

std::array<double, 2> ZolDimOverRunAndBlankingTuneWnd::GetLengths(std::array<double, 2> lengths) const
{
  const bool isForBoth = _appliesToBoth->GetState() == ZolDlgCheck;
  for (const int i : {0, 1})
    if (isForBoth || i == _target.line)
      lengths[i] = ZolDfuFrameToolbox::ConvertMKSToUnit(ZolDfuFrameToolbox::Millimetre, _spinner->GetValue());
  return lengths;
}

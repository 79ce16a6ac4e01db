#pragma once
#include <array>

#include "ZolFrmDialog.h"

class ZolDlgCheckButton;
class ZolDlgSpinner;

/** Takes the exact overrun or blanking of one extension line, or of both. */
class ZolDimOverRunAndBlankingTuneWnd : public ZolFrmDialog {
  ZOL_CLASS(ZolDimOverRunAndBlankingTuneWnd);

public:
  /** What it changes. */
  struct Target {
    bool isOverRun;
    int line;                       // 0 first, 1 second
    std::array<double, 2> lengths;  // of both, when the dialog was opened
  };
  ZolDimOverRunAndBlankingTuneWnd(ZolDialog* parent, const Target& target);
  ZolString GetResourceFilename(int level) const override;

  const Target& GetTarget() const { return _target; }
  ZolDlgSpinner* GetSpinner() const { return _spinner; }
  /** What both are now. */
  void ShowLengths(const std::array<double, 2>& lengths);
  /** What the user wants, from what both lengths are now. */
  std::array<double, 2> GetLengths(std::array<double, 2> lengths) const;

private:
  const Target _target;
  ZolDlgSpinner* _spinner;
  ZolDlgCheckButton* _appliesToBoth;
};

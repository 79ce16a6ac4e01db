#pragma once
#include "ZolDrwMemDialog.h"
#include "ZolTableSplitChoice.h"

class ZolDialogAgent;
class ZolDlgLabel;
class ZolDlgSpinner;
class ZolDlgToggle;

enum ZolQelTableSplitMode : int {
  ZolQelSplitByMaxRows = ZolTableSplitChoice::MaxRows,
  ZolQelSplitByMaxHeight = ZolTableSplitChoice::MaxHeight,
  ZolQelSplitAtCurrentLine = ZolTableSplitChoice::CurrentLine
};
enum ZolQelTableDistributeMode : int {
  ZolQelDistributeHorizontal = ZolTableSplitChoice::Horizontal,
  ZolQelDistributeVertical = ZolTableSplitChoice::Vertical
};

/** The options of a split in a classic dialog. Lengths are in millimetres. */
class ZolQelTableSplitDlg : public ZolDrwMemDialog {
  ZOL_CATALOG(ZolQelTableSplitDlg, ZolDrwMemDialog);

public:
  /** The bits of ZolTableSplitChoice::Style. */
  ZolQelTableSplitDlg(ZolDialog* father, const ZolString& name, unsigned long style);
  void Build() override;
  /** Sent to the father when the user changes something. */
  ZolNotification* GetTableSplitDlgChangeNotification();

  /** Of the title, where there is no spinner for it. */
  void SetNbOfDuplicateHeaderRows(int rows);
  void ForceInverted(unsigned char isInverted);
  HRESULT GetSplitOption(ZolAnnSplitOptions& options) const;

  // A value that does not count at the moment reads as its first one, with a failed check.
  ZolQelTableSplitMode GetSplitMode() const;
  int GetMaxNumberOfRow() const;
  double GetMaxHeightInMM() const;
  ZolQelTableDistributeMode GetDistributeMode() const;
  double GetDistributeDistance() const;
  bool GetDuplicateHeaderStatus() const;
  bool GetDuplicateFooterStatus() const;
  int GetNumberOfDuplicateHeader() const;
  int GetNumberOfDuplicateFooter() const;
  bool GetInvertedStatus() const;

  HRESULT SetSplitMode(ZolQelTableSplitMode mode);
  HRESULT SetMaxNumberOfRow(int rows);
  HRESULT SetDistributionMode(ZolQelTableDistributeMode mode);
  HRESULT SetDistributeDistance(double distance);
  HRESULT SetMinHeightForSplitInMM(double height);

private:
  void BuildSplitOptions();
  void BuildDistributionOptions(ZolDialog* options);
  void BuildRepetitionOptions(ZolDialog* options);
  ZolTableSplitChoice GetChoice() const;
  bool HasTitleOnly() const { return _style & ZolTableSplitChoice::TitleOnly; }

  // Without a sender they bring the widgets in line silently.
  void Action_ChangeSplitMode(ZolCommand* sender, ZolNotification*, void*);
  void Action_ChangeDistributeMode(ZolCommand* sender, ZolNotification*, void*);
  void Action_ChangeDuplicateState(ZolCommand* sender, ZolNotification*, void*);
  void Action_ChangeTableConfiguration(ZolCommand* sender, ZolNotification*, void*);
  void Action_ChangeSpinnerMaxRowMin(ZolCommand* sender, ZolNotification*, void*);
  void TellFather(const ZolCommand* sender);

  unsigned _style;
  int _titleRows = 1;

  // Children of the dialog; null where the style has none
  ZolDlgToggle *_byMaxRows = nullptr, *_byMaxHeight = nullptr, *_atCurrentLine = nullptr;
  ZolDlgSpinner *_maxRows = nullptr, *_maxHeight = nullptr;
  ZolDlgToggle *_horizontal = nullptr, *_vertical = nullptr;
  ZolDlgSpinner* _distance = nullptr;
  ZolDlgToggle *_title = nullptr, *_header = nullptr, *_footer = nullptr, *_inverted = nullptr;
  ZolDlgSpinner *_headerRows = nullptr, *_footerRows = nullptr;
  ZolDlgLabel *_splitIcon = nullptr, *_distributionIcon = nullptr, *_repeatedRowsIcon = nullptr;
};

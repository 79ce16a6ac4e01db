#pragma once
#include "ZolFrmDialog.h"
#include "ZolList.h"

class ZolDlgCombo;
class ZolDlgRadioButton;

/** The classic window in which the user orders the rows of a table that is yet to be made: by one column, then by others. */
class ZolDrwTableSortWnd : public ZolFrmDialog {
  ZOL_CLASS(ZolDrwTableSortWnd);
  ZOL_CATALOG(ZolDrwTableSortWnd, ZolFrmDialog);

public:
  explicit ZolDrwTableSortWnd(ZolDialog* parent);
  /** With room for 1 to 8 columns. */
  void Build(int rows);
  /** Replaces the columns to choose from; nothing is chosen then. */
  void SetCriteriaNames(const ZolListValZolUnicodeString& names);

  /** The numbers of the chosen columns, from 1; those in descending order are negative. */
  const ZolRawCollint& GetListOfSortIndex() const { return _sortIndexes; }
  void ForgetSortIndexes() { _sortIndexes.RemoveAll(); }

private:
  struct Row {
    ZolDlgCombo* combo;
    ZolDlgRadioButton* ascending;
  };
  void AddRow(int number);
  /** 0 for none. */
  static int GetIndex(const Row& row);

  void OnComboSelect(ZolCommand* sender, ZolNotification*, void*);
  void ValidateCriteria(ZolCommand*, ZolNotification*, void*);
  void Refuse();

  ZolRawCollint _sortIndexes;
  std::vector<Row> _rows;
  bool _hasChosen = false;  // the user, at any time
};

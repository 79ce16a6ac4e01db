#pragma once
#include "ZolOwned.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolVidCtl.h"

class ZolQelTableSortCriterionVID;
class ZolVidCtlScrollableArea;
class ZolVidCtlSimpleCombo;
class ZolVidDragEventArgs;
class ZolVidFraDialog;
class ZolVidLayStack;

/** The panel in which the user says how tables are sorted: rows or columns, by which criteria, and what stays. */
class ZolQelTableSortVID : public ZolVidCtl {
  ZOL_CLASS(ZolQelTableSortVID);
  ZOL_CATALOG(ZolQelTableSortVID, ZolVidCtl);

public:
  explicit ZolQelTableSortVID(ZolCommand* father) : ZolVidCtl(father, ClassName()) {}

  /** Once. The panel edits the strategy itself. */
  HRESULT Init(ZolQelTableSortStrategy* strategy, const ZolIQelSortableTable_var& table,
               const ZolRawCollint& leftOut);
  HRESULT AddTable(const ZolIQelSortableTable_var& table);
  /** Remembers the strategy and answers who sorts by it, with a reference; null after a failed check. */
  ZolQelTableSortProcessor* ApplySort();
  bool IsAcceptEnabled() const { return !GetIncorrectNonSortableTextFlag(); }
  static ZolNUVEvent* NeedToUpdateEnableFlagOfAcceptBtn();

  // ---- what the style shows

  bool GetEnableFlagOfOrientationCombo() const;
  bool GetIncorrectNonSortableTextFlag() const;
  bool GetEnableFlagOfNonSortableText() const;
  bool GetVisibleStateOfOptionsForMultiTables() const { return _tables.size() > 1; }
  bool GetScopeVisibleFlag() const;
  const ZolUnicodeString& GetTableNamesText() const { return _tableNames; }
  const ZolUnicodeString& GetNonSortableText() const { return _leftOut; }
  void SetNonSortableText(const ZolUnicodeString& text);
  bool GetApplicableToAllTableCheckState() const { return _appliesToAll; }
  void SetApplicableToAllTableCheckState(bool appliesToAll);

  void CB_SortOrientationChanged(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_AddNewCriterionButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_RemoveButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_CustomListOptionSelected(ZolBaseUnknown*, ZolNUVEventArgs* args);

private:
  void TemplateDataUpdated() override;
  void TakeTable(const ZolIQelSortableTable_var& table);

  // Rows and criteria stand in the same order.
  void AddRow(ZolQelTableSortCriterion* criterion);
  ZolQelTableSortCriterionVID* GetRow(int index) const;
  void RefreshRows();
  void FitHeight();

  void CB_CriterionDragged(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void CB_CriterionCanImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void CB_CriterionImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void CB_CriterionDropped(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void CB_CustomListAccepted(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void CB_CustomListCancelled(ZolBaseUnknown*, ZolNUVEventArgs* args);

  /** What the combo shows; the strategy follows when a criterion is added. */
  ZolIQelSortableTable::SortOrient GetChosenOrient() const;
  bool ReadLeftOut(ZolRawCollint& lines, unsigned int orient) const;
  void CheckNonSortableText();

  ZolVar<ZolQelTableSortStrategy> _strategy;
  std::vector<ZolIQelSortableTable_var> _tables;
  ZolUnicodeString _tableNames;  // a line each
  ZolUnicodeString _leftOut;
  ZolVidCtlSimpleCombo* _orientation = nullptr;
  ZolVidCtlScrollableArea* _scrollArea = nullptr;
  ZolVidLayStack* _rows = nullptr;
  bool _appliesToAll = true;
  ZolOwned<ZolVidFraDialog> _customLists;
};

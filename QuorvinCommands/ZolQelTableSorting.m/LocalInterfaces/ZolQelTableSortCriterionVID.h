/*
 * Shows one sort criterion as a combo for the line and a combo for the order, with optional merge
 * and remove buttons. The row keeps the table, which offers the choices, and the criterion being
 * edited. Combo selections arrive through the callbacks, while removal and the wish to edit custom
 * lists leave the row as events, so whoever holds the rows has to listen for them.
 */
#pragma once
#include "ZolQelTableSortCriterion.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolVidCtlCustomCombo;
class ZolVidCtlSimpleCombo;

/** The row of the sort panel in which the user edits one criterion. */
class ZolQelTableSortCriterionVID : public ZolVidCtl {
  ZOL_CLASS(ZolQelTableSortCriterionVID);
  ZOL_CATALOG(ZolQelTableSortCriterionVID, ZolVidCtl);

public:
  ZolQelTableSortCriterionVID() = default;
  ZolQelTableSortCriterionVID(ZolCommand* father, const ZolString& name,
                              const ZolIQelSortableTable_var& table, ZolQelTableSortCriterion* criterion);

  /** With a reference. */
  ZolQelTableSortCriterion* GetCriterion() const;
  /** Both combos, as table and custom lists are now. */
  void FillCriterionCombo();

  void SetSortLabel(const ZolUnicodeString& label);
  const ZolUnicodeString& GetSortLabel() const { return _sortLabel; }
  void SetRemoveButtonVisibleFlag(bool visible);
  bool GetRemoveButtonVisibleFlag() const { return _hasRemoveButton; }
  /** Every second row is shaded. */
  void SetBackgroundFlag(bool isShaded);
  ZolVidColor GetBackgroundColor() const;
  bool GetMergeButtonVisibleFlag() const { return _hasMergeButton; }
  /* False while the row has no criterion, so a default-constructed row can be asked too. */
  bool GetMergeState() const { return _criterion && _criterion->Merges(); }
  void SetMergeState(bool merges);

  static ZolNUVEvent* RemoveButtonPressed();
  /** The user wants to edit the custom lists. */
  static ZolNUVEvent* CustomListOptionSelected();

  void CB_IDSelected(ZolBaseUnknown*, ZolNUVEventArgs*);
  void CB_OrderSelected(ZolBaseUnknown*, ZolNUVEventArgs*);
  /* The row does not remove itself: it only raises the event, and the listener decides what
     happens to the row and its criterion. */
  void CB_RemoveButtonPressed(ZolBaseUnknown*, ZolNUVEventArgs*) { Raise(RemoveButtonPressed()); }

private:
  void TemplateDataUpdated() override;
  void FillOrderCombo(const ZolRawCollint& orderTypes);
  template <class T>
  void Set(T& field, const T& value, const char* property);

  ZolIQelSortableTable_var _table;
  ZolVar<ZolQelTableSortCriterion> _criterion;
  ZolUnicodeString _sortLabel;
  ZolVidCtlSimpleCombo* _lineCombo = nullptr;
  ZolVidCtlCustomCombo* _orderCombo = nullptr;
  bool _hasMergeButton = false;
  bool _hasRemoveButton = true;
  bool _isShaded = true;
};

/*
 * Shows one sort criterion as a row with a combo for the line, a combo for its order, a merge
 * state and a remove button. Picking a line writes it to the criterion and refills the order combo
 * with what the table offers for that line; picking an order writes the type and custom list back.
 * The row edits the very criterion object that the strategy holds, so changes need no further
 * transfer. The combos come from the style, so TemplateDataUpdated has to find them before
 * anything is filled.
 */
#include "ZolQelTableSortCriterionVID.h"

#include "ZolMsgCatalog.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMembers.h"
#include "ZolQelTableSortCriterionOrderData.h"
#include "ZolQesTableSortCustomList.h"
#include "ZolVidCtlCombo.h"

typedef ZolQelTableSortCriterionOrderData OrderData;
typedef ZolQelTableSortCriterion Criterion;

/** Publishes what a line of the combo shows. */
class ZolQelTableSortCriterionOrderDataNUVIntro : public ZolNUVIntrospectableAdapter {
  ZOL_CLASS(ZolQelTableSortCriterionOrderDataNUVIntro);
};
ZOL_REGISTER(ZolQelTableSortCriterionOrderData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelTableSortCriterionOrderDataNUVIntro, DataExtension, ZolINUVIntrospectable,
             "ZolQelTableSortCriterionOrderData");
ZOL_BOA(ZolINUVIntrospectable, ZolQelTableSortCriterionOrderDataNUVIntro);
ZOL_NUV_BUILDER(ZolQelTableSortCriterionOrderData, "")
{
  ZOL_NUV_READ_ONLY(OrderData, Name, "ZolUnicodeString");
  ZOL_NUV_READ_ONLY(OrderData, OrderType, "int");
  ZOL_NUV_READ_ONLY(OrderData, ReverseState, "bool");
}

ZOL_REGISTER(ZolQelTableSortCriterionVID, Implementation, ZolVidCtl, "ZolNull");
ZOL_NUV_EVENT(ZolQelTableSortCriterionVID, RemoveButtonPressed, "RemoveButtonPressed", FromWidget,
              ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolQelTableSortCriterionVID, CustomListOptionSelected, "CustomListOptionSelected", FromWidget,
              ZolNUVEventArgs);
ZOL_NUV_BUILDER(ZolQelTableSortCriterionVID, "ZolVidCtl")
{
  typedef ZolQelTableSortCriterionVID Row;
  ZOL_NUV_READ_ONLY(Row, BackgroundColor, "ZolVidColor");
  ZOL_NUV_PROPERTY(Row, MergeState, "bool");
  ZOL_NUV_READ_ONLY(Row, MergeButtonVisibleFlag, "bool");
  ZOL_NUV_PROPERTY(Row, RemoveButtonVisibleFlag, "bool");
  ZOL_NUV_PROPERTY(Row, SortLabel, "ZolUnicodeString");
  builder->AddEvent("RemoveButtonPressed", &Row::RemoveButtonPressed);
  builder->AddEvent("CustomListOptionSelected", &Row::CustomListOptionSelected);
  ZOL_NUV_HANDLER(Row, CB_IDSelected);
  ZOL_NUV_HANDLER(Row, CB_OrderSelected);
  ZOL_NUV_HANDLER(Row, CB_RemoveButtonPressed);
}

static ZolUnicodeString Message(const char* key)
{
  return ZolMsgCatalog::BuildMessage(ZolQelTableSortCriterionVID::ClassName(), key);
}

static bool IsCustomList(int orderType)
{
  return orderType == Criterion::CustomList || orderType == Criterion::CustomListReversed;
}

// ---- life

ZolQelTableSortCriterionVID::ZolQelTableSortCriterionVID(ZolCommand* father, const ZolString& name,
                                                         const ZolIQelSortableTable_var& table,
                                                         ZolQelTableSortCriterion* criterion)
    : ZolVidCtl(father, name), _table(table), _criterion(criterion)
{
  ZOL_ENSURE_PTR(criterion);
}

void ZolQelTableSortCriterionVID::TemplateDataUpdated()
{
  _lineCombo = dynamic_cast<ZolVidCtlSimpleCombo*>(RetrieveNuvNamedObject("comboID"));
  _orderCombo = dynamic_cast<ZolVidCtlCustomCombo*>(RetrieveNuvNamedObject("comboOrder"));
  ZOL_ENSURE_PTR(_lineCombo && _orderCombo);
  static constexpr char Sheet[] = "ZolQelTableSortCriterionOrderData.nuvstyle";
  _orderCombo->SetDataTemplate(Sheet, "Usual");
  _orderCombo->SetTopLineDataTemplate(Sheet, "Usual");
  _orderCombo->SetDefaultTopLineDataTemplate(Sheet, "Default");
  _orderCombo->SetDefaultTopLineData(ZolTake(new OrderData));
  // Also fills the order combo, since FillCriterionCombo ends by running the selection handler.
  FillCriterionCombo();
}

ZolQelTableSortCriterion* ZolQelTableSortCriterionVID::GetCriterion() const
{
  ZOL_CHECK_PTR(_criterion, return nullptr);
  // The reference added here belongs to the caller, who has to release it or take it over.
  _criterion->AddRef();
  return _criterion;
}

// ---- the line that decides

void ZolQelTableSortCriterionVID::FillCriterionCombo()
{
  ZOL_ENSURE_PTR(_lineCombo && _table && _criterion);
  ZolListValZolString ids;
  ZolListValZolUnicodeString names;
  _table->GetSortableCriteria(ids, names);
  ZOL_ENSURE_TRUE(ids.Size() == names.Size());
  // Goes backwards so that a removal does not shift the places still to be visited. Ids and names
  // are cut together to stay parallel.
  for (int i = ids.Size(); i > 0; --i)
    if (!_table->GetCriterionVisibility(ids[i])) ids.RemoveAt(i), names.RemoveAt(i);
  _lineCombo->SetLines(names);
  // Locate counts from 1 and the combo from 0: the third id gives index 2. An id that is not
  // listed gives 0, is raised to 1 and ends as index 0, the first visible line.
  _lineCombo->SetSelectedIndex(std::max(ids.Locate(_criterion->GetLineId()), 1) - 1);
  // Run directly so that the criterion takes over the selected line, which may differ from the one
  // it had, and the order combo is rebuilt for it.
  CB_IDSelected(_lineCombo, nullptr);
}

void ZolQelTableSortCriterionVID::CB_IDSelected(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_lineCombo && _table && _criterion);
  const int selected = _lineCombo->GetSelectedIndex();
  if (selected < 0) return;
  ZolListValZolString ids;
  ZolListValZolUnicodeString names;
  ZOL_ENSURE_TRUE(SUCCEEDED(_table->GetSortableCriteria(ids, names)));
  // The combo leaves hidden lines out, so its index does not fit the full list and the label is
  // looked up instead. With A, B, C and B hidden, index 1 shows C, which is found at place 3.
  const int line = names.Locate(_lineCombo->GetLineLabel(selected));
  ZOL_ENSURE_TRUE(line && line <= ids.Size());

  ZolRawCollint orderTypes;
  ZOL_ENSURE_TRUE(SUCCEEDED(_table->GetSortOrder(ids[line], orderTypes)));
  const auto customList = _criterion->GetCustomList();
  int orderType = _criterion->GetOrderType();
  // The order type is kept if the new line offers it too; otherwise the first one offered is
  // taken. A line that offers none leaves the type alone.
  if (orderTypes.Size() && !orderTypes.Locate(orderType)) orderType = orderTypes[1];
  _criterion->SetCriterionData(ids[line], orderType, _criterion->Merges(), customList);
  Set(_hasMergeButton, _table->GetCriterionVisibility(ids[line]) != 0, "MergeButtonVisibleFlag");
  FillOrderCombo(orderTypes);
}

// ---- its order

void ZolQelTableSortCriterionVID::FillOrderCombo(const ZolRawCollint& orderTypes)
{
  ZOL_ENSURE_PTR(_orderCombo);
  // Entries are rebuilt from scratch, in the order in which the table names its types, and the one
  // that matches the criterion is selected afterwards.
  _orderCombo->Clear();
  const auto add = [this](const ZolUnicodeString& name, int orderType, bool isReversed) {
    _orderCombo->AppendLine(ZolTake(new OrderData(name, orderType, isReversed)));
  };
  for (const int type : orderTypes) {
    // Indexed by the order type itself, so these keys must stay in the order of the type values.
    // Type 3 gives DecreasingNumbers, and 3 % 2 = 1 marks it as reversed.
    static constexpr const char* Names[] = {"Lexicographic", "ReverseLexicographic", "IncreasingNumbers",
                                            "DecreasingNumbers"};
    if (type >= Criterion::Texts && type <= Criterion::NumbersReversed)
      add(Message(Names[type]), type, type % 2 != 0);
    // The custom list type expands to two entries for each stored list, forward and reversed, and
    // one last entry for managing the lists: two lists make five entries.
    if (type != Criterion::CustomList) continue;
    ZolString tableType;
    ZolQesTableSortCustomListToolbox::Lists lists;
    ZOL_CHECK_TRUE(SUCCEEDED(_table->GetTableTypeId(tableType)));
    ZolQesTableSortCustomListToolbox::RetrieveCustomListPreferences(tableType, lists);
    for (const auto& list : lists)
      for (const bool isReversed : {false, true}) add(list->GetName(), Criterion::CustomList, isReversed);
    // CustomListReversed serves as a marker here. Real list entries carry CustomList and a reverse
    // flag instead, so CB_OrderSelected can tell this entry from them.
    add(Message("CustomList"), Criterion::CustomListReversed, false);
  }

  const int orderType = _criterion->GetOrderType();
  const auto list = _criterion->GetCustomList();
  for (int i = 0; i < _orderCombo->GetLineCount(); ++i) {
    const auto* const line = ZolSysDynamicCast<OrderData>(_orderCombo->GetLineData(i));
    // The entries of all lists share one type, so a list is recognised by its name and direction.
    // A criterion of type CustomListReversed matches an entry of type CustomList whose reverse
    // flag is set.
    const bool isSame = IsCustomList(orderType)
                            ? list && line->GetOrderType() == Criterion::CustomList &&
                                  line->GetName() == list->GetName() &&
                                  line->GetReverseState() == (orderType == Criterion::CustomListReversed)
                            : line->GetOrderType() == orderType;
    if (isSame) return _orderCombo->SetSelectedIndex(i);
  }
}

void ZolQelTableSortCriterionVID::CB_OrderSelected(ZolBaseUnknown*, ZolNUVEventArgs*)
{
  ZOL_ENSURE_PTR(_orderCombo && _criterion);
  const auto* const line =
      ZolSysDynamicCast<OrderData>(_orderCombo->GetLineData(_orderCombo->GetSelectedIndex()));
  // A selection without data behind it leaves the criterion as it is.
  if (!line) return;
  if (line->GetOrderType() == Criterion::CustomListReversed) {  // the entry that opens the manager
    Raise(CustomListOptionSelected());
    // This entry is an action and not an order, so it does not stay selected and the criterion is
    // not touched.
    _orderCombo->SetSelectedIndex(-1);
    return;
  }
  int orderType = line->GetOrderType();
  // Stays null for texts and numbers, which clears a list the criterion had before.
  ZolVar<ZolQesTableSortCustomList> list;
  if (orderType == Criterion::CustomList) {
    list = ZolTake(ZolQesTableSortCustomListToolbox::GetCustomList(line->GetName()));
    ZOL_ENSURE_PTR(list);
    // Turns the entry's flag back into the reversed type that the criterion and its comparison
    // work with.
    if (line->GetReverseState()) orderType = Criterion::CustomListReversed;
  }
  _criterion->SetCriterionData(_criterion->GetLineId(), orderType, _criterion->Merges(), list);
}

// ---- properties

template <class T>
void ZolQelTableSortCriterionVID::Set(T& field, const T& value, const char* property)
{
  if (field == value) return;
  // Stored before the announcement, so that whoever reads the property in response gets the new
  // value.
  field = value;
  ZolNUVAnnounce(this, property);
}

void ZolQelTableSortCriterionVID::SetSortLabel(const ZolUnicodeString& label)
{
  Set(_sortLabel, label, "SortLabel");
}

void ZolQelTableSortCriterionVID::SetRemoveButtonVisibleFlag(bool visible)
{
  Set(_hasRemoveButton, visible, "RemoveButtonVisibleFlag");
}

void ZolQelTableSortCriterionVID::SetBackgroundFlag(bool isShaded)
{
  // Announced as BackgroundColor because the flag itself is not published, only the colour derived
  // from it.
  Set(_isShaded, isShaded, "BackgroundColor");
}

ZolVidColor ZolQelTableSortCriterionVID::GetBackgroundColor() const
{
  return ZolVidColor(0.59, _isShaded ? 26 : 0, ZolVidPalette::First, ZolVidPalette::Second);
}

void ZolQelTableSortCriterionVID::SetMergeState(bool merges)
{
  ZOL_ENSURE_PTR(_criterion);
  // The state lives in the criterion and not in a field of the row, so the comparison and the
  // announcement are done here instead of in Set.
  if (merges == _criterion->Merges()) return;
  _criterion->SetCriterionData(_criterion->GetLineId(), _criterion->GetOrderType(), merges,
                               _criterion->GetCustomList());
  ZolNUVAnnounce(this, "MergeState");
}

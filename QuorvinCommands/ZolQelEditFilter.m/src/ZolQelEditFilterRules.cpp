/*
 * Holds the rules that work on several rows at once. ZolQelGetCommonVisualization merges the
 * selected rows into one visualization, in which Differs marks disagreement; after an edit,
 * ZolQelGetEditedVisualization decides for each row what it takes from the edited visualization
 * and what it keeps of its own. The second half sorts rows: ZolQelFindRowComparison turns a
 * criterion and a direction into a plain comparison function.
 */
#include "ZolQelEditFilterRules.h"

#include "ZolQelEditFilterListItem.h"

typedef ZolQelEditFilterVisualization Visualization;
typedef ZolQelEditFilterListItem Row;

// ---- visualizations

void ZolQelGetCommonVisualization(const std::vector<Visualization>& rows, int selectedElementCount,
                                  int filterMode, Visualization& common)
{
  const bool isDisplaying = filterMode == ZolQelDisplayingFilter;
  // An element without a row has the default of the filter: hidden in a displaying filter, visible
  // in a concealing one.
  if (rows.empty()) {
    common.SetStandard();
    common.invisibility = isDisplaying;
    return;
  }
  common = rows.front();
  // A property once set to Differs stays so, since a later On or Off is unequal to it as well.
  const auto meet = [&common](int invisibility, int lowLight, int unpickable, int uncut, int colorMode) {
    if (common.invisibility != invisibility) common.invisibility = Visualization::Differs;
    if (common.lowLight != lowLight) common.lowLight = Visualization::Differs;
    if (common.unpickable != unpickable) common.unpickable = Visualization::Differs;
    if (common.uncut != uncut) common.uncut = Visualization::Differs;
    if (common.GetRGBAProperty() != colorMode) common.ChangeRGBAProperty(Visualization::Differs);
  };
  for (const Visualization& row : rows)  // of two colours the first one stays
    meet(row.invisibility, row.lowLight, row.unpickable, row.uncut, row.GetRGBAProperty());
  // Selected elements without a row take part with the filter's default. In a displaying filter,
  // one shown row and two selected elements give 0 against 1, so the visibility differs.
  if (selectedElementCount > static_cast<int>(rows.size())) meet(isDisplaying, 0, 0, 0, 0);
}

// A mode of On also makes the target visible, through ChangeRGBAProperty.
static void TakeColor(Visualization& target, const Visualization& source)
{
  if (const ZolQelRGBA* const color = source.GetRGBAColor())
    target.ChangeRGBAProperty(source.GetRGBAProperty(), *color);
  else
    target.ChangeRGBAProperty(source.GetRGBAProperty());
}

void ZolQelSwitchProperty(Visualization& visualization, const ZolString& action)
{
  struct Switch {
    const char* action;
    // This type also selects the overload of ChangeRGBAProperty that takes only a mode.
    void (Visualization::*change)(int mode);
    int mode;
  };
  constexpr int On = Visualization::On, Off = Visualization::Off;
  static constexpr Switch Switches[] = {
      {"Standard", &Visualization::ChangeInvisibilityProperty, On},
      {"Invisible", &Visualization::ChangeInvisibilityProperty, Off},
      {"NormalLight", &Visualization::ChangeLowLightProperty, On},
      {"LowIntensified", &Visualization::ChangeLowLightProperty, Off},
      {"Pickable", &Visualization::ChangeUnpickableProperty, On},
      {"Unpickable", &Visualization::ChangeUnpickableProperty, Off},
      {"Cut", &Visualization::ChangeUncutProperty, On},
      {"Uncut", &Visualization::ChangeUncutProperty, Off},
      {"RGBA", &Visualization::ChangeRGBAProperty, On},
      {"NoRGBA", &Visualization::ChangeRGBAProperty, Off},
  };
  // The first eight actions are named after the state being left: "Standard" hides and "Invisible"
  // shows. The two colour actions name the state they set. An unknown action changes nothing.
  for (const Switch& known : Switches)
    if (action == known.action) (visualization.*known.change)(known.mode);
}

Visualization ZolQelGetEditedVisualization(const Visualization& edited, const Visualization& own,
                                           const ZolString& lastAction, bool isAction, int filterMode)
{
  const bool isAboutColor = lastAction == "RGBA" || lastAction == "NoRGBA";
  const bool isAboutVisibility = lastAction == "Standard" || lastAction == "Invisible";
  Visualization given = own;
  // A fully known edit replaces everything the row had. A colour action is kept out of this, as it
  // may change nothing but the colour.
  if (edited.IsKnown() && !(isAction && isAboutColor)) {
    given = edited;
    if (isAction && !isAboutVisibility)
      TakeColor(given, own);  // another element's colour may stand in `edited`
  } else if (isAboutColor && (isAction || !edited.IsUnknownPropertyEdited())) {
    // Only Off and On are taken over; with Differs or Undefined the row keeps its own colour.
    if (edited.GetRGBAProperty() <= Visualization::On) TakeColor(given, edited);
  } else if (edited.IsUnknownPropertyEdited()) {
    given.UpdateVisuPropsFromEditedOne(edited, filterMode);
  } else {
    // Some property differs among the rows, so only the one acted on is changed. If one of two
    // rows is pale and "Pickable" is the action, both become unpickable and each keeps its own
    // light.
    ZolQelSwitchProperty(given, lastAction);
  }
  return given;
}

// ---- sorting

/** What one comparison answers: above 0 when `a` stands behind `b` in the direct order, below 0 before it. */
typedef int (*DirectOrder)(Row& a, Row& b);

static int CompareTexts(const ZolUnicodeString& a, const ZolUnicodeString& b) { return b.SortCompare(a); }

/** Deleted elements have none. */
static ZolUnicodeString GetType(const Row& row)
{
  const ZolBaseUnknown_var object = row.GetFilteredObject();
  return object ? object->GetImpl()->IsA() : "";
}
static int ByType(Row& a, Row& b) { return CompareTexts(GetType(a), GetType(b)); }
static int ByName(Row& a, Row& b) { return CompareTexts(a.GetItemName(), b.GetItemName()); }

template <int (Row::*getValue)() const>
static int ByValue(Row& a, Row& b)
{
  // The higher value comes first: a = 1 and b = 0 give -1, which puts `a` before `b`.
  return (b.*getValue)() - (a.*getValue)();
}

/** Coloured rows first, by hue. */
static int ByRGBA(Row& a, Row& b)
{
  if (a.GetItemRGBAMode() != b.GetItemRGBAMode()) return a.GetItemRGBAMode() < b.GetItemRGBAMode() ? 1 : -1;
  if (a.GetItemRGBAMode() != Visualization::On) return 0;
  ZOL_CHECK_PTR(a.GetColor() && b.GetColor(), return 0);
  const double first = a.GetColor()->GetHue(), second = b.GetColor()->GetHue();
  // The hues are compared and not subtracted, since a difference such as 0.4 would become 0 as an
  // int and make two colours equal.
  return (first > second) - (first < second);
}

// Order and direction are template arguments because the result has to be a plain function
// pointer, which cannot carry them along.
template <DirectOrder order, int direction>
static int Compare(const ZolBaseUnknown_var* a, const ZolBaseUnknown_var* b)
{
  Row *const first = ZolSysDynamicCast<Row>(*a), *const second = ZolSysDynamicCast<Row>(*b);
  ZOL_CHECK_PTR(first && second, return 0);
  const int result = order(*first, *second);
  // Reduced to -1, 0 or 1 first, so that the two directions mirror each other exactly. Rows that
  // are equal stay equal in both.
  return direction * ((result > 0) - (result < 0));
}

ZolQelRowComparison ZolQelFindRowComparison(const ZolString& criterion, bool isDirect)
{
  struct Entry {
    const char* criterion;
    ZolQelRowComparison direct, indirect;
  };
#define ENTRY(Criterion, ...)                                      \
  {                                                                \
    Criterion, &Compare<__VA_ARGS__, 1>, &Compare<__VA_ARGS__, -1> \
  }
  static constexpr Entry entries[] = {
      ENTRY("Type", ByType),
      ENTRY("Name", ByName),
      ENTRY("Visu", ByValue<&Row::GetVisibilitySortKey>),
      ENTRY("LowInt", ByValue<&Row::GetItemLowIntMode>),
      ENTRY("Pick", ByValue<&Row::GetItemPickMode>),
      ENTRY("Cut", ByValue<&Row::GetItemCutUncutMode>),
      ENTRY("RGBA", ByRGBA),
  };
#undef ENTRY
  for (const Entry& entry : entries)
    if (criterion == entry.criterion) return isDirect ? entry.direct : entry.indirect;
  // An unknown criterion gives null, which the caller has to test before sorting.
  return nullptr;
}

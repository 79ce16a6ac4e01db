/*
 * Decides which column of a legend table shows what and how its objects are sorted. Views follow
 * their order in the drawing, sheet by sheet, and other objects are compared by alias. The order
 * of the views is listed once by ListViews and then kept in s_views, which all instances share.
 */
#include "ZolQelLegendTableColumnMappingStrategy.h"

#include "ZolIAlias.h"
#include "ZolIDftReorderDesignSheets.h"
#include "ZolIDftReorderViews.h"
#include "ZolIDftReorderableObject.h"
#include "ZolIQesContextSpecific.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolQelLegendTableColumnMappingStrategy, Implementation, ZolAnnLegendTableColumnMappingStrategy,
             "ZolNull");

ZolListValZolBaseUnknown_var ZolQelLegendTableColumnMappingStrategy::s_views;

int ZolQelLegendTableColumnMappingStrategy::GetColumnIndex(int columnType)
{
  // The total goes to the last place whether or not the count per view is shown, so it needs no
  // number of its own. A column that is switched off gives None.
  constexpr int Last = 0, None = -1;
  switch (columnType) {
    case Image: return 1;
    case Legend: return 2;
    case CountPerView: return _hasCountPerView ? 3 : None;
    case TotalCount: return _hasTotalCount ? Last : None;
  }
  ZolCheckFailed("", "Unhandled column type");
  return None;
}

ZolUnicodeString ZolQelLegendTableColumnMappingStrategy::GetNoCountValue()
{
  return ZolMsgCatalog::BuildMessage("ZolQelLegendTableCreationCmdAdapter", "NoCountValue");
}

// Climbs from the given view to the root of its drawing and collects the views of each sheet in
// turn. If a step fails, the list is empty.
static ZolListValZolBaseUnknown_var ListViews(ZolBaseUnknown* view)
{
  ZolListValZolBaseUnknown_var views;
  const ZolIQesContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return views);
  ZolBaseUnknown_var root;
  context->GetRootObject(root);
  const ZolIDftReorderDesignSheets_var drawing = root;
  ZOL_CHECK_HANDLER(drawing, return views);
  ZolListValZolISpecObject_var sheets;
  drawing->GetDesignSheets(sheets);
  for (const ZolIDftReorderViews_var sheet : sheets) {
    ZOL_CHECK_HANDLER(sheet, continue);
    ZolListValZolISpecObject_var ofSheet;
    sheet->GetViews(ofSheet);
    for (const ZolISpecObject_var& each : ofSheet) views.Append(each);
  }
  return views;
}

int ZolQelLegendTableColumnMappingStrategy::CompareObjects(ZolBaseUnknown* a, ZolBaseUnknown* b)
{
  if (ZolIDftReorderableObject_var(a) && ZolIDftReorderableObject_var(b)) {
    if (!s_views.Size()) s_views = ListViews(a);
    const auto locate = [](ZolBaseUnknown* view) {
      const int place = s_views.Locate(view);
      // Locate gives 0 for a view that is not listed. With 5 views listed it counts as 6 and is
      // sorted behind them.
      return place ? place : s_views.Size() + 1;
    };
    return locate(a) - locate(b);
  }
  const ZolIAlias_var named = a, other = b;
  ZOL_CHECK_TRUE(named && other, return 0);
  ZolUnicodeString name, otherName;
  named->GetAlias(name);
  other->GetAlias(otherName);
  return name.SortCompare(otherName);
}

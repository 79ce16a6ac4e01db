/*
 * Cuts a table of a drawing into pieces that stand beside each other, each with the header and
 * footer rows repeated. Rows brings the row numbers into the order of growth and parts them,
 * CutBody shares out the body rows by the criterion of the options, and Split turns the result
 * into tables. Split clones the later pieces and keeps the first in the table itself. Where to cut
 * is settled before the table is touched, so a refusal leaves it as it was.
 */
#include "ZolDftTableToolBox.h"

#include <numeric>

#include "ZolAnnSplitOptions.h"
#include "ZolTableObject.h"

namespace {

/** The rows of a table, 1 on top, in the order in which it grows: from its header to its footer. */
struct Rows {
  Rows(ZolTableObject& table, const ZolAnnSplitOptions& options)
  {
    ZolRawColldouble all;
    table.GetRowHeights(all);
    heights.assign(all.begin(), all.end());
    std::vector<int> rows(heights.size());
    std::iota(rows.begin(), rows.end(), 1);
    // With 5 rows, one header and one footer, an inverted table has the order 5 4 3 2 1: header 5,
    // body 4 3 2, footer 1.
    if (options.IsInverted()) std::reverse(rows.begin(), rows.end());
    const auto count = static_cast<int>(rows.size());
    const int headers = std::clamp(options.GetHeaderRows(), 0, count);
    // Headers come first: 3 rows with 2 headers and 2 footers leave one footer and no body, so the
    // ranges below never overlap.
    const int footers = std::clamp(options.GetFooterRows(), 0, count - headers);
    header.assign(rows.begin(), rows.begin() + headers);
    body.assign(rows.begin() + headers, rows.end() - footers);
    footer.assign(rows.end() - footers, rows.end());
    for (const auto* const repeated : {&header, &footer})
      for (const int row : *repeated) repeatedHeight += GetHeight(row);
  }
  double GetHeight(int row) const { return heights[row - 1]; }

  std::vector<double> heights;
  std::vector<int> header, body, footer;
  double repeatedHeight = 0;
};

/** The body rows of each piece; none when the table cannot be cut so. */
std::vector<std::vector<int>> CutBody(const Rows& rows, const ZolAnnSplitOptions& options, int selectedRow)
{
  const int repeated = static_cast<int>(rows.header.size() + rows.footer.size());
  std::vector<std::vector<int>> pieces(1);
  double height = rows.repeatedHeight;
  for (const int row : rows.body) {
    const std::vector<int>& piece = pieces.back();
    height += rows.GetHeight(row);
    bool isCut = false;
    switch (options.GetCriterion()) {
      case ZolAnnSplitOptions::MaxRows:
        // With 5 rows at most and 2 repeated ones, the fourth body row would make 3 + 1 + 2 = 6
        // and opens a new piece.
        isCut = static_cast<int>(piece.size()) + 1 + repeated > options.GetMaxRows();
        break;
      case ZolAnnSplitOptions::MaxHeight: isCut = height > options.GetMaxHeight() + 1e-6; break;
      // With row 4 of 5 selected, a table that grows down is cut before 4, an inverted one before
      // 3; either way row 4 stays with row 5.
      case ZolAnnSplitOptions::Selection:
        // Above the selected row, whichever way the table grows.
        isCut = row == selectedRow - (options.IsInverted() ? 1 : 0);
        break;
    }
    if (isCut) {
      // A cut before the first body row would leave a piece of repeated rows only, so the whole
      // split is refused.
      if (piece.empty()) return {};
      pieces.emplace_back();
      height = rows.repeatedHeight + rows.GetHeight(row);
      // The loop does not test the row that opens a piece again, and rows differ in height, so it
      // is tested here.
      const bool fits =
          options.GetCriterion() != ZolAnnSplitOptions::MaxHeight || height <= options.GetMaxHeight() + 1e-6;
      if (!fits) return {};
    }
    pieces.back().push_back(row);
  }
  return pieces.size() > 1 ? pieces : std::vector<std::vector<int>>();
}

}  // namespace

int ZolDftTableToolBox::GetCellsMaxNumber() { return ZolTableObject::GetCellsMaxNumber(); }

HRESULT ZolDftTableToolBox::GetMinSizeForSplit(ZolIDrwTable* table, const ZolAnnSplitOptions& options,
                                               double& height)
{
  auto* const object = ZolSysDynamicCast<ZolTableObject>(table);
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  const Rows rows(*object, options);
  if (rows.body.empty()) return E_FAIL;
  height = 0;
  for (const int row : rows.body) height = std::max(height, rows.GetHeight(row));
  height += rows.repeatedHeight;
  return S_OK;
}

HRESULT ZolDftTableToolBox::Split(ZolIDrwTable* table, const ZolAnnSplitOptions& options,
                                  ZolListValZolBaseUnknown_var& tables)
{
  auto* const object = ZolSysDynamicCast<ZolTableObject>(table);
  ZOL_CHECK_PTR(object && object->GetParent(), return E_UNEXPECTED);
  int selectedRow = 0, ignored = 0;
  object->GetSelection(selectedRow, ignored, ignored, ignored);
  const Rows rows(*object, options);
  std::vector<std::vector<int>> pieces = CutBody(rows, options, selectedRow);
  if (pieces.empty()) return E_FAIL;

  for (std::vector<int>& kept : pieces) {
    kept.insert(kept.end(), rows.header.begin(), rows.header.end());
    kept.insert(kept.end(), rows.footer.begin(), rows.footer.end());
    // Back to the order from top to bottom: body rows 4 3 with header 5 and footer 1 become 1 3 4
    // 5.
    std::sort(kept.begin(), kept.end());
  }
  object->KeepColumnWidths();
  const std::vector<int> first = pieces.front();
  pieces.erase(pieces.begin());
  // The pieces hold row numbers of the whole table, so the clones must be made before KeepRows
  // shortens it.
  std::vector<ZolVar<ZolTableObject>> made = object->CloneRows(pieces);
  made.insert(made.begin(), object);
  for (std::size_t i = 1; i < made.size(); ++i) {
    object->GetParent()->AddChild(made[i], object->ZolFeatureObject::GetPosition() + static_cast<int>(i));
    made[i]->RemoveAssociativePosition();  // it would bring all of them to one place
  }
  const double millimetre = object->GetLayout().millimetre;
  object->KeepRows(first);
  for (std::size_t i = 0; i < made.size(); ++i) {
    // Each piece is placed against the one before it, so the loop has to run in the order of the
    // pieces.
    if (i)
      made[i]->PlaceBeside(*made[i - 1], options.GetDirection() == 1, options.IsInverted(),
                           options.GetDistance() * millimetre);
    made[i]->SendModify();
    tables.Append(made[i]);
  }
  return S_OK;
}

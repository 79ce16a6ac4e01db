/*
 * Reads a file of separated values and lays out its cells as a table in a view. Read checks the
 * size and the encoding, unifies the line ends and hands the text to Parse, which picks the
 * separator by the first line and then takes row after row. Each failure comes back as a Status,
 * and only Done leads on to CreateTable. With a split height the finished table goes through
 * ZolDftTableToolBox, which also sets the limit for the number of cells.
 */
#include "ZolDrwCSVTableGenerator.h"

#include <fstream>
#include <string_view>

#include "ZolAnnSplitOptions.h"
#include "ZolDftTableToolBox.h"
#include "ZolDlgDriver.h"
#include "ZolFiles.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwTable.h"
#include "ZolIStringList.h"
#include "ZolIView.h"
#include "ZolIWorkingContext.h"
#include "ZolMsgCatalog.h"
#include "ZolPropertiesToolbar.h"

typedef ZolDrwCSVTableGenerator Generator;

namespace {

// In bytes: 16 times 1048576, or 16 MiB.
constexpr long long LargestFile = 16 << 20;

typedef std::vector<std::string> Row;
struct Cells {
  std::vector<Row> rows;
  std::size_t columns = 0;
};

/** The cells of the next line, which goes from the text. A quote opens only at the start of a cell; `isQuoted` says whether
 * it is never closed. */
Row TakeRow(std::string_view& text, char separator, std::size_t most, bool& isQuoted)
{
  Row row(1);
  isQuoted = false;
  // A line with too many cells is left as soon as it passes the limit; Parse then refuses the text
  // as too large, so the unread rest does not matter.
  while (!text.empty() && row.size() <= most) {
    const char c = text.front();
    text.remove_prefix(1);
    // Within quotes a doubled quote stands for one: "a""b" gives a"b.
    if (isQuoted && c == '"' && text.starts_with('"')) {
      row.back() += c;
      text.remove_prefix(1);
    } else if (c == '"' && (isQuoted || row.back().empty())) {
      // A quote after other text, as in 5", does not get here and stays in the cell. Text behind a
      // closing quote is added to it: "a"b gives ab.
      isQuoted = !isQuoted;
    } else if (!isQuoted && c == separator) {
      row.emplace_back();
    } else if (!isQuoted && c == '\n') {
      // Within quotes a line feed belongs to the cell, so one row may span several lines.
      break;
    } else {
      row.back() += c;
    }
  }
  return row;
}

/** Of the possible signs the one that cuts the first line into most cells. */
char FindSeparator(std::string_view text, std::size_t most)
{
  const auto count = [&](char sign) {
    std::string_view rest = text;
    bool isQuoted = false;
    return TakeRow(rest, sign, most, isQuoted).size();
  };
  // The first of equals wins, so a line without any of the signs is cut by semicolons. For a;b,c;d
  // the counts are 3, 1 and 2, which also gives the semicolon.
  return std::ranges::max({';', '\t', ','}, {}, count);
}

Generator::Status Parse(std::string_view text, Cells& cells)
{
  const auto most = static_cast<std::size_t>(ZolDftTableToolBox::GetCellsMaxNumber());
  const char separator = FindSeparator(text, most);
  while (!text.empty()) {
    bool isQuoted = false;
    cells.rows.push_back(TakeRow(text, separator, most, isQuoted));
    if (isQuoted) return Generator::OpenQuote;
    cells.columns = std::max(cells.columns, cells.rows.back().size());
    // Short rows are filled up later, so the widest one counts for all: 100 rows with one of 30
    // cells make 3000. Testing after each row ends a large file early.
    if (cells.rows.size() * cells.columns > most) return Generator::TooLarge;
  }
  // Lines without anything at the end are no rows.
  while (!cells.rows.empty() && cells.rows.back().size() == 1 && cells.rows.back()[0].empty())
    cells.rows.pop_back();
  return cells.rows.empty() ? Generator::Empty : Generator::Done;
}

/** However they were written, lines end with a line feed. */
void UnifyLineEnds(std::string& text)
{
  // Writing never overtakes reading, so the text can be changed in place. The return of a pair is
  // dropped and a lone one becomes a line feed.
  std::size_t end = 0;
  for (std::size_t i = 0; i < text.size(); ++i)
    if (text[i] != '\r')
      text[end++] = text[i];
    else if (i + 1 == text.size() || text[i + 1] != '\n')
      text[end++] = '\n';
  text.resize(end);
}

Generator::Status Read(const ZolUnicodeString& path, Cells& cells)
{
  const std::string name = path.ToUtf8();
  ZolFileInfo info;
  if (FAILED(ZolGetFileInfo(name.c_str(), info))) return Generator::Unreadable;
  if (info.size > LargestFile) return Generator::TooLarge;
  std::ifstream file(name, std::ios::binary);
  std::string text(static_cast<std::size_t>(info.size), '\0');
  if (!file.read(text.data(), static_cast<std::streamsize>(text.size()))) return Generator::Unreadable;
  // Left in, the mark would become part of the first cell and keep a quote there from opening.
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  const bool isWide = text.starts_with("\xFF\xFE") || text.starts_with("\xFE\xFF");
  // The marks are those of UTF-16; without a mark, its zero bytes give it away.
  if (isWide || text.find('\0') != text.npos) return Generator::NoText;
  UnifyLineEnds(text);
  return Parse(text, cells);
}

ZolIDrwTable_var CreateTable(const ZolIView_var& view, ZolMathPoint2D point, const Cells& cells)
{
  const ZolIAnnBaseFactory_var factory = view;
  const ZolIWorkingContext_var context = view;
  ZOL_CHECK_HANDLER(factory && context, return nullptr);
  const auto titles = ZolTake(new ZolIStringListImpl), others = ZolTake(new ZolIStringListImpl);
  // The first row gives the titles. The others go into one flat list, so each must have exactly as
  // many entries as there are columns; missing cells become empty ones.
  for (std::size_t i = 0; i < cells.rows.size(); ++i)
    for (std::size_t j = 0; j < cells.columns; ++j) {
      const Row& row = cells.rows[i];
      (i ? others : titles)->Append(j < row.size() ? row[j].c_str() : "");
    }
  // Changes the point in place, which is why it is passed by value.
  context->SheetToLocal(point);
  ZolIDrwTable_var table;
  factory->CreateTable(point.GetX(), point.GetY(), titles, others, static_cast<int>(cells.columns), table);
  if (!table) return nullptr;
  if (ZolPropertiesToolbar* const toolbar = ZolPropertiesToolbar::Find()) {
    toolbar->ApplyGraphicProperties(table, ZolVisLines, ZolVisAll, 0);
    toolbar->ApplyTextProperties(table, 1, 0);
  }
  table->SetAnchorPoint(ZolDrwAnchorTopLeft);
  table->SetPosition(point.GetX(), point.GetY());
  return table;
}

}  // namespace

HRESULT ZolDrwCSVTableGenerator::CreateTableFromCSVFile(const ZolIView_var& view, const ZolMathPoint2D& point,
                                                        double splitHeight, const ZolUnicodeString& path,
                                                        int& status)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  Cells cells;
  status = Read(path, cells);
  if (const char* const told = status == Unreadable  ? "Unreadable"
                               : status == OpenQuote ? "OpenQuote"
                               : status == NoText    ? "NoText"
                                                     : nullptr)
    ZolDlgDriver::Log("ImportFailed", ZolMsgCatalog::BuildMessage("ZolDrwCSVTableGenerator", told));
  if (status != Done) return E_FAIL;
  const ZolIDrwTable_var table = CreateTable(view, point, cells);
  if (!table) {
    status = Unreadable;
    return E_FAIL;
  }
  if (splitHeight > 0) {
    // In millimetres, since Split multiplies it by the millimetre of the layout.
    constexpr double Distance = 5;
    ZolAnnSplitOptions options;
    options.ActivateMaxHeightCriteria(splitHeight);
    options.SetNewTableOffset(1, Distance);
    ZolListValZolBaseUnknown_var tables;
    ZolDftTableToolBox::Split(table, options, tables);  // fails when nothing is to be cut
  }
  return S_OK;
}

#include "ZolDrwCSVTableGenerator.h"

#include <fstream>
#include <map>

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

typedef ZolDrwCSVTableGenerator Generator;

namespace {

constexpr long long LargestFile = 16 << 20;

struct Cells {
  std::vector<std::vector<std::string>> rows;
  std::size_t columns = 0;
};

/** Of the possible signs the one that stands most often in the first line. */
char FindSeparator(const std::string& text)
{
  std::map<char, int> counts;
  bool isQuoted = false;
  for (const char c : text) {
    if (c == '"') isQuoted = !isQuoted;
    if (!isQuoted && c == '\n') break;
    if (!isQuoted && (c == ';' || c == ',' || c == '\t')) ++counts[c];
  }
  char separator = ';';
  for (const auto& [sign, count] : counts)
    if (count > counts[separator]) separator = sign;
  return separator;
}

Generator::Status Parse(const std::string& text, Cells& cells)
{
  const auto most = static_cast<std::size_t>(ZolDftTableToolBox::GetCellsMaxNumber());
  const char separator = FindSeparator(text);
  std::vector<std::string> row(1);
  bool isQuoted = false;
  const auto endRow = [&] {
    cells.columns = std::max(cells.columns, row.size());
    cells.rows.push_back(std::exchange(row, std::vector<std::string>(1)));
    return cells.rows.size() * cells.columns <= most;
  };
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (isQuoted) {
      const bool isDoubled = c == '"' && i + 1 < text.size() && text[i + 1] == '"';
      if (c == '"' && !isDoubled)
        isQuoted = false;
      else if (c != '\r')
        row.back() += c;
      i += isDoubled;
    } else if (c == '"' && row.back().empty()) {
      isQuoted = true;
    } else if (c == separator) {
      row.emplace_back();
      if (row.size() > most) return Generator::TooLarge;
    } else if (c == '\n') {
      if (!endRow()) return Generator::TooLarge;
    } else if (c != '\r') {
      row.back() += c;
    }
  }
  if (isQuoted) return Generator::OpenQuote;
  const bool hasLastLine = row.size() > 1 || !row[0].empty();
  if (hasLastLine && !endRow()) return Generator::TooLarge;
  // Lines without anything at the end are no rows.
  while (!cells.rows.empty() && cells.rows.back().size() == 1 && cells.rows.back()[0].empty())
    cells.rows.pop_back();
  return cells.rows.empty() ? Generator::Empty : Generator::Done;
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
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  return Parse(text, cells);
}

ZolIDrwTable_var CreateTable(const ZolIView_var& view, ZolMathPoint2D point, const Cells& cells)
{
  const ZolIAnnBaseFactory_var factory = view;
  const ZolIWorkingContext_var context = view;
  ZOL_CHECK_HANDLER(factory && context, return nullptr);
  const auto titles = ZolTake(new ZolIStringListImpl), others = ZolTake(new ZolIStringListImpl);
  for (std::size_t i = 0; i < cells.rows.size(); ++i)
    for (std::size_t j = 0; j < cells.columns; ++j) {
      const std::vector<std::string>& row = cells.rows[i];
      (i ? others : titles)->Append(j < row.size() ? row[j].c_str() : "");
    }
  context->SheetToLocal(point);
  ZolIDrwTable_var table;
  factory->CreateTable(point.GetX(), point.GetY(), titles, others, static_cast<int>(cells.columns), table);
  if (!table) return nullptr;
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
  if (status == Unreadable || status == OpenQuote)
    ZolDlgDriver::Log("ImportFailed",
                      ZolMsgCatalog::BuildMessage("ZolDrwCSVTableGenerator",
                                                  status == OpenQuote ? "OpenQuote" : "Unreadable"));
  if (status != Done) return E_FAIL;
  const ZolIDrwTable_var table = CreateTable(view, point, cells);
  if (!table) {
    status = Unreadable;
    return E_FAIL;
  }
  if (splitHeight > 0) {
    constexpr double Distance = 5;
    ZolAnnSplitOptions options;
    options.ActivateMaxHeightCriteria(splitHeight);
    options.SetNewTableOffset(1, Distance);
    ZolListValZolBaseUnknown_var tables;
    ZolDftTableToolBox::Split(table, options, tables);  // fails when nothing is to be cut
  }
  return S_OK;
}

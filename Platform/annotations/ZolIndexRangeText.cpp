/*
 * Turns line numbers into a short text of runs and back. Both ways use commas between the parts
 * and a hyphen within a run, and an optional converter writes or reads the ends of the runs.
 */
#include "ZolIndexRangeText.h"

#include "ZolDftTableToolBox.h"

HRESULT FromIndexesListToTextRange(const ZolRawCollint& lines, ZolUnicodeString& text,
                                   HRESULT (*name)(int, ZolUnicodeString&))
{
  const auto write = [name](int line) {
    ZolUnicodeString written;
    if (!name)
      written.BuildFromNum(line);
    else
      name(line, written);
    return written;
  };
  std::vector<int> sorted(lines.begin(), lines.end());
  std::sort(sorted.begin(), sorted.end());
  text = "";
  // Equal and successive numbers join one run: 7, 3, 1, 2, 3 is sorted to 1, 2, 3, 3, 7 and
  // becomes "1-3,7".
  for (auto first = sorted.begin(); first != sorted.end();) {
    auto last = first;
    while (last + 1 != sorted.end() && last[1] <= *last + 1) ++last;
    if (!text.IsEmpty()) text += ",";
    text += write(*first);
    if (*last != *first) text += "-" + write(*last);
    first = last + 1;
  }
  return S_OK;
}

// Keeps empty parts, so "1,,2" gives three and the reader refuses it. The separator must be one
// character long.
static std::vector<ZolUnicodeString> Split(const ZolUnicodeString& text, const char* separator)
{
  std::vector<ZolUnicodeString> parts;
  for (int start = 0;;) {
    const int end = text.SearchSubString(separator, start);
    parts.push_back(text.Part(start, end < 0 ? text.GetLengthInChar() : end - start));
    if (end < 0) return parts;
    start = end + 1;
  }
}

HRESULT FromTextRangeToIndexesList(const ZolUnicodeString& text, ZolRawCollint& lines,
                                   HRESULT (*index)(const ZolUnicodeString&, int&))
{
  if (text.IsEmpty()) return S_OK;
  const auto read = [index](const ZolUnicodeString& written, int& line) {
    const bool isRead =
        !written.IsEmpty() && (index ? index(written, line) == S_OK : written.ToNumber(line) != 0);
    return isRead && line >= 0 && line <= ZolDftTableToolBox::GetCellsMaxNumber();
  };
  // Collected apart, so that a bad part further on leaves lines untouched. A single number is both
  // ends of its run; "3-1" and "-2" are refused.
  ZolRawCollint found;
  for (const ZolUnicodeString& part : Split(text, ",")) {
    const std::vector<ZolUnicodeString> ends = Split(part, "-");
    int first = 0, last = 0;
    if (ends.size() > 2 || !read(ends.front(), first) || !read(ends.back(), last) || first > last)
      return S_FALSE;
    for (; first <= last; ++first) found.Append(first);
  }
  lines.Append(found);
  return S_OK;
}

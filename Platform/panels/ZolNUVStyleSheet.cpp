/*
 * Parses indented style text into trees of widget descriptions and hands out pointers to them.
 * FindStyle and FindTemplate share one lookup, which prefers a registered sheet and otherwise
 * reads the resource file once and keeps the result. A Reader parses a single sheet: it measures
 * the indentation of each line and then opens a new style, adds a widget to the fitting level or
 * adds bindings to the last widget. A faulty line or binding is reported and left out, and reading
 * goes on.
 */
#include "ZolNUVStyleSheet.h"

#include <fstream>
#include <map>
#include <memory>
#include <sstream>
#include <utility>

#include "ZolFiles.h"
#include "ZolFoundation.h"

namespace {

typedef std::vector<std::unique_ptr<ZolNUVStyle>> Sheet;

/** Reads the lines of one sheet. */
class Reader {
public:
  explicit Reader(const ZolString& sheet) : _sheet(sheet) {}

  Sheet Read(std::istream& text)
  {
    for (std::string line; std::getline(text, line);) {
      ++_line;
      if (!line.empty() && line.back() == '\r') line.pop_back();
      // A tab counts as one character, just like a blank. Blank lines are passed over before the
      // skipping below is looked at, so they do not end it.
      const std::size_t indentation = line.find_first_not_of(" \t");
      if (indentation == std::string::npos) continue;
      // After a refused line at indentation 2, lines at 4 are dropped without a further report,
      // and the next line at 2 or less is read again.
      if (_skippedBelow >= 0 && static_cast<int>(indentation) > _skippedBelow) continue;
      _skippedBelow = -1;
      _rest = line.substr(indentation);
      if (!ReadLine(indentation)) _skippedBelow = static_cast<int>(indentation);
    }
    return std::move(_styles);
  }

private:
  struct Level {
    std::size_t indentation;
    std::vector<ZolNUVStyleWidget>* widgets;
  };

  bool Complain(const std::string& what)
  {
    ZolNUVStyleSheet::Complain(_sheet, _line, what.c_str());
    return false;
  }

  /** False: the line is left out, with all that stands below it. */
  bool ReadLine(std::size_t indentation)
  {
    if (indentation == 0) return ReadHead();
    if (_levels.empty()) return Complain("a widget outside any style");
    // The test stops at the first blank, even inside quotes; that is enough, because the sign of a
    // binding stands before its quoted text.
    if (_last && _rest.substr(0, _rest.find_first_of(" \t")).find_first_of("=<>:") != std::string::npos) {
      ReadBindings(*_last);
      return true;
    }
    // A head opens its level with 0, which means not known yet. The first widget line fixes it: if
    // that stands at 2, its siblings must stand at 2 as well.
    if (_levels.back().indentation == 0) _levels.back().indentation = indentation;
    constexpr char Unfit[] = "the indentation fits no line above";
    if (indentation > _levels.back().indentation && _levels.back().widgets->empty()) return Complain(Unfit);
    // The new level points into the content of the last widget. That vector's owner cannot move
    // while the level exists, because deeper levels are popped before a widget is added to an
    // outer one.
    if (indentation > _levels.back().indentation)
      _levels.push_back({indentation, &_levels.back().widgets->back().content});
    while (_levels.size() > 1 && indentation < _levels.back().indentation) _levels.pop_back();
    if (indentation == _levels.back().indentation) return ReadWidget(*_levels.back().widgets);
    Complain(Unfit);
    return true;
  }

  // The levels and the last widget are forgotten before any check, so nothing below a refused head
  // can end up in the style before it. Of two equal heads the first one stays; a style and a
  // template may share a name.
  bool ReadHead()
  {
    const std::string kind = NextWord();
    const std::string name = NextWord();
    _levels.clear();
    _last = nullptr;
    if (kind != "style" && kind != "template") return Complain("\"style\" or \"template\" expected");
    if (name.empty()) return Complain("a " + kind + " without name");
    const bool isTemplate = kind == "template";
    for (const auto& known : _styles)
      if (known->name == name.c_str() && known->isTemplate == isTemplate)
        return Complain("the " + kind + " " + name + " stands here for the second time");
    // Each style has its own allocation, so the pointers in the levels and those given to callers
    // stay valid while the list grows.
    _styles.push_back(std::make_unique<ZolNUVStyle>(ZolNUVStyle{_sheet, name.c_str(), isTemplate, {}}));
    _levels.push_back({0, &_styles.back()->widgets});
    return true;
  }

  bool ReadWidget(std::vector<ZolNUVStyleWidget>& widgets)
  {
    const std::string className = NextWord();
    const std::string name = NextWord();
    if (name.empty()) return Complain("an object name, or - for none, must follow " + className);
    widgets.push_back({_line, className.c_str(), name == "-" ? "" : name.c_str(), {}, {}});
    // Valid until this vector grows again, and then it is set anew.
    _last = &widgets.back();
    ReadBindings(*_last);
    return true;
  }

  void ReadBindings(ZolNUVStyleWidget& widget)
  {
    while (!_rest.empty()) {
      const std::string word = NextWord();
      ZolNUVStyleBinding binding;
      if (ReadBinding(word, binding))
        widget.bindings.push_back(binding);
      else
        Complain("no binding: " + word);
    }
  }

  static bool ReadBinding(const std::string& word, ZolNUVStyleBinding& binding)
  {
    const std::size_t sign = word.find_first_of("=<>:");
    const bool isRoute = word[0] == '@';
    // With the @ of a route the target starts at 1, otherwise at 0; a sign at just that place
    // means an empty target. An empty source is refused too, so source[0] below exists.
    if (sign == std::string::npos || sign == isRoute || sign + 1 == word.size()) return false;
    const std::string source = word.substr(sign + 1);
    binding.target = word.substr(isRoute, sign - isRoute).c_str();
    binding.source = source.c_str();
    switch (word[sign]) {
      case '=': binding.kind = isRoute ? ZolNUVStyleBinding::Route : ZolNUVStyleBinding::Both; return true;
      case '<': binding.kind = ZolNUVStyleBinding::Read; return !isRoute;
      case '>': binding.kind = ZolNUVStyleBinding::Hand; return !isRoute;
    }
    // Only the colon is left here. #Browse becomes the key Browse, and "Choose a file" loses both
    // quotes; a pair of quotes with nothing between them is a valid empty text.
    const bool isMessage = source[0] == '#' && source.size() > 1;
    const bool isText = source[0] == '"' && source.size() > 1 && source.back() == '"';
    binding.kind = isMessage ? ZolNUVStyleBinding::Message : ZolNUVStyleBinding::Text;
    binding.source = source.substr(1, source.size() - (isText ? 2 : 1)).c_str();
    return !isRoute && (isMessage || isText);
  }

  /** Up to the next blank outside quotes. */
  std::string NextWord()
  {
    // Tooltip:"Choose a file" stays one word, and an unclosed quote takes the rest of the line.
    // The blanks after the word go as well, so what remains is empty or starts with a word.
    bool quoted = false;
    std::size_t end = 0;
    for (; end < _rest.size() && (quoted || (_rest[end] != ' ' && _rest[end] != '\t')); ++end)
      if (_rest[end] == '"') quoted = !quoted;
    const std::string word = _rest.substr(0, end);
    const std::size_t next = _rest.find_first_not_of(" \t", end);
    _rest = next == std::string::npos ? "" : _rest.substr(next);
    return word;
  }

  ZolString _sheet;
  int _line = 0;
  int _skippedBelow = -1;
  std::string _rest;  // of the line being read
  std::vector<Level> _levels;
  ZolNUVStyleWidget* _last = nullptr;
  Sheet _styles;
};

typedef std::map<ZolString, Sheet> Sheets;
Sheets& RegisteredSheets()
{
  // Made at the first call, so sheets can be registered while other statics are still being
  // initialised.
  static Sheets sheets;
  return sheets;
}

const ZolNUVStyle* Find(const ZolString& sheet, const ZolString& name, bool isTemplate)
{
  // Sheets from files, kept apart from the registered ones. Those are looked up first each time,
  // so a sheet registered later still takes the place of a file already read.
  static Sheets read;
  const auto registered = RegisteredSheets().find(sheet);
  const Sheet* styles = registered == RegisteredSheets().end() ? nullptr : &registered->second;
  if (!styles) {
    const auto [known, isNew] = read.try_emplace(sheet);
    // A file that cannot be opened gives an empty sheet. It is kept like any other, so the next
    // lookup does not try again.
    if (isNew) {
      std::ifstream file(ZolResources::Find(sheet.Text()));
      known->second = Reader(sheet).Read(file);
    }
    styles = &known->second;
  }
  for (const auto& style : *styles)
    if (style->name == name && style->isTemplate == isTemplate) return style.get();
  return nullptr;
}

[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(2, [] { RegisteredSheets().clear(); });

}  // namespace

const ZolNUVStyle* ZolNUVStyleSheet::FindStyle(const ZolString& sheet, const ZolString& style)
{
  return Find(sheet, style, false);
}

const ZolNUVStyle* ZolNUVStyleSheet::FindTemplate(const ZolString& sheet, const ZolString& name)
{
  return Find(sheet, name, true);
}

void ZolNUVStyleSheet::Register(const ZolString& sheet, const char* text)
{
  std::istringstream lines(text ? text : "");
  // Registering a name again destroys its former styles, and pointers found earlier end with them.
  // Null text registers an empty sheet, which still hides the file.
  RegisteredSheets()[sheet] = Reader(sheet).Read(lines);
}

void ZolNUVStyleSheet::Complain(const ZolString& sheet, int line, const ZolString& what)
{
  ZolReportCheck("ZolNUVStyleSheet", "STYLE SHEET", what, sheet, line);
}

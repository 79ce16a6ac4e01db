#pragma once
#include <algorithm>
#include <functional>
#include <optional>

#include "ZolMath2D.h"
#include "ZolTextLook.h"

/** Characters of one look, or what a link shows. */
struct ZolTextRun {
  int length = 0;
  ZolShared<ZolCharacterLook> look;  // null: that of the annotation
  int piece = 0;  // number of the link that the run shows: it is not edited inside; 0: plain characters
  bool operator==(const ZolTextRun&) const = default;
};

/**
 * What a text shows: one string, cut into runs where looks change or links stand. A plain text in the look of its
 * annotation has no runs, which is true for nearly all.
 */
class ZolTextContent {
public:
  ZolTextContent() = default;
  explicit ZolTextContent(const ZolUnicodeString& text) : _text(text) {}
  bool operator==(const ZolTextContent&) const = default;

  const ZolUnicodeString& GetText() const { return _text; }
  int GetLength() const { return _text.GetLengthInChar(); }
  /** All of the text, in order; a plain one is one run. */
  std::vector<ZolTextRun> GetRuns() const;
  /** Clamps a range and widens it to whole pieces. A caret inside a piece becomes the range of the piece. */
  void Widen(int& start, int& end) const;
  /** The look of the character at a place, null for that of the annotation. */
  ZolShared<ZolCharacterLook> GetLookAt(int place) const;

  void Replace(int start, int end, const ZolUnicodeString& text, const ZolTextRun& as = {});
  bool HasPieces() const
  {
    return std::any_of(_runs.begin(), _runs.end(), [](const ZolTextRun& run) { return run.piece != 0; });
  }
  bool Shows(int piece) const { return std::ranges::count(_runs, piece, &ZolTextRun::piece) > 0; }
  /** Asks for each piece what it shows now; nothing makes it plain text. The given places stay before the characters
   * before which they stand. */
  typedef std::function<std::optional<ZolUnicodeString>(int piece, const ZolUnicodeString& present)>
      ShowPiece;
  void ShowPieces(const ShowPiece& show, const std::vector<int*>& places = {});
  void VisitLooks(int start, int end, const ZolCharacterLook& own,
                  const std::function<void(const ZolCharacterLook&)>& visit) const;
  void ChangeLooks(int start, int end, const ZolCharacterLook& own,
                   const std::function<void(ZolCharacterLook&)>& change);
  /** Only where a look differs from that of the annotation. */
  void ChangeOwnLooks(const std::function<void(ZolCharacterLook&)>& change);

  /** All of it as one string, and back; false for a string that is none. */
  ZolUnicodeString Write() const;
  bool Read(const ZolUnicodeString& written);

  /** A line as it is shown, and its size. */
  struct Line {
    int start = 0, length = 0;
    double width = 0, height = 0;
  };
  /** A wrapping width of 0 means no wrapping; `indent` stands before the first line. */
  std::vector<Line> GetLines(const ZolCharacterLook& own, double wrappingWidth, double indent) const;

private:
  /** Makes runs begin at a place. Answers the index of the run that does. */
  std::size_t Cut(int place);
  void Join();

  ZolUnicodeString _text;
  std::vector<ZolTextRun> _runs;  // empty for a plain text
};

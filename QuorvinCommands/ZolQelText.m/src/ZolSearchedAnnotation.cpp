/*
 * Wraps a text, a text of several lines or a dimension so that a search can go through its
 * strings, mark a match and replace it. Create chooses the subclass by the interface of the path's
 * leaf, and the subclass fills _strings, whose indexes name the strings from then on. Replace
 * checks that a change is allowed, edits the cached string and calls the subclass's Write, which
 * changes the drawing and announces it. Highlight normally adds a path to the highlighted set, but
 * a single text is coloured in place and needs RestoreColor afterwards.
 */
#include "ZolSearchedAnnotation.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimText.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIQeuLockEdition.h"
#include "ZolISpecObject.h"
#include "ZolJournal.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSO.h"

namespace {

/** Neither locked nor fixed in the label that holds it. */
bool IsAnnotationEditable(const ZolBaseUnknown_var& annotation)
{
  ZOL_CHECK_PTR(annotation, return false);
  // Locking is optional: an annotation without this interface counts as unlocked, but one whose
  // lock state cannot be read counts as not editable.
  if (const ZolIQeuLockEdition_var lock = annotation) {
    unsigned char isLocked = 0;
    ZOL_CHECK_TRUE(SUCCEEDED(lock->GetLock(isLocked)), return false);
    if (isLocked) return false;
  }
  const ZolIAnnPickableInSymbol_var member = annotation;
  ZolBaseUnknown_var label;
  if (member) member->GetSymbol(label);
  const ZolIAnn2DSymbol_var symbol = label;
  // An annotation that no symbol holds is free to change.
  if (!symbol) return true;
  unsigned char isReplaceable = 0;
  return SUCCEEDED(symbol->IsContentReplaceable(isReplaceable)) && !isReplaceable;
}

/** One string. What is found in it changes its colour; what cannot be replaced changes it as a whole. */
class SearchedText : public ZolSearchedAnnotation {
public:
  // The whole text is string 0, which is why Highlight and Write ignore the index.
  explicit SearchedText(const ZolIDrwText_var& text) : _text(text) { _strings = {text->GetString()}; }

  bool IsUnlocked() const override { return IsAnnotationEditable(_text); }

  void Highlight(std::size_t, const ZolTextMatch& match, ZolSO&) override
  {
    const ZolIDrwPrivateText_var content = _text;
    const ZolIDrwSubString_var part = _text;
    ZOL_ENSURE_HANDLER(content);
    ZOL_ENSURE_HANDLER(part);
    // Saves the content before it is coloured. RestoreColor has to run before the next Highlight,
    // or the coloured content would be saved as the plain one.
    content->GetContent(_plainContent);
    // 0xFF0000FF is larger than the largest 32-bit int, hence the cast.
    constexpr int ColorAttribute = 10, Red = static_cast<int>(0xFF0000FF), Blue = 0x0000FFFF;
    const bool isFixed = HasLinks() || HasLinkTemplates();
    // What has no colour of its own would change that of the annotation, which does not belong to the content.
    const ZolTextMatch colored = isFixed ? ZolTextMatch{0, _strings[0].GetLengthInChar()} : match;
    // The colour only marks a match, so it is kept out of the recorded changes and does not become
    // an undo step.
    ZolJournal::ChangeUnrecorded([&] {
      // Matches count from 0 with the end excluded, substrings from 1 with the end included, so
      // only the start is shifted: a match at 4 of length 3 covers 5 to 7.
      part->SetCurrentSubstring(colored.start + 1, colored.GetEnd(), 0);
      part->SetAttribute(ColorAttribute, isFixed ? Blue : Red);
      part->Reset();
    });
    ZolDfsVisuEventsToolbox::DispatchModify(_text);
  }

  void RestoreColor() override
  {
    const ZolIDrwPrivateText_var content = _text;
    // Empty saved content means that nothing is coloured. The exchange below empties it, so a
    // second call does nothing.
    if (_plainContent.IsEmpty() || !content) return;
    // Also of a deleted text: an undo may bring it back.
    ZolJournal::ChangeUnrecorded([&] { content->SetContent(std::exchange(_plainContent, {})); });
    if (!_text->IsNull()) ZolDfsVisuEventsToolbox::DispatchModify(_text);
  }

protected:
  // Not a silent query: a refusal shows the user a notice. A text with both links and link
  // templates gets the notice for links.
  bool IsReplaceable() override
  {
    if (HasLinks())
      ShowNotice("AttrLink", "NOreplace");
    else if (HasLinkTemplates())
      ShowNotice("LinkTempl", "NOReplLinkTempl");
    else
      return true;
    return false;
  }

  void Write(std::size_t, const ZolTextMatch& match, const ZolUnicodeString& by,
             const ZolUnicodeString&) override
  {
    // Has to come first: it puts back the whole saved content, which would wipe out the new text
    // if it ran later. It also keeps the replacement from being written into coloured text.
    RestoreColor();
    const ZolIDrwSubString_var part = _text;
    ZOL_ENSURE_HANDLER(part);
    part->SetCurrentSubstring(match.start + 1, match.GetEnd(), 0);
    // Replaces only the matched part, so the rest of the text is not rewritten and the whole
    // string is not needed.
    part->Replace(by);
    part->Reset();
    ZolDfsVisuEventsToolbox::DispatchModify(_text);
  }

private:
  bool HasLinks() const
  {
    const ZolIDrwParmLinks_var links = _text;
    return links && links->GetNumberOfLinks() > 0;
  }
  bool HasLinkTemplates() const
  {
    const ZolIDrwTextTemplate_var links = _text;
    return links && links->HasLinkTemplates();
  }

  ZolIDrwText_var _text;
  ZolUnicodeString _plainContent;  // while a part has another colour
};

void Update(const ZolBaseUnknown_var& annotation)
{
  // The feature is updated before the event, so that whoever reacts finds it up to date.
  if (const ZolISpecObject_var feature = annotation) feature->Update();
  ZolDfsVisuEventsToolbox::DispatchModify(annotation);
}

class SearchedLines : public ZolSearchedAnnotation {
public:
  explicit SearchedLines(const ZolIDrwSimpleText_var& text) : _text(text)
  {
    // A line that cannot be fetched still adds an empty string. Without it, the later indexes
    // would no longer match their lines.
    for (int i = 1; i <= text->GetNumberOfLines(); ++i) {
      ZolUnicodeString string;
      if (const ZolIDrwSubText_var line = GetLine(i - 1)) line->GetString(string);
      _strings.push_back(string);
    }
  }

  bool IsUnlocked() const override { return IsAnnotationEditable(_text); }
  void Highlight(std::size_t string, const ZolTextMatch& match, ZolSO& highlighted) override
  {
    if (const auto line = ZolTake(ZolQeuEditorToolbox::BuildPath(&_path, GetLine(string))))
      highlighted.AddElement(line);
    else  // it has no place of its own in the drawing
      ZolSearchedAnnotation::Highlight(string, match, highlighted);
  }

protected:
  void Write(std::size_t string, const ZolTextMatch&, const ZolUnicodeString&,
             const ZolUnicodeString& whole) override
  {
    const ZolIDrwSubText_var line = GetLine(string);
    ZOL_ENSURE_HANDLER(line);
    // A line is set as a whole, so this uses the complete new string and not the match.
    line->SetString(whole);
    Update(_text);
  }

private:
  ZolIDrwSubText_var GetLine(std::size_t string) const
  {
    ZolIDrwSubText_var line;
    _text->GetLine(static_cast<int>(string) + 1, line);
    return line;
  }

  ZolIDrwSimpleText_var _text;
};

/** The texts before, after, above and below each value. */
class SearchedDimension : public ZolSearchedAnnotation {
public:
  explicit SearchedDimension(const ZolIDrwDimDimension_var& dimension) : _dimension(dimension)
  {
    ZolIDrwDimValue_var value;
    dimension->GetValue(value);
    // A face without texts adds nothing to either list. _values and _strings grow together, four
    // strings to a value, and Write relies on this to find its way back.
    for (const int which : {1, 2}) {
      DimFace_var face;
      if (value) value->GetFace(which, face);
      const ZolIDrwDimText_var texts = face;
      if (!texts) continue;
      ZolUnicodeString strings[TextCount];
      texts->GetAssociatedTexts(strings[0], strings[1], strings[2], strings[3]);
      _values.push_back(texts);
      _strings.insert(_strings.end(), std::begin(strings), std::end(strings));
    }
  }

protected:
  void Write(std::size_t string, const ZolTextMatch&, const ZolUnicodeString&,
             const ZolUnicodeString& whole) override
  {
    // With four texts to a value, string 6 gives 6 / 4 = 1 and 6 % 4 = 2: the third text of the
    // second entry in _values.
    const std::size_t value = string / TextCount;
    ZolUnicodeString strings[TextCount];
    // The four texts can only be set together, so the present ones are read first; otherwise the
    // other three would be lost.
    _values[value]->GetAssociatedTexts(strings[0], strings[1], strings[2], strings[3]);
    strings[string % TextCount] = whole;
    _values[value]->SetAssociatedTexts(strings[0], strings[1], strings[2], strings[3]);
    Update(_dimension);
  }

private:
  static constexpr std::size_t TextCount = 4;

  ZolIDrwDimDimension_var _dimension;
  std::vector<ZolIDrwDimText_var> _values;
};

}  // namespace

// The interfaces are tried in order, so an annotation that has both ZolIDrwText and
// ZolIDrwSimpleText is treated as one string. Null means a null path, a leaf of another kind or no
// strings, as with a dimension without texts; what is returned therefore has at least one string.
std::unique_ptr<ZolSearchedAnnotation> ZolSearchedAnnotation::Create(const ZolPathElement& path)
{
  if (path.IsNull()) return nullptr;
  const ZolBaseUnknown_var annotation = path.GetLeafElement();
  std::unique_ptr<ZolSearchedAnnotation> searched;
  if (const ZolIDrwText_var text = annotation)
    searched = std::make_unique<SearchedText>(text);
  else if (const ZolIDrwSimpleText_var lines = annotation)
    searched = std::make_unique<SearchedLines>(lines);
  else if (const ZolIDrwDimDimension_var dimension = annotation)
    searched = std::make_unique<SearchedDimension>(dimension);
  if (!searched || searched->_strings.empty()) return nullptr;
  // Set only after construction, so the constructors of the subclasses cannot use _path.
  searched->_path = path;
  return searched;
}

bool ZolSearchedAnnotation::IsEditable() const
{
  // Only S_FALSE from the view counts as a refusal; with any other result IsUnlocked decides.
  return !_path.IsNull() && ZolQelViewEditability::IsEditable(&_path) != S_FALSE && IsUnlocked();
}

void ZolSearchedAnnotation::Highlight(std::size_t, const ZolTextMatch&, ZolSO& highlighted)
{
  // The set gets a clone, so it does not depend on how long this object lives.
  highlighted.AddElement(ZolTake(_path.Clone()));
}

// For "Hole A" with a match at 5 of length 1 and "B12" as the new text, the cached string becomes
// "Hole " and then "Hole B12". Matches found earlier that lie further on in the same string no
// longer fit; here they have moved by 2. An empty replacement is refused.
bool ZolSearchedAnnotation::Replace(std::size_t string, const ZolTextMatch& match, const ZolUnicodeString& by)
{
  // IsReplaceable comes after IsEditable because it may show a notice, which would be pointless
  // for an annotation that is locked anyway.
  if (!IsEditable() || !IsReplaceable() || by.IsEmpty()) return false;
  ZolUnicodeString& whole = _strings[string];
  whole.Remove(match.start, match.length);
  whole.Insert(match.start, by);
  // Write returns nothing, so true says that the change was handed over and not that the drawing
  // accepted it.
  Write(string, match, by, whole);
  return true;
}

void ZolSearchedAnnotation::ShowNotice(const char* titleKey, const char* messageKey)
{
  const auto get = [](const char* key) {
    return ZolMsgCatalog::BuildMessage("ZolDrwReplSubMsg", ZolString("ZolDrwReplSubCmd.") + key);
  };
  const ZolUnicodeString title = get(titleKey), message = get(messageKey);
  // Without both a title and a message, no notice appears.
  if (!title.IsEmpty() && !message.IsEmpty()) ZolShowNotice("dummy", message, title);
}

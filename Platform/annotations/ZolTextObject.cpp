/*
 * Holds a text annotation with its links, leaders and lines, and its versions in dittos.
 * SetString, SetLines, SetContent and ChangeCharacterLooks all end in Write, which records the
 * change, puts the leaders right, deletes pieces that are no longer shown and moves the followers.
 * TakeParts is the exception: it copies the content of the original directly. A selected range in
 * _edition counts characters, so it has to be reset or cut whenever the content is replaced.
 */
#include "ZolTextObject.h"

#include <array>

#include "MorvaneDrawingText.h"
#include "ZolFont.h"
#include "ZolI2DDitto.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnFrameContentManager.h"
#include "ZolIDftComplexText.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolIIsolate.h"
#include "ZolJournal.h"
#include "ZolLeaderObject.h"
#include "ZolStandIn.h"
#include "ZolTextLine.h"

ZOL_COMPONENT("DrwText", "DrwAnnotationComponent");
ZOL_COMPONENT("DrwSimpleText", "DrwText");
ZOL_REGISTER(ZolTextObject, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_TIE(ZolIDrwText, ZolTextObject);
ZOL_TIE(ZolIDrwSubString, ZolTextObject);
ZOL_TIE(ZolIDrwPrivateText, ZolTextObject);
ZOL_TIE(ZolIDrwTextTemplate, ZolTextObject);
ZOL_TIE(ZolIDrwParmLinks, ZolTextObject);
ZOL_TIE(ZolIDrwTextModelObservable, ZolTextObject);
ZOL_TIE(MorvaneDrawingText, ZolTextObject);
ZOL_TIE(ZolIAnnFrameContentManager, ZolTextObject);

// One class serves both kinds: its type decides which of the two interfaces below a text offers,
// never both.
static bool IsSimple(const ZolTextObject& text) { return text.IsAKindOf("DrwSimpleText"); }
static bool IsComplex(const ZolTextObject& text) { return !IsSimple(text); }
ZOL_TIE_WHEN(ZolIDrwSimpleText, ZolTextObject, IsSimple);
ZOL_TIE_WHEN(ZolIDftComplexText, ZolTextObject, IsComplex);

/** A text is cut from the parameters that it shows. */
template <>
struct TieZolIIsolate<ZolTextObject> : ZolTie<ZolIIsolate, ZolTextObject> {
  using ZolTie::ZolTie;
  HRESULT Isolate(int) override { return Target()->Isolate(); }
};
ZOL_TIE_WHEN(ZolIIsolate, ZolTextObject, ZolTextObject::HasParmLinks);

ZolTextObject::ZolTextObject(const ZolUnicodeString& text, const ZolString& typeName)
    : ZolAnnotationObject(typeName), _content(text)
{}

// The edition is not copied, so a selection stays with the other text.
ZolTextObject::ZolTextObject(const ZolTextObject& other)
    : ZolAnnotationObject(other),
      _content(other._content),
      _isModifiable(other._isModifiable),
      _isViewName(other._isViewName)
{}

ZolTextObject::~ZolTextObject() = default;

HRESULT ZolTextObject::GetString(ZolUnicodeString& text, int, int)
{
  text = GetText();
  return S_OK;
}

HRESULT ZolTextObject::SetString(const ZolUnicodeString& text, int, int)
{
  // The new content is plain: looks of single characters and links are gone with the old one.
  Write(ZolTextContent(text), true);
  // The old range counted characters of the former text.
  if (_edition) _edition->start = _edition->end = -1;
  Tell(&ZolIDrwTextModelListener::OnAfterRefresh);
  return S_OK;
}

void ZolTextObject::Write(const ZolTextContent& content, bool isNew)
{
  // Passes on through IsWhole whether the text was replaced as a whole.
  class Writing : public ZolWrite<ZolTextContent> {
  public:
    Writing(ZolTextContent& content, const ZolTextContent& before, bool isNew)
        : ZolWrite(content, before), _isNew(isNew)
    {}
    bool IsWhole() const override { return _isNew; }

  private:
    const bool _isNew;
  };

  // An equal content is no change: nothing is recorded and nothing moves.
  if (content == _content) return;
  const bool wasEmpty = GetText().IsEmpty();
  // Taken before the content changes, as the size of the text decides where a leader starts.
  // PlaceLeaders goes by the same order, so no leader may come or go in between.
  std::vector<LeaderStart> starts;
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) {
    LeaderStart& start = starts.emplace_back(LeaderStart{0, leader->GetLocation(0)});
    int chosen = 0;
    leader->GetAnchorLocation(start.location, chosen);
  }
  // The content is exchanged first: the record gets the field with its new value, and the old
  // value beside it.
  const ZolTextContent before = std::exchange(_content, content);
  Change(std::make_shared<Writing>(_content, before, isNew));
  PlaceLeaders(starts, wasEmpty);
  // Collected first, since a deletion would shift the numbers by which the loop finds the
  // children.
  std::vector<ZolVar<ZolTextPiece>> gone;
  for (int i = 1; auto* const piece = FindChild<ZolTextPiece>(i); ++i)
    if (!_content.Shows(piece->GetNumber())) gone.emplace_back(piece);
  for (ZolTextPiece* piece : gone) piece->Delete();
  MoveFollowers();
}

void ZolTextObject::PlaceLeaders(const std::vector<LeaderStart>& before, bool wasEmpty)
{
  // Of a location on the left that on the right, and the other way round.
  static constexpr std::array<int, ZolAnnotationBox::LeaderLocations + 1> Opposite = {0, 2, 1, 4, 3,
                                                                                      5, 8, 7, 6, 9};
  if (GetLocationCount() < ZolAnnotationBox::LeaderLocations) return;
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) {
    const auto& [location, start] = before[i - 1];
    // Leaders at no location, or at one without an opposite in the table, are left alone.
    if (!location || location > ZolAnnotationBox::LeaderLocations) continue;
    int used = 0, chosen = 0;
    leader->GetAnchorLocation(used, chosen);
    double slid = 0;
    GetLeaderValue(location, slid);
    // There is something to do only for a leader that was slid away from its location, or for a
    // chosen location on a text that was empty.
    if (!slid && !(wasEmpty && chosen)) continue;

    // The sides are compared by their distance to the old start of a slid leader, otherwise to the
    // point that follows the start.
    const ZolMathPoint2D next = slid ? start : leader->GetFollowingPoint(1);
    const int other = Opposite[location];
    // Only a text that was empty turns a leader to the other side, and only when that side is now
    // nearer.
    const bool turns =
        wasEmpty && GetLocation(other).DistanceTo(next) < GetLocation(location).DistanceTo(next);
    const int side = turns ? other : location;
    if (side != chosen) leader->SetAnchorLocation(side);
    if (!slid) continue;
    // The slide belonged to the old size. The leader gets its former start back unless the text
    // now covers it; then it starts at the location itself.
    SetLeaderValue(location, 0);
    if (!Covers(start)) SetStart(side, start);
  }
}

HRESULT ZolTextObject::Isolate()
{
  if (IsDeleted()) return E_FAIL;
  // Each pass deletes the link found first, until none is left.
  while (auto* const link = FindChild<ZolParmLinkObject>()) {
    // First, for without its link it would no longer show the value.
    if (auto* const linkTemplate = FindPiece<ZolAnnLinkTemplate>(link->GetNumber())) linkTemplate->Delete();
    link->Delete();
  }
  return S_OK;
}

HRESULT ZolTextObject::GetTextKind(int& kind)
{
  ZolFeatureObject* const father = GetParent();
  // The parent decides first: a text in a table is 3 even when it is marked as a view name.
  kind = ZolIAnn2DSymbol_var(father) ? 2 : ZolIDrwTable_var(father) ? 3 : _isViewName ? 4 : 0;
  return S_OK;
}

HRESULT ZolTextObject::SetContent(const ZolUnicodeString& content)
{
  // Read apart, so that a refused string leaves the text as it is.
  ZolTextContent read;
  ZOL_CHECK_TRUE(read.Read(content), return E_INVALIDARG);
  // What a link showed that is gone since stays as text.
  read.ShowPieces([this](int number, const ZolUnicodeString& present) { return GetShown(number, present); });
  Write(read);
  // Comes after Write, as the selected range may reach beyond the end of the new content.
  CutSubstring();
  return S_OK;
}

// ---- in dittos

int ZolTextObject::GetFollowedPart(const void* field) const
{
  // The field is recognised by its address; those of the base class are left to it.
  return field == &_content ? ContentPart : ZolAnnotationObject::GetFollowedPart(field);
}

void ZolTextObject::TakeParts(const ZolFeatureObject& original, int parts)
{
  ZolAnnotationObject::TakeParts(original, parts);
  // The pieces have to change only together with the content that shows them.
  if (!(parts & ContentPart)) return;
  const auto& other = static_cast<const ZolTextObject&>(original);
  _content = other._content;
  CutSubstring();
  if (!IsDeleted()) TakePieces(other);
}

void ZolTextObject::TakePieces(const ZolTextObject& other)
{
  std::vector<ZolTextPiece*> own, shown;
  for (int i = 1; auto* const piece = FindChild<ZolTextPiece>(i); ++i) own.push_back(piece);
  for (int i = 1; auto* const piece = other.FindChild<ZolTextPiece>(i); ++i)
    if (_content.Shows(piece->GetNumber())) shown.push_back(piece);  // any other is about to go
  const auto isSame = [](const ZolTextPiece* a, const ZolTextPiece* b) {
    return a->GetNumber() == b->GetNumber() && a->GetLinkTargets() == b->GetLinkTargets();
  };
  // Equal numbers and targets in equal order: the present pieces are kept instead of being
  // replaced by copies.
  if (std::ranges::equal(own, shown, isSame)) return;
  // Calls the base version on purpose, past what a piece does itself when it is deleted.
  for (ZolTextPiece* const piece : own) piece->ZolFeatureObject::Delete();  // no characters stay
  for (ZolTextPiece* const piece : shown) AddChild(ZolTake(piece->Clone()));
}

bool ZolTextObject::IsLikeOriginal() const
{
  // Needs an original, which is used below without a check; Delete makes sure of it.
  if (HasOwnParts()) return false;
  int count = 0;
  while (const auto* const leader = FindChild<ZolLeaderObject>(count + 1)) {
    if (!leader->GetOriginal() || leader->HasOwnParts()) return false;
    ++count;
  }
  // With 2 leaders here, a third one in the original means that one was removed.
  return !GetOriginal()->FindChild<ZolLeaderObject>(count + 1);
}

void ZolTextObject::Delete()
{
  ZolFeatureObject* const original = GetOriginal();
  // Without a living original there is nothing to fall back on, so the text is simply deleted.
  if (!original || original->IsDeleted()) return ZolAnnotationObject::Delete();
  // A version without changes of its own, leaders included, stays.
  if (IsDeleted() || IsLikeOriginal()) return;
  ZolFeatureObject& ditto = *GetParent();
  ZolAnnotationObject::Delete();
  ZolAddStandIn(ditto, *original);
}

void ZolTextObject::OnPlaced()
{
  std::vector<ZolFeatureObject*> dittos = GetParent()->GetLinkSources();
  std::erase_if(dittos, [](ZolFeatureObject* source) { return !ZolI2DDitto_var(source); });
  for (ZolFeatureObject* const standIn : GetStandIns())
    if (!standIn->IsDeleted() && !std::erase(dittos, standIn->GetParent()))  // of another detail
      ZolJournal::ChangeEvenLocked([standIn] { standIn->ZolFeatureObject::Delete(); });
  for (ZolFeatureObject* const ditto : dittos) ZolAddStandIn(*ditto, *this);
}

HRESULT ZolTextObject::DoUpdate()
{
  // Listeners hear of it only when a piece shows something else than before.
  if (ShowPieces()) Tell(&ZolIDrwTextModelListener::OnAfterRefresh);
  return ZolAnnotationObject::DoUpdate();
}

// ---- size and look

HRESULT ZolTextObject::IsWrapped(int& mode)
{
  if (IsSimple(*this)) return E_FAIL;
  mode = GetLook().wrappingMode;
  return S_OK;
}

HRESULT ZolTextObject::SetWrappingWidth(int mode, double width)
{
  if (IsSimple(*this)) return E_FAIL;
  ZOL_CHECK_TRUE(mode >= 0 && mode <= 2 && width >= 0 && std::isfinite(width), return E_INVALIDARG);
  // Mode 2 without a width takes the present one, measured before the look changes.
  if (mode == 2 && width == 0) width = GetContentSize().GetX();
  ChangeLook([mode, width](ZolTextLook& look) {
    look.wrappingMode = mode;
    look.wrappingWidth = width;
  });
  return S_OK;
}

HRESULT ZolTextObject::GetWrappingWidth(double& width)
{
  if (IsSimple(*this)) return E_FAIL;
  width = GetLook().wrappingWidth;
  return S_OK;
}

HRESULT ZolTextObject::SetWrapping(int mode, double width)
{
  // Given as the user draws it, in the view.
  return SetWrappingWidth(mode, GetLook().ScaleMode == 1 ? width : width / GetViewMeasure().millimetre);
}

HRESULT ZolTextObject::GetSupportedAnchorTypes(int& count, const int*& codes)
{
  // Static, as the caller gets a pointer to it that must outlive the call.
  static const int types[] = {20};
  count = 1;
  codes = types;
  return S_OK;
}

std::vector<ZolTextContent::Line> ZolTextObject::GetShownLines() const
{
  const ZolTextLook& look = GetLook();
  // A symbol takes the room of one character, whatever its length, and indents the first line by
  // that.
  const double symbolWidth = look.symbol.IsEmpty() ? 0 : ZolFont::Advance * look.characters.FontSize;
  // Only mode 1 wraps; the others pass 0, which means no wrapping.
  return _content.GetLines(look.characters, look.wrappingMode == 1 ? look.wrappingWidth : ZolNumber(),
                           symbolWidth);
}

ZolMathVector2D ZolTextObject::GetContentSize()
{
  double width = 0, height = 0;
  for (const ZolTextContent::Line& line : GetShownLines()) {
    width = std::max(width, line.width);
    height += line.height;
  }
  // A wrapped text is as wide as its wrapping width, even when all of its lines are shorter.
  if (GetLook().wrappingMode == 1 && GetLook().wrappingWidth > 0) width = GetLook().wrappingWidth;
  return {width, height};
}

void ZolTextObject::VisitCharacterLooks(const std::function<void(const ZolCharacterLook&)>& visit)
{
  // Without a selection the whole text is asked.
  const auto [start, end] = IsRangeSelected() ? GetRange() : std::pair(0, _content.GetLength());
  _content.VisitLooks(start, end, GetLook().characters, visit);
}

void ZolTextObject::ChangeCharacterLooks(const std::function<void(ZolCharacterLook&)>& change)
{
  ZolTextContent content = _content;
  if (IsRangeSelected()) {
    // With a selection the look of the annotation itself stays as it is.
    content.ChangeLooks(_edition->start, _edition->end, GetLook().characters, change);
  } else {
    // Both are needed: characters with a look of their own do not follow the annotation, all
    // others do.
    content.ChangeOwnLooks(change);
    ZolAnnotationObject::ChangeCharacterLooks(change);
  }
  Write(content);
}

void ZolTextObject::ChangeLook(const std::function<void(ZolTextLook&)>& change)
{
  // Remembered before the change, so that listeners hear only of a frame that really differs.
  const int frame = GetLook().FrameType;
  ZolAnnotationObject::ChangeLook(change);
  if (GetLook().FrameType != frame) Tell(&ZolIDrwTextModelListener::OnAfterFrameModification);
}

// ---- lines

std::vector<ZolUnicodeString> ZolTextObject::GetLines() const
{
  // There is at least one line: an empty text gives one empty line, and a line break at the end
  // opens another.
  std::vector<ZolUnicodeString> lines(1);
  const ZolUnicodeString& text = GetText();
  for (int i = 0; i < text.GetLengthInChar(); ++i)
    if (text[i] == U'\n')
      lines.emplace_back();
    else
      lines.back() += text[i];
  return lines;
}

void ZolTextObject::SetLines(const std::vector<ZolUnicodeString>& lines)
{
  ZolUnicodeString text;
  // Breaks stand only between lines, so GetLines gives the same lines back.
  for (std::size_t i = 0; i < lines.size(); ++i) text += i ? "\n" + lines[i] : lines[i];
  // Goes through SetString, so an edit of one line makes the whole text plain.
  SetString(text);
}

int ZolTextObject::GetNumberOfLines() { return static_cast<int>(GetLines().size()); }

HRESULT ZolTextObject::GetLine(int n, ZolIDrwSubText_var& line)
{
  ZOL_CHECK_TRUE(n >= 1 && n <= GetNumberOfLines(), return E_INVALIDARG);
  line = ZolTake(new ZolTextLine(this, n));
  return S_OK;
}

HRESULT ZolTextObject::InsertLine(ZolIDrwSubText* line, int p, int)
{
  ZolUnicodeString string;
  ZOL_CHECK_PTR(line, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(p >= 1 && SUCCEEDED(line->GetString(string)), return E_INVALIDARG);
  auto lines = GetLines();
  // A place behind the end appends: in a text of 2 lines, a p of 9 gives the new line number 3.
  const std::size_t before = std::min<std::size_t>(p - 1, lines.size());
  lines.insert(lines.begin() + before, string);
  SetLines(lines);
  // From here on the given line reads and writes this text. Other implementations of the interface
  // stay as they are.
  if (auto* const own = ZolSysDynamicCast<ZolTextLine>(line)) own->Join(this, static_cast<int>(before) + 1);
  return S_OK;
}

HRESULT ZolTextObject::RemoveLine(int n)
{
  auto lines = GetLines();
  ZOL_CHECK_TRUE(n >= 1 && n <= static_cast<int>(lines.size()), return E_INVALIDARG);
  // Removing the only line leaves an empty text, which again counts as one line.
  lines.erase(lines.begin() + n - 1);
  SetLines(lines);
  return S_OK;
}

/*
 * Edits the text at a current sub-string, a pair of caret positions in an Edition that is created
 * on first need. A replacement or an inserted piece is worked into a copy of the content, the copy
 * goes to Write, and the caret is set behind it. Links and templates are child pieces, tied to
 * their place in the content by a number. A template and its link share one number, and GetShown
 * decides which of them supplies the characters. ShowPieces brings these into the content, and
 * Tell carries events to the listeners.
 */
#include "ZolAnnLinkDescriptor.h"
#include "ZolDrwTextNotifications.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolIType.h"
#include "ZolIVrnParm.h"
#include "ZolStandardObject.h"
#include "ZolTextObject.h"

// Creates the edition on first use. GetRange and Tell test _edition themselves, so that reading a
// text or telling about it does not create one.
ZolTextObject::Edition& ZolTextObject::GetEdition()
{
  if (!_edition) _edition = std::make_unique<Edition>();
  return *_edition;
}

// Without a sub-string a replacement takes everything: in a text of 5 characters the range is {0,
// 5}.
std::pair<int, int> ZolTextObject::GetRange() const
{
  if (!_edition || _edition->start < 0) return {0, _content.GetLength()};
  return {_edition->start, _edition->end};
}

void ZolTextObject::CutSubstring()
{
  if (_edition && _edition->start >= 0) _content.Widen(_edition->start, _edition->end);
}

// ---- the current sub-string

HRESULT ZolTextObject::SetCurrentSubstring(int& start, int& end, int kind)
{
  // Kind 0 counts characters from 1 and includes both ends, kind 1 gives caret positions.
  // Characters 3 to 5 in kind 0 become 2 to 5 in the edition. Two zeros in kind 0 remove the
  // sub-string.
  ZOL_CHECK_TRUE(kind == 0 || kind == 1, return E_INVALIDARG);
  if (kind == 0 && !start && !end) return Reset();
  const int wantedStart = kind ? start : start - 1;
  Edition& edition = GetEdition();
  edition.start = wantedStart;
  edition.end = end;
  edition.keepsLook = false;
  _content.Widen(edition.start, edition.end);
  // A bare caret was asked for, but Widen made a range of it, which counts as picking a link. This
  // must be found out before the next call, which overwrites start and end with the widened range.
  const bool isLinkSelected = wantedStart == end && edition.start < edition.end;
  GetCurrentSubstring(start, end, kind);
  if (isLinkSelected) Tell(&ZolIDrwTextModelListener::OnAfterParmLinkSelection);
  return S_OK;
}

// A caret at 4 reads as 5, 4 in kind 0 and as 4, 4 in kind 1. In kind 1 the answer 0, 0 can mean a
// caret at the beginning or no sub-string at all.
HRESULT ZolTextObject::GetCurrentSubstring(int& start, int& end, int kind)
{
  ZOL_CHECK_TRUE(kind == 0 || kind == 1, return E_INVALIDARG);
  const bool isSet = _edition && _edition->start >= 0;
  start = isSet ? _edition->start + (kind ? 0 : 1) : 0;
  end = isSet ? _edition->end : 0;
  return S_OK;
}

// Holds for one replacement: Replace clears the flag, and so does setting another sub-string.
HRESULT ZolTextObject::PrepareReplacement(const ZolUnicodeString&)
{
  GetEdition().keepsLook = true;
  return S_OK;
}

HRESULT ZolTextObject::Replace(const ZolUnicodeString& text)
{
  // The new characters take the look at start - 1, or the look at start when the range begins at 0
  // or keepsLook is set. Replacing 4 to 7 uses the look at 3, after PrepareReplacement the one at
  // 4.
  const auto [start, end] = GetRange();
  const bool keepsLook = _edition && _edition->keepsLook && start < end;
  ZolTextContent content = _content;
  // What is typed continues the characters before it.
  content.Replace(start, end, text, {0, content.GetLookAt(keepsLook || !start ? start : start - 1), 0});
  Write(content);
  // SetCaret goes through GetEdition, so _edition exists in the next line even if the text had
  // none before.
  SetCaret(start + text.GetLengthInChar());
  _edition->keepsLook = false;
  return S_OK;
}

HRESULT ZolTextObject::Reset()
{
  if (_edition) _edition->start = _edition->end = -1;
  return S_OK;
}

constexpr int ColorAttribute = 10;

HRESULT ZolTextObject::SetAttribute(int attribute, int value)
{
  return attribute == ColorAttribute ? SetFontColor(value) : E_INVALIDARG;
}

HRESULT ZolTextObject::GetAttribute(int attribute, int& value)
{
  return attribute == ColorAttribute ? GetFontColor(value) : E_INVALIDARG;
}

// ---- links

template <class Piece>
Piece* ZolTextObject::FindPiece(int number) const
{
  // Walks the children of the wanted type from 1 on. The walk ends with null, which is also the
  // answer for a number that no piece has.
  for (int i = 1;; ++i) {
    Piece* const piece = FindChild<Piece>(i);
    if (!piece || piece->GetNumber() == number) return piece;
  }
}
// The template is defined in this source file, so uses in other source files need these
// instantiations to link.
template ZolTextPiece* ZolTextObject::FindPiece(int) const;
template ZolAnnLinkTemplate* ZolTextObject::FindPiece(int) const;

// The value of a link comes first, then the placeholder of a template, then the characters already
// there. A number without piece gives nullopt, which is not the same as a blank value.
std::optional<ZolUnicodeString> ZolTextObject::GetShown(int number, const ZolUnicodeString& present) const
{
  const auto* const linkTemplate = FindPiece<ZolAnnLinkTemplate>(number);
  auto* const link = FindPiece<ZolParmLinkObject>(number);
  if (!linkTemplate && !link) return std::nullopt;
  ZolUnicodeString shown;
  if (link) link->GetText(shown);
  if (!shown.IsEmpty()) return shown;
  if (linkTemplate) return linkTemplate->GetPlaceholder();
  // The last value of a target that is gone. Never blank: an empty piece could not be picked any more.
  return present.IsEmpty() ? "XXX" : present;
}

// The content is a copy, but places holds addresses: the caller's own positions are moved although
// the method is const.
ZolTextContent ZolTextObject::ReadPieces(const std::vector<int*>& places) const
{
  ZolTextContent content = _content;
  content.ShowPieces(
      [this](int number, const ZolUnicodeString& present) { return GetShown(number, present); }, places);
  return content;
}

bool ZolTextObject::ShowPieces()
{
  if (!_content.HasPieces()) return false;
  std::vector<int*> places;
  if (_edition) places = {&_edition->start, &_edition->end};
  const ZolTextContent content = ReadPieces(places);
  // Compared before Write, while _content is still the former one.
  const bool hasChanged = !(content == _content);
  Write(content);
  return hasChanged;
}

void ZolTextObject::Insert(ZolTextPiece* piece)
{
  // Takes the lowest free number: with 1 and 3 in use the new piece gets 2. GetShown looks the
  // piece up by number, so it must be numbered and added before that call, whose result then holds
  // a value.
  int number = 1;
  while (FindPiece<ZolTextPiece>(number)) ++number;
  piece->SetNumber(number);
  AddChild(piece);
  const auto [start, end] = GetRange();
  const ZolUnicodeString shown = *GetShown(number, {});
  ZolTextContent content = _content;
  content.Replace(start, end, shown, {0, content.GetLookAt(start ? start - 1 : 0), number});
  Write(content);
  // Listeners reckon the caret from the former range and the growth of the string.
  Tell(&ZolIDrwTextModelListener::OnAfterParmLinkInsertion);
  SetCaret(start + shown.GetLengthInChar());
}

HRESULT ZolTextObject::InsertLink(ZolIAnnLinkDescriptor* link)
{
  const auto* const descriptor = ZolSysDynamicCast<ZolAnnLinkDescriptor>(link);
  ZOL_CHECK_PTR(descriptor && !IsDeleted(), return E_UNEXPECTED);
  const ZolLinkTarget& target = descriptor->GetTarget();
  const ZolBaseUnknown_var object = target.object.Get();
  ZOL_CHECK_TRUE(object && !object->IsNull(), return E_INVALIDARG);
  const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(object);
  Insert(ZolTake(new ZolParmLinkObject(target, feature && feature->IsUnder(this))));
  // With S_FALSE the link has been inserted all the same.
  return descriptor->IsAssociative() ? S_OK : S_FALSE;
}

HRESULT ZolTextObject::LinkToParameter(ZolIVrnParm* parameter)
{
  ZOL_CHECK_PTR(parameter, return E_UNEXPECTED);
  const auto descriptor = ZolTake(ZolIAnnLinkDescriptor::CreateInstance());
  const HRESULT result = descriptor->SetParameterLink(parameter, 1);
  if (FAILED(result)) return result;
  // Without a sub-string the link replaces the whole text. A failure above returns earlier and
  // leaves the selection as it was.
  Reset();
  return InsertLink(descriptor);
}

HRESULT ZolTextObject::InsertLinkTemplate(ZolIType* type, const ZolUnicodeString& attribute, int displayMode)
{
  ZOL_CHECK_PTR(type && !IsDeleted(), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(!attribute.IsEmpty() && displayMode >= 1 && displayMode <= 3, return E_INVALIDARG);
  // The number is a new one that no link has yet, so the text shows the placeholder.
  Insert(ZolTake(new ZolAnnLinkTemplate(type, attribute, displayMode)));
  return S_OK;
}

int ZolTextObject::GetNumberOfLinks()
{
  int count = 0;
  while (FindChild<ZolParmLinkObject>(count + 1)) ++count;
  return count;
}

HRESULT ZolTextObject::GetLinks(ZolOmxBaseIterVar& links)
{
  // Going through the runs gives the links in the order of the text, not of the children. Piece 0
  // marks typed characters.
  ZolListValZolBaseUnknown_var found;
  for (const ZolTextRun& run : _content.GetRuns())
    if (auto* const link = run.piece ? FindPiece<ZolParmLinkObject>(run.piece) : nullptr) found.Append(link);
  links = ZolOmxBaseIterVar(found);
  return S_OK;
}

// Appends to what the vector already holds.
HRESULT ZolTextObject::GetLinkTemplates(ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates)
{
  for (const ZolTextRun& run : _content.GetRuns())
    if (auto* const found = run.piece ? FindPiece<ZolAnnLinkTemplate>(run.piece) : nullptr)
      templates.Append(found);
  return S_OK;
}

HRESULT ZolTextObject::GetTypeName(ZolUnicodeString& name)
{
  ZolOmxBaseVector<ZolAnnLinkTemplate*> templates;
  GetLinkTemplates(templates);
  if (!templates.Size()) return E_FAIL;
  ZolOmxKeyString common, other;
  templates[0]->GetTypeName(common);
  for (ZolAnnLinkTemplate* linkTemplate : templates) {
    linkTemplate->GetTypeName(other);
    // The caller's name stays untouched unless all templates agree on one type.
    if (!(other == common)) return ZolSeveralValues;
  }
  name = common;
  return S_OK;
}

HRESULT ZolTextObject::IsInstantiated(unsigned char& instantiated)
{
  // The first template decides: the text counts as instantiated once a link has the same number.
  const auto* const linkTemplate = FindChild<ZolAnnLinkTemplate>();
  instantiated = linkTemplate && FindPiece<ZolParmLinkObject>(linkTemplate->GetNumber());
  return S_OK;
}

HRESULT ZolTextObject::UpdateLinkTemplates(const ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates)
{
  // Checks the whole list before anything is changed. The loop below then goes over all template
  // children, listed or not.
  for (const ZolAnnLinkTemplate* linkTemplate : templates)
    ZOL_CHECK_TRUE(linkTemplate && linkTemplate->GetParent() == this, return E_INVALIDARG);
  bool isAssociative = true;
  for (int i = 1; auto* const linkTemplate = FindChild<ZolAnnLinkTemplate>(i); ++i) {
    const ZolLinkTarget& target = linkTemplate->GetTarget();
    if (target.object.Get() && !target.IsAssociative()) isAssociative = false;
    if (auto* const link = FindPiece<ZolParmLinkObject>(linkTemplate->GetNumber())) {
      link->SetTarget(target);
    } else {
      const auto made = ZolTake(new ZolParmLinkObject(target, false));
      // With the number of its template the link stands for the same place. If the template has no
      // object yet, the link has no value and GetShown falls back to the placeholder.
      made->SetNumber(linkTemplate->GetNumber());
      AddChild(made);
    }
  }
  ShowPieces();
  return isAssociative ? S_OK : ZolSeveralValues;
}

// ---- who follows it

void ZolTextObject::Tell(ModelEvent event)
{
  // AddListener creates the edition, so without one nobody is listening.
  if (!_edition) return;
  const ZolVar<ZolTextObject> self(this);  // a listener may delete the text
  _edition->listeners.Tell(event);
}

ZolCallbackManager* ZolTextObject::GetCallbackManager() { return &GetEdition().callbacks; }

void ZolTextObject::OnRestored()
{
  // The range was made for the content before the undo. It is fitted to the present one before
  // listeners can ask for it.
  CutSubstring();
  ZolAnnotationObject::OnRestored();
  Tell(&ZolIDrwTextModelListener::OnAfterUndoRedo);
}

HRESULT ZolTextObject::InsertSymbol(const ZolUnicodeString& tag)
{
  const ZolUnicodeChar character = ZolStandardObject::GetCharacter(tag);
  ZOL_CHECK_TRUE(character, return E_INVALIDARG);
  // Noted first, because Replace moves the caret behind the symbol.
  const int start = GetRange().first;
  Replace(character);
  SetCaret(start);
  const ZolVar<ZolTextObject> self(this);  // a listener may delete the text
  Tell(&ZolIDrwTextModelListener::OnAfterSymbolInsertion);
  GetCallbackManager()->DispatchCallbacks(ZolDrwTextNotifications::OnAfterSymbolInsertion(), this);
  return S_OK;
}

// Takes caret positions. If a bare caret is widened to a link, listeners hear of the link
// selection first and then of the selection change.
HRESULT ZolTextObject::Select(int start, int end)
{
  const HRESULT result = SetCurrentSubstring(start, end, 1);
  if (SUCCEEDED(result)) Tell(&ZolIDrwTextModelListener::OnAfterSelectionChange);
  return result;
}

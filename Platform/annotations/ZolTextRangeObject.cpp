/*
 * Keeps a text field of a symbol as a child feature, found by its line and index, and edits it
 * between Open and Close. The text is a list of runs; changes hand Assign a new list instead of
 * touching the stored one. Writing needs the open state, reading does not, and Close lets the
 * followers of the annotation move once the edit is over.
 */
#include "ZolTextRangeObject.h"

#include "ZolAnnotationObject.h"
#include "ZolIDftTextRange.h"
#include "ZolStandardObject.h"

ZOL_REGISTER(ZolTextRangeObject, Implementation, ZolSymbolPart, "ZolNull");
ZOL_TIE(ZolIDftTextRange, ZolTextRangeObject);
ZOL_TIE(ZolIDftTextRangeEditor, ZolTextRangeObject);

ZolTextRangeObject* ZolTextRangeObject::Find(const ZolFeatureObject& symbol, int line, int index)
{
  // Children count from 1. The first null ends the search and is also the answer for a missing
  // field.
  for (int i = 1;; ++i) {
    auto* const range = symbol.FindChild<ZolTextRangeObject>(i);
    if (!range || (range->GetLine() == line && range->_index == index)) return range;
  }
}

ZolTextRangeObject* ZolTextRangeObject::FindOrAdd(ZolFeatureObject& symbol, int line, int index)
{
  if (ZolTextRangeObject* const known = Find(symbol, line, index)) return known;
  const auto made = ZolTake(new ZolTextRangeObject(line, index));
  symbol.AddChild(made);
  return made;
}

HRESULT ZolTextRangeObject::Open()
{
  ZOL_CHECK_TRUE(!_isOpen && !IsDeleted(), return E_FAIL);
  _isOpen = true;
  return S_OK;
}

HRESULT ZolTextRangeObject::Close()
{
  ZOL_CHECK_TRUE(_isOpen, return E_FAIL);
  _isOpen = false;
  if (auto* const symbol = dynamic_cast<ZolAnnotationObject*>(GetParent())) symbol->MoveFollowers();
  return S_OK;
}

HRESULT ZolTextRangeObject::GetText(ZolUnicodeString& text)
{
  text = ZolUnicodeString();
  for (const ZolUnicodeString& run : _runs) {
    // A tag that stands for a character gives that character; where GetCharacter gives 0 the run
    // goes in unchanged.
    const ZolUnicodeChar symbol = ZolStandardObject::GetCharacter(run);
    text += symbol ? ZolUnicodeString(symbol) : run;
  }
  return S_OK;
}

HRESULT ZolTextRangeObject::GetRuns(ZolListValZolUnicodeString& runs)
{
  for (const ZolUnicodeString& run : _runs) runs.Append(run);
  return S_OK;
}

HRESULT ZolTextRangeObject::SetText(const ZolUnicodeString& text)
{
  ZOL_CHECK_TRUE(_isOpen, return E_FAIL);
  Assign(_runs, {});
  return AppendText(text);
}

HRESULT ZolTextRangeObject::AppendSymbol(const ZolUnicodeString& tag)
{
  ZOL_CHECK_TRUE(_isOpen && ZolStandardObject::GetCharacter(tag), return E_FAIL);
  auto runs = _runs;
  runs.push_back(tag);
  Assign(_runs, runs);
  return S_OK;
}

HRESULT ZolTextRangeObject::AppendText(const ZolUnicodeString& text)
{
  ZOL_CHECK_TRUE(_isOpen, return E_FAIL);
  auto runs = _runs;
  // Each character becomes a run of its own: "AB" adds two. A tag spelled out here is split as
  // well, so a symbol has to come through AppendSymbol.
  for (int i = 0; i < text.GetLengthInChar(); ++i) runs.push_back(text[i]);
  Assign(_runs, runs);
  return S_OK;
}

#pragma once
#include "ZolDlgIconBox.h"

/** Choice among the symbols of a drafting standard, named by their tags: "<DIAMETER>", "<POSITION>" … */
class ZolDrwEngineeringSymbolsIconBox : public ZolDlgIconBox {
  ZOL_CLASS(ZolDrwEngineeringSymbolsIconBox);

public:
  ZolDrwEngineeringSymbolsIconBox(ZolDialog* parent, const ZolString& name, uint64_t style, int symbolSet);

  int GetSymbolSet() const { return _symbolSet; }
  /** Replaces the symbols and clears the selection. With an empty choice the tags start at position 1. */
  void UpdateWithSymbolList(const ZolListValZolUnicodeString& tags, int withEmptyChoice);
  /** The user can no longer pick it; positions stay. */
  void HideSymbol(const ZolUnicodeString& tag);

  /** The selected tag; empty for none and for the empty choice. */
  ZolUnicodeString GetSelect() const;
  /** A tag that is not in the list changes nothing. */
  void SetSelect(const ZolUnicodeString& tag, int notify = 0);
  int GetSelectIndex() const { return ZolDlgIconBox::GetSelect(); }
  void SetSelectIndex(int index, int notify = 0) { ZolDlgIconBox::SetSelect(index, notify); }

private:
  int Find(const ZolUnicodeString& tag) const;

  int _symbolSet;
  std::vector<ZolUnicodeString> _tags;  // one an icon
};

#pragma once
#include "ZolList.h"
#include "ZolSymbolPart.h"

/** One text field of a symbol: plain characters and symbol tags in a row. It knows its index on its line. */
class ZolTextRangeObject : public ZolSymbolPart {
  ZOL_CLASS(ZolTextRangeObject);

public:
  ZolTextRangeObject(int line, int index) : ZolSymbolPart("DrwTextRange", line), _index(index) {}
  /** Null when the symbol has no such field. */
  static ZolTextRangeObject* Find(const ZolFeatureObject& symbol, int line, int index);
  /** The same, made when it is missing. */
  static ZolTextRangeObject* FindOrAdd(ZolFeatureObject& symbol, int line, int index);

  HRESULT Open();
  HRESULT GetText(ZolUnicodeString& text);
  HRESULT SetText(const ZolUnicodeString& text);
  HRESULT AppendSymbol(const ZolUnicodeString& tag);
  HRESULT AppendText(const ZolUnicodeString& text);
  HRESULT Close();
  HRESULT GetRuns(ZolListValZolUnicodeString& runs);

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolTextRangeObject(*this); }

private:
  int _index;
  std::vector<ZolUnicodeString> _runs;  // a character or a tag each
  bool _isOpen = false;
};

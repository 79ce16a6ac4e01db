/*
 * Declares two parts that stand beside a line of a tolerance. One keeps its type, symbol and datum
 * in fields, the other keeps its text as a child object. Both have their line number through
 * ZolSymbolPart, which lets ZolGDTObject find and renumber them together with its texts.
 */
#pragma once
#include "ZolIAnnIndicatorSet.h"
#include "ZolSymbolPart.h"

/** An indicator beside a line of a tolerance. */
class ZolIndicatorObject : public ZolSymbolPart {
  ZOL_CLASS(ZolIndicatorObject);

public:
  explicit ZolIndicatorObject(ZolIndicatorType type) : ZolSymbolPart("AnnIndicator", 1), _type(type) {}

  HRESULT GetType(unsigned int& type) { return type = _type, S_OK; }
  HRESULT GetSymbol(ZolUnicodeString& tag) { return tag = _symbol, S_OK; }
  HRESULT SetSymbol(const ZolUnicodeString& tag) { return Assign(_symbol, tag), S_OK; }
  HRESULT GetDatum(ZolUnicodeString& datum) { return datum = _datum, S_OK; }
  HRESULT SetDatum(const ZolUnicodeString& datum) { return Assign(_datum, datum), S_OK; }

protected:
  ZolFeatureObject* CreateCopy() const override { return new ZolIndicatorObject(*this); }

private:
  /* Given at construction; no method here changes it. */
  ZolIndicatorType _type;
  ZolUnicodeString _symbol, _datum;
};

/** A text beside a line of a tolerance; the text is a child. */
class ZolInlineIndicationObject : public ZolSymbolPart {
  ZOL_CLASS(ZolInlineIndicationObject);

public:
  ZolInlineIndicationObject();
  HRESULT GetTextRange(ZolIDftTextRange_var& range);

protected:
  /* Does not run the constructor above, so it adds no text by itself. */
  ZolInlineIndicationObject(const ZolInlineIndicationObject&) = default;
  ZolFeatureObject* CreateCopy() const override { return new ZolInlineIndicationObject(*this); }
};

#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIAnnAdjacentIndicator, ZolIAnnIndicatorSet, ZolIAnnInlineIndication, ZolIDftTextRange);

/** What an indicator beside a tolerance names. Single bits, for sets of them. */
enum ZolIndicatorType : unsigned int {
  ZolIntersectionPlane = 1,
  ZolOrientationPlane = 2,
  ZolCollectionPlane = 4,
  ZolDirectionFeature = 8
};

/** A small frame beside a line of a tolerance: a symbol, given by its tag, and a datum. */
class ZolIAnnAdjacentIndicator : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnAdjacentIndicator);

public:
  virtual HRESULT GetType(unsigned int& type) { return E_NOTIMPL; }
  virtual HRESULT GetSymbol(ZolUnicodeString& tag) { return E_NOTIMPL; }
  virtual HRESULT SetSymbol(const ZolUnicodeString& tag) { return E_NOTIMPL; }
  virtual HRESULT GetDatum(ZolUnicodeString& datum) { return E_NOTIMPL; }
  virtual HRESULT SetDatum(const ZolUnicodeString& datum) { return E_NOTIMPL; }
};

/** A text beside a line of a tolerance. */
class ZolIAnnInlineIndication : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnInlineIndication);

public:
  virtual HRESULT GetTextRange(ZolIDftTextRange_var& range) { return E_NOTIMPL; }
};

/** What stands beside the lines of a tolerance: indicators in order, from 1, and at most one text a line. */
class ZolIAnnIndicatorSet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnIndicatorSet);

public:
  virtual HRESULT GetNumberOfIndicators(int line, int& n) { return E_NOTIMPL; }
  virtual HRESULT GetIndicator(int line, int position, ZolIAnnAdjacentIndicator_var& indicator)
  {
    return E_NOTIMPL;
  }
  /** It gets this position, at most one behind the last. */
  virtual HRESULT AddIndicator(int line, int position, const ZolIAnnAdjacentIndicator_var& indicator)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT RemoveIndicator(int line, int position) { return E_NOTIMPL; }
  /** S_FALSE and null without one. */
  virtual HRESULT GetInlineIndication(int line, ZolIAnnInlineIndication_var& indication) { return E_NOTIMPL; }
  virtual HRESULT SetInlineIndication(int line, const ZolIAnnInlineIndication_var& indication)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT RemoveInlineIndication(int line) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnAdjacentIndicator : ZolTie<ZolIAnnAdjacentIndicator, T> {
  using ZolTie<ZolIAnnAdjacentIndicator, T>::ZolTie;
  HRESULT GetType(unsigned int& type) override { return this->Target()->GetType(type); }
  HRESULT GetSymbol(ZolUnicodeString& tag) override { return this->Target()->GetSymbol(tag); }
  HRESULT SetSymbol(const ZolUnicodeString& tag) override { return this->Target()->SetSymbol(tag); }
  HRESULT GetDatum(ZolUnicodeString& datum) override { return this->Target()->GetDatum(datum); }
  HRESULT SetDatum(const ZolUnicodeString& datum) override { return this->Target()->SetDatum(datum); }
};

template <class T>
struct TieZolIAnnInlineIndication : ZolTie<ZolIAnnInlineIndication, T> {
  using ZolTie<ZolIAnnInlineIndication, T>::ZolTie;
  HRESULT GetTextRange(ZolIDftTextRange_var& range) override { return this->Target()->GetTextRange(range); }
};

template <class T>
struct TieZolIAnnIndicatorSet : ZolTie<ZolIAnnIndicatorSet, T> {
  using ZolTie<ZolIAnnIndicatorSet, T>::ZolTie;
  HRESULT GetNumberOfIndicators(int line, int& n) override
  {
    return this->Target()->GetNumberOfIndicators(line, n);
  }
  HRESULT GetIndicator(int line, int position, ZolIAnnAdjacentIndicator_var& indicator) override
  {
    return this->Target()->GetIndicator(line, position, indicator);
  }
  HRESULT AddIndicator(int line, int position, const ZolIAnnAdjacentIndicator_var& indicator) override
  {
    return this->Target()->AddIndicator(line, position, indicator);
  }
  HRESULT RemoveIndicator(int line, int position) override
  {
    return this->Target()->RemoveIndicator(line, position);
  }
  HRESULT GetInlineIndication(int line, ZolIAnnInlineIndication_var& indication) override
  {
    return this->Target()->GetInlineIndication(line, indication);
  }
  HRESULT SetInlineIndication(int line, const ZolIAnnInlineIndication_var& indication) override
  {
    return this->Target()->SetInlineIndication(line, indication);
  }
  HRESULT RemoveInlineIndication(int line) override { return this->Target()->RemoveInlineIndication(line); }
};

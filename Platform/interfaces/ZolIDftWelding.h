/*
 * Reads and changes the symbols, texts and flags of a welding symbol, and declares the tables of
 * symbols to choose from. Symbols go by name or by code, the overload being picked by the
 * argument's type, while all texts share one pair of methods and are told apart by a field number.
 * The interface's methods answer E_NOTIMPL by default, so a class that derives from it overrides
 * just what it supports. The tie instead passes every call on to an object of class T.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftWelding);

/** A success that says more: what was asked does not apply to this object, and has no value. */
constexpr HRESULT ZolNotApplicable = 0x40201;

/** Sides of the reference line. */
enum DftWelding : int { DftWeldingUp = 1, DftWeldingDown = 2 };

/** The texts of a welding, by field. */
enum DftWeldingField : int {
  DftWeldingUpSizeFirst = 1,
  DftWeldingUpLengthFirst = 2,
  DftWeldingProcess = 3,
  DftWeldingDownSizeFirst = 4,
  DftWeldingDownLengthFirst = 5,
  // No single offset leads from the first position to the second: above the line it is 5 (size 1
  // to 6, length 2 to 7), below the line it is 4 (size 4 to 8, length 5 to 9). Use the names
  // rather than arithmetic.
  DftWeldingUpSizeSecond = 6,
  DftWeldingUpLengthSecond = 7,
  DftWeldingDownSizeSecond = 8,
  DftWeldingDownLengthSecond = 9,
  // From here on the fields come in pairs, even above and odd below the line. With a side of 1 or
  // 2 the field is 9, 11 or 13 plus the side; the plug text below, for example, is 13 + 2 = 15.
  DftWeldingUpSymbol = 10,
  DftWeldingDownSymbol = 11,
  DftWeldingUpStaggered = 12,
  DftWeldingDownStaggered = 13,
  DftWeldingUpPlug = 14,
  DftWeldingDownPlug = 15
};

/** Codes of elementary symbols that mean more than a shape. */
enum DftWeldingSymbol : int { DftWeldingNone = 0, DftWeldingPlug = 17, DftWeldingSpotJIS = 21 };

/** One symbol that a welding can show. */
struct WeldSymbolStruct {
  ZolUnicodeString name;
  ZolString icon;
  int code;
  // Test one standard by masking its byte: 0xFF for ISO, 0xFF00 for ANSI, 0xFF0000 for JIS. A
  // value of 0x010001 would mean ISO and JIS but not ANSI.
  unsigned int standards;  // a byte a standard, not 0 where the symbol exists: ISO (lowest), ANSI, JIS
};
// A const object at namespace scope is private to its source file unless it is declared extern.
// The array has no length here, so sizeof cannot be used on it and a loop must stop at
// WeldSymbolListSize.
extern const WeldSymbolStruct WeldSymbolList[];
extern const int WeldSymbolListSize;
extern const WeldSymbolStruct WeldSymbolCompList[];
extern const int WeldSymbolCompListSize;
extern const WeldSymbolStruct WeldFinishSymbolList[];
extern const int WeldFinishSymbolListSize;

/**
 * A welding symbol. Sides: 1 above, 2 below the reference line, each with two positions for symbols. "NoWelding" and
 * code 0 stand for no symbol. A getter answers ZolNotApplicable and leaves the value for what its standard does not use.
 */
class ZolIDftWelding : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftWelding);

public:
  // The default leaves `name` unwritten, and so does an answer of ZolNotApplicable. FAILED catches
  // the first but not the second, because 0x40201 is positive and counts as success. Give the
  // variable a value before the call, or compare the result with ZolNotApplicable before using it.
  virtual HRESULT GetElementarySymbol(int side, int position, ZolUnicodeString& name) { return E_NOTIMPL; }
  // Needs a variable of type int: one of type DftWeldingSymbol does not bind to int&.
  virtual HRESULT GetElementarySymbol(int side, int position, int& code) { return E_NOTIMPL; }
  virtual HRESULT SetElementarySymbol(int side, int position, const ZolUnicodeString& name)
  {
    return E_NOTIMPL;
  }
  // A DftWeldingSymbol can be passed directly here, since an unscoped enum converts to int;
  // DftWeldingPlug arrives as 17.
  virtual HRESULT SetElementarySymbol(int side, int position, int code) { return E_NOTIMPL; }
  virtual HRESULT GetSupplementarySymbol(int side, int position, ZolUnicodeString& name) { return E_NOTIMPL; }
  virtual HRESULT GetSupplementarySymbol(int side, int position, int& code) { return E_NOTIMPL; }
  virtual HRESULT SetSupplementarySymbol(int side, int position, const ZolUnicodeString& name)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT SetSupplementarySymbol(int side, int position, int code) { return E_NOTIMPL; }
  virtual HRESULT GetFinishingSymbol(int side, ZolUnicodeString& name) { return E_NOTIMPL; }
  virtual HRESULT GetFinishingSymbol(int side, int& code) { return E_NOTIMPL; }
  virtual HRESULT SetFinishingSymbol(int side, const ZolUnicodeString& name) { return E_NOTIMPL; }
  virtual HRESULT SetFinishingSymbol(int side, int code) { return E_NOTIMPL; }

  /** Fields 1 to 15. */
  virtual HRESULT GetText(int field, ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT SetText(int field, const ZolUnicodeString& text) { return E_NOTIMPL; }

  virtual HRESULT GetTextSide(int& side) { return E_NOTIMPL; }
  virtual HRESULT SetTextSide(int side) { return E_NOTIMPL; }
  virtual HRESULT GetReferenceLinePosition(int& position) { return E_NOTIMPL; }
  virtual HRESULT SetReferenceLinePosition(int position) { return E_NOTIMPL; }
  virtual HRESULT GetTail(int& on) { return E_NOTIMPL; }
  virtual HRESULT SetTail(int on) { return E_NOTIMPL; }
  // The flag is an unsigned char, while GetTail fills an int. A non-const reference accepts
  // neither the other type nor a bool, so the caller's variable must match exactly.
  virtual HRESULT GetAllAround(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetAllAround(unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT GetFieldWeld(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetFieldWeld(unsigned char on) { return E_NOTIMPL; }
  // One flag for the whole symbol, whereas fields 12 and 13 are texts, one for each side. Nothing
  // in this interface keeps the flag and the texts in step.
  virtual HRESULT GetStaggered(unsigned char& on) { return E_NOTIMPL; }
  virtual HRESULT SetStaggered(unsigned char on) { return E_NOTIMPL; }

  /** Moves the symbol; the free end of its leader stays. */
  virtual HRESULT SetPoint(double x, double y, int mode) { return E_NOTIMPL; }
  virtual HRESULT IsAssociated(unsigned char& associated) { return E_NOTIMPL; }
  /** The 3D weld that it shows, with a status as of a parameter link. */
  virtual HRESULT GetTarget(ZolBaseUnknown_var& target, int& status, int option1 = 0, int option2 = 0)
  {
    return E_NOTIMPL;
  }
};

// T must have every one of these methods, even those for which the interface has a default,
// because each override calls T's own. `this->` is required since Target comes from a base class
// that depends on T.
template <class T>
struct TieZolIDftWelding : ZolTie<ZolIDftWelding, T> {
  using ZolTie<ZolIDftWelding, T>::ZolTie;
  // Both overloads of a symbol method are overridden together; overriding one alone would hide the
  // other from code that calls through the tie type.
  HRESULT GetElementarySymbol(int side, int position, ZolUnicodeString& name) override
  {
    return this->Target()->GetElementarySymbol(side, position, name);
  }
  HRESULT GetElementarySymbol(int side, int position, int& code) override
  {
    return this->Target()->GetElementarySymbol(side, position, code);
  }
  HRESULT SetElementarySymbol(int side, int position, const ZolUnicodeString& name) override
  {
    return this->Target()->SetElementarySymbol(side, position, name);
  }
  HRESULT SetElementarySymbol(int side, int position, int code) override
  {
    return this->Target()->SetElementarySymbol(side, position, code);
  }
  HRESULT GetSupplementarySymbol(int side, int position, ZolUnicodeString& name) override
  {
    return this->Target()->GetSupplementarySymbol(side, position, name);
  }
  HRESULT GetSupplementarySymbol(int side, int position, int& code) override
  {
    return this->Target()->GetSupplementarySymbol(side, position, code);
  }
  HRESULT SetSupplementarySymbol(int side, int position, const ZolUnicodeString& name) override
  {
    return this->Target()->SetSupplementarySymbol(side, position, name);
  }
  HRESULT SetSupplementarySymbol(int side, int position, int code) override
  {
    return this->Target()->SetSupplementarySymbol(side, position, code);
  }
  HRESULT GetFinishingSymbol(int side, ZolUnicodeString& name) override
  {
    return this->Target()->GetFinishingSymbol(side, name);
  }
  HRESULT GetFinishingSymbol(int side, int& code) override
  {
    return this->Target()->GetFinishingSymbol(side, code);
  }
  HRESULT SetFinishingSymbol(int side, const ZolUnicodeString& name) override
  {
    return this->Target()->SetFinishingSymbol(side, name);
  }
  HRESULT SetFinishingSymbol(int side, int code) override
  {
    return this->Target()->SetFinishingSymbol(side, code);
  }
  HRESULT GetText(int field, ZolUnicodeString& text) override { return this->Target()->GetText(field, text); }
  HRESULT SetText(int field, const ZolUnicodeString& text) override
  {
    return this->Target()->SetText(field, text);
  }
  HRESULT GetTextSide(int& side) override { return this->Target()->GetTextSide(side); }
  HRESULT SetTextSide(int side) override { return this->Target()->SetTextSide(side); }
  HRESULT GetReferenceLinePosition(int& position) override
  {
    return this->Target()->GetReferenceLinePosition(position);
  }
  HRESULT SetReferenceLinePosition(int position) override
  {
    return this->Target()->SetReferenceLinePosition(position);
  }
  HRESULT GetTail(int& on) override { return this->Target()->GetTail(on); }
  HRESULT SetTail(int on) override { return this->Target()->SetTail(on); }
  HRESULT GetAllAround(unsigned char& on) override { return this->Target()->GetAllAround(on); }
  HRESULT SetAllAround(unsigned char on) override { return this->Target()->SetAllAround(on); }
  HRESULT GetFieldWeld(unsigned char& on) override { return this->Target()->GetFieldWeld(on); }
  HRESULT SetFieldWeld(unsigned char on) override { return this->Target()->SetFieldWeld(on); }
  HRESULT GetStaggered(unsigned char& on) override { return this->Target()->GetStaggered(on); }
  HRESULT SetStaggered(unsigned char on) override { return this->Target()->SetStaggered(on); }
  HRESULT SetPoint(double x, double y, int mode) override { return this->Target()->SetPoint(x, y, mode); }
  HRESULT IsAssociated(unsigned char& associated) override
  {
    return this->Target()->IsAssociated(associated);
  }
  // The defaults of option1 and option2 are not repeated, and default arguments follow the static
  // type of the caller's expression. GetTarget(target, status) through ZolIDftWelding therefore
  // passes 0 and 0, but a call on the tie type must give all four arguments.
  HRESULT GetTarget(ZolBaseUnknown_var& target, int& status, int option1, int option2) override
  {
    return this->Target()->GetTarget(target, status, option1, option2);
  }
};

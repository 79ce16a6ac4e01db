#pragma once
#include <iterator>

#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftGDT, ZolIDftGDTModel, ZolIDftTextRange, ZolIDrwGDT);

/** Characteristic of a geometric tolerance; 0: none. */
enum DftGDTSymbol : int { DftGDTNone = 0, DftGDTCircularity = 3 };

/** How tolerance styles name the characteristics from 1 on. */
constexpr const char* DftGDTStyleNames[] = {
    "Straightness",    "Flatness",   "Circularity",      "Cylindricity", "Line profile",
    "Surface profile", "Angularity", "Perpendicularity", "Parallelism",  "Position",
    "Concentricity",   "Symmetry",   "Circular runout",  "Total runout"};
/** The symbols that stand for them. */
constexpr const char* DftGDTTags[] = {"<STRAIGHT>",       "<FLATNESS>",    "<CIRCULAR>",   "<CYLINDRIC>",
                                      "<LINEPROFILE>",    "<SURFPROFILE>", "<ANGULAR>",    "<PERPENDICULAR>",
                                      "<PARALLEL>",       "<POSITION>",    "<CONCENTRIC>", "<SYMMETRY>",
                                      "<CIRCULARRUNOUT>", "<TOTALRUNOUT>"};
constexpr int DftGDTLast = static_cast<int>(std::size(DftGDTStyleNames));
/** What a style means: circularity, unless it names another one. */
inline DftGDTSymbol DftGDTFromStyle(const ZolUnicodeString& name)
{
  for (int i = 0; i < DftGDTLast; ++i)
    if (name == DftGDTStyleNames[i]) return static_cast<DftGDTSymbol>(i + 1);
  return DftGDTCircularity;
}

/**
 * A frame of geometric tolerances. Line 0 holds the two free texts, upper (index 0) and lower (1); each line from 1 on
 * has a characteristic, a value (index 0) and up to three references (1 to 3), which exist once they were added.
 */
class ZolIDftGDT : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftGDT);

public:
  virtual HRESULT GetNumberOfLines(int& n) { return E_NOTIMPL; }
  virtual HRESULT GetNumberOfReferences(int line, int& n) { return E_NOTIMPL; }
  virtual HRESULT GetCharacteristic(int line, DftGDTSymbol& code) { return E_NOTIMPL; }
  /** The line behind the last is appended. */
  virtual HRESULT SetCharacteristic(int line, DftGDTSymbol code) { return E_NOTIMPL; }
  virtual HRESULT GetTextRange(int line, int index, ZolIDftTextRange_var& range) { return E_NOTIMPL; }
  virtual HRESULT AddValue(int line, ZolIDftTextRange_var& range) { return E_NOTIMPL; }
  virtual HRESULT AddReference(int line, int index, ZolIDftTextRange_var& range) { return E_NOTIMPL; }
  /** On: the references of the line are removed. */
  virtual HRESULT SetFormCharacteristic(int line, unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT RemoveLine(int line) { return E_NOTIMPL; }
};

/** Marks a geometric tolerance. */
class ZolIDrwGDT : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwGDT);
};

class ZolIDftGDTModel : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftGDTModel);

public:
  virtual HRESULT RemoveLine(int line) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftGDT : ZolTie<ZolIDftGDT, T> {
  using ZolTie<ZolIDftGDT, T>::ZolTie;
  HRESULT GetNumberOfLines(int& n) override { return this->Target()->GetNumberOfLines(n); }
  HRESULT GetNumberOfReferences(int line, int& n) override
  {
    return this->Target()->GetNumberOfReferences(line, n);
  }
  HRESULT GetCharacteristic(int line, DftGDTSymbol& code) override
  {
    return this->Target()->GetCharacteristic(line, code);
  }
  HRESULT SetCharacteristic(int line, DftGDTSymbol code) override
  {
    return this->Target()->SetCharacteristic(line, code);
  }
  HRESULT GetTextRange(int line, int index, ZolIDftTextRange_var& range) override
  {
    return this->Target()->GetTextRange(line, index, range);
  }
  HRESULT AddValue(int line, ZolIDftTextRange_var& range) override
  {
    return this->Target()->AddValue(line, range);
  }
  HRESULT AddReference(int line, int index, ZolIDftTextRange_var& range) override
  {
    return this->Target()->AddReference(line, index, range);
  }
  HRESULT SetFormCharacteristic(int line, unsigned char on) override
  {
    return this->Target()->SetFormCharacteristic(line, on);
  }
  HRESULT RemoveLine(int line) override { return this->Target()->RemoveLine(line); }
};

template <class T>
struct TieZolIDrwGDT : ZolTie<ZolIDrwGDT, T> {
  using ZolTie<ZolIDrwGDT, T>::ZolTie;
};

template <class T>
struct TieZolIDftGDTModel : ZolTie<ZolIDftGDTModel, T> {
  using ZolTie<ZolIDftGDTModel, T>::ZolTie;
  HRESULT RemoveLine(int line) override { return this->Target()->RemoveLine(line); }
};

#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIAnnLinkDescriptor, ZolIDrwSubString, ZolIType, ZolIVrnParm);

/**
 * The part of a text that an editor works on.
 * Positions of kind 1 are carets from 0: s..e covers the characters between them, s..s is a caret. Those of kind 0
 * are character numbers from 1, both ends included: a caret at p reads p+1..p, and 0..0 means no sub-string.
 */
class ZolIDrwSubString : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwSubString);

public:
  /** Clamped to the string and widened to whole links and symbols; the values are written back. */
  virtual HRESULT SetCurrentSubstring(int& start, int& end, int kind) { return E_NOTIMPL; }
  HRESULT SetCurrentSubstring(const int& start, const int& end, int kind)
  {
    int first = start, last = end;
    return SetCurrentSubstring(first, last, kind);
  }
  virtual HRESULT GetCurrentSubstring(int& start, int& end, int kind) { return E_NOTIMPL; }
  /** The next replacement keeps the attributes of the characters that it replaces. */
  virtual HRESULT PrepareReplacement(const ZolUnicodeString& empty) { return E_NOTIMPL; }
  /** Replaces the sub-string, without one the whole string; the caret then stands behind the new text. */
  virtual HRESULT Replace(const ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT GetString(ZolUnicodeString& text) { return E_NOTIMPL; }
  /** Ends the edition: no current sub-string. */
  virtual HRESULT Reset() { return E_NOTIMPL; }

  /** S_FALSE: inserted, but not associative. */
  virtual HRESULT InsertLink(ZolIAnnLinkDescriptor* link) { return E_NOTIMPL; }
  /** The whole text becomes one link. */
  virtual HRESULT LinkToParameter(ZolIVrnParm* parameter) { return E_NOTIMPL; }
  /** Unresolved it reads "Type.Attribute" (display mode 1), "Attribute" (2) or "XXX" (3). */
  virtual HRESULT InsertLinkTemplate(ZolIType* type, const ZolUnicodeString& attribute, int displayMode)
  {
    return E_NOTIMPL;
  }

  /** Attribute 10 is the colour, a packed word. */
  virtual HRESULT SetAttribute(int attribute, int value) { return E_NOTIMPL; }
  virtual HRESULT GetAttribute(int attribute, int& value) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwSubString : ZolTie<ZolIDrwSubString, T> {
  using ZolTie<ZolIDrwSubString, T>::ZolTie;
  HRESULT SetCurrentSubstring(int& start, int& end, int kind) override
  {
    return this->Target()->SetCurrentSubstring(start, end, kind);
  }
  HRESULT GetCurrentSubstring(int& start, int& end, int kind) override
  {
    return this->Target()->GetCurrentSubstring(start, end, kind);
  }
  HRESULT PrepareReplacement(const ZolUnicodeString& empty) override
  {
    return this->Target()->PrepareReplacement(empty);
  }
  HRESULT Replace(const ZolUnicodeString& text) override { return this->Target()->Replace(text); }
  HRESULT GetString(ZolUnicodeString& text) override { return this->Target()->GetString(text); }
  HRESULT Reset() override { return this->Target()->Reset(); }
  HRESULT InsertLink(ZolIAnnLinkDescriptor* link) override { return this->Target()->InsertLink(link); }
  HRESULT LinkToParameter(ZolIVrnParm* parameter) override
  {
    return this->Target()->LinkToParameter(parameter);
  }
  HRESULT InsertLinkTemplate(ZolIType* type, const ZolUnicodeString& attribute, int displayMode) override
  {
    return this->Target()->InsertLinkTemplate(type, attribute, displayMode);
  }
  HRESULT SetAttribute(int attribute, int value) override
  {
    return this->Target()->SetAttribute(attribute, value);
  }
  HRESULT GetAttribute(int attribute, int& value) override
  {
    return this->Target()->GetAttribute(attribute, value);
  }
};

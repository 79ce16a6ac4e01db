/*
 * Reads and replaces the string of a text, sets its wrapping and cuts its parameter links.
 * SetString and Isolate both lose links, but SetString also replaces the characters, while Isolate
 * is the one that turns links into text. The tie forwards the virtual methods to its target.
 */
#pragma once
#include "ZolIDrwAnnotationComponent.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrwText);

/** Any text of a drawing. */
class ZolIDrwText : public ZolIDrwAnnotationComponent {
  ZOL_INTERFACE(ZolIDrwText, ZolIDrwAnnotationComponent);

public:
  /** The string as shown. */
  virtual HRESULT GetString(ZolUnicodeString& text, int option1 = 0, int option2 = 0) { return E_NOTIMPL; }
  /* Drops the result code, so a failure cannot be told from a text that is empty; use the other
     form where that matters. An override of GetString hides this one, so call it through
     ZolIDrwText. */
  ZolUnicodeString GetString(int option1 = 0, int option2 = 0)
  {
    ZolUnicodeString text;
    GetString(text, option1, option2);
    return text;
  }
  /** Replaces everything by plain characters: links and attributes are gone. */
  virtual HRESULT SetString(const ZolUnicodeString& text, int option1 = 0, int option2 = 0)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT SetWrapping(int mode, double width) { return E_NOTIMPL; }
  /** Every parameter link becomes plain text. */
  virtual HRESULT Isolate() { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwText : TieZolIDrwAnnotationComponent<T, ZolIDrwText> {
  using TieZolIDrwAnnotationComponent<T, ZolIDrwText>::TieZolIDrwAnnotationComponent;
  HRESULT GetString(ZolUnicodeString& text, int option1, int option2) override
  {
    return this->Target()->GetString(text, option1, option2);
  }
  HRESULT SetString(const ZolUnicodeString& text, int option1, int option2) override
  {
    return this->Target()->SetString(text, option1, option2);
  }
  HRESULT SetWrapping(int mode, double width) override { return this->Target()->SetWrapping(mode, width); }
  HRESULT Isolate() override { return this->Target()->Isolate(); }
};

#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

class ZolVisPropertiesValues;
ZOL_FORWARD(ZolIDrwPattern, ZolIDrwPropTBManager, ZolIDrwTextProperties);

/** 0 while a command edits an element, 1 at creation and at rest. */
enum ZolDrwTbWorkMode : int { ZolDrwTbEdition = 0, ZolDrwTbCreation = 1 };

/**
 * The toolbar that shows and sets text and graphic properties, asked on the editor.
 * Inactive by default: then it applies nothing, and styles alone decide.
 */
class ZolIDrwPropTBManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwPropTBManager);

public:
  virtual HRESULT SetStyleTypes(const ZolListValZolUnicodeString& types, const ZolUnicodeString& current,
                                unsigned char refresh)
  {
    return E_NOTIMPL;
  }
  /** Two empty names: none. */
  virtual HRESULT SetStyleType(const ZolUnicodeString& type, const ZolUnicodeString& second,
                               unsigned char refresh)
  {
    return E_NOTIMPL;
  }
  virtual unsigned char IsActive() { return 0; }
  /** Both copy the toolbar's values to the element. */
  virtual HRESULT ApplyGraphicProperties(ZolBaseUnknown* element, int a, int b, unsigned char flag)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT ApplyTextProperties(ZolBaseUnknown* element, int a, int b) { return E_NOTIMPL; }

  virtual HRESULT SetWorkMode(ZolDrwTbWorkMode mode) { return E_NOTIMPL; }
  virtual HRESULT SetEditionFlag(unsigned char on) { return E_NOTIMPL; }
  /** No reference is held. */
  virtual HRESULT SetCurrentElement(ZolBaseUnknown* element, unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT RemoveElement(ZolBaseUnknown* element, unsigned char on) { return E_NOTIMPL; }
  virtual HRESULT GetState(int& state) { return E_NOTIMPL; }
  virtual HRESULT SetState(int state) { return E_NOTIMPL; }
  /** Shows the properties of the current element or sub-string again. */
  virtual HRESULT Update(int context = 0) { return E_NOTIMPL; }

  /** Fails without a current style. */
  virtual HRESULT GetCurrentStyle(ZolUnicodeString& standard, ZolUnicodeString& style) { return E_NOTIMPL; }
  /** Empty while the toolbar is inactive. */
  virtual HRESULT GetTextProperties(ZolIDrwTextProperties_var& properties) { return E_NOTIMPL; }
  virtual HRESULT GetGraphicProperties(int type, ZolVisPropertiesValues& values) { return E_NOTIMPL; }
  /** The kind of pattern that the user has chosen for new areas, as of DrwPatternDescription; else it stays. */
  virtual HRESULT GetPatternType(int& type) { return E_NOTIMPL; }
  /** Gives a new pattern the properties that the user has chosen. */
  virtual HRESULT SetPattern(ZolIDrwPattern* pattern, int flag) { return E_NOTIMPL; }
  /** With which numbers are shown, such as 0.01. */
  virtual HRESULT GetPrecision(double& precision) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwPropTBManager : ZolTie<ZolIDrwPropTBManager, T> {
  using ZolTie<ZolIDrwPropTBManager, T>::ZolTie;
  HRESULT SetStyleTypes(const ZolListValZolUnicodeString& types, const ZolUnicodeString& current,
                        unsigned char refresh) override
  {
    return this->Target()->SetStyleTypes(types, current, refresh);
  }
  HRESULT SetStyleType(const ZolUnicodeString& type, const ZolUnicodeString& second,
                       unsigned char refresh) override
  {
    return this->Target()->SetStyleType(type, second, refresh);
  }
  unsigned char IsActive() override { return this->Target()->IsActive(); }
  HRESULT ApplyGraphicProperties(ZolBaseUnknown* element, int a, int b, unsigned char flag) override
  {
    return this->Target()->ApplyGraphicProperties(element, a, b, flag);
  }
  HRESULT ApplyTextProperties(ZolBaseUnknown* element, int a, int b) override
  {
    return this->Target()->ApplyTextProperties(element, a, b);
  }
  HRESULT SetWorkMode(ZolDrwTbWorkMode mode) override { return this->Target()->SetWorkMode(mode); }
  HRESULT SetEditionFlag(unsigned char on) override { return this->Target()->SetEditionFlag(on); }
  HRESULT SetCurrentElement(ZolBaseUnknown* element, unsigned char on) override
  {
    return this->Target()->SetCurrentElement(element, on);
  }
  HRESULT RemoveElement(ZolBaseUnknown* element, unsigned char on) override
  {
    return this->Target()->RemoveElement(element, on);
  }
  HRESULT GetState(int& state) override { return this->Target()->GetState(state); }
  HRESULT SetState(int state) override { return this->Target()->SetState(state); }
  HRESULT Update(int context) override { return this->Target()->Update(context); }
  HRESULT GetCurrentStyle(ZolUnicodeString& standard, ZolUnicodeString& style) override
  {
    return this->Target()->GetCurrentStyle(standard, style);
  }
  HRESULT GetTextProperties(ZolIDrwTextProperties_var& properties) override
  {
    return this->Target()->GetTextProperties(properties);
  }
  HRESULT GetGraphicProperties(int type, ZolVisPropertiesValues& values) override
  {
    return this->Target()->GetGraphicProperties(type, values);
  }
  HRESULT GetPatternType(int& type) override { return this->Target()->GetPatternType(type); }
  HRESULT SetPattern(ZolIDrwPattern* pattern, int flag) override
  {
    return this->Target()->SetPattern(pattern, flag);
  }
  HRESULT GetPrecision(double& precision) override { return this->Target()->GetPrecision(precision); }
};

#pragma once
#include "ZolBaseUnknown.h"
#include "ZolOmx.h"

class ZolAnnLinkTemplate;
ZOL_FORWARD(ZolIDrwTextTemplate);

/** A text as a template: link templates show an attribute of an object that is named later. */
class ZolIDrwTextTemplate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwTextTemplate);

public:
  virtual unsigned char HasLinkTemplates() { return 0; }
  /** In the order of the text; they stay the text's. */
  virtual HRESULT GetLinkTemplates(ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates) { return E_NOTIMPL; }
  /** The type that they have in common; 0x40202 when they differ. */
  virtual HRESULT GetTypeName(ZolUnicodeString& name) { return E_NOTIMPL; }
  /** 1 once its link templates were made into links, resolved or not. */
  virtual HRESULT IsInstantiated(unsigned char& instantiated) { return E_NOTIMPL; }
  /** Takes the list back after targets were set; 0x40202 when a link could not be made associative. */
  virtual HRESULT UpdateLinkTemplates(const ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDrwTextTemplate : ZolTie<ZolIDrwTextTemplate, T> {
  using ZolTie<ZolIDrwTextTemplate, T>::ZolTie;
  unsigned char HasLinkTemplates() override { return this->Target()->HasLinkTemplates(); }
  HRESULT GetLinkTemplates(ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates) override
  {
    return this->Target()->GetLinkTemplates(templates);
  }
  HRESULT GetTypeName(ZolUnicodeString& name) override { return this->Target()->GetTypeName(name); }
  HRESULT IsInstantiated(unsigned char& instantiated) override
  {
    return this->Target()->IsInstantiated(instantiated);
  }
  HRESULT UpdateLinkTemplates(const ZolOmxBaseVector<ZolAnnLinkTemplate*>& templates) override
  {
    return this->Target()->UpdateLinkTemplates(templates);
  }
};

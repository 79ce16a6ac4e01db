/*
 * Tells whether a text has parameter links, how many, and hands out an iterator over them; a tie
 * forwards the three queries to an implementation class.
 */
#pragma once
#include "ZolBaseUnknown.h"
#include "ZolOmx.h"

ZOL_FORWARD(ZolIDrwParmLinks);

/** The parameter links of a text, in the order of the text. */
class ZolIDrwParmLinks : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwParmLinks);

public:
  virtual unsigned char HasParmLinks() { return 0; }
  virtual int GetNumberOfLinks() { return 0; }
  /* Without an override a text counts as having no links, yet this call fails rather than giving
     an empty iterator. */
  virtual HRESULT GetLinks(ZolOmxBaseIterVar& links) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwParmLinks : ZolTie<ZolIDrwParmLinks, T> {
  using ZolTie<ZolIDrwParmLinks, T>::ZolTie;
  unsigned char HasParmLinks() override { return this->Target()->HasParmLinks(); }
  int GetNumberOfLinks() override { return this->Target()->GetNumberOfLinks(); }
  HRESULT GetLinks(ZolOmxBaseIterVar& links) override { return this->Target()->GetLinks(links); }
};

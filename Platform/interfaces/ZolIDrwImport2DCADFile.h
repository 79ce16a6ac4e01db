#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDrwImport2DCADFile);

/** Imports files of other drafting systems into a drawing. */
class ZolIDrwImport2DCADFile : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwImport2DCADFile);

public:
  /** A label and a filter, such as "*.abc", for each kind of file. */
  virtual HRESULT GetFormats(ZolListValZolUnicodeString& labels, ZolListValZolString& filters) = 0;
  /** S_OK for a file that Import can read. */
  virtual HRESULT CanImport(const ZolUnicodeString& path) = 0;
  virtual HRESULT Import(const ZolUnicodeString& path) = 0;
};

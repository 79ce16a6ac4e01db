#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolQelAttrRowBase);

/** One parameter or attribute that a text can show: a row of the list of attributes. */
class ZolQelAttrRowBase : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolQelAttrRowBase, 0x52DF9F7444AC4927, 0xAD14E48D08E8F643);

public:
  virtual HRESULT GetAttribute(ZolUnicodeString& name) = 0;
  virtual HRESULT GetValue(ZolUnicodeString& value) = 0;
  virtual HRESULT GetKnowledgeType(ZolUnicodeString& type) = 0;
  virtual HRESULT GetOrigin(ZolUnicodeString& origin) = 0;
  virtual HRESULT GetIconName(ZolUnicodeString& icon) = 0;
  virtual int IsFlagged() = 0;
  /** At the current place of the text. S_FALSE: inserted, but the text will not follow. */
  virtual HRESULT InsertLink(const ZolBaseUnknown_var& text) = 0;
};

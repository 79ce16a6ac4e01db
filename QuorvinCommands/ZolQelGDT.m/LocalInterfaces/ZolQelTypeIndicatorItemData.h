#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

/** How the user sees a type of indicator; 0, and what is no type, is the choice of none. */
class ZolQelTypeIndicatorItemData : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelTypeIndicatorItemData);

public:
  explicit ZolQelTypeIndicatorItemData(unsigned int type) : _type(type) {}
  ZolUnicodeString GetIcon() const;
  ZolUnicodeString GetLabel() const;

private:
  unsigned int _type;
};

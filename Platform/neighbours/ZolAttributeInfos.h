#pragma once
#include "ZolList.h"
#include "ZolUnicodeString.h"

/** What a knowledge type tells about one of its attributes. Attributes of one name are one. */
class ZolAttributeInfos {
public:
  /** `uses` adds what the attribute is fit for: see ZolVrnPLMTypeAttrServices. */
  explicit ZolAttributeInfos(const ZolUnicodeString& name = ZolUnicodeString(), int isVisible = 1,
                             const ZolUnicodeString& translatedName = ZolUnicodeString(), int uses = 4)
      : _name(name), _translatedName(translatedName), _isVisible(isVisible), _uses(uses)
  {}

  ZolUnicodeString Name() const { return _name; }
  int IsVisible() const { return _isVisible; }
  /** In the user's language; may be empty. */
  ZolUnicodeString GetNLSName(const ZolIType_var&) const { return _translatedName; }
  int GetUses() const { return _uses; }
  bool operator==(const ZolAttributeInfos& other) const { return _name == other._name; }

private:
  ZolUnicodeString _name, _translatedName;
  int _isVisible, _uses;
};

#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIVrnObject, ZolIVrnValue);

/** A knowledge object: it has a type and attribute values. Read it through the knowledge services. */
class ZolIVrnObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVrnObject);

public:
  /** Null for an object without a type of its own. */
  virtual ZolIType_var GetKnowledgeType() = 0;
  /** Its own type first, then those of its extensions. */
  virtual HRESULT ListKnowledgeTypes(ZolListValZolIType_var& types) = 0;
  /** The object itself, or the extension that stands for it under the type or one derived from it; null
   * when neither has it. */
  virtual ZolIVrnObject_var FindSupport(const ZolIType_var& type) = 0;
  /** Null without a value. */
  virtual ZolIVrnValue_var GetAttributeValue(const ZolUnicodeString& attribute) = 0;
};

template <class T>
struct TieZolIVrnObject : ZolTie<ZolIVrnObject, T> {
  using ZolTie<ZolIVrnObject, T>::ZolTie;
  ZolIType_var GetKnowledgeType() override { return this->Target()->GetKnowledgeType(); }
  HRESULT ListKnowledgeTypes(ZolListValZolIType_var& types) override
  {
    return this->Target()->ListKnowledgeTypes(types);
  }
  ZolIVrnObject_var FindSupport(const ZolIType_var& type) override
  {
    return this->Target()->FindSupport(type);
  }
  ZolIVrnValue_var GetAttributeValue(const ZolUnicodeString& attribute) override
  {
    return this->Target()->GetAttributeValue(attribute);
  }
};

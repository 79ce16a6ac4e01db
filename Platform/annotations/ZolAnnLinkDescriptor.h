/*
 * Holds one link target and the wish for associativity; the setter that last succeeded decides
 * both.
 */
#pragma once
#include "ZolTextPiece.h"

/** What a new link of a text shall point to. */
class ZolAnnLinkDescriptor : public ZolBaseUnknown {
  ZOL_CLASS(ZolAnnLinkDescriptor);

public:
  HRESULT SetParameterLink(ZolBaseUnknown* target, unsigned char associative);
  HRESULT SetAttributeLink(PLMIOmbVirtualObjectDescriptor* object, ZolIType* type,
                           const ZolAttributeInfos& attribute, unsigned char associative);

  const ZolLinkTarget& GetTarget() const { return _target; }
  /* Both must agree: a link asked for as associative still reports false when its target says it
     is not. */
  bool IsAssociative() const { return _isAssociative && _target.IsAssociative(); }

private:
  ZolLinkTarget _target;
  bool _isAssociative = false;
};

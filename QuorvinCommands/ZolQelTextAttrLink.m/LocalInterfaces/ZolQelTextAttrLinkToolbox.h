#pragma once
#include "ZolUnicodeString.h"

class ZolPathElementAgent;
ZOL_FORWARD(PLMIOmbVirtualObjectDescriptor);

/** What lists of attributes need to know of the objects that have them. */
class ZolQelTextAttrLinkToolbox {
public:
  /** Lets the agent pick what has parameters or attributes. */
  static void AcceptLinkableObjects(ZolPathElementAgent& agent);
  /** Its attribute "Name", else its alias. */
  static ZolUnicodeString GetName(const ZolBaseUnknown_var& object);
  /** Empty for an object without one. */
  static ZolUnicodeString GetAlias(const ZolBaseUnknown_var& object);
  static ZolBaseUnknown_var GetTargetedObject(PLMIOmbVirtualObjectDescriptor* descriptor);
  /** A copy of the descriptor that ends at another object; null after a failure. */
  static PLMIOmbVirtualObjectDescriptor_var CloneWithLastElement(PLMIOmbVirtualObjectDescriptor* descriptor,
                                                                 const ZolBaseUnknown_var& last);
};

#pragma once
#include "PLMIOmbVirtualObjectDescriptor.h"

ZOL_FORWARD(ZolIDftLinkableObject);

/** Makes and reads object descriptors. What it returns has one reference for the caller, or is null. */
class ZolQelVODToolbox {
public:
  static PLMIOmbVirtualObjectDescriptor* CreateNewVOD();
  /** An independent copy. */
  static PLMIOmbVirtualObjectDescriptor* Clone(PLMIOmbVirtualObjectDescriptor* descriptor);
  /** The end object, else the last component, else the root; null when the descriptor is empty. */
  static ZolILinkableObject* GetTargetedObject(PLMIOmbVirtualObjectDescriptor* descriptor);
  static PLMIOmbVirtualObjectDescriptor* CreateVODFromDftLO(ZolIDftLinkableObject* object);
};

/*
 * Registers the model events with the class system, naming the base that the C++ class also has,
 * so the two hierarchies have to be changed together.
 */
#include "ZolModelEvents.h"

#include "ZolIVisProperties.h"

ZOL_REGISTER(ZolModelEntityNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolCreate, Implementation, ZolModelEntityNotification, "ZolNull");
ZOL_REGISTER(ZolModify, Implementation, ZolModelEntityNotification, "ZolNull");
ZOL_REGISTER(ZolDelete, Implementation, ZolModelEntityNotification, "ZolNull");
ZOL_REGISTER(ZolQeiModifyAddChild, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolModifyAttribut, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolModifyPickAttribut, Implementation, ZolModifyAttribut, "ZolNull");
ZOL_REGISTER(ZolAddManipulatorOnPath, Implementation, ZolModelEntityNotification, "ZolNull");
// Registered below the adding event: a receiver whose test accepts derived classes must ask for
// the removal first.
ZOL_REGISTER(ZolRemoveManipulatorOnPath, Implementation, ZolAddManipulatorOnPath, "ZolNull");
ZOL_REGISTER(ZolModifyPositionMatrix, Implementation, ZolModify, "ZolNull");
ZOL_REGISTER(ZolModifyRemoveRep, Implementation, ZolModify, "ZolNull");

// The properties are the object's own ZolIVisProperties and the path is left empty.
ZolModifyPickAttribut::ZolModifyPickAttribut(ZolBaseUnknown* object, int pick)
    : ZolModifyAttribut(object, ZolIVisProperties_var(object), ZolIVisProperties::ClassId(), ZolVisPick, {}),
      _pick(pick)
{}

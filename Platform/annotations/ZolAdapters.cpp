#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"

// Bases for implementations elsewhere.
ZOL_REGISTER(ZolDrwExtITextProperties, Implementation, ZolIDrwTextProperties, "ZolNull");
ZOL_REGISTER(ZolDuiElementAssociationAdapter, Implementation, ZolIDuiElementAssociation, "ZolNull");

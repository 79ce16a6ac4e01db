// Classes without a source of their own.

#include "ZolAnnSelectionHelper.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"

ZOL_REGISTER(ZolDrwExtITextProperties, Implementation, ZolIDrwTextProperties, "ZolNull");
ZOL_REGISTER(ZolDuiElementAssociationAdapter, Implementation, ZolIDuiElementAssociation, "ZolNull");
ZOL_REGISTER(ZolDuiAssocInfos, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDuiAssocInfosHotPoint, Implementation, ZolDuiAssocInfos, "ZolNull");
ZOL_REGISTER(ZolAnnSelectionHelper, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDrwAnndDecodeLeaf, Implementation, ZolBaseUnknown, "ZolNull");

// Annotations of 3D models: none is made here, but the library extends their names.
ZOL_COMPONENT("ZolTPSText", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSFlagNote", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSNoa", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSNonSemanticDatum", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSNonSemanticTarget", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSDatum", "ZolFeatureObject");
ZOL_COMPONENT("ZolTPSCoordDim", "ZolFeatureObject");

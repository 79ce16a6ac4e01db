/*
 * Gives the notifications of the dimension agents and commands their run-time class and base, so
 * that a receiver can tell them apart by type. Most stand for one kind of manipulation and derive
 * from ZolDimAgentManipulationNotif, which lets a callback on that base serve the whole family.
 * The others derive straight from ZolNotification and stay outside that family. The one
 * constructor defined here also records the state of the control key.
 */
#include "ZolDimAgentNotifs.h"

#include "ZolQelModifierToolbox.h"

// The base of the family comes first. The name given as third argument has to match the C++ base
// in the header, as the run-time type check follows it.
ZOL_REGISTER(ZolDimAgentManipulationNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimAgentActivationNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentDesactivationNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentEndManipulationNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentOverRunModifNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentBlankingModifNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentDimLineDragNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentExtensionLineDragNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentModifyMeasureModeNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentModifyCurvilinearRepNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentModifyTypeNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentAngleSectorNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
// This one sits a level deeper: it is also a ZolDimAgentAngleSectorNotif, so whoever handles the
// angle sector notification by its base type receives the complementary one too and must test for
// the derived type first to tell them apart.
ZOL_REGISTER(ZolDimAgentComplementaryAngleSectorNotif, Implementation, ZolDimAgentAngleSectorNotif,
             "ZolNull");
ZOL_REGISTER(ZolDimAgentHalfDimNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentFunnelModeNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentValueOrientationNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentModifyModeNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentPartialCurveNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentRepManipulatorNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentDimLineDragInSheetNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentDimLineDragInViewNotif, Implementation, ZolDimAgentManipulationNotif, "ZolNull");
ZOL_REGISTER(ZolDimAgentMeasureModeAvailabilityNotif, Implementation, ZolDimAgentManipulationNotif,
             "ZolNull");
// From here on the base is ZolNotification itself, so a test for ZolDimAgentManipulationNotif does
// not match these. ZolDimAmbiguity subscribes to this request by its class name.
ZOL_REGISTER(ZolDimAgentAmbiguityInfoRequest, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimCmdSelectionNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimCmdEndNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimCmdMouseMovedNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimCurveExtremityAgentNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimNbSelectionNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimFirstSelectionNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimFirstSupportNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimSecondSupportNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolDimSketcherModeNotif, Implementation, ZolNotification, "ZolNull");

// The key is read once, from the event that causes the activation. A receiver thus sees the state
// at that moment, even if the key has been released since.
ZolDimAgentActivationNotif::ZolDimAgentActivationNotif(ZolBaseUnknown* handle, ZolBaseUnknown* event)
    : _control(ZolQelModifierToolbox::ControlPressed(handle, event))
{}

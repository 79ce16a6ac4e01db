#pragma once
#include "ZolNotification.h"

class ZolCommand;

/**
 * What the manipulator of a dimension and the command that makes the dimension say to each other. Sent, such a notification
 * tells that something has happened or was chosen. Given to SendCommandSpecificObject it is a question, answered by the
 * address of the value.
 */
class ZolDimAgentManipulationNotif : public ZolNotification {
  ZOL_CLASS(ZolDimAgentManipulationNotif);
};

#define ZOL_DIM_AGENT_NOTIFICATION(Class, Base) \
  class Class : public Base {                   \
    ZOL_CLASS(Class);                           \
  }

// ---- what happens to the handles

/** The cursor has entered one. */
class ZolDimAgentActivationNotif : public ZolDimAgentManipulationNotif {
  ZOL_CLASS(ZolDimAgentActivationNotif);

public:
  ZolDimAgentActivationNotif(ZolBaseUnknown* handle, ZolBaseUnknown* event);
  /** S_OK while Control is held. */
  HRESULT GetControl() const { return _control; }

private:
  HRESULT _control;
};
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentDesactivationNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentEndManipulationNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentOverRunModifNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentBlankingModifNotif, ZolDimAgentManipulationNotif);

/** One step of a drag of the dimension line, which the command may make with all its dimensions. */
class ZolDimAgentDimLineDragNotif : public ZolDimAgentManipulationNotif {
  ZOL_CLASS(ZolDimAgentDimLineDragNotif);

public:
  ZolDimAgentDimLineDragNotif(ZolCommand* handle, ZolNotification* event) : _handle(handle), _event(event) {}
  // Not referenced.
  ZolCommand* GetHandle() const { return _handle; }
  ZolNotification* GetEvent() const { return _event; }

private:
  ZolCommand* _handle;
  ZolNotification* _event;
};

// ---- what the user chooses: sent by the manipulator, then asked from it. Values are int where nothing else is said.

/** The ZolExtensionLineSkeleton with the chosen anchor. */
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentExtensionLineDragNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentModifyMeasureModeNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentModifyCurvilinearRepNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentModifyTypeNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentAngleSectorNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentComplementaryAngleSectorNotif, ZolDimAgentAngleSectorNotif);
// Without a value
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentHalfDimNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentFunnelModeNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentValueOrientationNotif, ZolDimAgentManipulationNotif);

// ---- questions only

/** Alone or in which kind of system. */
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentModifyModeNotif, ZolDimAgentManipulationNotif);
/** A byte: whether a part of a curve is measured. */
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentPartialCurveNotif, ZolDimAgentManipulationNotif);
/** The ZolManipulator on the drawn dimension. */
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentRepManipulatorNotif, ZolDimAgentManipulationNotif);
// A new ZolMathPoint2D, which the asker deletes: where the drag has come to
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentDimLineDragInSheetNotif, ZolDimAgentManipulationNotif);
ZOL_DIM_AGENT_NOTIFICATION(ZolDimAgentDimLineDragInViewNotif, ZolDimAgentManipulationNotif);

/** A byte that is not 0 when the dimension cannot be measured in this mode; null for no such mode. */
class ZolDimAgentMeasureModeAvailabilityNotif : public ZolDimAgentManipulationNotif {
  ZOL_CLASS(ZolDimAgentMeasureModeAvailabilityNotif);

public:
  explicit ZolDimAgentMeasureModeAvailabilityNotif(int mode) : _mode(mode) {}
  int GetMeasureMode() const { return _mode; }

private:
  int _mode;
};

#undef ZOL_DIM_AGENT_NOTIFICATION

/** Dispatched by the layout, with the ZolDimensionSkeleton that needs the possible anchors of its extension lines. */
ZOL_NOTIFICATION(ZolDimAgentAmbiguityInfoRequest);

// ---- what the selection engine tells the command

ZOL_NOTIFICATION(ZolDimCmdSelectionNotif);
ZOL_NOTIFICATION(ZolDimCmdEndNotif);
ZOL_NOTIFICATION(ZolDimCmdMouseMovedNotif);
ZOL_NOTIFICATION(ZolDimCurveExtremityAgentNotif);

// ---- what the command is asked

/** An int: how many elements are selected. */
ZOL_NOTIFICATION(ZolDimNbSelectionNotif);
/** A ZolAnnSelection, or null. */
ZOL_NOTIFICATION(ZolDimFirstSelectionNotif);
ZOL_NOTIFICATION(ZolDimFirstSupportNotif);
ZOL_NOTIFICATION(ZolDimSecondSupportNotif);
/** An int. */
ZOL_NOTIFICATION(ZolDimSketcherModeNotif);

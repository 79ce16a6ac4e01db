#pragma once
#include "ZolManipulatorAgent.h"

/** Gives one annotation or leader the handles by which the user changes it directly. */
class ZolExtAnnotManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolExtAnnotManipAgent);

public:
  /** Who shows the handles: the selection, a selected group, or a command while it makes or edits the annotation. */
  enum ManipulationMode : int { OfSelection = 0, OfGroup = 1, InCommand = 2 };
  /** Whose undo steps the changes are: the command's, or steps of their own. */
  enum UndoMode : int { LocalUndo = 0, GlobalUndo = 1 };

  /** Shows the handles. */
  void Build() { UpdateManipulators(); }
  /** The agent no longer follows the model. */
  virtual void RemoveModelEventsCallback() = 0;
  void BeforeDeletion() override { RemoveModelEventsCallback(); }
  void RequestDelayedDestruction() override;

protected:
  ZolExtAnnotManipAgent(ZolPathElement* path, ZolBaseUnknown* element, ManipulationMode mode,
                        UndoMode undoMode);

  const ManipulationMode _mode;
  const UndoMode _undoMode;
};

#pragma once
#include "ZolBaseUnknown.h"
#include "ZolViewerEvents.h"

class ZolCommand;
class ZolPathElement;
ZOL_FORWARD(ZolISheet);

/** Ends a command that shows handles on a sheet when the application goes to another one. The command keeps it. */
class ZolSheetWatch : public ZolBaseUnknown {
  ZOL_CLASS(ZolSheetWatch);

public:
  /** The sheet is one of the path; without one there is nothing to watch. */
  ZolSheetWatch(ZolCommand* command, ZolPathElement* path);

  // ---- ZolISheetPageManager
  int OnSheetAdded(ZolISheet_var&) { return 1; }
  int OnSheetRemoved(ZolISheet_var&) { return 1; }
  int OnCurrentSheetChanged(ZolISheet_var& sheet);
  int OnSheetModified(ZolISheet_var&) { return 1; }
  int OnSheetsReordered() { return 1; }
  int OnMultiSheetModeChanged() { return 1; }
  int OnDrawingClosed() { return 1; }

private:
  const ZolWeakPointer<ZolCommand> _command;
  ZolBaseUnknown_var _sheet;
};

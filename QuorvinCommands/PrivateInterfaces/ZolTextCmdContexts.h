#pragma once

/** For what job a text command runs. */
enum eTextCmdExecutionContext : int {
  CreateTextWithLeader = 0,
  CreateFreeText = 1,
  EditText = 2,
  EditCellFromString = 3,  // a table cell, beginning with what was typed into it
  EditCell = 4,
  CreateTextInSheet = 5,  // in the view of the active working sheet
  EditLabelText = 6
};

/** While it is on, typed characters only redraw the text, and leave the cell of the table as large as it is. */
enum eQuickEditState : int { QuickEditNone = 0, QuickEditOn = 1, QuickEditOff = 2 };

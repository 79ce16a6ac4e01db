#pragma once
#include "ZolCommand.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"

/** Changes the table under edition once, makes an undo step of it, and ends. */
class ZolQelTableOneShotCmd : public ZolCommand {
public:
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

protected:
  /** The title of the undo step is a message of all these commands' catalog. */
  ZolQelTableOneShotCmd(const ZolString& name, const char* undoKey, const ZolIDftTableEditor_var& editor)
      : ZolCommand(name, ZolSharedCommand), _undoKey(undoKey), _editor(editor)
  {}
  /** Who is asked when the command is activated. */
  virtual ZolIDftTableEditor_var FindTable() const;
  /** After a failure there is no undo step. */
  virtual HRESULT Change(ZolIDftTableEditor& editor) = 0;

private:
  const char* const _undoKey;
  ZolIDftTableEditor_var _editor;
};

#define ZOL_TABLE_COMMAND(Class, undoKey)                                                                 \
  class Class : public ZolQelTableOneShotCmd {                                                            \
    ZOL_CLASS(Class);                                                                                     \
                                                                                                          \
  public:                                                                                                 \
    explicit Class(const ZolIDrwTable_var& table) : ZolQelTableOneShotCmd(ClassName(), undoKey, table) {} \
                                                                                                          \
  private:                                                                                                \
    HRESULT Change(ZolIDftTableEditor& editor) override;                                                  \
  }

ZOL_TABLE_COMMAND(ZolQelTableClearContentCmd, "ClearContent");
/** The whole table gets the current style. */
ZOL_TABLE_COMMAND(ZolQelTableClearFormatCmd, "ClearFormat");
ZOL_TABLE_COMMAND(ZolQelTableDeleteColumnCmd, "DeleteColumn");
ZOL_TABLE_COMMAND(ZolQelTableDeleteRowCmd, "DeleteRow");
/** As many as are selected, which stay selected. */
ZOL_TABLE_COMMAND(ZolQelTableInsertColumnBeforeCmd, "InsertCol");
ZOL_TABLE_COMMAND(ZolQelTableInsertRowAboveCmd, "InsertRow");
ZOL_TABLE_COMMAND(ZolQelTableInvertColumnCmd, "InvertCols");
ZOL_TABLE_COMMAND(ZolQelTableInvertRowCmd, "InvertRows");
/** Its father is the agent that lies over the table. */
ZOL_TABLE_COMMAND(ZolQelTableTransposeCmd, "TransposeTable");

#define ZOL_EDITED_TABLE_COMMAND(Class, undoKey)                      \
  class Class : public ZolQelTableOneShotCmd {                        \
    ZOL_CLASS(Class);                                                 \
                                                                      \
  public:                                                             \
    Class() : ZolQelTableOneShotCmd(ClassName(), undoKey, nullptr) {} \
                                                                      \
  private:                                                            \
    ZolIDftTableEditor_var FindTable() const override;                \
    HRESULT Change(ZolIDftTableEditor& editor) override;              \
  }

// Of the selected table, when cells of it are selected; else nothing happens.
ZOL_EDITED_TABLE_COMMAND(ZolQelTableMergeCmd, "Merge");
ZOL_EDITED_TABLE_COMMAND(ZolQelTableUnMergeCmd, "Unmerge");

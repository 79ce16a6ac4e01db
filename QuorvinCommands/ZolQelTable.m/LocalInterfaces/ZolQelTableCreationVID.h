#pragma once
#include "ZolQelVIDDialog.h"

class ZolVidCtlEditor;

/** The panel in which the user types the numbers of columns and rows of a new table. */
class ZolQelTableCreationVID : public ZolQelVIDDialog {
public:
  explicit ZolQelTableCreationVID(const ZolString& name);

  // The command's agents, which are accepted when a number was changed, and when one was confirmed with Enter

  HRESULT SetRowValueModificationAgent(ZolDialogAgent* agent) { return Keep(_rows.modified, agent); }
  HRESULT SetColumnValueModificationAgent(ZolDialogAgent* agent) { return Keep(_columns.modified, agent); }
  HRESULT SetRowEnterKeyAgent(ZolDialogAgent* agent) { return Keep(_rows.confirmed, agent); }
  HRESULT SetColumnEnterKeyAgent(ZolDialogAgent* agent) { return Keep(_columns.confirmed, agent); }

  HRESULT GetNbOfRows(int& number) { return Read(_rows, number); }
  HRESULT GetNbOfColumns(int& number) { return Read(_columns, number); }
  /** Their text is selected then. */
  HRESULT SetNbOfRows(int number) { return Write(_rows, number); }
  HRESULT SetNbOfColumns(int number) { return Write(_columns, number); }
  /** The user types there next, in place of the number. */
  HRESULT ActivateRowEditor() { return Activate(_rows); }
  HRESULT ActivateColumnEditor() { return Activate(_columns); }

private:
  struct Number {
    ZolWeakPointer<ZolVidCtlEditor> editor;
    ZolWeakPointer<ZolDialogAgent> modified, confirmed;
  };
  static HRESULT Keep(ZolWeakPointer<ZolDialogAgent>& kept, ZolDialogAgent* agent);
  static HRESULT Read(const Number& number, int& value);
  static HRESULT Write(const Number& number, int value);
  static HRESULT Activate(const Number& number);

  void BuildWidgetContainer() override;
  void AddEditor(Number& number, const ZolString& name, int column);
  /** The data is the agent to accept. */
  void Accept(ZolCommand*, ZolNotification*, void* agent);

  Number _rows, _columns;
};

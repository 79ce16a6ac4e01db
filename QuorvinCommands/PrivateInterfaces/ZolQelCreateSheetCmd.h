#pragma once
#include "ZolISheet.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;

/**
 * Adds a sheet to the drawing: at its end, or below the sheet that is selected. It looks like the first sheet, and may be
 * offered for renaming. How sheets are made is left to derived commands.
 */
class ZolQelCreateSheetCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelCreateSheetCmd);
  ZOL_CATALOG(ZolQelCreateSheetCmd, ZolStateCommand);

public:
  static constexpr int DetailSheet = 1;

  /** The kind itself in place of a pointer: anything but DetailSheet gives design sheets. */
  explicit ZolQelCreateSheetCmd(void* kind);
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  /** In the drawing; also where among the sheets. */
  virtual HRESULT CreateNewSheet(ZolBaseUnknown_var& sheet) = 0;
  /** That which belongs to a new detail sheet. For derived commands: nothing here calls it. */
  virtual HRESULT CreateDetailForNewSheet(const ZolISheet_var& sheet) = 0;
  /** Before there is any agent. */
  virtual void BeforeBuildGraph() = 0;
  virtual HRESULT GetDrawing(ZolBaseUnknown_var& drawing) = 0;

protected:
  HRESULT DoReframeSheet(const ZolBaseUnknown_var& sheet);

  /** Set by BeforeBuildGraph where the drawing itself is still to be made: the command waits for it. */
  ZolOwned<ZolDialogAgent> _workingFormAgent;
  const int _sheetKind;
  /** The new drawing came with the new sheet: none is created. It is the one that the drawing shows, unless _newSheet names
   * another. */
  unsigned char _isWorkingFormAutoCreated = 0;
  ZolISheet_var _newSheet;

private:
  void Action_CreateSheetAtEnd();
  unsigned char Action_CreateSheetFromSheet(void*);
  void Action_ReframeAndChangeSheetName();
  unsigned char Condition_WorkingFormAutoCreated(void*) { return _isWorkingFormAutoCreated; }
  void AcceptAgain();
  unsigned char Filter_SelectSheet(ZolDialogAgent*, void*);
  static HRESULT GetSheetFromAgent(ZolPathElementAgent* agent, ZolISheet_var& sheet);

  HRESULT CreateSheetAndChangeSheetName(const ZolISheet_var& reference);
  HRESULT InitializeDesignSheet(const ZolISheet_var& sheet);
  HRESULT InitializeDetailSheet(const ZolISheet_var& sheet);
  /** Of the drawing's first sheet, which is answered; null when that is the new sheet itself. */
  HRESULT CopyProperties(const ZolISheet_var& sheet, ZolISheet_var& first);
  HRESULT CopyBackgroundView(const ZolISheet_var& first);
  HRESULT MoveSheetBelowReferenceSheet(const ZolISheet_var& reference);
  void OfferNewName() const;

  ZolOwned<ZolPathElementAgent> _sheetSelectionAgent;
  ZolOwned<ZolDialogAgent> _createAtEndAgent;
};

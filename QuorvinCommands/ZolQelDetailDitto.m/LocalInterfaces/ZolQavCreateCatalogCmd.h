#pragma once
#include "ZolIDrawing.h"
#include "ZolList.h"
#include "ZolStateCommand.h"

/** Makes a catalog of the details of the drawing. The user creates the empty catalog in the dialog for new objects. */
class ZolQavCreateCatalogCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQavCreateCatalogCmd);
  ZOL_CATALOG(ZolQavCreateCatalogCmd, ZolStateCommand);

public:
  ZolQavCreateCatalogCmd() : ZolStateCommand("ZolQavCreateCatalogCmd", 0x40, ZolExclusiveCommand) {}
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

  // ---- ZolIDelegateAfterCreation
  HRESULT AfterCreation(const ZolListValZolIInstance_var& created);
  HRESULT AfterEnd() { return S_OK; }

private:
  unsigned char CanCreateCatalog(void*);
  unsigned char StartCatalogCreation(void*);
  unsigned char HasCreatedCatalog(void*) { return _isReactivated && _created.Size(); }
  unsigned char HasNoCreatedCatalog(void*) { return _isReactivated && !_created.Size(); }
  unsigned char ExportCatalog(void*);
  /** Ends the command, which no event could lead on. */
  unsigned char GiveUp();
  ZolIDrawing_var GetDrawing() const;
  static HRESULT ShowCreationError(const ZolUnicodeString& title, const ZolUnicodeString& message);

  ZolListPtrZolBaseUnknown _created;
  ZolListValZolBaseUnknown_var _handedOver;  // keeps those that came by AfterCreation
  bool _isDialogStarted = false, _isReactivated = false;
  bool _isUndoNeeded = true;
};

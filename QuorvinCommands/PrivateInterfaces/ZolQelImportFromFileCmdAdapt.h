#pragma once
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class Zol2DPointIndication;
ZOL_FORWARD(ZolIDrwPropTBManager);

/** Base of the commands that import a file into the active drawing: vector files as geometry, CSV files as a table at a point
 * that the user indicates, others as the drawing itself can. */
class ZolQelImportFromFileCmdAdapt : public ZolStateCommand {
  ZOL_CATALOG(ZolQelImportFromFileCmdAdapt, ZolStateCommand);

public:
  ~ZolQelImportFromFileCmdAdapt() override;
  int IsOtherResourceFile(int level) const override
  {
    return level > 0 ? ZolStateCommand::IsOtherResourceFile(level - 1) : 0;
  }
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;

protected:
  ZolQelImportFromFileCmdAdapt(const ZolString& name, ZolCommandMode mode);

  /** Makes the states in which the file is chosen, and gives the one in which the place of a table is indicated. */
  virtual void CreateFileSelectionStates(ZolDialogState*& indication) = 0;
  virtual ZolUnicodeString GetSelectedFilePath() = 0;
  /** Null when the active object takes no files. */
  virtual ZolBaseUnknown_var GetImportTarget() = 0;

  void OnModelRestored() override;
  bool IsCSVFileSelected();
  /** Whether a table that is higher than its place on the sheet goes on beside itself. */
  static bool IsTableAutoSplitAllowed();

private:
  unsigned char EnterAction_AcceptIfNotCsvFile(void*);
  unsigned char Cond_ValidSelectionForCsv(void*);
  unsigned char Action_ImportFromFile(void*);
  unsigned char ImportTable(const ZolUnicodeString& path);
  unsigned char ImportDrawing(const ZolBaseUnknown_var& target, const ZolUnicodeString& path);
  ZolIDrwPropTBManager_var GetToolbar() const;
  /** Blocks until the user has read it. The catalog has a title and a text by that key. */
  void Notify(const ZolString& boxName, std::uint64_t style, const ZolString& key);

  ZolOwned<ZolDialogAgent> _notCsvAgent;
  ZolOwned<Zol2DPointIndication> _csvPoint;
};

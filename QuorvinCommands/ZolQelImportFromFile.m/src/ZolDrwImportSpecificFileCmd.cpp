/*
 * Supplies the import command with a path received at construction, so no state for choosing a
 * file is needed. The constructor keeps the path only if it names a regular file, and the base
 * class reads it back through GetSelectedFilePath.
 */
#include "ZolFiles.h"
#include "ZolGiveUp.h"
#include "ZolIDrwImport2DCADFile.h"
#include "ZolQelImportFromFileCmdAdapt.h"
#include "ZolQeuEditorToolbox.h"

namespace {

/** Imports a file that is given at its start. */
class ZolDrwImportSpecificFileCmd : public ZolQelImportFromFileCmdAdapt {
  ZOL_CLASS(ZolDrwImportSpecificFileCmd);

public:
  explicit ZolDrwImportSpecificFileCmd(const ZolUnicodeString* path)
      : ZolQelImportFromFileCmdAdapt("ZolDrwImportSpecificFileCmd", ZolExclusiveCommand)
  {
    constexpr unsigned RegularFile = 0x8000;
    ZolStat64 status;
    // The order matters: a null path is never dereferenced, and the mode is read only after the
    // status call has filled it.
    const bool isFile =
        path && ZolFileStat64(path->ToUtf8().c_str(), status) == 0 && status.mode & RegularFile;
    ZOL_CHECK_TRUE(isFile, ZolGiveUp(this, "NoFile"));
    if (isFile) _path = *path;
  }

protected:
  void CreateFileSelectionStates(ZolDialogState*& indication) override
  {
    // The initial state itself serves as the indication state, so the base class's enter action
    // runs on it directly.
    indication = GetInitialState("TableCSVIndic");
  }
  ZolUnicodeString GetSelectedFilePath() override { return _path; }
  ZolBaseUnknown_var GetImportTarget() override
  {
    return ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrwImport2DCADFile>(GetEditor());
  }

private:
  ZolUnicodeString _path;
};

ZOL_REGISTER(ZolDrwImportSpecificFileCmd, Implementation, ZolStateCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolDrwImportSpecificFileCmd, const ZolUnicodeString*);

#pragma once
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

/** One selection, one gathering, one treatment: derived commands say what is selected, gathered and done. */
class ZolQelOneShotCmdAdapt : public ZolStateCommand {
public:
  void BuildGraph() override;
  /** Whether the path belongs to what is edited now, and none of its elements is locked, unless the command takes these. */
  unsigned char CheckSelectedPathAndUIActiveObject(ZolPathElement* path);

  /** Null: the current selection is treated as it stands. */
  virtual ZolPathElementAgent* CreateSelectionAgent() = 0;
  /** S_OK: the list holds something to treat; S_FALSE: nothing to do. */
  virtual HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) = 0;
  virtual HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) = 0;

protected:
  ZolQelOneShotCmdAdapt(const ZolString& name, std::uint64_t behavior, ZolCommandMode mode)
      : ZolStateCommand(name, behavior, mode)
  {}

  // Keys in the catalog of level 0; constructors of derived classes may change them.
  ZolString _undoTitleKey = "UndoTitle";
  ZolString _promptKey = "InitStateMessage";
  // Set by constructors of derived classes that deal with locks themselves.
  bool _takesLocked = false;

private:
  unsigned char Collect();
  unsigned char Process();
  unsigned char PickAgain();

  ZolOwned<ZolPathElementAgent> _agent;
  ZolListValZolBaseUnknown_var _objects;
};

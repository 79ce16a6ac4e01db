#pragma once
#include "Zol2DBaseCmd.h"
#include "Zol2DPointIndication.h"

/** Writes a note about an element or in free space: a press says what it is about, a second one where it stands. */
class ZolTestNoteCmd : public Zol2DBaseCmd {
  ZOL_CLASS(ZolTestNoteCmd);

public:
  /** With a path the note at its end is edited. */
  explicit ZolTestNoteCmd(ZolPathElement* path = nullptr);
  void BuildGraph() override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override
  {
    ++runs;
    return Zol2DBaseCmd::Cancel(from, notification);
  }
  /** Graphs that were built and commands that were cancelled. */
  static inline int runs = 0;

  const ZolISpecObject_var& GetNote() const { return _annotation; }
  const ZolListValZolBaseUnknown_var& GetTargets() const { return _targets; }
  const std::vector<int>& GetModes() const { return _modes; }
  /** As if the user had picked it. */
  void Select(const ZolPathElement& path)
  {
    _selectionAgent->SetValue(ZolTake(path.Clone()));
    _selectionAgent->SetValuation();
  }

  using Zol2DBaseCmd::ProcessSelection;

protected:
  void GetStyleTypeList(ZolListValZolUnicodeString& types) override { types.Append("Text"); }
  void ProcessAssocMode(const ZolAssProjectingMode& mode) override { _modes.push_back(mode); }
  void ShowWork() override;

private:
  unsigned char Create(void*);
  unsigned char Place(void*);
  unsigned char Keep(void*);
  unsigned char FinishOnBody(void*);
  Zol2DPointIndication* AddPoint(ZolDialogState* state, int mode);

  ZolOwned<Zol2DPointIndication> _first, _press, _move;
  std::vector<int> _modes;
};

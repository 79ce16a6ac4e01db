#pragma once
#include <memory>
#include <optional>

#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"
#include "ZolTextMatch.h"

class ZolQelFindAndReplace;
class ZolSearchedAnnotation;
class ZolVidFraDialog;

/**
 * Finds and replaces a text in the selected annotations, else in all of the active sheet. Each search goes on behind the last
 * match. When all was searched the user is told, and the next search starts again.
 */
class ZolDrwReplSubCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwReplSubCmd);
  ZOL_CATALOG(ZolDrwReplSubCmd, ZolStateCommand);

public:
  ZolDrwReplSubCmd();
  ~ZolDrwReplSubCmd() override;
  void BuildGraph() override;

  /** Shown in state 2 only. */
  void ShowWindow(int state);
  /** Nothing stays highlighted, so that the drawing may change. */
  void ResetScope();
  /** The selection, when there are annotations in it. */
  void SetScopeFromSelection();
  void CloseWindow();

protected:
  void OnModelRestored() override;

private:
  enum Mode { FindNext, ReplaceAll };

  ZolDialogAgent* CreateAgent(const char* name, ZolCommand* sender, ZolNotification* notification);
  void ActFindNext();
  void ActReplace();
  void ActReplaceAll();
  void ActCloseWindow();
  void ActFindWhatEdited();
  void OnBeforeUndoRedo(const char*, void*, ZolNotification*, void*, int);

  void TakeSelection();
  /** Or the view that is shown without one. */
  void TakeSheet();
  void CollectScope(const ZolPathElement& path);

  bool Search(Mode mode);
  void Highlight();
  void RestoreHighlight();
  /** To the next match, or to the end of the scope. */
  bool FindMatch(const ZolTextSearch& search);
  /** At the first annotation, with nothing found. */
  void Restart();
  void ReplaceCurrent();
  void TellEnd();

  ZolOwned<ZolVidFraDialog> _window;
  ZolQelFindAndReplace* _panel;
  std::vector<ZolOwned<ZolDialogAgent>> _agents;

  std::vector<ZolPathElement> _scope;
  bool _isFromSelection = false;

  // Where the search has come to
  std::size_t _annotation = 0, _string = 0;
  int _position = 0;
  std::unique_ptr<ZolSearchedAnnotation> _searched;
  std::optional<ZolTextMatch> _match;  // in the present string
  int _matchCount = 0;
};

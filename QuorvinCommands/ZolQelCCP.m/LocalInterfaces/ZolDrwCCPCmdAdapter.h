#pragma once
#include <array>

#include "ZolCCP_Actor.h"
#include "ZolDlgNotify.h"
#include "ZolOwned.h"
#include "ZolSO.h"
#include "ZolStateCommand.h"

ZOL_FORWARD(ZolIDrawing, ZolISheet);

/**
 * Base of the commands that cut and delete what is selected. Each element is checked first against the rules of drawings, with
 * the user's consent where something else hangs on it. One refusal, and nothing happens at all.
 */
class ZolDrwCCPCmdAdapter : public ZolStateCommand {
  ZOL_CLASS(ZolDrwCCPCmdAdapter);

public:
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification) override;
  void BuildGraph() override;

protected:
  ZolDrwCCPCmdAdapter(const ZolString& name, ZolCCP_Actor::DeleteType type);

  enum EntryKind : int { Warning = 0, Choice = 1, YesNo = 2 };
  /** Shows a box, with texts of the command's catalog. A warning answers false. */
  HRESULT GetUserEntry(const ZolString& titleKey, const ZolString& messageKey, int kind, bool& answer);
  /** The same under the usual title; a failure counts as a refusal. */
  bool Ask(const ZolString& messageKey, EntryKind kind = Choice);
  void Warn(const ZolString& titleKey, const ZolString& messageKey);

  // In the order of their slots
  virtual HRESULT Virtual_Activate(ZolCommand* from, ZolNotification* notification) = 0;
  /** Both answers are true before. The first says whether the command goes on, the other whether the element is cut or
   * deleted with the others. */
  virtual HRESULT Virtual_CheckElement(ZolPathElement* path, const ZolSO& checkList, bool& continues,
                                       bool& isAdded) = 0;
  /** Cuts or deletes what is selected now. */
  virtual bool Virtual_Process() = 0;
  virtual const ZolString& Virtual_GetCatalogName() = 0;

  /** The checks in these commands call it in place of the global one, so that failures are traced too. */
  static void ZolCheckFailed(const char* kind, const char* text, const char* file = __builtin_FILE(),
                             int line = __builtin_LINE());

  ZolCCP_Actor _actor;

private:
  bool Action_CheckObject(void*);
  bool Action_Process(void*);

  /** Whether the command goes on. */
  typedef bool (ZolDrwCCPCmdAdapter::*Check)(ZolPathElement& path);
  static const Check Checks[];
  bool CheckElement(ZolPathElement& path);
  bool CheckValidity(ZolPathElement& path);
  bool CheckSheet(ZolPathElement& path);
  bool CheckDetail(ZolPathElement& path);
  bool CheckView(ZolPathElement& path);
  bool CheckAreaFill(ZolPathElement& path);
  bool CheckOwnQuestions(ZolPathElement& path);

  enum Question { DetailSheetInUse, SheetIsFinal, DetailInUse, ViewWithCallouts, QuestionCount };
  /** The user answers for all elements of the kind. */
  bool AskOnce(Question question, const ZolString& messageKey);
  /** S_OK: the user is asked whether the geometry around area fills goes with them; S_FALSE: it stays. */
  HRESULT IsAskForDelSupport();
  void AddSupport(const ZolBaseUnknown_var& areaFill);
  /** Whether all its sheets would go. */
  bool IsWholeDrawingChecked(const ZolIDrawing_var& drawing) const;
  /** Whether something outside a detail sheet shows one of its details. */
  static bool IsUsedElsewhere(const ZolISheet_var& sheet);
  void EmptyLists();

  ZolOwned<ZolDlgNotify> _warningPanel, _choicePanel, _yesNoPanel;
  ZolSO _checkList, _processList;
  const bool _isSheetDeletionFinal;  // it cannot be undone

  ZolIDrawing_var _checkedDrawing;  // whose sheets were last asked for
  bool _losesAllSheets = false;

  // What the user has been asked in this run
  std::array<bool, QuestionCount> _isAsked{};
  bool _isSupportAsked = false, _deletesSupport = false;
  ZolListValZolBaseUnknown_var _notifications;
};

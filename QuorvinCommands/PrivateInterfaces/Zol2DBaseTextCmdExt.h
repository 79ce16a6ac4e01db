#pragma once
#include <optional>

#include "Zol2DBaseCmd.h"
#include "ZolUnicodeString.h"

class Zol2DPointIndication;
class Zol2DTextVIDDlg;
class ZolAgentSet;
ZOL_FORWARD(ZolIDrwLeader);

/**
 * Base of the commands for symbols with a short text on a leader: balloons and datums. A new one appears with a proposed text
 * where the user indicates the end of its leader, and follows the cursor; the next click places it and opens a panel on its text.
 * An existing one has its panel at once. Derived commands make the symbol, its text and the panel.
 */
class Zol2DBaseTextCmdExt : public Zol2DBaseCmd {
  ZOL_CLASS(Zol2DBaseTextCmdExt);
  ZOL_CATALOG(Zol2DBaseTextCmdExt, Zol2DBaseCmd);

public:
  ~Zol2DBaseTextCmdExt() override;
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override;
  /** Makes one symbol after the other until the user ends it. */
  void RepeatCommand();

protected:
  /** Without a path a symbol is created, with one that at its end is edited. */
  Zol2DBaseTextCmdExt(const ZolString& name, ZolPathElement* path);
  void HideWork() override;
  void ShowWork() override;

  // What derived commands give

  // Further agents, states and transitions; those tried before the base's own.
  virtual void AddAgents() {}
  virtual void AddStates() {}
  virtual void AddTransitions() {}
  /** From the selected element. A failure keeps the symbol from being made. */
  virtual HRESULT RetrieveReportableObject() { return S_FALSE; }
  virtual HRESULT InitDialogWindow() = 0;
  /** The text proposed for a new symbol. */
  virtual ZolUnicodeString GetLabel() = 0;
  /** Makes the symbol, which becomes the command's annotation. */
  virtual HRESULT CreateFeature(const ZolMathPoint2D& point, const ZolUnicodeString& label) = 0;
  /** Ties the leader to the element at which it points. */
  virtual HRESULT ManageLeaderAssociativity(ZolBaseUnknown_var& element, ZolIDrwLeader_var& leader);
  /** Whether the leader may end on the attachment points of annotations. */
  virtual unsigned char IsHotPointAllowed() { return 0; }
  /** Nothing for panels that hear of it themselves. */
  void RefillPanel() override;

  virtual unsigned char OnSelection(void*);
  virtual unsigned char ShowDialogWindow(void*);
  virtual unsigned char HideDialogWindow(void*);
  virtual unsigned char ChangeLocation(void*);
  virtual unsigned char RepeatMode(void*);
  virtual unsigned char Action_PointIndication(void*);
  virtual unsigned char ValidSelectionCondition(void*);
  virtual unsigned char ValidPointIndication(void*);
  virtual unsigned char CondExitCmd(void*);

  /** The next click is taken again, also after one that was refused. */
  void AwaitLeaderEnd();
  /** Makes the panel a child of the command, and builds it. */
  HRESULT BuildPanel(Zol2DTextVIDDlg* panel);
  bool IsRepeating() const { return GetBehavior() & Repeats; }

  ZolOwned<ZolPathElementAgent> _extraSelectionAgent;  // joins the selection of the leader's end
  ZolOwned<Zol2DPointIndication> _leaderIndication, _bodyIndication;
  ZolBaseUnknown_var _reportableObject;
  ZolOwned<Zol2DTextVIDDlg> _panel;
  ZolDialogState *_leaderState = nullptr, *_pointState = nullptr, *_textState = nullptr;

private:
  bool CreatePanel();
  bool CreateSelectionAgents();
  void AddCreationTransitions(ZolDialogState* warning);

  HRESULT CreateFeature(const ZolMathPoint2D& point);
  HRESULT PositionLeader();
  /** A click while the panel is open begins the next symbol. */
  bool TakeNextLeaderEnd();
  void TakeBackEdition();

  void OnTextEditChange(const char* event, void* publisher, ZolNotification*, void* data, int id);
  void OnUndoRedo(const char* event, void* publisher, ZolNotification*, void* data, int id);

  ZolOwned<Zol2DPointIndication> _moveIndication, _endIndication;
  ZolOwned<ZolDialogAgent> _okAgent, _cancelAgent, _restartAgent;
  ZolOwned<ZolAgentSet> _leaderAgents;

  /** The click at the end of the leader. */
  struct LeaderEnd {
    ZolMathPoint2D onSheet;
    int modifier = 0;
    ZolBaseUnknown_var infos;  // of a hot point
  };
  LeaderEnd ReadLeaderEnd() const;
  LeaderEnd _leaderEnd;
  /** What the base knows of a click that has ended one symbol and begins the next. */
  struct NextTarget {
    ZolListValZolBaseUnknown_var targets;
    ZolPathElement factoryPath;
    ZolAssProjectingMode projectingMode;
  };
  std::optional<NextTarget> _next;

  int _panelPlace = -1;       // in the journal, where the panel was shown first
  bool _hasTextStep = false;  // what was typed into a new symbol has an undo step of its own
  bool _isCancelled = false;  // a new symbol keeps its proposed text
};

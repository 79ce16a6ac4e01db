#pragma once
#include "ZolCommand.h"
#include "ZolDrwTextModelNotifs.h"

/**
 * Tells its father in the command tree what happens to a text by other hands: one notification a kind of event, the same
 * object each time.
 */
class ZolDrwTextModelListener : public ZolCommand {
  ZOL_CLASS(ZolDrwTextModelListener);

public:
  ZolDrwTextModelListener(ZolCommand* father, const ZolString& name) : ZolCommand(father, name) {}
  ~ZolDrwTextModelListener() override;

  /** Leaves the former text. A text that cannot be observed tells of inserted symbols only. */
  HRESULT AssociateTo(ZolBaseUnknown* textModel);
  HRESULT Disconnect();

  virtual HRESULT OnAfterRefresh() { return Relay(_afterRefresh); }
  virtual HRESULT OnAfterUndoRedo() { return Relay(_afterUndoRedo); }
  virtual HRESULT OnAfterSymbolInsertion() { return Relay(_afterSymbolInsertion); }
  virtual HRESULT OnAfterFrameModification() { return Relay(_afterFrameModif); }
  virtual HRESULT OnAfterSelectionChange() { return Relay(_afterSelectionChange); }
  virtual HRESULT OnAfterParmLinkInsertion() { return Relay(_afterParmLinkInsertion); }
  virtual HRESULT OnAfterParmLinkSelection() { return Relay(_afterParmLinkSelection); }
  virtual HRESULT OnAfterPointedParmDeleted() { return Relay(_afterPointedParmDeleted); }
  virtual HRESULT OnAfterParmIntLinkModified() { return Relay(_afterParmIntLinkModified); }
  virtual HRESULT OnAfterParmExtLinkModified() { return Relay(_afterParmExtLinkModified); }

  // What the father subscribes to, and compares with what it receives. Not referenced.

  ZolNotification* GetAfterRefreshNotification() const { return _afterRefresh; }
  ZolNotification* GetAfterUndoRedoNotification() const { return _afterUndoRedo; }
  ZolNotification* GetAfterSymbolInsertionNotification() const { return _afterSymbolInsertion; }
  ZolNotification* GetAfterFrameModifNotification() const { return _afterFrameModif; }
  ZolNotification* GetAfterSelectionChangeNotification() const { return _afterSelectionChange; }
  ZolNotification* GetAfterParmLinkInsertionNotification() const { return _afterParmLinkInsertion; }
  ZolNotification* GetAfterParmLinkSelectionNotification() const { return _afterParmLinkSelection; }
  ZolNotification* GetAfterPointedParmDeletedNotification() const { return _afterPointedParmDeleted; }
  ZolNotification* GetAfterParmIntLinkModifiedNotification() const { return _afterParmIntLinkModified; }
  ZolNotification* GetAfterParmExtLinkModifiedNotification() const { return _afterParmExtLinkModified; }

private:
  typedef ZolVar<ZolNotification> Notification;
  template <class T>
  static Notification Make()
  {
    return ZolTake<ZolNotification>(new T);
  }

  HRESULT Relay(ZolNotification* notification);
  HRESULT Leave();
  void OnEventDispatched(const char* event, void* publisher, ZolNotification* notification, void* data,
                         int id);

  ZolBaseUnknown_var _textModel;
  const Notification _afterRefresh = Make<ZolDrwTextModelAfterRefreshNotif>();
  const Notification _afterUndoRedo = Make<ZolDrwTextModelAfterUndoRedoNotif>();
  const Notification _afterSymbolInsertion = Make<ZolDrwTextModelAfterSymbolInsertionNotif>();
  const Notification _afterFrameModif = Make<ZolDrwTextModelAfterFrameModifNotif>();
  const Notification _afterSelectionChange = Make<ZolDrwTextModelAfterSelectionChangeNotif>();
  const Notification _afterParmLinkInsertion = Make<ZolDrwTextModelAfterParmLinkInsertionNotif>();
  const Notification _afterParmLinkSelection = Make<ZolDrwTextModelAfterParmLinkSelectionNotif>();
  const Notification _afterPointedParmDeleted = Make<ZolDrwTextModelAfterPointedParmDeletedNotif>();
  const Notification _afterParmIntLinkModified = Make<ZolDrwTextModelAfterParmIntLinkModifiedNotif>();
  const Notification _afterParmExtLinkModified = Make<ZolDrwTextModelAfterParmExtLinkModifiedNotif>();
};

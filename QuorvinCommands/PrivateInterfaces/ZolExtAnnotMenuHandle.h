#pragma once
#include "ZolCommand.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolPathElement.h"

class ZolDialog;
class ZolDlgContextualMenu;
class ZolDlgPushItem;

/**
 * Fills the menu of a leader's point with what can be done there. An arrow is its own leader. Derived classes know the
 * model, and do what the user chooses.
 */
class ZolExtAnnotMenuHandle : public ZolCommand {
  ZOL_CLASS(ZolExtAnnotMenuHandle);

public:
  /** Carries one value, which it gives to leaders. */
  class LeaderVisitor {
  public:
    virtual HRESULT Apply(const ZolIDrwLeader_var& leader) const = 0;
    virtual ~LeaderVisitor() = default;
  };
  class ChangeLeaderSymbol : public LeaderVisitor {
  public:
    explicit ChangeLeaderSymbol(int symbol) : _symbol(symbol) {}
    HRESULT Apply(const ZolIDrwLeader_var& leader) const override;

  private:
    int _symbol;
  };
  class ChangeMoveType : public LeaderVisitor {
  public:
    explicit ChangeMoveType(unsigned char type) : _type(type) {}
    HRESULT Apply(const ZolIDrwLeader_var& leader) const override;

  private:
    unsigned char _type;
  };

  /** The path leads to the view. The annotation is null for a leader that was selected by itself. Point 0 is where the
   * leader starts. */
  ZolExtAnnotMenuHandle(ZolCommand* father, const ZolString& name, ZolDlgContextualMenu* menu,
                        ZolPathElement* path, const ZolBaseUnknown_var& annotation,
                        const ZolIDrwLeader_var& leader, int point, unsigned char isLocalUndo);
  void Build();

  // ---- the items
  virtual void Action_AddPoint(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_MultiLeaderEnd(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_AddInterruption(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_RemovePoint(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_RemoveLeader(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_RemoveInterruption(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_MoveMode(ZolCommand* item, ZolNotification* notification, void* checkItem) = 0;
  virtual void Action_AddExtremityLink(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_ReplaceExtremityLink(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_RemoveExtremityLink(ZolCommand* item, ZolNotification* notification, void*) = 0;
  virtual void Action_SwitchAssocPosOrient(ZolCommand* item, ZolNotification* notification,
                                           void* checkItem) = 0;

  // ---- which of them are offered
  virtual unsigned char AllowRemovePoint(const ZolBaseUnknown_var& annotation,
                                         const ZolIDrwLeader_var& leader) = 0;
  virtual unsigned char AllowSymbolShape(const ZolBaseUnknown_var& annotation,
                                         const ZolIDrwLeader_var& leader, int point, ZolRawCollint& symbols);
  virtual unsigned char AllowMoveMode(const ZolBaseUnknown_var& annotation,
                                      const ZolIDrwLeader_var& leader) = 0;
  /** `isOrientation` is how the switch between the two links stands. */
  virtual void AllowExtremityLink(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader,
                                  int point, unsigned char& add, unsigned char& replace,
                                  unsigned char& remove, unsigned char& switches,
                                  unsigned char& isOrientation);
  /** For menus that have more to offer. */
  virtual void AddOtherItems(ZolDlgContextualMenu* menu, unsigned char needsSeparator) {}

protected:
  typedef void (ZolExtAnnotMenuHandle::*ItemAction)(ZolCommand* item, ZolNotification* notification,
                                                    void* data);

  unsigned char AllowAddExtremity(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader);
  unsigned char AllowRemoveLeader(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader);
  unsigned char AllowApplicationZone(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader);
  unsigned char AllowAddInterruption(const ZolBaseUnknown_var&, const ZolIDrwLeader_var&) { return 1; }

  /** What the menu was opened on: the annotation, or the leader that was selected by itself. */
  ZolBaseUnknown_var GetElement() const { return _annotation ? _annotation : ZolBaseUnknown_var(_leader); }
  /** The annotation in either case; an arrow stands for itself. */
  ZolBaseUnknown_var FindAnnotation() const;
  bool IsLastPointOfArrow() const;
  /** Half way to the next point. */
  ZolMathPoint2D ComputeNewPoint() const;

  // ---- a choice for all that is selected
  unsigned char IsNeeddedToDispatchOnCSO() const;
  /** The elements that have leaders, or are leaders. */
  std::vector<ZolIDrwEltWithLeader_var> GetSelected() const;
  /** The leaders of leaders too. S_FALSE when there was none to change. */
  HRESULT ApplyOnAllChildLeaders(const LeaderVisitor& visitor, const ZolIDrwEltWithLeader_var& element) const;
  /** The element may be a leader itself. */
  bool ApplyOnSelected(const LeaderVisitor& visitor, const ZolIDrwEltWithLeader_var& element) const;

  void RegisterUndo(const ZolString& key) const;

  const ZolVar<ZolPathElement> _path;
  const ZolBaseUnknown_var _annotation;
  const ZolIDrwLeader_var _leader;
  const int _point;
  const unsigned char _isLocalUndo;

private:
  void AddAdditions(bool canAddEnd);
  void AddRemovals(const ZolBaseUnknown_var& annotation, bool canAddEnd);
  void AddExtremityItems(const ZolBaseUnknown_var& annotation);
  void AddSymbolMenu(const ZolRawCollint& symbols);
  void AddModes(const ZolBaseUnknown_var& annotation);
  /** Before each group of items but the first. */
  void AddSeparator(const char* name);
  ZolDlgPushItem* AddItem(ZolDialog* menu, const char* name, const char* icon, ItemAction action);
  void AddCheckItem(ZolDialog* menu, const char* name, bool isChecked, ItemAction action);
  void SetLeaderEndCond(ZolCommand* item, ZolNotification* notification, void* symbol);

  ZolDlgContextualMenu* const _menu;
  ZolMathPoint2D _clickedPoint;
};

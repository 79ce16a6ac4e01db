/*
 * Adapts the leader menu of ZolExtAnnotMenuHandle to drawings by overriding its permission queries
 * and its actions. The Allow methods answer for a given leader, some of them also for a point on
 * it, while the Action methods share one callback signature and carry out an entry. For extremity
 * links, a command is started under a title, and the undo step is made under a title after the
 * link has changed.
 */
#pragma once
#include "ZolExtAnnotMenuHandle.h"

/** That of annotations and arrows in drawings. */
class ZolDrwAnnotMenuHandle : public ZolExtAnnotMenuHandle {
  ZOL_CLASS(ZolDrwAnnotMenuHandle);

public:
  using ZolExtAnnotMenuHandle::ZolExtAnnotMenuHandle;

  void Action_AddPoint(ZolCommand* item, ZolNotification* notification, void*) override;
  void Action_MultiLeaderEnd(ZolCommand*, ZolNotification*, void*) override;
  void Action_AddInterruption(ZolCommand*, ZolNotification*, void*) override;
  void Action_RemovePoint(ZolCommand*, ZolNotification*, void*) override;
  void Action_RemoveLeader(ZolCommand*, ZolNotification*, void*) override;
  void Action_RemoveInterruption(ZolCommand*, ZolNotification*, void*) override;
  /* checkItem arrives as an untyped pointer, so the compiler cannot tell when a wrong object is
     passed. */
  void Action_MoveMode(ZolCommand*, ZolNotification*, void* checkItem) override;
  void Action_AddExtremityLink(ZolCommand*, ZolNotification*, void*) override;
  void Action_ReplaceExtremityLink(ZolCommand*, ZolNotification*, void*) override;
  void Action_RemoveExtremityLink(ZolCommand*, ZolNotification*, void*) override;
  void Action_SwitchAssocPosOrient(ZolCommand*, ZolNotification*, void* checkItem) override;

  unsigned char AllowRemovePoint(const ZolBaseUnknown_var&, const ZolIDrwLeader_var& leader) override;
  unsigned char AllowSymbolShape(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader,
                                 int point, ZolRawCollint& symbols) override;
  unsigned char AllowMoveMode(const ZolBaseUnknown_var&, const ZolIDrwLeader_var& leader) override;
  /* There is no return value: five answers come back through the references, so a caller needs a
     variable for each of them. */
  void AllowExtremityLink(const ZolBaseUnknown_var& annotation, const ZolIDrwLeader_var& leader, int point,
                          unsigned char& add, unsigned char& replace, unsigned char& remove,
                          unsigned char& switches, unsigned char& isOrientation) override;

private:
  /* Reads the inherited flag at each call, so the flag must be set before the mode is asked for. */
  ZolCommandMode GetCommandMode() const { return _isLocalUndo ? ZolSharedCommand : ZolExclusiveCommand; }
  /** The leaders of the annotation that keep their direction to an element. */
  std::vector<ZolISpecObject_var> FindOrientedLeaders() const;
  void ShowChange();
  void StartLinkCommand(const char* title);
  /** Recomputes what hangs on the link, and makes the undo step. */
  void EndLinkChange(const char* title);
};

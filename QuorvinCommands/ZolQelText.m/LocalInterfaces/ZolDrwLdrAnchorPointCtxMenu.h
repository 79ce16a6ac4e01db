/*
 * Declares a command that puts check items for one leader of an annotation into a menu supplied by
 * its creator.
 */
#pragma once
#include "ZolCommand.h"
#include "ZolIDrwEltWithLeader.h"

class ZolDlgCheckItem;
class ZolDlgContextualMenu;

/** Fills the menu of the place where a leader leaves its annotation. */
class ZolDrwLdrAnchorPointCtxMenu : public ZolCommand {
  ZOL_CLASS(ZolDrwLdrAnchorPointCtxMenu);

public:
  /** Leaders are numbered from 1. */
  ZolDrwLdrAnchorPointCtxMenu(ZolCommand* father, const ZolString& name, ZolDlgContextualMenu* menu,
                              const ZolBaseUnknown_var& annotation, int leader, unsigned char isLocalUndo);

private:
  /* Both actions share this signature, so AddItem can take either; the check item travels as the
     untyped last argument. */
  typedef void (ZolDrwLdrAnchorPointCtxMenu::*ItemAction)(ZolCommand*, ZolNotification*, void* checkItem);

  void AddItems(ZolDlgContextualMenu* menu);
  void AddItem(ZolDlgContextualMenu* menu, const char* name, bool isChecked, ItemAction action);
  void Action_StandardBehavior(ZolCommand*, ZolNotification*, void* checkItem);
  void Action_AutoMode(ZolCommand*, ZolNotification*, void* checkItem);
  void EndChange(const char* title);

  /* Annotation, leader number and undo mode are fixed at construction, so another leader needs
     another command object. */
  const ZolIDrwEltWithLeader_var _element;
  const int _leader;
  const unsigned char _isLocalUndo;
};

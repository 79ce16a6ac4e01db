/*
 * Gives commands a set of virtual hooks for the events of a bar and for questions about its items.
 * A derived class overrides the ones it needs, as the event hooks do nothing by default.
 */
#pragma once
#include "ZolCommand.h"
#include "ZolIBarViewController.h"

/** Base of commands that follow a bar: they answer what concerns them. */
class ZolExtIBarViewController : public ZolCommand {
  ZOL_CLASS(ZolExtIBarViewController);

public:
  using ZolCommand::ZolCommand;

  virtual void OnItemSelected(const ZolBaseUnknown_var& item) {}
  virtual void OnActivate(const ZolBaseUnknown_var& item) {}
  virtual void OnContext(const ZolBaseUnknown_var& item) {}
  virtual void OnMoveOver(const ZolBaseUnknown_var& item) {}
  virtual void OnEndMoveOver(const ZolBaseUnknown_var& item) {}
  /* The default answer to this and the next two questions is 0, no. */
  virtual int IsSelected(const ZolBaseUnknown_var& item) { return 0; }
  virtual int IsPreSelected(const ZolBaseUnknown_var& item) { return 0; }
  virtual int IsActive(const ZolBaseUnknown_var& item) { return 0; }
};

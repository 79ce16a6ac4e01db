#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIBarViewController);

/** Who follows what the user does on a bar, and tells how its items look. */
class ZolIBarViewController : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBarViewController);

public:
  virtual void OnItemSelected(const ZolBaseUnknown_var& item) = 0;
  virtual void OnActivate(const ZolBaseUnknown_var& item) = 0;
  virtual void OnContext(const ZolBaseUnknown_var& item) = 0;
  virtual void OnMoveOver(const ZolBaseUnknown_var& item) = 0;
  virtual void OnEndMoveOver(const ZolBaseUnknown_var& item) = 0;
  virtual int IsSelected(const ZolBaseUnknown_var& item) = 0;
  virtual int IsPreSelected(const ZolBaseUnknown_var& item) = 0;
  virtual int IsActive(const ZolBaseUnknown_var& item) = 0;
};

template <class T>
struct TieZolIBarViewController : ZolTie<ZolIBarViewController, T> {
  using ZolTie<ZolIBarViewController, T>::ZolTie;
  void OnItemSelected(const ZolBaseUnknown_var& item) override { this->Target()->OnItemSelected(item); }
  void OnActivate(const ZolBaseUnknown_var& item) override { this->Target()->OnActivate(item); }
  void OnContext(const ZolBaseUnknown_var& item) override { this->Target()->OnContext(item); }
  void OnMoveOver(const ZolBaseUnknown_var& item) override { this->Target()->OnMoveOver(item); }
  void OnEndMoveOver(const ZolBaseUnknown_var& item) override { this->Target()->OnEndMoveOver(item); }
  int IsSelected(const ZolBaseUnknown_var& item) override { return this->Target()->IsSelected(item); }
  int IsPreSelected(const ZolBaseUnknown_var& item) override { return this->Target()->IsPreSelected(item); }
  int IsActive(const ZolBaseUnknown_var& item) override { return this->Target()->IsActive(item); }
};

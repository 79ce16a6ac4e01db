/*
 * Lets an element answer with the command that edits it. Callers work through the interface, and
 * the tie passes each call on to the object that implements it. The base extension answers null or
 * 0 throughout, so a derived class overrides just what it supports.
 */
#pragma once
#include "ZolCommand.h"

class ZolPathElement;
ZOL_FORWARD(ZolIEdit);

/** The double-click edit of an element. The answered command starts by its own mode. */
class ZolIEdit : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIEdit);

public:
  virtual ZolCommand* Activate(ZolPathElement* path) = 0;
  virtual ZolCommand* GetInPanelEditor(ZolPathElement* path = nullptr) = 0;
  virtual ZolCommand* GetPanelItem(ZolPathElement* path = nullptr) = 0;
  virtual void Deactivate(ZolPathElement* path = nullptr) = 0;
  virtual int IsActive(ZolPathElement* path = nullptr) = 0;
};

/* The overrides name no default for the path: C++ takes default arguments from the static type of
   the call, so a call through `ZolIEdit` gets null, while one through the tie type itself must
   give a path. */
template <class T>
struct TieZolIEdit : ZolTie<ZolIEdit, T> {
  using ZolTie<ZolIEdit, T>::ZolTie;
  ZolCommand* Activate(ZolPathElement* path) override { return this->Target()->Activate(path); }
  ZolCommand* GetInPanelEditor(ZolPathElement* path) override
  {
    return this->Target()->GetInPanelEditor(path);
  }
  ZolCommand* GetPanelItem(ZolPathElement* path) override { return this->Target()->GetPanelItem(path); }
  void Deactivate(ZolPathElement* path) override { this->Target()->Deactivate(path); }
  int IsActive(ZolPathElement* path) override { return this->Target()->IsActive(path); }
};

/** Base of the edit extensions: they have no panel of their own. */
class ZolExtIEdit : public ZolIEdit {
  ZOL_CLASS(ZolExtIEdit);

public:
  ZolCommand* Activate(ZolPathElement* path) override { return nullptr; }
  ZolCommand* GetInPanelEditor(ZolPathElement* path = nullptr) override { return nullptr; }
  ZolCommand* GetPanelItem(ZolPathElement* path = nullptr) override { return nullptr; }
  void Deactivate(ZolPathElement* path = nullptr) override {}
  int IsActive(ZolPathElement* path = nullptr) override { return 0; }
};

#pragma once
#include "ZolDialogAgent.h"

/** The items of a switch in the tool palette; one of them can be current. What a program sets values no agent, what
 * the user presses does. */
class ZolICmdSwitchAgent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolICmdSwitchAgent);

public:
  /** Identifiers start at 1. */
  virtual int AddItem(const ZolString& name, int flag, int& id) = 0;
  /** 0 and the identifier; 1 when none is current. */
  virtual int GetCurrent(int& id) = 0;
  virtual int SetCurrent(int id) = 0;
  virtual int ClearCurrent() = 0;
  virtual int SetSensitive(int id, int on) = 0;
};

/** An agent that the user values by pressing it in the tool palette. */
class ZolPaletteAgent : public ZolDialogAgent {
public:
  using ZolDialogAgent::ZolDialogAgent;
  /** False when the item is not the agent's, or insensitive. */
  virtual bool Press(const ZolString& item) = 0;
};

/** A check button of the tool palette. */
class ZolSktCheckAgent : public ZolPaletteAgent {
  ZOL_CLASS(ZolSktCheckAgent);

public:
  explicit ZolSktCheckAgent(const ZolString& resource) : ZolPaletteAgent(resource)
  {
    SetResourceID(resource);
  }
  int GetState() const { return _state; }
  void SetState(int state) { _state = state; }
  int GetSensitivity() const { return _sensitivity; }
  void SetSensitivity(int sensitivity) { _sensitivity = sensitivity; }
  bool Press(const ZolString& resource) override;

private:
  int _state = 0;
  int _sensitivity = 1;
};

class ZolSktAgentFactory {
public:
  /** Both pointers lead to one object, which DestroyAgent ends. */
  static HRESULT CreateSwitchAgent(const ZolString& name, const ZolString& resource, std::uint64_t behavior,
                                   ZolDialogAgent** agent, ZolICmdSwitchAgent** items);
  /** Takes a switch, by either of its pointers, or a check agent. */
  static void DestroyAgent(ZolBaseUnknown* agent);
};

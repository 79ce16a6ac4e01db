#pragma once
#include "ZolBaseUnknown.h"

class ZolCommand;

/** Judges the candidates of an agent, which hold the value already. */
class ZolAcquisitionFilter : public ZolBaseUnknown {
  ZOL_CLASS(ZolAcquisitionFilter);

public:
  /** True lets the candidate through. `data` is the agent's list of values, when it has one. */
  virtual unsigned char GetStatus(ZolCommand* agent, void* data);
  /** The agent that asks. */
  ZolCommand* GetCommand() const { return _agent; }

  /** What an agent calls. */
  bool Judge(ZolCommand* agent, void* data)
  {
    _agent = agent;
    return GetStatus(agent, data) != 0;
  }

private:
  ZolCommand* _agent = nullptr;
};

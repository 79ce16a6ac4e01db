#pragma once
#include "ZolDialogAgent.h"

/**
 * Several agents that sit in a state like one. The set is valued or prevaluated as soon as a member is; re-arming it
 * re-arms no member.
 */
class ZolAgentSet : public ZolDialogAgent {
  ZOL_CLASS(ZolAgentSet);

public:
  explicit ZolAgentSet(const ZolString& name = "", std::uint64_t behavior = 0)
      : ZolDialogAgent(name, behavior)
  {}
  ~ZolAgentSet() override;

  /** In the order in which they get events. */
  void AddAgent(ZolDialogAgent* agent);
  void RemoveAgent(ZolDialogAgent* agent);
  const std::vector<ZolDialogAgent*>& GetAgents() const { return _agents; }

protected:
  bool TakeEvent(ZolCommand* from, ZolNotification* event) override;
  bool TakeSelection(ZolSO* selection) override;

private:
  void JoinState(bool current) override;
  /** Offers something to the members: to each of them, or until one has taken it. */
  template <class Takes>
  bool OfferToMembers(Takes takes);

  std::vector<ZolDialogAgent*> _agents;
};

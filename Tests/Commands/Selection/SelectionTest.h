#pragma once
#include "DrawingTest.h"
#include "Zol2DBasePathElementAgent.h"
#include "ZolStateCommand.h"

/** Takes elements, one after the other, with the agent that the active view gives it. */
class ZolTestPickCmd : public ZolStateCommand {
  ZOL_CLASS(ZolTestPickCmd);

public:
  ZolTestPickCmd(const char* elementType, unsigned qelBehavior, std::uint64_t behavior)
      : ZolStateCommand("ZolTestPickCmd"),
        _elementType(elementType),
        _qelBehavior(qelBehavior),
        _behavior(behavior)
  {}
  void BuildGraph() override;
  void RequestDelayedDestruction() override;
  unsigned char Take(void*);

  Zol2DBasePathElementAgent* agent = nullptr;
  int taken = 0;

private:
  const char* _elementType;
  unsigned _qelBehavior;
  std::uint64_t _behavior;
};

/** With a command that picks. */
class SelectionTest : public DrawingTest {
protected:
  /** Its agent; null when the active view gives none. */
  Zol2DBasePathElementAgent* Start(const char* elementType = nullptr, unsigned qelBehavior = 0,
                                   std::uint64_t behavior = 0x800800);
  /** What the command takes when the user does this; null when nothing is taken. */
  ZolBaseUnknown_var Do(const std::function<void()>& act) const;
  /** The same for a press at this point of the sheet. */
  ZolBaseUnknown_var Pick(const ZolMathPoint2D& onSheet) const;

  static constexpr std::uint64_t Several = 0x840800;

  ZolBaseUnknown_WR command;
};

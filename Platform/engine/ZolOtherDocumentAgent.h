#pragma once
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolMultiDocumentCommand;

/**
 * Picks elements, in other documents too: while its state is current and the window of another document is active, a
 * command of the given class runs there and returns what is picked.
 */
class ZolOtherDocumentAgent : public ZolPathElementAgent {
  ZOL_CLASS(ZolOtherDocumentAgent);

public:
  /** The argument goes to the factory of the class. */
  ZolOtherDocumentAgent(const ZolString& name, const ZolString& commandClass, const ZolString& library,
                        void* argument, std::uint64_t behavior);
  ZolOtherDocumentAgent(const ZolString& name, const ZolString& commandClass, const ZolString& library,
                        const char* elementType, std::uint64_t behavior);
  ZolOtherDocumentAgent(const ZolString& name, const ZolString& commandClass, const ZolString& library,
                        std::nullptr_t, std::uint64_t behavior)
      : ZolOtherDocumentAgent(name, commandClass, library, static_cast<void*>(nullptr), behavior)
  {}
  ~ZolOtherDocumentAgent() override;

  /** At the end of a turn: starts and ends the commands in other windows. True when something was done. */
  static bool FollowWindows();

private:
  friend class ZolMultiDocumentCommand;
  bool FollowWindow();

  ZolString _commandClass;
  void* _argument;
  ZolBaseUnknown_WR _command;  // in the other window
};

/** Runs in another document's window for the agent that started it, and ends with the agent's state. */
class ZolMultiDocumentCommand : public ZolStateCommand {
  ZOL_CLASS(ZolMultiDocumentCommand);

public:
  ZolMultiDocumentCommand() : ZolStateCommand(ZolOwnedCommand) {}

  /** Who started it; its element types, behaviour, titles and prompt can be copied in BuildGraph. */
  ZolOtherDocumentAgent* GetCallingAgent() const;
  /** The calling agent takes the path and is valued in its own command. */
  void ReturnValue(ZolPathElement* path);

protected:
  /** That of its own window. */
  ZolFrmEditor* FindEditor() const override { return ZolCommand::FindEditor(); }

private:
  friend class ZolOtherDocumentAgent;
  ZolBaseUnknown_WR _callingAgent;
};

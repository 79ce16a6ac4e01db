#pragma once
#include <vector>

#include "ZolCommand.h"

/**
 * The life of commands: those that wait for their start, the stack of started ones, and those that have asked for
 * their destruction. Part of the engine; others go through ZolEngine.
 */
class ZolRunningCommands {
public:
  // Asked by commands

  /** At the end of the turn the command starts: by itself, or as an agent in the current state of another command. */
  static void AddStart(ZolCommand* command);
  static void RemoveStart(ZolCommand* command);
  static void AddDestruction(ZolCommand* command);
  /** Called by its destructor. */
  static void Forget(ZolCommand* command);
  /** Made by the factory of its class, as the user starts it; null without one. */
  static ZolCommand* CreateByName(const ZolString& library, const ZolString& commandClass, void* argument);
  /** 0 for what the user starts, 3 for what a running command makes. */
  static int GetStartModeOfNewCommand();
  /** Logs the failure of a life-cycle hook; the engine goes on. */
  static void Note(ZolStatusChangeRC status);

  // Steps of the end of a turn: true when something was done

  /** One end, start or resume. */
  static bool ChangeOne();
  static bool DestroyRequested();

  /** Ends a started command, after those above it. `from` is the command for which it ends. */
  static void End(ZolCommand* command, int type, ZolCommand* from = nullptr);
  /** The document is closed: what works in it ends. */
  static void EndIn(const ZolFrmEditor* editor);
  static void EndAll();
  static bool IsRunning(const ZolCommand* command);
  static ZolCommand* GetActive();
  /** From the oldest to the active one. */
  static std::vector<ZolCommand*> GetAll();

  /** While it lives, new commands count as started by the user. */
  class ByUser {
  public:
    ByUser() { ++s_depth; }
    ~ByUser() { --s_depth; }

  private:
    friend class ZolRunningCommands;
    static inline int s_depth = 0;
  };

private:
  static void Start(ZolCommand* command);
  static void Begin(ZolCommand* command, ZolCommand* from);
  static void ClearPalette(ZolCommand* command);
};

#pragma once
#include <functional>
#include <typeinfo>
#include <unordered_map>
#include <unordered_set>

#include "ZolCallbackManager.h"
#include "ZolString.h"

class ZolEngine;
class ZolFrmEditor;
class ZolStateCommand;

enum ZolCommandMode : int {
  ZolExclusiveCommand = 0,  // ends the running commands
  ZolSharedCommand = 1,     // runs on top: the one below is suspended, and resumed afterwards
  ZolOwnedCommand = 3       // never started by the engine: agents, panels, sub-commands driven by their owner
};

/** What Activate, Desactivate and Cancel answer. */
enum ZolStatusChangeRC : int {
  ZolStatusChangeDone = 0,
  ZolStatusChangeFailed = 1  // a needed service is missing
};

enum ZolNotifPropagationMode : int { ZolNotifToFather = 0, ZolNotifKept = 1 };

/** What a subscription waits for: a notification class with all derived from it, or the very class of one object. */
class ZolNotificationKind {
public:
  ZolNotificationKind(const char* className) : _className(className) {}
  ZolNotificationKind(const ZolString& className) : _className(className) {}
  ZolNotificationKind(const ZolNotification* like) : _type(like ? &typeid(*like) : nullptr) {}

  bool IsEmpty() const { return !_type && _className.IsEmpty(); }
  bool Matches(const ZolNotification* notification) const;
  bool operator==(const ZolNotificationKind&) const = default;

private:
  ZolString _className;
  const std::type_info* _type = nullptr;
};

/** In a class body: the class has a catalog of its own name. What is not there is looked up in those of its base. */
#define ZOL_CATALOG(Class, Base)                                      \
public:                                                               \
  ZolString GetResourceFilename(int level) const override             \
  {                                                                   \
    return level > 0 ? Base::GetResourceFilename(level - 1) : #Class; \
  }                                                                   \
  ZolString GetResourceClass(int level) const override                \
  {                                                                   \
    return level > 0 ? Base::GetResourceClass(level - 1) : #Class;    \
  }                                                                   \
                                                                      \
private:                                                              \
  static_assert(true)

/**
 * A node of the tree of commands, and source and target of notifications: commands, agents, panels, widgets, handles,
 * menu items. The father is known, not owned. Commands die by RequestDelayedDestruction, never by Release.
 */
class ZolCommand : public ZolEventSubscriber {
  ZOL_CLASS(ZolCommand);

public:
  ZolCommand(ZolCommand* father, const ZolString& name);
  /** The engine starts it at the end of the turn when its mode says so. A constructor changes no model: the commands that
   * it replaces still run. */
  ZolCommand(const ZolString& name, ZolCommandMode mode);
  ZolCommand(const ZolCommand&) = delete;
  ZolCommand& operator=(const ZolCommand&) = delete;
  ~ZolCommand() override;

  const ZolString& GetName() const { return _name; }
  void SetName(const ZolString& name) { _name = name; }
  ZolCommand* GetFather() const { return _father; }
  virtual void SetFather(ZolCommand* father);
  /** The editor on which it works. Not virtual: dialogs have fields that they call their editor. */
  ZolFrmEditor* GetEditor() const { return FindEditor(); }

  // Life

  ZolCommandMode GetMode() const { return _mode; }
  /** 0: started by the user. 3: started by another command, as its continuation or by its request. */
  int GetStartMode() const { return _startMode; }
  void SetStartMode(int mode) { _startMode = mode; }

  virtual ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification);
  virtual ZolStatusChangeRC Desactivate(ZolCommand* from, ZolNotification* notification);
  /** However the command ends. Who has subscribed to its ZolStateCancelNotification hears of it afterwards. */
  virtual ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification);

  /** At the end of the turn the command ends, if it runs, and is released once. Until then it gets no event. */
  virtual void RequestDelayedDestruction();
  bool IsDestructionRequested() const { return _destructionRequested; }
  /** Where the journal was when the command started. */
  int GetStartPlace() const { return _startPlace; }
  /** What the viewers show while the command is active, where no agent wishes another cursor; 0 is the usual one. */
  void SetDefaultCursor(unsigned cursor) { _defaultCursor = cursor; }
  unsigned GetDefaultCursor() const { return _defaultCursor; }
  /** Runs just before the destructor of a delayed destruction; some owners call it themselves first. */
  virtual void BeforeDeletion() {}
  /** 1: the engine shall start this command although its mode does not say so. 32: it shall repeat itself. */
  virtual void RequestStatusChange(int value);

  // Notifications

  /** At once: the callbacks of `to`, the agents that accept it from this sender, `to` itself, then its fathers until
   * somebody takes it. */
  virtual void SendNotification(ZolCommand* to, ZolNotification* notification);
  virtual ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification);

  /** The method is called when `publisher` (null: anybody) sends this command such a notification. The answer
   * identifies the subscription. */
  template <class Subscriber>
  int AddAnalyseNotificationCB(ZolCommand* publisher, const ZolNotificationKind& kind,
                               void (Subscriber::*method)(ZolCommand*, ZolNotification*, void*),
                               void* data = nullptr)
  {
    return Subscribe(publisher, kind, data, [this, method, data](ZolCommand* sender, ZolNotification* n) {
      (static_cast<Subscriber*>(this)->*method)(sender, n, data);
    });
  }
  /** Null data: whatever data was given. */
  void RemoveAnalyseNotificationCB(ZolCommand* publisher, const ZolNotificationKind& kind,
                                   void* data = nullptr);
  void RemoveAllAnalyseNotificationCB(ZolCommand* publisher);

  /** The query road: an object or value that belongs to the notification. Base: whoever sent it answers, else the
   * father. Components carry a reference for the caller; values are addresses inside the answerer. */
  virtual void* SendCommandSpecificObject(const char* className, ZolNotification* notification);
  void* SendObject(const char* className, ZolNotification* notification)
  {
    return SendCommandSpecificObject(className, notification);
  }

  // Catalog chain: a class answers its own name at level 0 and asks its base with the level less one above.

  virtual ZolString GetResourceFilename(int level) const;
  virtual ZolString GetResourceClass(int level) const;
  virtual int IsOtherResourceFile(int level) const;

  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

protected:
  /** The editor that was current at construction. */
  virtual ZolFrmEditor* FindEditor() const;

  typedef std::function<void(ZolCommand* sender, ZolNotification*)> Reaction;
  int Subscribe(ZolCommand* publisher, const ZolNotificationKind& kind, void* data, Reaction reaction,
                bool asAgent = false);
  void Unsubscribe(ZolCommand* publisher, const ZolNotificationKind& kind, void* data, bool asAgent);

  /** Calls who subscribed to this notification of this command, whatever its target: callbacks and agents, in order of
   * subscription. With `only`, the subscriptions of that command alone. Answers how many there were. */
  int Publish(ZolNotification* notification, ZolCommand* only = nullptr);
  /** What SendNotification does at once. Without `to`, the accepting agents alone. */
  void Deliver(ZolCommand* to, ZolNotification* notification);

  /** The one notification of class `N` that this command sends, made when it is first asked for. */
  template <class N>
  ZolNotification* GetOwnNotification() const
  {
    ZolNotification* const made = FindOwnNotification(N::MetaObject());
    return made ? made : _ownNotifications.emplace_back(new N);
  }
  /** Null when nobody has asked for it. */
  ZolNotification* FindOwnNotification(const ZolMetaClass* notificationClass) const;

private:
  friend class ZolEngine;
  friend class ZolRunningCommands;
  friend class ZolStateCommand;
  struct Subscription;

  /** The command's part of its start and end; state commands have more to do. */
  virtual void BeginRun(ZolCommand* from);
  virtual void ResumeRun(ZolCommand* from);
  virtual void EndRun(ZolCommand* from, int type);

  static std::vector<std::shared_ptr<Subscription>>& ListenersTo(ZolCommand* publisher);
  template <class Ends>
  void EndSubscriptions(const ZolCommand* publisher, Ends ends);
  template <class Wanted>
  static int React(ZolCommand* publisher, ZolCommand* sender, ZolNotification* notification, Wanted wanted);

  ZolString _name;
  ZolCommand* _father = nullptr;
  std::unordered_set<ZolCommand*> _children;
  ZolCommandMode _mode = ZolOwnedCommand;
  int _startMode = 0;
  bool _destructionRequested = false;
  int _startPlace = 0;
  unsigned _defaultCursor = 0;
  ZolBaseUnknown_WR _editor;
  ZolCallbackManager _callbacks;
  typedef std::vector<std::shared_ptr<Subscription>> Subscriptions;
  Subscriptions _listeners;                                         // to this command
  std::unordered_map<const ZolCommand*, Subscriptions> _listening;  // of this command, by publisher
  mutable std::vector<ZolNotification*> _ownNotifications;
};

/** Deferred deletion. */
void ZolCommandDeletion(ZolCommand* command);

#pragma once
#include <vector>

#include "ZolCommand.h"
#include "ZolUnicodeString.h"

/** A command as menus and bars know it: named, available or not, and started by a click. Found by its identifier as long
 * as it lives. */
class ZolCommandHeader : public ZolBaseUnknown {
  ZOL_CLASS(ZolCommandHeader);

public:
  ZolCommandHeader(const ZolString& id, const ZolString& name, int = 0);
  ~ZolCommandHeader() override;

  /** In the order in which they were made. */
  static const std::vector<ZolCommandHeader*>& GetAll();
  /** Null when unknown. */
  static ZolCommandHeader* GetHeaderFromList(const ZolString& id, int = 0);
  /** Null when unknown or unavailable. */
  static ZolCommand* StartCommand(const ZolString& id);
  /** The user's double-click: a command that can repeat itself does so. */
  static ZolCommand* StartRepeated(const ZolString& id);

  /** What a click does. Base: creates the command by the factory of its class. */
  virtual HRESULT Start();
  /** What the last start has made, while it lives. */
  ZolCommand* GetStartedCommand() const;

  /** The class whose factory makes the command, and the factory's argument. */
  void SetCommand(const ZolString& commandClass, const ZolString& library, void* argument = nullptr);
  const ZolString& GetCommandClass() const { return _commandClass; }
  virtual ZolString GetCommandLibrary() const { return _library; }

  const ZolString& GetID() const { return _id; }
  /** From the catalog "ZolCommandHeader", by the identifier; else the name. */
  virtual ZolUnicodeString GetTitle() const;
  virtual ZolUnicodeString GetHelp() const { return ""; }
  virtual ZolUnicodeString GetDialogLongHelp() const { return ""; }
  virtual ZolString GetIconName() const { return ""; }
  virtual ZolString GetResourceFile(int level) const { return ""; }

  void BecomeAvailable() { _available = true; }
  void BecomeUnavailable() { _available = false; }
  int IsAvailable() const { return _available; }
  /** 0 up, 3 pressed. */
  void SetCmdState(int state) { _state = state; }
  int GetCmdState() const { return _state; }

private:
  ZolString _id, _name, _commandClass, _library;
  void* _argument = nullptr;
  bool _available = true;
  int _state = 0;
  ZolBaseUnknown_WR _started;
};

#pragma once
#include "ZolCommand.h"

class ZolCommandHeader;

/** An item of a bar. The representation type tells how it is drawn; empty for a plain button. */
class ZolCmdAccess : public ZolCommand {
  ZOL_CLASS(ZolCmdAccess);

public:
  explicit ZolCmdAccess(const ZolString& name) : ZolCommand(nullptr, name) {}

  const ZolString& GetRepresentationType() const { return _representationType; }

private:
  friend class ZolAfrAccessFactory;
  ZolString _representationType;
};

/** An item that starts a command by its header. */
class ZolCmdStarter : public ZolCmdAccess {
  ZOL_CLASS(ZolCmdStarter);

public:
  ZolCmdStarter(const ZolString& name, const ZolString& headerId) : ZolCmdAccess(name), _headerId(headerId) {}

  /** Null once it is gone. */
  ZolCommandHeader* GetHeader(int = 0) const;
  /** What a press does; false when the header is not available. */
  bool Start();

  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

private:
  ZolString _headerId;
};

class ZolAfrAccessFactory {
public:
  static HRESULT SetRepresentationType(ZolCmdAccess* access, const ZolString& type);
};

/** What draws a starter sends this to it when it is pressed. */
class ZolAfrStartCommandNotification : public ZolNotification {
  ZOL_CLASS(ZolAfrStartCommandNotification);
};

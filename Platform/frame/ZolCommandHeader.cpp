/*
 * Keeps a list of the living command headers and starts commands through them. Constructor and
 * destructor enter and remove a header, lookups go through GetAll, and StartCommand and
 * StartRepeated both end in the header's virtual Start. The created command is held by a weak
 * reference, so callers get null once it has died.
 */
#include "ZolCommandHeader.h"

#include <algorithm>
#include <optional>

#include "ZolApplicationFrame.h"
#include "ZolEngine.h"
#include "ZolIRepeatableCommand.h"
#include "ZolMsgCatalog.h"
#include "ZolRunningCommands.h"
#include "ZolUserTurn.h"

ZOL_REGISTER(ZolCommandHeader, Implementation, ZolBaseUnknown, "ZolNull");

static std::vector<ZolCommandHeader*> s_headers;

ZolCommandHeader::ZolCommandHeader(const ZolString& id, const ZolString& name, int) : _id(id), _name(name)
{
  s_headers.push_back(this);
}

ZolCommandHeader::~ZolCommandHeader() { std::erase(s_headers, this); }

const std::vector<ZolCommandHeader*>& ZolCommandHeader::GetAll()
{
  ZolApplicationFrame::GetFrame();  // whose headers are the first
  return s_headers;
}

ZolCommandHeader* ZolCommandHeader::GetHeaderFromList(const ZolString& id, int)
{
  const auto& headers = GetAll();
  // Searched from the end: of two headers with one identifier the later made wins, and the earlier
  // is found again once that one is gone.
  const auto newest =
      std::find_if(headers.rbegin(), headers.rend(), [&id](const auto* header) { return header->_id == id; });
  return newest == headers.rend() ? nullptr : *newest;
}

ZolCommand* ZolCommandHeader::StartCommand(const ZolString& id)
{
  const ZolVar<ZolCommandHeader> header = GetHeaderFromList(id);
  if (!header || !header->IsAvailable() || FAILED(header->Start())) return nullptr;
  return header->GetStartedCommand();
}

ZolCommand* ZolCommandHeader::StartRepeated(const ZolString& id)
{
  // Needed here because Start leaves this mark out when a turn is already running, as the one
  // below is.
  const ZolRunningCommands::ByUser byUser;
  ZolBaseUnknown_WR started;
  {
    const ZolUserTurn turn;
    started = StartCommand(id);
    if (const ZolIRepeatableCommand_var command = started.Get()) command->RepeatCommand();
  }
  return dynamic_cast<ZolCommand*>(started.Get().GetObject());
}

void ZolCommandHeader::SetCommand(const ZolString& commandClass, const ZolString& library, void* argument)
{
  _commandClass = commandClass;
  _library = library;
  _argument = argument;
}

ZolUnicodeString ZolCommandHeader::GetTitle() const
{
  return ZolMsgCatalog::BuildMessage(ClassName(), _id, nullptr, 0, _name);
}

HRESULT ZolCommandHeader::Start()
{
  if (!_available) return E_FAIL;
  // Inside a turn a command starts it, outside the user does.
  std::optional<ZolRunningCommands::ByUser> byUser;
  // Must be asked before the turn below is opened, or a user's click would look like a start by a
  // command.
  if (!ZolEngine::IsInTurn()) byUser.emplace();
  const ZolUserTurn turn;
  ZolCommand* const command = ZolRunningCommands::CreateByName(_library, _commandClass, _argument);
  // A failed start stores null, so GetStartedCommand does not return the command of an earlier
  // one.
  _started = command;
  return command ? S_OK : E_FAIL;
}

ZolCommand* ZolCommandHeader::GetStartedCommand() const
{
  return dynamic_cast<ZolCommand*>(_started.Get().GetObject());
}

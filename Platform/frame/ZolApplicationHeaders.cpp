// The commands that the library starts by their headers. The application's own can be seen running, and do nothing.

#include "ZolCommandHeader.h"
#include "ZolFoundation.h"

namespace {

struct Header {
  const char* id;
  const char* title;
  bool stays;  // until it is ended: a dialog, or a command that waits for the user
  const char* libraryCommand = nullptr;
};

constexpr Header s_applicationHeaders[] = {
    {"OpenProperty", "Properties", true},
    {"ReframeOnHSO", "Reframe On", false},
    {"DrwTextQryLink", "Query Object Links", true, "ZolDrwTextQryLinkCmd"},
    {"DrwTextIsolAttrLink", "Isolate Attribute Links", false, "ZolDrwTextIsolAttrLinkCmd"},
    {"ZolDrwDimSystemSelectModHdr", "Dimension System Selection Mode", false},
    {"ZolDrwGoToDetailHdr", "Go To Detail", true},
    {"ZolDrwRouteLinkHdr", "Route Link", true},
};

}  // namespace

class ZolApplicationCommand : public ZolCommand {
  ZOL_CLASS(ZolApplicationCommand);

public:
  explicit ZolApplicationCommand(const Header* header)
      : ZolCommand(header->id, ZolSharedCommand), _stays(header->stays)
  {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    if (!_stays) RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  bool _stays;
};
ZOL_REGISTER(ZolApplicationCommand, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolApplicationCommand, const Header*);

static const int s_reset = ZolFoundation::AddReset(7, [] {
  static std::vector<ZolVar<ZolCommandHeader>> s_registered;
  s_registered.clear();
  for (const Header& header : s_applicationHeaders) {
    s_registered.push_back(ZolTake(new ZolCommandHeader(header.id, header.title)));
    if (header.libraryCommand)
      s_registered.back()->SetCommand(header.libraryCommand, "QuorvinCommands");
    else
      s_registered.back()->SetCommand(ZolApplicationCommand::ClassName(), ZOL_LIBRARY,
                                      const_cast<Header*>(&header));
  }
});

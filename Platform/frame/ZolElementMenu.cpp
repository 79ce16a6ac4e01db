// What a right click on a selected element offers while no command runs. A new item is a line in the table: its command, and
// which elements it is for. Handles that have a menu of their own offer that one.

#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgPushItem.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolPlainSelection.h"

namespace {

typedef ZolIDftContextualMenuInfos Infos;

/** The drawing, sheet or view does not refuse the command. */
template <auto IsRefused>
bool Accepts(const ZolBaseUnknown_var& element)
{
  const ZolIDftContextualMenuInfos_var infos = element;
  return infos && infos->IsEditable() && !((*infos).*IsRefused)();
}

struct Item {
  const char* command;  // the identifier of its header
  bool (*isOffered)(const ZolBaseUnknown_var& element);
};

// clang-format off
constexpr Item Items[] = {
    {"ZolQel2DAddViewNameTextCmd",        &Accepts<&Infos::IsViewNameTextRefused>},
    {"ZolQelCaptureDisplayAreaCmd",       &Accepts<&Infos::IsDisplayAreaCaptureRefused>},
    {"ZolQelEditDisplayAreaCmd",          &Accepts<&Infos::IsDisplayAreaEditRefused>},
    {"ZolQelRemoveDisplayAreaCmd",        &Accepts<&Infos::IsDisplayAreaRemoveRefused>},
    {"ZolQelDeleteDisplayViewHistoryCmd", &Accepts<&Infos::IsHistoryDeletionRefused>},
};
// clang-format on

/** Starts its command on what is selected. */
class CommandItem : public ZolDlgPushItem {
public:
  using ZolDlgPushItem::ZolDlgPushItem;

protected:
  UserAct GetPressAct() override
  {
    return [command = GetName()] { ZolCommandHeader::StartCommand(command); };
  }
};

void Fill(ZolDlgContextualMenu* menu, const ZolBaseUnknown_var& element)
{
  for (const Item& item : Items) {
    const ZolCommandHeader* const header = ZolCommandHeader::GetHeaderFromList(item.command);
    if (header && header->IsAvailable() && item.isOffered(element))
      (new CommandItem(menu, item.command))->SetTitle(header->GetTitle());
  }
}

}  // namespace

[[maybe_unused]] static const bool s_isKnown = (ZolPlainSelection::SetMenuFiller(&Fill), true);

/*
 * Fills a contextual menu for the anchor point of one leader, with up to two check items. The
 * constructor empties the menu it is given and adds the items that apply, ticked from the present
 * state of the annotation and the leader. Choosing one writes the new state to the annotation or
 * the leader, then EndChange announces the change and makes the undo step. The leader is kept as a
 * number and fetched again at each use.
 */
#include "ZolDrwLdrAnchorPointCtxMenu.h"

#include "ZolDlgContextualMenu.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolIDrwLeader.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQesToolbox.h"

ZOL_REGISTER(ZolDrwLdrAnchorPointCtxMenu, Implementation, ZolCommand, "ZolNull");

ZolDrwLdrAnchorPointCtxMenu::ZolDrwLdrAnchorPointCtxMenu(ZolCommand* father, const ZolString& name,
                                                         ZolDlgContextualMenu* menu,
                                                         const ZolBaseUnknown_var& annotation, int leader,
                                                         unsigned char isLocalUndo)
    : ZolCommand(father, name), _element(annotation), _leader(leader), _isLocalUndo(isLocalUndo)
{
  ZOL_ENSURE_HANDLER(_element);
  // Leaders are numbered from 1: with three leaders, 1 to 3 meet this and 0 or 4 do not.
  ZOL_ENSURE_TRUE(leader > 0 && leader <= _element->GetNumberOfLeaders());
  ZOL_ENSURE_PTR(menu);
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQesToolbox::EmptyContextualMenu(menu)));
  AddItems(menu);
}

void ZolDrwLdrAnchorPointCtxMenu::AddItems(ZolDlgContextualMenu* menu)
{
  unsigned char isSpecific = 0;
  const HRESULT hasBehavior = _element->GetAnchorBehavior(isSpecific);
  ZOL_ENSURE_TRUE(SUCCEEDED(hasBehavior));
  // Compared with S_OK itself: another success code, such as S_FALSE, passes the check above but
  // adds no item.
  if (hasBehavior == S_OK)
    AddItem(menu, "StandardBehavior", !isSpecific, &ZolDrwLdrAnchorPointCtxMenu::Action_StandardBehavior);

  ZolOwningList<ZolMathPoint2D> points;
  ZolRawCollint locations;
  _element->GetAnchorLocations(points, locations);
  // With one location or none there is nothing to choose between, so the automatic mode is not
  // offered.
  if (locations.Size() <= 1) return;
  const ZolIDrwLeader_var leader = _element->GetLeader(_leader);
  ZOL_ENSURE_HANDLER(leader);
  int used = 0, chosen = 0;
  leader->GetAnchorLocation(used, chosen);
  // A chosen location of 0 stands for automatic, which is also what Action_AutoMode writes.
  AddItem(menu, "AutoMode", !chosen, &ZolDrwLdrAnchorPointCtxMenu::Action_AutoMode);
}

void ZolDrwLdrAnchorPointCtxMenu::AddItem(ZolDlgContextualMenu* menu, const char* name, bool isChecked,
                                          ItemAction action)
{
  ZolAddCheckItem(menu, name, ZolMsgCatalog::BuildMessage(ClassName(), name), isChecked, this, action);
}

// ---- choices

void ZolDrwLdrAnchorPointCtxMenu::Action_StandardBehavior(ZolCommand*, ZolNotification*, void* checkItem)
{
  const auto* const item = static_cast<ZolDlgCheckItem*>(checkItem);
  ZOL_ENSURE_PTR(item);
  // A ticked item writes 0, not specific, the reverse of the flag, just as AddItems ticks it.
  ZOL_ENSURE_TRUE(SUCCEEDED(_element->SetAnchorBehavior(item->GetState() != ZolDlgCheck)));
  EndChange("StandardBehavior");
}

void ZolDrwLdrAnchorPointCtxMenu::Action_AutoMode(ZolCommand*, ZolNotification*, void* checkItem)
{
  const auto* const item = static_cast<ZolDlgCheckItem*>(checkItem);
  ZOL_ENSURE_PTR(item);
  const ZolIDrwLeader_var leader = _element->GetLeader(_leader);
  ZOL_ENSURE_HANDLER(leader);
  // Leaving the automatic mode pins the location in use at that moment: if that is 3, then 3
  // becomes the chosen one and the anchor stays where it is.
  leader->SetAnchorLocation(item->GetState() == ZolDlgCheck ? 0 : leader->GetUsedAnchorLocation());
  EndChange("AutoMode");
}

void ZolDrwLdrAnchorPointCtxMenu::EndChange(const char* title)
{
  ZolDrwAnnotServicesDSA::AnnotationModifyEvent(_element);
  ZolCreateUndo(_isLocalUndo, ClassName(), title);
}

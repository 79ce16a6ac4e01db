#pragma once
#include "ZolDlgCheckItem.h"
#include "ZolDlgPushItem.h"
#include "ZolDlgRadioItem.h"

// Items of menus that a command fills. It is their father, and its method is called when the user chooses one.

template <class Father>
ZolDlgPushItem* ZolAddPushItem(ZolDialog* menu, const ZolString& name, const ZolUnicodeString& title,
                               const ZolString& icon, Father* father,
                               void (Father::*method)(ZolCommand*, ZolNotification*, void*),
                               void* data = nullptr)
{
  auto* const item = new ZolDlgPushItem(menu, name);
  item->SetTitle(title);
  item->SetIconName(icon);
  item->SetFather(father);
  father->AddAnalyseNotificationCB(item, item->GetMenuIActivateNotification(), method, data);
  return item;
}

/** The method gets the item as its data. */
template <class Father>
ZolDlgCheckItem* ZolAddCheckItem(ZolDialog* menu, const ZolString& name, const ZolUnicodeString& title,
                                 bool isChecked, Father* father,
                                 void (Father::*method)(ZolCommand*, ZolNotification*, void*))
{
  auto* const item = new ZolDlgCheckItem(menu, name);
  item->SetTitle(title);
  item->SetState(isChecked ? ZolDlgCheck : ZolDlgUncheck);
  item->SetFather(father);
  father->AddAnalyseNotificationCB(item, item->GetCheckItemModifyNotification(), method, item);
  return item;
}

/** The method is called when the item is chosen, also when it was before. */
template <class Father>
ZolDlgRadioItem* ZolAddRadioItem(ZolDialog* menu, const ZolString& name, const ZolUnicodeString& title,
                                 const ZolString& icon, bool isChecked, Father* father,
                                 void (Father::*method)(ZolCommand*, ZolNotification*, void*),
                                 void* data = nullptr)
{
  auto* const item = new ZolDlgRadioItem(menu, name);
  item->SetTitle(title);
  item->SetIconName(icon);
  if (isChecked) item->SetState(ZolDlgCheck);
  item->SetFather(father);
  father->AddAnalyseNotificationCB(item, item->GetRadioItemModifyNotification(), method, data);
  return item;
}

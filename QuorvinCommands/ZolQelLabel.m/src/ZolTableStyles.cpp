/*
 * Lists the table styles of the current view's style manager, and reads or sets the current one.
 * The manager is fetched once, at construction; without it the list and the current name are empty
 * and SetCurrent returns false.
 */
#include "ZolTableStyles.h"

#include "ZolDrwAnnotationServices.h"
#include "ZolDrwStdServices.h"

static constexpr wchar_t Type[] = L"Table";

ZolTableStyles::ZolTableStyles()
{
  ZolIDftStyleManager* found = nullptr;
  ZolDrwStdServices::GetStyleManagerFromCurrentView(&found);
  // The member takes over the pointer handed out above, so no separate release is written here.
  _manager = ZolTake(found);
  ZOL_ENSURE_HANDLER(_manager);
}

ZolListValZolUnicodeString ZolTableStyles::GetNames() const
{
  ZolListValZolBaseUnknown_var styles;
  if (_manager) _manager->GetStyles(Type, styles);
  ZolListValZolUnicodeString names;
  for (const ZolIDftStyle_var style : styles) {
    // Entries that are not styles are dropped, so the result can be shorter than the manager's
    // list.
    ZOL_CHECK_HANDLER(style, continue);
    ZolUnicodeString name;
    style->GetName(name);
    names.Append(name);
  }
  return names;
}

ZolUnicodeString ZolTableStyles::GetCurrent() const
{
  ZolIDftStyle* style = nullptr;
  ZolUnicodeString name;
  if (_manager && SUCCEEDED(ZolDrwAnnotationServices::GetCurrentStyle("Table", &style)))
    ZolTake(style)->GetName(name);
  return name;
}

bool ZolTableStyles::SetCurrent(const ZolUnicodeString& name) const
{
  if (!_manager) return false;
  ZOL_CHECK_TRUE(SUCCEEDED(_manager->SetCurrentStyle(Type, name.ToWide().c_str())), return false);
  return true;
}

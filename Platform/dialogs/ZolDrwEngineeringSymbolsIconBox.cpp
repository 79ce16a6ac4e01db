/*
 * Offers a choice of symbols by tag on top of an icon box that selects by index. The tag list and
 * the icons run in parallel, so Find turns a tag into the index used for hiding and selecting.
 * UpdateWithSymbolList renews both together.
 */
#include "ZolDrwEngineeringSymbolsIconBox.h"

#include <algorithm>

#include "ZolDlgPushButton.h"

ZOL_REGISTER(ZolDrwEngineeringSymbolsIconBox, Implementation, ZolDlgIconBox, "ZolNull");

ZolDrwEngineeringSymbolsIconBox::ZolDrwEngineeringSymbolsIconBox(ZolDialog* parent, const ZolString& name,
                                                                 uint64_t style, int symbolSet)
    : ZolDlgIconBox(parent, name, style), _symbolSet(symbolSet)
{}

void ZolDrwEngineeringSymbolsIconBox::UpdateWithSymbolList(const ZolListValZolUnicodeString& tags,
                                                           int withEmptyChoice)
{
  // The old index would point into the new tags, so it is cleared before they change.
  SetSelectIndex(-1);
  for (ZolDlgPushButton* const icon : GetIcons()) icon->RequestDelayedDestruction();
  _tags.assign(tags.begin(), tags.end());
  // Tags A and B become empty, A, B, which puts A at index 1.
  if (withEmptyChoice) _tags.insert(_tags.begin(), ZolUnicodeString());
  // Buttons are created in tag order to keep index and icon in step.
  for (const ZolUnicodeString& tag : _tags) new ZolDlgPushButton(this, tag.ToString8());
}

int ZolDrwEngineeringSymbolsIconBox::Find(const ZolUnicodeString& tag) const
{
  const auto found = std::ranges::find(_tags, tag);
  // With duplicate tags the first one is found; -1 means none.
  return found == _tags.end() ? -1 : static_cast<int>(found - _tags.begin());
}

void ZolDrwEngineeringSymbolsIconBox::HideSymbol(const ZolUnicodeString& tag)
{
  const int index = Find(tag);
  if (index >= 0) GetIcons()[index]->SetVisibility(ZolDlgHide);
}

ZolUnicodeString ZolDrwEngineeringSymbolsIconBox::GetSelect() const
{
  const int index = GetSelectIndex();
  return index < 0 ? ZolUnicodeString() : _tags[index];
}

void ZolDrwEngineeringSymbolsIconBox::SetSelect(const ZolUnicodeString& tag, int notify)
{
  const int index = Find(tag);
  // An unknown tag sets the present index again, with notify passed on as usual.
  SetSelectIndex(index < 0 ? GetSelectIndex() : index, notify);
}

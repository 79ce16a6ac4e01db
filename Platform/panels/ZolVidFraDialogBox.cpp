/*
 * Makes windows that live inside a viewer and keeps a list of the docks that are hidden. A box
 * answers Enter and Escape by having the driver click the button chosen for that key, so the
 * button's own handlers do the work. The dock functions are separate from the boxes: they share
 * one list, in which an entry means hidden and no entry means shown.
 */
#include "ZolVidFraDialogBox.h"

#include <algorithm>

#include "ZolFoundation.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolViewer.h"
#include "ZolVizViewer.h"

ZOL_REGISTER(ZolVidFraDialogBox, Implementation, ZolVidFraWindow, "ZolNull");

ZolVidFraDialogBox::ZolVidFraDialogBox(const ZolVidFraBoxProperties& properties,
                                       const ZolVidFraLayoutData& layoutData)
    : ZolVidFraWindow(nullptr, properties.title.ToUtf8().c_str()),
      _properties(properties),
      _layoutData(layoutData)
{
  SetCloseButtonFlag(0);
}

void ZolVidFraDialogBox::SetDefaultButton(ZolVidCtlButton* button) { _defaultButton = button; }

ZolVidCtlButton* ZolVidFraDialogBox::GetDefaultButton() const
{
  // The reference is kept without its type, so the cast is what gives back a button, or null when
  // there is none.
  return ZolSysDynamicCast<ZolVidCtlButton>(_defaultButton.Get());
}

void ZolVidFraDialogBox::SetEscapeButton(ZolVidCtlButton* button) { _escapeButton = button; }

ZolVidCtlButton* ZolVidFraDialogBox::GetEscapeButton() const
{
  return ZolSysDynamicCast<ZolVidCtlButton>(_escapeButton.Get());
}

bool ZolVidFraDialogBox::OnUserDefault() { return ZolVidDriver::Click(GetDefaultButton()); }

bool ZolVidFraDialogBox::OnUserEscape() { return ZolVidDriver::Click(GetEscapeButton()); }

ZolVidFraDialogBox* ZolVidCreateDialog(ZolVidWidget* content, const ZolVidFraBoxProperties& properties,
                                       const ZolVidFraLayoutData& layoutData, ZolVizViewer* viewer, int)
{
  // The given viewer goes before the current one. Both checks come before the box is made, so a
  // refused call leaves no window in the list of windows.
  ZolViewer* const shownIn = viewer ? viewer->GetViewer() : ZolViewer::GetCurrentViewer();
  if (!content || !shownIn) return nullptr;
  auto* const box = new ZolVidFraDialogBox(properties, layoutData);
  // Replaces the viewer that the window constructor took, which is the current one and may differ
  // from the one asked for.
  box->SetViewer(shownIn);
  box->SetApplicativeWidget(content);
  return box;
}

namespace {

/** What is docked at one side of a viewer, and hidden. */
struct HiddenDock {
  ZolBaseUnknown_WR viewer;
  int area;
};

std::vector<HiddenDock> s_hidden;

[[maybe_unused]] const int s_reset = ZolFoundation::AddReset(2, [] { s_hidden.clear(); });

auto IsDock(int area, ZolVizViewer* viewer)
{
  return [area, viewer](const HiddenDock& dock) {
    return dock.area == area && dock.viewer.Get() == viewer->GetViewer();
  };
}

}  // namespace

int ZolVidGetDockContentVisibleFlag(int area, ZolVizViewer* viewer)
{
  // Without a viewer the answer is 0, although an unknown dock counts as shown.
  return viewer && std::none_of(s_hidden.begin(), s_hidden.end(), IsDock(area, viewer));
}

HRESULT ZolVidSetDockContentVisibleFlag(int area, int visible, ZolVizViewer* viewer, int)
{
  if (!viewer) return E_INVALIDARG;
  // Removing first keeps at most one entry for each side and viewer: hiding twice still needs only
  // one call to show again.
  std::erase_if(s_hidden, IsDock(area, viewer));
  if (!visible) s_hidden.push_back({viewer->GetViewer(), area});
  return S_OK;
}

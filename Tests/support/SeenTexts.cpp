/*
 * Watches during a test whether what the user sees has a readable text. ReadTexts installs
 * ReadEverything as the turn watcher, which goes through windows, the contextual menu and the bars
 * and collects misses in s_faults. ExpectTexts removes the watcher and turns the misses into test
 * failures, so a test calls the one before its actions and the other after them.
 */
#include "SeenTexts.h"

#include <gtest/gtest.h>

#include <set>

#include "ZolBarView.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDlgLabel.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgToggle.h"
#include "ZolDlgWindow.h"
#include "ZolMsgCatalog.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolTurnWatcher.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialogBox.h"
#include "ZolViewer.h"

/** What was wrong, each once. */
static std::set<std::string> s_faults;

// The message is the key of the set, so a widget that stays wrong over many turns is reported
// once.
static void Expect(bool isText, const ZolString& what, const ZolString& where)
{
  if (!isText) s_faults.insert(std::string(what.Text()) + " in " + where.Text());
}

/** "Delete" and "Favorite Context" are fine texts on what the program calls so, "lblBar" is none. */
static bool IsText(const ZolUnicodeString& text, const ZolString& name)
{
  const std::string_view known = name.Text();
  // A name is internal when it has no space, and has "_", "<" or a capital after its first letter.
  // The first letter is skipped because an ordinary word may start with a capital. For an empty
  // name nothing is skipped, which keeps the iterator from passing the end.
  const bool isInternal =
      known.find(' ') == known.npos && (known.find_first_of("_<") != known.npos ||
                                        std::any_of(known.begin() + !known.empty(), known.end(), isupper));
  return !text.IsEmpty() && !(isInternal && text == ZolUnicodeString(name));
}

static void Read(const ZolDialog* widget, const ZolString& window)
{
  // Leaves out everything inside a hidden widget too, whatever the visibility of its children.
  if (widget->GetVisibility() == ZolDlgHide) return;
  // An icon name or a bitmap with a width is enough; such a widget needs no text.
  const bool hasImage = !widget->GetIconName().IsEmpty() || widget->GetIconBitmap().width;
  const bool isRead = dynamic_cast<const ZolDlgWindow*>(widget) ||
                      dynamic_cast<const ZolDlgPushButton*>(widget) ||
                      dynamic_cast<const ZolDlgToggle*>(widget);
  // A label may be empty, unlike a window, button or toggle. It is checked only for showing an
  // internal name.
  const bool isLabel = dynamic_cast<const ZolDlgLabel*>(widget) && !widget->GetTitle().IsEmpty();
  if (!hasImage && (isRead || isLabel))
    Expect(IsText(widget->GetTitle(), widget->GetName()), widget->GetName(), window);
  for (int i = 0; i < widget->GetChildCount(); ++i) Read(widget->GetChildFromChildNumber(i), window);
}

// Calls itself for each item, so that submenus of any depth are read. Faults name the menu that
// directly holds the item.
static void ReadMenu(const ZolDialog* menu)
{
  for (int i = 0; i < menu->GetChildCount(); ++i) {
    const ZolDialog* const item = menu->GetChildFromChildNumber(i);
    if (!dynamic_cast<const ZolDlgSeparatorItem*>(item))
      Expect(IsText(item->GetTitle(), item->GetName()), item->GetName(), menu->GetName());
    ReadMenu(item);
  }
}

// Kinds of buttons keep their pictures in different places, and one picture anywhere will do. The
// two textures of a rectangle are joined, so the sum is empty only if both are.
static bool HasImage(const ZolVidCtlButton* button)
{
  const auto* const icon = dynamic_cast<const ZolVidCtlButtonIcon*>(button);
  const auto* const rectangle = dynamic_cast<const ZolVidCtlRect*>(button);
  return !button->GetIcon().IsEmpty() || !button->GetContent().empty() ||
         (icon && !icon->GetOffTexture().IsEmpty()) ||
         (rectangle && !(rectangle->GetTexture(0) + rectangle->GetTexture(1)).IsEmpty());
}

// Only buttons are judged here; other widgets are just passed through to reach the buttons inside
// them.
static void Read(const ZolVidWidget* widget, const ZolString& window)
{
  if (!widget->GetVisibleFlag()) return;
  if (const auto* const button = dynamic_cast<const ZolVidCtlButton*>(widget))
    Expect(HasImage(button) || IsText(button->GetLabel(), button->GetName()), button->GetName(), window);
  for (const ZolVidWidget* const content : widget->GetContent()) Read(content, window);
}

/** Small boxes in a viewer have none. */
static bool HasTitleBar(const ZolVidFraWindow* window)
{
  const auto* const box = dynamic_cast<const ZolVidFraDialogBox*>(window);
  // A window that is no dialog box counts as having a title bar; a dialog box has one if its
  // dialogType is not zero.
  return !box || box->GetProperties().dialogType;
}

static void ReadBar(const ZolListValZolBaseUnknown_var& components, const ZolString& bar)
{
  for (const ZolBaseUnknown_var& component : components) {
    // Items of a group are read under the name of the bar, however deeply groups are nested.
    if (const auto* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(component))
      ReadBar(group->GetItems(), bar);
    const auto* const item = ZolSysDynamicCast<ZolQelBarViewItem>(component);
    if (!item) continue;
    // The option name is the key of the text in the item's own catalog. An empty message means
    // that the user would see no text.
    const ZolString& name = item->GetOptionName();
    Expect(!ZolMsgCatalog::BuildMessage(item->GetCatalog(), name).IsEmpty(), name, bar);
  }
}

static void ReadEverything()
{
  for (const ZolDialog* const window : ZolDlgDriver::Windows()) Read(window, window->GetName());
  for (const ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows()) {
    if (HasTitleBar(window))
      Expect(IsText(window->GetTitle(), window->GetName()), "title", window->GetName());
    Read(window, window->GetName());
  }
  const ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  // There may be no viewer, or one without an open menu.
  if (viewer && viewer->GetContextualMenu()) ReadMenu(viewer->GetContextualMenu());
  for (const ZolBarView* const bar : ZolBarView::GetLivingBars())
    if (const auto* const model = ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel());
        model && bar->IsVisible())
      ReadBar(model->GetBarViewComponents(), bar->GetName());
}

void ReadTexts() { ZolSetTurnWatcher(&ReadEverything); }

void ExpectTexts()
{
  ZolSetTurnWatcher(nullptr);
  // The exchange leaves an empty set behind, so these faults do not show up again in the next
  // test.
  for (const std::string& fault : std::exchange(s_faults, {})) ADD_FAILURE() << "No text: " << fault;
}

#pragma once
#include <array>

#include "ViewTest.h"
#include "ZolViewerEvents.h"

class ZolFrmWindow;
class ZolQelEditFilterListItem;
class ZolVidCtlListView;
class ZolVidWidget;

/** A layout whose active view has a visualization filter and three texts, "T1" to "T3". Beside the layout's window there is one
 * that shows the view in space. */
class EditFilterTest : public ViewTest {
protected:
  EditFilterTest();
  ~EditFilterTest() override;

  /** The user selects the view and edits its filter. */
  void Start(const char* command = "ZolHostEditFilterCmd", void* argument = nullptr);

  // ---- he works in the viewer
  void Press(int text, unsigned modifiers = 0);
  static void PressFreeSpace();
  /** A button of the bar beside what is selected, by its name there. False when it is not offered. */
  static bool PressBar(const char* button);
  /** Their names. */
  static std::string ReadBar();

  // ---- and in the panels
  /** In any visible window; null when there is none. */
  static ZolVidWidget* Find(const char* name);
  static bool PressButton(const char* name);
  static bool PressRowButton(int row, const char* button, const char* list = Elements);
  /** "T1 hidden*, T2 pale 0xFF0000": what the filter does to the rows, "*" behind selected ones. The buttons of each row
   * must say the same. */
  std::string ReadRows(const char* list = Elements);
  static ZolVidCtlListView* GetList(const char* name);
  static ZolQelEditFilterListItem* GetRow(int row, const char* list = Elements);
  /** What the drawing has of the filter, in the same words. */
  std::string ReadCommitted();

  static constexpr const char* Elements = "FilteredObjects";
  static constexpr const char* ObjectFilters = "ObjectFilters";

  ZolBaseUnknown_var filterOwner;
  std::array<ZolIDrwText_var, 3> texts;
  ZolWeakPointer<ZolFrmWindow> layoutWindow, previewWindow;

private:
  std::string Describe(const ZolBaseUnknown_var& component) const;
};

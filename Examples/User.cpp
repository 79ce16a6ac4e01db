/*
 * Carries out single user actions through the drivers of the application and checks after each
 * step that it has had an effect. The scenes act first and then call Tell, which compares the
 * number of undo steps with that of its previous call.
 */
#include "User.h"

#include <cstdio>
#include <cstdlib>
#include <string_view>
#include <utility>

#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolList.h"
#include "ZolPathElement.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

void Type(const ZolUnicodeString& text)
{
  // Goes through all open windows; if none has such a field, nothing is typed and nothing is
  // reported.
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (auto* const field = dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(window, "EnterField")))
      ZolDlgDriver::Type(field, text);
}

void ClickInFreeSpace() { ZolViewerDriver::Click(ZolMathPoint2D(-40, -40)); }

void SelectAll(std::initializer_list<ZolMathPoint2D> places)
{
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  for (const ZolMathPoint2D& place : places) ZolViewerDriver::Click(place);
  // Without this, later clicks would still count as clicks with Control.
  ZolViewerDriver::SetModifiers(0);
}

void PickInTree(std::initializer_list<ZolBaseUnknown_var> path, int clicks)
{
  ZolPathElement picked;
  for (const ZolBaseUnknown_var& object : path) picked.AddChildElement(object);
  ZolEngine::PickInTree(picked, clicks);
}

ZolDialog* FindDialog(const char* name)
{
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (std::string_view(window->GetName().Text()).starts_with(name) && window->IsUsable()) return window;
  return nullptr;
}

void Tell(const char* step)
{
  ZolListValZolUnicodeString titles;
  ZolEngine::GetUndoTitles(titles);
  std::printf("%-60s undo: %s\n", step, titles.Size() ? titles[1].ToUtf8().c_str() : "-");
  static int s_stepCount = -1;
  // The new count is stored and the old one compared. The first call passes because -1 is no size;
  // 3 steps followed by 3 again end the program with exit code 1.
  if (std::exchange(s_stepCount, titles.Size()) != titles.Size()) return;
  std::fprintf(stderr, "That has changed nothing\n");
  std::exit(1);
}

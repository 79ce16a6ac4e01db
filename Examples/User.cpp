#include "User.h"

#include <cstdio>
#include <string_view>

#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolList.h"
#include "ZolViewerDriver.h"

void Type(const ZolUnicodeString& text)
{
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (auto* const field = dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(window, "EnterField")))
      ZolDlgDriver::Type(field, text);
}

void ClickInFreeSpace() { ZolViewerDriver::Click(ZolMathPoint2D(-40, -40)); }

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
}

#include <cstdlib>

#include "ZolApplicationFrame.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDrawing.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

/** Nothing has been reset yet, as other tests do it. */
static int StartTheApplication()
{
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  if (!ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0})) return 1;
  if (!ZolCommandHeader::StartCommand("OpenProperty")) return 2;
  ZolEngine::Escape();
  if (ZolEngine::Start("ZolApplicationCommand") || ZolEngine::GetActiveCommand()) return 3;
  return ZolCheckLog::Count();
}

TEST(FirstDrawing, TheApplicationIsReadyWhenItIsLoaded)
{
  GTEST_FLAG_SET(death_test_style, "threadsafe");  // in a process of its own
  EXPECT_EXIT(std::_Exit(StartTheApplication()), testing::ExitedWithCode(0), "");
}

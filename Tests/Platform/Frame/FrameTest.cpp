#include "TestCommand.h"
#include "Zol2DViewer.h"
#include "ZolApplicationFrame.h"
#include "ZolCommandHeader.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolEngine.h"
#include "ZolFrmWindow.h"
#include "ZolIRepeatableCommand.h"
#include "ZolQerBrowserManager.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

namespace {

typedef std::vector<std::string> Lines;

class FrameTest : public ZolTest {
protected:
  /** A window on a document of its own, with a 2D viewer; it is current then. */
  static ZolFrmWindow* Open(const char* name)
  {
    const ZolBaseUnknown_var shown = ZolTake(new ZolPathElement);
    auto* const window = new ZolFrmNavigGraphicWindow(name, ZolTake(new ZolFrmEditor(ZolPathElement(shown))));
    window->SetViewer(new Zol2DViewer(window, "Viewer", 0, 800, 600));
    ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(window);
    return window;
  }
  static void Close(ZolFrmWindow* window)
  {
    const ZolEngine::Turn turn;
    window->RequestDelayedDestruction();
  }
};

TEST_F(FrameTest, TheCurrentWindowBringsItsEditorAndViewer)
{
  struct Listener : ZolEventSubscriber {
    Listener()
    {
      for (const char* event : {ZolFrmWindow::WINDOW_ACTIVATED, ZolFrmWindow::WINDOW_DELETED})
        AddCallback(ZolFrmLayout::GetCurrentLayout(), event, &Listener::Hear);
    }
    void Hear(const char* event, void* publisher, ZolNotification*, void*, int)
    {
      auto* const window = static_cast<ZolFrmWindow*>(publisher);
      heard.push_back(std::string(event) + " " + window->GetName().Text() +
                      (window->GetViewer() ? "" : ", no viewer"));
    }
    Lines heard;
  } listener;

  ZolFrmWindow* const first = Open("first");
  ZolFrmWindow* const second = Open("second");
  EXPECT_EQ(second->GetEditor(), ZolFrmEditor::GetCurrentEditor());
  EXPECT_EQ(second->GetViewer(), ZolDfuViewerToolbox::GetCurrentViewer());
  EXPECT_EQ(first->GetViewer(), ZolDfuViewerToolbox::GetCurrentViewer(first->GetEditor()));
  const ZolBaseUnknown_WR gone = second;
  Close(second);
  EXPECT_FALSE(gone.Get());
  EXPECT_EQ(first->GetEditor(), ZolFrmEditor::GetCurrentEditor());
  EXPECT_EQ(1, ZolFrmLayout::GetCurrentLayout()->GetWindowList().Size());
  Close(first);
  EXPECT_FALSE(ZolFrmEditor::GetCurrentEditor());
  EXPECT_FALSE(ZolDfuViewerToolbox::GetCurrentViewer());
  EXPECT_EQ((Lines{"WINDOW_ACTIVATED first", "WINDOW_ACTIVATED second", "WINDOW_DELETED second",
                   "WINDOW_ACTIVATED first", "WINDOW_DELETED first"}),
            listener.heard);
}

TEST_F(FrameTest, CommandsEndWithTheLastWindowOfTheirDocument)
{
  ZolFrmWindow* const first = Open("first");
  auto* const second = new ZolFrmNavigGraphicWindow("second", first->GetEditor());
  ZolFrmWindow* const other = Open("other");
  ZolFrmLayout::GetCurrentLayout()->SetCurrentWindow(first);
  ZolCommand* const command = TestCommand::Start("Test");
  ZolFrmEditor* workedIn = nullptr;
  static_cast<TestCommand*>(command)->onCancel = [&] { workedIn = command->GetEditor(); };
  Close(other);
  Close(first);
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  const ZolVar<ZolFrmEditor> editor = second->GetEditor();
  Close(second);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(editor, workedIn) << "its document is still there when it is cancelled";
  EXPECT_EQ("Cancel 1", TestCommand::log.back());
  TestCommand::log.clear();
}

TEST_F(FrameTest, DoesWithoutAFrame)
{
  Open("window");
  ZolApplicationFrame::SetMissing(true);
  EXPECT_FALSE(ZolApplicationFrame::GetFrame());
  EXPECT_FALSE(ZolFrmLayout::GetCurrentLayout());
  EXPECT_FALSE(ZolDialog::GetMainWindow());
  EXPECT_TRUE(ZolFrmEditor::GetCurrentEditor()) << "the documents are still there";
  EXPECT_EQ(E_INVALIDARG, ZolDfuViewerToolbox::ReframeOnCoordinates(nullptr, 0, 1, 0, 1, 0, 0));
}

TEST_F(FrameTest, TheBusyCursorGoesWithTheTurn)
{
  {
    const ZolEngine::Turn turn;
    ZolApplicationFrame::SetBusyCursor();
    ZolApplicationFrame::SetBusyCursor();
    EXPECT_EQ(2, ZolApplicationFrame::GetBusyCursor());
  }
  EXPECT_EQ(0, ZolApplicationFrame::GetBusyCursor());
}

TEST_F(FrameTest, HeadersStartTheirCommands)
{
  ZolFrmWindow* const window = Open("window");
  Open("other");
  ZolCommand* const properties = window->StartCommand("OpenProperty");
  ASSERT_TRUE(properties);
  EXPECT_EQ(properties, ZolEngine::GetActiveCommand());
  EXPECT_EQ(window, ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow());
  EXPECT_EQ("OpenProperty", std::string(properties->GetName()));
  EXPECT_FALSE(window->StartCommand("ReframeOnHSO")) << "done at once";
  EXPECT_EQ(properties, ZolEngine::GetActiveCommand());

  ZolCommandHeader* const header = ZolCommandHeader::GetHeaderFromList("OpenProperty", 1);
  ASSERT_TRUE(header);
  header->BecomeUnavailable();
  EXPECT_FALSE(ZolCommandHeader::StartCommand("OpenProperty"));
  header->BecomeAvailable();
  EXPECT_TRUE(ZolCommandHeader::StartCommand("OpenProperty"));
  EXPECT_EQ(0, header->GetStartedCommand()->GetStartMode()) << "the user has started it";
  EXPECT_FALSE(ZolCommandHeader::StartCommand("Unknown"));
  {
    const auto own = ZolTake(new ZolCommandHeader("Own", "Own"));
    EXPECT_EQ(own, ZolCommandHeader::GetHeaderFromList("Own"));
    EXPECT_EQ(E_FAIL, own->Start()) << "without a command";
  }
  EXPECT_FALSE(ZolCommandHeader::GetHeaderFromList("Own"));
}

/** Ends at once, unless it was told to repeat itself. */
class TestRepeatable : public ZolStateCommand {
  ZOL_CLASS(TestRepeatable);

public:
  explicit TestRepeatable(void*) : ZolStateCommand("Repeatable") {}
  void BuildGraph() override
  {
    AddTransition(GetInitialState(), nullptr, Condition(&TestRepeatable::IsFirstRun));
  }
  unsigned char IsFirstRun() { return !_runs++; }
  void RepeatCommand() { SetRepeatMode(1); }

private:
  int _runs = 0;
};
ZOL_REGISTER(TestRepeatable, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIRepeatableCommand, TestRepeatable);
ZOL_FACTORY(TestRepeatable, void*);

TEST_F(FrameTest, ADoubleClickOnAHeaderRepeatsItsCommand)
{
  Open("window");
  const auto header = ZolTake(new ZolCommandHeader("Repeatable", "Repeatable"));
  header->SetCommand("TestRepeatable", "");
  EXPECT_FALSE(ZolCommandHeader::StartCommand("Repeatable"));
  EXPECT_TRUE(ZolCommandHeader::StartRepeated("Repeatable"));
  EXPECT_TRUE(ZolEngine::GetActiveCommand());
}

TEST_F(FrameTest, TheSheetBrowserComesBackWhenNobodyHidesIt)
{
  ZolFrmWindow* const window = Open("window");
  ZolQerBrowserManager::HideSheetBrowser(window);
  ZolQerBrowserManager::HideSheetBrowser(window);
  ZolQerBrowserManager::RestoreSheetBrowser(window);
  EXPECT_FALSE(window->IsSheetBrowserShown());
  ZolQerBrowserManager::RestoreSheetBrowser(window);
  EXPECT_TRUE(window->IsSheetBrowserShown());
}

}  // namespace

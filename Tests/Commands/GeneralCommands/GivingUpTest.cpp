// What the user is told when a command cannot begin or go on.

#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostCalloutEditCmd.h"
#include "ZolSettingRepository.h"

namespace {

// Starts commands under conditions in which they cannot work and checks that the user gets exactly
// one message with the reason. The first test takes away the drawing, the settings, the file or
// the selection and also expects that no command stays active and that something was logged. The
// second covers commands that need a selection and must name what to select. Messages are cleared
// before each start, so one case cannot answer for another.
class GivingUpTest : public ViewTest {};

TEST_F(GivingUpTest, ACommandThatCannotGoOnEndsAndSaysWhy)
{
  struct Case {
    const char* what;
    std::function<void()> start;
    const char* why;
  };
  ZolUnicodeString missing = "missing.svg";
  // The settings are missing only during the start and are made available again at once for the
  // cases that follow.
  const auto startWithoutSettings = [](const char* command) {
    ZolRepositories::SetAvailable("DraftingOptions", false);
    ZolEngine::Start(command);
    ZolRepositories::SetAvailable("DraftingOptions", true);
  };
  const auto startWithoutDrawing = [](const char* command) {
    // `former` holds a reference to the editor, so it can be put back after the empty one has
    // taken its place.
    const ZolVar<ZolFrmEditor> former = ZolFrmEditor::GetCurrentEditor(), empty = ZolTake(new ZolFrmEditor);
    ZolFrmEditor::SetCurrentEditor(empty);
    ZolEngine::Start(command);
    ZolFrmEditor::SetCurrentEditor(former);
  };
  const std::vector<Case> cases{
      {"an import into nothing", [&] { startWithoutDrawing("ZolQelImportFromFileCmd"); },
       "There is no drawing that takes the content of the file."},
      {"a sheet of nothing", [&] { startWithoutDrawing("ZolHostCreateSheetCmd"); },
       "The command cannot be used here."},
      {"a missing file", [&] { ZolEngine::Start("ZolDrwImportSpecificFileCmd", &missing); },
       "The file cannot be found."},
      {"views without settings", [&] { startWithoutSettings("ZolHostPrincipalViewsCmd"); },
       "The settings of the views cannot be read."},
      {"an edition of nothing",
       [] {
         const ZolEngine::Turn turn;
         new ZolHostCalloutEditCmd(nullptr);
       },
       "There is no callout to be edited."},
      {"an edition of no picture", [] { ZolEngine::Start("ZolDrwPictureEditCmd"); },
       "There is no picture to be edited."},
      {"a sheet that is not selected", [] { ZolEngine::Start("ZolQelActivateSheetCmd"); },
       "Select the sheet that is to be shown."},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    ZolDlgDriver::ClearMessages();
    c.start();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // Stops the test if there is no message, because the next line reads the first one.
    ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
    EXPECT_EQ(c.why, ZolDlgDriver::Messages()[0].text);
    EXPECT_LT(0, ZolCheckLog::Count());
    ZolCheckLog::Clear();
  }
}

TEST_F(GivingUpTest, ACommandForWhatIsSelectedSaysWhatThatIs)
{
  // The first entry spells out std::pair so that the type of the list can be deduced; the others
  // are converted to it.
  for (const auto& [header, why] :
       {std::pair("ZolQelInstantiateTemplateCmd",
                  "Select the template, label or 2D component that is to be placed."),
        {"LinkView",
         "Select one view whose position can be linked to that of its reference view, or unlinked from it."},
        {"ZolHostClippingEditCmd", "Select a view that is clipped and not locked."}}) {
    SCOPED_TRACE(header);
    ZolDlgDriver::ClearMessages();
    {
      // The turn closes before the messages are counted.
      const ZolEngine::Turn turn;
      ZolCommandHeader::StartCommand(header);
    }
    ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
    EXPECT_EQ(why, ZolDlgDriver::Messages()[0].text);
    ZolCheckLog::Clear();
  }
}

}  // namespace

/*
 * Starts commands where the drawing they need is not there and checks that none stays active. The
 * first test names dimension commands and the like directly. The second goes through the
 * registered headers, once with an empty editor and once with one that shows a product, and
 * expects a single message with a proper title from each.
 */
#include <set>

#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolPlmComponent.h"
#include "ZolTest.h"

class WithoutWindow : public ZolTest {};

TEST_F(WithoutWindow, CommandsEndAtOnce)
{
  for (const char* command : {"ZolDrwQuickDimCmd", "ZolDrwLengthDistanceDimCmd", "ZolDrwAngleDimCmd",
                              "ZolDrwRadiusDimCmd", "ZolDrwDiameterDimCmd", "ZolDrwChamferDimCmd",
                              "ZolDrwCoordDimCmd", "ZolDrwDimThreadCmd", "ZolDrw2DConstraintPanel"}) {
    EXPECT_FALSE(ZolEngine::Start(command)) << command;
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << command;
  }
}

TEST_F(WithoutWindow, WhereNoDrawingIsShownTheySayThatTheyCannotBegin)
{
  const ZolVar<ZolPlmComponent> product = ZolPlmComponent::NewProduct("Boat");
  const ZolVar<ZolFrmEditor> windows[] = {ZolTake(new ZolFrmEditor),
                                          ZolTake(new ZolFrmEditor(ZolPathElement(product)))};
  // These can work on a product, so they are skipped for the second editor but still tried with
  // the empty one.
  const std::set<std::string> forProducts{"ZolReframeOnHighlighted", "ZolQelOpenFavoriteContextCmd",
                                          "ZolQelDefineFavoriteContextCmd", "ZolQelUpgradeCmd"};
  for (const ZolVar<ZolFrmEditor>& window : windows) {
    ZolFrmEditor::SetCurrentEditor(window);
    for (const ZolVar<ZolCommandHeader> header : ZolCommandHeader::GetAll()) {
      const std::string command = header->GetCommandClass().Text();
      if (command == "ZolApplicationCommand" || (window == windows[1] && forProducts.contains(command)))
        continue;
      ZolDlgDriver::ClearMessages();
      // Starting may succeed as long as no command is active afterwards.
      EXPECT_FALSE(ZolCommandHeader::StartCommand(header->GetID()) && ZolEngine::GetActiveCommand());
      // An assertion, because the next line reads the first message.
      ASSERT_EQ(1u, ZolDlgDriver::Messages().size()) << command;
      const std::string title = ZolDlgDriver::Messages()[0].title.ToUtf8();
      // A title that begins with "Zol" would be a bare identifier instead of words for the user.
      EXPECT_TRUE(!title.empty() && !title.starts_with("Zol")) << command << " says it under " << title;
    }
  }
  // The editors go away with this test, so none of them may remain the current one.
  ZolFrmEditor::SetCurrentEditor(nullptr);
  ZolCheckLog::Clear();
}

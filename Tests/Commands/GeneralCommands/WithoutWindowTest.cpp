#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolStateCommand.h"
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

TEST_F(WithoutWindow, InAnEmptyOneTheySayThatTheyCannotBegin)
{
  const ZolVar<ZolFrmEditor> empty = ZolTake(new ZolFrmEditor);
  ZolFrmEditor::SetCurrentEditor(empty);
  std::vector<ZolString> ids;
  for (const ZolCommandHeader* header : ZolCommandHeader::GetAll()) ids.push_back(header->GetID());
  for (const ZolString& id : ids) {
    SCOPED_TRACE(id.Text());
    ZolDlgDriver::ClearMessages();
    bool waits = false;
    {
      const ZolEngine::Turn turn;
      waits = dynamic_cast<ZolStateCommand*>(ZolCommandHeader::StartCommand(id));
    }
    EXPECT_TRUE(!waits || ZolDlgDriver::Messages().size() == 1);
    const ZolCommand* const active = ZolEngine::GetActiveCommand();
    EXPECT_TRUE(!active || active->IsA() == std::string("ZolApplicationCommand"));
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }
  ZolFrmEditor::SetCurrentEditor(nullptr);
  ZolCheckLog::Clear();
}

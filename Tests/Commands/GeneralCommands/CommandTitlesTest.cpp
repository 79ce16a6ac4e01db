// What the user reads where he starts a command, and where he undoes its work.

#include <set>

#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolEngine.h"
#include "ZolUndoSteps.h"

class CommandTitlesTest : public ViewTest {};

TEST_F(CommandTitlesTest, MenusHaveOneForEachCommand)
{
  std::set<std::string> titles;
  for (const ZolCommandHeader* header : ZolCommandHeader::GetAll()) {
    const std::string title = header->GetTitle().ToUtf8();
    EXPECT_NE(title, header->GetID().Text()) << "Its place is ZolCommandHeader.txt.";
    EXPECT_TRUE(titles.insert(title).second) << "Two commands are called " << title;
  }
}

TEST_F(CommandTitlesTest, EachCommandHasOneForItsUndo)
{
  const ZolBaseUnknown_var text = AddText(0, 0);
  std::vector<ZolString> ids;
  for (const ZolCommandHeader* header : ZolCommandHeader::GetAll()) ids.push_back(header->GetID());
  for (const ZolString& id : ids)
    for (const auto& selected : {std::vector<ZolBaseUnknown_var>{}, {text}}) {
      Select(selected);
      ZolCommandHeader::StartCommand(id);
      for (; ZolCommand* const command = ZolEngine::GetActiveCommand(); ZolEngine::Escape()) {
        if (command->IsA() == std::string("ZolApplicationCommand")) continue;  // changes nothing
        const std::string title = ZolUndoSteps::GetTitleOf(command).ToUtf8();
        EXPECT_FALSE(title.empty() || title.starts_with("Zol")) << id.Text() << ": " << title;
      }
      while (ZolEngine::Undo()) continue;  // the text is there for the next one too
    }
  ZolCheckLog::Clear();  // so do some refuse to begin
}

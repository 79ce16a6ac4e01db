// Who has changed what of one element, when the user gives a command up or does a thing and does it back.

#include "TestCommand.h"
#include "ViewTest.h"
#include "ZolIAlias.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolUndoRequest.h"

namespace {

// Checks how undo tells apart the changes of a running command and those the application makes
// meanwhile to the same text. StartCommand builds a command with one agent, and Act hands it a
// closure and accepts that agent, so StartCommand has to come first. Describe turns the observed
// properties of the text into one string, and the tests compare these strings before and after the
// command is given up, undone and redone. The second test adds that a change followed by its
// reverse leaves no title in the undo list.
class AuthorsTest : public ViewTest {
protected:
  typedef std::function<void(int)> Set;

  /** Runs until it is given up. */
  void StartCommand()
  {
    command = TestCommand::Start("Test", [this](TestCommand& made) {
      agent = made.Add(new ZolDialogAgent("Agent"));
      ZolDialogState* const state = made.GetInitialState("State");
      state->AddDialogAgent(agent);
      // The state leads back to itself, so the command can act again and again until Escape. The
      // action calls whatever `act` holds at that moment, so the graph stays the same from one Act
      // to the next.
      made.AddTransition(state, state, made.IsOutputSetCondition(agent),
                         made.Do([this] { return act(), true; }));
    });
  }
  void Act(const std::function<void()>& done)
  {
    // The closure is kept in a member before the agent is accepted, because the transition reads
    // it from there.
    act = done;
    const ZolEngine::Turn turn;
    agent->Accept();
  }
  std::string Describe()
  {
    double size = 0;
    unsigned char bold = 0;
    int frame = 0;
    unsigned r = 0, g = 0, b = 0, width = 0;
    ZolUnicodeString name;
    const ZolIDrwTextProperties_var look = text;
    look->GetFontSize(size), look->GetBold(bold), look->GetFrameType(frame);
    ZolIAlias_var(text)->GetAlias(name);
    ZolVisPropertiesValues values;
    ZolIVisProperties_var(text)->GetPropertiesAtt(values, ZolVisAll, ZolVisLines);
    values.GetColor(r, g, b), values.GetWidth(width);
    std::ostringstream all;
    // `bold` is an unsigned char and would be streamed as a raw character without the cast to int.
    all << text->GetString().ToUtf8() << " size " << size << " bold " << int(bold) << " frame " << frame
        << " name " << name.ToUtf8() << " red " << r << " width " << width << " at "
        << testing::PrintToString(text->GetPosition());
    return all.str();
  }

  const ZolIDrwText_var text = AddText(0, 0);
  // Each setter turns a small number into a distinct value of one property, so the tests can tell
  // who wrote last: for 0, 1 and 2 the size becomes 3.5, 4.5 and 5.5.
  const std::vector<std::pair<const char*, Set>> properties = {
      {"size", [this](int value) { ZolIDrwTextProperties_var(text)->SetFontSize(3.5 + value); }},
      {"bold", [this](int value) { ZolIDrwTextProperties_var(text)->SetBold(value); }},
      {"frame", [this](int value) { ZolIDrwTextProperties_var(text)->SetFrameType(value); }},
      {"name",
       [this](int value) { ZolIAlias_var(text)->SetAlias(("Name " + std::to_string(value)).c_str()); }},
      {"string", [this](int value) { text->SetString(("Hello " + std::to_string(value)).c_str()); }},
      {"place", [this](int value) { text->SetPosition(value, 0); }},
      {"colour",
       [this](int value) {
         ZolVisPropertiesValues values;
         values.SetColor(value, 0, 0);
         ZolIVisProperties_var(text)->SetPropertiesAtt(values, ZolVisColor, ZolVisLines);
       }},
      {"width",
       [this](int value) {
         ZolVisPropertiesValues values;
         values.SetWidth(1 + value);
         ZolIVisProperties_var(text)->SetPropertiesAtt(values, ZolVisWidth, ZolVisLines);
       }},
  };
  TestCommand* command = nullptr;
  ZolDialogAgent* agent = nullptr;
  std::function<void()> act;
};

TEST_F(AuthorsTest, EachPropertyHasItsOwn)
{
  const std::string first = Describe();
  // Eight properties give 64 pairs, among them each property with itself, where both sides write
  // the same value.
  for (const auto& [mine, set] : properties)
    for (const auto& [theirs, setByApplication] : properties) {
      SCOPED_TRACE(std::string(mine) + " by the command, " + theirs + " by the application");
      const auto changeByApplication = [&setByApplication] {
        const ZolEngine::Turn turn;
        setByApplication(2);
        ZolUndoCommand::Create("Application");
      };
      // The application's change is first made alone, to learn what the text must look like once
      // the command's share is gone.
      changeByApplication();
      const std::string expected = Describe();
      ZolEngine::Undo();
      ASSERT_EQ(first, Describe());

      StartCommand();
      // The command writes 1, the application 2, the command 3. If both set the size, it goes 4.5,
      // 5.5, 6.5, and giving up must leave 5.5, neither the value before the command nor its last
      // one.
      Act([&] { set(1); });
      changeByApplication();
      Act([&] { set(3); });
      command->onCancel = [this] { command->ExecuteUndoAtEnd(); };
      ZolEngine::Escape();
      EXPECT_EQ(expected, Describe());
      EXPECT_EQ("[Application]", GetUndoTitles());
      ZolEngine::Undo();
      EXPECT_EQ(first, Describe());
      ZolEngine::Redo();
      EXPECT_EQ(expected, Describe());
      // The text has to be as at the start again, since the next pair compares it with `first`.
      ZolEngine::Undo();
    }
}

TEST_F(AuthorsTest, WhatIsDoneBackLeavesNoStep)
{
  for (const auto& [property, set] : properties) {
    SCOPED_TRACE(property);
    {
      // The property starts from the value of 0, so that set(1) and set(0) lead exactly back to
      // it. ClearUndo then drops this preparation, which would otherwise show up among the titles.
      const ZolEngine::Turn turn;
      set(0);
    }
    ZolEngine::ClearUndo();
    StartCommand();
    Act([&] { set(1); });
    Act([&] { set(0); });
    ZolEngine::Escape();
    EXPECT_EQ("", GetUndoTitles());
  }
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, -12}, 2, 2, 8, 15, table);
  // What is inserted at index 2 is removed at index 2, so the table ends with the rows and columns
  // it had.
  const std::pair<std::function<void()>, std::function<void()>> lines[] = {
      {[&] { table->AddRow(2); }, [&] { table->RemoveRow(2); }},
      {[&] { table->AddColumn(2); }, [&] { table->RemoveColumn(2); }}};
  for (const auto& [add, remove] : lines) {
    StartCommand();
    Act(add);
    Act(remove);
    ZolEngine::Escape();
    EXPECT_EQ("", GetUndoTitles());
  }
}

}  // namespace

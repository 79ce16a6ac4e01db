/*
 * Checks how paths are searched, how the sets of selected, preselected and highlighted elements
 * change, and what the mouse does with them when no command takes the event. The fixture builds
 * the path a, object, b, in which the middle element can be edited and moved. Tests send clicks
 * and moves through the viewer or alter the sets directly, then read the editor's sets. Several of
 * them need a turn to close, or RunPending, before deleted elements and move handles disappear.
 */
#include "EngineTest.h"
#include "ZolIEdit.h"
#include "ZolIEditMove2D.h"
#include "ZolIWorkingContext.h"
#include "ZolJournal.h"

namespace {

/** An element that can be edited and moved; a sheet or view when it has an active child. */
class TestObject : public TestElement {
  ZOL_CLASS(TestObject);

public:
  // The name "Edit" is how the double-click test recognises that editing was started by this
  // object.
  ZolCommand* Activate(ZolPathElement*) { return new TestCommand("Edit"); }
  ZolCommand* GetInPanelEditor(ZolPathElement*) { return nullptr; }
  ZolCommand* GetPanelItem(ZolPathElement*) { return nullptr; }
  void Deactivate(ZolPathElement*) {}
  int IsActive(ZolPathElement*) { return 0; }

  ZolCommand* Translate() { return nullptr; }
  // Of the four overloads for moving and rotating, this one yields an agent, so selecting the
  // object produces exactly one handle.
  ZolCommand* Translate(ZolPathElement*) { return new ZolDialogAgent("Move"); }
  ZolCommand* Rotate() { return nullptr; }
  ZolCommand* Rotate(ZolPathElement*) { return nullptr; }
  void BeginMove(ZolMathTransformation2D&) {}
  void Move(ZolMathTransformation2D&) {}
  void EndMove(ZolMathTransformation2D&) {}

  ZolBaseUnknown* GetActiveChild() { return activeChild; }
  void SheetToLocal(ZolMathPoint2D&) {}
  void LocalToSheet(ZolMathPoint2D&) {}
  // A plain pointer that holds no reference; whoever sets it must keep the child alive while the
  // path is followed.
  ZolBaseUnknown* activeChild = nullptr;
};
ZOL_REGISTER(TestObject, Implementation, TestElement, "ZolNull");
// These ties let a search by interface stop at a TestObject, whereas a plain TestElement such as a
// or b is passed over.
ZOL_TIE(ZolIEdit, TestObject);
ZOL_TIE(ZolIEditMove2D, TestObject);
ZOL_TIE(ZolIWorkingContext, TestObject);

class SelectionTest : public EngineTest {
protected:
  // Relies on the member order below: object and path are initialised before this body appends to
  // the path.
  SelectionTest()
  {
    path->AddChildElement(object);
    path->AddChildElement(b);
  }
  // Counts live objects by class name, not by purpose, so other plain dialog agents alive at that
  // moment would be counted too.
  int CountMoves() const { return ZolLiveObjects::Count(ZolDialogAgent::ClassName()); }

  ZolVar<TestObject> object = ZolTake(new TestObject);
  ZolVar<ZolPathElement> path = ZolTake(new ZolPathElement(a));  // a, object, b
};

TEST_F(SelectionTest, PathsAreWalkedSearchedAndCut)
{
  // The path holds its own walking position. After this call the first NextFatherElement gives the
  // leaf itself, and the walk ends with null above the top.
  path->InitToLeafElement();
  EXPECT_EQ(b, path->NextFatherElement());
  EXPECT_EQ(object, path->NextFatherElement());
  EXPECT_EQ(a, path->NextFatherElement());
  EXPECT_FALSE(path->NextFatherElement());
  path->InitToTopElement();
  EXPECT_EQ(a, path->NextChildElement());

  // The leaf b has no ZolIEdit, so the search goes on upwards to object. For TestElement the leaf
  // already fits, although a and object would fit as well.
  EXPECT_EQ(object, path->FindElement(ZolIEdit::ClassId()));
  EXPECT_EQ(b, path->FindElement(TestElement::ClassId())) << "nearest the leaf";
  EXPECT_TRUE(path->FindElement(a));
  const auto detail = ZolTake(new Zol2DIndication);
  path->AddBrotherElement(detail, b);
  EXPECT_EQ(detail, path->FindElement(Zol2DIndication::ClassId())) << "the leaf's brothers too";

  // Cutting at the element with ZolIEdit leaves 2 of the 3 elements. When no element has the
  // interface, as with ZolISheet, the result is null.
  const auto part = ZolTake(path->GetSubPath("ZolIEdit"));
  EXPECT_EQ(2, part->GetSize());
  EXPECT_FALSE(path->GetSubPath("ZolISheet"));
  const auto copy = ZolTake(path->Clone());
  EXPECT_TRUE(*copy == *path);
  // Turning the clone round leaves the source as it was, and the two differ because equality
  // depends on the order of the elements.
  copy->Reverse();
  EXPECT_FALSE(*copy == *path);
  EXPECT_EQ(a, copy->GetLeafElement());
  EXPECT_FALSE(path->IsNull());
  // One deleted element is enough to make the whole path null.
  b->deleted = 1;
  EXPECT_TRUE(path->IsNull());
}

TEST_F(SelectionTest, SetsTellTheirNetDifference)
{
  struct Listener : ZolEventSubscriber {
    void Hear(const char*, void*, ZolNotification* notification, void*, int)
    {
      // The cast holds because Hear is registered for ZolCSOChangeNotification alone.
      auto* const change = static_cast<ZolCSOChangeNotification*>(notification);
      heard.push_back("+" + std::to_string(change->GetAddedElements()->GetSize()) + " -" +
                      std::to_string(change->GetRemovedElements()->GetSize()));
    }
    Lines heard;
  } listener;
  ZolCSO* const selection = editor->GetCSO();
  listener.AddCallback(selection, "ZolCSOChangeNotification", &Listener::Hear);

  selection->AddElement(pathA);
  EXPECT_FALSE(selection->AddElement(ZolTake(pathA->Clone()))) << "an equal path is in it once";
  // The 0 holds the notification back. Until DispatchChange, pathB comes in, pathA goes out, and
  // path comes and goes, which cancels out; the net is "+1 -1".
  selection->AddElement(pathB, 0);
  selection->RemoveElement(pathA, 0);
  selection->AddElement(path, 0);
  selection->RemoveElement(path, 0);
  EXPECT_EQ(Lines{"+1 -0"}, std::exchange(listener.heard, {}));
  selection->DispatchChange();
  // With nothing changed since the first dispatch, the second one must stay silent.
  selection->DispatchChange();
  EXPECT_EQ(Lines{"+1 -1"}, std::exchange(listener.heard, {}));
  // GetElement counts from 1 and the index operator from 0, so both lines name the same element.
  EXPECT_EQ(pathB, selection->GetElement(1));
  EXPECT_EQ(pathB, (*selection)[0]);
  EXPECT_EQ(pathB, editor->GetHSO()->GetElement(1)) << "what is selected is highlighted";

  ZolSO others;
  others.AddElement(path);
  others.AddElement(pathA);
  // The set held pathB and is given path and pathA. It takes on exactly those two, which the
  // listener hears as "+2 -1".
  selection->AddSO(&others);
  EXPECT_EQ(Lines{"+2 -1"}, std::exchange(listener.heard, {}));
  EXPECT_EQ(2, selection->GetSize()) << "exactly the given ones";
}

TEST_F(SelectionTest, DeletedObjectsLeaveWhenTheTurnEnds)
{
  editor->GetCSO()->AddElement(path);
  editor->GetCSO()->AddElement(pathA);
  {
    const ZolEngine::Turn turn;
    b->deleted = 1;
    // The deleted element stays countable inside the turn, so code running there does not see the
    // set shrink under it.
    EXPECT_EQ(2, editor->GetCSO()->GetSize());
  }
  EXPECT_EQ(1, editor->GetCSO()->GetSize());
  EXPECT_EQ(1, editor->GetHSO()->GetSize());
}

TEST_F(SelectionTest, WhileOnlyTheMouseMovesNobodyAsksWhatIsSelected)
{
  struct Asked : TestObject {
    // Counts the questions; the counter is mutable because the overridden method is const.
    int IsNull() const override { return ++count, deleted; }
    mutable int count = 0;
  };
  const auto asked = ZolTake(new Asked);
  viewer.Click(ZolTake(new ZolPathElement(asked)));
  // The click may have asked for its own reasons, so counting starts afresh before the moves.
  asked->count = 0;
  viewer.Move(pathA);
  viewer.Move();
  EXPECT_EQ(0, asked->count);
  {
    const ZolEngine::Turn turn;
    asked->deleted = 1;
    // Two empty functions give the turn a recorded change of the element with nothing to undo,
    // unlike a turn in which the mouse merely moves.
    ZolJournal::Record(
        asked, [] {}, [] {});
  }
  EXPECT_EQ(0, editor->GetCSO()->GetSize());
  // The element is dead before it is added, and after the next mouse move at the latest it must be
  // out again.
  editor->GetCSO()->AddElement(ZolTake(new ZolPathElement(asked)));
  viewer.Move();
  EXPECT_EQ(0, editor->GetCSO()->GetSize()) << "it was deleted already";
}

TEST_F(SelectionTest, TheWorkingPathFollowsTheActiveChildren)
{
  const auto sheet = ZolTake(new TestObject), view = ZolTake(new TestObject);
  // The chain object, sheet, view gives a working path of 3 elements, though the active path set
  // below holds just the first.
  object->activeChild = sheet;
  sheet->activeChild = view;
  editor->SetUIActiveObject(ZolPathElement(object));
  ZolPathElement working;
  editor->GetWorkingPath(working);
  EXPECT_EQ(3, working.GetSize());
  EXPECT_EQ(view, working.GetLeafElement());
}

TEST_F(SelectionTest, WithoutACommandPressesSelect)
{
  // Writes the selection as letters in set order, so one comparison checks content and order
  // together. A path that is neither a nor b shows up as a question mark.
  const auto getSelected = [this] {
    std::string selected;
    for (int i = 1; i <= editor->GetCSO()->GetSize(); ++i) {
      const ZolBaseUnknown* const element = editor->GetCSO()->GetElement(i);
      selected += element->IsEqual(pathA) ? 'a' : element->IsEqual(pathB) ? 'b' : '?';
    }
    return selected;
  };
  viewer.Move(pathB);
  EXPECT_EQ(1, editor->GetPSO()->GetSize());
  viewer.Click(pathA);
  EXPECT_EQ("a", getSelected());
  // With Control a click toggles: "a" becomes "ab" when b is clicked, and "b" when a is clicked
  // again. A click on nothing keeps the set, while the same click without Control empties it.
  viewer.modifiers = ZolMouseEvent::Control;
  viewer.Click(pathB);
  EXPECT_EQ("ab", getSelected());
  viewer.Click(pathA);
  EXPECT_EQ("b", getSelected());
  viewer.Click();
  EXPECT_EQ("b", getSelected());
  viewer.modifiers = 0;
  viewer.Click();
  EXPECT_EQ("", getSelected());
}

TEST_F(SelectionTest, SelectedElementsCanBeMovedUntilACommandStarts)
{
  // The list maker captures nothing, so it can reach this list only because it is static. Being
  // static, it has to be cleared for a repeated run.
  static std::vector<std::size_t> lists;
  lists.clear();
  ZolEngine::SetAgentListMaker(
      [](const std::vector<ZolCommand*>& agents) { lists.push_back(agents.size()); });
  viewer.Click(path);
  viewer.modifiers = ZolMouseEvent::Control;
  viewer.Click(pathA);  // cannot be moved
  EXPECT_EQ(1, CountMoves());
  Start("Test");
  EXPECT_EQ(1, CountMoves()) << "the command itself";
  ZolEngine::Escape();
  EXPECT_EQ(1, CountMoves()) << "asked for again";
  ZolCommand* const move = ZolEngine::Drag(path);
  ASSERT_TRUE(move);
  EXPECT_EQ("Move", std::string(move->GetName()));
  // The 0 in the middle stands for the started command, during which no handles are offered;
  // before and after it there is one.
  EXPECT_EQ((std::vector<std::size_t>{1, 1, 0, 1, 1}), lists);
  // The maker is set for the whole engine, so it is taken out before other tests run.
  ZolEngine::SetAgentListMaker(nullptr);
}

TEST_F(SelectionTest, ACommandIsNotOfferedWhatTheFormerOneTookBack)
{
  TestCommand* const former = Start("former");
  editor->GetCSO()->AddElement(pathB);
  // Runs when the start of the next command cancels this one, while pathB is still selected. The
  // selection must lose it before pick is registered as a client, or pick would be valued with a
  // deleted element.
  former->onCancel = [&] { b->deleted = 1; };
  ZolPathElementAgent* pick = nullptr;
  Start("next", [&](TestCommand& command) {
    pick = command.Add(new ZolPathElementAgent("Pick"));
    command.GetInitialState()->AddDialogAgent(pick);
    command.AddCSOClient(pick);
  });
  EXPECT_FALSE(pick->IsOutputSet());
}

TEST_F(SelectionTest, WithTheLastWindowTheHandlesGo)
{
  viewer.Click(path);
  EXPECT_EQ(1, CountMoves());
  ZolFrmEditor::SetCurrentEditor(nullptr);
  // Losing the current editor does not remove the handle within the call; the pending work does.
  ZolEngine::RunPending();
  EXPECT_EQ(0, CountMoves());
}

TEST_F(SelectionTest, ADoubleClickThatNoCommandTakesEdits)
{
  viewer.under = path;
  // The leaf b cannot be edited, so the double click goes to object, the next element above it.
  viewer.Send<ZolEdit>();
  ASSERT_TRUE(ZolEngine::GetActiveCommand()) << "the deepest element that can be edited";
  EXPECT_EQ("Edit", std::string(ZolEngine::GetActiveCommand()->GetName()));
  EXPECT_EQ(0, ZolEngine::GetActiveCommand()->GetStartMode());

  ZolPathElementAgent* sheets = nullptr;
  TestCommand* const command = Start("Test", [&](TestCommand& command) {
    // An agent that listens to double clicks and accepts a TestObject takes the event first, so
    // the running command stays active.
    sheets = command.Add(new ZolPathElementAgent("Sheets", "TestObject", ZolDialogAgent::OnDoubleClick));
    command.GetInitialState()->AddDialogAgent(sheets);
  });
  viewer.Send<ZolEdit>();
  EXPECT_TRUE(sheets->GetValue());
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  // No element of the path fits this type, so the agent lets the double click pass and editing
  // starts in place of the command.
  sheets->SetElementType("ZolISheet");
  viewer.Send<ZolEdit>();
  EXPECT_NE(command, ZolEngine::GetActiveCommand());
  EXPECT_FALSE(ZolEngine::DoubleClick(pathA));
}

}  // namespace

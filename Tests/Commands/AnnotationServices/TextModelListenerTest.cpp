/*
 * Tests a listener that turns the callbacks of a text model into notifications for an owning
 * command. TextOwner stores what it receives, and Heard() hands out the class names while emptying
 * that store, so a check sees just what came since the previous one. The listener follows one
 * model at a time: AssociateTo switches it over, and Disconnect or its destruction ends the link.
 */
#include "DrawingTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDrwTextModelListener.h"
#include "ZolDrwTextNotifications.h"
#include "ZolEngine.h"
#include "ZolIVrnParm.h"
#include "ZolParmServices.h"

/** Who edits a text, and notes what it is told. */
class TextOwner : public ZolCommand {
public:
  TextOwner() : ZolCommand(nullptr, "TextOwner") {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    heard.push_back(notification);
    return ZolNotifKept;
  }
  std::vector<ZolVar<ZolNotification>> heard;
};

class TextModelListener : public DrawingTest {
protected:
  /** The classes of what was heard since the last call. */
  std::vector<std::string> Heard()
  {
    std::vector<std::string> classes;
    // The exchange empties the store in the same step, and the list it returns lives until the
    // loop is over.
    for (const ZolVar<ZolNotification>& notification : std::exchange(owner.heard, {}))
      classes.push_back(notification->IsA());
    return classes;
  }
  typedef std::vector<std::string> Classes;

  TextOwner owner;
  // Declared after the owner, so it is destroyed before the command whose address it was given.
  ZolVar<ZolDrwTextModelListener> listener =
      ZolTake(new ZolDrwTextModelListener(&owner, "TextEditorModelListener"));
  const ZolIDrwText_var text = AddText(10, 10);
};

TEST_F(TextModelListener, TheOwnerHearsWhatHappensToItsText)
{
  EXPECT_EQ(S_OK, listener->AssociateTo(text));
  ZolAnnotationDriver::InsertSymbol(text, "<DIAMETER>");
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterSymbolInsertionNotif"}, Heard());
  const ZolIVrnParm_var length =
      ZolTake(ZolParmDictionary::GetVolatileFactory()->CreateLength("Length", 0.02));
  ZolAnnotationDriver::InsertLink(text, length);
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterParmLinkInsertionNotif"}, Heard());
  ZolEngine::Undo();
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterUndoRedoNotif"}, Heard());
  text->SetString("Goodbye");
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterRefreshNotif"}, Heard());
  ZolAnnotationDriver::SelectText(text, 0, 2);
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterSelectionChangeNotif"}, Heard());

  ZolAnnotationDriver::InsertSymbol(text, "<SQUARE>");
  ZolAnnotationDriver::InsertSymbol(text, "<SQUARE>");
  // The objects are compared here, so the store is read directly. The listener sends one and the
  // same notification object for both insertions; a receiver that keeps it holds no separate
  // record of each.
  ASSERT_EQ(2u, owner.heard.size());
  EXPECT_EQ(listener->GetAfterSymbolInsertionNotification(), owner.heard[0]);
  EXPECT_EQ(owner.heard[0], owner.heard[1]);
}

TEST_F(TextModelListener, AFormerTextIsNotHeardAnyMore)
{
  const ZolIDrwText_var other = AddText(60, 40, "Other");
  listener->AssociateTo(text);
  EXPECT_EQ(S_OK, listener->AssociateTo(other));
  text->SetString("Changed");
  EXPECT_EQ(Classes{}, Heard());
  other->SetString("Changed");
  EXPECT_EQ(1u, Heard().size());

  // A null model is refused, yet the former association is gone as well: the next change of the
  // other text is not heard, and Disconnect finds nothing to undo.
  EXPECT_EQ(E_UNEXPECTED, listener->AssociateTo(nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  other->SetString("Changed again");
  EXPECT_EQ(Classes{}, Heard());
  EXPECT_EQ(E_UNEXPECTED, listener->Disconnect());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));

  listener->AssociateTo(text);
  // Dropping the last reference must end the listening without a call of Disconnect.
  listener = nullptr;
  text->SetString("Nobody listens");
  EXPECT_EQ(Classes{}, Heard());
}

TEST_F(TextModelListener, OtherTextModelsTellOfSymbols)
{
  ZolCallbackManager model;
  EXPECT_EQ(S_OK, listener->AssociateTo(&model));
  // A callback of an unknown name is passed over in silence.
  model.DispatchCallbacks("ZolSomethingElse", &model);
  EXPECT_EQ(Classes{}, Heard());
  model.DispatchCallbacks(ZolDrwTextNotifications::OnAfterSymbolInsertion(), &model);
  EXPECT_EQ(Classes{"ZolDrwTextModelAfterSymbolInsertionNotif"}, Heard());
  EXPECT_EQ(S_OK, listener->Disconnect());
  EXPECT_EQ(0, model.GetCallbackCount());
}

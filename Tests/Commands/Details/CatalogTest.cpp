/*
 * Runs the command that creates a catalog and checks the content of the catalogs, the messages
 * shown and what can be undone. The neighbours driver settles beforehand which dialog appears and
 * how many objects it makes, so it has to be set before Start. Read puts all catalogs into one
 * string for comparison. One test goes without the dialog and hands the new object to the command
 * itself.
 */
#include "DetailsTest.h"
#include "ZolCatalogObject.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAlias.h"
#include "ZolIDelegateAfterCreation.h"
#include "ZolIInstance.h"
#include "ZolKnowledge.h"
#include "ZolNeighboursDriver.h"
#include "ZolQavCreateCatalogCmd.h"

class CatalogTest : public DetailsTest {
protected:
  static void Start() { ZolEngine::Start("ZolQavCreateCatalogCmd"); }
  /** All catalogs with what is in them. */
  static std::string Read()
  {
    std::string all;
    // A catalog without content gives "[ ]", while no catalog at all gives "".
    for (const ZolCatalogObject* const catalog : ZolCatalogObject::GetAll()) {
      all += "[";
      for (const ZolUnicodeString& name : catalog->GetContent()) all += " " + name.ToUtf8();
      all += " ]";
    }
    return all;
  }
};

TEST_F(CatalogTest, ItHoldsTheDetailsOfTheDrawing)
{
  ZolKnowledgeType::Add("UXBCLG_LibraryReference");
  for (const bool isNewDialog : {false, true}) {
    SCOPED_TRACE(isNewDialog);
    ZolNeighboursDriver::SetNewPLMNewUI(isNewDialog);
    Start();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ("[ Parts Parts/Bolt Parts/Nut ]", Read());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", Read());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ("[ Parts Parts/Bolt Parts/Nut ]", Read());
    // Takes the catalog away again, since the runs below expect no catalog and an empty undo list.
    EXPECT_TRUE(ZolEngine::Undo());

    for (const int count : {0, 2}) {  // he cancels the dialog; it makes more than was asked for
      ZolNeighboursDriver::SetNewObjects(count);
      Start();
      EXPECT_FALSE(ZolEngine::GetActiveCommand());
      EXPECT_EQ("", Read());
      EXPECT_EQ("", GetUndoTitles());
    }
    // The next pass of the outer loop begins with a run that needs one new object.
    ZolNeighboursDriver::SetNewObjects(1);
  }
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(CatalogTest, ItIsKeptUntilItIsFilledAlsoWhenNobodyElseKeepsIt)
{
  ZolNeighboursDriver::SetNewObjects(0);
  {
    const ZolEngine::Turn turn;
    const ZolIDelegateAfterCreation_var command = new ZolQavCreateCatalogCmd;
    EXPECT_EQ(E_FAIL, command->AfterCreation({}));
    // The list is a temporary that ends with this statement, so the test keeps no handle on the
    // catalog until the turn closes. The failure with an empty list just before does not use the
    // command up.
    EXPECT_EQ(S_OK, command->AfterCreation({ZolIInstance_var(ZolTake(new ZolCatalogObject))}));
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[Catalog Creation]", GetUndoTitles());
}

TEST_F(CatalogTest, TheUserIsToldWhyThereCannotBeOne)
{
  // Nothing is put back between the cases. The drawing is still unsaved when the names clash, yet
  // the clash is reported, and so is the lack of a detail sheet after it.
  const struct {
    std::function<void()> prepare;
    const char* message;
  } cases[] = {
      {[this] { ZolDrawingDriver::SetSaved(drawing, 0); },
       "The current representation is not saved.\n You need to save it before creating \n the catalog.\n"},
      {[this] { ZolIAlias_var(nut)->SetAlias("Bolt"); },
       "You need to give a different name to each detail sheet \n as well as to each 2D Component under a "
       "given sheet \n before creating the catalog \n"},
      {[this] { Delete(parts); },
       "You need to create at least one detail sheet \n in your representation before creating the "
       "catalog.\n"}};
  for (const auto& test : cases) {
    test.prepare();
    Start();
    ASSERT_FALSE(ZolDlgDriver::Messages().empty());
    EXPECT_EQ("Create Catalog", ZolDlgDriver::Messages().back().title.ToUtf8());
    EXPECT_EQ(test.message, ZolDlgDriver::Messages().back().text.ToUtf8());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ("", Read());
  }
}

#include "ViewTest.h"
#include "ZolDialog.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolINavigateObject.h"
#include "ZolViewerDriver.h"

/** A sheet whose views have the names C, A, D and B, and the user at the specification tree. */
class TreeOrderTest : public ViewTest {
protected:
  TreeOrderTest()
  {
    ZolIAlias_var(view)->SetAlias("C");
    for (const char* const name : {"A", "D", "B"})
      ZolIAlias_var(ZolDrawingDriver::AddView(sheet, 1, {}))->SetAlias(name);
  }

  static std::string Read(const ZolBaseUnknown_var& parent)
  {
    const std::unique_ptr<ZolListValZolBaseUnknown_var> children(
        ZolINavigateObject_var(parent)->GetChildren());
    std::string names;
    for (const ZolIAlias_var child : *children) {
      ZolUnicodeString name = "-";  // for none
      if (child) child->GetAlias(name);
      if (name.GetLengthInChar() == 1) names += name.ToUtf8();
    }
    return names;
  }
  static ZolBaseUnknown_var Find(const ZolBaseUnknown_var& parent, const char* name)
  {
    const std::unique_ptr<ZolListValZolBaseUnknown_var> children(
        ZolINavigateObject_var(parent)->GetChildren());
    for (const ZolBaseUnknown_var& child : *children) {
      ZolUnicodeString alias;
      ZolIAlias_var(child)->GetAlias(alias);
      if (alias == name) return child;
    }
    return nullptr;
  }
  ZolPathElement PathOf(const char* name) const { return MakePath({drawing, sheet, Find(sheet, name)}); }
  /** Each letter is a view. */
  void Select(const std::string& names)
  {
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    for (const char name : names)
      ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
          ZolTake(PathOf(std::string(1, name).c_str()).Clone()));
  }
  ZolISheet_var AddSheet(const char* name, bool isDetail = false)
  {
    const ZolISheet_var added = ZolDrawingDriver::AddSheet(drawing, name, isDetail);
    drawing->SetCurrentSheet(sheet);
    return added;
  }
  static int GetHotSpot()
  {
    const ZolCursorPicture* const picture = ZolDialog::GetCursorPicture(ZolEngine::GetCursor());
    return picture ? picture->hotY : -1;
  }
};

TEST_F(TreeOrderTest, ObjectsGoBeforeOrBehindTheTarget)
{
  const struct {
    const char *selected, *target;
    unsigned keys;
    const char* result;
  } cases[] = {{"DC", "B", 0, "ABCD"},  // in the order of the tree
               {"DC", "A", ZolMouseEvent::Control, "CDAB"},
               {"B", "C", 0, "CBAD"},
               {"B", "C", ZolMouseEvent::Control, "BCAD"},
               {"CADB", "A", 0, "CADB"},  // one of them is no target
               {"B", "B", 0, "CADB"}};
  for (const auto& [selected, target, keys, result] : cases) {
    SCOPED_TRACE(std::string(selected) + " to " + target);
    Select(selected);
    ZolEngine::Start("ZolQelReorderObjectCmd");
    EXPECT_EQ(GetState(), "TargetObjectState");
    ZolEngine::PickInTree(PathOf(target), 0, keys);
    const bool isAllowed = !std::strchr(selected, *target);
    EXPECT_EQ(GetHotSpot(), !isAllowed ? -1 : keys ? 0 : 21);
    ZolEngine::PickInTree(PathOf(target), 1, keys);
    EXPECT_EQ(Read(sheet), result);
    EXPECT_EQ(GetState(), isAllowed ? "" : "TargetObjectState");
    ZolEngine::Escape();
    EXPECT_EQ(ZolEngine::Undo(), isAllowed);
    EXPECT_EQ(Read(sheet), "CADB");
    if (!isAllowed) continue;
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(Read(sheet), result);
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(TreeOrderTest, TargetsArePickedInTheTreeAlone)
{
  Select("A");
  ZolEngine::Start("ZolQelReorderObjectCmd");
  // Leaving the tree is no pick either.
  ZolEngine::PickInTree(PathOf("D"), 0);
  ZolEngine::PickInTree({}, 0);
  ZolViewerDriver::ClickOn(ZolTake(PathOf("D").Clone()), {});
  EXPECT_EQ(GetState(), "TargetObjectState");
  EXPECT_EQ(Read(sheet), "CADB");

  // What is deleted meanwhile is not moved; without anything left the command waits for other objects.
  ZolEngine::Escape();
  Select("AD");
  ZolEngine::Start("ZolQelReorderObjectCmd");
  Delete(Find(sheet, "A"));
  ZolEngine::PickInTree(PathOf("C"), 1, ZolMouseEvent::Control);
  EXPECT_EQ(Read(sheet), "DCB");
  Select("D");
  ZolEngine::Start("ZolQelReorderObjectCmd");
  Delete(Find(sheet, "D"));
  EXPECT_EQ(GetState(), "ReorderableObjectsState");
}

TEST_F(TreeOrderTest, TheCommandEndsWhenTheSelectionCannotBeReordered)
{
  const ZolISheet_var design = AddSheet("S"), detail = AddSheet("T", true);
  for (const std::vector<ZolPathElement>& selected :
       {std::vector{PathOf("A"), MakePath({drawing, design})},
        std::vector{MakePath({drawing, design}), MakePath({drawing, detail})}}) {
    ZolSO* const selection = ZolFrmEditor::GetCurrentEditor()->GetCSO();
    selection->Empty();
    for (const ZolPathElement& path : selected) selection->AddElement(ZolTake(path.Clone()));
    ZolEngine::Start("ZolQelReorderObjectCmd");
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
  }
}

TEST_F(TreeOrderTest, SelectedObjectsAreSortedWhereTheFirstOfThemStands)
{
  for (const auto& [selected, result] : {std::pair("DB", "CABD"), {"BC", "BCAD"}, {"BDAC", "ABCD"}}) {
    Select(selected);
    ZolEngine::Start("ZolQelSortObjectCmd");
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(Read(sheet), result);
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(Read(sheet), "CADB");
  }
}

TEST_F(TreeOrderTest, AllObjectsOfAParentAreSorted)
{
  Select("");
  ZolEngine::Start("ZolQelSortObjectCmd");
  ZolEngine::PickInTree(PathOf("A"), 1);  // nothing in it can be reordered
  EXPECT_EQ(GetState(), "SortObjectSelectionState");
  ZolEngine::PickInTree(MakePath({drawing, sheet}), 0);
  EXPECT_EQ(GetHotSpot(), 1);
  ZolEngine::PickInTree(MakePath({drawing, sheet}), 1);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(Read(sheet), "ABCD");
  EXPECT_TRUE(ZolEngine::Undo());

  // In the drawing it can be picked as well.
  ZolEngine::Start("ZolQelSortObjectCmd");
  ZolViewerDriver::ClickOn(ZolTake(MakePath({drawing, sheet}).Clone()), {});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(Read(sheet), "ABCD");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read(sheet), "CADB");

  // A selected parent is taken at once.
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet}).Clone()));
  ZolEngine::Start("ZolQelSortObjectCmd");
  EXPECT_EQ(Read(sheet), "ABCD");

  // Details are sorted for themselves.
  ZolIAlias_var(sheet)->SetAlias("Z");
  AddSheet("2", true), AddSheet("Y"), AddSheet("1", true), AddSheet("X");
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  ZolEngine::Start("ZolQelSortObjectCmd");
  ZolEngine::PickInTree(MakePath({drawing}), 1);
  EXPECT_EQ(Read(drawing), "XYZ12");
}

TEST_F(TreeOrderTest, ObjectsWithoutNameStandBeforeTheOthers)
{
  for (int i = 0; i < 2; ++i)
    ZolSysDynamicCast<ZolFeatureObject>(ZolDrawingDriver::AddView(sheet, 1, {}))->SuppressAlias();
  ZolIAlias_var(ZolDrawingDriver::AddView(sheet, 1, {}))->SetAlias("0");
  ASSERT_EQ("CADB--0", Read(sheet));
  ZolEngine::Start("ZolQelSortObjectCmd");
  ZolEngine::PickInTree(MakePath({drawing, sheet}), 1);
  EXPECT_EQ("--0ABCD", Read(sheet));
}

TEST_F(TreeOrderTest, ALockedSheetKeepsTheOrderOfItsViews)
{
  ZolDrawingDriver::SetSheetLocked(sheet, 1);
  for (const char* const command : {"ZolQelReorderObjectCmd", "ZolQelSortObjectCmd"}) {
    Select("DC");
    ZolEngine::Start(command);
    ZolEngine::PickInTree(PathOf("A"), 1);
    ZolEngine::PickInTree(MakePath({drawing, sheet}), 1);
    EXPECT_EQ(Read(sheet), "CADB") << command;
    ZolEngine::Escape();
  }

  // Also when it is locked while the user looks for the target.
  ZolDrawingDriver::SetSheetLocked(sheet, 0);
  Select("DC");
  ZolEngine::Start("ZolQelReorderObjectCmd");
  ZolDrawingDriver::SetSheetLocked(sheet, 1);
  ZolEngine::PickInTree(PathOf("A"), 1);
  EXPECT_EQ(GetState(), "TargetObjectState");
  EXPECT_EQ(Read(sheet), "CADB");
}

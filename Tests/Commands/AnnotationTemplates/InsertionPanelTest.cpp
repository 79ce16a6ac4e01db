/*
 * Drives the panel that inserts link templates into texts and table cells through the same clicks
 * and keys a user would make. OpenPanel starts a text and opens the panel from the contextual
 * menu; the tests then choose a package, a type and an attribute and compare what the panel and
 * the text show. In the lists read back, a star marks the selected attribute. PressInFreeSpace
 * ends the text and closes the panel with it, while filters and the switched view outlive a change
 * of package or even the panel. The last test covers the older dialog in a process of its own.
 */
#include <filesystem>

#include "TemplatesTest.h"
#include "TestWindows.h"
#include "ZolApplicationFrame.h"
#include "ZolDlgCombo.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolGetEnv.h"
#include "ZolIAlias.h"
#include "ZolIDrwSubString.h"
#include "ZolKnowledge.h"
#include "ZolTableCells.h"
#include "ZolTypeDictionary.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

class InsertionPanelTest : public TemplatesTest {
protected:
  /** The user types in a new text and asks for link templates. */
  void OpenPanel(const char* typed = "M=")
  {
    StartTextCommand();
    PressAndRelease({0, 0});
    Type(typed);
    // The click lies away from the text, which is still being typed; the menu offers the entry for
    // link templates in this state.
    ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-60, -60));
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "LinkTemplate")));
    ASSERT_TRUE(GetPanel());
  }
  // Returns false when the button cannot be clicked, which is how the tests see that there is
  // nothing to insert.
  static bool Insert() { return ZolVidDriver::Click(Find("InsertButton")); }
};

TEST_F(InsertionPanelTest, ALinkTemplateIsWrittenAndFoundAgainWhenTheTextIsEdited)
{
  OpenPanel();
  EXPECT_EQ("[PkgA][PkgB]", GetLines("PackageCombo"));
  Choose("PackageCombo", "PkgB");
  EXPECT_EQ("[Length]", GetAttributes(1));
  Choose("PackageCombo", "PkgA");
  EXPECT_EQ("[Mass]", GetAttributes(1));
  // Choosing a package shows its attributes but selects none, so the button stays off until one is
  // picked.
  EXPECT_FALSE(Insert()) << "nothing is selected";
  EXPECT_TRUE(SelectAttribute(1, 0));
  EXPECT_EQ("[Mass*]", GetAttributes(1));
  EXPECT_TRUE(Insert());
  // XXX holds the place of the value as long as the template is linked to no object.
  EXPECT_EQ("[M=XXX]", GetStrings());
  PressInFreeSpace();
  ASSERT_FALSE(GetPanel());
  const ZolIDrwText_var text = GetTexts()[0];
  EXPECT_EQ(1, CountLinkTemplates(text));

  // This point lies inside the text written at (0, 0). Opening it again must bring back package
  // and type from the link template in the text, not from what was typed.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(2, -1.75));
  ASSERT_TRUE(GetPanel());
  EXPECT_EQ("PkgA", GetChoice("PackageCombo"));
  EXPECT_EQ("Part", GetChoice("TypeCombo"));
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, EachLevelOfATypeHasItsSectionAndOneAttributeIsSelected)
{
  // Adds a type below its super type; a null attribute makes a level that has none of its own.
  const auto above = [&](const char* name, const ZolIType_var& super, const char* attribute) {
    const auto type = ZolKnowledgeType::Add(name, super);
    if (attribute) type->AddAttribute(ZolAttributeInfos(attribute));
    return type;
  };
  // The chain is Screw, Fastener, Solid, Thing, from the most special to the most general, and
  // only Solid has no attribute.
  const auto thing = above("Thing", nullptr, "Name"), solid = above("Solid", thing, nullptr);
  const auto screw = above("Screw", above("Fastener", solid, "Thread"), "Drive");
  screw->AddAttribute(ZolAttributeInfos("Colour"));
  // Only Screw is listed in the package; the attributes of the other levels are reached through
  // its super types.
  ZolTypeDictionary::Get()->Add({"PkgC", "Package C", {screw}});
  OpenPanel();
  Choose("PackageCombo", "PkgC");
  // Section 1 holds the attributes of the type itself, the following sections those of its super
  // types. Colour comes before Drive although it was added later.
  EXPECT_EQ("[Colour][Drive]", GetAttributes(1));
  EXPECT_EQ("[Thread]", GetAttributes(2));
  // Solid is skipped without leaving an empty section, so Name stands in section 3 and section 4
  // does not exist.
  EXPECT_EQ("[Name]", GetAttributes(3)) << "a level without attributes does not count";
  EXPECT_EQ("", GetAttributes(4));
  SelectAttribute(1, 1);
  EXPECT_EQ("[Colour][Drive*]", GetAttributes(1));
  // Selecting in one section clears the selection in the others, so there is one attribute at most
  // to insert.
  SelectAttribute(2, 0);
  EXPECT_EQ("[Colour][Drive]", GetAttributes(1));
  EXPECT_EQ("[Thread*]", GetAttributes(2));

  // The 0 collapses the section. A collapsed section reads as empty, and it must stay so when the
  // package is changed and chosen again.
  ZolVidDriver::Expand(ZolVidDriver::Find(Find("Section1"), "Section"), 0);
  EXPECT_EQ("", GetAttributes(1));
  Choose("PackageCombo", "PkgA");
  Choose("PackageCombo", "PkgC");
  EXPECT_EQ("", GetAttributes(1)) << "it stays collapsed";
  EXPECT_EQ("[Thread]", GetAttributes(2));
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, TypesThatExtendAnotherFollowIt)
{
  ZolKnowledgePackage package{"PkgC", "Package C", {}};
  for (const char* const name : {"Thread", "Screw", "Coating", "Washer"}) {
    const auto type = ZolKnowledgeType::Add(name);
    type->AddAttribute(ZolAttributeInfos("Name"));
    package.types.Append(type);
  }
  const auto find = [](const char* name) { return ZolKnowledgeType::Find(name); };
  // The secondary types are set after all types exist, since Thread precedes Screw in the package
  // but Coating comes after it.
  find("Screw")->secondaryTypes = {find("Thread"), find("Coating"), pipe};
  find("Washer")->secondaryTypes = {find("Coating")};
  ZolTypeDictionary::Get()->Add(package);
  OpenPanel();
  Choose("PackageCombo", "PkgC");
  // Thread is first in the package but moves behind Screw, which it extends. Coating extends both
  // Screw and Washer and is listed once, behind Washer. The pipe is left out although Screw names
  // it, so four lines remain.
  EXPECT_EQ("[Screw][Thread][Washer][Coating]", GetLines("TypeCombo")) << "pipes are in another package";
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, TypesOfProductsShowTheUsersViewUntilItIsSwitchedOff)
{
  part->isOfPlm = true;
  // This attribute is hidden in the users' view, which is on at first; clicking the button brings
  // it out.
  part->AddAttribute(ZolAttributeInfos("Internal", 1, "", 0));
  OpenPanel();
  Choose("PackageCombo", "PkgA");
  EXPECT_EQ("[Mass]", GetAttributes(1));
  EXPECT_TRUE(ZolVidDriver::Click(Find("UserViewButton")));
  EXPECT_EQ("[Internal][Mass]", GetAttributes(1));
  Choose("PackageCombo", "PkgB");
  // The click fails because the button is off for this type, and the choice made for parts must
  // survive the detour.
  EXPECT_FALSE(ZolVidDriver::Click(Find("UserViewButton"))) << "pipes have no such view";
  Choose("PackageCombo", "PkgA");
  EXPECT_EQ("[Internal][Mass]", GetAttributes(1)) << "remembered";
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, ATextWithAttributeLinksTakesNoLinkTemplate)
{
  OpenPanel("12 ");
  SelectAttribute(1, 0);
  EXPECT_TRUE(Find("InsertButton")->IsUsable());
  // A length is linked at the end of the typed text while the attribute is still selected. The
  // button must go off at once, without a new selection.
  LinkLength(GetTexts()[0], 3, 3);
  EXPECT_FALSE(Find("InsertButton")->IsUsable());
  // A double click on the list is the other way to insert, and it has to be barred as well: the
  // text keeps its typed part and the linked length only.
  ZolVidDriver::DoubleClick(ZolVidDriver::Find(Find("Section1"), "ListOfItem"));
  EXPECT_EQ("[12 12mm]", GetStrings());
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, ThePackagesOfAPickedObjectAreListedAlone)
{
  // Picks an object for the filter: the packages shrink to the one with its type, that type is
  // chosen, and the picker button goes off by itself after one pick.
  const auto pick = [this](const ZolPathElement& path) {
    EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")));
    ZolViewerDriver::ClickOn(&path, {0, 0, 0});
    EXPECT_EQ("[PkgA]", GetLines("PackageCombo"));
    EXPECT_EQ("Part", GetChoice("TypeCombo"));
    EXPECT_FALSE(dynamic_cast<ZolVidCtlButton*>(Find("PickerButton"))->GetCheckState());
  };
  OpenPanel();
  Choose("PackageCombo", "PkgB");
  // The first click turns the picker on, the second off again. The next click in the view
  // therefore belongs to the text command and ends the text.
  EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")) && ZolVidDriver::Click(Find("PickerButton")));
  ZolViewerDriver::ClickOn(GetPath(part1), {0, 0, 0});
  EXPECT_FALSE(GetPanel()) << "the picker was off: the click has ended the text";

  OpenPanel();
  pick(*GetPath(part1));
  // This button lifts the filter for the moment, so both packages are offered again before the
  // next pick.
  EXPECT_TRUE(ZolVidDriver::Click(Find("TopLineButton")));
  EXPECT_EQ("[PkgA][PkgB]", GetLines("PackageCombo"));

  ZolFrmWindow* const own = GetCurrentWindow();
  // The object belongs to no sheet of this drawing; it gets the type of a part so that the same
  // package must result.
  const auto elsewhere = ZolTake(new ZolFeatureObject("MechanicalPart"));
  ZolKnowledgeData::Attach(elsewhere)->SetType(part);
  EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")));
  {
    // The turn ends with this block, so the new drawing is in place before the click that follows.
    const ZolEngine::Turn turn;
    ZolDrawingDriver::NewDrawing();
  }
  const ZolPathElement path(elsewhere);
  ZolViewerDriver::ClickOn(&path, {0, 0, 0});
  // The pick was made from the window of the new drawing; the filter must be seen in the panel of
  // the first one.
  ShowWindow(own);
  EXPECT_EQ("[PkgA]", GetLines("PackageCombo"));
  // The handle is still drawn here, so the trip to the other window has not ended the edition of
  // the text.
  EXPECT_FALSE(ZolViewerDriver::RecordsOfHandle("TopLeft").empty());
  PressInFreeSpace();

  OpenPanel();
  EXPECT_EQ("[PkgA]", GetLines("PackageCombo")) << "remembered";
  // The filter is kept in the preferences under the name of the workbench, with packages numbered
  // from 1. That is why a panel opened later starts with it.
  EXPECT_TRUE(
      ZolSysPreferenceRepository::GetPreferenceRepository("LinkTemplate")
          ->IsPresent(ZolApplicationFrame::GetWorkbenchName() + "LinkTemplate.FilteredPackages.Package.1",
                      "ZolString"));
  // Removing the filter is remembered too: the panel opened next lists both packages.
  EXPECT_TRUE(ZolVidDriver::Click(Find("RemoveFilterButton")));
  EXPECT_EQ("[PkgA][PkgB]", GetLines("PackageCombo"));
  PressInFreeSpace();
  OpenPanel();
  EXPECT_EQ("[PkgA][PkgB]", GetLines("PackageCombo"));
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, AnObjectIsPickedAlsoWhenItsWindowIsOpenAlready)
{
  OpenPanel();
  ZolFrmWindow* const own = GetCurrentWindow();
  const auto elsewhere = ZolTake(new ZolFeatureObject("MechanicalPart"));
  ZolKnowledgeData::Attach(elsewhere)->SetType(part);
  const ZolPathElement path(elsewhere);
  // The window is opened before the picker is switched on, unlike in the test above, so the picker
  // must also take in windows that exist already.
  ShowWindow(AddWindow(ZolTake(new ZolFrmEditor(path))));
  EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")));
  ZolViewerDriver::ClickOn(&path, {0, 0, 0});
  ShowWindow(own);
  EXPECT_EQ("[PkgA]", GetLines("PackageCombo"));
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, APickedObjectWithoutAttributesOffersNothingToInsert)
{
  const auto bare = ZolKnowledgeType::Add("Bare");
  ZolTypeDictionary::Get()->Add({"PkgC", "Package C", {bare}});
  // The picked object has a type, but one without attributes; its package is listed with an empty
  // section.
  ZolKnowledgeData::Attach(unknown)->SetType(bare);
  OpenPanel();
  SelectAttribute(1, 0);
  EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")));
  // Escape ends the picking only. The text command, the panel and the attribute selected earlier
  // remain, so the insertion is still possible.
  ZolEngine::Escape();
  EXPECT_FALSE(dynamic_cast<ZolVidCtlButton*>(Find("PickerButton"))->GetCheckState());
  EXPECT_TRUE(Find("InsertButton")->IsUsable());

  EXPECT_TRUE(ZolVidDriver::Click(Find("PickerButton")));
  ZolViewerDriver::ClickOn(GetPath(unknown), {0, 0, 0});
  EXPECT_EQ("[PkgC]", GetLines("PackageCombo"));
  EXPECT_EQ("", GetAttributes(1));
  EXPECT_FALSE(Insert());
  EXPECT_TRUE(ZolVidDriver::Click(Find("RemoveFilterButton")));
  // Without the filter the panel goes back to the first package and shows its attributes.
  EXPECT_EQ("PkgA", GetChoice("PackageCombo"));
  EXPECT_EQ("[Mass]", GetAttributes(1));
  PressInFreeSpace();
}

TEST_F(InsertionPanelTest, ACellIsNamedAndFilledInTheEditionOfItsTable)
{
  const ZolIDrwTable_var table = AddTableTemplate({0, 100});
  const ZolIDrwText_var first = ZolGetCellText(table, 1, 1), below = ZolGetCellText(table, 2, 1);
  first->SetString("old");
  const auto name = [](const ZolBaseUnknown_var& object, const char* alias) {
    ZolIAlias_var(object)->SetAlias(alias);
  };
  name(table, "Parts list"), name(first, "Head"), name(below, "Body");
  const auto getNames = [] {
    std::string names;
    // Gives the name of the table and then that of the current cell, each in brackets.
    for (const char* const editor : {"NameEditor", "CellNameEditor"})
      names += "[" + dynamic_cast<ZolVidCtlLineEditor*>(Find(editor))->GetText().ToUtf8() + "]";
    return names;
  };
  // The point lies in the first row, so the edition of the table starts with the cell called Head.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(10, 95));
  ASSERT_TRUE(GetPanel());
  EXPECT_EQ("[Parts list][Head]", getNames());
  Choose("PackageCombo", "PkgA");
  EXPECT_TRUE(SelectAttribute(1, 0));
  EXPECT_TRUE(ZolVidDriver::DoubleClick(ZolVidDriver::Find(Find("Section1"), "ListOfItem")));
  // The inserted template replaces the old content of the cell instead of being added to it.
  EXPECT_EQ("XXX", first->GetString());
  EXPECT_EQ(1, CountLinkTemplates(first));

  // A click 10 lower reaches the second row: the name of the cell changes, that of the table
  // stays.
  ZolViewerDriver::Click(ZolMathPoint2D(10, 85));
  EXPECT_EQ("[Parts list][Body]", getNames());
  // What is typed goes behind the present name, and Enter is what writes the alias.
  ZolVidDriver::Type(Find("CellNameEditor"), " text");
  ZolVidDriver::Key(Find("CellNameEditor"), ZolVidKeyEnter);
  ZolUnicodeString alias;
  ZolIAlias_var(below)->GetAlias(alias);
  EXPECT_EQ("Body text", alias);
  // Renaming is an undo step of its own. The first undo leaves the inserted template alone, and
  // the second brings back the old content.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("XXX", first->GetString()) << "the name alone went back";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("old", first->GetString());
  ZolEngine::Escape();
}

TEST_F(InsertionPanelTest, ThePanelOfATableIsHiddenWhileACellIsEdited)
{
  AddTableTemplate({0, 100});
  // Counts visible windows by name. The table and the text of a cell each have such a panel, and
  // at every step exactly one may be seen.
  const auto countPanels = [] {
    return std::ranges::count_if(ZolVidDriver::GetVisibleWindows(), [](const ZolVidFraWindow* window) {
      return window->GetName() == "InsertLinkTemplatePanel";
    });
  };
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(30, 95));
  EXPECT_EQ(countPanels(), 1);
  // The first key starts the edition of the text in the cell, so the panel of the table has to
  // give way.
  ZolViewerDriver::Key(0, 0, "a");
  EXPECT_EQ(countPanels(), 1);  // that of the text
  ZolViewerDriver::Key(0, 0, "b");
  // Undo and redo while the cell is edited must not bring up the second panel.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(countPanels(), 1);
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(countPanels(), 1);
  ZolViewerDriver::Click(ZolMathPoint2D(30, 85));
  EXPECT_EQ(countPanels(), 1);
  ZolEngine::Escape();
}

/** The switch for the classic dialog is read when the library is loaded: the test runs itself anew with it. */
TEST_F(InsertionPanelTest, TheClassicDialogInsertsLinkTemplatesAndRenamesTheText)
{
  // Without the variable the test only starts itself again and checks the exit code; the restarted
  // process skips this block and runs the real checks.
  if (!ZolGetEnv("Zol_LinkTemplateDlg_OLD")) {
    const std::string self = std::filesystem::read_symlink("/proc/self/exe");
    const std::string name = testing::UnitTest::GetInstance()->current_test_info()->name();
    // The variable only has to be present, as the condition above tests for null alone, and this
    // keeps the second process from starting a third. The quotes stop the shell from expanding the
    // star in the filter.
    const std::string again =
        "Zol_LinkTemplateDlg_OLD= " + self + " --gtest_brief=1 --gtest_filter='*." + name + "'";
    EXPECT_EQ(0, std::system(again.c_str()));
    return;
  }
  const auto openDialog = [this](const ZolMathPoint2D& at) {
    StartTextCommand();
    PressAndRelease(at);
    Type("M=");
    const ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-60, -60));
    EXPECT_TRUE(ZolDlgDriver::Press(menu->GetChildFromName("LinkTemplate")));
    const auto windows = ZolDlgDriver::Windows();
    // The dialog opened last is the last window in the list; the cast yields null if it is of
    // another kind, which the assertion after the first call catches.
    return dynamic_cast<ZolDlgDialog*>(windows.back());
  };
  const auto find = [](ZolDialog* dialog, const char* name) { return ZolDlgDriver::Find(dialog, name); };
  ZolDlgDialog* dialog = openDialog({0, 0});
  ASSERT_TRUE(dialog && dialog->GetName() == "TextTemplateDlg");
  int x, y, width, height;
  dialog->GetRectangle(x, y, width, height);
  EXPECT_TRUE(x == 350 && y == 300 && width == 350 && height == 300);
  EXPECT_FALSE(ZolDlgDriver::PressApply(dialog)) << "no attribute is selected";
  // Going to the second dictionary and back shows that the choice is free as long as the text
  // holds no template.
  EXPECT_TRUE(ZolDlgDriver::Choose(find(dialog, "CmbDico"), 1));
  EXPECT_TRUE(ZolDlgDriver::Choose(find(dialog, "CmbDico"), 0)) << "other types can still be chosen";
  EXPECT_TRUE(ZolDlgDriver::Choose(find(dialog, "CmbAttribute"), 0));
  auto* const name = dynamic_cast<ZolDlgEditor*>(find(dialog, "EdtName"));
  // The whole name is selected first, so that typing replaces it rather than adding to it.
  EXPECT_TRUE(ZolDlgDriver::Select(name, 0, name->GetText().GetLengthInChar()));
  EXPECT_TRUE(ZolDlgDriver::Type(name, "Weight"));
  // Apply inserts a template and leaves the dialog open, and from then on the dictionary is fixed.
  // OK inserts once more, hence two templates in the text.
  EXPECT_TRUE(ZolDlgDriver::PressApply(dialog));
  EXPECT_FALSE(ZolDlgDriver::Choose(find(dialog, "CmbDico"), 1)) << "the text is one of parts now";
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  const ZolIDrwText_var text = GetTexts()[0];
  EXPECT_EQ(2, CountLinkTemplates(text));
  ZolUnicodeString alias;
  ZolIAlias_var(text)->GetAlias(alias);
  EXPECT_EQ("Weight", alias);
  PressInFreeSpace();

  // A new text starts with the package and the type that were used last.
  dialog = openDialog({0, 60});
  EXPECT_EQ("Package A", dynamic_cast<ZolDlgCombo*>(find(dialog, "CmbDico"))->GetField());
  EXPECT_EQ("Part", dynamic_cast<ZolDlgCombo*>(find(dialog, "CmbType"))->GetField());
  const ZolIDrwSubString_var mixed = GetTexts()[1];
  // The second text gets templates of two different types. No single type can be kept for it, so
  // the dictionary stays free to choose.
  mixed->InsertLinkTemplate(part, "Mass", 3);
  mixed->InsertLinkTemplate(pipe, "Length", 3);
  Type(" or ");
  EXPECT_TRUE(ZolDlgDriver::Choose(find(dialog, "CmbDico"), 1)) << "of several types already";
  EXPECT_TRUE(ZolDlgDriver::PressClose(dialog));
  PressInFreeSpace();
}

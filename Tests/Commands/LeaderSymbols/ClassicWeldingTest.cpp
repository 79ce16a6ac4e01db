// The classic window on a welding symbol.

#include <fstream>

#include "WeldingTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgIconBox.h"
#include "ZolDlgPushButton.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolWeldingObject.h"

// Reaches the controls of the window by name. Each helper looks the window up anew, so it also
// works after undo and redo have hidden the window and shown it again. A control is found only
// while the window is visible.
class ClassicWelding : public WeldingTest {
protected:
  // Set in the constructor, so that it is in force before a test starts the command.
  ClassicWelding() { ZolOverrideEnv("Zol_OWS_LA", ""); }

  /** Null while it is hidden. */
  static ZolDlgDialog* GetWindow()
  {
    for (ZolDialog* window : ZolDlgDriver::Windows())
      if (std::string(window->GetName()).starts_with("Welding") && window->GetVisibility() == ZolDlgShow)
        return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  static ZolDialog* Find(const char* name) { return ZolDlgDriver::Find(GetWindow(), name); }
  static ZolDlgEditor* GetEditor(const char* name) { return dynamic_cast<ZolDlgEditor*>(Find(name)); }
  static bool Type(const char* editor, const ZolUnicodeString& text)
  {
    // Selects up to 99 characters, so that the new text replaces the old one.
    ZolDlgDriver::Select(GetEditor(editor), 0, 99);
    return ZolDlgDriver::Type(GetEditor(editor), text);
  }
  /** By the icon of the symbol. */
  static bool Choose(const char* box, const ZolString& icon)
  {
    ZolDialog* const icons = Find(box);
    // A box that is not found ends the loop at once, and an icon that the box does not offer is
    // never met; both give false.
    for (int i = 0; icons && i < icons->GetChildCount(); ++i)
      if (icons->GetChildFromChildNumber(i)->GetIconName() == icon) return ZolDlgDriver::Choose(icons, i);
    return false;
  }
  static std::string GetChoice(const char* box)
  {
    const auto* const icons = dynamic_cast<ZolDlgIconBox*>(Find(box));
    return icons ? icons->GetChildFromChildNumber(icons->GetSelect())->GetIconName().Text() : "";
  }
};

TEST_F(ClassicWelding, ItWritesAtOnceAndRemembersForTheNextSymbol)
{
  Place({21, 0});
  ASSERT_TRUE(GetWindow());
  // A map with pointers as keys is sorted by their addresses, so the fields are filled in no fixed
  // order. The result must not depend on it.
  for (const auto& [editor, text] : std::map<const char*, const char*>{{"sizeUp", "a5"},
                                                                       {"lengthUp", "50"},
                                                                       {"process", "111"},
                                                                       {"sizeBottom", "z7"},
                                                                       {"lengthBottom", "60"}})
    EXPECT_TRUE(Type(editor, text)) << editor;
  for (const auto& [box, icon] : std::map<const char*, const char*>{{"symbolUp", "I_FilletWelding"},
                                                                    {"symbolBottom", "I_ScarfWelding"},
                                                                    {"symbolUpSup", "I_Convex"},
                                                                    {"symbolBottomSup", "I_Flat"},
                                                                    {"symbolUpFinish", "I_Grinding"},
                                                                    {"symbolBottomFinish", "I_Rolling"}})
    EXPECT_TRUE(Choose(box, icon)) << box;
  // The texts are numbered: 1 and 2 are size and length above, 3 is the process, 4 and 5 are size
  // and length below. The symbols follow by their names. The window is still open when this is
  // read, so each entry has reached the symbol without OK.
  const std::string values =
      "1:a5 2:50 3:111 4:z7 5:60 UpFirstElementary=FilletWelding "
      "DownFirstElementary=ScarfWelding UpFirstSupplementary=Convex "
      "DownFirstSupplementary=Flat UpFinishing=Grinding DownFinishing=Rolling";
  EXPECT_EQ("[" + values + "]", ReadAll());
  // Each pressed button adds one letter behind the values. The tail button works both ways:
  // pressed again, it takes the t away.
  for (const char* const button : {"flag", "circle", "TextSide", "IdentLine", "forceTail"})
    EXPECT_TRUE(ZolDlgDriver::Press(Find(button))) << button;
  EXPECT_EQ("[" + values + " fasrt]", ReadAll());
  EXPECT_EQ("I_WeldingTailYES", Find("forceTail")->GetIconName());
  EXPECT_TRUE(ZolDlgDriver::Press(Find("forceTail")));
  EXPECT_EQ("[" + values + " fasr]", ReadAll());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  EXPECT_FALSE(GetWindow());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());

  Place({21, 100});
  // The next symbol begins with the texts and symbols of the last one, but without the letters of
  // the buttons.
  EXPECT_EQ(values, Read(GetAll().at(1)));
  EXPECT_EQ("I_ScarfWelding", GetChoice("symbolBottom"));
  ZolAnnotationDriver::SetStyleParameter("WeldingSymbol", "WeldingType1", "VGrooveWelding");
  ZolAnnotationDriver::SetStyleParameter("WeldingSymbol", "Reference", "ISO");
  // Reset drops the remembered values and takes those of the style, so only the V groove and the
  // reference ISO remain.
  EXPECT_TRUE(ZolDlgDriver::PressApply(GetWindow())) << "Reset";
  EXPECT_EQ("3:ISO UpFirstElementary=VGrooveWelding", Read(GetAll()[1]));
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
  EXPECT_EQ("[" + values + " fasr]", ReadAll());

  // Cancel removes the symbol, yet what was remembered from it stays in the preferences.
  int code = 0;
  ZolSysPreferenceRepository::GetPreferenceRepository("WeldSettings")->ReadPreference("WeldSymbolUp", &code);
  EXPECT_EQ(2, code) << "of the cancelled one";
}

TEST_F(ClassicWelding, UndoRedoAndAnExistingSymbol)
{
  Place({21, 0});
  Type("sizeUp", "a5");
  Choose("symbolUp", "I_FilletWelding");
  // A single undo takes back the creation with both entries and hides the window. Redo brings back
  // the symbol, the window and the contents of its fields.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetWindow());
  EXPECT_TRUE(ZolEngine::Redo());
  ASSERT_TRUE(GetWindow());
  EXPECT_EQ("[1:a5 UpFirstElementary=FilletWelding]", ReadAll());
  EXPECT_EQ("a5", GetEditor("sizeUp")->GetText());
  EXPECT_EQ("I_FilletWelding", GetChoice("symbolUp"));
  EXPECT_TRUE(Type("sizeUp", "a6"));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));

  DoubleClick(GetMiddle(GetAll().at(0)));
  ASSERT_TRUE(GetWindow());
  EXPECT_TRUE(Type("sizeUp", "a7"));
  EXPECT_TRUE(Choose("symbolUp", "I_NoWelding"));
  EXPECT_EQ("[1:a7]", ReadAll());
  // On an existing symbol one undo also takes back both entries, the a7 and the removed weld, but
  // the window stays open and shows the former values.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("a6", GetEditor("sizeUp")->GetText());
  EXPECT_EQ("I_FilletWelding", GetChoice("symbolUp"));
  EXPECT_TRUE(Type("sizeUp", "a8"));
  // Closing the window by its frame counts as Cancel, so the a8 is lost and the a6 from before
  // stays.
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetWindow()));
  EXPECT_EQ("[1:a6 UpFirstElementary=FilletWelding]", ReadAll());
}

TEST_F(ClassicWelding, WhatTheStandardSays)
{
  // The standard has to be set before the window opens, because it decides which controls and
  // icons are there.
  ZolAnnotationDriver::SetStandardName("JIS");
  Place({21, 0});
  EXPECT_FALSE(Find("IdentLine"));
  EXPECT_TRUE(Choose("symbolBottom", "I_FilletWelding"));
  // A symbol that spans both sides pushes out the fillet below and shows in both boxes, but it is
  // written once, on the side where it was chosen. Choosing an ordinary symbol above frees the
  // lower side again.
  EXPECT_TRUE(Choose("symbolUp", "I_SpotJISWelding"));
  EXPECT_EQ("I_SpotJISWelding", GetChoice("symbolBottom")) << "it spans both sides";
  EXPECT_EQ("[UpFirstElementary=SpotJISWelding]", ReadAll());
  EXPECT_TRUE(Choose("symbolUp", "I_FilletWelding"));
  EXPECT_EQ("I_NoWelding", GetChoice("symbolBottom"));
  EXPECT_TRUE(Choose("symbolBottom", "I_SpotJISWelding"));
  EXPECT_EQ("[DownFirstElementary=SpotJISWelding]", ReadAll());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  Place({21, 100});
  EXPECT_EQ("DownFirstElementary=SpotJISWelding", Read(GetAll().at(1)))
      << "on the side where the last one was";
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));
  DoubleClick(GetMiddle(GetAll().at(0)));
  // Chosen above, the one-sided symbol replaces the spanning one, although that was stored for the
  // lower side.
  EXPECT_TRUE(Choose("symbolUp", "I_ScarfWelding"));
  EXPECT_EQ("[UpFirstElementary=ScarfWelding]", ReadAll());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  ZolAnnotationDriver::SetStandardName("ISO");
  // What is remembered is the position in the list and not the symbol: where JIS has the scarf
  // weld, ISO has the stud weld.
  Place({21, 100});
  EXPECT_EQ("UpFirstElementary=StudWelding", Read(GetAll().at(1))) << "at the same place in this standard";
  EXPECT_FALSE(Choose("symbolUp", "I_SpotJISWelding"));
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetWindow()));

  const ZolBaseUnknown_var symbol = GetAll()[0];
  // Only the upper finishing symbol is marked as unused, so the lower one must remain usable. The
  // import button goes with the process text, which it fills.
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::Text, DftWeldingProcess);
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::FinishingSymbol, 11);
  ZolAnnotationDriver::SetWeldingItemUnused(symbol, ZolWeldingObject::Tail);
  DoubleClick(GetMiddle(symbol));
  for (const char* const unused : {"process", "importButton", "symbolUpFinish", "forceTail"})
    EXPECT_FALSE(Find(unused)->IsUsable()) << unused;
  EXPECT_EQ("Not used by the standard of this drawing", Find("process")->GetShortHelp());
  EXPECT_TRUE(Find("symbolBottomFinish")->IsUsable());
  ZolEngine::Escape();
}

TEST_F(ClassicWelding, AProcessFromAFile)
{
  const std::string path = testing::TempDir() + "process.txt";
  const auto choose = [&](const char* content) {
    // The temporary stream is closed at the end of the statement, so the content is on disk before
    // the dialog reads it.
    std::ofstream(path) << content;
    EXPECT_TRUE(ZolDlgDriver::Press(Find("importButton")));
    EXPECT_TRUE(
        ZolDlgDriver::ChooseFile(ZolDlgDriver::Find(GetWindow(), "ZolDrwWeldingBrowseDlg"), path.c_str()));
  };
  Place({21, 0});
  // The byte order mark must not reach the text, and the Windows line end becomes a plain one. The
  // literal is in two parts because a hexadecimal escape takes every hex digit that follows and
  // would swallow the 111.
  choose(
      "\xEF\xBB\xBF"
      "111\r\nISO 2553");
  EXPECT_EQ("[3:111\nISO 2553]", ReadAll());
  // An empty file leaves the process as it was.
  choose("");
  EXPECT_EQ("[3:111\nISO 2553]", ReadAll());
  std::remove(path.c_str());
  ZolEngine::Escape();
}

/*
 * Plays a user who edits a label in place, through clicks, keys, menus and the "LabelTemplate"
 * window, and compares what comes out with fixed points, texts and command states. The fixture
 * places a label, as a template among the details or as an instance in the view, and the tests
 * then start the edition, mostly by a double click. From "EditState" an annotation can be opened,
 * which leads to "WaitEditState" for a text and "SelPosView" for a table. Most tests read the
 * selection as a string of digits and go back through the undo steps to see what was recorded.
 */
#include "LabelMembersTest.h"
#include "ZolApplicationFrame.h"
#include "ZolCalloutObject.h"
#include "ZolCommandHeader.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDocumentProtected.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnchorPoint.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISO.h"
#include "ZolKnowledge.h"
#include "ZolQelLabelMasterAnnCmd.h"
#include "ZolTextObject.h"
#include "ZolUndoRequest.h"
#include "ZolVidCtlTextInput.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** The label hangs from (20, 80): a text, below it a table, and a note at the bottom. */
class LabelEditionTest : public LabelMembersTest {
protected:
  // Ends whatever command a test leaves active, also after a failed ASSERT. This runs before the
  // base fixture is torn down and while the label member still exists.
  ~LabelEditionTest() override
  {
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
  }

  /** The current view is then that of a sheet for details. */
  ZolIView_var AddDetails()
  {
    // The new sheet stays the current one, so a test that goes on with an instance on the first
    // sheet has to set that back itself.
    const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
    ZolBaseUnknown_var main;
    details->GetMainView(main);
    drawing->SetCurrentSheet(details);
    return main;
  }
  /** Among the details. */
  void AddTemplate() { label = AddLabel(AddDetails(), {20, 80}, true); }
  // The same content as a template, but placed in the view of the base fixture. The numbers count
  // from 1: text, table, note.
  void AddInstance(std::initializer_list<int> modifiable = {})
  {
    label = AddLabel(view, {20, 80}, true);
    for (const int number : modifiable) SetModifiable(number);
  }
  // The flag is the one that the menu shows as "ModifiableInLabel!", with the mark at its end.
  void SetModifiable(int number) const
  {
    ZolIAnnPickableInSymbol_var(GetMember(label, number))->SetPickable(1);
  }

  // Needs a large label at its first place, as the point is fixed. A template then waits in
  // "EditState" with nothing selected. In an instance the same double click opens the note, so
  // tests press in free space once to get back to "EditState".
  void Edit() const { ZolViewerDriver::DoubleClick(onNote); }
  /** The numbers of the selected annotations; 0 is the label itself. */
  std::string GetSelected() const
  {
    // The digits follow the order of selection: "31" is the note first, then the text.
    std::string selected;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths()) {
      // A 9 stays for anything that is neither the label nor one of its three annotations, so that
      // a stray selection fails the comparison.
      int number = path->GetLeafElement()->IsEqual(label) ? 0 : 9;
      for (int i = 1; i <= 3; ++i)
        if (path->GetLeafElement()->IsEqual(GetMember(label, i))) number = i;
      selected += std::to_string(number);
    }
    return selected;
  }
  /** Of the whole label, on the sheet. */
  ZolMathPoint2D GetPlace(int corner = 0) const
  {
    // Corner 2 is the one at the point the label hangs from, (20, 80) at first.
    ZolMathPoint2D corners[4];
    ZolIDrwAnnotationComponent_var(label)->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    return corners[corner];
  }
  std::string GetName() const
  {
    ZolUnicodeString name;
    ZolIAlias_var(label)->GetAlias(name);
    return name.ToUtf8();
  }
  static ZolVidWidget* FindInWindow(const char* name)
  {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("LabelTemplate"), name);
  }
  // Gives the legend and the name with a bar between them, as in "Old|Valve". The window must be
  // open, since both editors are used without a check.
  static std::string ReadWindow()
  {
    const auto read = [](const char* name) {
      return dynamic_cast<ZolVidCtlTextInput*>(FindInWindow(name))->GetText().ToUtf8();
    };
    return read("LegendEditor") + "|" + read("LabelEditor");
  }
  /** The top left one of an annotation of the label, in the label: as that is drawn at first, 20 to the right and 80 up. */
  ZolMathPoint2D GetCorner(int number) const
  {
    // The note is put at (0, -30) in the content and its corner 0 lies 3.5 lower, which gives (20,
    // 46.5). The shift is fixed, so the result does not follow a label that was itself moved.
    ZolMathPoint2D corners[4];
    ZolIDrwAnnotationComponent_var(GetMember(label, number))
        ->GetCorners(corners[0], corners[1], corners[2], corners[3]);
    return corners[0] + ZolMathVector2D(20, 80);
  }
  // The right click comes first and can change the selection, as it does for a user. The name of
  // the entry is printed if it cannot be pressed.
  static void Choose(const ZolMathPoint2D& at, const char* item)
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(at), item))) << item;
  }

  // Places on the sheet, that is content plus (20, 80). The table starts at (20, 70) with one row
  // 10 high and two columns 20 wide, so x = 30 is in cell A and x = 50 in cell B. The point
  // between them is inside the frame but on no annotation. The dimension exists only in the test
  // that builds its own content.
  const ZolMathPoint2D onText{22, 78}, onTable{30, 65}, onCellB{50, 65}, onNote{22, 48}, betweenThem{50, 50},
      onDimension{35, 70};
  ZolBaseUnknown_var label;
};

// The small label holds a single text, so deleting that one empties it. A frame is recognized as a
// record of the label itself that has contours; what its annotations draw belongs to other
// objects.
TEST_F(LabelEditionTest, OnlyAnEmptyLabelShowsItsFrame)
{
  label = AddLabel(view, {20, 80});
  const auto countFrames = [this] {
    return std::ranges::count_if(ZolViewerDriver::Records(), [this](const ZolDrawRecord& record) {
      return record.object == label && !record.contours.empty();
    });
  };
  EXPECT_EQ(0, countFrames());
  Delete(GetMember(label, 1));
  EXPECT_LT(0, countFrames());
  ZolEngine::Undo();
  EXPECT_EQ(0, countFrames());
}

TEST_F(LabelEditionTest, ATemplateIsEditedInPlace)
{
  AddTemplate();
  Edit();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("", GetSelected());

  // Typing right after the opening replaces the whole text: "Hello" becomes "Gate valve", not a
  // mix of both.
  ZolViewerDriver::DoubleClick(onText);
  EXPECT_EQ("WaitEditState", GetState());
  EXPECT_TRUE(GetHandlePlaces().contains("MoveBoxFill"));
  Type("Gate valve");
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("1", GetSelected());

  ZolViewerDriver::DoubleClick(onTable);
  EXPECT_EQ("SelPosView", GetState());
  ZolViewerDriver::Click(onCellB);
  ZolViewerDriver::Key(0, 0, "7");
  // From a cell it takes two presses to get back to "EditState", where a plain text needs one.
  PressInFreeSpace();
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("2", GetSelected());
  EXPECT_EQ("Gate valve [A|7] Note", Read(label));

  // With no annotation open, a press in free space ends the command and leaves the label itself
  // selected.
  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("0", GetSelected());
  // Each opened annotation makes one undo step. They go back newest first: the cell returns to B
  // before the text returns to "Hello".
  EXPECT_EQ("[Text Modification][Text Modification]", GetUndoTitles());
  for (const char* const read : {"Gate valve [A|B] Note", "Hello [A|B] Note"}) {
    ZolEngine::Undo();
    EXPECT_EQ(read, Read(label));
  }
}

TEST_F(LabelEditionTest, ATemplateGetsALegendAndAName)
{
  struct Case {
    const char* what;
    std::function<void()> end;
  };
  // All four ways keep what was typed, Cancel and Escape included, and so share the same
  // expectations.
  const Case cases[] = {{"OK", [] { ZolVidDriver::Click(FindInWindow("OKButton")); }},
                        {"Cancel", [] { ZolVidDriver::Click(FindInWindow("CancelButton")); }},
                        {"a click beside the label", [] { PressInFreeSpace(); }},
                        {"Escape", [] { ZolEngine::Escape(); }}};
  AddTemplate();
  SetLegend(label, "Old");
  const ZolIAlias_var named = label;
  named->SetAlias("Valve");
  for (const Case& c : cases) {
    Edit();
    ASSERT_TRUE(FindInWindow("LegendEditor"));
    EXPECT_EQ("Old|Valve", ReadWindow());
    ZolVidDriver::Type(FindInWindow("LegendEditor"), " two");
    // The focus leaves the legend before the name is typed, as when a user goes from one field to
    // the other.
    EXPECT_TRUE(ZolVidDriver::SetFocus(FindInWindow("LabelEditor")));
    ZolVidDriver::Type(FindInWindow("LabelEditor"), " 2");
    c.end();
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << c.what;
    EXPECT_FALSE(ZolVidDriver::FindWindow("LabelTemplate")) << c.what;
    EXPECT_EQ("Old two", GetLegend(label)) << c.what;
    EXPECT_EQ("Valve 2", GetName()) << c.what;
    // Legend and name go into one step together, so the single undo below restores both and the
    // next case starts from "Old" and "Valve" again.
    EXPECT_EQ("[Label Modification]", GetUndoTitles()) << c.what;
    ZolEngine::Undo();
    EXPECT_EQ("Old", GetLegend(label)) << c.what;
    EXPECT_EQ("Valve", GetName()) << c.what;
  }
  Edit();
  // Five backspaces empty the five letters of "Valve". An empty name is not taken over, and the
  // label keeps the old one.
  for (int i = 0; i < 5; ++i) ZolVidDriver::Key(FindInWindow("LabelEditor"), ZolVidKeyBackspace);
  PressInFreeSpace();
  EXPECT_EQ("Valve", GetName()) << "no label is without a name";

  {
    // Changes the legend outside the edition and closes that as a step of its own, so that there
    // is something to undo once the window is open.
    const ZolEngine::Turn turn;
    SetLegend(label, "New");
    ZolUndoCommand::Create("Legend");
  }
  Edit();
  ZolVidDriver::Type(FindInWindow("LegendEditor"), " two");
  // The undo succeeds, but must not write the stored legend over an editor in which something was
  // typed: "New" with " two" behind it stays. An untouched window does follow an undo, as
  // AnUndoReachesWhatWasDoneBefore shows.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("New two|Valve", ReadWindow()) << "the user goes on typing";
  ZolEngine::Escape();
}

TEST_F(LabelEditionTest, TheLabelStaysInPlace)
{
  AddTemplate();
  const ZolIDrwTextProperties_var properties = label;
  const auto getAnchor = [&] {
    ZolDrwAnchorPoint anchor;
    properties->GetAnchorPoint(anchor);
    return static_cast<int>(anchor);
  };
  Edit();
  // The anchor is another one while the label is edited and is top left again afterwards. Neither
  // change may move the label.
  EXPECT_EQ(35, getAnchor());
  ZolViewerDriver::Click(onNote);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("RepTranslator", {-10, -20}));
  // The note goes 10 to the left and takes the left edge from 20 to 10. The top stays at 80,
  // because the text up there was not moved.
  EXPECT_POINT(10, 80, GetPlace(2));
  PressInFreeSpace();
  EXPECT_EQ(ZolDrwAnchorTopLeft, getAnchor());
  EXPECT_POINT(10, 80, GetPlace(2));
  ZolEngine::Undo();
  EXPECT_POINT(20, 80, GetPlace(2));
  // Only the drag was recorded. The switch of the anchor leaves no step behind, or a title would
  // remain here.
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(LabelEditionTest, OneModifiableTextOfAnInstanceOpensAtOnce)
{
  struct Case {
    std::vector<int> modifiable;
    const char* state;
  };
  // Only a single modifiable annotation opens by itself: the text in "WaitEditState", the table in
  // "SelPosView". With none or with two there is no clear choice, and the edition waits.
  for (const Case& c : {Case{{}, "EditState"}, Case{{1}, "WaitEditState"}, Case{{2}, "SelPosView"},
                        Case{{1, 3}, "EditState"}}) {
    AddInstance();
    for (const int number : c.modifiable) SetModifiable(number);
    // A pick in the tree has no place on the sheet, so no annotation under the pointer can decide
    // which one opens.
    ZolEngine::PickInTree(*GetPath(label), 2);
    EXPECT_EQ(c.state, GetState());
    // The first Escape closes an opened annotation, the second ends the edition. Where nothing was
    // opened, one is enough.
    ZolEngine::Escape();
    ZolEngine::Escape();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    // The next case puts its instance at the same point, so this one has to go first.
    Delete(label);
  }
}

TEST_F(LabelEditionTest, AnyTextOfAnInstanceOpensByADoubleClickOnIt)
{
  // Only the text is modifiable here, yet the note opens too: the flag decides what opens at once,
  // not what a double click may open.
  AddInstance({1});
  ZolViewerDriver::DoubleClick(onNote);
  Type("Read me");
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  ZolViewerDriver::DoubleClick(onText);
  Type("Bye");
  PressInFreeSpace();
  PressInFreeSpace();
  EXPECT_EQ("Bye [A|B] Read me", Read(label));
  EXPECT_FALSE(ZolVidDriver::FindWindow("LabelTemplate"));
}

TEST_F(LabelEditionTest, ALabelIsNotEditedOnAnotherSheetWhileADialogIsOpen)
{
  AddInstance({1});
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next", 0);
  const auto goTo = [this](const ZolISheet_var& shown) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  // Handles and highlighted elements together, as both have to vanish with the sheet.
  const auto countShown = [] {
    return GetHandlePlaces().size() + ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize();
  };
  goTo(sheet);
  Edit();
  PressInFreeSpace();
  EXPECT_EQ("EditState", GetState());
  const std::size_t before = countShown();
  EXPECT_LT(0u, before);
  // Runs on top of the edition, which is kept and not ended. That is why the same number of
  // elements is shown again after the return and the Escape.
  ZolCommandHeader::StartCommand("OpenProperty");
  goTo(next);
  EXPECT_EQ(0u, countShown());
  goTo(sheet);
  ZolEngine::Escape();
  EXPECT_EQ(before, countShown());
}

TEST_F(LabelEditionTest, AnnotationsAreSelectedOneByOneAndTogether)
{
  AddTemplate();
  AddText(60, 48, "Beside");
  Edit();
  // The modifiers are set back after the click, or Control would also hold for the drags and
  // clicks that follow.
  const auto click = [&](const ZolMathPoint2D& point, unsigned modifiers = 0) {
    ZolViewerDriver::SetModifiers(modifiers);
    ZolViewerDriver::Click(point);
    ZolViewerDriver::SetModifiers(0);
    ZolEngine::Idle();
    return GetSelected();
  };
  EXPECT_EQ("1", click(onText));
  EXPECT_EQ("3", click(onNote));
  EXPECT_EQ("31", click(onText, ZolMouseEvent::Control));
  EXPECT_EQ("312", click(onTable, ZolMouseEvent::Control));
  // Control on an annotation that is already selected takes it out, and the others keep their
  // order: "312" becomes "32".
  EXPECT_EQ("32", click(onText, ZolMouseEvent::Control));
  EXPECT_EQ(2, ZolViewerDriver::RecordsOfHandle("TopLeft").size());

  // Moves the note and the table, which are selected, by 10 to the right. The text stays at x =
  // 20, and a single undo brings both others back.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("RepTranslator", {10, 0}));
  EXPECT_POINT(30, 46.5, GetCorner(3));
  EXPECT_POINT(30, 60, GetCorner(2));
  EXPECT_POINT(20, 76.5, GetCorner(1));
  ZolEngine::Undo();
  EXPECT_POINT(20, 46.5, GetCorner(3));
  EXPECT_POINT(20, 60, GetCorner(2));

  // Inside the frame but beside the annotations, a click only clears the selection. The next one,
  // at x = 62, is past the right edge at 60 and ends the edition.
  EXPECT_EQ("", click(betweenThem));
  EXPECT_EQ("EditState", GetState());
  click({62, 47});  // another text, outside
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("0", GetSelected());
}

TEST_F(LabelEditionTest, KeysGoThroughTheLabelAndOpenItsTexts)
{
  typedef ZolDlgDocumentProtected Access;
  ZolDlgDocument* const document = ZolApplicationFrame::GetFrame()->GetApplicationDocument();
  const auto press = [&](unsigned code, int modifier = 0) {
    ZolViewerDriver::Key(code, modifier);
    return GetSelected();
  };
  AddTemplate();
  Edit();
  // Delete and single letters belong to the application in general. They are switched off while
  // the edition waits for keys, and on again while a text is open and after the end.
  EXPECT_FALSE(Access::IsDelAccelActive(document) || Access::IsMonoCharAccelActive(document));
  for (const char* const selected : {"1", "2", "3", "1"})
    EXPECT_EQ(selected, press(ZolKeybdEvent::NextElement));
  // With this modifier the key goes backwards, and from the first annotation round to the last.
  for (const char* const selected : {"3", "2", "1"})
    EXPECT_EQ(selected, press(ZolKeybdEvent::NextElement, 2));

  // Enter, Backspace and Delete arrive as characters too, but must not open the text as a letter
  // does.
  for (const char* const control : {"\r", "\b", "\x7F"}) {
    ZolViewerDriver::Key(0, 0, control);
    EXPECT_EQ("EditState", GetState()) << int(*control);
  }
  // The letter that opens the text is also the first one typed: "T" and then "ap" give "Tap" in
  // place of "Hello".
  ZolViewerDriver::Key(0, 0, "T");
  EXPECT_EQ("WaitEditState", GetState());
  EXPECT_TRUE(Access::IsDelAccelActive(document) && Access::IsMonoCharAccelActive(document));
  Type("ap");
  PressInFreeSpace();
  EXPECT_EQ("Tap [A|B] Note", Read(label));
  press(ZolKeybdEvent::F2);
  EXPECT_EQ("WaitEditState", GetState());
  ZolEngine::Escape();
  press(ZolKeybdEvent::NextElement);
  // The table is selected now. A letter does not open it, while the Edit key below does.
  ZolViewerDriver::Key(0, 0, "T");  // no text
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("2", GetSelected());
  press(ZolKeybdEvent::Edit);
  EXPECT_EQ("SelPosView", GetState());
  ZolEngine::Escape();
  ZolEngine::Escape();
  EXPECT_TRUE(Access::IsDelAccelActive(document) && Access::IsMonoCharAccelActive(document));

  // In an instance from one modifiable annotation to the next.
  drawing->SetCurrentSheet(sheet);
  // From here on the label is the new instance; the template stays on its own sheet.
  AddInstance({1, 3});
  ZolEngine::PickInTree(*GetPath(label), 2);
  for (const char* const selected : {"1", "3", "1"}) EXPECT_EQ(selected, press(ZolKeybdEvent::NextElement));
  // The table is not modifiable. From there the key does not go on to the note but leaves the
  // table selected.
  ZolViewerDriver::Click(onTable);
  EXPECT_EQ("2", press(ZolKeybdEvent::NextElement));
}

TEST_F(LabelEditionTest, TheMenuOffersWhatSuitsTheSelection)
{
  AddTemplate();
  // The link is what brings QueryObjectLink and Isolate into the menu of the note; the plain text
  // has neither.
  LinkLength(GetMember(label, 3), 0, 4);
  SetModifiable(1);
  Edit();
  EXPECT_EQ("ModifiableInLabel! / SetLabelMasterAnn / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onText)));
  EXPECT_EQ("1", GetSelected());
  EXPECT_EQ("ModifiableInLabel / QueryObjectLink Isolate SetLabelMasterAnn / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onNote)));
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(onText);
  ZolViewerDriver::SetModifiers(0);
  // A right click on one of several selected annotations keeps them all. With two of them the
  // entry for the master is missing, since only one can be it.
  EXPECT_EQ("ModifiableInLabel! / QueryObjectLink Isolate / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onText)));
  EXPECT_EQ("31", GetSelected());

  // The table is not among the selected ones, so the right click selects it alone and the entry
  // applies to it. Afterwards the master no longer offers to be set, but the others still do.
  Choose(onTable, "SetLabelMasterAnn");
  EXPECT_EQ("ModifiableInLabel / ClearLabelMasterAnn / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onTable)));
  EXPECT_EQ("ModifiableInLabel! / SetLabelMasterAnn ClearLabelMasterAnn / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onText)));
}

TEST_F(LabelEditionTest, EachEntryOfTheMenuWorksAndTheEditionGoesOn)
{
  // 0 stands for a label without a master.
  const auto getMaster = [&] {
    const auto master = ZolTake(ZolIAnn2DSymbol_var(label)->GetMasterAnnotation());
    int number = 0;
    for (int i = 1; i <= 3; ++i)
      if (master == GetMember(label, i)) number = i;
    return number;
  };
  // Counts what is drawn in the colour of the marks on modifiable annotations.
  const auto countMarks = [] {
    int count = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) count += record.rgba == 0x4D739946;
    return count;
  };
  AddTemplate();
  LinkLength(GetMember(label, 3), 0, 4);
  Edit();
  Choose(onText, "ModifiableInLabel");
  Choose(onNote, "ModifiableInLabel");
  EXPECT_EQ(2, countMarks());
  // The entry is a switch: the second choice on the text takes its mark away again, and only that
  // of the note remains.
  Choose(onText, "ModifiableInLabel");
  EXPECT_EQ(1, countMarks());
  ZolEngine::Undo();
  EXPECT_EQ(2, countMarks());
  ZolEngine::Redo();
  EXPECT_EQ(1, countMarks());

  Choose(onText, "SetLabelMasterAnn");
  EXPECT_EQ(1, getMaster());
  Choose(onNote, "SetLabelMasterAnn");
  EXPECT_EQ(3, getMaster());
  // The master is the note at this moment. It is cleared from the menu of the text, so the entry
  // concerns the label and not the annotation below the pointer.
  Choose(onText, "ClearLabelMasterAnn");
  EXPECT_EQ(0, getMaster());
  for (const int master : {3, 1, 0}) {
    ZolEngine::Undo();
    EXPECT_EQ(master, getMaster());
  }
  EXPECT_EQ("EditState", GetState());

  // The other commands run on top of the edition, and after the Escape it is there again for the
  // next entry.
  Choose(onNote, "QueryObjectLink");
  EXPECT_EQ("ZolDrwTextQryLinkCmd", ZolEngine::GetActiveCommand()->GetName());
  ZolEngine::Escape();
  Choose(onNote, "Properties");
  EXPECT_EQ("OpenProperty", ZolEngine::GetActiveCommand()->GetName());
  ZolEngine::Escape();
  Choose(onNote, "Isolate");
  EXPECT_EQ("EditState", GetState());
  // Without its link the note has the menu of a plain text. It is still modifiable, from the
  // choice made above.
  EXPECT_EQ("ModifiableInLabel! / SetLabelMasterAnn / Properties",
            ReadMenu(ZolViewerDriver::RightClick(onNote)));
  ZolEngine::Escape();
  // The note keeps its flag, but the marks are drawn only during the edition.
  EXPECT_EQ(0, countMarks());
}

TEST_F(LabelEditionTest, WhatIsEditedCanGo)
{
  const unsigned ground = 0x20466896;  // of a text that is being edited
  const auto countEdited = [ground] {
    return std::ranges::count(ZolViewerDriver::Records(), ground, &ZolDrawRecord::rgba);
  };
  AddTemplate();
  Edit();
  ZolViewerDriver::DoubleClick(onText);
  EXPECT_EQ(1, countEdited());
  // Deletes the text while it is open. The edition has to let go of it and go on with the rest, in
  // which the table is now number 1.
  Delete(GetMember(label, 1));
  EXPECT_EQ("EditState", GetState());
  EXPECT_EQ("", GetSelected());
  EXPECT_EQ("[A|B] Note", Read(label));

  ZolViewerDriver::DoubleClick(onNote);
  // This time the label itself goes, so the command and its window must end with it. The undo
  // brings back the label, but not the edition.
  Delete(label);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(ZolVidDriver::FindWindow("LabelTemplate"));
  ZolEngine::Undo();
  EXPECT_EQ("[A|B] Note", Read(label));
  EXPECT_EQ(0, countEdited());
  ZolViewerDriver::DoubleClick(onNote);
  EXPECT_EQ("EditState", GetState());
}

TEST_F(LabelEditionTest, ADimensionIsSelectedButStaysWhereItIs)
{
  // The dimension is created between the two texts and is therefore number 2, in the place of the
  // table.
  const ZolIView_var content = ZolDrawingDriver::AddDetail(nullptr, "Content");
  ZolIAnnBaseFactory_var(content)->CreateText(0, 0, "Hello");
  ZolDrawingDriver::AddDimension(content, ZolDrwDimDistance, {{0, -20}, {30, -20}});
  ZolIAnnBaseFactory_var(content)->CreateText(0, -30, "Note");
  ZolIAnnBaseFactory_var(AddDetails())->Create2DSymbol(content, {20, 80}, label);
  ZolViewerDriver::DoubleClick(onText);
  ZolViewerDriver::Click(onDimension);
  EXPECT_EQ("2", GetSelected());
  Drag(onDimension, {0, 10});
  // A dimension that is selected alone gets none of the handles for moving.
  EXPECT_EQ((std::map<std::string, ZolMathPoint2D>{{"AnnotHandle", {}}}), GetHandlePlaces());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(onText);
  ZolViewerDriver::SetModifiers(0);
  Drag(onText, {0, 10});
  // The text goes up by 10, from 76.5 to 86.5. The only title is that of this move, so the earlier
  // drag of the dimension recorded nothing.
  EXPECT_POINT(20, 86.5, GetCorner(1));
  EXPECT_EQ("[Move]", GetUndoTitles());
}

TEST_F(LabelEditionTest, AnUndoReachesWhatWasDoneBefore)
{
  AddTemplate();
  ZolViewerDriver::Click(onNote);
  // Moves the whole label before the edition starts. All places below are therefore 10 further to
  // the right.
  Drag(onNote, {10, 0});
  EXPECT_POINT(30, 80, GetPlace(2));
  ZolViewerDriver::DoubleClick(onNote + ZolMathVector2D(10, 0));
  ZolViewerDriver::Click(onText + ZolMathVector2D(10, 0));
  EXPECT_POINT(30, 80, GetHandle("TopLeft"));
  // In the middle of a drag that goes alone.
  ZolViewerDriver::MoveTo(onText + ZolMathVector2D(10, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(onText + ZolMathVector2D(10, 10));
  ZolViewerDriver::MoveTo(onText + ZolMathVector2D(10, 20));
  // Takes back only the unfinished drag. The label stays at x = 30, and the release that follows
  // must not move anything.
  ZolEngine::Undo();
  ZolViewerDriver::Release();
  EXPECT_POINT(30, 80, GetPlace(2));
  // Now the undo goes past the start of the edition to the move of the label. The edition
  // continues, and its handles have to follow to x = 20.
  ZolEngine::Undo();
  EXPECT_EQ("EditState", GetState());
  EXPECT_POINT(20, 80, GetPlace(2));
  EXPECT_POINT(20, 80, GetHandle("TopLeft"));
  ZolEngine::Escape();
  EXPECT_POINT(20, 80, GetPlace(2));

  for (const char* const legend : {"First", "Second"}) {
    Edit();
    ZolVidDriver::SetFocus(FindInWindow("LegendEditor"));
    // In the second round this removes the five letters of "First", so that "Second" stands alone.
    for (int i = 0; i < 5; ++i) ZolVidDriver::Key(FindInWindow("LegendEditor"), ZolVidKeyBackspace);
    ZolVidDriver::Type(FindInWindow("LegendEditor"), legend);
    PressInFreeSpace();
  }
  Edit();
  ZolEngine::Undo();
  EXPECT_EQ("First|" + GetName(), ReadWindow());
  // Closing the window must not write "Second" back over the legend that the undo restored.
  PressInFreeSpace();
  EXPECT_EQ("First", GetLegend(label));
}

TEST_F(LabelEditionTest, OnlyOneAnnotationCanBeTheMaster)
{
  AddTemplate();
  Edit();
  ZolViewerDriver::Click(onText);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(onNote);
  ZolViewerDriver::SetModifiers(0);
  {
    const ZolEngine::Turn turn;
    // Started directly, because the menu does not offer this entry for two annotations.
    new ZolQelLabelMasterAnnCmd(ZolQelLabelMasterAnnCmd::Set);
  }
  // The refusal shows as this entry in the log; no master is set, and the edition is not
  // disturbed.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(ZolTake(ZolIAnn2DSymbol_var(label)->GetMasterAnnotation()));
  EXPECT_EQ("EditState", GetState());
}

TEST_F(LabelEditionTest, ATurnedLabelIsFramedAndMarkedAsItLies)
{
  AddTemplate();
  SetModifiable(1);
  // Turns around (20, 80): what was to the right is now above, and what was below is to the right.
  // The label, 40 wide and 33.5 high, reaches from 20 to 53.5 and from 80 to 120, which is rounded
  // to 54 and 120.
  ZolIDrwAnnotation_var(label)->SetAngle(90);
  // Lists the corners drawn for one kind of object, rounded to whole numbers and in the order of
  // drawing, so the comparison depends on that order too.
  const auto look = [](const char* proxy) {
    std::string corners;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.object && record.object->IsA() == ZolString(proxy))
        for (const ZolMathPoint2D& p : record.GetPoints())
          corners +=
              std::to_string(std::lround(p.GetX())) + "," + std::to_string(std::lround(p.GetY())) + " ";
    return corners;
  };
  // The note, 2 to the right and 32 below the hanging point, is now 32 to the right and 2 above
  // it.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(52, 82));
  EXPECT_EQ("54,80 54,120 20,120 20,80 ", look("ZolQelLabelInEditionProxy"));
  EXPECT_EQ("24,80 24,91 20,91 20,80 ", look("ZolQelModifiableInLabelAnnotProxy"));
  ZolViewerDriver::Click(ZolMathPoint2D(22, 82));
  // The text moves 10 to the left, from 20 to 10, and the frame grows with it while its right edge
  // stays at 54.
  Drag({22, 82}, {-10, 0});
  EXPECT_EQ("54,80 54,120 10,120 10,80 ", look("ZolQelLabelInEditionProxy"));
  EXPECT_EQ("14,80 14,91 10,91 10,80 ", look("ZolQelModifiableInLabelAnnotProxy"));
  ZolEngine::Escape();
  EXPECT_EQ("", look("ZolQelLabelInEditionProxy") + look("ZolQelModifiableInLabelAnnotProxy"));
}

TEST_F(LabelEditionTest, TheFrameFollowsTheLettersOfACallout)
{
  const ZolIView_var component = ZolDrawingDriver::AddDetail(nullptr, "Component");
  ZolIAnnBaseFactory_var(component)->CreateText(0, 0, "Hello");
  ZolDrawingDriver::AddCallout(component, 0, {0, -30}, {60, -30});
  ZolIAnnBaseFactory_var(AddDetails())->Create2DSymbol(component, {20, 80}, label);
  ZolViewerDriver::DoubleClick(onText);
  const auto getHeight = [] {
    std::vector<double> heights;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.object && record.object->IsA() == ZolString("ZolQelLabelInEditionProxy"))
        for (const ZolMathPoint2D& point : record.GetPoints()) heights.push_back(point.GetY());
    const auto [low, high] = std::minmax_element(heights.begin(), heights.end());
    // Without any points both iterators are the end, so the emptiness is tested before they are
    // read.
    return heights.empty() ? 0 : std::lround(*high - *low);
  };
  EXPECT_EQ(46, getHeight());
  const auto* const callout = ZolSysDynamicCast<ZolFeatureObject>(label)->FindChild<ZolCalloutObject>();
  {
    // Each round deletes the first letter still found, until there is none. The change happens
    // while the edition is active and is closed as a step, which the undo and redo below need.
    const ZolEngine::Turn turn;
    while (auto* const letter = callout->FindChild<ZolTextObject>()) letter->Delete();
    ZolUndoCommand::Create("Delete");
  }
  // The letters made up 6 of the height. The frame has to be drawn anew for the deletion, the undo
  // and the redo, without any action in the edition itself.
  EXPECT_EQ(40, getHeight());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(46, getHeight());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(40, getHeight());
}

TEST_F(LabelEditionTest, LinksOfAnInstanceAreRoutedFromItsMenu)
{
  const auto part = ZolKnowledgeType::Add("Part");
  part->AddAttribute(ZolAttributeInfos("Mass"));
  AddInstance();
  const ZolIDrwSubString_var text = GetMember(label, 1);
  text->SetCurrentSubstring(0, 0, 1);
  // Puts a link to the mass of a part into the text, without an object that supplies it. Only the
  // text has one, so only its menu offers to route it.
  text->InsertLinkTemplate(part, "Mass", 3);
  text->Reset();
  Edit();
  PressInFreeSpace();
  EXPECT_EQ("Properties", ReadMenu(ZolViewerDriver::RightClick(onNote)));
  EXPECT_EQ("RouteLinkTemplate / Properties", ReadMenu(ZolViewerDriver::RightClick(onText)));
  Choose(onText, "RouteLinkTemplate");
  EXPECT_EQ("ObjectSelectionState", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("EditState", GetState());
}

TEST_F(LabelEditionTest, ALabelWithoutAnnotationsGetsAnotherContent)
{
  const ZolIView_var component = ZolDrawingDriver::AddDetail(nullptr, "Line");
  AddLine(component, {0, 0}, {10, 0});
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(component, {20, 80}, label);
  // The line runs from (20, 80) to (30, 80), and this is its middle. As there is no annotation to
  // edit, the command asks for another content at once.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(25, 80));
  EXPECT_EQ("ContentSelectionState", GetState());
}

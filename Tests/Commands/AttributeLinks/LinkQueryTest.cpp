/*
 * Exercises the command that lists the links of the selected annotations. A test builds
 * annotations and links, selects them, starts the command and compares the list's lines, whose
 * columns give the kind of link, its value, the annotation, the target and the target's owner.
 * Choosing a line highlights the annotation with its target and, once the reframe button is
 * pressed, also moves the viewpoint there. Further cases isolate, break or undo links and check
 * that the list says so.
 */
#include "AttributeLinksTest.h"
#include "TestWindows.h"
#include "Zol3DReps.h"
#include "Zol3DViewer.h"
#include "ZolAnnotationDriver.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgMultiList.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolExtIVisu.h"
#include "ZolFrmEditor.h"
#include "ZolGeneratedItem.h"
#include "ZolIAlias.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolILinkableObject.h"
#include "ZolKnowledge.h"
#include "ZolObjectDescriptor.h"
#include "ZolPartElement.h"
#include "ZolPlaneCurve.h"
#include "ZolPlmComponent.h"
#include "ZolTextObject.h"
#include "ZolViewer.h"

class LinkQueryTest : public AttributeLinksTest {
protected:
  // The alias begins the paths in the list's third column, as in "Front\Text.1".
  LinkQueryTest() { ZolIAlias_var(view)->SetAlias("Front"); }

  void Query(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    // Select only adds to the selection, so what an earlier query left there has to go first.
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    Select(elements);
    ZolCommandHeader::StartCommand("DrwTextQryLink");
  }
  static ZolDlgDialog* GetQuery() { return FindDialog("ZolDrwTextQryLinkDlg"); }
  // Hides the function of the same name in the base class: here it means the list of links,
  // whereas the inherited GetRows still reads the list of attributes.
  static ZolDlgMultiList* GetList()
  {
    return dynamic_cast<ZolDlgMultiList*>(ZolDlgDriver::Find(GetQuery(), "AttributeList"));
  }
  /** One after the other, as in "[Attribute link|12mm|Front\\Text.1|Length.1|Part1]". */
  static std::string GetLines()
  {
    std::string lines;
    // Without a list the loop does not start, and the result is an empty string.
    for (int line = 0; GetList() && line < GetList()->GetLineCount(); ++line)
      for (int column = 0; column < 5; ++column)
        lines +=
            (column ? "|" : "[") + GetList()->GetColumnItem(column, line).ToUtf8() + (column < 4 ? "" : "]");
    return lines;
  }
  // For a single look at the list: the dialog is cancelled again, so calls can follow one another
  // with changes in between.
  std::string GetLinesOf(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    Query(elements);
    const std::string lines = GetLines();
    EXPECT_TRUE(ZolDlgDriver::PressCancel(GetQuery()));
    return lines;
  }
  static std::string GetHighlighted()
  {
    std::string names;
    ZolHSO* const highlighted = ZolFrmEditor::GetCurrentEditor()->GetHSO();
    for (int i = 0; i < highlighted->GetSize(); ++i) {
      ZolUnicodeString name;
      // The highlighted entries are paths; the name is the alias of the last element on the path,
      // in the order in which the entries were highlighted.
      ZolIAlias_var(ZolSysDynamicCast<ZolPathElement>((*highlighted)[i])->GetLeafElement())->GetAlias(name);
      names += "[" + name.ToUtf8() + "]";
    }
    return names;
  }
  static ZolMathPoint2D GetCentre()
  {
    return ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin();
  }

  // Targets for positional links. Neither has links of its own to list.
  const ZolBaseUnknown_var line = AddLine(view, {100, 0}, {150, 0});
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{100, 50}, {150, 50}});
};

TEST_F(LinkQueryTest, TheLinksOfATextAreShownAndIsolated)
{
  ZolDrawingDriver::SetGeneration(view, part, 0);
  const ZolIDrwText_var text = AddText({100, 10}, "L=");
  Link(text, length);
  text->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  // The text is not updated after this. It still shows 12mm while the list gives 15mm, since the
  // list reads the parameter itself.
  length->SetStoredValue(15);

  Select({text});
  // What a plain selection highlights; closing the list must bring back exactly this.
  const std::string highlighted = GetHighlighted();
  Query({text});
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|][Attribute link|15mm|Front\\Text.1|Length.1|Part1]",
            GetLines());
  const ZolMathPoint2D centre = GetCentre();
  // Lines count from 0. The reframe button is not pressed yet, so the choice highlights but leaves
  // the viewpoint where it is.
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
  EXPECT_EQ("[Text.1][Line.1]", GetHighlighted());
  EXPECT_EQ(centre, GetCentre());
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetQuery(), "CheckButtonReframeOn")));
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 1));
  // A parameter has no picture of its own, so the edge generated from its part is highlighted in
  // its place.
  EXPECT_EQ("[Text.1][Edge.1]", GetHighlighted());
  EXPECT_NE(centre, GetCentre());

  EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetQuery()));
  EXPECT_FALSE(GetQuery());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(highlighted, GetHighlighted());
  // Looking at links changes nothing in the drawing and must leave no undo step.
  EXPECT_EQ("", GetUndoTitles());

  // Works on the selection, which is still the text from the query.
  ZolCommandHeader::StartCommand("DrwTextIsolAttrLink");
  length->SetStoredValue(20);
  ZolISpecObject_var(text)->Update();
  // The text keeps the 12mm it showed when it was isolated: neither the 15 set before nor the 20
  // set after reaches it. The positional link is not an attribute link and stays.
  EXPECT_EQ("L=12mm", text->GetString());
  Query({text});
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|]", GetLines());
  // The list is open during the undo and follows it by itself. The link returns with 20mm, because
  // the parameter's value is not part of what was undone.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolIDrwParmLinks_var(text)->HasParmLinks());
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|][Attribute link|20mm|Front\\Text.1|Length.1|Part1]",
            GetLines());
  ZolCommandHeader::StartCommand("DrwTextIsolAttrLink");
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|]", GetLines()) << "the list is still open";
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetQuery()));
}

TEST_F(LinkQueryTest, LinksAreShownInTheirOwnDrawing)
{
  const ZolIDrwText_var text = AddText({100, 10}, "L=");
  text->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  Query({text});
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetQuery(), "CheckButtonReframeOn")));
  ZolFrmWindow* const own = GetCurrentWindow();
  const ZolMathPoint2D centre = GetCentre();
  // The new drawing becomes the current one while the list of the first stays open.
  ZolDrawingDriver::NewDrawing();
  const ZolMathPoint2D otherCentre = GetCentre();
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
  // The choice concerns the first drawing, so the current one shows no highlight and keeps its
  // viewpoint.
  EXPECT_EQ("", GetHighlighted());
  EXPECT_EQ(otherCentre, GetCentre());
  ShowWindow(own);
  // Once its own window is shown again, that drawing has both the highlight and the moved
  // viewpoint.
  EXPECT_EQ("[Text.1][Line.1]", GetHighlighted());
  EXPECT_NE(centre, GetCentre());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetQuery()));
}

TEST_F(LinkQueryTest, LinksFollowInTheOrderOfTheAnnotations)
{
  const ZolIDrwText_var first = AddText({0, 0}, ""), second = AddText({0, 20}, "");
  // Has to exist while the links are made; its deletion further down turns them into links without
  // a target.
  const auto broken = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 1));
  Link(first, broken);
  Link(first, length);
  Link(second, length);
  Link(second, broken);
  // Made after the attribute links of this text, yet listed before them.
  second->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  broken->Delete();
  // The line in the middle has no links and adds nothing to the list; the two texts follow in
  // their order.
  Query({first, line, second});
  EXPECT_EQ(
      "[Attribute link|12mm|Front\\Text.1|Length.1|Part1][Attribute link||Front\\Text.1|No link|]"
      "[Positional link||Front\\Text.2|Line.1|][Attribute link|12mm|Front\\Text.2|Length.1|Part1]"
      "[Attribute link||Front\\Text.2|No link|]",
      GetLines());
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 2));
  EXPECT_EQ("[Text.2][Line.1]", GetHighlighted());
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 1));
  EXPECT_EQ("[Text.2][Line.1]", GetHighlighted()) << "leads nowhere";
  ZolEngine::Escape();
  EXPECT_FALSE(GetQuery());

  // For elements without links to list, neither a dialog nor a command may remain.
  for (const ZolBaseUnknown_var& other : {line, ZolBaseUnknown_var(dimension)}) {
    Query({other});
    EXPECT_FALSE(GetQuery() || ZolEngine::GetActiveCommand());
  }
}

TEST_F(LinkQueryTest, AParameterOfTheDrawingIsShownWithItsPath)
{
  const ZolIDrwText_var text = AddText({0, 0}, "L 12mm");
  // Characters 2 to 6 of "L 12mm" are "12mm". This parameter belongs to no part, so the last
  // column is empty and the path of the parameter itself tells where it is.
  LinkLength(text, 2, 6);
  EXPECT_EQ("[Attribute link|12mm|Front\\Text.1|Sheet.1\\Front\\Length.1|]", GetLinesOf({text}));
  // With the representation's alias emptied, the path gains a first step, "Drawing.1".
  ZolPlmComponent::FindRepresentation(view)->SetAlias("");
  EXPECT_EQ("[Attribute link|12mm|Front\\Text.1|Drawing.1\\Sheet.1\\Front\\Length.1|]", GetLinesOf({text}));
}

TEST_F(LinkQueryTest, AnnotationsAreLinkedByTheirPlaceDirectionAndLeaders)
{
  const ZolIDrwText_var text = AddText({100, 10}, "Note");
  // Each way of projecting onto a dimension is paired with the words shown as its target. Modes 0
  // and 3 share one name, and mode 2 leaves the column empty.
  const std::pair<int, const char*> parts[] = {{0, "Extension line"},
                                               {3, "Extension line"},
                                               {4, "Dimension line"},
                                               {5, "Dimension value"},
                                               {6, "On the dimension line"},
                                               {7, "On the dimension line, in two parts"},
                                               {8, "Aligned with the dimension line"},
                                               {2, ""}};
  for (const auto& [mode, part] : parts) {
    // Each call replaces the previous positional link, so every round lists exactly one line.
    ASSERT_EQ(S_OK,
              text->CreateAssociativePosition(dimension, 0, 1, ZolAssStandard, ZolAssProjectingMode(mode)));
    EXPECT_EQ("[Positional link||Front\\Text.1|" + std::string(part) + "|]", GetLinesOf({text}));
  }
  EXPECT_TRUE(ZolCheckLog::Expect("", "Not yet supported"));

  // Without the positional link, the lines below come from the orientation and the leaders alone.
  text->RemoveAssociativePosition();
  text->CreateAssociativeOrientation(line, ZolAssOnElement);
  ZolBaseUnknown_var leader;
  // Each pass overwrites `leader`, so afterwards it holds the second of the two.
  for (int i = 0; i < 2; ++i) ZolIDftElementWithLeader_var(text)->AddLeader(8, {120, 0}, leader, -1);
  ZolIDrwLeader_var(leader)->CreateAssociativeOrientation(line, ZolAssOnElement);
  // Made after the leader's orientation link, but listed before it.
  ZolIDrwEltWithLeader_var(text)->GetLeader(1)->CreateAssociativePosition(line, nullptr, ZolAssOnElement);
  EXPECT_EQ(
      "[Orientation link||Front\\Text.1|Line.1|][Leader positional link||Front\\Text.1|Line.1|]"
      "[Leader orientation link||Front\\Text.1|Line.1|]",
      GetLinesOf({text}));
}

TEST_F(LinkQueryTest, TablesShowTheLinksOfTheirCells)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 20, table);
  // The texts of the cells are numbered row by row: (1, 1) is Text.1 and (2, 2) is Text.4, as the
  // expected paths show.
  for (const auto& [row, column] : {std::pair(1, 1), std::pair(2, 2)}) {
    ZolBaseUnknown_var cell;
    table->GetCellObject(row, column, cell);
    Link(cell, length);
  }
  const std::string first = "[Attribute link|12mm|Front\\Table.1\\Text.1|Length.1|Part1]",
                    last = "[Attribute link|12mm|Front\\Table.1\\Text.4|Length.1|Part1]";
  EXPECT_EQ(first + last, GetLinesOf({table}));
  // The first row becomes a single cell, whose link must be listed once and not once for each cell
  // it was made of.
  table->MergeCells(1, 1, 1, 2);
  EXPECT_EQ(first + last, GetLinesOf({table}));
  // Selected cells narrow the query to themselves: only row 2 counts, and the link in row 1 drops
  // out.
  ZolIDftTableEditor_var(table)->SelectCells(2, 1, 2, 2);
  EXPECT_EQ(last, GetLinesOf({table}));
}

TEST_F(LinkQueryTest, LabelsShowTheLinksOfWhatTheyHold)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail");
  // The link belongs to a text inside the detail, and the symbol placed below merely shows that
  // detail.
  Link(ZolIAnnBaseFactory_var(detail)->CreateText(0, 0, ""), length);
  drawing->SetCurrentSheet(sheet);
  ZolBaseUnknown_var label;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, {100, 20}, label);
  ZolIDrwAnnotation_var(label)->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  Query({label});
  // The link is listed under the symbol that was selected, not under the text that holds it.
  EXPECT_EQ("[Positional link||Front\\Symbol.1|Line.1|][Attribute link|12mm|Front\\Symbol.1|Length.1|Part1]",
            GetLines());
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 1));
  EXPECT_EQ("[Text.2]", GetHighlighted());
  ZolEngine::Escape();
  // Isolating the symbol reaches through to the text in the detail, while the symbol's own
  // positional link stays.
  ZolCommandHeader::StartCommand("DrwTextIsolAttrLink");
  EXPECT_EQ("[Positional link||Front\\Symbol.1|Line.1|]", GetLinesOf({label}));
}

TEST_F(LinkQueryTest, LinesTellWhyATargetCannotBeReached)
{
  const auto weld = ZolTake(new ZolFeatureObject("Weld"));
  part->AddChild(weld);
  ZolBaseUnknown_var welding;
  ZolIDftAnnotationFactory_var(view)->CreateWelding(0, 0, welding, 0, nullptr, nullptr);
  const ZolIDrwText_var text = AddText({0, 0}, "");
  // Links to "Length.1", which is reached normally as long as no status is forced on the link.
  Link(text, length);
  ZolOmxBaseIterVar links;
  ZolIDrwParmLinks_var(text)->GetLinks(links);
  const ZolBaseUnknown_var link = links.Next();

  const std::string weldLine = "[Weld link||Front\\Welding.1|",
                    textLine = "[Attribute link|12mm|Front\\Text.1|";
  // Indexed by status - 1. Both kinds of link use the same words: status 1 is isolated, 2 and 5
  // are not loaded, 3 and 4 are broken.
  const char* const texts[] = {"Isolated link|]", "Target not loaded|]", "Broken link|]", "Broken link|]",
                               "Target not loaded|]"};
  for (int status = 1; status <= 5; ++status) {
    ZolAnnotationDriver::AssociateWelding(welding, weld, status);
    ZolAnnotationDriver::SetLinkStatus(link, status);
    EXPECT_EQ(weldLine + texts[status - 1] + textLine + texts[status - 1], GetLinesOf({welding, text}));
  }
  // Status 0 means the target is reached, so its name and owner appear again in place of the
  // explanation.
  ZolAnnotationDriver::SetLinkStatus(link, 0);
  const std::string reached = textLine + "Length.1|Part1]";
  ZolAnnotationDriver::AssociateWelding(welding, weld);
  EXPECT_EQ(weldLine + "Weld.1|Part1]" + reached, GetLinesOf({welding, text}));

  // What cannot be told of one link keeps none of the others from the list.
  ZolAnnotationDriver::AssociateWelding(welding, weld, 7);
  // Status 7 has no words of its own: the weld's columns stay empty, and the line of the text is
  // still complete.
  EXPECT_EQ(weldLine + "|]" + reached, GetLinesOf({welding, text}));
  EXPECT_TRUE(ZolCheckLog::Expect("", "Worng Link resolution status"));
  // A deleted target is reported as broken, although the same status left the column empty while
  // the weld existed.
  weld->Delete();
  EXPECT_EQ(weldLine + "Broken link|]" + reached, GetLinesOf({welding, text}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

/** A face is seen in space, around (100, 0, 0). */
class FaceVisu : public ZolExtIVisu {
  ZOL_CLASS(FaceVisu);

public:
  ZolRep* BuildRep() override
  {
    auto* const outline = new Zol3DLineRep;
    // Two points of three coordinates each, hence the count 2 below. Their middle, x = 100, is
    // where the viewpoint has to arrive.
    const float points[] = {90, 0, 0, 110, 0, 0};
    outline->Modify(points, 2);
    return outline;
  }
};
// Bound to the type name "Face", which the test below gives to its element.
ZOL_REGISTER(FaceVisu, DataExtension, ZolI3DGeoVisu, "Face");
ZOL_TIE(ZolI3DGeoVisu, FaceVisu);

TEST_F(LinkQueryTest, AConnectorLeadsToItsGeometryOrToTheItemsThatShowIt)
{
  const auto face = ZolTake(new ZolPartElement("Face", {"ZolIBRepAccess"}));
  dynamic_cast<ZolFeatureObject*>(drawing->GetImpl())->AddChild(face);
  // The chain to follow: the text links to the length, which is now a child of the connector, and
  // the connector stands for the face.
  const auto connector = ZolTake(new ZolConnectorObject(face));
  dynamic_cast<ZolFeatureObject*>(view->GetImpl())->AddChild(connector);
  connector->AddChild(length);
  const ZolIDrwText_var text = AddText({100, 0}, "");
  Link(text, length);
  Query({text});
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetQuery(), "CheckButtonReframeOn")));

  ZolViewer* const flat = ZolViewer::GetCurrentViewer();
  // The face has no generated item yet, so it can be seen in space only; a 3D viewer must be
  // current for the choice to reach it.
  const ZolVar<Zol3DViewer> space = ZolTake(new Zol3DViewer(nullptr, "Space", 0, 400, 400));
  ZolViewer::SetCurrentViewer(space);
  for (const int travels : {0, 1}) {
    ZolViewer::SetAnimationMode(travels);
    // Put back in each round, so that the second one has a way to travel again.
    space->GetMain3DViewpoint()->SetOrigin({0, 0, 0});
    EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
    EXPECT_EQ("[Text.1][Face.1]", GetHighlighted());
    // Reads 100 with animation as well: the viewpoint holds its destination at once, and the mode
    // only decides whether an animation is recorded.
    EXPECT_EQ(100, space->GetMain3DViewpoint()->GetOrigin().GetX());
    EXPECT_EQ(travels, static_cast<int>(space->GetAnimations().size()));
  }

  ZolViewer::SetCurrentViewer(flat);
  const ZolPlaneLine edge({100, 0}, {150, 0});
  const ZolBaseUnknown_var item = ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, face);
  // From here on the connector has an item that shows its face, and the choice leads to that item
  // instead of the face.
  connector->AddLinkTo(ZolSysDynamicCast<ZolFeatureObject>(item));
  for (const int travels : {0, 1}) {
    ZolViewer::SetAnimationMode(travels);
    flat->GetMain2DViewpoint()->SetOrigin({0, 0});
    EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
    EXPECT_EQ("[Text.1][Edge.2]", GetHighlighted());
    // The middle of the new edge, (100 + 150) / 2.
    EXPECT_EQ(125, GetCentre().GetX());
    EXPECT_EQ(travels, static_cast<int>(flat->GetAnimations().size()));
  }
  drawing->SetCurrentSheet(ZolDrawingDriver::AddSheet(drawing, "Other", 0));
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
  EXPECT_EQ("", GetHighlighted()) << "all of it lies on the former sheet";
  ZolEngine::Escape();
}

TEST_F(LinkQueryTest, AttributesAreShownWithTheObjectThatHasThem)
{
  // An attribute of a knowledge type rather than a parameter: the type declares "Colour", and the
  // data attached to the part holds its value.
  const auto type = ZolKnowledgeType::Add("Part");
  type->AddAttribute(ZolAttributeInfos("Colour"));
  ZolKnowledgeData* const data = ZolKnowledgeData::Attach(part);
  data->SetType(type);
  data->SetValue("Colour", "red");
  const auto object = ZolTake(new ZolObjectDescriptor);
  // The descriptor tells which object has the attribute; the name in the last column comes from
  // it.
  object->SetLastElement(ZolILinkableObject_var(part));
  const auto link = ZolTake(ZolIAnnLinkDescriptor::CreateInstance());
  link->SetAttributeLink(object, type, ZolAttributeInfos("Colour"), 1);
  const ZolIDrwText_var text = AddText({0, 0}, "?");
  const ZolIDrwSubString_var subString = text;
  // Characters 0 to 1 cover the whole "?", unlike the empty range that Link uses.
  subString->SetCurrentSubstring(0, 1, 1);
  subString->InsertLink(link);
  EXPECT_EQ("[Attribute link|red|Front\\Text.1|Colour|Part1]", GetLinesOf({text}));
}

TEST_F(LinkQueryTest, ATargetThatShouldLieInAViewAndDoesNotIsReported)
{
  const auto astray = ZolTake(new ZolTextObject("Astray"));
  // Hung directly below the drawing instead of in a view; the length below it then has an owner
  // without a view to show.
  ZolSysDynamicCast<ZolFeatureObject>(drawing)->AddChild(astray);
  astray->AddChild(length);
  const ZolIDrwText_var text = AddText({0, 0}, "");
  Link(text, length);
  Query({text});
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
  // The choice leaves an entry in the check log, and only the annotation is highlighted.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ("[Text.2]", GetHighlighted()) << "the text itself";
  ZolEngine::Escape();
}

/*
 * Tests the command that makes instances of annotation templates and links them to clicked
 * elements. The template is either given at the start, through Instantiate or a catalog, or chosen
 * while the command runs, before or after the elements. An instance without a leader is made by
 * one click; one with a leader then follows the mouse until its place is clicked, and after that
 * the command waits for the next element. The tests follow this through the names of the states
 * and the strings of the texts, where XXX is a link without a value.
 */
#include "PLMICatalogUsage.h"
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "TemplatesTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDialogAgent.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwSubString.h"
#include "ZolILinkableObject.h"
#include "ZolISpecObject.h"
#include "ZolIWorkingContext.h"
#include "ZolKnowledge.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolQelVODToolbox.h"
#include "ZolSketchGeometry.h"
#include "ZolTableCells.h"
#include "ZolTypeDictionary.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"
#include "ZolViewerDriver.h"

class InstantiationTest : public TemplatesTest {
protected:
  bool IsMultiSheetModeOn() const
  {
    bool isOn = false;
    ZolIDftMultiSheetMode_var(drawing)->GetMultiSheetMode(isOn);
    return isOn;
  }
};

TEST_F(InstantiationTest, OneTemplateGoesOnElementAfterElement)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  // The template is given from the start, so the command begins in the state that asks for an
  // element.
  Instantiate(mass);
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  EXPECT_TRUE(IsMultiSheetModeOn());
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  EXPECT_EQ("[M=XXX][M=1kg]", GetStrings());
  // Without a leader the text lands at the click itself, and its link takes the mass of the part
  // under it.
  EXPECT_POINT(15, 20, GetTexts()[1]->GetPosition());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(55, 20));
  EXPECT_EQ("[M=XXX][M=1kg][M=2kg]", GetStrings());
  EXPECT_EQ("[Instantiate Text][Instantiate Text]", GetUndoTitles());
  // Undo inside the running command takes back the last instance alone. The template stays chosen,
  // so the next click goes on with another part.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[M=XXX][M=1kg]", GetStrings());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(95, 20));
  EXPECT_EQ("[M=XXX][M=1kg][M=3kg]", GetStrings());
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The command switches the mode on when it starts and must switch it off again when it is left.
  EXPECT_FALSE(IsMultiSheetModeOn());

  SetMass(part1, "5kg");
  // The instance is linked and not copied: after an update it shows the new mass, while the
  // instance on the other part keeps 3kg.
  ZolISpecObject_var(GetTexts()[1])->Update();
  EXPECT_EQ("[M=XXX][M=5kg][M=3kg]", GetStrings());
}

TEST_F(InstantiationTest, HotPointsGoWithTheStateThatOffersThem)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  AddLeader(mass, {-10, -60});
  // The part is selected beforehand, so the click on the template is enough to make the instance
  // and to ask for its place.
  Select({part1});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  const auto countHotPoints = [] {
    // A hot point is known by its draw record, whose object is a dialog agent.
    const auto isHotPoint = [](const ZolDrawRecord& record) {
      return dynamic_cast<const ZolDialogAgent*>(record.object);
    };
    return std::ranges::count_if(ZolViewerDriver::Records(), isHotPoint);
  };
  ZolViewerDriver::MoveTo(ZolMathPoint2D(2, -52));
  // Eight hot points appear while the mouse is over the template; they belong to this state and
  // must be gone in the next one.
  EXPECT_EQ(8, countHotPoints());
  ZolViewerDriver::Click(ZolMathPoint2D(2, -52));
  EXPECT_EQ("WaitPointIndication", GetState());
  EXPECT_EQ(0, countHotPoints());
}

TEST_F(InstantiationTest, WhatAClickTakesLightsUp)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  // One place lies on a part and one on the template; at the start the command accepts both kinds.
  const std::pair<ZolMathPoint2D, ZolBaseUnknown_var> elements[] = {{{15, 20}, part1}, {{1, -51}, mass}};
  for (const auto& [place, element] : elements) {
    ZolViewerDriver::MoveTo(place);
    // The highlighted set must hold exactly one path, and that path must end in the element
    // itself.
    const auto lit = ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetPaths();
    ASSERT_EQ(1u, lit.size());
    EXPECT_TRUE(element == lit[0]->GetLeafElement()) << "not the sheet below it";
  }
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, AnIsolatedInstanceKeepsItsValue)
{
  Instantiate(AddTemplate({0, -50}));
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  ZolEngine::Escape();
  Select({GetTexts()[1]});
  // Isolating cuts the link, so the change of mass does not arrive at the next update.
  ZolEngine::Start("ZolDrwTextIsolAttrLinkCmd");
  SetMass(part1, "5kg");
  ZolISpecObject_var(GetTexts()[1])->Update();
  EXPECT_EQ("[M=XXX][M=1kg]", GetStrings());
  // Undo brings back the link but not the former mass, so the following update shows 5kg.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolISpecObject_var(GetTexts()[1])->Update();
  EXPECT_EQ("[M=XXX][M=5kg]", GetStrings());
}

TEST_F(InstantiationTest, TheTextOfACellBecomesATextOfItsOwn)
{
  const ZolIDrwTable_var table = AddTableTemplate({0, -100});
  const ZolBaseUnknown_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 60}, {50, 60}});
  // The part has a mass to show. The dimension has none, so its instance keeps XXX, yet it is
  // attached to the dimension all the same.
  const struct {
    ZolMathPoint2D click;
    ZolBaseUnknown_var element;
    const char* text;
  } cases[] = {{{15, 20}, part1, "1kg"}, {{25, 72}, dimension, "XXX"}};
  for (const auto& [click, element, string] : cases) {
    Instantiate(ZolGetCellText(table, 1, 1));
    ZolViewerDriver::Click(click);
    // The newest text is the last in the list.
    const ZolIDrwText_var text = GetTexts().back();
    // The instance must follow the clicked element and not stay bound to the cell it was made
    // from.
    ZolIDrwAssociativePosition_var link;
    text->GetAssociativePosition(link);
    ASSERT_TRUE(link);
    ZolBaseUnknown_var followed;
    link->GetElement(followed);
    EXPECT_TRUE(followed == element);
    EXPECT_EQ(string, text->GetString());
    ZolEngine::Escape();
  }
}

TEST_F(InstantiationTest, OthersCanSwitchTheModeToo)
{
  const ZolIDftMultiSheetMode_var mode = drawing;
  for (const unsigned char wanted : {1, 0}) {
    // The 2 is neither of the wanted values, so the check fails if nothing is written to it.
    unsigned char value = wanted, read = 2;
    // The last argument gives the direction: 0 sets the mode from the value, 1 reads the mode into
    // it.
    EXPECT_EQ(S_OK, ZolQelTextTemplateToolbox::ManageMultiSheetMode(mode, value, 0));
    EXPECT_EQ(wanted != 0, IsMultiSheetModeOn());
    EXPECT_EQ(S_OK, ZolQelTextTemplateToolbox::ManageMultiSheetMode(mode, read, 1));
    EXPECT_EQ(wanted, read);
  }
}

TEST_F(InstantiationTest, ATemplateFromACatalogGoesOnAllThatIsSelected)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  Select({part1, part2, part3});
  const PLMICatalogUsage_var catalog = mass;
  ASSERT_TRUE(catalog);
  ZolListValZolString usages;
  ZolListValZolUnicodeString labels;
  EXPECT_EQ(S_OK, catalog->GetUsages(usages, labels));
  EXPECT_EQ(ZolListValZolString{"InstantiateTextTemplate"}, usages);
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZolUnicodeString refusal;
  // The lists count from 1, so this is the single usage found above.
  EXPECT_EQ(S_OK, catalog->CheckUsage(usages[1], editor, nullptr, refusal));

  const auto entry = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  entry->SetLastElement(ZolILinkableObject_var(mass));
  int hasCommand = 0;
  const auto execute = [&](int starts) {
    const ZolEngine::Turn turn;
    EXPECT_EQ(S_OK, catalog->ExecuteUsage(entry, editor, usages[1], nullptr, starts, hasCommand));
  };
  // With 0 the call only tells that a command exists and starts none; with 1 it starts it.
  execute(0);
  EXPECT_TRUE(hasCommand && !ZolEngine::GetActiveCommand());
  execute(1);
  EXPECT_EQ("[M=XXX][M=3kg][M=2kg][M=1kg]", GetStrings()) << "the last one first";
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  // The three instances were made in one go and form one undo step, unlike those made click by
  // click.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[M=XXX]", GetStrings());
}

TEST_F(InstantiationTest, AnInstanceIsPulledAwayFromTheElementThatItsLeaderPointsAt)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50}), other = AddText({60, 60}, "Other");
  AddLeader(mass, {-10, -60});
  // Gives the first point of the first leader, the end that points at the element.
  const auto getEnd = [&](int i) {
    return ZolIDrwEltWithLeader_var(GetTexts()[i])->GetLeader(1)->GetPoint(1);
  };
  // Tells whether the text is the leaf of any path picked at this place.
  const auto isPicked = [](const ZolBaseUnknown_var& text, const ZolMathPoint2D& at) {
    const auto paths = ZolViewerDriver::PickedPaths(at);
    return std::any_of(paths.begin(), paths.end(),
                       [&](const ZolVar<ZolPathElement>& path) { return text == path->GetLeafElement(); });
  };
  Instantiate(mass);
  ZolViewerDriver::Click(ZolMathPoint2D(14, 20));
  EXPECT_EQ("WaitPointIndication", GetState());
  ASSERT_EQ("[M=XXX][Other][M=1kg]", GetStrings());
  const ZolIDrwText_var first = GetTexts()[2];
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(0, 60), ZolMathPoint2D(-20, 50)}) {
    ZolViewerDriver::MoveTo(place);
    EXPECT_POINT(place.GetX(), place.GetY(), first->GetPosition());
    EXPECT_POINT(14, 20, getEnd(2));
    // The spot is just inside the text, which extends to the right and down from its position.
    // While it is moved the text must not be pickable, or it would cover what the user wants to
    // click.
    EXPECT_FALSE(isPicked(first, place + ZolMathVector2D(1, -1))) << "it is always under the cursor";
  }
  ZolViewerDriver::Click(ZolMathPoint2D(-20, 50));
  // Once placed, it can be picked like any other text.
  EXPECT_TRUE(isPicked(first, {-19, 49}));
  const double origin[] = {10, 0}, along[] = {10, 0};
  // The line of the part moves from y = 20 to y = 0, and after the update the end of the leader
  // goes with it from (14, 20) to (14, 0).
  ZolSysDynamicCast<ZolSketchCurve>(part1)->SetLineData(origin, along);
  ZolISpecObject_var(first)->Update();
  EXPECT_POINT(14, 0, getEnd(2));

  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(54, 20));
  // This place lies on the other text, so the instance is attached to that text while its leader
  // still points at the part.
  ZolViewerDriver::Click(ZolMathPoint2D(61, 59));
  EXPECT_EQ("[M=XXX][Other][M=1kg][M=2kg]", GetStrings());
  ZolIDrwAssociativePosition_var link;
  GetTexts()[3]->GetAssociativePosition(link);
  ASSERT_TRUE(link) << "on the other text";
  ZolBaseUnknown_var element;
  link->GetElement(element);
  EXPECT_EQ(other, element);
  EXPECT_POINT(54, 20, getEnd(3));
  EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0)) << "it can be turned to another side of that text";

  ZolViewerDriver::Click(ZolMathPoint2D(94, 20));
  // The third instance is deleted while it still waits for its place; the command must drop it and
  // ask for the next element.
  Delete(GetTexts()[4]);
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState()) << "the template is still known";
}

TEST_F(InstantiationTest, InstancesWithLeadersLookLikeTheirTemplateInEachView)
{
  const ZolIDrwText_var note = AddText({0, -50}, "Note");
  AddLeader(note, {-10, -60});
  // The heights keep the three views apart on the sheet.
  const struct {
    double scale, angle, height;
  } cases[] = {{0.1, 0, 0}, {4, 0, 80}, {2, 0.5, 160}};
  for (const auto& [scale, angle, height] : cases) {
    SCOPED_TRACE(testing::Message() << "scale " << scale << ", turned by " << angle);
    const ZolIView_var target = ZolDrawingDriver::AddView(sheet, 1, {200, height}, angle, scale);
    // The point is passed by value because LocalToSheet changes it in place.
    const auto toSheet = [context = ZolIWorkingContext_var(target)](ZolMathPoint2D point) {
      context->LocalToSheet(point);
      return point;
    };
    const ZolMathPoint2D middles[] = {{0, 0}, {0, 30 / scale}};
    const ZolMathVector2D half(5 / scale, 0);
    for (const ZolMathPoint2D& middle : middles) AddLine(target, middle - half, middle + half);
    ZolEngine::Start("ZolHostTemplateInstantiationCmd");
    // Both elements are clicked before the template is known; picking it in the tree then makes
    // the two instances at once.
    for (const ZolMathPoint2D& middle : middles) ZolViewerDriver::Click(toSheet(middle));
    ZolEngine::PickInTree(MakePath({drawing, sheet, view, note}), 1);
    ZolEngine::Escape();

    ZolListValZolBaseUnknown_var instances;
    ZolIAnnAnnotationSet_var(target)->GetAnnotations(instances);
    ASSERT_EQ(2, instances.Size());
    for (const ZolBaseUnknown_var& instance : instances) {
      const ZolMathPoint2D end = ZolIDrwEltWithLeader_var(instance)->GetLeader(1)->GetPoint(1);
      // The template stands 10 to the right of its leader end and 10 above it. The instances must
      // keep this offset on the sheet, neither scaled nor turned with their view.
      const ZolMathPoint2D beside = toSheet(end) + ZolMathVector2D(10, 10);
      EXPECT_POINT(beside.GetX(), beside.GetY(), toSheet(ZolIDrwAnnotation_var(instance)->GetPosition()));
    }
  }
}

TEST_F(InstantiationTest, AnInstanceWithTwoLeadersFollowsTheMouse)
{
  const ZolIDrwText_var mass = AddTemplate({0, -50});
  AddLeader(mass, {-10, -60});
  // With a second leader the text still has to follow the mouse exactly, as it does with one.
  AddLeader(mass, {-10, -40});
  Instantiate(mass);
  ZolViewerDriver::Click(ZolMathPoint2D(14, 20));
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(0, 60), ZolMathPoint2D(-20, 50)}) {
    ZolViewerDriver::MoveTo(place);
    EXPECT_POINT(place.GetX(), place.GetY(), GetTexts().back()->GetPosition());
  }
  ZolViewerDriver::Click(ZolMathPoint2D(-20, 50));
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, AnInstanceWhoseTemplateIsDeletedStaysWhereItWasMoved)
{
  // The template is given to the command in one round and clicked in the other, which decides
  // where the command goes when it is lost.
  for (const bool isGiven : {false, true}) {
    const ZolIDrwText_var mass = AddTemplate({0, -50});
    AddLeader(mass, {-10, -60});
    if (isGiven) {
      Instantiate(mass);
    } else {
      ZolEngine::Start("ZolHostTemplateInstantiationCmd");
      ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
    }
    ZolViewerDriver::Click(ZolMathPoint2D(14, 20));
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-20, 50));
    // The template goes while its instance still hangs on the mouse. A command that was given the
    // template ends; one in which it was chosen asks for a template again.
    Delete(mass);
    EXPECT_EQ(isGiven ? "" : "WaitAnnTemplateOrElementSelection", GetState());
    ZolEngine::Escape();
    // The text was not pickable while it was moved, and this must be lifted even though the move
    // was never finished by a click.
    EXPECT_FALSE(ZolViewerDriver::PickedPaths(ZolMathPoint2D(-19, 49)).empty()) << "it can be selected";
    Delete(GetTexts().back());
  }
}

TEST_F(InstantiationTest, APointIsIndicatedOnceTheTemplateIsChosen)
{
  AddTemplate({0, -50});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  // Choosing the template is a step that can be undone; the command then waits for a template as
  // at its start.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("WaitAnnTemplateOrElementSelection", GetState());
  // Without a template a click in free space makes nothing.
  ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
  ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
  // With the template chosen again, a free point is enough for an instance, which keeps XXX as it
  // is linked to no element.
  ZolViewerDriver::Click(ZolMathPoint2D(0, 80));
  EXPECT_EQ("[M=XXX][M=XXX]", GetStrings());
  EXPECT_EQ("FinalState", GetState()) << "its links lead nowhere yet";
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, TheLetterOfACalloutIsAnElementButNoTemplate)
{
  AddTemplate({0, -50});
  ZolDrawingDriver::AddCallout(view, 0, {0, 60}, {50, 60});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  // The first place is the letter of the callout, which is taken as an element; had it passed for
  // a template, the second click would not give an instance of the mass text.
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(0, 45), ZolMathPoint2D(1, -51)})
    ZolViewerDriver::Click(place);
  EXPECT_EQ("[M=XXX][M=XXX]", GetStrings());
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, ABlankTextMakesNoInstance)
{
  for (const bool hasLeader : {false, true}) {
    const ZolIDrwText_var blank = AddText({0, -50}, "  ");
    if (hasLeader) AddLeader(blank, {-10, -60});
    Instantiate(blank);
    // An element, a free point and another element are tried in turn. Each click must give one
    // message, make no text and leave the command ready for the next.
    for (const ZolMathPoint2D& place :
         {ZolMathPoint2D(14, 20), ZolMathPoint2D(0, 80), ZolMathPoint2D(54, 20)}) {
      // Cleared before each click, so that the count below is that of one click.
      ZolDlgDriver::ClearMessages();
      ZolViewerDriver::Click(place);
      EXPECT_EQ(1u, ZolDlgDriver::Messages().size()) << "the user is told";
      EXPECT_EQ("[  ]", GetStrings());
      EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
    }
    ZolEngine::Escape();
    Delete(blank);
  }
}

TEST_F(InstantiationTest, ABlankTextForSeveralElementsLeavesTheChoiceOfAnother)
{
  const ZolIDrwText_var blank = AddText({0, -50}, "  ");
  AddLeader(blank, {-10, -60});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  for (const double x : {15, 55}) ZolViewerDriver::Click(ZolMathPoint2D(x, 20));
  // The elements were collected first, so the blank text is refused for both of them together, and
  // the command still goes on.
  ZolEngine::PickInTree(MakePath({drawing, sheet, view, blank}), 1);
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  // Once the same text has content it serves as template without being picked again; the two
  // clicks below give one instance.
  blank->SetString("Now");
  ZolViewerDriver::Click(ZolMathPoint2D(0, 80));
  ZolViewerDriver::Click(ZolMathPoint2D(95, 20));
  EXPECT_EQ("[Now][Now]", GetStrings());
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, AWarningIsClosedAlsoWhenNothingIsMadeThen)
{
  // The warning appears for elements picked outside an assembly, so both the option and the
  // context are needed to provoke it.
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  Instantiate(AddText({0, -50}, "  "));
  for (const double x : {14, 54}) {
    ZolViewerDriver::Click(ZolMathPoint2D(x, 20));
    // The command waits in a state of its own until the warning is closed. It must get out of it
    // although the blank text leads to no instance, and it must do so a second time as well.
    EXPECT_EQ("WarningState2", GetState());
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("WarningAssembly"),
                                                  ZolQelVIDWarningDialogBox::Close));
    EXPECT_FALSE(ZolVidDriver::FindWindow("WarningAssembly"));
    EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  }
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, ElementsThatWereDeletedMeanwhileGetNoInstance)
{
  AddTemplate({0, -50});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  for (const double x : {15, 55, 95}) ZolViewerDriver::Click(ZolMathPoint2D(x, 20));
  Delete(part2);
  // The instances are made from the collected elements, last one first: the deleted part is passed
  // over and the masses 3kg and 1kg remain.
  ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
  EXPECT_EQ("[M=XXX][M=3kg][M=1kg]", GetStrings());

  SetOption("DrwTextLeadSnappingOn", 1);
  const ZolIDrwText_var pointing = AddTemplate({0, -80});
  AddLeader(pointing, {-10, -90});
  Instantiate(pointing);
  ZolViewerDriver::Click(ZolMathPoint2D(91, 20));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(91, 60));
  Delete(part3);
  // Pressed without another move, so the leader still refers to what it had snapped to before the
  // part was deleted.
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState()) << "the leader had snapped to it";
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, TheUserReturnsFromTheSheetOfTheTemplateToThatOfTheElement)
{
  const ZolISheet_var library = ZolDrawingDriver::AddSheet(drawing, "Library");
  // The helpers add to the current view of the fixture, so it is exchanged for a while to put the
  // template and a part on the second sheet.
  const ZolIView_var own = std::exchange(view, ZolDrawingDriver::AddView(library, 1, {0, 0}));
  AddTemplate({0, -50});
  AddPart({10, 20}, "4kg");
  view = own;
  const auto goTo = [&](const ZolISheet_var& other) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(other);
  };
  goTo(sheet);
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  goTo(library);
  ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
  EXPECT_EQ("[M=1kg]", GetStrings());
  // The element was picked on the first sheet and the template on the second; after the instance
  // is made the first one is active again.
  EXPECT_TRUE(sheet->IsActiveSheet());

  Select({});
  ZolEngine::Start("ZolHostTemplateInstantiationCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(55, 20));
  goTo(library);
  {
    const ZolEngine::Turn turn;
    // The view is locked while the command still holds an element in it, and the click on the
    // template then brings no return to that sheet.
    ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  }
  ZolViewerDriver::Click(ZolMathPoint2D(1, -51));
  EXPECT_TRUE(library->IsActiveSheet());
  // This part lies on the sheet of the template, so there is nowhere to return to.
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  EXPECT_TRUE(library->IsActiveSheet()) << "there the instance lies";
}

TEST_F(InstantiationTest, TheUserIsToldOnceWhatIsWrongWithNewLinks)
{
  const auto gear = ZolKnowledgeType::Add("Gear");
  gear->AddAttribute(ZolAttributeInfos("Teeth"));
  // The last argument marks the package as not loaded, which is why links to its type cannot be
  // made.
  ZolTypeDictionary::Get()->Add({"PkgC", "Package C", {gear}, false});
  const ZolIDrwTable_var table = AddTableTemplate({0, -100});
  // Two cells refer to the same missing type, but the message must name it once.
  for (const int column : {2, 3}) {
    const ZolIDrwSubString_var cell = ZolGetCellText(table, 1, column);
    cell->InsertLinkTemplate(gear, "Teeth", 3);
    cell->Reset();
  }
  // This provokes the other message: the links to the part are made but do not follow it.
  ZolAnnotationDriver::SetNotAssociative(part1);
  Instantiate(table);
  ZolDlgDriver::ClearMessages();
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("Some links are not associative: they do not follow changes of the linked object.",
            ZolDlgDriver::Messages()[0].text);
  auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::GetVisibleWindows().front());
  ASSERT_TRUE(box);
  EXPECT_EQ("Some links were not made because the packages of these types are not loaded: Gear",
            box->GetInformativeText());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, ZolVidFraDialog::Close));
  ZolEngine::Escape();
  ZolEngine::Escape();
}

TEST_F(InstantiationTest, TheBarOfAnInstanceGoesWithTheCommandWhenItsViewWasLocked)
{
  AddText({60, 60}, "Other");
  AddLeader(AddTemplate({0, -50}), {-10, -60});
  // Locking the view is the only difference between the two rounds.
  for (const bool isLocked : {false, true}) {
    ZolEngine::Start("ZolHostTemplateInstantiationCmd");
    for (const ZolMathPoint2D& place :
         {ZolMathPoint2D(1, -51), ZolMathPoint2D(135, 20), ZolMathPoint2D(61, 59)})
      ZolViewerDriver::Click(place);
    EXPECT_EQ("FinalState", GetState());
    EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
    {
      const ZolEngine::Turn turn;
      ZolDrawingDriver::SetViewState(view, isLocked, 1, 0);
    }
    // A click in free space ends the command. The bar outlives it until the next click if the view
    // is free, but must go together with the command if the view is locked.
    ZolViewerDriver::Click(ZolMathPoint2D(60, 90));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(!isLocked, ZolQelAnchorPointManager::GetManager(0) != nullptr);
    ZolViewerDriver::Click(ZolMathPoint2D(60, 90));
    EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
  }
}

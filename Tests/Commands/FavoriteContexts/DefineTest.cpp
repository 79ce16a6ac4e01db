/*
 * Drives the favorite context command as a user does, with picks in the tree, clicks on the rows
 * and buttons of its panel, undo and redo. After an action a test compares what the panel shows,
 * read by Look, with what is really stored, read by ReadContext. The command works on the
 * representation at the end of the active path, so the fixture shows the car in an editor of its
 * own and activates the solid in the left wheel before any Start. Where a test needs a given
 * context beforehand, it writes it through the context interface within a turn, which bypasses the
 * command.
 */
#include "FavoriteContextsTest.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftFavoriteContextAccess.h"
#include "ZolKnowledge.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelListVid.h"
#include "ZolQelRowVid.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"

/** The left wheel of the car is active, with its part. */
class DefineFavoriteContextTest : public FavoriteContextsTest {
protected:
  DefineFavoriteContextTest()
  {
    // This type comes first because VPMReference is added with it as second argument; the other
    // types get none.
    const auto product = ZolKnowledgeType::Add("JXRReference");
    for (const char* const type : {"VPMReference", "PLMWspPVS", "PLMWspSpecPVS", "3DShape"})
      ZolKnowledgeType::Add(type, type == std::string("VPMReference") ? product : nullptr);
    const std::pair<ZolVar<ZolPlmComponent>, const char*> names[] = {
        {car, "Car"}, {wheel, "Wheel"}, {boat, "Boat"}};
    for (const auto& [component, name] : names)
      ZolKnowledgeData::Attach(component)->SetValue("PLM_ExternalID", name);
    Activate(assembly);
    GoTo(1);
  }
  // Members go only after this body has run, so the command is ended and the former editor is
  // current again before the assembly editor is released. The undo steps are cleared so that none
  // reaches the next test.
  ~DefineFavoriteContextTest() override
  {
    ZolEngine::Escape();
    Activate(drawingEditor);
    ZolEngine::ClearUndo();
  }

  static void Activate(ZolFrmEditor* editor)
  {
    const ZolEngine::Turn turn;
    ZolFrmEditor::SetCurrentEditor(editor);
  }
  // Children count from 1: wheel 1 gives Car/Left/Rim.1 and wheel 2 gives Car/Right/Rim.1. The
  // solid is added at the end, since GetRimInCar stops at the occurrence of the rim.
  void GoTo(int wheel)
  {
    ZolPathElement path = GetRimInCar(wheel);
    path.AddChildElement(solid);
    assembly->SetUIActiveObject(path);
  }
  static void Start(bool isEdited = true)
  {
    // Only whether the pointer is null tells the command if it may edit, the value is not set
    // here. Being static, the address stays valid after this function has returned.
    static int argument;
    ZolEngine::Start("ZolQelDefineFavoriteContextCmd", isEdited ? &argument : nullptr);
  }
  static ZolVidWidget* Find(const char* name)
  {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("Favorite Context"), name);
  }
  // Gives the result back instead of expecting success, so that a test can also check that a
  // button refuses the click. The overload for the panel's own buttons expects success itself.
  static bool Press(const char* row, const char* part)
  {
    return ZolVidDriver::Click(ZolVidDriver::Find(Find(row), part));
  }
  static void Press(const char* button) { EXPECT_TRUE(ZolVidDriver::Click(Find(button))) << button; }
  /** "Car, The current occurrence, Body_Kvo" as the panel shows it. */
  static std::string Look()
  {
    std::string look;
    // These rows exist whether they are shown or not, so the visible flag decides which are read.
    // The order here is the order of the texts that the tests expect.
    for (const char* const name : {"NoProductRow", "ProductRow", "OccurrenceRow", "NoFilterRow"}) {
      const auto* const row = dynamic_cast<ZolQelRowVid*>(Find(name));
      if (row->GetVisibleFlag()) look += (look.empty() ? "" : ", ") + row->GetMainText().ToUtf8();
    }
    const auto* const list = dynamic_cast<ZolQelListVid*>(Find("FilterList"));
    // Filter rows get their separator without a check, because a product row or its "No root
    // product" counterpart stands before them.
    for (int i = 0; i < list->GetWidgetCount(); ++i)
      look += ", " + dynamic_cast<ZolQelRowVid*>(list->GetWidgetAt(i))->GetMainText().ToUtf8();
    return look;
  }
  static std::string CloseMessage()
  {
    // The text is read before Close is pressed, while the box is still there. Without a box the
    // result is empty, so comparing with a message also proves that one was shown.
    auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::FindWindow("ErrorPanel"));
    if (!box) return "";
    const std::string text = box->GetInformativeText().ToUtf8();
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, ZolVidFraDialog::Close));
    return text;
  }

  // The order of declaration counts: sail needs boat, and the current editor must be noted before
  // the constructor makes the assembly current. The filters have plain names; "_Kvo" appears once
  // the command has stored them on their product, so "Body" in a context means that it was added
  // directly.
  const ZolVar<ZolPlmComponent> boat = ZolPlmComponent::NewProduct("Boat"),
                                body = ZolDftPLMFilterServices::NewFilter("Body", car),
                                side = ZolDftPLMFilterServices::NewFilter("Side", car),
                                sail = ZolDftPLMFilterServices::NewFilter("Sail", boat);
  ZolFrmEditor* const drawingEditor = ZolFrmEditor::GetCurrentEditor();
  const ZolVar<ZolFrmEditor> assembly = ZolTake(new ZolFrmEditor(ZolPathElement(opened)));
};

// All but the first begin with their separator, so they can be chained: "Car" + capture + noFilter
// is the whole text for a context with a root alone.
static const std::string noProduct = "No root product: select one in another window",
                         noFilter = ", No 3D filter", capture = ", Capture the current occurrence",
                         here = ", The current occurrence";

TEST_F(DefineFavoriteContextTest, TheUserBuildsAContextAndTakesItApart)
{
  Start();
  EXPECT_EQ(noProduct + capture + noFilter, Look());
  // With no root yet, the filter brings its own product along, so one pick sets both Car and
  // Body_Kvo.
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  EXPECT_EQ("Car" + capture + ", Body_Kvo", Look());
  EXPECT_EQ("Car Body_Kvo", ReadContext());
  // A click on the row captures the active occurrence, which is the left wheel's rim since the
  // constructor went there.
  Press("OccurrenceRow", "MainText");
  EXPECT_EQ("Car" + here + ", Body_Kvo", Look());
  ZolEngine::PickInTree(ZolPathElement(side), 1);
  EXPECT_EQ("Car/Left/Rim.1 Body_Kvo Side_Kvo", ReadContext());
  Press("FilterRow1", "RemoveButton");
  EXPECT_EQ("Car" + here + ", Side_Kvo", Look());
  EXPECT_EQ("Car/Left/Rim.1 Side_Kvo", ReadContext());
  Press("OccurrenceRow", "RemoveButton");
  EXPECT_EQ("Car" + capture + ", Side_Kvo", Look());
  // Side is now the only filter, yet its row is still FilterRow2: rows keep their names when one
  // before them is removed.
  Press("FilterRow2", "RemoveButton");
  EXPECT_EQ("Car" + capture + noFilter, Look());
  Press("ProductRow", "RemoveButton");
  EXPECT_EQ(noProduct + capture + noFilter, Look());
  EXPECT_FALSE(Find("CtlBtnOpen")->GetEnableFlag());
  EXPECT_EQ("none", ReadContext());
  Press("CtlBtnOk");
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
}

TEST_F(DefineFavoriteContextTest, AnUndoIsSeenInThePanelAndCancelTakesBackEverything)
{
  Start();
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  ZolEngine::PickInTree(ZolPathElement(side), 1);
  EXPECT_EQ("Car" + capture + ", Body_Kvo, Side_Kvo", Look());
  // Each pick is a step of its own, so a single undo takes back Side_Kvo and leaves Body_Kvo.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Car Body_Kvo", ReadContext());
  EXPECT_EQ("Car" + capture + ", Body_Kvo", Look());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("Car" + capture + ", Body_Kvo, Side_Kvo", Look());
  Press("OccurrenceRow", "MainText");
  // Cancel takes back the redone pick and the capture as well, not just the last step.
  Press("CtlBtnCancel");
  EXPECT_EQ("none", ReadContext());

  Start();
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  Press("OccurrenceRow", "MainText");
  Press("CtlBtnOk");
  // The number of steps is counted, not assumed: undo runs until nothing is left, then the same
  // number of redos must bring back the whole session, although the command has ended.
  int steps = 0;
  while (ZolEngine::Undo()) ++steps;
  EXPECT_EQ("none", ReadContext());
  while (steps--) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("Car/Left/Rim.1 Body_Kvo", ReadContext());
}

TEST_F(DefineFavoriteContextTest, TheRootProductComesFromAnotherWindow)
{
  const auto other = ZolTake(new ZolFrmEditor(ZolPathElement(boat)));
  Start();
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  Activate(other);
  // The boat has no instance of the wheel, so the rim is nowhere in it and the car remains the
  // root.
  ZolEngine::PickInTree(ZolPathElement(boat), 1);
  EXPECT_EQ("It does not hold the representation.", CloseMessage());
  ZolEngine::PickInTree(ZolPathElement(car), 1);
  EXPECT_EQ("Car Body_Kvo", ReadContext()) << "it is the root already";
  // Body belongs to the car, so it does not survive the change of the root to the wheel.
  ZolEngine::PickInTree(ZolPathElement(wheel), 1);
  EXPECT_EQ("Wheel" + capture + noFilter, Look());
  Activate(assembly);
  // The captured path starts at the car, so the root changes from Wheel to Car along with the
  // occurrence.
  Press("OccurrenceRow", "MainText");
  EXPECT_EQ("Car" + here + noFilter, Look()) << "the occurrence lies in the car";
  Press("ProductRow", "RemoveButton");
  // Sail would bring the boat as root, as Body brought the car, but the boat does not hold the
  // rim. Nothing is set, neither root nor filter.
  ZolEngine::PickInTree(ZolPathElement(sail), 1);
  EXPECT_EQ("The filter applies to a product that does not hold the representation.", CloseMessage());
  EXPECT_EQ("none", ReadContext());
}

TEST_F(DefineFavoriteContextTest, AProductThatCannotBeOpenedDoesNotHoldTheUserUp)
{
  const auto other = ZolTake(new ZolFrmEditor(ZolPathElement(boat)));
  Start();
  Activate(other);
  // From here on opening a product fails. Each failed pick leaves an entry in the check log, which
  // the test has to expect, and must leave the context as it was.
  ZolNeighboursDriver::SetOpening(ZolNeighboursDriver::Fails);
  ZolEngine::PickInTree(ZolPathElement(car), 1);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ("none", ReadContext());
  ZolNeighboursDriver::SetOpening(ZolNeighboursDriver::Works);
  ZolEngine::PickInTree(ZolPathElement(wheel), 1);
  EXPECT_EQ("Wheel" + capture + noFilter, Look());
  // Fails a second time with a root already set: Wheel has to stay, and OK must still end the
  // command.
  ZolNeighboursDriver::SetOpening(ZolNeighboursDriver::Fails);
  ZolEngine::PickInTree(ZolPathElement(car), 1);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  Activate(assembly);
  Press("CtlBtnOk");
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
  EXPECT_EQ("Wheel", ReadContext());
}

TEST_F(DefineFavoriteContextTest, TheFilterOfTheRowIsRemovedAlsoAfterOneWithoutAName)
{
  {
    const ZolEngine::Turn turn;
    context->SetRootProduct(car);
    for (const auto& filter : {body, side}) context->AddFilter(filter, 0);
  }
  // Without an alias the body gets no row, although it is still the first filter of the context.
  // FilterRow1 is thus the side, the second filter. Removing by the position of the row would hit
  // the body, so the test checks that exactly the body is left.
  body->SuppressAlias();
  Start();
  EXPECT_EQ("Car" + capture + ", Side", Look());
  Press("FilterRow1", "RemoveButton");
  std::vector<ZolIPLMComponent_var> filters;
  ZolIDftFavoriteContextAccess_var(solid)->GetFilters(filters);
  EXPECT_EQ(std::vector<ZolIPLMComponent_var>{body}, filters);
  for (const char* const text : {"", "NULL handler", ""})
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", text));
}

TEST_F(DefineFavoriteContextTest, WithoutEditionTheUserLooksGoesAndOpens)
{
  {
    const ZolEngine::Turn turn;
    // The stored occurrence is in the right wheel while the left one is active, so the row offers
    // to go there instead of calling it the current one.
    context->SetOccurrence(Describe(GetRimInCar(2)), 0);
    context->AddFilter(body, 0);
  }
  Start(false);
  EXPECT_EQ("Car, Go to the occurrence, Body", Look());
  EXPECT_EQ("Look at the favorite context, or open the representation in it", ZolEngine::GetPrompt());
  for (const char* const row : {"ProductRow", "OccurrenceRow", "FilterRow1"})
    EXPECT_FALSE(Press(row, "RemoveButton")) << row;
  // This pick must do nothing; the context read at the end still has Body as its only filter.
  ZolEngine::PickInTree(ZolPathElement(side), 1);
  // Going to the occurrence ends the command, which is why it is started again below. By then the
  // active path is the stored one and the row says "The current occurrence".
  Press("OccurrenceRow", "MainText");
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
  ZolPathElement there = GetRimInCar(2);
  there.AddChildElement(solid);
  EXPECT_EQ(there, assembly->GetUIActiveObject());
  Start(false);
  EXPECT_EQ("Car" + here + ", Body", Look());
  Press("CtlBtnOpen");
  EXPECT_EQ(std::vector<std::string>{"Rim in its favorite context"}, ZolNeighboursDriver::TakeOpened());
  EXPECT_EQ("Car/Right/Rim.1 Body", ReadContext());
}

TEST_F(DefineFavoriteContextTest, AnOccurrenceIsReachedFromALargerAssemblyToo)
{
  {
    const ZolEngine::Turn turn;
    context->SetOccurrence(Describe(GetRimInCar(2)), 0);
  }
  const auto garage = ZolPlmComponent::NewProduct("Garage");
  garage->AddInstance(car, "Parked");
  const auto openedGarage = garage->Open();
  ZolFeatureObject* const parked = openedGarage->GetChild(1);
  // Five levels: garage, parked car, wheel, rim and solid. The context was described from the car
  // down, so the command has to find the part of the path above the car from what is active.
  const auto getPath = [&](int wheel) {
    ZolFeatureObject* const occurrence = parked->GetChild(wheel);
    return MakePath({openedGarage, parked, occurrence, occurrence->GetChild(1), solid});
  };
  const auto window = ZolTake(new ZolFrmEditor(ZolPathElement(openedGarage)));
  window->SetUIActiveObject(getPath(1));
  Activate(window);
  Start(false);
  EXPECT_EQ("Car, Go to the occurrence" + noFilter, Look());
  Press("OccurrenceRow", "MainText");
  EXPECT_EQ(getPath(2), window->GetUIActiveObject());
  // The local window goes at the end of the test, before the fixture's destructor runs, so another
  // editor is made current first.
  Activate(assembly);
}

TEST_F(DefineFavoriteContextTest, AnOccurrenceThatStandsTwiceIsNotGoneTo)
{
  {
    const ZolEngine::Turn turn;
    context->SetOccurrence(Describe(GetRimInCar(2)), 0);
  }
  // A second opening gives another occurrence of the same "Right" instance. Added to the first
  // root, it makes the stored occurrence fit two children, and the command then leaves the active
  // object alone.
  const auto again = car->Open();
  opened->AddChild(again->GetChild(2));
  const ZolPathElement before = assembly->GetUIActiveObject();
  Start(false);
  Press("OccurrenceRow", "MainText");
  EXPECT_EQ(before, assembly->GetUIActiveObject());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(DefineFavoriteContextTest, OpeningTellsOfADeletedFilter)
{
  {
    const ZolEngine::Turn turn;
    context->SetOccurrence(Describe(GetRimInCar(2)), 0);
    context->AddFilter(body, 0);
  }
  Start(false);
  // Deleted after Start, so the command learns of it only on opening. It tells the user and opens
  // the representation all the same.
  Delete(body);
  Press("CtlBtnOpen");
  EXPECT_EQ("At least one of the 3D filters no longer exists.", CloseMessage());
  EXPECT_EQ(std::vector<std::string>{"Rim in its favorite context"}, ZolNeighboursDriver::TakeOpened());
}

TEST_F(DefineFavoriteContextTest, WhatIsNoLongerValidIsTakenOut)
{
  {
    const ZolEngine::Turn turn;
    context->SetOccurrence(Describe(GetRimInCar(2)), 0);
    context->AddFilter(body, 0);
    context->AddFilter(side, 0);
  }
  // Deleted before Start this time, so the command cleans the context when it begins. The right
  // wheel carried the occurrence; the car still holds the rim through the left wheel and stays the
  // root.
  Delete(body);
  Delete(car->GetChild(2));
  Start(false);
  EXPECT_EQ("Car" + capture + noFilter, Look()) << "one invalid filter empties the list";
  Press("CtlBtnOk");
  // Now no wheel is left in the car, so it no longer holds the rim and is dropped as root too.
  Delete(car->GetChild(1));
  Start(false);
  EXPECT_EQ("none", ReadContext());
  // Position 0 means that the text begins with the missing product; what follows is left open.
  EXPECT_EQ(0u, Look().find(noProduct));
}

TEST_F(DefineFavoriteContextTest, AnUndoTakesBackTheQuestionAboutAStoredFilter)
{
  Start();
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  // This takes the filter out of the context only. Body_Kvo stays stored on the car, which is why
  // the next pick raises the question.
  Press("FilterRow1", "RemoveButton");
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  ZolVidFraWindow* const question = ZolVidDriver::FindWindow("AlreadyAggregated");
  EXPECT_TRUE(question->GetVisibleFlag());
  // The open question counts as a step: this undo closes it and does not touch the removal before
  // it.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(question->GetVisibleFlag());
  EXPECT_EQ("Car" + capture + noFilter, Look()) << "the question alone";

  ZolEngine::PickInTree(ZolPathElement(body), 1);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(question, ZolVidFraDialog::OK));
  EXPECT_EQ("Car" + capture + ", Body_Kvo.1", Look());
  // Takes back the answer, and with it Body_Kvo.1. The next undo reaches the removal, so Body_Kvo
  // is listed again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(question->GetVisibleFlag()) << "it was answered";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Car" + capture + ", Body_Kvo", Look());
  ZolEngine::PickInTree(ZolPathElement(side), 1);
  EXPECT_EQ("Car Body_Kvo Side_Kvo", ReadContext());
}

TEST_F(DefineFavoriteContextTest, AnUndoOfTheFormerSessionIsSeenInTheNext)
{
  Start();
  ZolEngine::PickInTree(ZolPathElement(body), 1);
  Press("CtlBtnOk");
  Start();
  EXPECT_EQ("Car" + capture + ", Body_Kvo", Look());
  // The step was made by the session that ended with OK, yet the panel of the running one has to
  // follow it, and the redo too.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0u, Look().find(noProduct));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("Car" + capture + ", Body_Kvo", Look());
}

TEST_F(DefineFavoriteContextTest, WithoutARepresentationThereIsNothingToDefine)
{
  // The active path ends at the car and has no solid, so the command must end by itself without
  // showing a window.
  assembly->SetUIActiveObject(ZolPathElement(opened));
  Start();
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
  for (const char* const text : {"NULL handler", "NULL handler"})
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", text));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

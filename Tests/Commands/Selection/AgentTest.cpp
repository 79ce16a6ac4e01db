/*
 * Checks an agent that picks elements in drawing views: what it takes, what it refuses, which
 * cursor it shows and what it reports about a pick. The tests start an agent with an element type
 * and behaviour flags, then click at a point or on an explicit path and compare the element that
 * comes back. Paths run from the drawing through sheet and view to the element, and most refusals
 * depend on what lies on that path. Other tests change the surroundings of the agent, such as
 * locks, the active object, settings or load modes.
 */
#include "IDMLine2D.h"
#include "SelectionTest.h"
#include "ZolAnnSelection.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrawing.h"
#include "ZolIQozView.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolNeighboursDriver.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelPathElementAgent.h"
#include "ZolSettingRepository.h"
#include "ZolViewerDriver.h"

typedef Zol2DBasePathElementAgent Agent;

// The place that Pick({120, 50}) hits, for clicks that bring a path of their own.
static const ZolMathPoint OnLine(120, 50, 0);

TEST_F(SelectionTest, TakesTheDeepestElementOfItsType)
{
  Start();
  EXPECT_EQ(line, Pick({120, 50}));
  EXPECT_EQ(otherLine, Pick({320, 50}));
  EXPECT_FALSE(Pick({120, 90}));
  Start("IDMLine2D");
  EXPECT_EQ(line, Pick({120, 50}));
  // The view lies above the line on the same path and is the deepest element there of this type.
  // Where no element of the path fits, as with the text below, the pick gives nothing.
  Start("ZolIQozView");
  EXPECT_EQ(view, Pick({120, 50}));
  Start("ZolIDrwText");
  EXPECT_FALSE(Pick({120, 50}));
}

TEST_F(SelectionTest, RefusesLockedViewsUnlessToldOtherwise)
{
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  Agent* agent = Start();
  EXPECT_EQ("", GetCursor({120, 50}));
  EXPECT_EQ("CursorNoPadlock.png", GetCursor({320, 50}));
  EXPECT_FALSE(Pick({320, 50}));
  EXPECT_EQ("", GetCursor({120, 90}));

  // Takes effect on the waiting agent, without a new start.
  agent->SetQelEngBehavior(Agent::TakesLockedViews);
  EXPECT_EQ("", GetCursor({320, 50}));
  EXPECT_EQ(otherLine, Pick({320, 50}));

  // What was selected before the start is judged too, without a word about it afterwards.
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
      ZolTake(MakePath({drawing, sheet, other, otherLine}).Clone()));
  // The line put into the selection lies in the locked view, so the new agent begins without a
  // value and without the padlock cursor.
  agent = Start(nullptr, 0, 0x800800 | ZolDialogAgent::TakesSelection);
  EXPECT_FALSE(agent->GetValue());
  EXPECT_EQ("", GetCursor({120, 90}));
}

TEST_F(SelectionTest, RefusesOtherViewsAndViewsThemselves)
{
  Start(nullptr, Agent::OnlyInCurrentView);
  EXPECT_EQ(line, Pick({120, 50}));
  EXPECT_FALSE(Pick({320, 50}));

  // The point stays the same for these clicks, so the outcome depends on the path and the
  // behaviour alone.
  const auto pickOn = [&](const ZolPathElement& path, unsigned behavior) {
    Start(nullptr, behavior);
    return Do([&] { ZolViewerDriver::ClickOn(&path, OnLine); });
  };
  EXPECT_EQ(view, pickOn(MakePath({drawing, sheet, view}), 0));
  EXPECT_FALSE(pickOn(MakePath({drawing, sheet, view}), Agent::RefusesViews));
  const auto foldingLine = ZolTake(new ZolPartElement("ZolDrwConstructLine", {}));
  // The view was accepted above with the same behaviour, so it is the construction line at the end
  // that has this path refused, and the agent does not fall back to the view.
  EXPECT_FALSE(pickOn(MakePath({drawing, sheet, view, foldingLine}), 0));
}

TEST_F(SelectionTest, RefusesPicksInTheTree)
{
  const ZolPathElement path = MakePath({drawing, sheet, view, line});
  const auto picksInTree = [&](unsigned behavior) {
    Start(nullptr, behavior);
    return Do([&] { ZolEngine::PickInTree(path, 1); });
  };
  EXPECT_EQ(line, picksInTree(0));
  EXPECT_FALSE(picksInTree(Agent::RefusesSpecTree));
  // The agent that refused the tree is still waiting and takes the same line from the drawing.
  EXPECT_EQ(line, Pick({120, 50}));
}

TEST_F(SelectionTest, RefusesElementsOutsideTheContextsOfTheCommand)
{
  // The order matters: the comparisons below count InRep and InAssembly as inside both the
  // assembly and the favourites, InFavorites as inside the favourites alone, and the last two as
  // outside both.
  enum Place { InRep, InAssembly, InFavorites, Elsewhere, BelowOtherRoot };
  struct {
    Place place;
    unsigned behavior;
    bool isTaken;
  } const cases[] = {
      {InRep, Agent::OnlyInRepContext, true},
      {InRep, Agent::OnlyOutsideRepContext, false},
      {InAssembly, 0, true},
      {InAssembly, Agent::OnlyInRepContext, false},
      {InAssembly, Agent::OnlyOutsideRepContext | Agent::OnlyInCurrentAssembly, true},
      {InFavorites, Agent::OnlyInFavoriteContext, true},
      {InFavorites, Agent::OnlyInCurrentAssembly, false},
      {Elsewhere, 0, true},
      {Elsewhere, Agent::OnlyInFavoriteContext, false},
      {Elsewhere, Agent::OnlyBelowActiveRoot, true},
      {BelowOtherRoot, 0, true},
      {BelowOtherRoot, Agent::OnlyBelowActiveRoot, false},
  };
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // Kept because the loop moves the active object; it is put back before each start and after the
  // loop.
  const ZolPathElement whole = editor->GetUIActiveObject();
  const auto foreign = ZolTake(new ZolPartElement("Part", {}));
  for (const auto& [place, behavior, isTaken] : cases) {
    editor->SetUIActiveObject(whole);
    Start(nullptr, behavior);
    // Moved after the start, so the agent has to compare with the context it began in. Elsewhere
    // makes the other view active, whose root is still the drawing, so OnlyBelowActiveRoot accepts
    // the line; under the foreign root it is refused.
    if (place != InRep) editor->SetUIActiveObject(MakePath({drawing, sheet, other}));
    if (place == BelowOtherRoot) editor->SetUIActiveObject(ZolPathElement(foreign));
    ZolNeighboursDriver::SetInAssemblyContext(place <= InAssembly);
    ZolNeighboursDriver::SetInFavoriteContext(place <= InFavorites);
    EXPECT_EQ(isTaken, Pick({120, 50}) != nullptr) << "place " << place << ", behaviour " << behavior;
  }
  editor->SetUIActiveObject(whole);
}

TEST_F(SelectionTest, FollowsTheSettingForAssembliesInLayouts)
{
  const auto resolve = [](Agent* agent) {
    agent->SetQelEngBehavior(Agent::FollowsAssemblySetting);
    // The flag itself is masked out, so what remains is what the setting was turned into.
    return agent->GetQelEngBehavior() & ~Agent::FollowsAssemblySetting;
  };
  const auto set = [](int value) {
    ZolSettingRepository::GetRepository("ZolWkvToolsOptions")
        ->WriteAttr("SelectionOnCurrentAssembly", &value);
  };
  set(0);
  EXPECT_EQ(0u, resolve(Start()));

  const ZolIDrawing_var layout = ZolDrawingDriver::NewDrawing(1);
  Agent* const agent = Start(nullptr, Agent::FollowsAssemblySetting);
  // The plus makes the enumerator a plain integer for the comparison. Given at the start, the flag
  // is still unresolved here; setting the behaviour is what resolves it.
  EXPECT_EQ(+Agent::FollowsAssemblySetting, agent->GetQelEngBehavior());
  // In a layout, 0 stands for the current assembly, 1 for the favourites and 2 for no limit. In
  // the ordinary drawing above, 0 gave no limit either.
  EXPECT_EQ(+Agent::OnlyInCurrentAssembly, resolve(agent));
  set(1);
  EXPECT_EQ(+Agent::OnlyInFavoriteContext, resolve(agent));
  set(2);
  EXPECT_EQ(0u, resolve(agent));
}

TEST_F(SelectionTest, ShowsTheFilterOfTheCommandByTheCursor)
{
  struct {
    unsigned type;
    const char *overElement, *elsewhere;
  } const cases[] = {{Agent::FilterAdd, "CursorFilterAdd.png", "CursorNoFilterAdd.png"},
                     {Agent::FilterRemove, "CursorFilterRemove.png", "CursorNoFilterRemove.png"},
                     {Agent::PLMFilterAdd, "CursorPLMFilterAdd.png", ""},
                     {Agent::PLMFilterRemove, "CursorPLMFilterRemove.png", ""},
                     {Agent::PLMFilterSelect, "CursorPLMFilterSelect.png", ""},
                     {0, "", ""}};
  Agent* const agent = Start();
  for (const auto& [type, overElement, elsewhere] : cases) {
    agent->SetCursorType(type);
    EXPECT_EQ(overElement, GetCursor({120, 50}));
    EXPECT_EQ(elsewhere, GetCursor({120, 90}));
    // Asked a second time, because the cursor has to come back after the mouse has been over an
    // empty place.
    EXPECT_EQ(overElement, GetCursor({120, 50}));
  }
}

TEST_F(SelectionTest, LoadsWhatIsPickedAsFarAsTheCommandNeedsIt)
{
  const auto part = ZolTake(new ZolPartElement("Part", {"PLMIRepresentationLoadMode"}));
  const ZolPathElement path = MakePath({drawing, sheet, view, part});
  const auto getCursor = [&] {
    ZolViewerDriver::HoverOn(&path, OnLine);
    return GetCursor();
  };
  int mode = 0;
  for (const auto& [behavior, needed] :
       {std::pair(Agent::LoadsVisualization, 2), {Agent::LoadsGeometry, 3}}) {
    // Back to 1 in each round, as the pick of the round before has loaded the part further.
    part->ChangeLoadMode(1);
    Start(nullptr, behavior);
    // The cursor announces that the part is not loaded far enough. The click takes it from mode 1
    // to 2 or 3, after which the cursor is gone.
    EXPECT_EQ("CursorVisuMode.png", getCursor());
    EXPECT_EQ(part, Do([&] { ZolViewerDriver::ClickOn(&path, OnLine); }));
    part->GetLoadMode(mode);
    EXPECT_EQ(needed, mode);
    EXPECT_EQ("", getCursor());
  }
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  part->ChangeLoadMode(1);
  // The part would need loading again, but the lock of its view takes precedence.
  EXPECT_EQ("CursorNoPadlock.png", getCursor());
}

TEST_F(SelectionTest, CutsThePathAtTheDeepestOccurrence)
{
  const auto product = ZolPlmComponent::NewProduct("Product"), child = ZolPlmComponent::NewProduct("Child");
  product->AddInstance(child, "Child.1");
  const auto root = product->Open();
  const ZolBaseUnknown_var occurrence = root->GetChild(1);
  const ZolPathElement path = MakePath({drawing, root, occurrence, line});
  Agent* const agent = Start(nullptr, Agent::CutsAtOccurrence);
  EXPECT_EQ(line, Do([&] { ZolViewerDriver::ClickOn(&path, OnLine); }));
  // Drawing and root fall away, and the path begins at the occurrence. The next pick has no
  // occurrence on its path and keeps it whole.
  EXPECT_EQ(MakePath({occurrence, line}), *agent->GetPathElementFromIndex(0));
  EXPECT_EQ(line, Pick({120, 50}));
  EXPECT_EQ(MakePath({drawing, sheet, view, line}), *agent->GetPathElementFromIndex(0));
}

TEST_F(SelectionTest, KnowsWhereItsElementsLie)
{
  // Turned by a quarter and scaled by 2, the line from 0 to 20 runs on the sheet from (100, 200)
  // to (100, 240). The pick at (101, 220) is off by (1, 20), which is (10, -0.5) in the view, and
  // the nearest point of the line is (10, 0).
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {100, 200}, ZolPI / 2, 2);
  const ZolBaseUnknown_var upright = AddLine(turned, {0, 0}, {20, 0});
  Agent* const agent = Start();
  ASSERT_EQ(upright, Pick({101, 220}));
  // The mouse point stays in sheet coordinates, unlike the indication below.
  EXPECT_EQ(ZolMathPoint2D(101, 220), agent->GetMousePoint());
  ZolMathPoint2D picked;
  EXPECT_EQ(S_OK, agent->GetIndicationInViewOfSelection(picked, 0));
  EXPECT_NEAR(0, picked.DistanceTo({10, 0}), 1e-4) << picked.GetX() << " " << picked.GetY();

  ZolIQozView_var in;
  EXPECT_EQ(S_OK, agent->GetSelectionView(in, 0));
  EXPECT_EQ(turned, in);
  ZolPathElement factory;
  EXPECT_EQ(S_OK, agent->GetAssociatedFactoryPath(ZolIQozView::ClassId(), factory, 0));
  // The path ends at the element that has the requested interface, here the view, and leaves out
  // the line.
  EXPECT_EQ(MakePath({drawing, sheet, turned}), factory);

  // The active view may change while the agent waits.
  sheet->SetCurrentView(view);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(130, 90));
  EXPECT_EQ(ZolMathPoint2D(130, 90), agent->GetMousePoint());

  ZolAnnSelection* record = nullptr;
  ASSERT_EQ(S_OK, dynamic_cast<ZolQelPathElementAgent*>(agent)->GetAnnSelection(&record, 0));
  // The caller owns the record, so it is taken over at once.
  const std::unique_ptr<ZolAnnSelection> selection(record);
  EXPECT_TRUE(selection->GetView() == turned && selection->GetElement() == upright);
  EXPECT_EQ(picked, selection->GetSelectionPoint());
}

TEST_F(SelectionTest, ALabelIsPickedInTheCoordinatesOfItsView)
{
  ZolBaseUnknown_var label;
  ZolIAnnBaseFactory_var(view)->Create2DSymbol(nullptr, {20, 20}, label);
  const ZolPathElement path = MakePath({drawing, sheet, view, label});
  Agent* const agent = Start();
  ASSERT_EQ(label, Do([&] { ZolViewerDriver::ClickOn(&path, {125, 75, 0}); }));
  ZolMathPoint2D picked;
  agent->GetIndicationInViewOfSelection(picked, 0);
  // The click at (125, 75) is given relative to the view. Unlike on a line, the point is not moved
  // to the element, which was placed at (20, 20).
  EXPECT_EQ(ZolMathPoint2D(25, 25), picked);
}

TEST_F(SelectionTest, SeveralElementsAreToldApart)
{
  Agent* const agent = Start(nullptr, 0, Several);
  ASSERT_TRUE(Pick({120, 50}));
  const auto both = ZolTake(new ZolSO);
  both->AddElement(ZolTake(MakePath({drawing, sheet, view, line}).Clone()));
  both->AddElement(ZolTake(MakePath({drawing, sheet, other, otherLine}).Clone()));
  // Replaces the line picked before, so the count is 2 and not 3.
  agent->SetListOfValues(both);
  ZolBaseUnknown_var first, second;
  agent->GetSelection(first, 0);
  agent->GetSelection(second, 1);
  EXPECT_EQ(2, agent->GetNbElementInSO());
  EXPECT_TRUE(first == line && second == otherLine);
  // An index beyond the two elements gives the agent's own value instead of null.
  EXPECT_EQ(agent->GetValue(), agent->GetPathElementFromIndex(5));

  // The rest moves up, so index 0 now means otherLine. Index 1 is then past the end, which returns
  // an error and leaves an entry in the check log.
  EXPECT_EQ(S_OK, agent->RemovePathElementFromIndex(0));
  agent->GetSelection(first, 0);
  EXPECT_TRUE(agent->GetNbElementInSO() == 1 && first == otherLine);
  EXPECT_EQ(E_UNEXPECTED, agent->RemovePathElementFromIndex(1));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(SelectionTest, APickOutsideEveryContextIsRefused)
{
  const auto part = ZolTake(new ZolPartElement("Part", {}));
  const ZolPathElement path(part);
  // The flag lifts the refusal of locked views, but a path without drawing, sheet or view is still
  // not accepted.
  Start(nullptr, Agent::TakesLockedViews);
  EXPECT_FALSE(Do([&] { ZolViewerDriver::ClickOn(&path, OnLine); }));
}

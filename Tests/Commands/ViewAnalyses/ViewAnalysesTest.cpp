/*
 * Checks how the analysis object of a view reports to a subscriber, hands out a container for what
 * is to be shown, and keeps that container in step with the view. The fixture puts two views on
 * the first sheet of a layout; analysis and analysed are two interfaces of one view. Each test
 * changes the current sheet or view, or the place of the view, and then reads what the listener
 * gathered or the ISO set counted. The current view is state that matters throughout: analysed
 * must be made current before a visu object can be had.
 */
#include "ViewTest.h"
#include "Zol3DReps.h"
#include "ZolCallbackManager.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DAnalysis.h"
#include "ZolIDftViewPositioning.h"
#include "ZolISO.h"
#include "ZolIStRepsContainer.h"
#include "ZolViewerDriver.h"

/** A layout with two views, and somebody who shows the curvature of the first. */
class ViewAnalysesTest : public ViewTest {
protected:
  class Listener : public ZolEventSubscriber {
  public:
    // One handler serves three events, and it is told which one came by the event's name.
    explicit Listener(const ZolI2DAnalysis_var& analysis)
    {
      for (const char* const event :
           {analysis->OnActivateCB(), analysis->OnDesactivateCB(), analysis->OnDeleteCB()})
        AddCallback(analysis->GetDefaultCallbackManager(), event, &Listener::Hear);
    }
    // Empties the record as it returns it, so an expectation covers only what came since the
    // previous call.
    std::string TakeHeard() { return std::exchange(_heard, ""); }

  private:
    // Names are strung together without a gap, so an event that comes twice fails the exact
    // comparison.
    void Hear(const char* event, void*, ZolNotification*, void*, int) { _heard += event; }
    std::string _heard;
  };

  // These members are built in the order of their declaration, and each needs those above it.
  const ZolIDrawing_var layout = ZolDrawingDriver::NewDrawing(1);
  const ZolISheet_var first = layout->GetCurrentSheet();
  const ZolIView_var analysed = ZolDrawingDriver::AddView(first, 1, {0, 0}),
                     beside = ZolDrawingDriver::AddView(first, 1, {100, 0});
  const ZolI2DAnalysis_var analysis = analysed;
};

TEST_F(ViewAnalysesTest, TheAnalysisHearsWhenTheUserComesAndGoes)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(layout, "Second", 0);
  layout->SetCurrentSheet(first);
  const auto listener = ZolTake(new Listener(analysis));
  EXPECT_EQ(S_OK, analysis->SetCallbacksON());
  const std::string comes = analysis->OnActivateCB(), goes = analysis->OnDesactivateCB();

  layout->SetCurrentSheet(second);
  EXPECT_EQ("", listener->TakeHeard());  // he worked in the other view
  layout->SetCurrentSheet(first);
  // The return to the sheet and the choice of the view together give one event, not two.
  first->SetCurrentView(analysed);
  EXPECT_EQ(comes, listener->TakeHeard());
  layout->SetCurrentSheet(second);
  // The second change leaves a sheet without the analysed view, so only the first counts as going.
  layout->SetCurrentSheet(ZolDrawingDriver::AddSheet(layout, "Third", 0));
  EXPECT_EQ(goes, listener->TakeHeard());
  // The sheet has kept analysed as its current view, so showing the sheet is enough.
  layout->SetCurrentSheet(first);
  EXPECT_EQ(comes, listener->TakeHeard());
  first->SetCurrentView(beside);
  EXPECT_EQ(goes, listener->TakeHeard());
  Delete(analysed);
  EXPECT_EQ(analysis->OnDeleteCB(), listener->TakeHeard());
  // The view must be back for the steps below, which make it current once more.
  EXPECT_TRUE(ZolEngine::Undo());

  EXPECT_EQ(S_OK, analysis->SetCallbacksOFF());
  first->SetCurrentView(analysed);
  layout->SetCurrentSheet(second);
  EXPECT_EQ("", listener->TakeHeard());
}

TEST_F(ViewAnalysesTest, OnlyTheViewInWhichTheUserWorksShowsAnAnalysisAndOnlyInALayout)
{
  ZolBaseUnknown_var shown;
  // The view lies in a layout but is not the current one, so it has nothing to show yet.
  EXPECT_EQ(E_NOTIMPL, analysis->GetAnalysisVisuObject(shown));
  first->SetCurrentView(analysed);
  EXPECT_EQ(S_OK, analysis->GetAnalysisVisuObject(shown));
  EXPECT_TRUE(ZolIStRepsContainer_var(shown));

  const ZolI2DAnalysis_var inDrawing = view;
  EXPECT_EQ(E_NOTIMPL, inDrawing->GetAnalysisVisuObject(shown));
  // Switching the callbacks is accepted even where no visu object is to be had.
  EXPECT_EQ(S_OK, inDrawing->SetCallbacksON());
  EXPECT_EQ(S_OK, inDrawing->SetCallbacksOFF());
}

TEST_F(ViewAnalysesTest, WhatIsShownGoesWithTheView)
{
  first->SetCurrentView(analysed);
  ZolBaseUnknown_var shown;
  ASSERT_EQ(S_OK, analysis->GetAnalysisVisuObject(shown));
  ZolISO* const set = ZolFrmEditor::GetCurrentEditor()->GetISO();
  set->AddElement(shown);
  const ZolIStRepsContainer_var container = shown;
  Zol3DRep *const spikes = Zol3DBagRep::CreateRep(), *const others = Zol3DBagRep::CreateRep();
  // SetRep returns the rep it displaces, null the first time. The caller is then answerable for
  // that rep, which is why spikes is destroyed below.
  EXPECT_EQ(nullptr, container->SetRep(spikes));
  // What comes back is a bag around the given rep. Its children count from 1, and it bears the
  // identificator of the shown object.
  Zol3DRep* const bag = container->GetRep();
  EXPECT_EQ(spikes, bag->GetChild(1));
  EXPECT_TRUE(bag->GetIdentificator() == ZolModelIdentificator(shown));
  EXPECT_EQ(spikes, container->SetRep(others));
  EXPECT_EQ(1, bag->GetChildCount());
  spikes->Destroy();

  const ZolIDftViewPositioning_var place = analysed;
  const int updates = set->GetUpdateCount();
  place->SetPosition({10, 10});
  place->SetAngle(1);
  // One update for the move and one for the turn.
  EXPECT_EQ(updates + 2, set->GetUpdateCount());

  // Null takes the bag itself out of the container and does not return the rep that was set. From
  // here on the test owns the bag, and turning the view updates nothing.
  EXPECT_EQ(nullptr, container->SetRep(nullptr));
  EXPECT_EQ(nullptr, container->GetRep());
  place->SetAngle(2);
  EXPECT_EQ(updates + 2, set->GetUpdateCount());
  bag->Destroy();

  EXPECT_EQ(nullptr, container->SetRep(Zol3DBagRep::CreateRep()));  // from the beginning
  place->SetAngle(3);
  // Three and not four, since the turn to 2 found the container without a rep.
  EXPECT_EQ(updates + 3, set->GetUpdateCount());
  set->RemoveElement(shown);
}

TEST_F(ViewAnalysesTest, TheSpikesAreSeenWhereTheViewLies)
{
  first->SetCurrentView(analysed);
  ZolBaseUnknown_var shown;
  ASSERT_EQ(S_OK, analysis->GetAnalysisVisuObject(shown));
  auto* const spike = new Zol3DLineRep;
  const float points[] = {1, 0, 0, 5, 0, 0};
  spike->Modify(points, 2);
  const ZolIStRepsContainer_var container = shown;
  container->SetRep(spike);
  ZolISO* const set = ZolFrmEditor::GetCurrentEditor()->GetISO();
  set->AddElement(shown);
  // Gives (-1, -1) unless exactly one record is drawn, so a missing or a doubled line fails as
  // well.
  const auto getEnd = [&] {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::RecordsOf(shown);
    return records.size() == 1 ? records[0].contours.at(0).back() : ZolMathPoint2D(-1, -1);
  };
  EXPECT_POINT(5, 0, getEnd());
  const ZolIDftViewPositioning_var place = analysed;
  place->SetPosition({10, 20});
  // The end at (5, 0) is moved by (10, 20).
  EXPECT_POINT(15, 20, getEnd());
  place->SetAngle(std::acos(0.0));
  // A quarter turn takes (5, 0) to (0, 5), and the position (10, 20) is added after that.
  EXPECT_POINT(10, 25, getEnd());
  set->RemoveElement(shown);
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(shown).empty());
}

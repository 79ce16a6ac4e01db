/*
 * Checks sheets and views on a bare drawing object that starts with one sheet named First. The
 * tests cover naming and deletion, placement, links between sheets, and the order of sheets.
 * Changes go through the interfaces of the drawing, its sheets and its views, while two spies
 * hooked on as observers record which notifications follow. Refusals matter as much as successes,
 * so the returned codes are compared, and where a refusal also logs a failed check the test
 * expects that entry.
 */
#include <tuple>

#include "MorvaneDrawingSheets.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingObject.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIDftReorderContainer.h"
#include "ZolIDftReorderDesignSheets.h"
#include "ZolIDftReorderableObject.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDftViewPositioningObserver.h"
#include "ZolIDrawing.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolISheet.h"
#include "ZolISheetMngtObserver.h"
#include "ZolISheetPageManager.h"
#include "ZolISheetViewsObservable.h"
#include "ZolISheetViewsObserver.h"
#include "ZolIView.h"
#include "ZolParameterObject.h"
#include "ZolSheetObject.h"
#include "ZolTest.h"
#include "ZolViewObject.h"

namespace {

std::string NameOf(const ZolBaseUnknown_var& object)
{
  ZolUnicodeString name;
  // Null objects and those that are no feature give an empty name.
  if (auto* const feature = dynamic_cast<ZolFeatureObject*>(object ? object->GetImpl() : nullptr))
    feature->GetAlias(name);
  return name.ToUtf8();
}

std::vector<std::string> NamesOf(const ZolListValZolISpecObject_var& list)
{
  std::vector<std::string> names;
  for (const ZolISpecObject_var& object : list) names.push_back(NameOf(object));
  return names;
}
typedef std::vector<std::string> Names;

/** Notes what it is told. */
class SheetSpy : public ZolISheetPageManager {
  ZOL_CLASS(SheetSpy);

public:
  int OnSheetAdded(ZolISheet_var& sheet) override { return Note("added", sheet); }
  int OnSheetRemoved(ZolISheet_var& sheet) override { return Note("removed", sheet); }
  int OnCurrentSheetChanged(ZolISheet_var& sheet) override { return Note("current", sheet); }
  int OnSheetModified(ZolISheet_var& sheet) override { return Note("modified", sheet); }
  int OnSheetsReordered() override { return Note("reordered", nullptr); }
  // This call and the next are not noted, so they cannot disturb the lists that the tests compare.
  int OnMultiSheetModeChanged() override { return 1; }
  int OnDrawingClosed() override { return 1; }
  // Empties the list, so each check sees only the events since the one before.
  Names Take() { return std::exchange(_events, {}); }

private:
  int Note(const std::string& event, const ZolBaseUnknown_var& sheet)
  {
    _events.push_back(event + (sheet ? " " + NameOf(sheet) : ""));
    return 1;
  }
  Names _events;
};

class PlaceSpy : public ZolIDftViewPositioningObserver {
  ZOL_CLASS(PlaceSpy);

public:
  HRESULT OnPostScaleModified(ZolBaseUnknown*) override { return ++scale, S_OK; }
  HRESULT OnPostAngleModified(ZolBaseUnknown*) override { return ++angle, S_OK; }
  HRESULT OnPostPositionModified(ZolBaseUnknown* view) override
  {
    ++position;
    // Leaves in the middle of being told, which the sender's walk through its observers has to
    // survive.
    if (leaves) ZolIDftViewPositioning_var(view)->RemoveObserver(this);
    return S_OK;
  }
  int scale = 0, angle = 0, position = 0;
  bool leaves = false;
};

ZOL_REGISTER(SheetSpy, Implementation, ZolISheetPageManager, "ZolNull");
ZOL_REGISTER(PlaceSpy, Implementation, ZolIDftViewPositioningObserver, "ZolNull");

class SheetsAndViews : public ZolTest {
protected:
  SheetsAndViews() { drawing->CreateSheet("First", false); }

  ZolVar<ZolDrawingObject> drawing = ZolTake(new ZolDrawingObject);
};

}  // namespace

TEST_F(SheetsAndViews, NewSheetsBecomeCurrentAndKeepTheirTwoViews)
{
  const MorvaneDrawingSheets_var sheets = drawing;
  ZolISheet_var detailSheet, second;
  sheets->Add("Details", detailSheet);
  sheets->AddDesignSheet("AutomaticNaming", second);
  EXPECT_EQ(ZolIDrawing_var(drawing)->GetCurrentSheet(), second);

  ZolListValZolISpecObject_var all, design;
  ZolIDrawing_var(drawing)->GetSheets(all);
  ZolIDftReorderDesignSheets_var(drawing)->GetDesignSheets(design);
  // The detail sheet counts in the automatic name: the new one is Sheet.3, though it is only the
  // second design sheet.
  EXPECT_EQ((Names{"First", "Details", "Sheet.3"}), NamesOf(all));
  EXPECT_EQ((Names{"First", "Sheet.3"}), NamesOf(design));

  ZolListValZolISpecObject_var views;
  second->GetViews(views);
  ASSERT_EQ(2, views.Size());
  const ZolIView_var main = views[1], background = views[2];
  EXPECT_EQ(13, main->GetViewType());
  EXPECT_EQ(0, background->GetViewType());
  EXPECT_TRUE(main->IsActiveView());
  EXPECT_EQ(E_FAIL, ZolDftModelToolbox::DeleteSpec(main));
  // The refused deletion also logs a failed check, which has to be expected here.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  // A deleted current sheet gives way to its neighbour; the last one stays.
  EXPECT_EQ(S_OK, ZolDftModelToolbox::DeleteSpec(second));
  EXPECT_EQ(ZolIDrawing_var(drawing)->GetCurrentSheet(), detailSheet);
  // It is already deleted, so the call has nothing to do, which is not a failure.
  EXPECT_EQ(S_FALSE, ZolDftModelToolbox::DeleteSpec(second));
  EXPECT_EQ(S_OK, ZolDftModelToolbox::DeleteSpec(detailSheet));
  // First is the only sheet left by now; the list was read before the deletions and still leads to
  // it.
  EXPECT_EQ(E_FAIL, ZolDftModelToolbox::DeleteSpec(all[1]));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(SheetsAndViews, AViewPointLiesOnTheSheetAsThePlacementSays)
{
  ZolSheetObject* const sheet = drawing->GetCurrentSheetObject();
  const ZolIView_var view = ZolDrawingObject::CreateView(sheet, ZolViewObject::Front);
  const ZolIDftViewPositioning_var place = view;
  const auto spy = ZolTake(new PlaceSpy), leaving = ZolTake(new PlaceSpy);
  leaving->leaves = true;
  // Stands before spy in the list, so that spy would miss a call if this removal upset the walk.
  place->AddObserver(leaving);
  place->AddObserver(spy);
  place->SetPosition({50, 20});
  place->SetAngle(ZolPI / 2);
  // Setting the same place again tells nobody: of the three calls of SetPosition, two are counted.
  place->SetPosition({50, 20});
  ZolIDftViewMakeUp_var makeUp;
  ASSERT_EQ(S_OK, ZolDftModelToolbox::FindMakeup(view, makeUp));
  makeUp->SetScale(2);
  place->SetPosition({60, 20});
  EXPECT_EQ(std::make_tuple(2, 1, 1), std::make_tuple(spy->position, spy->angle, spy->scale));
  EXPECT_EQ(1, leaving->position);

  const ZolDrwCoordConverter converter(view);
  // With scale 2, (10, 5) becomes (20, 10); a quarter turn makes it (-10, 20), and the place (60,
  // 20) brings it to (50, 40).
  ZolMathPoint2D point(10, 5);
  converter.ViewToSheet(point);
  EXPECT_NEAR(50, point.GetX(), 1e-9);
  EXPECT_NEAR(40, point.GetY(), 1e-9);
  converter.SheetToView(point);
  EXPECT_NEAR(0, point.DistanceTo({10, 5}), 1e-9);

  // A locked view refuses a new place as well as a new scale, and keeps the place it had.
  dynamic_cast<ZolViewObject*>(view->GetImpl())->SetState({.isLocked = true});
  EXPECT_EQ(E_FAIL, place->SetPosition({0, 0}));
  EXPECT_EQ(E_FAIL, makeUp->SetScale(1));
  EXPECT_EQ(ZolMathPoint2D(60, 20), place->GetPosition());
  ZolBaseUnknown_var main;
  ZolISheet_var(sheet)->GetMainView(main);
  // The main view has no make-up to find, and the failed search empties the handle that still held
  // the other view's.
  EXPECT_EQ(E_FAIL, ZolDftModelToolbox::FindMakeup(main, makeUp));
  EXPECT_FALSE(makeUp);
}

TEST_F(SheetsAndViews, LinksToParametersOfAMakeUpGoWithTheSheet)
{
  const ZolVar<ZolSheetObject> second = drawing->CreateSheet("Second", false);
  const ZolIView_var view = ZolDrawingObject::CreateView(second, ZolViewObject::Front);
  ZolIDftViewMakeUp_var makeUp;
  ASSERT_EQ(S_OK, ZolDftModelToolbox::FindMakeup(view, makeUp));
  const auto style = ZolTake(new ZolParameterObject("Style")), note = ZolTake(new ZolParameterObject("Note"));
  ZolSysDynamicCast<ZolFeatureObject>(makeUp)->AddChild(style);
  drawing->AddChild(note);
  // The link runs from a child of the drawing to an object that goes with the second sheet, so
  // deleting the sheet has to cut a link that starts outside it.
  note->AddLinkTo(style);
  // The parameter was added to the make-up only, and still finds the drawing as its document.
  EXPECT_EQ(drawing.GetObject(), ZolTake(style->GetDocument()).GetObject());
  second->Delete();
  EXPECT_TRUE(makeUp->IsNull());
  EXPECT_TRUE(style->IsNull());
  EXPECT_TRUE(note->GetLinkTargets().empty());
}

TEST_F(SheetsAndViews, SheetsAreReorderedAmongTheirKind)
{
  for (const char* name : {"Second", "Third"}) drawing->CreateSheet(name, false);
  const ZolISpecObject_var details = drawing->CreateSheet("Details", true);
  const auto spy = ZolTake(new SheetSpy);
  ZolISheetMngtObserver_var(drawing)->AddPageManager(spy);

  ZolListValZolISpecObject_var sheets;
  // This list is a snapshot: sheets[1] stays First and sheets[3] stays Third, however the drawing
  // is reordered below.
  ZolIDrawing_var(drawing)->GetSheets(sheets);
  const ZolIDftReorderableObject_var first = sheets[1];
  ZolBaseUnknown_var container;
  IID iid;
  ASSERT_EQ(S_OK, first->GetContainer(container, iid));
  void* found = nullptr;
  ASSERT_EQ(S_OK, container->QueryInterface(iid, &found));
  // The cast holds only as long as iid names ZolIDftReorderContainer. QueryInterface has counted a
  // reference, which ZolTake takes over.
  const auto order = ZolTake(static_cast<ZolIDftReorderContainer*>(found));

  ZolListValZolISpecObject_var moved{sheets[3], sheets[1]};
  // Design sheets cannot go next to a detail sheet, nor next to a sheet that is itself being
  // moved.
  EXPECT_EQ(S_FALSE, order->Check(moved, details, 1));
  EXPECT_EQ(S_FALSE, order->Check(moved, sheets[1], 1));
  // 1 puts the sheets behind the target in the order of the list, so Third and First follow
  // Second. The 0 further down puts First in front of Second again.
  EXPECT_EQ(S_OK, order->Reorder(moved, sheets[2], 1));
  ZolListValZolISpecObject_var ordered;
  order->GetOrderedChildren(ordered);
  EXPECT_EQ((Names{"Second", "Third", "First"}), NamesOf(ordered));
  EXPECT_EQ(S_OK, order->Reorder({sheets[1]}, sheets[2], 0));
  // The two calls of Check report nothing; each Reorder reports once.
  EXPECT_EQ((Names{"reordered", "reordered"}), spy->Take());

  ZolIDrawing_var(drawing)->SetCurrentSheet(ZolISheet_var(sheets[1]));
  ZolIDrawing_var(drawing)->SetCurrentSheet(ZolISheet_var(sheets[1]));
  ZolDftModelToolbox::DeleteSpec(sheets[1]);
  // Choosing First twice is told once, and its neighbour becomes current before the removal is
  // told.
  EXPECT_EQ((Names{"current First", "current Second", "removed First"}), spy->Take());
}

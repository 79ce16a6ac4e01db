/*
 * Tests drawing services that need no running command: temporary objects shown over the drawing,
 * lists of sheets, the views behind a selection and the planes of views. For the temporary objects
 * it defines a model with a width and registers an extension that hands the model's own
 * representation to the viewer, so that what the viewer records follows the model. The tests
 * compare these records, the lists and the return codes with a small drawing.
 */
#include "DrawingTest.h"
#include "Zol2DReps.h"
#include "ZolDrawingDriver.h"
#include "ZolExtIVisu.h"
#include "ZolFrmEditor.h"
#include "ZolIQelPlane.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolPathElementAgent.h"
#include "ZolQelModelForISO.h"
#include "ZolQelServices.h"
#include "ZolViewerDriver.h"

namespace {

/** A line that stands for a measured width. */
class WidthMark : public ZolQelModelForISO {
  ZOL_CLASS(WidthMark);

public:
  explicit WidthMark(ZolPathElement* path = nullptr) : ZolQelModelForISO(3, path) {}
  Zol2DBagRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    bag->AddChild(new Zol2DLineRep({0, 0}, {_width, 0}));
    return bag;
  }
  HRESULT SetWidth(float width)
  {
    // The width is stored before DispatchModify, so that a redraw which this sets off already
    // builds the line with it.
    _width = width;
    return DispatchModify();
  }

private:
  float _width = 10;
};
ZOL_REGISTER(WidthMark, Implementation, ZolQelModelForISO, "ZolNull");

class WidthMarkVisu : public ZolExtIVisu {
  ZOL_CLASS(WidthMarkVisu);

public:
  // The extension holds no data: it asks the mark it belongs to, so the drawing follows the
  // current width.
  ZolRep* BuildRep() override { return ZolSysDynamicCast<WidthMark>(GetImpl())->BuildRep(); }
};
ZOL_REGISTER(WidthMarkVisu, DataExtension, ZolI2DGeoVisu, "WidthMark");
ZOL_TIE(ZolI2DGeoVisu, WidthMarkVisu);

typedef DrawingTest ServicesTest;

}  // namespace

TEST_F(ServicesTest, TemporaryObjectsAreDrawnAsTheyAre)
{
  ZolPathElement path = MakePath({drawing, sheet, view});
  const auto mark = ZolTake(new WidthMark(&path));
  const auto getDrawnWidth = [&mark] {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::RecordsOf(mark);
    // -1 stands for a mark that is not drawn exactly once; the widths used here are positive.
    return records.size() == 1 ? records[0].GetPoints()[1].GetX() : -1;
  };
  EXPECT_TRUE(*mark->GetTransfoPath() == path && mark->GetVisuContext() == 3);
  EXPECT_EQ(S_OK, mark->SetWidth(15));
  // Taking out a mark that was not put in is no failure, hence S_FALSE. The width of 15 set before
  // is kept and shows once the mark is added.
  EXPECT_EQ(S_FALSE, mark->RemoveFromISO());
  EXPECT_EQ(-1, getDrawnWidth());

  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  EXPECT_EQ(S_OK, mark->AddToISO(editor));
  EXPECT_EQ(15, getDrawnWidth());
  EXPECT_EQ(S_OK, mark->SetWidth(20));
  EXPECT_EQ(20, getDrawnWidth());
  EXPECT_EQ(S_OK, mark->RemoveFromISO());
  EXPECT_EQ(-1, getDrawnWidth());

  EXPECT_EQ(E_INVALIDARG, mark->AddToISO(nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "iFrmEditor"));
}

TEST_F(ServicesTest, SheetsAreCountedAndSorted)
{
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolISheet_var last = ZolDrawingDriver::AddSheet(drawing, "Last");
  ZolListValZolISpecObject_var sheets;
  EXPECT_EQ(S_OK, ZolQelServices::GetRegularOrDetailSheets(drawing, 0, sheets));
  EXPECT_TRUE(sheets.Size() == 2 && sheets[1] == sheet && sheets[2] == last);
  // The list is used again, and its two sheets have to give way to the one detail sheet. Its
  // elements count from 1.
  EXPECT_EQ(S_OK, ZolQelServices::GetRegularOrDetailSheets(drawing, 1, sheets));
  EXPECT_TRUE(sheets.Size() == 1 && sheets[1] == details);
  int all = 0, detailCount = 0;
  EXPECT_EQ(S_OK, ZolQelServices::GetSheetInfos(drawing, all, detailCount));
  EXPECT_TRUE(all == 3 && detailCount == 1);

  // A failed call must not leave the detail sheet from before in the list.
  EXPECT_EQ(E_UNEXPECTED, ZolQelServices::GetRegularOrDetailSheets(nullptr, 1, sheets));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ") && !sheets.Size());
}

TEST_F(ServicesTest, ASelectionHasTheViewsOfItsElements)
{
  ZolCSO* const selected = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  ZolPathElement ofView = MakePath({drawing, sheet, view}), ofSheet = MakePath({drawing, sheet}),
                 ofLine = MakePath({drawing, sheet, view, line});
  for (ZolPathElement* path : {&ofView, &ofSheet, &ofLine}) selected->AddElement(ZolTake(path->Clone()));
  // The list starts with a view of its own, which has to stay in front. The selected view adds
  // one, the sheet two, and the line none, as its view is there already: 1 + 1 + 2 = 4.
  ZolListValZolBaseUnknown_var views{other};
  EXPECT_EQ(S_OK, ZolIQesViewsOfComponent_var(selected)->GetViews(views));
  ASSERT_EQ(4, views.Size());  // the sheet has a main and a background view besides
  EXPECT_TRUE(views[1] == other && views[2] == view);

  const auto agent = ZolTake(new ZolPathElementAgent("Agent"));
  const ZolIQesViewsOfComponent_var ofAgent = agent;
  ZolListValZolBaseUnknown_var taken;
  EXPECT_TRUE(ofAgent->GetDisplayedViews(taken) == S_OK && !taken.Size());
  agent->SetValue(&ofView);
  EXPECT_TRUE(ofAgent->GetDisplayedViews(taken) == S_OK && taken.Size() == 1 && taken[1] == view);
  selected->Empty();
}

TEST_F(ServicesTest, ViewsAndDetailsHaveAPlane)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  for (const ZolIView_var& drawn : {view, detail}) {
    const ZolIQelPlane_var planar = drawn;
    // Starts as some other plane, so that the comparison shows that GetMathPlane has overwritten
    // it with the default one.
    ZolMathPlane plane({1, 1, 1}, {0, 0, 1}, {0, 1, 0});
    ASSERT_TRUE(planar);
    EXPECT_EQ(S_OK, planar->GetMathPlane(plane));
    EXPECT_EQ(ZolMathPlane(), plane);
  }
  const double place[] = {1, 0, 0, 1, 0, 0};
  EXPECT_FALSE(ZolIQelPlane_var(ZolDrawingDriver::AddDitto(view, detail, place)));
}

/*
 * Edits a filter that lists 3D filters and products of an assembly beside the elements of a view,
 * and checks the panel, the committed filter and what is drawn. The fixture builds the product Car
 * with a Wheel in it and hands it to the command through a static setter. PickFilter and HideTexts
 * fill the two lists of the panel, and ReadBoth joins them with 3D filters before the slash and
 * elements after it. Rows for row buttons are counted from 1, those for PickRow from 0.
 */
#include "EditFilterTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostEditFilterCmd.h"
#include "ZolKnowledge.h"
#include "ZolNeighboursDriver.h"
#include "ZolPartElement.h"
#include "ZolPlaneCurve.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"
#include "ZolViewerDriver.h"

/** The filter lists 3D filters of a product, too. */
class ObjectFilterTest : public EditFilterTest {
protected:
  ObjectFilterTest()
  {
    ZolKnowledgeType::Add("PLMWspPVS");
    ZolKnowledgeType::Add("PLMWspSpecPVS");
    // The product is set by its member initializer, so it is ready here although it is declared
    // further down.
    product->AddInstance(ZolPlmComponent::NewProduct("Wheel"), "Wheel.1");
    ZolHostEditFilterCmd::SetProduct(product);
  }
  // The product is held outside the fixture and would otherwise stay set for the tests that
  // follow.
  ~ObjectFilterTest() override { ZolHostEditFilterCmd::SetProduct(nullptr); }

  /** A new one, in the tree. */
  void PickFilter(const char* name)
  {
    // Kept in the vector so that a test can pick the same filter a second time.
    filters.push_back(ZolDftPLMFilterServices::NewFilter(name, product));
    ZolEngine::PickInTree(ZolPathElement(filters.back()), 1);
  }
  void HideTexts(std::initializer_list<int> picked)
  {
    // Drops an older selection first. The picks with Control then add up, and one press of the
    // option reaches all the given texts.
    PressFreeSpace();
    for (const int text : picked) Press(text, ZolMouseEvent::Control);
    PressBar("VisibilityCtxBarOption");
  }
  std::string ReadBoth() { return ReadRows(ObjectFilters) + " / " + ReadRows(); }

  const ZolVar<ZolPlmComponent> product = ZolPlmComponent::NewProduct("Car");
  std::vector<ZolVar<ZolPlmComponent>> filters;
};

TEST_F(ObjectFilterTest, A3DFilterIsStoredOnItsProductAndListedOnce)
{
  Start();
  PickFilter("Body");
  EXPECT_EQ("Body_Kvo hidden*", ReadRows(ObjectFilters));
  // The same filter again: a box tells the user, and the list keeps its one row.
  ZolEngine::PickInTree(ZolPathElement(filters[0]), 1);
  auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::FindWindow("InvalidProduct"));
  ASSERT_TRUE(box);
  EXPECT_EQ("The filter is already used.", box->GetText().ToUtf8());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, ZolVidFraDialog::Close));
  EXPECT_EQ("Body_Kvo hidden*", ReadRows(ObjectFilters));

  // There is nothing to run yet. Refresh marks the row, which lets the button be pressed once; the
  // run uses up the mark, and the next press is refused again.
  EXPECT_FALSE(PressButton("RunFilters"));
  PressRowButton(1, "Refresh", ObjectFilters);
  EXPECT_EQ("I_RefreshOn", GetRow(1, ObjectFilters)->GetRefreshFilterIcon().ToUtf8());
  EXPECT_TRUE(PressButton("RunFilters"));
  int found = 0;
  ZolIDuiFilterComponentForEditionPLMFilter_var(GetRow(1, ObjectFilters)->GetFilterComponent())
      ->GetNbElements(found);
  EXPECT_EQ(1, found);
  EXPECT_FALSE(PressButton("RunFilters"));

  // One undo is enough to take back the pick, so neither the mark nor the run was a step.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadRows(ObjectFilters)) << "it is stored no more";
  PickFilter("Side");
  PressButton("OkButton");
  EXPECT_EQ("Side_Kvo hidden", ReadCommitted());
}

TEST_F(ObjectFilterTest, AButtonOfARowChangesWhatIsSelectedInBothListsInOneStep)
{
  Start();
  PickFilter("Body");
  PickFilter("Side");
  HideTexts({1, 2, 3});
  for (const auto& [list, count] : {std::pair(ObjectFilters, 2), std::pair(Elements, 3)})
    for (int row = 0; row < count; ++row) {
      ZolVidDriver::PickRow(GetList(list), row);
      // Set after the first pick, which therefore starts a new selection. The other four are added
      // to it, across both lists.
      ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    }
  const std::string selected = ReadBoth();
  EXPECT_EQ("Body_Kvo hidden*, Side_Kvo hidden* / T1 hidden*, T2 hidden*, T3 hidden*", selected);
  const struct {
    const char* button;
    const char* then;
  } cases[] = {{"Cut", "Body_Kvo uncut*, Side_Kvo uncut* / T1 uncut*, T2 uncut*, T3 uncut*"},
               {"Remove", " / "}};
  for (const auto& [button, then] : cases) {
    // The button pressed is that of the second element, yet the selected 3D filters change with
    // it. The undo and redo below prove that both lists move in a single step.
    PressRowButton(2, button);
    EXPECT_EQ(then, ReadBoth());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(selected, ReadBoth()) << button;
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(then, ReadBoth());
    // Puts the five rows back for the next case.
    EXPECT_TRUE(ZolEngine::Undo());
  }
  // The modifier stays on in the driver until it is cleared.
  ZolViewerDriver::SetModifiers(0);
  ZolEngine::Escape();
}

TEST_F(ObjectFilterTest, PanelAndFilterKeepTheSameOrder)
{
  Start();
  for (const char* const name : {"A", "B", "C"}) PickFilter(name);
  HideTexts({2, 3, 1});
  PressButton("SortByName");
  PressButton("SortByName");
  const std::string sorted = ReadRows();
  ZolVidCtlListView* const list = GetList(ObjectFilters);
  // A row lands behind the one it is dropped on: C, dragged from place 2 onto A at place 0, turns
  // A, B, C into A, C, B.
  EXPECT_TRUE(ZolVidDriver::Drag(list, list, list->GetItemPoint(ZolVidMdlIndex(2)),
                                 list->GetItemPoint(ZolVidMdlIndex(0))));
  EXPECT_EQ("A_Kvo hidden, C_Kvo hidden, B_Kvo hidden", ReadRows(ObjectFilters));
  ZolVidDriver::PickRow(GetList(Elements), 0);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolVidDriver::PickRow(GetList(Elements), 2);
  ZolViewerDriver::SetModifiers(0);
  const std::string before = ReadBoth();
  // The pressed row is one of two selected ones with a gap between them. After the undo both must
  // stand at their former places.
  PressRowButton(1, "Remove");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, ReadBoth());
  PressButton("OkButton");
  // The elements are committed in the order of the picks, 2, 3, 1, although the panel was sorted
  // by name meanwhile. The dragged order of the 3D filters is kept, and they come first.
  EXPECT_EQ("A_Kvo hidden, C_Kvo hidden, B_Kvo hidden, T2 hidden, T3 hidden, T1 hidden", ReadCommitted());
}

TEST_F(ObjectFilterTest, AProductOutsideTheAssemblyIsTakenAfterAWarning)
{
  typedef ZolQelSettingsToolbox Settings;
  const int isOn = 1;
  ZolSettingRepository::GetRepository(
      Settings::GetRepositoryName(Settings::GetSettingLocationFromEditor(ZolFrmEditor::GetCurrentEditor())))
      ->WriteAttr("ShowWarningSelectionOutAssembly", &isOn);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  const ZolVar<ZolPlmComponent> car = product->Open();
  Start();
  Press(1);
  EXPECT_EQ("T1 hidden*", ReadRows()) << "only products count";
  // Both rounds expect the same. The second picks a product that is listed already: the warning
  // comes again, but no second row.
  for (const char* const then : {"T1 hidden, Wheel.1 hidden*", "T1 hidden, Wheel.1 hidden*"}) {
    const std::string before = ReadRows();
    ZolEngine::PickInTree(MakePath({car, car->GetChild(1)}), 1);
    // The pick waits behind the warning. The rows change once the box is closed.
    EXPECT_EQ(before, ReadRows());
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("WarningAssembly"),
                                                  ZolVidFraDialog::Close));
    EXPECT_EQ(then, ReadRows());
  }
  // This time the warning is left open, and Escape has to close it along with the command.
  ZolEngine::PickInTree(MakePath({car, car->GetChild(1)}), 1);
  ZolEngine::Escape();
  EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
}

TEST_F(ObjectFilterTest, AnEdgeLooksAsTheProductThatItShows)
{
  const auto tyre = ZolTake(new ZolPartElement("Part", {})), loose = ZolTake(new ZolPartElement("Part", {}));
  const auto axle = ZolPlmComponent::NewProduct("Axle");
  ZolPlmComponent* const wheel = product->FindChild<ZolPlmComponent>()->GetReference();
  axle->AddInstance(wheel, "Wheel.2");
  // The car now has three children: Wheel.1 at 1, Axle.1 at 2 and Axle.2 at 3. Each axle holds
  // Wheel.2 as its first child, so one wheel stands at three places.
  for (const char* const name : {"Axle.1", "Axle.2"}) product->AddInstance(axle, name);
  // Products are picked through one opening and edges linked through the other, so a match must
  // not depend on both being the same object.
  const ZolVar<ZolPlmComponent> car = product->Open(), shown = product->Open();
  wheel->AddInstance(ZolPlmComponent::NewRepresentation("Tyre", tyre), "Tyre.1");
  /** By the positions that lead there. */
  const auto find = [](ZolPlmComponent* from, const char* place) {
    for (; *place; ++place) from = from->FindChild<ZolPlmComponent>(*place - '0');
    return from;
  };
  const ZolPlaneLine edge({0, 0}, {20, 0});
  std::vector<ZolBaseUnknown_var> edges;
  for (ZolBaseUnknown* const linked : std::initializer_list<ZolBaseUnknown*>{
           find(shown, "1"), find(shown, "21"), find(shown, "31"), find(axle, "1"), tyre, loose})
    edges.push_back(ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, linked));
  // One letter for each edge: '-' for one that is not drawn, 'x' for the plain colour and 'o' for
  // another one.
  const auto read = [&] {
    std::string looks;
    for (const ZolBaseUnknown_var& drawn : edges) {
      const auto records = ZolViewerDriver::RecordsOf(drawn);
      looks += records.empty() ? '-' : records.front().rgba == 0x000000FF ? 'x' : 'o';
    }
    return looks;
  };

  enum { Hides, Shows };
  // An edge that names no single place, such as that of any axle or any tyre, vanishes when every
  // place it could show is hidden. Hiding 2 and 3 gives "x---xx": both axles are gone, but the
  // tyre stays because of Wheel.1. Hiding 1, 2 and 31 takes the last wheel and gives "-----x". A
  // deeper row wins over a higher one: with the car hidden and 21 pale, the result is "-o-xxx".
  const struct {
    int filter;
    std::vector<const char*> listed;
    int pale;           // one of these rows
    const char* looks;  // of Wheel.1, Wheel.2 in both axles, in any axle, of any tyre, of a part outside
  } cases[] = {{Hides, {"1"}, 0, "-xxxxx"},           {Hides, {"21"}, 0, "x-xxxx"},
               {Hides, {"2", "3"}, 0, "x---xx"},      {Hides, {"1", "2", "31"}, 0, "-----x"},
               {Hides, {"1", "2", "3"}, 3, "--oxxx"}, {Hides, {""}, 0, "-----x"},
               {Hides, {"", "21"}, 2, "-o-xxx"},      {Shows, {"1"}, 0, "x---x-"}};
  for (const auto& [filter, listed, pale, looks] : cases) {
    // Also proves that the undo of the round before has restored the picture.
    EXPECT_EQ("xxxxxx", read());
    Delete(filterOwner);
    // Whether a filter hides or shows is given when it is made, so each case needs a new one.
    filterOwner = ZolDrawingDriver::NewFilterOwner(view, "Products", filter == Shows);
    Start();
    for (const char* const place : listed) ZolEngine::PickInTree(ZolPathElement(find(car, place)), 1);
    if (pale) PressRowButton(pale, "LowIntensity");
    const std::string rows = ReadRows();
    PressButton("OkButton");
    EXPECT_EQ(looks, read()) << rows;
    EXPECT_TRUE(ZolEngine::Undo());
  }
  EXPECT_FALSE(ZolPlmComponent::FindOfDocument(ZolTake(loose->GetDocument()))) << "drawing makes nothing";
}

TEST_F(ObjectFilterTest, AListedProductIsKnownWhenItWasClosedAndOpenedAgain)
{
  const auto tyre = ZolTake(new ZolPartElement("Part", {}));
  product->FindChild<ZolPlmComponent>()->GetReference()->AddInstance(
      ZolPlmComponent::NewRepresentation("Tyre", tyre), "Tyre.1");
  const ZolPlaneLine edge({0, 0}, {20, 0});
  const ZolBaseUnknown_var edges[] = {
      ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, tyre),
      ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, product->Open()->GetChild(1))};
  for (int time = 1; time <= 2; ++time) {
    Start();
    // Opened anew in each round and released at its end. The second round must still find the row
    // of the first and not add another.
    const ZolVar<ZolPlmComponent> car = product->Open();
    ZolEngine::PickInTree(MakePath({car, car->GetChild(1)}), 1);
    EXPECT_EQ("Wheel.1 hidden*", ReadRows());
    PressButton("OkButton");
  }
  // Has the view drawn afresh. Both edges must be gone then, the one linked to the tyre as well as
  // the one linked to another opening of the car.
  ZolDfsVisuEventsToolbox::DispatchModify(view);
  for (const ZolBaseUnknown_var& drawn : edges) EXPECT_TRUE(ZolViewerDriver::RecordsOf(drawn).empty());
}

TEST_F(ObjectFilterTest, A3DFilterComesAndGoesWithUndoAndRedo)
{
  Start();
  Press(1);
  PickFilter("Body");
  PickFilter("Side");
  // The second round shows that the redos have led back to exactly the former state. The star
  // moves too: each undo selects what was selected before.
  for (int round = 0; round < 2; ++round) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("Body_Kvo hidden* / T1 hidden", ReadBoth());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(" / T1 hidden*", ReadBoth());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ("Body_Kvo hidden, Side_Kvo hidden* / T1 hidden", ReadBoth());
  }
  PressButton("OkButton");
  EXPECT_EQ("Body_Kvo hidden, Side_Kvo hidden, T1 hidden", ReadCommitted());
}

TEST_F(ObjectFilterTest, A3DFilterIsDeletedMeanwhile)
{
  Start();
  PickFilter("Body");
  PickFilter("Side");
  const ZolBaseUnknown_var stored = GetRow(1, ObjectFilters)->GetFilteredObject();
  // Deletes what the first row stands for. The row remains, and its buttons are pressed on purpose
  // below.
  Delete(stored);
  PressRowButton(2, "Refresh", ObjectFilters);
  PressButton("RunFilters");
  PressRowButton(1, "Cut", ObjectFilters);
  Press(1);
  PickFilter("Top");
  ZolVidDriver::PickRow(GetList(ObjectFilters), 0);
  PressRowButton(1, "Remove", ObjectFilters);
  EXPECT_EQ("Side_Kvo hidden, Top_Kvo hidden / ", ReadBoth());
  while (ZolEngine::Undo()) EXPECT_TRUE(ZolEngine::GetActiveCommand());
  // With every step undone, the deletion included, OK must still end the command.
  PressButton("OkButton");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(ObjectFilterTest, TheFiltersOfTheProductAreShown)
{
  Start();
  PickFilter("Body");
  PickFilter("Side");
  EXPECT_TRUE(PressButton("RetrieveFilters"));
  // The box is the last of the visible windows, as the one opened latest. ASSERT guards the use of
  // the pointer below.
  auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::GetVisibleWindows().back());
  ASSERT_TRUE(box);
  EXPECT_EQ("Body_Kvo\nSide_Kvo", box->GetInformativeText());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, ZolVidFraDialog::Close));
  ZolEngine::Escape();
}

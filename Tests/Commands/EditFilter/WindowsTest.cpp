// The windows of the filter editor, and what stands in them.

#include "EditFilterTest.h"
#include "TestWindows.h"
#include "Zol3DViewer.h"
#include "ZolAfrFrameLayoutServices.h"
#include "ZolDlgContextualMenu.h"
#include "ZolEngine.h"
#include "ZolFilterEdition.h"
#include "ZolFrmLayout.h"
#include "ZolIAlias.h"
#include "ZolQelEditFilterVisualizationChooser.h"
#include "ZolQerFilterAndClippingController.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialogBox.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"
#include "ZolVizViewer.h"

namespace {

// Puts the state of windows, docks and preferences into short strings and numbers, read afresh on
// each call, so that one comparison covers a whole arrangement.
class FilterWindowsTest : public EditFilterTest {
protected:
  typedef ZolQerFilterAndClippingController Controller;
  typedef ZolAfrFrameLayoutServices Frame;

  static constexpr const char* Chooser = "VisualizationChooser";
  static constexpr const char* NamePanel = "ZolQelEditFilterSmallPanel";

  static void Close(ZolFrmWindow* window)
  {
    // Lives until the function ends, so the request is made within the turn.
    const ZolEngine::Turn turn;
    window->RequestDelayedDestruction();
  }
  /** Where a panel stands: "layout", "preview" or nowhere. */
  std::string GetPlaceOf(const char* panel)
  {
    const ZolVidWidget* const found = Find(panel);
    ZolViewer* const viewer = found ? found->GetViewer() : nullptr;
    // A panel that is missing or has no viewer is nowhere. The layout window may be null, and a
    // viewer other than its own counts as the preview's.
    return !viewer ? "" : layoutWindow && viewer == layoutWindow->GetViewer() ? "layout" : "preview";
  }
  /** One digit a side of the preview window. */
  std::string GetDocks()
  {
    std::string shown;
    // The order sets the digits: area 2 is the third, so "1101" says that it alone is hidden.
    for (const int area : {8, 16, 2, 4})
      shown +=
          std::to_string(ZolVidGetDockContentVisibleFlag(area, previewWindow->GetViewer()->GetVizViewer()));
    return shown;
  }
  int GetPreviewMode()
  {
    const ZolBaseUnknown_var filter = Controller::GetFilter(previewWindow);
    const auto* const edition = ZolSysDynamicCast<ZolFilterEdition>(filter);
    return edition ? edition->GetPrevisualizationMode() : -1;
  }
  static int GetPreference(const char* name)
  {
    // Stays -1 if the read stores nothing, which the tests never expect.
    int value = -1;
    ZolSysPreferenceRepository::GetPreferenceRepository("VisualFilterManagement")
        ->ReadPreference(ZolString(name) + "Test", &value);
    return value;
  }
  static bool IsTileBoxEnabled() { return Find("TileWindowsBox")->GetEnableFlag(); }
};

TEST_F(FilterWindowsTest, ThePreviewStandsBesideTheLayoutUntilTheUserWantsOtherwise)
{
  // Hidden beforehand to tell restoring from showing: while tiled all four areas are hidden, and
  // afterwards "1101" must come back, not "1111".
  ZolVidSetDockContentVisibleFlag(2, 0, previewWindow->GetViewer()->GetVizViewer());
  Start();
  EXPECT_EQ("0000", GetDocks());
  EXPECT_EQ(layoutWindow, Frame::GetNeighbour(previewWindow));
  EXPECT_EQ(3, Frame::GetSnap(previewWindow));
  EXPECT_EQ("layout", GetPlaceOf(Chooser));
  EXPECT_EQ("layout", GetPlaceOf(NamePanel));
  EXPECT_EQ(0, GetPreviewMode());

  EXPECT_TRUE(ZolVidDriver::Click(Find("ModeButton")));
  EXPECT_TRUE(PressButton("InvertMode"));
  EXPECT_EQ(1, GetPreviewMode());
  // The mode is kept at once, before OK, as is the tiling below.
  EXPECT_EQ(1, GetPreference("PrevisualizationMode"));
  EXPECT_FALSE(PressButton("InvertMode")) << "the list closes";

  EXPECT_TRUE(PressButton("TileWindowsBox"));
  EXPECT_EQ("1101", GetDocks());
  // Without tiling the layout is maximized and keeps the name panel, while the chooser waits until
  // the preview is brought forward.
  EXPECT_EQ("", GetPlaceOf(Chooser));
  EXPECT_EQ("layout", GetPlaceOf(NamePanel));
  EXPECT_EQ(0, GetPreference("TileWindows"));
  EXPECT_TRUE(Frame::IsMaximized(layoutWindow));

  ShowWindow(previewWindow);
  EXPECT_EQ("preview", GetPlaceOf(Chooser));
  EXPECT_EQ("preview", GetPlaceOf(NamePanel));
  EXPECT_EQ("I_QelEditFilterInvertVisuMode",
            ZolSysDynamicCast<ZolQelEditFilterVisualizationChooser>(Find(Chooser))->GetVisuModeTexture());

  // Without the preview there is nothing to tile, but the command goes on in the layout and can
  // still be confirmed.
  Close(previewWindow);
  EXPECT_FALSE(IsTileBoxEnabled());
  EXPECT_EQ(layoutWindow, ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow());
  EXPECT_EQ("", GetPlaceOf(Chooser));
  EXPECT_EQ("layout", GetPlaceOf(NamePanel));
  Press(1);
  EXPECT_EQ("T1 hidden*", ReadRows());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(FilterWindowsTest, ANameTypedIsTakenHoweverTheUserLeavesIt)
{
  const auto type = [](const char* name) {
    // The text goes to the widget with the focus, so the field is pressed first.
    EXPECT_TRUE(ZolVidDriver::Press(Find("LabelName")));
    EXPECT_TRUE(ZolVidDriver::Type(ZolVidWidget::GetFocus(), name));
  };
  // Asks the filter's owner, not the label, so the name must have got beyond the panel.
  const auto getName = [this] {
    ZolUnicodeString name;
    ZolIAlias_var(filterOwner)->GetAlias(name);
    return name.ToUtf8();
  };
  Start();
  type("Other");
  ShowWindow(previewWindow);
  ShowWindow(layoutWindow);
  Press(1);
  EXPECT_EQ("Other", getName());
  EXPECT_EQ("Other", ZolSysDynamicCast<ZolVidGPLabel>(Find("LabelName"))->GetText().ToUtf8());

  // OK is pressed straight from the field. The blanks around the name are cut off, the one inside
  // stays.
  type(" Section B ");
  EXPECT_TRUE(PressButton("OKButton"));
  EXPECT_EQ("Section B", getName());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("T1 hidden", ReadCommitted());
}

/** Windows in any order: afterwards all is as it was. */
TEST_F(FilterWindowsTest, AnImpatientUserGetsHisWindowsBack)
{
  const auto tile = [] { PressButton("TileWindowsBox"); };
  typedef std::function<void()> Deed;
  const Deed toPreview = [this] { ShowWindow(previewWindow); },
             toLayout = [this] { ShowWindow(layoutWindow); }, undo = [] { ZolEngine::Undo(); },
             redo = [] { ZolEngine::Redo(); }, pick = [this] {
               // The text to press is in the layout, and an earlier deed may have brought the
               // preview forward.
               ShowWindow(layoutWindow);
               Press(1);
             };
  const std::vector<Deed> rows[] = {
      {},
      {tile},
      {tile, tile},
      {toPreview, tile, undo},
      {pick, toPreview, undo, tile, toPreview, redo, tile},
      {tile, toPreview, toLayout, tile, pick, tile, undo, undo, redo},
  };
  int row = 0;
  for (const std::vector<Deed>& deeds : rows)
    for (const bool isConfirmed : {false, true}) {
      SCOPED_TRACE("row " + std::to_string(row++));
      // row is raised already and runs from 1 to 12, one more than the trace prints. Rows 1 to 4
      // give the pairs 0 0, 1 0, 1 1 and 0 1; over the whole table each pair meets both OK and
      // Escape.
      const int isTiled = row / 2 % 2, isTiledUsually = row / 3 % 2;
      ZolSysPreferenceRepository::GetPreferenceRepository("VisualFilterManagement")
          ->WritePreference("TileWindowsTest", &isTiled);
      ZolSettingRepository::GetRepository("ZolWkvToolsOptions")->WriteAttr("TileWindow", &isTiledUsually);
      ShowWindow(layoutWindow);
      Start();
      for (const Deed& deed : deeds) deed();
      EXPECT_NE("", GetPlaceOf(NamePanel));
      // The cast makes both branches void, as ?: does not mix void with a value.
      isConfirmed ? (void)PressButton("OkButton") : ZolEngine::Escape();
      EXPECT_FALSE(ZolEngine::GetActiveCommand());
      EXPECT_EQ("1111", GetDocks());
      // The layout ends maximized exactly when the general setting does not tile, whatever the
      // editor's own preference was.
      EXPECT_NE(isTiledUsually, Frame::IsMaximized(layoutWindow));
      EXPECT_FALSE(Controller::GetFilter(previewWindow));
      EXPECT_EQ("", GetPlaceOf(NamePanel) + GetPlaceOf(Chooser));
      EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty());
      EXPECT_TRUE(layoutWindow->IsSheetBrowserShown() && previewWindow->IsSheetBrowserShown());
    }
}

TEST_F(FilterWindowsTest, AClickOnNothingInThePreviewEndsTheSelection)
{
  Start();
  Press(1);
  ShowWindow(previewWindow);
  ZolViewerDriver::Click(ZolMathPoint2Df(400, 300));
  // The element stays listed and loses only the asterisk of the selection, and the bar is empty.
  EXPECT_EQ("T1 hidden", ReadRows());
  EXPECT_EQ("", ReadBar());
  ZolEngine::Escape();
}

TEST_F(FilterWindowsTest, ListedElementsAreBroughtIntoThePreview)
{
  Start();
  Press(3);
  auto* const viewer = dynamic_cast<Zol3DViewer*>(previewWindow->GetViewer());
  // Moves the view aside, so that the listed element has to be brought in.
  viewer->GetMain3DViewpoint()->SetOrigin({1000, 0, 0});
  ZolVidDriver::PickRow(GetList(Elements), 0);
  EXPECT_EQ(std::vector<int>{800}, viewer->GetAnimations());
  EXPECT_NEAR(58, viewer->GetMain3DViewpoint()->GetOrigin().GetY(), 3);
  EXPECT_EQ("ReframeOnHSO", ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(60, 60))));
  ZolContext question(nullptr, nullptr, ZolViewerDriver::Menu());
  EXPECT_TRUE(ZolEngine::GetActiveCommand()->SendCommandSpecificObject("ZolDlgContextualMenu", &question));
  // Ends the selection, so that the same row is picked anew; as the view is there already, the
  // count of animations stays at 1.
  PressFreeSpace();
  ZolVidDriver::PickRow(GetList(Elements), 0);
  EXPECT_EQ(1u, viewer->GetAnimations().size()) << "it is seen already";
  ZolEngine::Escape();
}

}  // namespace

/*
 * Drives an icon box inside a small window and checks what a user would see: the rows of its list,
 * the highlighted row, the icon on its top line and whether the popup is open. The fixture makes
 * the window and reaches into the box by widget name, so the names in the lookups have to match
 * those the box gives its parts. Selections are observed twice, through the box itself and through
 * the notifications that the window collects.
 */
#include "DrawingTest.h"
#include "ZolImage.h"
#include "ZolQelVIDIconBox.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolViewer.h"

namespace {

/** A panel that notes what is selected in its box. */
class Panel : public ZolVidFraWindow {
public:
  Panel() : ZolVidFraWindow(nullptr, "Panel")
  {
    SetApplicativeWidget(box);
    SetVisibleFlag(1);
    AddAnalyseNotificationCB(box, box->GetComboItemSelectNotification(), &Panel::OnSelect);
  }
  // This initialiser runs before the constructor body, which already needs the box for the layout
  // and the callback.
  ZolQelVIDIconBox* const box = new ZolQelVIDIconBox(this, "Shape");
  std::vector<int> selected;

private:
  void OnSelect(ZolCommand*, ZolNotification*, void*) { selected.push_back(box->GetSelectedIndex()); }
};

class IconBoxTest : public DrawingTest {
protected:
  ~IconBoxTest() override { _panel->RequestDelayedDestruction(); }

  void AddLines()
  {
    for (const auto& [icon, label] : {std::pair("Top.png", "a"), {"Left.png", "b"}, {"Right.png", "c"}})
      _box->SetLine(icon, label, -1);
  }

  ZolVidWidget* Find(const char* name) { return ZolVidDriver::Find(_box, name); }
  // Rows are matched by their layout constraint, not by child position, so the result does not
  // depend on the order in which lines were inserted. A row without a widget gives null.
  ZolVidWidget* FindInLine(int index, const char* name)
  {
    auto* const list = static_cast<ZolVidLayGrid*>(Find("List"));
    for (int i = 0; i < list->GetWidgetCount(); ++i) {
      ZolVidWidget* const line = list->GetWidgetAt(i);
      if (static_cast<const ZolVidLayGridConstraints*>(list->GetConstraints(line))->row == index)
        return ZolVidDriver::Find(line, name);
    }
    return nullptr;
  }
  /** The labels by row, and what is highlighted in brackets. */
  std::string GetList()
  {
    // With b highlighted among a, b and c this yields "a[b]c". A highlight is recognised by a
    // background that has a texture, and a row without a label shows as "?".
    std::string text;
    for (int i = 0; i < static_cast<ZolVidLayGrid*>(Find("List"))->GetNbRows(); ++i) {
      const auto* const label = static_cast<ZolVidGPLabel*>(FindInLine(i, "Label"));
      const auto* const background = static_cast<ZolVidGPSquare*>(FindInLine(i, "BackgroundSquare"));
      const std::string name = label ? label->GetText().ToUtf8() : "?";
      text += background && !background->GetTexture().IsEmpty() ? "[" + name + "]" : name;
    }
    return text;
  }
  ZolVidGPSquare* GetTopIcon()
  {
    return static_cast<ZolVidGPSquare*>(ZolVidDriver::Find(Find("TopLine"), "Square"));
  }
  bool IsOpen() { return Find("Popup")->GetVisibleFlag(); }

  Panel* _panel = new Panel;
  // Has to stay declared after _panel, since members are initialised in order of declaration.
  ZolQelVIDIconBox* _box = _panel->box;
};

}  // namespace

TEST_F(IconBoxTest, LinesAreAppendedReplacedAndClearedByTheirPlace)
{
  // Index 5 on an empty list, -1, and 2 with two lines present lead to the same result: the line
  // goes to the end.
  _box->SetLine("Top.png", "a", 5);
  _box->SetLine("Left.png", "b", -1);
  _box->SetLine("Right.png", "c", 2);
  EXPECT_EQ("abc", GetList());
  _box->SetLine("Bottom.png", "d", 1);
  EXPECT_EQ("adc", GetList());
  // Index 7 is beyond the list and changes nothing. Clearing row 0 moves the others up, so index 1
  // below means c.
  _box->ClearLine(7);
  _box->ClearLine(0);
  EXPECT_EQ("dc", GetList());
  _box->SetLine("Center.png", "e", 1);
  EXPECT_EQ("de", GetList());
}

TEST_F(IconBoxTest, AProgramSelectsALineOrNone)
{
  AddLines();
  EXPECT_EQ(-1, _box->GetSelectedIndex());
  _box->SetSelectedIndex(1);
  EXPECT_EQ("a[b]c", GetList());
  EXPECT_EQ("Left.png", GetTopIcon()->GetTexture());
  EXPECT_EQ("b", Find("Button")->GetTooltip());
  _box->SetSelectedIndex(-1);
  EXPECT_EQ("abc", GetList());
  // Deselecting removes the highlight but leaves the last icon on the top line.
  EXPECT_EQ("Left.png", GetTopIcon()->GetTexture());
  // The callback reads the index during the notification. For the deselection it sees 3, the
  // number of lines, and not -1.
  EXPECT_EQ((std::vector<int>{1, 3}), _panel->selected);
}

TEST_F(IconBoxTest, TheUserOpensTheListAndPressesALineOrBesideIt)
{
  AddLines();
  // A line cannot be pressed while the list is closed.
  EXPECT_FALSE(ZolVidDriver::Press(FindInLine(2, "BackgroundSquare")));
  EXPECT_TRUE(ZolVidDriver::Click(Find("Button")));
  EXPECT_TRUE(IsOpen());
  // Hovering moves the highlight without selecting, which is why 0 is missing from the selections
  // at the end.
  EXPECT_TRUE(ZolVidDriver::MouseEnter(FindInLine(0, "BackgroundSquare")));
  EXPECT_EQ("[a]bc", GetList());
  EXPECT_TRUE(ZolVidDriver::Press(FindInLine(2, "BackgroundSquare")));
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ("Right.png", GetTopIcon()->GetTexture());

  ZolVidDriver::Click(Find("Button"));
  // With the popup open, a press on the button closes it and adds no selection.
  ZolVidDriver::Press(Find("Button"));
  EXPECT_FALSE(IsOpen());
  EXPECT_EQ((std::vector<int>{2}), _panel->selected);
}

TEST_F(IconBoxTest, BlackPixelsOfAnImageTakeTheColourOfTheViewer)
{
  ZolViewer::GetCurrentViewer()->GetZolColormap()->SetColor(253, 10, 20, 30);
  // Two pixels of three bytes: a black one, which should take the red value 10 from the colormap,
  // and one with red 200, which should keep it.
  const unsigned char pixels[] = {0, 0, 0, 200, 0, 0};
  const auto image = ZolTake(ZolPixelImage::CreateFromPixels(pixels, 2, 1));
  _box->SetLine(image, "image", 0);
  _box->SetLine("Left.png", "b", 1);
  _box->SetSelectedIndex(0);
  ASSERT_TRUE(GetTopIcon()->GetPixelImage());
  const auto getRed = [](const ZolPixelImage* from, int x) {
    unsigned int red = 0, green = 0, blue = 0;
    from->GetColor(x, 0, red, green, blue);
    return red;
  };
  EXPECT_EQ(10u, getRed(GetTopIcon()->GetPixelImage(), 0));
  EXPECT_EQ(200u, getRed(GetTopIcon()->GetPixelImage(), 1));
  // The caller's image stays black, so the recolouring must not be done in place.
  EXPECT_EQ(0u, getRed(image, 0));
  // A line given by file name has to drop the pixel image of the line before it.
  _box->SetSelectedIndex(1);
  EXPECT_FALSE(GetTopIcon()->GetPixelImage());
  EXPECT_EQ("Left.png", GetTopIcon()->GetTexture());
}

/*
 * Checks that a picture brought up to date after a change equals one drawn from scratch. The tests
 * make a change, describe what is recorded and picked, call Draw on the viewer and describe it
 * again; the two descriptions must be the same, order included.
 */
#include <sstream>

#include "TextsTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolEngine.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

/** A line for each thing seen, and what lies under the cursor in the middle. */
static std::vector<std::string> Describe()
{
  std::vector<std::string> seen;
  for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
    std::ostringstream line;
    // The address of the object is part of the line, so two things that look alike but have
    // changed places still make a difference.
    line << record.text.ToUtf8() << ' ' << record.rgba << ' ' << record.pickable << ' ' << record.object;
    for (const ZolMathPoint2D& point : record.GetPoints()) line << ' ' << point.GetX() << ',' << point.GetY();
    seen.push_back(line.str());
  }
  for (const auto& path : ZolViewerDriver::PickedPaths({24, 21}))
    seen.push_back(testing::PrintToString(path->GetLeafElement()));
  return seen;
}

TEST_F(TextsTest, ChangesAreDrawnAsIfEverythingWereDrawnAnew)
{
  std::vector<ZolIDrwText_var> texts;
  // Five columns 12 apart and rows 6 apart: text 7 lies at (24, 6), text 12 at (24, 12) and text
  // 17 at (24, 18), in the column of the cursor that Describe uses.
  for (int i = 0; i < 30; ++i) texts.push_back(AddText({i % 5 * 12.0, i / 5 * 6.0}, "Text"));
  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(texts[7])->AddLeader(1, {-20, -20}, leader, -1);
  // Has the first picture recorded, so that what follows is tested as a change to it.
  ZolViewerDriver::Records();

  // The order counts, as the changes build on each other: Undo must directly follow the deletion
  // of 10, 11 and 17, and hiding 11 needs it back.
  const std::function<void()> changes[] = {
      [&] { texts[3]->SetPosition(22, 21); },
      [&] { texts[12]->SetString("Two\nlines"); },
      [&] { texts[7]->SetPosition(40, 3); },
      [&] { ZolDftVisPropertiesToolbox::SetPickMode(texts[12], 0, 1); },
      [&] { texts[12]->SetString(""); },
      [&] {
        ZolIDftElementWithLeader_var(texts[12])->AddLeader(1, {10, 40}, leader, 3);
      },
      [&] { ZolIDftElementWithLeader_var(texts[12])->RemoveLeader(1); },
      [&] { texts[12]->SetString("Text"), texts[13]->SetPosition(23, 22), texts[3]->SetString("a"); },
      [&] { ZolDftModelToolbox::DeleteSpec(texts[3]); },
      [&] {
        // One turn around the three deletions lets a single Undo bring them all back.
        const ZolEngine::Turn turn(ZolEngine::EndsDrag);
        for (const int i : {10, 11, 17}) ZolDftModelToolbox::DeleteSpec(texts[i]);
      },
      [] { EXPECT_TRUE(ZolEngine::Undo()); },  // back to their places among the others
      [&] { ZolDftVisPropertiesToolbox::SetShowMode(texts[11], ZolHidden, 1); },
      [&] { ZolDftVisPropertiesToolbox::SetShowMode(texts[11], ZolShown, 1); },
      [] { ZolViewer::GetCurrentViewer()->GetZolColormap()->SetColor(0, 200, 0, 0); },
      [&] {
        AddText({20, 20}, "New"), texts[7]->SetString("longer than before");
      },
  };
  for (const auto& change : changes) {
    SCOPED_TRACE(&change - changes);
    change();
    // Text 3 is deleted on the way, hence the test for null.
    for (const int i : {3, 7, 12, 13})
      if (!texts[i]->IsNull()) ZolDfsVisuEventsToolbox::DispatchModify(texts[i]);
    const std::vector<std::string> drawn = Describe();
    ZolViewer::GetCurrentViewer()->Draw();
    EXPECT_EQ(Describe(), drawn);
  }
}

TEST_F(TextsTest, AChangeIsDrawnWithWhatItLiesInWhenThatIsBuiltAnew)
{
  const ZolIDrwText_var text = AddText({20, 20}, "Text");
  ZolViewerDriver::Records();
  text->SetString("Changed");
  // From the inside out: the view holds the text and the sheet holds the view, so the later events
  // cover what the earlier ones have already announced.
  for (const ZolBaseUnknown_var& changed :
       {ZolBaseUnknown_var(text), ZolBaseUnknown_var(view), ZolBaseUnknown_var(sheet)})
    ZolDfsVisuEventsToolbox::DispatchModify(changed);
  const std::vector<std::string> drawn = Describe();
  ZolViewer::GetCurrentViewer()->Draw();
  EXPECT_EQ(Describe(), drawn);
}

/*
 * Frames each test with a reset and a count of live objects, then turns whatever went wrong
 * silently into test failures. The constructor takes the baseline; the destructor inspects the
 * drawing while it still exists, resets, and compares the counts. The static readers give the
 * command state and undo titles as strings.
 */
#include "ZolTest.h"

#include <map>

#include "SeenTexts.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolStateCommand.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"
#include "ZolWantedImages.h"

// The reset comes first, so that remains of an earlier test do not enter the baseline.
ZolTest::ZolTest()
{
  ZolFoundation::Reset();
  _before = ZolLiveObjects::GetCounts();
}

/** What commands and the selection show there goes with them. */
static void ExpectNothingAboveTheDrawing()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  if (!editor) return;
  {
    // The braces end this turn before the loop below looks at what is left.
    const ZolEngine::Turn turn;
    editor->GetCSO()->Empty();
    if (ZolCommand* const command = ZolEngine::GetActiveCommand()) command->RequestDelayedDestruction();
  }
  for (int i = 0; i < editor->GetISO()->GetSize(); ++i)
    ADD_FAILURE() << (*editor->GetISO())[i]->IsA() << " is left above the drawing";
}

/** Numbers that went wrong show nothing, and no other check tells. */
static void ExpectFinitePlaces()
{
  if (!ZolViewer::GetCurrentViewer()) return;
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    for (const std::vector<ZolMathPoint2D>& contour : record.contours)
      for (const ZolMathPoint2D& point : contour)
        if (!std::isfinite(point.GetX()) || !std::isfinite(point.GetY())) {
          ADD_FAILURE() << (record.object ? record.object->IsA() : "something") << " is drawn nowhere";
          // One failure is enough; a broken drawing could otherwise report every point.
          return;
        }
}

ZolTest::~ZolTest()
{
  ExpectFinitePlaces();
  ExpectNothingAboveTheDrawing();
  EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
  for (const std::string& image : ZolWantedImages::GetMissing()) ADD_FAILURE() << "No image " << image;
  ExpectTexts();
  for (const ZolDlgDriver::Message& told : ZolDlgDriver::Messages())
    EXPECT_FALSE(told.text.IsEmpty()) << told.name << " tells the user nothing";
  // Must follow the checks above, which read the state it resets, and precede the count, or the
  // drawing's own objects would look leaked.
  ZolFoundation::Reset();
  const std::map<std::string, int> before(_before.begin(), _before.end());
  for (const auto& [name, count] : ZolLiveObjects::GetCounts()) {
    if (name == "ZolNUVEvent") continue;  // made at its first use, for the rest of the process
    const auto known = before.find(name);
    // Only growth fails: from 2 to 3 is a leak, from 2 to 1 is not, and a class unseen before must
    // be back at 0.
    EXPECT_LE(count, known == before.end() ? 0 : known->second) << name << " leaked";
  }
}

std::string ZolTest::GetState()
{
  // The cast gives null both without a command and for one that has no states; either way the
  // result is empty.
  const auto* const command = dynamic_cast<const ZolStateCommand*>(ZolEngine::GetActiveCommand());
  return command && command->GetCurrentState() ? command->GetCurrentState()->GetResourceID().Text() : "";
}

std::string ZolTest::GetUndoTitles()
{
  ZolListValZolUnicodeString titles;
  ZolEngine::GetUndoTitles(titles);
  std::string all;
  for (const ZolUnicodeString& title : titles) all += "[" + title.ToUtf8() + "]";
  return all;
}

/*
 * Gives the tests one way to act on the viewer and its panels and to read back what an annotation
 * shows. Input goes through the drivers, and panel widgets are looked up anew by name at each
 * call, so no pointer to them is kept while panels come and go. Place, corners, leader and text
 * are read from the annotation itself through its interfaces.
 */
#include "LeaderSymbolTest.h"

#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwSubString.h"
#include "ZolISpecObject.h"
#include "ZolUndoRequest.h"
#include "ZolVidCtlTextInput.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

LeaderSymbolTest::LeaderSymbolTest() : ViewTest({0, 0}, ZolMathPoint2D(300, 0))
{
  SetOption("PaperGridSpacingSetting", 5.0);
}

void LeaderSymbolTest::Click(const ZolMathPoint2D& point) { ZolViewerDriver::Click(point); }

void LeaderSymbolTest::DoubleClick(const ZolMathPoint2D& point) { ZolViewerDriver::DoubleClick(point); }

ZolVidWidget* LeaderSymbolTest::Find(const char* panel, const char* widget)
{
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow(panel);
  return window && window->GetVisibleFlag() ? ZolVidDriver::Find(window, widget) : nullptr;
}

void LeaderSymbolTest::Type(const char* panel, const char* editor, const ZolUnicodeString& text)
{
  EXPECT_TRUE(ZolVidDriver::Type(Find(panel, editor), text));
}

ZolUnicodeString LeaderSymbolTest::Read(const char* panel, const char* editor)
{
  const auto* const input = dynamic_cast<ZolVidCtlTextInput*>(Find(panel, editor));
  // A missing or hidden editor gives words of its own, since an empty string could also be the
  // content of an editor.
  return input ? input->GetText() : "no editor";
}

void LeaderSymbolTest::PressButton(const char* panel, const char* button)
{
  EXPECT_TRUE(ZolVidDriver::Click(Find(panel, button)));
}

bool LeaderSymbolTest::CanBePicked(const ZolBaseUnknown_var& annotation)
{
  // Other elements may lie under the same point, so it is enough that one of the picked paths ends
  // in the annotation.
  const auto paths = ZolViewerDriver::PickedPaths(GetMiddle(annotation));
  return std::any_of(paths.begin(), paths.end(),
                     [&](const auto& path) { return annotation == path->GetLeafElement(); });
}

ZolUnicodeString LeaderSymbolTest::GetString(const ZolBaseUnknown_var& text)
{
  return ZolIDrwText_var(text)->GetString();
}

ZolMathPoint2D LeaderSymbolTest::GetLeaderEnd(const ZolBaseUnknown_var& annotation)
{
  return ZolIDrwEltWithLeader_var(annotation)->GetLeader(1)->GetPoint(1);
}

ZolMathPoint2D LeaderSymbolTest::GetMiddle(const ZolBaseUnknown_var& annotation)
{
  ZolMathPoint2D a, b, c, d;
  ZolIDrwAnnotationComponent_var(annotation)->GetCorners(a, b, c, d);
  // This is the middle as long as a and d are opposite corners: (0, 0) and (10, 4) give (5, 2).
  return (a + d) / 2;
}

ZolMathPoint2D LeaderSymbolTest::GetPlace(const ZolBaseUnknown_var& annotation)
{
  return ZolIDrwAnnotation_var(annotation)->GetPosition();
}

void LeaderSymbolTest::Move(const ZolBaseUnknown_var& geometry, const ZolMathVector2D& by) const
{
  // Lives until the end of the method, so the move, the update and the undo step all fall within
  // it.
  const ZolEngine::Turn turn;
  ZolSysDynamicCast<ZolFeatureObject>(geometry)->Transform(ZolMathTransformation2D(by));
  // The annotations are updated before the undo step is made, so that it comes after the whole
  // change.
  UpdateAll();
  ZolUndoCommand::Create("Move");
}

void LeaderSymbolTest::UpdateAll() const
{
  ZolListValZolBaseUnknown_var all;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
  for (const ZolISpecObject_var annotation : all) annotation->Update();
}

std::vector<ZolBaseUnknown_var> LeaderSymbolTest::GetAll(const char* kind, const ZolIView_var& view)
{
  ZolListValZolBaseUnknown_var all;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
  std::vector<ZolBaseUnknown_var> found;
  // Copying keeps the order of the set, on which tests rely when they take at(0) or back().
  std::copy_if(all.begin(), all.end(), std::back_inserter(found),
               [&](const ZolBaseUnknown_var& annotation) { return annotation->IsAKindOf(kind); });
  return found;
}

std::string LeaderSymbolTest::GetTexts(const char* kind) const
{
  std::string texts;
  for (const ZolBaseUnknown_var& annotation : GetAll(kind))
    texts += "[" + GetString(annotation).ToUtf8() + "]";
  return texts;
}

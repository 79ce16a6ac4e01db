// What the library asks and an application answers. This program sees no more of the library than an application does.

#include "ViewTest.h"
#include "ZolDrawingDevice.h"
#include "ZolDrwDatumTargetDlg.h"
#include "ZolDrwKelpxImportServices.h"
#include "ZolDrwTextQryLinkCmd.h"
#include "ZolEngine.h"
#include "ZolExtAnnotMenuHandle.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIQel2DLineAgentListener.h"
#include "ZolIQel2DLineAgentObservable.h"
#include "ZolIQelActionOnManipulatorCB.h"
#include "ZolIQelCircle2D.h"
#include "ZolIQelCircle2DChecker.h"
#include "ZolIQelPolygon2D.h"
#include "ZolIQelPolygon2DChecker.h"
#include "ZolIQelTrelvinViewBackground.h"
#include "ZolOwned.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQelImportFromFileCmdAdapt.h"
#include "ZolQelLeaderHandle.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQelPathElementAgentContextSpecificAdapter.h"
#include "ZolQelPolygon2DCheckers.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolTextDialogWindow.h"
#include "ZolViewerDriver.h"

// Classes that applications make or derive too.
static_assert(std::is_constructible_v<ZolDrawingDevice, ZolIView_var>);
// Checked while compiling, without making an object: the constructor must take these arguments and
// be open to applications, and so must the destructor.
static_assert(std::is_constructible_v<ZolDrwDatumTargetDlg, ZolDialog*, const char*, ZolIDftStandard*>);
static_assert(std::is_constructible_v<ZolDrwTextQryLinkCmd>);
static_assert(std::is_constructible_v<ZolQelLeaderHandle, ZolVisuHandle*, ZolIDrwLeader_var, int>);
static_assert(std::is_constructible_v<ZolQelPolygon2DCheckerSimple, bool, double>);
static_assert(std::is_constructible_v<ZolTextDialogWindow, ZolDialog*, const char*, int>);
// These two are for deriving: they keep pure virtual methods that an application has to fill in.
static_assert(std::is_abstract_v<ZolExtAnnotMenuHandle> && std::is_abstract_v<ZolQelImportFromFileCmdAdapt>);
// Asks for an open destructor alone and says nothing about how an object is made.
static_assert(std::is_destructible_v<ZolDrwKelpxImportServices>);

namespace {

/** A datum target that does something else when its switch is pressed. */
class TestAction : public ZolIQelActionOnManipulatorCB {
  ZOL_CLASS(TestAction);

public:
  // Success here means the switch has been dealt with, so the datum target leaves its own state
  // alone.
  HRESULT DoAction(ZolBaseUnknown*) override
  {
    ++s_count;
    return S_OK;
  }
  // Static because the test has no access to the object that the library calls. It is not reset,
  // so the expected 1 counts the clicks of the whole program.
  static inline int s_count = 0;
};
// Applies to the datum targets of the whole program, not just to one test.
ZOL_REGISTER(TestAction, CodeExtension, ZolIQelActionOnManipulatorCB, "DftDatumTarget");

/** The drawing lies behind its views, which take nothing by themselves. */
class TestBackground : public ZolIQelTrelvinViewBackground {
  ZOL_CLASS(TestBackground);
};
ZOL_REGISTER(TestBackground, CodeExtension, ZolIQelTrelvinViewBackground, "DrwDrawing");

// Refuses the picks in a view by returning no path. A pick that still gets through shows that the
// view was not the one asked.
class TestClosedView : public ZolQelPathElementAgentContextSpecificAdapter {
  ZOL_CLASS(TestClosedView);

public:
  ZolPathElement* AfterPrecheckPath(ZolPathElement*, unsigned int) override { return nullptr; }
  ZolQelSettingsLocation GetSettingsLocation() override { return ZolQelSettingsDrafting; }
};
ZOL_REGISTER(TestClosedView, CodeExtension, ZolIQelPathElementAgentContextSpecific, "View");

}  // namespace

// These stand at global scope, so the unnamed namespace is closed before them and opened again
// afterwards.
ZOL_BOA(ZolIQelActionOnManipulatorCB, TestAction);
ZOL_BOA(ZolIQelTrelvinViewBackground, TestBackground);
ZOL_BOA(ZolIQelPathElementAgentContextSpecific, TestClosedView);

namespace {

/** Notes what it hears of a segment. */
class LineListener : public ZolIQel2DLineAgentListener {
public:
  HRESULT OnMovePoint(ZolBaseUnknown*, int index, const ZolMathTransformation2D&, unsigned char) override
  {
    heard += "point " + std::to_string(index) + ' ';
    return S_OK;
  }
  HRESULT OnMoveLine(ZolBaseUnknown*, const ZolMathTransformation2D&, unsigned char) override
  {
    heard += "line ";
    return S_OK;
  }
  HRESULT OnEndManipulate() override
  {
    heard += "end";
    return S_OK;
  }
  std::string heard;
};

// Turns down any circle. S_FALSE counts as success for the usual macros, so the tests compare the
// exact value.
class NoCircle : public ZolIQelCircle2DChecker {
  HRESULT Check(const ZolMathPoint2D&, const ZolMathPoint2D&) override { return S_FALSE; }
};
// Declares itself strict and turns down any polygon.
class NoPolygon : public ZolIQelPolygon2DChecker {
  unsigned char IsStrict() override { return 1; }
  HRESULT Check(const ZolListValZolMathPoint2D&) override { return S_FALSE; }
};

class HostInterfacesTest : public ViewTest {};

}  // namespace

TEST_F(HostInterfacesTest, ADatumTargetAnswersItsSwitchItself)
{
  // Set before the datum target is created and its handle appears.
  SetOption("ManipMovableDatumMod", 1);
  ZolBaseUnknown_var made;
  ZolIAnnFactory_var(view)->CreateDatumTarget({0, 0}, {30, 20}, made);
  ZolEngine::Drag(GetPath(made));
  ZolViewerDriver::Click(GetHandle("MovableDatum"));
  EXPECT_EQ(1, TestAction::s_count);
  // Starts at 1, so the check below also proves that IsMovable has written its answer.
  unsigned char isMovable = 1;
  ZolIDftDatumTarget_var(made)->IsMovable(isMovable);
  EXPECT_FALSE(isMovable);
}

// The adapter of the view would return null for this line. That the path comes back unchanged
// shows that the drawing behind the view has answered instead.
TEST_F(HostInterfacesTest, WhatLiesBehindAViewAnswersForThePicksInIt)
{
  const ZolVar<ZolPathElement> line = GetPath(AddLine(view, {0, 0}, {50, 0}));
  const ZolOwned<ZolQelPathElementAgent> agent = new ZolQelPathElementAgent("Agent", 0, nullptr, 0);
  // ZolTake takes over the returned reference, so it is released after the comparison.
  EXPECT_EQ(line, ZolTake(agent->PrecheckPath(line)));
}

// The editor itself is the observable. The listener is also passed as the sender and still hears
// the calls.
TEST_F(HostInterfacesTest, AListenerHearsHowSegmentsAreMoved)
{
  const ZolIQel2DLineAgentObservable_var lines = ZolFrmEditor::GetCurrentEditor();
  const auto listener = ZolTake(new LineListener);
  lines->AddListener(listener);
  lines->MovingPoint(listener, 2, ZolMathTransformation2D(), 0);
  lines->MovingLine(listener, ZolMathTransformation2D(), 0);
  lines->EndManipulate();
  EXPECT_EQ("point 2 line end", listener->heard);
}

// A circle of radius 5 and a proper triangle would do by themselves, so the S_FALSE comes from the
// checkers.
TEST_F(HostInterfacesTest, ShapesAreAsACheckerWants)
{
  ZolIQelCircle2D* circle = nullptr;
  ZolQelGeometryToolbox::CreateQelCircle2D(&circle, 1);
  circle->SetChecker(ZolTake(new NoCircle));
  // Takes over the raw pointer at its last use, so the circle is released at the end of this
  // statement and must not be used after it.
  EXPECT_EQ(S_FALSE, ZolTake(circle)->SetCircle({0, 0}, {5, 0}));
  ZolIQelPolygon2D* polygon = nullptr;
  ZolQelGeometryToolbox::CreateQelPolygon2D(&polygon, 1);
  polygon->SetChecker(ZolTake(new NoPolygon));
  EXPECT_EQ(S_FALSE, ZolTake(polygon)->SetPoints({{0, 0}, {10, 0}, {0, 10}}));
}

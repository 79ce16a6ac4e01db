/*
 * Checks handles whose path leads through a product and a part to an annotation plane, in 3D
 * viewers of 400 by 400 pixels. Positions go from plane to space when a handle is placed, and
 * mouse pixels go from the window back to the plane in the events. A second viewer carries an
 * extension that shifts these values, so a test can tell when it was asked. Plain handles get
 * notifications through their manipulator, while widgets get events dispatched to them.
 */
#include "HandlesTest.h"
#include "Zol3DViewer.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIQelHandleConvertTransfo.h"
#include "ZolIQelPlane.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolV3DCtlHandleScale.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

/** The annotation plane of a part: 100 along x, its own x axis along y. */
class TestPlane : public ZolBaseUnknown {
  ZOL_CLASS(TestPlane);

public:
  // The second axis runs against x, so the plane point (5, 7) lies at x = 100 - 7 = 93 and y = 5.
  HRESULT GetMathPlane(ZolMathPlane& plane)
  {
    plane = {{100, 0, 0}, {0, 1, 0}, {-1, 0, 0}};
    return S_OK;
  }
};
ZOL_REGISTER(TestPlane, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelPlane, TestPlane);

// Keeps the log and the answer for TestConversion, because a test can reach the viewer but not its
// extension.
class TestConvertingViewer : public Zol3DViewer {
  ZOL_CLASS(TestConvertingViewer);

public:
  using Zol3DViewer::Zol3DViewer;
  Lines log;
  int projected = 0;  // what it answers; 1 leaves the point to the handle
};
ZOL_REGISTER(TestConvertingViewer, Implementation, Zol3DViewer, "ZolNull");

/** Shifts what handles ask it for. */
class TestConversion : public ZolIQelHandleConvertTransfo {
  ZOL_CLASS(TestConversion);

public:
  HRESULT GetPlanePath(ZolPathElement*, ZolBaseUnknown*, ZolNotification*, ZolPathElement**) override
  {
    return E_NOTIMPL;
  }
  // The shift of 1 along x shows in the plane as 1 less in y: 7 becomes 6.
  HRESULT ConvertAxis(ZolIQelHandle*, ZolMathAxis& axis) override
  {
    axis.SetOrigin(axis.GetOrigin() + ZolMathVector(1, 0, 0));
    return Note("ConvertAxis");
  }
  HRESULT ConvertPoint(ZolIQelHandle*, ZolMathPoint& point) override
  {
    point = point + ZolMathVector(1, 0, 0);
    return Note("ConvertPoint");
  }
  // An answer of 0 says the point is already converted, and the extra 1000 marks it as such. With
  // 1 the handle projects the point onto the plane itself.
  int ProjectPoint(ZolIQelHandle*, ZolMathPoint2D& point, void*) override
  {
    TestConvertingViewer* const viewer = ZolSysDynamicCast<TestConvertingViewer>(this);
    if (!viewer->projected) point.Set(point.GetX() + 1000, point.GetY());
    return viewer->projected;
  }
  HRESULT InitManipulation(ZolIQelHandle*) override { return Note("InitManipulation"); }
  HRESULT EndManipulation(ZolIQelHandle*) override { return Note("EndManipulation"); }

private:
  HRESULT Note(const char* what)
  {
    ZolSysDynamicCast<TestConvertingViewer>(this)->log.push_back(what);
    return S_OK;
  }
};
ZOL_REGISTER(TestConversion, CodeExtension, ZolIQelHandleConvertTransfo, "TestConvertingViewer");
ZOL_BOA(ZolIQelHandleConvertTransfo, TestConversion);

namespace {

/** A part that stands 10 above its product, seen from above without a drawing. */
class SpaceHandleTest : public HandlesTest {
protected:
  // Replaces the drawing path of the base class. The elements go in from the outermost to the
  // innermost, and the placement of the instance adds 10 to z.
  SpaceHandleTest()
  {
    instance->SetPlacement(ZolMathTransformation(ZolMathVector(0, 0, 10)));
    path = ZolTake(new ZolPathElement);
    for (ZolBaseUnknown* element : std::initializer_list<ZolBaseUnknown*>{instance, part, plane})
      path->AddChildElement(element);
    Show(viewer);
  }
  // Clears the current viewer before the viewers of this fixture are released.
  ~SpaceHandleTest() override { ZolViewer::SetCurrentViewer(nullptr); }
  static void Show(Zol3DViewer* seen) { ZolViewer::SetCurrentViewer(seen); }

  /** The user acts on the newest handle, at a pixel of the current viewer. */
  template <class Kind>
  static void Send(const ZolMathPoint2Df& pixel)
  {
    const ZolEngine::Turn turn;
    ZolVisuHandle* const handle = ZolVisuHandle::GetAll().back();
    const auto mouse = ZolTake(new ZolMouseEvent(pixel, ZolMouseEvent::Alt));
    const auto event = ZolTake(new ZolViewerEvent(ZolViewer::GetCurrentViewer(), mouse, nullptr));
    handle->GetManipulator()->SendNotification(handle, ZolTake(new Kind(event)));
  }
  static Zol3DVisuHandle* GetNewest()
  {
    return dynamic_cast<Zol3DVisuHandle*>(ZolVisuHandle::GetAll().back());
  }
  static bool IsSeen() { return !ZolViewerDriver::RecordsOfHandle(GetNewest()->GetName()).empty(); }

  const ZolVar<ZolPlmComponent> product = ZolPlmComponent::NewProduct("Product");
  const ZolVar<ZolPlmComponent> inside = ZolPlmComponent::NewProduct("Inside");
  // Declared after product and inside, since its initialiser uses both.
  ZolPlmComponent* const instance = product->AddInstance(inside, "Instance");
  const ZolVar<ZolPartElement> part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  const ZolVar<TestPlane> plane = ZolTake(new TestPlane);
  const ZolVar<Zol3DViewer> viewer = ZolTake(new Zol3DViewer(nullptr, "Space", 0, 400, 400));
  const ZolVar<TestConvertingViewer> converting =
      ZolTake(new TestConvertingViewer(nullptr, "Converting", 0, 400, 400));
};

TEST_F(SpaceHandleTest, AHandleInAPartStandsInTheAnnotationPlane)
{
  const auto handle = MakeHandle(ZolQelHandleInfos::Scale, {5, 7});
  Follow(handle);
  // From (93, 5) in the plane's space, with the 10 of the instance as z.
  EXPECT_EQ(GetNewest()->GetPosition().GetOrigin(), ZolMathPoint(93, 5, 10));
  const auto seen = ZolViewerDriver::RecordsOfHandle("H");
  ASSERT_FALSE(seen.empty());
  // Seen from above, z drops out.
  EXPECT_EQ(seen.front().position, ZolMathPoint2D(93, 5));
  ZolMathAxis2D axis;
  EXPECT_EQ(handle->GetPosition(axis), S_OK);
  EXPECT_EQ(axis.GetOrigin(), ZolMathPoint2D(5, 7));
  EXPECT_EQ(ZolMathVector2D(axis.GetFirstDirection()), ZolMathVector2D(1, 0));

  // The middle of the window shows the origin.
  Send<ZolPreactivate>({200, 200});
  EXPECT_EQ(GetCursor(), "CursorDiagonalResize2");
  Send<ZolActivate>({200, 200});
  Send<ZolBeginManipulate>({200, 200});
  EXPECT_FALSE(IsSeen());
  // The drag itself does not move this handle, so (1, 2) is still its place at the end.
  EXPECT_EQ(handle->SetPosition(ZolMathPoint2D(1, 2)), S_OK);  // also while it is hidden
  // At zoom 4, 40 pixels are 10 units along x, and the plane's y falls from 100 to 90.
  Send<ZolEndManipulate>({240, 200});
  EXPECT_TRUE(IsSeen());
  // The handle's own event comes before the group's call here. With widgets it is the other way
  // round.
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update", "Press (0, 100) with 4", "- Activate",
                              "BeginDrag (0, 100) with 4", "- BeginManipulate", "- Update",
                              "EndDrag (0, 90) with 4", "- EndManipulate", "- Update"}));
  ZolMathPoint2D place;
  handle->GetPosition(place);
  EXPECT_EQ(place, ZolMathPoint2D(1, 2));

  // One that joins during a drag has nothing to show again.
  group->BeginManipulate(listener);
  const auto late = MakeHandle(ZolQelHandleInfos::Scale, {0, 0});
  group->EndManipulate(listener, nullptr);
  EXPECT_TRUE(IsSeen());

  // The crop types are refused in space, and the complaint lists the permitted ones.
  EXPECT_FALSE(MakeHandle(ZolQelHandleInfos::CropScale, {0, 0}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE",
                                  "Scale, Stretch, Modification, Rotate, Insert, Anchor, DoubleArrow"));

  // One that ends while it is dragged takes its hidden drawing along.
  Send<ZolBeginManipulate>({200, 200});
}

TEST_F(SpaceHandleTest, AViewerMayConvertWhileTheHandleIsPressed)
{
  Show(converting);
  const auto handle = MakeHandle(ZolQelHandleInfos::Scale, {5, 7});
  Send<ZolActivate>({200, 200});
  // Both conversions happen at the press, not when the handle is made.
  EXPECT_EQ(converting->log, (Lines{"InitManipulation", "ConvertAxis"}));
  ZolMathPoint2D place;
  handle->GetPosition(place);
  // From 93, plus 1 of ConvertAxis and 1000 of ProjectPoint.
  EXPECT_EQ(place, ZolMathPoint2D(1094, 5));
  Send<ZolEndActivate>({200, 200});
  handle->GetPosition(place);
  // After the release the handle projects by itself again, but the shifted axis stays: y is 100 -
  // 94 = 6.
  EXPECT_EQ(place, ZolMathPoint2D(5, 6));

  // One that moves along a direction is left as it is.
  const auto along = MakeHandle(ZolQelHandleInfos::Stretch, {5, 7}, "A", ZolIQelHandle::TranslationDirection);
  Send<ZolActivate>({200, 200});
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "ZolIQelHandle::TranslationPlane==_manipMode"));
  // Still the two notes from the first press. Neither its release nor this handle has asked for
  // more.
  EXPECT_EQ(converting->log.size(), 2u);
}

class WidgetHandleTest : public SpaceHandleTest {
protected:
  // Overridden in the constructor, so that it holds before a test makes its first handle.
  WidgetHandleTest() { ZolOverrideEnv("Zol_NHV_LA", ""); }

  // Gives the newest widget, or null if there is none or it is of another kind.
  static ZolV3DCtlHandleScale* GetWidget()
  {
    const auto& all = ZolV3DTopWidget::GetAll();
    return all.empty() ? nullptr : dynamic_cast<ZolV3DCtlHandleScale*>(all.back());
  }
  // Needs a widget. Control shows as "with 2" in the log.
  static void Raise(ZolNUVEvent* event, const ZolMathPoint2Df& pixel)
  {
    const ZolEngine::Turn turn;
    GetWidget()->Dispatch(ZolTake(new ZolV3DMouseEventArgs(event, ZolVizViewer::GetCurrentVizViewer(), pixel,
                                                           ZolV3DMouseEventArgs::CTRL_MASK, nullptr)));
  }
};

TEST_F(WidgetHandleTest, AWidgetTellsItsGroupThenItsOwnerOnce)
{
  typedef ZolV3DCtlHandleScale Widget;
  auto handle = MakeHandle(ZolQelHandleInfos::Stretch, {5, 7});
  ASSERT_TRUE(GetWidget());
  EXPECT_EQ(GetWidget()->GetConstraints().GetAxis().GetOrigin(), ZolMathPoint(93, 5, 10));
  Follow(handle);
  // Added after the handler of Follow, so its line comes second at the press.
  const auto second = ZolNUVMethodHandler(listener.operator->(), &GroupListener::Hear);
  handle->AddHandler(ZolQelHandle::Press(), second);

  Raise(Widget::Entry(), {200, 200});
  EXPECT_EQ(GetCursor(), "CursorHorizontalResize");
  Raise(Widget::Press(), {200, 200});
  EXPECT_EQ(GetCursor(), "CursorCross");
  Raise(Widget::BeginDrag(), {200, 200});
  EXPECT_FALSE(GetWidget()->GetVisibleFlag());
  Raise(Widget::Scale(), {200, 160});  // 10 along y, and 93 against x, which it does not follow
  Raise(Widget::EndDrag(), {200, 160});
  EXPECT_TRUE(GetWidget()->GetVisibleFlag());
  Raise(Widget::ReleaseEvt(), {200, 160});
  Raise(Widget::Leave(), {200, 160});
  EXPECT_EQ(GetCursor(), "");
  // The group hears first, followed by Update, and the handle's event comes last. The end lies at
  // (10, 7): x is where the mouse is along the axis, not 5 + 10, and y keeps its 7.
  EXPECT_EQ(TakeLog(),
            (Lines{"- Preactivate", "- Update", "- Activate", "Press (0, 100) with 2", "- heard once",  //
                   "- BeginManipulate", "- Update", "BeginDrag (0, 100) with 2",                        //
                   "- Manipulate", "- Update", "Drag (10, 100) with 2",                                 //
                   "- EndManipulate (10, 7)", "- Update", "EndDrag (10, 100) with 2",                   //
                   "ReleaseEvt (10, 100) with 2", "- EndPreactivate", "- Update"}));
  ZolMathAxis2D axis;
  EXPECT_EQ(handle->GetPosition(axis), S_OK);
  EXPECT_EQ(axis.GetOrigin(), ZolMathPoint2D(10, 7));

  // The path was set when the handle was made and can be set just once.
  handle->SetPlaneTransfoPathElement(path);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "NULL==_pTransfoPath"));

  // Without it the drag is over for its group.
  Raise(Widget::BeginDrag(), {200, 160});
  TakeLog();
  // Releasing the handle in mid-drag ends the manipulation without a place. The widget itself goes
  // with the pending work below.
  handle = nullptr;
  EXPECT_EQ(TakeLog(), (Lines{"- EndManipulate", "- Update"}));
  ZolEngine::RunPending();
  EXPECT_FALSE(GetWidget());
}

TEST_F(WidgetHandleTest, OnlySomeHandlesAreWidgets)
{
  const auto anchor = MakeHandle(ZolQelHandleInfos::Anchor, {5, 7});
  EXPECT_FALSE(GetWidget());
  // Refills the path with the one of the drawing, where even a Scale is no widget.
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  const auto onDrawing = MakeHandle(ZolQelHandleInfos::Scale, {5, 7});
  EXPECT_FALSE(GetWidget());

  // In a viewer that converts, it says where the widget stands.
  Show(converting);
  // A fresh path without the instance, so nothing adds to z and the widget stands at 0.
  path = ZolTake(new ZolPathElement(part));
  path->AddChildElement(plane);
  const auto converted = MakeHandle(ZolQelHandleInfos::Scale, {5, 7});
  EXPECT_EQ(GetWidget()->GetConstraints().GetAxis().GetOrigin(), ZolMathPoint(94, 5, 0));
  ZolMathPoint2D place;
  converted->GetPosition(place);
  EXPECT_EQ(place, ZolMathPoint2D(1094, 5));
  // The viewer now leaves the point alone, and the handle turns x = 94 into y = 100 - 94 = 6.
  converting->projected = 1;
  converted->GetPosition(place);
  EXPECT_EQ(place, ZolMathPoint2D(5, 6));
}

}  // namespace

/*
 * Passes unsuitable objects to many calls of the drawing interfaces and expects each call to fail
 * with exactly one logged check. The fixture makes two like sets of objects and deletes one of
 * them. A table of operations then puts a null, a deleted object and an object of another kind
 * into one argument, while the other arguments stay valid. At the end the living view must be
 * unchanged, so a refusal has no side effects.
 */
#include <functional>

#include "ZolDfsDittoServices.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwDimServices.h"
#include "ZolI2DDetail.h"
#include "ZolIDrawing.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimSystem.h"
#include "ZolISheet.h"
#include "ZolISketch.h"
#include "ZolIUnknownList.h"
#include "ZolIView.h"
#include "ZolQesToolbox.h"
#include "ZolQeuClippingToolbox.h"
#include "ZolTest.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

namespace {

/** A drawing with one object of each kind, and the same once more, deleted. */
class WrongObjects : public ZolTest {
protected:
  // The smart pointers keep the deleted objects reachable, so they can still be passed as
  // arguments.
  struct Objects {
    ZolISheet_var sheet;
    ZolIView_var view, detail;
    ZolBaseUnknown_var ditto, text, dimension;
  };

  WrongObjects()
  {
    const double identity[] = {1, 0, 0, 1, 0, 0};
    // Both sets are built by the same steps, so a deleted object differs from its living
    // counterpart only by the deletion.
    for (Objects* objects : {&living, &dead}) {
      objects->sheet = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
      objects->detail = ZolDrawingDriver::AddDetail(objects->sheet, "Detail");
      // The view goes onto the current sheet, not onto the detail sheet made above. The two
      // therefore have to be deleted separately.
      objects->view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {});
      objects->ditto = ZolDrawingDriver::AddDitto(objects->view, objects->detail, identity);
      objects->dimension = ZolDrawingDriver::AddDimension(objects->view, ZolDrwDimDistance, {{0, 0}, {9, 0}});
      const auto text = ZolTake(new ZolTextObject("Text"));
      dynamic_cast<ZolFeatureObject*>(objects->view->GetImpl())->AddChild(text);
      objects->text = text;
    }
    // Two deletions cover the set: ditto, text and dimension were put into the view, and the
    // detail into the sheet.
    ZolDftModelToolbox::DeleteSpec(dead.view);
    ZolDftModelToolbox::DeleteSpec(dead.sheet);
    // Only the living view gets a dimension system. It is the receiver of the calls that add and
    // remove dimensions, not one of the wrong arguments.
    const auto made = ZolTake(new ZolDimensionSystemObject(ZolDimensionSystemObject::Chained));
    dynamic_cast<ZolFeatureObject*>(living.view->GetImpl())->AddChild(made);
    system = made;
  }

  ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  Objects living, dead;
  ZolIDrwDimSystem_var system;
};

}  // namespace

TEST_F(WrongObjects, AreRefusedWithOneFailedCheck)
{
  typedef const ZolBaseUnknown_var& Object;
  // The list is a living object, but neither sheet, view, ditto, text nor dimension, so it can
  // only be refused for its kind. The other three turn the typed pointers into the common one that
  // the table takes.
  const ZolBaseUnknown_var noKind = ZolTake(new ZolIUnknownList), deadView = dead.view,
                           deadSheet = dead.sheet, deadDetail = dead.detail;
  // These variables only fill the output parameters. They are shared by the operations and their
  // values are not checked, so it does no harm that some calls get the same one several times.
  void* out = nullptr;
  int number = 0;
  unsigned char flag = 0;
  double first, second;
  ZolMathPoint2D p, q, r, s;
  ZolMathVector2D v;
  ZolBaseUnknown_var made;
  ZolListValZolBaseUnknown_var list;
  ZolRawCollint codes;
  ZolIDrwDimSystem_var of;
  const auto results = ZolTake(new ZolIUnknownList);
  typedef ZolDfsDittoServices Dittos;
  typedef ZolDrwDimServices Services;
  typedef ZolDrwDimDimensionGraphicServices Graphics;
  // Asks for the base interface, so that a refusal is due to the object and not to an interface
  // that it lacks.
  const IID& any = ZolBaseUnknown::ClassId();

  // Each row names a call, the deleted object that would suit its argument if it were alive, and
  // the call itself with that argument left open. A function with two object arguments has two
  // rows, such as "ReplaceDetail" and "ReplaceDetail by", so that each argument is tested with the
  // other one valid. A new row must take its remaining arguments from the living set, or the check
  // that fails may be the wrong one.
  const struct {
    const char* name;
    ZolBaseUnknown_var dead;
    std::function<HRESULT(Object)> run;
  } operations[] = {
      {"SetCurrentSheet", deadSheet, [&](Object o) { return drawing->SetCurrentSheet(o); }},
      {"SetCurrentView", deadView, [&](Object o) { return living.sheet->SetCurrentView(o); }},
      {"RemoveElement", dead.text, [&](Object o) { return living.view->RemoveElement(o); }},
      {"FindMakeup", deadView, [&](Object o) { return ZolDftModelToolbox::FindMakeup(o, any, &out); }},
      {"ReframeOnViewContent", deadView,
       [&](Object o) { return ZolQeuClippingToolbox::ReframeOnViewContent(o); }},
      {"GetForegroundColorFromObj", deadSheet,
       [&](Object o) { return ZolQesToolbox::GetForegroundColorFromObj(o, number, number, number); }},
      {"ReplaceDetail", dead.ditto,
       [&](Object o) { return Dittos::ReplaceDetail(o, living.detail, 1, 0, 1, 1); }},
      {"ReplaceDetail by", deadDetail,
       [&](Object o) { return Dittos::ReplaceDetail(living.ditto, o, 1, 0, 1, 1); }},
      {"Exposes", deadDetail, [&](Object o) { return Dittos::Exposes(o, any, &out, living.sheet); }},
      {"Exposes on", deadSheet, [&](Object o) { return Dittos::Exposes(living.detail, any, &out, o); }},
      {"Explode", dead.ditto, [&](Object o) { return Dittos::Explode(o, 0, results); }},
      {"CreateDitto", deadDetail, [&](Object o) { return Dittos::CreateDitto(living.view, o, made); }},
      {"CreateDitto in", deadView, [&](Object o) { return Dittos::CreateDitto(o, living.detail, made); }},
      {"GetTrueDittoChildrenList", dead.ditto,
       [&](Object o) { return Dittos::GetTrueDittoChildrenList(o, list); }},
      {"IsModifiable", dead.text, [&](Object o) { return Dittos::IsModifiable(o, flag); }},
      {"ZolGetDittosFromDetail", deadDetail, [&](Object o) { return ZolGetDittosFromDetail(o, list); }},
      {"ZolCheckForDetailCycle", deadDetail,
       [&](Object o) { return ZolCheckForDetailCycle(o, living.detail, number); }},
      {"AddDimension", dead.dimension, [&](Object o) { return system->AddDimension(o, nullptr, 0, 0, 1); }},
      {"RemoveDimension", dead.dimension, [&](Object o) { return system->RemoveDimension(o); }},
      {"DimensionInASystem", dead.dimension, [&](Object o) { return Services::DimensionInASystem(o, of); }},
      {"InvertPartialDim", dead.dimension, [&](Object o) { return Services::InvertPartialDim(o); }},
      {"GetListOfPossibleMeasureModesAndRepModes", dead.dimension,
       [&](Object o) { return Services::GetListOfPossibleMeasureModesAndRepModes(o, codes, codes); }},
      {"GetTextBox", dead.dimension, [&](Object o) { return Graphics::GetTextBox(o, p, q, r, s); }},
      {"GetDimLineMiddlePoint", dead.dimension,
       [&](Object o) { return Graphics::GetDimLineMiddlePoint(o, p, v); }},
      {"SetExtLineVisualOverruns", dead.dimension,
       [&](Object o) { return Graphics::SetExtLineVisualOverruns(o, 1, 1); }},
      {"GetExtLineVisualBlankings", dead.dimension,
       [&](Object o) { return Graphics::GetExtLineVisualBlankings(o, first, second); }},
  };
  for (const auto& operation : operations) {
    // The deleted object has the right kind for its row. It gets past a mere check of the kind, so
    // the call has to look at the deletion as well.
    const std::pair<const char*, ZolBaseUnknown_var> wrong[] = {
        {"nothing", nullptr}, {"a deleted object", operation.dead}, {"something else", noKind}};
    for (const auto& [what, object] : wrong) {
      EXPECT_TRUE(FAILED(operation.run(object))) << operation.name << " with " << what;
      // Exactly one entry is wanted: none would mean a silent refusal, and more would mean that
      // the call went on after its first failed check or that an inner call complained again.
      EXPECT_EQ(1, ZolCheckLog::Count()) << operation.name << " with " << what << "\n" << ZolCheckLog::Text();
      // The count adds up over calls, so it has to start from zero for the next object.
      ZolCheckLog::Clear();
    }
  }
  // A refused Explode has put nothing into the list that it was given.
  EXPECT_EQ(0, results->GetCount());
  // The view still holds its ditto, text, dimension and system. A call that removed or created
  // something before it failed would change this number.
  constexpr int DittoTextDimensionAndSystem = 4;
  EXPECT_EQ(DittoTextDimensionAndSystem, ZolDrawingDriver::CountChildren(living.view, "ZolFeatureObject"));
}

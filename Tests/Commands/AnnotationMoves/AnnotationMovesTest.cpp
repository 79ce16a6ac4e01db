#include "AnnotationMovesTest.h"

#include "ZolAnnotationCorners.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolViewerDriver.h"

AnnotationMovesTest::AnnotationMovesTest()
    : drawing(ZolDrawingDriver::NewDrawing()),
      sheet(drawing->GetCurrentSheet()),
      other(ZolDrawingDriver::AddView(sheet, 1, {0, -60})),
      view(ZolDrawingDriver::AddView(sheet, 1, {0, 0}))
{
  SetOption("PaperGridSpacingSetting", 5.0);
  SetOption("SnapToPaperGridSetting", 1);
  SetOption("SnapOnDirectionSetting", 1);
  for (const char* set : {"RotateAnnot", "MoveValueAnnot", "MoveLeaderAnchor", "TranslationLeader",
                          "MoveLeader", "MovableDatum", "ResizeAnnot", "TranslationAnnot"})
    for (const char* mode : {"Mod", "Cre"}) SetOption(ZolString("Manip") + set + mode, 1);
  ZolViewerDriver::SetZoom(4);
}

AnnotationMovesTest::~AnnotationMovesTest()
{
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));  // nothing is selected any more
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(0u, ZolViewerDriver::Cursor());
  ZolEngine::ClearUndo();
}

ZolIDrwText_var AnnotationMovesTest::AddText(double x, double y, const ZolUnicodeString& string)
{
  return ZolIAnnBaseFactory_var(view)->CreateText(x, y, string);
}

ZolIDrwLeader_var AnnotationMovesTest::AddLeader(const ZolBaseUnknown_var& annotation,
                                                 const ZolMathPoint2D& end, int location)
{
  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(annotation)->AddLeader(location, end, leader, -1);
  return leader;
}

std::string AnnotationMovesTest::GetLink(const ZolIDrwLeader_var& leader)
{
  ZolIDrwAssociativePosition_var position;
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativePosition(position);
  leader->GetAssociativeOrientation(orientation);
  return std::string(position ? "position" : "") + (orientation ? "orientation" : "");
}

ZolVar<ZolPathElement> AnnotationMovesTest::GetPath(const ZolBaseUnknown_var& element) const
{
  return ZolTake(DrawingTest::MakePath({drawing, sheet, view, element}).Clone());
}

void AnnotationMovesTest::Select(const std::vector<ZolIDrwAnnotation_var>& annotations)
{
  for (const ZolIDrwAnnotation_var& annotation : annotations) {
    ZolViewerDriver::Click(GetMiddle(annotation));
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  }
  ZolViewerDriver::SetModifiers(0);
}

void AnnotationMovesTest::Drag(const ZolIDrwAnnotation_var& annotation, const ZolMathVector2D& by, int steps)
{
  const ZolMathPoint2D from = GetMiddle(annotation);
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  for (int i = 1; i <= steps; ++i) ZolViewerDriver::MoveTo(from + by * (double(i) / steps));
  ZolViewerDriver::Release();
}

ZolMathPoint2D AnnotationMovesTest::GetMiddle(const ZolIDrwAnnotation_var& annotation)
{
  return ZolAnnotationCorners(annotation).At(0.5, 0.5);
}

ZolMathPoint2D AnnotationMovesTest::GetHandle(const char* name)
{
  ZolMathPoint2D place(NAN, NAN);
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    if (handle.name == name) place = handle.axis.GetOrigin();
  return place;
}

std::map<std::string, ZolMathPoint2D> AnnotationMovesTest::GetHandlePlaces()
{
  std::map<std::string, ZolMathPoint2D> places;
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    places[handle.name.Text()] = handle.axis.GetOrigin();
  places.erase("RepTranslator");
  return places;
}

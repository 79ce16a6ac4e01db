/*
 * Builds a small drawing for each test and drives it as a user would, through the viewer driver's
 * mouse. The constructor makes drawing, sheet and views; the helpers then add elements to them,
 * select or delete them, and read back cursors, menus and handles as plain strings and points that
 * a test can compare. Paths are composed from the drawing down to the element, so GetPath depends
 * on the fixture's own members, while the mouse and reading helpers are static and work on the
 * current viewer.
 */
#include "ViewTest.h"

#include "SeenTexts.h"
#include "ZolDftModelToolbox.h"
#include "ZolDialog.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgToggle.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

// Members are initialised in the order the class declares them, so the sheet exists before any
// view, and the active view is added after the other one.
ViewTest::ViewTest(const ZolMathPoint2D& origin, std::optional<ZolMathPoint2D> otherOrigin)
    : drawing(ZolDrawingDriver::NewDrawing()),
      sheet(drawing->GetCurrentSheet()),
      other(otherOrigin ? ZolDrawingDriver::AddView(sheet, 1, *otherOrigin) : ZolIView_var()),
      view(ZolDrawingDriver::AddView(sheet, 1, origin))
{
  ReadTexts();
}

// ---- what lies in the view

ZolBaseUnknown_var ViewTest::AddLine(const ZolIView_var& view, const ZolMathPoint2D& from,
                                     const ZolMathPoint2D& to)
{
  const ZolI2DWFFactory_var factory = view;
  return ZolTake(factory->CreateLine(from.Data(), to.Data()));
}

ZolIDrwText_var ViewTest::AddText(const ZolMathPoint2D& at, const ZolUnicodeString& string)
{
  return ZolIAnnBaseFactory_var(view)->CreateText(at.GetX(), at.GetY(), string);
}

ZolIDrwLeader_var ViewTest::AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                                      int location)
{
  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(annotation)->AddLeader(location, end, leader, -1);
  return leader;
}

ZolPathElement ViewTest::MakePath(std::initializer_list<ZolBaseUnknown_var> objects)
{
  ZolPathElement path;
  for (const ZolBaseUnknown_var& object : objects) path.AddChildElement(object);
  return path;
}

ZolVar<ZolPathElement> ViewTest::GetPath(const ZolBaseUnknown_var& element, ZolBaseUnknown* options) const
{
  // MakePath returns a local value, so a clone is handed out that outlives this call.
  const ZolVar<ZolPathElement> path = ZolTake(MakePath({drawing, sheet, view, element}).Clone());
  if (options) path->AddBrotherElement(options, element);
  return path;
}

void ViewTest::Select(const std::vector<ZolBaseUnknown_var>& elements)
{
  const ZolEngine::Turn turn;
  ZolCSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
  // Emptied first, so an empty list simply clears the selection.
  selection.Empty();
  for (const ZolBaseUnknown_var& element : elements)
    selection.AddElement(ZolTake(ZolSktEditorToolbox::BuildPath(element)));
}

// ---- the mouse

std::string ViewTest::GetCursor()
{
  const ZolCursorPicture* const picture = ZolDialog::GetCursorPicture(ZolViewerDriver::Cursor());
  return picture ? picture->image.Text() : "";
}

// Recurses through the entries and passes the filter down, so a sub-menu is opened only if its own
// name matches. A checked toggle Grid that is disabled, a separator and Cut read "Grid!- / Cut".
std::string ViewTest::ReadMenu(const ZolDialog* menu, const char* subMenu)
{
  std::string text;
  for (int i = 0; i < menu->GetChildCount(); ++i) {
    const ZolDialog* const item = menu->GetChildFromChildNumber(i);
    if (i) text += " ";
    text += dynamic_cast<const ZolDlgSeparatorItem*>(item) ? "/" : item->GetName().Text();
    const auto* const toggle = dynamic_cast<const ZolDlgToggle*>(item);
    if (toggle && toggle->GetState() == ZolDlgCheck) text += "!";
    if (!item->IsUsable()) text += "-";
    if (item->GetChildCount() && (!subMenu || item->GetName() == subMenu))
      text += "(" + ReadMenu(item, subMenu) + ")";
  }
  return text;
}

std::string ViewTest::GetCursor(const ZolMathPoint2D& onSheet)
{
  ZolViewerDriver::MoveTo(onSheet);
  return GetCursor();
}

ZolMathPoint2D ViewTest::GetHandle(const char* name)
{
  // Stays NaN if no handle has the name, so a comparison by EXPECT_POINT fails. The loop has no
  // break: the last match wins.
  ZolMathPoint2D place(NAN, NAN);
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    if (handle.name == name) place = handle.axis.GetOrigin();
  return place;
}

std::map<std::string, ZolMathPoint2D> ViewTest::GetHandlePlaces()
{
  std::map<std::string, ZolMathPoint2D> places;
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    places[handle.name.Text()] = handle.axis.GetOrigin();
  places.erase("RepTranslator");
  return places;
}

void ViewTest::Drag(const ZolMathPoint2D& from, const ZolMathVector2D& by, int steps)
{
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  // The cast avoids integer division, which would keep the mouse at the start until the last step.
  // With by = (30, 0) and 3 steps it moves by 10, 20 and 30, ending exactly at the target.
  for (int i = 1; i <= steps; ++i) ZolViewerDriver::MoveTo(from + by * (double(i) / steps));
  ZolViewerDriver::Release();
}

void ViewTest::Delete(const ZolBaseUnknown_var& element)
{
  const ZolEngine::Turn turn;
  ZolDftModelToolbox::DeleteSpec(element);
  ZolUndoCommand::Create("Delete");
}

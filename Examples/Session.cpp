// A user's session at a new drawing, played with the events of a mouse and a keyboard. The commands come from the shared
// library, by the names of their factories, as an application loads them.

#include <dlfcn.h>

#include <cstdio>

#include "SvgPicture.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFoundation.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolParameterObject.h"
#include "ZolPlaneCurve.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** A part with its length, whose front edge the view shows, and three more edges. */
static ZolVar<ZolFeatureObject> DrawPlate(const ZolIView_var& view)
{
  const auto part = ZolTake(new ZolFeatureObject("MechanicalPart"));
  part->SetAlias("Plate");
  part->AddChild(ZolTake(new ZolParameterObject(ZolParameterObject::Length, 80)));
  const ZolMathPoint2D corners[] = {{0, 0}, {80, 0}, {80, 40}, {0, 40}};
  const ZolPlaneLine front(corners[0], corners[1]);
  ZolDrawingDriver::AddGeneratedItem(view, &front, {}, part);
  const ZolI2DWFFactory_var factory = view;
  for (int i = 1; i < 4; ++i) ZolTake(factory->CreateLine(corners[i].Data(), corners[(i + 1) % 4].Data()));
  return part;
}

static void Type(const ZolUnicodeString& text)
{
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (auto* const field = dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(window, "EnterField")))
      ZolDlgDriver::Type(field, text);
}

static ZolDialog* FindDialog(const char* name)
{
  for (ZolDialog* const window : ZolDlgDriver::Windows())
    if (window->GetName() == name) return window;
  return nullptr;
}

/** While a text is edited. */
static void LinkToLengthOfPlate()
{
  ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-40, -40));
  ZolDlgDriver::Press(ZolDlgDriver::Find(menu, "AttributeLink"));
  ZolViewerDriver::Click(ZolMathPoint2D(30, 0));
  auto* const dialog = dynamic_cast<ZolDlgDialog*>(FindDialog("ZolQelTextAttrLinkDlg"));
  ZolListView* const list = ZolListView::Find(dialog, "List");
  list->GetController()->PickRows({list->GetRows()[1]});
  ZolDlgDriver::PressOK(dialog);
}

static void ReplaceAll(const char* text, const char* by)
{
  ZolEngine::Start("ZolDrwReplaceTextCmd");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("FindReplaceDlg");
  ZolVidDriver::Type(ZolVidDriver::Find(window, "FindWhat"), text);
  ZolVidDriver::Type(ZolVidDriver::Find(window, "ReplaceWith"), by);
  ZolVidDriver::Click(ZolVidDriver::Find(window, "ReplaceAllButton"));
  ZolVidDriver::CloseWindow(window);
}

static void ClickInFreeSpace() { ZolViewerDriver::Click(ZolMathPoint2D(-40, -40)); }

/** The step and what the user could take back now. */
static void Tell(const char* step)
{
  ZolListValZolUnicodeString titles;
  ZolEngine::GetUndoTitles(titles);
  std::printf("%-50s undo: %s\n", step, titles.Size() ? titles[1].ToUtf8().c_str() : "-");
}

int main(int argumentCount, char** arguments)
{
  if (!dlopen("libZolHost.so", RTLD_NOW | RTLD_GLOBAL)) {
    std::fprintf(stderr, "%s\n", dlerror());
    return 1;
  }
  ZolFoundation::Reset();  // an empty desktop
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0});
  const ZolVar<ZolFeatureObject> plate = DrawPlate(view);
  Tell("A plate in a new drawing");

  int withLeader = 0, free = 1;
  ZolEngine::Start("Zol2DBaseTextCmd", &free);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 60));
  Type("Base plate");
  ClickInFreeSpace();
  Tell("A text, placed and typed");

  ZolEngine::Start("Zol2DBaseTextCmd", &withLeader);
  ZolViewerDriver::Click(ZolMathPoint2D(80, 25));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(95, 45));
  ZolViewerDriver::Click(ZolMathPoint2D(100, 50));
  Type("Deburr");
  ClickInFreeSpace();
  Tell("A text with a leader on an edge");

  ZolViewerDriver::Click(ZolMathPoint2D(15, 58));
  ZolViewerDriver::Drag({15, 58}, {25, 68});
  ClickInFreeSpace();
  Tell("The first text is moved");

  ZolViewerDriver::DoubleClick(ZolMathPoint2D(25, 68));
  Type("Mounting plate");
  ClickInFreeSpace();
  Tell("It is edited after a double-click");

  ZolEngine::Start("Zol2DBaseTextCmd", &free);
  ZolViewerDriver::Click(ZolMathPoint2D(30, -10));
  Type("Length ");
  LinkToLengthOfPlate();
  ClickInFreeSpace();
  Tell("A text that shows the length of the plate");

  ClickInFreeSpace();  // nothing is selected: the whole sheet is searched
  ReplaceAll("plate", "bracket");
  Tell("Each \"plate\" is replaced by \"bracket\"");

  ZolEngine::Undo();
  Tell("Undo");
  ZolEngine::Redo();
  Tell("Redo");

  const char* const picture = argumentCount > 1 ? arguments[1] : "session.svg";
  if (!WriteSvgPicture(picture)) {
    std::fprintf(stderr, "The picture %s cannot be written\n", picture);
    return 1;
  }
  std::printf("What the viewer shows is in %s\n", picture);
}

/*
 * Makes two labels on the sheet of symbols, copies them to the drawing and adds a table that
 * explains them. Each round opens the symbols, creates a label with its legend, and goes back to
 * the main sheet to place copies. The selection is handed from one command to the next, so no
 * click may come between them.
 */
#include "Bracket.h"
#include "Scenes.h"
#include "User.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolViewerDriver.h"

/** A label on the sheet of symbols, which shows what is clicked on there. */
static void AddLabel(const ZolMathPoint2D& symbol, const ZolMathPoint2D& place, const char* legend)
{
  // The command takes this number in place of a pointer.
  constexpr std::intptr_t AtClick = 1;
  ZolEngine::Start("ZolQelLabelCreationCmd", reinterpret_cast<void*>(AtClick));
  ZolViewerDriver::Click(symbol);
  ZolViewerDriver::Click(place);
  ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ContentDeletionMsgBox"), ZolVidFraDialog::No);

  ZolEngine::Start("ZolQelLegendModificationCmd");
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("LegendDialog");
  ZolVidDriver::Type(ZolVidDriver::Find(window, "LegendEditor"), legend);
  ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK);
}

/** What is selected, there on the drawing. */
static void Instantiate(const Bracket& bracket, std::initializer_list<ZolMathPoint2D> places)
{
  // Started while the symbols are still open, since the label is selected there; the sheet is
  // opened afterwards for the places.
  ZolEngine::Start("ZolQelInstantiateTemplateCmd");
  PickInTree({bracket.drawing, bracket.sheet}, 2);
  for (const ZolMathPoint2D& place : places) ZolViewerDriver::Click(place);
  // The command goes on from place to place until it is ended.
  ZolEngine::Escape();
  ClickInFreeSpace();
}

void AddLegend(const Bracket& bracket)
{
  PickInTree({bracket.drawing, bracket.symbols}, 2);
  AddLabel({3.5, 0}, {0, 30}, "Checked on each part");
  Instantiate(bracket, {{29.9, 142}, {214, 178.5}});
  Tell("Sizes that are checked on each part are marked");

  PickInTree({bracket.drawing, bracket.symbols}, 2);
  // The second symbol stands at (20, 0), and its first corner is 3.5 to the right.
  AddLabel({23.5, 0}, {20, 30}, "Sealed when assembled");
  Instantiate(bracket, {{219.5, 105.5}});
  Tell("And a thread that is sealed");

  ZolEngine::Start("ZolQelLegendTableCreationCmd");
  constexpr int OK = 2;
  ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("LegendTablePanel"), OK);
  ZolViewerDriver::Click(ZolMathPoint2D(20, 40));
  ClickInFreeSpace();
  Tell("The legend explains these marks");
}

/*
 * Shows the size of a table in a small label at a given position in the viewer of the current
 * window. The constructor builds the widgets hidden; SetPosition moves them through Place, SetSize
 * changes the text, and SetVisible shows or hides the frame that holds them.
 */
#include "ZolQelTableSizeDisplayCmd.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolMsgCatalog.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelTableSizeDisplayCmd, Implementation, ZolCommand, "ZolNull");

ZolQelTableSizeDisplayCmd::ZolQelTableSizeDisplayCmd(ZolCommand* father) : ZolCommand(father, ClassName())
{
  Build();
}

ZolQelTableSizeDisplayCmd::~ZolQelTableSizeDisplayCmd()
{
  // Without a viewer, Place has not attached the frame, so there is nothing to detach.
  if (ZolViewer* const viewer = _viewer) ZolVidRemoveWidgetSyncWithViewpoint(_frame, viewer);
}

ZolViewer* ZolQelTableSizeDisplayCmd::GetViewer()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout, return nullptr);
  ZolFrmWindow* const window = layout->GetCurrentWindow();
  ZOL_CHECK_PTR(window, return nullptr);
  ZolViewer* const viewer = window->GetViewer();
  ZOL_CHECK_PTR(viewer, return nullptr);
  return viewer;
}

/** The background covers the frame; the two texts stand above each other, with some room at their sides. */
void ZolQelTableSizeDisplayCmd::Build()
{
  typedef ZolVidLayGridConstraints Cell;
  _frame = new ZolVidLayGrid(this, "MainFrame");
  _frame->SetCellSpacing(10);
  auto* const frame = new ZolVidLayGrid(this, "SecondaryFrame");
  _frame->SetConstraints(frame, Cell::Filling(0, 0));

  auto* const background = new ZolVidGPSquare(frame, "Background", 0);
  background->SetTexture("ZolQelTableSizeDisplayBackground.png");
  background->ColorizeTexture(ZolVidColor(0.11, 255, 1, 2), 187, 187, 187);
  background->SetTextureAlpha(247);
  // Spans the whole grid of 3 columns by 2 rows: the texts are in column 1, the spacers in columns
  // 0 and 2.
  frame->SetConstraints(background, Cell::Filling(0, 0, 3, 2));

  const auto addText = [frame](const char* name, int height, int row) {
    auto* const text = new ZolVidGPLabel(frame, name, 0);
    text->SetTextHeight(height);
    text->SetCaptionFontFlag(1);
    text->SetCropPolicy(0);
    frame->SetConstraints(text, Cell::Filling(1, row));
    return text;
  };
  _size = addText("TextTop", 32, 0);
  ZolVidGPLabel* const unit = addText("TextBottom", 17, 1);
  unit->SetText(ZolMsgCatalog::BuildMessage(ClassName(), "ColumnXRow"));
  unit->SetTextColor(ZolVidColor(0.54, 255, 1, 2));
  for (const int column : {0, 2}) {
    auto* const room = new ZolVidSpacer;
    room->SetMinimumDimension({5, 0});
    frame->SetConstraints(room, Cell::Filling(column, 0, 1, 2));
  }

  _frame->SetVisibleFlag(0);
  Place();
}

void ZolQelTableSizeDisplayCmd::Place()
{
  // The viewer is looked up until one is found and then kept. A label built before there is a
  // window is thus attached by a later SetPosition.
  if (!_viewer) _viewer = GetViewer();
  ZolViewer* const viewer = _viewer;
  if (!viewer) return;
  _place.SetViewpoint(viewer->GetMainViewpoint());
  ZolVidAddWidgetSyncWithViewpoint(_frame, viewer, _place);
}

void ZolQelTableSizeDisplayCmd::SetPosition(const ZolMathPoint2D& position)
{
  _place.SetAnchorPoint(static_cast<float>(position.GetX()), static_cast<float>(position.GetY()), 0);
  Place();
}

// Takes rows first but writes columns first, in the order of the ColumnXRow caption: 3 rows and 5
// columns give 5x3.
void ZolQelTableSizeDisplayCmd::SetSize(unsigned int rows, unsigned int columns)
{
  ZOL_ENSURE_PTR(_size);
  _size->SetText((std::to_string(columns) + "x" + std::to_string(rows)).c_str());
}

void ZolQelTableSizeDisplayCmd::SetVisible(int visible)
{
  if (_frame) _frame->SetVisibleFlag(visible);
}

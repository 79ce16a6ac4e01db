/*
 * A drop-down box of icons: closed, it shows the icon of the chosen line, and a click opens a
 * modal popup with the list of lines. The list grid is the only store of the lines, and GetLines
 * reads them back from it each time, so line n has to stay in row n for indexes to hold. Lines
 * report the mouse entering and pressing them; entering moves the highlight, while pressing closes
 * the popup, updates the top line and _selectedIndex, and sends the selection notification.
 * SetSelectedIndex makes the same change from code.
 */
#include "ZolQelVIDIconBox.h"

#include "ZolImage.h"
#include "ZolQelVIDIconBoxLine.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlPopup.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"
#include "ZolVidLayLayer.h"

ZOL_REGISTER(ZolQelVidIconBoxSelectionChangeNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolQelVIDIconBox, Implementation, ZolVidCtl, "ZolNull");

// ---- the widgets

ZolQelVIDIconBox::ZolQelVIDIconBox(ZolCommand* father, const ZolString& name) : ZolVidCtl(father, name)
{
  auto* const layer = new ZolVidLayLayer(this, "Layer");
  SetEmbededWidget(layer);
  BuildClosedBox(layer);
  BuildPopup(layer);
}

void ZolQelVIDIconBox::BuildClosedBox(ZolVidLayLayer* layer)
{
  auto* const grid = new ZolVidLayGrid(this, "Grid");
  layer->SetConstraints(grid, ZolVidLayLayerConstraints());
  // Created without a label, as the closed box shows the icon alone; SetTopLine puts the label in
  // the button's tooltip.
  _topLine = new ZolQelVIDIconBoxLine(this, "TopLine");
  grid->SetConstraints(_topLine, ZolVidLayGridConstraints::Free(0, 0));
  auto* const arrow = new ZolVidGPSquare(this, "IconBoxArrow", 0);
  arrow->SetTexture("IconBoxArrow.png");
  arrow->SetMinimumDimension({6, 4});
  arrow->ColorizeTexture({1.0, 255, ZolVidPalette::First, ZolVidPalette::Second}, 0, 0, 0);
  arrow->SetTextureAlpha(127);
  grid->SetConstraints(arrow, ZolVidLayGridConstraints::Free(1, 0));

  _button = new ZolVidCtlPushButton(this, "Button", 1);
  _button->SetTexture("IconBoxPushButtonOver.png", 2);
  _button->SetTexture("IconBoxPushButtonOn.png", 1);
  // The button shares the layer with the icon and arrow, so a click anywhere on the box opens the
  // list.
  layer->SetConstraints(_button, ZolVidLayLayerConstraints());
  AddAnalyseNotificationCB(_button, _button->GetClickNotification(), &ZolQelVIDIconBox::OnButtonPress);
}

void ZolQelVIDIconBox::BuildPopup(ZolVidLayLayer* layer)
{
  _popup = new ZolVidCtlPopup(this, "Popup");
  _popup->SetVisibleFlag(0);
  // Being modal, the popup reports a press outside it, and OnBackgroundPress uses that to close
  // the list.
  _popup->SetModalFlag(1);
  _popup->SetSnapSide(1);
  layer->SetConstraints(_popup, ZolVidLayLayerConstraints());
  AddAnalyseNotificationCB(_popup, _popup->GetModalBackgroundPressNotification(),
                           &ZolQelVIDIconBox::OnBackgroundPress);

  auto* const content = new ZolVidLayLayer(this, "pPopupLayer");
  _popup->SetPresenterContent(content);
  auto* const background = new ZolVidGPSquare(this, "Background", 0);
  background->SetColor({0.1, 255, ZolVidPalette::First, ZolVidPalette::Second});
  content->SetConstraints(background, ZolVidLayLayerConstraints());
  _list = new ZolVidLayGrid(this, "List");
  _list->SetCellSpacing(0);
  content->SetConstraints(_list, ZolVidLayLayerConstraints());
}

// ---- the lines: line n stands in row n of the list

static ZolVidLayGridConstraints GetCell(int row) { return {0, row, 1, 1, 1, 1, 0, 0}; }

std::vector<ZolQelVIDIconBoxLine*> ZolQelVIDIconBox::GetLines() const
{
  std::vector<ZolQelVIDIconBoxLine*> lines;
  // The iterator is handed over to the caller, and ZolTake sees to its release.
  const auto widgets = ZolTake(_list->CreateGridColumnIterator());
  widgets->Start();
  while (ZolVidWidget* const widget = widgets->GetAndIterate()) {
    auto* const line = ZolSysDynamicCast<ZolQelVIDIconBoxLine>(widget);
    ZOL_CHECK_PTR(line, continue);
    lines.push_back(line);
  }
  return lines;
}

// Turns an index that is negative or too large into the row after the last. With 3 rows, 1 stays
// 1, while -1, 3 and 5 all give 3, which makes SetLine append.
int ZolQelVIDIconBox::GetRow(int index) const
{
  const int rows = _list->GetNbRows();
  return index < 0 || index > rows ? rows : index;
}

// Serves both kinds of icon. The name comes from the final row, so a line appended to two others
// is called "Line2".
template <class Icon>
void ZolQelVIDIconBox::MakeLine(const Icon& icon, const ZolUnicodeString& label, int index)
{
  const int row = GetRow(index);
  AddLine(new ZolQelVIDIconBoxLine(this, ZolString("Line") + row, icon, label), row);
}

void ZolQelVIDIconBox::SetLine(const ZolUnicodeString& icon, const ZolUnicodeString& label, int index)
{
  MakeLine(icon, label, index);
}

void ZolQelVIDIconBox::SetLine(const ZolPixelImage* icon, const ZolUnicodeString& label, int index)
{
  MakeLine(icon, label, index);
}

// A line already at the index is replaced, not pushed down; an index equal to the number of lines
// adds one. The callbacks have to be set for each new line, since lines send their notifications
// themselves.
void ZolQelVIDIconBox::AddLine(ZolQelVIDIconBoxLine* line, int index)
{
  const auto lines = GetLines();
  if (index < static_cast<int>(lines.size())) _list->RemoveWidget(lines[index]);
  _list->SetConstraints(line, GetCell(index));
  AddAnalyseNotificationCB(line, line->GetPreselectNotification(), &ZolQelVIDIconBox::OnPreselectLine);
  AddAnalyseNotificationCB(line, line->GetSelectNotification(), &ZolQelVIDIconBox::OnSelectLine);
}

void ZolQelVIDIconBox::ClearLine(int index)
{
  const auto lines = GetLines();
  const int count = static_cast<int>(lines.size());
  if (index < 0 || index >= count) return;
  _list->RemoveWidget(lines[index]);
  for (int row = index; row + 1 < count; ++row) _list->SetConstraints(lines[row + 1], GetCell(row));
}

// ---- the selection

void ZolQelVIDIconBox::SetSelectedIndex(int index)
{
  // An index out of range becomes the number of rows, which matches no line: every highlight goes,
  // the top line keeps its icon, and the notification is still sent.
  _selectedIndex = GetRow(index);
  const auto lines = GetLines();
  for (int i = 0; i < static_cast<int>(lines.size()); ++i) {
    lines[i]->SetPreselected(i == _selectedIndex);
    if (i == _selectedIndex) SetTopLine(lines[i]);
  }
  SendOwnNotification<ZolQelVidIconBoxSelectionChangeNotification>();
}

ZolNotification* ZolQelVIDIconBox::GetComboItemSelectNotification()
{
  return GetOwnNotification<ZolQelVidIconBoxSelectionChangeNotification>();
}

void ZolQelVIDIconBox::SetTopLine(const ZolQelVIDIconBoxLine* line)
{
  // A line answers only for the kind of icon it was last given, so the kind is tested before the
  // icon is read.
  if (line->HasPixelImage())
    _topLine->SetIcon(line->GetPixelImage());
  else
    _topLine->SetIcon(line->GetIconName());
  _button->SetTooltip(line->GetLabel());
}

// ---- the user

/** The list opens just under the box, their right sides in line. */
void ZolQelVIDIconBox::OnButtonPress(ZolCommand*, ZolNotification*, void*)
{
  const ZolMathPoint2Df list = _list->GetDimension(), box = GetDimension();
  _popup->SetPopupDimension(list);
  // The offset is negative when the list is wider than the box: a box of 40 by 20 and a list 120
  // wide give (-80, 20).
  _popup->SetPositionOffset({box.GetX() - list.GetX(), box.GetY()});
  _popup->SetVisibleFlag(1);
}

void ZolQelVIDIconBox::OnBackgroundPress(ZolCommand*, ZolNotification*, void*) { _popup->SetVisibleFlag(0); }

void ZolQelVIDIconBox::OnPreselectLine(ZolCommand* line, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(line);
  // Exactly the line under the mouse is highlighted. _selectedIndex stays as it is, so leaving the
  // list without a press changes no selection.
  for (ZolQelVIDIconBoxLine* const other : GetLines()) other->SetPreselected(other->IsEqual(line));
}

void ZolQelVIDIconBox::OnSelectLine(ZolCommand* line, ZolNotification*, void*)
{
  _popup->SetVisibleFlag(0);
  auto* const selected = ZolSysDynamicCast<ZolQelVIDIconBoxLine>(line);
  ZOL_ENSURE_PTR(selected);
  SetTopLine(selected);
  const auto lines = GetLines();
  // The position among the lines is the index. It is stored before the notification goes out, so
  // that receivers read the new selection.
  _selectedIndex = static_cast<int>(std::find(lines.begin(), lines.end(), selected) - lines.begin());
  SendOwnNotification<ZolQelVidIconBoxSelectionChangeNotification>();
}

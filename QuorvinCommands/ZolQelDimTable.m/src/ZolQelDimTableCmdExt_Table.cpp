// The table: made when the window is left, then taken to its place.

#include <cmath>

#include "IDMCircle2D.h"
#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDftTableToolBox.h"
#include "ZolDfuDSVToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimTableWndExt.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIVisProperties.h"
#include "ZolMsgCatalog.h"
#include "ZolQelDimTableCmdExt.h"
#include "ZolQelDimTableCreationPanel.h"

/** The toolbar, when the user has switched it on for new annotations; else null. */
static ZolIDrwPropTBManager_var GetActiveToolbar(ZolFrmEditor* editor)
{
  const ZolIDrwPropTBManager_var toolbar = editor;
  return toolbar && toolbar->IsActive() ? toolbar : nullptr;
}

/** Gives a new text the properties of the toolbar, and its place at the anchor. */
static void SetLook(const ZolIDrwText_var& text, ZolDrwAnchorPoint anchor, ZolFrmEditor* editor)
{
  const ZolIDrwTextProperties_var properties = text;
  if (!properties) return;
  if (const auto toolbar = GetActiveToolbar(editor)) toolbar->ApplyTextProperties(properties, 0, 0);
  properties->SetAnchorPoint(anchor);
  properties->Refresh(0);
}

// ---- making it

ZolQelDimTableCmdExt::Format ZolQelDimTableCmdExt::ReadFormat() const
{
  const auto read = [](const auto& window, bool isTransposed, bool isSplit) {
    return Format{window.GetTableTitle(), isTransposed, isSplit, {}, window.GetAxisSystemDestruction()};
  };
  if (_classicWindow) {
    Format format = read(*_classicWindow, _classicWindow->TransposeTable(), _classicWindow->SplitTable());
    if (format.isSplit) _classicWindow->GetSplitOption(format.split);
    return format;
  }
  const ZolQelDimTableCreationPanel* const panel = GetPanel();
  ZOL_CHECK_PTR(panel, return {});
  Format format = read(*panel, panel->GetTransposeCheckState(), panel->GetSplitCheckState());
  if (format.isSplit) format.split = panel->GetSplitOption();
  return format;
}

const char* ZolQelDimTableCmdExt::FindObstacle(const Format& format) const
{
  if (ZolDfuDSVToolbox::IsLocked(_view)) return "LockedViewMessage";
  int columns = 0, cells = 0;
  if (_columnTitles) _columnTitles->GetCount(columns);
  if (_cellValues) _cellValues->GetCount(cells);
  if (!columns) return "NoColumnMessage";
  const int rows = 1 + (cells + columns - 1) / columns;
  const int ofTitle = format.title.IsEmpty() ? 0 : format.isTransposed ? rows : columns;
  const bool fits = rows * columns + ofTitle <= ZolDftTableToolBox::GetCellsMaxNumber();
  return fits ? nullptr : "TooManyCellsMessage";
}

unsigned char ZolQelDimTableCmdExt::Action_Local_CreateReferences(void*)
{
  const ZolIAnnBaseFactory_var factory = _view;
  HideWork();
  _columnTitles = _cellValues = nullptr;
  _labelTexts.RemoveAll();
  _createdTables.RemoveAll();
  Action_CreateReferences(nullptr);
  const Format format = ReadFormat();
  const char* const obstacle = FindObstacle(format);
  const ZolIDrwTable_var table = factory && !obstacle ? CreateTable(factory) : nullptr;
  if (obstacle)
    GetCurrentState()->SetMessage(ZolMsgCatalog::BuildMessage("ZolDrwCoordDimTableCmd", obstacle));
  if (!table) {  // the user goes on in the window
    for (const ZolISpecObject_var& label : _labelTexts) ZolDftModelToolbox::DeleteSpec(label);
    ShowWindow();
    return 0;
  }

  if (format.isTransposed) table->Transpose(3);
  if (!format.title.IsEmpty()) CreateTableTitle(table, format.title);
  if (format.isTransposed) AdjustTransposedTable(table);
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  // A table that is small enough stays in one piece.
  if (!format.isSplit || FAILED(ZolDftTableToolBox::Split(table, format.split, _createdTables)))
    _createdTables = {ZolBaseUnknown_var(table)};
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  DropFirstLine();
  _picked.RemoveAll();
  return 1;
}

ZolIDrwTable_var ZolQelDimTableCmdExt::CreateTable(const ZolIAnnBaseFactory_var& factory) const
{
  int columns = 0;
  if (_columnTitles) _columnTitles->GetCount(columns);
  ZolIDrwTable_var table;
  if (!columns || FAILED(factory->CreateTable(0, 0, _columnTitles, _cellValues, columns, table)))
    return nullptr;
  if (const auto toolbar = GetActiveToolbar(GetEditor())) {
    toolbar->ApplyGraphicProperties(table, 3, ZolVisAll, 0);
    toolbar->ApplyTextProperties(ZolIDrwTextProperties_var(table), 1, 0);
  }
  return table;
}

void ZolQelDimTableCmdExt::CreateTableTitle(const ZolIDrwTable_var& table,
                                            const ZolUnicodeString& title) const
{
  int columns = 0;
  table->GetNumberOfColumns(columns);
  table->AddRow(1);
  void* found = nullptr;
  table->GetCellObject(1, 1, ZolIDrwText::ClassId(), &found);
  const ZolIDrwText_var text = ZolTake(static_cast<ZolIDrwText*>(found));
  if (text) text->SetString(title);
  SetLook(text, ZolDrwAnchorTopCenter, GetEditor());
  if (columns > 1) table->MergeCells(1, 1, 1, columns);
}

void ZolQelDimTableCmdExt::AdjustTransposedTable(const ZolIDrwTable_var& table) const
{
  const ZolIDftTableEditor_var editor = table;
  ZOL_ENSURE_HANDLER(editor);
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows);
  table->GetNumberOfColumns(columns);
  ZOL_CHECK_TRUE(SUCCEEDED(editor->SelectRows(1, rows)) && SUCCEEDED(editor->AdjustRows()));
  ZOL_CHECK_TRUE(SUCCEEDED(editor->SelectColumns(1, columns)) && SUCCEEDED(editor->AdjustColumns()));
  ZOL_CHECK_TRUE(SUCCEEDED(editor->ClearSelection()));
}

void ZolQelDimTableCmdExt::DisplayReferences(int index, double x, double y, ZolUnicodeString& label,
                                             const ZolBaseUnknown_var& point, ZolReferenceType type)
{
  const ZolIAnnBaseFactory_var factory = _view;
  if (!factory || type == ZolReferenceNone) return;
  label = ZolAnnLabelIndexToolbox::IndexToLabel(index, type);
  // That of a hole stands beside it, clear of its center lines, to the upper right on the sheet.
  double center[2], radius = 0;
  if (const IDMCircle2D_var hole = point; hole && SUCCEEDED(hole->GetCircleData(center, radius)))
    radius /= std::sqrt(2);
  ZolMathVector2D aside(1, 1);
  ZolDrwCoordConverter(_view).SheetToView(aside);
  const ZolIDrwText_var text = factory->CreateText(x + std::copysign(radius, aside.GetX()),
                                                   y + std::copysign(radius, aside.GetY()), label);
  if (const ZolISpecObject_var feature = text) _labelTexts.Append(feature);
  ZolBaseUnknown_var annotation = text, reference = point;
  if (text && point)
    ZolDrwAnnotationServices::CreateAssociativePosition(annotation, reference, 1, ZolAssStandard,
                                                        ZolAssOnElement);
  SetLook(text, ZolDrwAnchorBottomLeft, GetEditor());
}

// ---- taking it to its place

void ZolQelDimTableCmdExt::MoveTables(const Zol2DPointIndication& indication)
{
  ZolMathPoint2D place(indication.GetX(), indication.GetY());
  ZolDrwCoordConverter(_view).SheetToView(place);
  const ZolMathVector2D way = place - ZolIDrwAnnotation_var(_createdTables[1])->GetPosition();
  for (const ZolBaseUnknown_var& table : _createdTables) {
    const ZolIDrwAnnotation_var annotation = table;
    ZOL_CHECK_HANDLER(annotation, continue);
    annotation->Translate(way.GetX(), way.GetY());
    ZolDfsVisuEventsToolbox::DispatchModify(table);
  }
}

void ZolQelDimTableCmdExt::Action_Local_CreateTable() { MoveTables(*_positioningIndication); }

unsigned char ZolQelDimTableCmdExt::Action_EndPositioning(void*)
{
  MoveTables(*_endIndication);  // the mouse need not have moved since the window was left
  return Action_RemoveReferenceOrigin(nullptr);
}

unsigned char ZolQelDimTableCmdExt::Action_RemoveReferenceOrigin(void*)
{
  ZOL_CHECK_TRUE(HasWindow(), return 0);
  if (ReadFormat().dropsSymbol) ZolReferenceOrigin(_referenceElements).Delete();
  return 1;
}

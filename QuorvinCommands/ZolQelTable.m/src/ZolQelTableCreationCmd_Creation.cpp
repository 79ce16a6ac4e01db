/*
 * Turns the previewed light table into a real one when the user confirms. Counts, anchor and cell
 * sizes are read from the light table; the new table is created at the reference point and then
 * takes over its text and line properties, anchor and sizes. Only after that is it tied to its
 * reference or, if it is free, placed on a hot point. A failed creation brings the preview back;
 * later failures leave the new table in place.
 */
#include "ZolApplicationFrame.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDuiAssocInfos.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISpecObject.h"
#include "ZolIVisProperties.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelTableBarViewController.h"
#include "ZolQelTableCreationCmd.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"

typedef ZolQelTableCreationToolbox Toolbox;

/** Those that the user has chosen for the table under creation. What its cells do not share comes from the style. */
static void CopyTextProperties(const ZolIDrwTextProperties_var& from, const ZolIDrwTextProperties_var& to)
{
// Tests for S_OK rather than for success, so S_FALSE too leaves the new table's own value.
// ZOL_CHARACTER_PROPERTIES supplies the type, name and starting value of each property.
#define ZOL_COPY(Type, Name, First) \
  if (Type value = First; from->Get##Name(value) == S_OK) to->Set##Name(value);
  ZOL_CHARACTER_PROPERTIES(ZOL_COPY)
#undef ZOL_COPY
}

/** The same for its lines. */
static void CopyLineProperties(const ZolIVisProperties_var& from, const ZolIVisProperties_var& to)
{
  ZolVisPropertiesValues values;
  unsigned int width = 0;
  from->GetPropertiesAtt(values, ZolVisAll, ZolVisLines);
  values.GetWidth(width);
  if (width) to->SetPropertiesAtt(values, ZolVisAll, ZolVisLines);  // 0: the style has none
}

unsigned char ZolQelTableCreationCmd::Action_CreateTable(void*)
{
  ZOL_CHECK_HANDLER(_table, return false);
  TakeCountInWork();
  // The light table is only hidden; the values below are still read from it.
  HidePreview();
  int rows = 0, columns = 0;
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  ZolRawColldouble heights, widths;
  _table->GetNumberOfRows(rows);
  _table->GetNumberOfColumns(columns);
  _table->GetAnchorPoint(&anchor);
  Toolbox::GetCellSizes(_table, heights, widths);
  ZolApplicationFrame::SetBusyCursor();
  ZolIDrwTable_var table;
  if (FAILED(Toolbox::CreateTable(GetEditor(), _creationPath, _referencePoint, rows, columns, 3.5, 17.5,
                                  table))) {
    ShowPreview();
    return false;
  }

  // The table exists: what fails from now on is reported and ends the command all the same.
  CopyTextProperties(_table, table);
  CopyLineProperties(_table, table);
  table->SetOrientationReference(GetOrientationReference());
  table->SetAnchorPoint(anchor);
  Toolbox::ApplyCellSizesToTable(table, heights, widths);
  ManageAssociativity(table);
  if (const ZolISpecObject_var feature = table) feature->Update();
  ZolDftVisPropertiesToolbox::SetPickMode(table, 1, 1);
  const ZolVar<ZolPathElement> path = ZolTake(ZolQeuEditorToolbox::BuildPath(&_creationPath, table));
  // The table cannot be selected without a path, but it already exists, so the action still
  // reports success.
  ZOL_CHECK_PTR(path, return true);
  HighlightReference(false);
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::SelectedSet,
                                         ZolQeuEditorToolbox::Add);
  if (_reference.constraint == ZolTableFree) PutOnHotPoint(table);
  return true;
}

void ZolQelTableCreationCmd::ManageAssociativity(const ZolIDrwTable_var& table)
{
  if (!_referencePath || !IsInView(*_referencePath)) return;
  ZolBaseUnknown_var element = _referencePath->FindElement(ZolIDrwMarkupable::ClassId());
  if (!element) return;
  // With an associative element the position is tied to a hot point, unless the table is aligned
  // on the indication; then it is tied to the element and the orientation is left alone.
  const bool isOnOutline =
      ZolIDuiElementAssociation_var(element) && _barController->GetBalloonMode() != ZolTableOnIndication;
  ZolBaseUnknown_var annotation = table;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolDrwAnnotationServices::CreateAssociativePosition(
      annotation, element, 1, ZolAssStandard, isOnOutline ? ZolAssOnHotPoint : ZolAssOnElement)));
  if (!isOnOutline) return;
  // Taken before the association, which may turn the table. A table at 0 that comes back a quarter
  // turn round exceeds the tolerance, so the association of the orientation is dropped and the
  // angle is set to 0 again; that of the position stays.
  const double angle = table->GetAngle();
  table->CreateAssociativeOrientation(element, ZolAssOnElement);
  if (std::abs(table->GetAngle() - angle) < ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle)) return;
  // Beside a table that stands on its side it would turn over onto it.
  table->RemoveAssociativeOrientation();
  table->SetAngle(angle);
}

void ZolQelTableCreationCmd::PutOnHotPoint(const ZolIDrwTable_var& table)
{
  const auto* const onHotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(_reference.associativityInfos);
  if (!onHotPoint) return;
  // A clone, because the builder may alter the path while _creationPath is still needed for the
  // conversion below.
  const ZolVar<ZolPathElement> path = ZolTake(_creationPath.Clone());
  const ZolIQozBuildPathFromView_var builder = table;
  ZOL_ENSURE_PTR(path && builder);
  builder->BuildPathFromView(path);
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(path);
  manager.AddAssociativeInfos(_reference.associativityInfos);
  if (SUCCEEDED(manager.Run())) ZolDfsVisuEventsToolbox::DispatchModify(table);

  ZolMathPoint2D onSheet = _referencePoint;
  ZolQozCoordConverter(&_creationPath).LeafToTop(onSheet);
  ZolRawCollint anchors;
  onHotPoint->GetListOfAnchorPoint(anchors);
  ZolQelAnchorPointManager* const bar = ZolQelAnchorPointManager::GetManager(1);
  ZOL_ENSURE_PTR(bar);
  bar->CreateBarView(onSheet, table, anchors);
}

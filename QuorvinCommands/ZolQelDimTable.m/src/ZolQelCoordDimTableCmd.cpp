/*
 * Makes the table of point coordinates: it offers the axis systems in the panel, converts the
 * points into the chosen one, then sorts, labels and writes them as titles and cells.
 * Action_CreateReferences runs these steps in a fixed order. The command also hands itself to the
 * panel as the table to be sorted, and its last methods give out the values to compare and swap
 * two points. The lists of points and coordinates run in parallel, are counted from 1 and must
 * keep the same order.
 */
#include "ZolQelCoordDimTableCmd.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDuiGeoLocationOverload.h"
#include "ZolMath3D.h"
#include "ZolMsgCatalog.h"
#include "ZolQelDimTableCreationPanel.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidFraDialog.h"

ZOL_REGISTER(ZolQelCoordDimTableCmd, Implementation, ZolQelDimTableCmdExt, "ZolNull");
ZOL_TIE(ZolIQelSortableTable, ZolQelCoordDimTableCmd);

// Used for the strategy and in GetTableTypeId, so that both name the same kind of table.
static constexpr char TableType[] = "CoordDimTable";

// ---- the panel

static ZolUnicodeString PanelMessage(const char* key)
{
  // The texts come from the catalog of the panel, not from that of this command.
  return ZolMsgCatalog::BuildMessage(ZolQelDimTableCreationPanel::ClassName(), key);
}

ZolCommand* ZolQelCoordDimTableCmd::GetTableFormatWnd(const ZolQozTolerances& tolerances)
{
  auto* const window = new ZolVidFraDialog(this, "ZolQelDimTableCreationFraDialog");
  window->SetStandardButtons(ZolVidFraDialog::OK | ZolVidFraDialog::Cancel);
  window->SetDefaultButton(ZolVidFraDialog::OK);
  window->SetEscapeButton(ZolVidFraDialog::Cancel);

  auto* const panel = new ZolQelDimTableCreationPanel(this, tolerances);
  panel->SetRepositoryName(ZolQelSettingsToolbox::GetRepositoryName(
      ZolQelSettingsToolbox::GetSettingLocationFromEditor(GetEditor())));
  panel->SetTableAndSortStrategy(ZolIQelSortableTable_var(this),
                                 ZolTake(new ZolQelTableSortStrategy(ZolString(TableType))));
  panel->Build();
  window->SetApplicativeWidget(panel);
  window->SetTitle(PanelMessage("Title"));
  window->SetCloseButtonFlag(1);
  return window;
}

// Finds the object behind the active path of the editor, which ConvertPoint needs as its context.
// Null if either the path or the object can't be had.
static ZolVar<PLMIOmbVirtualObjectDescriptor> GetContext(ZolFrmEditor* editor)
{
  ZolPathElement path;
  PLMIOmbVirtualObjectDescriptor_var context;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetUIActivePath(editor, path)) &&
                     SUCCEEDED(ZolQelPathElementToolbox::ComputeVODFromPathElement(&path, context)),
                 return nullptr);
  return context;
}

HRESULT ZolQelCoordDimTableCmd::AppendAxisSystemInCombo(bool with3D)
{
  const auto message = [](const char* key) { return ZolMsgCatalog::BuildMessage(ClassName(), key); };
  _axisSystems.RemoveAll();  // the user picks points anew after an undo
  ZolListValZolUnicodeString lines{message("2DAXISSYSTEM")};
  ZolIDuiGeoLocationOverload_var earth;
  if (with3D) {
    if (ComputeAxisSystemList() == S_OK) lines.Append(message("3DABSOLUTEAXISNAME"));
    for (int i = 1; i <= _axisSystems.Size(); ++i) {
      const ZolIAlias_var named = _axisSystems[i];
      ZolUnicodeString name;
      // An entry without an alias is removed so that lines and _axisSystems still match. The next
      // entry moves into its place, so i steps back: at i = 2 it becomes 1 and the loop looks at 2
      // again.
      ZOL_CHECK_HANDLER(named, {
        _axisSystems.RemoveAt(i--);
        continue;
      });
      named->GetAlias(name);
      lines.Append(name);
    }
    earth = Get3DReference();
    if (earth) {
      const auto context = GetContext(GetEditor());
      // The origin is converted as a trial; if that fails, the geolocated line is not offered.
      double origin[] = {0, 0, 0};
      if (!context || FAILED(earth->ConvertPoint(context, origin))) earth = nullptr;
    }
    if (earth) lines.Append(message("3DGEOLOCATEDAXISNAME"));
  }

  ZolQelDimTableCreationPanel* const panel = GetPanel();
  ZOL_CHECK_PTR(panel, return E_UNEXPECTED);
  panel->RemoveAxisSystems();
  if (earth) panel->SetGeoLocationOverload(earth);
  for (const ZolUnicodeString& line : lines) panel->AppendAxisSystem(line);
  panel->SetSelectedAxisSystem(earth ? lines.Size() - 1 : lines.Size() > 1);
  return S_OK;
}

int ZolQelCoordDimTableCmd::GetSelectedAxisSystem() const
{
  // Without a panel the 2D system counts as chosen.
  ZOL_CHECK_PTR(GetPanel(), return 0);
  return GetPanel()->GetSelectedAxisSystem();
}

// ---- the table

unsigned char ZolQelCoordDimTableCmd::Action_CreateReferences(void*)
{
  ZOL_CHECK_TRUE(SUCCEEDED(ComputePointCoordinates()), return 1);
  // Emptied on each run because ComputeReferenceCoordinates appends to them.
  _xInReference.RemoveAll();
  _yInReference.RemoveAll();
  if (GetSelectedAxisSystem() == 0)
    ComputeReferenceCoordinates();
  else
    ComputeSpaceCoordinates();
  ZOL_CHECK_PTR(GetPanel(), return 1);
  // Sorting needs the converted values, and labels are given afterwards so that they follow the
  // final order of the rows.
  SortPoints();
  ZolListValZolUnicodeString labels;
  LabelPoints(labels);
  FillTable(labels);
  return 1;
}

void ZolQelCoordDimTableCmd::ComputeReferenceCoordinates()
{
  for (int i = 1; i <= _pointCount; ++i) {
    // A point without view coordinates still gets an entry, made from 0, or the later values would
    // belong to the wrong points.
    double u = 0, v = 0;
    if (i <= _xInView.Size() && i <= _yInView.Size()) Compute2DCoord(_xInView[i], _yInView[i], u, v);
    _xInReference.Append(SetValuesPrecision(u));
    _yInReference.Append(SetValuesPrecision(v));
  }
}

bool ZolQelCoordDimTableCmd::HasSpaceCoordinates() const
{
  return _x.Size() == _pointCount && _y.Size() == _pointCount && _z.Size() == _pointCount;
}

// Overwrites _x, _y and _z in place, so it must run once on fresh values; a second run on the same
// ones would convert them twice.
void ZolQelCoordDimTableCmd::ComputeSpaceCoordinates()
{
  ZOL_ENSURE_TRUE(HasSpaceCoordinates());
  const int number = GetSelectedAxisSystem() - 1;  // 0 is the absolute one
  if (GetPanel()->IsOnEarth())
    ConvertToEarth();
  else if (number >= 1 && number <= _axisSystems.Size())
    ConvertToAxisSystem(number);
  for (ZolRawColldouble* const values : {&_x, &_y, &_z})
    for (double& value : *values) value = SetValuesPrecision(value);
}

void ZolQelCoordDimTableCmd::ConvertToAxisSystem(int number)
{
  ZolMathAxis axis;
  ZOL_ENSURE_TRUE(SUCCEEDED(_axisSystems[number]->GetAxis(axis)));
  const ZolMathTransformation toAxis(axis, ZolMathAxis());
  // The three old values go into a point before Get writes over them, as each new coordinate may
  // depend on all of them.
  for (int i = 1; i <= _pointCount; ++i)
    (toAxis * ZolMathPoint(_x[i], _y[i], _z[i])).Get(_x[i], _y[i], _z[i]);
}

void ZolQelCoordDimTableCmd::ConvertToEarth()
{
  const ZolIDuiGeoLocationOverload_var earth = Get3DReference();
  const auto context = earth ? GetContext(GetEditor()) : nullptr;
  if (!context) return;
  for (int i = 1; i <= _pointCount; ++i) {
    // The conversion works on a copy, so a point that can't be converted keeps its old values.
    double point[] = {_x[i], _y[i], _z[i]};
    ZOL_CHECK_TRUE(earth->ConvertPoint(context, point) == S_OK, continue);
    _x[i] = point[0], _y[i] = point[1], _z[i] = point[2];
  }
}

/** The strategy is remembered in any case. */
void ZolQelCoordDimTableCmd::SortPoints()
{
  const auto processor = ZolTake(GetPanel()->ApplySort());
  ZolUnicodeString message;
  // Nothing is moved unless the user has switched sorting on and CheckTables agrees.
  if (GetPanel()->GetSortCheckState() && processor && processor->CheckTables(message) == S_OK)
    processor->Sort();
}

void ZolQelCoordDimTableCmd::LabelPoints(ZolListValZolUnicodeString& labels)
{
  const auto type = static_cast<ZolReferenceType>(GetPanel()->GetSelectedLabelType());
  for (int i = 1; i <= _pointCount; ++i) {
    // Stays empty for a point without view coordinates, but is appended all the same because
    // FillTable reads labels by the number of the point.
    ZolUnicodeString label;
    // The labels run on from the starting index: with 5 as the start, the third point gets 5 - 1 +
    // 3 = 7.
    if (i <= _xInView.Size() && i <= _yInView.Size())
      DisplayReferences(GetPanel()->GetStartingIndex() - 1 + i, _xInView[i], _yInView[i], label, GetPoint(i),
                        type);
    labels.Append(label);
  }
}

// Ties each coordinate column to the list it shows, for FillTable and for sorting alike. The
// entries point into the lists of this command and hold no copies.
std::array<ZolQelCoordDimTableCmd::Column, 3> ZolQelCoordDimTableCmd::GetColumns() const
{
  const ZolQelDimTableCreationPanel& panel = *GetPanel();
  // hasZ is false whenever the Z column has no list, which keeps FillTable from following a null
  // pointer.
  const bool isInSpace = panel.GetVisibleFlagOfZCoord(), hasZ = isInSpace && panel.GetZColumnCheckState();
  return {{{"X", panel.GetXColumnCheckState(), panel.GetXColumnTitle(), isInSpace ? &_x : &_xInReference},
           {"Y", panel.GetYColumnCheckState(), panel.GetYColumnTitle(), isInSpace ? &_y : &_yInReference},
           {"Z", hasZ, panel.GetZColumnTitle(), isInSpace ? &_z : nullptr}}};
}

// Cells are appended row by row, so they must pass the same tests, in the same order, as the
// titles. With labels, X and Y shown, the second point fills cells 4 to 6.
void ZolQelCoordDimTableCmd::FillTable(const ZolListValZolUnicodeString& labels)
{
  const ZolQelDimTableCreationPanel& panel = *GetPanel();
  _columnTitles = ZolTake(new ZolIStringListImpl);
  _cellValues = ZolTake(new ZolIStringListImpl);
  const bool hasLabels = panel.GetSelectedLabelType() != ZolReferenceNone;
  const auto columns = GetColumns();

  if (hasLabels) _columnTitles->Append(panel.GetLabelColumnTitle());
  if (panel.GetPointNameColumnCheckState()) _columnTitles->Append(panel.GetPointNameColumnTitle());
  for (const Column& column : columns)
    if (column.isShown) _columnTitles->Append(column.title);

  for (int i = 1; i <= _pointCount; ++i) {
    if (hasLabels) _cellValues->Append(labels[i]);
    if (panel.GetPointNameColumnCheckState()) _cellValues->Append(GetPointName(i));
    // A list that is too short yields an empty cell, since leaving it out would shift the cells
    // that follow.
    for (const Column& column : columns)
      if (column.isShown)
        i <= column.numbers->Size() ? SetValueInTable((*column.numbers)[i]) : void(_cellValues->Append(""));
  }
}

// ---- as a table that is sorted

HRESULT ZolQelCoordDimTableCmd::GetTableTypeId(ZolString& id)
{
  id = TableType;
  return S_OK;
}

HRESULT ZolQelCoordDimTableCmd::GetSortOrient(SortOrient& orient, unsigned char& isFixed)
{
  orient = ZolIQelSortableTable::Rows;
  isFixed = 1;
  return S_OK;
}

HRESULT ZolQelCoordDimTableCmd::GetSortableCriteria(ZolListValZolString& ids,
                                                    ZolListValZolUnicodeString& names)
{
  for (const char* id : {"POINTS", "X", "Y", "Z"}) {
    ids.Append(id);
    // The key is built from the id: "X" becomes "XTITLE".
    names.Append(PanelMessage((std::string(id) + "TITLE").c_str()));
  }
  return S_OK;
}

HRESULT ZolQelCoordDimTableCmd::GetSortOrder(const ZolString& criterion, ZolRawCollint& orderTypes)
{
  const bool isText = criterion == "POINTS";
  orderTypes.Append(isText ? 0 : 2);
  orderTypes.Append(isText ? 1 : 3);
  return S_OK;
}

ZolUnicodeString ZolQelCoordDimTableCmd::GetPointName(int item) const
{
  ZolUnicodeString name;
  const ZolIAlias_var named = GetPoint(item);
  ZOL_CHECK_HANDLER(named, return name);
  named->GetAlias(name);
  return name;
}

HRESULT ZolQelCoordDimTableCmd::GetValueAsString(int item, const ZolString& criterion,
                                                 ZolUnicodeString& value)
{
  if (criterion != "POINTS" || item < 1 || item > _pointCount) return E_UNEXPECTED;
  // Tested here because GetPointName gives an empty name for a point without an alias, which could
  // not be told from a real one.
  ZOL_CHECK_HANDLER(ZolIAlias_var(GetPoint(item)), return E_UNEXPECTED);
  value = GetPointName(item);
  return S_OK;
}

HRESULT ZolQelCoordDimTableCmd::GetValueAsDouble(int item, const ZolString& criterion, double& value)
{
  ZOL_CHECK_TRUE(item >= 1 && item <= _pointCount, return E_UNEXPECTED);
  if (!GetPanel()) return E_UNEXPECTED;
  // These are the lists that fill the table, so the order agrees with the rounded numbers shown.
  const auto columns = GetColumns();
  const auto* const column =
      std::ranges::find_if(columns, [&](const Column& one) { return criterion == one.criterion; });
  if (column == columns.end()) return E_UNEXPECTED;
  if (!column->numbers) return value = 0, S_FALSE;  // remembered from 3D: all are equal
  if (item > column->numbers->Size()) return E_UNEXPECTED;
  value = (*column->numbers)[item];
  return S_OK;
}

HRESULT ZolQelCoordDimTableCmd::SwitchesTwoItems(int item, const ZolIQelSortableTable_var& other,
                                                 int otherItem)
{
  // Points can be swapped only within this one table.
  if (!other || !IsEqual(other)) return E_UNEXPECTED;
  const auto has = [this](int place) { return place >= 1 && place <= _pointCount; };
  ZOL_CHECK_TRUE(has(item) && has(otherItem), return E_UNEXPECTED);
  _points.Swap(item, otherItem);
  // Lists indexed by point must follow _points, or a point would get the coordinates of another; a
  // new list of this kind has to be added here. One that does not reach both places, such as an
  // empty one, is left alone.
  for (ZolRawColldouble* const values : {&_xInView, &_yInView, &_x, &_y, &_z, &_xInReference, &_yInReference})
    if (std::max(item, otherItem) <= values->Size()) values->Swap(item, otherItem);
  return S_OK;
}

/*
 * Lines new tables up with what they were placed on, and lets the user change this by a bar and by
 * arrows at the anchors. One shared manager holds the tables and, in lists that count from 1, how
 * each was placed. SetAcquisitions fills these lists and must come before SetListOfObject, which
 * checks and uses them; CreateBarViewAndRedArrowManip comes after both. A change in the bar or at
 * an arrow places, sizes or mirrors the tables and then reaches the listeners through EndChange.
 * End takes the bar and the arrows down and drops the manager.
 */
#include "ZolQelPositioningManager.h"

#include <numeric>

#include "ZolAnnotationCorners.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftElementWithStyle.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIDuiElementAssociation.h"
#include "ZolIModelEvents.h"
#include "ZolIVisProperties.h"
#include "ZolJournal.h"
#include "ZolPathElement.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelTableBarViewController.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableOrientationManipAgent.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolQelTableSplitDlg.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolSO.h"
#include "ZolTableAcquisition.h"
#include "ZolTableHold.h"

ZOL_REGISTER(ZolQelPositioningManager, Implementation, ZolCommand, "ZolNull");

typedef ZolQelTableCreationToolbox Toolbox;

// ---- life

ZolOwned<ZolQelPositioningManager> ZolQelPositioningManager::s_manager;

ZolQelPositioningManager::ZolQelPositioningManager() : ZolCommand(nullptr, "") {}
ZolQelPositioningManager::~ZolQelPositioningManager() = default;

// Without create the result is null as long as there is no manager, so callers that only look for
// one must check it.
ZolQelPositioningManager* ZolQelPositioningManager::GetManager(unsigned char create)
{
  if (create && !s_manager) s_manager = new ZolQelPositioningManager;
  return s_manager;
}

// Drops the manager alone; End hides the bar and removes the arrows before it.
void ZolQelPositioningManager::DeleteManager() { s_manager = nullptr; }

void ZolQelPositioningManager::End()
{
  if (!s_manager) return;
  s_manager->DestroyBarViewAndRedArrowManip();
  s_manager->DeleteManager();
}

void ZolQelPositioningManager::LeaveToHandles(ZolFrmEditor* editor)
{
  // One table that gets handles in this editor is enough to keep the manager. With no tables at
  // all, none_of is true and the manager ends.
  if (s_manager && std::ranges::none_of(s_manager->_objects, [editor](const Object& object) {
        return ZolQelAnchorPointManager::GetsHandles(editor, object.table);
      }))
    End();
}

// ---- who listens

HRESULT ZolQelPositioningManager::AddListener(ZolCommand* listener)
{
  ZOL_CHECK_PTR(listener, return E_UNEXPECTED);
  _listeners.push_back(listener);
  return S_OK;
}

HRESULT ZolQelPositioningManager::RemoveListener(ZolCommand* listener)
{
  // Takes out each entry of the listener, so one call is enough even if it was added twice. An
  // unknown listener is no error.
  std::erase_if(_listeners, [listener](ZolCommand* each) { return each == listener; });
  return S_OK;
}

ZolNotification* ZolQelPositioningManager::GetChangeBalloonModeNotification()
{
  return GetOwnNotification<ZolQelTableBalloonModeChangeNotification>();
}

ZolNotification* ZolQelPositioningManager::GetChangeOrientationManipNotification()
{
  return GetOwnNotification<ZolQelTableOrientationManipChangeNotification>();
}

void ZolQelPositioningManager::EndChange(ZolNotification* notification)
{
  bool isHeard = false;
  // Goes through a copy of the list, since a listener may add or remove listeners while it handles
  // the notification.
  for (ZolCommand* const listener : std::vector(_listeners)) {
    if (!notification || !listener) continue;
    SendNotification(listener, notification);
    isHeard = true;
  }
  // Else a transition of the listener makes the step.
  if (!isHeard) ZolQelCreateLocalUndo::Create(ClassName(), "UndoTitle");
}

// ---- hand-over

/** Of the rows or columns that run along the reference: what the fonts of their cells need. */
static HRESULT GetListOfMinimumCellSizes(const ZolIDrwTable_var& table, int constraintType,
                                         ZolRawColldouble& sizes)
{
  int rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfRows(rows)) && SUCCEEDED(table->GetNumberOfColumns(columns)),
                 return E_UNEXPECTED);
  const bool areRows = constraintType == ZolTableRowsFixed;
  // Each row or column starts at 0 and keeps that when none of its cells has a text that can be
  // measured.
  for (int i = 0; i < (areRows ? rows : columns); ++i) sizes.Append(0);
  for (int row = 1; row <= rows; ++row)
    for (int column = 1; column <= columns; ++column) {
      void* found = nullptr;
      table->GetCellObject(row, column, ZolIDrwTextProperties::ClassId(), &found);
      const auto text = ZolTake(static_cast<ZolIDrwTextProperties*>(found));
      ZOL_CHECK_HANDLER(text, continue);
      ZolUnicodeString font;
      double fontSize = 0, height = 0, width = 0;
      unsigned char bold = 0, italic = 0;
      text->GetFontName(font);
      text->GetFontSize(fontSize);
      text->GetBold(bold);
      text->GetItalic(italic);
      if (FAILED(Toolbox::GetCellSizeForFont(font, fontSize, bold, italic, height, width))) continue;
      // Counts from 1, like the rows and columns. The largest need wins: cells of one row that
      // need heights of 4 and 6 give 6.
      double& size = sizes[areRows ? row : column];
      size = std::max(size, areRows ? height : width);
    }
  return S_OK;
}

// Splits the acquisitions into parallel lists, replacing the earlier ones. Entry i + 1 belongs to
// _objects[i], so the order must be that of the paths given to SetListOfObject.
void ZolQelPositioningManager::SetAcquisitions(const std::vector<ZolTableAcquisition>& acquisitions)
{
  _constraintTypes = _preOrientations = {};
  _lengths = {};
  _positions = _extremities = {};
  for (const ZolTableAcquisition& acquisition : acquisitions) {
    _constraintTypes.Append(acquisition.constraint);
    _preOrientations.Append(acquisition.preOrientation);
    _lengths.Append(acquisition.length);
    _positions.Append(acquisition.position);
    _extremities.Append(acquisition.extremity);
  }
}

// Matters only for the pieces of a split table. Any mode but the vertical one puts them side by
// side. The distance is meant on the sheet; OrientSplitTablesAccordingToAnchorPoint converts it.
HRESULT ZolQelPositioningManager::SetSplitOptionDestributionData(ZolQelTableDistributeMode mode,
                                                                 double distance)
{
  _isStacked = mode == ZolQelDistributeVertical;
  _distance = distance;
  return S_OK;
}

HRESULT ZolQelPositioningManager::SetListOfObject(ZolSO* objects)
{
  ZOL_CHECK_PTR(objects, return E_UNEXPECTED);
  _objects.clear();
  _pieces.clear();
  std::vector<ZolVar<ZolPathElement>> paths = objects->GetPaths();
  // Only the first path of a split table becomes an object with arrows and sizes of its own; the
  // others are pieces that follow it. Three paths thus give one object and two pieces, and need
  // one acquisition.
  if (_style & OfOneSplitTable && paths.size() > 1) {
    for (std::size_t i = 1; i < paths.size(); ++i)
      _pieces.push_back(paths[i]->FindElement(ZolIDrwTable::ClassId()));
    paths.resize(1);
  }
  const int count = static_cast<int>(paths.size());
  ZOL_CHECK_TRUE(count && _constraintTypes.Size() == count && _lengths.Size() == count, return E_UNEXPECTED);
  for (int i = 0; i < count; ++i) {
    Object object{paths[i], paths[i]->FindElement(ZolIDrwTable::ClassId())};
    const ZolIDrwTableModel_var model = object.table;
    ZOL_CHECK_HANDLER(model, return E_UNEXPECTED);
    // These sizes are kept as the table's own: UpdateCellSizeAsChangedMode stretches from them and
    // goes back to them when the table leaves the reference.
    model->GetRowHeights(object.heights);
    model->GetColumnWidths(object.widths);
    object.fit = GetConstraintFit(object.table, _constraintTypes[i + 1], _lengths[i + 1]);
    if (const ZolIModelEvents_var events = object.table)
      AddCallback(events->GetDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                  &ZolQelPositioningManager::OnTableEvent);
    _objects.push_back(std::move(object));
  }
  return S_OK;
}

void ZolQelPositioningManager::OnTableEvent(const char*, void*, ZolNotification*, void*, int)
{
  // End drops this manager, so nothing of it may be used afterwards; hence the immediate return.
  if (std::any_of(_objects.begin(), _objects.end(),
                  [](const Object& object) { return object.table->IsNull(); }))
    return End();
  if (_bar) _bar->UpdateFromLightModel();
  for (std::size_t i = 0; i < _objects.size(); ++i) UpdateArrows(i);
}

// Tells whether the cells can be made to fill the length. With least sizes of 5, 5 and 8, a length
// of 15 is TooShort and one of 18 Fits; from the Limit tolerance upwards it is TooLong. Free
// tables, split tables and those that can't be measured count as TooShort. Only a table that Fits
// is ever resized.
int ZolQelPositioningManager::GetConstraintFit(const ZolIDrwTable_var& table, int constraintType,
                                               double length) const
{
  if (constraintType == ZolTableFree || _style & OfOneSplitTable) return Toolbox::TooShort;
  if (length >= ZolQozTolerances(table).GetTolerance(ZolQozTolerances::Limit)) return Toolbox::TooLong;
  ZolRawColldouble sizes;
  if (FAILED(GetListOfMinimumCellSizes(table, constraintType, sizes))) return Toolbox::TooShort;
  return std::accumulate(sizes.begin(), sizes.end(), 0.0) > length ? Toolbox::TooShort : Toolbox::Fits;
}

// ---- the user's means

HRESULT ZolQelPositioningManager::CreateBarViewAndRedArrowManip()
{
  const int count = static_cast<int>(_objects.size());
  ZOL_CHECK_TRUE(_style & (WithBar | WithArrows) && count, return E_UNEXPECTED);
  // The lists are read by position later on, so each must have exactly one entry for each table.
  for (const int entries : {_constraintTypes.Size(), _preOrientations.Size(), _lengths.Size(),
                            _positions.Size(), _extremities.Size()})
    ZOL_CHECK_TRUE(entries == count, return E_UNEXPECTED);
  if (_style & WithBar) {
    _bar = new ZolQelTableBarViewController(this, _preferenceName);
    // Stays hidden until it has its constraint, path and table. For a free or too long last table
    // it is never shown, but GetMode still asks it.
    _bar->SetVisibility(0);
    // There is one bar for all tables, and it takes its constraint, path and model from the last
    // one.
    const Object& last = _objects.back();
    const int type = _constraintTypes[count];
    if (type != ZolTableFree && last.fit != Toolbox::TooLong) {
      // The mode may give way to the constraint before anything is placed by it.
      ZOL_CHECK_TRUE(SUCCEEDED(_bar->SetConstraint(last.fit, type, _lengths[count])), return E_UNEXPECTED);
      // The same mode twice: tables on the reference are stretched, while those on the indication
      // are only moved, as there is no reference to leave and no style to restore.
      PlaceObjects(GetMode(), GetMode());
      _bar->SetFactoryPath(*last.path);
      ZOL_CHECK_TRUE(SUCCEEDED(_bar->SetLightModel(last.table)) && SUCCEEDED(_bar->SetVisibility(1)),
                     return E_UNEXPECTED);
      AddAnalyseNotificationCB(_bar, ZolQelTableBalloonModeChangeNotification::ClassName(),
                               &ZolQelPositioningManager::CB_ChangeMode);
    }
    UpdateLinks(GetMode());
  }
  if (_style & WithArrows) CreateArrows();
  // Comes last because it reads the anchor and the places that the steps above may have changed.
  OrientSplitTablesAccordingToAnchorPoint();
  return S_OK;
}

void ZolQelPositioningManager::CreateArrows()
{
  for (std::size_t i = 0; i < _objects.size(); ++i) {
    Object& object = _objects[i];
    // A table on a hot point of something else hangs as the hot point asks.
    ZolIDrwAssociativePosition_var link;
    ZolBaseUnknown_var reference;
    object.table->GetAssociativePosition(link);
    if (link) link->GetElement(reference);
    // A hot point of another table is the exception: there the arrows are offered all the same.
    if (link && link->GetProjectingMode() == ZolAssOnHotPoint && !ZolIDrwTable_var(reference)) continue;
    object.arrows = new ZolQelTableOrientationManipAgent(object.table, object.path);
    object.arrows->SetFather(this);
    AddAnalyseNotificationCB(object.arrows, ZolQelTableOrientationManipChangeNotification::ClassName(),
                             &ZolQelPositioningManager::CB_ChangeOrientationManip);
    // A new agent has no arrows until its type is set.
    UpdateArrows(i);
  }
}

/** On an annotation, a table that is lined up keeps the place that this gives it. */
void ZolQelPositioningManager::UpdateLinks(int mode)
{
  for (const Object& object : _objects) {
    ZolIDrwAssociativePosition_var link;
    ZolBaseUnknown_var reference;
    object.table->GetAssociativePosition(link);
    if (link) link->GetElement(reference);
    if (ZolIDuiElementAssociation_var(reference))
      link->SetPositioningBehavior(mode == ZolTableOnIndication ? ZolAssOnAnnotation : ZolAssKeepPlace);
  }
}

// The tables, their acquisitions and the listeners stay, so the bar and the arrows can be created
// again.
HRESULT ZolQelPositioningManager::DestroyBarViewAndRedArrowManip()
{
  ZOL_CHECK_TRUE(_style & (WithBar | WithArrows), return E_UNEXPECTED);
  if (_bar) _bar->SetVisibility(0);
  _bar = nullptr;
  for (Object& object : _objects) object.arrows = nullptr;
  return S_OK;
}

// Without a bar the tables count as placed on the indication, so that UpdateArrows treats them as
// not bound to the reference.
int ZolQelPositioningManager::GetMode() const { return _bar ? _bar->GetBalloonMode() : ZolTableOnIndication; }

void ZolQelPositioningManager::CB_ChangeMode(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const change = ZolSysDynamicCast<ZolQelTableBalloonModeChangeNotification>(notification);
  ZOL_ENSURE_PTR(change && _bar);
  // The old mode comes from the bar, so it must be read before the bar is switched below.
  const int mode = change->mode, oldMode = GetMode();
  // Choosing the present mode again moves nothing and makes no undo step.
  if (mode == oldMode) return;
  // The bar goes back and forth with the tables.
  const auto show = [manager = ZolWeakPointer<ZolQelPositioningManager>(this)](int shown) {
    return [manager, shown] {
      // The step may be undone after the manager or its bar is gone; then there is nothing to
      // switch.
      if (ZolQelPositioningManager* const living = manager; living && living->_bar)
        living->_bar->SetBalloonMode(shown);
    };
  };
  ZolJournal::Record(_objects[0].table->GetImpl(), show(oldMode), show(mode));
  PlaceObjects(oldMode, mode);
  UpdateLinks(mode);
  // Must precede UpdateArrows, which gets the mode from the bar through GetMode.
  _bar->SetBalloonMode(mode);
  for (std::size_t i = 0; i < _objects.size(); ++i) UpdateArrows(i);
  auto* const own = ZolSysDynamicCast<ZolQelTableBalloonModeChangeNotification>(
      FindOwnNotification(ZolQelTableBalloonModeChangeNotification::MetaObject()));
  // Listeners read the new mode from the manager's own notification, not from that of the bar. If
  // there is none, EndChange makes the undo step itself.
  if (own) own->mode = TableCreationMode(mode);
  EndChange(own);
}

void ZolQelPositioningManager::CB_ChangeOrientationManip(ZolCommand*, ZolNotification* notification, void*)
{
  const auto* const change = ZolSysDynamicCast<ZolQelTableOrientationManipChangeNotification>(notification);
  ZOL_ENSURE_PTR(change);
  // Concerns only the pieces of a split table; for other tables just the notification or the undo
  // step remains.
  UpdateAssociativeTablesForAnchorPointChange(change->flag);
  EndChange(FindOwnNotification(ZolQelTableOrientationManipChangeNotification::MetaObject()));
}

// ---- geometry

static ZolDrwAnchorPoint GetAnchor(const ZolIDrwTable_var& table)
{
  ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
  table->GetAnchorPoint(&anchor);
  return anchor;
}

void ZolQelPositioningManager::PlaceObjects(int oldMode, int mode)
{
  const ZolMathPoint2D start = _objects[0].table->GetPosition();
  for (std::size_t i = 0; i < _objects.size(); ++i) {
    const int entry = static_cast<int>(i) + 1;
    // On the indication the table stands where the user pointed, otherwise at the end of the line
    // or side from which it hangs.
    const ZolMathPoint2D& place = (mode == ZolTableOnIndication ? _positions : _extremities)[entry];
    _objects[i].table->SetPosition(place.GetX(), place.GetY());
    UpdateCellSizeAsChangedMode(oldMode, mode, i);
  }
  // The pieces make the same move as the first table: if that went from (10, 20) to (15, 40), each
  // piece shifts by (5, 20) and the gaps between them stay.
  const ZolMathVector2D move = _objects[0].table->GetPosition() - start;
  for (const ZolIDrwTable_var& piece : _pieces) {
    piece->Translate(move.GetX(), move.GetY());
    ZolDfsVisuEventsToolbox::DispatchModify(piece);
  }
}

// Only tables that Fit change here. Going onto the reference stretches them to its length; leaving
// it gives them back their style and kept sizes. Between two modes off the reference only the
// display is refreshed.
HRESULT ZolQelPositioningManager::UpdateCellSizeAsChangedMode(int oldMode, int mode, std::size_t i)
{
  const Object& object = _objects[i];
  ZolRawColldouble heights = object.heights, widths = object.widths;
  if (object.fit != Toolbox::Fits) {
    // It keeps its size.
  } else if (mode == ZolTableOnReference) {
    const int entry = static_cast<int>(i) + 1;
    const bool areRows = _constraintTypes[entry] == ZolTableRowsFixed;
    // Across the reference they stay as they are: the texts may have changed meanwhile.
    const ZolIDrwTableModel_var model = object.table;
    ZolRawColldouble& across = areRows ? widths : heights;
    across = {};
    areRows ? model->GetColumnWidths(across) : model->GetRowHeights(across);
    // Starts from the kept sizes, not the present ones, so that repeated stretching doesn't add
    // up.
    if (FAILED(Toolbox::StretchSizesToLength(_lengths[entry], areRows ? heights : widths)))
      return E_UNEXPECTED;
    if (FAILED(Toolbox::ApplyCellSizesToTable(object.table, heights, widths))) return E_UNEXPECTED;
    UpdateAnchorPointForConstraintOnRef(i);
  } else if (oldMode == ZolTableOnReference) {
    // Kept and set again below, so that applying the style can't change the corner on which the
    // table stands.
    const ZolDrwAnchorPoint anchor = GetAnchor(object.table);
    const ZolIDftElementWithStyle_var styled = object.table;
    const ZolIDftStyle_var style = Toolbox::GetTableStyle();
    ZOL_CHECK_TRUE(styled && style, return E_UNEXPECTED);
    styled->ApplyStyle(style, 0, 1);
    const ZolIDrwPropTBManager_var toolbar = ZolFrmEditor::GetCurrentEditor();
    ZOL_CHECK_HANDLER(toolbar, return E_UNEXPECTED);
    if (toolbar->IsActive()) {
      ZOL_CHECK_TRUE(SUCCEEDED(toolbar->ApplyGraphicProperties(object.table, ZolVisLines, ZolVisAll, 0)),
                     return E_UNEXPECTED);
      toolbar->ApplyTextProperties(object.table, 1, 0);
    }
    object.table->SetAnchorPoint(anchor);
    // Comes after the style and the text properties, so that the kept sizes have the last word.
    Toolbox::ApplyCellSizesToTable(object.table, heights, widths);
  }
  ZolDfsVisuEventsToolbox::DispatchModify(object.table);
  return S_OK;
}

void ZolQelPositioningManager::UpdateAnchorPointForConstraintOnRef(std::size_t i)
{
  const ZolIDrwTable_var& table = _objects[i].table;
  const int preOrientation = _preOrientations[static_cast<int>(i) + 1];
  // Relies on the order of the enumeration: only the values from ZolTableBelow to
  // ZolTableAtBottomLeft call for another anchor; with others the table keeps its own.
  if (preOrientation < ZolTableBelow || preOrientation > ZolTableAtBottomLeft) return;
  table->SetAnchorPoint(ZolDrwAnchorPoint(ZolGetAnchorOnReference(preOrientation, GetAnchor(table))));
}

void ZolQelPositioningManager::UpdateArrows(std::size_t i)
{
  const int entry = static_cast<int>(i) + 1;
  // CreateArrows leaves out some tables, and these have no agent.
  if (!_objects[i].arrows) return;
  // A table that doesn't fit was not stretched along the reference, so it is treated as not bound
  // to it even in that mode.
  const bool isOnReference = GetMode() == ZolTableOnReference && _objects[i].fit == Toolbox::Fits;
  _objects[i].arrows->SetManipulatorType(
      ZolGetTableArrows(_preOrientations[entry], _constraintTypes[entry], isOnReference));
}

// ---- pieces of a split table

ZolMathDirection2D ZolQelPositioningManager::GetRowOfPieces() const
{
  const ZolAnnotationCorners frame(_objects[0].table);
  return _isStacked ? frame.GetHeight() : frame.GetWidth();
}

// Lines the pieces up on the other side of the first table when its anchor is at the bottom
// (stacked) or at the right (side by side), so that they lead away from the anchor. With other
// anchors they stay where they are.
void ZolQelPositioningManager::OrientSplitTablesAccordingToAnchorPoint()
{
  if (_pieces.empty() || _constraintTypes[1] == ZolTableFree) return;
  const int preOrientation = _preOrientations[1];
  if (preOrientation < ZolTableBelow || preOrientation > ZolTableAtBottomLeft) return;
  const int anchor = GetAnchor(_objects[0].table);
  const bool isAtRight = anchor == ZolDrwAnchorTopRight || anchor == ZolDrwAnchorBottomRight;
  const bool isAtBottom = anchor == ZolDrwAnchorBottomLeft || anchor == ZolDrwAnchorBottomRight;
  if (_isStacked ? !isAtBottom : !isAtRight) return;

  const ZolMathVector2D away = GetRowOfPieces() * (_isStacked ? 1 : -1);
  ZolMathVector2D onSheet = away;
  ZolQozCoordConverter(_objects[0].path).LeafToTop(onSheet);
  // Converts the distance from the sheet to the view: if a unit vector of the view is 2 long on
  // the sheet, a distance of 10 becomes 5.
  const double distance = _distance / onSheet.Norm();
  ZolAnnotationCorners previous(_objects[0].table);
  for (const ZolIDrwTable_var& piece : _pieces) {
    const ZolAnnotationCorners frame(piece);
    const ZolMathVector2D gap =
        _isStacked ? previous.topLeft - frame.bottomLeft : previous.bottomLeft - frame.bottomRight;
    // Side by side, away is (-1, 0). With the previous left edge at x = 100 and the right edge of
    // the piece at 150, gap * away is 50; a distance of 10 makes the move 60, and the piece ends
    // at 90. Only the part along the row counts, so the piece doesn't shift across it.
    const ZolMathVector2D move = away * (gap * away + distance);
    piece->Translate(move.GetX(), move.GetY());
    ZolDfsVisuEventsToolbox::DispatchModify(piece);
    // Read again after the move, since the next piece lines up with the new place of this one.
    previous = ZolAnnotationCorners(piece);
  }
}

void ZolQelPositioningManager::UpdateAssociativeTablesForAnchorPointChange(bool isUpsideDown)
{
  const ZolMathPoint2D first = _objects[0].table->GetPosition();
  const ZolDrwAnchorPoint anchor = GetAnchor(_objects[0].table);
  const ZolMathVector2D row = GetRowOfPieces();
  for (const ZolIDrwTable_var& piece : _pieces) {
    const ZolMathPoint2D place = piece->GetPosition();
    // Mirrors the place about the first table along the row: with the first at x = 100 and a piece
    // at 160, the product is -60 and the piece goes to 160 - 120 = 40. Its offset across the row
    // is unchanged.
    const ZolMathPoint2D opposite = place + row * (2 * ((first - place) * row));
    // Pieces change sides only when the table is turned along their row: upside down when stacked,
    // sideways when side by side. In the other two cases they just take over the anchor.
    if (isUpsideDown == _isStacked) piece->SetPosition(opposite.GetX(), opposite.GetY());
    piece->SetAnchorPoint(anchor);
    ZolDfsVisuEventsToolbox::DispatchModify(piece);
  }
}

/*
 * Lets the user choose by moving the cursor to which side of a reference point a table opens, and
 * supplies the lines for its preview. The path and the cell sizes are handed in first; the preview
 * fails without sizes. On a move, Condition_ValidMove decides whether the cursor is far enough
 * from the reference, and Action_UpdateData then stores the orientation. GetTableData turns that
 * orientation into an anchor point, whereas the preview depends on the orientation fixed
 * beforehand and not on the cursor.
 */
#include "ZolQelTableOrientationAgent.h"

#include "Zol2DPointIndication.h"
#include "ZolIDftStyleManager.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQesToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolQelTableOrientationAgent, Implementation, ZolStateCommand, "ZolNull");

ZolQelTableOrientationAgent::ZolQelTableOrientationAgent(const ZolString& name)
    : ZolStateCommand(name, NoUndoStep, ZolOwnedCommand)
{}

ZolQelTableOrientationAgent::~ZolQelTableOrientationAgent() = default;

void ZolQelTableOrientationAgent::BuildGraph()
{
  typedef ZolQelTableOrientationAgent Self;
  // The indication is given the address of the member, so the path set before the graph is built
  // is used here.
  _indication = new Zol2DPointIndication(&_contextPath);
  _indication->SetMoveMode();
  _indication->SetBehavior(NoUndoStep);
  ZolDialogState* const state = GetInitialState("InitialState");
  state->AddDialogAgent(_indication);
  // The action runs when a point has been indicated and the move is valid, so a small move leaves
  // the orientation unchanged.
  AddTransition(state, nullptr,
                AndCondition(IsOutputSetCondition(_indication), Condition(&Self::Condition_ValidMove)),
                Action(&Self::Action_UpdateData));
}

// ---- what the command knows

HRESULT ZolQelTableOrientationAgent::SetContextPath(const ZolPathElement& path)
{
  _contextPath = path;
  // Before BuildGraph there is no indication yet; it then gets the path when it is created.
  if (_indication) _indication->SetPath(&_contextPath);
  return S_OK;
}

HRESULT ZolQelTableOrientationAgent::SetCellSize(const ZolRawColldouble& heights,
                                                 const ZolRawColldouble& widths)
{
  // The preview reads the first height and the first width, so neither list may be empty. On
  // refusal the earlier sizes remain.
  ZOL_CHECK_TRUE(heights.Size() && widths.Size(), return E_UNEXPECTED);
  _heights = heights;
  _widths = widths;
  return S_OK;
}

HRESULT ZolQelTableOrientationAgent::GetTableData(ZolMathPoint2D& point, ZolDrwAnchorPoint& anchor, int& rows,
                                                  int& columns, ZolRawColldouble& heights,
                                                  ZolRawColldouble& widths) const
{
  // Indexed by _orientation, so the order must stay in step with the values of that enumeration.
  // An entry names the corner of the table that lies on the reference point.
  constexpr ZolDrwAnchorPoint Anchors[] = {ZolDrwAnchorBottomRight, ZolDrwAnchorBottomLeft,
                                           ZolDrwAnchorTopRight, ZolDrwAnchorTopLeft};
  point = _reference;
  anchor = Anchors[_orientation];
  rows = _heights.Size();
  columns = _widths.Size();
  heights = _heights;
  widths = _widths;
  return S_OK;
}

// ---- the cursor

unsigned char ZolQelTableOrientationAgent::Condition_ValidMove(void*)
{
  constexpr double Near = 10;  // pixels, in both directions
  const ZolViewer* const viewer = ZolQesToolbox::GetViewerFromCurrentWindow();
  ZOL_CHECK_PTR(viewer, return false);
  // The flat viewpoint is preferred; the one in space serves when there is no flat one, with the
  // point placed at height 0.
  const Zol2DViewpoint* const flat = viewer->GetMain2DViewpoint();
  const Zol3DViewpoint* const space = viewer->GetMain3DViewpoint();
  ZOL_CHECK_PTR(flat || space, return false);
  float width, height;
  viewer->GetGraphicSize(width, height);
  const ZolQozCoordConverter converter(&_contextPath);
  // Takes the point by value because LeafToTop converts in place, and the reference must not
  // change.
  const auto getPixel = [&](ZolMathPoint2D point) {
    converter.LeafToTop(point);
    float x = 0, y = 0;
    if (flat)
      flat->ComputePixelFromModel(ZolMathPoint2Df(point), x, y, width, height);
    else
      space->ComputePixelFromModel(ZolMathPointf(ZolMathPoint(point.GetX(), point.GetY(), 0)), x, y, width,
                                   height);
    return ZolMathPoint2D(x, y);
  };
  const ZolMathVector2D way =
      getPixel(ZolMathPoint2D(_indication->GetX(), _indication->GetY())) - getPixel(_reference);
  // Measured in pixels, so the threshold looks the same at any zoom. An offset of (10, -10) is
  // still near, (11, 0) is valid: one direction beyond the limit is enough.
  if (std::abs(way.GetX()) > Near || std::abs(way.GetY()) > Near) return true;
  OnModify();
  return false;
}

unsigned char ZolQelTableOrientationAgent::Action_UpdateData(void*)
{
  ZolMathPoint2D reference = _reference, cursor(_indication->GetX(), _indication->GetY());
  // With reference 1 the two points are compared as they are. Otherwise both are brought to the
  // top of the path and turned by the angle of the style, so that left and above are judged along
  // the table's own directions.
  if (_orientationReference != 1) {
    const ZolQozCoordConverter converter(&_contextPath);
    converter.LeafToTop(reference);
    converter.LeafToTop(cursor);
    if (FAILED(ZolQelTableCreationToolbox::RotateByStyleAngle(reference, cursor))) return false;
  }
  // An orientation fixed beforehand settles one direction and the cursor the other. With
  // ZolTableRightOf and a cursor to the upper left, isRight is true by the setting and isAbove by
  // the cursor, which gives ZolTableUpRight. A cursor exactly on the reference counts as left and
  // above.
  const bool isRight = _preOrientation == ZolTableRightOf ||
                       (_preOrientation != ZolTableLeftOf && cursor.GetX() > reference.GetX());
  const bool isAbove = _preOrientation == ZolTableAbove ||
                       (_preOrientation != ZolTableBelow && cursor.GetY() >= reference.GetY());
  _orientation = isAbove ? (isRight ? ZolTableUpRight : ZolTableUpLeft)
                         : (isRight ? ZolTableDownRight : ZolTableDownLeft);
  return true;
}

// ---- what is drawn

namespace {

/** The lines along the rows, and those along the columns. */
struct Lines {
  // References, so that what the helpers append lands in the lists of the caller.
  ZolListValZolMathPoint2D &rows, &columns;
};

void Draw(ZolListValZolMathPoint2D& lines, const ZolMathPoint2D& from, const ZolMathPoint2D& to)
{
  // Two points in a row make one segment; a list must therefore be filled in pairs.
  lines.Append(from);
  lines.Append(to);
}

/** One cell in each quarter. */
void DrawQuarters(const Lines& lines, const ZolMathPoint2D& centre, const ZolMathVector2D& width,
                  const ZolMathVector2D& height)
{
  // Three lines each way, at plus one, zero and minus one cell from the centre, enclose two by two
  // cells.
  for (const int i : {1, 0, -1}) {
    Draw(lines.rows, centre - width + height * i, centre + width + height * i);
    Draw(lines.columns, centre - width * i + height, centre - width * i - height);
  }
}

/** All rows, on both sides of the start. */
void DrawRows(const Lines& lines, const ZolMathPoint2D& start, const ZolMathVector2D& width,
              const ZolMathVector2D& down, const ZolRawColldouble& heights)
{
  // The end moves on by one row at a time. Three rows give three lines in the loop and a fourth
  // after it, which closes the last row.
  ZolMathPoint2D end = start;
  for (const double size : heights) {
    Draw(lines.rows, end - width, end + width);
    end += down * size;
  }
  Draw(lines.rows, end - width, end + width);
  // The two outer edges; no line is drawn down the middle, because the table may still go to
  // either side.
  Draw(lines.columns, start - width, end - width);
  Draw(lines.columns, start + width, end + width);
}

/** All columns, above the start and below it. */
void DrawColumns(const Lines& lines, const ZolMathPoint2D& start, const ZolMathVector2D& height,
                 const ZolMathVector2D& across, const ZolRawColldouble& widths)
{
  // The same as for rows with the directions exchanged: a line before each column, one after the
  // last, then the two outer edges.
  ZolMathPoint2D end = start;
  for (const double size : widths) {
    Draw(lines.columns, end - height, end + height);
    end += across * size;
  }
  Draw(lines.columns, end + height, end - height);
  Draw(lines.rows, start + height, end + height);
  Draw(lines.rows, start - height, end - height);
}

}  // namespace

HRESULT ZolQelTableOrientationAgent::GetTableDataForVisu(ZolListValZolMathPoint2D& first,
                                                         ZolListValZolMathPoint2D& second) const
{
  const ZolIDftStyle_var style = ZolQelTableCreationToolbox::GetTableStyle();
  double angle = 0;
  ZOL_CHECK_TRUE(style && SUCCEEDED(style->GetParameter("Angle", 1, angle)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_heights.Size() && _widths.Size(), return E_UNEXPECTED);
  const ZolMathAxis2D axes =
      ZolQelTableCreationToolbox::GetAxes(_contextPath, _reference, _orientationReference, angle);
  // True for above and left of. Both directions are then reversed, so the same drawing code works:
  // for ZolTableAbove the vector up points down, and the -up handed to DrawRows makes the rows
  // grow upwards.
  const bool isMirrored = _preOrientation != ZolTableAnywhere && _preOrientation != ZolTableBelow &&
                          _preOrientation != ZolTableRightOf;
  const ZolMathVector2D right = axes.GetFirstDirection() * (isMirrored ? -1 : 1),
                        up = axes.GetSecondDirection() * (isMirrored ? -1 : 1);
  // The lists count from 1, so this is the first column and the first row. They give the extent
  // across the direction in which the table grows.
  const ZolMathVector2D width = right * _widths[1], height = up * _heights[1];

  const Lines lines{first, second};
  switch (_preOrientation) {
    case ZolTableAnywhere: DrawQuarters(lines, axes.GetOrigin(), width, height); break;
    case ZolTableBelow:
    case ZolTableAbove: DrawRows(lines, axes.GetOrigin(), width, -up, _heights); break;
    case ZolTableLeftOf:
    case ZolTableRightOf: DrawColumns(lines, axes.GetOrigin(), height, right, _widths); break;
    default: break;
  }
  return S_OK;
}

/*
 * Does the geometry and the link handling for aligning views. GetDataFromSelection reduces a
 * picked element to a point or a line in sheet coordinates, the system in which the AlignViews
 * overloads then work. Those with a point and a line project one onto the other and end in the
 * overload for two points, which does the actual shift; two lines may need a turn instead.
 * BreakAssociativity and SetGenerativeAlgoPosOnMakeUp prepare the view and belong before the move.
 */
#include "ZolQelAlignViewService.h"

#include "ZolAnnSelection.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIAnnCallout.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwCallout.h"
#include "ZolIProjection.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolIQesContextSpecific.h"
#include "ZolISection.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolJournal.h"
#include "ZolMath3D.h"
#include "ZolQozTolerances.h"

// ---- placing

HRESULT ZolQelAlignViewService::GetViewPosition(const ZolIDftViewPositioning_var& view,
                                                ZolMathPoint2D& position, double& angle)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  position = view->GetPosition();
  angle = view->GetAngle();
  return S_OK;
}

// The position is set first, so when SetAngle fails the new position is already in place.
HRESULT ZolQelAlignViewService::SetViewPosition(const ZolIDftViewPositioning_var& view,
                                                const ZolMathPoint2D& position, double angle)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(view->SetPosition(position)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(view->SetAngle(angle)), return E_UNEXPECTED);
  return S_OK;
}

// Shifts the view without turning it and moves point along, so the caller knows where it now lies.
// With reference (10, 4) and point (7, 9) the shift is (3, -5): a view at (100, 50) goes to (103,
// 45), and point becomes (10, 4).
HRESULT ZolQelAlignViewService::AlignViews(const ZolIDftViewPositioning_var&,
                                           const ZolIDftViewPositioning_var& view, ZolMathPoint2D& reference,
                                           ZolMathPoint2D& point)
{
  ZolMathPoint2D position;
  double angle = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(GetViewPosition(view, position, angle)), return E_UNEXPECTED);
  const ZolMathVector2D shift = reference - point;
  ZOL_CHECK_TRUE(SUCCEEDED(SetViewPosition(view, position + shift, angle)), return E_UNEXPECTED);
  point += shift;
  return S_OK;
}

HRESULT ZolQelAlignViewService::AlignViews(const ZolIDftViewPositioning_var& referenceView,
                                           const ZolIDftViewPositioning_var& view, ZolMathLine2D& reference,
                                           ZolMathPoint2D& point)
{
  // The foot of the perpendicular is the nearest target on the line, so the view moves only at
  // right angles to it. For a reference along y = 2 and a point (5, 7) the foot is (5, 2) and the
  // shift (0, -5).
  ZolMathPoint2D foot;
  reference.Project(point, foot);
  return AlignViews(referenceView, view, foot, point);
}

HRESULT ZolQelAlignViewService::AlignViews(const ZolIDftViewPositioning_var& referenceView,
                                           const ZolIDftViewPositioning_var& view, ZolMathPoint2D& reference,
                                           ZolMathLine2D& line)
{
  // Here the foot lies on the view's own line and is carried to the reference point. A line along
  // y = 6 and a reference (4, 1) give the foot (4, 6) and the shift (0, -5). Only this local foot
  // is updated; line keeps its old coordinates.
  ZolMathPoint2D foot;
  line.Project(reference, foot);
  return AlignViews(referenceView, view, reference, foot);
}

HRESULT ZolQelAlignViewService::AlignViews(const ZolIDftViewPositioning_var& referenceView,
                                           const ZolIDftViewPositioning_var& view, ZolMathLine2D& reference,
                                           ZolMathLine2D& line)
{
  // The angle leads from the reference to the line, hence the view has to turn by its negative.
  const double turn = reference.GetDirection().GetAngleTo(line.GetDirection());
  const double tolerance = ZolQozTolerances(referenceView).GetTolerance(ZolQozTolerances::Angle);
  // Lines that run in opposite directions are parallel as well, so angles near zero and near half
  // a turn, of either sign, both count. Such views are only shifted, never turned.
  if (std::abs(turn) <= tolerance || std::abs(std::abs(turn) - ZolPI) <= tolerance) {
    ZolMathPoint2D origin = reference.GetOrigin(), foot;
    line.Project(origin, foot);
    // AlignViews overwrites its point, so foot is kept apart: the difference of the two is the
    // shift, which the line needs as well.
    ZolMathPoint2D moved = foot;
    ZOL_CHECK_TRUE(SUCCEEDED(AlignViews(referenceView, view, origin, moved)), return E_UNEXPECTED);
    line.SetOrigin(line.GetOrigin() + (moved - foot));
    return S_OK;
  }

  ZolMathPoint2D position, turned;
  double angle = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(GetViewPosition(view, position, angle)), return E_UNEXPECTED);
  // Turns the view on the spot; the lines end up parallel but not necessarily on each other. With
  // the reference at 30 degrees and the line at 75, turn is 45, and a view at 10 degrees goes to
  // -35.
  ZOL_CHECK_TRUE(SUCCEEDED(SetViewPosition(view, position, angle - turn)), return E_UNEXPECTED);
  // The same rotation about the same centre is applied to the caller's line, so that a following
  // shift starts from where the line really is.
  line = ZolMathTransformation2D(-turn, position, ZolMathTransformation2D::Rotation) * line;
  // The position is read again in case setting the angle has moved the view; the line then follows
  // by the difference, which is zero otherwise.
  ZOL_CHECK_TRUE(SUCCEEDED(GetViewPosition(view, turned, angle)), return E_UNEXPECTED);
  line.SetOrigin(line.GetOrigin() + (turned - position));
  return S_OK;
}

// ---- what would move the view again

HRESULT ZolQelAlignViewService::BreakAssociativity(const ZolIDftViewPositioning_var& view)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  const ZolIQeiViewPositioningLink_var link = view;
  ZOL_CHECK_HANDLER(link, return E_UNEXPECTED);
  // The view's own link goes first; the loop below then handles the views that refer to this one.
  link->BreakLink();

  const ZolIQesContextSpecific_var context = view;
  ZOL_CHECK_HANDLER(context, return E_UNEXPECTED);
  ZolISheet_var sheet;
  context->GetOwnerSheet(sheet);
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  ZolListValZolISpecObject_var views;
  sheet->GetViews(views);
  for (const ZolISpecObject_var& entry : views) {
    const ZolIQeiViewPositioningLink_var other = entry;
    ZOL_CHECK_HANDLER(other, continue);
    ZolIQeiViewPositioningLink_var reference;
    // Skips the view itself and those whose reference cannot be read; one such view does not stop
    // the rest.
    if (other == link || FAILED(other->GetReferenceView(reference))) continue;
    // Only direct dependants lose their link. If C refers to B and B to the given view, B is cut
    // off here while C still refers to B.
    if (reference && reference == link)
      ZolJournal::ChangeEvenLocked([&] { other->BreakLink(); });  // it stays
  }
  return S_OK;
}

HRESULT ZolQelAlignViewService::SetGenerativeAlgoPosOnMakeUp(const ZolIView_var& view)
{
  // No view, or one already positioned by drafting, needs no change and counts as success.
  if (!view || view->IsPositionedByDrafting() == 1) return S_OK;
  ZolIDftViewMakeUp_var makeUp;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDftModelToolbox::FindMakeup(view, makeUp)), return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(makeUp, return E_UNEXPECTED);
  return ZolDftGenerativeModelToolbox::SetDrwAlgoPosOnMakeUp(makeUp, 1);
}

// ---- picked elements

static void PutNearestFirst(const ZolMathPoint2D& picked, ZolMathPoint2D& first, ZolMathPoint2D& second)
{
  // Equal distances keep the order. For a pick at (0, 0), ends at (9, 0) and (2, 0) are swapped,
  // as 9 is greater than 2.
  if (picked.DistanceTo(first) > picked.DistanceTo(second)) std::swap(first, second);
}

// Expects picked in sheet coordinates and gives its points back in them. A point element fills
// only first; a line fills both, the end nearer to the pick first. S_FALSE means that the element
// gives neither, so callers that need geometry must compare with S_OK.
HRESULT ZolQelAlignViewService::GetDataFromSelection(ZolBaseUnknown_var& element, ZolMathPoint2D& picked,
                                                     const ZolIView_var& view,
                                                     ElementTypeForViewAlignment& type, ZolMathPoint2D& first,
                                                     ZolMathPoint2D& second)
{
  ZOL_CHECK_PTR(element && view, return E_UNEXPECTED);
  if (ZolIDrwCallout_var(element) || ZolIAnnCallout_var(element)) {
    type = LineElement;
    const HRESULT result = GetLineFromCallout(element, view, picked, first, second);
    ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
    return result;
  }

  const ZolDrwCoordConverter converter(view);
  ZolAnn2DGeometry geometry(element);
  if (geometry.GetGeometryType() == ZolAnn2DGeometry::None) {  // it lies in space
    // Converts a copy, because picked is needed in sheet coordinates again when the ends are
    // ordered.
    ZolMathPoint2D inView = picked;
    converter.SheetToView(inView);
    ZolAnn3D2DSelection selection(view, element, &inView, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
    selection.FormatData();
    // Copied out by value, since selection ends with this block while geometry is used after it.
    geometry = *selection.Get2DGeometry();
  }
  ZolMathPoint2D start, end;
  double radius = 0;
  // A circle counts as a point, its centre; the radius is read only because GetCircle asks for it.
  if (SUCCEEDED(geometry.GetPoint(start)) || SUCCEEDED(geometry.GetCircle(start, radius))) {
    converter.ViewToSheet(start);
    first = start;
    type = PointElement;
    return S_OK;
  }
  if (FAILED(geometry.GetLine(start, end))) return S_FALSE;
  converter.ViewToSheet(start);
  converter.ViewToSheet(end);
  // Done after the conversion, so that the pick and both ends are compared in the same
  // coordinates.
  PutNearestFirst(picked, start, end);
  first = start;
  second = end;
  type = LineElement;
  return S_OK;
}

/** The corners of the profile in space; E_UNEXPECTED when it has none. */
static HRESULT GetProfile(const ZolIDrwCallout_var& callout, std::vector<ZolMathPoint>& corners)
{
  ZolBaseUnknown_var profile;
  callout->GetProfile(profile);
  ZolMathVector direction(1, 0, 0);
  if (const ZolISection_var section = profile) {
    int count = 0, mode = 0;
    ZolMathPoint* points = nullptr;
    ZOL_CHECK_TRUE(SUCCEEDED(section->GetPoints(count, points, mode, direction, true)), return E_UNEXPECTED);
    // The array comes as a raw pointer and has to be released here; the owner does so once the
    // corners are copied.
    const std::unique_ptr<ZolMathPoint[]> owner(points);
    corners.assign(points, points + count);
    return S_OK;
  }
  const ZolIProjection_var projection = profile;
  ZOL_CHECK_HANDLER(projection, return E_UNEXPECTED);
  // GetEndPoints writes straight into the vector's storage, so both places must exist before the
  // call.
  corners.resize(2);
  ZOL_CHECK_TRUE(SUCCEEDED(projection->GetEndPoints(corners.data(), direction)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelAlignViewService::GetLineFromCallout(ZolBaseUnknown_var& callout, const ZolIView_var& view,
                                                   ZolMathPoint2D& picked, ZolMathPoint2D& first,
                                                   ZolMathPoint2D& second)
{
  ZOL_CHECK_PTR(view && callout, return E_UNEXPECTED);
  const ZolIDrwCallout_var drafted = callout;
  const ZolIAnnCalloutProperties_var annotated = callout;
  ZOL_CHECK_TRUE(drafted || annotated, return E_UNEXPECTED);
  const ZolDrwCoordConverter converter(view);
  const ZolQozTolerances tolerances(view);
  // Doubles as a limit: a segment is taken only if its line passes nearer to the pick than this,
  // and each one taken lowers the bar for the next.
  double best = tolerances.GetTolerance(ZolQozTolerances::Limit);

  /** False for a segment without length. */
  const auto consider = [&](ZolMathPoint2D a, ZolMathPoint2D b) {
    converter.ViewToSheet(a);
    converter.ViewToSheet(b);
    ZOL_CHECK_TRUE(a.DistanceTo(b) > tolerances.GetTolerance(ZolQozTolerances::Length), return false);
    const double distance = Distance(picked, ZolMathLine2D(a, b));
    // The strict comparison keeps the earlier of two equally near segments. Distances of 4, 1.5
    // and 1.5, all within the limit, leave the second one chosen.
    if (distance < best) best = distance, first = a, second = b;
    return true;
  };
  if (drafted) {
    ZolBaseUnknown_var associated;
    view->GetAssociatedObject(associated);
    // In a view with an associated object a drafted callout gives no line; S_FALSE refuses it
    // without an error.
    if (associated) return S_FALSE;
    std::vector<ZolMathPoint> corners;
    if (FAILED(GetProfile(drafted, corners))) return E_UNEXPECTED;
    // Neighbouring corners form the segments, so four corners give three. Writing i + 1 on the
    // left keeps an empty list from wrapping round, as size() - 1 would. Segments without length
    // are passed over, as the result of consider is ignored.
    for (std::size_t i = 0; i + 1 < corners.size(); ++i) {
      ZolMathPoint2D a, b;
      converter.SpaceToView(corners[i], a);
      converter.SpaceToView(corners[i + 1], b);
      consider(a, b);
    }
  } else {
    ZolMathPoint2D a, b;
    annotated->GetEndPoint(0, a);
    annotated->GetEndPoint(1, b);
    // This kind has just one segment, so one without length leaves nothing to align and is an
    // error.
    if (!consider(a, b)) return E_UNEXPECTED;
  }
  PutNearestFirst(picked, first, second);
  return S_OK;
}

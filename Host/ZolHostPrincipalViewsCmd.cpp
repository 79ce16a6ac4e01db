/*
 * Creates a primary view of the model's box on a sheet and the principal views around it.
 * ComputePrimaryView comes first, since ComputePrincipalViews takes its sheet and position from
 * the primary view. PutOnSide gives each further view its plane and the direction in which it
 * stands. Views are on the sheet from their creation, so giving one up means deleting it through
 * RemovePrincipalView.
 */
#include "ZolHostPrincipalViewsCmd.h"

#include "ZolDrawingObject.h"
#include "ZolGiveUp.h"
#include "ZolIDrawing.h"
#include "ZolIView.h"
#include "ZolQeiViewBoxToolbox.h"
#include "ZolQelViewBox.h"
#include "ZolQelViewPreviewAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolHostPrincipalViewsCmd, Implementation, ZolQelPrincipalViewsCmd, "ZolNull");
ZOL_FACTORY(ZolHostPrincipalViewsCmd);

ZolHostPrincipalViewsCmd::ZolHostPrincipalViewsCmd() : ZolQelPrincipalViewsCmd(ClassName()) {}

void ZolHostPrincipalViewsCmd::BuildGraph()
{
  const ZolSheetObject* const sheet = GetCurrentSheet();
  // Refused before any state is built. A missing sheet is not refused here but makes
  // ComputePrimaryView fail.
  if (sheet && sheet->IsDetailSheet()) return ZolGiveUp(this, "DetailSheet");
  ZolQelPrincipalViewsCmd::BuildGraph();
}

// ---- what it works with

HRESULT ZolHostPrincipalViewsCmd::GetSettingRepositoryName(ZolString& name)
{
  name = "DraftingOptions";
  return S_OK;
}

HRESULT ZolHostPrincipalViewsCmd::GetPreferenceRepositoryName(ZolString& name)
{
  name = "DraftingSession";
  return S_OK;
}

HRESULT ZolHostPrincipalViewsCmd::GetStandardObject(ZolBaseUnknown_var& object)
{
  object = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(GetEditor());
  return object ? S_OK : E_FAIL;
}

ZolQelViewPreviewAgent* ZolHostPrincipalViewsCmd::CreateViewPreviewAgent(const ZolString& name)
{
  return new ZolQelViewPreviewAgent(name);
}

ZolDialogState* ZolHostPrincipalViewsCmd::CreatePrimaryViewState(const ZolString& name)
{
  return GetInitialState(name);
}

HRESULT ZolHostPrincipalViewsCmd::CompleteFinalState(ZolDialogState* state)
{
  AddTransition(state, nullptr);
  return S_OK;
}

// ---- views

static ZolMathPlane GetPlane(const ZolIQeiViewBox_var& box)
{
  ZolMathPoint position;
  ZolMath3x3Matrix axis;
  box->GetViewBoxAxisPos(position);
  box->GetViewBoxAxis(axis);
  // The first two columns of the box's axis span the plane; the third is not needed.
  return {position, axis.GetFirstColumn(), axis.GetSecondColumn()};
}

ZolSheetObject* ZolHostPrincipalViewsCmd::GetCurrentSheet()
{
  ZolBaseUnknown_var drawing;
  GetStandardObject(drawing);
  const ZolDrawingObject* const object = ZolDrawingObject::Find(drawing);
  return object ? object->GetCurrentSheetObject() : nullptr;
}

HRESULT ZolHostPrincipalViewsCmd::ComputePrimaryView(const ZolIQeiViewBox_var& box,
                                                     ZolBaseUnknown_var& primaryView)
{
  ZolDrwViewType front = ZolDrwFrontView, above = ZolDrwTopView;
  box->GetViewBoxRefViews(front, above);
  ZolViewObject* view = ZolViewObject::Find(primaryView);
  // A view whose type still matches the front is kept and only gets a new plane; otherwise a new
  // view takes its place.
  if (!view || view->GetViewType() != front) {  // a view keeps its type for life
    // A replacement goes on the sheet of the old view, even if another sheet is current by now.
    ZolSheetObject* const sheet = view ? view->GetSheetObject() : GetCurrentSheet();
    if (!sheet) return E_FAIL;
    view = ZolDrawingObject::CreateView(sheet, front);
    view->SetPosition(sheet->GetMiddle());
    // The caller's variable refers to the new view before the old one is deleted. On the first
    // call there is no old one.
    RemovePrincipalView(std::exchange(primaryView, view));
  }
  view->SetPlane(GetPlane(box));
  return S_OK;
}

/** Lays the view on the side of the box that it shows. Answers on which side of the primary view it stands, and how many places
 * away: the rear view beyond the right one. */
static ZolMathVector2D PutOnSide(ZolViewObject& view, const ZolIQeiViewBox_var& box)
{
  typedef ZolDrwViewEnum Sides;
  // The turns that bring a side of the box to the front, and the place of its view counted from
  // the primary one, x to the right and y upwards. Two turns to the right show the rear, two
  // places away.
  static const struct {
    std::vector<Sides::ZolDrwViewSide> turns;
    ZolMathVector2D way;
  } places[] = {{{Sides::Right}, {1, 0}},
                {{Sides::Left}, {-1, 0}},
                {{Sides::Top}, {0, 1}},
                {{Sides::Bottom}, {0, -1}},
                {{Sides::Right, Sides::Right}, {2, 0}}};
  for (const auto& place : places) {
    // Copied afresh for each place, because turning changes the values; the given box stays as it
    // is.
    const ZolVar<ZolDbiViewBoxParam> values = ZolQeiViewBoxToolbox::CreateDbiViewBoxParam();
    box->GetViewBoxRefViews(values->front, values->above);
    box->GetViewBoxAxis(values->axis);
    box->GetViewBoxAxisPos(values->position);
    box->GetViewBoxMode(values->mode);
    for (const auto which : {ZolViewBoxFrontRear, ZolViewBoxRightLeft, ZolViewBoxTopBottom})
      box->GetViewBoxDim(which, values->lengths[which]);
    const ZolIQeiViewBox_var turned = ZolTake(new ZolQelViewBox(values, {}));
    for (const auto side : place.turns) ZolQeiViewBoxToolbox::SelectPrimaryView(turned, side);
    // The turned box works on `values` itself, so its new front is read from there.
    if (values->front != view.GetViewType()) continue;
    view.SetPlane(GetPlane(turned));
    return place.way;
  }
  // A type found on none of the five sides leaves the view's plane as it was.
  return {};
}

HRESULT ZolHostPrincipalViewsCmd::ComputePrincipalViews(const ZolIQeiViewBox_var& box,
                                                        const ZolBaseUnknown_var& primaryView,
                                                        const ZolRawCollint& types,
                                                        ZolListValZolBaseUnknown_var& principalViews)
{
  ZolViewObject* const primary = ZolViewObject::Find(primaryView);
  if (!primary) return E_INVALIDARG;
  ZolSheetObject* const sheet = primary->GetSheetObject();
  std::vector<std::pair<ZolViewObject*, ZolMathVector2D>> ways;
  // At least 1, so the width is divided by 3 or more; a rear view raises it to 2.
  double farthest = 1;
  for (const int type : types) {
    // All views are created before one is placed, because the distance depends on the farthest of
    // them.
    ZolViewObject* const view = ZolDrawingObject::CreateView(sheet, type);
    principalViews.Append(view);
    ways.emplace_back(view, PutOnSide(*view, box));
    farthest = std::max(farthest, ways.back().second.GetX());
  }

  // As far from each other as the box is long, but on the paper.
  double distance = 0;
  for (const auto which : {ZolViewBoxFrontRear, ZolViewBoxRightLeft, ZolViewBoxTopBottom}) {
    double length = 0;
    box->GetViewBoxDim(which, length);
    // The longest edge counts, with a fifth added: a box of 100 by 60 by 40 gives 120.
    distance = std::max(distance, length * 1.2);
  }
  const ZolSheetObject::Properties& paper = sheet->GetProperties();
  // The primary view stands in the middle of 2 * farthest + 1 columns and 3 rows. For a distance
  // of 120 on paper of 420 by 297, a rear view makes x the smaller of 120 and 420 / 5 = 84, and y
  // that of 120 and 297 / 3 = 99. The rear view then stands 168 to the right. Without it 420 / 3 =
  // 140 leaves x at 120.
  const double x = std::min(distance, paper.width / (2 * farthest + 1)),
               y = std::min(distance, paper.height / 3);
  for (const auto& [view, way] : ways)
    view->SetPosition(primary->GetPosition() + ZolMathVector2D(way.GetX() * x, way.GetY() * y));
  return sheet->SetCurrentView(ZolIView_var(primaryView));
}

HRESULT ZolHostPrincipalViewsCmd::RemovePrincipalView(const ZolBaseUnknown_var& view)
{
  // A view that is not found counts as removed.
  if (ZolViewObject* const object = ZolViewObject::Find(view)) object->Delete();
  return S_OK;
}

/*
 * Collects points and circles of one view and works out their coordinates, in the view and in
 * space. The first selection sets the view and empties _picked; later ones only add to it through
 * AddPoints. ComputePointCoordinates then fills the columns of the table from _picked.
 */
#include "ZolHostCoordDimTableCmd.h"

#include "IDMCircle2D.h"
#include "IDMPoint2D.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIDrwEltInView.h"
#include "ZolIPLMNavReference.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSO.h"

ZOL_REGISTER(ZolHostCoordDimTableCmd, Implementation, ZolQelCoordDimTableCmd, "ZolNull");
ZOL_FACTORY(ZolHostCoordDimTableCmd);

ZolHostCoordDimTableCmd::ZolHostCoordDimTableCmd()
{
  // Delayed, as the object is still being constructed here.
  if (!ZolQeuEditorToolbox::IsThereAnActiveViewAvailable(GetEditor(), 1)) RequestDelayedDestruction();
}

ZolPathElementAgent* ZolHostCoordDimTableCmd::CreateDimElementAgent()
{
  auto* const agent =
      new ZolQelPathElementAgent("DimElementAgent", 0, IDMPoint2D::ClassName(), PicksOne | TakesSeveral);
  agent->AddElementType(IDMCircle2D::ClassName());
  return agent;
}

static ZolIView_var GetViewOf(const ZolBaseUnknown_var& point)
{
  const ZolIDrwEltInView_var element = point;
  ZolIView_var view;
  if (element) element->GetView(view);
  return view;
}

unsigned char ZolHostCoordDimTableCmd::Action_DimElementSelection(ZolSO* picked)
{
  const auto paths = picked->GetPaths();
  if (paths.empty()) return 0;
  // The first path decides on the view, and this must come before AddPoints, which leaves out
  // whatever lies in another one.
  SetView(GetViewOf(paths.front()->GetLeafElement()));
  _picked.RemoveAll();
  if (!GetView() || !AddPoints(picked)) return 0;
  AppendAxisSystemInCombo(ZolIPLMNavReference_var(Get3DReference()) != nullptr);
  return 1;
}

bool ZolHostCoordDimTableCmd::AddPoints(ZolSO* picked)
{
  const int before = _picked.Size();
  for (const auto& path : picked->GetPaths()) {
    const ZolBaseUnknown_var point = path->GetLeafElement();
    // A point picked twice is kept once. If nothing new remains, the size is unchanged and the
    // selection counts as failed.
    if (GetViewOf(point) == GetView() && !_picked.Locate(point)) _picked.Append(point);
  }
  return _picked.Size() > before;
}

ZolBaseUnknown_var ZolHostCoordDimTableCmd::Get3DReference()
{
  ZolBaseUnknown_var product;
  if (GetView()) GetView()->GetGenerationObject(product);
  return product;
}

/** Of a point, or of the centre of a circle. */
static bool GetPlace(const ZolBaseUnknown_var& picked, double place[2])
{
  double radius = 0;
  const IDMPoint2D_var point = picked;
  const IDMCircle2D_var circle = picked;
  // A circle gives its centre; the radius is read only because the call returns both.
  return point ? SUCCEEDED(point->GetCoordinates(place))
               : circle && SUCCEEDED(circle->GetCircleData(place, radius));
}

HRESULT ZolHostCoordDimTableCmd::ComputePointCoordinates()
{
  _points.RemoveAll();
  for (ZolRawColldouble* const values : {&_xInView, &_yInView, &_x, &_y, &_z}) values->RemoveAll();
  const ZolDrwCoordConverter converter(GetView());
  for (const ZolBaseUnknown_var& picked : _picked) {
    double place[2];
    // Skipped before anything is appended, so the same index means the same point in all lists. Of
    // three picked points with one deleted, two rows remain, which is why the count comes from
    // _points.
    if (picked->IsNull() || !GetPlace(picked, place)) continue;  // deleted meanwhile
    ZolMathPoint inSpace;
    converter.ViewToSpace(ZolMathPoint2D(place), inSpace);
    _points.Append(picked);
    _xInView.Append(place[0]);
    _yInView.Append(place[1]);
    _x.Append(inSpace.GetX());
    _y.Append(inSpace.GetY());
    _z.Append(inSpace.GetZ());
  }
  _pointCount = _points.Size();
  return S_OK;
}

/*
 * Turns a pick into a new tolerance and ties the two together. Condition_ProcessSelection() resets
 * what is known of the pick and has it read again; the resulting _factoryPath, _projectingMode and
 * _elementKind then decide where the tolerance is created and how it is linked. CreateTolerance()
 * either hangs the frame on its target or points a leader at it. An attached tolerance gets its
 * panel at once, while a free one first follows the mouse through Action_MoveWithLeader() until
 * Action_EndPlacement() opens the panel.
 */
#include "IDMCircle2D.h"
#include "IDMEllipse2D.h"
#include "IDMLine2D.h"
#include "Zol2DBaseGDTCmd.h"
#include "Zol2DPointIndication.h"
#include "ZolAnnotationCorners.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolI2DSplineCurve.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIDrwText.h"
#include "ZolIQelAnnotationEditor.h"
#include "ZolQelGeometricalTolerancePanelBox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozVisuEventsToolbox.h"

// ---- what is picked

void Zol2DBaseGDTCmd::ProcessAssocMode(const ZolAssProjectingMode& mode)
{
  // The many modes are folded into the few that creation deals with; the three on the dimension
  // value or line are kept as they are. The cast is needed for the bare 1, which does not convert
  // to the enumeration. An unsupported mode is reported and leaves _projectingMode unchanged.
  switch (static_cast<int>(mode)) {
    case ZolAssOnElement:
    case 1:
    case ZolAssOnHotPoint: _projectingMode = ZolAssOnElement; return;
    case ZolAssOnExtensionLine:
    case ZolAssOnDimensionPart:
    case ZolAssAlignedOnDimensionLine: _projectingMode = ZolAssOnExtensionLine; return;
    case ZolAssOnDimensionValue:
    case ZolAssOnDimensionLine:
    case ZolAssOnDimensionLineTwoParts: _projectingMode = mode; return;
  }
  ZolCheckFailed("", "Not yet supported");
}

HRESULT Zol2DBaseGDTCmd::DoPostProcessSelection()
{
  // _projectingMode has to be set before this, since it splits dimensions: a pick on the value
  // gives DimensionValue, one on the line gives Dimension. A target of none of these types ends as
  // Other.
  const ZolBaseUnknown_var target = GetTarget();
  if (ZolIDrwDimDimension_var(target))
    _elementKind = _projectingMode == ZolAssOnDimensionValue ? DimensionValue : Dimension;
  else if (ZolIDrwSimpleText_var(target) || ZolIDrwText_var(target))
    _elementKind = Text;
  else if (IDMLine2D_var(target))
    _elementKind = Line;
  else if (IDMCircle2D_var(target) || IDMEllipse2D_var(target))
    _elementKind = Circle;
  else
    _elementKind = ZolI2DSplineCurve_var(target) ? Spline : Other;
  return S_OK;
}

unsigned char Zol2DBaseGDTCmd::Condition_ProcessSelection(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _leaderIndication, return 0);
  _targets.RemoveAll();
  _projectingMode = ZolAssOnElement;
  _elementKind = Other;
  const ZolPathElement formerFactory = std::exchange(_factoryPath, {});  // perhaps in another view
  if (SUCCEEDED(ProcessSelection())) return 1;
  // A refused pick leaves the former path in place and resets both agents, so that the next click
  // starts afresh.
  _factoryPath = formerFactory;
  _selectionAgent->InitializeAcquisition();
  _leaderIndication->InitializeAcquisition();
  return 0;
}

// ---- creation

unsigned char Zol2DBaseGDTCmd::Action_CreateForPlacement(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _leaderIndication, return 0);
  const HRESULT created = CreateTolerance(GetIndicatedPoint());
  return SUCCEEDED(created);
}

unsigned char Zol2DBaseGDTCmd::Action_CreateAttached(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _leaderIndication, return 0);
  const HRESULT created = CreateTolerance(GetIndicatedPoint());
  // An attached tolerance needs no placement, so the panel opens here, but only if the creation
  // succeeded.
  return SUCCEEDED(created) && EnterAction_OpenPanel(nullptr);
}

ZolMathPoint2D Zol2DBaseGDTCmd::GetIndicatedPoint()
{
  ZolMathPoint2D point(_leaderIndication->GetX(), _leaderIndication->GetY());
  // The indication is in the coordinates of the top of the path, while the factory and the target
  // work in those of its leaf.
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  const ZolBaseUnknown_var target = GetTarget();
  // Only a free point goes to the grid; on a target the point stays where the user clicked.
  if (!target) SnapAnnotOnGridIfNeeded(point, _leaderIndication->GetModifier() & 1);
  const ZolIDrwDimDimension_var dimension = target;
  if (!dimension || _projectingMode != ZolAssOnDimensionLine) return point;

  // At the nearer end of the line itself; further parts of a bent one have a mode of their own.
  ZolMathPoint2D first, second, third;
  // With ends at (0, 0) and (10, 0), a click at (3, 0) is 3 from the first and 7 from the second,
  // so the first is taken. At equal distance it is the second. The third point and the shape are
  // filled by the call but not used.
  int shape = 0;
  const HRESULT found =
      ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, first, second, third, shape);
  ZOL_CHECK_TRUE(SUCCEEDED(found), return point);
  return first.DistanceTo(point) < second.DistanceTo(point) ? first : second;
}

HRESULT Zol2DBaseGDTCmd::CreateTolerance(const ZolMathPoint2D& point)
{
  // A tolerance left from an earlier attempt is deleted first. The exchange empties _annotation
  // beforehand, so it does not refer to the deleted one if the creation fails.
  if (_annotation) ZolDftModelToolbox::DeleteSpec(std::exchange(_annotation, nullptr));
  const ZolIDftAnnotationFactory_var factory = GetElemFromPathToFact(ZolIDftAnnotationFactory::ClassId());
  ZOL_CHECK_HANDLER(factory, return E_UNEXPECTED);

  constexpr int WithLeader = -1, WithoutLeader = -2;
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var created;
  factory->CreateGDT(IsAttached() ? WithoutLeader : WithLeader, point.GetX(), point.GetY(), point.GetX(),
                     point.GetY(), leader, created);
  _annotation = created;
  SetTBProp();
  ZOL_CHECK_HANDLER(ZolIDftGDT_var(created), return E_UNEXPECTED);

  // The links are made before Update(), so that the first display already takes them into account.
  IsAttached() ? HangOnTarget() : PointAtTarget();
  _annotation->Update();
  ZolQozVisuEventsToolbox::DispatchModify(_annotation);
  return PutElemInCSO(_annotation);
}

void Zol2DBaseGDTCmd::HangOnTarget()
{
  const ZolIDrwAnnotationComponent_var target = GetTarget(), frame = _annotation;
  if (!target) return;
  ZOL_ENSURE_HANDLER(frame);
  // The frame is set down at the lower left corner of the target and then moved by the annotation
  // services, with a distance of 0 for a text and 3 otherwise. A text is linked as a whole
  // element, whatever _projectingMode says.
  const ZolMathPoint2D corner = ZolAnnotationCorners(target).bottomLeft;
  frame->SetPosition(corner.GetX(), corner.GetY(), 0);
  const double distance = _elementKind == Text ? 0 : 3;  // the dimension line may run under the value
  ZolDrwAnnotationServices::PositionAnnotToAnnot(frame, target, _factoryPath, distance);
  frame->CreateAssociativePosition(target, 0, 1, ZolAssStandard,
                                   _elementKind == Text ? ZolAssOnElement : _projectingMode);
  SetPositionLinkMode();
}

void Zol2DBaseGDTCmd::PointAtTarget()
{
  const ZolBaseUnknown_var target = GetTarget();
  if (!target) return;
  const ZolIDrwAnnotation_var frame = _annotation;
  ZOL_ENSURE_HANDLER(frame);
  // On a dimension the frame itself is linked too. For other targets only the leader is, and the
  // frame stays free.
  if (_elementKind == Dimension) {
    frame->CreateAssociativePosition(target, 0, 1, ZolAssStandard, _projectingMode);
    SetPositionLinkMode();
  }
  const ZolIDrwEltWithLeader_var carrier = _annotation;
  const ZolIDrwLeader_var leader = carrier ? carrier->GetLeader(1) : nullptr;
  if (leader) leader->CreateAssociativePosition(target, nullptr, ZolAssOnElement);
}

void Zol2DBaseGDTCmd::SetPositionLinkMode()
{
  int mode = 1;
  const ZolIQelAnnotationEditor_var editor = _annotation;
  ZOL_ENSURE_HANDLER(editor);
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetDefaultPositionLinkMode(&mode)));
  ZolIDrwAssociativePosition_var link;
  // Reads the link that CreateAssociativePosition() has just made, so this has to be called after
  // it.
  ZolIDrwAnnotation_var(_annotation)->GetAssociativePosition(link);
  ZOL_ENSURE_HANDLER(link);
  link->SetLinkMode(mode);
}

// ---- placement

void Zol2DBaseGDTCmd::Action_MoveWithLeader()
{
  ZolMathPoint2D point(_moveIndication->GetX(), _moveIndication->GetY());
  ZolQozCoordConverter(&_factoryPath).TopToLeaf(point);
  PositionAnnotationWithLeader(point, _moveIndication->GetModifier(), 0, nullptr);
}

unsigned char Zol2DBaseGDTCmd::Action_EndPlacement(void*)
{
  ZOL_CHECK_PTR(_panel && _okAgent && _cancelAgent && _frameIndication, return 0);
  // The placement is finished before the panel opens on the tolerance.
  FinishPositionAnnotationWithLeader();
  EnterAction_OpenPanel(nullptr);
  return 1;
}

// How the agent talks to its command, to other agents, and to other groups of handles.

#include "ZolEventDistribution.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelHandle.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolVisManager.h"

void ZolQel2DBoxManipAgent::SendState(ZolQel2DBoxManipAgentNotification::ManipulateState state,
                                      ZolI2DBoxManipulatable::Manipulation kind,
                                      const ZolMathTransformation2D& transformation)
{
  SendNotification(GetFather(), ZolTake(new ZolQel2DBoxManipAgentNotification(state, kind, transformation)));
}

// ---- several objects follow one drag

HRESULT ZolQel2DBoxManipAgent::ManipulateModel(ZolCommand* sender, ZolNotification* notification)
{
  // Applies to this agent's own object a drag that another agent has reported. A message that the
  // agent sent itself is answered with S_OK and changes nothing.
  ZOL_CHECK_PTR(sender, return E_UNEXPECTED);
  if (IsEqual(sender)) return S_OK;
  const auto* const drag = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_CHECK_PTR(drag, return E_UNEXPECTED);
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  if (!object) return E_UNEXPECTED;

  typedef ZolQel2DBoxManipAgentNotification Drag;
  if (drag->state == Drag::StateBegin) {
    // OnBeginManipulate takes the kind by reference and drag is const, so it gets a copy. Whatever
    // it writes there is dropped.
    ZolI2DBoxManipulatable::Manipulation kind = drag->kind;
    object->OnBeginManipulate(kind);
  } else if (drag->state == Drag::StateEnd) {
    object->OnEndManipulate();
    // Handles are placed anew here only once the drag has ended, not at its steps.
    UpdateHandles();
  } else if (drag->kind == ZolI2DBoxManipulatable::ManipMove ||
             drag->kind == ZolI2DBoxManipulatable::ManipScale) {
    ZolMathTransformation2D transformation = drag->transformation;
    ZOL_CHECK_TRUE(SUCCEEDED(object->Transform(transformation)), return E_UNEXPECTED);
  } else if (drag->kind == ZolI2DBoxManipulatable::ManipRotate) {
    // Each about its own centre.
    ZolMathPoint2D centre, centreOfOther;
    // Only the angle is taken over from the other drag. If that object turned by 30 degrees about
    // (0, 0) and this one has its centre at (50, 20), this one turns by 30 degrees about (50, 20).
    // An object without a centre stays as it is, and S_OK lets the drag go on.
    double angle = 0;
    if (FAILED(object->GetRotationCenter(centre))) return S_OK;
    drag->transformation.IsRotation(centreOfOther, angle);
    ZolMathTransformation2D turn(angle, centre, ZolMathTransformation2D::Rotation);
    ZOL_CHECK_TRUE(SUCCEEDED(object->Transform(turn)), return E_UNEXPECTED);
  }
  return S_OK;
}

// ---- the cursor over what moves the object

void ZolQel2DBoxManipAgent::ShowMoveCursor(ZolCommand*, ZolNotification*, void*)
{
  constexpr unsigned moveArrow = 6;
  const bool hasOwn = _representation && _representation->WithScaleAndStretchHdlMoveCursor();
  _cursor.Show(hasOwn ? _representation->GetScaleAndStretchHdlMoveCursor() : moveArrow);
}

// ---- clicks

void ZolQel2DBoxManipAgent::ActivateObject(ZolCommand*, ZolNotification*, void*)
{
  if (const ZolI2DBoxManipulatable_var object = GetManipulated()) object->OnActivate();
}

// The receiver is the agent itself, not its father as in SendState.
void ZolQel2DBoxManipAgent::PassUp(ZolCommand*, ZolNotification* notification, void*)
{
  SendNotification(this, notification);
}

void ZolQel2DBoxManipAgent::OpenContextMenu(ZolCommand* handle, ZolNotification* notification, void* data)
{
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  ZolVisContextualManager* const manager = ZolVisContextualManager::GetCurrent();
  // The selection has to be set before ContextCB runs below, so that the window finds the clicked
  // object in it. Without an object or a manager the selection stays as it was, and the window is
  // called all the same.
  if (object && manager) manager->SetSelection(ZolTake(object->GetPathElement(_path)));

  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  auto* const window = dynamic_cast<ZolFrmNavigGraphicWindow*>(layout ? layout->GetCurrentWindow() : nullptr);
  ZOL_CHECK_PTR(window);
  if (window) window->ContextCB(notification);
  PassUp(handle, notification, data);
}

void ZolQel2DBoxManipAgent::ObjectRepContext(ZolCommand* handle, ZolNotification* notification, void*)
{
  ZOL_ENSURE_PTR(handle && notification);
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(handle, notification);
  ZOL_ENSURE_PTR(indication);
  const auto context = ZolTake(new ZolQel2DBoxManipAgentContextNotification);
  context->point = indication->GetPoint();
  // The indicated point is in the coordinates of the active view, and the father gets it on the
  // sheet. InitActiveViewCoordConverter must have run before.
  _activeViewConverter.LeafToTop(context->point);
  SendNotification(GetFather(), context);
}

void ZolQel2DBoxManipAgent::CtrlPoint_RightClickCB(ZolBaseUnknown* sender, ZolQelMouseEventArgs* args)
{
  // Control points are numbered from 1, so 0 means that the sender is none of them and nothing is
  // sent.
  const int number = GetControlPointNumber(ZolSysDynamicCast<ZolQelHandle>(sender));
  ZOL_ENSURE_TRUE(number);
  const auto context = ZolTake(new ZolQel2DBoxManipAgentContextNotification);
  context->contextKind = ZolQel2DBoxManipAgentContextNotification::OnControlPoint;
  context->controlPoint = number;
  context->point = args->GetMousePosition();
  SendNotification(GetFather(), context);
}

void* ZolQel2DBoxManipAgent::SendCommandSpecificObject(const char* className, ZolNotification* notification)
{
  // Only a request for a path element is answered here, and only if the agent has a path. Any
  // other class name, a null one included, goes to the base class.
  if (!_path || !className || std::strcmp(className, ZolPathElement::ClassName()))
    return ZolHandleRelayAgent::SendCommandSpecificObject(className, notification);
  const ZolI2DBoxManipulatable_var object = GetManipulated();
  return object ? object->GetPathElement(_path) : nullptr;
}

/*
 * Puts handles on the outline of a clipped view and writes what the user does with them back to
 * the view. The constructor shows the outline on the sheet and creates a box agent for it, whose
 * notifications lead to UpdateClippingProfile or to the contextual menu. Adding or removing an
 * apex goes through Reshape, which ends in the same update as a drag. The outline and the polygon
 * are one object seen through two interfaces, and the polygon is null for a circle. The converter
 * has to match the present place of the view, so FollowView renews it.
 */
#include "ZolQelClipViewManipulator.h"

#include <cstdint>

#include "ZolClippedView.h"
#include "ZolClippingOutline.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolFrmEditor.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDftViewPositioningObserver.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISO.h"
#include "ZolMenuItems.h"
#include "ZolMsgCatalog.h"
#include "ZolPolygonSide.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelClipViewManipulator, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIDftViewPositioningObserver, ZolQelClipViewManipulator);

// ---- construction

ZolIWkvClipping_var ZolQelClipViewManipulator::GetClippingView(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  const ZolIWkvClipping_var clipping = path->FindElement(ZolIWkvClipping::ClassId());
  ZOL_CHECK_HANDLER(clipping);
  return clipping;
}

ZolQelClipViewManipulator::ZolQelClipViewManipulator(ZolPathElement* view)
    : ZolManipulatorAgent(GetClippingView(view), ClassName()),
      _editor(ZolFrmEditor::GetCurrentEditor()),
      _clipping(GetElement())
{
  // A null path also ends here, before it would be cloned.
  if (!_clipping) return;
  ZOL_ENSURE_PTR(_editor);
  _path = ZolTake(view->Clone());
  _converter.ModifyBasePath(_path);
  _editor->GetHSO()->RemoveElement(_path);

  _outline = ZolCreateClippingOutline(_clipping, _converter);
  // Without an outline there is nothing to handle, and neither the agent nor the observer is set
  // up.
  if (!_outline) return;
  _polygon = _outline;
  _editor->GetISO()->Show(_outline);
  // The view is observed only if there is an agent, because FollowView has to refresh its handles.
  if (CreateBoxAgent()) ObserveView();
}

bool ZolQelClipViewManipulator::CreateBoxAgent()
{
  typedef ZolQel2DBoxManipAgent Agent;
  constexpr unsigned int CircleStyle = Agent::StyleMoveOutline | Agent::StyleScale | Agent::StyleStretch |
                                       Agent::StyleControlPoints | Agent::StyleObjectRep |
                                       Agent::StyleKeepObjectVisible;
  // Only a polygon has apexes to add or remove, so only its agent gets the context styles that
  // serve ContextMenuCB.
  constexpr unsigned int PolygonStyle =
      CircleStyle | Agent::StyleObjectRepContext | Agent::StyleControlPointContext;

  const ZolI2DBoxManipulatable_var shape = _outline;
  ZOL_CHECK_HANDLER(shape, return false);
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(_editor);
  ZOL_CHECK_PTR(context, return false);
  // The shape lies on the sheet.
  const ZolVar<ZolPathElement> sheet = ZolTake(_path->Clone());
  // Without the clipping at its end, the path leads to what holds the view, where the outline has
  // its coordinates.
  sheet->RemoveElement(_clipping);
  _boxAgent = dynamic_cast<Agent*>(
      context->CreateBoxManipAgent(sheet, shape, _polygon ? PolygonStyle : CircleStyle, 0));
  ZOL_CHECK_PTR(_boxAgent, return false);
  _boxAgent->SetFather(this);
  // The outline has already been converted to the sheet, so the agent must not convert it again.
  _boxAgent->SetCoordConv(nullptr);
  _boxAgent->Build(1);
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipNotif::ClassName(),
                           &ZolQelClipViewManipulator::UpdateClippingProfile);
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipAgentContextNotification::ClassName(),
                           &ZolQelClipViewManipulator::ContextMenuCB);
  return true;
}

// ---- the view moves

void ZolQelClipViewManipulator::ObserveView()
{
  const ZolIDftViewPositioning_var view = _clipping;
  ZOL_ENSURE_HANDLER(view);
  view->AddObserver(ZolIDftViewPositioningObserver_var(this));
}

/** The shape may be one that is not written, so it is carried along rather than read again. */
HRESULT ZolQelClipViewManipulator::FollowView()
{
  ZOL_CHECK_PTR(_boxAgent, return E_UNEXPECTED);
  const ZolI2DBoxManipulatable_var shape = _outline;
  ZOL_CHECK_HANDLER(shape, return E_UNEXPECTED);
  // The old converter is kept for a moment, as the move is the difference between the two.
  const ZolQozCoordConverter former = std::exchange(_converter, ZolQozCoordConverter(_path));
  // Three points fix the transformation: the origin and the ends of the two unit axes. If a view
  // at scale 1 goes from (100, 50) to (120, 50), all three shift by 20 and so does the outline.
  const ZolMathPoint2D places[] = {{0, 0}, {1, 0}, {0, 1}};
  ZolMathPoint2D before[3], now[3];
  for (int i = 0; i < 3; ++i) {
    former.LeafToTop(before[i] = places[i]);
    _converter.LeafToTop(now[i] = places[i]);
  }
  ZolMathTransformation2D move;
  move.Set(before[0], before[1], before[2], now[0], now[1], now[2]);
  ZOL_CHECK_TRUE(SUCCEEDED(shape->Transform(move)), return E_UNEXPECTED);
  return _boxAgent->RefreshHandles();
}

// ---- the profile

void ZolQelClipViewManipulator::UpdateClippingProfile(ZolCommand*, ZolNotification*, void*)
{
  if (!ZolFindChangeableClipping(_path)) return;  // locked meanwhile
  const HRESULT written = ZolWriteClippingOutline(_outline, _clipping, _converter);
  ZOL_ENSURE_TRUE(SUCCEEDED(written));
  // Success with a code other than S_OK causes neither an update nor an undo step.
  if (written != S_OK) return;
  ZolQesToolbox::UpdateOnBackgroundChange(_clipping, 0);
  RecordModifyUndo();
}

void ZolQelClipViewManipulator::RecordModifyUndo() { ZolRecordClippingChange(); }

// ---- the apexes of a polygon

void ZolQelClipViewManipulator::ContextMenuCB(ZolCommand* sender, ZolNotification* notification, void*)
{
  typedef ZolQel2DBoxManipAgentContextNotification Context;
  typedef ZolQelClipViewManipulator Self;
  ZOL_ENSURE_PTR(sender && notification && _polygon);
  const auto* const context = dynamic_cast<Context*>(notification);
  ZOL_ENSURE_PTR(context);

  const bool adds = context->contextKind == Context::OnObject;
  if (!adds && context->contextKind != Context::OnControlPoint) return;
  if (!adds) {
    ZolListValZolMathPoint2D apexes;
    _polygon->GetPoints(apexes);
    ZOL_ENSURE_TRUE(context->controlPoint >= 1 && context->controlPoint <= apexes.Size());
    // A polygon needs three apexes, so a triangle offers no removal; with four, one may go.
    if (apexes.Size() < 4) return;
  }
  ZolViewer* const viewer = ZolViewer::GetCurrentViewer();
  ZolDlgContextualMenu* const menu = viewer ? viewer->GetContextualMenu() : nullptr;
  ZOL_ENSURE_PTR(menu);
  // Emptied only after all the checks, so a request that is turned down leaves the menu as it was.
  ZolQesToolbox::EmptyContextualMenu(menu);
  if (adds) {
    // The item runs after this notification is over, so the place of the click has to be stored.
    _menuPoint = context->point;
    ZolAddPushItem(menu, "AddControlPoint", ZolMsgCatalog::BuildMessage(ClassName(), "AddControlPoint.Title"),
                   "", this, &Self::OnAddControlPoint);
  } else {
    // The number itself travels in the pointer, so there is nothing to allocate or free;
    // OnRemoveControlPoint turns it back.
    const auto number = reinterpret_cast<void*>(static_cast<std::intptr_t>(context->controlPoint));
    ZolAddPushItem(menu, "RemoveControlPoint",
                   ZolMsgCatalog::BuildMessage(ClassName(), "RemoveControlPoint.Title"), "", this,
                   &Self::OnRemoveControlPoint, number);
  }
}

void ZolQelClipViewManipulator::OnAddControlPoint(ZolCommand*, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_polygon && _boxAgent);
  ZolListValZolMathPoint2D apexes;
  _polygon->GetPoints(apexes);
  const std::optional<ZolPolygonSide> side = ZolFindNearestSide(apexes, _menuPoint);
  ZOL_ENSURE_TRUE(side);
  // The new apex is put on the side, not where the click was, and follows the apex at which the
  // side starts. On side 2 it becomes number 3, and the former third becomes the fourth.
  apexes.Insert(side->number + 1, side->foot);
  Reshape(apexes);
}

void ZolQelClipViewManipulator::OnRemoveControlPoint(ZolCommand*, ZolNotification*, void* data)
{
  ZOL_ENSURE_PTR(_polygon && _boxAgent);
  const int number = static_cast<int>(reinterpret_cast<std::intptr_t>(data));
  ZolListValZolMathPoint2D apexes;
  _polygon->GetPoints(apexes);
  // The list has been read again since the menu was built, so the number is checked against its
  // present size.
  ZOL_ENSURE_TRUE(number >= 1 && number <= apexes.Size());
  apexes.RemoveAt(number);
  Reshape(apexes);
}

void ZolQelClipViewManipulator::Reshape(const ZolListValZolMathPoint2D& apexes)
{
  if (_polygon->SetPoints(apexes) != S_OK) return;  // the new apex lies on another one
  // The order matters: the new shape is drawn, the handles follow it, and only then is the profile
  // written.
  ZolDfsVisuEventsToolbox::DispatchModify(_polygon, ZolBaseUnknown::ClassId());
  _boxAgent->RefreshHandles();
  UpdateClippingProfile(nullptr, nullptr, nullptr);
}

// ---- the end

void ZolQelClipViewManipulator::BeforeDeletion()
{
  const ZolIDftViewPositioning_var view = _clipping;
  // The view must not notify an object that is being deleted. The handler is null if the
  // constructor found no clipping.
  if (view) view->RemoveObserver(ZolIDftViewPositioningObserver_var(this));
  ZolManipulatorAgent::BeforeDeletion();
}

ZolQelClipViewManipulator::~ZolQelClipViewManipulator()
{
  // Takes back the Show of the constructor; without an outline there is nothing to hide.
  if (_outline && _editor) _editor->GetISO()->Hide(_outline);
}

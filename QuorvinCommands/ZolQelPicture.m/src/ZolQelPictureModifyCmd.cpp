/*
 * Puts a box with handles around a picture and connects it with the model. The box agent works on
 * a ZolQelPictureProxy, whose phantom is shown in the editor's ISO as the preview for as long as
 * this command lives. Moves are passed on to the other pictures in the agent list, converted from
 * view to view. When the view changes, the proxy gets new coordinates and the box agent is built
 * again.
 */
#include "ZolQelPictureModifyCmd.h"

#include "ZolDialog.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDduPictureModelObservable.h"
#include "ZolIDrwImageBase.h"
#include "ZolIModelEvents.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISO.h"
#include "ZolIView.h"
#include "ZolQel2DBoxHandleRepresentation.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolQelCursorDefinition.h"
#include "ZolQelHandle.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQelPictureModifyCmd, Implementation, ZolManipulatorAgent, "ZolNull");
ZOL_TIE(ZolIDduPictureModelListener, ZolQelPictureModifyCmd);

namespace {

/** The picture itself has a cross as its cursor. */
class ZolQelPictureBoxHandleRepresentation : public ZolQel2DBoxHandleRepresentation {
public:
  explicit ZolQelPictureBoxHandleRepresentation(const ZolI2DBoxManipulatable_var& picture)
      : ZolQel2DBoxHandleRepresentation(picture, nullptr)
  {}
  // Gives back the cursor that the member below defined for this object.
  ~ZolQelPictureBoxHandleRepresentation() override { ZolDialog::FreeCursor(_cursor); }
  unsigned char WithScaleAndStretchHdlMoveCursor() override { return 1; }
  unsigned int GetScaleAndStretchHdlMoveCursor() override { return _cursor; }

private:
  const unsigned int _cursor = ZolQelCursorDefinition::DefineCursor(CursorCross);
};

/** Corners and sides that show by their cursors that they crop. */
class ZolQelPictureCropHandleFactory : public ZolQel2DBoxHandleFactory {
public:
  ZolQelHandle* GetHandleScale(ZolQelHandleInfos& infos) override
  {
    return Create(infos, ZolQelHandleInfos::CropScale);
  }
  ZolQelHandle* GetHandleStretch(ZolQelHandleInfos& infos) override
  {
    return Create(infos, ZolQelHandleInfos::CropStretch);
  }

private:
  static ZolQelHandle* Create(ZolQelHandleInfos& infos, ZolQelHandleInfos::HandleType type)
  {
    // The type is written into the caller's infos, since CreateQelHandle reads everything from
    // there.
    infos._hdlType = type;
    return ZolQelHandle::CreateQelHandle(infos);
  }
};

}  // namespace

// The phantom is made from the proxy, so the class has to declare _proxy before _phantom: members
// are initialised in the order of declaration, not of this list.
ZolQelPictureModifyCmd::ZolQelPictureModifyCmd(ZolPathElement* path, ZolBaseUnknown* picture,
                                               ZolQelPictureProxy::Mode mode)
    : ZolManipulatorAgent(picture, ClassName()),
      _proxy(ZolTake(new ZolQelPictureProxy(path, mode))),
      _phantom(ZolTake(new ZolQelPictureProxyPhantom(_proxy))),
      _editor(ZolFrmEditor::GetCurrentEditor())
{
  ZOL_ENSURE_PTR(path && _editor);
  // Proxy and phantom refer to each other, so this second link can be made only when both exist.
  _proxy->SetPhantom(_phantom);
  _editor->GetISO()->Show(_phantom);
  if (const ZolIDduPictureModelObservable_var observable = picture) observable->AddListener(this);
  _path = ZolTake(path->Clone());
  const ZolIModelEvents_var view = path->FindElement(ZolIView::ClassId());
  if (view)
    AddCallback(view->GetOwnDispatcher(), ZolNotificationDispatcher::GetConnexion(),
                &ZolQelPictureModifyCmd::OnViewEvent);
  // Comes last, because it needs the cloned path as well as the proxy.
  CreateBoxAgent();
}

ZolQelPictureModifyCmd::~ZolQelPictureModifyCmd()
{
  if (_editor) _editor->GetISO()->Hide(_phantom);
}

// Chooses what the handles can do. A picture in a view gets scale, stretch, object representation
// and global undo, plus rotation and a kept ratio where it supports them. The same picture in crop
// mode gets scale, stretch, object representation and local undo. In a table the object
// representation is left out and undo is local in either mode.
unsigned int ZolQelPictureModifyCmd::GetStyle() const
{
  typedef ZolQel2DBoxManipAgent Agent;
  const bool isCropped = _proxy->GetMode() == ZolQelPictureProxy::Crop;
  const bool isInView = ZolIDrwImageBase_var(GetElement()) != nullptr;  // a table places its pictures itself
  unsigned int style = Agent::StyleScale | Agent::StyleStretch;
  if (isInView) style |= Agent::StyleObjectRep;
  style |= isInView && !isCropped ? Agent::StyleGlobalUndo : Agent::StyleLocalUndo;
  // A crop moves each margin by itself, so neither rotation nor the ratio of the image applies.
  if (isCropped) return style;
  if (ZolIQozPicture_var(GetElement())) style |= Agent::StyleRotate;
  const ZolIAnnImageStreamEditor_var image = GetElement();
  unsigned char keepsRatio = 0;
  if (image && SUCCEEDED(image->GetKeepRatio(keepsRatio)) && keepsRatio) style |= Agent::StyleKeepRatio;
  return style;
}

// Called by the constructor and again after each relevant view event; the new agent then takes the
// place of the former one in _boxAgent. Representation, handle factory and father are set before
// Build, which makes use of them.
void ZolQelPictureModifyCmd::CreateBoxAgent()
{
  const ZolIQelContextSpecific_var context = _path->FindElement(ZolIQelContextSpecific::ClassId());
  ZOL_ENSURE_HANDLER(context);
  _boxAgent =
      dynamic_cast<ZolQel2DBoxManipAgent*>(context->CreateBoxManipAgent(_path, _proxy, GetStyle(), 0));
  ZOL_ENSURE_PTR(_boxAgent);
  _boxAgent->SetObjectForHandleRepresentation(ZolTake(new ZolQelPictureBoxHandleRepresentation(_proxy)));
  if (_proxy->GetMode() == ZolQelPictureProxy::Crop) {
    const ZolOmxSmartReference<ZolQelPictureCropHandleFactory> factory = new ZolQelPictureCropHandleFactory;
    // Drops the reference from the creation; the smart reference keeps its own, and the factory
    // lives on until the agent has been given it.
    factory->Release();
    _boxAgent->SetHandleFactory(factory);
  }
  _boxAgent->SetFather(this);
  // Global undo is given only to uncropped pictures in a view, so the style also tells which boxes
  // may wait with their handles until they are seen.
  const bool isOfSelection = _boxAgent->GetStyle() & ZolQel2DBoxManipAgent::StyleGlobalUndo;
  if (isOfSelection) _boxAgent->MakeHandlesWhenSeen();
  _boxAgent->Build(1);
  AddAnalyseNotificationCB(_boxAgent, ZolQel2DBoxManipAgentNotification::ClassName(),
                           &ZolQelPictureModifyCmd::OnDrag);
}

void ZolQelPictureModifyCmd::OnDrag(ZolCommand* boxAgent, ZolNotification* notification, void*)
{
  const auto* const drag = dynamic_cast<ZolQel2DBoxManipAgentNotification*>(notification);
  ZOL_ENSURE_PTR(drag);
  // Only moves are shared. Scaling, stretching and turning stay with the picture that was dragged.
  if (drag->kind != ZolI2DBoxManipulatable::ManipMove || !GetAgentList()) return;
  ZolMathVector2D onSheet = drag->transformation.GetTranslation();
  // The sheet is the common ground between views. A move of 10 in a view at half scale is 5 on the
  // sheet, and becomes 2.5 in a view at double scale.
  ZolQozCoordConverter(_path).LeafToTop(onSheet);
  for (ZolBaseUnknown* const known : *GetAgentList()) {
    const auto* const other = dynamic_cast<ZolQelPictureModifyCmd*>(known);
    // The list may hold agents of other classes, and this command has already had the drag.
    if (!other || other == this || !other->_boxAgent) continue;
    ZolMathVector2D inView = onSheet;
    ZolQozCoordConverter(other->_path).TopToLeaf(inView);
    other->_boxAgent->ManipulateModel(
        boxAgent, ZolTake(new ZolQel2DBoxManipAgentNotification(drag->state, drag->kind,
                                                                ZolMathTransformation2D(inView))));
  }
}

/** It may have moved, with all that was known of its coordinates. */
void ZolQelPictureModifyCmd::OnViewEvent(const char*, void*, ZolNotification*, void*, int)
{
  // A table picture whose cell is not selected has no box to build, so it keeps its former agent.
  if (_path->IsNull() || IsDestructionRequested() || !_proxy->HasPlace()) return;
  // Must precede CreateBoxAgent, which builds the handles from the proxy's coordinates.
  _proxy->SetCoordConverter(*_path);
  CreateBoxAgent();
}

HRESULT ZolQelPictureModifyCmd::UpdateHandles()
{
  ZOL_CHECK_PTR(_boxAgent, return E_UNEXPECTED);
  // Without a place there is nothing to update, which is no error.
  return _proxy->HasPlace() ? _boxAgent->UpdateHandles() : S_OK;
}

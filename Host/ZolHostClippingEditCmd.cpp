#include "ZolAfrUndoServices.h"
#include "ZolClippedView.h"
#include "ZolClippingOutline.h"
#include "ZolFrmEditor.h"
#include "ZolGiveUp.h"
#include "ZolISO.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElement.h"
#include "ZolQelClippingEditCmd.h"
#include "ZolQesToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolUndoRequest.h"

/** Edits the circle or polygon by which the selected view is clipped; its bar lets the user draw another one. */
class ZolHostClippingEditCmd : public ZolQelClippingEditCmd {
  ZOL_CLASS(ZolHostClippingEditCmd);

public:
  ZolHostClippingEditCmd()
  {
    if (GetEditor())
      for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths())
        if (!_path && ZolHasClippingProfile(ZolFindChangeableClipping(path))) _path = ZolTake(path->Clone());
    if (!_path) {
      ZolGiveUp(this, "NoClipping");
      return;
    }
    _view = _path->FindElement(ZolIWkvClipping::ClassId());
    _element = _view;
    Need(_view);
  }

  ZolStatusChangeRC Cancel(ZolCommand* from, ZolNotification* notification) override
  {
    AfterDeleteManip();
    return ZolQelClippingEditCmd::Cancel(from, notification);
  }

protected:
  /** On the profile as it is now: it may have been replaced, or changed by an undo. */
  ZolManipulatorAgent* CreateManipAgent() override
  {
    if (!ZolHasClippingProfile(_view)) {
      RequestDelayedDestruction();
      return nullptr;
    }
    _element = ZolCreateClippingOutline(_view, ZolQozCoordConverter(_path));
    GetEditor()->GetISO()->Show(_element);
    return ZolQelClippingEditCmd::CreateManipAgent();
  }
  void AfterDeleteManip() override
  {
    if (_element && GetEditor()) GetEditor()->GetISO()->Hide(_element);
  }

  HRESULT EndManipulate() override
  {
    if (!ZolFindChangeableClipping(_path)) return S_FALSE;  // locked meanwhile
    const HRESULT written = ZolWriteClippingOutline(_element, _view, ZolQozCoordConverter(_path));
    if (written == S_OK) ZolQesToolbox::UpdateOnBackgroundChange(_view, 0);
    return written;
  }

  /** It takes the selected view. */
  ZolStateCommand* CreateReplaceProfileCmd() override
  {
    _replacedSince = ZolAfrOpenTransaction("ReplaceProfile");
    GetEditor()->GetCSO()->Empty();
    GetEditor()->GetCSO()->AddElement(ZolTake(_path->Clone()));
    return dynamic_cast<ZolStateCommand*>(
        ZolCreateExternalObject("QuorvinCommands", "ZolQelClipViewClipCmd"));
  }

  /** All that was drawn is one step. */
  void AfterEndSubCmd() override
  {
    if (!ZolHasClippingProfile(_view)) return;  // the user has given up
    const ZolUnicodeString title = ZolMsgCatalog::BuildMessage("ZolQelClippingEditCmd", "ReplaceProfile");
    ZolUndoRequest::Create(title)->AddTransaction(_replacedSince);
  }

private:
  ZolIWkvClipping_var _view;
  int _replacedSince = 0;
};
ZOL_REGISTER(ZolHostClippingEditCmd, Implementation, ZolQelClippingEditCmd, "ZolNull");
ZOL_FACTORY(ZolHostClippingEditCmd);

#include "ZolV3DCtlHandleScale.h"

#include "ZolViewpoint.h"

ZOL_REGISTER(ZolV3DTopWidget, Implementation, ZolVidWidget, "ZolNull");
ZOL_REGISTER(ZolV3DCtlHandleScale, Implementation, ZolV3DTopWidget, "ZolNull");
ZOL_REGISTER(ZolV3DMouseEventArgs, Implementation, ZolNUVEventArgs, "ZolNull");

#define HANDLE_EVENT(Name) ZOL_NUV_EVENT(ZolV3DCtlHandleScale, Name, #Name, FromWidget, ZolV3DMouseEventArgs)
HANDLE_EVENT(Entry);
HANDLE_EVENT(MoveOver);
HANDLE_EVENT(Leave);
HANDLE_EVENT(Press);
HANDLE_EVENT(BeginDrag);
HANDLE_EVENT(Scale);
HANDLE_EVENT(EndDrag);
HANDLE_EVENT(ReleaseEvt);
HANDLE_EVENT(RightClick);
HANDLE_EVENT(EndRightClick);

static std::vector<ZolV3DTopWidget*>& All()
{
  static auto* const widgets = new std::vector<ZolV3DTopWidget*>;
  return *widgets;
}

ZolV3DTopWidget::ZolV3DTopWidget() { All().push_back(this); }

ZolV3DTopWidget::~ZolV3DTopWidget() { std::erase(All(), this); }

const std::vector<ZolV3DTopWidget*>& ZolV3DTopWidget::GetAll() { return All(); }

void ZolV3DTopWidget::SetViewpoint(ZolViewpoint* viewpoint) { _viewpoint = viewpoint; }

ZolViewpoint* ZolV3DTopWidget::GetViewpoint() const
{
  return dynamic_cast<ZolViewpoint*>(static_cast<ZolBaseUnknown*>(_viewpoint.Get()));
}

ZolV3DCtlHandleScale* ZolV3DCtlHandleScale::CreateHandleScale(Zol3DViewpoint* viewpoint)
{
  if (!viewpoint) return nullptr;
  auto* const handle = new ZolV3DCtlHandleScale;
  handle->SetViewpoint(viewpoint);
  return handle;
}

ZolV3DMouseEventArgs::ZolV3DMouseEventArgs(ZolNUVEvent* event, ZolVizViewer* viewer,
                                           const ZolMathPoint2Df& pixel, int modifiers, ZolPathElement* path)
    : ZolNUVEventArgs(event), _viewer(viewer), _pixel(pixel), _modifiers(modifiers), _path(path)
{}

#include "ZolBarView.h"

#include "ZolDlcBarViewToolbox.h"
#include "ZolFoundation.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolWantedImages.h"

ZOL_REGISTER(ZolBarView, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolExtIBarViewModel, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelBarViewModel, Implementation, ZolExtIBarViewModel, "ZolNull");
ZOL_REGISTER(ZolQelBarViewItem, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelBarViewGroup, Implementation, ZolBaseUnknown, "ZolNull");

// ---- content

ZolQelBarViewItem::ZolQelBarViewItem(const ZolString& name,
                                     const ZolIQelBarViewExecuteComponent_var& component,
                                     const ZolString& catalog, const ZolString& icon1, const ZolString& icon2,
                                     const ZolString& icon3, int state)
    : _name(name), _component(component), _catalog(catalog), _icons{icon1, icon2, icon3}, _state(state)
{
  for (const ZolString& icon : _icons) ZolWantedImages::Add(icon);
}

static ZolQelBarViewItem* AsItemNamed(ZolBaseUnknown* component, const ZolString& name)
{
  ZolQelBarViewItem* const item = ZolSysDynamicCast<ZolQelBarViewItem>(component);
  return item && item->GetOptionName() == name ? item : nullptr;
}

ZolQelBarViewItem* ZolQelBarViewModel::SelectItem(const ZolString& name)
{
  for (const ZolBaseUnknown_var& component : _components) {
    if (ZolQelBarViewItem* const item = AsItemNamed(component, name)) return item;
    ZolQelBarViewGroup* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(component);
    for (int i = 1; group && i <= group->GetItems().Size(); ++i) {
      ZolQelBarViewItem* const item = AsItemNamed(group->GetItems()[i], name);
      if (!item) continue;
      group->SetCurrent(i);
      return item;
    }
  }
  return nullptr;
}

void ZolExtIBarViewModel::SetBarAnchorPoint(float x, float y, float z)
{
  _anchor[0] = x;
  _anchor[1] = y;
  _anchor[2] = z;
}

void ZolExtIBarViewModel::GetBarAnchorPoint(float& x, float& y, float& z) const
{
  x = _anchor[0];
  y = _anchor[1];
  z = _anchor[2];
}

void ZolExtIBarViewModel::SetBarConnectionPoint(float x, float y)
{
  _connection[0] = x;
  _connection[1] = y;
}

void ZolExtIBarViewModel::GetBarConnectionPoint(float& x, float& y) const
{
  x = _connection[0];
  y = _connection[1];
}

HRESULT ZolExtIBarViewModel::Update()
{
  ++_updates;
  return S_OK;
}

// ---- ZolBarView

static std::vector<ZolBarView*>& LivingBars()
{
  static std::vector<ZolBarView*> bars;
  return bars;
}

ZolBarView::ZolBarView(const ZolString& name, int discretion, int active, ZolViewpoint* viewpoint,
                       ZolVizViewer* container, ZolIBarViewController* controller)
    : _name(name),
      _discretion(discretion),
      _active(active),
      _viewpoint(viewpoint),
      _container(container),
      _controller(controller)
{
  LivingBars().push_back(this);
}

ZolBarView::~ZolBarView() { std::erase(LivingBars(), this); }

const std::vector<ZolBarView*>& ZolBarView::GetLivingBars() { return LivingBars(); }

bool ZolBarView::Press(const ZolString& name)
{
  ZolQelBarViewModel* const model = ZolSysDynamicCast<ZolQelBarViewModel>(_model);
  const ZolVar<ZolQelBarViewItem> item = model ? model->SelectItem(name) : nullptr;
  if (!item) return false;
  if (item->GetComponent() != nullptr) {
    item->GetComponent()->Execute(name);
  } else if (_controller) {
    _controller->OnItemSelected(item);
  }
  return true;
}

// ---- ZolDlcBarViewToolbox

static int s_available = 1;
static const int s_reset = ZolFoundation::AddReset(3, [] { s_available = 1; });

ZolBarView* ZolDlcBarViewToolbox::CreateBarView(const ZolString& name,
                                                const ZolListValZolBaseUnknown_var& components, float x,
                                                float y, float z)
{
  if (!s_available) return nullptr;
  ZolVar<ZolQelBarViewModel> model(new ZolQelBarViewModel);
  model->Release();
  model->SetBarViewComponents(components);
  model->SetBarAnchorPoint(x, y, z);
  ZolBarView* const bar = new ZolBarView(name, 1, 1, nullptr, nullptr, nullptr);
  bar->SetModel(model);
  return bar;
}

void ZolDlcBarViewToolbox::SetAvailable(int on) { s_available = on; }

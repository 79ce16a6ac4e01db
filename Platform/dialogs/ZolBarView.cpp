/*
 * Keeps a list of the existing bars and turns the press of a named item into an action.
 * Constructor and destructor enter and remove the bar, so the list owns nothing. A press goes
 * through the model to the item.
 */
#include "ZolBarView.h"

#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"

ZOL_REGISTER(ZolBarView, Implementation, ZolBaseUnknown, "ZolNull");

static std::vector<ZolBarView*>& LivingBars()
{
  // Made on first use, so a bar built during static initialization finds it ready.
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
  // The item's own component comes first; the controller hears only of items without one.
  if (item->GetComponent() != nullptr) {
    item->GetComponent()->Execute(name);
  } else if (_controller) {
    _controller->OnItemSelected(item);
  }
  return true;
}

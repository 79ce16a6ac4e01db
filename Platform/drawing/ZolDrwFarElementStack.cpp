/*
 * Keeps a short list of paths for the view and interface set last, one for each element.
 * SetViewAndInterface has to come first: without a view every path offered is turned away.
 */
#include "ZolDrwFarElementStack.h"

#include <algorithm>

#include "ZolFoundation.h"

// The reset assigns to the instance instead of replacing it, so references handed out before stay
// valid.
[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(8, [] { ZolDrwFarElementStack::GetUniqueInstance() = ZolDrwFarElementStack(); });

ZolDrwFarElementStack& ZolDrwFarElementStack::GetUniqueInstance()
{
  static auto* const instance = new ZolDrwFarElementStack;
  return *instance;
}

void ZolDrwFarElementStack::SetViewAndInterface(const ZolIView_var& view, const IID& iid)
{
  const ZolBaseUnknown_WR asked = view ? view->GetImpl() : nullptr;
  if (_view == asked && _iid == iid) return;
  _view = asked;
  _iid = iid;
  _paths.clear();
}

void ZolDrwFarElementStack::AddElementInFirstPos(const ZolPathElement& path)
{
  constexpr std::size_t Most = 10;
  const ZolIView_var view = path.FindElement(ZolIView::ClassId());
  ZolBaseUnknown* const element = path.GetLeafElement();
  if (!view || !(_view == ZolBaseUnknown_WR(view->GetImpl())) || !path.FindElement(_iid)) return;
  // An element passed again moves to the front instead of taking a second place.
  std::erase_if(_paths, [element](const auto& known) { return known->GetLeafElement()->IsEqual(element); });
  _paths.insert(_paths.begin(), ZolTake(new ZolPathElement(path)));
  if (_paths.size() > Most) _paths.pop_back();
}

std::vector<ZolVar<ZolPathElement>> ZolDrwFarElementStack::GetPaths() const
{
  std::vector<ZolVar<ZolPathElement>> paths = _paths;
  // The filter works on the copy: dead paths stay in the list and count towards the ten.
  std::erase_if(paths, [](const auto& path) { return path->GetLeafElement()->IsNull(); });
  return paths;
}

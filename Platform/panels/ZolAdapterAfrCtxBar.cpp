/*
 * Keeps the registered context bars, each with two rows, and fills them on demand. Refresh creates
 * the component named by a bar's lateType, marks the bar as the one being filled and calls
 * FillCtxBar; the filler reaches the rows through GetComponent and adds starters with CreateChild.
 * Once it returns, ShowStates makes the missing views and hands them the states of their headers.
 * Rows keep their children between refreshes, so a filler that does not call Clear adds to what is
 * there.
 */
#include "ZolAdapterAfrCtxBar.h"

#include <algorithm>

#include "ZolAfrStarterView.h"
#include "ZolCmdStarter.h"
#include "ZolCommandHeader.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolIAfrStarterViewFactory.h"

ZOL_REGISTER(ZolAfrCtxComponent, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolAdapterAfrCtxBar, CodeExtension, ZolIAfrCtxBar, "ZolNull");
ZOL_REGISTER(ZolAfrStarterView, Implementation, ZolVidCtl, "ZolNull");
ZOL_REGISTER(ZolEAfrStarterViewFactory, DataExtension, ZolIAfrStarterViewFactory, "ZolNull");

// ---- a row

ZolAfrCtxComponent::~ZolAfrCtxComponent() { Clear(); }

void ZolAfrCtxComponent::Clear()
{
  // Widgets are deleted first, while the row still holds their views.
  for (const Child& child : _children)
    if (child.view) child.view->DeleteWidget();
  _children.clear();
}

ZolBaseUnknown* ZolAfrCtxComponent::CreateChild(const ZolString& componentClass, const ZolString& name,
                                                const ZolString&, const Properties& properties)
{
  const auto command = properties.find("Command");
  if (componentClass != ZolCmdStarter::ClassName() || command == properties.end()) return nullptr;
  // The view stays null until ShowStates; the returned pointer is good as long as the row holds
  // the child.
  _children.push_back({new ZolCmdStarter(name, command->second), nullptr});
  return _children.back().starter.Get();
}

const ZolAfrCtxComponent::Child* ZolAfrCtxComponent::Find(const ZolString& name) const
{
  const auto found = std::ranges::find_if(
      _children, [&name](const Child& child) { return child.starter->GetName() == name; });
  return found == _children.end() ? nullptr : &*found;
}

std::vector<ZolString> ZolAfrCtxComponent::GetChildren() const
{
  std::vector<ZolString> names;
  for (const Child& child : _children) names.push_back(child.starter->GetName());
  return names;
}

ZolCmdStarter* ZolAfrCtxComponent::FindStarter(const ZolString& name) const
{
  const Child* const child = Find(name);
  return child ? child->starter.Get() : nullptr;
}

ZolAfrStarterView* ZolAfrCtxComponent::FindView(const ZolString& name) const
{
  const Child* const child = Find(name);
  return child ? child->view.Get() : nullptr;
}

void ZolAfrCtxComponent::ShowStates()
{
  for (Child& child : _children) {
    const ZolString& type = child.starter->GetRepresentationType();
    // Only a missing view is made, so a widget is created once. When no factory or view results,
    // the field stays null and the next refresh tries again.
    if (!child.view && !type.IsEmpty()) {
      const ZolVar<ZolBaseUnknown> component = ZolTake(ZolCreateComponent(type));
      const ZolIAfrStarterViewFactory_var factory = component;
      if (factory) child.view = factory->CreateStarterView(child.starter);
      if (!child.view) continue;
      // The father is set before the widget is made, so it is already known in CreateWidget.
      child.view->SetFather(child.starter);
      child.view->CreateWidget();
    }
    const ZolCommandHeader* const header = child.starter->GetHeader();
    if (!child.view || !header) continue;
    header->IsAvailable() ? child.view->Enable() : child.view->Disable();
    header->GetCmdState() ? child.view->Check() : child.view->Uncheck();
    child.view->SetIcon(header->GetIconName());
  }
}

// ---- the bars

class ZolContextBars : public ZolIAfrCtxBarManager {
  ZOL_CLASS(ZolContextBars);

public:
  HRESULT RegisterCtxBar(const ZolString& lateType, const ZolString& context) override
  {
    // Class and context together are the key, so one class may have a bar in each of several
    // contexts.
    if (Find(lateType, context) != _bars.end()) return S_FALSE;
    _bars.push_back({lateType, context});
    for (auto& row : _bars.back().rows) row = ZolTake(new ZolAfrCtxComponent);
    return S_OK;
  }

  HRESULT UnregisterCtxBar(const ZolString& lateType, const ZolString& context) override
  {
    const auto bar = Find(lateType, context);
    if (bar == _bars.end()) return E_FAIL;
    _bars.erase(bar);
    return S_OK;
  }

  HRESULT Refresh(const ZolString& context, int, int) override
  {
    // The copies share their row objects with _bars, so what is filled here is what FindRow shows.
    // A bar registered during the pass waits for the next one, and one unregistered meanwhile
    // keeps its rows until the copy goes.
    const std::vector<Bar> bars = _bars;  // what fills one may register another
    for (const Bar& bar : bars) {
      if (!context.IsEmpty() && context != bar.context) continue;
      const ZolBaseUnknown_var component = ZolTake(ZolCreateComponent(bar.lateType));
      const ZolIAfrCtxBar_var filler = component;
      if (!filler) continue;
      // A filler may call Refresh in turn, so the outer bar is remembered and put back. The
      // pointer goes into the local copy and must not outlive it.
      const Bar* const outer = std::exchange(_filled, &bar);
      filler->FillCtxBar();
      _filled = outer;
      for (const auto& row : bar.rows) row->ShowStates();
    }
    return S_OK;
  }

  ZolAfrCtxComponent* FindFilledRow(const ZolString& name) const
  {
    return _filled ? _filled->FindRow(name) : nullptr;
  }
  ZolAfrCtxComponent* FindRow(const ZolString& lateType, const ZolString& name) const
  {
    // The context is not compared, so with one class in several contexts the first registered bar
    // answers.
    const auto bar = std::ranges::find(_bars, lateType, &Bar::lateType);
    return bar == _bars.end() ? nullptr : bar->FindRow(name);
  }

private:
  struct Bar {
    ZolString lateType, context;
    ZolVar<ZolAfrCtxComponent> rows[2] = {};
    ZolAfrCtxComponent* FindRow(const ZolString& name) const
    {
      return name == "AfrContextBarRow1"   ? rows[0].operator ZolAfrCtxComponent*()
             : name == "AfrContextBarRow2" ? rows[1].operator ZolAfrCtxComponent*()
                                           : nullptr;
    }
  };
  std::vector<Bar>::iterator Find(const ZolString& lateType, const ZolString& context)
  {
    return std::ranges::find_if(
        _bars, [&](const Bar& bar) { return bar.lateType == lateType && bar.context == context; });
  }

  std::vector<Bar> _bars;
  const Bar* _filled = nullptr;
};
ZOL_REGISTER(ZolContextBars, Implementation, ZolIAfrCtxBarManager, "ZolNull");

static ZolVar<ZolContextBars> s_bars;
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(7, [] {
  // Declared first, so the turn still lasts while the bars are released and their rows delete
  // widgets.
  const ZolEngine::Turn turn;
  s_bars = nullptr;
});

ZolIAfrCtxBarManager* GetAfrCtxBarManager()
{
  if (!s_bars) s_bars = ZolTake(new ZolContextBars);
  // This reference is the caller's to release; s_bars keeps its own.
  s_bars->AddRef();
  return s_bars;
}

ZolAfrCtxComponent* ZolAdapterAfrCtxBar::GetComponent(const ZolString& rowName) const
{
  return s_bars ? s_bars->FindFilledRow(rowName) : nullptr;
}

ZolAfrCtxComponent* ZolFindContextBarRow(const ZolString& lateType, const ZolString& rowName)
{
  return s_bars ? s_bars->FindRow(lateType, rowName) : nullptr;
}

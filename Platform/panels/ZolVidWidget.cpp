/*
 * Implements the widget base: the tree of containers, the way of events through it, sizes, and the
 * one focus of the process. Hold and LetGo are the pair that changes the tree; they keep the
 * content list, the container pointer and the reference count consistent. An event climbs from its
 * origin through the containers, and usability is decided along the same path. A widget taken out
 * stays alive until the turn ends, so code still running on it can finish.
 */
#include "ZolVidWidget.h"

#include <algorithm>

#include "ZolCallbackManager.h"
#include "ZolFoundation.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVMetaClassBuilder.h"
#include "ZolVidDnDData.h"
#include "ZolVidFraWindow.h"

ZOL_REGISTER(ZolVidWidget, Implementation, ZolCommand, "ZolNull");

ZOL_NUV_EVENT(ZolVidWidget, MouseEnter, "MouseEnter", FromWidget, ZolNUVEventArgs);
ZOL_NUV_EVENT(ZolVidWidget, MouseLeave, "MouseLeave", FromWidget, ZolNUVEventArgs);

ZOL_NUV_EVENT(ZolVidWidget, Dragged, "Dragged", FromWidget, ZolVidDragEventArgs);
ZOL_NUV_EVENT(ZolVidWidget, CanImportData, "CanImportData", FromWidget, ZolVidDragEventArgs);
ZOL_NUV_EVENT(ZolVidWidget, ImportData, "ImportData", FromWidget, ZolVidDragEventArgs);
ZOL_NUV_EVENT(ZolVidWidget, Dropped, "Dropped", FromWidget, ZolVidDragEventArgs);

ZOL_NUV_BUILDER(ZolVidWidget, "")
{
  typedef ZolVidWidget W;
  builder->AddProperty("Visible", "int", ZolNUVGet<&W::GetVisibleFlag>, ZolNUVSet<&W::SetVisibleFlag>);
  builder->AddProperty("Enabled", "int", ZolNUVGet<&W::GetEnableFlag>, ZolNUVSet<&W::SetEnableFlag>);
  builder->AddProperty("Tooltip", "ZolUnicodeString", ZolNUVGet<&W::GetTooltip>, ZolNUVSet<&W::SetTooltip>);
  builder->AddProperty("Dimension", "ZolMathPoint2Df", ZolNUVGet<&W::GetDimension>,
                       ZolNUVSet<&W::SetDimension>);
  builder->AddEvent("MouseEnter", &W::MouseEnter);
  builder->AddEvent("MouseLeave", &W::MouseLeave);
  builder->AddEvent("Dragged", &W::Dragged);
  builder->AddEvent("CanImportData", &W::CanImportData);
  builder->AddEvent("ImportData", &W::ImportData);
  builder->AddEvent("Dropped", &W::Dropped);
}

// Weak, so the focus keeps no widget alive.
static ZolBaseUnknown_WR s_focus;
static ZolNUVEventFactory s_eventFactory;
static ZolNUVEventFactory* s_givenFactory = &s_eventFactory;

// Puts the focus and the factory back to their first state, so that a factory given or taken away
// earlier does not carry over.
[[maybe_unused]] static const int s_reset = ZolFoundation::AddReset(2, [] {
  s_focus = {};
  s_givenFactory = &s_eventFactory;
});

/** Dies when the turn ends, and then gives a widget back that its container has let go. */
class ZolVidWidget::Farewell : public ZolBaseUnknown {
public:
  Farewell(ZolVidWidget* widget, bool discard) : _widget(widget), _discard(discard) {}
  ~Farewell() override
  {
    // The container is looked at only now, because another one may have taken the widget since it
    // was let go.
    if (_discard && !_widget->_container) _widget->RequestDelayedDestruction();
  }

private:
  ZolVar<ZolVidWidget> _widget;
  bool _discard;
};

ZolVidWidget::ZolVidWidget(ZolCommand* father, const ZolString& name) : ZolCommand(father, name) {}

ZolVidWidget::ZolVidWidget() : ZolVidWidget(nullptr, "") {}

// The list is emptied first, so that code reached from the loop finds no children here.
// Destruction is requested before Release, which may give back the last reference. Forget is not
// called on this path.
ZolVidWidget::~ZolVidWidget()
{
  for (ZolVidWidget* const widget : std::exchange(_content, {})) {
    widget->_container = nullptr;
    widget->RequestDelayedDestruction();
    widget->Release();
  }
}

ZolString ZolVidWidget::GetResourceFilename(int level) const { return level <= 0 ? ClassName() : ""; }

ZolNUVEventFactory* ZolVidWidget::GetEventFactory() { return s_givenFactory; }

void ZolVidWidget::SetEventFactory(ZolNUVEventFactory* factory) { s_givenFactory = factory; }

// An origin already set is kept. The next container is read after the handlers have run, so a
// widget that they take out ends the climb there; the strong reference keeps the current level
// alive meanwhile.
int ZolVidWidget::Dispatch(ZolNUVEventArgs* args)
{
  if (!args || !args->GetEvent()) return 0;
  if (!args->GetOrigin()) args->SetOrigin(this);
  // A handler may take a widget out of its container or end the panel.
  for (ZolVar<ZolVidWidget> level = this; level && !args->IsConsumed(); level = level->_container)
    level->_handlers.Dispatch(args, level);
  return 1;
}

int ZolVidWidget::Raise(ZolNUVEvent* event) { return Dispatch(ZolTake(new ZolNUVEventArgs(event))); }

int ZolVidWidget::AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option)
{
  return _handlers.AddHandler(event, handler, option);
}

int ZolVidWidget::RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler)
{
  return _handlers.RemoveHandler(event, handler);
}

bool ZolVidWidget::IsUsable() const
{
  for (const ZolVidWidget* level = this; level; level = level->_container) {
    if (!level->_visible || !level->_enabled || level->IsDestructionRequested()) return false;
    // A container may hold a widget without showing it, so its own flags are not enough.
    if (level->_container && !level->_container->Shows(level)) return false;
  }
  return true;
}

// A dimension that was set counts as a whole: with 100 by 0, the height comes from the minimum and
// not from the content. The minimum applies to computed sizes too: content of 40 by 10 with a
// minimum of 0 by 20 gives 40 by 20.
ZolMathPoint2Df ZolVidWidget::GetDimension() const
{
  const ZolMathPoint2Df wanted = _dimension == ZolMathPoint2Df() ? ComputeDimension() : _dimension;
  return {std::max(wanted.GetX(), _minimum.GetX()), std::max(wanted.GetY(), _minimum.GetY())};
}

ZolMathPoint2Df ZolVidWidget::ComputeDimension() const
{
  ZolMathPoint2Df all;
  for (const ZolVidWidget* const widget : _content) {
    const ZolMathPoint2Df one = widget->GetDimension();
    all.Set(std::max(all.GetX(), one.GetX()), std::max(all.GetY(), one.GetY()));
  }
  return all;
}

void ZolVidWidget::SetFocus(int) { s_focus = this; }

ZolVidWidget* ZolVidWidget::GetFocus() { return ZolSysDynamicCast<ZolVidWidget>(s_focus.Get()); }

void ZolVidWidget::DropFocus() { s_focus = ZolBaseUnknown_WR(); }

ZolVidFraWindow* ZolVidWidget::GetWindow() const
{
  const ZolVidWidget* top = this;
  while (top->_container) top = top->_container;
  return dynamic_cast<ZolVidFraWindow*>(const_cast<ZolVidWidget*>(top));
}

// Only passes the question up; the answer comes from a container that overrides this.
ZolViewer* ZolVidWidget::GetViewer() const { return _container ? _container->GetViewer() : nullptr; }

// The new reference is taken before the old container gives up its own, and without discarding, so
// the move does not end the widget. The index counts after that removal: in A, B, C, holding A
// again at 2 gives B, C, A.
void ZolVidWidget::Hold(ZolVidWidget* widget, int index)
{
  widget->AddRef();
  if (widget->_container) widget->_container->LetGo(widget, false);
  const bool last = index < 0 || index >= static_cast<int>(_content.size());
  _content.insert(last ? _content.end() : _content.begin() + index, widget);
  widget->_container = this;
}

// Does nothing for a widget that is not here. Forget runs when the widget is already out of the
// list and has lost its container and constraints. The farewell object takes its reference before
// Release, which could otherwise destroy the widget at once.
void ZolVidWidget::LetGo(ZolVidWidget* widget, bool discard)
{
  const auto found = std::find(_content.begin(), _content.end(), widget);
  if (found == _content.end()) return;
  _content.erase(found);
  widget->_container = nullptr;
  widget->_constraints = nullptr;
  Forget(widget);
  ZolCleaner::DeleteOnTransactionEnd(new Farewell(widget, discard));
  widget->Release();
}

// Both indexes must be valid, which the caller checks. The target is the final rank: moving 0 to 2
// turns A, B, C into B, C, A. The reference and the constraints stay untouched.
void ZolVidWidget::MoveContent(int from, int to)
{
  ZolVidWidget* const moved = _content[from];
  _content.erase(_content.begin() + from);
  _content.insert(_content.begin() + to, moved);
}

void ZolVidWidget::AnnounceChange(const char* property) { ZolNUVAnnounce(this, property); }

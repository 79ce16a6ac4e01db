/*
 * Passes what happens to one handle of a group on to the group's listeners, and fades the group in
 * and out. The event methods keep the group alive while they run, note the hovered or dragged
 * handle where one is concerned, and reach the listeners through Tell. A fade is an animation that
 * feeds its alpha values back through SetTransparencyValue, so they reach the listeners by the
 * same route. The list of listeners exists from the first AddListener on; before that the event
 * methods return E_UNEXPECTED.
 */
#include "ZolQelHandleObservable.h"

#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIQelHandleListener.h"
#include "ZolQeiObservable.h"
#include "ZolVisuAnimation.h"

ZOL_REGISTER(ZolQelHandleObservable, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelHandleObservable, ZolQelHandleObservable);

/** Changes the transparency of a group of handles step by step. */
class ZolQelHandleAnimation : public ZolVisuAnimation {
public:
  ZolQelHandleAnimation(ZolQelHandleObservable* group, float duration, float delay, unsigned start,
                        unsigned end)
      : ZolVisuAnimation(duration, 0, 1, delay, 1), _group(group), _start(start), _end(end)
  {}

  void Start() override
  {
    Show(_start);
    ZolVisuAnimation::Start();
  }
  void Step() override
  {
    // Signed, because a fade out ends below its start: from 255 to 51 this is -204, and at a
    // progress of 50 percent the alpha shown is 153.
    const int whole = static_cast<int>(_end) - static_cast<int>(_start);
    Show(static_cast<unsigned>(GetProgressPrevision() * whole / 100 + _start));
  }
  unsigned GetCurrentValue() const { return _current; }

private:
  void Show(unsigned alpha)
  {
    // Kept so that a fade that replaces this one can go on from the alpha shown last; it reads 255
    // until something has been shown.
    _current = alpha;
    _group->SetTransparencyValue(alpha);
  }

  ZolQelHandleObservable* _group;  // ends the animation before it goes
  unsigned _start, _end, _current = 255;
};

ZolQelHandleObservable::ZolQelHandleObservable(ZolQelSettingsLocation location)
{
  ZolQelSettingsToolbox::ReadHandleTransparency(location, _transparency);
}

ZolQelHandleObservable::~ZolQelHandleObservable() { StopFading(); }

// Turns a transparency in percent into an alpha, 255 being opaque. Values outside 0 to 100 are
// clamped and the fraction is cut off, so 50 gives 127 and 80 gives 51.
unsigned int ZolQelHandleObservable::GetAlpha(int transparency)
{
  return static_cast<unsigned>(255.0 - std::clamp(transparency, 0, 100) * 2.55);
}

// ---- listeners

HRESULT ZolQelHandleObservable::AddListener(ZolBaseUnknown* listener)
{
  ZOL_CHECK_PTR(listener, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(ZolIQelHandleListener_var(listener), return E_UNEXPECTED);
  if (!_listeners) _listeners = ZolTake(new ZolQeiObservable("Handle"));
  _listeners->AddClient(listener);
  return S_OK;
}

HRESULT ZolQelHandleObservable::RemoveListener(ZolBaseUnknown* listener)
{
  ZOL_CHECK_PTR(listener, return E_UNEXPECTED);
  // The listener leaves the list first, so it is not among those told about the end of its own
  // drag or highlight.
  if (_listeners) _listeners->RemoveClient(listener);
  // Nobody else will tell the others that the drag is over, or that the cursor has left the handle.
  if (listener->IsEqual(_dragged.Get()))
    EndManipulate(listener, nullptr);
  else if (listener->IsEqual(_hovered.Get()))
    EndPreactivate(listener);
  return S_OK;
}

std::vector<ZolBaseUnknown_var> ZolQelHandleObservable::GetListeners() const
{
  return _listeners ? _listeners->GetClients() : std::vector<ZolBaseUnknown_var>();
}

// Wraps the call in an operation that the list runs on its clients. The list is used here without
// a test, so callers have to make sure that it exists.
HRESULT ZolQelHandleObservable::Tell(const std::function<HRESULT(ZolIQelHandleListener&)>& call)
{
  struct Pass : ZolQeiInvokeOperation {
    explicit Pass(const std::function<HRESULT(ZolIQelHandleListener&)>& call) : _call(call) {}
    HRESULT Invoke(ZolBaseUnknown* client) override
    {
      const ZolIQelHandleListener_var listener = client;
      ZOL_CHECK_HANDLER(listener, return E_UNEXPECTED);
      return _call(*listener);
    }
    // A reference is enough, since the operation lives on the stack and goes before the caller's
    // function does.
    const std::function<HRESULT(ZolIQelHandleListener&)>& _call;
  } pass(call);
  const HRESULT result = _listeners->InvokeClients(pass, 0);
  ZOL_CHECK_TRUE(SUCCEEDED(result));
  return result;
}

HRESULT ZolQelHandleObservable::Update(ZolBaseUnknown* handle)
{
  return Tell([&](ZolIQelHandleListener& listener) { return listener.Update(this, handle); });
}

// ---- what happens to a handle; a listener may end whoever owns the group

HRESULT ZolQelHandleObservable::Preactivate(ZolBaseUnknown* handle)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  // Update and Fade still use members after the listeners have run, so the group must outlast
  // whatever they release.
  const ZolBaseUnknown_var self(this);
  // Remembered so that RemoveListener can end the highlight if the handle leaves the group under
  // the cursor.
  _hovered = ZolBaseUnknown_WR(handle);
  Tell([&](ZolIQelHandleListener& listener) { return listener.Preactivate(this, handle); });
  Update(handle);
  Fade(0.2f, 0, true);
  return S_OK;
}

HRESULT ZolQelHandleObservable::EndPreactivate(ZolBaseUnknown* handle)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  _hovered = ZolBaseUnknown_WR();
  Tell([&](ZolIQelHandleListener& listener) { return listener.EndPreactivate(this, handle); });
  Update(handle);
  Fade(1, 0.8f, false);
  return S_OK;
}

HRESULT ZolQelHandleObservable::Activate(ZolBaseUnknown* handle, ZolPathElement* picked)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  // Listeners get a copy of the picked path, held until the call returns, or null if nothing was
  // picked.
  const auto path = picked ? ZolTake(picked->Clone()) : nullptr;
  Tell([&](ZolIQelHandleListener& listener) { return listener.Activate(this, handle, path); });
  return S_OK;
}

HRESULT ZolQelHandleObservable::BeginManipulate(ZolBaseUnknown* handle)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  // Ends a fade that is waiting or running, so that it does not go on during the drag;
  // EndManipulate starts the next one.
  StopFading();
  _dragged = ZolBaseUnknown_WR(handle);
  Tell([&](ZolIQelHandleListener& listener) { return listener.BeginManipulate(this, handle); });
  return Update(handle);
}

HRESULT ZolQelHandleObservable::Manipulate(ZolBaseUnknown* handle)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  Tell([&](ZolIQelHandleListener& listener) { return listener.Manipulate(this, handle); });
  Update(handle);
  return S_OK;
}

HRESULT ZolQelHandleObservable::EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  _dragged = ZolBaseUnknown_WR();
  // Listeners get a pointer to this copy, so what they write does not reach the caller's point. A
  // null end, as RemoveListener passes it, stays null for them.
  ZolMathPoint2D copy;
  if (end) copy = *end;
  Tell([&](ZolIQelHandleListener& listener) {
    return listener.EndManipulate(this, handle, end ? &copy : nullptr);
  });
  Update(handle);
  Fade(1, 0.8f, false);
  return S_OK;
}

HRESULT ZolQelHandleObservable::HandleRemove(ZolBaseUnknown* handle)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  Tell([&](ZolIQelHandleListener& listener) { return listener.HandleRemove(this, handle); });
  // Comes after the telling, so that a handle that is itself a listener still hears of its
  // removal.
  if (handle) RemoveListener(handle);
  return S_OK;
}

// ---- transparency

HRESULT ZolQelHandleObservable::SetTransparencyValue(unsigned int alpha)
{
  ZOL_CHECK_PTR(_listeners, return E_UNEXPECTED);
  const ZolBaseUnknown_var self(this);
  Tell([&](ZolIQelHandleListener& listener) { return listener.SetTransparencyValue(alpha); });
  // Null because the new alpha concerns the whole group and no single handle.
  return Update(nullptr);
}

void ZolQelHandleObservable::Fade(float duration, float delay, bool in)
{
  if (_transparency <= 0) return;
  const int faded = static_cast<int>(GetAlpha(_transparency));
  int start = in ? faded : 255;
  const int end = in ? 255 : faded;
  if (_animation) {
    // Goes on from where the last one has come, at the same speed.
    const int current = static_cast<int>(_animation->GetCurrentValue());
    // Shortens the duration to the share of the way that is left. With a faded alpha of 51, a fade
    // in that takes over at 153 has 102 of 204 to go, so 0.2 becomes 0.1. The divisor is not zero,
    // because a transparency of 1 percent already gives 252.
    duration *= static_cast<float>(std::abs(end - current)) / static_cast<float>(std::abs(end - start));
    start = current;
    _animation->End();
  }
  _animation = ZolTake(new ZolQelHandleAnimation(this, duration, delay, start, end));

  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_ENSURE_PTR(layout);
  ZolFrmWindow* const window = layout->GetCurrentWindow();
  ZOL_ENSURE_PTR(window);
  ZolViewer* const viewer = window->GetViewer();
  ZOL_ENSURE_PTR(viewer);
  viewer->GetVizViewer()->AddAnimation(ZolTake(_animation->GetWeakRef()));
}

void ZolQelHandleObservable::StopFading()
{
  if (!_animation) return;
  _animation->CutShort();
  _animation->End();
  _animation = nullptr;
}

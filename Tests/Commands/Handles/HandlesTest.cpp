/*
 * Builds the common ground of the handle tests: a path, fixed settings, and a group with a
 * listener. What the group tells and what a followed handle raises end up in one log, in the order
 * they happen. Lines from the group start with "- ", those from a handle's events do not, so a
 * test can check how the two interleave.
 */
#include "HandlesTest.h"

#include <sstream>

#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIQelHandleListener.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewerDriver.h"

ZOL_REGISTER(GroupListener, Implementation, ZolBaseUnknown, "ZolNull");
// Lets the group call GroupListener through the interface, though the class does not derive from
// it.
ZOL_TIE(ZolIQelHandleListener, GroupListener);

// Rounds to three decimals so that tiny errors do not show in the log: 10.00004 becomes "10".
static std::string Show(const ZolMathPoint2D& point)
{
  std::ostringstream out;
  out << " (" << std::round(point.GetX() * 1000) / 1000 << ", " << std::round(point.GetY() * 1000) / 1000
      << ")";
  return out.str();
}

// Writes the line before it answers, so a listener set to fail is still seen to have heard. It
// needs a log, which the default constructor leaves null.
HRESULT GroupListener::Note(const std::string& what)
{
  _log->push_back("- " + what);
  return answer;
}

HRESULT GroupListener::Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement* picked)
{
  return Note(picked ? "Activate on something" : "Activate");
}

HRESULT GroupListener::EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D* end)
{
  return Note("EndManipulate" + (end ? Show(*end) : ""));
}

HandlesTest::HandlesTest() : path(ZolTake(new ZolPathElement))
{
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  // The settings and the zoom are fixed before a test makes handles, since expected sizes rest on
  // them.
  SetOption("ManipRefSize", 2.0);
  SetOption("ManipZoom", 0);
  ZolViewerDriver::SetZoom(4);
  MakeGroup();
}

// Handles made in the test body are gone by now. What they left pending runs while the path and
// the group still exist.
HandlesTest::~HandlesTest() { ZolEngine::RunPending(); }

void HandlesTest::MakeGroup()
{
  group = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  listener = ZolTake(new GroupListener(&log));
  group->AddListener(listener);
}

// Returns null if the library refuses the description. The handle lasts as long as the caller
// holds the result, and it uses the path and group that the fixture has at this moment.
ZolVar<ZolQelHandle> HandlesTest::MakeHandle(ZolQelHandleInfos::HandleType type, const ZolMathPoint2D& at,
                                             const char* name, ZolIQelHandle::ManipulationMode mode)
{
  const ZolIQelHandleObservable_var observable = group;
  ZolQelHandleInfos infos;
  infos._manipMode = mode;
  infos._name = name;
  infos._pManipTransfoPath = path;
  infos._pObservable = observable;
  infos._pEditor = ZolFrmEditor::GetCurrentEditor();
  infos._hdlType = type;
  const auto handle = ZolTake(ZolQelHandle::CreateQelHandle(infos));
  if (handle) handle->SetPosition(ZolMathAxis2D(at), 0);
  return handle;
}

// One handler serves all seven events, which must carry mouse arguments. It keeps a pointer to the
// fixture's log; TakeLog empties that log in place, so the pointer stays good. A line reads like
// "Press (0, 100) with 4", without the end when no modifier is held.
void HandlesTest::Follow(ZolQelHandle* handle)
{
  class Handler : public ZolNUVEventHandler {
  public:
    explicit Handler(Lines* log) : _log(log) {}
    void Call(ZolBaseUnknown*, ZolNUVEventArgs* args) override
    {
      const auto* const mouse = dynamic_cast<ZolQelMouseEventArgs*>(args);
      const std::string modifiers =
          mouse->GetModifiers() ? " with " + std::to_string(mouse->GetModifiers()) : "";
      _log->push_back(args->GetEvent()->GetName().Text() + Show(mouse->GetMousePosition()) + modifiers);
    }

  private:
    Lines* _log;
  };
  const auto handler = ZolTake(new Handler(&log));
  for (ZolNUVEvent* event :
       {ZolQelHandle::Press(), ZolQelHandle::BeginDrag(), ZolQelHandle::Drag(), ZolQelHandle::EndDrag(),
        ZolQelHandle::ReleaseEvt(), ZolQelHandle::RightClick(), ZolQelHandle::EndRightClick()})
    EXPECT_TRUE(handle->AddHandler(event, handler));
}

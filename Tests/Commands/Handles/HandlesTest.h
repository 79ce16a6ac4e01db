#pragma once
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolNUVEvent.h"
#include "ZolQelHandle.h"
#include "ZolQelHandleObservable.h"

typedef std::vector<std::string> Lines;

/** Notes what a group of handles tells. */
class GroupListener : public ZolBaseUnknown {
  ZOL_CLASS(GroupListener);

public:
  explicit GroupListener(Lines* log = nullptr) : _log(log) {}

  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("Preactivate"); }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("EndPreactivate"); }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement* picked);
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("BeginManipulate"); }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("Manipulate"); }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D* end);
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("HandleRemove"); }
  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) { return Note("Update"); }
  HRESULT SetTransparencyValue(unsigned int) { return S_OK; }

  /** As handler of a handle's event. */
  void Hear(ZolBaseUnknown*, ZolNUVEventArgs*) { Note("heard once"); }

  HRESULT answer = S_OK;

private:
  HRESULT Note(const std::string& what);

  Lines* _log;
};

/** A drawing whose view lies on its sheet, scale 1, and a group of handles in it. */
class HandlesTest : public ViewTest {
protected:
  HandlesTest();
  ~HandlesTest() override;

  /** Anew, with a listener that notes what it hears. */
  void MakeGroup();
  ZolVar<ZolQelHandle> MakeHandle(ZolQelHandleInfos::HandleType type, const ZolMathPoint2D& at,
                                  const char* name = "H",
                                  ZolIQelHandle::ManipulationMode mode = ZolIQelHandle::TranslationPlane);
  /** Notes the events of a handle, with the place in the view and the modifiers. */
  void Follow(ZolQelHandle* handle);
  Lines TakeLog() { return std::exchange(log, {}); }

  Lines log;
  ZolVar<ZolPathElement> path;
  ZolVar<ZolQelHandleObservable> group;
  ZolVar<GroupListener> listener;
};

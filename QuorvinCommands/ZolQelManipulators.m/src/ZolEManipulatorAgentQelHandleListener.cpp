/*
 * Lets manipulator agents join a group of handles as listeners that react to one event. Update
 * reaches the agent behind the extension and has it refresh its manipulators; the other events are
 * acknowledged with S_OK and have no effect.
 */
#include "ZolIQelHandleListener.h"
#include "ZolManipulatorAgent.h"

/** Agents that refresh their manipulators when their group of handles asks for it. */
class ZolEManipulatorAgentQelHandleListener : public ZolIQelHandleListener {
  ZOL_CLASS(ZolEManipulatorAgentQelHandleListener);

public:
  HRESULT Preactivate(ZolBaseUnknown*, ZolBaseUnknown*) override { return S_OK; }
  HRESULT EndPreactivate(ZolBaseUnknown*, ZolBaseUnknown*) override { return S_OK; }
  HRESULT Activate(ZolBaseUnknown*, ZolBaseUnknown*, ZolPathElement*) override { return S_OK; }
  HRESULT BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*) override { return S_OK; }
  HRESULT Manipulate(ZolBaseUnknown*, ZolBaseUnknown*) override { return S_OK; }
  HRESULT EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*) override { return S_OK; }
  HRESULT HandleRemove(ZolBaseUnknown*, ZolBaseUnknown*) override { return S_OK; }
  HRESULT SetTransparencyValue(unsigned int) override { return S_OK; }

  HRESULT Update(ZolBaseUnknown*, ZolBaseUnknown*) override
  {
    // Goes from the listener interface to the agent it extends, and gives null if the object is no
    // ZolManipulatorAgent.
    auto* const agent = ZolSysDynamicCast<ZolManipulatorAgent>(this);
    ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
    agent->UpdateManipulators();
    return S_OK;
  }
};

// A class added to this list has to be a ZolManipulatorAgent, or Update fails for it with
// E_UNEXPECTED.
ZOL_REGISTER(ZolEManipulatorAgentQelHandleListener, CodeExtension, ZolIQelHandleListener,
             "ZolQel2DLineManipAgent", "ZolCtrLnManipulatorAgent", "ZolQelClippingFrameManipulator",
             "ZolQelPrintAreaManipAgent", "ZolDrwViewClippingManipAgent", "ZolDrwDittoManipulatorAgent");
ZOL_BOA(ZolIQelHandleListener, ZolEManipulatorAgentQelHandleListener);

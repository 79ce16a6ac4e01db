// The commands that create dimensions, as the user starts them.

#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimPartialCurveAgent.h"
#include "ZolDrwQuickDimCmdAdapter.h"
#include "ZolDrwQuickDimSelectionEngineAdapter.h"
#include "ZolDrwRecognitionAgent.h"
#include "ZolQelDimPathElementAgent.h"

namespace {

// Takes everything from its adapter but the agent that picks the elements to be dimensioned.
class ZolHostDimSelectionEngine : public ZolDrwQuickDimSelectionEngineAdapter {
public:
  ZolHostDimSelectionEngine(ZolCommand* father, const ZolString& name, unsigned style)
      : ZolDrwQuickDimSelectionEngineAdapter(father, name, style)
  {}

protected:
  ZolQelDimPathElementAgent* CreatePathElementAgent(const ZolString& name) override
  {
    return new ZolQelDimPathElementAgent(name, 0, nullptr, PicksOne | PicksGeometry);
  }
};

// The overrides that the dimension commands share, written once for whichever adapter is the base.
// An adapter must have a constructor from a mode, and each method overridden here must be virtual
// in it with the same signature. Its members need `this->`, because the base depends on the
// template argument.
template <class Adapter>
class ZolHostDimCmd : public Adapter {
public:
  explicit ZolHostDimCmd(const ZolDrwDimMode* mode) : Adapter(mode) {}

protected:
  ZolQuickDimSelectionEngineExt* CreateSelectionEngine(ZolCommand* father, const ZolString& name,
                                                       unsigned style) override
  {
    return new ZolHostDimSelectionEngine(father, name, style);
  }
  ZolDimPartialCurveAgentExt* CreatePartialCurveAgent(const ZolString& name) override
  {
    return new ZolDrwDimPartialCurveAgent(name);
  }
  ZolDialogAgent* CreateRecognitionAgent(unsigned& style) override
  {
    return new ZolDrwRecognitionAgent("RecognitionAgent", style, 0);
  }
  /** The distance of the first dimension line counts on the sheet. */
  double GetViewRatio() override { return ZolDrwCoordConverter(this->_now.view).GetMillimetre(); }
  ZolQelSettingsLocation GetSettingsLocation() override
  {
    // Asked of the editor in which the command runs, not fixed per command class.
    return ZolQelSettingsToolbox::GetSettingLocationFromEditor(this->GetEditor());
  }
};

}  // namespace

// Defines a command class over ZolHostDimCmd, registers it as the implementation of its adapter
// and gives it a factory that takes the mode. The class has no constructor of its own but inherits
// the one from a mode, which the factory's argument must match. The last line has no semicolon, so
// each use ends with one.
#define ZOL_DIMENSION_COMMAND(Class, Adapter)              \
  class Class : public ZolHostDimCmd<Adapter> {            \
    ZOL_CLASS(Class);                                      \
                                                           \
  public:                                                  \
    using ZolHostDimCmd::ZolHostDimCmd;                    \
  };                                                       \
  ZOL_REGISTER(Class, Implementation, Adapter, "ZolNull"); \
  ZOL_FACTORY(Class, const ZolDrwDimMode*)

// Each line pairs a command with the adapter that it both derives from and is registered for.
ZOL_DIMENSION_COMMAND(ZolDrwQuickDimCmd, ZolDrwQuickDimCmdAdapter);
ZOL_DIMENSION_COMMAND(ZolDrwAngleDimCmd, ZolDrwAngleDimCmdAdapter);
ZOL_DIMENSION_COMMAND(ZolDrwDiameterDimCmd, ZolDrwDiameterDimCmdAdapter);
ZOL_DIMENSION_COMMAND(ZolDrwLengthDistanceDimCmd, ZolDrwLengthDistanceDimCmdAdapter);
ZOL_DIMENSION_COMMAND(ZolDrwRadiusDimCmd, ZolDrwRadiusDimCmdAdapter);

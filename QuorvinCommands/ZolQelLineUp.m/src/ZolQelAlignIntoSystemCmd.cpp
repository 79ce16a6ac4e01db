/*
 * Evens out the selected stacks and systems in a single step, without a reference or a window.
 * Once Condition_SelectDim accepts the selection, the action reads the spacings and the options
 * from the settings, gives them to an engine and leaves the work to LineUp of the base class.
 */
#include "ZolDimLineUpCmd.h"
#include "ZolIView.h"
#include "ZolQelLineUpEngine.h"

/** Evens out the distances in stacks of dimensions and in systems, by the administrator's settings. The first one of each keeps
 * its place. */
class ZolQelAlignIntoSystemCmd : public ZolDimLineUpCmd {
  ZOL_CLASS(ZolQelAlignIntoSystemCmd);
  ZOL_CATALOG(ZolQelAlignIntoSystemCmd, ZolStateCommand);

public:
  ZolQelAlignIntoSystemCmd() : ZolDimLineUpCmd(ClassName()) {}

  void BuildGraph() override
  {
    typedef ZolQelAlignIntoSystemCmd Self;
    AddTransition(CreateSelectionState("_pSelectionAgent"), nullptr, Condition(&Self::Condition_SelectDim),
                  Action(&Self::Action_AlignIntoSystem));
  }

private:
  unsigned char Action_AlignIntoSystem(void*)
  {
    typedef ZolQelSettingsToolbox Settings;
    double length = 0, angle = 0;
    int stacks = 0, cumulates = 0, addsFunnels = 0;
    Settings::ReadLineUpOffsetLength(Location, length);
    Settings::ReadLineUpOffsetAngle(Location, angle);
    Settings::ReadLineUpStackValue(Location, stacks);
    Settings::ReadLineUpCumulValue(Location, cumulates);
    Settings::ReadLineUpAutoFunnel(Location, addsFunnels);
    ZolQelLineUpEngine engine;
    engine.SetOffsetLength(length);
    engine.SetOffsetAngle(angle);
    // There is a first path here, because Condition_SelectDim has just found something to line up
    // among the selected ones.
    const ZolIView_var view = _selected.front()->FindElement(ZolIView::ClassId());
    // The engine needs the view for its conversions and its scale. It reads the point just where a
    // style lets it move first or lone ones.
    if (view) engine.SetReference(view, {0, 0});
    const unsigned ofSystems = ZolQelLineUpEngine::GetStyleOfSystems(stacks, cumulates, addsFunnels);
    return LineUp(engine, ZolQelLineUpEngine::OnlySpaces | ofSystems, addsFunnels != 0);
  }
};
ZOL_REGISTER(ZolQelAlignIntoSystemCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelAlignIntoSystemCmd);

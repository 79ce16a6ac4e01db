/*
 * Starts with the pick of an existing fill and goes on in the automatic or the profile state,
 * whichever the mode asks for. TakeAreaFill stores the pick in _areaFill, from which GetView
 * derives the single view that FindViews outlines. Both FindViews and the profile view therefore
 * need a picked fill first.
 */
#include "ZolAreaFillCmdExt.h"
#include "ZolAreasForViewsInSheet.h"
#include "ZolIDrwEltInView.h"
#include "ZolPathElementAgent.h"

/** Gives an area fill another border. */
class ZolAreaFillModificationCmd : public ZolAreaFillCmdExt {
  ZOL_CLASS(ZolAreaFillModificationCmd);
  ZOL_CATALOG(ZolAreaFillModificationCmd, ZolAreaFillCmdExt);

public:
  ZolAreaFillModificationCmd() : ZolAreaFillCmdExt(ClassName()) {}

  void BuildGraph() override
  {
    typedef ZolAreaFillModificationCmd Self;
    _areaFillAgent = new ZolPathElementAgent("AreaFillAgent", ZolIDrwAreaFill::ClassName(), PicksOne);
    AddCSOClient(_areaFillAgent);
    CreateAgents();
    if (IsDestructionRequested()) return;
    ZolDialogState* const picking = GetInitialState("AreaFillSelection");
    picking->AddDialogAgent(_areaFillAgent);
    CreateStates();
    const auto picks = [this](const ZolCommandMethod& isMode) {
      return AndCondition(IsOutputSetCondition(_areaFillAgent), Condition(isMode));
    };
    // This transition comes first because IsAutomatic calls HasModeChanged before it looks at
    // _mode, while IsWithProfile only reads _mode. In any other mode neither fires, and the
    // command stays in the picking state.
    AddTransition(picking, _automaticState, picks(&Self::IsAutomatic), Action(&Self::TakeAreaFill));
    AddTransition(picking, _manualState, picks(&Self::IsWithProfile), Action(&Self::TakeAreaFill));
    CreateTransitions();
  }

protected:
  void FindViews(std::vector<ZolViewArea>& areas) override
  {
    const ZolIView_var view = GetView();
    ZOL_ENSURE_HANDLER(view);
    ZolViewArea area;
    // A view without visible bounds gives S_FALSE, and areas then gets no entry.
    if (ZolAreasForViewsInSheet::ComputeViewArea(view, area) == S_OK) areas.push_back(area);
  }

private:
  /** In which the fill stays. */
  ZolIView_var GetView() const
  {
    const ZolIDrwEltInView_var inView = _areaFill;
    ZolIView_var view;
    if (inView) inView->GetView(view);
    return view;
  }
  unsigned char IsAutomatic(void*)
  {
    HasModeChanged(nullptr);  // the palette was there before the fill was picked
    return _mode == Automatic;
  }
  unsigned char IsWithProfile(void*) { return _mode == WithProfileSelection; }
  unsigned char TakeAreaFill(void*)
  {
    _areaFill = _areaFillAgent->GetValue()->GetLeafElement();
    ZOL_CHECK_HANDLER(_areaFill, return 0);
    // GetView reads _areaFill, so the fill must be stored before this call.
    SetProfileView(GetView());
    SetIsolated(_areaFill->GetMode() == 1);
    return 1;
  }

  ZolOwned<ZolPathElementAgent> _areaFillAgent;
};
ZOL_REGISTER(ZolAreaFillModificationCmd, Implementation, ZolAreaFillCmdExt, "ZolNull");
ZOL_FACTORY(ZolAreaFillModificationCmd);

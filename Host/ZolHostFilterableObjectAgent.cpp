/*
 * Sorts what is picked for a filter among three agents: one for views, one for products and one
 * for all other elements. The constructor creates them and gives each the filter method of its
 * kind. UpdateCommandMode sets their cursors to suit the mode, and IsValidPathElement tells
 * whether an element is of the kind asked for.
 */
#include "ZolHostFilterableObjectAgent.h"

#include "ZolIPrdObject.h"
#include "ZolIView.h"
#include "ZolQelPathElementAgent.h"

/** Products lie in no drawing, whose context the usual agent asks. */
class ZolHostProductAgent : public ZolQelPathElementAgent {
  ZOL_CLASS(ZolHostProductAgent);

public:
  using ZolQelPathElementAgent::ZolQelPathElementAgent;
  ZolPathElement* AfterPrecheckPath(ZolPathElement* path) override
  {
    // Names the base further up, so that the step of ZolQelPathElementAgent itself is left out.
    return Zol2DBasePathElementAgent::AfterPrecheckPath(path);
  }
};
ZOL_REGISTER(ZolHostProductAgent, Implementation, ZolQelPathElementAgent, "ZolNull");

ZOL_REGISTER(ZolHostFilterableObjectAgent, Implementation, ZolQelFilterableObjectAgent, "ZolNull");

ZolHostFilterableObjectAgent::ZolHostFilterableObjectAgent(const ZolString& name,
                                                           ZolQelEditFilterCommandMode mode,
                                                           const ZolBaseUnknown_var& filter)
    : ZolQelFilterableObjectAgent(name, mode, filter)
{
  typedef ZolHostFilterableObjectAgent Self;
  constexpr std::uint64_t PicksSeveral = ZolDialogAgent::PicksOne | ZolDialogAgent::TakesSeveral;
  _viewAgent = new ZolQelPathElementAgent("ViewSelectionAgent", 0, nullptr, PicksSeveral);
  _featureAgent = new ZolQelPathElementAgent("FeatureSelectionAgent", 0, nullptr, PicksSeveral);
  _objectAgent = new ZolHostProductAgent("ObjectSelectionAgent", 0, nullptr, PicksSeveral);
  _viewAgent->SetFilter(Filter(&Self::Filter_ViewSelection));
  _featureAgent->SetFilter(Filter(&Self::Filter_FeatureSelection));
  _objectAgent->SetFilter(Filter(&Self::Filter_PLMObjectSelection));
}

void ZolHostFilterableObjectAgent::UpdateCommandMode(ZolQelEditFilterCommandMode mode, unsigned char isObject)
{
  typedef Zol2DBasePathElementAgent Agent;
  _commandMode = mode;
  const bool adds = mode == ZolQelAddMode;
  for (Agent* const agent : {_viewAgent.Get(), _featureAgent.Get()})
    agent->SetCursorType(adds ? unsigned(Agent::FilterAdd) : 0);
  // Products have a cursor of their own in either case, whereas the other two agents go back to 0
  // outside add mode.
  _objectAgent->SetCursorType(adds ? Agent::PLMFilterAdd : Agent::PLMFilterSelect);
}

/** All three agents see each pick. */
bool ZolHostFilterableObjectAgent::IsValidPathElement(ZolPathElement* path, int kind)
{
  ZolBaseUnknown* const element = path->GetLeafElement();
  if (element->IsAKindOf("PLMWspPVS")) return false;  // only an aggregated one can be listed
  // Views are tested first, then products, and what is neither counts as a feature. So an element
  // that gets here fits exactly one kind: a product is accepted for PLMObject and refused for View
  // and Feature.
  return kind == (ZolIView_var(element) ? View : ZolIPrdObject_var(element) ? PLMObject : Feature);
}

#pragma once
#include "ZolQel2DLineManipAgent.h"

/** Moves a line that the drawing shows: the whole of it is dragged by what is seen there. */
class ZolHostLineManipAgent : public ZolQel2DLineManipAgent {
  ZOL_CLASS(ZolHostLineManipAgent);

public:
  ZolHostLineManipAgent(ZolI2DLineManipulatable* line, const ZolIQel2DLineAgentObservable_var& observable,
                        unsigned int style)
      : ZolQel2DLineManipAgent(line, observable, style)
  {}

protected:
  /** Null, and no representation, for a line that is not shown. */
  Zol2DRep* GetLineHandleRep() override;
  ZolQelSettingsLocation GetSettingsLocation() override;
};

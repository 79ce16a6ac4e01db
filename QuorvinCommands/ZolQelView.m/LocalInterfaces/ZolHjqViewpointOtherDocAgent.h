#pragma once
#include "ZolList.h"
#include "ZolOtherDocumentAgent.h"
#include "ZolOwned.h"

class ZolHjqViewpointVisu;

/** Picks the point through which a view shall look, in the drawing and in other documents. */
class ZolHjqViewpointOtherDocAgent : public ZolOtherDocumentAgent {
  ZOL_CLASS(ZolHjqViewpointOtherDocAgent);

public:
  ZolHjqViewpointOtherDocAgent();

  /** A command that shows an image in the window of another document. It is not referenced. */
  HRESULT RegisterOtherDocCommand(const ZolBaseUnknown_var& command);
  /** Removes the image of the viewpoint agent. */
  void DestroyOwnerVisu();
  /** Removes the images of all registered commands but one. */
  void ResetOtherDocVisus(const ZolBaseUnknown_var& exception = {});

private:
  ZolListValZolBaseUnknown_WR _commands;
};

/** Runs in the window of another document, where elements can be picked but no camera taken. */
class ZolHjqViewpointOtherDocCmd : public ZolMultiDocumentCommand {
  ZOL_CLASS(ZolHjqViewpointOtherDocCmd);

public:
  void BuildGraph() override;
  void ResetVisu();

private:
  unsigned char Condition_ManageOtherDocVisu(void*);
  unsigned char Action_ReturnSelection(void*);

  ZolOwned<ZolHjqViewpointVisu> _visu;
  ZolOwned<ZolPathElementAgent> _selectionAgent;
};

#pragma once
#include "ZolOtherDocumentAgent.h"
#include "ZolOwned.h"

/** Picks the objects whose attributes are offered to a text, in its own document and in others. */
class ZolQelTextAttrLinkOtherDocAgent : public ZolOtherDocumentAgent {
  ZOL_CLASS(ZolQelTextAttrLinkOtherDocAgent);

public:
  ZolQelTextAttrLinkOtherDocAgent(const ZolString& name, std::uint64_t behavior);
  /** Whether the command would take the path if it was picked in its own document. */
  unsigned char IsPathValid(ZolPathElement* path);
};

/** Runs in the window of another document, and hands what is picked there to the agent. */
class ZolQelTextAttrLinkOtherDocCmd : public ZolMultiDocumentCommand {
  ZOL_CLASS(ZolQelTextAttrLinkOtherDocCmd);

public:
  void BuildGraph() override;

private:
  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  unsigned char OnSelection(void*);

  ZolOwned<ZolPathElementAgent> _selectionAgent;
};

#pragma once
#include "ZolAgentSet.h"
#include "ZolISpecObject.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElement;
class ZolPathElementAgent;
class ZolQelSortObjectAgent;

/** Sorts objects of the specification tree by their names: the selected ones among themselves, or all below a node. */
class ZolQelSortObjectCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelSortObjectCmd);
  ZOL_CATALOG(ZolQelSortObjectCmd, ZolStateCommand);

public:
  ZolQelSortObjectCmd();
  void BuildGraph() override;

private:
  typedef ZolListValZolISpecObject_var Objects;

  unsigned char CheckChildren(ZolDialogAgent* agent, void*);
  unsigned char CheckParent(ZolDialogAgent* agent, void*);

  unsigned char TakeSelectedChildren(void*);
  unsigned char TakeChildrenOfTreeParent(void*);
  unsigned char TakeChildrenOfViewerParent(void*);
  unsigned char TakeChildrenOfParent(ZolPathElementAgent* agent);
  /** Keeps those that can be reordered. */
  HRESULT Prepare(const Objects& objects);

  unsigned char SortObjects(void*);
  /** The sorted ones stand together where the first of them was. */
  static HRESULT SortGroup(const Objects& group);

  ZolOwned<ZolPathElementAgent> _childrenAgent, _viewerParentAgent;
  ZolOwned<ZolQelSortObjectAgent> _treeParentAgent;
  ZolOwned<ZolAgentSet> _agents;

  /** Still to be sorted. Objects are reordered only with those of their kind. */
  struct Sorted {
    ZolISpecObject_var object;
    IID kind;
  };
  std::vector<Sorted> _objects;
};

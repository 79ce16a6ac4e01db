#pragma once
#include "ZolIDftReorderContainer.h"
#include "ZolISpecObject.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;
class ZolQelReorderTargetAgent;

/** Moves selected objects of the specification tree before or after another one that the user picks there. */
class ZolQelReorderObjectCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelReorderObjectCmd);
  ZOL_CATALOG(ZolQelReorderObjectCmd, ZolStateCommand);

public:
  ZolQelReorderObjectCmd();
  void BuildGraph() override;

private:
  struct Target {
    ZolIDftReorderContainer_var container;
    ZolListValZolISpecObject_var objects;  // those to move that still exist
    ZolISpecObject_var object;
    unsigned char isAfter;
  };

  HRESULT ReadSelection(ZolListValZolISpecObject_var& objects);
  unsigned char IsSelectionReorderable(void*);
  unsigned char TakeSelection(void*);
  /** Whatever the order of selection, the objects keep the order that they have in the tree. */
  HRESULT OrderByChildren();

  HRESULT GetTarget(Target& target);
  unsigned char CheckTarget(ZolDialogAgent*, void*);
  unsigned char Reorder(void*);

  ZolOwned<ZolPathElementAgent> _objectsAgent;
  ZolOwned<ZolQelReorderTargetAgent> _targetAgent;
  ZolListValZolISpecObject_var _objects;
};

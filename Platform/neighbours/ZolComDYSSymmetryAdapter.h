#pragma once
#include "ZolList.h"
#include "ZolOwned.h"
#include "ZolPathElementAgent.h"
#include "ZolStateCommand.h"

class ZolFeatureObject;

/** The sketcher's symmetry: elements of the active view are mirrored about a line that is picked then. */
class ZolComDYSSymmetryAdapter : public ZolStateCommand {
public:
  /** 1: the elements themselves move; otherwise, and for null, copies of them. */
  explicit ZolComDYSSymmetryAdapter(const int* mode);

  ZolString GetResourceFilename(int level) const override;
  ZolString GetResourceClass(int level) const override;
  void BuildGraph() override;

protected:
  /** The elements stay, and copies are made. */
  bool IsDuplicating() const { return _isDuplicating; }
  /** Whether the element can be mirrored: something that is drawn, or an annotation. */
  virtual unsigned char IsTransformable(const ZolBaseUnknown_var& element);

private:
  unsigned char Filter_Element(ZolDialogAgent* agent, void*);
  unsigned char Filter_Axis(ZolDialogAgent* agent, void*);
  unsigned char Action_ElementsSelected(void*);
  unsigned char Action_Mirror(void*);

  const bool _isDuplicating;
  ZolListValZolBaseUnknown_var _elements;
  ZolOwned<ZolPathElementAgent> _elementsAgent, _axisAgent;
};

#pragma once
#include "ZolDialogAgent.h"
#include "ZolMath3D.h"

class ZolPathElement;

/** Follows the view that a command is about to create, which is itself seen on the sheet. */
class ZolQelViewPreviewAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolQelViewPreviewAgent);

public:
  explicit ZolQelViewPreviewAgent(const ZolString& name) : ZolDialogAgent(name, NoUndoStep) {}

  void SetMechPartToContextTransfo(const ZolMathTransformation& transformation)
  {
    _toContext = transformation;
  }
  const ZolMathTransformation& GetMechPartToContextTransfo() const { return _toContext; }
  /** The user cannot turn the view round. */
  void LockNormalReversal(int locked) { _isReversalLocked = locked != 0; }
  bool IsNormalReversalLocked() const { return _isReversalLocked; }
  void SetView(const ZolBaseUnknown_var& view, ZolPathElement*, int) { _view = ZolBaseUnknown_WR(view); }
  ZolBaseUnknown_var GetView() const { return _view.Get(); }

private:
  ZolMathTransformation _toContext;
  bool _isReversalLocked = false;
  ZolBaseUnknown_WR _view;
};

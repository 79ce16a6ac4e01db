#pragma once
#include "ZolCallbackManager.h"

class ZolFrmEditor;
ZOL_FORWARD(ZolIDrwDimDimension, ZolIDrwPropTBManager);

/** Keeps the properties toolbar in step with a dimension that is being made, and gives one that replaces another the look that
 * the user gave the former. */
class ZolDrwToolbarSpy : public ZolEventSubscriber {
  ZOL_CLASS(ZolDrwToolbarSpy);

public:
  explicit ZolDrwToolbarSpy(ZolFrmEditor* editor);
  ~ZolDrwToolbarSpy() override;

  /** Before the dimension is replaced. */
  void Capture(const ZolIDrwDimDimension_var& dimension);
  /** To the one in its place; nothing without a capture. */
  void Apply(const ZolIDrwDimDimension_var& dimension);
  bool HasCapture() const { return _hasCapture; }

  /** What the toolbar does with a new dimension. */
  enum Kind : int { FirstOne = 0, LaterOne = 1, InSystem = 2 };
  void Attach(const ZolIDrwDimDimension_var& dimension, Kind kind);
  void Forget(const ZolIDrwDimDimension_var& dimension);

private:
  ZolIDrwPropTBManager_var _toolbar;
  bool _hasCapture = false;
};

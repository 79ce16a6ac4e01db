#pragma once
#include <memory>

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

  enum Kind : int { Alone = 1, InSystem = 2 };
  /** A new dimension gets what the user has chosen in the toolbar, which then shows it. */
  void Attach(const ZolIDrwDimDimension_var& dimension, Kind kind);
  void Follow(const ZolIDrwDimDimension_var& dimension);
  void Forget(const ZolIDrwDimDimension_var& dimension);

private:
  struct Look;

  ZolIDrwPropTBManager_var _toolbar;
  std::unique_ptr<Look> _look;  // of the captured dimension
};

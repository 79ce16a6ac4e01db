#pragma once
#include "ZolIEdit.h"

/** Base of the double-click edit extensions: elements of the document under edition are edited, in views that are not
 * locked. */
class ZolQelEditAdapter : public ZolExtIEdit {
public:
  ZolCommand* Activate(ZolPathElement* path) override;

protected:
  /** The command that edits the picked element. */
  virtual ZolCommand* CreateEditCommand(ZolPathElement* path) = 0;
};

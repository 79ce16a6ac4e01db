#pragma once
#include "ZolIDrwAnnotationComponent.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

/** Edits a label in place: its annotations and, in a label template, its legend, its name and what instances may change. */
class ZolQelLabelEditCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelLabelEditCmd);
  ZOL_CATALOG(ZolQelLabelEditCmd, ZolStateCommand);

public:
  enum Mode : int { Template = 0, Instance = 1 };

  /** The edition of a text or table of the label opens at once when it is given. */
  ZolQelLabelEditCmd(ZolPathElement* label, int mode,
                     const ZolIDrwAnnotationComponent_var* initialAnnotation);

private:
  const ZolVar<ZolPathElement> _path;
  const int _mode;
};
